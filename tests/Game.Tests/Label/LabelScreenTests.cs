/*
 * Drives the label's view models through their commands and checks what they show, offer and
 * store. xUnit builds a new instance for each test case, so the constructor founds a label with
 * 100,000 in a new career and gives it one act, and Dispose takes both down. Release tests go from
 * a ready act to the song selection and on to the release wizard, with a callback carrying songs
 * and format across. Label state sits in a singleton and in the save, so a test may change a row
 * by SQL and then build a new view model to see the effect.
 */
namespace KEL.Tests;

/// <summary>What the label's screens decide before anything is written.</summary>
public sealed class LabelScreenTests : IDisposable
{
    private readonly TestCareer career = new();

    private static PlayerLabelManager Manager => PlayerLabelManager.Instance;

    public LabelScreenTests()
    {
        Manager.Found("Night Heron Records", ["Pop"], "USA", "vinyl");
        TestCareer.Save.Execute(
            "INSERT INTO bands (BandId, name, genre, company, members, talent) VALUES (5000, 'Glass Orchard', 'Pop', 'Night Heron Records', 2, 50)");
    }

    public void Dispose()
    {
        // The manager is a singleton that outlives the test, so its label data is reset before the
        // career goes.
        Manager.ResetLabelData();
        career.Dispose();
    }

    /// <summary>
    /// Each read builds a new view model, so the act reflects the save at that moment. Single
    /// throws unless exactly one act is listed.
    /// </summary>
    private static ReadyArtistViewModel Act => new LabelReleasesViewModel(null).ReadyArtists.Single();

    private static void Record(int songs)
    {
        for (var i = 0; i < songs; i++)
            TestCareer.Save.Execute("INSERT INTO Songs (Band, Song, Genre, RecordedQuality, Recorded, Released) VALUES ('Glass Orchard', ?, 'Pop', ?, 1, 0)", "Song " + i, 50 + i);
    }

    /// <summary>
    /// The EP rows mark the upper limit: 5 songs pass, 6 do not. For an album 5 are too few and 7
    /// are enough.
    /// </summary>
    [Theory]
    [InlineData("Single", 1, true)]
    [InlineData("EP", 1, false)]
    [InlineData("EP", 5, true)]
    [InlineData("EP", 6, false)]
    [InlineData("Album", 5, false)]
    [InlineData("Album", 7, true)]
    public void A_format_wants_so_many_songs(string format, int songs, bool isAccepted)
    {
        Record(7);
        (int, string)? chosen = null;
        // The tuple stays null unless the callback runs, so the comparison below shows that
        // Continue hands nothing over while the number of songs is wrong.
        var selection = new LabelSelectSongsViewModel(null, Act, (picked, name) => chosen = (picked.Count, name));
        selection.ReleaseFormats.First(choice => choice.Name == format).SelectCommand.Execute(null);
        foreach (var song in selection.AvailableSongs.Take(songs))
            song.SelectCommand!.Execute(null);
        Assert.Equal(isAccepted, selection.IsComplete);
        selection.ContinueCommand.Execute(null);
        Assert.Equal(isAccepted ? (songs, format) : null, chosen);

        // A second screen resumed with the same songs and format must reach the same verdict and
        // message, also when the first selection was refused.
        var again = new LabelSelectSongsViewModel(null, Act, (_, _) => { });
        again.Resume([.. selection.AvailableSongs.Where(song => song.IsSelected)], format);
        Assert.Equal((selection.MissingText, isAccepted), (again.MissingText, again.IsComplete));
    }

    [Fact]
    public void A_single_that_is_out_can_be_on_the_album()
    {
        Record(7);
        // Both songs are out as singles, and Song 1 is on an EP as well. That takes 2 of the 7
        // songs away, so 5 are offered at first.
        TestCareer.Save.Execute("UPDATE Songs SET Released = 1, Single = 1 WHERE Song IN ('Song 0', 'Song 1'); UPDATE Songs SET EP = 1 WHERE Song = 'Song 1'");
        var selection = new LabelSelectSongsViewModel(null, Act, (_, _) => { });
        Assert.Equal(5, selection.AvailableSongs.Count);
        // The third format lets Song 0 back in, as it is out as a single alone, while Song 1 stays
        // away: 5 + 1 = 6. Selecting those six is then enough for this format.
        selection.ReleaseFormats[2].SelectCommand.Execute(null);
        Assert.Equal((6, true), (selection.AvailableSongs.Count, selection.CanSelectAll));
        selection.SelectAllCommand.Execute(null);
        Assert.True(selection.IsComplete);
    }

    [Fact]
    public void A_large_label_chooses_its_regions_and_a_change_plans_the_promotion_anew()
    {
        Record(1);
        // Takes one song through the selection screen without choosing a format, so the default
        // format has to accept a single song. The callback hands it to the wizard that is
        // returned.
        LabelReleasesViewModel Plan()
        {
            var wizard = new LabelReleasesViewModel(null);
            var selection = new LabelSelectSongsViewModel(null, wizard.ReadyArtists[0],
                (songs, format) => wizard.SetSelectedSongsAndFormat(songs, format, wizard.ReadyArtists[0]));
            selection.AvailableSongs[0].SelectCommand!.Execute(null);
            selection.ContinueCommand.Execute(null);
            return wizard;
        }
        void Toggle(LabelReleasesViewModel wizard, string region) =>
            wizard.ReleaseRegions.First(choice => choice.RegionName == region).ToggleCommand.Execute(null);

        // A new label cannot choose: whatever is toggled, its home region USA remains the one
        // region.
        var small = Plan();
        Toggle(small, "Japan");
        Toggle(small, "USA");
        Assert.Equal("USA", Assert.Single(small.SelectedRegionsForMarketing).RegionName);
        Assert.Equal("Jan. 12, 2024", small.ReleaseDateDisplay);

        // The level is raised in the save, so a new wizard is built afterwards to work with it.
        TestCareer.Save.Execute("UPDATE recordlabels SET LabelLevel = 5 WHERE isPlayerOwned = 1");
        var large = Plan();
        // Confirming without a region must write nothing, hence the count of discs beside the
        // message.
        large.ConfirmReleaseCommand.Execute(null);
        Assert.Equal(("Choose at least one region.", 0), (large.Obstacle, TestCareer.Read<int>("SELECT COUNT(*) FROM Discs")));
        large.ToggleAllRegionsCommand.Execute(null);
        Assert.Equal(("", large.ReleaseRegions.Count), (large.Obstacle, large.SelectedRegionsForMarketing.Count));
        large.ToggleAllRegionsCommand.Execute(null);
        Toggle(large, "UK");
        // Two steps up in one region cost $750K. The label has $100K, so $650K is missing.
        large.SelectedRegionsForMarketing[0].MoreCommand.Execute(null);
        large.SelectedRegionsForMarketing[0].MoreCommand.Execute(null);
        Assert.Equal(("$750K", "You need $650K more to complete this release."), (large.TotalMarketingCost, large.Obstacle));
        // Another region throws the marketing plan away, so the cost falls from $750K to nothing
        // and the release can be confirmed.
        Toggle(large, "Japan");
        Assert.Equal("$0", large.TotalMarketingCost);
        large.ConfirmReleaseCommand.Execute(null);
        // The home region is left out here, which the small label above could not do.
        Assert.Equal("2024-01-12",
            TestCareer.Read<string>("SELECT ReleaseDate FROM PlayerLabelReleases WHERE hasUKRelease = 1 AND hasJPRelease = 1 AND hasUSARelease = 0"));
        Assert.Equal(0, large.ReadyArtists[0].SongsReady);
    }

    /// <summary>
    /// What the wizard shows must match what confirming writes, and the next plan must take the
    /// record just ordered into account.
    /// </summary>
    [Fact]
    public void The_title_and_the_first_free_day_are_known_before_a_record_is_ordered()
    {
        Record(4);
        var wizard = new LabelReleasesViewModel(null);
        // The selection is built anew on each call, so the second plan takes its two songs from
        // those the first order left over.
        void Plan() => wizard.SetSelectedSongsAndFormat([.. new LabelSelectSongsViewModel(null, Act, (_, _) => { }).AvailableSongs.Take(2)], "EP", Act);
        Plan();
        var title = wizard.TitleText;
        wizard.ConfirmReleaseCommand.Execute(null);
        Assert.Equal((title, "2024-01-19"),
            (TestCareer.Read<string>("SELECT Title FROM Discs"), TestCareer.Read<string>("SELECT ReleaseDate FROM PlayerLabelReleases")));
        Plan();
        Assert.NotEqual(title, wizard.TitleText);
        // The act's pause is four weeks, from January 19 to February 16. February 2 is two weeks
        // after the first record, half the pause, hence 50%.
        Assert.Equal("Feb. 16, 2024", wizard.ReleaseDateDisplay);
        wizard.SetDate(new DateTime(2024, 2, 2));
        Assert.Equal(("Feb. 2, 2024",
            "Too soon after the last record: this one only reaches 50% of its listeners. From February 16 on, it reaches all of them."),
            (wizard.ReleaseDateDisplay, wizard.PauseText));
    }

    /// <summary>
    /// Owner and label both start with 100,000. More than the owner has, a negative amount and less
    /// than one dollar move nothing, and cents are cut off: 20.99 moves 20.
    /// </summary>
    [Theory]
    [InlineData("deposit", "5000", 95_000, 105_000)]
    [InlineData("deposit", "100001", 100_000, 100_000)]
    [InlineData("deposit", "-5", 100_000, 100_000)]
    [InlineData("deposit", "0.99", 100_000, 100_000)]
    [InlineData("deposit", "20.99", 99_980, 100_020)]
    [InlineData("withdraw", "1", 100_000, 100_000)]
    public void Money_moves_between_the_owner_and_the_label(string way, string amount, int cash, int balance)
    {
        var finances = new LabelFinancesViewModel(null) { TransferAmount = amount };
        (way == "deposit" ? finances.DepositFundsCommand : finances.WithdrawFundsCommand).Execute(null);
        // The casts drop cents but would still show them moving: a full 20.99 would leave 99,979
        // in cash instead of 99,980.
        Assert.Equal((cash, balance), ((int)Attributes.money, (int)Manager.GetCurrentBalance()));
        finances.Dispose();
    }

    /// <summary>
    /// The page selects an act that isn't resting. When all of them rest, as after the second round
    /// of the loop, the selection stays on Moss until a new act without work arrives.
    /// </summary>
    [Fact]
    public void Acts_that_wait_for_work_step_into_the_light_one_after_the_other()
    {
        TestCareer.Save.Execute("""
            INSERT INTO bands (BandId, name, genre, company, members) VALUES (5001, 'Slow Lantern', 'Pop', 'Night Heron Records', 2), (5002, 'Moss', 'Pop', 'Night Heron Records', 1)
            """);
        static void Rest(int act) => ProposedSongsManager.SetArtistWorkStatus(act, ProposedSongsManager.ArtistWorkStatus.Resting, "Recovery", GameCalendar.Today.AddDays(7));
        Rest(5000);
        var acts = new ManageArtistsViewModel(null);
        var seen = new List<string> { acts.Selected!.Name };
        foreach (var act in new[] { 5001, 5002 })
        {
            Rest(act);
            acts.ComeBack();
            seen.Add(acts.Selected!.Name);
        }
        TestCareer.Save.Execute("INSERT INTO bands (BandId, name, genre, company, members) VALUES (5003, 'Driftwood', 'Pop', 'Night Heron Records', 1)");
        acts.ComeBack();
        Assert.Equal(["Slow Lantern", "Moss", "Moss", "Driftwood"], [.. seen, acts.Selected!.Name]);
    }

    [Fact]
    public void Home_says_how_the_label_stands()
    {
        Record(3);
        // The income row added below carries turn 8, so the current week is set just after it.
        GameManager.weekTotal = 9;
        // 100,000 lasts 27 weeks at a running cost of about 3,600 a week.
        Assert.Equal(new HomeState("Money for 27 weeks • 3 songs ready • 1 act idle", "$100K", ""), LabelOutlook.Now().AtHome);

        // The row goes straight into the transaction log and leaves the balance alone, but the
        // outlook counts it as income. The new work status removes the idle act from the line.
        TestCareer.Save.Execute("""
            INSERT INTO LabelWalletTransactions (LabelID, SourceWallet, DestWallet, Amount, Description, Turn, Category) VALUES (1000000, 'Streaming', 'Label', 9000, 'Royalties', 8, 0);
            INSERT INTO ArtistWorkStatus (BandID, CurrentStatus) VALUES (5000, 'WorkingOnMaterial')
            """);
        Assert.Equal("Pays for itself • 3 songs ready", LabelOutlook.Now().AtHome.Text);
        TestCareer.Save.Execute("INSERT INTO PlayerNPCContracts (BandID, Status, EndDate) VALUES (5000, 'Active', ?)",
            StoredDate.Text(GameCalendar.Today.AddDays(30)));
        Assert.Equal("1 contract ends soon • Pays for itself • 3 songs ready", LabelOutlook.Now().AtHome.Text);

        // 22,000 is left. Lasting 36 weeks means losing about 600 a week, so the advance itself
        // isn't taken for a weekly cost.
        Manager.AddToLabelMoney(-78_000, "Advances", TransactionCategory.AlbumAdvances);
        Assert.Equal("1 contract ends soon • Money for 36 weeks • 3 songs ready", LabelOutlook.Now().AtHome.Text);

        // 22,000 - 23,500 = -1,500, which the figure rounds to -$2K.
        Manager.AddToLabelMoney(-23_500, "Strings", TransactionCategory.Equipment);
        Assert.Equal(("-$2K", "In debt"), (LabelOutlook.Now().AtHome.Figure, LabelOutlook.Now().AtHome.Warning));
    }
}
