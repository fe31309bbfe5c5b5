/*
 * Turns the texts of the terms into figures, as a PlayerContract through ToContract or as display
 * text through OnPaper. Both take money from Amount and Bonus and royalties from Share, so the
 * paper and the contract agree. Bonus is capped by the limit that AcceptsBonus stores, so the
 * bonus has to be judged before either is called: without a stored limit it comes out as 0.
 */
namespace KEL;

/// <summary>The terms as a contract.</summary>
public sealed partial class Negotiation
{
    public PlayerContract ToContract()
    {
        var advance = Amount(Term.recordAdvance);
        var contract = new PlayerContract
        {
            RecordLabel = label.Label, KType = this[Term.KType], ContractLength = this[Term.KLength],
            RecordAdvance = advance, RecoupedAdvances = advance, SigningBonus = Bonus,
            RecordRoyalties = Share(Term.royaltyRate), StreamRoyalties = Share(Term.royaltyRateStreaming),
            TourRoyalties = Share(Term.royaltyRateTouring), MerchRoyalties = Share(Term.royaltyRateMerch),
            CatalogueRights = this[Term.MastersRights] == Yes, ReleaseControl = this[Term.ReleaseControl] == Yes
        };
        // Just the counters of the chosen length are filled; the others keep the defaults of
        // PlayerContract.
        switch (contract.ContractLength)
        {
            case DealLength.OptionPeriods:
                contract.Albums = contract.AlbumsLeft = Amount(Term.albums);
                contract.EPs = contract.EPsLeft = Amount(Term.EPs);
                contract.DeluxeAlbums = contract.DeluxeAlbumsLeft = Amount(Term.DeluxeAlbums);
                contract.LabelOptions = contract.LabelOptionsLeft = Amount(Term.labelOptions);
                break;
            case DealLength.FixedTerm:
                // The term is asked for in years but counted down in weeks: 3 becomes 156.
                contract.FixedTerm = contract.FixedTermLeft = Amount(Term.fixedTerm) * 52;
                break;
            case DealLength.AlbumCycles:
                contract.CycleLength = Amount(Term.cycleLength);
                contract.CycleTimeLeft = contract.CycleLength * 52;
                contract.AlbumCycles = contract.AlbumCyclesLeft = Amount(Term.albumCycles);
                break;
        }
        return contract;
    }

    /// <summary>A term as it stands on paper, however it was typed.</summary>
    public string OnPaper(Term term) => term switch
    {
        Term.recordAdvance => UIMaster.Dollars((long)Amount(term)),
        Term.signingBonus => UIMaster.Dollars((long)Bonus),
        _ when royalties.Contains(term) => Percents(Share(term)),
        _ => this[term]
    };

    /// <summary>Whoever asks for too much gets what the label would have paid.</summary>
    private int Bonus => (int)Math.Min(Amount(Term.signingBonus), Limit(Term.signingBonus));

    private float Share(Term term)
    {
        // A typed 12 gives 0.12. A figure above 100 is divided by 100 once more, so 1250 gives
        // 12.5 and then 0.125, while 100 itself stays 1.
        var share = Percent(term) / 100;
        return share > 1 ? share / 100 : share;
    }
}
