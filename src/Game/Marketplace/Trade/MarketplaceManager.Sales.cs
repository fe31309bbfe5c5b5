/*
 * Carries out a purchase once a buyer and a listing have been chosen. Each Buy method describes
 * the deal as a Sale and passes Settle a callback with what is special to songs or samples. Settle
 * runs the records, the callback and the player's notification in one transaction and reports
 * whether it went through. Only after a song's sale has succeeded does PutOut decide, in a
 * transaction of its own, whether the buyer releases it as a single or queues it for an album.
 */
namespace KEL;

/// <summary>A sale is written and paid whole, or not at all.</summary>
public sealed partial class MarketplaceManager
{
    /// <summary>One thing that changes hands.</summary>
    /// <param name="Kind">"Song" or "Sample".</param>
    private sealed record Sale(string Kind, int ListingID, int ItemID, string Item, string SellerType, string SellerName, float Price)
    {
        /// <summary>
        /// Decides about the commission, the notification and the news. The comparison ignores
        /// case.
        /// </summary>
        public bool IsPlayers => SellerType.Equals(Player, StringComparison.OrdinalIgnoreCase);
        /// <summary>
        /// Only the player pays commission: a price of 1,000 leaves 950 after a fee of 50, while a
        /// trader's Net equals the Price.
        /// </summary>
        public float Fee => IsPlayers ? Price * Commission : 0;
        public float Net => Price - Fee;
    }

    private bool Buy(NPCBehaviorProfile buyer, MarketplaceSongListingView song)
    {
        var sale = new Sale("Song", song.ListingID, song.SongID, song.Title, song.SellerType ?? "", song.SellerName ?? "", song.ListPrice);
        // The id of the player's own song behind the listing, or 0 when the market's song doesn't
        // come from one.
        var own = Db.ExecuteScalar<int>("SELECT COALESCE(SourcePlayerSongID, 0) FROM SongsMarketplace WHERE SongID = ?", song.SongID);
        // The callback runs inside Settle's transaction, so the transfer, the money and the
        // counters belong to the same unit as the listing's change to sold.
        if (!Settle(sale, buyer, () =>
        {
            Db.Execute("""
                UPDATE SongsMarketplace SET IsTransferred = 1, TransferredToID = ?, TransferredToName = ?, DateTransferred = ?, WeekTransferred = ?, YearTransferred = ? WHERE SongID = ?
                """, buyer.NPCID, buyer.Name, StoredDate.Today, GameManager.week, GameManager.year, song.SongID);
            // Leaves only the callback. Between traders the transfer mark is enough, since no
            // money or statistics of the player are touched.
            if (!sale.IsPlayers)
                return;
            SongSale.HandOver(own, buyer.Name);
            // The player receives the net amount, and the earnings counter gets it without its
            // cents, but the sale hook below is told the full price.
            Attributes.AddToMoney(sale.Net, Finances.SongSale);
            PlayerStatsService.IncrementStat("songwriter.moneyEarnedWritingSongs", (int)sale.Net);
            PlayerStatsService.IncrementStat("marketplace.playerSongsSoldToNpc", 1);
            StatsHooks.OnMarketplaceSongSold(song.SongID, (int)sale.Price, buyer.Name, song.Genre, song.WrittenQuality);
            if (SongSale.IsOwnWork(own))
                CountSong(own, buyer);
        }))
        {
            return false;
        }

        // Comes after the sale is complete, so that trouble with the release doesn't undo the
        // payment. A trader's song passes 0, which makes PutOut create a copy for the buyer.
        PutOut(buyer, song, sale.IsPlayers ? own : 0);
        return true;
    }

    /// <summary>Written for somebody else, whoever asked for it. Only acts are artists.</summary>
    private static void CountSong(int song, NPCBehaviorProfile buyer)
    {
        // The hook gets the buyer's id as the other artist. For buyers who aren't acts, only the
        // counter goes up.
        if (buyer.IsAct)
            StatsHooks.OnSongCreated(song, buyer.NPCID, isOtherArtist: true, isProducerSong: false);
        else
            PlayerStatsService.IncrementStat("songwriter.songsWrittenForOthers", 1);
    }

    /// <summary>The player keeps a sample that was sold: the buyer has a copy.</summary>
    private bool Buy(NPCBehaviorProfile buyer, MarketplaceSampleListingView sample)
    {
        // The seller is set to the player here instead of being read from the listing, so every
        // sale through this method pays commission and sends a notification.
        var sale = new Sale("Sample", sample.ListingID, sample.SampleID, sample.SampleName ?? "", Player, sample.SellerName ?? "", sample.ListPrice);
        return Settle(sale, buyer, () =>
        {
            Db.Execute("UPDATE SampleLibrary SET IsListedForSale = 0 WHERE SampleID = ?", sample.SampleID);
            Attributes.AddToMoney(sale.Net, Finances.SampleSale);
            PlayerStatsService.IncrementStat("producer.samplesSold", 1);
        });
    }

    /// <summary>
    /// Returns false after any exception, which is logged and not passed on, so callers must check
    /// the result before they build on the sale. Kind becomes part of the table names and has to be
    /// exactly "Song" or "Sample".
    /// </summary>
    private bool Settle(Sale sale, NPCBehaviorProfile buyer, Action handOver)
    {
        try
        {
            Db.InTransaction(() =>
            {
                var (week, year) = (GameManager.week, GameManager.year);
                // The seller's columns are copied from the listing itself; the rest comes from the
                // sale. ?8 stands for both the sale price and the list price, because traders pay
                // what is asked.
                Db.Execute($"""
                    INSERT INTO MarketplaceTransactions (TransactionType, ItemID, ItemName, SellerType, SellerID, SellerName, BuyerType, BuyerID, BuyerName,
                        SalePrice, ListPrice, DateCompleted, WeekCompleted, YearCompleted, CommissionAmount, NetProceeds)
                    SELECT ?2, ?3, ?4, SellerType, SellerID, SellerName, ?5, ?6, ?7, ?8, ?8, ?9, ?10, ?11, ?12, ?13 FROM Marketplace{sale.Kind}Listings WHERE ListingID = ?1
                    """, sale.ListingID, sale.Kind + "Sale", sale.ItemID, sale.Item, buyer.NPCType,
                    buyer.NPCID, buyer.Name, sale.Price, StoredDate.Today, week, year, sale.Fee, sale.Net);
                // Must be read at once: the callback may insert rows of its own, and the
                // notification below needs the id of this transaction.
                var transaction = Db.getLastInsertRowId();
                // With this status the listing drops out of everything that looks for 'Active'
                // ones, such as the weekly price cut and the expiry.
                Db.Execute($"""
                    UPDATE Marketplace{sale.Kind}Listings SET Status = 'Sold', BuyerType = ?, BuyerID = ?, BuyerName = ?, SoldPrice = ?, DateSold = ?, WeekSold = ?, YearSold = ? WHERE ListingID = ?
                    """, buyer.NPCType, buyer.NPCID, buyer.Name, sale.Price, StoredDate.Today, week, year, sale.ListingID);
                // Runs before the notification, so an exception in here also keeps the player from
                // being notified.
                handOver();
                if (!sale.IsPlayers)
                    return;
                Db.Execute("""
                    INSERT INTO MarketplaceNotifications (NotificationType, TransactionID, ListingID, ItemType, ItemID, ItemName, SellerType, SellerName, BuyerType, BuyerName,
                        SalePrice, CommissionAmount, NetProceeds, DateCreated, WeekCreated, YearCreated) VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?)
                    """, $"Marketplace{sale.Kind}Sold", transaction, sale.ListingID, sale.Kind, sale.ItemID, sale.Item, sale.SellerType, sale.SellerName,
                    buyer.NPCType, buyer.Name, sale.Price, sale.Fee, sale.Net, StoredDate.Today, week, year);
            });
        }
        catch (Exception e)
        {
            Log.Fault($"[MarketplaceManager] Error processing NPC {(sale.Kind == "Song" ? "" : "sample ")}purchase", e);
            return false;
        }
        // Told outside the transaction, so that the player never reads of a sale that failed.
        if (sale.IsPlayers)
            TurnNews.TellLine("sack-dollar", $"{buyer.Name} bought \"{sale.Item}\" for ${sale.Price:N0}", NewsWeight.Lasting);
        Note($"Purchase: '{sale.Item}' sold by {sale.SellerName} ({sale.SellerType}) to {buyer.Name} ({buyer.NPCType}) for ${sale.Price:F2}"
            + (sale.IsPlayers ? $" (Net: ${sale.Net:F2} after ${sale.Fee:F2} commission)" : ""));
        return true;
    }

    /// <summary>An act puts a bought song out as a single, or keeps it for an album. Who only writes releases nothing.</summary>
    /// <param name="own">The buyer's row of the song, if there is one already.</param>
    private void PutOut(NPCBehaviorProfile buyer, MarketplaceSongListingView song, long own)
    {
        // Looks the buyer up by name among the rival acts, whatever their NPCType. The player's
        // band name comes first because the placeholder in OnTheirOwn comes first.
        if (Db.ExecuteScalar<int>($"SELECT COUNT(*) FROM bands WHERE {RivalActs.OnTheirOwn} AND name = ?", GameManager.bandName, buyer.Name) == 0)
        {
            Note($"→ {buyer.Name} ({buyer.NPCType}) is not in Bands table. Song '{song.Title}' will not be released (songwriters/producers don't release music).");
            return;
        }
        var chance = SingleChance(buyer, song.WrittenQuality);
        var isSingle = Rand.Real(0, 1) < chance;
        Note($"Release Decision for {buyer.Name} ({buyer.NPCType}): '{song.Title}' (Quality: {song.WrittenQuality}), {chance:P1} → Result: {(isSingle ? "SINGLE" : "ALBUM")}");
        // Asked before own can change: further down it may become the id of the buyer's copy,
        // which says nothing about who wrote the song.
        var isOwnWork = own > 0 && SongSale.IsOwnWork(own);
        Loop.Call(() =>
        {
            Db.InTransaction(() =>
            {
                // The buyer has a row of their own from now on: ids of the market mean other songs elsewhere.
                if (own == 0)
                    own = GivenSong.CopySongFor(buyer.Name, song.SongID, isOnMarket: true, isSingle);
                if (isOwnWork)
                    PlayerStatsService.IncrementStat(isSingle ? "songwriter.songsWrittenChosenAsSingles" : "songwriter.songsWrittenIncludedOnAlbums", 1);
                // Only the player's own work that comes out as a single gets a performance review.
                if (isOwnWork && isSingle)
                    WorkRequestManager.EnqueueWorkRequestPerformanceReview(own, 0, "single");
                if (isSingle)
                {
                    Db.Execute("UPDATE Songs SET Single = 1 WHERE SongID = ?", own);
                    // The id is passed by reference, so the call can change it.
                    Releases.AddAISpecificIRelease(buyer.Name, "Single", song.Title, song.WrittenQuality, ref own, playerAppearsOn: false);
                    return;
                }
                var album = AlbumFor(buyer.Name);
                // The song and the queue entry get the same album title, so it is chosen once and
                // used for both.
                Db.Execute("UPDATE Songs SET Album = 1, AlbumTitle = ?, isPendingRelease = 1 WHERE SongID = ?", album, own);
                Releases.QueueForAlbum(own, buyer.Name, album, "album_track", "marketplace_purchase");
                Note($"→ Queued: SongID={own}, Band='{buyer.Name}', Album='{album}', Week={GameManager.week}, Year={GameManager.year}");
            });
        }, isSingle ? "[MarketplaceManager] Error releasing purchased song as single"
                : "[MarketplaceManager] Error queuing purchased song for release");
    }

    /// <summary>
    /// Starts at 25 percent and never passes 70. A band with a risk of 0.5, an activity of 0.4 and
    /// a song of quality 62 gets 0.25 + 0.1 + 0.06 + 0.1 = 0.51; a solo artist with a song of
    /// quality 78 would reach 0.71 and is cut to 0.7.
    /// </summary>
    internal static float SingleChance(NPCBehaviorProfile buyer, int quality) =>
        Math.Min(0.7f, 0.25f + 0.2f * buyer.RiskTolerance + 0.15f * buyer.MarketActivity
            + quality switch { >= 75 => 0.2f, >= 60 => 0.1f, _ => 0 } + (buyer.NPCType.Contains("Artist") ? 0.1f : 0));

    /// <summary>Mostly the album that the act is filling already.</summary>
    private static string AlbumFor(string act)
    {
        // The album with the most queued songs wins, and among equals the one that was begun
        // first.
        var filling = Db.ExecuteScalar<string>("""
            SELECT AlbumTitle FROM PendingNPCSongsQueue WHERE Band = ? AND Status = 'queued' GROUP BY AlbumTitle ORDER BY COUNT(*) DESC, MIN(Id) LIMIT 1
            """, act);
        // In three of ten cases a new title is begun although an album is being filled. Without
        // one, a new title is certain.
        if (!string.IsNullOrEmpty(filling) && Rand.Real(0, 1) < 0.7f)
            return filling;
        return Titles.ForRecord(act);
    }
}
