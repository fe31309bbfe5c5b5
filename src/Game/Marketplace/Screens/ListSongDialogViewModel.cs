namespace KEL;

/// <summary>Puts a song of the player on the market. Who buys it owns it.</summary>
public sealed class ListSongDialogViewModel : ListingDialogViewModel
{
    private const float CheapestSuggestion = 50, DearestSuggestion = 5000;

    private Songs song = new();

    public ListSongDialogViewModel(int songId) => Offer(songId);

    public int SongID { get; private set; }
    public override string Name => song.Song ?? "";
    public override string Act => song.Band ?? "";
    public override string Detail => $"{song.Genre} • {song.Subject ?? "No Theme"} • Writing {WrittenQuality}%";
    public int WrittenQuality => (int)MathF.Round(song.WrittenQuality);
    public override string ListingTypeDescription => "Exclusive listing. Ownership transfers to the buyer when sold.";
    public override string SurePrice => $"Ask for ${Most(SuggestedPrice):N0}: every buyer would pay it.";

    /// <summary>What the player can ask for a song at most, whatever it has cost them.</summary>
    internal static float MostFor(int quality, int lyrics, int melody, int energy) => Most(Suggest(quality, lyrics, melody, energy));

    private static float Most(float suggested) => MathF.Floor(suggested * MostTimes);

    /// <summary>What is asked for a song that is for sale, and how many have looked; empty for any other.</summary>
    public static string StandingOf(int songId) => Db.QueryFirstRecord<MarketplaceSongListingView>("""
        SELECT l.ListPrice, l.ViewCount FROM MarketplaceSongListings l JOIN SongsMarketplace m ON m.SongID = l.SongID WHERE l.Status = 'Active' AND l.SellerType = 'Player' AND m.SourcePlayerSongID = ?
        """, songId) is { } listing ? $"For sale at {listing.PriceText}, {MarketplaceListingItem.Seen(listing.ViewCount)}" : "";

    protected override string ListingInfo =>
        $"Your song is listed as exclusive. After the first week, its price falls by {(1 - MarketplaceManager.WeeklyDecay) * 100:0}% a week. "
        + $"It can take two months to find a buyer. When it sells, ownership transfers to the buyer. {ProceedsInfo}";

    public override bool HasNext => DraftBelow(SongID) is > 0 and var draft && draft != SongID;

    /// <summary>The dialog stays, so that somebody who looks for a certain song can press quickly.</summary>
    protected override void Skip()
    {
        Offer(DraftBelow(SongID));
        OnPropertyChanged("");
        ConfirmListingCommand.RaiseCanExecuteChanged();
    }

    private void Offer(int songId)
    {
        SongID = songId;
        song = Db.QueryFirstRecord<Songs>("SELECT SongID, Band, Song, Genre, Subject, ROUND(WrittenQuality) AS WrittenQuality, Lyrics, Melody, Energy FROM Songs WHERE SongID = ?", songId) ?? new Songs();
        if (song.SongID == 0)
            Log.Error($"Song with ID {songId} not found");
        SuggestedPrice = Suggest((int)MathF.Round(song.WrittenQuality), song.Lyrics, song.Melody, song.Energy);
    }

    /// <summary>How many drafts can be put up for sale.</summary>
    public static int CountDrafts() =>
        AchievementManager.playerStats.WritesForOthers ? Db.ExecuteScalar<int>($"SELECT COUNT(*) FROM Songs s WHERE {IsDraft}") : 0;

    /// <summary>Begins with the newest, and goes on while there is one.</summary>
    public static void OpenNewest()
    {
        if (DraftBelow(int.MaxValue) is > 0 and var newest)
            Shell.Open(new ListSongDialogViewModel(newest) { GoesOn = true });
    }

    /// <summary>Written by the player, the band, a team or a contact. What was bought brings less than it cost.</summary>
    private static string IsDraft => $"""
        (s.PlayerWritten = 1 OR s.IsCollaboration = 1 OR s.SongwriterName IN (SELECT name FROM bandmembers WHERE player = 0))
            AND COALESCE(s.IsListedOnMarketplace, 0) = 0 AND COALESCE(s.Recorded, 0) = 0 AND {SongSale.IsFree}
        """;

    /// <summary>The next one down the list of songs, which has the newest first and begins anew at its end.</summary>
    private static int DraftBelow(int song) =>
        Db.ExecuteScalar<int>($"SELECT s.SongID FROM Songs s WHERE {IsDraft} ORDER BY s.SongID >= ?, s.SongID DESC LIMIT 1", song);

    internal static float Suggest(int quality, int lyrics, int melody, int energy)
    {
        var mood = energy switch { < 20 or > 90 => 0.8f, >= 40 and <= 70 => 1.2f, _ => 1 };
        var price = (quality / 100f * 2.5f + 0.5f) * (100 + lyrics / 100f * 50 + melody / 100f * 50) * mood;
        return Math.Clamp(MathF.Round(price / 5) * 5, CheapestSuggestion, DearestSuggestion);
    }

    protected override (string, string)? List(string date)
    {
        if (!AchievementManager.playerStats.WritesForOthers)
            return ("Unavailable", "Only Songwriters and Triple Threat can list songs for sale.");
        if (Db.ExecuteScalar<bool>("SELECT COALESCE(IsListedOnMarketplace, 0) FROM Songs WHERE SongID = ?", SongID))
            return ("Already Listed", "This song is already listed on the marketplace!");
        Db.Execute($"""
            INSERT INTO SongsMarketplace (Title, Genre, Subject, WrittenQuality, RecordedQuality, Lyrics, Melody, Energy, SongLength, OriginalCreatorType, OriginalCreatorID, OriginalCreatorName,
                SongwriterID, SongwriterName, ProducerID, ProducerName, IsCollaboration, CollaboratorID, CollaboratorName, DateCreated, WeekCreated, YearCreated,
                SourcePlayerSongID, SourcePlayerBandName, Theme, Topic)
            SELECT s.Song, s.Genre, s.Subject, CAST(ROUND(s.WrittenQuality) AS INTEGER), CAST(ROUND(s.RecordedQuality) AS INTEGER), s.Lyrics, s.Melody, s.Energy, s.SongLength, 'Player', 0, ?2,
                s.SongwriterID, s.SongwriterName, s.ProducerID, s.ProducerName, s.IsCollaboration, s.CollaboratorID, s.CollaboratorName, ?3, ?4, ?5, s.SongID, ?2, ?6, s.Subject
            FROM Songs s WHERE s.SongID = ?1 AND {SongSale.IsFree}
            """, SongID, GameManager.bandName, date, GameManager.week, GameManager.year,
            Theme.NameOf(Db.ExecuteScalar<int>("SELECT ThemeID FROM Songs WHERE SongID = ?", SongID)));
        if (Db.ExecuteScalar<int>("SELECT changes()") == 0)
            return ("Error", "Song not found. Please try again.");
        Db.Execute("""
            INSERT INTO MarketplaceSongListings (SongID, SellerType, SellerName, ListingType, ListPrice, SuggestedPrice, DateListed, WeekListed, YearListed)
            VALUES (?, 'Player', ?, 'Exclusive', ?, ?, ?, ?, ?)
            """, Db.getLastInsertRowId(), GameManager.bandName, ListPrice, SuggestedPrice, date, GameManager.week, GameManager.year);
        Db.Execute("UPDATE Songs SET IsListedOnMarketplace = 1 WHERE SongID = ?", SongID);
        return null;
    }
}
