namespace KEL;

/// <summary>What the player's record deal means for a release; an independent artist owns everything and reaches less.</summary>
internal sealed record RecordDeal(RecordLabels? Label, int LabelID, int ContractID, bool IsOwnLabel, bool IsApproved, bool OwnsMasters, float Distribution)
{
    /// <summary>A label of one's own that is known at home only, sells there only.</summary>
    private const int LevelForTheWorld = 4;

    private static readonly RecordDeal independent = new(null, 0, 0, false, true, true, 20);

    /// <summary>Signed, but with a label that no longer exists.</summary>
    public bool IsLabelMissing => Label is null && this != independent;

    /// <summary>Without a label, or with one's own, records are sold once the digital store is open; another label sells them anyway.</summary>
    public string ReleaseType => IsLabelMissing ? "No Release"
        : GameManager.hasVorirOvavo() || (Label is not null && !IsOwnLabel) ? "Full Release"
        : "Streaming Release";

    /// <param name="region">Its code.</param>
    public bool Reaches(string region) => !IsOwnLabel || Label is { LabelLevel: >= LevelForTheWorld } || Label?.Location is { } home && (Regions.Code(home) ?? "Local") == region;

    /// <summary>When a release can come out at the earliest: a Friday in two weeks; another's label takes longer, most of all for an album.</summary>
    public DateTime FirstReleaseDate(string format)
    {
        var weeks = Label is null || IsOwnLabel ? 2 : format == "Album" ? Rand.Int(4, 9) : Rand.Int(2, 5);
        return GameCalendar.DateOf(GameManager.week + weeks, GameManager.year, 5);
    }

    /// <summary>What the player is told when a release is on its way.</summary>
    public (string Title, string Message) Announce(string format, string date) => Attributes.recordLabel != "" && !IsOwnLabel
        ? ("Release Proposed", $"Your {InWords(format)} has been submitted to {Attributes.recordLabel} for approval. The tentative release date is {date}, subject to label approval.")
        : ("Release Scheduled", $"Your {InWords(format)} has been scheduled for release on {date}.");

    private static string InWords(string format) => format == "EP" ? format : format.ToLowerInvariant();

    public static RecordDeal Current()
    {
        var name = Attributes.recordLabel;
        if (name == "")
            return independent;

        var own = PlayerLabelManager.Instance.IsPlayerBandSelfSigned() ? Db.QueryFirstRecord<RecordLabels>("SELECT * FROM recordlabels WHERE isPlayerOwned = 1") : null;
        var label = own ?? Catalogue.QueryFirstRecord<RecordLabels>("SELECT * FROM RecordLabels WHERE Label = ?", name);
        var contract = Db.ExecuteScalar<int>(
            "SELECT ContractID FROM Contracts WHERE RecordLabel = ? AND Active = true LIMIT 1", name);
        var terms = ContractManager.playerContract;
        return new RecordDeal(label, Attributes.recordLabelID, contract, own is not null,
            label is not null && (own is not null || terms.ReleaseControl), own is not null || terms.CatalogueRights,
            Math.Max(own is null ? Attributes.labelReputation : PlayerLabelManager.Instance.GetReputation(), 10));
    }
}
