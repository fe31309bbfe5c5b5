/*
 * Follows records from the plan to the shop: the order is stored, comes out, sells and streams,
 * charts, earns certificates and royalties, or is refused, flops or is called off. Many tests
 * build an order with Everywhere, store it with Release, bring it out with Releases.checkReleases
 * and read the row back with Disc; others insert rows to start from an exact state. The career's
 * database is shared with static state such as Attributes, GameManager and TurnNews, so the order
 * of steps within a test matters. A step that pays or counts is preceded by a reading of the old
 * value where the two are compared.
 */
namespace KEL.Tests;

public sealed class ReleaseTests : IDisposable
{
    private readonly TestCareer career = new();

    public void Dispose() => career.Dispose();

    /// <summary>
    /// Japan only streams, South Korea gets nothing, and the other regions get a full release. Only
    /// the USA has a campaign, at level 5 and for the given cost. Rudido is left out of the
    /// platforms on purpose of the checks on its streams. A null date makes an order that is
    /// refused.
    /// </summary>
    private static ReleaseOrder Everywhere(DateTime? date, string title = "", int cost = 0) => new()
    {
        Date = date, Title = title, Platforms = ["Ruveveriv", "ZizivEzive"],
        Regions = Regions.Codes.ToDictionary(code => code, code => new RegionOrder(
            code switch { "JP" => "Streaming Release", "SK" => "No Release", _ => "Full Release" }, code == "USA" ? 5 : 0, code == "USA" ? cost : 0)),
    };

    /// <summary>
    /// Gives the new disc's id, or 0 if the order is refused. Type and songs overwrite whatever the
    /// order held before.
    /// </summary>
    private static int Release(string type, ReleaseOrder order, params int[] songs)
    {
        (order.Type, order.SongIDs) = (type, [.. songs]);
        return PlayerActions.AddSong(TestCareer.Stored(order));
    }

    /// <summary>
    /// Reads the row anew at each call, so a result kept from before a step doesn't show what the
    /// step changed.
    /// </summary>
    private static Discs Disc(int id) => TestCareer.Save.QueryFirstRecord<Discs>("SELECT * FROM Discs WHERE DiscID = ?", id)!;

    /// <summary>Who reads the album's date this week plans the single in the next one.</summary>
    [Fact]
    public void An_album_leaves_room_for_a_single_ahead_of_it()
    {
        // The album's date has to be read before the week moves on; the single's is read after it.
        var album = RecordDeal.Current().FirstDateAfterASingle;
        GameManager.week++;
        Assert.True(RecordDeal.Current().FirstReleaseDate("Single") < album);
    }

    [Fact]
    public void A_single_waits_for_its_day_then_sells_and_streams()
    {
        TestCareer.Save.Execute("INSERT OR REPLACE INTO DatabaseSettings (SettingName, SettingValue) VALUES ('hasDigitalSalesUnlocked', '1')");
        var song = TestCareer.RecordedSong("Rain");
        var disc = Release("Single", Everywhere(new(2024, 1, 12), cost: 500), song);

        // No title was given, so the single takes its song's name. January 12 falls in week 2, and
        // without a label the record is approved at once.
        Assert.Equal(("Rain", "Single", false, true, 2),
            (Disc(disc).Title, Disc(disc).DiscFormat, Disc(disc).Released, Disc(disc).isApproved, Disc(disc).WkRelease));
        Assert.Equal(new DateTime(2024, 1, 12), GameCalendar.FromSeconds(Disc(disc).ReleaseDateUnix));
        // The 100,000 at the start less the campaign's 500.
        Assert.Equal(99_500, Attributes.money);
        // The ceiling for streams is set when the record is planned, not when it comes out.
        Assert.True(TestCareer.Read<int>("SELECT maxStreamsUSA FROM Songs WHERE SongID = ?", song) > 0);
        Assert.Equal("1 0", TestCareer.Read<string>("SELECT hasStreamingJP || ' ' || hasStreamingSK FROM Songs WHERE SongID = ?", song));

        // A text that isn't empty means that the record has come out.
        Assert.NotEqual("", Releases.checkReleases(Disc(disc), false, 1));
        PlayWeek();
        PlayWeek();

        // Two weeks were played, but only one counts for the record. That is why last week's USA
        // sales and streams must equal their totals.
        var row = Disc(disc);
        Assert.Equal((true, 1), (row.Released, row.Wks));
        Assert.True(row.SalesLWUSA > 0 && row.SalesLWUSA == row.TotalSalesUSA);
        Assert.Equal(0, row.SalesLWJP);
        Assert.True(row.StreamsLWUSA > 0 && row.StreamsLWJP > 0);
        Assert.Equal(0, row.StreamsLWSK);
        Assert.Equal(row.StreamsLWUSA, TestCareer.Read<long>("SELECT TotalStreamsUSA FROM Songs WHERE SongID = ?", song));
        // The first week's figure is one sum over all regions, compared with a small tolerance
        // because it needn't be a whole number.
        Assert.Equal(0, TestCareer.Read<double>($"SELECT FirstWeekSales - {Market.Sum(r => "SalesLW" + r)} FROM Discs WHERE DiscID = ?", disc), 0.01);
        Assert.Equal(0, TestCareer.Read<int>("SELECT StreamsLWRudidoUSA FROM Songs WHERE SongID = ?", song));

        // Royalties are a step of their own. The weeks played above sold copies, and only this
        // call is measured for its payment.
        var before = Attributes.money;
        Releases.calculateRoyaltiesv3();
        Assert.True(Attributes.money > before);
    }

    [Fact]
    public void A_sleeve_keeps_the_band_of_its_day()
    {
        var (first, second) = (TestCareer.RecordedSong("Rain"), TestCareer.RecordedSong("Sun"));
        Out("Single", "", first);
        Join("Ben", "Male");
        // Sun never came out as a single, so its sleeve shows the band of today, Ben included.
        Assert.Equal("Ana Ben", On("Sun", "Single"));
        var album = Out("Album", "Weather", first, second);
        // Ben gets another name after the album is out. Its sleeve must go on saying Ben.
        TestCareer.Save.Execute("UPDATE bandmembers SET originalname = name, name = 'Benno' WHERE name = 'Ben'");
        Join("Cleo", "Female");
        // Cleo has joined by now, but an edition takes over the sleeve of its base album, so she
        // isn't on it.
        var edition = Everywhere(new(2024, 1, 5), "Weather (Deluxe)");
        edition.BaseAlbumID = album;
        Releases.checkReleases(Disc(Release("Deluxe Album", edition, first, second, TestCareer.RecordedSong("Snow"))), false, 1);
        TestCareer.Save.Execute("DELETE FROM bandmembers WHERE player = 0");

        // Rain shows Ana alone, as it came out before Ben joined. Sun, asked for without a format,
        // finds the band of its album. The last title isn't out and shows today's band, which is
        // only Ana since the others were deleted.
        Assert.Equal(["Ana", "Ana Ben", "Ana Ben", "Ana Ben", "Ana"],
            new[] { On("Rain", "Single"), On("Weather", "Album"), On("Sun", null), On("Weather (Deluxe)", "Album"), On("Not out yet", "EP") });

        int Out(string type, string title, params int[] songs)
        {
            var disc = Release(type, Everywhere(new(2024, 1, 5), title), songs);
            Assert.NotEqual("", Releases.checkReleases(Disc(disc), false, 1));
            // The next day begins, so whoever joins now comes after this release.
            GameManager.day++;
            return disc;
        }

        static void Join(string name, string gender) =>
            TestCareer.Save.Execute("INSERT INTO bandmembers (name, gender, player, bandpos) SELECT ?, ?, 0, MAX(bandpos) + 1 FROM bandmembers", name, gender);
        static string On(string title, string? format) => string.Join(" ", Sleeves.Of(title, format).Select(member => member.Name));
    }

    [Theory]
    [InlineData(false, "Rain", 0)]
    [InlineData(true, "Rain", 100_001)]
    [InlineData(true, "Taken", 0)]
    public void A_refused_release_changes_nothing(bool hasDate, string title, int cost)
    {
        // The three cases fail for one reason each: no date, a campaign of 100,001 against 100,000
        // in hand, and a title that this disc already has.
        TestCareer.Save.Execute("INSERT INTO Discs (Title, Artist, DiscFormat, Player) VALUES ('Taken', ?, 'Single', 1)", TestCareer.Band);
        var song = TestCareer.RecordedSong("Rain");

        Assert.Equal(0, Release("Single", Everywhere(hasDate ? new(2024, 1, 12) : null, title, cost), song));

        Assert.Equal(1, TestCareer.Read<int>("SELECT COUNT(*) FROM Discs"));
        Assert.Equal(0, TestCareer.Read<int>("SELECT SUM(Single + maxStreamsUSA) FROM Songs"));
        // Money, creativity and the week's expenses must all be untouched, so nothing may be
        // charged before the order is accepted.
        Assert.Equal((100_000, 80, 0), (Attributes.money, Attributes.creativity, Finances.singleExpenses));
        // A transaction left open by the refusal would swallow the writes that come after it.
        Assert.False(TestCareer.Save.IsInTransaction);
    }

    [Fact]
    public void The_first_singles_week_is_told_also_when_the_next_ones_are_out()
    {
        // Rain and Sun have both finished their first week, while Hail is out with none behind it.
        // One piece of news is told, for disc 1.
        TestCareer.Save.Execute("""
            INSERT INTO Discs (DiscID, Title, Artist, Player, DiscFormat, Released, Wks, WkRelease)
            VALUES (1, 'Rain', ?1, 1, 'Single', 1, 1, 2), (2, 'Sun', ?1, 1, 'Single', 1, 1, 2), (3, 'Hail', ?1, 1, 'Single', 1, 0, 3)
            """, TestCareer.Band);
        ReleasesFeature.TellOfFirstWeek();
        Assert.Equal(1, Assert.Single(TurnNews.List).Id);
    }

    [Fact]
    public void An_album_keeps_what_its_singles_achieved()
    {
        var (first, second) = (TestCareer.RecordedSong("Rain"), TestCareer.RecordedSong("Sun"));
        var single = Release("Single", Everywhere(new(2024, 1, 5)), first);
        Releases.checkReleases(Disc(single), false, 1);
        // The single is the only disc so far, so this needs no WHERE clause.
        TestCareer.Save.Execute("UPDATE Discs SET TotalSalesUK = 400");
        TestCareer.Save.Execute("UPDATE Songs SET TotalStreamsUK = 9000 WHERE SongID = ?", first);
        var ceiling = TestCareer.Read<int>("SELECT maxStreamsUK FROM Songs WHERE SongID = ?", first);

        var album = Release("Album", Everywhere(new(2024, 2, 2), "Weather"), second, first);
        // Joining an album must not set the ceiling of a song that is already out anew.
        Assert.Equal(ceiling, TestCareer.Read<int>("SELECT maxStreamsUK FROM Songs WHERE SongID = ?", first));
        // The tracks of an album go into both link tables; the join counts only songs that are in
        // both.
        Assert.Equal(2, TestCareer.Read<int>("SELECT COUNT(*) FROM songsdiscs JOIN songsdiscsNPCs USING (DiscID, SongID) WHERE DiscID = ?", album));
        Releases.checkReleases(Disc(album), false, 1);

        // When the album comes out it takes over the 400 copies of the single and the 9,000
        // streams of its song.
        Assert.Equal((400, 9000), (Disc(album).PreSingleSalesUK, Disc(album).PreSingleStreamsUK));
        Assert.Contains("Weather", Assert.Single(TurnNews.List, news => news is { Kind: TurnNews.Message, Title: "Release" }).Text);
        Assert.Equal(2, TestCareer.Read<int>("SELECT SUM(Released) FROM Songs"));

        var next = Release("Single", Everywhere(new(2024, 2, 9)), second);
        Assert.True(Disc(next).SinglefromAlbum);
        var edition = Everywhere(new(2024, 3, 1), "Weather (Deluxe Edition)");
        edition.BaseAlbumID = album;
        // This title with its suffix marks a remastered song. It must still get some hype from the
        // edition, or it would have no listeners.
        var remastered = TestCareer.RecordedSong("Snow");
        TestCareer.Save.Execute("UPDATE Songs SET AlbumTitle = 'Snow (Remastered)' WHERE SongID = ?", remastered);
        var deluxe = Release("Deluxe Album", edition, first, second, remastered);
        // The edition and its album carry the same group, the album's id.
        Assert.Equal((album, album), (Disc(deluxe).GroupDiscID, Disc(album).GroupDiscID));
        Assert.True(TestCareer.Read<float>("SELECT HypeUSA FROM Songs WHERE SongID = ?", remastered) > 0, "Nobody would ever stream it");

        // It never comes out before its album, and stands alone where the label has refused that. A remaster stays, prepared.
        TestCareer.Save.Execute("UPDATE Discs SET Released = 0, ReleaseDateUNIX = 1 WHERE DiscID IN (?, ?)", album, deluxe);
        // Both dates have long passed, yet only the album is due: the edition waits for it.
        Assert.Equal([album], Item.ReleasesDue().Select(disc => disc.DiscID));
        TestCareer.Save.Execute("""
            INSERT INTO SongRemasters (originalSongId, remasteredSongId, remasteredAlbumDiscId, vocalsLevel, guitarLevel, bassLevel, drumsLevel, keysLevel, remasterYear)
            VALUES (?, ?, ?, 1, 1, 1, 1, 1, 1)
            """, second, first, album);
        ContractManager.CancelPendingProcesses(Disc(album));
        // With the album cancelled the edition belongs to no group any more, and so it becomes due
        // by itself.
        Assert.Equal([deluxe], Item.ReleasesDue().Where(disc => disc.GroupDiscID == 0).Select(disc => disc.DiscID));
        TestCareer.Save.Execute("UPDATE Discs SET Released = 1, ChartTWUK = 1 WHERE DiscID = ?", deluxe);
        // A record without a group must have a place of its own in the albums chart query.
        Assert.Equal("Weather (Deluxe Edition)", Assert.Single(Db.Query<Discs>(RemixChartingService.AlbumsChartQuery("UK"))).Title);
    }

    [Fact]
    public void A_flop_takes_nothing_from_songs_that_were_out_before_it()
    {
        var hit = TestCareer.RecordedSong("Rain", 90);
        // The hit, of quality 90, is out before the album that will fail.
        Releases.checkReleases(Disc(Release("Single", Everywhere(new(2024, 1, 5)), hit)), false, 1);
        int[] songs = [hit, TestCareer.RecordedSong("Sun", 5), TestCareer.RecordedSong("Snow", 5)];
        LevelsManager.LevelValue = 6;
        Assert.Equal("", Releases.WarningOfFlop([hit]));
        // Two songs of quality 5 outweigh the hit, so the album is announced as a flop, while the
        // hit alone draws no warning.
        Assert.Contains("your next records would reach half as many people", Releases.WarningOfFlop(songs));
        var album = Release("Album", Everywhere(new(2024, 1, 5), "Weather"), songs);
        Releases.checkReleases(Disc(album), false, 1);
        // Only the two new songs are marked. The hit was out earlier and stays clean, though it is
        // on the same album.
        Assert.Equal("Snow, Sun", TestCareer.Read<string>("SELECT GROUP_CONCAT(Song, ', ') FROM (SELECT Song FROM Songs WHERE isFlop = 1 ORDER BY Song)"));
        Assert.Contains(TurnNews.List, news => news.Text.EndsWith("get only 25% of the usual sales and streams."));
        // After the flop, and without the hit among them, the same two songs draw a harsher
        // warning.
        Assert.Contains("you would fall back a career stage", Releases.WarningOfFlop(songs[1..]));
        var page = new SceneObject("Release").Add<ReleaseInfov2>();
        page.getDiscScreen("Weather", "Album", album);
        Assert.StartsWith("It's a flop: ", page.Figures.FlopNote);
    }

    [Fact]
    public void A_further_single_of_a_record_sells_as_much_less_as_it_was_told()
    {
        int[] songs = [.. new[] { "Rain", "Sun", "Snow", "Fog" }.Select(title => TestCareer.RecordedSong(title))];
        Release("EP", Everywhere(new(2024, 1, 12), "Weather"), songs);
        // Each round puts out one more single from the EP: the first loses nothing, the second
        // 10%, the third 25% and the fourth 50%.
        foreach (var (song, loss) in songs.Zip(["", "10%", "25%", "50%"]))
        {
            // Both are read before the release, since the player must be told beforehand what the
            // single will lose.
            var (told, expected) = (ReleaseForecast.NoteOnReach("Single", [song], null), ReleaseForecast.Wear(Songs.Find(song)));
            Assert.Equal(loss == "" ? "" : $"It will sell {loss} less: \"Weather\" has had singles already.", told);
            Assert.NotEqual(0, Release("Single", Everywhere(new(2024, 1, 12)), song));
            // The single, now planned, must not count against itself: the loss stays what it was
            // before.
            Assert.Equal(expected, ReleaseForecast.Wear(Songs.Find(song)));
        }
    }

    [Fact]
    public void Guests_bring_their_listeners_to_a_track_of_an_EP()
    {
        TestCareer.Save.Execute("INSERT INTO bands (name, USAPop) VALUES ('Vex', 90)");
        int[] songs = [.. new[] { "Rain", "Sun", "Snow", "Fog" }.Select(title => TestCareer.RecordedSong(title))];
        TestCareer.Save.Execute("UPDATE Songs SET FeaturedArtists = 1, Feature1 = 'Vex' WHERE SongID = ?", songs[1]);
        Release("EP", Everywhere(new(2024, 1, 12), "Weather"), songs);
        // Sorted by id, so the second value belongs to Sun, the track with the guest.
        var most = TestCareer.Save.Query<int>("SELECT maxRuveverivUSA FROM Songs ORDER BY SongID");
        // All four songs are alike, so their ceilings match except for the guest's track. It gets
        // 1.6 times as much, cut to a whole number: 1,000 would become 1,600.
        Assert.Equal([most[0], (int)(most[0] * 1.6f), most[0], most[0]], most);
    }

    /// <summary>Else the same songs would come out as something new every week.</summary>
    [Fact]
    public void A_deluxe_edition_brings_two_songs_that_no_album_has_had()
    {
        int[] old = [.. Enumerable.Range(1, 8).Select(number => TestCareer.RecordedSong("Old " + number))];
        Release("Album", Everywhere(new(2024, 3, 1), "Weather"), old);
        // Old 1 gets a remix and Old 2 a version with a guest. Together they count as just one new
        // song, since choosing both below still leaves one to choose.
        TestCareer.Save.Execute("INSERT INTO SongRemixes (remixSongId, originalSongId) VALUES (?, ?)", TestCareer.RecordedSong("Old 1 (Remix)"), old[0]);
        TestCareer.Save.Execute("UPDATE Songs SET FeaturedArtists = 1, OriginalSongRowid = ? WHERE SongID = ?",
            old[1], TestCareer.RecordedSong("Old 2 feat. Vex"));
        Assert.EndsWith("You have only one.", Deluxe().MissingDisplay);
        TestCareer.RecordedSong("New");

        // Songs from an EP still count as new, because only albums use them up.
        Release("EP", Everywhere(new(2024, 1, 12), "Ice"), [.. Enumerable.Range(1, 4).Select(number => TestCareer.RecordedSong("Ice " + number))]);
        Assert.Equal("Choose 1 more song that hasn't been on an album yet.", Deluxe("Old 1 (Remix)", "Old 2 feat. Vex").MissingDisplay);
        var wizard = Deluxe("New", "Ice 1");
        // The album comes out on March 1, and the wizard proposes the Friday after.
        Assert.Equal(GameCalendar.Text(new(2024, 3, 8)), wizard.ReleaseDate);
        wizard.SkipToFinalCommand.Execute();
        wizard.ConfirmCommand.Execute();
        // The confirmed edition has used up New and Ice 1, though it isn't out yet, so both are
        // missing again.
        Assert.Equal("Choose 2 more songs that haven't been on an album yet.", Deluxe("New", "Ice 1").MissingDisplay);

        // A record that never came out takes nothing from its songs, and makes none of them new.
        ContractManager.CancelPendingProcesses(TestCareer.Save.QueryFirstRecord<Discs>("SELECT * FROM Discs WHERE isDeluxe = 1")!);
        // Each entry reads title, album count, EP count, album title. New is back to nothing, Ice
        // 1 keeps its EP, and Old 1 keeps the one album it was on before the edition.
        Assert.Equal("Old 1: 1 0 Weather, New: 0 0 , Ice 1: 0 1 Ice", TestCareer.Read<string>(
            "SELECT GROUP_CONCAT(Song || ': ' || Album || ' ' || EP || ' ' || COALESCE(AlbumTitle, ''), ', ') FROM Songs WHERE Song IN ('Old 1', 'New', 'Ice 1')"));

        // One track of the album whose masters are gone is enough to block the edition, even with
        // two new songs chosen.
        TestCareer.Save.Execute("UPDATE Songs SET ownsMasters = 0, RecordCompanyId = 55 WHERE Song = 'Old 3'");
        Assert.StartsWith("Your former label owns the masters of songs on this album.", Deluxe("New", "Ice 1").MissingDisplay);

        static ReleaseWizardPopupViewModel Deluxe(params string[] bonus)
        {
            var wizard = new ReleaseWizardPopupViewModel(null) { SelectedFormat = "Album", AlbumVariant = "Deluxe" };
            foreach (var title in bonus)
                wizard.ToggleTrackCommand.Execute(wizard.AvailableTracks.Single(track => track.TrackName == title));
            return wizard;
        }
    }

    /// <summary>Who presses on without a look still gets a sound record.</summary>
    [Fact]
    public void The_wizard_opens_with_songs_that_can_come_out()
    {
        foreach (var (title, quality) in new[] { ("Rain", 90), ("Sun", 19), ("Snow", 24), ("Fog", 19), ("Hail", 20), ("Sold", 95) })
            TestCareer.RecordedSong(title, quality);
        TestCareer.Save.Execute("UPDATE Songs SET RecordCompanyId = 55, ownsMasters = 0 WHERE Song = 'Sold'");
        // Opened looks for the wizard in the main view model, so that has to exist before a dialog
        // is shown.
        Machine.Markup.DataContext = new MainViewModel();

        // Snow, with 24, is proposed and not Rain with 90. Fog and Hail were recorded later but
        // have just 19 and 20. Sold is the best of all, but its masters belong to another.
        Assert.Equal("Single: Snow", Opened(XamlManager.ShowReleaseWizardPopup));
        // An EP takes four songs, and Hail and Fog, passed over as singles, are good enough for
        // it.
        Assert.Equal("EP: Hail, Fog, and 2 more", Opened(XamlManager.ShowReleaseWizardForEP));
        TestCareer.Save.Execute("UPDATE Songs SET Single = 1");
        Assert.StartsWith("All your songs are singles already.", new ReleaseWizardPopupViewModel(null).NoTracksNote);
        // The comparison gives 0 for Rain and 1 for all others, so Rain is the only song that
        // hasn't been on an album.
        TestCareer.Save.Execute("UPDATE Songs SET Single = 0, Album = Song <> 'Rain'");
        Assert.Equal("Single: Rain", Opened(XamlManager.ShowReleaseWizardPopup));

        static string Opened(Action open)
        {
            open();
            var wizard = Assert.IsType<ReleaseWizardPopupViewModel>(XamlManager.MainViewModel!.ActiveDialog);
            // CanSkip shows that the proposed choice is complete and the player could go straight
            // to the end.
            Assert.True(wizard.CanSkip);
            return $"{wizard.SelectedFormat}: {wizard.SelectedTracksDisplay}";
        }
    }

    /// <summary>The studio has told what it heard, and the listeners haven't spoken yet.</summary>
    [Fact]
    public void Nothing_new_is_known_of_a_song_when_its_release_is_planned()
    {
        // With thirty songs even a trait learnt only now and then would be likely to show.
        Release("Album", Everywhere(new(2024, 1, 12), "Weather"), [.. Enumerable.Range(1, 30).Select(number => TestCareer.RecordedSong("Song " + number))]);
        Assert.Equal(0, TestCareer.Read<int>("SELECT COUNT(*) FROM PlayerSongTraits"));
    }

    [Fact]
    public void A_record_that_missed_its_Friday_comes_out_on_the_next_one()
    {
        var disc = Release("Single", Everywhere(new(2024, 1, 5)), TestCareer.RecordedSong("Rain"));
        // Approval is taken back, so the Friday of January 5 passes without the record.
        TestCareer.Save.Execute("UPDATE Discs SET isApproved = 0");
        TurnTests.Play("Relax", 7);
        Assert.False(Disc(disc).Released);
        TestCareer.Save.Execute("UPDATE Discs SET isApproved = 1 WHERE DiscID = ?", disc);
        // Approved at last, it isn't lost but comes out a week late, in week 2.
        TurnTests.Play("Relax", 7);
        Assert.Equal((true, 2), (Disc(disc).Released, Disc(disc).weekRelease));
    }

    [Fact]
    public void All_editions_of_an_album_chart_together_and_a_new_peak_counts_anew()
    {
        // Both editions of Weather share group 1 and sell 600 each. Alone either would lose to the
        // 1,000 of Tide; together they have 1,200.
        TestCareer.Save.Execute("""
            INSERT INTO Discs (DiscID, Title, Artist, DiscFormat, Released, isChartEligible, GroupDiscID, SalesLWUSA) VALUES
                (1, 'Weather', ?1, 'Album', 1, 1, 1, 600), (2, 'Weather (Deluxe Edition)', ?1, 'Album', 1, 1, 1, 600), (3, 'Tide', 'Vex', 'Album', 1, 1, NULL, 1000);
            INSERT INTO artists_chart (Artist, ChartPeak, PeakWks, WoC) VALUES (?1, 5, 10, 30)
            """, TestCareer.Band);
        // The charts are drawn twice without any change in sales, so that the second round stands
        // for another week at the top.
        foreach (var weeks in (int[])[1, 2])
        {
            foreach (var (_, work) in StreamingCharts.Steps().Concat(MarketPass.ChartsBySales()))
                work();
            // The group's place is written to its first edition only. The deluxe one stays at 0
            // and takes no place from Tide.
            Assert.Equal([1, 0, 2], TestCareer.Save.Query<int>("SELECT COALESCE(ChartTWUSA, 0) FROM Discs ORDER BY DiscID"));
            // The peak moves from 5 to 1, so its weeks start again at 1 and then reach 2, instead
            // of going on from the old 10.
            Assert.Equal($"1 {weeks} {Attributes.genre}", TestCareer.Read<string>("SELECT ChartPeak || ' ' || PeakWks || ' ' || Genre FROM artists_chart WHERE Artist = ?", TestCareer.Band));
        }
    }

    [Fact]
    public void A_rivals_single_with_the_player_on_it_comes_out()
    {
        // Player is 0 and PlayerAppearsOn is 1: the record belongs to Vex and the band is only its
        // guest.
        TestCareer.Save.Execute(
            "INSERT INTO Discs (DiscID, Title, Artist, DiscFormat, Player, PlayerAppearsOn, Released) VALUES (7, 'Moon feat. ' || ?, 'Vex', 'Single', 0, 1, 0)",
            TestCareer.Band);
        TestCareer.Save.Execute("INSERT INTO Songs (SongID, Band, Song, Player, Released, HypeUSA, HypeJP) VALUES (7, 'Vex', 'Moon', 0, 0, 0.5, 1.9); INSERT INTO songsdiscsNPCs (DiscID, SongID) VALUES (7, 7)");

        var news = Releases.checkCollabReleases(TestCareer.Save.QueryFirstRecord<Discs>("SELECT * FROM Discs")!);
        Assert.Contains("'Moon'", news);
        Assert.DoesNotContain("[", news);
        // Coming out raises the hype from 0.5 by at least 0.25.
        Assert.InRange(TestCareer.Read<float>("SELECT HypeUSA FROM Songs WHERE Released = 1"), 0.75f, 1);
        // From 1.9 the hype ends at exactly 2, where the rise stops.
        Assert.Equal(2, TestCareer.Read<float>("SELECT HypeJP FROM Songs"));
        Assert.Equal(1, TestCareer.Read<int>("SELECT Released FROM Discs"));
    }

    [Fact]
    public void Certificates_are_awarded_and_told_once_for_each_level()
    {
        // This certificate belongs to a track with the same title. It must not count as the
        // single's own.
        TestCareer.Save.Execute("INSERT INTO Certs (DiscTitle, DiscFormat, Cert, Location) VALUES ('Rain', 'Track', 'Gold', 'Latin America')");
        TestCareer.Save.Execute("INSERT INTO Discs (Title, Artist, DiscFormat, Player, Released, TotalStreamsLocal, TotalSalesUK) VALUES ('Rain', ?, 'Single', 1, 1, 7500150, 650000)", TestCareer.Band);
        Releases.calculateCerts();
        // The second run finds the same totals and must neither store nor tell anything again.
        Releases.calculateCerts();
        Assert.Equal(["Latin America Gold", "UK Platinum"],
            TestCareer.Save.Query<string>("SELECT Location || ' ' || Cert FROM Certs WHERE DiscFormat = 'Single' ORDER BY 1"));
        // Gold in Latin America is stored, too, but only the Platinum is told.
        Assert.Equal("Platinum for \"Rain\": UK.", Assert.Single(TurnNews.List).Text);

        TurnNews.List.Clear();
        // The two albums differ only in the streams of earlier singles, none against one. That
        // single stream is enough to add the second sentence.
        TestCareer.Save.Execute("""
            INSERT INTO Discs (Title, Artist, DiscFormat, Player, Released, Wks, TotalSalesUK, PreSingleStreamsUK) VALUES
                ('Weather', ?1, 'Album', 1, 1, 1, 350000, NULL), ('Climate', ?1, 'Album', 1, 1, 1, 350000, 1)
            """, TestCareer.Band);
        Releases.calculateCerts();
        Assert.Equal(["Platinum for \"Weather\": UK.", "Platinum for \"Climate\": UK. Earlier sales and streams of its singles count, too."],
            TurnNews.List.Select(news => news.Text));
        // The updates and the query below name no disc, so only the single may be left.
        TestCareer.Save.Execute("DELETE FROM Discs WHERE DiscFormat = 'Album'");

        TestCareer.Save.Execute("UPDATE Discs SET TotalSalesLocal = 10100000, TotalSalesUSA = 10000000");
        Releases.calculateCerts();
        // At home 10,100,000 copies make 101 times Platinum, or 100,000 for each, while 10,000,000
        // in the USA are called Diamond.
        Assert.Equal("Platinum x101 Diamond", TestCareer.Read<string>("SELECT CertLocal || ' ' || CertUSA FROM Discs"));
        // The platinum album still counts although its row is gone: the achievement is noted when
        // the certificate is awarded.
        Assert.True(AchievementManager.playerStats is { hasDiamondRelease: true, hasPlatinumAlbum: true });
    }

    [Fact]
    public void Missing_stream_totals_come_back_from_the_songs()
    {
        // The three totals cover the cases: USA is missing, UK is 0 and Japan has a 7 for which
        // the song has no streams of its own.
        TestCareer.Save.Execute("""
            INSERT INTO Songs (SongID, TotalStreamsUSA, TotalStreamsUK) VALUES (1, 40, 50);
            INSERT INTO Discs (DiscID, DiscFormat, TotalStreamsUSA, TotalStreamsUK, TotalStreamsJP) VALUES (1, 'Single', NULL, 0, 7);
            INSERT INTO songsdiscsNPCs (DiscID, SongID) VALUES (1, 1);
            """);
        // With true a total of 0 is left alone.
        Releases.FixAllDiscsNullTotalStreams(true);
        Assert.Equal(0, TestCareer.Read<int>("SELECT TotalStreamsUK FROM Discs"));
        Releases.FixAllDiscsNullTotalStreams(false);
        // With false the 0 is replaced by the song's 50 as well, while Japan's 7 survives.
        Assert.Equal("40 50 7", TestCareer.Read<string>("SELECT TotalStreamsUSA || ' ' || TotalStreamsUK || ' ' || TotalStreamsJP FROM Discs"));
    }

    /// <summary>Contract 1 gives a fifth of the streams, 2 says nothing of them, 3 has ended.</summary>
    [Theory]
    [InlineData("Discs (Artist, DiscFormat, SalesLWUK, SalesLWAF) VALUES (?, 'Single', 600, 400)", 252)]
    [InlineData("Discs (Artist, DiscFormat, SalesLWUK, ContractID) VALUES (?, 'EP', 1000, 3)", 900)]
    [InlineData("Discs (Artist, DiscFormat, SalesLWUK, ContractID) VALUES (?, 'Album', 1000, 1)", 300)]
    [InlineData("Discs (Artist, DiscFormat, SalesLWUK, DigitalPrice) VALUES (?, 'EP', 1000, 5.99)", 1260)]
    [InlineData("Discs (Artist, DiscFormat, SalesLWUK, DigitalPrice) VALUES (?, 'Single', 1000, 2.58)", 504)]
    [InlineData("Discs (Artist, DiscFormat, SalesLWUK) VALUES (? || ' too', 'Album', 1000)", 0)]
    [InlineData("Songs (Band, StreamsLWDudoJP, StreamsLWRavarPremiumUSA) VALUES (?, 400000, 600000)", 720)]
    [InlineData("Songs (Band, StreamsLWRudidoCA, ContractID) VALUES (?, 1000000, 1)", 480)]
    [InlineData("Songs (Band, StreamsLWRudidoCA, ContractID) VALUES (?, 1000000, 2)", 1680)]
    [InlineData("Songs (Band, StreamsLWRudidoCA, ContractID) VALUES (?, 1000000, 3)", 720)]
    [InlineData("musicvideos (Tags, Player, Released, DiscId, SongId, ViewsLW) VALUES (?, 1, 1, 0, 7, 1000000)", 700)]
    [InlineData("musicvideos (Tags, Player, Released, DiscId, SongId, ViewsLW) VALUES (?, 0, 1, 0, 7, 1000000)", 0)]
    public void Royalties_follow_the_contract_of_the_record(string release, float pay)
    {
        // A million streams bring 480 under contract 1, its fifth of 2,400. Contract 2 leaves
        // 1,680 of them, and the ended contract 3 gives 720, the same as having none. Song 7
        // belongs to Vex and only serves the videos.
        TestCareer.Save.Execute("INSERT INTO Contracts (ContractID, Active, Royalties, StreamRoyalties) VALUES (1, 1, 0.1, 0.2), (2, 1, 0.1, NULL), (3, 0, 0.5, NULL); INSERT INTO Songs (SongID, Band) VALUES (7, 'Vex')");
        // Each case is the tail of an INSERT whose only parameter is the band. The one that adds "
        // too" to the name makes it another artist's record.
        TestCareer.Save.Execute("INSERT INTO " + release, TestCareer.Band);
        // Discs and songs are all marked as the player's, so the other artist's album earns
        // nothing because of its name alone. Videos keep the Player value of their case, and with
        // 0 they pay nothing.
        TestCareer.Save.Execute("UPDATE Discs SET Player = 1, Released = 1; UPDATE Songs SET Player = 1, Released = 1");
        Attributes.recordLabel = "A Label";
        Releases.calculateRoyaltiesv3();
        Assert.Equal(100_000 + pay, Attributes.money, 0.1f);
        // Each paying case has 1,000 sales or 1,000,000 streams or views in total, so one pattern
        // fits them all.
        if (pay > 0)
            Assert.Matches(@"your share of 1,000(,000)? (sales|streams|video views)\.$", Royalties.SumOfWeek(pay, 0));
    }

    /// <summary>
    /// Runs the market's steps in their order and only then moves both week counters, so the sales
    /// are booked for the week that is ending. The day stays as it is.
    /// </summary>
    private static void PlayWeek()
    {
        foreach (var (_, work) in MarketPass.Steps())
            work();
        GameManager.week++;
        GameManager.weekTotal++;
    }
}
