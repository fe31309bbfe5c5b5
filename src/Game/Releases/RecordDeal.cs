namespace KEL;

/// <summary>What the player's record deal means for a release; an independent artist owns everything and reaches less.</summary>
internal sealed record RecordDeal(RecordLabels? Label, int LabelID, int ContractID, bool IsOwnLabel, bool IsApproved, bool OwnsMasters, float Distribution)
{
    /// <summary>A label of one's own that is known at home only, sells there only.</summary>
    private const int LevelForTheWorld = 4;

    /// <summary>Without another's label a record needs two weeks; a label takes up to four for a single.</summary>
    private const int OwnWeeks = 2, LabelsWeeks = 4;

    private static readonly RecordDeal independent = new(null, 0, 0, false, true, true, 20);

    /// <summary>Signed, but with a label that no longer exists.</summary>
    public bool IsLabelMissing => Label is null && this != independent;

    /// <summary>The most that a record can be in a region: where it isn't sold, it still streams.</summary>
    public string ReleaseTypeIn(MarketingRegion region) => IsLabelMissing ? RegionOrder.NoRelease : Sells(region) ? RegionOrder.FullRelease : RegionOrder.StreamingRelease;

    /// <summary>How loudly the label advertises there by itself.</summary>
    public int CampaignIn(MarketingRegion region) => Label is not null && region.HasSales(Label) ? region.LabelLevel(Label) : 0;

    /// <summary>Whether records are sold in a region: by the label where it works; for who has none, or their own, by the digital store once they have joined it.</summary>
    private bool Sells(MarketingRegion region) =>
        Label is { } label && !IsOwnLabel ? region.HasSales(label) : GameManager.hasVorirOvavo() && Reaches(region.Code);

    /// <summary>Records are sold, but only where fame doesn't lift a career.</summary>
    public bool IsBesideCareer => AreBesideCareer([.. MarketingRegion.All.Where(Sells)]);

    public static bool AreBesideCareer(IReadOnlyList<MarketingRegion> sold) =>
        sold.Count > 0 && !sold.Any(region => LevelsManager.RegionsThatCount.Contains(region.Code));

    private bool Reaches(string region) => Label is null or { LabelLevel: >= LevelForTheWorld } || (Regions.Code(Label.Location) ?? "Local") == region;

    /// <summary>Who joins the store before a planned record comes out has it there from its first day on.</summary>
    public static void SellPlannedRecords()
    {
        var deal = Current();
        var regions = MarketingRegion.All.Where(region => deal.ReleaseTypeIn(region) == RegionOrder.FullRelease).Select(region => $"hasSales{region.Code} = 1").ToList();
        if (regions.Count > 0)
            Db.Execute($"UPDATE Discs SET {string.Join(", ", regions)} WHERE Player = 1 AND Artist = ? AND Released = 0 AND COALESCE(ContractID, 0) = ?", GameManager.bandName, deal.ContractID);
    }

    /// <summary>A label that has its say wants a certain quality, but not of deluxe editions and remasters.</summary>
    public bool Refuses(int quality) => !IsApproved && quality < Label?.MinQuality;

    /// <summary>What such a label will make of a record, before anything is paid; empty where nobody asks.</summary>
    public string NoteOnQuality(int quality)
    {
        if (IsApproved || Label is not { MinQuality: > 0 } label)
            return "";
        return Refuses(quality) ? $"[color={Tone.Bad}]{Verdict("refuse")}[/color]" : Verdict("take");

        string Verdict(string answer) => $"{label.Label} will {answer} it: the label wants a quality of {label.MinQuality}, and this has {quality}.";
    }

    /// <summary>The least quality that the label takes, for a record that may fall short of it; else empty.</summary>
    public string LeastQuality(float expected = 0) => Refuses((int)expected) ? $" {Label!.Label} refuses records with a quality below {Label.MinQuality}." : "";

    /// <summary>What the label hears of recorded songs.</summary>
    public static int QualityOf(IEnumerable<int> songs) =>
        Db.ExecuteScalar<int>($"SELECT CAST(AVG(RecordedQuality) AS INTEGER) FROM Songs WHERE SongID IN ({string.Join(", ", songs)})");

    /// <summary>When a release can come out at the earliest: a Friday in two weeks; another's label takes longer, most of all for an album.</summary>
    public DateTime FirstReleaseDate(string format)
    {
        var weeks = Label is null || IsOwnLabel ? OwnWeeks : format == "Album" ? Rand.Int(4, 9) : Rand.Int(2, LabelsWeeks + 1);
        return GameCalendar.DateOf(GameManager.week + weeks, GameManager.year, 5);
    }

    /// <summary>From when on an album leaves room for a single ahead of it, also for who plans that only next week.</summary>
    public DateTime FirstDateAfterASingle =>
        GameCalendar.DateOf(GameManager.week + (Label is null || IsOwnLabel ? OwnWeeks : LabelsWeeks) + 2, GameManager.year, 5);

    /// <summary>What the player is told when a release is on its way.</summary>
    public (string Title, string Message) Announce(string format, string date) => Attributes.recordLabel != "" && !IsOwnLabel
        ? ("Release Proposed", $"Your {ReleasePlan.InWords(format)} has been submitted to {Attributes.recordLabel} for approval. The tentative release date is {date}, subject to label approval. {ContractManager.WarnOfLastRecord()}".TrimEnd())
        : ("Release Scheduled", $"Your {ReleasePlan.InWords(format)} has been scheduled for release on {date}.");

    public static RecordDeal Current()
    {
        var name = Attributes.recordLabel;
        if (name == "")
            return independent;

        var own = PlayerLabelManager.Instance.IsPlayerBandSelfSigned()
            ? Db.QueryFirstRecord<RecordLabels>("SELECT * FROM recordlabels WHERE isPlayerOwned = 1") : null;
        var label = own ?? LabelRows.InCatalogue(name);
        var contract = Db.ExecuteScalar<int>(
            "SELECT ContractID FROM Contracts WHERE RecordLabel = ? AND Active = true LIMIT 1", name);
        var terms = ContractManager.playerContract;
        return new RecordDeal(label, Attributes.recordLabelID, contract, own is not null,
            label is not null && (own is not null || terms.ReleaseControl), own is not null || terms.CatalogueRights,
            Math.Max(own is null ? Attributes.labelReputation : PlayerLabelManager.Instance.GetReputation(), 10));
    }
}
