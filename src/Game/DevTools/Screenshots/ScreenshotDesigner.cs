/*
 * Turns a capture of the game into a finished store picture and writes it as a PNG. The order of
 * calls matters: CaptureScreen or CaptureCameras fills LastCapture, Composite or DrawPhone makes
 * LastComposite from it, and Export writes that. BatchExport runs the last two steps once per
 * preset on the same capture. Composite paints from back to front: ground, phone, headline.
 */
using System.Collections;

namespace KEL;

/// <summary>Makes pictures for a store's page out of what is on the screen: the game in a phone, below a headline.</summary>
public sealed class ScreenshotDesigner
{
    private const string Tag = "[ScreenshotDesigner] ";
    private const int OutputWidth = 1290, OutputHeight = 2796, CaptureWidth = 1170, CaptureHeight = 2532;
    /// <summary>
    /// Room for both lines and the gaps around them: 96 + 88 + 80 = 264 pixels.
    /// </summary>
    private const int HeadlineSize = 96, AccentSize = 88, HeadlineHeight = HeadlineSize + AccentSize + 80;

    private const float OutlineWidth = 2;

    private static readonly Rgba backgroundColor = new(0.08f, 0.08f, 0.08f),
        backgroundAccent = new(0.12f, 0.1f, 0.1f), accent = new(1, 0.6f, 0), shadow = new(0, 0, 0, 0.6f);

    /// <summary>
    /// A reset puts a new designer in place, so captures and settings are gone and a reference kept
    /// from before points to the old one.
    /// </summary>
    static ScreenshotDesigner() => Loop.OnReset(() => Instance = new ScreenshotDesigner());

    public static ScreenshotDesigner Instance { get; private set; } = new();

    public List<ScreenshotPreset> Presets { get; } = ScreenshotPreset.CreateDefaultPresets();

    /// <summary>
    /// Values outside the range are pulled to its nearest end.
    /// </summary>
    public float PhoneWidthRatio { get; set => field = Math.Clamp(value, 0.3f, 1); } = 0.72f;
    /// <summary>
    /// A negative offset pushes the phone up past the top edge, where it is cut off.
    /// </summary>
    public float PhoneYOffset { get; set => field = Math.Clamp(value, -0.2f, 0.5f); } = 0.08f;

    /// <summary>Lies behind the phone in place of the drawn ground.</summary>
    public Picture? BackgroundTexture { get; set; }

    /// <summary>The designer's page is out of the way, and stays there until the picture is taken.</summary>
    public bool IsCapturing { get; set; }

    public Picture? LastCapture { get; private set; }
    public Picture? LastComposite { get; private set; }

    private static string ExportFolder => Folders.Data + "/Screenshots/AppStore";

    /// <summary>What the window shows now, in the shape of a phone's screen.</summary>
    public void CaptureScreen()
    {
        // Without a window the former capture stays.
        if (Machine.Device.Screen() is not { } screen)
        {
            Log.Error(Tag + "There is no window to capture.");
            return;
        }
        // Another size is stretched to fit, so a window of other proportions comes out distorted.
        LastCapture = screen.Width == CaptureWidth && screen.Height == CaptureHeight ? screen : PixelWork.ScaleTexture(screen, CaptureWidth, CaptureHeight);
        Log.Info($"{Tag}Capture complete: {screen.Width}x{screen.Height}");
    }

    /// <summary>What cameras of the scene see, without the window. Each covers what those before it saw.</summary>
    public void CaptureCameras(IEnumerable<Camera> cameras)
    {
        var target = new Surface(CaptureWidth, CaptureHeight, samples: 2);
        target.Clear(backgroundColor);
        foreach (var camera in cameras)
        {
            // The camera's own target and background are remembered and put back after the
            // rendering, since it goes on serving the scene.
            var (own, ground) = (camera.Target, camera.Background);
            (camera.Target, camera.Background) = (target, backgroundColor);
            camera.Render();
            (camera.Target, camera.Background) = (own, ground);
        }
        // The pixels have to be read before the surface is destroyed.
        LastCapture = target.Read();
        target.Destroy();
    }

    public void Composite(ScreenshotPreset preset)
    {
        // Without a capture the former composite stays as it is.
        if (LastCapture is not { } capture)
            return;
        // Scaling makes a new picture, so the tint below colours the copy and not
        // BackgroundTexture.
        var output = BackgroundTexture is { } picture ? PixelWork.ScaleTexture(picture, OutputWidth, OutputHeight) : new Picture(OutputWidth, OutputHeight);
        // A clear tint stands for the designer's own ground colour here.
        if (BackgroundTexture is null)
            DrawBackground(output, preset.backgroundTint == Rgba.Clear ? backgroundColor : preset.backgroundTint);
        else
            PixelWork.Multiply(output, preset.backgroundTint);
        PhoneFrame.Draw(output, capture, PhoneWidthRatio, PhoneYOffset);
        DrawHeadline(output, preset);
        LastComposite = output;
    }

    /// <summary>Only the phone, to be laid over anything.</summary>
    public void DrawPhone()
    {
        // Presets, width ratio and offset play no part; the size comes from the default
        // configuration.
        if (LastCapture is { } capture)
            LastComposite = PhoneFrameRenderer.CompositeScreenInFrame(capture, PhoneFrameRenderer.FrameConfig.Default);
    }

    /// <summary>The path of the file; none while there is nothing to write.</summary>
    public string? Export(string? filename = null)
    {
        if (LastComposite is not { } composite)
        {
            Log.Error(Tag + "No composite to export.");
            return null;
        }
        Directory.CreateDirectory(ExportFolder);
        // A name that is passed in is used whole, so it must bring its own extension. An existing
        // file of that name is overwritten.
        var path = $"{ExportFolder}/{filename ?? $"KEL_Screenshot_{Now("yyyy-MM-dd_HH-mm-ss")}.png"}";
        File.WriteAllBytes(path, Pictures.EncodePng(composite));
        Log.Info($"{Tag}Exported: {path}");
        return path;
    }

    /// <summary>The last capture once with each preset; a frame between them lets the window live.</summary>
    public IEnumerator BatchExport(Action<IReadOnlyList<string>> onComplete)
    {
        List<string> paths = [];
        foreach (var preset in Presets)
        {
            Composite(preset);
            // "Go Platinum" gives a name starting with KEL_Go_Platinum_. The time goes down to
            // seconds, so the presets' names are what keeps quick exports apart.
            if (Export($"KEL_{preset.name.Replace(' ', '_')}_{Now("yyyyMMdd_HHmmss")}.png") is { } path)
                paths.Add(path);
            yield return null;
        }
        // Called once at the end, with an empty list if nothing was written.
        onComplete(paths);
    }

    private static void DrawBackground(Picture output, Rgba tint) => Parallel.For(0, output.Height, y =>
    {
        for (var x = 0; x < output.Width; x++)
        {
            // Noise near 0.5 gives 0 and its extremes give 1. Cubing keeps just the strong parts:
            // 0.5 shrinks to 0.125.
            var vein = MathF.Abs(PixelWork.PerlinNoise(0.001f * y + 0.002f * x, 0.003f * y - 0.001f * x) - 0.5f) * 2;
            // The weights add up to 0.43, so the ground never goes more than that share of the way
            // to the accent. The shift by 100 reads another stretch of the noise.
            var share = 0.15f * PixelWork.PerlinNoise(0.003f * x, 0.003f * y)
                + 0.08f * PixelWork.PerlinNoise(0.01f * x + 100, 0.01f * y + 100) + 0.2f * vein * vein * vein;
            output[x, y] = tint.Toward(backgroundAccent, Math.Clamp(share, 0, 1));
        }
    });

    private static void DrawHeadline(Picture output, ScreenshotPreset preset)
    {
        // For a height of 2796 this is 2796 - 264 - 56 = 2476; the accent line starts at row 2486
        // and the headline above it at 2590.
        var bottom = output.Height - HeadlineHeight - (int)MathF.Round(0.02f * output.Height);
        Write(new Lettering(preset.headlineText, HeadlineSize, preset.headlineColorOverride ?? Rgba.White,
            Glows: preset.electricHeadline, Outline: preset.drawOutline ? OutlineWidth : 0), bottom + AccentSize + 26, 4);
        Write(new Lettering(preset.headlineAccentText, AccentSize, preset.accentColorOverride ?? accent, IsItalic: true, preset.electricAccent),
            bottom + 10, 3);

        void Write(Lettering line, int y, int shadowAside)
        {
            if (line.Text == "")
                return;
            // The shadow goes first, a few pixels to the right and without glow or outline, so
            // that the line itself lies over it.
            foreach (var (text, x) in new[] { (line with { Colour = shadow, Glows = false, Outline = 0 }, shadowAside), (line, 0) })
            {
                // A line is left out when there is no letterer or it returns nothing.
                if (Machine.Letterer?.Invoke(text, output.Width, line.Size + 20) is { } drawn)
                    PixelWork.BlendOnto(output, drawn, x, y);
            }
        }
    }

    private static string Now(string format) => DateTime.Now.ToString(format);
}
