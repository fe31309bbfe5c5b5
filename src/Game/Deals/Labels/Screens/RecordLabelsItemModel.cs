namespace KEL;

/// <summary>A record label as the directory knows it, and where the player stands with it.</summary>
/// <param name="Row">The catalogue's row.</param>
/// <param name="Career">The career's row.</param>
/// <param name="HearsDemo">It hasn't answered yet.</param>
public sealed record RecordLabelsItemModel(RecordLabels Row, RecordLabels Career,
    float exactInterest, bool isSigned, bool hasActiveOffer, bool OwnsPlayersMasters, bool HearsDemo = false)
{
    public float interest { get; } = MathF.Round(exactInterest);
    public string recordCompanyName => Row.Label;
    public int recordCompanyId => Row.Recid;
    public float interestThreshold => InterestManager.MinimumOf(Row, Career);
    public string size => $"{Row.labelSize}";
    public string location => Row.Location;
    public bool hasRelationship => Career.hasRelationship;

    public string InterestText => hasRelationship ? "Relationship" : "Interest";
    public string InterestValue => interest.ToString() + "%";
    public string Detail => $"{size} • {location}";

    private readonly (string Text, bool IsGood) chance = ChanceOf(Row, Career, exactInterest, HearsDemo);

    /// <summary>It would listen to a demo today.</summary>
    public bool IsListening => chance.IsGood;

    public string Status => IsListening ? chance.Text : "";

    /// <summary>What it takes until the label listens; empty for whoever has a label, or isn't on stage.</summary>
    public string Obstacle => IsListening ? "" : chance.Text;

    public bool HasOpenOffer => hasActiveOffer && !isSigned;
    public bool HasActions => isSigned || HasOpenOffer || OwnsPlayersMasters;

    /// <summary>All that a label can have, also what this one hasn't.</summary>
    public IReadOnlyList<LabelPerk> Perks { get; } =
    [
        new("Its artists guest for free", "users", Row.hasRoster), new("Marketing team", "bullhorn", Row.LabelLevel > 2), new("Radio worldwide", "tower-broadcast", Row.hasRadioW),
        new("Radio in its own region", "radio", Row.hasRadioL), new("Market analysis", "chart-column", Row.LabelLevel > 3)
    ];

    private static (string Text, bool IsGood) ChanceOf(RecordLabels row, RecordLabels career, float interest, bool hearsDemo)
    {
        if (Attributes.recordLabel != "" || !AchievementManager.playerStats.IsOnStage)
            return ("", false);
        if (hearsDemo)
            return ("Listening to your demo", false);
        if (!row.AnyStyle && !InterestManager.CheckLabelGenreMatch(row, Attributes.genre))
            return ($"Doesn't release {Attributes.genre}", false);

        var least = InterestManager.MinimumOf(row, career);
        if (interest >= least)
            return ("May sign you", true);
        if (career.hasRelationship)
            return ("Won't sign you again", false);
        if (MathF.Round(interest) >= least)
            return ("Almost enough interest to sign you", false);
        return (InterestManager.FameNeeded(row, career, interest) is > 0 and var fame
            ? $"Needs {fame}% popularity in {Regions.NameInText(row.Location)}" : $"Needs {least:0}% interest to sign you", false);
    }
}

public sealed record LabelPerk(string Name, string Icon, bool IsThere)
{
    public string Color => IsThere ? "#1CB0FE" : "#4F4A63";
}
