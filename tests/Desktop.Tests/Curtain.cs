using System.Runtime.CompilerServices;
using Avalonia.Controls;
using Avalonia.Headless;
using Avalonia.Platform;
using Avalonia.Platform.Surfaces;

namespace KEL.Desktop.Tests;

/// <summary>
/// Hangs before a window that nobody looks at: it lives as ever, but what it shows is drawn only when a picture is wanted.
/// Drawing would take nearly half of every test's time.
/// </summary>
internal sealed class Curtain(IFramebufferPlatformSurface behind) : IFramebufferPlatformSurface
{
    private static readonly ConditionalWeakTable<Window, Curtain> hung = [];

    private bool isOpen;

    /// <summary>Before the window is shown.</summary>
    public static void Hang(Window window)
    {
        var surfaces = window.PlatformImpl!.Surfaces;
        var curtain = new Curtain((IFramebufferPlatformSurface)surfaces[0]);
        surfaces[0] = curtain;
        hung.Add(window, curtain);
    }

    /// <summary>Draws all that has changed since it was last open.</summary>
    public static void Lift(Window window)
    {
        hung.TryGetValue(window, out var curtain);
        curtain?.isOpen = true;
        AvaloniaHeadlessPlatform.ForceRenderTimerTick();
        curtain?.isOpen = false;
    }

    public IFramebufferRenderTarget CreateFramebufferRenderTarget() => new Target(this, behind.CreateFramebufferRenderTarget());

    private sealed class Target(Curtain curtain, IFramebufferRenderTarget behind) : IFramebufferRenderTarget
    {
        public PlatformRenderTargetState State => curtain.isOpen ? behind.State : PlatformRenderTargetState.NotReadyTryLater;

        public ILockedFramebuffer Lock(IRenderTarget.RenderTargetSceneInfo scene, out FramebufferLockProperties properties) =>
            behind.Lock(scene, out properties);

        public void Dispose() => behind.Dispose();
    }
}
