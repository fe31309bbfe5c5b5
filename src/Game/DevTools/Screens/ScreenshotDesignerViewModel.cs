/*
 * Edits the presets of the shared ScreenshotDesigner and shows its latest picture. The work has an
 * order: Compose needs a capture, and Export needs a composite. Texts, colours and the phone's
 * place are written straight into the designer's objects, so they outlast the page, but the
 * preview changes only with the next picture. To capture the screen, the page leaves, waits, and
 * opens a new page with the same preset, which carries on.
 */
using System.Collections;

namespace KEL;

/// <summary>The screenshot designer's page. It goes away while it takes a picture of what lies behind it, and comes back with that.</summary>
public sealed class ScreenshotDesignerViewModel : ViewModelBase
{
    private static ScreenshotDesigner Designer => ScreenshotDesigner.Instance;

    /// <summary>
    /// Each new page starts with the first preset, so the designer must have at least one; Capture
    /// replaces it with the one that was chosen.
    /// </summary>
    private ScreenshotPreset preset = Designer.Presets[0];

    public ScreenshotDesignerViewModel()
    {
        CaptureCommand = new DelegateCommand(() => XamlRoutineRunner.Start(Capture(_ => { })));
        CompositeCommand = new DelegateCommand(() => Compose(() => Designer.Composite(preset)));
        CharacterCommand = new DelegateCommand(CaptureCharacter);
        BackgroundCommand = new DelegateCommand(ChooseBackground);
        PhoneCommand = new DelegateCommand(() => Compose(Designer.DrawPhone));
        ExportCommand = new DelegateCommand(Export);
        // The export is called on the page that comes back, because this one has been left by then
        // and its status would not be seen.
        BatchExportCommand = new DelegateCommand(() => XamlRoutineRunner.Start(Capture(page => page.BatchExport())));
        GoBackCommand = new DelegateCommand(() => Shell.Leave(this));
        // A composite is preferred to the bare capture; with neither, the preview is empty.
        Preview = SourceOf(Designer.LastComposite ?? Designer.LastCapture);
    }

    public IReadOnlyList<string> PresetNames { get; } = [.. Designer.Presets.Select(preset => preset.name)];

    public string SelectedPreset
    {
        get => preset.name;
        set
        {
            // An unknown name or the preset already chosen changes nothing, so neither the status
            // nor the other fields are touched.
            if (Designer.Presets.Find(preset => preset.name == value) is not { } chosen || chosen == preset)
                return;
            preset = chosen;
            // These properties read from the preset, and swapping it runs none of their setters,
            // so each is announced here. A new property that reads from the preset must join this
            // list.
            foreach (var name in new[] { nameof(SelectedPreset), nameof(Headline), nameof(Accent), nameof(IsElectric), nameof(IsOutlined), nameof(HeadlineColor), nameof(AccentColor), nameof(BackgroundColor) })
                OnPropertyChanged(name);
            Status = "Preset: " + value;
        }
    }

    public string Headline { get => preset.headlineText; set => preset.headlineText = value; }
    public string Accent { get => preset.headlineAccentText; set => preset.headlineAccentText = value; }

    /// <summary>
    /// One switch for two values: it sets headline and accent together, but shows only the
    /// headline's.
    /// </summary>
    public bool IsElectric
    {
        get => preset.electricHeadline;
        set => preset.electricHeadline = preset.electricAccent = value;
    }

    public bool IsOutlined { get => preset.drawOutline; set => preset.drawOutline = value; }

    /// <summary>Six hexadecimal digits; anything else is the usual colour.</summary>
    public string HeadlineColor { get => Digits(preset.headlineColorOverride); set => preset.headlineColorOverride = HexColor.Read(value.TrimStart('#')); }

    /// <summary>
    /// A leading # is optional: "#FF8800" and "FF8800" are read alike. A preset without its own
    /// colour shows an empty text.
    /// </summary>
    public string AccentColor { get => Digits(preset.accentColorOverride); set => preset.accentColorOverride = HexColor.Read(value.TrimStart('#')); }

    /// <summary>Without one the ground has the designer's own colour, and a picture is left as it is.</summary>
    public string BackgroundColor
    {
        // An alpha of 0 counts as no tint and is shown as an empty text; a text that can't be read
        // sets Rgba.Clear.
        get => preset.backgroundTint.A > 0 ? HexColor.Write(preset.backgroundTint) : "";
        set => preset.backgroundTint = HexColor.Read(value.TrimStart('#')) ?? Rgba.Clear;
    }

    /// <summary>
    /// Belongs to the designer, not to a preset, so it stays the same when another preset is
    /// chosen.
    /// </summary>
    public double PhoneScale
    {
        get => Designer.PhoneWidthRatio;
        set
        {
            Designer.PhoneWidthRatio = (float)value;
            Status = $"Phone scale: {value:F2}";
        }
    }

    public double PhoneY
    {
        get => Designer.PhoneYOffset;
        set
        {
            Designer.PhoneYOffset = (float)value;
            Status = $"Phone Y offset: {value:F2}";
        }
    }

    public ImageSource? Preview { get; private set => SetProperty(ref field, value); }
    public string Status { get; private set => SetProperty(ref field, value); } = "Ready. Press F12 to toggle.";

    public DelegateCommand CaptureCommand { get; }
    public DelegateCommand CharacterCommand { get; }
    public DelegateCommand BackgroundCommand { get; }
    public DelegateCommand CompositeCommand { get; }
    public DelegateCommand PhoneCommand { get; }
    public DelegateCommand ExportCommand { get; }
    public DelegateCommand BatchExportCommand { get; }
    public DelegateCommand GoBackCommand { get; }

    /// <summary>
    /// Does nothing during a capture: the page is away then, so a toggle would open another one in
    /// front of what is being captured.
    /// </summary>
    public static void Toggle()
    {
        if (Designer.IsCapturing)
            return;
        if (XamlManager.MainViewModel?.CurrentScreen is ScreenshotDesignerViewModel open)
            Shell.Leave(open);
        else
            Shell.Open(new ScreenshotDesignerViewModel());
    }

    /// <param name="then">Goes on with the page that has come back.</param>
    private IEnumerator Capture(Action<ScreenshotDesignerViewModel> then)
    {
        // What was behind the page comes in with a short movement.
        const float untilAllStands = 0.6f;
        // Set before the page leaves and cleared after the picture is taken, so Toggle is held off
        // for the whole wait.
        Designer.IsCapturing = true;
        Shell.Leave(this);
        yield return Wait.RealSeconds(untilAllStands);
        Designer.CaptureScreen();
        Designer.IsCapturing = false;
        // The initialiser runs after the constructor, so the preview is the new capture even where
        // the constructor chose an older composite.
        var page = new ScreenshotDesignerViewModel
        {
            preset = preset, Preview = SourceOf(Designer.LastCapture), Status = "Screen captured! Edit headline and composite."
        };
        Shell.Open(page);
        // Comes after the opening, so what follows reports on a page that is already shown.
        then(page);
    }

    private void CaptureCharacter()
    {
        // Without a character camera the command ends here, and preview and status stay as they
        // were.
        if (XamlManager.characterViewportCamera is not { } camera)
            return;
        Designer.CaptureCameras([camera]);
        Preview = SourceOf(Designer.LastCapture);
        Status = "Character captured! Edit headline and composite.";
    }

    /// <summary>Without a picture the ground is drawn again. The presets' dark colours would hide a picture.</summary>
    private void ChooseBackground() => Machine.Device.PickImage("Background", path =>
    {
        // No path removes the picture. The status below asks for the texture, not the path, so a
        // file that gives no picture is reported as drawn, too.
        Designer.BackgroundTexture = path is null ? null : Pictures.Decode(File.ReadAllBytes(path));
        if (Designer.BackgroundTexture is not null)
        {
            // Clears the tint of all presets, not just the chosen one, so that the picture stays
            // uncovered when another is selected.
            foreach (var each in Designer.Presets)
                each.backgroundTint = Rgba.Clear;
            OnPropertyChanged(nameof(BackgroundColor));
        }
        Status = Designer.BackgroundTexture is null ? "Background: drawn" : "Background: " + Path.GetFileName(path);
    });

    private void Compose(Action draw)
    {
        if (Designer.LastCapture is null)
        {
            Status = "Capture a screen first!";
            return;
        }
        // Whatever is passed in must leave its result in LastComposite, since the preview is read
        // from there.
        draw();
        Preview = SourceOf(Designer.LastComposite);
        Status = "Composite ready!";
    }

    private void Export() => Status = Designer.LastComposite is null ? "Create a composite first!" : "Exported to: " + Designer.Export();

    private void BatchExport()
    {
        if (Designer.LastCapture is null)
            return;
        Status = "Batch exporting all presets...";
        // Runs as a routine; the preview and the final count are set by the callback, once it gets
        // the exported paths.
        XamlRoutineRunner.Start(Designer.BatchExport(paths =>
        {
            Preview = SourceOf(Designer.LastComposite);
            Status = $"Exported {paths.Count} screenshots!";
        }));
    }

    private static string Digits(Rgba? colour) => colour is { } own ? HexColor.Write(own) : "";
    private static ImageSource? SourceOf(Picture? picture) => picture is null ? null : new ImageSource(picture);
}
