/*
 * Gathers in memory what a report will carry. Screenshots come one at a time from the device's
 * picker and are checked before they are added. The career's files are read from the chosen slot
 * as one set that replaces the set before. Both are kept until Submit sends them, and the outcome
 * of most steps is told in a toast.
 */
using System.Collections.ObjectModel;

namespace KEL;

/// <summary>What goes along: pictures from the player's device, and the files of the career.</summary>
public sealed partial class BugReportViewModel
{
    /// <summary>
    /// A shift by 20 multiplies by 1,048,576, so 10 &lt;&lt; 20 is 10,485,760 bytes.
    /// </summary>
    private const int MaxScreenshots = 5, MaxScreenshotBytes = 10 << 20;
    private const long MaxSaveBytes = 500L << 20, MaxSaveFileBytes = 200L << 20;

    private static readonly string[] pictures = ["image/png", "image/jpeg", "image/gif", "image/webp"];

    private IReadOnlyList<SupportFile> saveFiles = [];

    /// <summary>How the desk names the files that were sent already.</summary>
    private string? saveId;

    public ObservableCollection<SupportFile> Screenshots { get; } = [];
    public string ScreenshotCountText => $"{Screenshots.Count}/{MaxScreenshots}";
    public bool HasSaveFile => saveFiles.Count > 0;
    public string SaveFileName => $"{saveFiles.Count} files";
    public string SaveFileSize => SupportFile.SizeOf(saveFiles.Sum(file => (long)file.Bytes.Length));

    private void AttachScreenshots()
    {
        // The limit is checked before the picker opens. While a picker is already open, nothing
        // happens.
        if (Screenshots.Count >= MaxScreenshots)
            Tell($"Max {MaxScreenshots} screenshots allowed", "\uf06a", Tone.Bad);
        else if (!Machine.Device.PickerOpen)
            Machine.Device.PickImage("Screenshot", Attach);
    }

    private void Attach(string? path)
    {
        // The picker answers later, when this may already be disposed; nothing must be added or
        // told then.
        if (closing.IsCancellationRequested)
            return;
        if (path is null)
        {
            Tell("No image selected", Image, Tone.Quiet, 2000);
            return;
        }
        try
        {
            // The length is taken from the file system, so a picture that is too large is refused
            // without being read into memory.
            var (name, length) = (Path.GetFileName(path), new FileInfo(path).Length);
            if (length == 0)
            {
                Tell("Failed to add screenshot", Warning, Tone.Bad);
            }
            else if (length > MaxScreenshotBytes)
            {
                Tell("Screenshot too large (10MB max)", Warning, Tone.Bad, 3000);
            }
            else if (!pictures.Contains(SupportFile.TypeOf(name)))
            {
                // The type comes from the file's name, not from its content.
                Tell("Unsupported image type", Warning, Tone.Bad);
            }
            else
            {
                Screenshots.Add(new SupportFile(File.ReadAllBytes(path), name, SupportFile.TypeOf(name)));
                OnPropertyChanged(nameof(ScreenshotCountText));
                Tell("Screenshot added", Image, Tone.Good, 2000);
            }
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warn("[BugReportViewModel] Failed to attach screenshot: " + failure.Message);
            Tell("Failed to add screenshot", Warning, Tone.Bad);
        }
    }

    private void RemoveScreenshot(SupportFile screenshot)
    {
        Screenshots.Remove(screenshot);
        OnPropertyChanged(nameof(ScreenshotCountText));
    }

    private void TryLoadSaveFromDisk()
    {
        // What isn't saved yet would be missing.
        if (GameManager.isGameActive)
            GameManager.SaveNow();
        try
        {
            var files = SaveFiles.Of(Slot).ToList();
            // Files over the limit for one are dropped and the others still go along: of 250, 50
            // and 10 MB the last two are attached. The total below counts only what is left.
            var isTooLarge = files.RemoveAll(file => file.Length > MaxSaveFileBytes) > 0;
            // If every file was too large, the last branch is taken: it attaches an empty set,
            // which also removes an earlier one, and tells of the 200MB limit.
            if (files.Count == 0 && !isTooLarge)
            {
                Tell("Save file not found", Warning, Tone.Bad);
            }
            else if (files.Sum(file => file.Length) > MaxSaveBytes)
            {
                Tell("Save files exceed 500MB total limit", Warning, Tone.Bad, 3000);
            }
            else
            {
                // All files are read before Attach is called, so a failed read leaves the earlier
                // set in place.
                Attach([.. files.Select(file => new SupportFile(SaveFiles.Read(file), file.Name, "application/octet-stream"))]);
                if (isTooLarge)
                    Tell("Save file exceeds 200MB limit", Warning, Tone.Bad, 3000);
                else
                    Tell("Save file attached", "\uf15b", Tone.Good, 2000);
            }
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warn("[BugReportViewModel] Failed to read save file: " + failure.Message);
            Tell("Failed to read save file", Warning, Tone.Bad);
        }
    }

    private void RemoveSaveFile() => Attach([]);

    /// <summary>
    /// The id named the files sent before, so it is forgotten with them and the next Submit uploads
    /// the new set. Removing files, also after a change of slot, comes through here with an empty
    /// list.
    /// </summary>
    private void Attach(IReadOnlyList<SupportFile> files)
    {
        (saveFiles, saveId) = (files, null);
        OnPropertiesChanged(nameof(HasSaveFile), nameof(SaveFileName), nameof(SaveFileSize));
    }

    private void Tell(string message, string icon, string color, int durationMs = 2500) => main.ShowToast(message, icon, color, durationMs);
}
