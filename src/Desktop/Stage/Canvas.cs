namespace KEL.Desktop;

using KEL.Engine;
using Silk.NET.OpenGL;

/// <summary>What a surface is drawn on: several samples a pixel, then one.</summary>
internal sealed unsafe class Canvas
{
    private readonly GL gl;
    private readonly Surface target;
    private readonly uint many, one, colour, depth, flat;
    private int width, height, samples;
    private int? shown;
    private bool isDrawing;

    public Canvas(GL gl, Surface target)
    {
        (this.gl, this.target) = (gl, target);
        (many, one) = (gl.GenFramebuffer(), gl.GenFramebuffer());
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
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, many);
        gl.Viewport(0, 0, (uint)width, (uint)height);
        gl.ClearColor(background.R * background.A, background.G * background.A, background.B * background.A, background.A);
        gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
    }

    public void End()
    {
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, many);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, one);
        gl.BlitFramebuffer(0, 0, width, height, 0, 0, width, height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, one);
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
        if ((target.Width, target.Height, target.Samples) == (width, height, samples))
            return;
        (width, height, samples) = (target.Width, target.Height, target.Samples);
        var most = Math.Min(samples, gl.GetInteger(GLEnum.MaxSamples));
        Store(colour, InternalFormat.Rgba8, most > 1 ? most : 0);
        Store(depth, InternalFormat.DepthComponent24, most > 1 ? most : 0);
        Store(flat, InternalFormat.Rgba8, 0);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, many);
        Attach(FramebufferAttachment.ColorAttachment0, colour);
        Attach(FramebufferAttachment.DepthAttachment, depth);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, one);
        Attach(FramebufferAttachment.ColorAttachment0, flat);

        void Store(uint buffer, InternalFormat format, int count)
        {
            gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, buffer);
            gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, (uint)count, format, (uint)width, (uint)height);
        }
        void Attach(FramebufferAttachment point, uint buffer) =>
            gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, point, RenderbufferTarget.Renderbuffer, buffer);
    }
}
