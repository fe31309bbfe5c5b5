/*
 * Fits controls into the four-cornered areas of a drawn scene. Measuring and arranging both walk
 * Places, which pairs children with quads of the moment and hides those that get none. SizeOf then
 * gives a child a flat box about as large as its quad, and Onto makes the matrix that bends this
 * box onto the corners. Quads are in scene units, so both passes convert by the panel's width.
 */
using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;
using KEL.Art;

namespace KEL.Desktop;

/// <summary>Lays what the game fills in onto a scene: each child onto the corners of its area, however that lies in the picture.</summary>
internal sealed class Areas(Moment moment, bool isInFront) : Panel
{
    protected override Size MeasureOverride(Size room)
    {
        foreach (var (child, quad) in Places())
            child.Measure(SizeOf(quad, Art.Place.Width / room.Width));
        return room;
    }

    protected override Size ArrangeOverride(Size size)
    {
        var scale = size.Width / Art.Place.Width;
        foreach (var (child, quad) in Places())
        {
            var own = SizeOf(quad, 1 / scale);
            child.Arrange(new Rect(own));
            child.RenderTransformOrigin = RelativePoint.TopLeft;
            child.RenderTransform = new MatrixTransform(Onto(own,
                [.. quad.Select(corner => new Point((corner[0] + Art.Place.Left) * scale, corner[1] * scale))]));
        }
        return size;
    }

    /// <summary>
    /// The first child of a name gets Quads[0], the second Quads[1]; one too many, or one whose
    /// area isn't on this panel's side, is hidden. Visibility is set while the caller walks the
    /// result, so the walk must go to the end.
    /// </summary>
    private IEnumerable<(Control, float[][])> Places()
    {
        var taken = new Dictionary<string, int>();
        foreach (var child in Children)
        {
            var name = Stage.GetArea(child) ?? "";
            var at = taken[name] = taken.GetValueOrDefault(name, -1) + 1;
            var area = moment.Areas.GetValueOrDefault(name);
            child.IsVisible = area?.InFront == isInFront && at < area.Quads.Length;
            if (child.IsVisible)
                yield return (child, area!.Quads[at]);
        }
    }

    /// <summary>As long as the longer of two opposite sides.</summary>
    private static Size SizeOf(float[][] quad, double units)
    {
        return new(Math.Max(Side(0, 1), Side(3, 2)) / units, Math.Max(Side(0, 3), Side(1, 2)) / units);

        double Side(int from, int to) => Math.Sqrt(Math.Pow(quad[from][0] - quad[to][0], 2) + Math.Pow(quad[from][1] - quad[to][1], 2));
    }

    /// <summary>What brings a box from the origin onto four corners, seen from an angle.</summary>
    private static Matrix Onto(Size box, Point[] corner)
    {
        // For a parallelogram three is zero, so g and h are 0 and nothing shrinks with distance.
        // Corners 1, 2 and 3 must not lie in one line, or across is 0.
        var (one, two, three) = (corner[1] - corner[2], corner[3] - corner[2], corner[0] - corner[1] + corner[2] - corner[3]);
        var across = one.X * two.Y - two.X * one.Y;
        var (g, h) = ((three.X * two.Y - two.X * three.Y) / across, (one.X * three.Y - three.X * one.Y) / across);
        // The box first becomes a unit square, whose corners (0,0), (1,0), (1,1) and (0,1) then go
        // to corners 0 to 3.
        return new Matrix(1 / box.Width, 0, 0, 1 / box.Height, 0, 0) * new Matrix(
            corner[1].X - corner[0].X + g * corner[1].X, corner[1].Y - corner[0].Y + g * corner[1].Y, g,
            corner[3].X - corner[0].X + h * corner[3].X, corner[3].Y - corner[0].Y + h * corner[3].Y, h,
            corner[0].X, corner[0].Y, 1);
    }
}
