namespace KEL.Desktop;

using System.Runtime.CompilerServices;
using KEL.Engine;

/// <summary>
/// Draws what cameras see, off screen. It opens when the first picture is wanted; where a machine can't draw in
/// three dimensions, surfaces stay as they are.
/// </summary>
public sealed class ToonStage : IStage
{
    private readonly Lock gate = new();
    private readonly ConditionalWeakTable<Surface, Canvas> canvases = [];
    private Painter? painter;
    private bool hasFailed;

    public void Render(Camera camera, Surface target)
    {
        lock (gate)
        {
            if (hasFailed || (painter ??= Open()) is not { } painting)
                return;
            painting.Context.Take();
            try
            {
                var canvas = canvases.GetValue(target, surface => new Canvas(painting.Context.Gl, surface));
                var view = new StageScene(camera, target, painting);
                // Nothing moved since: the surface shows it already.
                if (!view.IsNew(canvas))
                    return;
                painting.Draw(view, canvas);
            }
            finally
            {
                painting.Context.Release();
            }
        }
    }

    private Painter? Open()
    {
        if (GlContext.Open() is { } context)
        {
            context.Take();
            return new(context);
        }
        hasFailed = true;
        Log.Warn("This machine can't draw figures.");
        return null;
    }
}
