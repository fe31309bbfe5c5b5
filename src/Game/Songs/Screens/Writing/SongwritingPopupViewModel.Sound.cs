/*
 * Keeps the song's energy and length, which follow the genre until the player picks their own, and
 * the wish for generated lyrics. LoadRequiredSkills hands a new genre to
 * DetermineRecommendedEnergy, which sets the notes and any value not yet chosen. A change of
 * energy or length has the writers rated again, and the selected writer's skills come back through
 * SetEnergySkills for the star note.
 */
namespace KEL;

/// <summary>How the song will sound: its energy and length, and whether its lyrics are written out.</summary>
public sealed partial class SongwritingPopupViewModel
{
    /// <summary>
    /// Indexed by the number of the EnergyLevel, so its size has to match the levels.
    /// </summary>
    private readonly int[] energySkills = new int[5];
    private int preferredMin, preferredMax;
    private bool generateLyricsWithAI;

    /// <summary>From then on they stay when the genre changes.</summary>
    private bool isEnergyChosen, isLengthChosen;

    public SongLengthOption SelectedSongLength
    {
        get;
        set
        {
            // Does no rating while no genre is loaded, since RateWriters then only clears the
            // candidates.
            if (SetProperty(ref field, value))
                RateWriters();
        }
    } = SongLengthOption.Medium;

    public EnergyLevel SelectedEnergyLevel
    {
        get;
        set
        {
            if (!SetProperty(ref field, value))
                return;
            OnPropertyChanged(nameof(EnergySkillNote));
            RateWriters();
        }
    } = EnergyLevel.Balanced;

    /// <summary>How well the writer handles the song's energy; empty for whoever has no such skills.</summary>
    public string EnergySkillNote => energySkills.All(skill => skill == 0) ? "" : $"{SelectedEnergyLevel} {GetStarRating(energySkills[(int)SelectedEnergyLevel]).PadRight(5, '☆')}";

    /// <summary>What the genre likes best; the song takes it until the player chooses another.</summary>
    public EnergyLevel RecommendedEnergy { get; private set => SetProperty(ref field, value); } = EnergyLevel.Balanced;

    /// <summary>
    /// Two zeros mean that the genre has no preference; a range of 0 to 40 still counts as one.
    /// </summary>
    public bool ShowEnergyPreference => preferredMin >= 1 || preferredMax > 0;
    public string PreferredEnergyName => RecommendedEnergy.ToString();
    public string PreferredEnergyRange => $"{preferredMin}-{preferredMax}";
    public string EnergyNote => ShowEnergyPreference ? $"{SelectedGenre} likes {PreferredEnergyName}" : "";

    /// <summary>Which length suits the genre; empty where it hardly matters.</summary>
    public string LengthNote { get; private set => SetProperty(ref field, value); } = "";

    /// <summary>There is a service that could write them.</summary>
    public bool CanGenerateLyrics => CloudAuthManager.CanSignIn;

    public bool GenerateLyricsWithAI
    {
        get => generateLyricsWithAI;
        set
        {
            // Saved only on a real change, so setting the same value again writes nothing.
            if (SetProperty(ref generateLyricsWithAI, value))
                Remember(GenerateLyricsWithAIPrefsKey, value);
        }
    }

    /// <summary>
    /// A skill of 70 gives four stars, and EnergySkillNote fills up to five with empty ones.
    /// </summary>
    private static string GetStarRating(int skill) => new('★', skill switch { >= 90 => 5, >= 70 => 4, >= 50 => 3, >= 30 => 2, >= 10 => 1, _ => 0 });

    private static void Remember(string key, bool on)
    {
        Prefs.Set(key, on ? 1 : 0);
        Prefs.Save();
    }

    private void SelectEnergy(object? parameter)
    {
        // Checking the names first turns away text such as "3", which Enum.Parse would accept as a
        // number.
        if (parameter is string name && Enum.GetNames<EnergyLevel>().Contains(name))
            (isEnergyChosen, SelectedEnergyLevel) = (true, Enum.Parse<EnergyLevel>(name));
    }

    private void SelectSongLength(object? parameter)
    {
        if (parameter is string name && Enum.GetNames<SongLengthOption>().Contains(name))
            (isLengthChosen, SelectedSongLength) = (true, Enum.Parse<SongLengthOption>(name));
    }

    /// <summary>
    /// Leaves isEnergyChosen as it is, so a genre with a preference can still replace a random
    /// level.
    /// </summary>
    private void RandomizeEnergy() => SelectedEnergyLevel = (EnergyLevel)Rand.Int(0, 5);

    /// <summary>
    /// Gives 45% short, 45% medium and 10% long songs.
    /// </summary>
    private void RandomizeSongLength() =>
        SelectedSongLength = Rand.Int(0, 100) switch { < 45 => SongLengthOption.Short, < 90 => SongLengthOption.Medium, _ => SongLengthOption.Long };

    /// <summary>
    /// Called while chosenGenre is still null, so the setters below rate nobody; LoadRequiredSkills
    /// rates the writers once at the end.
    /// </summary>
    private void DetermineRecommendedEnergy(Genres genre)
    {
        (preferredMin, preferredMax) = (genre.preferredEnergyMin, genre.preferredEnergyMax);
        var lengths = SongAdvice.GoodLengths(genre);
        // A genre that likes every length gets no note; one with two reads like "Pop likes Short
        // or Medium".
        LengthNote = lengths.Count == Enum.GetValues<SongLengthOption>().Length ? "" : $"{SelectedGenre} likes {string.Join(" or ", lengths)}";
        if (!isLengthChosen)
            SelectedSongLength = SongAdvice.LengthFor(genre, SelectedSongLength);
        RecommendedEnergy = PlayerActions.EnergyFor(genre);
        if (ShowEnergyPreference && !isEnergyChosen)
            SelectedEnergyLevel = RecommendedEnergy;
        // These are computed from plain fields and from RecommendedEnergy, so they are announced
        // by hand once all of it is set.
        foreach (var name in (string[])[nameof(ShowEnergyPreference), nameof(PreferredEnergyName), nameof(PreferredEnergyRange), nameof(EnergyNote)])
            OnPropertyChanged(name);
    }

    private void SetEnergySkills(int[] values)
    {
        // Copies the values, so the writer's own array isn't shared; more than five would throw.
        values.CopyTo(energySkills, 0);
        OnPropertyChanged(nameof(EnergySkillNote));
    }
}
