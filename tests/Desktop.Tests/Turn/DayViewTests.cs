/*
 * Plays days and weeks and checks what the player is told about them: news lines, a tour evening,
 * the week's result, the first single and the next step that Home suggests. Each test starts its
 * own Player at home, puts news, rows or items straight into the game, and goes on by pressing
 * buttons or waiting for a text. Pictures are saved on the way, and at the end the player must
 * have met no errors.
 */
using Avalonia;
using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using Avalonia.VisualTree;
using KEL.Engine;

namespace KEL.Desktop.Tests;

public class DayViewTests
{
    [AvaloniaFact]
    public void A_day_tells_what_it_brought_without_asking()
    {
        using var player = Player.AtHome();
        // The day itself may have something to say; there is room for three lines.
        TurnNews.TellLine("tower-broadcast", "Interview on Coastline FM");
        TurnNews.TellLine("compact-disc", "\"Everything I Wanted to Tell You on the Last Train Home\" is out on all platforms");
        player.Press("Plan your week");
        player.Press("Practice");
        // Both lines have to be seen at the same moment; one that replaced the other would not do.
        player.WaitFor(() => player.Sees("Coastline FM") && player.Sees("is out on all platforms"), "the lines");
        player.Rest();
        player.Save("day-view");
        player.PlayUntilHome();
        Assert.Empty(player.Errors);
    }

    /// <summary>Also the longest story, below the tickets that a hall counts.</summary>
    [AvaloniaFact]
    public void An_evening_is_told_whole_on_a_small_laptop()
    {
        using var player = Player.AtHome();
        // A minimum height would win over the height asked for, so it goes before the window
        // shrinks to 490.
        player.Window.MinHeight = 0;
        player.Resize(910, 490);
        // One tour with a single show: once this evening is over no date is left, which the texts
        // checked at the end rely on.
        Db.Execute("""
            INSERT INTO tours (RecId, Tour, WeekBegin, YearBegin, TourLength, PastTour) VALUES (1, 'Doors at Eight', 1, 1, 1, 0);
            INSERT INTO shows (tourid, week, year, day, venueid, GeneralTier1) VALUES (1, 1, 1, 2, 1, 90);
            """);
        var item = new SceneObject("Activity").Add<Item>();
        (item.ItemTag, item.lastMenu) = ("Launch Tour", true);
        item.ProcessItem();
        var panel = HomeScreen.instance!.GameView.Tour;
        player.PlayUntil(() => panel.Tonight is not null, "an evening");
        // Taken from the catalogue by length, so a longer story added there is tested without a
        // change here. At least one event tagged 'Tour' must exist, or the index fails.
        var story = Catalogue.Query<string>("SELECT eventText FROM randevents WHERE tag = 'Tour' ORDER BY length(eventText) DESC LIMIT 1")[0];
        panel.Story.ChangeText("Wednesday's Gig: " + story);
        // The text block is looked up below by the whole story, so the story has to be complete on
        // the screen by then.
        panel.Story.Finish();
        panel.Brought.Text = "12 new followers";
        player.Rest();
        player.Save("evening-small-laptop");
        foreach (var text in new[] { panel.Story.story, panel.Brought.Text })
        {
            // Single also fails when the text stands nowhere or in two visible blocks.
            var told = player.Window.GetVisualDescendants().OfType<TextBlock>().Single(block => block.IsEffectivelyVisible && block.Text == text);
            var place = told.GetTransformedBounds()!.Value;
            // The block's bounds, brought into the window's coordinates, must lie within what its
            // parents let through, give or take one unit for rounding. A block that ends at 480
            // passes with a clip that ends at 479.5 and fails with one that ends at 470.
            Assert.True(place.Clip.Inflate(1).Contains(place.Bounds.TransformToAABB(place.Transform)), $"\"{text}\" is cut.");
        }
        player.WaitFor(() => panel.Tonight is null, "the evening's end");
        Assert.Equal(("0 dates remaining on tour", "Next stop: None"), (panel.Dates.Text, panel.NextStop.Text));
        Assert.Empty(player.Errors);
    }

    /// <summary>What a week has brought can be read in peace: it stays until the next one begins.</summary>
    [AvaloniaFact]
    public void Home_keeps_the_week()
    {
        using var player = Player.AtHome(1280, 800);
        TurnNews.TellLine("tower-broadcast", "Interview on Coastline FM");
        var money = Attributes.money;
        player.Press("Plan your week");
        player.Press("Practice");
        player.PlayUntilHome();
        // Kept and read again after the next week, so Home has to go on with this same object and
        // fill it anew.
        var week = HomeScreen.instance!.LastWeek;
        // The sign is put in front by hand and the difference taken as before minus after: a fall
        // from 1,000 to 900 reads as minus 100 dollars.
        var first = "-" + UIMaster.Dollars(money - Attributes.money);
        Assert.Equal(("Last week", first), (week.Title, week.Money));
        Assert.True(player.Sees("XP"));
        player.Save("week-result");
        player.Press("Last week");
        Assert.True(player.Sees("Coastline FM") && player.Sees("Home"));
        player.Save("week-result-full");
        player.Press("Back");
        // What comes in on Monday morning belongs to the week that begins.
        money = Attributes.money;
        // Money was read before this gift, so the gift must leave the old result alone and count
        // in the new one. If the week costs 100, the result is plus 800; the expected plus sign
        // holds as long as a week costs less than 900.
        Attributes.AddToMoney(900);
        Assert.Equal(first, week.Money);
        player.PassWeeks();
        Assert.Equal(("Last week", "+" + UIMaster.Dollars(Attributes.money - money)), (week.Title, week.Money));
        Assert.False(player.Sees("Coastline FM"));
        Assert.Empty(player.Errors);
    }

    /// <summary>The first single has its day, and nine days later its first figures.</summary>
    [AvaloniaFact]
    public void A_first_single_has_its_day()
    {
        using var player = Player.AtHome(1280, 800);
        Given.Plan("Single", "Paper Lanterns", 1, "Paper Lanterns");
        player.Press("Plan your week");
        player.Press("Practice");
        player.PlayUntil("Out now");
        player.Save("release-day");
        player.Resize(375, 812);
        player.Save("release-day-narrow");
        player.Press("Continue");
        player.PlayUntilHome();
        player.Press("Plan your week");
        player.Press("Practice");
        player.PlayUntil("YOUR FIRST SINGLE");
        player.Save("release-first-week");
        // One Enter for each part of the story. The last must also close the dialog, as its
        // heading may not be seen afterwards.
        foreach (var _ in ((StoryViewModel)XamlManager.MainViewModel!.ActiveDialog!).Story)
            player.Strike(Key.Enter);
        Assert.False(player.Sees("YOUR FIRST SINGLE"));
        player.PlayUntilHome();
        Assert.Empty(player.Errors);
    }

    /// <summary>A press on the next step leads to where it is done, and no week begins by it.</summary>
    [AvaloniaFact]
    public void A_step_opens_its_screen()
    {
        using var player = Player.AtHome(1280, 800);
        // The steps build on each other: what is written into the game between two calls fulfils
        // the step just followed and brings up the next one. Changing their order changes what
        // Home suggests.
        Follow("Write your first song", "Write the song");
        Given.Song("Tide", isRecorded: false);
        Follow("Record \"Tide\"", "Book the studio");
        Db.Execute("UPDATE Songs SET Recorded = 1 WHERE Song = 'Tide'");
        Follow("Join the free digital store", "Join now");
        DatabaseSetting.Write("hasDigitalSalesUnlocked", "1");
        Given.Plan("Single", "Tide", 1, "Tide");
        Follow("Buy a microphone, $500: better gigs", "Microphone");
        SaveCharacter.OfPlayer!.EquipClothing("Microphone", "Instrument", false, false);
        Follow("Play two weeks of bars", "Latin America");
        // The career type alone changes the suggestion here, from playing bars to a remix.
        AchievementManager.playerStats.CareerType = "Producer";
        Follow("Remix a song", "Tide");
        Assert.Equal(1, GameManager.day);
        Assert.Empty(player.Errors);

        // Home is left and entered again first, because the game was changed behind its back. The
        // picture is named after the step's first word, "step-write" for the first, so two steps
        // that begin alike would share one file. Going back until the shell is closed lets the
        // next call start from Home.
        void Follow(string step, string leadsTo)
        {
            player.Press("Profile");
            player.Press("Home");
            Assert.True(player.Sees(step), $"Home doesn't say \"{step}\".");
            player.Press("Next step");
            player.Save("step-" + step.Split(' ')[0].ToLowerInvariant());
            Assert.True(player.Sees(leadsTo), $"\"{step}\" leads elsewhere.");
            while (Shell.IsOpen)
                player.Press("Back");
        }
    }
}
