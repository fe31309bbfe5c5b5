/*
 * Checks that a label whose rows are incomplete is mended and can be played on with. The
 * constructor founds a label and writes one act straight into the bands table, without a contract.
 * The tests then blank columns or add rows as an older save would have them, run LabelMending or
 * open a screen, and let days pass to see that records sell, songs stream and the act can be
 * released from the label. The manager is a shared instance, so Dispose resets its label data
 * before the career goes.
 */
using KEL.LabelMode;

namespace KEL.Tests;

/// <summary>A label founded with an earlier version of the game: its rows lack what today's market and screens ask for.</summary>
public sealed class EarlierLabelTests : IDisposable
{
    /// <summary>
    /// A fixed BandId, so the tests can name the act without looking it up.
    /// </summary>
    private const int Act = 5_000;

    private readonly TestCareer career = new();

    private static PlayerLabelManager Manager => PlayerLabelManager.Instance;

    public EarlierLabelTests()
    {
        Manager.Found("Night Heron Records", ["Pop"], "USA", "vinyl");
        // Both lists are built by Market.Each, so every regional popularity column meets its 60 in
        // the same order.
        TestCareer.Save.Execute($"""
            INSERT INTO bands (BandId, name, genre, company, members, gender, performer, talent, {Market.Each(r => r + "Pop")})
            VALUES (?, 'Glass Orchard', 'Pop', 'Night Heron Records', 2, 'Female', 1, 60, {Market.Each(_ => "60")})
            """, Act);
    }

    public void Dispose()
    {
        Manager.ResetLabelData();
        career.Dispose();
    }

    /// <summary>
    /// Mending has to work for a record that is already out as well as for one that still waits for
    /// its day.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_earlier_labels_records_sell_and_stream(bool isOut)
    {
        TestCareer.Save.Execute("INSERT INTO Songs (Band, Player, Song, Genre, RecordedQuality, Recorded, Released, isPendingRelease) VALUES ('Glass Orchard', 0, 'Fern', 'Pop', 70, 1, 0, 1)");
        var song = (int)TestCareer.Save.getLastInsertRowId();
        // The release is set four days ahead. Seven days of play put it out before the columns are
        // blanked; without them it is still pending when the label is mended.
        Assert.True(Manager.ReleaseArtistMusic("Glass Orchard", "Pop", 70, Act, "Single",
            ["Ruveveriv"], ["USA"], [], 0, GameCalendar.Today.AddDays(4), [song]));
        if (isOut)
            TurnTests.Play("Relax", 7);
        // Brings about the older state: regional sales and peaks are unknown, the songs' ceilings
        // are 0 and the label's own row lacks its company id. With ceilings left at 0 a song would
        // have no room to stream.
        TestCareer.Save.Execute($"""
            UPDATE Discs SET {Market.Each(r => $"Peak{r} = NULL, SalesLW{r} = NULL, TotalSales{r} = NULL")}, isChartEligible = 1;
            UPDATE Songs SET {Market.Each(r => string.Join(", ", Market.Ceilings(r).Select(ceiling => ceiling + " = 0")))};
            UPDATE recordlabels SET RecordCompanyId = NULL WHERE isPlayerOwned = 1
            """);

        LabelMending.CompleteLabelRecords();
        // Fourteen days reach past the release date in both cases, so sales and streams must have
        // begun by now.
        TurnTests.Play("Relax", 14);
        Assert.True(TestCareer.Read<int>("SELECT TotalSalesUSA FROM Discs") > 0);
        Assert.True(TestCareer.Read<int>("SELECT TotalStreamsUSA FROM Songs WHERE SongID = ?", song) > 0);
        Assert.Equal(Manager.GetCurrentLabelId(), TestCareer.Read<int>("SELECT RecordCompanyId FROM recordlabels WHERE isPlayerOwned = 1"));
    }

    /// <summary>An act may have bought a song for an album of its own, which the label then puts out.</summary>
    [Fact]
    public void A_song_that_waits_for_no_record_streams_on_the_labels()
    {
        // Both songs are marked as pending, but only Moss stands in the queue for an album.
        TestCareer.Save.Execute("""
            INSERT INTO Songs (Band, Player, Song, Genre, RecordedQuality, Recorded, Released, isPendingRelease) VALUES
                ('Glass Orchard', 0, 'Fern', 'Pop', 70, 1, 0, 1), ('Glass Orchard', 0, 'Moss', 'Pop', 70, 1, 0, 1);
            INSERT INTO PendingNPCSongsQueue (SongId, Band, AlbumTitle, ReleaseType, Status, QueuedDay, QueuedWeek, QueuedYear)
                VALUES ((SELECT SongID FROM Songs WHERE Song = 'Moss'), 'Glass Orchard', 'Green', 'album_track', 'queued', 1, 1, 1)
            """);
        LabelMending.CompleteLabelRecords();
        // Fern waits for nothing, so its mark is cleared. Moss keeps its own because the queue
        // still accounts for it.
        Assert.Equal("Fern 0, Moss 1", TestCareer.Read<string>("SELECT group_concat(Song || ' ' || isPendingRelease, ', ') FROM Songs"));

        var song = TestCareer.Read<int>("SELECT SongID FROM Songs WHERE Song = 'Moss'");
        // The label now puts out the very song that is queued elsewhere. Its pending mark must not
        // keep it from streaming.
        Assert.True(Manager.ReleaseArtistMusic("Glass Orchard", "Pop", 70, Act, "Single",
            ["Ruveveriv"], ["USA"], [], 0, GameCalendar.Today.AddDays(4), [song]));
        TurnTests.Play("Relax", 14);
        Assert.True(TestCareer.Read<int>("SELECT TotalStreamsUSA FROM Songs WHERE SongID = ?", song) > 0);
    }

    [Fact]
    public void An_act_with_nothing_in_writing_can_be_let_go()
    {
        // Opening the review and answering the question need the popup templates and a main view
        // model in place first.
        PopupTemplateAttribute.RegisterAll();
        Machine.Markup.DataContext = new MainViewModel();
        var acts = new ManageArtistsViewModel(null);
        new ArtistProfileViewModel(XamlManager.MainViewModel, acts.SignedArtists.Single()).OpenContractReviewCommand.Execute(null);
        var review = Assert.IsType<ContractReviewViewModel>(XamlManager.MainViewModel!.ActiveDialog);
        // No contract was written for this act, so the review has to fill in terms of its own: a
        // standard deal that can be ended for 5,000.
        Assert.Equal(("Standard Deal", 5_000m, true), (review.ContractType, review.TerminationFee, review.CanTerminate));
        review.TerminateCommand.Execute(null);
        // Terminating only asks; the act leaves once the question is answered with yes.
        TestGame.Press(Scene.First<QuestionPopup>()!.Yes);
        Assert.Equal("Unsigned", TestCareer.Read<string>("SELECT company FROM bands WHERE BandId = ?", Act));
    }

    /// <summary>
    /// Only Japan is kept as it stands here. A city, a wider region and "Local" all lead to Latin
    /// America, so the screen starts with a region it can offer.
    /// </summary>
    [Theory]
    [InlineData("Berlin", "Latin America")]
    [InlineData("North America", "Latin America")]
    [InlineData("Local", "Latin America")]
    [InlineData("Japan", "Japan")]
    public void An_earlier_label_puts_records_out_where_it_is_at_home(string headquarters, string home)
    {
        // The row is changed behind the manager's back, so it has to be refreshed before the
        // screen asks for the label's home.
        TestCareer.Save.Execute("UPDATE recordlabels SET Location = ? WHERE isPlayerOwned = 1", headquarters);
        Manager.RefreshLabelData(notify: false);
        // Exactly one region may be preselected, and Single fails on none as well as on two.
        Assert.Equal(home, Assert.Single(new LabelReleasesViewModel(null).ReleaseRegions, region => region.IsSelected).RegionName);
    }
}
