/*
 * Books and plays tours through a headless window, by captions and keys, and compares the outcome
 * with the rows in the database. Each test starts its own Player and gives the band songs, then
 * goes through the app, the small-venue pages or straight to the setlist page. The private helpers
 * press fixed rows of captions, so each depends on the page it begins on: OpenApp and LaunchMerch
 * on home, Book on the app's first page. Where a case needs certain money, fame or popularity, the
 * test writes that state directly before going on.
 */
using Avalonia;
using Avalonia.Controls;
using Avalonia.Headless;
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using Avalonia.VisualTree;

namespace KEL.Desktop.Tests;

public class TourTests
{
    /// <summary>
    /// The same titles are given to the band and pressed as captions in MakeSetlist, so a song has
    /// to be known to the game before it can be picked there.
    /// </summary>
    private static readonly string[] songs = ["Paper Lanterns", "Window Seat", "Glass Harbour", "Second Wind"];

    /// <summary>
    /// Looked up anew at each use, so a waiting condition sees the panel as it is at that moment.
    /// </summary>
    private static TourPanel Road => HomeScreen.instance!.GameView.Tour;

    /// <summary>Two tours are booked at once, the first over New Year: it is played, the second cancelled in its first week, a third booked.</summary>
    [AvaloniaFact]
    public void Tours_are_booked_played_and_cancelled()
    {
        using var player = Player.AtHome();
        UIMaster.EventSpeedSetting = "Very Fast";
        UIMaster.JumpToGameDateAndResolve(49, 1, 1);
        Attributes.money = 2_000_000;
        Given.Songs(songs);

        Db.Execute("UPDATE bandmembers SET USAPop = 35");
        LaunchMerch(player);
        // Has to follow LaunchMerch, since an UPDATE reaches only rows that exist by then.
        Db.Execute("UPDATE merchinventory SET Popularity = 1, MarketValue = SetPrice");

        OpenApp(player);
        player.Save("tour-app");
        player.Press("Book Tour");
        MakeSetlist(player);
        player.Type("Name", "Across the Year");
        player.Save("tour-book-1");
        // From the first page it takes two steps back to reach "Keep it", from the second page
        // three. Neither the name nor the setlist is entered again afterwards, yet the tour is
        // later found by its name, so the draft has to survive both attempts to leave.
        player.Press("Back");
        player.Press("Back");
        player.Press("Keep it");
        player.Press("Next");
        player.Press("Back");
        player.Press("Back");
        player.Press("Back");
        player.Press("Keep it");
        player.Press("Next");
        LookAround(player);
        player.Press("Next");
        player.Save("tour-book-3");
        player.Resize(1280, 800);
        player.Save("tour-book-3-wide");
        player.Resize(375, 812);
        // Read before Enter is struck, so that a charge caused by the key would spoil the exact
        // sum checked after the booking.
        var cash = Attributes.money;
        // Who has come so far by Enter alone still books nothing.
        player.Strike(Key.Enter);
        player.Press("Book Tour");
        player.Press("OK");
        Assert.Equal(cash - Tour("Across the Year").LaunchCost, Attributes.money);
        player.Resize(1280, 800);
        player.Save("tour-app-booked-wide");
        player.Resize(375, 812);
        player.Save("tour-app-booked");
        Book(player, "The Next One");
        player.Press("Tour History");
        player.Press("Across the Year");
        player.Save("tour-history");
        LeaveApp(player);
        // The comparison includes the order: the tour booked first has to come first among the
        // promised days.
        Assert.Equal(["Across the Year", "The Next One"], HomeScreen.instance!.Promised.Days.Select(day => day.Name));

        PlayUntilTour(player);
        player.Save("tour-home");
        player.Press("Launch Tour");
        // The evening counter must have passed six tenths, so the picture shows a show well under
        // way. While Tonight or Counter is null the pattern is simply false and the wait goes on.
        player.PlayUntil(() => Road is { Tonight: not null, Counter.Part: > 0.6f }, "a show");
        player.Save("tour-evening");
        player.Resize(1280, 800);
        player.PlayUntil(() => Road is { Tonight: not null, Evenings.Children.Count: 3, Counter.Part: > 0.6f }, "a show");
        player.Save("tour-evening-wide");
        player.Resize(375, 812);
        player.Press("To the end");
        player.PlayUntil("Paid at booking");
        player.Save("tour-report");
        var first = Tour("Across the Year");
        // This list is summed once more at the end of the test, after the second tour has begun
        // and been cancelled, and has to hold the first tour's evenings there too.
        var evenings = GameManager.Career.tourDiary.Evenings;
        Assert.True(first.PastTour);
        // One past show is expected for each evening in the diary. The attendance is summed
        // without a condition, so shows of the second tour already in the table count as well and
        // must not have visitors yet.
        Assert.Equal((evenings.Count, evenings.Sum(evening => evening.Visitors)),
            (Count("pastEvent = 1"), Db.ExecuteScalar<int>("SELECT SUM(attendance) FROM shows")));
        // The artist gets 40% of the revenue. The last argument is the tolerance, one dollar for
        // each evening, because amounts are rounded evening by evening: after 20 shows the two
        // sums may lie up to 20 dollars apart.
        Assert.Equal(evenings.Sum(evening => evening.Earned), 0.4f * Db.ExecuteScalar<int>("SELECT SUM(revenue) FROM shows"), (float)evenings.Count);
        var stickers = Db.QueryFirstRecord<MerchInventory>("SELECT * FROM merchinventory WHERE ProductName = 'Moon Stickers'")!;
        Assert.True(stickers.UnitsSold > 0);
        // No sticker may be lost or made up: what was bought is either sold or still in stock.
        Assert.Equal(stickers.PurchasedInventory, stickers.UnitsSold + stickers.RemainingInventory);
        // Each evening is paid in whole dollars.
        Assert.InRange(stickers.SetPrice * stickers.UnitsSold - GameManager.Career.tourDiary.MerchEarned, 0, evenings.Count);
        player.Press("OK");

        PlayUntilTour(player);
        player.Press("Launch Tour");
        // Waits only for the first evening to begin, so the tour is cancelled while most of its
        // shows are still ahead; more than five cancelled ones are expected below.
        player.PlayUntil(() => Road.Tonight is not null, "a show");
        player.Press("Cancel Tour");
        player.Press("Yes");
        player.PlayUntilHome();
        // A cancelled tour counts as past, just like one played to its end. The third tour, booked
        // but not begun, is the counterexample further down.
        Assert.True(Tour("The Next One").PastTour);
        Assert.True(Count("canceled = 1") > 5);
        // The touring flag must be gone after a cancellation too, not only after a tour that ran
        // its course.
        Assert.Equal(0, Db.ExecuteScalar<int>("SELECT COUNT(*) FROM PlayerFlags WHERE FlagKey = 'isTouring' AND IsActive = 1"));

        OpenApp(player);
        Book(player, "Third Time Lucky");
        Assert.False(Tour("Third Time Lucky").PastTour);

        // What a tour has brought stays so, whoever manages the player today.
        Given.Manager();
        Assert.Contains(UIMaster.Dollars(evenings.Sum(evening => evening.Earned)), ZuvadaVazi.getToursRevised()[0].ArtistEarnings);
        Assert.Empty(player.Errors);
    }

    /// <summary>Region, size and length are chosen, and the halls are as full as the player is known there.</summary>
    [AvaloniaTheory]
    [InlineData(375, 812, "")]
    [InlineData(1280, 800, "-wide")]
    public void A_small_tour_is_booked_and_played(double width, double height, string suffix)
    {
        using var player = Player.AtHome(width, height);
        // The window size also picks the job, so the two runs cover both branches of the pose
        // check: the wide one plays the guitar, the narrow one sings.
        Attributes.job = width > 1000 ? "Guitarist" : "Singer";
        Given.Songs(songs);
        Given.Fame(50);
        // Needs the songs given above, for it takes the highest SongID among them. With the newest
        // song already on tour and three tours since, two of them in the USA, the pages below say
        // that half the people are tired of the songs.
        GameManager.Career.newestSongOnTour = Db.ExecuteScalar<int>("SELECT MAX(SongID) FROM Songs WHERE Band = ?", GameManager.bandName);
        GameManager.Career.toursSinceNewSong = [new("UK", 1), new("USA", 1), new("USA", 1)];
        player.Press("Plan your week");
        player.Press("Go on Tour");
        Assert.True(player.Sees("New songs or new places bring more people"));
        player.Save("tour-small-way" + suffix);
        player.Press("Play Small Venues");
        player.Save("tour-small-region" + suffix);
        Assert.True(player.Sees("50% popularity at home, but half are tired of your songs"));
        player.Press("USA");
        player.Save("tour-small-size" + suffix);
        // With the fame of 50 given above, the largest size must not be on offer.
        Assert.False(player.Sees("Large Halls"));
        player.Press("Medium Halls");
        player.Save("tour-small-length" + suffix);
        Assert.True(player.Sees("Half would stay away until you write a new song."));
        player.Press("2 Weeks");
        player.Press("Go ahead");
        player.PlayUntil(() => Road.Tonight is not null, "a show");
        player.Save("tour-small-evening" + suffix);
        Assert.Equal(("tour-concert-hall", "quarter"), (HomeScreen.instance!.GameView.Place, Road.Step));
        // Nobody has bought a microphone yet. Who plays the guitar has their own, and sings to it.
        Assert.Contains(HomeScreen.instance.GameView.Pose,
            width > 1000 ? Figures.Plan!.Lists["guitarPoses"].Select(Moods.Sung) : Figures.Plan!.Lists["micPoses"]);
        // Waits for the pause between two shows, when an evening is already listed but none is
        // running, so that the popup comes up over the list of evenings.
        player.PlayUntil(() => Road is { Tonight: null, Evenings.Children.Count: > 0 }, "the way on");
        UIMaster.ShowPopup("A Word With You",
            "The driver has counted the empty bottles below the back seat. He has also counted the people on the back seat, and would like somebody to explain the difference.");
        player.Rest();
        player.Save("tour-small-card" + suffix);
        // Single also checks that exactly one card is visible.
        var card = player.Window.GetVisualDescendants().OfType<DialogCard>().Single(card => card.IsEffectivelyVisible);
        // The lower edge of each visible line is translated into the card's coordinates, where 0
        // is the card's top. A line ending 12 above the card gives -12 and passes, one reaching 5
        // into it gives 5 and fails. Lines whose parent is fully transparent are left out.
        Assert.All(player.Window.GetVisualDescendants()
            .Where(part => part is WeekRow or Row { DataContext: EveningLine }
                && part.IsEffectivelyVisible && part.GetVisualParent()!.Opacity > 0),
            line => Assert.True(line.TranslatePoint(new Point(0, line.Bounds.Height), card)!.Value.Y <= 0, "The card covers the tour."));
        player.Press("OK");
        player.Press("To the end");
        player.PlayUntil("New followers at the shows");
        player.Save("tour-small-report" + suffix);
        Assert.True(player.Sees("In weeks without gigs, people can forget you."));
        player.PlayUntilHome();
        // "To the end" was pressed during this tour, and the hurry must not outlast it.
        Assert.False(Item.IsHurried);
        // Three entries were put in at the start, so index 3 is the one this tour has added.
        Assert.Equal("USA", GameManager.Career.toursSinceNewSong[3].Region);
        Assert.DoesNotContain("tour", HomeScreen.instance.GameView.Place);
        Assert.Equal("", Road.Step);
        Assert.Empty(player.Errors);
    }

    /// <summary>Who can't pay reads it on the first page; who pays much of what they have is asked once more.</summary>
    [AvaloniaFact]
    public void A_tour_says_in_time_what_it_asks()
    {
        using var player = Player.AtHome();
        Given.Songs(songs);
        // Set before the booking page opens, because the page quotes this sum.
        Attributes.money = 100;
        Db.Execute("UPDATE bandmembers SET EUPop = 22");
        OpenApp(player);
        player.Press("Book Tour");
        Assert.True(player.Sees("You have $100."));
        Assert.True(player.Sees("You're best known in Europe: 22%."));
        player.Save("tour-book-poor");
        MakeSetlist(player);
        player.Type("Name", "All I Have");
        player.Press("Next");
        player.Press("Next");
        // The price is known only once the order is filled in, so the money is set to fit it with
        // the page open. Twice the cost means that booking would take half of what they have,
        // which is enough to be asked again.
        Attributes.money = ZuvadaVazi.instance!.Order.LaunchCost * 2;
        player.Press("Book Tour");
        player.Save("tour-book-dear");
        // Cancelling closes the question but keeps the order, which is why "Book Tour" can be
        // pressed again right away.
        player.Press("Cancel");
        // Whom nobody knows loses money by it, however much they have.
        Attributes.money = ZuvadaVazi.instance.Order.LaunchCost * 100;
        player.Press("Book Tour");
        player.Press("Cancel");
        // Both questions were answered with "Cancel", so no row may have been written so far.
        Assert.Equal(0, Db.ExecuteScalar<int>("SELECT COUNT(*) FROM tours"));
        Attributes.money = ZuvadaVazi.instance.Order.LaunchCost * 2;
        player.Press("Book Tour");
        player.Press("Book it");
        // Twice the cost less the cost leaves the cost: with a price of 5,000 the player had
        // 10,000 and keeps 5,000. A second charge would leave nothing.
        Assert.Equal(Tour("All I Have").LaunchCost, Attributes.money);
    }

    /// <summary>The list is as long as its songs, while there is room.</summary>
    [AvaloniaFact]
    public void A_setlist_shows_all_its_songs()
    {
        using var player = Player.AtHome(1366, 768);
        // The fifth song is offered but stays unpicked, since the loop below presses just the four
        // in songs.
        Given.Songs([.. songs, "Last Bus"]);
        OpenApp(player);
        player.Press("Book Tour");
        player.Press("New setlist");
        foreach (var song in songs)
            player.Press(song);
        player.Save("tour-setlist-wide");
        var list = player.Window.GetVisualDescendants().OfType<Sharing>()
            .Single(list => list.IsEffectivelyVisible).Children.OfType<ScrollViewer>().First();
        // The viewport must be at least as high as its content, so nothing has to be scrolled, and
        // at most 400. If the four songs took 240, any height from 240 to 400 would pass.
        Assert.InRange(list.Viewport.Height, list.Extent.Height, 400);
        // Escape must ask before it drops an unsaved setlist; the next press fails if the question
        // doesn't come.
        player.Strike(Key.Escape);
        player.Press("Keep editing");
    }

    /// <summary>The keys stay in the list, on the next song, and put the songs in order.</summary>
    [AvaloniaFact]
    public void A_setlist_is_made_by_keys()
    {
        using var player = Player.AtHome();
        Given.Songs(songs);
        // Opens the page without going through the booking, so the keys are tested on the setlist
        // alone.
        Engine.Loop.Call(UIMaster.ShowCreateSetlist);
        player.WaitFor(() => player.Sees("Nothing to play yet"), "the setlist");
        var page = Engine.Scene.First<CreateSetlist>()!;
        // Copied into an array now, because songs are picked further down and the expected order
        // must not depend on what the list shows then.
        string[] offered = [.. page.songs.Items.Select(song => song.Song)];
        TabTo(() => Focused() is ListBoxItem);
        // The second Enter comes without a Tab between, so it picks the second song only if the
        // focus has moved on to it by itself.
        player.Strike(Key.Enter);
        player.Strike(Key.Enter);
        Assert.Equal(offered[..2], Chosen());
        player.Strike(Key.Enter);
        player.Strike(Key.Enter);
        Assert.Equal(offered, Chosen());

        TabTo(() => Focused() is Button { DataContext: SetlistSong { Number: 1 } });
        // Each press moves the first song down by one: 0 1 2 3 becomes 1 0 2 3 and then 1 2 0 3.
        // The second press works only if the focus has gone along with the song.
        player.Window.KeyPress(Key.Down, RawInputModifiers.Alt, PhysicalKey.ArrowDown, null);
        player.Window.KeyPress(Key.Down, RawInputModifiers.Alt, PhysicalKey.ArrowDown, null);
        player.Rest();
        player.Save("tour-setlist-keys");
        Assert.Equal([offered[1], offered[2], offered[0], offered[3]], Chosen());
        // The numbers belong to the places and not to the songs, so they run from 1 to 4 again
        // after the move.
        Assert.Equal([1, 2, 3, 4], page.setlist.Children.Cast<SetlistSong>().Select(song => song.Number));
        // Enter on a chosen song takes it out. The moved song stood third, so 1 2 3 remain and the
        // focus passes to the song that followed it.
        player.Strike(Key.Enter);
        Assert.Equal([offered[1], offered[2], offered[3]], Chosen());
        Assert.Equal(offered[3], (Focused()?.DataContext as SetlistSong)?.Title);
        Assert.Empty(player.Errors);

        Control? Focused() => player.Window.FocusManager.GetFocusedElement() as Control;
        // Reads the page when it is enumerated, so each check sees the current order.
        IEnumerable<string> Chosen() => page.setlist.Children.Cast<SetlistSong>().Select(song => song.Title);

        // Gives up after 20 Tabs and fails there, so a control that can't be reached by keys
        // doesn't hang the test.
        void TabTo(Func<bool> isThere)
        {
            for (var tabs = 0; tabs < 20 && !isThere(); tabs++)
                player.Strike(Key.Tab);
            Assert.True(isThere());
        }
    }

    /// <summary>
    /// Reads the row afresh at each call. A result kept in a variable shows the tour as it was
    /// then, not what booking or cancelling changed later.
    /// </summary>
    private static Tours Tour(string name) => Db.QueryFirstRecord<Tours>("SELECT * FROM tours WHERE Tour = ?", name)!;
    /// <summary>
    /// The argument is an SQL condition such as canceled = 1 and becomes part of the query as it
    /// stands.
    /// </summary>
    private static int Count(string shows) => Db.ExecuteScalar<int>("SELECT COUNT(*) FROM shows WHERE " + shows);

    /// <summary>
    /// Starts and ends at home. It spends money, so it has to run before a test notes the cash it
    /// compares with, and the product name is looked up again by SQL.
    /// </summary>
    private static void LaunchMerch(Player player)
    {
        player.Press("Lifestyle");
        player.Press("Merch");
        player.Press("Unlock ($250)");
        player.Press("Pay $250");
        player.Press("Add Product Line");
        player.Type("Name", "Moon Stickers");
        player.Press("Launch Product");
        player.Press("Back");
        player.Press("Home");
    }

    private static void OpenApp(Player player)
    {
        player.Press("Plan your week");
        player.Press("Go on Tour");
        player.Press("Book Tour with Zuvadavazi");
    }

    /// <summary>
    /// Steps back until home is reached, however deep the page lies; each page on the way has to
    /// offer "Back".
    /// </summary>
    private static void LeaveApp(Player player)
    {
        while (!player.IsOffered("Plan your week"))
            player.Press("Back");
    }

    /// <summary>
    /// Two forms have a field called "Name". The one filled here is the setlist's, so the tour's
    /// own name is typed after this has returned to the booking page.
    /// </summary>
    private static void MakeSetlist(Player player)
    {
        player.Press("New setlist");
        foreach (var song in songs)
            player.Press(song);
        player.Type("Name", "First Set");
        player.Save("tour-setlist");
        player.Press("Save Setlist");
    }

    /// <summary>
    /// Begins and ends on the second booking page, so the caller can press "Next". The last two
    /// steps back leave the list of artists and then the opening acts.
    /// </summary>
    private static void LookAround(Player player)
    {
        player.Save("tour-book-2");
        player.Press("Halls");
        player.Save("tour-halls");
        player.Press("Back");
        player.Press("Tickets");
        player.Save("tour-prices");
        player.Press("Done");
        player.Press("Opening acts");
        player.Press("Add an artist");
        player.Save("tour-openers");
        player.Press("Back");
        player.Press("Back");
    }

    /// <summary>
    /// Makes no setlist: it is called after MakeSetlist has saved one in the same game, and goes
    /// through the pages with what they propose.
    /// </summary>
    private static void Book(Player player, string name)
    {
        player.Press("Book Tour");
        player.Type("Name", name);
        player.Press("Next");
        player.Press("Next");
        player.Press("Book Tour");
        player.Press("OK");
    }

    /// <summary>
    /// Spends week after week on practice until a booked tour is due. The first wait lets whatever
    /// is still running come to an end, since neither caption may be on offer yet. A tour has to be
    /// booked, for nothing but "Launch Tour" ends the loop.
    /// </summary>
    private static void PlayUntilTour(Player player)
    {
        player.PlayUntil(() => player.IsOffered("Plan your week") || player.IsOffered("Launch Tour"), "home");
        while (!player.IsOffered("Launch Tour"))
        {
            player.Press("Plan your week");
            player.Press("Practice");
            player.PlayUntil(() => player.IsOffered("Plan your week") || player.IsOffered("Launch Tour"), "home");
        }
    }
}
