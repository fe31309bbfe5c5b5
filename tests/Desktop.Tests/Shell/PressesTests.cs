/*
 * Sends presses, key strikes and swipes to the game's window in a headless run and checks which of
 * them count. Several tests measure a point before the first press and press that same point
 * again, so the second press meets whatever has come up there since. The gap between the two is a
 * number of player.Look calls, and a missing player.Consider before a press is often the very
 * thing under test. Find and PlaceOf turn a caption into a point and Tap presses it; results are
 * read from the window and from static game state such as Attributes.money.
 */
using Avalonia;
using Avalonia.Automation;
using Avalonia.Controls;
using Avalonia.Headless;
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using Avalonia.VisualTree;
using KEL.Engine;

namespace KEL.Desktop.Tests;

public class PressesTests
{
    /// <summary>A hand that presses everything twice comes one page further, not two: no week is spent that nobody has chosen.</summary>
    [AvaloniaTheory]
    [InlineData(false, 1)]
    [InlineData(true, 1)]
    [InlineData(false, 8)]
    public void A_second_press_isnt_for_what_has_come_since(bool isTouch, int moments)
    {
        // The three cases vary the hand and the gap: a mouse after one moment, a finger after one,
        // a mouse after eight.
        using var player = Player.AtHome(1280, 800);
        Attributes.money = 50_000;
        player.Press("Plan your week");
        player.Press("Take a Holiday");
        // Measured once, before anything is pressed. The second tap must use this old point,
        // because looking the caption up again would follow the button if it moved, or fail if it
        // went.
        var place = PlaceOf(player, "Desert Retreat");
        Tap(player, place, isTouch);
        for (var moment = 0; moment < moments; moment++)
            player.Look();
        Tap(player, place, isTouch);
        player.Rest();
        // The second tap has bought nothing: all 50,000 are there, it is still week 1, and the
        // choice of length that the first tap opened is still waiting.
        Assert.Equal((50_000, 1, true), (Attributes.money, GameManager.week, player.IsOffered("1 Week")));
        // The same choice, pressed on purpose, does go through and leads to week 2. Without this
        // step the test would also pass if the page had stopped listening altogether.
        player.Press("1 Week");
        player.PlayUntilHome();
        Assert.Equal(2, GameManager.week);
    }

    /// <summary>It was meant for what the card lies over now.</summary>
    [AvaloniaFact]
    public void A_card_that_comes_under_the_pointer_isnt_answered_by_it()
    {
        using var player = Player.AtHome();
        var story = Db.QueryFirstRecord<GameEvent>("SELECT * FROM GameEvents WHERE EventName = ?", "The Neighbour's Divorce")!;
        GameEventsManager.QueueEvent(story, "Game Event", new PlaceholderContext());
        // The wait ends only when the card is the active dialog and its first answer can be
        // pressed, which the cast and the lookup below depend on.
        player.WaitFor(() => XamlManager.MainViewModel!.ActiveDialog is EventCardDialogViewModel card && player.IsOffered(card.Options[0].Text), "the card");
        var card = (EventCardDialogViewModel)XamlManager.MainViewModel!.ActiveDialog!;
        var answer = PlaceOf(player, card.Options[0].Text);
        // Pressed as soon as the card is up, with no Consider before it, so the answer must still
        // be on offer afterwards.
        Tap(player, answer);
        player.Rest();
        Assert.True(player.IsOffered(card.Options[0].Text));
        // Consider is the only thing that differs from the first try: the point and the button are
        // the same, and now the press is taken.
        player.Consider();
        Tap(player, answer);
        player.Rest();
        Assert.False(player.IsOffered(card.Options[0].Text));
    }

    /// <summary>Whoever has closed one is there for the next.</summary>
    [AvaloniaFact]
    public void Messages_in_a_row_are_closed_by_a_resting_hand()
    {
        using var player = Player.AtHome();
        TurnNews.TellMessage("First", "Read this.");
        TurnNews.TellMessage("Second", "Read this, too.");
        player.WaitFor(() => player.IsOffered("OK"), "the first message");
        player.Consider();
        var place = PlaceOf(player, "OK");
        Tap(player, place);
        // Waiting for the second message proves that the first tap has closed the first one, so
        // the next tap can only meet its successor.
        player.WaitFor(() => player.Sees("Second"), "the next one");
        for (var moment = 0; moment < 4; moment++)
            player.Look();
        // No Consider here, unlike before the first OK: four moments after the next message is
        // seen, a press on the same point has to be enough to close it.
        Tap(player, place);
        player.Rest();
        Assert.False(player.Sees("Second"));
    }

    /// <summary>The answers that the first press has led to lie where it was.</summary>
    [AvaloniaFact]
    public void A_second_press_on_a_card_chooses_no_career()
    {
        using var player = Player.AtHome(1280, 800);
        UIMaster.TriggerCareerDecisionEvent();
        player.WaitFor(() => player.IsOffered("Think it over"), "the card");
        player.Consider();
        var place = PlaceOf(player, "Think it over");
        Tap(player, place);
        for (var moment = 0; moment < 7; moment++)
            player.Look();
        // Makes sure that the first press has already worked. Otherwise the second tap would only
        // hit the old card again and say nothing about the answers that follow it.
        Assert.False(player.IsOffered("Think it over"));
        Tap(player, place);
        player.Rest();
        // Both checks are needed: no answer has led on to a "Continue", and the career is still
        // "Artist".
        Assert.False(player.Sees("Continue"));
        Assert.Equal("Artist", AchievementManager.playerStats.CareerType);
    }

    /// <summary>Songs for a setlist are chosen one after the other. Whoever has ended an advert hasn't ended the one that moves up.</summary>
    [AvaloniaFact]
    public void A_second_press_isnt_for_the_next_row()
    {
        using var player = Player.AtHome(1280, 800);
        Given.Manager();
        Given.Songs("Tide", "Ebb", "Shore");
        Loop.Call(UIMaster.ShowCreateSetlist);
        // Both presses count here: after the first one the same point takes a second, six moments
        // later, and the setlist ends up with two children. The adverts below are the opposite
        // case.
        PressAgain("Shore", 6);
        Assert.Equal(2, Scene.First<CreateSetlist>()!.setlist.Children.Count);

        // Written straight into the table with a fixed ID, by which the next line finds the record
        // again.
        Db.Execute("INSERT INTO Discs (DiscID, Title, Artist, DiscFormat, Player) VALUES (9001, 'Weather', ?, 'Album', 1)", GameManager.bandName);
        var campaign = AlbumCampaignManager.Create(Discs.Find(9001)!);
        // Three bookings make the counts below readable: 3 less 1 leaves 2 after the first pair of
        // taps, and none may be left at the end.
        foreach (var channel in ActiveAdvertisingManager.ChannelsToBook(campaign)[..3])
            ActiveAdvertisingManager.Book(campaign, channel, 4);
        Loop.Call(Show.ShowManagerHub);
        Loop.Call(ManagerHub.instance!._AlbumStrategy.ShowActiveCampaign);
        var place = PressAgain("Cancel Lamp-post Flyers", 8);
        // Two left means that just one of the two taps has cancelled something, although the next
        // row had eight moments to move up under the pointer.
        Assert.Equal(2, ActiveAdvertisingManager.GetActiveCampaigns(campaign).Count);
        // Who turns the wheel looks at what comes under the pointer.
        PressAgain("Cancel Record Shop Window", 0);
        // A whole notch, against the hundredth of one in PressAgain. The tiny turn mustn't free
        // the pointer for a new press, this one must, so the tap after it can cancel the last
        // advert without any Consider.
        player.Window.MouseWheel(place, new Vector(0, -1));
        Tap(player, place);
        Assert.Empty(ActiveAdvertisingManager.GetActiveCampaigns(campaign));

        // Presses the caption, lets the given number of moments pass and presses the same point
        // again. The point is returned so that a caller can go on pressing there after the caption
        // has gone.
        Point PressAgain(string caption, int moments)
        {
            player.Rest();
            player.Consider();
            player.Consider();  // the page has come by itself
            var place = PlaceOf(player, caption);
            Tap(player, place);
            player.Window.MouseWheel(place, new Vector(0, -0.01));  // a finger that trembles on the mouse's back
            for (var moment = 0; moment < moments; moment++)
                player.Look();
            Tap(player, place);
            player.Rest();
            return place;
        }
    }

    /// <summary>Whoever has seen it leaves it at once.</summary>
    [AvaloniaTheory]
    [InlineData(375, 812, "Write the song")]
    [InlineData(1280, 800, "Write the song")]
    [InlineData(1280, 800, "Write it yourself")]
    public void A_new_song_is_seen_by_who_presses_everything_twice(int width, int height, string write)
    {
        using var player = Player.AtHome(width, height);
        // The member has to be in the table before AddNewSong opens the page, and only the case
        // that writes the song by hand adds him.
        if (write == "Write it yourself")
            Db.Execute("INSERT INTO bandmembers (name, player, role, bandpos) VALUES ('Max', 0, 'Drummer', 2)");
        UIMaster.AddNewSong();
        player.Rest();
        player.Consider();
        var place = PlaceOf(player, write);
        Tap(player, place);
        Wait(6);
        // The second half of the double press, six moments after the first. It may hurry the song
        // along but mustn't dismiss it, which the check for "Not now" shows.
        Tap(player, place);
        Wait(6);
        Assert.True(player.IsOffered("Not now"));
        // Pressed with neither Rest nor Consider before it: this is a press at a newly measured
        // place, and it has to be heard straight away.
        Tap(player, PlaceOf(player, "Not now"));
        player.Rest();
        Assert.False(player.IsOffered("Not now"));

        void Wait(int moments)
        {
            for (var moment = 0; moment < moments; moment++)
                player.Look();
        }
    }

    /// <summary>Who knows the way is on it before they have looked, there and back.</summary>
    [AvaloniaFact]
    public void A_practised_hand_is_heard()
    {
        using var player = Player.AtHome(1280, 800);
        player.Press("Lifestyle");
        // There and back twice, with nothing but TapAndWink in between. Were one tap ignored, the
        // next caption wouldn't be found or the check at the end of the round would fail.
        foreach (var page in (string[])["Homes", "Shop"])
        {
            TapAndWink(page);
            TapAndWink("Back");
            Assert.True(player.IsOffered(page));
        }

        // Home comes back by itself, too, and nobody has to look what it is.
        player.Press("Home");
        XamlManager.NavigateToSongsCatalog();
        player.Rest();
        // The page is left by code and not by a press, so home appears without the player's doing.
        // Five moments later a tap on it must count all the same.
        Shell.Leave(XamlManager.MainViewModel!.CurrentScreen!);
        for (var moment = 0; moment < 5; moment++)
            player.Look();
        TapAndWink("Plan your week");
        Assert.True(player.IsOffered("Practice"));
        player.Press("Back");
        player.Press("Lifestyle");

        // A key leaves no hand resting anywhere: the mouse that comes after it means what it presses.
        Find(player, "Homes").Focus();
        player.Consider();
        player.Window.KeyPress(Key.Enter, RawInputModifiers.None, PhysicalKey.None, null);
        player.Window.KeyRelease(Key.Enter, RawInputModifiers.None, PhysicalKey.None, null);
        for (var moment = 0; moment < 9; moment++)
            player.Look();
        TapAndWink("Loft");
        Assert.True(player.Sees("Rent Loft?"));

        // The page is there after the first three moments.
        void TapAndWink(string caption)
        {
            // The caption is looked up anew for each tap, so it must be on show by the time the
            // five moments of the tap before have passed.
            Tap(player, PlaceOf(player, caption));
            for (var moment = 0; moment < 5; moment++)
                player.Look();
        }
    }

    [AvaloniaFact]
    public void A_key_that_is_struck_twice_or_held_answers_nothing_new()
    {
        using var player = Player.AtHome(1280, 800);
        Attributes.money = 50_000;
        player.Press("Lifestyle");
        player.Press("Homes");
        player.Rest();
        Find(player, "Loft").Focus();
        // This strike opens the question about the rent; all that follow until the release are the
        // ones that mustn't answer it.
        Strike();
        player.Look();
        Strike();
        // Twenty presses without a release are what a held key sends. The release comes only after
        // the check, so that the key counts as held throughout.
        for (var moment = 0; moment < 20; moment++)
        {
            player.Window.KeyPress(Key.Enter, RawInputModifiers.None, PhysicalKey.None, null);
            player.Look();
        }
        Assert.Equal((50_000, true), (Attributes.money, player.Sees("Rent Loft?")));
        player.Window.KeyRelease(Key.Enter, RawInputModifiers.None, PhysicalKey.None, null);
        // What costs money has to be chosen.
        player.Strike(Key.Enter);
        Assert.Equal((50_000, true), (Attributes.money, player.Sees("Rent Loft?")));
        player.Strike(Key.Tab, Key.Tab, Key.Enter);
        Assert.Equal((49_100, false), (Attributes.money, player.Sees("Rent Loft?")));

        // Messages are closed as fast as they come.
        foreach (var message in (string[])["First", "Second", "Third"])
            UIMaster.ShowPopupFromQueue(message, "Read this.");
        // Three messages, three strikes, five moments before each: one strike that went unheard
        // would leave a message open and fail the check below.
        for (var strikes = 0; strikes < 3; strikes++)
        {
            for (var moment = 0; moment < 5; moment++)
                player.Look();
            Strike();
        }
        player.Rest();
        Assert.DoesNotContain(Popups.Open, popup => popup.IsHighest);

        // One that comes up while a tour's evenings are passed is still to be read.
        UIMaster.ShowPopupFromQueue("Fourth", "Read this.");
        for (var moment = 0; moment < 5; moment++)
            player.Look();
        // The five moments and the strike are the same as for the three messages above; Skip is
        // the only step between them, and because of it the message has to stay open.
        Item.Skip();
        Strike();
        player.Rest();
        Assert.Contains(Popups.Open, popup => popup.IsHighest);

        // Press and release go straight to the window with no moment between them, so the callers
        // alone decide how much time lies around a strike.
        void Strike()
        {
            player.Window.KeyPress(Key.Enter, RawInputModifiers.None, PhysicalKey.None, null);
            player.Window.KeyRelease(Key.Enter, RawInputModifiers.None, PhysicalKey.None, null);
        }
    }

    /// <summary>Plus counts each press; what a press opens in its place a second one doesn't close again; a word is chosen.</summary>
    [AvaloniaFact]
    public void Two_presses_are_two_only_where_they_are_meant()
    {
        using var player = new Player(1280, 800);
        player.Press("Create New Save");
        player.Press("Continue");
        player.Type("First name", "Mara Jane");
        player.Type("Last name", "Quill");
        var name = player.Window.GetVisualDescendants().OfType<TextBox>().First(box => box.Text == "Mara Jane");
        // The point lies 24 units into the box, within the first word. Two quick presses must
        // select that word and not the whole name; Trim drops a space that may be selected with
        // it.
        TapTwice(name.TranslatePoint(new Point(24, name.Bounds.Height / 2), player.Window)!.Value);
        Assert.Equal("Mara", name.SelectedText.Trim());
        player.Press("Continue");
        player.Rest();
        var singing = (SkillRow)Find(player, "More Singing").DataContext!;
        // Read before the presses because only the difference matters: a 3 would have to become a
        // 5. A 4 would mean that the second press had been swallowed.
        var before = int.Parse(singing.VarValue.Text);
        TapTwice(PlaceOf(player, "More Singing"));
        Assert.Equal(before + 2, int.Parse(singing.VarValue.Text));
        player.Press("Continue");
        player.BeginCareer();
        player.Press("World");
        player.Press("Charts");
        player.Rest();
        // Takes the first visible row whose point lies below 300 in the window. The first press
        // opens the row's details, and "Peak" still being in sight shows that the second hasn't
        // closed them.
        TapTwice(player.Window.GetVisualDescendants().OfType<Row>().Where(row => row.IsEffectivelyVisible)
            .Select(row => row.TranslatePoint(new Point(200, 20), player.Window)!.Value).First(place => place.Y > 300));
        player.Rest();
        Assert.True(player.Sees("Peak"));

        // One moment between the presses is the shortest gap that still lets the window react to
        // the first.
        void TapTwice(Point place)
        {
            Tap(player, place);
            player.Look();
            Tap(player, place);
        }
    }

    /// <summary>Whoever turns a page by finger begins anywhere on it, and may find that there is nothing to turn.</summary>
    [AvaloniaFact]
    public void A_finger_on_its_way_over_the_page_changes_nothing()
    {
        using var player = new Player();
        player.Press("Create New Save");
        player.Press("Continue");
        var age = player.Window.GetVisualDescendants().OfType<Slider>().First(slider => slider.IsEffectivelyVisible);
        age.BringIntoView();
        player.Rest();
        // The point is 4 units from the slider's right end, so a press that counted would be
        // likely to show as a changed age.
        var (before, end) = (age.Value, age.TranslatePoint(new Point(age.Bounds.Width - 4, age.Bounds.Height / 2), player.Window)!.Value);
        Assert.NotNull(player.Window.InputHitTest(end));  // it came into sight although something has just been pressed
        Swipe(end);
        // Moves the mouse after the finger has been lifted. A slider that still held on to the
        // pointer would follow it 80 units to the left and change its value.
        player.Window.MouseMove(end - new Point(80, 0));
        Assert.Equal(before, age.Value);

        player.Press("Back");
        player.Press("Back");
        player.StartCareer();
        player.Press("Plan your week");
        player.Press("Write Songs");
        player.Press("Write Songs (solo)");
        player.Rest();
        Swipe(PlaceOf(player, "8 Weeks"));
        Assert.True(player.IsOffered("8 Weeks"));
        // A plain touch on the same button does choose it, so it was the movement, and not a dead
        // button, that kept the swipe from doing so.
        Tap(player, PlaceOf(player, "8 Weeks"), isTouch: true);
        player.Rest();
        Assert.False(player.IsOffered("8 Weeks"));

        // Drags a finger upwards by 24 units in six steps of 4 and lifts it where it ended.
        // Consider comes first, so that a swipe without effect can't be put down to a press made
        // too early.
        void Swipe(Point place)
        {
            player.Consider();
            var finger = player.Window.TouchBegin(place);
            for (var way = 4; way <= 24; way += 4)
                player.Window.TouchMove(finger, place - new Point(0, way));
            player.Window.TouchEnd(finger, place - new Point(0, 24));
            player.Rest();
        }
    }

    /// <summary>It was to stop the list, or to press the row that is half in sight: neither may slip away under the finger.</summary>
    [AvaloniaFact]
    public void A_finger_presses_what_it_sees()
    {
        using var player = Player.AtHome(1280, 800);
        player.Press("World");
        player.Press("Charts");
        player.Rest();
        player.Consider();
        var row = player.Window.GetVisualDescendants().OfType<Row>().First(row => row.IsEffectivelyVisible && row.Title?.Length > 0);
        var list = row.FindAncestorOfType<ScrollViewer>()!;
        var middle = list.TranslatePoint(new Point(200, list.Bounds.Height / 2), player.Window)!.Value;
        // Sets the list moving by hand just before the finger lands. That tap may only stop it, so
        // no details open; the next one, 4 units above the lower edge, has to open the row there.
        row.RaiseEvent(new ScrollGestureEventArgs(1, new Vector(0, 12)));
        Tap(player, middle, isTouch: true);
        player.Rest();
        Assert.False(player.Sees("Peak"));
        Tap(player, list.TranslatePoint(new Point(200, list.Bounds.Height - 4), player.Window)!.Value, isTouch: true);
        player.Rest();
        Assert.True(player.Sees("Peak"));

        XamlManager.ShowGameSettingsDialog();
        player.Rest();
        player.Consider();
        var sounds = player.Window.GetVisualDescendants().OfType<SwitchRow>().First(row => row.IsEffectivelyVisible && row.Title == "Sound effects");
        // Two ways times two places make four rounds: a finger that moves 20 units up leaves the
        // switch alone, one that stays turns it, near the left end as well as the right.
        foreach (var (way, isTurned) in ((double, bool)[])[(20, false), (0, true)])
        {
            foreach (var x in (double[])[20, sounds.Bounds.Width - 20])
            {
                // The state is read anew in each round, since the rounds without movement turn the
                // switch and the next one starts from there.
                var (wasOn, place) = (sounds.IsOn, sounds.TranslatePoint(new Point(x, sounds.Bounds.Height - 12), player.Window)!.Value);
                player.Consider();
                var finger = player.Window.TouchBegin(place);
                player.Window.TouchMove(finger, place - new Point(0, way));
                player.Window.TouchEnd(finger, place - new Point(0, way));
                player.Rest();
                Assert.Equal(isTurned, sounds.IsOn != wasOn);
            }
        }
    }

    /// <summary>No mixture of both comes out. What the player has typed is kept, also on a page that has come back.</summary>
    [AvaloniaTheory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_is_typed_takes_the_place_of_what_was_proposed(bool isTouch)
    {
        using var player = Player.AtHome();
        XamlManager.NavigateToSongsCatalog();
        player.Press("Write a song", index: 1);
        // The first press into a proposed title selects all of it, which is why the typed word
        // replaces it instead of landing in its middle.
        Press(0.7);
        player.Window.KeyTextInput("Fast");
        Assert.Equal("Fast", Title().Text);
        player.Press("What the genre asks for");
        player.Press("OK");
        // After the detour to another page the title counts as typed: a press selects nothing, so
        // the player's words aren't overwritten by the next letter.
        Assert.Equal("", Press(0.7));
        player.Press("Another title");
        // A new proposal is selected whole again, but only by the first press; the second one, at
        // 0.3 of the width, selects nothing.
        Assert.Equal(Title().Text, Press(0.7));
        Assert.Equal("", Press(0.3));

        TextBox Title() => FieldOf(player, "Title");
        string Press(double at) => SelectedBy(player, Title(), at, isTouch);
    }

    /// <summary>The game takes emoji apart to see that they are whole.</summary>
    [AvaloniaFact]
    public void A_typed_name_with_an_emoji_is_kept_like_any_other()
    {
        using var player = new Player();
        player.Press("Create New Save");
        player.Press("Continue");
        // The emoji takes two UTF-16 units. If the name weren't recognised as typed once the page
        // is back, the press would select it as it does a proposal.
        player.Type("First name", "Mara 🌊");
        player.Type("Last name", "Quill");
        player.Press("Continue");
        player.Press("Back");
        Assert.Equal("", SelectedBy(player, FieldOf(player, "First name"), 0.7));
    }

    /// <summary>
    /// Takes the last match in tree order, for more than one page in the tree may have a field with
    /// this label. With no match it throws.
    /// </summary>
    private static TextBox FieldOf(Player player, string label) => player.Window.GetVisualDescendants().OfType<Field>()
        .Last(field => field.IsEffectivelyVisible && field.Label == label).GetVisualDescendants().OfType<TextBox>().First();

    /// <summary>What is selected after a press into a field, at this share of its width.</summary>
    private static string SelectedBy(Player player, TextBox field, double at, bool isTouch = false)
    {
        // Consider makes sure that the press is heard; an empty result then means that nothing was
        // selected, not that the press was ignored.
        player.Consider();
        Tap(player, field.TranslatePoint(new Point(field.Bounds.Width * at, field.Bounds.Height / 2), player.Window)!.Value, isTouch);
        player.Rest();
        return field.SelectedText;
    }

    /// <summary>
    /// Presses and lets go at one point, by finger or by mouse. No time is added before or after,
    /// so the gap between two taps is wholly up to the caller.
    /// </summary>
    private static void Tap(Player player, Point place, bool isTouch = false)
    {
        if (isTouch)
        {
            player.Window.TouchEnd(player.Window.TouchBegin(place), place);
            return;
        }
        player.Feel("MouseDown", place, MouseButton.Left, RawInputModifiers.None);
        player.Feel("MouseUp", place, MouseButton.Left, RawInputModifiers.None);
    }

    /// <summary>
    /// The middle of the button in the window's coordinates. The var pattern matches whatever it is
    /// given and only names the button, so a missing caption shows as an exception from Find.
    /// </summary>
    private static Point PlaceOf(Player player, string caption) => Find(player, caption) is var button
        ? button.TranslatePoint(new Point(button.Bounds.Width / 2, button.Bounds.Height / 2), player.Window)!.Value : default;

    /// <summary>
    /// A button's caption is its automation name, else its title if it is a Row, else its content
    /// if that is a string. The last visible match wins, and without one it throws.
    /// </summary>
    private static Button Find(Player player, string caption) => player.Window.GetVisualDescendants().OfType<Button>()
        .Last(button => button.IsEffectivelyVisible && (AutomationProperties.GetName(button) ?? (button as Row)?.Title ?? button.Content as string) == caption);
}
