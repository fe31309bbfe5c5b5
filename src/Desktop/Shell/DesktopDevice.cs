/*
 * Gives the engine the window's input and carries out what it asks of the desktop. Pointer and key
 * events gather in touches and keys as they arrive; BeginFrame makes the touches into the snapshot
 * that the game reads, and EndFrame forgets the keys, so the two have to enclose each frame of the
 * game. The dialogs run through Pick, which lets one be open and posts its answer to the loop.
 * Nothing is locked: events, frames and dialogs are expected on the window's thread. Places and
 * sizes are in real pixels, with touches measured from the bottom left.
 */
using System.Numerics;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Input;
using Avalonia.Input.Platform;
using Avalonia.Interactivity;
using Avalonia.Layout;
using Avalonia.Markup.Xaml.MarkupExtensions;
using Avalonia.Media;
using Avalonia.Media.Imaging;
using Avalonia.Platform;
using Avalonia.Platform.Storage;
using Avalonia.VisualTree;
using KEL.Engine;

namespace KEL.Desktop;

/// <summary>The machine as the window knows it: its size, pointer and keys, file dialogs, links and the clipboard.</summary>
internal sealed class DesktopDevice : QuietDevice
{
    /// <summary>
    /// Platforms filter by different ones of these lists, so a new kind of file has to be covered
    /// in each.
    /// </summary>
    private static readonly FilePickerFileType imageOrVideo = new("Pictures and videos")
    {
        Patterns = ["*.jpg", "*.jpeg", "*.png", "*.webp", "*.gif", "*.mp4", "*.mov", "*.webm"],
        MimeTypes = ["image/*", "video/*"], AppleUniformTypeIdentifiers = ["public.image", "public.movie"],
    };

    private readonly Window window;
    /// <summary>
    /// By pointer id, with the movement gathered since the last frame.
    /// </summary>
    private readonly Dictionary<int, Touch> touches = [];
    /// <summary>
    /// Names of keys that went down since the last EndFrame, not of those held.
    /// </summary>
    private readonly HashSet<string> keys = [];
    /// <summary>
    /// Replaced as a whole by BeginFrame, so events that arrive later don't alter what a frame has
    /// been given.
    /// </summary>
    private Touch[] now = [];
    private bool pickerOpen, isMemoryLow;
    private int collections;

    public DesktopDevice(Window window)
    {
        this.window = window;
        // Tunnelling, and hearing handled events too, lets the window know of a press before the
        // control under it and whatever that control makes of it.
        window.AddHandler(InputElement.PointerPressedEvent, (_, e) => Move(e, TouchPhase.Began), RoutingStrategies.Tunnel, handledEventsToo: true);
        window.AddHandler(InputElement.PointerMovedEvent, (_, e) => Move(e, TouchPhase.Moved), RoutingStrategies.Tunnel, handledEventsToo: true);
        window.AddHandler(InputElement.PointerReleasedEvent, (_, e) => Move(e, TouchPhase.Ended), RoutingStrategies.Tunnel, handledEventsToo: true);
        window.AddHandler(InputElement.KeyDownEvent, (_, e) =>
        {
            // What is typed into a text box is no command to the game; function keys type nothing
            // and pass.
            if (e.Source is not TextBox || e.Key is >= Key.F1 and <= Key.F24)
                keys.Add(e.Key.ToString());
        }, RoutingStrategies.Tunnel, handledEventsToo: true);
    }

    /// <summary>
    /// ClientSize is in units that don't depend on the screen: 1280 x 720 at a scaling of 1.5 gives
    /// 1920 x 1080.
    /// </summary>
    public override Vector2 WindowSize => new((float)(window.ClientSize.Width * Scaling), (float)(window.ClientSize.Height * Scaling));
    public override float DotsPerInch => 96 * (float)Scaling;
    public override bool PickerOpen => pickerOpen;
    public override IReadOnlyList<Touch> Touches => now;
    public override string Clipboard { set => _ = window.Clipboard?.SetTextAsync(value); }

    private double Scaling => window.RenderScaling;

    /// <summary>Makes what came since the last frame visible for this one.</summary>
    public void BeginFrame()
    {
        WatchMemory();
        now = [.. touches.Values];
        // Walks the snapshot, since the dictionary changes meanwhile. An ended touch is shown once
        // more and then forgotten; the others rest with no movement until the next event.
        foreach (var touch in now)
        {
            if (touch.Phase == TouchPhase.Ended)
                touches.Remove(touch.Id);
            else
                touches[touch.Id] = touch with { Phase = TouchPhase.Stationary, Movement = default };
        }
    }

    public void EndFrame() => keys.Clear();

    /// <summary>Whoever keeps pictures lets go of them when the machine runs short of memory. The runtime measures it with each full collection.</summary>
    private void WatchMemory()
    {
        // Without a new full collection the figures would be the old ones, so most frames stop at
        // this comparison.
        if (collections == GC.CollectionCount(GC.MaxGeneration))
            return;
        collections = GC.CollectionCount(GC.MaxGeneration);
        var memory = GC.GetGCMemoryInfo();
        var wasLow = isMemoryLow;
        isMemoryLow = memory.MemoryLoadBytes >= memory.HighMemoryLoadThresholdBytes;
        // Raised on the change to low, not with each collection that finds it still low; it can
        // come again after one has found enough.
        if (isMemoryLow && !wasLow)
            RaiseLowMemory();
    }

    /// <summary>
    /// Expects the exact name from the toolkit's Key enum, such as "Escape", capitals included.
    /// </summary>
    public override bool KeyPressed(string key) => keys.Contains(key);

    public override void PickImage(string title, Action<string?> done, bool orVideo = false) => Pick(async () =>
    {
        var files = await window.StorageProvider.OpenFilePickerAsync(new FilePickerOpenOptions
        {
            Title = title, FileTypeFilter = [orVideo ? imageOrVideo : FilePickerFileTypes.ImageAll]
        });
        // Null tells the game that nothing was chosen.
        return files.Count == 0 ? null : await LocalPath(files[0]);
    }, done);

    public override void Export(string path, Action<bool> done) => Pick(async () =>
    {
        var target = await window.StorageProvider.SaveFilePickerAsync(new FilePickerSaveOptions { SuggestedFileName = Path.GetFileName(path) });
        if (target is null)
            return false;
        // The files are opened once a target is known, and closed before done hears of the result.
        await using var from = File.OpenRead(path);
        await using var to = await target.OpenWriteAsync();
        await from.CopyToAsync(to);
        return true;
    }, done);

    /// <summary>
    /// Unlike the dialogs, this calls done before it returns, with the path or with false and null.
    /// </summary>
    public override void SaveToAlbum(byte[] file, string album, string name, Action<bool, string?> done)
    {
        string? path = null;
        try
        {
            // A separator in the album's name becomes an underscore: "a/b" makes one folder "a_b",
            // not two.
            var folder = Directory.CreateDirectory(Path.Combine(PictureFolder, Clean(album))).FullName;
            var (stem, type) = (Path.GetFileNameWithoutExtension(Clean(name)), Path.GetExtension(Clean(name)));
            path = Path.Combine(folder, stem + type);
            // Keeps what is there: a second "band.png" becomes "band (2).png", then "band
            // (3).png".
            for (var copy = 2; File.Exists(path); copy++)
                path = Path.Combine(folder, $"{stem} ({copy}){type}");
            File.WriteAllBytes(path, file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn("[Device] The picture could not be saved: " + e.Message);
            // A full disk takes a part of it.
            if (path is not null)
                File.Delete(path);
            path = null;
        }
        done(path is not null, path);
    }

    public override Picture? Screen()
    {
        // Real pixels, cut down to whole ones. A window without area has no picture.
        var size = new PixelSize((int)WindowSize.X, (int)WindowSize.Y);
        if (size.Width < 1 || size.Height < 1)
            return null;
        using var drawn = new RenderTargetBitmap(size, new Avalonia.Vector(DotsPerInch, DotsPerInch));
        // Nobody can scroll on in a picture: what would be cut off at its foot stays out of it.
        var cut = window.GetVisualDescendants().OfType<ScrollViewer>().Where(part => part.IsEffectivelyVisible)
            .SelectMany(part => CutOff(part, part, part.Bounds.Height)).ToArray();
        // An empty clip hides a part without a new layout; making it invisible would move its
        // neighbours up. The array was filled beforehand, so the same parts get their clip removed
        // below.
        foreach (var part in cut)
            part.Clip = new RectangleGeometry();
        drawn.Render(window);
        foreach (var part in cut)
            part.Clip = null;
        // The render target holds colours already multiplied by their alpha, and the picture has
        // to say so.
        var picture = new Picture(size.Width, size.Height) { Premultiplied = true };
        var pixels = picture.Pixels;
        unsafe
        {
            fixed (byte* start = pixels)
                drawn.CopyPixels(new PixelRect(size), (nint)start, pixels.Length, size.Width * 4);
        }
        // The picture wants red first; where the platform draws blue first, the two change places
        // and green and alpha stay.
        if (drawn.Format == PixelFormats.Bgra8888)
        {
            for (var at = 0; at < pixels.Length; at += 4)
                (pixels[at], pixels[at + 2]) = (pixels[at + 2], pixels[at]);
        }

        return picture;
    }

    protected override void Open(Uri link) => _ = window.Launcher.LaunchUriAsync(link);

    /// <summary>Rows and texts that begin above the foot and end below it.</summary>
    private static IEnumerable<Control> CutOff(Visual within, Visual area, double foot)
    {
        // A part that can't be placed within the area gives null, which fails the comparison and
        // leaves it out.
        foreach (var part in within.GetVisualChildren().OfType<Control>().Where(part => part.IsVisible && part.TranslatePoint(default, area)?.Y < foot))
        {
            // Containers are searched further, while a row, strip or text is judged as a whole.
            // With the foot at 600, a row from 570 to 610 goes; one that ends at 600.5 stays,
            // since a unit is allowed for rounding.
            if (part is not (Row or Strip or TextBlock))
            {
                foreach (var inner in CutOff(part, area, foot))
                    yield return inner;
            }
            else if (part.TranslatePoint(new Point(0, part.Bounds.Height), area)?.Y > foot + 1)
            {
                yield return part;
            }
        }
    }

    /// <summary>
    /// The system answers with an empty string where it knows no picture folder.
    /// </summary>
    private static string PictureFolder =>
        Environment.GetFolderPath(Environment.SpecialFolder.MyPictures) is { Length: > 0 } folder ? folder : Folders.Data;

    /// <summary>A name from the game, made fit for a file.</summary>
    private static string Clean(string name) => string.Join('_', name.Split(Path.GetInvalidFileNameChars()));

    /// <summary>One dialog at a time; its answer comes in a later frame.</summary>
    private async void Pick<T>(Func<Task<T>> ask, Action<T> done)
    {
        // A request made while a dialog is open is dropped, and its done is never called.
        if (pickerOpen)
            return;
        pickerOpen = true;
        var layers = window.Content as Panel;
        var note = Note("Choose a file in the window that has opened.");
        layers?.Children.Add(note);
        // Stays if the dialog fails, so the game hears null or false, just as when the player
        // cancels.
        T answer = default!;
        try
        {
            // Whatever is thrown has to be caught here: nobody awaits an async void method, and
            // the exception would end the process.
            answer = await ask();
        }
        catch (Exception e)
        {
            Log.Error("[Device] The file dialog failed: " + e);
        }
        layers?.Children.Remove(note);
        // Cleared before done is posted, so that the answer may open the next dialog.
        pickerOpen = false;
        Loop.Post(() => done(answer));
    }

    /// <summary>A dialog can lie behind the game or on another screen: then the game says why it doesn't answer.</summary>
    private static Border Note(string text)
    {
        var note = new Border
        {
            IsHitTestVisible = false, Padding = new Thickness(20, 14), Margin = new Thickness(24),
            HorizontalAlignment = HorizontalAlignment.Center, VerticalAlignment = VerticalAlignment.Center,
            Child = new TextBlock { Text = text, TextWrapping = TextWrapping.Wrap, TextAlignment = TextAlignment.Center }
        };
        // Bound to the resources rather than read once, so the note follows them when they change.
        note[!Border.BackgroundProperty] = new DynamicResourceExtension("Scrim");
        note[!Border.CornerRadiusProperty] = new DynamicResourceExtension("CardCorner");
        return note;
    }

    /// <summary>Some platforms hand out a file that only the dialog may read: that one is copied.</summary>
    private static async Task<string?> LocalPath(IStorageFile file)
    {
        if (file.TryGetLocalPath() is { } path)
            return path;
        // A copy of the same name from an earlier choice is overwritten.
        path = Path.Combine(Path.GetTempPath(), Clean(file.Name));
        await using var from = await file.OpenReadAsync();
        await using var to = File.Create(path);
        await from.CopyToAsync(to);
        return path;
    }

    private void Move(PointerEventArgs e, TouchPhase phase)
    {
        var id = e.Pointer.Id;
        // A mouse that moves with no button down is not a touch.
        if (phase == TouchPhase.Moved && !touches.ContainsKey(id))
            return;
        var point = e.GetPosition(window);
        // The toolkit counts y from the top, the game from the bottom: in a window 720 high at a
        // scaling of 1.5, the point (100, 20) becomes (150, 1050).
        var place = new Vector2((float)(point.X * Scaling), (float)((window.ClientSize.Height - point.Y) * Scaling));
        var before = touches.TryGetValue(id, out var touch) ? touch : new Touch(id, place, default, phase);

        // A press that the game has not seen yet stays one, however far it has moved since.
        var seen = phase == TouchPhase.Moved && before.Phase == TouchPhase.Began ? TouchPhase.Began : phase;
        // Several events before one frame add up: from 10 to 14 and on to 19 is a movement of 9. A
        // new touch starts from its own place, so with none.
        touches[id] = new Touch(id, place, before.Movement + place - before.Place, seen);
    }
}
