/*
 * Lays out the signed contract as lists of name and value, with notes on what it means for the
 * player. Created builds the texts and buttons, which SetScreen needs before it can write to them.
 * SetScreen reads the current contract once and fills everything from it, choosing rows by the
 * kind of deal and its length. Nothing is updated afterwards, so a changed contract shows only
 * after another call. The buyout button leads on to the buyout page.
 */
namespace KEL;

/// <summary>A line of a contract: what it is called, and what was agreed.</summary>
public sealed record ContractTerm(string Name, string Value);

/// <summary>What the player has signed, how much of it is left, and what the label gives for it.</summary>
[PopupTemplate("ContractDetails", Layer = "Foremost3")]
public sealed class ContractDetailsUI : SceneComponent
{
    public UiText LabelName { get; private set; } = null!;
    public UiText contractType { get; private set; } = null!;
    public IReadOnlyList<ContractTerm> Money { get; private set; } = [];
    public IReadOnlyList<ContractTerm> Rights { get; private set; } = [];
    public IReadOnlyList<ContractTerm> Length { get; private set; } = [];

    /// <summary>What they mean for the player's recordings, and what the label refuses.</summary>
    public string RightsNote { get; private set; } = "";

    /// <summary>What a deal of this length asks for, what comes of a late album, and whether the end is near.</summary>
    public string Asks { get; private set; } = "";
    /// <summary>
    /// Stays as it was, at first empty, when SetScreen finds no catalogue row for the label.
    /// </summary>
    public IReadOnlyList<string> Perks { get; private set; } = [];
    public UiButton Buyout { get; private set; } = null!;
    public UiButton Close { get; private set; } = null!;

    public void SetScreen()
    {
        var deal = ContractManager.playerContract;
        (LabelName.Text, contractType.Text) = (Attributes.recordLabel, deal.KType);
        // Tour and merch royalties are listed just where the label shares all income; otherwise an
        // empty array is spread in, which adds no rows. The cast gives both branches one type.
        Money =
        [
            new("Advance per album", UIMaster.Dollars(deal.RecordAdvance)), new("Signing bonus", UIMaster.Dollars(deal.SigningBonus)),
            new("Advances paid back", $"{UIMaster.Dollars(deal.AdvancesRecouped)} Recouped / {UIMaster.Dollars(Attributes.recoupedAdvancesLeft)} Remaining"),
            new("Record royalty", Percent(deal.RecordRoyalties)), new("Stream royalty", Percent(deal.StreamRoyalties)),
            .. ContractManager.SharesAllIncome
                ? [new("Tour royalty", Percent(deal.TourRoyalties)), new("Merch royalty", Percent(deal.MerchRoyalties))]
                : (ContractTerm[])[]
        ];
        Rights = [new("Catalogue rights", deal.CatalogueRights ? "Yes" : "No"), new("Release control", deal.ReleaseControl ? "Yes" : "No")];
        // A fixed term is stored in weeks and a cycle's length in years, hence the different
        // units. A deadline with 0 weeks left already reads "Missed", in step with AskedBy, which
        // warns of a late album below 1. An unknown length gives an empty list.
        Length = deal.ContractLength switch
        {
            DealLength.OptionPeriods =>
            [
                new("Albums", $"{deal.Albums}"), new("Albums left", Left(deal.AlbumsLeft)), new("EPs", $"{deal.EPs}"), new("EPs left", Left(deal.EPsLeft)),
                new("Deluxe albums", $"{deal.DeluxeAlbums}"), new("Deluxe albums left", Left(deal.DeluxeAlbumsLeft)),
                new("Label options", $"{deal.LabelOptions}"), new("Options remaining", $"{deal.LabelOptionsLeft}")
            ],
            DealLength.FixedTerm => [new("Term", $"{deal.FixedTerm} Weeks"), new("Left", Weeks(deal.FixedTermLeft))],
            DealLength.AlbumCycles => [new("Album cycles", $"{deal.AlbumCycles}"), new("Years per cycle", $"{deal.CycleLength}"),
                new("Cycles remaining", $"{deal.AlbumCyclesLeft}"), new("Next deadline", deal.CycleTimeLeft > 0 ? Weeks(deal.CycleTimeLeft) : "Missed")],
            _ => []
        };
        // Two separate matters joined in one note: who keeps the recordings, and whether the label
        // can refuse a record. Without release control, the second half comes from the current
        // deal's demands on quality.
        RightsNote = (deal.CatalogueRights ? "You keep what you record under this deal." : KeptRecordings())
            + (deal.ReleaseControl ? " The label can't refuse your records." : RecordDeal.Current().LeastQuality());
        // The warning is added to whatever AskedBy chose, so it can follow a general explanation
        // as well as a missed deadline.
        Asks = AskedBy(deal) + (ContractManager.IsLastOnItsWay() ? " Your deal may end with a record you've planned." : "");
        if (LabelRows.InCatalogue(Attributes.recordLabel) is { } label)
            Perks = LabelPerks.Of(label);
    }

    protected override void Created()
    {
        LabelName = new UiText(nameof(LabelName), Object);
        contractType = new UiText(nameof(contractType), Object);
        Buyout = Object.AddButton(nameof(Buyout), "Buy out the contract", showBuyoutContract);
        Close = Object.AddButton(nameof(Close), "", () => Shell.Leave(this));
    }

    private static void showBuyoutContract() => UIMaster.ShowContractBuyout();
    /// <summary>
    /// Takes a share, not a percentage, as ToContract stores it: 0.125 becomes "12.50%". The
    /// decimal mark follows the current culture.
    /// </summary>
    private static string Percent(float share) => (share * 100).ToString("0.00") + "%";

    /// <summary>
    /// The pressing cases come first, since the last arm would match them too. A fixed term with
    /// fewer weeks left than an album takes gets its own text, and so does a cycle whose time has
    /// run out; the rest get the general explanation for their length.
    /// </summary>
    private static string AskedBy(PlayerContract deal) => deal switch
    {
        { ContractLength: DealLength.FixedTerm, FixedTermLeft: < ContractManager.WeeksForAnAlbum } => "It's too late to plan another album, but not for other records.",
        { ContractLength: DealLength.AlbumCycles, CycleTimeLeft: < 1 } => $"{Negotiation.WhatGivesTime} {ContractManager.WarnOfLateAlbum()}",
        _ => Negotiation.Explain(deal.ContractLength)
    };

    /// <summary>
    /// Either ending closes the sentence: with songs at stake it names their number, with none it
    /// is just the full stop.
    /// </summary>
    private static string KeptRecordings() => "The label keeps your recordings when the deal ends"
        + (ContractManager.SongsAtStake is > 0 and var songs ? $", even the {songs} song(s) you haven't released.".WithPlurals() : ".");

    /// <summary>The deal also counts records that it doesn't ask for.</summary>
    private static string Left(int records) => $"{Math.Max(records, 0)}";
    /// <summary>
    /// The "(s)" is a marker that WithPlurals settles by the number, so it has to stay in the text.
    /// </summary>
    private static string Weeks(int weeks) => $"{weeks} Week(s)".WithPlurals();
}
