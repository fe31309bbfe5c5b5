/*
 * Builds the thirteen stages of the songwriter's career once, in the private constructor, and
 * hands them to the base ladder through Stages. Small helpers turn a target number into a demand,
 * so that the text and the check can't drift apart. Most of them read a stored counter by its key,
 * OnAlbums adds up two counters, and HitSongs and HaveSongWithBillionStreams query the database
 * with one column per region.
 */
namespace KEL;

/// <summary>The ladder of the player as a writer of songs for other artists.</summary>
public sealed class SongwriterLevelsManager : CareerLadder<SongwriterLevelsManager.Level>
{
    /// <summary>
    /// The order must match Stages entry for entry: IndieDarling has the value 4, and the "Indie
    /// Darling" stage stands at index 4. A new level has to go into both lists at the same place.
    /// </summary>
    public enum Level
    {
        Unknown, GainingTraction, LocalHasBeen, UndergroundWriter, IndieDarling, UpAndComer, OnTheWayOut, MainstreamSongwriter,
        HouseholdName, RisingStar, PopularWriter, Hitmaker, SongwritingLegend
    }

    public static SongwriterLevelsManager instance { get; } = new();

    protected override string Career => CareerKind.Songwriter;
    /// <summary>
    /// An SQL condition without a placeholder, so a query that splices it in needs no argument for
    /// it. Giving it one would mean that HaveSongWithBillionStreams has to bind a value, too.
    /// </summary>
    protected override string Made => "PlayerWritten = 1";
    /// <summary>
    /// Set in the constructor because the demands come from instance methods, which a property
    /// initializer can't call.
    /// </summary>
    protected override Stage[] Stages { get; }

    private SongwriterLevelsManager()
    {
        // Used for two stages: "Local Has-Been" is a copy with another name and the same demands.
        var traction = new Stage("Gaining Traction", "You're making waves in your local music scene and are starting to get people's attention",
            WriteSongsForOtherArtists(15), Genres("Unlock at least 2 new genres"), MakeMoneyWritingSongs(100_000), OnAlbums(2));
        // Shared with "On The Way Out", so an edit here changes what both stages ask for.
        var upcoming = new Stage("Up And Comer",
            "You're starting to get attention from the larger artists and are on the cusp of breaking through to a mainstream audience",
            Need("Move Into a Townhouse or higher residence", LevelsManager.MoveIntoTownhouseOrHigherResidence) with { Home = "Townhouse" },
            OnRadio("Have a song you've written get radio airplay"), Gold("Have a song you've written go Gold or higher"), ChosenAsSingles(10),
            MakeMoneyWritingSongs(1_000_000), Count("Join a songwriting team (you'll be asked)", "hasPlayedJoinedTeamAsWriter"));
        // Shared with "Popular Writer". The peak "= 1" counts singles that reached number one,
        // while the earlier stages accept "BETWEEN 1 AND 10".
        var rising = new Stage("Rising Star",
            "You've made a name for yourself and have gotten people's attention, and it's starting to seem like this wasn't a one-off event",
            Genres("Unlock at least 10 genres"), HitSongs("Have 10 number one songs", "number one songs", "= 1", 10),
            Count("Have 5 songs win awards", "songsWrittenThatWonAwards", 5), OnAlbums(100), ChosenAsSingles(50), MakeMoneyWritingSongs(10_000_000));
        // From the bottom of the ladder to the top; the last stage has no demands, as nothing
        // follows it. The targets for one counter should not fall on the way up: songs for other
        // artists go 5, 15, 20, and singles 4, 10, 20, 50.
        Stages =
        [
            new("Unknown", "Nobody knows who you are. Maybe try writing some music and make a name for yourself", WriteSongsForOtherArtists(5)),
            traction,
            traction with { Name = "Local Has-Been" },
            new("Underground Writer", "The world may not know you yet, but those in your small online communities know your name and love what you write!",
                Genres("Unlock at least 3 genres"), ForDifferentArtists(3), WriteSongsForOtherArtists(20),
                Count("Attend a songwriting camp as a writer", "campsAttended") with { Deed = Deed.AttendCamp }),
            new("Indie Darling", "Gatekeepers and hipsters in the [genre] scene are starting to use your name to prove they're [genre] experts.",
                ForDifferentArtists(5),
                Count("Attend 5 songwriting camps as a writer", "campsAttended", 5) with { Deed = Deed.AttendCamp }, ChosenAsSingles(4)),
            upcoming,
            upcoming with { Name = "On The Way Out" },
            new("Mainstream Songwriter",
                "Music you write is now being played on the radio! Even if nobody knew you had a part of it, most have heard your music!",
                Count("Have a song you've written win an award", "songsWrittenThatWonAwards"),
                HitSongs("Have a top 10 hit song", "top 10 hit song", "BETWEEN 1 AND 10", 1),
                Genres("Unlock at least 5 genres"), ChosenAsSingles(20)),
            new("Household Name", "You've been thanked by name at an award show and people are now starting to finally recognize you and your works!",
                Platinum("Have a song you've written go Platinum or higher"), HitSongs("Have 10 top 10 hits", "top 10 songs", "BETWEEN 1 AND 10", 10),
                Genres("Unlock at least 7 genres"), HaveSongWithBillionStreams()),
            rising,
            rising with { Name = "Popular Writer" },
            new("Hitmaker", "Everyone knows you write hits and every major artist is dying to have you write their next single.",
                Need("Move Into an Estate or higher residence", LevelsManager.MoveIntoEstateOrHigherResidence) with { Home = "Estate" },
                Diamond("Have a song go Diamond"), HitSongs("Have 100 number one songs", "number one songs", "= 1", 100),
                Genres("Unlock all genres"), MakeMoneyWritingSongs(50_000_000)),
            new("Songwriting Legend", "You're the most popular songwriter in the industry.")
        ];
    }

    private Demand WriteSongsForOtherArtists(int count) =>
        Count($"Write {count} songs for other artists", "songsWrittenForOthers", count) with { Deed = Deed.WriteForOthers };

    private Demand ForDifferentArtists(int count) =>
        Count($"Write for {count} different artists", "distinctBandsWrittenForCount", count) with { Deed = Deed.WriteForActs };

    /// <summary>
    /// The amount is grouped for the text only; the target stays the bare number. The highest one
    /// in use, 50,000,000, fits well into an int.
    /// </summary>
    private Demand MakeMoneyWritingSongs(int money) =>
        Count($"Make ${LevelsManager.Grouped(money)} writing songs", "moneyEarnedWritingSongs", money) with { Deed = Deed.EarnByWriting };

    /// <summary>What an act puts out as a single stands on its album, too.</summary>
    private static Demand OnAlbums(int count)
    {
        // Adds singles to album songs: 60 on albums and 45 chosen as singles make 105, which is
        // past a target of 100. The keys are spelled out with their prefix, as the counters are
        // read directly and not through Count.
        static long Done() => PlayerStatsService.GetInt("songwriter.songsWrittenIncludedOnAlbums", 0)
            + PlayerStatsService.GetInt("songwriter.songsWrittenChosenAsSingles", 0);
        // Done is passed as a method, so the counters are read when the demand is checked and not
        // when the ladder is built.
        return new($"Have {count} songs on other artists' albums", Done, count) { Deed = Deed.WriteForActs };
    }

    private Demand ChosenAsSingles(int count) =>
        Count($"Have {count} songs put out as singles by other artists", "songsWrittenChosenAsSingles", count) with { Deed = Deed.WriteForActs };

    /// <summary>
    /// The peak is spliced in right after a column name, so it must be an operator with its
    /// operand: "= 1" becomes "ChartPeak" plus the region code plus " = 1". It is not bound as a
    /// value, so pass only constant SQL. BETWEEN 1 AND 10 leaves out a peak of 0 or NULL.
    /// </summary>
    private Demand HitSongs(string text, string what, string peak, int count) =>
        Discs(text, what, $"DiscFormat = 'Single' AND {InAny(Regions.Codes, code => $"ChartPeak{code} {peak}")}", count) with { What = "singles" };

    /// <summary>
    /// Adds up the regions for each song, then takes the best song. One song with 600 million and
    /// 450 million streams in two regions gives 1.05 billion and is enough; two songs with 600
    /// million each give only 600 million. IFNULL keeps a region without a figure from turning the
    /// whole sum into NULL.
    /// </summary>
    private Demand HaveSongWithBillionStreams() => Query("Have a song with over 1b streams", "billion streams",
        $"SELECT MAX({string.Join(" + ", Regions.Codes.Select(code => $"IFNULL(TotalStreams{code}, 0)"))}) FROM AllSongs WHERE {Made} AND Released = 1",
        () => [], 1_000_000_000);
}
