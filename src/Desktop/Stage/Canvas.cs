namespace KEL.Desktop;

using KEL.Engine;
using Silk.NET.OpenGL;

/// <summary>
/// What a surface is drawn on: twice as wide and high where edges shall be smooth, then brought down. For figures of many
/// small triangles a software renderer takes a quarter less time for that than for several samples a pixel.
/// </summary>
internal sealed unsafe class Canvas
{
    private readonly GL gl;
    private readonly Surface target;
    private readonly uint large, small, colour, depth, flat;
    private int width, height, scale;
    private int? shown;
    private bool isDrawing;

    public Canvas(GL gl, Surface target)
    {
        (this.gl, this.target) = (gl, target);
        (large, small) = (gl.GenFramebuffer(), gl.GenFramebuffer());
        (colour, depth, flat) = (gl.GenRenderbuffer(), gl.GenRenderbuffer(), gl.GenRenderbuffer());
        // Whoever else writes into the surface makes it need a new picture.
        target.Drawn += () => shown = isDrawing ? shown : null;
    }

    /// <summary>True when the surface doesn't show this yet.</summary>
    public bool Renew(int signature)
    {
        if (shown == signature)
            return false;
        shown = signature;
        return true;
    }

    public void Begin(Rgba background)
    {
        Fit();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, large);
        gl.Viewport(0, 0, (uint)(width * scale), (uint)(height * scale));
        gl.ClearColor(background.R * background.A, background.G * background.A, background.B * background.A, background.A);
        gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
    }

    public void End()
    {
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, large);
        if (scale > 1)
        {
            // Half way between four pixels the filter gives their mean.
            gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, small);
            gl.BlitFramebuffer(0, 0, width * scale, height * scale, 0, 0, width, height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Linear);
            gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, small);
        }
        var rows = new byte[width * height * 4];
        fixed (byte* at = rows)
            gl.ReadPixels(0, 0, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, at);
        // They come bottom first.
        var stride = width * 4;
        var turned = new byte[rows.Length];
        for (var y = 0; y < height; y++)
            rows.AsSpan(y * stride, stride).CopyTo(turned.AsSpan((height - 1 - y) * stride));
        isDrawing = true;
        target.Write(turned);
        isDrawing = false;
    }

    private void Fit()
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
