/*
 * Follows songs through the label's life: an act is paid to write, its proposals become songs, the
 * songs are released, and the turns that are played bring sales, streams, royalties and
 * reputation. The constructor founds a label and signs one act, and the helpers Sign, Work and
 * Release set up the rest against the save database. Tests move time with TurnTests.Play or call a
 * single weekly step directly, and they rewrite dates or money by SQL to reach a state quickly.
 * Error lines from the log are collected during each test, so a test can also check that nothing
 * went wrong unseen.
 */
using KEL.LabelMode;

namespace KEL.Tests;

/// <summary>What the label's acts write, and how the label puts it out.</summary>
public sealed class LabelSongTests : IDisposable
{
    private const int Act = 5_000;

    private readonly TestCareer career = new();
    private readonly List<string> errors = [];

    private static PlayerLabelManager Manager => PlayerLabelManager.Instance;
    private static LabelsLevelManager Ladder => LabelsLevelManager.instance;

    public LabelSongTests()
    {
        // Subscribed before the label is founded, so errors from the set-up are collected too.
        Log.Written += Collect;
        // The home region is Latin America, whose figures are kept in the columns named Local.
        Manager.Found("Night Heron Records", ["Pop"], "Latin America", "vinyl");
        Sign(Act, "Glass Orchard");
    }

    public void Dispose()
    {
        // The log's event is static: without this, a finished test would stay in memory and go on
        // collecting the lines of later ones.
        Log.Written -= Collect;
        Manager.ResetLabelData();
        career.Dispose();
    }

    private void Collect(LogLevel level, string line)
    {
        if (level == LogLevel.Error)
            errors.Add(line);
    }

    /// <summary>
    /// The band row names the label as its company, and the contract adds the advance. Market.Each
    /// runs once for the column names and once for the values, so each region's popularity is 60.
    /// </summary>
    private static void Sign(int id, string name, int talent = 70, int creativity = 30, int songwriting = 30, decimal advance = 5_000)
    {
        TestCareer.Save.Execute($"""
            INSERT INTO bands (BandId, name, genre, company, members, gender, performer, talent, creativity, songwriting, {Market.Each(r => r + "Pop")})
            VALUES (?, ?, 'Pop', 'Night Heron Records', 2, 'Female', 1, ?, ?, ?, {Market.Each(_ => "60")})
            """, id, name, talent, creativity, songwriting);
        ProposedSongsManager.CreatePlayerNPCContract(id, id, Manager.GetCurrentLabelId(), advance, 0.25f, 2, 24, "Standard Deal");
    }

    /// <summary>
    /// Asserts that the work was accepted, so a test stops here if the act can't be paid. Starting
    /// work costs the label the act's advance, unless money is already held for it.
    /// </summary>
    private static void Work(int act, int weeks) => Assert.True(ProposedSongsManager.SetArtistWorkStatus(
        act, ProposedSongsManager.ArtistWorkStatus.WorkingOnMaterial, "Song Creation", GameCalendar.Today.AddDays(7 * weeks)));

    /// <summary>
    /// The values that matter to the tests are fixed here: one streaming platform, two regions
    /// without Japan, and marketing for 20,000, which the label must be able to pay.
    /// </summary>
    private static bool Release(string format, DateTime date, params int[] songs) => Manager.ReleaseArtistMusic("Glass Orchard", "Pop", 70, Act, format,
        ["Ruveveriv"], ["Latin America", "USA"],
        [new SimpleMarketingTier { Name = "Minor", RegionName = "USA", TierLevel = 1, Cost = 20_000 }], 20_000, date, [.. songs]);

    private static long Finances => TestCareer.Read<long>("SELECT Finances FROM recordlabels WHERE isPlayerOwned = 1");
    private static int Count(string table) => TestCareer.Read<int>("SELECT COUNT(*) FROM " + table);

    /// <summary>
    /// The whole path in order: two weeks of work give two proposals, one becomes a song, and the
    /// song becomes a single that sells and streams.
    /// </summary>
    [Fact]
    public void A_song_goes_from_the_acts_head_to_the_labels_money()
    {
        ThemesManager.OnStartGame();
        Work(Act, weeks: 2);
        TurnTests.Play("Relax", 14);
        var proposals = TestCareer.Save.Query<int>("SELECT ProposedSongID FROM ProposedSongs WHERE ProposalStatus = 'Pending'");
        Assert.Equal(2, proposals.Count);
        Assert.Equal("Idle", TestCareer.Read<string>("SELECT CurrentStatus FROM ArtistWorkStatus WHERE BandID = ?", Act));

        var song = ProposedSongsManager.ConvertProposalToSong(proposals[0]);
        // The second conversion of the same proposal is refused with -1 and logs an error, which
        // the last assertion expects.
        Assert.Equal(-1, ProposedSongsManager.ConvertProposalToSong(proposals[0]));
        // The page is opened before the release is ordered. It stays empty until ComeBack makes it
        // read the releases again.
        var page = new LabelReleasesSimpleViewModel();
        Assert.True(Release("Single", GameCalendar.Today.AddDays(7), song), string.Join("\n", errors));
        Assert.True(page.IsEmpty);
        page.ComeBack();
        Assert.Equal("Scheduled", Assert.Single(page.FilteredReleases).Status);

        TurnTests.Play("Relax", 7);
        const string sold = "SELECT TotalSalesUSA + TotalSalesLocal FROM Discs WHERE isPlayerLabel = 1 OR Artist = 'Glass Orchard'";
        // Seven days have brought the game to the release date, but the record is still waiting.
        // The following week puts it out.
        Assert.Equal((0, "Scheduled"), (TestCareer.Read<int>(sold), TestCareer.Read<string>("SELECT Status FROM PlayerLabelReleases")));

        TurnTests.Play("Relax", 7);
        Assert.Equal("Released", TestCareer.Read<string>("SELECT Status FROM PlayerLabelReleases"));
        Assert.True(TestCareer.Read<int>(sold) > 0);
        // Sales of the last week must be a number in every region, not NULL, and Japan, which
        // wasn't chosen, must have sold nothing.
        Assert.Equal(0, TestCareer.Read<int>(
            $"SELECT COUNT(*) FROM Discs WHERE isPlayerLabel = 1 AND ({Market.Each(r => $"SalesLW{r} IS NULL", " OR ")} OR TotalSalesJP > 0)"));

        TurnTests.Play("Relax", 14);
        var streams = TestCareer.Save.QueryFirstRecord<Songs>(
            "SELECT StreamsLWUSA, StreamsLWLocal, StreamsLWJP, isPendingRelease, Released FROM Songs WHERE SongID = ?", song)!;
        Assert.True(streams is { StreamsLWUSA: > 0, StreamsLWLocal: > 0, StreamsLWJP: 0, isPendingRelease: false, Released: true });
        Assert.Equal((100, true), (Manager.GetCurrentXPFromDatabase(), Ladder.ReleaseFirstSingle()));
        // The whole list is compared, so this proves both that the refused conversion was logged
        // and that nothing else failed.
        Assert.Equal(["[ProposedSongsManager] Cannot convert proposal 1: status is Converted, must be Pending or Approved"], errors);
    }

    /// <summary>
    /// An act can write without an advance when the label can't pay. It brings one song instead of
    /// several, and a second request is refused while the first is under way.
    /// </summary>
    [Fact]
    public void A_label_in_debt_gets_its_songs_one_at_a_time()
    {
        TestCareer.Save.Execute(
            "UPDATE recordlabels SET Finances = -20000 WHERE isPlayerOwned = 1; UPDATE PlayerNPCContracts SET AdvanceAmount = 5000, IsAdvancePaid = 0");
        Assert.False(ProposedSongsManager.CanWorkOnMaterial(Act).CanPay);
        Assert.True(ProposedSongsManager.WriteForNothing(Act));
        Assert.False(ProposedSongsManager.WriteForNothing(Act));
        Assert.Equal(-20_000, Finances);
        TurnTests.Play("Relax", 21);
        Assert.Equal((1, 0), (Count("ProposedSongs"), ProposedSongsManager.SongsToCome(Act)));
        // The act has talent 70, yet this song is poor. Even talent 50 without an advance rolls 28
        // to 41 in the quality test below.
        Assert.InRange(TestCareer.Read<int>("SELECT Quality FROM ProposedSongs"), 15, 30);
    }

    /// <summary>
    /// Creativity 20 and songwriting 9 make 29, which gives a threshold of three songs. Four weekly
    /// steps therefore leave three proposals, and the act writes to its owner instead of going on.
    /// </summary>
    [Fact]
    public void An_act_with_enough_songs_stops_and_writes_to_the_label()
    {
        Sign(5_001, "Slow Lantern", creativity: 20, songwriting: 9);
        Work(5_001, weeks: 5);
        // The weekly step is called directly and no day passes, which is why the mail still
        // carries the first day's date.
        for (var week = 0; week < 4; week++)
            ProposedSongsManager.ProcessWeeklyTasks();

        Assert.Equal(3, Count("ProposedSongs"));
        var mail = Assert.Single(InboxManager.Instance.GetUnreadMessages());
        Assert.Equal(("Slow Lantern - Progress Review", 2, "2024-01-01"), (mail.Title, mail.Priority, mail.DateCreated));
        Assert.StartsWith("Slow Lantern has created 3 new songs and is ready for your review.\n\nThe artist", mail.Message);
        Assert.Equal(3, TestCareer.Read<int>("SELECT COUNT(DISTINCT Title) FROM ProposedSongs"));

        // Work for another act leaves the mail unread. Sending the act that wrote it back to work
        // answers it, so it then counts as read.
        Work(Act, weeks: 2);
        Assert.Equal(1, InboxManager.Instance.GetUnreadCount());
        Work(5_001, weeks: 2);
        Assert.Equal(0, InboxManager.Instance.GetUnreadCount());
    }

    /// <summary>
    /// The threshold steps up between 29 and 30. Songwriting is set to 0, so creativity alone makes
    /// up the skills.
    /// </summary>
    [Theory]
    [InlineData(29, 3)]
    [InlineData(30, 4)]
    [InlineData(300, 12)]
    public void Creative_acts_bring_more_songs_at_once(int skills, int threshold)
    {
        TestCareer.Save.Execute("UPDATE bands SET creativity = ?, songwriting = 0 WHERE BandId = ?", skills, Act);
        Assert.Equal(threshold, ProposedSongsManager.CalculateMaterialThreshold(Act));
    }

    [Theory]
    [InlineData(0, 0, 1, 12)]
    [InlineData(30, 5_000_000, 21, 70)]
    [InlineData(80, 50_000_000, 81, 100)]
    [InlineData(50, 0, 28, 41)]
    public void Talent_and_advance_make_the_quality(int talent, int advance, int worst, int best)
    {
        // The rolls are random, so the test asks that 400 of them stay within the range and come
        // within 2 of both ends. If 50 values are equally likely, missing the lowest three every
        // time has a chance of about (47/50)^400, practically none.
        var rolls = Enumerable.Range(0, 400).Select(_ => ProposedSongsManager.RollQuality(talent, advance)).ToList();
        Assert.InRange(rolls.Min(), worst, worst + 2);
        Assert.InRange(rolls.Max(), best - 2, best);
    }

    /// <summary>
    /// The first act's 60,000 leaves 40,000 of the label's 100,000, too little for the second act's
    /// 60,000.
    /// </summary>
    [Fact]
    public void Each_period_of_work_costs_the_advance_and_nobody_begins_it_unpaid()
    {
        Sign(5_001, "Slow Lantern", advance: 60_000);
        Sign(5_002, "Paper Harbour", advance: 60_000);
        Work(5_001, 3);
        Assert.False(ProposedSongsManager.SetArtistWorkStatus(5_002, ProposedSongsManager.ArtistWorkStatus.WorkingOnMaterial, "Song Creation", null));
        Assert.Equal((false, "Insufficient funds. Required: $60,000, Available: $40,000"), ProposedSongsManager.CanWorkOnMaterial(5_002));
        Assert.Equal((40_000, 1), (Finances, TestCareer.Read<int>("SELECT AdvancesDispensed FROM PlayerNPCContracts WHERE BandID = 5001")));
        // The sum of the ids shows who is working: it is 5,001 for the first act alone and would
        // be 10,003 with both.
        Assert.Equal(5_001, TestCareer.Read<int>("SELECT SUM(BandID) FROM ArtistWorkStatus WHERE CurrentStatus = 'WorkingOnMaterial'"));
    }

    /// <summary>
    /// A small advance is paid without a question. The bills are mentioned when the rest wouldn't
    /// cover them: 100,000 - 99,000 leaves 1,000, less than 3,600, while 100,000 - 40,000 leaves
    /// enough.
    /// </summary>
    [Theory]
    [InlineData(9_000, null)]
    [InlineData(40_000, "It costs $40,000. The label has $100,000.")]
    [InlineData(99_000, "It costs $99,000. The label has $100,000. Bills of $3,600 are due by Sunday.")]
    public void Songs_that_take_much_of_the_labels_money_are_asked_about_once(int advance, string? question)
    {
        PopupTemplateAttribute.RegisterAll();
        TestCareer.Save.Execute("UPDATE PlayerNPCContracts SET AdvanceAmount = ?", advance);
        Press();
        Assert.Equal(question, Scene.First<QuestionPopup>()?.Message.Text);
        if (question is not null)
        {
            // No must cost nothing, and the same press afterwards must ask again. The tick lets
            // the scene move on from the answered question before the next one is looked up.
            TestGame.Press(Scene.First<QuestionPopup>()!.No);
            Assert.Equal(100_000, Finances);
            Loop.Tick(0.1);
            Press();
            TestGame.Press(Scene.First<QuestionPopup>()!.Yes);
        }
        Assert.Equal(100_000 - advance, Finances);

        static void Press() => new CoreActionsDialogViewModel(null, ArtistItemViewModel.All().Single()).WorkOnMaterialCommand.Execute(null);
    }

    /// <summary>
    /// One song is written a week, and a week that has begun counts: (8 + 6) / 7 = 2, but (7 + 6) /
    /// 7 = 1. With 29 days there is time for five, the most an act can bring, so the note is left
    /// out.
    /// </summary>
    [Theory]
    [InlineData(4, ". The contract ends after 1 song")]
    [InlineData(7, ". The contract ends after 1 song")]
    [InlineData(8, ". The contract ends after 2 songs")]
    [InlineData(29, "")]
    public void Whoever_pays_for_songs_hears_how_many_the_contract_leaves_time_for(int daysLeft, string note)
    {
        TestCareer.Save.Execute("UPDATE PlayerNPCContracts SET EndDate = ?", StoredDate.Text(GameCalendar.Today.AddDays(daysLeft)));
        var actions = new CoreActionsDialogViewModel(null, ArtistItemViewModel.All().Single());
        Assert.Equal("2 to 5 songs, one a week, for an advance of $5,000" + note, actions.MaterialDetail);
        actions.WorkOnMaterialCommand.Execute(null);
        var paid = ProposedSongsManager.SongsToCome(Act);
        Assert.InRange(paid, 2, 5);
        // Plays until the contract has ended, so the proposals counted are all that the act could
        // still write.
        while (Manager.GetSignedArtists().Count > 0)
            TurnTests.Play("Relax", 7);
        Assert.Equal(Math.Min(paid, (daysLeft + 6) / 7), Count("ProposedSongs"));
    }

    /// <summary>
    /// Money sent to an act is held with its contract and is spent on work before the label's own.
    /// </summary>
    [Fact]
    public void What_is_sent_to_an_act_pays_for_its_next_songs_and_comes_back_when_it_leaves()
    {
        decimal Held() => LabelMode.ContractManager.GetActiveContract(Act)!.AdvanceHeld;
        var finances = new LabelFinancesViewModel(null) { TransferAmount = "8000", IsRecurringTransfer = true };
        // The second recipient in the list is the act.
        finances.SelectedRecipient = finances.TransferRecipients[1];
        finances.SendTransferCommand.Execute(null);
        finances.Dispose();
        Assert.Equal((92_000, 8_000), (Finances, Held()));
        // The 5,000 advance comes out of the 8,000 held, which leaves 3,000, and the label's
        // 92,000 stay untouched.
        Work(Act, 1);
        Assert.Equal((92_000, 3_000), (Finances, Held()));

        // The recurring transfer goes on after its screen was disposed of: 3,000 + 8,000 = 11,000.
        TurnTests.Play("Relax", 7);
        Assert.Equal(11_000, Held());
        // With 4,000 the label can't cover the next 8,000, so that transfer is left out entirely
        // and not paid in part.
        TestCareer.Save.Execute("UPDATE recordlabels SET Finances = 4000 WHERE isPlayerOwned = 1");
        TurnTests.Play("Relax", 7);
        Assert.Equal(11_000, Held());

        var (before, minimum) = (Finances, Manager.GetMinimumBalance());
        LabelMode.ContractManager.TerminateContract(Act, "Contract expired");
        // The held 11,000 return to the label and the minimum balance rises by as much, so what
        // lies above the minimum is unchanged. The recurring transfer ends with the contract.
        Assert.Equal((before + 11_000, minimum + 11_000), (Finances, Manager.GetMinimumBalance()));
        Assert.Empty(GameManager.Career.labelTransfers);
    }

    /// <summary>
    /// Two ways to fail: a song that doesn't exist, and a label one dollar short of the 20,000 for
    /// marketing. Neither may leave a disc or a release behind, and the second may not take money.
    /// </summary>
    [Fact]
    public void A_release_that_fails_leaves_nothing_behind()
    {
        var friday = GameCalendar.Today.AddDays(11);
        Assert.False(Release("Single", friday, 999_999));
        TestCareer.Save.Execute("UPDATE recordlabels SET Finances = 19999 WHERE isPlayerOwned = 1");
        Assert.False(Release("EP", friday, TestCareer.RecordedSong("Rain")));
        Assert.Equal((0, 0, 19_999), (Count("Discs"), Count("PlayerLabelReleases"), Finances));
        // Both failures were intended, so faults recorded on the way are dropped before the career
        // is disposed of.
        career.Faults.Clear();
    }

    [Fact]
    public void A_song_that_comes_out_twice_keeps_what_its_first_release_gave_it()
    {
        var songs = Enumerable.Range(0, 6).Select(i => TestCareer.RecordedSong("Song " + i)).ToArray();
        int Read(string column) => TestCareer.Read<int>($"SELECT {column} FROM Songs WHERE SongID = ?", songs[0]);
        Release("Single", GameCalendar.Today.AddDays(4), songs[0]);
        var ceiling = Read("maxStreamsUSA");
        // The album is ordered twelve weeks after the single and then moved forward in the save,
        // so that both come out within the 14 days played below.
        Assert.True(Release("Album", GameCalendar.Today.AddDays(4 + 7 * 12), songs));
        TestCareer.Save.Execute("UPDATE PlayerLabelReleases SET ReleaseDate = ? WHERE DiscFormat = 'Album'", StoredDate.Text(GameCalendar.Today.AddDays(11)));
        Assert.Equal((ceiling, 0), (Read("maxStreamsUSA"), Read("Released")));
        TurnTests.Play("Relax", 14);

        // The shared song counts its weeks from the single, so it is one week ahead of a song that
        // is on the album alone.
        Assert.Equal((1, 0), (Read("Weeks"), TestCareer.Read<int>("SELECT Weeks FROM Songs WHERE SongID = ?", songs[1])));
        // Two records have sold, but the contract counts one completed release.
        Assert.Equal((1, 2), (TestCareer.Read<int>("SELECT ReleasesCompleted FROM PlayerNPCContracts"),
            Count("Discs WHERE isPlayerLabel = 1 AND TotalSalesUSA > 0")));
        Assert.True(Ladder.ReleaseFirstAlbum());
        Assert.Empty(errors);
    }

    /// <summary>On the platforms that were chosen, for longer than a year, and at the same share after its act has left.</summary>
    [Fact]
    public void A_record_earns_as_long_as_it_is_heard()
    {
        var song = TestCareer.RecordedSong("Rain");
        // The song is made for the player's band, so it is handed over to the act before it is
        // released.
        TestCareer.Save.Execute("UPDATE Songs SET Player = 0, Band = 'Glass Orchard'");
        Release("Single", GameCalendar.Today.AddDays(4), song);
        TurnTests.Play("Relax", 21);
        // SQLite gives 1 or 0 for each comparison, so "1 0" means that the chosen platform has
        // streams and the other has none.
        Assert.Equal("1 0", TestCareer.Read<string>("SELECT (totalRuveverivUSA > 0) || ' ' || (totalRudidoUSA > 0) FROM Songs"));

        var income = PlayerLabelManager.CalculateSignedArtistRoyalties(1_000_000);
        // Sixty weeks without a chart position make the record look old enough to be retired.
        // Neither that pass nor the end of the contract may change its royalties.
        TestCareer.Save.Execute("UPDATE Discs SET Wks = 60, ChartTWGlobal = NULL, ChartTWGlobalExcUSA = NULL; UPDATE Songs SET Weeks = 60, TrackTWGlobal = NULL, TrackTWGlobalExcUSA = NULL");
        Releases.getRetiredRecordv2();
        LabelMode.ContractManager.ExpireContract(1, Act);
        Assert.True(income > 0);
        Assert.Equal(income, PlayerLabelManager.CalculateSignedArtistRoyalties(1_000_000));

        // Earlier careers have put theirs away.
        TestCareer.Save.Execute("UPDATE Discs SET isPlayerLabel = 0");
        Releases.getRetiredRecordv2();
        Assert.Equal(0, Count("Discs WHERE Artist = 'Glass Orchard'"));
        // This brings the income back, and a further retiring pass must not take it away again.
        LabelMending.CompleteLabelRecords();
        Releases.getRetiredRecordv2();
        Assert.Equal(income, PlayerLabelManager.CalculateSignedArtistRoyalties(1_000_000));
    }

    /// <summary>
    /// The contract runs out after 10 days, yet the act is still signed after 28 days of rest. It
    /// leaves in the second or third of the shorter weekly turns that follow.
    /// </summary>
    [Fact]
    public void An_act_waits_for_an_owner_who_is_away_and_leaves_its_songs()
    {
        // One song comes from this proposal and the other from the accepted feature request, which
        // makes the two songs the label keeps.
        ProposedSongsManager.CreateSongProposal(Act, Act, 1_000_000, "Rain", "Pop", "Love", "Love", 50);
        TestCareer.Save.Execute("INSERT INTO Invites (InviteType, String1, Week, Year) VALUES ('Feature Request', 'Glass Orchard', 1, 1)");
        FeatureRequest.Load((int)TestCareer.Save.getLastInsertRowId())!.Accept();
        TestCareer.Save.Execute("UPDATE PlayerNPCContracts SET EndDate = ?", StoredDate.Text(GameCalendar.Today.AddDays(10)));
        TurnTests.Play("Relax", 28);
        Assert.Single(Manager.GetSignedArtists());
        var weeks = 0;
        for (; Manager.GetSignedArtists().Count > 0; weeks++)
            TurnTests.Play("Relax", 7);
        Assert.InRange(weeks, 2, 3);
        // The line may be in the turn's news or already among the day's lines, so both are
        // searched.
        Assert.Contains(TurnNews.List.Concat(GameManager.Career.dayLines),
            line => line.Text == "Glass Orchard's contract is over, and they have left your label. You keep 2 songs of theirs that you can still release.");
        var act = new LabelReleasesViewModel(null).ReadyArtists.Single();
        Assert.Equal(("Glass Orchard", 2, true), (act.ArtistName, act.SongsReady, act.HasLeft));

        // The player is on one of them, and so on its record.
        foreach (var song in new LabelSelectSongsViewModel(null, act, (_, _) => { }).AvailableSongs)
            Assert.True(Release("Single", GameCalendar.Today.AddDays(4), song.SongId));
        // group_concat joins the titles of all marked records, so equality also shows that no
        // second record was marked.
        Assert.Equal($"{TestCareer.Read<string>("SELECT Song FROM Songs WHERE Feature1 = ?", TestCareer.Band)}",
            TestCareer.Read<string>("SELECT group_concat(Title) FROM Discs WHERE PlayerAppearsOn = 1"));
    }

    /// <summary>
    /// The rows stand on the edges of the steps: 19 still means 4 weeks, 20 means 8. Fame in one
    /// region is enough, even though Japan isn't among the release's regions.
    /// </summary>
    [Theory]
    [InlineData(19, 4)]
    [InlineData(20, 8)]
    [InlineData(50, 12)]
    public void Between_an_acts_records_people_hear_the_last_one(int fame, int weeks)
    {
        TestCareer.Save.Execute($"UPDATE bands SET {Market.Each(r => $"{r}Pop = 0")}, JPPop = ? WHERE BandId = ?", fame, Act);
        var first = GameCalendar.Today.AddDays(4 + 7 * 20);
        // The same seed before both releases gives them the same luck, so their ceilings differ by
        // reach.
        Rand.Seed(1);
        Assert.True(Release("Single", first, TestCareer.RecordedSong("Rain")));
        // Reach is the gap to the other record divided by the pause, before it as well as after.
        // With 4 weeks, a gap of 2 gives 0.5 and a gap of 1 gives 0.25. On the same day 0.05 is
        // left.
        Assert.Equal([1, 0.5f, 0.05f, 0.25f, 1], new[] { -weeks, -weeks / 2, 0, weeks / 4, weeks }
            .Select(after => PlayerLabelManager.ReachOn(Act, first.AddDays(7 * after), "Single")));
        Assert.Equal(first.AddDays(7 * weeks), PlayerLabelManager.NextReleaseDate(Act, first.AddDays(-7), "Single"));

        // Who doesn't wait may put it out all the same, for few.
        Rand.Seed(1);
        Assert.True(Release("Single", first.AddDays(7 * weeks / 4), TestCareer.RecordedSong("Snow")));
        Assert.InRange(Ceiling("Snow"), 1, Ceiling("Rain") / 3);

        // It makes the label as much less known.
        TestCareer.Save.Execute("UPDATE PlayerLabelReleases SET ReleaseDate = ?", TurnManager.GetCurrentGameDate());
        Releases.CheckPlayerLabelReleases();
        // A record at full reach adds 2 and the one at a quarter adds 0.5, together 2.5.
        Assert.Equal(2.5, TestCareer.Read<double>("SELECT PopUSA FROM recordlabels WHERE isPlayerOwned = 1"));

        static int Ceiling(string title) => TestCareer.Read<int>("SELECT maxRuveverivUSA FROM Songs WHERE Song = ?", title);
    }

    /// <summary>
    /// Albums wait 17 weeks for each other, so 15 weeks reach 15/17. A single after the album is
    /// measured by the act's own pause, 12 weeks at popularity 60, and has full reach by then.
    /// </summary>
    [Fact]
    public void An_album_is_heard_for_four_months_and_singles_come_out_meanwhile()
    {
        var first = GameCalendar.Today.AddDays(4 + 7 * 4);
        Assert.True(Release("Album", first, TestCareer.RecordedSong("Rain")));
        Assert.Equal(first.AddDays(7 * 17), PlayerLabelManager.NextReleaseDate(Act, first.AddDays(7), "Album"));
        Assert.Equal((15 / 17f, 1), (PlayerLabelManager.ReachOn(Act, first.AddDays(7 * 15), "Album"),
            PlayerLabelManager.ReachOn(Act, first.AddDays(7 * 12), "Single")));
    }

    [Theory]
    [InlineData("Regional", 0, 0.2, 0.55)]
    [InlineData("Global", 10, 1, 1)]
    public void A_labels_size_is_its_reach(string size, int level, double abroad, double atHome)
    {
        // The numbered parameters let one value, ten times the level, fill the reputation and
        // every region's popularity.
        TestCareer.Save.Execute(
            $"UPDATE recordlabels SET LabelLevel = ?1, LabelReputation = ?2, {Market.Each(r => $"Pop{r} = ?2")} WHERE isPlayerOwned = 1", level, 10 * level);
        // The level was written behind the managers' backs, so both read it again before
        // UpdateLevel stores the size and the two multipliers.
        Manager.RefreshLabelData(notify: false);
        Ladder.LoadLevelFromDatabase();
        Ladder.UpdateLevel(out _, out _, out _);
        Assert.Equal($"{size} {abroad:0.00} {atHome:0.00}", TestCareer.Read<string>(
            "SELECT Size || printf(' %.2f %.2f', InfluenceMultiplier, HomeVisibilityMultiplier) FROM recordlabels WHERE isPlayerOwned = 1"));
    }

    [Fact]
    public void Four_records_on_one_day_cost_the_act_its_public()
    {
        TestCareer.Save.Execute("UPDATE recordlabels SET Finances = 1000000 WHERE isPlayerOwned = 1");
        for (var i = 0; i < 4; i++)
            Assert.True(Release("Single", GameCalendar.Today.AddDays(4 + 7 * 12 * i), TestCareer.RecordedSong("Song " + i)));
        // The records are ordered twelve weeks apart and then put on one day. The date is worked
        // out before the calendar moves to day 5, the day it names.
        TestCareer.Save.Execute("UPDATE PlayerLabelReleases SET ReleaseDate = ?", StoredDate.Text(GameCalendar.Today.AddDays(4)));
        GameManager.day = 5;
        Releases.CheckPlayerLabelReleases();
        var popularity = TestCareer.Save.QueryFirstRecord<Bands>("SELECT * FROM bands WHERE BandId = ?", Act)!;
        // Popularity falls from 60 where the records came out and stays in Japan, where they
        // didn't.
        Assert.True(popularity is { USAPop: <= 56, LocalPop: <= 56, JPPop: 60 });
        Assert.Single(TurnNews.List, entry => entry.Text.StartsWith("Too many of "));
        Assert.Equal(4 * 2, TestCareer.Read<int>("SELECT PopUSA FROM recordlabels WHERE isPlayerOwned = 1"));
        // The first single brings 100 points, as in the first test, and the three after it add 75
        // together.
        Assert.Equal((1.1, 175), (Math.Round(TestCareer.Read<double>("SELECT AlbumHype FROM Discs LIMIT 1"), 3), Manager.GetCurrentXPFromDatabase()));
    }

    [Fact]
    public void The_ladder_counts_the_weeks_with_enough_reputation()
    {
        Ladder.UpdateLevel(out _, out _, out _);
        PlayerLabelManager.UpdateFirstSingleAchievement();
        // One week on the ladder: set the reputation at home, let it be counted, then see whether
        // the level rises.
        bool Week(int reputation)
        {
            TestCareer.Save.Execute("UPDATE recordlabels SET PopLocal = ? WHERE isPlayerOwned = 1", reputation);
            Ladder.ReputationCheck();
            return Ladder.UpdateLevel(out _, out _, out _);
        }
        // The level needs two weeks above 5. The second week, at exactly 5, doesn't count but
        // doesn't undo the first either, so the third week completes it. The count then starts at
        // 0 again, and 6 isn't enough for the next level.
        Assert.Equal([false, false, true, false], new[] { 6, 5, 6, 6 }.Select(Week));
        var mail = InboxManager.Instance.GetAllMessages(false)[0];
        Assert.Equal((1, 0, "Label Milestone: Small Startup"), (LabelManagerHelper.CurrentLabelFromDatabase!.Level, Ladder.Weeks, mail.Title));
        Assert.Equal("Just getting off the ground. No clout. Small Startup costs $820 more a week, plus $50 for each act.", mail.Message);
        Assert.EndsWith("has reached a new level: Small Startup. " + mail.Message, TurnNews.List.Single(news => news.Icon == "building").Text);
        Assert.StartsWith("Room for 8 acts instead of 4. Records come out in all regions. ", LabelsLevelManager.GainOf(4));

        // Exactly 670 points already meet the first requirement, which gets the first sprite. The
        // open ones get the second.
        TestCareer.Save.Execute("UPDATE recordlabels SET LabelXP = 670 WHERE isPlayerOwned = 1");
        Assert.Equal("\n• XP ≥ 670 <sprite index=0>\n• Reputation >10 for at least 4 weeks <sprite index=1>\n• Release your first album <sprite index=1>\n• Build local presence <sprite index=1>",
            Ladder.GetNextLevelRequirements());
    }

    [Fact]
    public void Urgent_mail_comes_first_and_archived_mail_is_away_until_searched()
    {
        var inbox = InboxManager.Instance;
        var changes = 0;
        void Count() => changes++;
        InboxManager.OnInboxUpdated += Count;
        inbox.AddArtistActionMessage("Glass Orchard", "Rest", "They feel better.");
        inbox.AddLabelMilestoneMessage("Local Buzz", "Known around the corner.");
        inbox.AddArtistSignedMessage("Slow Lantern", 1_250_000, 4);
        // The signing was added last but isn't at the top yet, as it still leads the list after
        // this archiving. The order is therefore not simply newest first.
        inbox.ArchiveMessage(inbox.GetAllMessages(false)[0].InboxID);
        inbox.MarkAsRead(inbox.GetAllMessages(false)[1].InboxID);
        InboxManager.OnInboxUpdated -= Count;

        // Three messages, one archived and one read make five updates. Archived mail no longer
        // counts as unread, which leaves one, but it is still listed when asked for.
        Assert.Equal((5, 1, 3), (changes, inbox.GetUnreadCount(), inbox.GetAllMessages(true).Count));
        Assert.Equal("You have successfully signed Slow Lantern to your label for $1,250,000. The 4-member act is now part of your roster and ready to start working on new material.",
            inbox.GetAllMessages(false)[0].Message);

        using var page = new InboxViewModel(null);
        Assert.Equal(2, page.InboxMessages.Count);
        page.SearchText = "Buzz";
        Assert.Single(page.InboxMessages);
    }
}
