/*
 * Lists an act's ten most streamed released songs, sets a fee for each and turns a licensed one
 * into a draft of the player's. Created takes the act from FeaturedArtistsModal, builds the
 * elements and calls FetchSingles, which fills Songs.Data. The License command leads to Ask and,
 * once confirmed, to licenseCoverSong, which checks again, stores the cover and takes the fee. It
 * then fetches the list anew, so that the row shows as licensed.
 */
namespace KEL;

/// <summary>The songs of an act that the player may sing, for a fee. A licensed one is a draft of the player's.</summary>
[PopupTemplate("CoverSongs", Layer = "Foremost2")]
public sealed class CoverSongAdapter : SceneComponent
{
    private const int MostSongs = 10;
    /// <summary>
    /// Streams and sales each add to the fee, which doesn't fall below LeastFee before any
    /// discount.
    /// </summary>
    private const double LeastFee = 45_000, PerStream = 0.002, PerSale = 0.08;

    /// <summary>A song of another act may have no theme.</summary>
    private const string RatingOfTheme = "CASE WHEN ThemeID > 0 THEN COALESCE(ThemeRating, 77) ELSE 77 END";

    /// <summary>
    /// The button is off for a missing row and for a song that the player has already licensed.
    /// </summary>
    public CoverSongAdapter() => License = new DelegateCommand<CoverSongItemModel>(Ask, song => song is { playerLicensed: false });

    /// <summary>The act whose songs can be covered here.</summary>
    public string artist { get; private set; } = "";
    public UiText headerText { get; private set; } = null!;
    public CoverSongs Songs { get; private set; } = null!;
    public UiButton Close { get; private set; } = null!;
    public DelegateCommand<CoverSongItemModel> License { get; }

    protected override void Created()
    {
        // Must be set before the header and FetchSingles, which both use it.
        artist = FeaturedArtistsModal.selectedBand;
        headerText = new UiText(nameof(headerText), Object) { Text = "Songs by " + artist };
        Songs = new CoverSongs(Object);
        Close = Object.AddButton(nameof(Close), "Back", () => Shell.Leave(this));
        FetchSingles();
    }

    private void FetchSingles()
    {
        var isKnownEverywhere = Attributes.GetManagerTraits().Contains("Large Social Network");
        var streams = Market.SumOf("TotalStreams");
        // The inner query picks the songs by their own streams and finds for each the single with
        // the lowest DiscID. The outer one takes streams and sales from that single if there is
        // one, otherwise the song's own streams and no sales. As the order follows the song's own
        // streams, the figures shown needn't fall from row to row. A song counts as licensed if
        // one of the player's band names it in OriginalSongRowid.
        var songs = Db.Query<CoverSongItemModel>($"""
            SELECT s.SongID, s.Song AS song, s.ThemeID, s.ThemeRating, s.Genre AS Genre, s.Band AS Band, s.Quality,
                EXISTS (SELECT 1 FROM AllSongs c WHERE c.Band = ?2 AND c.OriginalSongRowid = s.SongID) AS playerLicensed,
                COALESCE((SELECT {streams} FROM AllDiscs d WHERE d.DiscID = s.SingleID), s.Streams) AS Streams,
                COALESCE((SELECT {Market.SumOf("TotalSales")} FROM AllDiscs d WHERE d.DiscID = s.SingleID), 0) AS Sales
            FROM (SELECT SongID, Song, Genre, Band, CAST(ROUND(RecordedQuality) AS INTEGER) AS Quality, {streams} AS Streams,
                    MAX(COALESCE(ThemeID, 0), 0) AS ThemeID, {RatingOfTheme} AS ThemeRating,
                    (SELECT MIN(l.DiscID) FROM AllSongsDiscsNPCs l JOIN AllDiscs x ON x.DiscID = l.DiscID AND x.DiscFormat = 'Single' WHERE l.SongID = a.SongID) AS SingleID
                  FROM AllSongs a WHERE Band = ?1 AND Released = 1 ORDER BY {streams} DESC LIMIT {MostSongs}) s
            """, artist, GameManager.bandName);
        foreach (var (at, song) in songs.Index())
        {
            song.pos = $"{at + 1}.";
            // 50,000,000 streams and 200,000 sales make 100,000 + 16,000 = 116,000, or 92,800 with
            // the trait. The discount comes after the least fee, so 1,000,000 streams without
            // sales cost 45,000, or 36,000 with it.
            song.cost = (float)(Math.Max(song.Streams * PerStream + song.Sales * PerSale, LeastFee) * (isKnownEverywhere ? 0.8 : 1));
        }
        // Set only now, since the items don't announce changes: position and cost must be in place
        // before the list is shown.
        Songs.Data = songs;
    }

    /// <summary>A row is soon pressed, and the fee is gone.</summary>
    private void Ask(CoverSongItemModel item) => Shell.Question(item.song,
        $"Licensing fees: ${item.cost:N0}. {FameOf(item)} your cover has to find its own listeners. {SongIdeas.Drawbacks(item.Genre, item.ThemeID, item.ThemeRating)}".TrimEnd(),
        "Cover Song", "Cancel", () => licenseCoverSong(item));

    /// <summary>Labels ask for covers of hits, and of songs that nobody knows.</summary>
    private static string FameOf(CoverSongItemModel item) => item.isObscure ? "Hardly anybody has heard the original, and"
        : item.isHit ? "The original was a hit, but" : "You're paying for the song's fame, but";

    private void licenseCoverSong(CoverSongItemModel item)
    {
        if (!Attributes.CanPay(item.cost))
        {
            UIMaster.ShowPopupNoPause("Not Enough Cash", "You don't have enough cash to pay for the licensing fees.");
            return;
        }
        // Asks the database rather than playerLicensed, which is only as fresh as the last fetch.
        if (Db.ExecuteScalar<int>("SELECT COUNT(*) FROM AllSongs WHERE Band = ? AND OriginalSongRowid = ?", GameManager.bandName, item.SongID) > 0)
        {
            UIMaster.ShowPopupNoPause("Song Already in Collection", "You already have a cover of this song in your collection.");
            return;
        }
        // Contract and master rights are taken from the same deal, so they fit together.
        var deal = RecordDeal.Current();
        // Cover, mark on the original and payment belong together; one transaction keeps the fee
        // from being taken without a song.
        Db.InTransaction(() =>
        {
            // The properties set here are the player's own, while each pair in AddLike names a
            // column and the SQL that derives it from the original's row. "Blue" by "Kites"
            // becomes "Blue (Kites Cover)". The original's recorded quality becomes the written
            // quality, and it also stands in, rounded, for lyrics or melody that are 0 or missing:
            // 71.6 gives 72.
            new NewSong
            {
                Band = GameManager.bandName, Player = true, Cover = true, OriginalSongRowid = item.SongID,
                SongLength = Rand.Int(120, 241), Recording = false, Recorded = false, RecordedQuality = 0,
                ContractID = deal.ContractID, RecordCompanyId = Attributes.recordLabelID, ownsMasters = deal.OwnsMasters,
            }.AddLike("AllSongs", item.SongID, ("Song", "Song || ' (' || Band || ' Cover)'"), ("OriginalTitle", "Song"), ("Genre", "Genre"),
                ("Energy", "Energy"), ("Subject", "CASE WHEN ThemeID > 0 THEN Subject ELSE '' END"), ("ThemeID", "MAX(COALESCE(ThemeID, 0), 0)"),
                ("ThemeRating", RatingOfTheme),
                ("WrittenQuality", "RecordedQuality"), ("Lyrics", AsWritten("Lyrics")), ("Melody", AsWritten("Melody")),
                ("SongwriterName", "COALESCE(NULLIF(SongwriterName, ''), Band)"));
            Db.Execute("UPDATE Songs SET PlayerCovers = 1 WHERE SongID = ?", item.SongID);
            Attributes.AddToMoney(-item.cost, Finances.Misc);
            StatsHooks.Tell(new CoverLicensed(item.SongID, item.isObscure, item.isHit));
        });
        UIMaster.ShowPopupNoPause("Cover Song License", $"Your cover of \"{item.song}\" has been added to your song collection.");
        FetchSingles();
    }

    /// <summary>Other acts' songs tell only how good they are as a whole.</summary>
    private static string AsWritten(string part) => $"COALESCE(NULLIF({part}, 0), ROUND(RecordedQuality))";
}

/// <summary>
/// Replacing Data as a whole is what tells the display; changing an item in the list doesn't.
/// </summary>
public sealed class CoverSongs(SceneObject parent) : UiElement(nameof(CoverSongs), parent)
{
    public IReadOnlyList<CoverSongItemModel> Data { get; set => Change(ref field, value); } = [];
}

/// <summary>A song that can be covered.</summary>
public sealed class CoverSongItemModel
{
    /// <summary>
    /// The limits themselves belong to the middle: exactly 10,000,000 streams is not obscure, and
    /// exactly 100,000,000 is no hit. A song can't be both.
    /// </summary>
    private const long FewStreams = 10_000_000, KnownStreams = 29_000_000, HitStreams = 100_000_000;

    /// <summary>
    /// The query in FetchSingles fills the properties by name, except pos and cost, which it sets
    /// afterwards.
    /// </summary>
    public int SongID { get; set; }
    public string pos { get; set; } = "";
    public string song { get; set; } = "";
    public string Band { get; set; } = "";
    public string Genre { get; set; } = "";
    public int ThemeID { get; set; }
    public int ThemeRating { get; set; }
    public long Streams { get; set; }
    public long Sales { get; set; }
    public float cost { get; set; }

    /// <summary>What a cover begins with, as if the player had written it.</summary>
    public int Quality { get; set; }
    public string QualityText => "Quality " + Quality;

    /// <summary>The player has it already.</summary>
    public bool playerLicensed { get; set; }
    public bool isObscure => Streams < FewStreams;
    public bool isHit => Streams > HitStreams;
    /// <summary>
    /// At exactly 29,000,000 streams the figures are still withheld. Above that, a song without
    /// sales shows only its streams.
    /// </summary>
    public string salesInfo => Streams <= KnownStreams ? "Sales and streaming data unavailable"
        : Sales == 0 ? $"{Streams:N0} streams"
        : $"{Sales:N0} sales • {Streams:N0} streams";
    public string CostText => playerLicensed ? "Licensed" : $"${cost:N0}";
}
