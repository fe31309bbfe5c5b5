using System.Numerics;
using KEL.Engine;

namespace KEL.Desktop;

/// <summary>How something stands that is to be drawn, wherever it moves meanwhile.</summary>
/// <param name="Bones">Where they are in the world.</param>
/// <param name="Hidden">Points that clothes above cover, a bit each.</param>
internal sealed record Posed(SkinnedRenderer Renderer, Mesh Mesh, Matrix4x4[] Bones, float[] Weights, byte[][] Hidden);

/// <summary>What one camera sees in one frame.</summary>
internal sealed class StageScene
{
    // Filled anew in each frame, also while nothing moves; stills are drawn beside the window's thread.
    [ThreadStatic] private static Dictionary<Node, Matrix4x4>? known;

    private readonly SkinnedRenderer[] shown;
    private Posed[] posed = [];

    public StageScene(Camera camera, Surface target)
    {
        (Camera, Target) = (camera, target);
        var all = camera.Subject is { } subject ? subject.Below<SkinnedRenderer>() : Scene.All<SkinnedRenderer>();
        shown = [.. all.Where(r => r.Enabled && !r.ForceOff && r.Object.IsShown && r.Mesh.OrNone() is { Slots: > 0 })];
        var world = camera.Object is Node node ? node.World : Matrix4x4.Identity;
        Matrix4x4.Decompose(world, out _, out var turn, out var place);
        Forward = Vector3.Transform(Vector3.UnitZ, turn);
        Matrix4x4.Invert(Matrix4x4.CreateFromQuaternion(turn) * Matrix4x4.CreateTranslation(place), out var back);
        // The eye's space: x right, y up, z towards the viewer.
        View = back * Matrix4x4.CreateScale(1, 1, -1);
        Projection = Lens(camera, (float)target.Width / target.Height);
        Look = Signature();
    }

    /// <summary>A number for what is drawn: scenes that would look alike have the same.</summary>
    public int Look { get; }

    public Camera Camera { get; }
    public Surface Target { get; }
    public List<(SkinnedRenderer Renderer, DrawnMesh Mesh)> Drawn { get; } = [];
    public Vector3 Forward { get; }
    public Matrix4x4 View { get; }
    public Matrix4x4 Projection { get; }
    public Matrix4x4 Sun { get; private set; }

    /// <summary>Where feet and head are for the eye.</summary>
    public float Low { get; private set; }
    public float High { get; private set; }

    /// <summary>Remembers how everybody stands. From then on any thread may draw them.</summary>
    public void Hold()
    {
        var pressing = shown.Where(r => r.Presses is not null).ToArray();
        var covers = shown.Where(r => r.Hides.Count > 0).ToArray();
        // The outermost first: what lies below costs nothing then. What is seen through comes last.
        posed = [.. shown.OrderBy(r => r.Shared.Any(m => m?.Shader.EndsWith("Soft") ?? false)).ThenByDescending(r => r.Layer).Select(Pose)];

        Posed Pose(SkinnedRenderer renderer)
        {
            var part = renderer.StandsFor ?? renderer.Name;
            float[] weights = [.. renderer.Weights];
            // Some shapes are pressed on by what is worn above.
            foreach (var shape in pressing.Where(p => Presses(p, renderer)).Select(p => renderer.Shape(p.Presses!)).Where(shape => shape >= 0))
                weights[shape] = 100;
            return new(renderer, renderer.Mesh!, [.. renderer.Bones.Select(bone => bone.World)], weights,
                [.. covers.Where(c => c.RootBone == renderer.RootBone && c.Hides.ContainsKey(part)).Select(c => c.Hides[part])]);
        }
    }

    /// <summary>Brings the meshes into their form, which says where the light falls.</summary>
    public void Bend(Painter painter)
    {
        foreach (var one in posed)
        {
            var mesh = painter.Mesh(one.Renderer);
            mesh.Refresh(one);
            Drawn.Add((one.Renderer, mesh));
        }
        (Sun, Low, High) = Light();
    }

    /// <summary>Of two that would give way to each other the outer one does: a shirt goes under the belt.</summary>
    private static bool Presses(SkinnedRenderer above, SkinnedRenderer below) =>
        above.RootBone == below.RootBone && (below.Presses is null || below.Layer >= above.Layer || above.Shape(below.Presses) < 0);

    private int Signature()
    {
        var look = new HashCode();
        var places = known ??= [];
        places.Clear();
        foreach (var renderer in shown)
        {
            look.Add(renderer);
            look.Add(renderer.Layer);
            look.Add(renderer.Hides);
            look.Add(renderer.StandsFor);
            look.Add(renderer.Mesh);
            look.Add(renderer.Mesh!.Version);
            foreach (var weight in renderer.Weights)
                look.Add(weight);
            foreach (var bone in renderer.Bones)
                Place(bone);
            look.Add(renderer.Overrides()?.Version);
            for (var slot = 0; slot < renderer.Shared.Length; slot++)
            {
                look.Add(renderer.Shared[slot]);
                look.Add(renderer.Shared[slot]?.Version);
                look.Add(renderer.Overrides(slot)?.Version);
            }
        }
        look.Add(View);
        look.Add(Projection);
        look.Add(Camera.Light);
        look.Add(Camera.Background);
        look.Add((Target.Width, Target.Height, Canvas.ScaleOf(Target)));
        return look.ToHashCode();

        // Many renderers hang on the same bones.
        Matrix4x4 Place(Node node)
        {
            if (places.TryGetValue(node, out var place))
                return place;
            place = node.Parent is Node above ? node.Local * Place(above) : node.Local;
            look.Add(place);
            return places[node] = place;
        }
    }

    private static Matrix4x4 Lens(Camera camera, float aspect)
    {
        const float Near = 0.05f, Far = 60;
        return camera.Orthographic
            ? Matrix4x4.CreateOrthographic(camera.OrthographicSize * 2 * aspect, camera.OrthographicSize * 2, Near, Far)
            : Matrix4x4.CreatePerspectiveFieldOfView(camera.FieldOfView * MathF.PI / 180, aspect, Near, Far);
    }

    /// <summary>The light's own view, tight around what is drawn.</summary>
    private (Matrix4x4, float, float) Light()
    {
        if (Drawn.Count == 0)
            return (Matrix4x4.Identity, 0, 1);
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (var (_, mesh) in Drawn)
            (low, high) = (Vector3.Min(low, mesh.Low), Vector3.Max(high, mesh.High));
        var centre = (low + high) / 2;
        var radius = Vector3.Distance(low, high) / 2 + 0.01f;
        Matrix4x4.Invert(View, out var back);
        var from = Vector3.Normalize(Vector3.TransformNormal(Camera.Light.From, back));
        var sun = Matrix4x4.CreateLookAt(centre + from * radius * 2, centre, Vector3.UnitY)
            * Matrix4x4.CreateOrthographic(radius * 2, radius * 2, radius, radius * 3);
        return (sun, Vector3.Transform(centre with { Y = low.Y }, View).Y, Vector3.Transform(centre with { Y = high.Y }, View).Y);
    }
}
