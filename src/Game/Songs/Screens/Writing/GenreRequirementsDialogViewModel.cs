/*
 * Turns a genre's required skills into the slices of a ring, and its preferred energy into words.
 * The constructor does all the work: it loads the energy range, sorts the skills and gives each a
 * slice as wide as its share of the total weight. Each slice then works out from the writer's
 * current value how much of it is lit and which status it shows.
 */
namespace KEL;

/// <summary>What a genre asks of whoever writes for it, the weightiest skill first, and how the writer meets it.</summary>
public sealed class GenreRequirementsDialogViewModel : ViewModelBase, IDialog
{
    private static readonly string[] palette = ["#4361EE", "#10B981", "#F59E0B", "#EF4444", "#8B5CF6", "#EC4899", "#06B6D4"];

    public GenreRequirementsDialogViewModel(string genreName, IEnumerable<RequiredSkillViewModel> requiredSkills)
    {
        GenreName = genreName;
        CloseCommand = new DelegateCommand(() => Shell.Leave(this));
        // Looks the genre up by GenreName, so that has to be set before.
        LoadEnergy();
        // Skills that aren't required are dropped. If none remain, the total is 0 but the loop
        // below never divides by it.
        var skills = requiredSkills.Where(skill => skill.RequiredValue > 0).OrderByDescending(skill => skill.RequiredValue).ToList();
        TotalWeight = skills.Sum(skill => skill.RequiredValue);
        // The ring begins at the top, at -90 degrees. Weights of 60 and 40 give slices from -90 to
        // 126 and from 126 to 270.
        var angle = -90.0;
        foreach (var skill in skills)
        {
            var share = (double)skill.RequiredValue / TotalWeight;
            // Arguments are evaluated from left to right: the slice starts at the old angle and
            // ends at the raised one, where the next begins. The colours repeat after the seventh
            // slice.
            PieSlices.Add(new(skill.SkillName, skill.RequiredValue, skill.CurrentValue,
                palette[PieSlices.Count % palette.Length], angle, angle += share * 360));
        }
    }

    public string GenreName { get; }
    public List<GenreRequirementsPieSliceViewModel> PieSlices { get; } = [];
    public int TotalWeight { get; }
    /// <summary>
    /// This range of 40 to 60 stays when the genre isn't found.
    /// </summary>
    public int PreferredEnergyMin { get; private set; } = 40;
    public int PreferredEnergyMax { get; private set; } = 60;
    public string EnergyRangeText => $"{PreferredEnergyMin}-{PreferredEnergyMax}";
    /// <summary>
    /// Compares the sum of both ends, twice the middle of the range: 60 to 80 makes 140, which is
    /// "High".
    /// </summary>
    public string EnergyLevelName =>
        (PreferredEnergyMin + PreferredEnergyMax) switch { >= 160 => "Very High", >= 130 => "High", >= 90 => "Medium", >= 60 => "Low", _ => "Very Low" };

    /// <summary>How much energy the genre wants, and which of the wizard's choices gives it that.</summary>
    public string EnergyText =>
        $"{EnergyLevelName} energy ({EnergyRangeText}): {PlayerActions.EnergyFor(new() { preferredEnergyMin = PreferredEnergyMin, preferredEnergyMax = PreferredEnergyMax })}";
    public DelegateCommand CloseCommand { get; }

    public string HowToTrain => SongSkill.HowToTrain(PieSlices.Select(skill => skill.SkillName));

    private void LoadEnergy()
    {
        Loop.Call(() =>
        {
            if (Genres.Find(GenreName) is { } genre)
                (PreferredEnergyMin, PreferredEnergyMax) = (genre.preferredEnergyMin, genre.preferredEnergyMax);
            else
                Log.Warn($"[GenreRequirementsDialog] Genre '{GenreName}' not found, using default energy range");
        }, "[GenreRequirementsDialog] Error loading energy preferences");
    }
}

/// <summary>One skill's part of the ring; angles in degrees, from the top.</summary>
public sealed class GenreRequirementsPieSliceViewModel(string skillName, int weight,
    int currentValue, string color, double startAngle, double endAngle) : ViewModelBase
{
    public string SkillName => skillName;
    public string Color => color;
    public double StartAngle => startAngle;
    public double SweepAngle => endAngle - startAngle;

    /// <summary>As much of it as the writer meets.</summary>
    public double LitAngle => SweepAngle * Math.Clamp((double)currentValue / weight, 0, 1);
    public string Detail => $"{currentValue} of {weight}";
    public string StatusText => Status.Text;
    public string StatusColor => Status.Color;

    /// <summary>
    /// Goes by the gap to the requirement first; only once that is met does the skill's own level
    /// choose the praise. 50 of 50 is "Good", 50 of 70 "Needs Work", 60 of 70 "Below Average".
    /// </summary>
    private (string Text, string Color) Status => (weight - currentValue, currentValue) switch
    {
        _ when weight == 0 => ("Not Required", Tone.Quiet),
        ( <= 0, >= 80) => ("Excellent", Tone.Good),
        ( <= 0, >= 60) => ("Very Good", Tone.Good),
        ( <= 0, _) => ("Good", Tone.Good),
        ( > 30, _) => ("Not Good", Tone.Bad),
        ( > 15, _) => ("Needs Work", Tone.Waiting),
        _ => ("Below Average", Tone.Waiting)
    };
}
