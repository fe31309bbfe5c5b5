/*
 * Raises change notices for view models and tells them when the screen's size or safe area
 * changes. The metrics are static, so one set serves all; each instance enters a weak table when
 * constructed and leaves it when disposed. The two setters store new metrics, then
 * AnnounceScreenSize walks that table and raises the layout properties on each. Subclasses report
 * changes through SetProperty or OnPropertyChanged; between BeginPropertyChanges and
 * EndPropertyChanges the names are only gathered, then sent once each.
 */
using System.ComponentModel;
using System.Runtime.CompilerServices;

namespace KEL;

/// <summary>
/// The order counts: SetScreenDimensions compares with iPad, and whatever comes after it gets the
/// standard size.
/// </summary>
public enum DeviceType { iOSPhone, AndroidPhone, AndroidTablet, iPad, Desktop }

/// <summary>Base of every view model: change notices, disposal and the layout metrics that all screens share.</summary>
public abstract class ViewModelBase : INotifyPropertyChanged, IDisposable
{
    /// <summary>
    /// A new layout metric has to be named here too, or its bindings keep the old value when the
    /// size changes.
    /// </summary>
    private static readonly string[] layoutProperties =
    [
        nameof(ScreenWidth), nameof(ScreenHeight), nameof(SafeAreaLeft), nameof(SafeAreaTop), nameof(SafeAreaRight), nameof(SafeAreaBottom)
    ];

    /// <summary>All that may be on screen. It holds none of them: entries of lists are forgotten without being disposed.</summary>
    private static readonly ConditionalWeakTable<ViewModelBase, object?> live = new();

    /// <summary>
    /// In layout units, not window pixels, and not below zero.
    /// </summary>
    private static double safeLeft, safeTop, safeRight, safeBottom;

    private readonly List<string> batchedPropertyNames = [];
    private bool isBatchingPropertyChanges;
    private bool disposed;

    /// <summary>
    /// Runs before the subclass's own constructor body, so a size change can reach the instance
    /// from then on.
    /// </summary>
    protected ViewModelBase() => live.Add(this, null);

    public event PropertyChangedEventHandler? PropertyChanged;

    /// <summary>The player has left it.</summary>
    public event EventHandler? Closed;

    /// <summary>
    /// Raised after the view models have been told. Being static, it keeps its subscribers alive
    /// until they unsubscribe.
    /// </summary>
    public static event Action? OnGlobalScreenSizeChanged;

    public static double BaseWidth { get; private set; } = 375;
    public static double BaseHeight { get; private set; } = 812;
    public static DeviceType CurrentDeviceType { get; private set; } = DeviceType.AndroidPhone;

    public double ScreenWidth => BaseWidth;
    public double ScreenHeight => BaseHeight;
    public double SafeAreaLeft => safeLeft;
    public double SafeAreaTop => safeTop;
    public double SafeAreaRight => safeRight;
    public double SafeAreaBottom => safeBottom;

    public static void SetScreenDimensions(DeviceType deviceType, double width, double height)
    {
        CurrentDeviceType = deviceType;
        // AndroidPhone and Desktop get 375 by 812 whatever was passed; iOSPhone, AndroidTablet and
        // iPad take the given width and height. ApplyXamlSafeArea scales by the result, so insets
        // worked out earlier rest on the former size.
        var standard = deviceType is DeviceType.AndroidPhone or > DeviceType.iPad;
        (BaseWidth, BaseHeight) = standard ? (375, 812) : (width, height);
        Log.Info($"[ViewModelBase] Screen dimensions set to: {width}x{height} for device type: {deviceType}");
        AnnounceScreenSize();
    }

    /// <summary>Keeps clear of what the machine itself shows at the window's edges.</summary>
    public static void ApplyXamlSafeArea()
    {
        var (area, window) = (Machine.Device.SafeArea, Machine.Device.WindowSize);
        // A window without a size would mean dividing by zero; the earlier insets stay.
        if (window.X < 1 || window.Y < 1)
            return;
        // With a base width of 375 and a window 750 wide the factor is 0.5, so 40 pixels at the
        // left become 20 units.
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

    /// <summary>In front again. What lay over it may have changed what it shows.</summary>
    public virtual void ComeBack() { }

    /// <summary>A dialog leaves the screen, for good or until it is shown again.</summary>
    internal virtual void LeaveSlot() { }

    /// <summary>Takes the first way on that is open, for whoever plays without a player: <see cref="TurnNews.Answer"/>.</summary>
    /// <param name="choose">Picks one of so many choices.</param>
    public virtual void AnswerItself(Func<int, int> choose) => Shell.Leave(this);

    /// <summary>
    /// An event can be raised only from within its class, so the shell needs this way in.
    /// </summary>
    internal void TellClosed() => Closed?.Invoke(this, EventArgs.Empty);

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// An override has to call this one, or the instance stays in the table and goes on getting
    /// size changes.
    /// </summary>
    protected virtual void Dispose(bool disposing)
    {
        if (disposed)
            return;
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
        // Each name is kept once, in the order of its first change.
        if (!batchedPropertyNames.Contains(name))
            batchedPropertyNames.Add(name);
    }

    protected void OnPropertiesChanged(params ReadOnlySpan<string> names)
    {
        foreach (var name in names)
            OnPropertyChanged(name);
    }

    protected void BeginPropertyChanges()
    {
        // Batches don't nest: a second begin drops the names gathered so far, and the first end
        // closes the batch.
        isBatchingPropertyChanges = true;
        batchedPropertyNames.Clear();
    }

    protected void EndPropertyChanges()
    {
        if (!isBatchingPropertyChanges)
            return;
        // Switched off first, so that changes made by handlers go out at once. The loop runs over
        // a copy, because a handler may start a batch and alter the list.
        isBatchingPropertyChanges = false;
        foreach (var name in batchedPropertyNames.ToArray())
            PropertyChanged?.Invoke(this, new PropertyChangedEventArgs(name));
        batchedPropertyNames.Clear();
    }

    protected bool SetProperty<T>(ref T field, T value, [CallerMemberName] string name = "")
    {
        // An equal value raises nothing, and false tells the caller that there is nothing to
        // follow up.
        if (Equals(field, value))
            return false;
        // Stored before the notice, so that handlers read the new value.
        field = value;
        OnPropertyChanged(name);
        return true;
    }

    private static void AnnounceScreenSize()
    {
        // The copy fixes who is told, whatever view models the handlers create or dispose
        // meanwhile.
        foreach (var (viewModel, _) in live.ToArray())
            viewModel.HandleScreenSizeChanged();
        OnGlobalScreenSizeChanged?.Invoke();
    }

    private void HandleScreenSizeChanged()
    {
        BeginPropertyChanges();
        foreach (var name in layoutProperties)
            OnPropertyChanged(name);
        EndPropertyChanges();
    }
}

/// <summary>
/// Adds nothing to its base but a second name to derive from.
/// </summary>
public abstract class NotifyPropertyChanged : ViewModelBase;
