/*
 * Paints the ground, then the shape that the layout picks, then the first of the lead act's people
 * on top, on a canvas already scaled to 1000 units a side.
 */
using SkiaSharp;

namespace KEL.Art;

/// <summary>A playlist's cover: two colours, one shape, and whoever leads the list down to the chest.</summary>
internal static class PlaylistCover
{
    public static void Draw(SKCanvas canvas, SKColor ground, SKColor shape, int layout, Act lead)
    {
        canvas.Paint(Brush.Fill(ground));
        using var fill = Brush.Fill(shape);
        switch (layout)
        {
            case 1:
                canvas.DrawCircle(500, 560, 400, fill);
                break;
            case 2:
                using (var slope = new SKPath())
                {
                    slope.AddPoly([new(0, 420), new(1000, 180), new(1000, 1000), new(0, 1000)]);
                    canvas.DrawPath(slope, fill);
                }
                break;
            default:
                // Reaches down to y 1230, past the edge, so only the round top shows: an arch.
                canvas.DrawRoundRect(150, 130, 700, 1100, 350, 350, fill);
                break;
        }
        Portrait.DrawPeople(canvas, [lead.People()[0]], lightFromRight: layout == 2);
    }
}
