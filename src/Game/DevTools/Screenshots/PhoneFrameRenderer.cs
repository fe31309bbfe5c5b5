/*
 * Builds a picture of a phone with transparent surroundings and a soft shadow, sized by a
 * FrameConfig. GenerateFrameOverlay draws shadow, body, island and home bar around a screen filled
 * with the tint. CompositeScreenInFrame starts from that overlay and slides the scaled screenshot
 * in beneath whatever the overlay already shows there. Both fade their rims by lowering alpha
 * through Softened, since there is no ground to mix with.
 */
namespace KEL;

/// <summary>A phone alone with its shadow on a clear ground, to be laid over anything.</summary>
public static class PhoneFrameRenderer
{
    private const float SoftEdge = 1.5f, Faintest = 0.01f;

    private static readonly Rgba island = new(0.02f, 0.02f, 0.02f), bar = new(0.65f, 0.65f, 0.65f);

    /// <summary>Lengths are pixels; width and height are those of the screen.</summary>
    public sealed record FrameConfig
    {
        /// <summary>
        /// One shared instance; its values are set at creation, so a variant is made using "with".
        /// </summary>
        public static FrameConfig Default { get; } = new();

        public int width { get; init; } = 930;
        public int height { get; init; } = 2014;
        public float cornerRadius { get; init; } = 48;
        public float borderWidth { get; init; } = 6;
        public Rgba borderColor { get; init; } = new(0.12f, 0.12f, 0.12f);

        /// <summary>The body's colour next to the screen.</summary>
        public Rgba bezelColor { get; init; } = new(0.06f, 0.06f, 0.06f);

        /// <summary>Fills the screen of a phone that shows nothing.</summary>
        public Rgba screenTintColor { get; init; } = Rgba.Clear;

        public bool drawDynamicIsland { get; init; } = true;
        public bool drawHomeIndicator { get; init; } = true;
        public float shadowSpread { get; init; } = 20;
        public float shadowOpacity { get; init; } = 0.5f;
        public Rgba shadowColor { get; init; } = new(0, 0, 0);
    }

    public static Picture GenerateFrameOverlay(FrameConfig config)
    {
        var (spread, border, radius) = (Round(config.shadowSpread), Round(config.borderWidth), Round(config.cornerRadius));
        // Room for border and shadow on both sides: 2 * 6 + 2 * 20 = 52, so the default picture is
        // 982 x 2066.
        var around = Round(2 * config.borderWidth + 2 * config.shadowSpread);
        var output = new Picture(config.width + around, config.height + around);
        Parallel.For(0, output.Height, y =>
        {
            for (var x = 0; x < output.Width; x++)
            {
                // Shifting by the spread puts the body's corner at 0, with the shadow's room
                // around it.
                var outer = PixelWork.RoundedRectSDF(x - spread, y - spread, config.width + 2 * border, config.height + 2 * border, border + radius);
                if (outer <= 0)
                    output[x, y] = BodyAt(x - spread - border, y - spread - border, outer);
                else if (outer < config.shadowSpread)
                    output[x, y] = config.shadowColor with { A = MathF.Pow(1 - outer / config.shadowSpread, 2) * config.shadowOpacity };
            }
        });
        // Rows count from the bottom, so this is the upper edge of the screen, from which the
        // island is measured downwards.
        var screenTop = spread + border + config.height;
        if (config.drawDynamicIsland)
            PhoneFrame.Pill(output, output.Width, 0, screenTop - Round(0.028f * config.height), Round(0.28f * config.width), Round(0.013f * config.height), island, distance => Math.Min(-distance, 1));
        if (config.drawHomeIndicator)
        {
            // The bar is at least 4 pixels high, however short the screen.
            PhoneFrame.Pill(output, output.Width, 0, spread + border + Round(0.012f * config.height), Round(0.35f * config.width),
                Round(Math.Max(0.004f * config.height, 4)), bar, distance => 0.75f * Math.Min(-distance, 1));
        }

        return output;

        Rgba BodyAt(int x, int y, float outer)
        {
            // Going outwards from the screen: the tint, a thin line rising from clear to the
            // border colour, then the bezel colour turning into the border colour at the rim.
            var inner = PixelWork.RoundedRectSDF(x, y, config.width, config.height, radius);
            var colour = inner <= 0 ? config.screenTintColor
                : inner <= SoftEdge ? Rgba.Clear.Toward(config.borderColor, Math.Min(inner, 1))
                : config.bezelColor.Toward(config.borderColor, Math.Clamp((inner - SoftEdge) / (border - SoftEdge), 0, 1));
            return Softened(colour, outer);
        }
    }

    public static Picture CompositeScreenInFrame(Picture screenshot, FrameConfig config)
    {
        // Has to come first: the loop reads the island and the bar from it to keep them above the
        // screenshot.
        var output = GenerateFrameOverlay(config);
        var screen = PixelWork.ScaleTexture(screenshot, config.width, config.height);
        // The screen begins this far in from the left and from the bottom, 20 + 6 = 26 by default.
        var (edge, radius) = (Round(config.shadowSpread) + Round(config.borderWidth), Round(config.cornerRadius));
        Parallel.For(0, config.height, y =>
        {
            for (var x = 0; x < config.width; x++)
            {
                var distance = PixelWork.RoundedRectSDF(x, y, config.width, config.height, radius);
                if (distance > 0)
                    continue;
                // Where the overlay is as good as clear the screenshot is taken as it is;
                // elsewhere it is covered according to the overlay's alpha.
                var above = output[edge + x, edge + y];
                output[edge + x, edge + y] = Softened(above.A > Faintest ? screen[x, y].Toward(above, above.A) : screen[x, y], distance);
            }
        });
        return output;
    }

    /// <summary>
    /// Takes a distance of 0 or less. At -0.75 half the alpha is left, and from -1.5 inwards all of
    /// it.
    /// </summary>
    private static Rgba Softened(Rgba colour, float distance) =>
        distance > -SoftEdge ? colour with { A = colour.A * Math.Min(-distance / SoftEdge, 1) } : colour;

    private static int Round(float length) => PhoneFrame.Round(length);
}
