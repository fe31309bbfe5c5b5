namespace KEL.Desktop;

using KEL.Engine;
using Silk.NET.OpenGL;

/// <summary>
/// What pictures are drawn on: twice as wide and high where edges shall be smooth, then brought down. For figures of many
/// small triangles a software renderer takes a quarter less time for that than for several samples a pixel.
/// </summary>
internal sealed unsafe class Canvas : IDisposable
{
    private readonly GL gl;
    private readonly uint large, small, colour, depth, flat;
    private int width, height, scale;

    public Canvas(GL gl)
    {
        this.gl = gl;
        (large, small) = (gl.GenFramebuffer(), gl.GenFramebuffer());
        (colour, depth, flat) = (gl.GenRenderbuffer(), gl.GenRenderbuffer(), gl.GenRenderbuffer());
    }

    public void Begin(Surface target, Rgba background)
    {
        Fit(target);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, large);
        gl.Viewport(0, 0, (uint)(width * scale), (uint)(height * scale));
        gl.ClearColor(background.R * background.A, background.G * background.A, background.B * background.A, background.A);
        gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
    }

    public void End(Surface target)
    {
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, large);
        if (scale > 1)
        {
            // Half way between four pixels the filter gives their mean.
            gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, small);
            gl.BlitFramebuffer(0, 0, width * scale, height * scale, 0, 0, width, height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Linear);
            gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, small);
        }
        fixed (byte* at = target.Pixels)
            gl.ReadPixels(0, 0, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, at);
        TurnOver(target.Pixels, width * 4);
        target.Apply();
    }

    public void Dispose()
    {
        foreach (var buffer in new[] { large, small }) gl.DeleteFramebuffer(buffer);
        foreach (var buffer in new[] { colour, depth, flat }) gl.DeleteRenderbuffer(buffer);
    }

    /// <summary>Rows are read bottom first.</summary>
    private static void TurnOver(Span<byte> pixels, int stride)
    {
        var held = new byte[stride];
        for (int top = 0, bottom = pixels.Length - stride; top < bottom; top += stride, bottom -= stride)
        {
            pixels.Slice(top, stride).CopyTo(held);
            pixels.Slice(bottom, stride).CopyTo(pixels[top..]);
            held.CopyTo(pixels[bottom..]);
        }
    }

    private void Fit(Surface target)
    {
        var wanted = target.Samples > 1 ? 2 : 1;
        if ((target.Width, target.Height, wanted) == (width, height, scale))
            return;
        (width, height, scale) = (target.Width, target.Height, wanted);
        Store(colour, InternalFormat.Rgba8, scale);
        Store(depth, InternalFormat.DepthComponent24, scale);
        Store(flat, InternalFormat.Rgba8, 1);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, large);
        Attach(FramebufferAttachment.ColorAttachment0, colour);
        Attach(FramebufferAttachment.DepthAttachment, depth);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, small);
        Attach(FramebufferAttachment.ColorAttachment0, flat);

        void Store(uint buffer, InternalFormat format, int times)
        {
            gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, buffer);
            gl.RenderbufferStorage(RenderbufferTarget.Renderbuffer, format, (uint)(width * times), (uint)(height * times));
        }
        void Attach(FramebufferAttachment point, uint buffer) =>
            gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, point, RenderbufferTarget.Renderbuffer, buffer);
    }
}
