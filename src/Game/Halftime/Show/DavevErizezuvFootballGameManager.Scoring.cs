/*
 * Puts numbers from 0 to 100 on the two halves of a show plan, the setlist and the guests, and
 * picks labels from them. Songs are sorted into categories by age and by their rank in lifetime
 * streams; the setlist score then blends song quality, length and variety, and the category shares
 * decide the stance. Guests are scored against the player's own genre and popularity, both as
 * options and as booked acts, through the same formula. Reading a guest score can write to the
 * database, since booked guests without scores are scored and stored on the way.
 */
namespace KEL;

/// <summary>What the plan is worth: songs are hits, deep cuts or new music, and guests bring their charm and their risks.</summary>
public static partial class DavevErizezuvFootballGameManager
{
    /// <summary>
    /// Setlist songs carry these texts in SongCategory, where they are compared exactly, and the
    /// three double as stances when one category dominates. Mixed is a stance only.
    /// </summary>
    public const string SongCategoryBiggestHit = "BiggestHit";
    public const string SongCategoryDeepCut = "DeepCut";
    public const string SongCategoryNewMusic = "NewMusic";
    public const string SetlistStanceMixed = "Mixed";

    /// <summary>What the player wrote for other acts is theirs to sing.</summary>
    private const string OwnSongs = "Player = 1 AND Band = ?";

    /// <summary>
    /// Inclusive: a song in its eighth week is still new music, in its ninth it is ranked by
    /// streams.
    /// </summary>
    private const int NewMusicWindowWeeks = 8;
    private const float BiggestHitTopFraction = 0.25f;
    private const float SetlistStanceCommitThreshold = 0.6f;

    // On the last of the eight platforms nobody is counted for life.
    private static readonly string SongLifetimeStreamsSql =
        "(" + string.Join(" + ", from platform in Market.Platforms where platform.Name != "Dudo" from region in Regions.Codes select $"COALESCE({platform.Total(region)}, 0)") + ")";

    /// <summary>
    /// Age is settled before streams, so a new song counts as new music however well it streams.
    /// Only older released songs are ranked against the player's catalogue.
    /// </summary>
    public static string ClassifySongCategory(Songs? song)
    {
        if (song is null)
            return SongCategoryDeepCut;
        if (song.isPendingRelease || !song.Released || song.Weeks <= NewMusicWindowWeeks)
            return SongCategoryNewMusic;
        // The pool for the ranking: the player's released songs under the current band name.
        var released = Db.ExecuteScalar<int>($"SELECT COUNT(*) FROM Songs WHERE {OwnSongs} AND Released = 1", GameManager.bandName);
        // With nothing to rank against, the song is a deep cut and the heavier streams query is
        // skipped.
        if (released == 0)
            return SongCategoryDeepCut;
        // Counts only songs with strictly more streams, so the song does not count itself and
        // songs that tie share a rank.
        var above = Db.ExecuteScalar<int>($"SELECT COUNT(*) FROM Songs WHERE {OwnSongs} AND Released = 1 AND {SongLifetimeStreamsSql} > ?", GameManager.bandName, GetSongLifetimeStreams(song.SongID));
        // The bound is exclusive. Of 8 released songs, those with none or one above them (0 and
        // 0.125) are hits, and one with two above (0.25) is a deep cut. A player's only released
        // song is a hit.
        return (float)above / released < BiggestHitTopFraction ? SongCategoryBiggestHit : SongCategoryDeepCut;
    }

    /// <summary>
    /// Uses the same sum as the ranking query, so both sides of that comparison count the same
    /// platforms and regions. Ids below 1 give 0 without a query.
    /// </summary>
    public static long GetSongLifetimeStreams(int songId) => songId < 1 ? 0 : Db.ExecuteScalar<long>($"SELECT {SongLifetimeStreamsSql} FROM Songs WHERE SongID = ? LIMIT 1", songId);

    public static DavevErizezuvFootballGameSetlistScore GetPreparationSetlistScore(int preparationId)
    {
        var songs = GetSetlist(preparationId);
        // An empty list must leave here: the code below divides by the count and reads the first
        // and last song.
        if (songs.Count == 0)
            return new DavevErizezuvFootballGameSetlistScore { ReadinessLabel = "No setlist" };
        // Only hits and new music are counted; deep cuts are the remainder, so a song with any
        // other category counts as a deep cut and the three always add up to the total.
        var (hits, fresh) = (songs.Count(song => song.SongCategory == SongCategoryBiggestHit), songs.Count(song => song.SongCategory == SongCategoryNewMusic));
        // Blank genres do not count, and neither case nor outer spaces make a new one: "Rock" and
        // " rock" are one genre.
        var genres = songs.Select(song => (song.SongGenre ?? "").Trim()).Where(genre => genre != "").Distinct(StringComparer.OrdinalIgnoreCase).Count();
        var average = Round((float)songs.Sum(song => song.QualityScore) / songs.Count);
        // Length is worth 2.5 points a song, full at eight: 4 songs give 10 points, 8 or more give
        // 20.
        var fill = Round(Math.Clamp(songs.Count * 0.125f, 0, 1) * 20);
        // Song quality carries up to 68 points, length 20 and genres 4 to 12. Average 80, opener
        // 90, closer 70, eight songs and three genres give 36 + 9 + 9.1 + 20 + 12 = 86.1. Opener
        // and closer are the ends of the list, so its order changes the score; a lone song is
        // both.
        var quality = OutOf100(0.45f * average + 0.1f * songs[0].QualityScore + 0.13f * songs[^1].QualityScore + fill + Math.Clamp(4 * genres, 4, 12));
        var stance = DeriveSetlistStance(hits, songs.Count - hits - fresh, fresh, songs.Count);
        return new DavevErizezuvFootballGameSetlistScore
        {
            SelectedSongCount = songs.Count, QualityScore = quality, AverageSongQuality = average, OpenerQuality = songs[0].QualityScore, CloserQuality = songs[^1].QualityScore,
            GenreVarietyCount = genres, BiggestHitCount = hits, DeepCutCount = songs.Count - hits - fresh, NewMusicCount = fresh,
            ReadinessLabel = GetSetlistReadinessLabel(quality, songs.Count), Stance = stance, StanceLabel = GetSetlistStanceLabel(stance)
        };
    }

    /// <summary>
    /// Length is judged before quality: three songs at 95 are still "Too short". From four songs
    /// on, 50 to 69 is "Promising".
    /// </summary>
    public static string GetSetlistReadinessLabel(int qualityScore, int selectedSongCount) => (selectedSongCount, qualityScore) switch
    {
        (0, _) => "No setlist",
        ( < 4, _) => "Too short",
        (_, >= 85) => "Stadium ready",
        (_, >= 70) => "Strong",
        (_, < 50) => "Needs work",
        _ => "Promising"
    };

    public static string DeriveSetlistStance(int biggestHitCount, int deepCutCount, int newMusicCount, int totalSongs)
    {
        // The threshold is inclusive, so 3 songs of 5 lead. An empty setlist has no leader and
        // ends up mixed.
        bool Leads(int count) => totalSongs > 0 && (float)count / totalSongs >= SetlistStanceCommitThreshold;
        // Two categories cannot both hold 60% of one total, so the order of these tests decides
        // nothing while the counts add up to totalSongs.
        return Leads(newMusicCount) ? SongCategoryNewMusic : Leads(biggestHitCount) ? SongCategoryBiggestHit : Leads(deepCutCount) ? SongCategoryDeepCut : SetlistStanceMixed;
    }

    public static string GetSetlistStanceLabel(string? stance) => stance switch
    {
        SongCategoryBiggestHit => "Greatest-hits show",
        SongCategoryDeepCut => "Deep-cuts show",
        SongCategoryNewMusic => "New-music showcase",
        _ => "Mixed setlist"
    };

    /// <summary>
    /// Hits are the cautious choice, with more reception and less risk; new music trades reception
    /// for risk and hype. Null or an unknown stance gets the mixed values.
    /// </summary>
    public static (int Reception, int Risk, int Hype) GetSetlistStanceModifier(string? stance) => stance switch
    {
        SongCategoryBiggestHit => (8, -8, 0),
        SongCategoryDeepCut => (0, -3, 1),
        SongCategoryNewMusic => (-6, 10, 6),
        _ => (2, 0, 2)
    };

    /// <summary>An act of another genre opens more ears, and is the greater risk.</summary>
    public static void ApplyGuestOptionScoring(DavevErizezuvFootballGameGuestOption? guest)
    {
        if (guest is null)
            return;
        // The flag is stored and also steers every genre bonus below.
        var isSame = guest.SameGenre = IsSameGenre(guest.Genre, Attributes.genre);
        guest.GenreSynergy = isSame ? 18 : 28;
        // With a relationship of 60 an act of the player's genre gets 33 + 35 + 10 = 78, and any
        // other 64.
        guest.ReliabilityScore = Math.Clamp(Round(0.55f * guest.RelationshipScore) + 35 + (isSame ? 10 : -4), 0, 100);
        // Measures how far the guest outshines the player: popularity 80 against 50 gives 24 in
        // the same genre and 38 in another. A guest well below the player is held at 0.
        guest.UpstageRisk = Math.Clamp(guest.PopularityScore + (isSame ? -6 : 8) - PlayerPopularity, 0, 100);
        guest.ControversyRisk = Math.Clamp(35 - Round(0.25f * guest.RelationshipScore) + (isSame ? -6 : 10), 0, 100);
        // Needs the four values set above, and the label after it takes the whole option, so both
        // stay at the end.
        guest.GuestScore = ScoreGuest(guest.GenreSynergy, guest.ReliabilityScore, guest.PopularityScore, guest.UpstageRisk, guest.ControversyRisk);
        guest.RiskLabel = GetGuestRiskLabel(guest);
    }

    public static DavevErizezuvFootballGameGuestScore GetPreparationGuestScore(int preparationId)
    {
        var guests = GetGuests(preparationId);
        if (guests.Count == 0)
            return new DavevErizezuvFootballGameGuestScore { ReadinessLabel = "No guests" };
        // Has to run before the averages, or guests booked without scores would enter them as
        // zeros.
        guests.ForEach(BackfillGuestSelectionScoring);
        int Average(Func<DavevErizezuvFootballGameGuest, int> value) => Round((float)guests.Sum(value) / guests.Count);
        // A guest's total is not stored but worked out again from its parts, with the popularity
        // kept at selection, so an act's later rise or fall does not move it.
        var score = new DavevErizezuvFootballGameGuestScore
        {
            SelectedGuestCount = guests.Count, SameGenreCount = guests.Count(guest => guest.SameGenre), CrossGenreCount = guests.Count(guest => !guest.SameGenre),
            AverageGuestScore = Average(guest => ScoreGuest(guest.GenreSynergy, guest.ReliabilityScore, guest.PopularityAtSelection, guest.UpstageRisk, guest.ControversyRisk)),
            AverageReliability = Average(guest => guest.ReliabilityScore), AverageUpstageRisk = Average(guest => guest.UpstageRisk), AverageControversyRisk = Average(guest => guest.ControversyRisk)
        };
        score.ReadinessLabel = GetGuestReadinessLabel(score);
        return score;
    }

    /// <summary>Guests who were booked before they were scored are scored now.</summary>
    public static void BackfillGuestSelectionScoring(DavevErizezuvFootballGameGuest guest)
    {
        // Scoring sets the synergy to 18 or 28, so a guest who has been scored fails this test and
        // is never scored twice. A null guest leaves here too.
        if (guest is not { GenreSynergy: < 1, ReliabilityScore: < 1, UpstageRisk: < 1, ControversyRisk: < 1 })
            return;
        // Wraps the booked guest as an option so both share one formula. Relationship and
        // popularity are those kept at selection, but the player's genre and popularity are read
        // as they are now.
        var option = new DavevErizezuvFootballGameGuestOption
        {
            BandRowId = guest.BandRowId, ArtistName = guest.ArtistName, Genre = guest.Genre, RelationshipScore = guest.RelationshipAtSelection, PopularityScore = guest.PopularityAtSelection, IsSelected = true
        };
        ApplyGuestOptionScoring(option);
        (guest.SameGenre, guest.GenreSynergy, guest.ReliabilityScore) = (option.SameGenre, option.GenreSynergy, option.ReliabilityScore);
        (guest.UpstageRisk, guest.ControversyRisk) = (option.UpstageRisk, option.ControversyRisk);
        // Stored so that the next read finds the scores and skips the work.
        Db.Execute("UPDATE DavevErizezuvFootballGameGuests SET SameGenre = ?, GenreSynergy = ?, ReliabilityScore = ?, UpstageRisk = ?, ControversyRisk = ? WHERE GuestID = ?",
            guest.SameGenre, guest.GenreSynergy, guest.ReliabilityScore, guest.UpstageRisk, guest.ControversyRisk, guest.GuestID);
    }

    /// <summary>
    /// Warnings come before praise: an average upstage risk of 55 hides even a high guest score.
    /// "High upside" needs at least one act of another genre and an average of 65 or more.
    /// </summary>
    public static string GetGuestReadinessLabel(DavevErizezuvFootballGameGuestScore score) => score switch
    {
        { SelectedGuestCount: 0 } => "No guests",
        { AverageUpstageRisk: > 54 } => "Upstage risk",
        { AverageControversyRisk: > 44 } => "Volatile",
        { CrossGenreCount: > 0, AverageGuestScore: > 64 } => "High upside",
        { AverageReliability: < 70 } => "Balanced",
        _ => "Reliable"
    };

    /// <summary>
    /// Each term is rounded by itself before the sum. Synergy 18, reliability 78, popularity 80,
    /// upstage risk 24 and controversy risk 14 give 18 + 35 + 20 - 5 - 2 = 66.
    /// </summary>
    private static int ScoreGuest(int synergy, int reliability, int popularity, int upstage, int controversy) =>
        Math.Clamp(synergy + Round(0.45f * reliability) + Round(0.25f * popularity) - Round(0.2f * upstage) - Round(0.15f * controversy), 0, 100);
}
