/*
 * Closes a record deal and leaves the player without a label. EndCurrentContract works in one
 * transaction: it calls off pending releases, tells what is lost and forgiven, closes the row in
 * Contracts, gives the news, and only then clears playerContract and Attributes. That order
 * matters, as the earlier steps still read the label's name, its ID and the advance left. TermsOf
 * also serves Begin, so signing and ending store the same columns.
 */
namespace KEL;

/// <summary>The end of a deal: fulfilled, not continued, too late, or bought out. What the player hasn't earned back is forgiven.</summary>
public static partial class ContractManager
{
    /// <summary>
    /// Negative because it is added, in the forecast below as in the real change. A relationship of
    /// 70 falls to 20, so the label is lost if its minimum is above 20.
    /// </summary>
    private const int Buyout = -50;

    /// <summary>A buyout costs so much goodwill that the label won't sign the player again.</summary>
    internal static bool IsLostByBuyout => getCurrentRecordLabelDetails() is { } known && LabelRows.InCatalogue(Attributes.recordLabel) is { } label
        && known.Relationship + Buyout < InterestManager.MinimumOf(label, known);

    /// <param name="isTerminated">The label has had enough.</param>
    public static void EndCurrentContract(bool isTerminated = false, bool isLabelNotExercisingOption = false, bool isBuyout = false)
    {
        Db.InTransaction(() =>
        {
            CancelPendingReleases();
            TellOfLeftSongs();
            TellOfForgivenAdvance();
            CloseContract(playerContract);
            // A refused option goes before a termination if both are set. Null means a plain end,
            // as when a fixed term runs out: without a buyout that tries a card first, and tells
            // "Free Agent" only if none is drawn.
            var news = isLabelNotExercisingOption ? "Label Does Not Exercise Option" : isTerminated ? "Contract Terminated" : null;
            if (isBuyout)
                TellOfBuyout();
            else if (news is not null || !IsCardDrawn(atOnce: false))
                TurnNews.Tell(GameManager.NewEventDetails(news ?? "Free Agent"));
            GoalsManager.Forget();

            playerContract = new PlayerContract();
            // Name and ID are cleared together because both stand for having no label: HasOffers
            // tests the name, SongsAtStake the ID.
            Attributes.recordLabel = Attributes.kType = "";
            Attributes.recordLabelID = Attributes.recoupedAdvances = Attributes.recoupedAdvancesLeft = 0;
            Attributes.labelReputation = 0;
        });
    }

    private static void TellOfForgivenAdvance()
    {
        if (Attributes.recoupedAdvancesLeft <= 0)
            return;
        var left = UIMaster.Dollars((long)Attributes.recoupedAdvancesLeft);
        TurnNews.TellLine("file-signature",
            $"Your deal with {Attributes.recordLabel} is over. You no longer owe the {left} left of its advance.", NewsWeight.Lasting);
    }

    /// <summary>What of a deal stands in the table, as signed or as it ended. Old records go on paying by it.</summary>
    internal static RowValues TermsOf(PlayerContract deal)
    {
        var row = new RowValues();
        row.Add("RecordLabel", deal.RecordLabel);
        row.Add("Advance", deal.RecordAdvance);
        row.Add("Royalties", deal.RecordRoyalties);
        row.Add("Albums", deal.Albums);
        row.Add("AlbumsLeft", deal.AlbumsLeft);
        row.Add("KType", deal.KType);
        row.Add("Masters", deal.CatalogueRights);
        row.Add("ReleaseControl", deal.ReleaseControl);
        row.Add("RecoupedAdvances", deal.RecoupedAdvances);
        row.Add("StreamRoyalties", deal.StreamRoyalties);
        row.Add("MerchRoyalties", deal.MerchRoyalties);
        row.Add("TourRoyalties", deal.TourRoyalties);
        row.Add("KLength", deal.ContractLength);
        row.Add("LabelOptions", deal.LabelOptions);
        row.Add("LabelOptionsLeft", deal.LabelOptionsLeft);
        row.Add("FixedTerm", deal.FixedTerm);
        row.Add("FixedTermLeft", deal.FixedTermLeft);
        row.Add("CycleLength", deal.CycleLength);
        row.Add("CycleTimeLeft", deal.CycleTimeLeft);
        row.Add("AlbumCycles", deal.AlbumCycles);
        row.Add("EPs", deal.EPs);
        row.Add("EPsLeft", deal.EPsLeft);
        row.Add("DeluxeAlbums", deal.DeluxeAlbums);
        row.Add("DeluxeAlbumsLeft", deal.DeluxeAlbumsLeft);
        return row;
    }

    private static void CloseContract(PlayerContract deal)
    {
        var row = TermsOf(deal);
        row.Add("Active", false);
        // The row is found by Active alone, so this relies on the player's deal being the only
        // active one.
        Db.Execute($"UPDATE Contracts SET {row.Assignments} WHERE Active = true", row.Values);
    }

    private static void TellOfBuyout()
    {
        // The stored relationship stops at 0: from 30 it loses only 30, while the list of actions
        // keeps -50.
        UpdateLabelRelationship(new RecentAction
        {
            ActionType = "Contract Buyout", ActionDescription = "Contract Buyout", Effect = Buyout, isDynamicText = true, wasCompleted = true
        }, Buyout);
        // The answer is ignored, so a buyout that draws no card brings no "Free Agent" news
        // either.
        IsCardDrawn(atOnce: true);
    }

    private static bool IsCardDrawn(bool atOnce)
    {
        var context = new PlaceholderContext();
        context.SetValue("Label", Attributes.recordLabel);
        return GameEventsManager.TempEventCheck("contractEnded", context, atOnce);
    }
}
