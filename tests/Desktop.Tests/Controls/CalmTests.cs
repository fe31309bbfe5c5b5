/*
 * Pins what Calm.Of makes of six colours: the first three come back unchanged, the others are
 * toned down, and the half-transparent blue keeps its alpha of 80.
 */
using Avalonia.Headless.XUnit;
using Avalonia.Media;

namespace KEL.Desktop.Tests;

public class CalmTests
{
    [AvaloniaTheory]
    [InlineData("#FFFFFF", "#FFFFFF")]
    [InlineData("#A098B5", "#A098B5")]
    [InlineData("#FF4DD2", "#FF4DD2")]
    [InlineData("#1DFF00", "#55B04D")]
    [InlineData("#FFE200", "#D4BE2C")]
    [InlineData("#800000FF", "#801444C7")]
    public void A_calm_colour_keeps_its_hue_and_limits_the_rest(string color, string expected) => Assert.Equal(Color.Parse(expected), Calm.Of(Color.Parse(color)));
}
