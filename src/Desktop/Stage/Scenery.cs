using Avalonia;
using Avalonia.Animation;
using Avalonia.Animation.Easings;
using Avalonia.Controls;
using Avalonia.Controls.Shapes;
using Avalonia.Media;
using Avalonia.Media.Imaging;
using Avalonia.Media.Immutable;
using Avalonia.Styling;
using Avalonia.VisualTree;
using KEL.Art;

namespace KEL.Desktop;

/// <summary>One moment of a <see cref="Stage"/>, as it is drawn: layers and figures share one scale, whatever the window's shape.</summary>
internal sealed class Scenery : Panel
{
    private static readonly IBrush underFeet =
        new ImmutableRadialGradientBrush([new(0, new Color(150, 8, 6, 14)), new(0.55, new Color(110, 8, 6, 14)), new(1, new Color(0, 8, 6, 14))], radius: 0.5);

    private const double PeopleTop = 190, FreeEdge = 8;

    /// <summary>How far a page's round buttons reach in from the window's edge.</summary>
    private const double Buttons = 60;

    /// <summary>Where instruments are drawn, and for how tall a player.</summary>
    private static readonly (float X, float Feet, float Height) drawn = (366, 722, 520);

    /// <summary>Where the things are drawn that cheering people hold up, and for how tall a person.</summary>
    private static readonly (float X, float Feet, float Height) held = (187.5f, 684, 555);

    private readonly Stage stage;
    private readonly Moment moment;
    private readonly List<PlaceView> layers;
    private readonly Areas behind, before;
    private readonly List<(Control View, Ellipse? Shadow, Func<Stand> Stand)> figures = [];
    private readonly List<(PlaceView View, Stand Stand)> instruments = [];
    private readonly List<(Actor Actor, EventHandler<AvaloniaPropertyChangedEventArgs> Follow)> followed = [];
    private readonly Ensemble band;
    private Closeness seen;
    private TimeSpan? lastStep;

    /// <param name="size">Of the window: how much room a band has.</param>
    public Scenery(Stage stage, Moment moment, Size size)
    {
        (this.stage, this.moment, seen, IsAlone) = (stage, moment, stage.Closeness, stage.IsAlone);
        (ClipToBounds, Background) = (true, Look.Brush("Ink"));
        layers = [Layer(moment.Back), Layer(moment.Front), Layer(moment.Added)];
        (behind, before) = (new(moment, isInFront: false), new(moment, isInFront: true));
        RenderOptions.SetBitmapBlendingMode(layers[2], BitmapBlendingMode.Screen);
        Children.AddRange([layers[0], behind]);
        var isWide = Column.IsWide(size);
        var scale = (isWide ? Column.Stage(size, moment.IsSet, moment.Near, stage.IsWhole)
            : stage.Tall < 1 && !moment.IsNarrow ? Column.Above(size, stage.Tall, PeopleTop + stage.Lift) : Column.Behind(size, 0)).Width / Art.Place.Width;
        var isBesideBroad = isWide && stage.FindAncestorOfType<Page>() is { IsBroad: true };
        var half = (isWide && !stage.IsWhole ? Column.In(size, isBesideBroad).Left : size.Width) / 2 / scale;
        // What the band leaves free at its left stays in sight, however small the window is. A narrow one shows a place's own middle.
        if (!isWide)
            this.moment = moment = moment with { Middle = Art.Place.Middle };
        else if (stage.Company != Company.Alone && moment is { InRows: true, BandFrom: not null, Areas.Count: > 0 } && Bandmate.All.Count > 0)
            this.moment = moment = moment with { Middle = (float)Math.Min(moment.Middle, moment.Areas.Values.Min(area => area.Quads.Min(quad => quad.Min(corner => corner[0]))) - FreeEdge + half) };
        var taken = isWide && stage is { DataContext: HomeScreen, IsAlone: false } ? Column.Doors * Column.Zoom(size) / scale
            : moment.BandFrom is { } from ? from - moment.Middle + half
            : 0;
        band = new(moment, stage.Company, stage.Parts.OfType<Actor>().FirstOrDefault(actor => actor.Who == "artist")?.Pose, stage.InFront, (float)half,
            (float)taken, isTight: !isWide, isClose: isBesideBroad || moment.BandFrom is not null, buttons: stage.Tall < 1 ? (float)(Buttons / scale) : 0,
            [.. stage.People?.Select(person => (person as SessionChoice)?.Name ?? person) ?? [],
                .. stage.Parts.OfType<Actor>().Select(actor => actor.Person).OfType<string>()]);
        // The light shines on one place in the middle, where others of the band would look like ghosts.
        if (band.IsGathered)
            Children.Add(layers[2]);
        Enter(band.Figures.Where(stand => !stand.IsNear));
        // Whom a set knows, and this step has no place for, isn't there; nor is nobody.
        foreach (var actor in stage.Parts.OfType<Actor>().Where(actor => actor.Person != "" && band.Figures.All(stand => stand.Who != actor.Who) && (actor.Who == "artist" || !moment.People.ContainsKey(actor.Who))))
            Add(new Stand(actor.Who, 187.5f, 650, 440, ""), actor);
        Children.AddRange([layers[1], before]);
        Enter(band.Figures.Where(stand => stand.IsNear));
        if (!band.IsGathered)
            Children.Add(layers[2]);
        foreach (var picture in Children.OfType<PictureView>())
            picture.Arrived += Follow;
        foreach (var live in Children.OfType<StageView>())
            live.Arrived += Follow;
    }

    /// <summary>The scene leaves the career's figures no room.</summary>
    public bool IsAlone { get; }

    /// <summary>Without the room the people in it would stand in the dark.</summary>
    public bool HasRoom => layers[0].IsComplete;

    /// <summary>The scene isn't waited for any longer: it comes as soon as the room is there.</summary>
    public bool IsLate
    {
        get;
        set
        {
            field = value;
            Follow();
        }
    }

    /// <summary>All its pictures are there.</summary>
    public event Action? Completed;

    private void Enter(IEnumerable<Stand> people)
    {
        foreach (var stand in people)
        {
            if (stage.Parts.OfType<Actor>().FirstOrDefault(actor => actor.Who == stand.Who) is { } actor)
                Add(stand, actor);
            else if (Guest(stand.Who) is { } person)
                Add(HasGuitar(stand) ? stand : stand with { Pose = "casual" }, person);
        }
    }

    /// <summary>On their stages acts have a guitar where one is often played, but not each has somebody there who does.</summary>
    private bool HasGuitar(Stand stand) => stage.Place is not ("act-stage" or "record-stage" or "small-club") || !stand.Pose.StartsWith("guitar", StringComparison.Ordinal)
        || !int.TryParse(stand.Who, out var place) || stage.People?.ElementAtOrDefault(place - 1) is not string name
        || Bandmate.HangsOnPlayer(ActBook.InstrumentOf(name));

    /// <summary>Glides to what is to be seen, and is there at once where drawing takes its time.</summary>
    public void ComeNear()
    {
        if (!StageView.IsCheap || TopLevel.GetTopLevel(this) is not { } window)
        {
            (seen, lastStep) = (stage.Closeness, null);
        }
        else if (lastStep is null)
        {
            lastStep = TimeSpan.Zero;
            window.RequestAnimationFrame(Glide);
        }
        InvalidateArrange();
    }

    private void Glide(TimeSpan now)
    {
        var (to, passed) = (stage.Closeness, lastStep is { Ticks: > 0 } last ? (float)(now - last).TotalSeconds : 0.016f);
        var part = 1 - MathF.Exp(-10 * passed);
        seen = new(seen.Across + (to.Across - seen.Across) * part, seen.Down + (to.Down - seen.Down) * part, seen.Factor + (to.Factor - seen.Factor) * part);
        lastStep = now;
        if (Math.Abs(seen.Factor - to.Factor) + Math.Abs(seen.Down - to.Down) + Math.Abs(seen.Across - to.Across) < 0.004 || TopLevel.GetTopLevel(this) is not { } window)
            (seen, lastStep) = (to, null);
        else
            window.RequestAnimationFrame(Glide);
        InvalidateArrange();
    }

    /// <summary>Where the place lies when the artist is seen as near as the page wants.</summary>
    private Rect Near(Rect room, Size size, bool isWide)
    {
        if (seen.Factor <= 1 || moment.Figures.LastOrDefault(stand => stand.Who == "artist") is not { } artist)
            return room;
        var scale = room.Width / Art.Place.Width;
        var at = new Point(room.Left + (artist.X + Art.Place.Left + (seen.Across - 0.5) * artist.Height * 0.5) * scale,
            room.Top + (artist.Feet - (1 - seen.Down) * artist.Height) * scale);
        var middle = isWide ? new Point(Column.In(size).Left / 2, size.Height * 0.45) : new Point(size.Width / 2, size.Height * stage.Tall * 0.52);
        // The whole figure stays where it stands.
        middle = at + (middle - at) * Math.Min(1, (seen.Factor - 1) / 0.7);
        var near = new Rect(middle + (room.TopLeft - at) * seen.Factor, room.Size * seen.Factor);
        // Below the feet the place goes on.
        var bottom = Math.Min(isWide ? size.Height : size.Height * stage.Tall, room.Bottom);
        return near.Bottom < bottom ? near.Translate(new Vector(0, bottom - near.Bottom)) : near;
    }

    private PlaceLight Light => moment.Light ?? PlaceView.LightOf(stage.Night);

    public void Fill(IEnumerable<Control> things)
    {
        foreach (var thing in things)
        {
            var place = Stage.GetArea(thing) is { } area && moment.Areas.TryGetValue(area, out var known) && known.InFront ? before : behind;
            if (thing.Parent == place)
                continue;
            (thing.Parent as Panel)?.Children.Remove(thing);
            place.Children.Add(thing);
        }
    }

    /// <summary>Who wasn't in the scene before comes to their place from beside it.</summary>
    public void WalkIn(double from, Scenery? before)
    {
        if (GameManager.ShouldUseStaticCharacterPortraitInMenus)
            return;
        var known = (before?.Children.OfType<StillFigure>() ?? []).Select(figure => figure.Person).ToHashSet();
        foreach (var newcomer in Children.OfType<StillFigure>().Where(figure => !known.Contains(figure.Person)))
        {
            _ = new Animation
            {
                Duration = TimeSpan.FromMilliseconds(500), Easing = new CubicEaseOut(),
                Children = { new KeyFrame { Cue = new Cue(0), Setters = { new Setter(TranslateTransform.XProperty, from) } } },
            }.RunAsync(newcomer);
        }
    }

    /// <summary>The actors stay for the next scene, and would keep this one with all its pictures.</summary>
    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property != ParentProperty || Parent is not null)
            return;
        foreach (var (actor, follow) in followed)
            actor.PropertyChanged -= follow;
    }

    protected override Size ArrangeOverride(Size size)
    {
        var (isWide, isSet) = (Column.IsWide(size), moment.IsSet);
        var room = isWide ? Column.Stage(size, isSet, moment.Near, stage.IsWhole)
            : stage.Tall < 1 && !moment.IsNarrow ? Column.Above(size, stage.Tall, Top(), moment.Bottom)
            : Column.Behind(size, stage.Lift + moment.Lift);
        var scale = room.Width / Art.Place.Width;
        if (isWide)
            room = room.Translate(new Vector((Art.Place.Middle - moment.Middle) * scale, 0));
        // The place is drawn once and enlarged; what lives in it is drawn as large as it is seen.
        var far = room;
        room = Near(far, size, isWide);
        scale = room.Width / Art.Place.Width;
        foreach (var layer in layers)
        {
            layer.Arrange(far);
            layer.RenderTransformOrigin = RelativePoint.TopLeft;
            layer.RenderTransform = room == far ? null
                : new MatrixTransform(new Matrix(room.Width / far.Width, 0, 0, room.Height / far.Height, room.X - far.X, room.Y - far.Y));
        }
        behind.Arrange(room);
        before.Arrange(room);
        foreach (var (view, shadow, of) in figures)
        {
            var stand = of();
            var (height, width) = (stand.Height * scale, stand.Height * scale * ((view as StageView)?.Aspect ?? StillFigure.Aspect));
            // Under a card a lone figure rises less than its place, or its head would leave the screen.
            var lower = isWide || isSet ? 0 : Math.Max(stage.Lift, 0) * scale * 62 / 180;
            var place = new Rect(room.Left + (stand.X + Art.Place.Left) * scale - width / 2, room.Top + stand.Feet * scale - height + lower, width, height);
            view.Arrange(place);
            shadow?.Opacity = view is StillFigure { Person: null } ? 0 : 1;
            shadow?.Arrange(new Rect(place.Center.X - height * 0.21, place.Bottom - height * 0.06, height * 0.42, height * 0.05));
            // In a mirror, for one.
            if (stand.Clip is { } area && moment.Areas.TryGetValue(area, out var edge))
                view.Clip = new PolylineGeometry(edge.Quads[0].Select(corner => new Point(room.Left + (corner[0] + Art.Place.Left) * scale, room.Top + corner[1] * scale) - place.Position), isFilled: true);
        }
        foreach (var (view, stand) in instruments)
        {
            // What is played from behind reaches to the hips.
            var (isHeld, isBefore) = (IsHeld(view.Place!), Ensemble.IsPlayedFromBehind(view.Place!));
            var drawn = isHeld ? held : Scenery.drawn;
            var share = stand.Height / drawn.Height * (isBefore ? 1.4 : 1);
            var aside = isHeld || isBefore ? 0 : 0.27 * stand.Height * (stand.X < moment.Middle ? -1 : 1);
            var isAway = Math.Abs(stand.Turn) is > 90 and < 270;
            var nearer = isHeld ? 0 : (isAway ? -0.1 : 0.03) * stand.Height;
            // From behind the left hand is at the left.
            if (isBefore && isAway)
                (view.RenderTransformOrigin, view.RenderTransform) = (new((Scenery.drawn.X + Art.Place.Left) / Art.Place.Width, 0.5, RelativeUnit.Relative), new ScaleTransform(-1, 1));
            view.Arrange(new Rect(room.Left + (stand.X + aside + Art.Place.Left - (drawn.X + Art.Place.Left) * share) * scale,
                room.Top + (stand.Feet + nearer - drawn.Feet * share) * scale, Art.Place.Width * share * scale, Art.Place.Height * share * scale));
        }
        OpacityMask = isWide ? room.Right < size.Width ? FadeBeside(room.Right) : null
            : stage.Tall == 1 ? null
            : Fade(size.Height * stage.Tall, from: stage.TakesPresses ? 0.92 : stage.LeavesFirst ? 0.64 : 0.78, top: stage.LeavesFirst ? 0.7 : 0.35);
        return size;
    }

    /// <summary>Where the picture begins above a page: over the highest head, unless the page or the set says otherwise.</summary>
    private double Top() => stage.Lift != 0 ? Math.Max(PeopleTop + stage.Lift, 0)
        : moment.Top ?? Math.Clamp(figures.Select(figure => figure.Stand())
            .Select(stand => stand.Feet - stand.Height * 0.96 - 12.0).DefaultIfEmpty(PeopleTop).Min(), 0, PeopleTop);

    /// <summary>Above a page the scene ends in the dark, later where something in it can be pressed, and is dim below the title.</summary>
    private static IBrush Fade(double height, double from, double top) => new ImmutableLinearGradientBrush([new(0, new Color((byte)(255 * top), 255, 255, 255)),
        new(0.26, Colors.White), new(from, Colors.White), new((from + 1) / 2, new Color(64, 255, 255, 255)), new(1, Colors.Transparent)],
        startPoint: new RelativePoint(0, 0, RelativeUnit.Absolute), endPoint: new RelativePoint(0, height, RelativeUnit.Absolute));

    /// <summary>A picture that ends below the column ends in the dark.</summary>
    private static IBrush FadeBeside(double end) => new ImmutableLinearGradientBrush([new(0.75, Colors.White), new(1, Colors.Transparent)],
        startPoint: new RelativePoint(0, 0, RelativeUnit.Absolute), endPoint: new RelativePoint(end, 0, RelativeUnit.Absolute));

    private PlaceView Layer(string name)
    {
        var layer = new PlaceView { Place = name, Light = Light, Paint = moment.Paint, IsHitTestVisible = false };
        // It is drawn in nearly the size it is shown in, and again below all that moves in the column.
        RenderOptions.SetBitmapInterpolationMode(layer, BitmapInterpolationMode.LowQuality);
        return layer;
    }

    /// <summary>Who stands there without an actor of their own: the career's artist, the page's people, or while it names none the set's examples.</summary>
    private Person? Guest(string who)
    {
        var people = stage.People?.ToArray();
        return band.Find(who) is { } mate ? mate
            : who == "artist" ? Person.Artist ?? Example()
            : people is null ? stage.Parts.OfType<Actor>().Any() ? null : Example()
            : !int.TryParse(who, out var place) || place > people.Length || people[place - 1] is "" ? null
            : people[place - 1] switch
            {
                Appearance seen => Person.Of(seen),
                SessionChoice producer => Person.Of(producer.Name, producer.Gender),
                TeamMember member => Person.Of(member.Name, member.Gender),
                string name => Person.Of(name, null),
                _ => Example()
            };

        Person Example() => moment.People.TryGetValue(who, out var example) ? Person.Of(example) : new Person(0);
    }

    /// <summary>The band keeps the light that the place begins with: another step needs no new pictures of them.</summary>
    private void Add(Stand stand, Person person) =>
        Add(new StillFigure(band.Find(stand.Who) is null ? moment : Moment.Of(stage.Place!) with { Chosen = moment.Chosen }, Light)
        {
            Stand = stand, Person = person
        }, () => stand);

    private void Add(Stand stand, Actor actor)
    {
        Control view;
        if (actor.IsLive || actor.Figure is not null)
            view = new StageView();
        else
            view = new StillFigure(moment, Light);
        Follow();
        followed.Add((actor, (_, _) => Follow()));
        actor.PropertyChanged += followed[^1].Follow;
        Add(view, () => actor.On(stand));

        void Follow()
        {
            var now = actor.On(stand);
            var person = actor.Appearance is { } seen ? Person.Of(seen)
                : actor.Person is null ? Guest(stand.Who) ?? new Person(0)
                : Person.Of(actor.Person, actor.Gender);
            if (view is StillFigure still)
            {
                var shirt = actor.Shirt is { } colour ? $"{colour.ToUInt32() & 0xFFFFFF:X6}" : null;
                (still.Stand, still.Person) = (now, actor.Person == "" ? null : person with { Shirt = shirt, HasLongSleeves = actor.HasLongSleeves });
            }
            else if (view is StageView live)
            {
                (live.Figure, live.IsPlayer, live.Seed, live.Gender, live.Like, live.Pose) =
                    (actor.Figure, person.Look > 0, person.Seed, person.Gender, person.Like, now.Pose);
                live.LightBy(moment, Light, now);
            }
            InvalidateArrange();
        }
    }

    private void Add(Control view, Func<Stand> stand)
    {
        view.IsHitTestVisible = false;
        // Most sets have their people's shadows in the picture, but none of a band.
        var shadow = moment.IsSet && !moment.HasShadows && !band.IsGathered ? null : new Ellipse { Fill = underFeet, IsHitTestVisible = false };
        if (shadow is not null)
            Children.Add(shadow);
        figures.Add((view, shadow, stand));
        Children.Add(view);
        if (stand().Plays is { } thing)
        {
            var instrument = Layer(thing);
            instruments.Add((instrument, stand()));
            // Who has turned away has it behind them, and a fist lies before what it holds.
            Children.Insert(IsHeld(thing) || Math.Abs(stand().Turn) is > 90 and < 270 ? Children.Count - 1 : Children.Count, instrument);
        }
        if (stand().Over is { } name)
        {
            layers.Add(Layer(name));
            Children.Add(layers[^1]);
        }
    }

    private static bool IsHeld(string thing) => thing.StartsWith("held-", StringComparison.Ordinal);

    private void Follow()
    {
        // Whoever lives is drawn by the window's thread, after the others: without them a band would play alone, however late it is.
        if (Children.OfType<StageView>().All(live => live.IsComplete) && (IsLate && HasRoom || Children.OfType<PictureView>().All(picture => picture.IsComplete)))
            Completed?.Invoke();
    }
}
