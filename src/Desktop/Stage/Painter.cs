/*
 * Draws a StageScene into a Surface with OpenGL, in passes whose order matters: shadows into a
 * depth texture, then the surfaces, then the outlines, and last the canvas is finished onto the
 * target. Meshes, pictures and programs are kept between draws; Forget drops meshes that went
 * unused, and Rest drops nearly everything until the next Draw makes it anew. The methods share
 * OpenGL's own state, such as the bound texture and the program in use, so moving a call can
 * change what a later one acts on. The painter doesn't take the context itself: it must be current
 * on the calling thread, from the constructor on.
 */
using System.Numerics;
using KEL.Engine;
using Silk.NET.OpenGL;

namespace KEL.Desktop;

/// <summary>Draws figures like a drawn film: few tones, coloured rims, a thin dark outline.</summary>
internal sealed unsafe class Painter
{
    private const int ShadowSize = 1024;
    /// <summary>
    /// Counted in draws, not in time.
    /// </summary>
    private const int Forgotten = 600;
    private const string Muscles = "_BaseMapStackingLayer1";

    private readonly GL gl;
    private readonly Shaders shaders;
    private readonly Dictionary<SkinnedRenderer, DrawnMesh> meshes = [];
    private readonly uint shadowTexture, shadowBuffer;
    private readonly Dictionary<Picture, uint> pictures = [];
    private Canvas? canvas;
    /// <summary>
    /// The side the shadow texture has now, 0 before it is first made, and the number of draws so
    /// far.
    /// </summary>
    private int shadows, frame;

    public Painter(GlContext context)
    {
        Context = context;
        gl = context.Gl;
        shaders = new(gl);
        shadowTexture = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, shadowTexture);
        // Binds nothing new but gives the texture its memory; the settings below go to whichever
        // texture is bound, so it must still be this one.
        SizeShadows(ShadowSize);
        Smooth();
        // Reading the texture now gives the result of comparing depths instead of the depth
        // itself.
        Set(TextureParameterName.TextureCompareMode, GLEnum.CompareRefToTexture);
        Set(TextureParameterName.TextureCompareFunc, GLEnum.Lequal);
        shadowBuffer = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, shadowBuffer);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment, TextureTarget.Texture2D, shadowTexture, 0);
        // This framebuffer has depth only, so it is told that there is no colour to write or read.
        gl.DrawBuffer(DrawBufferMode.None);
        gl.ReadBuffer(ReadBufferMode.None);
        gl.DepthFunc(DepthFunction.Lequal);
        gl.FrontFace(FrontFaceDirection.CW);
        // Expects colours already multiplied by their alpha.
        gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        gl.Enable(EnableCap.DepthTest);
    }

    public GlContext Context { get; }

    /// <summary>Makes a surface's program before anybody wears it.</summary>
    public void Learn(string kind) => _ = shaders[kind];

    /// <summary>
    /// Asking for a mesh also marks it as seen in this draw, which is what keeps Forget from
    /// dropping it.
    /// </summary>
    public DrawnMesh Mesh(SkinnedRenderer renderer)
    {
        if (!meshes.TryGetValue(renderer, out var mesh))
            meshes[renderer] = mesh = new(gl);
        mesh.Seen = frame;
        return mesh;
    }

    /// <param name="target">As large as what the scene was seen for.</param>
    public void Draw(StageScene scene, Surface target)
    {
        scene.Bend(this);
        DrawShadows(scene);
        canvas ??= new(gl, shaders);
        canvas.Begin(target, scene.Camera.Background);
        // Show may have left unit 1 active. The shadows belong in unit 0, where Current tells the
        // programs to look.
        gl.ActiveTexture(TextureUnit.Texture0);
        gl.BindTexture(TextureTarget.Texture2D, shadowTexture);
        var program = new Current(this, scene);
        foreach (var (renderer, mesh) in scene.Drawn)
            DrawSurface(program, renderer, mesh);
        // The last surface may have left blending on or culling off. Outlines cull the sides that
        // surfaces keep, so only the opposite sides are drawn and show around the edges.
        gl.Disable(EnableCap.Blend);
        gl.Enable(EnableCap.CullFace);
        gl.CullFace(TriangleFace.Front);
        foreach (var (renderer, mesh) in scene.Drawn)
            DrawOutline(program, renderer, mesh);
        canvas.End(target, scene.Camera.Light);
        Forget();
    }

    /// <summary>Gives back all but the programs, which take longest to make.</summary>
    public void Rest()
    {
        canvas?.Dispose();
        canvas = null;
        foreach (var mesh in meshes.Values)
            mesh.Dispose();
        meshes.Clear();
        foreach (var texture in pictures.Values)
            gl.DeleteTexture(texture);
        pictures.Clear();
        // The texture is shrunk, not deleted, so that it stays attached to its framebuffer;
        // DrawShadows brings it back to full size.
        SizeShadows(1);
    }

    private void SizeShadows(int size)
    {
        // Usually the size is right already, and then nothing is bound either.
        if (shadows == size)
            return;
        shadows = size;
        gl.BindTexture(TextureTarget.Texture2D, shadowTexture);
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.DepthComponent24, (uint)size,
            (uint)size, 0, PixelFormat.DepthComponent, PixelType.UnsignedInt, null);
    }

    private void DrawShadows(StageScene scene)
    {
        SizeShadows(ShadowSize);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, shadowBuffer);
        gl.Viewport(0, 0, ShadowSize, ShadowSize);
        gl.Clear(ClearBufferMask.DepthBufferBit);
        // Only the sides towards the light throw shadows: half the work.
        gl.Enable(EnableCap.CullFace);
        gl.CullFace(TriangleFace.Front);
        gl.Disable(EnableCap.Blend);
        var program = shaders["Shadow"];
        gl.UseProgram(program.Id);
        Set(program["sun"], scene.Sun);
        foreach (var (renderer, mesh) in scene.Drawn)
        {
            if (renderer.CastsShadow)
                mesh.Draw();
        }
    }

    private void DrawSurface(Current program, SkinnedRenderer renderer, DrawnMesh mesh)
    {
        var slots = renderer.Mesh!.Slots;
        // With 2 slots and 4 materials, the last two have over at 1 and 2 and are lifted by 0.0004
        // and 0.0008, so that they don't fight with the skin or cloth below. With fewer materials
        // than slots, MaterialOf fills in.
        for (var slot = 0; slot < Math.Max(slots, renderer.Shared.Length); slot++)
        {
            if (MaterialOf(renderer, slot) is not { } material)
                continue;
            // Materials beyond the slots lie over the whole mesh, as tattoos do.
            var over = slot - slots + 1;
            var at = program.Use(material.Shader, renderer.Layer + 0.0004f * Math.Max(0, over));
            // Properties are asked for by slot through the renderer, not read straight from the
            // material.
            Rgba Color(string property) => renderer.From(slot, material, property).Color(property);
            float Number(string property) => renderer.From(slot, material, property).Number(property);
            Switch(EnableCap.CullFace, Number("_Cull") != 0);
            gl.CullFace(TriangleFace.Back);
            // Set anew for each material, as the one before may have left it either way.
            Switch(EnableCap.Blend, over > 0 || material.Shader.EndsWith("Soft"));
            Set(at["colour"], Color("_BaseColor"));
            Set(at["second"], Color("_SecondColor"));
            Set(at["third"], Color("_ThirdColor"));
            // On skin the one number is how much of the muscles is drawn.
            var first = material.Shader == "Skin" ? Number(Muscles + "Enable") * Number(Muscles + "MasterStrength") : Number("_X");
            gl.Uniform4(at["numbers"], first, Number("_Y"), Number("_Z"), Number("_W"));
            if (first > 0 && material.Shader == "Skin" && renderer.From(slot, material, Muscles + "Tex").Picture(Muscles + "Tex") is { } muscles)
                Show(muscles);
            // A program that doesn't use this value has no place for it, and the work is spared.
            // Otherwise the direction to the viewer is turned into the space of the first bone;
            // without bones, or if its matrix can't be inverted, it stays in the world's.
            if (at["view_home"] >= 0)
            {
                var towards = -program.Scene.Forward;
                if (renderer.Bones.Length > 0 && Matrix4x4.Invert(renderer.Bones[0].World, out var back))
                    towards = Vector3.Normalize(Vector3.TransformNormal(towards, back));
                gl.Uniform3(at["view_home"], towards.X, towards.Y, towards.Z);
            }
            mesh.Draw(over > 0 ? -1 : slot);
        }
    }

    private void DrawOutline(Current program, SkinnedRenderer renderer, DrawnMesh mesh)
    {
        // Goes over the mesh's own slots only, so materials laid over the whole get no outline.
        for (var slot = 0; slot < renderer.Mesh!.Slots; slot++)
        {
            if (MaterialOf(renderer, slot) is not { } material || !material.Pass("Outline") || renderer.From(slot, material, "_RenderOutline").Number("_RenderOutline") == 0)
                continue;
            // Only what stands out is drawn round: a nose, not its root; an arm before the chest, not each of its folds.
            var depth = material.Shader == "Skin" ? 0.0032f : material.Shader.StartsWith("Cloth") ? 0.012f : 0;
            Set(program.Use("Outline", renderer.Layer - depth)["colour"], renderer.From(slot, material, "_BaseColor").Color("_BaseColor"));
            mesh.Draw(slot);
        }
    }

    /// <summary>Puts a picture where the shaders look for one.</summary>
    private void Show(Picture picture)
    {
        // Unit 1 keeps the shadows in unit 0 untouched, and is where Current points the muscles.
        gl.ActiveTexture(TextureUnit.Texture1);
        if (pictures.TryGetValue(picture, out var texture))
        {
            gl.BindTexture(TextureTarget.Texture2D, texture);
            return;
        }
        pictures[picture] = texture = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, texture);
        fixed (byte* pixels = picture.Pixels)
            gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)picture.Width, (uint)picture.Height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, pixels);
        // Needed for each new texture: by default OpenGL expects smaller copies of a picture,
        // which are not made here, and would treat it as incomplete.
        Smooth();
    }

    private void Smooth()
    {
        Set(TextureParameterName.TextureMinFilter, GLEnum.Linear);
        Set(TextureParameterName.TextureMagFilter, GLEnum.Linear);
        Set(TextureParameterName.TextureWrapS, GLEnum.ClampToEdge);
        Set(TextureParameterName.TextureWrapT, GLEnum.ClampToEdge);
    }

    private void Set(TextureParameterName name, GLEnum value) => gl.TexParameter(TextureTarget.Texture2D, name, (int)value);

    /// <summary>A slot without a material of its own shows the one before.</summary>
    private static Material? MaterialOf(SkinnedRenderer renderer, int slot)
    {
        // Looks only backwards: with materials A, none, B, slot 1 shows A and slot 5 shows B. If
        // slot 0 has none, it gets null and the callers skip it.
        for (var i = Math.Min(slot, renderer.Shared.Length - 1); i >= 0; i--)
        {
            if (renderer.Shared[i].OrNone() is { } material)
                return material;
        }

        return null;
    }

    /// <summary>What hasn't been worn for a while gives its memory back.</summary>
    private void Forget()
    {
        frame++;
        // Mesh stamps the number before it is raised here, so a mesh goes at the end of the 600th
        // draw after the last that asked for it, or at once when its renderer is gone. The matches
        // are copied first because the loop removes them.
        foreach (var (renderer, mesh) in meshes.Where(m => !m.Key.IsAlive || frame - m.Value.Seen > Forgotten).ToArray())
        {
            mesh.Dispose();
            meshes.Remove(renderer);
        }
    }

    private void Switch(EnableCap what, bool on)
    {
        if (on)
            gl.Enable(what);
        else
            gl.Disable(what);
    }

    /// <summary>
    /// Matrix4x4 lies in memory row by row for row vectors; OpenGL reads it column by column, which
    /// turns it for column vectors without a transpose.
    /// </summary>
    private void Set(int place, Matrix4x4 m) => gl.UniformMatrix4(place, 1, false, (float*)&m);

    private void Set(int place, Rgba c) => gl.Uniform4(place, c.R, c.G, c.B, c.A);

    /// <summary>The program in use; what all programs need is set once a frame.</summary>
    private sealed class Current(Painter painter, StageScene scene)
    {
        /// <summary>
        /// Made anew for each Draw, so every program gets the new scene's values at its first use.
        /// </summary>
        private readonly HashSet<Shaders.Program> ready = [];
        private Shaders.Program? now;

        public StageScene Scene => scene;

        public Shaders.Program Use(string kind, float layer)
        {
            var gl = painter.gl;
            var program = painter.shaders[kind];
            // Uniforms go to the program in use, so this comes before any are set, here or by the
            // caller with what is returned.
            if (program != now)
                gl.UseProgram(program.Id);
            now = program;
            if (ready.Add(program))
            {
                painter.Set(program["view"], scene.View);
                painter.Set(program["projection"], scene.Projection);
                painter.Set(program["sun"], scene.Sun);
                // One pixel in clip space, which is 2 wide: at 800 pixels, 0.0025.
                gl.Uniform2(program["pixel"], 2f / scene.Target.Width, 2f / scene.Target.Height);
                var light = scene.Camera.Light;
                var from = Vector3.Normalize(light.From);
                gl.Uniform3(program["light"], from.X, from.Y, from.Z);
                gl.Uniform4(program["ground"], light.Floor.R, light.Floor.G, light.Floor.B, light.Fade);
                painter.Set(program["left"], light.Left);
                painter.Set(program["right"], light.Right);
                painter.Set(program["tone"], light.Tone);
                gl.Uniform2(program["height"], scene.Low, scene.High);
                // These are numbers of texture units, not of textures.
                gl.Uniform1(program["shadows"], 0);
                gl.Uniform1(program["muscles"], 1);
            }
            // Differs from mesh to mesh, so it is set at each use.
            gl.Uniform1(program["layer"], layer);
            return program;
        }
    }
}
