/*
 * Paints a phone straight into a larger picture: body, scaled screenshot, notch and the bar at the
 * bottom. Draw works out the sizes from the output's width, then decides each pixel by its
 * distance from two rounded rectangles, the outer edge of the body and the edge of the screen.
 * Pill adds the two small bars afterwards, so they lie over the screenshot; PhoneFrameRenderer
 * uses it too. Row 0 is the bottom one.
 */
namespace KEL;

/// <summary>A phone, drawn around a picture of its screen.</summary>
internal static class PhoneFrame
{
    private const int Border = 6, CornerRadius = 48;
    private const float SoftEdge = 1.5f;

    private static readonly Rgba body = new(0.15f, 0.15f, 0.15f), notch = new(0.05f, 0.05f, 0.05f), bar = new(0.7f, 0.7f, 0.7f, 0.8f);

    /// <param name="widthRatio">The screen's share of the whole width.</param>
    /// <param name="yOffset">How far below the top the phone begins, as a share of the whole height.</param>
    public static void Draw(Picture output, Picture screenshot, float widthRatio, float yOffset)
    {
        // With an output 1290 wide and a ratio of 0.72 the screen is 929 wide; a capture of 1170 x
        // 2532 then makes it 2010 high.
        var phoneW = Round(widthRatio * output.Width);
        var phoneH = Round((float)screenshot.Height / screenshot.Width * phoneW);
        var screen = PixelWork.ScaleTexture(screenshot, phoneW, phoneH);
        int frameW = phoneW + 2 * Border, frameH = phoneH + 2 * Border;
        // Rows count upwards, so the offset is taken from the height: 2796 - 224 - 2022 = 550 for
        // an offset of 0.08.
        int frameX = (output.Width - frameW) / 2, frameY = output.Height - Round(yOffset * output.Height) - frameH;
        // Rows can run side by side because a row reads and writes no output pixels but its own.
        Parallel.For(0, frameH, py =>
        {
            for (var px = 0; px < frameW; px++)
            {
                var outer = PixelWork.RoundedRectSDF(px, py, frameW, frameH, CornerRadius + Border);
                if (outer > 0 || !output.Holds(frameX + px, frameY + py))
                    continue;
                // Measured from the screen's corner. Up to 0 the screenshot shows, between 0 and 1
                // it fades into the body, and beyond that the body is plain.
                var inner = PixelWork.RoundedRectSDF(px - Border, py - Border, phoneW, phoneH, CornerRadius);
                var colour = inner > SoftEdge ? body
                    : screen[Math.Clamp(px - Border, 0, phoneW - 1), Math.Clamp(py - Border, 0, phoneH - 1)].Toward(body, Math.Clamp(inner, 0, 1));
                // At the outer rim the phone is mixed with the ground behind it: half a pixel
                // inside gives half of each.
                output[frameX + px, frameY + py] = outer > -SoftEdge ? output[frameX + px, frameY + py].Toward(colour, Math.Min(-outer, 1)) : colour;
            }
        });
        Pill(output, frameW, frameX, frameY + frameH - Border - Round(0.025f * phoneH),
            Round(0.32f * phoneW), Round(0.012f * phoneH), notch, distance => Math.Min(-distance, 1));
        Pill(output, frameW, frameX, frameY + Border + Round(0.01f * phoneH), Round(0.35f * phoneW), Round(0.004f * phoneH), bar, _ => 0.8f);
    }

    /// <summary>A bar with round ends in the middle of the frame.</summary>
    internal static void Pill(Picture output, int frameW, int frameX, int bottom, int width, int height, Rgba colour, Func<float, float> share)
    {
        var left = frameX + (frameW - width) / 2;
        for (var y = 0; y < height; y++)
        {
            for (var x = 0; x < width; x++)
            {
                // The share function gets the distance, 0 or less here, and can use it to soften
                // the rim.
                var distance = PixelWork.RoundedRectSDF(x, y, width, height, height / 2);
                if (distance <= 0 && output.Holds(left + x, bottom + y))
                    output[left + x, bottom + y] = output[left + x, bottom + y].Toward(colour, share(distance));
            }
        }
    }

    /// <summary>
    /// Halves go to the even neighbour: 2.5 becomes 2 and 3.5 becomes 4.
    /// </summary>
    internal static int Round(float length) => (int)MathF.Round(length);
}
