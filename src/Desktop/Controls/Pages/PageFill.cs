using Avalonia;
using Avalonia.Controls;
using Avalonia.VisualTree;

namespace KEL.Desktop;

/// <summary>
/// Around what a page holds. In a wide window a page with little on it shows that little large: the pictures of its rows grow, and
/// what stands in place of an empty list reaches down to the foot. If even so much is left, the page ends where its content does.
/// </summary>
public sealed class PageFill : Decorator
{
    public static readonly StyledProperty<bool> IsOnProperty = AvaloniaProperty.Register<PageFill, bool>(nameof(IsOn));

    /// <summary>How much higher than by itself a part may be.</summary>
    public static readonly AttachedProperty<double> SpareProperty = AvaloniaProperty.RegisterAttached<PageFill, Control, double>("Spare");

    private static readonly AttachedProperty<double> aloneProperty = AvaloniaProperty.RegisterAttached<PageFill, Control, double>("Alone");

    /// <summary>Content up to this share of the room's height is little; it grows until it fills so much.</summary>
    private const double Little = 0.85, Filled = 0.96;

    /// <summary>Whoever grows by this share of their height has larger texts, too.</summary>
    private const double Large = 0.7;

    /// <summary>More rows than these fill a page by themselves.</summary>
    private const int Most = 10;

    private readonly HashSet<Control> parts = [];

    static PageFill() => AffectsMeasure<PageFill>(IsOnProperty);

    public bool IsOn { get => GetValue(IsOnProperty); set => SetValue(IsOnProperty, value); }

    public static double GetSpare(Control on) => on.GetValue(SpareProperty);

    /// <summary>For a part that reaches over its share of the room. Its texts may have grown, too: what they need more is taken from that.</summary>
    /// <param name="most">So many times as high as by itself. Finite: a part that has no room at all is 0 high, times anything.</param>
    /// <param name="leaves">So much of the room isn't the part's.</param>
    internal static Size Fill(Control part, Size own, double most = double.MaxValue, double leaves = 0)
    {
        var spare = GetSpare(part);
        if (spare == 0 || part.GetValue(aloneProperty) == 0)
            part.SetValue(aloneProperty, own.Height);
        var alone = part.GetValue(aloneProperty);
        return own.WithHeight(Math.Max(own.Height, Math.Min(alone + spare - leaves, alone * most)));
    }

    /// <summary>To be called by what can grow, once.</summary>
    internal static void Join(Control part)
    {
        PageFill? around = null;
        part.AttachedToVisualTree += (_, _) =>
        {
            around = part.FindAncestorOfType<PageFill>();
            around?.parts.Add(part);
            around?.InvalidateMeasure();
        };
        part.DetachedFromVisualTree += (_, _) => around?.parts.Remove(part);
    }

    /// <summary>To be called by a part that is filled anew: as high as it was made for others, it would tell nobody that it needs less.</summary>
    internal static void Renew(Control part)
    {
        if (part.FindAncestorOfType<PageFill>() is not { } around)
            return;
        // Whoever lies between would keep the size that it knows.
        foreach (var near in around.Around(part).Append(part).Append(around))
            near.InvalidateMeasure();
    }

    protected override Size MeasureOverride(Size room)
    {
        if (Child is null || !double.IsFinite(room.Height))
            return base.MeasureOverride(room);
        base.MeasureOverride(room);
        var seen = parts.Where(IsSeen).ToArray();
        Give(parts, 0);
        if (IsOn && seen.Length is > 0 and <= Most)
        {
            Child.Measure(room.WithHeight(double.PositiveInfinity));
            var needed = Child.DesiredSize.Height;
            // A list that was filled anew meanwhile would keep its place, and end where the old one did.
            foreach (var near in seen.SelectMany(Around))
                near.InvalidateArrange();
            // Where places are chosen by their pictures, all of it is theirs: a row beside them says no more when it is larger.
            var places = Array.FindAll(seen, part => part is Tiles { Tall: > 0 });
            if (places.Length > 0)
                seen = places;
            if (needed < room.Height * (places.Length > 0 ? Filled : Little))
                Give(seen, (room.Height * Filled - needed) / seen.Length);
        }
        var size = base.MeasureOverride(room);
        (TemplatedParent as Page)?.IsShort = IsOn && size.Height < room.Height * Little;
        return size;
    }

    private bool IsSeen(Control part) => part is not Row { Picture: null } and not Tiles { Grows: false } && !part.Classes.Contains("still")
        && part.GetSelfAndVisualAncestors().TakeWhile(above => above != this).All(above => above.IsVisible);

    /// <summary>Whoever lies between, or below, would otherwise keep the size that it knows.</summary>
    private void Give(IEnumerable<Control> to, double spare)
    {
        foreach (var part in to.Where(part => GetSpare(part) != spare))
        {
            part.Classes.Set("large", spare > part.DesiredSize.Height * Large);
            part.SetValue(SpareProperty, spare);
            foreach (var near in Around(part).Concat(part.GetSelfAndVisualDescendants().OfType<Control>()))
                near.InvalidateMeasure();
        }
    }

    private IEnumerable<Control> Around(Control part) => part.GetVisualAncestors().TakeWhile(above => above != this).OfType<Control>();
}
