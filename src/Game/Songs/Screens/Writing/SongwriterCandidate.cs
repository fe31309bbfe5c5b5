namespace KEL;

/// <summary>What a genre asks of one skill, and what the writer brings.</summary>
public sealed class RequiredSkillViewModel(string skillName, int requiredValue, int currentValue, string color, bool countsForScore) : ViewModelBase
{
    private int currentValue = currentValue;

    public string SkillName => skillName;
    public int RequiredValue => requiredValue;

    /// <summary>The skill's own colour in the ring.</summary>
    public string Color => color;

    /// <summary>Nobody expects a hired writer to sing or dance.</summary>
    public bool CountsForScore { get; set => SetProperty(ref field, value); } = countsForScore;

    public int CurrentValue
    {
        get => currentValue;
        set
        {
            if (!SetProperty(ref currentValue, value))
                return;
            OnPropertyChanged(nameof(StatusText));
            OnPropertyChanged(nameof(StatusColor));
        }
    }

    public string StatusText => Status.Text;
    public string StatusColor => Status.Color;

    public string RequiredFlavorText => requiredValue switch
    {
        <= 20 => "A touch helps",
        <= 40 => "Some skill needed",
        <= 60 => "Solid ability required",
        <= 80 => "Strong proficiency needed",
        _ => "Mastery essential",
    };

    private (string Text, string Color) Status =>
        currentValue >= requiredValue ? ("✓", Tone.Good) : (float)currentValue / requiredValue * 100 >= 80 ? ("~", Tone.Fair) : ("✗", Tone.Bad);
}

/// <summary>Somebody who could write the song.</summary>
/// <param name="quality">What their songs average.</param>
public sealed class SongwriterCandidateViewModel(SongwriterOption writer, float quality) : ViewModelBase
{
    public SongwriterOption Writer => writer;
    public string DisplayName => (writer.IsFavorite ? "⭐ " : "") + writer.Who.Name;

    /// <summary>"You", "Band member", "Team" or "Songwriter".</summary>
    public string Kind => writer.Kind;

    /// <summary>What their songs average, 0 to 100.</summary>
    public int OverallScore { get; } = (int)MathF.Round(quality);

    public bool IsSelected { get; set => SetProperty(ref field, value); }

    public string StatusText => OverallScore switch { >= 70 => "Excellent Match", >= 55 => "Good Match", >= 40 => "Fair Match", _ => "Below Requirements" };
    public string StatusColor => OverallScore switch { >= 70 => Tone.Good, >= 55 => Tone.Fair, >= 40 => Tone.Waiting, _ => Tone.Bad };
}

/// <summary>A skill's share of the ring, lit as far as the writer meets it. 0 degrees is the top; angles run clockwise.</summary>
public sealed class PieSliceViewModel : ViewModelBase
{
    private readonly RequiredSkillViewModel skill;

    public PieSliceViewModel(RequiredSkillViewModel skill, double startAngle, double endAngle)
    {
        (this.skill, StartAngle, EndAngle) = (skill, startAngle, endAngle);
        (ColorStart, ColorEnd) = (Toward(255, 0.3f), Toward(0, 0.2f));
        skill.PropertyChanged += (_, change) =>
        {
            if (change.PropertyName == nameof(skill.CurrentValue))
                OnPropertyChanged(nameof(LitAngle));
        };
    }

    public string ColorStart { get; }
    public string ColorEnd { get; }
    public double StartAngle { get; }
    public double EndAngle { get; }
    public double SweepAngle => EndAngle - StartAngle;

    /// <summary>How far the writer fills the slice.</summary>
    public double LitAngle => SweepAngle * Math.Clamp((double)skill.CurrentValue / skill.RequiredValue, 0, 1);

    private string Toward(int target, float share)
    {
        int Channel(int at) => (int)((target - Part(at)) * share + Part(at));
        int Part(int at) => Convert.ToInt32(skill.Color.Substring(at, 2), 16);
        return $"#{Channel(1):X2}{Channel(3):X2}{Channel(5):X2}";
    }
}
