using Avalonia;
using Avalonia.Animation;
using Avalonia.Animation.Easings;
using Avalonia.Collections;
using Avalonia.Controls;
using Avalonia.Interactivity;
using Avalonia.Media;
using Avalonia.Metadata;
using Avalonia.Styling;
using Avalonia.Threading;
using Avalonia.VisualTree;
using KEL.Art;

namespace KEL.Desktop;

/// <summary>
/// A page's own scene: a place or a set, the people in it, and what the game fills in. In a wide window it lies behind the
/// column, in a narrow one where it is written. It comes when its pictures are there, and stands still then.
/// </summary>
public class Stage : OnStage
{
    /// <summary>A backdrop ("studio", "home3") or a set ("campfire").</summary>
    public static readonly StyledProperty<string?> PlaceProperty = PlaceView.PlaceProperty.AddOwner<Stage>();
    public static readonly StyledProperty<bool?> NightProperty = PlaceView.NightProperty.AddOwner<Stage>();

    /// <summary>Where in its story a set stands: "sunday". The next step takes the place of the one before when it is ready.</summary>
    public static readonly StyledProperty<string?> StepProperty = AvaloniaProperty.Register<Stage, string?>(nameof(Step));

    /// <summary>The one colour that some sets leave to the game.</summary>
    public static readonly StyledProperty<Color?> HueProperty = AvaloniaProperty.Register<Stage, Color?>(nameof(Hue));

    /// <summary>
    /// Names of those who stand at a set's "1", "2" ..., the nearest first; while no career runs, an Appearance each. An empty name
    /// leaves the place empty, none leaves it to the set's own people.
    /// </summary>
    public static readonly StyledProperty<IEnumerable<object?>?> PeopleProperty = AvaloniaProperty.Register<Stage, IEnumerable<object?>?>(nameof(People));

    /// <summary>Whether the player's band is in the scene with them, and plays there.</summary>
    public static readonly StyledProperty<Company> CompanyProperty = AvaloniaProperty.Register<Stage, Company>(nameof(Company));

    /// <summary>How much higher the scene is drawn in a narrow window, on a screen 812 high: 180 under an event's card.</summary>
    public static readonly StyledProperty<double> LiftProperty = PlaceView.LiftProperty.AddOwner<Stage>();

    /// <summary>The share of a narrow window that the scene takes, from the top; 1 lays it behind everything.</summary>
    public static readonly StyledProperty<double> TallProperty = AvaloniaProperty.Register<Stage, double>(nameof(Tall), 1);

    /// <summary>In a narrow window it goes up with what the page scrolls, which has the whole page then.</summary>
    public static readonly StyledProperty<bool> LeavesFirstProperty = AvaloniaProperty.Register<Stage, bool>(nameof(LeavesFirst));

    /// <summary>The career's figures leave while this scene stands.</summary>
    public static readonly StyledProperty<bool> IsAloneProperty = AvaloniaProperty.Register<Stage, bool>(nameof(IsAlone));

    /// <summary>The whole window is its stage: nothing stands in a column.</summary>
    public static readonly StyledProperty<bool> IsWholeProperty = AvaloniaProperty.Register<Stage, bool>(nameof(IsWhole));

    /// <summary>What fills the scene's areas takes presses, such as a sheet to sign. Otherwise a press beside the column does nothing.</summary>
    public static readonly StyledProperty<bool> TakesPressesProperty = AvaloniaProperty.Register<Stage, bool>(nameof(TakesPresses));

    /// <summary>How near the scene is seen. It glides there; beside it nothing but the scene moves.</summary>
    public static readonly StyledProperty<ITransform?> CameraProperty = AvaloniaProperty.Register<Stage, ITransform?>(nameof(Camera));

    /// <summary>What of the artist is seen, and how near. Everybody else comes nearer with them.</summary>
    public static readonly StyledProperty<Closeness> ClosenessProperty = AvaloniaProperty.Register<Stage, Closeness>(nameof(Closeness), Closeness.Whole);

    /// <summary>How far beside their place, to the left below 0, people begin who come into a scene that stands already. They walk from there.</summary>
    public static readonly StyledProperty<double> NewcomersFromProperty = AvaloniaProperty.Register<Stage, double>(nameof(NewcomersFrom));

    /// <summary>The area that a control fills. Several of one name take its places in turn.</summary>
    public static readonly AttachedProperty<string?> AreaProperty = AvaloniaProperty.RegisterAttached<Stage, Control, string?>("Area");

    private static readonly TimeSpan patience = TimeSpan.FromSeconds(3);

    private static readonly Animation come = new()
    {
        Duration = TimeSpan.FromMilliseconds(250), Easing = new CubicEaseOut(),
        Children = { new KeyFrame { Cue = new Cue(0), Setters = { new Setter(OpacityProperty, 0.0) } } },
    };

    private readonly Panel frame = new()
    {
        Transitions = [new TransformOperationsTransition
        {
            Property = RenderTransformProperty, Duration = TimeSpan.FromMilliseconds(800), Easing = new CubicEaseOut()
        }]
    };
    private Scenery? front;
    private bool willBuild;

    /// <summary>The window that the scene was made for; none before there is one.</summary>
    private bool? isWide;

    public Stage()
    {
        Child = frame;
        frame.SizeChanged += (_, change) =>
        {
            if (Column.IsWide(change.NewSize) != isWide)
                Build();
        };
        Parts.CollectionChanged += (_, change) =>
        {
            // Actors bind to what the stage binds to. As children of its scene they would go with it.
            foreach (var actor in change.NewItems?.OfType<Actor>() ?? [])
                ((ISetLogicalParent)actor).SetParent(this);
            Build();
        };
    }

    public string? Place { get => GetValue(PlaceProperty); set => SetValue(PlaceProperty, value); }
    public bool? Night { get => GetValue(NightProperty); set => SetValue(NightProperty, value); }
    public string? Step { get => GetValue(StepProperty); set => SetValue(StepProperty, value); }
    public Color? Hue { get => GetValue(HueProperty); set => SetValue(HueProperty, value); }
    public IEnumerable<object?>? People { get => GetValue(PeopleProperty); set => SetValue(PeopleProperty, value); }
    public Company Company { get => GetValue(CompanyProperty); set => SetValue(CompanyProperty, value); }
    public double Lift { get => GetValue(LiftProperty); set => SetValue(LiftProperty, value); }
    public double Tall { get => GetValue(TallProperty); set => SetValue(TallProperty, value); }
    public bool LeavesFirst { get => GetValue(LeavesFirstProperty); set => SetValue(LeavesFirstProperty, value); }
    public bool IsAlone { get => GetValue(IsAloneProperty); set => SetValue(IsAloneProperty, value); }
    public bool IsWhole { get => GetValue(IsWholeProperty); set => SetValue(IsWholeProperty, value); }
    public ITransform? Camera { get => GetValue(CameraProperty); set => SetValue(CameraProperty, value); }
    public Closeness Closeness { get => GetValue(ClosenessProperty); set => SetValue(ClosenessProperty, value); }
    public double NewcomersFrom { get => GetValue(NewcomersFromProperty); set => SetValue(NewcomersFromProperty, value); }
    public bool TakesPresses { get => GetValue(TakesPressesProperty); set => SetValue(TakesPressesProperty, value); }

    /// <summary>Actors, and controls with an area.</summary>
    [Content]
    public AvaloniaList<StyledElement> Parts { get; } = [];

    /// <summary>Whose page is open: of a band, who has stepped forward.</summary>
    protected internal virtual string? InFront => null;

    /// <summary>Something of it can be seen.</summary>
    internal bool IsReady { get; private set; }

    /// <summary>The career's figures have no room beside what is seen, or about to be.</summary>
    internal bool IsFull => IsAlone || front is { IsAlone: true, Parent: not null };

    public static string? GetArea(Control on) => on.GetValue(AreaProperty);
    public static void SetArea(Control on, string? value) => on.SetValue(AreaProperty, value);

    /// <summary>Gives a thing the area of the stage that it is to fill.</summary>
    protected static T In<T>(string area, T thing) where T : Control
    {
        SetArea(thing, area);
        return thing;
    }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property == PlaceProperty && string.IsNullOrEmpty(Place) != string.IsNullOrEmpty(change.OldValue as string))
        {
            // Without a place there is no stage, and its page has the room.
            RaiseEvent(new RoutedEventArgs(Layers.ChangedEvent));
            this.FindAncestorOfType<Page>()?.InvalidateMeasure();
        }
        else if (change.Property == IsVisibleProperty)
        {
            // A narrow window may have no room for it.
            this.FindAncestorOfType<Page>()?.InvalidateMeasure();
        }
        if (change.Property == PlaceProperty || change.Property == StepProperty || change.Property == NightProperty
            || change.Property == HueProperty || change.Property == PeopleProperty || change.Property == CompanyProperty)
        {
            Build();
        }
        else if (change.Property == IsAloneProperty)
        {
            RaiseEvent(new RoutedEventArgs(Layers.ChangedEvent));
        }
        else if (change.Property == CameraProperty)
        {
            frame.RenderTransform = Camera;
        }
        else if (change.Property == ClosenessProperty)
        {
            foreach (var scene in frame.Children.OfType<Scenery>())
                scene.ComeNear();
        }
        else if (change.Property == LiftProperty || change.Property == TallProperty)
        {
            foreach (var scene in frame.Children)
                scene.InvalidateArrange();
        }
    }

    /// <summary>Once for all that changes together, and when the window's size is known.</summary>
    protected void Build()
    {
        if (willBuild)
            return;
        willBuild = true;
        Dispatcher.UIThread.Post(() =>
        {
            willBuild = false;
            if (string.IsNullOrEmpty(Place))
            {
                frame.Children.Clear();
                (frame.Background, IsReady) = (null, false);
                return;
            }
            // Without a window it is made as soon as it has a size.
            if ((frame.Bounds.Size is { Width: > 0, Height: > 0 } known ? known : TopLevel.GetTopLevel(this) is { } window ? Column.RoomIn(window.ClientSize) : (Size?)null) is not { } size)
                return;
            isWide = Column.IsWide(size);
            var moment = Moment.Of(Place, Step, isWide == false, Company != Company.Alone && Bandmate.All.Count > 0) with
            {
                Chosen = Hue is { } colour ? $"#{colour.ToUInt32() & 0xFFFFFF:X6}" : null
            };
            var next = new Scenery(this, moment, size) { Opacity = 0 };
            frame.Children.Add(next);
            // What can be pressed is there at once; later it changes over with the step.
            if (frame.Children.Count == 1)
                next.Fill(Parts.OfType<Control>());
            var late = DispatcherTimer.RunOnce(() => next.IsLate = true, patience);
            next.Completed += () =>
            {
                late.Dispose();
                Show(next);
            };
        }, DispatcherPriority.Loaded);
    }

    private async void Show(Scenery next)
    {
        var before = frame.Children.TakeWhile(scene => scene != next).ToArray();
        var hasWindowClosed = frame.IsAttachedToVisualTree() && TopLevel.GetTopLevel(frame) is null;
        // A scene may be ready after one that was asked for later, which has the stage then.
        if (front is not null && frame.Children.IndexOf(front) >= before.Length || before.Length == frame.Children.Count || hasWindowClosed)
            return;
        var wasFull = IsFull;
        front = next;
        next.Opacity = 1;
        // What was kept while nothing could be seen would stay. Each scene is kept by itself: one that fades in over another costs no drawing.
        next.CacheMode = new BitmapCache();
        next.Fill(Parts.OfType<Control>());
        if (!IsReady)
        {
            // On a busy machine the toolkit would go on leaving out what couldn't be seen at first.
            frame.IsVisible = false;
            Dispatcher.UIThread.Post(() => frame.IsVisible = true, DispatcherPriority.Background);
            RaiseEvent(new RoutedEventArgs(Layers.ChangedEvent));
        }
        else
        {
            if (NewcomersFrom != 0)
                next.WalkIn(NewcomersFrom, before.OfType<Scenery>().LastOrDefault());
            await come.RunAsync(next);
            if (IsFull != wasFull)
                RaiseEvent(new RoutedEventArgs(Layers.ChangedEvent));
        }
        IsReady = true;
        // Where the picture ends beside the column, the page behind would shine through.
        frame.Background = isWide == true ? Look.Brush("Ink") : null;
        // A page that closes ends the change, too, while its scenes are leaving.
        Dispatcher.UIThread.Post(() => frame.Children.RemoveAll(before));
    }
}
