/*
 * Collects pen strokes as lists of points and paints them into a picture. Begin starts a stroke,
 * Draw adds to the last one, Write adds a ready-made one, and Clear drops them all; each change
 * raises Changed. Both coordinates are shares of the width, so the part that reaches the picture
 * is 1 wide and 240 / 640 = 0.375 high.
 */
using System.Numerics;

namespace KEL;

/// <summary>A sheet to write one's name on. Places are shares of its width, from its upper left corner.</summary>
public sealed class Signature(string name = "", SceneObject? parent = null) : UiElement(name, parent)
{
    private const int PictureWidth = 640, PictureHeight = 240;
    private const float PenWidth = 5;

    private static readonly (byte R, byte G, byte B) ink = (42, 53, 200);

    private readonly List<List<Vector2>> strokes = [];

    /// <summary>
    /// The live list, not a copy: whoever keeps it sees later strokes and clearing.
    /// </summary>
    public IReadOnlyList<IReadOnlyList<Vector2>> Strokes => strokes;

    public bool IsEmpty => strokes.Count == 0;

    /// <summary>The pen has moved, or the sheet is clean again.</summary>
    public UiEvent Changed { get; } = new();

    /// <summary>Puts the pen down.</summary>
    public void Begin(Vector2 at)
    {
        strokes.Add([at]);
        Changed.Raise();
    }

    public void Draw(Vector2 to)
    {
        // A move before the pen is down has no stroke to add to, and strokes[^1] would throw.
        if (IsEmpty)
            return;
        strokes[^1].Add(to);
        Changed.Raise();
    }

    /// <summary>For whoever has no pointer to write with: loops that get smaller, as in most names.</summary>
    public void Write()
    {
        const int places = 90, loops = 6;
        // 91 points, 15 steps to a loop. The middle moves from 0.1 to 0.68 while the half-height
        // shrinks from 0.11 to 0.0275.
        strokes.Add([.. Enumerable.Range(0, places + 1).Select(place => place / (float)places).Select(along =>
        {
            var (sin, cos) = MathF.SinCos(along * loops * MathF.Tau);
            return new Vector2(0.1f + 0.58f * along - 0.045f * sin, 0.25f - 0.11f * (1 - 0.75f * along) * cos);
        })]);
        Changed.Raise();
    }

    public void Clear()
    {
        strokes.Clear();
        Changed.Raise();
    }

    public Picture ToPicture()
    {
        var picture = new Picture(PictureWidth, PictureHeight);
        foreach (var stroke in strokes)
        {
            // The first point is joined to itself, so a mere tap leaves a dot.
            for (var i = 0; i < stroke.Count; i++)
                Paint(picture, stroke[Math.Max(i - 1, 0)] * PictureWidth, stroke[i] * PictureWidth);
        }

        picture.Apply();
        return picture;
    }

    /// <summary>A round-ended line with a soft edge.</summary>
    private static void Paint(Picture picture, Vector2 from, Vector2 to)
    {
        const int reach = (int)PenWidth;
        var (low, high) = (Vector2.Min(from, to), Vector2.Max(from, to));
        var way = to - from;
        for (var y = Math.Max((int)low.Y - reach, 0); y < Math.Min(high.Y + reach, picture.Height); y++)
        {
            for (var x = Math.Max((int)low.X - reach, 0); x < Math.Min(high.X + reach, picture.Width); x++)
            {
                var point = new Vector2(x, y);
                // A dot has no length, and dividing by it would give NaN.
                var along = way == default ? 0 : Math.Clamp(Vector2.Dot(point - from, way) / way.LengthSquared(), 0, 1);
                // Full up to 2 pixels from the line, gone at 3: a distance of 2.5 gives 0.5,
                // stored as 127.
                var cover = Math.Clamp(PenWidth / 2 + 0.5f - Vector2.Distance(point, from + way * along), 0, 1);
                var pixel = picture.Pixels.AsSpan((y * picture.Width + x) * 4, 4);
                // The stronger cover wins, so the soft edge of one piece doesn't thin out another
                // where they meet.
                if (cover * 255 <= pixel[3])
                    continue;
                (pixel[0], pixel[1], pixel[2], pixel[3]) = (ink.R, ink.G, ink.B, (byte)(cover * 255));
            }
        }
    }
}
