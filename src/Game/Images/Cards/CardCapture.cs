using System.Collections;

namespace KEL;

/// <summary>Makes a picture of what the window shows, without its buttons, and puts it into the player's album.</summary>
internal static class CardCapture
{
    private const string Album = "Backline";
    private const int ToastMs = 4000;

    /// <param name="name">Of the file; the time is added.</param>
    /// <param name="showButtons">Hides them before, and brings them back whatever happens.</param>
    public static void Save(string name, Action<bool> showButtons, string saved, string failed)
    {
        showButtons(false);
        var file = $"{name.Replace('/', '-')}_{DateTime.Now:yyyyMMdd_HHmmss}.png";
        Take(file, () => showButtons(true), place => Tell(place, saved, failed));
    }

    /// <param name="place">The folder that the picture lies in, or none.</param>
    public static void Tell(string? place, string saved, string failed)
    {
        if (place is null)
            XamlManager.MainViewModel?.ShowErrorToast(failed, ToastMs);
        else
            XamlManager.MainViewModel?.ShowSuccessToast($"{saved} You'll find it in {place}.", ToastMs);
    }

    /// <param name="taken">Called as soon as the window may change again, whatever has happened.</param>
    /// <param name="done">Hears which folder the picture lies in, or none.</param>
    public static void Take(string file, Action taken, Action<string?> done)
    {
        XamlRoutineRunner.Start(Steps());

        IEnumerator Steps()
        {
            // The picture is of a frame that has no buttons any more.
            yield return null;
            yield return Wait.EndOfFrame;
            Picture? screen = null;
            try
            {
                screen = Machine.Device.Screen();
            }
            finally
            {
                taken();
                if (screen is null)
                    done(null);
            }
            if (screen is null)
                yield break;
            // A large window takes seconds.
            var packing = Task.Run(() => Pictures.EncodePng(screen));
            yield return Wait.For(packing);
            Machine.Device.SaveToAlbum(packing.Result, Album, file, (isDone, path) =>
            {
                Log.Info($"[CardCapture] {(isDone ? "Saved to " + path : "Not saved: " + file)}");
                done(isDone ? FolderOf(path!) : null);
            });
        }
    }

    /// <summary>As players know it: their own folder goes without saying.</summary>
    public static string FolderOf(string path)
    {
        var folder = Path.GetDirectoryName(path)!;
        var own = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        return own != "" && folder.StartsWith(own + Path.DirectorySeparatorChar, StringComparison.Ordinal) ? Path.GetRelativePath(own, folder) : folder;
    }
}

/// <summary>A screen that sums something up, to be kept as a picture.</summary>
public abstract class CardViewModel : ViewModelBase
{
    private bool showUIButtons = true;

    protected CardViewModel() => GoBackUGUICommand = new DelegateCommand(() => Shell.Leave(this));

    public bool ShowUIButtons { get => showUIButtons; private set => SetProperty(ref showUIButtons, value); }
    public DelegateCommand GoBackUGUICommand { get; }

    protected void Save(string name, string saved, string failed) => CardCapture.Save(name, isShown => ShowUIButtons = isShown, saved, failed);
}
