using SkiaSharp;

namespace KEL.Art;

/// <summary>The five colours of a record and the orders in which families ask for them.</summary>
internal sealed class Palette
{
    public SKColor Ground { get; }
    public SKColor Ink { get; }
    public SKColor One { get; }
    public SKColor Two { get; }
    public SKColor Three { get; }

    /// <summary>From dark to light.</summary>
    public SKColor[] Sorted { get; }

    /// <summary>All but the ground, the one that stands out most first.</summary>
    public SKColor[] Standing { get; }

    public SKColor Dark => Sorted[0];
    public SKColor Light => Sorted[^1];
    public bool IsDark => Ground.Brightness() < .42f;
    public SKColor[] Bright => [One, Two, Three];

    public Palette(SKColor ground, SKColor ink, SKColor one, SKColor two, SKColor three)
    {
        (Ground, Ink, One, Two, Three) = (ground, ink, one, two, three);
        Sorted = [.. new[] { ground, ink, one, two, three }.OrderBy(Tone.Luminance)];
        Standing = [.. new[] { ink, one, two, three }.OrderByDescending(c => c.Contrast(ground))];
    }

    /// <summary>The palette's colours but one, best contrast to it first.</summary>
    public SKColor[] Against(SKColor ground) =>
        [.. new[] { Ground, Ink, One, Two, Three }.Where(c => c != ground).OrderByDescending(c => c.Contrast(ground))];

    /// <summary>The reddest of the three bright colours.</summary>
    public SKColor Warm => Bright.MaxBy(c => c.Red - (c.Green + c.Blue) / 2.5f);
}
