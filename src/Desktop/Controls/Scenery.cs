namespace KEL.Desktop;

using Avalonia;
using Avalonia.Controls;
using KEL.Art;
using KEL.Engine;

/// <summary>A figure in its place: both keep their proportion, whatever the window's shape.</summary>
public class Scenery : Panel
{
    public static readonly StyledProperty<string?> PlaceProperty = PlaceView.PlaceProperty.AddOwner<Scenery>();
    public static readonly StyledProperty<bool?> NightProperty = PlaceView.NightProperty.AddOwner<Scenery>();
    public static readonly StyledProperty<double> LiftProperty = PlaceView.LiftProperty.AddOwner<Scenery>();
    public static readonly StyledProperty<Node?> FigureProperty = StageView.FigureProperty.AddOwner<Scenery>();

    /// <summary>Whose random figure stands there while no other is given: the same for the same name.</summary>
    public static readonly StyledProperty<string?> PersonProperty = AvaloniaProperty.Register<Scenery, string?>(nameof(Person));
    public static readonly StyledProperty<string?> GenderProperty = StageView.GenderProperty.AddOwner<Scenery>();
    public static readonly StyledProperty<string?> PoseProperty = StageView.PoseProperty.AddOwner<Scenery>();

    private readonly PlaceView place = new();
    private readonly StageView figure = new() { IsHome = true };

    public Scenery()
    {
        ClipToBounds = true;
        Children.AddRange([place, figure]);
        place[!PlaceView.PlaceProperty] = this[!PlaceProperty];
        place[!PlaceView.NightProperty] = this[!NightProperty];
        figure[!StageView.FigureProperty] = this[!FigureProperty];
        figure[!StageView.GenderProperty] = this[!GenderProperty];
        figure[!StageView.PoseProperty] = this[!PoseProperty];
    }

    public string? Place { get => GetValue(PlaceProperty); set => SetValue(PlaceProperty, value); }
    public bool? Night { get => GetValue(NightProperty); set => SetValue(NightProperty, value); }
    public double Lift { get => GetValue(LiftProperty); set => SetValue(LiftProperty, value); }
    public Node? Figure { get => GetValue(FigureProperty); set => SetValue(FigureProperty, value); }
    public string? Person { get => GetValue(PersonProperty); set => SetValue(PersonProperty, value); }
    public string? Gender { get => GetValue(GenderProperty); set => SetValue(GenderProperty, value); }
    public string? Pose { get => GetValue(PoseProperty); set => SetValue(PoseProperty, value); }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property == PersonProperty || change.Property == GenderProperty)
            (figure.Seed, figure.Like) = (SeedOf(Person), LikenessOf(Person));
        else if (change.Property == LiftProperty)
            InvalidateArrange();
    }

    protected override Size ArrangeOverride(Size size)
    {
        var room = Column.Stage(size, Lift);
        place.Arrange(room);
        figure.Arrange(FigureIn(size, Lift));
        return size;
    }

    /// <summary>
    /// The room for a figure in a view of this size, its feet at the foot. Under a card it rises less than the place,
    /// or its head would leave the screen.
    /// </summary>
    public static Rect FigureIn(Size view, double lift = 0)
    {
        var room = Column.Stage(view, lift * 118 / 180);
        var scale = room.Height / Art.Place.Height;
        return new(room.Center.X - 110 * scale, room.Top + 210 * scale, 220 * scale, 440 * scale);
    }

    /// <summary>As on the person's portraits.</summary>
    private Likeness? LikenessOf(string? name)
    {
        if (string.IsNullOrWhiteSpace(name))
            return null;
        var look = Looks.Of(ActBook.Find(name) ?? new Act(name, "", 1, Gender ?? ""));
        return new(look.IsBroad ? "Male" : "Female", look.Skin, look.Hair, look.Brow, look.Eyes, look.Haircut, look.Beard, look.HasDarkGlasses);
    }

    /// <summary>A name's own number; the runtime's hash changes with every start.</summary>
    private static int SeedOf(string? name) => (name ?? "").Aggregate(17, (seed, letter) => unchecked(seed * 31 + letter)) & int.MaxValue;
}
