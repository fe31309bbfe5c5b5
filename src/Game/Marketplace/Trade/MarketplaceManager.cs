using System.Collections;

namespace KEL;

/// <summary>
/// The market for songs and samples moves by itself once a week: traders list, buy from the player and from each other, what nobody
/// wants expires, and prices come down. All dates are the game's.
/// </summary>
public sealed partial class MarketplaceManager
{
    /// <summary>How the tables call the player among the sellers and buyers.</summary>
    public const string Player = "Player";

    /// <summary>What the market keeps of the price when the player sells.</summary>
    public const float Commission = 0.05f;

    /// <summary>What is left of a song's price with each week, once it was for sale for a while.</summary>
    public const float WeeklyDecay = 0.98f;

    /// <summary>For so long the market keeps a listing that nobody buys.</summary>
    internal const int DaysListed = 84;

    private const int DaysAtFullPrice = 7;

    /// <summary>So it was over years, in all genres, for good things and bad ones, few and many.</summary>
    internal const string HowItSells = "On average, a buyer comes every two months and takes one or two at random, however many you list.";

    // The player's listings and those of everybody else.
    private const string OfPlayer = "l.SellerType = 'Player'";
    private const string OfTraders = "l.SellerType <> 'Player'";

    private List<NPCBehaviorProfile> traders = [];
    private MarketMetrics? metrics;
    private bool isInitialized;

    static MarketplaceManager() => GameManager.OnLeaveCareer(() => Instance = new());

    public static MarketplaceManager Instance { get; private set; } = new();

    /// <summary>Diagnostic lines in the log.</summary>
    public bool debugMode { get; set; } = true;

    /// <summary>Each week a trader lists with this chance, times how active they are.</summary>
    public bool enableNPCSongCreation { get; set; } = true;
    public float npcListingProbability { get; set; } = 0.3f;
    public bool enableNPCSampleCreation { get; set; } = true;
    public float npcSampleListingProbability { get; set; } = 0.2f;

    /// <summary>A buyer who looks around buys with this chance, times how active they are.</summary>
    public float npcPurchaseProbabilityFromPlayer { get; set; } = 0.15f;
    public float npcPurchaseProbabilityFromNpc { get; set; } = 0.15f;
    public int maxPurchasesPerNpcWeek { get; set; } = 2;

    /// <summary>How many look at the player's listings, and what they buy at most together.</summary>
    public int minNpcBuyersPerWeek { get; set; }
    public int maxNpcBuyersPerWeek { get; set; } = 3;
    public int maxTotalPurchasesPerWeek { get; set; } = 6;

    /// <summary>How many look at other traders' listings, and what they buy at most together.</summary>
    public int minNpcNpcBuyersPerWeek { get; set; }
    public int maxNpcNpcBuyersPerWeek { get; set; } = 2;
    public int maxNpcNpcPurchasesPerWeek { get; set; } = 2;

    /// <summary>After so many weeks without a sale somebody buys all the same, so that the market never looks dead.</summary>
    public int maxZeroPurchaseWeeks { get; set; } = 2;
    public int forcedPurchasesAfterZero { get; set; } = 1;

    public float maxNpcSongPurchasePrice { get; set; } = 150_000;
    public float maxNpcSamplePurchasePrice { get; set; } = 20_000;

    /// <summary>How far above the fair price somebody goes who shuns no risk.</summary>
    public float npcPriceToleranceMultiplier { get; set; } = 1.5f;
    public bool enableValueAssessment { get; set; } = true;

    /// <summary>Songs on offer; the oldest go first.</summary>
    public int maxActiveListings { get; set; } = 50;

    /// <summary>Other traders come each week, so that a week which was left goes on as it would have.</summary>
    public static IEnumerator ProcessWeek()
    {
        Trade();
        yield break;
    }

    /// <summary>A career begins in the middle of a week: whoever comes by before anything was ever brought finds the stalls set up.</summary>
    public static void SetUp()
    {
        if (Db.ExecuteScalar<int>("SELECT EXISTS (SELECT 1 FROM MarketplaceSongListings) OR EXISTS (SELECT 1 FROM MarketplaceSampleListings)") == 0)
            Trade();
    }

    private static void Trade() => Rand.Aside(() =>
    {
        Instance.LoadTraders();
        Instance.CalculateMetrics();
        Instance.ProcessWeeklyMarketplaceUpdate(GameManager.week, GameManager.year);
    });

    public void ProcessWeeklyMarketplaceUpdate(int currentWeek, int currentYear)
    {
        Initialize();
        KnowActs();
        Log.Info($"[MarketplaceManager] Processing weekly update: Week {currentWeek}, Year {currentYear}");
        Db.InTransaction(WithdrawTakenSongs);
        if (enableNPCSongCreation)
            ListSongs();
        else
            Log.Info("[MarketplaceManager] NPC song creation is disabled");
        if (enableNPCSampleCreation)
            ListSamples();
        else
            Log.Info("[MarketplaceManager] NPC sample creation is disabled");
        BuySongs();
        BuySamples();
        Db.InTransaction(BalanceMarket);
        CalculateMetrics();
        Db.Execute($"UPDATE MarketplaceSongListings SET ListPrice = ListPrice * {WeeklyDecay} WHERE Status = 'Active' AND julianday(?) - julianday(DateListed) > {DaysAtFullPrice}", StoredDate.Today);
        Log.Info($"[MarketplaceManager] Weekly update complete. Active listings: {metrics?.ActiveListings}");
    }

    public void ForceMarketplaceRefresh()
    {
        Note("Forcing marketplace refresh");
        ProcessWeeklyMarketplaceUpdate(GameManager.week, GameManager.year);
    }

    public MarketMetrics GetMarketMetrics()
    {
        if (metrics is null)
            CalculateMetrics();
        return metrics!;
    }

    public string GetNPCActivitySummary() => traders.Count == 0 ? "NPC profiles not loaded"
        : $"NPCs: {traders.Count(trader => trader.MarketActivity > 0.1f)}/{traders.Count} active, {traders.Count(trader => trader.MarketActivity > 0.5f)} highly active";

    private void Initialize()
    {
        if (isInitialized)
            return;
        if (traders.Count == 0)
            LoadTraders();
        CalculateMetrics();
        isInitialized = true;
    }

    private void Note(string text)
    {
        if (debugMode)
            Log.Info("[MarketplaceManager] " + text);
    }

    /// <summary>A song that came out, was thrown away, went into the studio or stayed with a former label since it was listed isn't for sale any more.</summary>
    private static void WithdrawTakenSongs()
    {
        foreach (var taken in Db.Query<MarketplaceSongListingView>($"""
            SELECT l.ListingID, m.Title, m.SourcePlayerSongID AS SongID FROM MarketplaceSongListings l JOIN SongsMarketplace m ON m.SongID = l.SongID
            WHERE l.Status = 'Active' AND {OfPlayer}
                AND NOT EXISTS (SELECT 1 FROM Songs s WHERE s.SongID = m.SourcePlayerSongID AND {SongSale.IsFree})
            """))
        {
            Db.Execute("UPDATE MarketplaceSongListings SET Status = 'Cancelled' WHERE ListingID = ?", taken.ListingID);
            var reason = Songs.Find(taken.SongID) is { Recorded: true, IsHeldByLabel: true }
                ? "your former label owns the recording" : "you had other plans for it";
            TurnNews.TellLine("tag", $"\"{taken.Title}\" isn't for sale any more: {reason}.");
        }
        Unlist();
    }

    private void BalanceMarket()
    {
        List<int> Open(string kind) => Db.Query<int>($"SELECT ListingID FROM Marketplace{kind}Listings WHERE Status = 'Active' AND SellerType = 'Player'");
        var (songs, samples) = (Open("Song"), Open("Sample"));
        Db.Execute($"UPDATE MarketplaceSongListings SET Status = 'Expired' WHERE Status = 'Active' AND julianday(?) - julianday(DateListed) > {DaysListed}",
            StoredDate.Today);
        Db.Execute($"UPDATE MarketplaceSampleListings SET Status = 'Expired' WHERE Status = 'Active' AND julianday(?) - julianday(DateListed) > {DaysListed}",
            StoredDate.Today);

        var active = Count("l.Status = 'Active'");
        var excess = active - maxActiveListings;
        if (excess > 0)
        {
            Log.Info($"[MarketplaceManager] Active listings ({active}) exceed limit ({maxActiveListings}). Expiring {excess} oldest listings.");
            excess -= ExpireOldest(OfTraders, excess);
            if (excess > 0)
                ExpireOldest(OfPlayer, excess);
            Note($"After limit enforcement: {Count("l.Status = 'Active'")} active listings");
        }
        TellOfUnsold(songs, "songs", "SELECT m.Title FROM MarketplaceSongListings l JOIN SongsMarketplace m ON m.SongID = l.SongID");
        TellOfUnsold(samples, "samples", "SELECT s.SampleName FROM MarketplaceSampleListings l JOIN SampleLibrary s ON s.SampleID = l.SampleID");
        Unlist();
    }

    /// <summary>Why others offer so little: in a full market the player's own songs stay. Empty while there is room.</summary>
    internal string Crowd => Count($"l.Status = 'Active' AND {OfPlayer}") is var own && own >= maxActiveListings * 4 / 5
        ? $"Your songs take up {own} of the market's {maxActiveListings} places. Cancel some of your listings to see more songs by others." : "";

    /// <summary>How the player's own songs and samples do there; empty while there are none.</summary>
    public static string Standing() => string.Join(", ", new[] { Standing("Song"), Standing("Sample") }.Where(part => part != ""));

    /// <param name="kind">"Song" or "Sample".</param>
    internal static string Standing(string kind) => CountForSale(kind) is > 0 and var count ? $"{count} {kind.ToLowerInvariant()}(s) for sale".WithPlurals() : "";

    /// <summary>How many the player has on the market.</summary>
    internal static int CountForSale(string kind) =>
        Db.ExecuteScalar<int>($"SELECT COUNT(*) FROM Marketplace{kind}Listings WHERE Status = 'Active' AND SellerType = 'Player'");

    private static void TellOfUnsold(List<int> listings, string kind, string names)
    {
        var unsold = Db.Query<string>($"{names} WHERE l.Status = 'Expired' AND l.ListingID IN ({string.Join(", ", listings)})");
        if (unsold.Count == 0)
            return;
        var (outcome, them) = unsold.Count == 1 ? ($"Nobody has bought \"{unsold[0]}\"", "it") : ($"{unsold.Count} of your {kind} found no buyer", "them");
        TurnNews.TellLine("tag", $"{outcome}. You can list {them} again, or use {them} yourself.", NewsWeight.Lasting);
    }

    private static int ExpireOldest(string side, int count)
    {
        Db.Execute($"""
            UPDATE MarketplaceSongListings SET Status = 'Expired' WHERE ListingID IN
                (SELECT l.ListingID FROM MarketplaceSongListings l WHERE l.Status = 'Active' AND {side} ORDER BY l.DateListed, l.ListingID LIMIT ?)
            """, count);
        return Db.ExecuteScalar<int>("SELECT changes()");
    }

    /// <summary>What has no open listing any more belongs wholly to the player again.</summary>
    private static void Unlist()
    {
        Db.Execute("""
            UPDATE Songs SET IsListedOnMarketplace = 0 WHERE SongID IN (SELECT SourcePlayerSongID FROM SongsMarketplace WHERE SourcePlayerSongID > 0) AND SongID NOT IN
                (SELECT m.SourcePlayerSongID FROM MarketplaceSongListings l JOIN SongsMarketplace m ON m.SongID = l.SongID
                 WHERE l.Status = 'Active' AND l.SellerType = 'Player' AND m.SourcePlayerSongID IS NOT NULL)
            """);
        Db.Execute("""
            UPDATE SampleLibrary SET IsListedForSale = 0 WHERE IsListedForSale = 1
                AND SampleID NOT IN (SELECT SampleID FROM MarketplaceSampleListings WHERE Status = 'Active' AND SellerType = 'Player')
            """);
    }

    private static int Count(string condition) => Db.ExecuteScalar<int>("SELECT COUNT(*) FROM MarketplaceSongListings l WHERE " + condition);

    private void CalculateMetrics()
    {
        metrics = new MarketMetrics();
        Loop.Call(() =>
        {
            metrics.TotalListings = Count(OfTraders);
            metrics.ActiveListings = Count($"l.Status = 'Active' AND {OfTraders}");
            metrics.AveragePrice = Db.ExecuteScalar<float>(
                $"SELECT COALESCE(AVG(l.ListPrice), 0) FROM MarketplaceSongListings l WHERE l.Status = 'Active' AND {OfTraders}");
            foreach (var genre in Db.Query<GenreStatsQuery>($"""
                SELECT m.Genre, COUNT(*) AS Count, AVG(l.ListPrice) AS AvgPrice FROM MarketplaceSongListings l JOIN SongsMarketplace m ON m.SongID = l.SongID
                WHERE l.Status = 'Active' AND {OfTraders} GROUP BY m.Genre
                """))
            {
                (metrics.GenreDistribution[genre.Genre ?? ""], metrics.GenreAveragePrices[genre.Genre ?? ""]) = (genre.Count, genre.AvgPrice);
            }

            var week = StoredDate.Text(GameCalendar.Today.AddDays(-7));
            metrics.WeeklyTransactions = Db.ExecuteScalar<int>("SELECT COUNT(*) FROM MarketplaceTransactions WHERE DateCompleted >= ?", week);
            metrics.WeeklyVolume = Db.ExecuteScalar<float>("SELECT COALESCE(SUM(SalePrice), 0) FROM MarketplaceTransactions WHERE DateCompleted >= ?", week);
        }, "[MarketplaceManager] Error calculating market metrics");
    }
}

/// <summary>How the traders' side of the market stands.</summary>
public sealed class MarketMetrics
{
    public int TotalListings { get; set; }
    public int ActiveListings { get; set; }
    public float AveragePrice { get; set; }
    public Dictionary<string, int> GenreDistribution { get; } = [];
    public Dictionary<string, float> GenreAveragePrices { get; } = [];
    public int WeeklyTransactions { get; set; }
    public float WeeklyVolume { get; set; }
}

internal sealed class GenreStatsQuery
{
    public string? Genre { get; set; }
    public int Count { get; set; }
    public float AvgPrice { get; set; }
}
