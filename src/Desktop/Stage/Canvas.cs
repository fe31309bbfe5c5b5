using KEL.Engine;
using Silk.NET.OpenGL;

namespace KEL.Desktop;

/// <summary>What a surface is drawn on: several samples a pixel, then one.</summary>
internal sealed unsafe class Canvas(GL gl)
{
    private uint many, one, colour, depth, flat;
    private int width, height, samples;

    public void Fit(int w, int h, int s)
    {
        if ((w, h, s) == (width, height, samples)) return;
        (width, height, samples) = (w, h, s);
        if (many == 0)
        {
            (many, one) = (gl.GenFramebuffer(), gl.GenFramebuffer());
            (colour, depth, flat) = (gl.GenRenderbuffer(), gl.GenRenderbuffer(), gl.GenRenderbuffer());
        }
        void Store(uint buffer, InternalFormat format, int count)
        {
            gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, buffer);
            gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, (uint)count, format, (uint)w, (uint)h);
        }
        int most = Math.Min(samples, gl.GetInteger(GLEnum.MaxSamples));
        Store(colour, InternalFormat.Rgba8, most > 1 ? most : 0);
        Store(depth, InternalFormat.DepthComponent24, most > 1 ? most : 0);
        Store(flat, InternalFormat.Rgba8, 0);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, many);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, RenderbufferTarget.Renderbuffer, colour);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment, RenderbufferTarget.Renderbuffer, depth);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, one);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, RenderbufferTarget.Renderbuffer, flat);
    }

    public void Begin(Rgba background)
    {
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, many);
        gl.Viewport(0, 0, (uint)width, (uint)height);
        gl.ClearColor(background.R * background.A, background.G * background.A, background.B * background.A, background.A);
        gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
    }

    public void End(Surface target)
    {
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, many);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, one);
        gl.BlitFramebuffer(0, 0, width, height, 0, 0, width, height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, one);
        // Rows come bottom first.
        var rows = new byte[width * height * 4];
        fixed (byte* at = rows) gl.ReadPixels(0, 0, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, at);
        int stride = width * 4;
        for (int y = 0; y < height; y++) rows.AsSpan(y * stride, stride).CopyTo(target.Pixels.AsSpan((height - 1 - y) * stride));
        target.Done();
    }
}
