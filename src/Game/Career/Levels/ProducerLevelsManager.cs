/*
 * Builds the thirteen stages of the producer's career once, in the private constructor, and hands
 * them to the base ladder through Stages. Each stage pairs a name and a description with the
 * demands that lead on to the next one. Most demands come from helpers of the base class, some of
 * them wrapped here so that a target number is written once and serves both the text and the
 * check. Two demands need more than a stored counter: SongsProduced adds a database count to a
 * counter, and WeeksAtNumberOne builds its query from the region codes.
 */
namespace KEL;

/// <summary>The ladder of the player as a record producer.</summary>
public sealed class ProducerLevelsManager : CareerLadder<ProducerLevelsManager.Level>
{
    /// <summary>
    /// The order must match Stages entry for entry: MainstreamProducer has the value 7, and the
    /// "Mainstream Producer" stage stands at index 7. A new level has to go into both lists at the
    /// same place.
    /// </summary>
    public enum Level
    {
        Unknown, LocalProducer, LocalHasBeen, LocalCelebrity, UndergroundProducer, UpAndComer, OnTheWayOut, MainstreamProducer,
        HouseholdName, RisingStar, PopularProducer, Superstar, ProductionKing
    }

    public static ProducerLevelsManager instance { get; } = new();

    protected override string Career => CareerKind.Producer;
    /// <summary>
    /// An SQL condition to be spliced into larger queries. It carries the placeholder ?1, so a
    /// query that uses it must bind the producer's name first; SongsProduced makes the same test
    /// with the band name.
    /// </summary>
    protected override string Made => "ProducerName = ?1";
    /// <summary>
    /// Filled in the constructor, since a property initializer may not call instance helpers such
    /// as SellSamples. It is still null while the base constructor runs.
    /// </summary>
    protected override Stage[] Stages { get; }

    private ProducerLevelsManager()
    {
        // Held in a variable because two stages use it: "Local Has-Been" is a copy with another
        // name, so a change to these demands reaches both.
        var local = new Stage("Local Producer", "You're making waves in your local music scene and are starting to get people's attention",
            Need("Move Into an Apartment or higher residence", LevelsManager.MoveIntoApartmentOrHigherResidence) with { Home = "Apartment" },
            Genres("Unlock 3 new genres"), Count("Create 10 samples", "samplesCreated", 10) with { Deed = Deed.MakeSamples },
            Query("Have a sample library of 15 samples", "sample library", "SELECT COUNT(*) FROM SampleLibrary WHERE IsActiveLibrary = 1", () => [], 15) with { Deed = Deed.MakeSamples });
        // Shared with "On The Way Out", which differs by name alone.
        var upcoming = new Stage("Up And Comer",
            "You're starting to get attention from the larger labels and are on the cusp of breaking through to a mainstream audience",
            Need("Move Into a Townhouse or higher residence", LevelsManager.MoveIntoTownhouseOrHigherResidence) with { Home = "Townhouse" },
            Gold("Produce a song that's gone Gold"), ForDifferentArtists(7));
        // Shared with "Popular Producer", so the mansion and the ten artists are asked for at both
        // stages.
        var rising = new Stage("Rising Star",
            "You've made a name for yourself and have gotten people's attention, and it's starting to seem like this wasn't a one-off event",
            Need("Move Into a Mansion or higher residence", LevelsManager.MoveIntoMansionOrHigherResidence) with { Home = "Mansion" }, ForDifferentArtists(10));
        // From the bottom of the ladder to the top; the last stage has no demands, as nothing
        // follows it. In the playlist condition, a row in either playlisthistory or
        // songstoplaylists is enough, and a playlist whose isPlayerCreated is NULL counts as not
        // made by the player. BETWEEN 1 AND 10 keeps out a peak of 0 or NULL, which a plain "<=
        // 10" would let through for 0. The studio query returns a level instead of a number of
        // rows, so its target is PlayerStudio.TopLevel.
        Stages =
        [
            new("Unknown", "Nobody knows who you are. Maybe try making some beats and make a name for yourself",
                new Demand("Produce 10 songs", SongsProduced, 10), Count("Create 5 samples", "samplesCreated", 5), Count("Remix a song", "remixesCreated")),
            local,
            local with { Name = "Local Has-Been" },
            new("Local Celebrity", "The world may not know you yet, but those in your small online communities know your name and love your music!",
                Genres("Unlock 5 new genres"), SellSamples(10), ForDifferentArtists(5)),
            new("Underground Producer", "Gatekeepers and hipsters in the [genre] scene are starting to use your name to prove they're [genre] experts.",
                OnRadio("Produce a song that got radio airplay"), SellSamples(20)),
            upcoming,
            upcoming with { Name = "On The Way Out" },
            new("Mainstream Producer",
                "Music you produce is selling well and is played on the radio. Even if most people don't know your name, they know your music!",
                Song("Produce a song included on a Ruveveriv playlist", "Ruveveriv playlist", """
                    SongID IN (SELECT e.songId FROM playlists p JOIN (SELECT songId, playlistId FROM playlisthistory UNION SELECT songId, playlistId FROM songstoplaylists) e ON e.playlistId = p.recId
                        WHERE p.platform = 'Ruveveriv' AND COALESCE(p.isPlayerCreated, 0) = 0)
                    """) with { Deed = Deed.GetPlaylisted },
                OnRadio("Produce a song that's top 10 on the radio", "top 10 hit", region => $"PeakRank_DIvavEdazu{region} BETWEEN 1 AND 10")),
            new("Household Name", "You're on the cover of popular magazines. Blogged about on the biggest music podcasts. Even pop culture TV shows talk about you. Just about everybody knows who you are, even if they've never heard your music",
                Platinum("Produce a song that's gone Platinum or higher"),
                Count("Produce a song that's won an award", "producedAwardWinner"),
                WeeksAtNumberOne("Produce a single that's peaked at #1 for two weeks on any top 40 radio chart", 2)),
            rising,
            rising with { Name = "Popular Producer" },
            new("Superstar", "You're noticing that other producers in the industry are starting to copy you. You're raising the bar for music production!",
                Need("Move Into an Estate or higher residence", LevelsManager.MoveIntoEstateOrHigherResidence) with { Home = "Estate" },
                Diamond("Produce a single that's gone Diamond"),
                Query("Purchase all upgrades for your personal recording studio", "studio upgrades",
                    "SELECT CurrentLevel FROM PlayerStudio WHERE StudioID = 1", () => [], PlayerStudio.TopLevel) with { Deed = Deed.ImproveStudio }),
            new("Production King/Queen", "You're the most popular producer in the industry and everyone wants you to produce their next single!")
        ];
    }

    /// <summary>For others, and the player's own that they produced themselves.</summary>
    internal static long SongsProduced() => PlayerStatsService.GetInt("producer.songsProducedForOthers", 0) + Db.ExecuteScalar<int>("""
        SELECT COUNT(*) FROM AllSongs s WHERE s.Band = ?1 AND s.ProducerName = ?1 AND s.Recorded = 1 AND NOT EXISTS (SELECT 1 FROM SongRemasters WHERE remasteredSongId = s.SongID)
        """, GameManager.bandName);

    /// <summary>
    /// Finds the longest stay at #1 that a single disc had in a single region. Weeks are compared,
    /// not added up: one week at the top in each of two regions gives 1, not 2.
    /// </summary>
    private Demand WeeksAtNumberOne(string text, int count)
    {
        // One term per region: the weeks at the peak if that peak was #1, else 0. A disc that
        // spent 3 weeks at #1 in one region and 9 weeks at #2 in another yields 3 and 0. COALESCE
        // matters because MAX over several values returns NULL in SQLite as soon as one of them is
        // NULL.
        var longest = string.Join(", ", Regions.Codes.Select(region => $"IIF(PeakRank_DIvavEdazu{region} = 1, COALESCE(PeakWks_DIvavEdazu{region}, 0), 0)"));
        // With several regions, this MAX works within a row and gives one Run per disc, so the
        // outer MAX below is needed to find the best disc. Both the current and the archived table
        // are read, so that a run still counts once its disc has moved.
        var runs = new[] { "DiscsRadio", "DiscsRadioArchive" }.Select(radio => $"SELECT MAX({longest}) AS Run FROM {radio} WHERE {IsOnDisc}");
        // UNION ALL may leave duplicates in, since they can't change a maximum. The query text
        // written here has no placeholder of its own; the band name is bound for the one in
        // IsOnDisc.
        return Query(text, $"#1 for {count} weeks", $"SELECT MAX(Run) FROM ({string.Join(" UNION ALL ", runs)})", () => [GameManager.bandName], count) with
        {
            What = "weeks"
        };
    }

    /// <summary>
    /// The stages that use it read the same counter and differ only in the target: 10, then 20.
    /// </summary>
    private Demand SellSamples(int count) => Count($"Sell {count} samples on the Song Marketplace", "samplesSold", count) with { Deed = Deed.SellSamples };

    /// <summary>
    /// Asked for with rising targets of 5, 7 and 10 along the ladder, against one counter of
    /// distinct artists.
    /// </summary>
    private Demand ForDifferentArtists(int count) => Count($"Produce songs for {count} different artists", "distinctArtistsProducedFor", count);
}
