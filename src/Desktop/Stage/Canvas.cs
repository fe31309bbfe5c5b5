/*
 * Gives the renderer a framebuffer to draw into and brings the finished picture back into a
 * Surface's pixels. Begin fits the buffers to the target, binds and clears the large one and
 * leaves it bound for the drawing that follows; End must come after it with the same target. End
 * shrinks the picture into a texture, lets DrawEdge add lit edges if the light has some, then
 * reads the result and turns it upright. Each step leaves its output bound for reading, which is
 * how the next one finds it.
 */
using KEL.Engine;
using Silk.NET.OpenGL;

namespace KEL.Desktop;

/// <summary>
/// What pictures are drawn on: twice as wide and high where edges shall be smooth, then brought down. For figures of many
/// small triangles a software renderer takes a quarter less time for that than for several samples a pixel.
/// </summary>
internal sealed unsafe class Canvas : IDisposable
{
    private readonly GL gl;
    private readonly Shaders shaders;
    /// <summary>
    /// The framebuffer large holds colour and depth at the drawing scale, small holds the texture
    /// flat, and last holds edged, both at the target's size. The vertex array nothing has no
    /// attributes; it is there because a draw call needs one bound.
    /// </summary>
    private readonly uint large, small, last, colour, depth, edged, flat, nothing;
    /// <summary>
    /// What the storage was last made for. All start at 0, so the first Fit makes it.
    /// </summary>
    private int width, height, scale;

    public Canvas(GL gl, Shaders shaders)
    {
        (this.gl, this.shaders) = (gl, shaders);
        (large, small, last) = (gl.GenFramebuffer(), gl.GenFramebuffer(), gl.GenFramebuffer());
        (colour, depth, edged) = (gl.GenRenderbuffer(), gl.GenRenderbuffer(), gl.GenRenderbuffer());
        (flat, nothing) = (gl.GenTexture(), gl.GenVertexArray());
    }

    public void Begin(Surface target, Rgba background)
    {
        // Comes first, since it may bind other framebuffers and sets the sizes used below.
        Fit(target);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, large);
        gl.Viewport(0, 0, (uint)(width * scale), (uint)(height * scale));
        // Colour is multiplied by its alpha: white at half alpha is cleared to 0.5 in all four
        // channels.
        gl.ClearColor(background.R * background.A, background.G * background.A, background.B * background.A, background.A);
        gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
    }

    public void End(Surface target, StageLight light)
    {
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, large);
        // Even at scale 1 an edge needs this copy, because DrawEdge reads from the texture and not
        // from a renderbuffer. With neither, the pixels are read straight from large.
        if (scale > 1 || light.Edge > 0)
        {
            // Half way between four pixels the filter gives their mean.
            gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, small);
            gl.BlitFramebuffer(0, 0, width * scale, height * scale, 0, 0, width, height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Linear);
            gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, small);
        }
        // This binds last for reading as well as drawing, so the pixels below come with the edge
        // on them.
        if (light.Edge > 0)
            DrawEdge(light);
        // Writes four bytes a pixel without a check, so the target's Pixels must hold width *
        // height * 4 bytes.
        fixed (byte* at = target.Pixels)
            gl.ReadPixels(0, 0, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, at);
        TurnOver(target.Pixels, width * 4);
        target.Apply();
    }

    public void Dispose()
    {
        foreach (var buffer in new[] { large, small, last })
            gl.DeleteFramebuffer(buffer);
        foreach (var buffer in new[] { colour, depth, edged })
            gl.DeleteRenderbuffer(buffer);
        gl.DeleteTexture(flat);
        gl.DeleteVertexArray(nothing);
    }

    /// <summary>
    /// Draws one triangle without any vertex data, so the shader has to place its three points by
    /// their number. Depth testing is turned on again afterwards; blending and culling stay off for
    /// whoever draws next.
    /// </summary>
    private void DrawEdge(StageLight light)
    {
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, last);
        gl.Viewport(0, 0, (uint)width, (uint)height);
        gl.Disable(EnableCap.Blend);
        gl.Disable(EnableCap.CullFace);
        gl.Disable(EnableCap.DepthTest);
        gl.ActiveTexture(TextureUnit.Texture0);
        gl.BindTexture(TextureTarget.Texture2D, flat);
        var program = shaders["Edge"];
        gl.UseProgram(program.Id);
        gl.Uniform1(program["drawn"], 0);
        gl.Uniform4(program["left"], light.Left.R, light.Left.G, light.Left.B, light.Left.A);
        gl.Uniform4(program["right"], light.Right.R, light.Right.G, light.Right.B, light.Right.A);
        // Edge is a share of the height. At 400 by 800 an Edge of 0.01 becomes 0.02 across and
        // 0.01 down, which is 8 pixels either way.
        gl.Uniform2(program["wide"], light.Edge * height / width, light.Edge);
        gl.BindVertexArray(nothing);
        gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
        gl.Enable(EnableCap.DepthTest);
    }

    /// <summary>Rows are read bottom first.</summary>
    private static void TurnOver(Span<byte> pixels, int stride)
    {
        var held = new byte[stride];
        // Swaps rows from both ends towards the middle; with an odd number of rows the middle one
        // stays where it is.
        for (int top = 0, bottom = pixels.Length - stride; top < bottom; top += stride, bottom -= stride)
        {
            pixels.Slice(top, stride).CopyTo(held);
            pixels.Slice(bottom, stride).CopyTo(pixels[top..]);
            held.CopyTo(pixels[bottom..]);
        }
    }

    /// <summary>The game settings choose how smooth figures are.</summary>
    public static int ScaleOf(Surface target) => target.Samples > 1 && KELPortraitAntialiasing.GraphicQuality > 0 ? 2 : 1;

    /// <summary>
    /// Makes the storage anew only when the size or the smoothness has changed. It leaves last
    /// bound, so the caller must bind what it wants to draw on.
    /// </summary>
    private void Fit(Surface target)
    {
        var wanted = ScaleOf(target);
        if ((target.Width, target.Height, wanted) == (width, height, scale))
            return;
        (width, height, scale) = (target.Width, target.Height, wanted);
        Store(colour, InternalFormat.Rgba8, scale);
        Store(depth, InternalFormat.DepthComponent24, scale);
        Store(edged, InternalFormat.Rgba8, 1);
        gl.BindTexture(TextureTarget.Texture2D, flat);
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)width, (uint)height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, null);
        // The texture has a single level, and the default shrinking filter would want smaller ones
        // too. Clamping keeps samples beyond one side from picking up the opposite side.
        foreach (var (setting, value) in new[] { (TextureParameterName.TextureMinFilter, GLEnum.Linear), (TextureParameterName.TextureMagFilter, GLEnum.Linear),
            (TextureParameterName.TextureWrapS, GLEnum.ClampToEdge), (TextureParameterName.TextureWrapT, GLEnum.ClampToEdge) })
        {
            gl.TexParameter(TextureTarget.Texture2D, setting, (int)value);
        }

        gl.BindFramebuffer(FramebufferTarget.Framebuffer, large);
        Attach(FramebufferAttachment.ColorAttachment0, colour);
        Attach(FramebufferAttachment.DepthAttachment, depth);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, small);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, flat, 0);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, last);
        Attach(FramebufferAttachment.ColorAttachment0, edged);

        void Store(uint buffer, InternalFormat format, int times)
        {
            gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, buffer);
            gl.RenderbufferStorage(RenderbufferTarget.Renderbuffer, format, (uint)(width * times), (uint)(height * times));
        }
        void Attach(FramebufferAttachment point, uint buffer) =>
            gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, point, RenderbufferTarget.Renderbuffer, buffer);
    }
}
