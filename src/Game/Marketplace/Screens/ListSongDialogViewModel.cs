/*
 * Lets the player price one of their unsold songs and put it up for exclusive sale, with price
 * checks and buttons from ListingDialogViewModel. Offer loads the song and its prices, for the
 * constructor and for each song that follows. List copies the song into SongsMarketplace, makes a
 * listing that points at the copy, and marks the original in Songs. These steps build on each
 * other, so their order matters, and Confirm in the base class runs them through Db.InTransaction.
 */
namespace KEL;

/// <summary>Puts a song of the player on the market. Who buys it owns it.</summary>
public sealed class ListSongDialogViewModel : ListingDialogViewModel
{
    private Songs song = new();

    public ListSongDialogViewModel(int songId) => Offer(songId);

    public int SongID { get; private set; }
    public override string Name => song.Song ?? "";
    public override string Act => song.Band ?? "";
    public override string Detail => $"{song.Genre} • {song.Subject ?? "No Theme"} • Writing {WrittenQuality}%";
    public int WrittenQuality => (int)MathF.Round(song.WrittenQuality);
    public override string ListingTypeDescription =>
        "Exclusive listing. Ownership transfers to the buyer when sold." + (SongSale.HasSold() ? "" : " After that, its streams earn you nothing.");
    public override string PriceHint => $"Suggested: ${SuggestedPrice:N0}, which would sell no sooner. {MarketplaceManager.HowItSells}";

    /// <summary>
    /// The dialog opens with this price and not the suggested one, since asking less would sell the
    /// song no sooner.
    /// </summary>
    private float MostToAsk => MarketValue.MostFor(SuggestedPrice);

    /// <summary>
    /// WeeklyDecay is the share of the price that stays, so the text takes it from 1: a decay of
    /// 0.9 would read as 10% a week.
    /// </summary>
    protected override string ListingInfo =>
        $"Your song is listed as exclusive. After the first week, its price falls by {(1 - MarketplaceManager.WeeklyDecay) * 100:0}% a week. "
        + $"After {MarketplaceManager.DaysListed / 7} weeks your listing ends. When it sells, ownership transfers to the buyer. {ProceedsInfo}";

    public override string SkipText => "Another song";
    /// <summary>
    /// A search that ends at this same song counts as finding nothing, which turns the skip button
    /// off.
    /// </summary>
    protected override int Next => SongSale.DraftBelow(SongID) is var draft && draft != SongID ? draft : 0;

    protected override void Offer(int songId)
    {
        SongID = songId;
        song = Db.QueryFirstRecord<Songs>("SELECT SongID, Band, Song, Genre, Subject, ROUND(WrittenQuality) AS WrittenQuality, Lyrics, Melody, Energy FROM Songs WHERE SongID = ?", songId) ?? new Songs();
        // A missing song leaves an empty one on show. SongID still holds the number asked for, so
        // List would copy no row and answer with its "Song not found" message.
        if (song.SongID == 0)
            Log.Error($"Song with ID {songId} not found");
        SuggestedPrice = MarketValue.OfOwnSong((int)MathF.Round(song.WrittenQuality), song.Lyrics, song.Melody, song.Energy);
        ListPrice = MostToAsk;
    }

    /// <summary>Begins with the newest, and goes on while there is one.</summary>
    public static void OpenNewest()
    {
        if (SongSale.DraftBelow(int.MaxValue) is > 0 and var newest)
            Shell.Open(new ListSongDialogViewModel(newest) { GoesOn = true });
    }

    protected override (string, string)? List(string date)
    {
        if (!AchievementManager.playerStats.WritesForOthers)
            return ("Unavailable", "Only Songwriters and Triple Threat can list songs for sale.");
        if (Db.ExecuteScalar<bool>("SELECT COALESCE(IsListedOnMarketplace, 0) FROM Songs WHERE SongID = ?", SongID))
            return ("Already Listed", "This song is already listed on the marketplace!");
        // The numbered parameters let one value fill several columns: ?2, the band's name, is both
        // creator and source band. A song that is gone or fails the IsFree condition gives no row,
        // so nothing is inserted.
        Db.Execute($"""
            INSERT INTO SongsMarketplace (Title, Genre, Subject, WrittenQuality, RecordedQuality, Lyrics, Melody, Energy, SongLength, OriginalCreatorType, OriginalCreatorID, OriginalCreatorName,
                SongwriterID, SongwriterName, ProducerID, ProducerName, IsCollaboration, CollaboratorID, CollaboratorName, DateCreated, WeekCreated, YearCreated,
                SourcePlayerSongID, SourcePlayerBandName, Theme, Topic)
            SELECT s.Song, s.Genre, s.Subject, CAST(ROUND(s.WrittenQuality) AS INTEGER), CAST(ROUND(s.RecordedQuality) AS INTEGER), s.Lyrics, s.Melody, s.Energy, s.SongLength, 'Player', 0, ?2,
                s.SongwriterID, s.SongwriterName, s.ProducerID, s.ProducerName, s.IsCollaboration, s.CollaboratorID, s.CollaboratorName, ?3, ?4, ?5, s.SongID, ?2, ?6, s.Subject
            FROM Songs s WHERE s.SongID = ?1 AND {SongSale.IsFree}
            """, SongID, GameManager.bandName, date, GameManager.week, GameManager.year,
            Theme.NameOf(Db.ExecuteScalar<int>("SELECT ThemeID FROM Songs WHERE SongID = ?", SongID)));
        // SQLite's changes() tells of the latest insert, update or delete, so this must follow the
        // copy at once. Here 0 means that no song was copied, and the method leaves before a
        // listing is made.
        if (Db.ExecuteScalar<int>("SELECT changes()") == 0)
            return ("Error", "Song not found. Please try again.");
        // The SongID stored here is the number of the fresh copy, not that of the original.
        // Another insert between the two would make the listing point at the wrong row.
        Db.Execute("""
            INSERT INTO MarketplaceSongListings (SongID, SellerType, SellerName, ListingType, ListPrice, SuggestedPrice, DateListed, WeekListed, YearListed)
            VALUES (?, 'Player', ?, 'Exclusive', ?, ?, ?, ?, ?)
            """, Db.getLastInsertRowId(), GameManager.bandName, ListPrice, SuggestedPrice, date, GameManager.week, GameManager.year);
        // The mark goes on the original. Cancelling finds it again through SourcePlayerSongID in
        // the copy.
        Db.Execute("UPDATE Songs SET IsListedOnMarketplace = 1 WHERE SongID = ?", SongID);
        return null;
    }
}
