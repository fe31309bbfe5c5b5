/*
 * Checks record deals from signing to their end: advances, buyouts, planned releases, offers and
 * what the player is told about them. `Sign` sets up a deal with one label, `Plan` orders a
 * release, `Weeks` runs the weekly checks and `AssertUnsigned` tests what remains once a deal is
 * over. The deal, the money and the news are static state of the open career, so tests set them
 * directly and read them back. Each test gets a new `TestCareer`.
 */
namespace KEL.Tests;

public sealed class ContractTests : IDisposable
{
    private readonly TestCareer career = new();

    /// <summary>
    /// The field above is set before this body runs, so the labels are added to a career that is
    /// already open.
    /// </summary>
    public ContractTests() => NewGameSetup.AddRecordLabels();

    public void Dispose() => career.Dispose();

    /// <summary>
    /// Comes from the catalogue. What the career changes, such as the relationship, is in the row
    /// that `LabelRows.InCareer` gives.
    /// </summary>
    private static RecordLabels Label => LabelRows.InCatalogue("Empire Records")!;

    /// <summary>
    /// Skips the negotiation and begins the deal as given, without paying its first advance: tests
    /// with an advance of 1,000 still find 100,000 afterwards. All labels get the same character
    /// here, so a test that needs another one has to set it after this call. The goal and the note
    /// are there for `AssertUnsigned` to find them gone.
    /// </summary>
    private static void Sign(PlayerContract deal)
    {
        deal.RecordLabel = Label.Label;
        ContractManager.Begin(Label, deal);
        ContractManager.BeginRelationship(Label.Recid, ContractManager.GoodStart);
        TestCareer.Save.Execute("UPDATE recordlabels SET Professionalism = 'Professional', Management = 'Hands Off'");
        TestCareer.Save.Execute("INSERT INTO AssignedGoals (GoalID, IsActive) VALUES (1, 1); INSERT INTO AssignedLabelNotes (Note) VALUES ('Hm.')");
    }

    /// <summary>
    /// Orders a release as the player would and returns its row as it was right then, so later
    /// changes don't show in it. Marketing goes to the USA alone and is paid at once: 45,000 leaves
    /// 55,000 of 100,000.
    /// </summary>
    private static Discs Plan(string type, string title, int song, int marketing = 0)
    {
        var order = new ReleaseOrder
        {
            Type = type, Title = title, Date = new DateTime(2024, 3, 1), SongIDs = [song], Platforms = ["Ruveveriv"],
            Regions = Regions.Codes.ToDictionary(code => code, code => new RegionOrder("Full Release", 0, code == "USA" ? marketing : 0))
        };
        return TestCareer.Save.QueryFirstRecord<Discs>("SELECT * FROM Discs WHERE DiscID = ?", PlayerActions.AddSong(order))!;
    }

    /// <summary>
    /// Runs the contract checks without playing any days. A test in which days matter has to move
    /// them itself.
    /// </summary>
    private static void Weeks(int count)
    {
        for (var i = 0; i < count; i++)
            ContractManager.WeeklyChecks();
    }

    [Theory]
    [InlineData("Fixed Term", 52, 65, "contractEnded")]
    [InlineData("Album Cycles", 79, 0, "Contract Terminated")]
    public void Time_ends_a_deal(string kind, int weeks, int relationship, string news)
    {
        Sign(new() { ContractLength = kind, FixedTerm = 52, FixedTermLeft = 52, CycleLength = 1, CycleTimeLeft = 52, AlbumCycles = 2, AlbumCyclesLeft = 2 });
        // Stops one week short, to show that the deal lasts until then and that the contract page
        // warns of being dropped in the next week.
        Weeks(weeks - 1);
        Assert.Equal(Label.Label, Attributes.recordLabel);
        var contract = new SceneObject("Contract").Add<ContractDetailsUI>();
        contract.SetScreen();
        Assert.Equal(kind == "Album Cycles", contract.Asks.EndsWith("In 1 week it will drop you."));
        Weeks(1);

        // The fixed term ends with its 52nd week. The cycle deal also has 52 weeks for its album,
        // but the label waits 27 more before it gives up in week 79.
        AssertUnsigned();
        Assert.Equal(relationship, LabelRows.InCareer(Label.Recid)!.Relationship);
        // A late album leaves 28 entries and 7 warnings along the way and uses up the whole
        // relationship. A term that runs out leaves none and ends at 65.
        Assert.Equal(kind == "Album Cycles" ? 28 : 0, TestCareer.Read<int>("SELECT COUNT(*) FROM RecentActions WHERE RecordLabelID = ?", Label.Recid));
        Assert.Equal(kind == "Album Cycles" ? 7 : 0, TurnNews.List.Count(IsWarning));
        // A fixed term has to end with exactly one card of that kind. The other case asks for
        // exactly one text that isn't a warning.
        Assert.Single(TurnNews.List, entry => !IsWarning(entry) && (news == "contractEnded" ? entry.Kind == TurnNews.Card : entry.Text != ""));

        static bool IsWarning(NewsEntry entry) => entry.Text.Contains("waiting for your album");
    }

    /// <summary>The first advance was paid at signing. What comes out after the deal's end is nobody's but the player's.</summary>
    [Theory]
    [InlineData("Album Cycles", 0, "Album Album Album", "1000 1000 0 over")]
    [InlineData("Album Cycles", 0, "EP Deluxe Album EP", "0 0 1000 0")]
    [InlineData("Option Periods", 0, "Album Album Album EP Deluxe", "1000 1000 0 0 0 over")]
    [InlineData("Option Periods", 0, "EP Deluxe Album Album Album", "0 0 1000 1000 0 over")]
    [InlineData("Option Periods", 1, "EP Deluxe Album Album Album Album", "0 0 1000 1000 1000 0 over")]
    [InlineData("Option Periods", 1, "Album Album Album Deluxe EP Album", "1000 1000 0 0 1000 0 over")]
    [InlineData("Fixed Term", 0, "EP Album Deluxe Album Album Album Album Album Album", "0 1000 0 1000 1000 1000 1000 0 0")]
    public void Each_album_that_a_deal_is_for_has_one_advance(string kind, int options, string records, string paid)
    {
        // The advance counts as earned back, or the label would stop at the first chance. With
        // three cycles, the first album brings the advance for the second and the second that for
        // the third, while the third brings nothing and ends the deal: "1000 1000 0 over". EPs and
        // deluxe albums bring no advance.
        Sign(new()
        {
            ContractLength = kind, FixedTermLeft = 52, AlbumCyclesLeft = 3, AlbumsLeft = 3, EPsLeft = 1, DeluxeAlbumsLeft = 1, LabelOptionsLeft = options,
            CycleLength = 1, CycleTimeLeft = 3, RecordAdvance = 1000, AdvancesRecouped = 1000
        });
        // With one option, "Album Album Album Deluxe EP Album" gives "1000 1000 0 0 1000 0 over".
        // The third album pays nothing because the EP and the deluxe album are still owed. The EP
        // completes the period, so the option starts and its advance is paid. The last album
        // fulfils the option and ends the deal.
        List<string> advances = [];
        foreach (var record in records.Split(' '))
        {
            var before = Attributes.money;
            // A deluxe album has the format of an album and differs in its flag alone, so both
            // fields have to be set.
            var disc = new Discs { DiscID = advances.Count + 1, DiscFormat = record == "Deluxe" ? "Album" : record, isDeluxe = record == "Deluxe" };
            ContractManager.OnReleaseAlbum(disc);
            // Written after the call, so that `OnReleaseAlbum` finds the earlier records in the
            // table but not this one. The contract is the career's first, hence the 1.
            TestCareer.Save.Execute("INSERT INTO Discs (DiscID, DiscFormat, isDeluxe, Player, Released, ContractID) VALUES (?, ?, ?, 1, 1, 1)",
                disc.DiscID, disc.DiscFormat, disc.isDeluxe);
            advances.Add($"{Attributes.money - before}");
            // Three weeks were left at the start. Any record restarts the cycle at 52 weeks, even
            // an EP that brings no advance; 0 is what a finished deal shows.
            Assert.True(kind != "Album Cycles" || ContractManager.playerContract.CycleTimeLeft is 52 or 0);
        }
        // An empty label name means that the deal has ended. The fixed term above pays five
        // advances for seven albums and still isn't over, since its weeks decide that.
        if (Attributes.recordLabel == "")
            advances.Add("over");
        Assert.Equal(paid, string.Join(" ", advances));
    }

    [Fact]
    public void A_label_whose_money_isnt_back_wants_no_further_album()
    {
        // One dollar of the advance is missing, 999 of 1,000. That is enough for the label to
        // leave its option unused, so the deal ends with this album and no money comes.
        Sign(new()
        {
            ContractLength = "Option Periods", Albums = 1, AlbumsLeft = 1, LabelOptions = 1,
            LabelOptionsLeft = 1, RecordAdvance = 1000, AdvancesRecouped = 999
        });
        ContractManager.OnReleaseAlbum(new Discs { DiscFormat = "Album" });
        AssertUnsigned();
        Assert.Equal(100_000, Attributes.money);
    }

    [Fact]
    public void What_the_advance_leaves_of_a_payment_arrives_and_the_manager_has_a_share_of_that_only()
    {
        Sign(new() { KType = "Standard Deal", RecordAdvance = 100 });
        void Earn() => Attributes.AddToMoney(300, Finances.Streaming, Recoupment.Standard);
        Earn();
        // Of the 300, 100 pay off the advance and 200 arrive.
        Assert.Equal((100_200, 0, 100), (Attributes.money, Attributes.recoupedAdvancesLeft, ContractManager.playerContract.AdvancesRecouped));

        Attributes.recoupedAdvancesLeft = 100;
        TestCareer.Save.Execute(
            "INSERT INTO Managers (FirstName, LastName, Level, Gender, CutPercentage, isHired) VALUES ('Lou', 'Marsh', 1, 'Female', 10, 1)");
        Earn();
        // The advance takes 100 again and the manager gets 10% of the other 200, so 180 arrive on
        // top of 100,200. A share of the whole 300 would have left 100,370.
        Assert.Equal(100_380, Attributes.money);
    }

    [Fact]
    public void A_deal_counts_only_what_was_made_under_it()
    {
        // Planned before signing, so it doesn't belong to the deal, although it comes out while
        // the deal runs.
        var early = Plan("Album", "Before", TestCareer.RecordedSong("Rain"));
        Sign(new()
        {
            ContractLength = "Album Cycles", AlbumCycles = 1, AlbumCyclesLeft = 1,
            CycleLength = 1, CycleTimeLeft = 52, RecordAdvance = 1000, ReleaseControl = true
        });
        // The deal has room for one album. The early one, still waiting to come out, must not take
        // that place.
        Assert.False(ContractManager.isReleaseBlocked("Album"));
        Releases.checkReleases(early, false, 1);
        Assert.Equal((100_000, 1), (Attributes.money, ContractManager.playerContract.AlbumCyclesLeft));

        Releases.checkReleases(Plan("Album", "After", TestCareer.RecordedSong("Sun")), false, 1);
        // The deal's last album brings no advance, because there is no further album to pay for.
        Assert.Equal(100_000, Attributes.money);
        AssertUnsigned();
    }

    /// <summary>A new version costs little or nothing: each album could come out once more, and be paid for.</summary>
    [Theory]
    [InlineData("UPDATE Songs SET OriginalSongRowid = ?1, FeaturedArtists = 1 WHERE SongID = ?2")]
    [InlineData("INSERT INTO SongRemixes (originalSongId, remixSongId) VALUES (?1, ?2)")]
    [InlineData("INSERT INTO SongRemasters (originalSongId, remasteredSongId, vocalsLevel, guitarLevel, bassLevel, drumsLevel, keysLevel, remasterYear) VALUES (?1, ?2, 1, 1, 1, 1, 1, 1)")]
    public void An_album_of_old_songs_is_no_new_one_for_the_label(string version)
    {
        var (song, copy) = (TestCareer.RecordedSong("Rain"), TestCareer.RecordedSong("Rain Again"));
        // `?1` is the original and `?2` its new version. The three statements link them as a new
        // recording, a remix or a remaster, and the label has to see through each of them.
        TestCareer.Save.Execute(version, song, copy);
        Sign(new()
        {
            ContractLength = "Album Cycles", AlbumCycles = 3, AlbumCyclesLeft = 3,
            CycleLength = 1, CycleTimeLeft = 9, RecordAdvance = 1000, ReleaseControl = true
        });
        var (album, again) = (Plan("Album", "Weather", song), Plan("Album", "Weather Again", copy));

        // Whichever comes first is the new one.
        Releases.checkReleases(again, false, 1);
        // The copy came out first, so it earns the 1,000 and uses up one of the three albums.
        Assert.Equal((101_000, 2), (Attributes.money, ContractManager.playerContract.AlbumCyclesLeft));
        Assert.Contains("won't count this as a new album", GoalsManager.WarningOfRecord([song], "Album"));
        // Set back to 9 so that a restart of the cycle can be seen below.
        ContractManager.playerContract.CycleTimeLeft = 9;
        Releases.checkReleases(album, false, 1);
        // The original now counts as old: no advance and no album less. The cycle still restarts
        // at 52 weeks, so the label doesn't hold the record to be late.
        Assert.Equal((101_000, 2, 52), (Attributes.money, ContractManager.playerContract.AlbumCyclesLeft, ContractManager.playerContract.CycleTimeLeft));

        Releases.checkReleases(Plan("Album", "Seasons", TestCareer.RecordedSong("Sun")), false, 1);
        Assert.Equal((102_000, 1), (Attributes.money, ContractManager.playerContract.AlbumCyclesLeft));
    }

    [Fact]
    public void An_option_is_for_one_more_album_also_when_others_came_early()
    {
        // The second album comes before the EP that is still owed, so it is one more than the
        // first period asks for.
        Sign(new() { ContractLength = "Option Periods", Albums = 1, AlbumsLeft = 1, EPs = 1, EPsLeft = 1, LabelOptions = 1, LabelOptionsLeft = 1 });
        foreach (var format in new[] { "Album", "Album", "EP" })
            ContractManager.OnReleaseAlbum(new Discs { DiscFormat = format });
        Assert.False(ContractManager.isReleaseBlocked("Album"));
        // The EP completes the period and the option adds an album. The surplus album must not be
        // set against it, or 0 would be left.
        Assert.Equal(1, ContractManager.playerContract.AlbumsLeft);
    }

    [Fact]
    public void Each_week_of_a_term_makes_its_buyout_as_much_cheaper_as_is_said()
    {
        Sign(new() { ContractLength = "Fixed Term", FixedTermLeft = 10, RecordAdvance = 150_000 });
        var label = ContractManager.getCurrentRecordLabelDetails();
        // The price has to be taken before the week goes by. The promised fall is worked out
        // afterwards, for the shorter term, and still has to match.
        var price = ContractManager.CalculateBuyoutCost(label);
        ContractManager.playerContract.FixedTermLeft--;
        Assert.Equal(price - ContractManager.WeeklyFallOfBuyout(label), ContractManager.CalculateBuyoutCost(label));
    }

    /// <summary>Whatever length is drawn, with a label that is new to the player and one that isn't.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(1, false)]
    [InlineData(2, true)]
    public void Leaving_costs_what_was_told_before_signing(int offerID, bool isKnown)
    {
        // For a known label the stored relationship of 48.5 can affect the price, for a new one it
        // is to be set by the signing.
        TestCareer.Save.Execute("UPDATE recordlabels SET hasRelationship = ?, Relationship = 48.5", isKnown);
        var offer = new Negotiation(Label, LabelRows.InCareer(Label.Recid)!, offerID);
        // The words come before signing and the price after it. Both sides get the same 301, so
        // they can differ only through the way in which they are worked out.
        var told = offer.CostInWords(301);
        ContractManager.Sign(Label, offer.ToContract(), offer.CalculateRelationship(301));
        var price = ContractManager.CalculateBuyoutCost(ContractManager.getCurrentRecordLabelDetails());
        // The offer decides the kind of deal, so the contract is asked which wording to expect.
        // With weeks left in a term the price is told per week, otherwise as a whole.
        Assert.Contains(ContractManager.playerContract.FixedTermLeft is > 0 and var weeks
            ? $"would cost about {UIMaster.Dollars(price / weeks)} for each week" : $"would cost {UIMaster.Dollars(price)}.", told);
    }

    [Fact]
    public void A_deal_is_bought_out_for_its_price_whole_or_not_at_all()
    {
        Sign(new()
        {
            ContractLength = "Option Periods", Albums = 1, AlbumsLeft = 1, LabelOptions = 2,
            LabelOptionsLeft = 2, RecordAdvance = 50_000, SigningBonus = 7600
        });
        TestCareer.Save.Execute("UPDATE recordlabels SET Relationship = 60");
        // The signing bonus is agreed but nothing of it has been paid, and it doesn't count yet.
        Assert.Equal(1_382_400, ContractManager.CalculateBuyoutCost(ContractManager.getCurrentRecordLabelDetails()));
        ContractManager.playerContract.BonusPaid = 7600;
        var price = ContractManager.CalculateBuyoutCost(ContractManager.getCurrentRecordLabelDetails());
        // The 7,600 now paid are added in full: 1,382,400 + 7,600. What counts is `BonusPaid`, not
        // the bonus in the contract.
        Assert.Equal(1_390_000, price);
        // The player has too little money. This is a plain refusal, not an exception.
        Assert.False(ContractManager.BuyOut(price));

        Attributes.money = 2_000_000;
        // With this table gone, the buyout fails after it has begun. Money, label and expenses
        // have to be as before, so a failure may not leave half of it done.
        TestCareer.Save.Execute("ALTER TABLE AssignedLabelNotes RENAME TO Gone");
        Assert.ThrowsAny<Exception>(() => ContractManager.BuyOut(price));
        Assert.Equal((2_000_000, Label.Label, 0), (Attributes.money, Attributes.recordLabel, Finances.miscExpenses));
        TestCareer.Save.Execute("ALTER TABLE Gone RENAME TO AssignedLabelNotes");

        Assert.True(ContractManager.BuyOut(price));
        // 2,000,000 - 1,390,000 = 610,000, and the price is booked as an expense.
        Assert.Equal((610_000, -price), (Attributes.money, Finances.miscExpenses));
        AssertUnsigned();
    }

    [Fact]
    public void Releases_that_wait_for_the_label_end_with_the_deal()
    {
        Sign(new() { ContractLength = "Option Periods", Albums = 2, AlbumsLeft = 2 });
        var (song, snow) = (TestCareer.RecordedSong("Rain"), TestCareer.RecordedSong("Snow"));
        // One of them the player has bought back from another label.
        TestCareer.Save.Execute("UPDATE Songs SET RecordCompanyId = 0; UPDATE Songs SET RecordCompanyId = 77, ownsMasters = 1 WHERE Song = 'Snow'");
        var single = Plan("Single", "Rain", song);
        var album = Plan("Album", "Weather", song);
        Plan("Single", "Snow", snow, marketing: 45_000);
        // Under a deal a release waits for the label's approval and carries the label's ID, which
        // is how it can be found when the deal ends.
        Assert.Equal((false, Label.Recid), (album.isApproved, album.RecordCompanyId));

        ContractManager.CancelPendingProcesses(album);
        // The song is on a planned single as well. Cancelling the album takes back the album's
        // mark alone and leaves the single's mark and its streams.
        Assert.Equal("1 0 1", TestCareer.Read<string>("SELECT Single || ' ' || Album || ' ' || (maxStreamsUSA > 0) FROM Songs WHERE Song = 'Rain'"));
        Assert.Equal(("Rain, Snow", 55_000), (string.Join(", ", ContractManager.PendingReleases()), Attributes.money));
        // Ends the deal with two singles still waiting, and their orders have to be undone along
        // with it.
        ContractManager.EndCurrentContract(isBuyout: true);

        AssertUnsigned();
        Assert.Equal(15, LabelRows.InCareer(Label.Recid)!.Relationship);
        Assert.Equal(0, TestCareer.Read<int>("SELECT COUNT(*) FROM Discs"));
        // Everything that the orders had set on the song is cleared, and its masters go to the
        // player.
        Assert.Equal("0 0 1 0", TestCareer.Read<string>(
            "SELECT Single || ' ' || maxStreamsUSA || ' ' || ownsMasters || ' ' || isPendingRelease FROM Songs WHERE Song = 'Rain'"));
        Assert.Equal(100_000, Attributes.money);
        Assert.Contains(TurnNews.List, line => line.Text == "\"Snow\" can't come out on Empire Records any more. Its songs are yours to release. You get back the $45,000 you paid for marketing.");
        // An approval left unread would later tell the player about a record that no longer
        // exists.
        Assert.Equal(0, TestCareer.Read<int>("SELECT COUNT(*) FROM releaseapprovals WHERE PlayerNotified = 0"));
        // The song is free again, and without a label nobody has to approve it.
        Assert.True(Plan("Single", "Rain", song).isApproved);
    }

    [Fact]
    public void A_refused_record_gives_its_marketing_and_its_songs_back()
    {
        Sign(new() { ContractLength = "Option Periods", Albums = 1, AlbumsLeft = 1 });
        // One point below what the label accepts, so the approval check refuses it.
        var single = Plan("Single", "Rain", TestCareer.RecordedSong("Rain", Label.MinQuality - 1), marketing: 45_000);
        Item.CheckReleaseApprovals();

        var page = new SceneObject("Approval").Add<ReleaseApprovalUI>();
        page.SetScreen(TestCareer.Read<string>("SELECT RecID FROM releaseapprovals"));
        Assert.EndsWith("You get back the $45,000 you paid for marketing.", page.decisionText.Text);
        // The limit itself is good enough: the smallest accepted quality gives an empty text, one
        // point less gives a complaint.
        Assert.Equal((true, true), (RecordDeal.Current().LeastQuality(single.Quality) != "", RecordDeal.Current().LeastQuality(Label.MinQuality) == ""));
        // Confirmed twice, as by a double click. The refund must come once: 100,000, not 145,000.
        page.OnConfirmButtonClicked();
        page.OnConfirmButtonClicked();
        Assert.Equal((100_000, null, "0 0"),
            (Attributes.money, Discs.Find(single.DiscID), TestCareer.Read<string>("SELECT Single || ' ' || isPendingRelease FROM Songs")));
    }

    [Fact]
    public void What_a_label_puts_off_itself_is_not_late()
    {
        Sign(new() { ContractLength = "Album Cycles", AlbumCyclesLeft = 2, CycleLength = 1, ReleaseControl = true });
        // Has to follow `Sign`, which would set the character back to 'Professional'.
        TestCareer.Save.Execute("UPDATE recordlabels SET Professionalism = 'Petty', Relationship = 30; UPDATE AssignedGoals SET Tag = 'GoldRecordUSA', TimeRemaining = 1");
        Catalogue.Execute("UPDATE recordlabels SET LabelLevel = 1");
        // Mirrors the goal's remaining time, which starts at 1 and gains three weeks with each
        // delay: after two of them it is 7.
        var goal = 1;
        for (var record = 1; record <= 9; record++)
        {
            // In the last week, or late already.
            ContractManager.playerContract.CycleTimeLeft = record % 2;
            var planned = Plan("EP", $"Weather {record}", TestCareer.RecordedSong($"Rain {record}"));
            /// <summary>
            /// A second record that depends on the planned one and has the same date. It has to
            /// move along with it.
            /// </summary>
            TestCareer.Save.Execute("INSERT INTO Discs (ParentDiscID, ReleaseDateUNIX) VALUES (?, ?)", planned.DiscID, planned.ReleaseDateUnix);
            /// <summary>
            /// An empty text from `checkReleases` means that the label has put the record off. A
            /// round accepts either outcome and checks what belongs to it.
            /// </summary>
            var isPutOff = Releases.checkReleases(planned, false, 1) == "";
            /// <summary>
            /// The dates are in seconds, so the difference is divided by the 86,400 of a day. A
            /// delay is 21 days.
            /// </summary>
            Assert.Equal(isPutOff ? 21 : 0, TestCareer.Read<int>("SELECT ReleaseDateUNIX - ? FROM Discs WHERE ParentDiscID = ?", planned.ReleaseDateUnix, planned.DiscID) / 86400);
            goal += isPutOff ? 3 : 0;
            /// <summary>
            /// After a delay four weeks are left, one more than the delay lasts, even if the record
            /// was late before. If it comes out, the cycle restarts at 52.
            /// </summary>
            Assert.Equal((isPutOff ? 4 : 52, goal), (ContractManager.playerContract.CycleTimeLeft, TestCareer.Read<int>("SELECT TimeRemaining FROM AssignedGoals")));
        }
        // Without a single delay in nine rounds, the checks for one would have proved nothing.
        Assert.True(goal > 1);
    }

    [Fact]
    public void An_offer_waits_for_whoever_is_away()
    {
        ContractManager.MakeOffer(Label.Recid);
        // The player is away for 56 days, of which 7 have passed. `Weeks` plays no days, so the
        // count is moved by hand below.
        GameManager.Career.activity = new() { DaysToIncrease = 56, LoopCount = 7 };
        Weeks(4);
        GameManager.Career.activity.LoopCount = 56;
        Weeks(1);
        // Five checks have gone by, but four of them fell into the time away, and the offer is
        // still there.
        Assert.True(ContractManager.HasOffers());
        Weeks(3);
        Assert.False(ContractManager.HasOffers());
        // Eight checks bring exactly one reminder, so the time away produces none.
        Assert.Equal("You have one more week to accept the offer of Empire Records.", Assert.Single(TurnNews.List).Text);
    }

    /// <summary>The time that the news gives is what the list of offers shows at home.</summary>
    [Theory]
    [InlineData(0, "")]
    [InlineData(3, " once you're home")]
    public void Whom_a_demo_wins_hears_how_long_the_offer_stands(int weeksAway, string from)
    {
        // A good relationship, full quality and the label's own genre make sure that the demo is
        // accepted.
        TestCareer.Save.Execute("""
            UPDATE recordlabels SET hasRelationship = 1, Relationship = 65, Management = 'Hands Off';
            INSERT INTO demo (DemoID, DemoTitle, NumberOfSongs, DemoQuality, Genre) VALUES (1, 'Tide', 1, 100, ?)
            """, LabelRows.GenreOf(Label.Label));
        TestCareer.Save.Execute("INSERT INTO demosubmissions (DemoID, LabelID, SubmissionStatus, DecisionTime) VALUES (1, ?, 'Pending', 1)", Label.Recid);
        // With `weeksAway` 0 this is 7 days of 7, so the player is home already. With 3 it is 7 of
        // 28, and three weeks are left.
        GameManager.Career.activity = new() { DaysToIncrease = 7 * (weeksAway + 1), LoopCount = 7 };
        DemoManager.CheckKOffers();
        // Runs one check more than there are weeks away, 4 for 3, and moves the days along, so
        // that it ends with the player back home.
        for (; weeksAway >= 0; weeksAway--, GameManager.Career.activity.LoopCount += 7)
            Weeks(1);

        // The text was written before these weeks passed. It has to agree with what the offer
        // still has now, so the time away may not use any of it up.
        var weeks = TestCareer.Read<int>("SELECT weeks + 1 FROM contractoffers");
        Assert.Contains($"offer stays open for {weeks} week(s){from}.".WithPlurals(), TurnNews.List[0].Text);
    }

    [Fact]
    public void What_stays_with_a_label_is_told_before_and_after()
    {
        Sign(new() { ContractLength = "Fixed Term", FixedTermLeft = 21 });
        Attributes.recoupedAdvancesLeft = 2_400;
        var song = TestCareer.RecordedSong("Rain");
        TestCareer.RecordedSong("Snow");
        // `?1` takes the label's ID a second time. "Draft" belongs to the label but was not
        // recorded, so the warnings below speak of 2 songs and not of 3.
        TestCareer.Save.Execute("UPDATE Songs SET ownsMasters = 0, RecordCompanyId = ?; INSERT INTO Songs (Song, Band, Player, RecordCompanyId, ownsMasters) VALUES ('Draft', ?, 1, ?1, 0)",
            Label.Recid, TestCareer.Band);
        // Leaves 7 of the 21 weeks. The argument of `WarnOfTerm` is the number of weeks from which
        // it warns: 7 is above 6, so that text is empty, but within 8.
        Weeks(14);
        Assert.Equal(["", "Your deal with Empire Records ends in 7 weeks. The label keeps whatever you've recorded but not released by then: 2 songs so far."],
            [ContractManager.WarnOfTerm(6), ContractManager.WarnOfTerm(8)]);
        Assert.StartsWith("Your deal with Empire Records ends in 7 weeks.", AdviceOnGuests());
        TestCareer.Save.Execute("UPDATE Songs SET ownsMasters = 1 WHERE SongID = ?", song);
        // The warning depends on who owns the chosen song: a guest on a song that the player owns
        // is no loss when the deal ends.
        Assert.DoesNotContain("Your deal", AdviceOnGuests());
        TestCareer.Save.Execute("UPDATE Songs SET ownsMasters = 0 WHERE SongID = ?", song);
        Weeks(7);
        // The term speaks up at 20 and at 8 weeks and not in between. At the end come the songs
        // that are lost and the advance that is forgiven.
        Assert.Equal(
        [
            "Your deal with Empire Records ends in 20 weeks. You can't plan an album in the last 15. The label keeps whatever you've recorded but not released by then: 2 songs so far.",
            "Your deal with Empire Records ends in 8 weeks. The label keeps whatever you've recorded but not released by then: 2 songs so far.",
            "Empire Records keeps 2 songs of yours that never came out. To buy songs back, open Record Labels.",
            "Your deal with Empire Records is over. You no longer owe the $2,400 left of its advance."
        ], TurnNews.List.Select(news => news.Text).Where(text => text.Contains("Empire Records")));

        Sign(new() { ContractLength = "Album Cycles", AlbumCyclesLeft = 1, CycleLength = 1, CycleTimeLeft = 52 });
        // This deal is for one album, so a single can't end it.
        Assert.DoesNotContain("may end", RecordDeal.Current().Announce("Single", "May 3").Message);
        Plan("Album", "Weather", song);
        Assert.EndsWith("Your deal with Empire Records may end with a record you've planned. The label keeps whatever you've recorded but not released by then: 1 song so far.",
            RecordDeal.Current().Announce("Album", "May 3").Message);
        // The planned album fills the deal's last place, although it isn't out yet.
        Assert.True(ContractManager.isReleaseBlocked("Album"));
        // If the album comes out, "Rain" is released with it and just "Snow" is lost. A buyout
        // cancels the album, so both songs stay with the label.
        Assert.Equal((1, 2), (ContractManager.SongsAtStake, ContractManager.SongsLostByBuyout));
        // Refused, it goes as soon as the player has read of it.
        TestCareer.Save.Execute("UPDATE releaseapprovals SET PlayerNotified = 1");
        Assert.Equal(2, ContractManager.SongsLostByBuyout);

        string AdviceOnGuests()
        {
            // The popup takes its song from this static field, so it has to be set before the
            // popup is made.
            UIMaster.FeatureSongSelected = song;
            return new SceneObject("Guests").Add<CollabPopup>().Advice;
        }
    }

    /// <summary>
    /// The deal goes on if an option is left, the relationship is good and the advance is paid
    /// back. The first row has all three, and each of the others lacks one.
    /// </summary>
    [Theory]
    [InlineData(1, 60, 5_000, false)]
    [InlineData(1, 10, 5_000, true)]
    [InlineData(1, 60, 0, true)]
    [InlineData(0, 60, 5_000, true)]
    public void Recording_is_advised_against_only_where_the_planned_album_may_be_the_last(int options, int relationship, int paidBack, bool mayEnd)
    {
        Sign(new()
        {
            ContractLength = "Option Periods", Albums = 1, AlbumsLeft = 1, LabelOptions = options, LabelOptionsLeft = options,
            RecordAdvance = 5_000, AdvancesRecouped = paidBack
        });
        // Comes after `Sign`, which starts the relationship at a value of its own.
        TestCareer.Save.Execute("UPDATE recordlabels SET Relationship = ?", relationship);
        Attributes.recoupedAdvancesLeft = 5_000 - paidBack;
        // As long as no album is planned, there is nothing to warn of, whatever the chances of an
        // option are.
        Assert.Equal("", ContractManager.WarnOfRecording());
        Plan("Album", "Weather", TestCareer.RecordedSong("Rain"));
        Assert.Equal(mayEnd, ContractManager.WarnOfRecording() != "");
        var contract = new SceneObject("Contract").Add<ContractDetailsUI>();
        contract.SetScreen();
        Assert.Equal(mayEnd, contract.Asks.EndsWith("Your deal may end with a record you've planned."));
    }

    /// <summary>
    /// The contract's row stays in the save as inactive, while goals and notes are deleted. The
    /// query reads the first row it gets, so this suits tests whose career has had one deal.
    /// </summary>
    private static void AssertUnsigned()
    {
        Assert.Equal(("", 0, "", 0, 0f),
            (Attributes.recordLabel, Attributes.recordLabelID, Attributes.kType, Attributes.recoupedAdvancesLeft, Attributes.labelReputation));
        Assert.Equal("", ContractManager.playerContract.RecordLabel);
        Assert.Equal("0 Empire Records", TestCareer.Read<string>("SELECT Active || ' ' || RecordLabel FROM Contracts"));
        Assert.Equal(0, TestCareer.Read<int>("SELECT (SELECT COUNT(*) FROM AssignedGoals) + (SELECT COUNT(*) FROM AssignedLabelNotes)"));
    }

    [Fact]
    public void A_label_judges_by_fame_records_and_its_own_acts_until_it_knows_the_player()
    {
        // Built by hand instead of taken from the catalogue, so that its size, its demands and its
        // style can be changed between the checks.
        var label = new RecordLabels { Recid = Label.Recid, Label = Label.Label, Size = "National", Location = "USA", AnyStyle = true };
        TestCareer.Save.Execute("UPDATE recordlabels SET Artistic = 'Commercial', Management = 'Controlling'");
        float Interest() => InterestManager.CalculateTotalInterest(label, InterestManager.Player);
        // Gives the player the same popularity in every region that `Market.Each` lists, so the
        // label's location makes no difference.
        void Know(int popularity) => TestCareer.Save.Execute($"UPDATE bandmembers SET {Market.Each(r => $"{r}Pop = {popularity}")}");

        // Size decides how fame counts. A national label goes from 7 at 39 to 70 at 100, while a
        // regional one falls from 26.6875 at 45 to 10.5 at 100, because the player has outgrown
        // it.
        foreach (var (size, popularity, expected) in new[]
            { ("National", 100, 70), ("National", 39, 7), ("Regional", 45, 26.6875), ("Regional", 100, 10.5), ("Global", 100, 70), ("Global", 44, 3.5) })
        {
            Know(popularity);
            label.Size = size;
            Assert.Equal(expected, Interest(), 0.01);
        }

        // From the fame that it asks for a label is interested, and no earlier. Who has outgrown a small one doesn't win it by more.
        (label.Size, label.MinInterest) = ("National", 15);
        Assert.Equal((48, false, true), (NeededAt(2), WouldSignAt(47), WouldSignAt(48)));
        (label.Size, label.MinInterest) = ("Regional", 12);
        // At 100 the interest is 10.5, short of the 12 asked for, but more fame wouldn't help. The
        // answer is then 0 and not some higher popularity.
        Assert.Equal((27, false, true, 0), (NeededAt(2), WouldSignAt(26), WouldSignAt(27), NeededAt(100)));
        label.Size = "Global";
        Assert.Equal(0, NeededAt(44));

        TestCareer.Save.Execute("INSERT INTO Certs (Cert) VALUES ('Gold'), ('Platinum'), ('Platinum x2')");
        // Popularity is still 44 and the size global, which gives the 3.5. The three certificates
        // add 5 together.
        Assert.Equal(3.5 + 5, Interest(), 0.01);
        // Makes a band one of the label's own acts. As a guest on a recorded song it adds another
        // 7.5.
        TestCareer.Save.Execute("UPDATE bands SET company = ? WHERE rowid = (SELECT MIN(rowid) FROM bands)", Label.Label);
        TestCareer.RecordedSong("Rain", 85);
        TestCareer.Save.Execute("UPDATE Songs SET Feature2 = (SELECT name FROM bands WHERE company = ? LIMIT 1)", Label.Label);
        Assert.Equal(3.5 + 5 + 7.5, Interest(), 0.01);

        (label.AnyStyle, Attributes.genre) = (false, "Yodel");
        // A label that doesn't take any style drops to 0 for a foreign genre, in spite of the fame
        // and the records above.
        Assert.Equal(0, Interest());
        ContractManager.BeginRelationship(label.Recid, 35);
        // Once there is a relationship, it is the interest by itself. Even the wrong genre no
        // longer matters.
        Assert.Equal(35, Interest());

        int NeededAt(int popularity)
        {
            Know(popularity);
            return InterestManager.FameNeeded(label, LabelRows.InCareer(label.Recid)!, Interest());
        }

        bool WouldSignAt(int popularity)
        {
            Know(popularity);
            return Interest() >= label.MinInterest;
        }
    }

    /// <summary>Nobody pays for a demo that no label at home would sign them for, however good it is.</summary>
    [Theory]
    [InlineData(30, "Labels at home want 31% popularity")]
    [InlineData(31, "A quality of 14 can get you a record deal")]
    public void Before_a_demo_it_is_said_what_labels_at_home_want(int popularity, string said)
    {
        (Attributes.location, Attributes.genre) = ("USA", "Pop");
        TestCareer.Save.Execute("UPDATE recordlabels SET Artistic = 'Commercial', Management = 'Hands Off'");
        // Fame elsewhere is set to 40, above the 31 asked for at home. With 30 at home the demo is
        // still advised against, so only the home region can have counted.
        TestCareer.Save.Execute($"UPDATE bandmembers SET {Market.Each(region => $"{region}Pop = {(region == "USA" ? popularity : 40)}")}");
        Assert.Equal(said, DemoManager.WhatLabelsWant());
    }

    /// <summary>The interest is told as a whole number, and counts as it is.</summary>
    [Theory]
    [InlineData(50, "May sign you")]
    [InlineData(49.6, "Almost enough interest to sign you")]
    [InlineData(49.4, "Needs 50% interest to sign you")]
    [InlineData(50, "May sign you", true)]
    [InlineData(49.6, "Won't sign you again", true)]
    public void The_directory_says_whether_a_demo_would_be_heard(float interest, string chance, bool isFormer = false)
    {
        var label = new RecordLabelsItemModel(new RecordLabels { AnyStyle = true, MinInterest = 50 }, new RecordLabels { hasRelationship = isFormer },
            interest, isSigned: false, hasActiveOffer: false, OwnsPlayersMasters: false);
        // 49.6 is shown as 50 but doesn't reach it, so "Needs 50%" would contradict the number
        // beside it and "Almost enough" stands there instead. At 49.4 the rounded 49 makes the
        // plain wording fit.
        Assert.Equal((chance, interest >= 50), (label.Status + label.Obstacle, label.IsListening));
    }

    [Fact]
    public void A_deal_that_ends_leaves_older_ones_as_they_were()
    {
        // Inserted first, so that it has the lower ID and is the row read at the end. Ending the
        // new deal must leave its 4 albums and the 3 still owed alone.
        TestCareer.Save.Execute("INSERT INTO Contracts (RecordLabel, Albums, AlbumsLeft, Active) VALUES ('Somebody Else', 4, 3, 0)");
        Sign(new() { ContractLength = "Albums", Albums = 2, AlbumsLeft = 1 });
        ContractManager.EndCurrentContract(isTerminated: true);
        Assert.Equal("Somebody Else 4 3",
            TestCareer.Read<string>("SELECT RecordLabel || ' ' || Albums || ' ' || AlbumsLeft FROM Contracts ORDER BY ContractID"));
    }
}
