/*
 * Strikes keys in a headless window and checks where the focus lands, what gets pressed and what
 * has to stay as it was. A test makes its own Player at the start page or at home, brings up a
 * page or dialog through buttons, Shell, UIMaster or XamlManager, strikes keys, and then reads the
 * controls, the view models or the database. Money, the career and the database are reached
 * through static classes, so they are set up before the page that shows them is opened. Rest or
 * WaitFor usually stands between opening something and striking at it, because the focus is only
 * worth reading once the page has come up.
 */
using Avalonia;
using Avalonia.Automation;
using Avalonia.Controls;
using Avalonia.Headless;
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using Avalonia.Threading;
using Avalonia.VisualTree;

namespace KEL.Desktop.Tests;

/// <summary>
/// AvaloniaFact runs a test on the UI thread, which is why controls can be focused and read here
/// directly.
/// </summary>
public class KeysTests
{
    /// <summary>While a list is open the keys are its own, and the wheel moves it only then.</summary>
    [AvaloniaFact]
    public void A_list_is_opened_and_chosen_from_by_keys()
    {
        using var player = new Player();
        player.Press("Create New Save");
        player.Press("Continue");
        var genre = NewGameScreen.instance!.GenreDropdown;
        genre.Selected = 3;
        player.Rest();
        // This takes the first visible list in the order of the visual tree. If another list were
        // put before the genre's, the strikes would go to that one and the checks on
        // genre.Selected would fail.
        var list = player.Window.GetVisualDescendants().OfType<ComboBox>().First(list => list.IsEffectivelyVisible);
        list.Focus();
        // The wheel wants a place in the window, so a point 20 by 20 inside the list is translated
        // first. The list has the focus and is closed, and still has to keep its third index.
        player.Window.MouseWheel(list.TranslatePoint(new Point(20, 20), player.Window)!.Value, new Vector(0, -1));
        player.Rest();
        Assert.Equal(3, genre.Selected);

        // Arrows walk over a closed list.
        foreach (var way in (Key[])[Key.Down, Key.Up])
        {
            // The arrow of the round before has moved the focus away, so it is set again for the
            // second one.
            list.Focus();
            player.Strike(way);
            // Both halves matter: the choice is still 3, and the focus has gone on to something
            // else.
            Assert.Equal((3, false), (genre.Selected, list.IsFocused));
        }
        list.Focus();
        // A letter typed on a closed list could choose an entry that begins with it. The index is
        // read after both keys, so neither the letter nor Alt+Down may move it, while the latter
        // has to open the list.
        player.Window.KeyTextInput("r");
        player.Window.KeyPress(Key.Down, RawInputModifiers.Alt, PhysicalKey.ArrowDown, null);
        Assert.Equal((3, true), (genre.Selected, list.IsDropDownOpen));
        player.Strike(Key.Escape);

        list.Focus();
        player.Strike(Key.Enter);
        Assert.True(list.IsDropDownOpen);
        // Enter has opened the list at 3, two steps down lead to 5, and the second Enter takes
        // that entry and closes the list.
        player.Strike(Key.Down, Key.Down, Key.Enter);
        Assert.Equal((5, false), (genre.Selected, list.IsDropDownOpen));
        // The same way in, but given up: the step down to 6 is dropped, the choice stays 5, and
        // Escape closes only the list and not the page.
        player.Strike(Key.Enter, Key.Down, Key.Escape);
        Assert.Equal((5, false, true), (genre.Selected, list.IsDropDownOpen, player.Sees("New career")));
        // Starting from the last entry but one, three steps down would go past the end. With 10
        // options the walk is 8, 9 and then stays at 9, so it must not begin again at the top.
        genre.Selected = genre.Options.Count - 2;
        player.Rest();
        player.Strike(Key.Enter, Key.Down, Key.Down, Key.Down, Key.Enter);
        Assert.Equal((genre.Options.Count - 1, false), (genre.Selected, list.IsDropDownOpen));

        // A name leads to the next one, before the page is left.
        var names = player.Window.GetVisualDescendants().OfType<InputBox>().Where(field => field.IsEffectivelyVisible).ToList();
        (names[0].Text, names[1].Text) = ("Ana", "");
        // The second name was emptied above, so Enter has a field left that still needs filling.
        names[0].Focus();
        player.Strike(Key.Enter);
        Assert.True(names[1].IsFocused);

        // The last one leaves it to the player when they have seen the rest of the page.
        names[1].Text = "Quill";
        // With the last field filled as well, Enter there only gives up the focus. The page must
        // stay, since its other choices may not have been looked at.
        names[2].Text = "Quills";
        names[2].Focus();
        player.Strike(Key.Enter);
        Assert.Equal((false, true), (names[2].IsFocused, player.Sees("New career")));

        // Escape ends a name, and only then leaves the page.
        names[0].Focus();
        // The first Escape takes the focus and leaves the text as typed; the page goes with the
        // second.
        player.Strike(Key.Escape);
        Assert.Equal((false, "Ana", true), (names[0].IsFocused, names[0].Text, player.Sees("New career")));
        player.Strike(Key.Escape);
        Assert.False(player.Sees("New career"));
        Assert.Empty(player.Errors);
    }

    /// <summary>
    /// The focus is put on a button at home, and then a message, a date over a wizard and a
    /// question come up in turn. The strikes have to reach whatever is in front, and the button
    /// behind gets none of them.
    /// </summary>
    [AvaloniaFact]
    public void Keys_belong_to_what_lies_on_top()
    {
        using var player = Player.AtHome();
        player.Window.GetVisualDescendants().OfType<Button>()
            .First(button => button.IsEffectivelyVisible && button.Content as string == "Plan your week").Focus();
        UIMaster.ShowPopupNoPause("Release Scheduled", "It comes out on Friday.");
        player.WaitFor(() => player.Sees("Release Scheduled"), "the message");
        player.Strike(Key.Enter);
        Assert.False(player.Sees("Release Scheduled"));
        // "Practice" stands on the page that "Plan your week" opens. Seeing it here would mean
        // that one Enter had closed the message and pressed the focused button as well.
        Assert.False(player.Sees("Practice"));

        XamlManager.ShowReleaseWizardFor("Single", []);
        player.Rest();
        // The date lies over the wizard now. Its callback does nothing, because no day is chosen
        // in this test.
        XamlManager.ShowCalendarPopup(_ => { }, DayOfWeek.Friday, null);
        player.Rest();
        player.Save("release-date");
        Assert.True(player.Sees("Release date") && player.Sees("New release"));
        // One Escape takes away one layer: the date goes first, the wizard is still there, and the
        // next Escape is for the wizard.
        player.Strike(Key.Escape);
        Assert.True(!player.Sees("Release date") && player.Sees("New release"));
        player.Strike(Key.Escape);

        // A question's field has the keys at once, its buttons follow, and then the field again.
        XamlManager.MainViewModel!.ShowRenameInputDialog("New name", "", "Tide", null, null);
        player.WaitFor(() => player.Sees("New name"), "the question");
        player.Rest();
        List<string?> stops = [];
        for (var tabs = 0; tabs < 4; tabs++)
        {
            // A button is noted by its content and a field by its text, so a stop on anything else
            // becomes null and shows up in the comparison.
            stops.Add(player.Window.FocusManager.GetFocusedElement() is ContentControl button
                ? button.Content as string : (player.Window.FocusManager.GetFocusedElement() as TextBox)?.Text);
            // The stop is noted before Tab is struck, so the first entry is where the question
            // itself has put the focus. Three tabs go through both buttons and back to the field,
            // which proves that the focus doesn't get out to the page behind.
            player.Strike(Key.Tab);
        }
        Assert.Equal(["Tide", "Skip", "Rename", "Tide"], stops);
        player.Strike(Key.Escape);

        // Nothing has the focus.
        player.WaitFor(() => player.IsOffered("Plan your week"), "home");
        // Without a focus Enter falls to what the page is for, which at home is "Plan your week".
        player.Strike(Key.Enter);
        player.WaitFor(() => player.Sees("Practice"), "the activities");
        Assert.Empty(player.Errors);
    }

    /// <summary>
    /// A card that wants an answer can't be waved away by Escape, and the key must not slip through
    /// to the page under it either.
    /// </summary>
    [AvaloniaFact]
    public void Escape_leaves_the_page_behind_a_card_alone()
    {
        using var player = Player.AtHome();
        player.Press("Plan your week");
        // The story is looked up by its title in the game's data; if it is renamed there, this
        // finds no record and the test breaks here.
        var story = Db.QueryFirstRecord<GameEvent>("SELECT * FROM GameEvents WHERE EventName = ?", "The Neighbour's Divorce")!;
        GameEventsManager.QueueEvent(story, "Game Event", new PlaceholderContext());
        player.WaitFor(() => player.Sees(story.EventName!), "the card, which wants an answer");
        player.Strike(Key.Escape);
        Assert.True(player.Sees(story.EventName!));
        // The card alone would not tell enough, as it could stay in front while the page behind it
        // was left.
        Assert.IsType<ActivitiesViewModel>(XamlManager.MainViewModel!.CurrentScreen);
        Assert.Empty(player.Errors);
    }

    /// <summary>From the start to a song that is out.</summary>
    [AvaloniaFact]
    public void A_single_is_released_without_a_mouse()
    {
        // IsByKeys is set as the player is made, so it holds from the first press of StartCareer
        // on.
        using var player = new Player { IsByKeys = true };
        player.StartCareer();
        // The walk gives back the title, by which the record is found again among the releases.
        var title = SongWalk.Release(player, "by-keys");
        // The song has only been scheduled so far; weeks have to pass before its page can show
        // streams.
        player.PassWeeks(4);
        player.Press("Profile");
        player.Press("Releases");
        player.Press(title);
        player.WaitFor(() => player.Sees("Streams") && player.Sees(title), "the record's page");
        Assert.Empty(player.Errors);
    }

    /// <summary>Whoever spends points by Enter until there are none hasn't said that they are done; Tab goes on beside it.</summary>
    [AvaloniaFact]
    public void What_can_no_longer_be_pressed_leaves_the_keys_beside_it()
    {
        using var player = new Player(1280, 800);
        player.Press("Create New Save");
        player.Press("Continue");
        player.Type("First name", "Mara");
        player.Type("Last name", "Quill");
        player.Press("Continue");
        player.Rest();
        var more = player.Window.GetVisualDescendants().OfType<Button>().First(button => button.IsEffectivelyVisible && AutomationProperties.GetName(button) == "More Singing");
        // The focus is given as if by Tab, which marks the button as reached by keys.
        more.Focus(NavigationMethod.Tab);
        // The loop ends when the points are spent and the button is disabled. The limit of 100
        // keeps it from running on if that doesn't happen.
        for (var presses = 0; presses < 100 && more.IsEffectivelyEnabled; presses++)
            player.Strike(Key.Enter);
        // Two more strikes on the disabled button must not fall through to the page's own answer,
        // or the page would be gone. Tab then has to start from where the hand was and reach the
        // neighbour, not the top of the page.
        player.Strike(Key.Enter, Key.Enter, Key.Tab);
        Assert.Equal("Less Singing", AutomationProperties.GetName((Control)player.Window.FocusManager.GetFocusedElement()!));
    }

    /// <summary>
    /// The focus can get lost when a message closes, when a career is left for the start screen,
    /// and when it is cleared outright. These are gone through in turn.
    /// </summary>
    [AvaloniaFact]
    public void Keys_come_back_to_where_they_were()
    {
        using var player = Player.AtHome();
        var door = player.Window.GetVisualDescendants().OfType<Button>().First(button => button.IsEffectivelyVisible && button.Content as string == "World");
        door.Focus();
        UIMaster.ShowPopupNoPause("Release Scheduled", "It comes out on Friday.");
        player.WaitFor(() => player.Sees("Release Scheduled"), "the message");
        player.Strike(Key.Enter);
        Assert.True(door.IsFocused);

        player.Press("Settings");
        player.Press("Main Menu");
        player.Press("Yes");
        player.WaitFor(() => player.IsOffered("Play On"), "the start screen");
        // On a fresh start screen the first Tab leads to the button that goes on with the latest
        // career.
        player.Strike(Key.Tab);
        Assert.Equal("Play On", (player.Window.FocusManager.GetFocusedElement() as Button)?.Content);
        player.Press("Sounds on");
        Assert.False(GameManager.soundEffectsEnabled);
        // The button names the present state, so pressing "Sounds on" has switched them off. The
        // setting is static and would outlive this test, so it is switched back.
        player.Press("Sounds off");
        // With the focus cleared, Enter takes the start screen's main button, and the career
        // becomes active again.
        player.Window.FocusManager.Focus(null);
        player.Strike(Key.Enter);
        player.WaitFor(() => GameManager.isGameActive, "the latest career");

        var isOpen = true;
        // The handler has to be in place before Ctrl+Q is pressed, as the flag is read right after
        // it.
        player.Window.Closed += (_, _) => isOpen = false;
        player.Window.KeyPress(Key.Q, RawInputModifiers.Control, PhysicalKey.Q, null);
        Assert.False(isOpen);
        Assert.Empty(player.Errors);
    }

    /// <summary>A release can't be taken back: Enter alone never schedules it.</summary>
    [AvaloniaFact]
    public void Enter_opens_the_date_again_and_releases_nothing()
    {
        using var player = Player.AtHome();
        Given.Song("Tide", 70);
        XamlManager.ShowReleaseWizardPopup();
        player.Press("Skip to the last step");
        player.Window.GetVisualDescendants().OfType<PickRow>().First(row => row.IsEffectivelyVisible && row.Label == "Release date").Focus();
        // The second round starts from the focus that Escape has given back. If that were lost
        // after the first round, Enter would no longer open the date.
        for (var time = 0; time < 2; time++)
        {
            player.Strike(Key.Enter);
            Assert.True(player.Sees("Choose"));
            player.Strike(Key.Escape);
            Assert.Equal("Release date", (player.Window.FocusManager.GetFocusedElement() as PickRow)?.Label);
        }

        player.Window.FocusManager.Focus(null);
        player.Strike(Key.Enter);
        // The button is still offered, so Enter without a focus has not scheduled anything.
        Assert.True(player.IsOffered("Schedule the release"));
        Assert.Empty(player.Errors);
    }

    /// <summary>Both pages come up among the week's messages, which are closed by Enter: nothing is written or mixed as it happens to stand.</summary>
    [AvaloniaFact]
    public void Enter_that_closes_messages_finishes_no_song()
    {
        using var player = Player.AtHome();
        // The song isn't recorded yet, so it can be handed to the mixer further down.
        var song = Given.Song("Tide", isRecorded: false);
        UIMaster.AddNewSong();
        player.Strike(Key.Enter);
        // A newly written song would get a higher SongID, so the highest one still being this
        // song's means that Enter has written none.
        Assert.Equal(song, Db.ExecuteScalar<int>("SELECT MAX(SongID) FROM Songs"));
        // Who does mean it gets there by one key, also when the title is written.
        foreach (var isWritten in (bool[])[false, true])
        {
            if (isWritten)
            {
                // In the second round the title field is entered and left by Escape, which must
                // end the typing but keep the page open.
                player.Window.GetVisualDescendants().OfType<TextBox>().First(field => field.IsEffectivelyVisible).Focus();
                player.Strike(Key.Escape);
            }
            // Going backwards reaches the button in one key from either state. Only a deliberate
            // step like this puts it under Enter.
            player.Window.KeyPress(Key.Tab, RawInputModifiers.Shift, PhysicalKey.Tab, null);
            Assert.Equal("Write the song", (player.Window.FocusManager.GetFocusedElement() as Button)?.Content);
        }
        player.Strike(Key.Escape);
        // Where others write, too, Enter leads on to them.
        Given.Band();
        // With a band there is another step before the song is written, so Enter may go on:
        // nothing is final yet.
        UIMaster.AddNewSong();
        player.Strike(Key.Enter);
        Assert.True(player.Sees("Who writes it?"));
        player.Strike(Key.Escape, Key.Escape);

        var mixer = new RecordingMixerViewModel();
        mixer.Initialize(new SessionOrder { SongIDs = [song], Studio = "Shed", Quality = 40 }, 50);
        Shell.Open(mixer);
        player.Strike(Key.Enter);
        // As long as the button is offered the mix isn't finished, so Enter has left it alone.
        Assert.True(player.IsOffered("Finish the mix"));
        Assert.Empty(player.Errors);
    }

    /// <summary>Whoever only looks at something pays nothing by Enter; whoever is asked has an answer that lies near.</summary>
    [AvaloniaFact]
    public void Enter_alone_pays_nothing_but_answers_a_question()
    {
        using var player = Player.AtHome();
        // There has to be enough money for the song, or an unchanged sum would prove nothing about
        // Enter.
        Attributes.money = 900_000;
        AchievementManager.playerStats.CareerType = "Triple Threat";
        // The market is filled by its weekly update; five of them are run so that there is a first
        // listing to open.
        for (var week = 0; week < 5; week++)
            MarketplaceManager.Instance.ProcessWeeklyMarketplaceUpdate(GameManager.week, GameManager.year);
        XamlManager.NavigateToMarketplace();
        var market = (MarketplaceViewModel)XamlManager.MainViewModel!.CurrentScreen!;
        market.ViewSongListingCommand.Execute(market.SongListings[0]);
        player.Rest();
        player.Strike(Key.Enter);
        Assert.Equal((900_000, true), (Attributes.money, player.Sees("Buy for")));
        player.Strike(Key.Escape);

        // Neither a theft nor a sale has a price that is paid.
        XamlManager.ShowSampleCreationDialog(1, "Harbour Lights", "Odette Lane", 60);
        ((SampleCreationViewModel)XamlManager.MainViewModel.ActiveDialog!).SetIllegalCommand.Execute(null);
        // Here the money couldn't betray a mistake, so the test looks at whether the button for
        // the theft is still waiting.
        player.Strike(Key.Enter);
        Assert.True(player.IsOffered("Take it without a license"));
        player.Strike(Key.Escape);
        Shell.Open(new ListSongDialogViewModel(Given.Song("Ebb", isRecorded: false)));
        // The song must not go up for sale by this Enter, although the same key does list a sample
        // below.
        player.Strike(Key.Enter);
        Assert.Equal("", MarketplaceManager.Standing());
        player.Strike(Key.Escape);

        // Of a sample only a copy is sold.
        Db.Execute("INSERT INTO SampleLibrary (SampleID, SampleName, InstrumentType, DateAcquired) VALUES (1, 'Hum', 'Synth', 1)");
        Shell.Open(new ListSampleDialogViewModel(1));
        player.Strike(Key.Enter);
        Assert.Equal("1 sample for sale", MarketplaceManager.Standing());
        player.Press("OK");

        List<string> said = [];
        foreach (var isLoss in (bool[])[false, true])
        {
            // The last argument turns the answer of Enter round: Yes if nothing is lost by it, No
            // if something is. The answers are collected in order, hence "Yes" and then "No".
            Shell.Question("Sure?", "", "Yes", "No", () => said.Add("Yes"), () => said.Add("No"), isLoss);
            player.Rest();
            player.Strike(Key.Enter);
        }
        Assert.Equal(["Yes", "No"], said);
        Assert.Empty(player.Errors);
    }

    /// <summary>A message gives the keys back to what was pressed. By then the next one may stand there, at another price.</summary>
    [AvaloniaFact]
    public void Enter_that_closes_a_message_buys_no_more()
    {
        using var player = Player.AtHome();
        Attributes.money = 900_000;
        XamlManager.ShowPersonalStudioManagement();
        player.Press("Purchase for $1,500");
        player.Press("Buy it");
        // The first strikes close what the purchase has brought up, and the later ones land
        // wherever the focus has returned to. Four are enough for a second purchase to show.
        for (var strike = 0; strike < 4; strike++)
        {
            player.Consider();
            player.Strike(Key.Enter);
        }
        // One studio for 1,500 out of 900,000 leaves 898,500; a second purchase would leave less.
        Assert.Equal(898_500, Attributes.money);
        Assert.Empty(player.Errors);
    }

    /// <summary>Home comes up behind the week's last message. A tour takes weeks, and whoever waits for an answer asks somebody else.</summary>
    [AvaloniaFact]
    public void Enter_that_closes_messages_begins_no_tour()
    {
        using var player = Player.AtHome();
        // The tour begins in the present week, so home has a reason to offer its launch.
        Db.Execute("INSERT INTO tours (Tour, WeekBegin, YearBegin, TourLength, PastTour) VALUES ('Booked', ?, ?, 2, 0)", GameManager.week, GameManager.year);
        // Home was built before the tour was written to the database and has to read it again.
        HomeScreen.instance!.Refresh();
        player.WaitFor(() => player.IsOffered("Launch Tour"), "the tour");
        player.Strike(Key.Enter);
        // In contrast to "Plan your week", this button isn't taken by an Enter without a focus.
        // The state shows that no tour has begun, and the button is still there for a deliberate
        // press.
        Assert.Equal(GameManager.State.Running, GameManager.currentState);
        Assert.True(player.IsOffered("Launch Tour"));
        Assert.Empty(player.Errors);
    }

    /// <summary>
    /// The names are typed without choosing a field, so they go to whatever has the focus after the
    /// message. Each round fills the field that Continue has just complained about, first "Mara"
    /// and then "Quill", and only the right order gives "Mara Quill".
    /// </summary>
    [AvaloniaFact]
    public void A_message_about_an_empty_field_leaves_it_ready_to_be_filled()
    {
        using var player = new Player(1280, 800);
        player.Press("Create New Save");
        player.Press("Continue");
        foreach (var name in (string[])["Mara", "Quill"])
        {
            player.Press("Continue");
            player.Press("OK");
            player.Rest();
            player.Window.KeyTextInput(name);
        }
        player.Press("Continue");
        Assert.Equal("Mara Quill", GameManager.playerName);
        Assert.Empty(player.Errors);
    }

    /// <summary>
    /// Whoever ends a search or a name by Enter hasn't said yes to what the page is for; Tab leads there. Escape leaves a search before
    /// its page.
    /// </summary>
    [AvaloniaFact]
    public void Enter_ends_what_is_typed_and_nothing_more()
    {
        using var player = new Player(1280, 800);
        player.CreateArtist();
        player.Press("Face & Hair");
        player.Press("Search");
        // The search takes the keys as soon as it is opened, without a click into it.
        Assert.IsType<TextBox>(player.Window.FocusManager.GetFocusedElement());
        // Type is an iterator and does nothing until it is read. ToList runs it now, while this
        // page is still in front.
        var faults = Type("the first look").ToList();
        player.BeginCareer();

        Given.Fame(60);
        Given.Song("Tide");
        Given.Label();
        Attributes.money = 900_000;
        AchievementManager.playerStats.CareerType = "Triple Threat";
        ScoutingPoolManager.GenerateWeeklyScouts(LabelSize.Regional, "USA", 12, ["Pop"]);
        for (var week = 0; week < 5; week++)
            MarketplaceManager.Instance.ProcessWeeklyMarketplaceUpdate(GameManager.week, GameManager.year);
        // The function list only lends its rows: LIMIT 6 turns it into six equal samples, whatever
        // the rows say.
        Db.Execute("""
            INSERT INTO SampleLibrary (SampleName, InstrumentType, DateAcquired, SourceSongTitle, SourceArtistName, PartType, StatBoosted, BoostAmount, IsActiveLibrary)
            SELECT 'Beat', 'Beat', 1, 'Harbour Lights', 'Odette Lane', 'Beat', 'UrbanAppeal', 9, 1 FROM pragma_function_list LIMIT 6;
            INSERT INTO demo (DemoTitle, Genre, NumberOfSongs, DemoQuality) VALUES ('Tape One', 'Pop', 1, 60)
            """);
        foreach (var (page, open) in (IEnumerable<(string, Action)>)
        [
            ("a song on sale", () =>
            {
                XamlManager.NavigateToMarketplace();
                var market = (MarketplaceViewModel)XamlManager.MainViewModel!.CurrentScreen!;
                market.ViewSongListingCommand.Execute(market.SongListings[0]);
            }),
            ("another song for a sample", () =>
            {
                XamlManager.ShowSampleCreationDialog(1, "Harbour Lights", "Odette Lane", 60);
                ((SampleCreationViewModel)XamlManager.MainViewModel!.ActiveDialog!).BrowseSongsCommand.Execute(null);
            }),
            ("a new song", UIMaster.AddNewSong),
            ("its samples", () =>
            {
                UIMaster.AddNewSong();
                var song = (SongwritingPopupViewModel)XamlManager.MainViewModel!.ActiveDialog!;
                // The samples are two steps behind the first page of a new song.
                song.NextPageCommand.Execute(null);
                song.NextPageCommand.Execute(null);
            }),
            ("scouting", XamlManager.NavigateToScouting),
            ("a product", UIMaster.ShowAddProduct),
            ("a demo", () =>
            {
                UIMaster.ShowSubmitDemoSelection();
                player.Rest();
                player.Press("Harbor & Pine");
            })
        ])
        {
            open();
            player.Rest();
            // AddRange reads the iterator to its end here, before the page is closed below.
            faults.AddRange(Type(page));
            // The pages lie at different depths, so Escape is struck until home offers its button
            // again, eight times at the utmost.
            for (var step = 0; step < 8 && !player.IsOffered("Plan your week"); step++)
                player.Strike(Key.Escape);
        }
        Assert.Equal([], faults);
        Assert.Empty(player.Errors);

        // Whoever pays, signs, sends or writes changes the career.
        IEnumerable<string> Type(string page)
        {
            // Fields that accept a return are left out, as Enter writes a new line there. The list
            // is fixed before the keys begin to change the page.
            var fields = new Explorer(player, _ => { }).Top()!.GetVisualDescendants().OfType<TextBox>().Where(field => field is { IsEffectivelyVisible: true, AcceptsReturn: false }).ToList();
            // A page on which no field is found would otherwise pass without having been tested.
            Assert.True(fields.Count > 0, page);
            foreach (var field in fields)
            {
                // The four values are compared as one after Enter. SQLite's total_changes() grows
                // with each row that the connection inserts, updates or deletes, so a write shows
                // up even where the money stays the same; the dialog is there to notice a page
                // that was closed or replaced.
                var before = (Attributes.money, Changes(), XamlManager.MainViewModel?.ActiveDialog, GameManager.isGameActive);
                field.Focus();
                player.Strike(Key.Enter);
                if ((Attributes.money, Changes(), XamlManager.MainViewModel?.ActiveDialog, GameManager.isGameActive) != before)
                    yield return $"{page}: {AutomationProperties.GetName(field)}";
                // Tab is struck until the page's main button has the focus. The limit lets a page
                // without a way there end as a fault instead of an endless loop.
                for (var tabs = 0; tabs < 100 && !IsAtMain(); tabs++)
                {
                    player.Window.KeyPress(Key.Tab, RawInputModifiers.None, PhysicalKey.Tab, null);
                    // Work that the key has queued is done first, so that the focus is read where
                    // it has come to rest.
                    Dispatcher.UIThread.RunJobs();
                }
                // A list of songs has no answer of its own, and the one of the page behind isn't to be reached.
                if (IsAtMain() != (page != "another song for a sample"))
                    yield return $"{page}: Tab";
                // Only a field with the magnifying glass is a search; the check of Escape is for
                // these.
                if (Extra.GetGlyph(field) != "magnifying-glass")
                    continue;
                // The tabs have led away from the field. Escape then has to empty it and leave it
                // on the screen: a field that is gone means that the page was left too early.
                field.Focus();
                field.Text = "nobody";
                player.Strike(Key.Escape);
                if (!field.IsEffectivelyVisible || field.Text?.Length > 0)
                    yield return $"{page}: Escape";
            }
        }

        // What counts is the focused button, if it is visible and marked either by the class
        // "main" or as a promise.
        bool IsAtMain() => player.Window.FocusManager.GetFocusedElement() is Button { IsEffectivelyVisible: true } button && (button.Classes.Contains("main") || Extra.GetIsPromise(button));
        // While no career is running the count is 0, and a change can only show in the other three
        // values.
        static int Changes() => GameManager.isGameActive ? Db.ExecuteScalar<int>("SELECT total_changes()") : 0;
    }
}
