using System.Numerics;
using System.Runtime.CompilerServices;
using KEL.Engine;
using Silk.NET.OpenGL;

namespace KEL.Desktop;

/// <summary>Draws figures like a drawn film: few tones, coloured rims, a thin dark outline.</summary>
internal sealed unsafe class ToonStage : IStage
{
    private const int ShadowSize = 1024;

    private readonly GlContext context;
    private readonly GL gl;
    private readonly Shaders shaders;
    private readonly Dictionary<SkinnedRenderer, DrawnMesh> meshes = [];
    private readonly ConditionalWeakTable<Surface, Canvas> canvases = [];
    private readonly uint shadowTexture, shadowBuffer;
    private int frame;

    private ToonStage(GlContext context)
    {
        this.context = context;
        gl = context.Gl;
        shaders = new(gl);
        shadowTexture = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, shadowTexture);
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.DepthComponent24, ShadowSize, ShadowSize, 0, PixelFormat.DepthComponent, PixelType.UnsignedInt, null);
        void Set(TextureParameterName name, GLEnum value) => gl.TexParameter(TextureTarget.Texture2D, name, (int)value);
        Set(TextureParameterName.TextureMinFilter, GLEnum.Linear);
        Set(TextureParameterName.TextureMagFilter, GLEnum.Linear);
        Set(TextureParameterName.TextureWrapS, GLEnum.ClampToEdge);
        Set(TextureParameterName.TextureWrapT, GLEnum.ClampToEdge);
        Set(TextureParameterName.TextureCompareMode, GLEnum.CompareRefToTexture);
        Set(TextureParameterName.TextureCompareFunc, GLEnum.Lequal);
        shadowBuffer = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, shadowBuffer);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment, TextureTarget.Texture2D, shadowTexture, 0);
        gl.DrawBuffer(DrawBufferMode.None);
        gl.ReadBuffer(ReadBufferMode.None);
    }

    /// <summary>Null when this machine can't draw in three dimensions: figures are then left out.</summary>
    public static ToonStage? Open() => GlContext.Open() is { } context ? new(context) : null;

    public void Render(Camera camera, Surface target)
    {
        context.Use();
        frame++;
        var canvas = canvases.GetValue(target, _ => new Canvas(gl));
        canvas.Fit(target.Width, target.Height, Math.Max(1, target.Samples));
        var shown = Shown(camera);
        var view = View(camera);
        var projection = Projection(camera, (float)target.Width / target.Height);
        var (sun, low, high) = Sun(camera, view, shown);

        gl.Enable(EnableCap.DepthTest);
        gl.Enable(EnableCap.CullFace);
        gl.DepthFunc(DepthFunction.Lequal);
        gl.FrontFace(FrontFaceDirection.CW);
        gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, shadowBuffer);
        gl.Viewport(0, 0, ShadowSize, ShadowSize);
        gl.Clear(ClearBufferMask.DepthBufferBit);
        var shadow = shaders["Shadow"];
        gl.UseProgram(shadow.Id);
        Matrix(shadow["sun"], sun);
        gl.Disable(EnableCap.CullFace);
        foreach (var (renderer, mesh) in shown)
            if (renderer.CastsShadow) mesh.Draw();

        canvas.Begin(camera.Background);
        gl.ActiveTexture(TextureUnit.Texture0);
        gl.BindTexture(TextureTarget.Texture2D, shadowTexture);
        Shaders.Program? last = null;
        Shaders.Program Use(string kind, SkinnedRenderer renderer)
        {
            var program = shaders[kind];
            if (program != last)
            {
                gl.UseProgram(program.Id);
                Matrix(program["view"], view);
                Matrix(program["projection"], projection);
                Matrix(program["sun"], sun);
                gl.Uniform2(program["pixel"], 2f / target.Width, 2f / target.Height);
                var from = Vector3.Normalize(camera.Light.From);
                gl.Uniform3(program["light"], from.X, from.Y, from.Z);
                gl.Uniform4(program["ground"], camera.Light.Floor.R, camera.Light.Floor.G, camera.Light.Floor.B, camera.Light.Fade);
                gl.Uniform2(program["height"], low, high);
                gl.Uniform1(program["shadows"], 0);
                last = program;
            }
            gl.Uniform1(program["layer"], renderer.Layer);
            return program;
        }
        foreach (var (renderer, mesh) in shown)
            for (int slot = 0; slot < Math.Max(renderer.Mesh!.Slots, renderer.Shared.Length); slot++)
            {
                if (MaterialOf(renderer, slot) is not { } material) continue;
                bool extra = slot >= renderer.Mesh.Slots;
                var program = Use(material.Shader, renderer);
                if (extra) gl.Uniform1(program["layer"], renderer.Layer + 0.0004f * (slot - renderer.Mesh.Slots + 1));
                if (material.Number("_Cull") == 0) gl.Disable(EnableCap.CullFace);
                else gl.Enable(EnableCap.CullFace);
                gl.CullFace(TriangleFace.Back);
                if (extra || material.Shader.EndsWith("Soft")) gl.Enable(EnableCap.Blend);
                else gl.Disable(EnableCap.Blend);
                Colour(program["colour"], material.Color("_BaseColor"));
                Colour(program["second"], material.Color("_SecondColor"));
                Colour(program["third"], material.Color("_ThirdColor"));
                gl.Uniform4(program["numbers"], material.Number("_X"), material.Number("_Y"), material.Number("_Z"), material.Number("_W"));
                if (program["view_home"] >= 0)
                {
                    var towards = Vector3.TransformNormal(-Vector3.UnitZ, camera.Object is Node eye ? eye.World : Matrix4x4.Identity);
                    if (renderer.Bones.Length > 0 && Matrix4x4.Invert(renderer.Bones[0].World, out var back)) towards = Vector3.TransformNormal(towards, back);
                    towards = Vector3.Normalize(towards);
                    gl.Uniform3(program["view_home"], towards.X, towards.Y, towards.Z);
                }
                mesh.Draw(extra ? -1 : slot);
            }
        gl.Disable(EnableCap.Blend);
        gl.Enable(EnableCap.CullFace);
        gl.CullFace(TriangleFace.Front);
        foreach (var (renderer, mesh) in shown)
            for (int slot = 0; slot < renderer.Mesh!.Slots; slot++)
            {
                if (MaterialOf(renderer, slot) is not { } material || !material.Pass("Outline") || material.Number("_RenderOutline") == 0) continue;
                Colour(Use("Outline", renderer)["colour"], material.Color("_BaseColor"));
                mesh.Draw(slot);
            }
        canvas.End(target);
    }

    private static Material? MaterialOf(SkinnedRenderer renderer, int slot) =>
        renderer.Shared.Length == 0 ? null : renderer.Shared[Math.Min(slot, renderer.Shared.Length - 1)].OrNone();

    private List<(SkinnedRenderer, DrawnMesh)> Shown(Camera camera)
    {
        var all = camera.Subject is { } subject ? subject.Below<SkinnedRenderer>() : Scene.All<SkinnedRenderer>();
        var shown = new List<(SkinnedRenderer, DrawnMesh)>();
        foreach (var renderer in all)
        {
            if (!renderer.Enabled || renderer.ForceOff || !renderer.Object.IsShown || renderer.Mesh.OrNone() is not { Slots: > 0 }) continue;
            if (!meshes.TryGetValue(renderer, out var mesh)) meshes[renderer] = mesh = new(gl);
            mesh.Refresh(renderer);
            mesh.Seen = frame;
            shown.Add((renderer, mesh));
        }
        // What hasn't been worn for a while gives its memory back.
        foreach (var (renderer, mesh) in meshes.Where(m => !m.Key.IsAlive || frame - m.Value.Seen > 600).ToArray())
        {
            mesh.Dispose();
            meshes.Remove(renderer);
        }
        return shown;
    }

    /// <summary>Into the eye's space: x right, y up, z towards the viewer.</summary>
    private static Matrix4x4 View(Camera camera)
    {
        var world = camera.Object is Node node ? node.World : Matrix4x4.Identity;
        Matrix4x4.Decompose(world, out _, out var turn, out var place);
        Matrix4x4.Invert(Matrix4x4.CreateFromQuaternion(turn) * Matrix4x4.CreateTranslation(place), out var back);
        return back * Matrix4x4.CreateScale(1, 1, -1);
    }

    private static Matrix4x4 Projection(Camera camera, float aspect)
    {
        const float Near = 0.05f, Far = 60;
        return camera.Orthographic
            ? Matrix4x4.CreateOrthographic(camera.OrthographicSize * 2 * aspect, camera.OrthographicSize * 2, Near, Far)
            : Matrix4x4.CreatePerspectiveFieldOfView(camera.FieldOfView * MathF.PI / 180, aspect, Near, Far);
    }

    /// <summary>The light's own view, tight around what is drawn; and where feet and head are for the eye.</summary>
    private static (Matrix4x4 Sun, float Low, float High) Sun(Camera camera, Matrix4x4 view, List<(SkinnedRenderer, DrawnMesh Mesh)> shown)
    {
        if (shown.Count == 0) return (Matrix4x4.Identity, 0, 1);
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (var (_, mesh) in shown) (low, high) = (Vector3.Min(low, mesh.Low), Vector3.Max(high, mesh.High));
        var centre = (low + high) / 2;
        float radius = Vector3.Distance(low, high) / 2 + 0.01f;
        Matrix4x4.Invert(view, out var back);
        var from = Vector3.Normalize(Vector3.TransformNormal(camera.Light.From, back));
        var sun = Matrix4x4.CreateLookAt(centre + from * radius * 2, centre, Vector3.UnitY) * Matrix4x4.CreateOrthographic(radius * 2, radius * 2, radius, radius * 3);
        return (sun, Vector3.Transform(centre with { Y = low.Y }, view).Y, Vector3.Transform(centre with { Y = high.Y }, view).Y);
    }

    private void Matrix(int place, Matrix4x4 m) => gl.UniformMatrix4(place, 1, false, (float*)&m);

    private void Colour(int place, Rgba c) => gl.Uniform4(place, c.R, c.G, c.B, c.A);
}
