using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.Primitives;
using Avalonia.Input;
using Avalonia.Interactivity;
using Avalonia.Threading;
using Avalonia.VisualTree;
using KEL.Engine;

namespace KEL.Desktop;

using IStage = KEL.Engine.IStage;

/// <summary>The game's one window. It holds both screen layers, and the stage behind them.</summary>
public sealed partial class MainWindow : Window
{
    private readonly LegacyLayer legacy = new();
    private readonly MarkupLayer markup = new();
    private readonly SoundOut sound = new();
    private readonly DesktopDevice device;
    private readonly SynchronizationContext? own = SynchronizationContext.Current;

    static MainWindow()
    {
        RequestBringIntoViewEvent.AddClassHandler<Control>((_, e) => e.Handled |= isPressing);
        PointerReleasedEvent.AddClassHandler<InputElement>((_, _) => isPressing = false, RoutingStrategies.Bubble, handledEventsToo: true);
        PointerEnteredEvent.AddClassHandler<Button>(Whisper);
        // A finger on a slider's track is mostly on its way down the page: to move the knob it has to take it.
        PointerPressedEvent.AddClassHandler<Slider>((_, e) => e.Handled |= e.Pointer.Type != PointerType.Mouse
            && (e.Source as Visual)?.FindAncestorOfType<Thumb>(includeSelf: true) is null, RoutingStrategies.Tunnel);
        // A full box takes what fits of an emoji.
        TextBox.TextProperty.Changed.AddClassHandler<TextBox>((box, _) =>
        {
            if (box.Text?.Whole() is { } whole && whole != box.Text)
                box.SetCurrentValue(TextBox.TextProperty, whole);
        });
        Likeness.Of = Person.LikenessOf;
        Voice.Give();
        ProposedText.Give();
    }

    public MainWindow()
    {
        Title = "Backline";
        Icon = Logo.Icon();
        (MinWidth, MinHeight) = (320, Column.Lowest);
        device = new DesktopDevice(this);
        Frames = new Frames(this, device, sound);
        var layers = new Layers { Children = { legacy.Below, markup, legacy.Above, markup.AboveAll } };
        layers.Followed += NoteFront;
        Content = layers;
        Place();

        // What the player's input starts belongs to the game: awaited code comes back in a frame.
        foreach (var input in new RoutedEvent[] { PointerPressedEvent, PointerReleasedEvent, PointerMovedEvent, KeyDownEvent, KeyUpEvent, TextInputEvent })
        {
            AddHandler(input, Use(Loop.Context), RoutingStrategies.Tunnel, handledEventsToo: true);
            AddHandler(input, Use(own), RoutingStrategies.Bubble, handledEventsToo: true);
            AddHandler(input, (EventHandler<RoutedEventArgs>)((_, _) => Frames.Wake()), RoutingStrategies.Tunnel, handledEventsToo: true);
        }
        // On the way down the last one added is asked first: Alt+Enter presses nothing, and when a key went down is noted before it presses.
        HearKeys();
        HearPresses();
        AddHandler(KeyDownEvent, SwitchFullScreen, RoutingStrategies.Tunnel);
    }

    internal Frames Frames { get; }

    protected override void OnOpened(EventArgs e)
    {
        base.OnOpened(e);

        // The window is seen first; the game follows.
        Dispatcher.UIThread.Post(Begin, DispatcherPriority.Background);
    }

    protected override void OnClosing(WindowClosingEventArgs e)
    {
        Remember();
        base.OnClosing(e);
    }

    protected override void OnClosed(EventArgs e)
    {
        Frames.Stop();
        Loop.Quit();
        sound.Dispose();
        (Machine.Device, Machine.Markup, Machine.Sound) = (new QuietDevice(), new QuietMarkup(), null);
        base.OnClosed(e);
    }

    private void Begin()
    {
        Machine.Device = device;
        Machine.Markup = markup;
        Machine.Sound = sound;
        var stage = new ToonStage();
        Machine.Stage = stage;
        Machine.Decoder = Decoders.Picture;
        Machine.PictureSize = Decoders.PictureSize;
        Machine.Painter = Painters.Paint;
        Machine.Animator = KEL.Art.MovingPicture.Named;
        Cloud.Pictures = new NamedCovers();
        Machine.SoundDecoder = Decoders.Sound;
        Popups.Fade = 0.18f;
        Loop.Call(GameScene.Create);
        legacy.Attach(Scene.Find("MainCanvas")!);
        Frames.Start();
        stage.Prepare();
        Scripts.Prepare();

        Activated += (_, _) => Loop.Focus(true);
        Deactivated += (_, _) => Loop.Focus(false);
        SizeChanged += (_, _) => Loop.Post(GameManager.CheckDeviceAndSetResolution);
        PropertyChanged += (_, change) =>
        {
            if (change.Property == WindowStateProperty)
                Loop.Pause(WindowState == WindowState.Minimized);
        };
    }

    /// <summary>Listens for the developers' keys, in a build that has their tools.</summary>
    partial void HearDevelopers();

    private static EventHandler<RoutedEventArgs> Use(SynchronizationContext? context) => (_, _) => SynchronizationContext.SetSynchronizationContext(context);

    private static void Sounds(RoutedEventArgs e)
    {
        if (e.Source is not Button { Tag: not "NoSound" } button)
            return;
        if (button.Classes.Contains("tab") || button.Classes.Contains("segment"))
            KELSoundManager.Instance?.PlayTabSwitch();
        else
            SoundBridge.PlayClickSound?.Invoke();
    }

    /// <summary>The pointer comes to something that leads on.</summary>
    private static void Whisper(Button button, PointerEventArgs e)
    {
        if (e.Pointer.Type == PointerType.Mouse && button.IsEffectivelyEnabled && (button.Classes.Contains("main") || button.Classes.Contains("card") || button.Classes.Contains("tab")))
            KELSoundManager.Instance?.PlayButtonHover();
    }
}
