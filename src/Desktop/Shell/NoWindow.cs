using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace KEL.Desktop;

/// <summary>Says in a sentence why no window opens, also to those who started the game from an icon and see no terminal.</summary>
internal static partial class NoWindow
{
    /// <summary>What the window can't do without on Linux; the system brings it nearly everywhere.</summary>
    private static readonly string[] libraries = ["libX11.so.6", "libICE.so.6", "libSM.so.6", "libfontconfig.so.1"];

    /// <summary>Programs that show a sentence; it is their last word.</summary>
    private static readonly string[][] signs =
    [
        ["zenity", "--error", "--no-markup", "--text"],
        ["kdialog", "--error"],
        ["xmessage", "-center"],
        ["osascript", "-e", "on run words", "-e", "display alert \"Backline\" message (item 1 of words)", "-e", "end run"]
    ];

    public static void Tell(Exception failure)
    {
        var reason = Reason();
        Console.Error.WriteLine(reason ?? "Backline can't open its window. " + failure);
        if (Console.IsErrorRedirected || OperatingSystem.IsWindows())
            Show(reason ?? "Backline can't open its window: " + failure.GetBaseException().Message);
    }

    /// <summary>Null when it isn't known.</summary>
    private static string? Reason()
    {
        if (!OperatingSystem.IsLinux())
            return null;
        string[] missing = [.. libraries.Where(library => !NativeLibrary.TryLoad(library, out _))];
        if (missing.Length > 0)
            return $"Backline can't open its window because your system lacks {string.Join(" and ", missing)}.";
        return OpenDisplay(0) == 0 ? "Backline can't open its window because there is no display. It needs a desktop with X11, or with Wayland and Xwayland."
            : null;
    }

    private static void Show(string sentence)
    {
        if (OperatingSystem.IsWindows())
        {
            _ = MessageBox(0, sentence, "Backline", 0x10);
            return;
        }
        foreach (var sign in signs)
        {
            try
            {
                using var shown = Process.Start(new ProcessStartInfo(sign[0], [.. sign.Skip(1), sentence])
                {
                    RedirectStandardOutput = true, RedirectStandardError = true
                });
                return;
            }
            catch (Win32Exception)
            {
                // This program isn't installed here: the next may be.
            }
        }
    }

    [LibraryImport("libX11.so.6", EntryPoint = "XOpenDisplay")]
    private static partial nint OpenDisplay(nint name);

    [LibraryImport("user32", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBox(nint owner, string text, string title, uint kind);
}
