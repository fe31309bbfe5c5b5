/*
 * Works out, for each skin part of a man or a woman, which points have cloth close above them, and
 * packs the answer as one bit per point in Base64. Of first sorts the usable cloth points into a
 * grid of cells, then asks IsCovered about each skin point, which looks only in the cells around
 * it. Bit numbers follow the order of skin.Points, so a mask fits only the mesh it was made from.
 */
using System.Numerics;

namespace KEL.Figures;

/// <summary>Which points of the skin lie well inside a garment, so that nobody has to draw them.</summary>
internal static class Coverage
{
    /// <summary>
    /// A match lies at most 46 along the normal and under 13 beside it, so less than 48 away; two
    /// cells of 32 on each side reach that far. A larger Reach may need a wider search in
    /// IsCovered.
    /// </summary>
    private const float Cell = 32, Reach = 46, Hem = 17;

    /// <summary>Slots that show skin themselves cover nothing.</summary>
    public static Dictionary<string, string> Of(bool male, Shape cloth, string[] materials)
    {
        // A point shared by a skin slot and a cloth slot counts as bare too.
        var bare = cloth.Triangles.Where(t => materials[t.Slot] == "DefaultSkin").SelectMany(t => new[] { t.A, t.B, t.C }).ToHashSet();
        var grid = new Dictionary<(int, int, int), List<int>>();
        for (var i = 0; i < cloth.Points.Count; i++)
        {
            if (cloth.Edge[i] < Hem || bare.Contains(i))
                continue;
            var key = Key(cloth.Points[i]);
            if (!grid.TryGetValue(key, out var list))
                grid[key] = list = [];
            list.Add(i);
        }
        var result = new Dictionary<string, string>();
        foreach (var (name, skin) in Skins.Parts(male))
        {
            // Rounded up to whole bytes: 9 points take 2. Point 10 is bit 2 of byte 1.
            var bits = new byte[(skin.Points.Count + 7) / 8];
            var any = false;
            for (var i = 0; i < skin.Points.Count; i++)
            {
                if (!IsCovered(skin.Points[i], skin.Normals[i]))
                    continue;
                bits[i / 8] |= (byte)(1 << i % 8);
                any = true;
            }
            if (any)
                result[name] = Convert.ToBase64String(bits);
        }
        return result;

        bool IsCovered(Vector3 p, Vector3 n)
        {
            var (x, y, z) = Key(p);
            for (var i = x - 2; i <= x + 2; i++)
            {
                for (var j = y - 2; j <= y + 2; j++)
                {
                    for (var k = z - 2; k <= z + 2; k++)
                    {
                        if (!grid.TryGetValue((i, j, k), out var list))
                            continue;
                        foreach (var at in list)
                        {
                            // Cloth straight above this spot, facing the same way.
                            var to = cloth.Points[at] - p;
                            var high = Vector3.Dot(to, n);
                            if (high is < 1 or > Reach || Vector3.Dot(cloth.Normals[at], n) < 0.35f)
                                continue;
                            if ((to - n * high).LengthSquared() < 13 * 13)
                                return true;
                        }
                    }
                }
            }

            return false;
        }
    }

    private static (int, int, int) Key(Vector3 p) => ((int)MathF.Floor(p.X / Cell), (int)MathF.Floor(p.Y / Cell), (int)MathF.Floor(p.Z / Cell));
}
