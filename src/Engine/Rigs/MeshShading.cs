using System.Numerics;

namespace KEL.Engine;

/// <summary>Works out what a mesh is lit and outlined by.</summary>
public static class MeshShading
{
    /// <summary>From the triangles round each point, the larger counting more; none for a point without any.</summary>
    public static Vector3[] Normals(Vector3[] points, int[][] subMeshes)
    {
        var normals = new Vector3[points.Length];
        foreach (var triangles in subMeshes)
        {
            for (var i = 0; i < triangles.Length; i += 3)
            {
                int a = triangles[i], b = triangles[i + 1], c = triangles[i + 2];
                var across = Vector3.Cross(points[b] - points[a], points[c] - points[a]);
                normals[a] += across;
                normals[b] += across;
                normals[c] += across;
            }
        }

        for (var i = 0; i < normals.Length; i++)
            normals[i] = Unit(normals[i], 1e-12f);

        return normals;
    }

    /// <summary>Along the picture's first axis, square to the normal; the last number says to which side the second lies.</summary>
    public static Vector4[] Tangents(MeshData data)
    {
        if (data.Uv.Length == 0)
            return [];

        var along = new Vector3[data.Positions.Length];
        var across = new Vector3[along.Length];
        foreach (var triangles in data.SubMeshes)
        {
            for (var i = 0; i < triangles.Length; i += 3)
            {
                int a = triangles[i], b = triangles[i + 1], c = triangles[i + 2];
                Vector3 p = data.Positions[b] - data.Positions[a], q = data.Positions[c] - data.Positions[a];
                Vector2 s = data.Uv[b] - data.Uv[a], t = data.Uv[c] - data.Uv[a];
                var area = s.X * t.Y - t.X * s.Y;
                if (MathF.Abs(area) < 1e-12f)
                    continue;

                foreach (var k in (ReadOnlySpan<int>)[a, b, c])
                {
                    along[k] += (p * t.Y - q * s.Y) / area;
                    across[k] += (q * s.X - p * t.X) / area;
                }
            }
        }

        var tangents = new Vector4[along.Length];
        for (var i = 0; i < tangents.Length; i++)
        {
            var normal = data.Normals[i];
            var flat = Unit(along[i] - normal * Vector3.Dot(normal, along[i]), 1e-12f);
            tangents[i] = new(flat, Vector3.Dot(Vector3.Cross(normal, along[i]), across[i]) < 0 ? -1 : 1);
        }
        return tangents;
    }

    /// <summary>One direction for all points that share a place, so that the outline doesn't tear there; none where the normals do as well.</summary>
    public static Vector3[] Outline(Vector3[] points, Vector3[] normals)
    {
        const float Alike = 0.995f;
        var sums = new Dictionary<Vector3, Vector3>(points.Length);
        for (var i = 0; i < points.Length; i++)
            sums[points[i]] = sums.GetValueOrDefault(points[i]) + normals[i];

        var outline = new Vector3[points.Length];
        var tears = false;
        for (var i = 0; i < points.Length; i++)
        {
            outline[i] = Unit(sums[points[i]], 1e-6f);
            tears |= Vector3.Dot(outline[i], normals[i]) < Alike;
        }
        return tears ? outline : [];
    }

    private static Vector3 Unit(Vector3 v, float least) => v.Length() <= least ? Vector3.Zero : Vector3.Normalize(v);
}
