using Avalonia;
using Avalonia.Media;
using KEL.Art;
using KEL.Engine;

namespace KEL.Desktop;

/// <summary>Somebody on a <see cref="Stage"/>. What isn't said here is as the set has it.</summary>
public class Actor : StyledElement
{
    public static readonly StyledProperty<string> WhoProperty = AvaloniaProperty.Register<Actor, string>(nameof(Who), "artist");
    public static readonly StyledProperty<string?> PersonProperty = AvaloniaProperty.Register<Actor, string?>(nameof(Person));
    public static readonly StyledProperty<string?> GenderProperty = StageView.GenderProperty.AddOwner<Actor>();
    public static readonly StyledProperty<Node?> FigureProperty = StageView.FigureProperty.AddOwner<Actor>();
    public static readonly StyledProperty<Appearance?> AppearanceProperty = AvaloniaProperty.Register<Actor, Appearance?>(nameof(Appearance));
    public static readonly StyledProperty<string?> PoseProperty = StageView.PoseProperty.AddOwner<Actor>();
    public static readonly StyledProperty<string?> TradeProperty = AvaloniaProperty.Register<Actor, string?>(nameof(Trade));
    public static readonly StyledProperty<bool> IsStillProperty = AvaloniaProperty.Register<Actor, bool>(nameof(IsStill));
    public static readonly StyledProperty<double?> XProperty = AvaloniaProperty.Register<Actor, double?>(nameof(X));
    public static readonly StyledProperty<double?> FeetProperty = AvaloniaProperty.Register<Actor, double?>(nameof(Feet));
    public static readonly StyledProperty<double?> HeightProperty = AvaloniaProperty.Register<Actor, double?>(nameof(Height));
    public static readonly StyledProperty<double?> TurnProperty = AvaloniaProperty.Register<Actor, double?>(nameof(Turn));
    public static readonly StyledProperty<double?> ShadeProperty = AvaloniaProperty.Register<Actor, double?>(nameof(Shade));

    public static readonly StyledProperty<Color?> ShirtProperty = AvaloniaProperty.Register<Actor, Color?>(nameof(Shirt));

    public static readonly StyledProperty<bool> HasLongSleevesProperty = AvaloniaProperty.Register<Actor, bool>(nameof(HasLongSleeves));

    /// <summary>Which of the set's people it is: "artist", "label", "1" ...</summary>
    public string Who { get => GetValue(WhoProperty); set => SetValue(WhoProperty, value); }

    /// <summary>The name; looks are drawn from it as on portraits. The artist of the career needs none.</summary>
    public string? Person { get => GetValue(PersonProperty); set => SetValue(PersonProperty, value); }
    public string? Gender { get => GetValue(GenderProperty); set => SetValue(GenderProperty, value); }

    /// <summary>A figure that the game has, shown live.</summary>
    public Node? Figure { get => GetValue(FigureProperty); set => SetValue(FigureProperty, value); }

    /// <summary>Who it is while no career runs.</summary>
    public Appearance? Appearance { get => GetValue(AppearanceProperty); set => SetValue(AppearanceProperty, value); }
    public string? Pose { get => GetValue(PoseProperty); set => SetValue(PoseProperty, value); }

    /// <summary>What they are at work as.</summary>
    public string? Trade { get => GetValue(TradeProperty); set => SetValue(TradeProperty, value); }

    /// <summary>The colour of a plain shirt that they wear in place of their own clothes.</summary>
    public Color? Shirt { get => GetValue(ShirtProperty); set => SetValue(ShirtProperty, value); }

    public bool HasLongSleeves { get => GetValue(HasLongSleevesProperty); set => SetValue(HasLongSleevesProperty, value); }

    /// <summary>Breathes where the machine draws fast enough. For one figure in a room, not for a crowd.</summary>
    public bool IsLive { get; set; }

    /// <summary>The game has just let them move, or stopped them: they are drawn anew.</summary>
    public bool IsStill { get => GetValue(IsStillProperty); set => SetValue(IsStillProperty, value); }

    /// <summary>In units of the place: 187.5 is the middle, a figure is 440 high and stands at 650.</summary>
    public double? X { get => GetValue(XProperty); set => SetValue(XProperty, value); }
    public double? Feet { get => GetValue(FeetProperty); set => SetValue(FeetProperty, value); }
    public double? Height { get => GetValue(HeightProperty); set => SetValue(HeightProperty, value); }

    /// <summary>Degrees away from the viewer, to the right above 0.</summary>
    public double? Turn { get => GetValue(TurnProperty); set => SetValue(TurnProperty, value); }

    /// <summary>How much darker, for those farther away: 0 to 1.</summary>
    public double? Shade { get => GetValue(ShadeProperty); set => SetValue(ShadeProperty, value); }

    internal Stand On(Stand stand) => stand with
    {
        X = (float)(X ?? stand.X),
        Feet = (float)(Feet ?? stand.Feet),
        Height = (float)(Height ?? stand.Height),
        Turn = (float)(Turn ?? stand.Turn),
        Shade = (float)(Shade ?? stand.Shade),
        Pose = string.IsNullOrEmpty(Pose) ? stand.Pose : Pose,
        Trade = Trade ?? stand.Trade,
    };
}
