namespace KEL;

/// <summary>What may be sold, and whose it is then.</summary>
public static class SongSale
{
    /// <summary>Remixes, and the songs that they were made of: these stay together.</summary>
    private const string InRemixes =
        "SELECT remixSongId FROM SongRemixes UNION SELECT originalSongId FROM SongRemixes JOIN Songs ON SongID = remixSongId";

    /// <summary>A song, s, that the player owns and hasn't put out or bound to a record, a video, a tour or another song. Drafts can be sold too.</summary>
    public static string IsFree => $"""
        s.Player = 1 AND COALESCE(s.Released, 0) = 0 AND COALESCE(s.Recording, 0) = 0 AND COALESCE(s.Single, 0) = 0 AND COALESCE(s.Album, 0) = 0 AND COALESCE(s.EP, 0) = 0
            AND NOT EXISTS (SELECT 1 FROM songsdiscs WHERE SongID = s.SongID) AND NOT EXISTS (SELECT 1 FROM musicvideos WHERE SongId = s.SongID AND Player = 1)
            AND s.SongID NOT IN ({LiveBand.SongsOnTour}) AND (COALESCE(s.Recorded, 0) = 0 OR {Songs.AreFree})
            AND NOT EXISTS (SELECT 1 FROM SongRemasters WHERE remasteredSongId = s.SongID) AND s.SongID NOT IN ({InRemixes})
        """;

    /// <summary>Whoever writes for a living may sell, whatever nobody has heard yet and isn't for sale already.</summary>
    public static bool CanSell(int songId) => AchievementManager.playerStats.WritesForOthers
        && Db.ExecuteScalar<int>($"SELECT COUNT(*) FROM Songs s WHERE s.SongID = ? AND COALESCE(s.IsListedOnMarketplace, 0) = 0 AND {IsFree}", songId) > 0;

    /// <summary>It is a remix, or has one.</summary>
    public static bool IsInRemix(int songId) => Db.ExecuteScalar<bool>($"SELECT ? IN ({InRemixes})", songId);

    /// <summary>How many drafts can be put up for sale.</summary>
    public static int CountDrafts() =>
        AchievementManager.playerStats.WritesForOthers ? Db.ExecuteScalar<int>($"SELECT COUNT(*) FROM Songs s WHERE {IsDraft}") : 0;

    /// <summary>Written by the player, the band, a team or a contact. What was bought brings less than it cost.</summary>
    private static string IsDraft => $"""
        (s.PlayerWritten = 1 OR s.IsCollaboration = 1 OR s.SongwriterName IN (SELECT name FROM bandmembers WHERE player = 0))
            AND COALESCE(s.IsListedOnMarketplace, 0) = 0 AND COALESCE(s.Recorded, 0) = 0 AND {IsFree}
        """;

    /// <summary>The next one down the list of songs, which has the newest first and begins anew at its end.</summary>
    public static int DraftBelow(int song) =>
        Db.ExecuteScalar<int>($"SELECT s.SongID FROM Songs s WHERE {IsDraft} ORDER BY s.SongID >= ?, s.SongID DESC LIMIT 1", song);

    /// <summary>The player has seen what a sale means.</summary>
    internal static bool HasSold() =>
        Db.ExecuteScalar<bool>("SELECT EXISTS (SELECT 1 FROM MarketplaceTransactions WHERE SellerType = 'Player' AND TransactionType = 'SongSale')");

    /// <summary>What is asked for a song that is for sale, and how many have looked; empty for any other.</summary>
    public static string StandingOf(int songId) => Db.QueryFirstRecord<MarketplaceSongListingView>("""
        SELECT l.ListPrice, l.ViewCount FROM MarketplaceSongListings l JOIN SongsMarketplace m ON m.SongID = l.SongID WHERE l.Status = 'Active' AND l.SellerType = 'Player' AND m.SourcePlayerSongID = ?
        """, songId) is { } listing ? $"For sale at {listing.PriceText}, {MarketplaceListingItem.Seen(listing.ViewCount)}" : "";

    /// <summary>The player wrote it: what was bought and sold again is somebody else's work.</summary>
    public static bool IsOwnWork(long songId) => Db.ExecuteScalar<int>("SELECT COALESCE(PlayerWritten, 0) FROM Songs WHERE SongID = ?", songId) == 1;

    /// <summary>The song is the buyer's now. The player stays its writer.</summary>
    public static void HandOver(int songId, string buyer) => Db.Execute("""
        UPDATE Songs SET Band = ?2, Player = 0, TimesPurchased = COALESCE(TimesPurchased, 0) + 1, IsListedOnMarketplace = 0, ContractID = 0, RecordCompanyId = 0, ownsMasters = 0, ThemeRating = COALESCE(ThemeRating, 77),
            SongwriterName = CASE WHEN PlayerWritten = 1 OR COALESCE(SongwriterName, '') = '' THEN ?3 ELSE SongwriterName END,
            RecordedQuality = CASE WHEN COALESCE(RecordedQuality, 0) < 1 THEN WrittenQuality ELSE RecordedQuality END
        WHERE SongID = ?1
        """, songId, buyer, GameManager.bandName);
}
