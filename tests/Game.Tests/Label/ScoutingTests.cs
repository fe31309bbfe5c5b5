/*
 * Follows an act from the scouting pool to the end of its contract. Scouts fill ScoutedBands and
 * ScoutedArtists, SignScoutedArtist turns such an act into rows of bands and artists and takes its
 * cost from the label, weekly maintenance pays and charges the label, and
 * LabelMode.ContractManager renews or ends the contract. The tests drive either these managers or
 * the view models in front of them, and check the outcome in the save. Act puts a known duo on
 * offer, so that sums and names can be foretold; the label starts with 100,000 and three places.
 */
namespace KEL.Tests;

/// <summary>Acts are found, signed, paid and let go.</summary>
public sealed class ScoutingTests : IDisposable
{
    private readonly TestCareer career = new();
    private static PlayerLabelManager Manager => PlayerLabelManager.Instance;

    public ScoutingTests()
    {
        PopupTemplateAttribute.RegisterAll();
        Manager.Found("Night Heron Records", ["Pop", "Indie"], "Japan", "vinyl");
    }

    public void Dispose()
    {
        Manager.ResetLabelData();
        career.Dispose();
    }

    private static long Finances => TestCareer.Read<long>("SELECT Finances FROM recordlabels WHERE isPlayerOwned = 1");

    /// <summary>
    /// The refresh command only asks a question. The search goes ahead once Yes is pressed, and the
    /// tick gives the game loop time to act on it, so results mustn't be read before this returns.
    /// </summary>
    private static void Search(ScoutingViewModel scouting)
    {
        scouting.RefreshCommand.Execute(null);
        TestGame.Press(Scene.First<QuestionPopup>()!.Yes);
        Loop.Tick(0.1);
    }

    [Fact]
    public void The_first_look_finds_acts_in_the_labels_genres_and_home()
    {
        // Nothing was generated before this call, yet the pool has five acts. They come from the
        // label's headquarters and genres, and a new label is offered tiers C and D alone.
        var acts = Manager.GetAvailableScoutedArtists();
        Assert.Equal(5, acts.Count);
        Assert.All(acts, act => Assert.True(act is { Region: "Japan", Genre: "Pop" or "Indie", TierLetter: "C" or "D" },
            $"{act.BandName}, {act.Region}, {act.Genre}, {act.TierLetter}"));
        Assert.Equal(acts.OrderByDescending(act => act.PotentialRating).Select(act => act.BandName), acts.Select(act => act.BandName));
        // The cost is divided by the number of members because it grows with the size of the act;
        // a price range holds for one person.
        Assert.All(acts, act => Assert.InRange(act.SigningCost / act.MemberCount,
            act.TierLetter == "C" ? 14_000 : 1_400, act.TierLetter == "C" ? 105_000 : 35_000));
        Assert.Equal(acts.Sum(act => act.MemberCount), TestCareer.Read<int>("SELECT COUNT(*) FROM ScoutedArtists"));
    }

    [Fact]
    public void No_new_act_or_member_bears_a_known_name()
    {
        // A large batch makes a clash of names likely if the check against known names should stop
        // working, and the Global size lets all five tiers turn up.
        ScoutingPoolManager.GenerateWeeklyScouts(LabelSize.Global, "USA", 150);
        Assert.Equal(0, TestCareer.Read<int>("""
            SELECT COUNT(*) FROM ScoutedBands WHERE BandName COLLATE NOCASE IN (SELECT name FROM bands UNION SELECT BandName FROM PlannedNpcArtists UNION SELECT artist FROM points)
            """));
        Assert.Equal(150, TestCareer.Read<int>("SELECT COUNT(DISTINCT BandName COLLATE NOCASE) FROM ScoutedBands"));
        Assert.Equal(0, TestCareer.Read<int>("SELECT COUNT(*) FROM ScoutedArtists WHERE FirstName || ' ' || LastName IN (SELECT name FROM artists)"));
        Assert.Equal(5, TestCareer.Read<int>("SELECT COUNT(DISTINCT TierLetter) FROM ScoutedBands"));
    }

    [Fact]
    public void Old_acts_leave_the_pool()
    {
        // A count of 0 adds no acts, so the later calls show ageing alone. After 9 weeks eight
        // acts are still on offer; after 25 the rows are deleted, those of the members included.
        ScoutingPoolManager.GenerateWeeklyScouts(LabelSize.Regional, "USA", 10);
        GameManager.weekTotal += 9;
        ScoutingPoolManager.GenerateWeeklyScouts(LabelSize.Regional, "USA", 0);
        Assert.Equal(8, TestCareer.Read<int>("SELECT COUNT(*) FROM ScoutedBands WHERE IsAvailable = 1"));
        GameManager.weekTotal += 16;
        ScoutingPoolManager.GenerateWeeklyScouts(LabelSize.Regional, "USA", 0);
        Assert.Equal((0, 0), (TestCareer.Read<int>("SELECT COUNT(*) FROM ScoutedBands"), TestCareer.Read<int>("SELECT COUNT(*) FROM ScoutedArtists")));
    }

    [Fact]
    public void A_signed_act_is_in_the_world_and_paid_for()
    {
        var act = Act("Glass Orchard", "D", 12_000);
        var signed = new List<string>();
        void Note(ScoutedBands band) => signed.Add(band.BandName);
        PlayerLabelManager.OnScoutedArtistSigned += Note;
        var (isSigned, artistId, bandId) = Manager.SignScoutedArtist(act);
        // The act is no longer on offer, so this must fail without raising the event or taking the
        // 12,000 a second time.
        var again = Manager.SignScoutedArtist(act);
        PlayerLabelManager.OnScoutedArtistSigned -= Note;

        Assert.True(isSigned);
        Assert.False(again.Success);
        Assert.Equal(["Glass Orchard"], signed);
        var band = TestCareer.Save.QueryFirstRecord<Bands>("SELECT * FROM bands WHERE BandId = ?", bandId)!;
        // One woman and one man make the gender Mixed. The act's region is Local, and that is
        // stored as Latin America even though the label sits in Japan.
        Assert.Equal(("Glass Orchard", "Night Heron Records", 2, "Mixed", "Latin America"),
            (band.name, band.company, band.members, band.gender, band.whereLocation));
        // The members' own talent ranges are 0 to 0 here, so the band's talent is not read from
        // them.
        Assert.InRange(band.talent, 42, 59);
        Assert.Equal(["Ida Marsh", "Tom Reed"], TestCareer.Save.Query<string>("SELECT name FROM artists WHERE bandId = ? ORDER BY recId", bandId));
        // The returned artist id belongs to the member who was added last.
        Assert.Equal("Tom Reed", TestCareer.Read<string>("SELECT name FROM artists WHERE recId = ?", artistId));
        Assert.Equal((88_000, 150), (Finances, Manager.GetCurrentXPFromDatabase()));
        Assert.Equal(2, TestCareer.Read<int>("SELECT COUNT(*) FROM SignedArtistHistory"));
    }

    [Fact]
    public void A_second_press_signs_nobody_else()
    {
        // Level 10 with a reputation of 80 makes the label Global, which opens tier S. Both acts
        // are cheap and there are places for both, so neither money nor room is what stops a
        // second signing.
        TestCareer.Save.Execute("DELETE FROM ScoutedBands; UPDATE recordlabels SET LabelLevel = 10, LabelReputation = 80 WHERE isPlayerOwned = 1");
        Act("Glass Orchard", "S", 1_000);
        Act("Slow Lantern", "S", 1_000);
        using var scouting = new ScoutingViewModel(null);
        Assert.Equal("Sign contract", scouting.Negotiation!.OfferText);
        scouting.Negotiation.OfferContractCommand.Execute(null);
        // The first press may have closed the negotiation or moved on to the other act, hence the
        // null check. In either case a double click must not sign the act that comes next.
        scouting.Negotiation?.OfferContractCommand.Execute(null);
        Assert.Single(Manager.GetSignedArtists());

        scouting.AvailableArtists.Single().SelectCommand.Execute(null);
        Assert.NotNull(scouting.Negotiation);
    }

    [Fact]
    public void Terms_stay_while_the_player_looks_at_another_act()
    {
        using var scouting = new ScoutingViewModel(null);
        var (first, second) = (scouting.AvailableArtists[0], scouting.AvailableArtists[1]);
        // Terms are kept for each act: 0.5 must not leak into the second act's talks, and must be
        // there again on return to the first.
        scouting.Negotiation!.RoyaltyRate = 0.5f;
        second.SelectCommand.Execute(null);
        Assert.NotEqual(0.5f, scouting.Negotiation.RoyaltyRate);
        first.SelectCommand.Execute(null);
        Assert.Equal((first, 0.5f), (scouting.Negotiation.Artist, scouting.Negotiation.RoyaltyRate));
    }

    [Fact]
    public void Only_the_first_search_of_a_week_teaches_the_label()
    {
        using var scouting = new ScoutingViewModel(null);
        int Learn()
        {
            Search(scouting);
            return Manager.GetCurrentXPFromDatabase();
        }
        // The first search brings 50 points and the second of the same week none. Both cost money
        // all the same: after the third search, a week later, 3 × 10,000 are gone and the points
        // stand at 100.
        Assert.Equal([50, 50], new[] { Learn(), Learn() });
        GameManager.weekTotal++;
        Assert.Equal((100, 70_000), (Learn(), Finances));
    }

    [Fact]
    public void Whoever_paid_scouts_find_is_seen_whatever_was_searched_for_before()
    {
        using var scouting = new ScoutingViewModel(null);
        // The last genre filter and a text that matches nobody would hide the new finds, so a paid
        // search has to reset both. It adds three acts and lists them first.
        scouting.GenreFilters[^1].SelectCommand!.Execute(null);
        scouting.SearchText = "Nobody is called that";
        var known = Manager.GetAvailableScoutedArtists().Select(act => act.BandName).ToHashSet();
        Search(scouting);
        Assert.Equal(known.Count + 3, scouting.AvailableArtists.Count);
        Assert.All(scouting.AvailableArtists.Take(3), act => Assert.DoesNotContain(act.Name, known));
        Assert.Equal(("", "All"), (scouting.SearchText, scouting.GenreFilters.Single(filter => filter.IsSelected).Name));
    }

    /// <summary>
    /// Each row breaks one limit: the tier, then the money by a single dollar over 100,000, then
    /// the last of the three places.
    /// </summary>
    [Theory]
    [InlineData("B", 1_000, 0, "Your label is too small for them.")]
    [InlineData("D", 100_001, 0, "You need $1 more to sign them.")]
    [InlineData("D", 1_000, 3, "All places on your label are taken.")]
    public void A_label_signs_nobody_beyond_its_tiers_money_and_places(string tier, int cost, int signed, string why)
    {
        for (var i = 0; i < signed; i++)
            TestCareer.Save.Execute("INSERT INTO bands (name, company) VALUES (?, 'Night Heron Records')", $"Act {i}");
        var act = Act("Glass Orchard", tier, cost);
        var found = TestCareer.Save.QueryFirstRecord<ScoutedBands>("SELECT * FROM ScoutedBands WHERE ScoutedBandID = ?", act)!;
        Assert.Equal(why, new ContractNegotiationDialogViewModel(null, new ScoutableArtistViewModel(found, _ => { }), () => { }).Obstacle);
        // The manager has to refuse by itself, whatever the dialog shows, and must leave money and
        // roster as they were.
        Assert.False(Manager.SignScoutedArtist(act).Success);
        Assert.Equal((100_000, signed), (Finances, TestCareer.Read<int>("SELECT COUNT(*) FROM bands WHERE company = 'Night Heron Records'")));
    }

    [Fact]
    public void A_signing_that_fails_on_its_way_leaves_nothing_behind()
    {
        var act = Act("Glass Orchard", "D", 12_000);
        // The signing succeeds inside the outer DoWhole, and only then does the action throw. The
        // inner success must not be final: money, experience and the band's row all go back, and
        // so does the offer, as the signing further down shows.
        Assert.False(Manager.DoWhole("A test", () =>
        {
            Assert.True(Manager.SignScoutedArtist(act).Success);
            throw new InvalidOperationException("The contract was lost.");
        }));
        Assert.Equal((100_000, 0, 0),
            (Finances, Manager.GetCurrentXPFromDatabase(), TestCareer.Read<int>("SELECT COUNT(*) FROM bands WHERE name = 'Glass Orchard'")));
        Assert.True(Manager.SignScoutedArtist(act).Success);
        career.Faults.Clear();
    }

    [Fact]
    public void A_week_pays_royalties_takes_its_costs_and_ends_contracts()
    {
        // A cost of 0 keeps the account at 100,000, so what changes below comes from the week
        // alone.
        var bandId = Manager.SignScoutedArtist(Act("Glass Orchard", "D", 0)).BandId;
        // The active contract ends on the current game date, so the same run pays the act and lets
        // it go. One song lies on both discs to show that its streams aren't counted twice. The
        // terminated contract has the higher id, and so is the latest one once the other has
        // expired.
        TestCareer.Save.Execute("""
            INSERT INTO PlayerNPCContracts (BandID, LabelID, RoyaltyRate, Status, EndDate) VALUES (?1, 1000000, 0.25, 'Active', ?2);
            INSERT INTO Discs (DiscID, Title, Artist, Released, DiscFormat, SalesLWUSA) VALUES (7, 'First Light', 'Glass Orchard', 1, 'Single', 1000), (8, 'Second Light', 'Glass Orchard', 1, 'Album', 100);
            INSERT INTO Songs (SongID, Song, Band, Released, StreamsLWUSA, StreamsLWUK) VALUES (9, 'First Light', 'Glass Orchard', 1, 100000, 50000);
            INSERT INTO PlayerNPCContracts (BandID, LabelID, Status, TotalAdvancesPaid) VALUES (?1, 1000000, 'Terminated', 9000);
            INSERT INTO ProposedSongs (BandID, Title, OfficialSongID) VALUES (?1, 'First Light', 9), (?1, 'Unheard', NULL), (?1, 'Unsung', NULL);
            INSERT INTO songsdiscsNPCs (DiscID, SongID, isPlayerLabel) VALUES (7, 9, 1), (8, 9, 1);
            INSERT INTO PlayerLabelReleases (DiscId, BandId, LabelId, Status, ReleaseDate) VALUES (7, ?1, 1000000, 'Released', ?2), (8, ?1, 1000000, 'Released', ?2)
            """, bandId, TurnManager.GetCurrentGameDate());
        GameManager.weekTotal = 4;
        // The maintenance is an iterator and does its work only while it is stepped through;
        // stopping early would leave out the remaining steps.
        for (var week = Manager.ProcessWeeklyMaintenance(); week.MoveNext();)
        {
        }

        // The income is 1,350 for 150,000 streams plus 45 percent of 1,100 for copies, which is
        // 495: together 1,845.
        Assert.Equal("Last week Night Heron Records earned $1,845 and spent $3,600. Its acts' most streamed song was \"First Light\" by Glass Orchard.",
            TurnNews.List.Single(news => news.Icon == "building").Text);

        // A song's streams pay once, on whatever records it is; copies pay by their price. Level 0 with one act costs 2,000 + 500 + 800 + 300.
        Assert.Equal(100_000 + 1_350 + (600 + 500) * 45 / 100 - 3_600, Finances);
        Assert.Equal(5, TestCareer.Read<int>("SELECT COUNT(*) FROM ScoutedBands WHERE WeekScouted = 4"));
        // The act's contract has ended by now: its latest one gave it a fifth. Streams belong to the first record with the song.
        Assert.Equal([(7, 1_728), (8, 240)], RecordIncome.OfWeek(1_000_000).Select(record => (record.DiscId, (int)record.Sum)));
        // The sums above can be traced from the week's income. Disc 7 brought 1,350 + 270 = 1,620
        // with a quarter going to the act; 1,620 / 0.75 × 0.8 is 1,728. Disc 8 brought 225, which
        // becomes 240 in the same way. The advances of 9,000 spread over three proposed songs,
        // 3,000 for each, and the only one on a record counts for disc 7 alone.
        Assert.Equal((3_000, 0), (RecordIncome.AdvanceOf(7), RecordIncome.AdvanceOf(8)));
        Assert.Equal("Unsigned", TestCareer.Read<string>("SELECT company FROM bands WHERE BandId = ?", bandId));
        Assert.Equal("Expired", TestCareer.Read<string>("SELECT Status FROM PlayerNPCContracts ORDER BY ContractID"));
        Assert.Contains(Manager.GetPlayerLabelReleases(playerArtistOnly: false), release => release is { Title: "First Light", BandName: "Glass Orchard" });
    }

    [Fact]
    public void The_own_band_signs_only_without_another_deal_and_ends_all_offers()
    {
        // An open offer and a pending demo are set up so that the self-signing has something to
        // end. A deal that is still active blocks it.
        TestCareer.Save.Execute("INSERT INTO contractoffers (companyid, weeks, isActive) VALUES (1, 4, 1); INSERT INTO demosubmissions (LabelID, SubmissionStatus) VALUES (1, 'Pending')");
        TestCareer.Save.Execute("INSERT INTO Contracts (RecordLabel, Active) VALUES ('Another', 1)");
        Assert.False(Manager.CreatePlayerAutoContract());
        TestCareer.Save.Execute("UPDATE Contracts SET Active = 0");

        Assert.True(Manager.CreatePlayerAutoContract());
        Assert.True(Manager.IsPlayerBandSelfSigned());
        // A royalty of 1 means that the band keeps everything on its own label.
        Assert.Equal(("Night Heron Records", 1_000_000, 1f), (Attributes.recordLabel, Attributes.recordLabelID, Attributes.royalties));
        Assert.Equal(0, TestCareer.Read<int>(
            "SELECT (SELECT COUNT(*) FROM contractoffers WHERE isActive) + (SELECT COUNT(*) FROM demosubmissions WHERE SubmissionStatus = 'Pending')"));
        Assert.True(RecordDeal.Current() is { IsOwnLabel: true, OwnsMasters: true, IsApproved: true });

        Assert.True(Manager.TerminatePlayerAutoContract());
        Assert.False(Manager.IsPlayerBandSelfSigned());
        Assert.Equal(("", true), (Attributes.recordLabel, AchievementManager.playerStats.hasSignedRecordDealBefore));
    }

    /// <summary>
    /// With two of three albums still owed the fee is 72,500, and a 360 Deal makes it a quarter
    /// dearer: 72,500 × 1.25 = 90,625. Close to the end it rises to 115,000. An act that has
    /// delivered everything costs only a tenth of its advance, 5,000.
    /// </summary>
    [Theory]
    [InlineData(360, 50_000, 0.3f, 3, 1, "Standard Deal", 72_500)]
    [InlineData(360, 50_000, 0.3f, 3, 1, "360 Deal", 90_625)]
    [InlineData(50, 50_000, 0.3f, 3, 1, "Standard Deal", 115_000)]
    [InlineData(360, 50_000, 0.3f, 2, 2, "Standard Deal", 5_000)]
    public void Ending_a_contract_early_costs_what_the_act_still_owes(int daysLeft,
        int advance, float royalty, int albums, int delivered, string type, int fee) =>
        Assert.Equal(fee, LabelMode.ContractManager.CalculateTerminationFee(Contract(daysLeft, advance, royalty, albums, delivered, type)));

    [Fact]
    public void The_day_that_is_told_is_the_one_on_which_ending_a_contract_costs_all_again()
    {
        // The two contracts differ by one day. With 71 days left the full fee applies from today,
        // so with 72 left it must still be lower.
        var (before, then) = (Contract(72, 50_000, 0.3f, 3, 1, "Standard Deal"), Contract(71, 50_000, 0.3f, 3, 1, "Standard Deal"));
        Assert.Equal(GameCalendar.Today, LabelMode.ContractManager.FullFeeFrom(then));
        Assert.True(LabelMode.ContractManager.CalculateTerminationFee(before) < LabelMode.ContractManager.CalculateTerminationFee(then));
    }

    /// <summary>
    /// The royalty goes up by five points in both rows. An act that delivered both albums gets 1.65
    /// times its old advance, while 5,000 with nothing delivered becomes 10,000.
    /// </summary>
    [Theory]
    [InlineData(20, 100_000, 0.2f, 2, 2, 165_000, 0.25f, 2)]
    [InlineData(60, 5_000, 0.05f, 1, 0, 10_000, 0.1f, 2)]
    public void A_renewal_follows_what_the_act_has_delivered(int daysLeft, int advance,
        float royalty, int albums, int delivered, int newAdvance, float newRoyalty, int newAlbums) =>
        Assert.Equal((newAdvance, newRoyalty, 24, newAlbums),
            LabelMode.ContractManager.CalculateRenewalTerms(Contract(daysLeft, advance, royalty, albums, delivered, "Standard Deal")));

    [Fact]
    public void A_contract_is_renewed_or_ended_with_its_money()
    {
        var bandId = Manager.SignScoutedArtist(Act("Glass Orchard", "D", 0)).BandId;
        TestCareer.Save.Execute(
            "INSERT INTO PlayerNPCContracts (BandID, LabelID, AdvanceAmount, RoyaltyRate, AlbumCommitment, EndDate) VALUES (?, 1000000, 20000, 0.2, 2, ?)",
            bandId, GameCalendar.Today.AddDays(30).ToString("yyyy-MM-dd"));
        // The row is read anew at each use, because renewing changes it; a contract kept in a
        // variable would show the old terms.
        PlayerNPCContracts Current() => LabelMode.ContractManager.GetActiveContract(bandId)!;

        Assert.True(LabelMode.ContractManager.CanRenew(Current()));
        // This is exactly the new advance, 88 percent of 20,000, so paying it empties the account.
        // The renewed contract can't be renewed again at once.
        TestCareer.Save.Execute("UPDATE recordlabels SET Finances = 17600 WHERE isPlayerOwned = 1");
        LabelMode.ContractManager.Renew(Current(), "Glass Orchard");
        Assert.Equal((17_600m, 17_600m, 0), (Current().AdvanceAmount, Current().TotalAdvancesPaid, Finances));
        Assert.False(LabelMode.ContractManager.CanRenew(Current()));

        // The next songs are paid for, the ones after them aren't.
        Assert.True(ProposedSongsManager.SetArtistWorkStatus(bandId,
            ProposedSongsManager.ArtistWorkStatus.WorkingOnMaterial, "Song Creation", GameCalendar.Today.AddDays(14)));
        // Being busy is the reason given here, not the empty account. Once the act is idle again,
        // the missing money is what stops new songs.
        Assert.Equal((false, "They're already writing, with 2 songs still to come."), ProposedSongsManager.CanWorkOnMaterial(bandId));
        ProposedSongsManager.SetArtistWorkStatus(bandId, ProposedSongsManager.ArtistWorkStatus.Idle, "", null);
        Assert.Equal((0, false), (Finances, ProposedSongsManager.CanWorkOnMaterial(bandId).CanPay));

        // Without the money the advance is due with the next songs.
        LabelMode.ContractManager.Renew(Current(), "Glass Orchard");
        // The new advance is 80 percent of 17,600. It is only noted as due, so the total paid and
        // the empty account don't change.
        Assert.Equal((14_080m, 17_600m, 0), (Current().AdvanceDue, Current().TotalAdvancesPaid, Finances));

        // The fee has to be worked out before the contract is ended, while Current still finds an
        // active one. Ending it is allowed without money and takes the account below zero.
        var fee = LabelMode.ContractManager.CalculateTerminationFee(Current());
        LabelMode.ContractManager.Terminate(Current(), "Glass Orchard");
        Assert.Equal(-(long)fee, Finances);
        Assert.Empty(Manager.GetSignedArtists());
    }

    /// <summary>
    /// Builds a contract in memory only, for the calculations that need no save. The end is counted
    /// from the game's current day, so the results don't depend on the date.
    /// </summary>
    private static PlayerNPCContracts Contract(int daysLeft, int advance, float royalty, int albums, int delivered, string type) => new()
    {
        EndDate = GameCalendar.Today.AddDays(daysLeft).ToString("yyyy-MM-dd"), AdvanceAmount = advance, RoyaltyRate = royalty,
        AlbumCommitment = albums, ReleasesCompleted = delivered, ContractType = type
    };

    /// <summary>A duo on offer.</summary>
    private static int Act(string name, string tier, int cost)
    {
        TestCareer.Save.Execute("""
            INSERT INTO ScoutedBands (BandName, BandType, Genre, Region, TierLetter, TierColor, TierTextColor, PotentialRating, SigningCost, DateScouted, WeekScouted, RequiredLabelSize, MemberCount)
            VALUES (?, 'Duo', 'Pop', 'Local', ?, '', '', 5, ?, '', 1, 'Regional', 2)
            """, name, tier, cost);
        // Read before the members are added, since their inserts would replace the last row id.
        // The same id is what SignScoutedArtist takes.
        var id = (int)TestCareer.Save.getLastInsertRowId();
        // The order matters to the signing test, which expects Ida first and Tom as the last one
        // added.
        foreach (var (first, last, gender) in new[] { ("Ida", "Marsh", "Female"), ("Tom", "Reed", "Male") })
        {
            TestCareer.Save.Execute("""
                INSERT INTO ScoutedArtists (ScoutedBandID, FirstName, LastName, Age, Gender, Role, TalentMin, TalentMax, CreativityMin, CreativityMax, HealthMin, HealthMax, HappinessMin, HappinessMax)
                VALUES (?, ?, ?, 20, ?, 'Singer', 0, 0, 0, 0, 0, 0, 0, 0)
                """, id, first, last, gender);
        }

        return id;
    }
}
