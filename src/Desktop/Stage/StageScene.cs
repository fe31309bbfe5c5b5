namespace KEL.Desktop;

using System.Numerics;
using KEL.Engine;

/// <summary>What one camera sees in one frame.</summary>
internal sealed class StageScene
{
    private readonly int signature;

    public StageScene(Camera camera, Surface target, Painter painter)
    {
        (Camera, Target) = (camera, target);
        var look = new HashCode();
        var all = camera.Subject is { } subject ? subject.Below<SkinnedRenderer>() : Scene.All<SkinnedRenderer>();
        SkinnedRenderer[] shown = [.. all.Where(r => r.Enabled && !r.ForceOff && r.Object.IsShown && r.Mesh.OrNone() is { Slots: > 0 })];
        var pressing = shown.Where(r => r.Presses is not null).ToArray();
        var covers = shown.Where(r => r.Hides.Count > 0).ToArray();
        // The outermost first: what lies below costs nothing then. What is seen through comes last.
        foreach (var renderer in shown.OrderBy(r => r.Shared.Any(m => m?.Shader.EndsWith("Soft") ?? false)).ThenByDescending(r => r.Layer))
        {
            var mesh = painter.Mesh(renderer);
            string part = renderer.StandsFor ?? renderer.Name;
            mesh.Hide([.. covers.Where(c => c.RootBone == renderer.RootBone && c.Hides.ContainsKey(part)).Select(c => c.Hides[part])]);
            mesh.Refresh(renderer, pressing.Where(p => p.RootBone == renderer.RootBone).Select(p => renderer.Shape(p.Presses!)));
            Shown.Add((renderer, mesh));
            look.Add(renderer);
            look.Add(mesh.Changes);
            look.Add(renderer.Layer);
            look.Add(renderer.Overrides()?.Version);
            for (var slot = 0; slot < renderer.Shared.Length; slot++)
            {
                look.Add(renderer.Shared[slot]);
                look.Add(renderer.Shared[slot]?.Version);
                look.Add(renderer.Overrides(slot)?.Version);
            }
        }
        var world = camera.Object is Node node ? node.World : Matrix4x4.Identity;
        Matrix4x4.Decompose(world, out _, out var turn, out var place);
        Forward = Vector3.Transform(Vector3.UnitZ, turn);
        Matrix4x4.Invert(Matrix4x4.CreateFromQuaternion(turn) * Matrix4x4.CreateTranslation(place), out var back);
        // The eye's space: x right, y up, z towards the viewer.
        View = back * Matrix4x4.CreateScale(1, 1, -1);
        Projection = Lens(camera, (float)target.Width / target.Height);
        (Sun, Low, High) = Light();
        look.Add(View);
        look.Add(Projection);
        look.Add(camera.Light);
        look.Add(camera.Background);
        look.Add((target.Width, target.Height, target.Samples));
        signature = look.ToHashCode();
    }

    public Camera Camera { get; }
    public Surface Target { get; }
    public List<(SkinnedRenderer Renderer, DrawnMesh Mesh)> Shown { get; } = [];
    public Vector3 Forward { get; }
    public Matrix4x4 View { get; }
    public Matrix4x4 Projection { get; }
    public Matrix4x4 Sun { get; }

    /// <summary>Where feet and head are for the eye.</summary>
    public float Low { get; }
    public float High { get; }

    public bool IsNew(Canvas canvas) => canvas.Renew(signature);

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
        if (Shown.Count == 0)
            return (Matrix4x4.Identity, 0, 1);
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (var (_, mesh) in Shown)
            (low, high) = (Vector3.Min(low, mesh.Low), Vector3.Max(high, mesh.High));
        var centre = (low + high) / 2;
        var radius = Vector3.Distance(low, high) / 2 + 0.01f;
        Matrix4x4.Invert(View, out var back);
        var from = Vector3.Normalize(Vector3.TransformNormal(Camera.Light.From, back));
        var sun = Matrix4x4.CreateLookAt(centre + from * radius * 2, centre, Vector3.UnitY) * Matrix4x4.CreateOrthographic(radius * 2, radius * 2, radius, radius * 3);
        return (sun, Vector3.Transform(centre with { Y = low.Y }, View).Y, Vector3.Transform(centre with { Y = high.Y }, View).Y);
    }
}
