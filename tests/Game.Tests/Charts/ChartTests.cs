/*
 * Tests the weekly charts and the radio on a career that has rival acts. Many tests play a week
 * first, to have full charts, then rewrite single rows in the save to set up a rare case. They go
 * on either by playing further weeks or by calling one step directly, such as a chart calculation,
 * ChartNews or a step of Radio. Results are read back from the save, from TurnNews or from the
 * music that is playing. Songs of rivals are linked to their records in songsdiscsNPCs.
 */
namespace KEL.Tests;

public sealed class ChartTests : IDisposable
{
    private readonly TestCareer career = new(withRivals: true);

    public void Dispose() => career.Dispose();

    [Fact]
    public void A_year_of_Fridays_keeps_every_chart_full_and_contested()
    {
        TurnTests.Play("Relax", 7 * 40);
        foreach (var region in Regions.Codes)
        {
            var positions = TestCareer.Save.Query<int>($"SELECT ChartTW{region} FROM Songs WHERE ChartTW{region} > 0 ORDER BY 1");
            // Comparing with the whole range from 1 to 100 finds gaps and places given twice,
            // which a mere count would miss.
            Assert.Equal(Enumerable.Range(1, 100), positions);
            // The inner query counts the charting songs of each act; the largest of these counts
            // may be 25 at most, so no act takes over the chart.
            Assert.InRange(TestCareer.Read<int>($"SELECT MAX(n) FROM (SELECT COUNT(*) AS n FROM Songs WHERE ChartTW{region} > 0 GROUP BY Band)"), 1, 25);
            Assert.InRange(TestCareer.Read<int>($"SELECT COUNT(*) FROM Discs WHERE DiscFormat IN ('Album', 'EP') AND ChartTW{region} > 0"), 50, 200);
        }
        // At least five of the top 40 songs must be younger than 20 weeks, so that old hits don't
        // block the chart.
        Assert.InRange(TestCareer.Read<int>("SELECT COUNT(*) FROM Songs WHERE Weeks < 20 AND ChartTWUSA BETWEEN 1 AND 40"), 5, 40);
        Assert.Equal(0, TestCareer.Read<int>("SELECT COUNT(*) FROM Songs WHERE Released = 1 AND (ThemeRating IS NULL OR HypeUSA IS NULL)"));
    }

    [Fact]
    public void A_version_counts_for_its_original()
    {
        TurnTests.Play("Relax", 7);
        var top = TestCareer.Read<int>("SELECT SongID FROM Songs WHERE ChartTWUSA = 1");
        var second = TestCareer.Read<int>("SELECT SongID FROM Songs WHERE ChartTWUSA = 2");
        // The leading song becomes a version of the second one. After another week the version has
        // no place and the original holds first place for both.
        TestCareer.Save.Execute("INSERT INTO SongRemixes (remixSongId, originalSongId, countsTowardOriginal) VALUES (?, ?, 1)", top, second);
        TurnTests.Play("Relax", 7);
        Assert.Equal((0, 1), (TestCareer.Read<int>("SELECT ChartTWUSA FROM Songs WHERE SongID = ?", top),
            TestCareer.Read<int>("SELECT ChartTWUSA FROM Songs WHERE SongID = ?", second)));

        // Where the original never came out, or is in the archive by now, its oldest version has the place of all.
        var original = TestCareer.RecordedSong("Rain");
        TestCareer.Save.Execute("UPDATE SongRemixes SET originalSongId = ?", original);
        TestCareer.Save.Execute("INSERT INTO SongRemixes (remixSongId, originalSongId, countsTowardOriginal) VALUES (?, ?, 1)", second, original);
        // The first round deletes nothing, so the original exists but hasn't come out. The second
        // round deletes it, leaving the links pointing at a song that is gone. Both must give the
        // same result.
        foreach (var archived in (int[])[0, original])
        {
            TestCareer.Save.Execute("DELETE FROM Songs WHERE SongID = ?", archived);
            TurnTests.Play("Relax", 7);
            // The oldest version is the one with the lower SongID, whichever of the two was ahead
            // before.
            Assert.Equal((1, 0), (TestCareer.Read<int>("SELECT ChartTWUSA FROM Songs WHERE SongID = ?", Math.Min(top, second)),
                TestCareer.Read<int>("SELECT ChartTWUSA FROM Songs WHERE SongID = ?", Math.Max(top, second))));
        }
    }

    /// <summary>On whichever chart it was, and also when the record is old.</summary>
    [Fact]
    public void A_song_and_its_remix_have_one_best_place()
    {
        var (song, remix) = (TestCareer.RecordedSong("Rain"), TestCareer.RecordedSong("Rain (Remix)"));
        TestCareer.Save.Execute("INSERT INTO SongRemixes (remixSongId, originalSongId, countsTowardOriginal) VALUES (?, ?, 1)", remix, song);
        Assert.Equal(0, RemixChartingService.BestEver(song));
        TestCareer.Save.Execute("UPDATE Songs SET TrackPeakUK = 40, ChartPeakUSA = 20 WHERE SongID = ?", remix);
        // The better of the remix's two peaks counts for the original: 20 as a single beats 40 as
        // a track.
        Assert.Equal(20, RemixChartingService.BestEver(song));
        TestCareer.Save.Execute("""
            INSERT INTO DiscsArchive (DiscID, Title, DiscFormat, ChartPeakUSA, ChartPeakJP) VALUES (900001, 'Rain', 'Single', 0, 3), (900002, 'Weather', 'Album', 1, 1);
            INSERT INTO songsdiscsArchive (DiscID, SongID) VALUES (900001, ?1), (900002, ?1)
            """, song);
        // The archived single brings a 3 from Japan. Its 0 in the USA means no place and must not
        // win as the lowest number, and the album's 1 isn't a place of the song. Asking for the
        // original or the remix gives the same answer.
        Assert.Equal((3, 3), (RemixChartingService.BestEver(song), RemixChartingService.BestEver(remix)));
    }

    [Theory]
    [InlineData("Single", "which you wrote", KELSoundManager.MusicTrack.Victory)]
    [InlineData("Album", "with your", KELSoundManager.MusicTrack.None)]
    public void Whoever_wrote_a_hit_for_others_hears_of_it_once(string format, string told, KELSoundManager.MusicTrack music)
    {
        TurnTests.Play("Relax", 7);
        var sound = new SceneObject().Add<KELSoundManager>();
        // The comparison is true when both sides agree, so "Single" picks the leading single and
        // any other format picks the leader among the remaining records.
        var disc = TestCareer.Read<int>("SELECT DiscID FROM Discs WHERE (DiscFormat = 'Single') = (? = 'Single') AND ChartTWUSA = 1", format);
        TestCareer.Save.Execute("UPDATE Songs SET PlayerWritten = 1 WHERE SongID IN (SELECT SongID FROM songsdiscsNPCs WHERE DiscID = ?)", disc);
        // Without its chart history the record seems to enter the charts for the first time, so
        // the next calculation has a new number one to tell of.
        TestCareer.Save.Execute(
            $"UPDATE Discs SET {Market.Each(r => $"ChartTW{r} = 0, ChartWk{r} = 0, ChartPeak{r} = 0, PeakWks{r} = 0")} WHERE DiscID = ?", disc);
        // Empties the news and calculates both charts again, so each call returns just what that
        // one calculation has told.
        List<string> News()
        {
            TurnNews.List.Clear();
            Releases.CalculateAlbumCharts120();
            Releases.CalculateSingleCharts120();
            return TurnNews.List.Select(news => news.Text).Where(text => text.Contains(told)).ToList();
        }
        var news = Assert.Single(News());
        // The record may lead in several regions, and which of them is named isn't fixed. Any will
        // do, as long as the record is number one there.
        Assert.Contains(Regions.Codes, region => news.EndsWith($"is number one in {Regions.NameInText(region)}.")
            && TestCareer.Read<int>($"SELECT ChartTW{region} FROM Discs WHERE DiscID = ?", disc) == 1);
        Loop.Tick(0.1);
        Assert.Equal(music, sound.CurrentMusic);
        // Nothing has changed since, so calculating again must not repeat the news.
        Assert.Empty(News());
    }

    /// <summary>An album with one song by the player isn't it.</summary>
    [Fact]
    public void The_first_number_one_that_somebody_else_sings_is_a_moment_of_its_own()
    {
        GameManager.Career.firsts = [];
        // Three leads in a row share the same memory of firsts. The album gets a line of its own,
        // the first single gets another, and the second single gets the plain sentence.
        Assert.EndsWith("is number one in the UK. From now on, somebody else has to sing it every night.", Lead("Album"));
        Assert.EndsWith("is number one in the UK. It's your first number one that somebody else sings.", Lead("Single"));
        Assert.EndsWith("is number one in the UK.", Lead("Single"));

        // It isn't called the first one in a career that began before this was remembered.
        GameManager.Career.firsts = [];
        Assert.EndsWith("is number one in the UK.", Lead("Single"));

        static string Lead(string format)
        {
            TurnNews.List.Clear();
            // Moves the previous leader down to 2 and into its second week. Each call of Lead then
            // adds the one record that is new at the top, which Assert.Single relies on.
            TestCareer.Save.Execute("UPDATE Discs SET ChartTWUK = 2, ChartWkUK = 2 WHERE ChartTWUK = 1");
            var song = TestCareer.RecordedSong("Rain");
            TestCareer.Save.Execute("UPDATE Songs SET Band = 'Kitten Calculus', Player = 0, PlayerWritten = 1 WHERE SongID = ?", song);
            TestCareer.Save.Execute("INSERT INTO Discs (Artist, Player, Title, DiscFormat, Released, ChartWkUK, ChartTWUK, ChartPeakUK, PeakWksUK) VALUES ('Kitten Calculus', 0, 'Rain', ?, 1, 1, 1, 1, 0)", format);
            // Links the song to the record inserted just before, which has the highest DiscID.
            // This link is how the record is known to hold a song the player wrote.
            TestCareer.Save.Execute("INSERT INTO songsdiscsNPCs (DiscID, SongID) SELECT MAX(DiscID), ? FROM Discs", song);
            ChartNews.TellOfNewPeaks();
            return Assert.Single(TurnNews.List, news => news.Text.StartsWith("Kitten Calculus")).Text;
        }
    }

    [Fact]
    public void Radio_lists_of_an_act_with_a_similar_name_do_not_play_the_player()
    {
        TurnTests.Play("Relax", 7);
        var lists = new DIvavEdazuHome(new SceneObject(), _ => { });
        lists.RetrieveRadioCharts();
        // Without its first letter the player's name is still contained in the other act's name. A
        // search for part of a name would find that act's songs, while a comparison of whole names
        // finds none.
        GameManager.bandName = lists.First!.Artist[1..];
        lists.RetrievePlayerCharts();
        Assert.Empty(lists.Data);
    }

    [Fact]
    public void A_number_one_is_told_of_an_older_single_too()
    {
        GameManager.Career.firsts = [];
        // Three cases at once: "Rain" is number one in its ninth week, "Weather" stands at its
        // peak of 2 in its fifth, and "Hail" is new at 74. The first and the last are told of.
        // "Weather" isn't, since it is neither new nor number one.
        TestCareer.Save.Execute("""
            INSERT INTO Discs (Artist, Player, Title, DiscFormat, Released, WkRelease, ChartWkUK, ChartTWUK, ChartPeakUK, PeakWksUK) VALUES
                (?1, 1, 'Rain', 'Single', 1, 1, 9, 1, 1, 0), (?1, 1, 'Weather', 'Single', 1, 2, 5, 2, 2, 0), (?1, 1, 'Hail', 'Single', 1, 3, 1, 74, 74, 0)
            """, TestCareer.Band);
        ChartNews.TellOfNewPeaks();
        Assert.Equal(["\"Hail\" is number 74 on the UK singles chart.", "\"Rain\" is number 1 on the UK singles chart. It's your first number one."],
            TurnNews.List.Select(news => news.Text));
        TurnNews.List.Clear();

        // It isn't called the first one in a career that began before this was remembered.
        GameManager.Career.firsts = [];
        // "Weather" now takes over first place. "Rain" keeps its peak of 1, which shows that there
        // was a number one before, so the news doesn't call this the first.
        TestCareer.Save.Execute("UPDATE Discs SET ChartTWUK = 2 WHERE Title = 'Rain'; UPDATE Discs SET ChartTWUK = 1, ChartPeakUK = 1 WHERE Title = 'Weather'");
        ChartNews.TellOfNewPeaks();
        Assert.Contains(TurnNews.List, news => news.Text == "\"Weather\" is number 1 on the UK singles chart.");
    }

    /// <summary>One more country isn't a second first place.</summary>
    [Theory]
    [InlineData("Single", 1, 0, KELSoundManager.MusicTrack.Victory)]
    [InlineData("Album", 1, 0, KELSoundManager.MusicTrack.Victory)]
    [InlineData("Album", 1, 1, KELSoundManager.MusicTrack.None)]
    [InlineData("Album", 2, 0, KELSoundManager.MusicTrack.None)]
    public void A_records_first_number_one_has_its_music(string format, int place, int peakInJapan, KELSoundManager.MusicTrack music)
    {
        var sound = new SceneObject().Add<KELSoundManager>();
        // In SQLite a bare ? takes the number after the highest one used so far. The last one,
        // following ?3, is therefore the fourth parameter, peakInJapan, while place fills both the
        // position and the peak in the UK.
        TestCareer.Save.Execute("""
            INSERT INTO Discs (Artist, Player, Title, DiscFormat, Released, WkRelease, ChartTWUK, ChartPeakUK, PeakWksUK, ChartPeakJP) VALUES (?, 1, 'Rain', ?, 1, 1, ?3, ?3, 0, ?)
            """, TestCareer.Band, format, place, peakInJapan);
        ChartNews.TellOfNewPeaks();
        // The music is looked at after a tick, since the news is told before the sound manager has
        // had its turn.
        Loop.Tick(0.1);
        Assert.Equal(music, sound.CurrentMusic);
    }

    [Fact]
    public void An_album_track_goes_on_charting_as_a_single()
    {
        TurnTests.Play("Relax", 7);
        var song = TestCareer.Read<int>("SELECT SongID FROM Songs WHERE TrackTWUK > 0 AND TrackTWGlobal > 0 ORDER BY TrackTWUK LIMIT 1");
        // Hands a rival's charting track to the player and gives it 30 weeks in the world chart,
        // but leaves its weeks in the UK as they are. The two charts can then be told apart below.
        TestCareer.Save.Execute("UPDATE Songs SET Band = ?, Player = 1, Recorded = 1, Album = 1, TrackWkGlobal = 30 WHERE SongID = ?", GameManager.bandName, song);
        // Weeks and places are read before the release, as they are what the single has to take
        // over.
        var weeks = TestCareer.Read<int>("SELECT TrackWkUK FROM Songs WHERE SongID = ?", song);
        var (before, beforeInTheWorld) = (TestCareer.Read<int>("SELECT TrackTWUK FROM Songs WHERE SongID = ?", song),
            TestCareer.Read<int>("SELECT TrackTWGlobal FROM Songs WHERE SongID = ?", song));
        var single = PlayerActions.AddSong(new ReleaseOrder
        {
            Type = "Single", SongIDs = [song], Date = GameCalendar.DateOf(GameManager.week, GameManager.year, 5),
            Platforms = ["Ruveveriv"], Regions = new() { ["UK"] = new RegionOrder("Full Release", 0, 0) },
        });
        TurnTests.Play("Relax", 7);

        var disc = TestCareer.Save.QueryFirstRecord<Discs>("SELECT * FROM Discs WHERE DiscID = ?", single)!;
        // In the world it has had all its weeks as a track.
        Assert.Equal($"{weeks + 1} 1", TestCareer.Read<string>("SELECT ChartWkUK || ' ' || ChartWkGlobal FROM Discs WHERE DiscID = ?", single));
        // Last week's places are those the song had as a track, so the single moves up or down
        // from there and doesn't enter as new.
        Assert.Equal((before, beforeInTheWorld), (disc.ChartLWUK, TestCareer.Read<int>("SELECT ChartLWGlobal FROM Discs WHERE DiscID = ?", single)));
        Assert.InRange(disc.ChartTWUK, 1, 100);
    }

    /// <summary>The deluxe edition of an album that has left the chart stands there alone for a year, and what nobody has bought yet doesn't at all.</summary>
    [Fact]
    public void Albums_show_the_figures_of_their_place()
    {
        TurnTests.Play("Relax", 7);
        var album = TestCareer.Read<int>("SELECT DiscID FROM Discs WHERE DiscFormat = 'Album' AND ChartTWUSA = 3");
        // Sets up an original that has left the American chart, a deluxe edition that points to it
        // through GroupDiscID and has sold five, and another album that has sold none.
        Db.Execute("""
            UPDATE Discs SET RecurrentStatusUSA = 1 WHERE DiscID = ?1;
            INSERT INTO Discs (DiscID, Title, Artist, DiscFormat, Released, isChartEligible, isDeluxe, GroupDiscID, SalesLWUSA) VALUES
                (900001, 'More of It', 'Kitten Calculus', 'Album', 1, 1, 1, ?1, 5), (900002, 'Out Since Friday', 'Kitten Calculus', 'Album', 1, 1, 0, NULL, 0)
            """, album);
        Releases.CalculateAlbumCharts120();
        foreach (var scope in (string[])["USA", ChartPosition.Global])
        {
            var units = Db.Query<Discs>(RemixChartingService.AlbumsChartQuery(scope, AlbumCharts.LongChart)).ConvertAll(row => row.tCombined);
            // The figures must fall from place to place, in one country as in the world. The last
            // one being above zero shows that the unsold album isn't listed.
            Assert.Equal(units.OrderDescending(), units);
            Assert.True(units[^1] > 0);
        }
        // While its deluxe edition is young, the album still gets a place through it, but one
        // below the third it had before.
        Assert.True(TestCareer.Read<int>("SELECT ChartTWUSA FROM Discs WHERE DiscID = ?", album) > 3);

        // At 53 weeks the deluxe edition is past its year. The old places are wiped first, so that
        // a place left over from the last calculation can't pass for a new one.
        Db.Execute("UPDATE Discs SET Wks = 53 WHERE DiscID = 900001; UPDATE Discs SET ChartTWUSA = NULL");
        Releases.CalculateAlbumCharts120();
        Assert.Equal(0, TestCareer.Read<int>("SELECT COALESCE(ChartTWUSA, 0) FROM Discs WHERE DiscID = ?", album));
    }

    /// <summary>Also when the act has another song of that name.</summary>
    [Fact]
    public void Last_years_hit_does_not_come_back_as_a_track_of_its_album()
    {
        // Takes two released songs of rivals that have no single yet, so the single added below is
        // the only one and belongs to the second song.
        var hits = TestCareer.Save.Query<int>(
            "SELECT SongID FROM Songs s WHERE Released = 1 AND Player = 0 AND NOT EXISTS (SELECT 1 FROM songsdiscsNPCs l JOIN Discs USING (DiscID) WHERE l.SongID = s.SongID AND DiscFormat = 'Single') LIMIT 2");
        // Both songs get the same act, title and streams. Whatever differs afterwards comes from
        // the single linked to one of them, and a match by name instead of by id would hit both.
        TestCareer.Save.Execute($"UPDATE Songs SET Band = 'Vex', Song = 'Moon', {Market.Each(r => $"StreamsLW{r} = 900000000, RecurrentStatus{r} = 0, TrackWk{r} = 0")}, TrackWkGlobal = 0 WHERE SongID IN (?, ?)", hits[0], hits[1]);
        TestCareer.Save.Execute($"""
            INSERT INTO Discs (DiscID, Title, Artist, DiscFormat, Player, Released, Wks, ChartWkGlobal, ChartPeakGlobal) VALUES (900001, 'Moon', 'Vex', 'Single', 0, 1, 53, 30, 2);
            UPDATE Discs SET {Market.Each(r => $"RecurrentStatus{r} = 1")} WHERE DiscID = 900001;
            INSERT INTO songsdiscsNPCs (DiscID, SongID) VALUES (900001, ?)
            """, hits[1]);
        // Old records have to be retired before the charts are calculated, since the charts go by
        // the status this sets.
        Releases.getRetiredRecordv2();
        foreach (var (_, work) in StreamingCharts.Steps().Concat(MarketPass.ChartsBySales()))
            work();
        // The first song leads in the UK and in the world. The second, whose single is 53 weeks
        // old, has no place despite equal streams, and its best place as a track becomes 2, the
        // peak of the single.
        Assert.Equal(["1 1 1", "0 0 2"], hits.ConvertAll(song => TestCareer.Read<string>(
            "SELECT COALESCE(TrackTWUK, 0) || ' ' || COALESCE(TrackTWGlobal, 0) || ' ' || TrackPeakGlobal FROM Songs WHERE SongID = ?", song)));
    }

    /// <summary>A remix has the weeks of its original, and its own after them, on each chart by itself.</summary>
    [Fact]
    public void What_has_fallen_after_long_weeks_leaves_its_chart_for_good()
    {
        TurnTests.Play("Relax", 7);
        // Records with fewer than 20 weeks and no retirement are chosen, so that the weeks set
        // below decide the outcome. IS NOT 1 also lets through rows where the status is NULL.
        var discs = TestCareer.Save.Query<int>(
            "SELECT DiscID FROM Discs WHERE DiscFormat = 'Single' AND ChartTWUK BETWEEN 1 AND 40 AND RecurrentStatusUK IS NOT 1 AND ChartWkUK < 20 ORDER BY DiscID LIMIT 6");
        TestCareer.Save.Execute("UPDATE Discs SET ChartWkUK = 22, ChartTWUK = 60 WHERE DiscID = ?", discs[0]);
        TestCareer.Save.Execute("UPDATE Discs SET ChartWkUK = 22, ChartTWUK = 50 WHERE DiscID = ?", discs[1]);
        TestCareer.Save.Execute("UPDATE Discs SET ChartWkUK = 30, ChartTWUK = 1 WHERE DiscID = ?", discs[2]);
        // Makes remixes by record: 3 and 5 belong to record 2, and 4 belongs to record 1. Each
        // family has one entry in a chart.
        foreach (var (remix, original) in new[] { (discs[3], discs[2]), (discs[4], discs[1]), (discs[5], discs[2]) })
        {
            TestCareer.Save.Execute("""
                INSERT INTO SongRemixes (remixSongId, originalSongId, countsTowardOriginal)
                SELECT r.SongID, o.SongID, 1 FROM songsdiscsNPCs r, songsdiscsNPCs o WHERE r.DiscID = ? AND o.DiscID = ?
                """, remix, original);
        }
        TurnTests.Play("Relax", 14);
        // With 22 weeks, record 0 at place 60 has left and record 1 at 50 stays, also standing for
        // its remix 4. Record 2, with 30 weeks, is out in the UK, and its remix 3 holds the entry
        // there, for remix 5 as well.
        Assert.Equal([false, true, false, true, false, false], discs.ConvertAll(disc => TestCareer.Read<bool>("SELECT ChartTWUK > 0 FROM Discs WHERE DiscID = ?", disc)));
        var shown = Db.Query<Discs>(RemixChartingService.SinglesChartQuery("UK")).ConvertAll(row => row.DiscID);
        Assert.Equal([false, true, false, true, false, false], discs.ConvertAll(shown.Contains));
        // The long weeks were set for the UK alone, so in the world the original still holds the
        // entry and its remix has none.
        Assert.Equal("1 0", TestCareer.Read<string>("SELECT (o.ChartTWGlobal > 0) || ' ' || r.ChartTWGlobal FROM Discs o, Discs r WHERE o.DiscID = ? AND r.DiscID = ?", discs[2], discs[3]));

        // Each one's page shows the place of its entry.
        var (inUk, inWorld) = (TestCareer.Read<int>("SELECT ChartTWUK FROM Discs WHERE DiscID = ?", discs[3]), TestCareer.Read<int>("SELECT ChartTWGlobal FROM Discs WHERE DiscID = ?", discs[2]));
        // The remixes' pages show the family's entry in both charts, even for record 5, which
        // holds neither. The original's page shows no place in the UK, as the entry there is its
        // remix's.
        Assert.Equal([(0, inWorld), (inUk, inWorld), (inUk, inWorld)], new[] { discs[2], discs[3], discs[5] }.Select(disc =>
        {
            var page = new SalesAdapter(new SceneObject());
            page.SalesInfoUpdate(Discs.Find(disc)!);
            return (Place("UK"), Place(ChartPosition.Global));
            int Place(string scope) => page.Data.Single(row => row.Standing.Scope == scope).Standing.Position;
        }));
    }

    [Fact]
    public void Radio_decides_on_what_is_out_and_takes_its_time()
    {
        var song = TestCareer.RecordedSong("Rain");
        TestCareer.Save.Execute("INSERT INTO Discs (Title, Artist, Player, DiscFormat, Released, ReleaseDateUNIX) VALUES ('Rain', ?, 1, 'Single', 0, ?)",
            GameManager.bandName, GameCalendar.ToSeconds(GameCalendar.DateOf(9, 1, 5)));
        var single = TestCareer.Save.QueryFirstRecord<Discs>("SELECT * FROM Discs WHERE DiscID = ?", TestCareer.Save.getLastInsertRowId())!;
        Radio.SendToRadio(single, song, "UK");
        // Moves the calendar to day 6 of the given week, lets the radio decide and reads the one
        // submission. The weeks must be asked for in rising order, as each call builds on the
        // state the last one left.
        string Status(int week)
        {
            (GameManager.week, GameManager.day) = (week, 6);
            Radio.CheckSinglesSentToRadio();
            return TestCareer.Read<string>("SELECT SubmissionStatus FROM DiscsSentToRadio");
        }

        // The single isn't out yet, so it waits, even in week 9, which holds its release date.
        Assert.Equal(["Pending", "Pending"], [Status(2), Status(9)]);
        TestCareer.Save.Execute("UPDATE Discs SET Released = 1 WHERE DiscID = ?", single.DiscID);
        // Once it is out, the decision may still take time, so both answers are allowed in week
        // 12; a rejection isn't.
        Assert.Contains(Status(12), (string[])["Pending", "Accepted"]);
        // Puts the submission back to waiting without a date, whatever week 12 has decided, so
        // that week 14 starts from a known state.
        TestCareer.Save.Execute("UPDATE DiscsSentToRadio SET SubmissionStatus = 'Pending', DecisionDate = NULL");
        Assert.Equal("Rejected", Status(14));
    }

    [Fact]
    public void An_act_puts_a_given_song_out_within_three_weeks_and_a_sold_one_as_its_own()
    {
        var song = TestCareer.Save.QueryFirstRecord<Songs>(
            "SELECT SongID, Band, Song, TotalStreamsUSA FROM Songs WHERE Player = 0 AND TotalStreamsUSA > 0 AND Album = 1 LIMIT 1")!;
        // The type is given with spaces and an underscore on purpose: it must still be understood
        // as a single.
        var disc = Releases.AddAIWorkRequestRelease(song.Band, " Lead_Single ", song.Song, 62.5f, song.SongID, null);
        // The new single starts with the streams and the review its song already has, and the
        // song's hype is at least 1.1.
        Assert.Equal((song.TotalStreamsUSA, true), (TestCareer.Read<long>("SELECT TotalStreamsUSA FROM Discs WHERE DiscID = ?", disc),
            TestCareer.Read<bool>("SELECT d.ReviewUSA = s.ReviewUSA AND s.Hype >= 1.1 FROM Discs d, Songs s WHERE d.DiscID = ? AND s.SongID = ?",
                disc, song.SongID)));

        TestCareer.Save.Execute("INSERT INTO SongsMarketplace (SongID, Title, Genre, WrittenQuality, OriginalCreatorType, Theme) VALUES (900001, 'Sold', 'Pop', 60, 'NPC', 'Heartbreak')");
        var sold = 900_001L;
        // The id goes in by reference as that of the marketplace entry. From here on it is used as
        // the SongID of the song made from it, which the following query relies on.
        Releases.AddAISpecificIRelease(song.Band, "Single", "Sold", 60, ref sold, playerAppearsOn: false);
        Assert.Equal(Catalogue.ExecuteScalar<int>("SELECT ThemeID FROM Themes WHERE ThemeName = 'Heartbreak'"),
            TestCareer.Read<int>("SELECT ThemeID FROM Songs WHERE SongID = ? AND RecordedQuality = 60", sold));

        TurnTests.Play("Relax", 7 * 4);
        Assert.Equal(2, TestCareer.Read<int>(
            "SELECT COUNT(*) FROM Discs d JOIN songsdiscsNPCs l ON l.DiscID = d.DiscID WHERE l.SongID IN (?, ?) AND d.DiscFormat = 'Single' AND d.Released = 1",
            song.SongID, sold));
    }

    [Fact]
    public void A_paid_push_lasts_its_weeks_and_comes_out_once_it_is_known()
    {
        var disc = TestCareer.Read<int>("SELECT DiscID FROM DiscsRadio WHERE isPlaylistedOnDIvavEdazuUK = 1 LIMIT 1");
        // Two deals run side by side for the same single: one with a week left at rotation 3, one
        // with two weeks left at rotation 2. The queued message is marked as caught.
        TestCareer.Save.Execute("""
            INSERT INTO RadioPayola (WeeksLeft, WeeksTotal, RotationLevel, DiscID, Region, isCompleted) VALUES (1, 1, 3, ?1, 'UK', 0), (2, 2, 2, ?1, 'UK', 0);
            INSERT INTO VedizaQueue (message, vedizaUser, stringToMatch, caught) VALUES ('Heard that?', 'Fan', 'Radio', 1)
            """, disc);
        // Deals at the same time don't add up: one week and two weeks make two, not three.
        Assert.Equal("You've paid for 2 more weeks.", Radio.PaidWeeks(disc, "UK"));
        Radio.CalculateRadioAudience();
        var pushed = Audience();
        Radio.UpdateRecordInDiscsRadio(disc, 0, "UK");
        Radio.RadioPayolaCheck();
        Radio.RadioWeekly();
        // The level 3 deal ends first and takes its 10 with it. A week later the other one ends as
        // well and the loss grows to 15, so that deal was worth 5.
        Assert.Equal(10, pushed - Audience(), 2);
        Radio.RadioPayolaCheck();
        Radio.RadioWeekly();
        Assert.Equal(15, pushed - Audience(), 2);
        // The caught message costs 5 points of popularity in the UK and brings the opinion of a
        // cheater.
        Assert.Equal((false, 45f), (TestCareer.Read<bool>("SELECT hasPayolaActive FROM DiscsRadio WHERE DiscID = ?", disc), Attributes.UkPop));
        Assert.True(PublicOpinionsManager.IsOpinionActive<CheaterOpinion>());

        double Audience() => TestCareer.Read<double>("SELECT AudienceImpression_DIvavEdazuUK FROM DiscsRadio WHERE DiscID = ?", disc);
    }

    [Fact]
    public void The_oldest_single_makes_room_on_the_radio_and_what_was_paid_for_it_is_told()
    {
        // Adds five singles of the player, dated from the 1st to the 5th of January, so "Single 1"
        // has been on the air longest.
        for (var number = 1; number <= 5; number++)
        {
            TestCareer.Save.Execute("""
                INSERT INTO Discs (DiscID, Title) VALUES (900000 + ?1, 'Single ' || ?1);
                INSERT INTO Songs (SongID) VALUES (900000 + ?1);
                INSERT INTO DiscsRadio (DiscID, SongID, isPlayer, isPlaylistedOnDIvavEdazuUK, DateAddedDIvavEdazuUK) VALUES (900000 + ?1, 900000 + ?1, 1, 1, '2024-01-0' || ?1)
                """, number);
        }
        TestCareer.Save.Execute("""
            INSERT INTO RadioPayola (DiscID, Region, isCompleted) VALUES (900001, 'UK', 0), (900001, 'USA', 1);
            UPDATE DiscsRadio SET AudienceImpression_DIvavEdazuUK = 90 WHERE DiscID > 900000
            """);
        Radio.RadioHypeChanges();
        var pulled = Assert.Single(Radio.PullOlderSingles(5, "UK"));
        // The note appears for the UK, where a deal is still running, and not for the USA, where
        // the deal is completed.
        Assert.Equal(("Single 1", true, false), (pulled.Title, Radio.NoteOnPay(pulled.DiscID, "UK") != "", Radio.NoteOnPay(pulled.DiscID, "USA") != ""));

        Radio.RotationScheduleChangesv2();
        // The pulled single is left with a hype of 1, while the next one, still on the air, has 5.
        // The cast cuts off fractions.
        Assert.Equal([1, 5], TestCareer.Save.Query<int>("SELECT CAST(HypeUK AS INTEGER) FROM Songs WHERE SongID IN (900001, 900002) ORDER BY SongID"));
    }

    [Theory]
    [InlineData(90, 90, 0, "Accepted", "Further Consideration")]
    [InlineData(10, 10, 400, "Accepted", "Rejected")]
    public void Radio_takes_what_is_known_and_good(float popularity, float review, int daysSinceHit, params string[] outcomes)
    {
        Attributes.recordLabel = "Some Label";
        var now = new DateTime(2024, 6, 1);
        // The verdict involves chance, so it is asked for 50 times and each answer must be among
        // the allowed ones. A known and good single is never plainly rejected here, and an
        // unknown, weak one is never kept for further consideration.
        for (var i = 0; i < 50; i++)
            Assert.Contains(Radio.EvaluateSingle(0, Radio.DetermineRecencyImpact(now.AddDays(-daysSinceHit), now), Radio.DeterminePopularityImpact(popularity), Radio.DetermineQualityImpact(review), "USA"), outcomes);
    }
}
