namespace KEL;

/// <summary>What the critics' verdict on an album does to it, and to the career.</summary>
public static partial class Releases
{
    /// <summary>By so much critics are often harsher than one could expect.</summary>
    private const float Doubt = 1;

    /// <summary>How the records of an artist past the best years are marked.</summary>
    private static string? LateMark => CareerTrendManager.currentTrendName switch
    {
        "Legacy Artist" => "isNonLegacy",
        "Passed Prime" => "isNonPrime",
        _ => null
    };

    /// <summary>Marks a new record of an artist past the best years, of which all sell less.</summary>
    private static void MarkCareerTrend(Discs disc)
    {
        if (LateMark is not { } flag)
            return;
        Mark(disc, flag);
        Db.Execute("UPDATE MusicVideos SET isFlop = true WHERE DiscId = ?", disc.DiscID);
    }

    /// <summary>An album flops when critics rate it well below the artist's usual; the career may take a turn with it.</summary>
    private static void TestForFlop(Discs album, int usualScore)
    {
        var score = GetDiscScore(album.DiscID);
        var isFlop = IsFlop(score, usualScore);
        if (isFlop)
        {
            // Songs that were out before it stay what they are.
            Mark(album, "isFlop", """
                NOT EXISTS (SELECT 1 FROM songsdiscs l JOIN Discs d ON d.DiscID = l.DiscID WHERE l.SongID = Songs.SongID AND d.Released = true AND d.DiscID <> ?1)
                """);
        }
        TurnTrend(score >= usualScore);
        // The new trend decides what a flop does.
        if (isFlop)
            TellOfFlop(album);
    }

    /// <summary>Said while other songs can still be chosen. Those that were out keep their reviews; new ones are judged by how good the whole album is.</summary>
    internal static string WarningOfFlop(IEnumerable<int> songs)
    {
        // Past the best years all new records sell less, and a flop no worse than the others.
        if (LateMark is not null)
            return "";
        var chosen = $"FROM Songs WHERE SongID IN ({string.Join(", ", songs)})";
        var (from, to) = PlayerActions.ReviewsOf(Db.ExecuteScalar<float>($"SELECT AVG(RecordedQuality) {chosen}"));
        var likely = Db.ExecuteScalar<float>($"SELECT AVG(COALESCE({ReviewScore}, ?)) {chosen}", (from + to) / 2);
        return IsFlop(likely - Doubt, GetReleaseScore())
            ? $"[color={Tone.Waiting}]Critics will probably call it a flop: a quarter of the usual sales and streams at most{CareerTrendManager.LossByFlop}. Choose better songs, or singles they liked.[/color]"
            : "";
    }

    private static bool IsFlop(float score, int usualScore) => score < usualScore - CareerTrendManager.GetRequiredQualityDifference(usualScore) * usualScore;

    private static void TurnTrend(bool isAsGoodAsUsual)
    {
        if (!GameManagerAdvancedSettings.AreCareerTrendsEnabled || CareerTrendManager.IsCareerTrendLockedToStable())
            return;
        if (CareerTrendManager.currentTrendName == "Comeback" && isAsGoodAsUsual)
            AchievementManager.playerStats.hasReleasedComparableAlbum = true;
        if (CareerTrendManager.TurnOnReleaseDay() is "Career Slump")
            LevelsManager.LevelDowngrade();
    }

    private static void TellOfFlop(Discs album) => TurnNews.TellLine("compact-disc",
        $"Critics like \"{album.Title}\" far less than your other records. {NoteOnFlop(LateMark is not null)}", NewsWeight.Lasting);

    /// <param name="isLate">Past the best years all new records sell less, and a flop no worse than the others.</param>
    internal static string NoteOnFlop(bool isLate)
    {
        var sales = CareerTrendManager.currentTrend.Sales;
        var part = 100 * (isLate ? sales.IsNonLegacyNonPrimeModifier : sales.IsFlopModifier);
        return $"It's a flop: the album and its new songs now get only {part:0}% of the usual sales and streams.";
    }

    /// <param name="which">The songs that it holds for.</param>
    private static void Mark(Discs disc, string flag, string which = "true")
    {
        Db.Execute($"UPDATE Discs SET {flag} = true WHERE DiscID = ?", disc.DiscID);
        Db.Execute($"UPDATE Songs SET {flag} = true WHERE {OnDisc} AND {which}", disc.DiscID);
        Db.Execute($"UPDATE MusicVideos SET {flag} = true WHERE DiscId = ?", disc.DiscID);
    }
}
