namespace KEL.Engine;

/// <summary>A brush: one colour or a gradient. A new one is a change, also with the same colours.</summary>
public sealed class Paint
{
    public Paint(Rgba solid) => Stops = [(0, solid)];

    /// <summary>A gradient. 0 degrees runs to the right, 90 down.</summary>
    public Paint(float angle, params (float At, Rgba Color)[] stops)
    {
        Angle = angle;
        Stops = stops;
    }

    public float Angle { get; }
    public IReadOnlyList<(float At, Rgba Color)> Stops { get; }
    public bool IsSolid => Stops.Count == 1;

    /// <summary>The colour, a gradient's first one.</summary>
    public Rgba Color => Stops.Count > 0 ? Stops[0].Color : Rgba.Clear;
}

/// <summary>Left, top, right and bottom, as margins and paddings give them.</summary>
public readonly record struct Insets(float Left, float Top, float Right, float Bottom)
{
    public Insets(float all) : this(all, all, all, all)
    {
    }
}

public enum Visibility
{
    Collapsed = 0,
    Hidden = 1,
    Visible = 2,
}
