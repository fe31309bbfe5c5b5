using System.Net.NetworkInformation;
using System.Numerics;
using System.Reflection;
using System.Runtime.InteropServices;

namespace KEL.Engine;

/// <summary>A machine without a window: it knows itself, shows nothing and refuses every picker.</summary>
public class QuietDevice : IDevice
{
    private bool isOnline;
    private long askAgain;

    public virtual string Model => RuntimeInformation.OSArchitecture.ToString();
    public virtual string Name => Environment.MachineName;
    public virtual string System => RuntimeInformation.OSDescription;

    public virtual string Platform =>
        OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "macOS" : "Linux";

    public virtual int MemoryMb => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);
    public virtual string Version => Assembly.GetEntryAssembly()?.GetName().Version?.ToString(3) ?? "1.0.0";
#if DEBUG
    public virtual bool IsDebugBuild => true;
#else
    public virtual bool IsDebugBuild => false;
#endif
    public virtual Vector2 WindowSize => new(750, 1334);
    public virtual float DotsPerInch => 96;
    public virtual Insets SafeArea => default;

    public virtual bool IsOnline
    {
        get
        {
            // Asking takes a millisecond, and screens ask in every frame.
            if (Environment.TickCount64 >= askAgain)
            {
                isOnline = NetworkInterface.GetIsNetworkAvailable();
                askAgain = Environment.TickCount64 + 2000;
            }
            return isOnline;
        }
    }

    public virtual bool PickerOpen => false;
    public virtual IReadOnlyList<Touch> Touches => [];

    /// <summary>Made once for an installation.</summary>
    public virtual string Id
    {
        get
        {
            const string key = "device_id";
            if (!Prefs.Has(key))
            {
                Prefs.Set(key, Guid.NewGuid().ToString("N"));
                Prefs.Save();
            }
            return Prefs.Text(key);
        }
    }

    public virtual string Clipboard
    {
        set { }
    }

    public event Action? LowMemory;
    public void RaiseLowMemory() => LowMemory?.Invoke();

    public virtual void PickImage(string title, Action<string?> done, bool orVideo = false) => Loop.Post(() => done(null));

    public virtual void SaveToAlbum(byte[] file, string album, string name, Action<bool, string?> done) => done(false, null);

    public virtual void Export(string path, Action<bool> done) => Loop.Post(() => done(false));

    public virtual Picture? Screen() => null;

    public void OpenLink(string url)
    {
        if (Uri.TryCreate(url, UriKind.Absolute, out var link) && link.Scheme is "http" or "https" or "mailto")
            Open(link);
        else
            Log.Warn($"No link that can be opened: {url}");
    }

    public virtual bool KeyPressed(string key) => false;

    protected virtual void Open(Uri link)
    {
    }
}
