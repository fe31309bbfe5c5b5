using System.Collections;
using System.Globalization;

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
        XamlRoutineRunner.Start(Steps());

        IEnumerator Steps()
        {
            // The picture is of a frame that has no buttons any more.
            yield return null;
            yield return Wait.EndOfFrame;
            var isSaved = false;
            try
            {
                isSaved = Save(name);
            }
            finally
            {
                showButtons(true);
                if (isSaved)
                    XamlManager.MainViewModel?.ShowSuccessToast(saved, ToastMs);
                else
                    XamlManager.MainViewModel?.ShowErrorToast(failed, ToastMs);
            }
        }
    }

    private static bool Save(string name)
    {
        if (Machine.Device.Screen() is not { } screen)
            return false;
        var file = string.Create(CultureInfo.InvariantCulture, $"{name.Replace('/', '-')}_{DateTime.Now:yyyyMMdd_HHmmss}.png");
        var isSaved = false;
        Machine.Device.SaveToAlbum(Pictures.EncodePng(screen), Album, file, (isDone, path) =>
        {
            isSaved = isDone;
            Log.Info($"[CardCapture] {(isDone ? "Saved to " + path : "Not saved: " + file)}");
        });
        return isSaved;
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
