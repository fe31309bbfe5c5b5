namespace KEL;

/// <summary>A petty label spoils chances of an act that it doesn't get on with, the smaller it is the more often.</summary>
public static class PettyLabel
{
    /// <summary>From this relationship on there is nothing to fear.</summary>
    internal const int GoodTerms = 40;

    /// <param name="label">The career's row.</param>
    /// <param name="below">Shorter where the relationship has just been named.</param>
    internal static string WarningOf(RecordLabels label, string below = "While your relationship is below") => label.Professionalism != "Petty" ? ""
        : $"{below} {GoodTerms}%, a petty label can withhold your advance, delay your records and block your promotion.{GoalsManager.NoteOnGoals(label)}";

    /// <summary>The label is a petty one and gets on with the player worse than this.</summary>
    /// <param name="label">The player's own one, unless another is named.</param>
    public static bool Dislikes(float relationship, string? label = null) => Db.QueryFirstRecord<RecordLabels>(
        "SELECT Relationship FROM recordlabels WHERE Name = ? AND Professionalism = 'Petty'", label ?? Attributes.recordLabel)?.Relationship < relationship;

    /// <summary>Whether a label that would like to stand in the way does so this time. One that is gone can't.</summary>
    public static bool Refuses(RecordLabels? label) => label is not null && Rand.Int(0, 100) < ChanceOf(label);

    /// <summary>Whether it's worth asking again.</summary>
    internal static string Outlook(RecordLabels? label) =>
        label is null || ChanceOf(label) < 100 ? " They may change their minds if you ask again." : $" They won't change their minds while your relationship is below {GoodTerms}%.";

    private static int ChanceOf(RecordLabels label) => label.LabelLevel switch { 3 => 75, 4 => 50, 5 => 10, _ => 100 };

    /// <param name="label">The catalogue's row of any label.</param>
    public static bool IsInTheWay(float relationship, RecordLabels? label) =>
        label is { Label: not "" } && Dislikes(relationship, label.Label) && Refuses(label);
}
