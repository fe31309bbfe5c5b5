/*
 * Fills the store page of one release with its cover, date, price, tracks and ratings. ShowRelease
 * is the way in: it looks the disc up, keeps its id in currentExpandedDiscID, has each part filled
 * and then makes the page the active panel. StoreTracks and StarCounts turn database rows into
 * values ready for display. AddReleasePage must run before the first ShowRelease and after
 * ExpandedViewReleases exists, because it builds the elements that are filled.
 */
namespace KEL;

/// <summary>The page of one release: its tracks, its stars, and what buyers write.</summary>
public sealed partial class VorirOvavoUI
{
    /// <summary>
    /// The count at an average popularity of 100, before the player's level is weighed in. It is no
    /// upper limit: from level 9 on it is doubled.
    /// </summary>
    private const float MostRatings = 500;
    private const int Friday = 5;

    private static readonly string averagePopularity = Market.SumOf("Pop") + " / 9.0";

    /// <summary>-1 for none.</summary>
    public int currentExpandedDiscID { get; private set; } = -1;

    public ReleaseCover ExpandedCover { get; private set; } = null!;
    public UiText DiscPriceText { get; private set; } = null!;
    public UiText Released { get; private set; } = null!;
    public UiToggle SongsTab { get; private set; } = null!;
    public UiToggle ReviewsTab { get; private set; } = null!;

    /// <summary>The tracks with their prices.</summary>
    public StoreTracks ExpandedViewSongs { get; private set; } = null!;

    public ReviewsAdapter ExpandedViewReviews { get; private set; } = null!;
    public StarCounts Stars { get; private set; } = null!;

    public static Ratings? CheckRatings(int DiscID) => Db.QueryFirstRecord<Ratings>("SELECT * FROM Ratings WHERE DiscID = ?", DiscID);

    /// <summary>Draws the stars of a release that has none yet: the better it is known, the more.</summary>
    public static Ratings? GenerateRatings(int DiscID)
    {
        // An average popularity of 40 gives 40 / 100 * 500 = 200 ratings; below level 4 that
        // becomes 100, from level 9 on 400.
        var count = Db.ExecuteScalar<float>($"SELECT {averagePopularity} FROM AllDiscs WHERE DiscID = ?", DiscID) / 100 * MostRatings;
        if (LevelsManager.LevelValue < 4)
            count /= 2;
        else if (LevelsManager.LevelValue >= 9)
            count *= 2;
        return new RatingGenerator(DiscID).GenerateSmartRatings((int)MathF.Round(count));
    }

    /// <summary>The Friday on which a release came out.</summary>
    public static string DateOf(Discs disc, string format) => UIMaster.ConvertToDateTimeString(disc.weekRelease, disc.yearRelease, Friday, format);

    public void ShowRelease(int discId)
    {
        // An unknown id leaves the page and currentExpandedDiscID as they were.
        if (Discs.FindInAll(discId) is not { } disc)
        {
            Log.Info("No Disc Found");
            return;
        }
        // Must be set before SetRatingDisplay, which reads the id from here. CloseScreen compares
        // it with the release that the player came for.
        currentExpandedDiscID = discId;
        ExpandedCover.setCoverImage(disc);
        Released.Text = "Released " + DateOf(disc, "dd MMM, yyyy");
        ShowPriceAndTracks(disc);
        SetRatingDisplay();
        // A release opens on its songs, even if the reviews were open for the one before.
        SongsTab.IsOn = true;
        ShowOnly(ExpandedViewReleases);
    }

    private void ShowPriceAndTracks(Discs disc)
    {
        var isSold = StoreShelf.IsSold(disc.DiscID);
        DiscPriceText.Text = isSold ? PriceText(DigitalPrice.Of(disc)) : StreamsOnly;
        ChangePriceButton.Active = isSold && disc.Player;
        ExpandedViewSongs.getReleaseTracks(disc);
    }

    private void SetRatingDisplay()
    {
        // Stored ratings come first, then newly drawn ones, then a blank record if both are null.
        // Stars and reviews get the same object, so they work from the same counts.
        var ratings = CheckRatings(currentExpandedDiscID) ?? GenerateRatings(currentExpandedDiscID) ?? new Ratings();
        Stars.Show(ratings);
        ExpandedViewReviews.getReviews(currentExpandedDiscID, ratings);
    }

    private void AddReleasePage()
    {
        ExpandedCover = new ReleaseCover(ExpandedViewReleases);
        DiscPriceText = new UiText(nameof(DiscPriceText), ExpandedViewReleases);
        Released = new UiText(nameof(Released), ExpandedViewReleases);
        Stars = new StarCounts(ExpandedViewReleases);
        // Both lists start hidden and must exist before the tabs, since AddTab ties each tab to
        // the list it shows.
        ExpandedViewSongs = new StoreTracks(ExpandedViewReleases) { Active = false };
        ExpandedViewReviews = new ReviewsAdapter(ExpandedViewReleases) { Active = false };
        (SongsTab, ReviewsTab) = (AddTab("Songs", ExpandedViewSongs), AddTab("Reviews", ExpandedViewReviews));
    }

    private UiToggle AddTab(string text, UiElement group)
    {
        var tab = new UiToggle(text + "Tab", ExpandedViewReleases) { Text = text, Group = ExpandedViewReleases };
        tab.Changed.Add(isOn => group.Active = isOn);
        return tab;
    }
}

/// <summary>How many buyers gave how many stars.</summary>
public sealed class StarCounts(SceneObject page) : UiElement("Rating", page)
{
    public string TotalRatings { get; private set => Change(ref field, value); } = "";

    /// <summary>Whole stars, 0 to 5.</summary>
    public int Average { get; private set => Change(ref field, value); }

    /// <summary>From five stars down to one.</summary>
    public IReadOnlyList<StarCount> Counts { get; private set => Change(ref field, value); } = [];

    public void Show(Ratings ratings)
    {
        int[] counts = [ratings.FiveStarCount, ratings.FourStarCount, ratings.ThreeStarCount, ratings.TwoStarCount, ratings.OneStarCount];
        var total = counts.Sum();
        TotalRatings = total + " Ratings";
        // Counts of 3, 1, 0, 0, 1 make 20 stars over 5 ratings, so 4. Halves go to the even
        // number: 4.5 gives 4.
        Average = total == 0 ? 0 : (int)MathF.Round((float)counts.Select((count, i) => count * (5 - i)).Sum() / total);
        Counts = [.. counts.Select((count, i) => new StarCount(5 - i, total == 0 ? 0 : (float)count / total))];
    }
}

/// <param name="Part">Its share of all ratings, 0 to 1.</param>
public sealed record StarCount(int Stars, float Part);

/// <summary>A release's tracks as the store sells them.</summary>
public sealed class StoreTracks(SceneObject page) : UiElement("ExpandedViewSongs", page)
{
    private static readonly float[] notchBounds = [0.5f, 1, 1.5f, 2, 2.5f, 3, 3.5f, 4, 5];

    /// <summary>
    /// A table name can't be a query parameter, so it is pasted in; getReleaseTracks passes one of
    /// two fixed names. The parameters are the disc and its artist, in that order, so tracks by
    /// another band are left out.
    /// </summary>
    private static string TracksOf(string links) => $"""
        SELECT s.SongID, s.Song, s.Single, s.DigitalPrice, {Market.SumOf("s.Hype")} / 9.0 AS HypeAverage
        FROM {links} l JOIN AllSongs s ON s.SongID = l.SongID WHERE l.DiscID = ? AND s.Band = ? GROUP BY s.SongID ORDER BY l.TrackNumber
        """;

    public IReadOnlyList<StoreTrack> Data { get; private set => Change(ref field, value); } = [];

    public string CountText { get; private set => Change(ref field, value); } = "";

    public void getReleaseTracks(Discs disc)
    {
        Data = [.. Db.Query<Songs>(TracksOf(disc.Player ? "AllSongsDiscs" : "AllSongsDiscsNPCs"), disc.DiscID, disc.Artist)
        .Select(song => new StoreTrack(song, Notches(song.HypeAverage),
            VorirOvavoUI.PriceText(song.DigitalPrice > 0 ? song.DigitalPrice : VorirOvavoUI.GetDefaultPrice("Single")), disc.Player && song.Single))];
        CountText = Data.Count == 1 ? "1 Song" : Data.Count + " Songs";
    }

    /// <summary>
    /// The number of bounds reached, plus one: a hype of 0.5 reaches one and gives 2, 4.2 reaches
    /// eight and gives 9, 5 gives 10. Below 0.5 it is 0, so 1 never comes out.
    /// </summary>
    private static int Notches(float hype) => notchBounds.Count(bound => hype >= bound) is > 0 and var passed ? passed + 1 : 0;
}

/// <param name="Notches">How popular the song is, 0 to 10.</param>
/// <param name="IsPriced">The player sets its price. A track that is no single is sold with its record only.</param>
public sealed record StoreTrack(Songs Song, int Notches, string Price, bool IsPriced);
