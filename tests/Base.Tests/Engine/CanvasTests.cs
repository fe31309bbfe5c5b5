/*
 * Tests the engine's canvas elements: popups with their layers and queue, views, input controls
 * and recycled list rows. Question serves as the screen of the popups, and SongList with SongRow
 * as a list that counts the rows it makes. Control values change at once, while showing a popup or
 * switching a view takes effect in a later tick, so the tests call Frames between asking and
 * checking.
 */
namespace KEL.Tests;

public class CanvasTests : EngineTest
{
    private sealed class Question : SceneComponent
    {
        public UiText Title { get; private set; } = null!;
        public UiText Message { get; private set; } = null!;
        public UiButton Yes { get; private set; } = null!;
        public UiButton No { get; private set; } = null!;

        /// <summary>
        /// Created has run by the time Popups.Get returns, so the tests may read these controls
        /// before Show.
        /// </summary>
        protected override void Created()
        {
            Title = new UiText("Title", Object);
            Message = new UiText("Message", Object);
            Yes = new UiButton("Yes", Object);
            No = new UiButton("No", Object) { Text = "Cancel" };
        }
    }

    private sealed class SongRow : UiRow
    {
        public string Shown { get; set; } = "";
    }

    private sealed class SongList : UiList<string, SongRow>
    {
        public int Made { get; private set; }

        protected override SongRow CreateViewsHolder(int itemIndex)
        {
            Made++;
            return new SongRow();
        }

        protected override void UpdateViewsHolder(SongRow row)
        {
            // A row is reused for other items, so the old handler must go or handlers would pile
            // up; the index is read when pressed, not when bound.
            row.Clicked.Clear();
            row.Clicked.Add(() => Picked = Data[row.ItemIndex]);
            row.Shown = Data[row.ItemIndex];
        }

        public string Picked { get; private set; } = "";
    }

    [Fact]
    public void A_popup_opens_once_answers_and_goes()
    {
        Popups.Register<Question>("PopupTwoButtonsHome", "Popup Two Buttons Home");
        Popups.Register<Question>("Ask");
        Assert.Null(Popups.Get(""));
        Assert.Null(Popups.Get("Nobody"));

        var popup = Popups.Get("Ask")!;
        var screen = (Question)popup.Screen;
        var answers = 0;
        popup.SetTexts("Sign?", "It pays well.", "Yes");
        popup.SetEvents(new UiEvent(() => answers++));
        // Three texts were given, so No keeps the caption from its own Created.
        Assert.Equal(("Ask(Clone)", "Sign?", "Yes", "Cancel"), (popup.Name, screen.Title.Text, screen.Yes.Text, screen.No.Text));
        Assert.False(screen.Yes.Press());
        // A second Ask is refused as long as the first exists, even before it is shown;
        // PopupTwoButtonsHome gives a popup at both calls.
        Assert.Null(Popups.Get("Ask"));
        Assert.NotNull(Popups.Get("PopupTwoButtonsHome"));
        Assert.NotNull(Popups.Get("PopupTwoButtonsHome"));

        popup.Show();
        Assert.False(popup.IsVisible);
        Frames(1);
        Assert.True(popup.IsVisible);
        Assert.True(screen.Yes.Press());
        Assert.Equal(1, answers);

        popup.Hide();
        // Hide cuts off presses at once, but the popup itself goes with the next tick, which also
        // frees its name.
        Assert.False(screen.Yes.Press());
        Frames(1);
        Assert.Null(popup.OrNone());
        Assert.Empty(Popups.Open);
        Assert.NotNull(Popups.Get("Ask"));
        Assert.Empty(Errors);
    }

    [Fact]
    public void Popups_lie_by_layer_but_never_below_what_they_were_opened_from()
    {
        var low = Shown("Low", "Foreground");
        var high = Shown("High", "Foremost3");
        var message = Shown("Message", "Highest");
        var picked = Shown("Picked", "Foremost2");
        // Open runs from the lowest to the highest. Picked came last and still lies under message,
        // so the order of opening alone doesn't decide.
        Assert.Equal([low, high, picked, message], Popups.Open);

        high.Hide();
        Frames(2);
        // Sharing a layer with picked doesn't lift low above it: the earlier popup stays beneath.
        low.Layer = "Foremost2";
        Assert.Equal([low, picked, message], Popups.Open);

        static UiPopup Shown(string name, string layer)
        {
            Popups.Register<Question>(name);
            var popup = Popups.Get(name)!;
            popup.Show();
            popup.Layer = layer;
            return popup;
        }
    }

    [Fact]
    public void Queued_popups_come_one_after_the_other()
    {
        Popups.Register<Question>("First");
        Popups.Register<Question>("Second");
        UiPopup first = Popups.Get("First")!, second = Popups.Get("Second")!;
        first.ShowFromQueue();
        second.ShowFromQueue();
        Frames(3);
        Assert.Equal((true, false), (first.IsVisible, second.IsVisible));
        first.Hide();
        // Nothing asks again for the second; hiding the first is enough to bring it up.
        Frames(3);
        Assert.True(second.IsVisible);
    }

    [Fact]
    public void Behind_the_markup_layer_only_later_popups_take_presses()
    {
        var canvas = new UiGroup("MainCanvas");
        Popups.Canvas = canvas;
        Popups.Register<Question>("Before");
        Popups.Register<Question>("After");
        UiPopup before = Popups.Get("Before")!, after = Popups.Get("After")!;
        before.Show();
        Frames(1);
        try
        {
            canvas.TakesInput = false;
            Machine.Markup.Enabled = true;
            // What counts is the order: one popup was shown ahead of the markup layer, this one
            // after the layer was on and the canvas had stopped taking input.
            after.Show();
            Frames(1);
            Assert.False(((Question)before.Screen).Yes.Press());
            Assert.True(((Question)after.Screen).Yes.Press());
        }
        finally
        {
            Machine.Markup.Enabled = false;
        }
    }

    [Fact]
    public void A_button_leads_to_the_view_of_its_identity()
    {
        UiElement home = new("Home"), shop = new("Shop");
        Views.Register("Main", "Home", home);
        Views.Register("Main", "Shop", shop);
        var button = new UiButton("Go", home) { Identity = new ButtonIdentity("Main", "Shop") };
        Views.Show("Main", "Home");
        Frames(1);
        Assert.True(button.Press());
        // The press asks for the switch; the next tick carries it out.
        Assert.False(Views.IsHidden("Main", "Home"));
        Frames(1);
        Assert.Equal((true, false), (Views.IsHidden("Main", "Home"), Views.IsHidden("Main", "Shop")));
    }

    [Fact]
    public void Values_tell_when_they_change_unless_set_quietly()
    {
        var heard = new List<string>();
        object group = new();
        UiToggle red = new() { Group = group }, blue = new() { Group = group };
        red.Changed.Add(on => heard.Add($"red {on}"));
        blue.Changed.Add(on => heard.Add($"blue {on}"));
        red.IsOn = true;
        red.IsOn = true;
        // Blue going on first turns red off, and pressing blue again leaves it on, since the one
        // lit toggle of a group can't be pressed off.
        blue.Press();
        blue.Press();
        Assert.Equal(["red True", "red False", "blue True"], heard);

        heard.Clear();
        var choice = new UiChoice { Options = ["a", "b", "c"] };
        choice.Changed.Add(index => heard.Add(choice.Options[index]));
        // From index 0 Previous wraps round to c and Next wraps back to a; the quiet Set moves to
        // b without a notice.
        choice.Previous();
        choice.Next();
        choice.Set(1, quietly: true);
        Assert.Equal(["c", "a"], heard);
        Assert.Equal("b", choice.Caption);

        // A view loses its row with its list.
        heard.Clear();
        var list = new UiDropDown { Options = ["a", "b", "c"], Selected = 1 };
        list.Changed.Add(index => heard.Add($"row {index}"));
        // Plays a bound view that drops its selection when the options change. The list must put
        // row 1 back, now e, and tell no listener about the detour.
        list.PropertyChanged += (_, change) => list.Selected = change.PropertyName == nameof(list.Options) ? -1 : list.Selected;
        list.Options = ["d", "e"];
        Assert.Equal("e", list.Caption);
        Assert.Empty(heard);

        heard.Clear();
        // Returning '\0' drops the typed character.
        var input = new UiInput { MaxLength = 4, Filter = (_, _, typed) => char.IsDigit(typed) ? typed : '\0' };
        input.Changed.Add(heard.Add);
        input.Type("1a2b3");
        // Three of the four places are taken, so just one 9 goes in at the front; both calls of
        // Type give one notice each.
        input.Type("9999", at: 0);
        Assert.Equal(["123", "9123"], heard);
    }

    [Fact]
    public void A_long_list_recycles_its_rows_and_each_keeps_nothing()
    {
        var list = new SceneObject("Songs").Add<SongList>();
        var notices = 0;
        list.Changed += () => notices++;
        list.Data.InsertAtEnd(Enumerable.Range(0, 1000).Select(i => $"Song {i}"));
        Assert.Equal((1, 1000), (notices, list.Count));

        for (var first = 0; first < 900; first++)
        {
            var row = (SongRow)list.Take(first);
            Assert.Equal($"Song {first}", row.Shown);
            list.Give(row);
            // Giving a row back twice must not store it twice, or Take(7) and Take(8) below would
            // hand out the same row.
            list.Give(row);
        }
        Assert.Equal(1, list.Made);

        UiRow one = list.Take(7), other = list.Take(8);
        Assert.Equal(2, list.Made);
        Assert.True(one.Press());
        Assert.Equal("Song 7", list.Picked);
        Assert.True(other.Press());
        Assert.Equal("Song 8", list.Picked);
    }
}
