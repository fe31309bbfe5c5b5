/*
 * Drives the launch processor for planned rival acts one Friday at a time and compares what it
 * writes to the database with the plan. Both tests work on a fresh TestCareer, change the plan or
 * the world with direct SQL, step time through PlayFriday and then count rows. The first plays ten
 * years with three disturbances built in; the second replaces the plan with a handful of rows and
 * checks the exact values of the act and records that come of them. Time is held in static
 * GameManager fields, so a test has to set it before the processor runs.
 */
namespace KEL.Tests;

public sealed class PlannedActTests : IDisposable
{
    private readonly TestCareer career = new();

    public void Dispose() => career.Dispose();

    /// <summary>
    /// Sets the date by hand and runs the launch work to its end. The processor returns an
    /// enumerator, so nothing is finished until MoveNext has returned false; the empty loop is what
    /// does the work.
    /// </summary>
    private static void PlayFriday(int year, int week)
    {
        (GameManager.year, GameManager.week, GameManager.day, GameManager.weekTotal) = (year, week, 5, GameManager.weekTotal + 1);
        var work = PlannedNpcLaunchProcessor.ProcessDueLaunchesAndReleases();
        while (work.MoveNext())
        {
        }
    }

    private static int Count(string rows) => TestCareer.Read<int>("SELECT COUNT(*) FROM " + rows);

    /// <summary>Also after a missed Friday, with a release that can't be written, and with an act that the player was quicker to name.</summary>
    [Fact]
    public void Ten_years_of_Fridays_bring_each_act_and_each_record_once()
    {
        var debut = TestCareer.Save.QueryFirstRecord<PlannedNpcArtist>("SELECT * FROM PlannedNpcArtists ORDER BY DebutYear, DebutWeek, PlanID LIMIT 1")!;
        var namesake = TestCareer.Read<string>("SELECT BandName FROM PlannedNpcArtists WHERE DebutYear = 2 ORDER BY PlanID LIMIT 1");
        // The player takes the name of an act planned for year 2, in capitals, so the match has to
        // ignore case. That act must then stay away.
        GameManager.bandName = namesake.ToUpperInvariant();
        var broken = TestCareer.Save.QueryFirstRecord<PlannedNpcReleaseBeat>(
            "SELECT * FROM PlannedNpcReleaseBeats WHERE DiscFormat = 'Album' AND PlannedYear < 9 ORDER BY PlannedYear, BeatID LIMIT 1")!;
        // The trigger makes one album impossible to insert: abs() of the smallest 64-bit integer
        // has no positive counterpart, so SQLite raises an overflow error.
        TestCareer.Save.Execute(
            $"CREATE TRIGGER fails BEFORE INSERT ON Discs WHEN NEW.Title = '{broken.Title}' BEGIN SELECT abs(-9223372036854775807 - 1); END");
        var before = Count("bands");

        for (var year = 1; year <= 10; year++)
        {
            for (var week = 1; week <= 52; week++)
            {
                // Leaves out the very Friday on which the earliest act is due, so that a later one
                // has to catch up.
                if ((year, week) != (debut.DebutYear, debut.DebutWeek))
                    PlayFriday(year, week);
            }
        }

        // One less than planned, for the act whose name the player holds.
        var acts = Count("PlannedNpcArtists WHERE DebutYear <= 10") - 1;
        Assert.Equal((acts, acts, before + acts), (Count("PlannedNpcArtists WHERE LaunchStatus = 'Launched'"),
            Count("PlannedNpcLaunchEvents WHERE EventType = 'ArtistLaunched'"), Count("bands")));
        // The missed act was launched on the next Friday: with a debut in week 5 this would be 6.
        Assert.Equal(debut.DebutWeek + 1, TestCareer.Read<int>("SELECT LastProcessedWeek FROM PlannedNpcArtists WHERE PlanID = ?", debut.PlanID));
        Assert.Equal(Count("PlannedNpcArtists a JOIN bands b ON b.BandId = a.SpawnedBandID AND b.name = a.BandName"), acts);
        // An act planned with no members still gets one artist, hence MAX(Members, 1).
        Assert.Equal(TestCareer.Read<int>("SELECT SUM(MAX(Members, 1)) FROM PlannedNpcArtists WHERE SpawnedBandID > 0"),
            Count("artists WHERE bandId IN (SELECT SpawnedBandID FROM PlannedNpcArtists)"));

        // Skipped are the records of the act that never launched, plus the one the trigger stops.
        var skipped = Count(
            $"PlannedNpcReleaseBeats WHERE PlannedYear <= 10 AND ArtistKey IN (SELECT ArtistKey FROM PlannedNpcArtists WHERE BandName = '{namesake}')") + 1;
        var records = Count("PlannedNpcReleaseBeats WHERE PlannedYear <= 10") - skipped;
        Assert.Equal((records, records, skipped), (Count("Discs"),
            Count("PlannedNpcReleaseBeats b JOIN Discs d ON d.DiscID = b.SpawnedDiscID AND d.Title = b.Title AND d.Released = 1"),
            Count("PlannedNpcReleaseBeats WHERE ReleaseStatus = 'Skipped'")));
        // No song may be without a disc, and a disc holds 1 to 12 songs as a single, 8 to 12 in
        // another format.
        Assert.Equal((0, 0), (Count("Songs WHERE SongID NOT IN (SELECT SongID FROM songsdiscsNPCs)"),
            Count("Discs d WHERE (SELECT COUNT(*) FROM songsdiscsNPCs l WHERE l.DiscID = d.DiscID) NOT BETWEEN CASE DiscFormat WHEN 'Single' THEN 1 ELSE 8 END AND 12")));
        career.Faults.Clear();
    }

    [Fact]
    public void A_new_act_stands_in_the_world_as_its_plan_says()
    {
        // Three cases of a disabled or absent act: 'late' is planned for year 3 but has records
        // due in year 1, 'off' has no records, and 'nobody' has a record but no row of its own.
        TestCareer.Save.Execute("""
            DELETE FROM PlannedNpcArtists; DELETE FROM PlannedNpcReleaseBeats;
            INSERT INTO PlannedNpcArtists (ArtistKey, BandName, Genre, GenreLane, HomeMarket, DebutYear, Members, LabelStatus, PublicReputation, IndustryReputation, StartingFanbase, IsEnabled)
            VALUES ('late', 'Iron & Lace', 'Hard Rock', 'All-female rock', 'USA', 3, 4, 'Self Released', 46, 37, 25000, 0), ('off', 'Never Seen', 'Pop', '', '', 1, 1, '', 0, 0, 0, 0);
            INSERT INTO PlannedNpcReleaseBeats (ArtistKey, BeatKey, BeatType, PlannedYear, ChartPriority) VALUES ('late', 'one', 'Viral Mixtape', 1, 5), ('late', 'two', 'Collaboration', 1, 9), ('nobody', 'one', 'Collaboration', 1, 0)
            """);
        // The due records bring 'late' on stage two years early and although it is disabled.
        PlayFriday(1, 1);

        var act = TestCareer.Save.QueryFirstRecord<Bands>("SELECT * FROM bands WHERE name = 'Iron & Lace'")!;
        // 'Self Released' becomes "Independent", the gender comes from the genre lane, and the
        // handle turns "&" into "and" and drops the spaces.
        Assert.Equal((68, 60, "Independent", "Female", "@ironandlace"), (act.talent, act.screaming, act.company, act.gender, act.vedizaUsername));
        Assert.Equal((85f, 52.56f), (act.USAPop, act.UKPop));
        Assert.Equal(["Lead Vocalist", "Guitarist", "Drummer", "Band Member"],
            TestCareer.Save.Query<string>("SELECT role FROM artists WHERE bandId = ? AND gender = 'Female'", act.BandId));
        // The record with the higher priority came first; the mixtape is viral.
        Assert.Equal(["Crossing Lines Single 83 0", "Viral Files EP 75 1"],
            TestCareer.Save.Query<string>("SELECT Title || ' ' || DiscFormat || ' ' || Quality || ' ' || isViral FROM Discs ORDER BY DiscID"));
        // A record without an act is logged and passed over instead of stopping the others.
        Assert.Equal("Missing planned artist", TestCareer.Read<string>("SELECT Message FROM PlannedNpcLaunchEvents WHERE EventType = 'ReleaseBeatSkipped'"));
        Assert.Equal(0, Count("bands WHERE name = 'Never Seen'"));
    }
}
