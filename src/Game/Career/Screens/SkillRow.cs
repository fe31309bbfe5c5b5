namespace KEL;

/// <summary>One skill of a points panel: its value, and a button to either side that moves a free point.</summary>
public sealed class SkillRow : UiElement
{
    private const int Highest = 100;

    public SkillRow(string skill, SceneObject panel) : base(skill, panel)
    {
        VarLabel = new UiText("VarLabel", this) { Text = skill };
        VarValue = new UiText("VarValue", this) { Text = "0" };
        Minus = new UiButton("Minus", this);
        Plus = new UiButton("Plus", this);
        Voice = skill switch { "Singing" => "Singer", "Rapping" => "Rapper", "Screaming" => "Screamer", _ => null };
        Meaning = skill switch
        {
            "Commercial" => "for pop, dance",
            "Urban" => "for rap, R&B, reggaeton",
            "Indie" => "for indie, folk, rock",
            "Live" => "for fame from gigs",
            "Lyrics" or "Melody" => "for better songs",
            _ => ""
        };
    }

    /// <summary>What it is good for, where its name doesn't say so.</summary>
    public string Meaning { get; set => Change(ref field, value); } = "";

    /// <summary>The job that it takes: but for a halftime show, nobody else is heard with it. None for all that isn't a voice.</summary>
    public string? Voice { get; }

    public UiText VarLabel { get; }
    public UiText VarValue { get; }
    public UiButton Minus { get; }
    public UiButton Plus { get; }

    /// <summary>Points can be taken back down to here.</summary>
    public int Floor { get; private set => Change(ref field, value); }

    public int Value
    {
        get => int.TryParse(VarValue.Text, out var value) ? value : 0;
        private set => VarValue.Text = value.ToString();
    }

    public void Fill(int value, bool shown)
    {
        Value = Floor = value;
        Active = shown;
    }

    public void TellVoice(string? job)
    {
        if (Voice is not null)
            Meaning = Voice == job ? "" : $"for {Voice.ToLowerInvariant()}s";
    }

    /// <summary>A button that would do nothing can't be pressed.</summary>
    public void ShowWhatCanBeDone() => (Plus.Enabled, Minus.Enabled) = (Experience.Left > 0 && Value < Highest, Value > Floor);

    /// <summary>Spends a free point; false when there is none, or the skill is at its best.</summary>
    public bool AddPoint()
    {
        if (Experience.Left < 1 || Value >= Highest)
            return false;
        Experience.Left--;
        Value++;
        return true;
    }

    public bool TakePoint()
    {
        if (Value <= Floor)
            return false;
        Experience.Left++;
        Value--;
        return true;
    }
}
