using System.Runtime.CompilerServices;
using Avalonia.Threading;
using KEL.Engine;

namespace KEL.Desktop;

using IStage = KEL.Engine.IStage;

/// <summary>
/// Draws what cameras see, off screen. It opens when the first picture is wanted; where a machine can't draw in
/// three dimensions, surfaces stay as they are.
/// </summary>
public sealed class ToonStage : IStage
{
    // What nearly everybody shows.
    private static readonly string[] usual =
    [
        "Shadow", "Outline", "Edge", "Skin", "Hair", "White", "Iris", "Pupil", "Flat",
        "Flat Dim", "Flat Soft", "Cloth Plain", "Cloth Denim", "Cloth Shoe", "Cloth Heather",
    ];

    private static readonly Lock gate = new();
    private static readonly ConditionalWeakTable<Surface, Shown> surfaces = [];
    private static Painter? painter;
    private static bool hasOpened;
    private static volatile bool isLearning;

    /// <summary>Pictures that are being drawn for patient cameras.</summary>
    internal static int UnderWay { get; private set; }

    /// <summary>Still making programs for the first figure.</summary>
    public static bool IsLearning => isLearning;

    /// <summary>Gets ready while nobody waits, so that the first figure is there at once.</summary>
    public void Prepare()
    {
        isLearning = true;
        Dispatcher.UIThread.Post(() =>
        {
            try
            {
                lock (gate)
                    Open();
            }
            finally
            {
                Task.Run(Learn);
            }
        }, DispatcherPriority.Background);
    }

    /// <summary>For the end of the process: the graphics library takes itself down then, and nobody may be at work in it.</summary>
    public static void Close() => gate.Enter();

    private static void Learn()
    {
        try
        {
            Figures.Plan?.ReadBodies();
            _ = Art.Looks.Of(new("", "", 1, ""));
            foreach (var kind in usual)
            {
                lock (gate)
                    With(painting => painting.Learn(kind));
            }
        }
        catch (Exception failure)
        {
            Log.Fault("The stage isn't ready", failure);
        }
        finally
        {
            isLearning = false;
        }
    }

    public void Render(Camera camera, Surface target)
    {
        // The target may take on another size before a later picture of it is done.
        var drawn = camera.IsPatient ? new Surface(target.Width, target.Height, target.Samples) : target;
        var scene = new StageScene(camera, drawn);
        var shown = surfaces.GetValue(target, surface => new(surface));
        if (!shown.Needs(scene.Look))
            return;
        scene.Hold();
        if (drawn == target)
            shown.Renew(scene.Look, () => Draw(scene, target));
        else
            DrawLater(camera, scene, drawn, shown, target);
    }

    private static void Draw(StageScene scene, Surface target)
    {
        lock (gate)
            With(painting => painting.Draw(scene, target));
    }

    private static void DrawLater(Camera camera, StageScene scene, Surface drawn, Shown shown, Surface target)
    {
        (shown.IsAwaited, UnderWay) = (true, UnderWay + 1);
        var subject = camera.Subject;
        var isDrawn = false;
        Task.Run(() =>
        {
            try
            {
                Draw(scene, drawn);
                isDrawn = true;
            }
            catch (Exception failure)
            {
                Log.Fault("A figure can't be drawn", failure);
            }
            Dispatcher.UIThread.Post(Finish);
        });

        void Finish()
        {
            (shown.IsAwaited, UnderWay) = (false, UnderWay - 1);
            // Another person may stand there by now.
            if ((target.Width, target.Height) == (drawn.Width, drawn.Height) && camera.Subject == subject)
            {
                shown.Renew(scene.Look, () =>
                {
                    if (isDrawn)
                        drawn.Pixels.CopyTo(target.Pixels, 0);
                    target.Apply();
                });
            }
            // Somebody may have moved meanwhile.
            if (camera.Enabled && camera.Object.IsAlive && camera.Target == target)
                camera.Render();
        }
    }

    /// <summary>Gives back what only drawing needs; the next picture takes it again.</summary>
    public static void Rest()
    {
        lock (gate)
        {
            if (painter is not null)
                With(painting => painting.Rest());
        }
    }

    /// <summary>A context belongs to one thread at a time.</summary>
    private static void With(Action<Painter> work)
    {
        Open();
        if (painter is null)
            return;
        painter.Context.Take();
        try
        {
            work(painter);
        }
        finally
        {
            painter.Context.Release();
        }
    }

    private static void Open()
    {
        if (hasOpened)
            return;
        hasOpened = true;
        if (GlContext.Open() is not { } context)
        {
            Log.Warn("This machine can't draw figures.");
            Loop.Post(TellOnce);
            return;
        }
        context.Take();
        painter = new(context);
        context.Release();
    }

    private static void TellOnce()
    {
        const string told = "ToldOfFigures";
        if (Prefs.Has(told))
            return;
        Prefs.Set(told, 1);
        Prefs.Save();
        UIMaster.ShowPopup("Nobody in sight",
            "The game's people can't be drawn on this device. They need OpenGL 3.3, which a newer graphics driver may bring. Everything else works as usual.");
    }

    /// <summary>What a surface shows, so that nothing is drawn twice.</summary>
    private sealed class Shown
    {
        private int? look;
        private bool isDrawing;

        /// <summary>A picture of it is on its way: the next one waits.</summary>
        public bool IsAwaited { get; set; }

        // Whoever else writes into the surface makes it need a new picture.
        public Shown(Surface surface) => surface.Drawn += () => look = isDrawing ? look : null;

        public bool Needs(int wanted) => look != wanted && !IsAwaited;

        public void Renew(int wanted, Action draw)
        {
            look = wanted;
            isDrawing = true;
            try
            {
                draw();
            }
            finally
            {
                isDrawing = false;
            }
        }
    }
}
