using System.ComponentModel;
using System.Runtime.CompilerServices;

namespace KEL;

public enum DeviceType { iOSPhone, AndroidPhone, AndroidTablet, iPad, Desktop }

/// <summary>Base of every view model: change notices, disposal and the layout metrics that all screens share.</summary>
public abstract class ViewModelBase : INotifyPropertyChanged, IDisposable
{
    private static readonly string[] LayoutProperties =
    [
        nameof(ScreenWidth), nameof(ScreenHeight), nameof(ContentColumnMaxWidth), nameof(ContentColumnListMargin),
        nameof(IsPhone), nameof(IsTablet), nameof(IsAndroid), nameof(IsIOS), nameof(IsSmallAndroid),
        nameof(IsStandardAndroid), nameof(IsLargeAndroid), nameof(SafeAreaLeft), nameof(SafeAreaTop),
        nameof(SafeAreaRight), nameof(SafeAreaBottom), nameof(SafeAreaMargin)
    ];

    /// <summary>All that may be on screen. It holds none of them: entries of lists are forgotten without being disposed.</summary>
    private static readonly ConditionalWeakTable<ViewModelBase, object?> live = new();

    private static double safeLeft, safeTop, safeRight, safeBottom;

    private readonly List<string> batchedPropertyNames = [];
    private bool isBatchingPropertyChanges;
    private bool disposed;

    protected ViewModelBase() => live.Add(this, null);

    public event PropertyChangedEventHandler? PropertyChanged;

    public static event Action? OnGlobalScreenSizeChanged;

    public static double BaseWidth { get; private set; } = 375;
    public static double BaseHeight { get; private set; } = 812;
    public static DeviceType CurrentDeviceType { get; private set; } = DeviceType.AndroidPhone;

    public double ScreenWidth => BaseWidth;
    public double ScreenHeight => BaseHeight;
    public bool IsPhone => CurrentDeviceType is DeviceType.iOSPhone or DeviceType.AndroidPhone;
    public bool IsTablet => CurrentDeviceType is DeviceType.AndroidTablet or DeviceType.iPad;
    public bool IsAndroid => CurrentDeviceType is DeviceType.AndroidPhone or DeviceType.AndroidTablet;
    public bool IsIOS => CurrentDeviceType is DeviceType.iOSPhone or DeviceType.iPad;
    public bool IsSmallAndroid => CurrentDeviceType is DeviceType.AndroidPhone && BaseWidth <= 360;
    public bool IsStandardAndroid => CurrentDeviceType is DeviceType.AndroidPhone && BaseWidth is > 360 and <= 393;
    public bool IsLargeAndroid => CurrentDeviceType is DeviceType.AndroidPhone && BaseWidth > 393;
    public double SafeAreaLeft => safeLeft;
    public double SafeAreaTop => safeTop;
    public double SafeAreaRight => safeRight;
    public double SafeAreaBottom => safeBottom;
    public Insets SafeAreaMargin => new((float)safeLeft, (float)safeTop, (float)safeRight, (float)safeBottom);
    public double DialogCardWidth => IsTablet ? Math.Min(0.7 * BaseWidth, 700) : 350;
    public double DialogCardMaxHeight => IsTablet ? Math.Min(0.85 * BaseHeight, 1100) : 640;
    public double DialogWideMaxWidth => IsTablet ? Math.Min(0.8 * BaseWidth, 700) : 450;
    public double DialogWideMaxHeight => IsTablet ? Math.Min(0.9 * BaseHeight, 1200) : 700;
    public double DialogTallMaxHeight => IsTablet ? Math.Min(0.95 * BaseHeight, 1400) : 740;
    public double DialogPopupHeight => IsTablet ? Math.Min(0.75 * BaseHeight, 820) : 600;
    public double ContentColumnMaxWidth => IsTablet ? Math.Min(0.7 * BaseWidth, 680) : BaseWidth;
    public Insets ContentColumnListMargin => IsTablet ? new(24, 0, 24, 32) : new(16, 0, 16, 24);

    public static void SetScreenDimensions(DeviceType deviceType, double width, double height)
    {
        CurrentDeviceType = deviceType;
        var standard = deviceType is DeviceType.AndroidPhone or > DeviceType.iPad;
        (BaseWidth, BaseHeight) = standard ? (375, 812) : (width, height);
        Log.Info($"[ViewModelBase] Screen dimensions set to: {width}x{height} for device type: {deviceType}");
        AnnounceScreenSize();
    }

    /// <summary>Keeps clear of what the machine itself shows at the window's edges.</summary>
    public static void ApplyXamlSafeArea()
    {
        var (area, window) = (Machine.Device.SafeArea, Machine.Device.WindowSize);
        if (window.X < 1 || window.Y < 1) return;
        var (across, down) = (BaseWidth / window.X, BaseHeight / window.Y);
        SetSafeAreaInsets(area.Left * across, area.Top * down, area.Right * across, area.Bottom * down);
    }

    public static void SetSafeAreaInsets(double left, double top, double right, double bottom)
    {
        (safeLeft, safeTop) = (Math.Max(0, left), Math.Max(0, top));
        (safeRight, safeBottom) = (Math.Max(0, right), Math.Max(0, bottom));
        Log.Info($"[ViewModelBase] SafeArea insets L:{safeLeft} T:{safeTop} R:{safeRight} B:{safeBottom}");
        AnnounceScreenSize();
    }

    public double GetScaledDimension(double size, double scaleFactor = 1)
    {
        Log.Info($"[ViewModelBase] Getting scaled dimension for {size} with scale factor {scaleFactor} for device type {CurrentDeviceType}");
        return scaleFactor * CurrentDeviceType switch
        {
            DeviceType.iOSPhone => size * 0.9,
            DeviceType.AndroidPhone => size * 0.95,
            DeviceType.AndroidTablet => Math.Min(BaseWidth * 0.8, size * 1.2),
            DeviceType.iPad => Math.Min(BaseWidth * 0.75, size * 1.1),
            _ => size
        };
    }

    /// <summary>In front again. What lay over it may have changed what it shows.</summary>
    public virtual void ComeBack() { }

    /// <summary>Takes the first way on that is open, for whoever plays without a player: <see cref="TurnNews.Answer"/>.</summary>
    /// <param name="choose">Picks one of so many choices.</param>
    public virtual void AnswerItself(Func<int, int> choose) => Shell.Leave(this);

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    protected virtual void Dispose(bool disposing)
    {
        if (disposed) return;
        live.Remove(this);
        disposed = true;
    }

    protected void OnPropertyChanged([CallerMemberName] string name = "")
    {
        if (!isBatchingPropertyChanges)
        {
            PropertyChanged?.Invoke(this, new PropertyChangedEventArgs(name));
            return;
        }
        if (!batchedPropertyNames.Contains(name)) batchedPropertyNames.Add(name);
    }

    protected void OnPropertiesChanged(params ReadOnlySpan<string> names)
    {
        foreach (var name in names) OnPropertyChanged(name);
    }

    protected void BeginPropertyChanges()
    {
        isBatchingPropertyChanges = true;
        batchedPropertyNames.Clear();
    }

    protected void EndPropertyChanges()
    {
        if (!isBatchingPropertyChanges) return;
        isBatchingPropertyChanges = false;
        foreach (var name in batchedPropertyNames.ToArray())
            PropertyChanged?.Invoke(this, new PropertyChangedEventArgs(name));
        batchedPropertyNames.Clear();
    }

    protected bool SetProperty<T>(ref T field, T value, [CallerMemberName] string name = "")
    {
        if (Equals(field, value)) return false;
        field = value;
        OnPropertyChanged(name);
        return true;
    }

    private static void AnnounceScreenSize()
    {
        foreach (var (viewModel, _) in live.ToArray()) viewModel.HandleScreenSizeChanged();
        OnGlobalScreenSizeChanged?.Invoke();
    }

    private void HandleScreenSizeChanged()
    {
        BeginPropertyChanges();
        foreach (var name in LayoutProperties) OnPropertyChanged(name);
        EndPropertyChanges();
    }
}

public abstract class NotifyPropertyChanged : ViewModelBase;
