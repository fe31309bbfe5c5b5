namespace KEL;

/// <summary>Telephone or tablet: what the window's size makes of the game's layout.</summary>
public partial class GameManager
{
    private const float LeastTabletInches = 6.5f;

    /// <summary>What a hand-held screen shows on an inch; a window that shows as much is laid out alike.</summary>
    private const float UnitsPerInch = 160;

    /// <summary>Runs at the start and whenever the window changes.</summary>
    public static void CheckDeviceAndSetResolution()
    {
        var size = Machine.Device.WindowSize * 96 / Math.Max(Machine.Device.DotsPerInch, 1);
        if (size.X < 1 || size.Y < 1)
            return;
        var aspect = Math.Max(size.X, size.Y) / Math.Min(size.X, size.Y);
        var isTablet = size.Length() / UnitsPerInch > LeastTabletInches && aspect < 2;
        if (!isTablet)
            SetXamlResolution(DeviceType.AndroidPhone, 375, 812);
        else if (MathF.Abs(aspect - 4 / 3f) < 0.1f)
            SetXamlResolution(DeviceType.AndroidTablet, 768, 1024);
        else
            SetXamlResolution(DeviceType.AndroidTablet, 800, 1280);
    }

    public static void SetXamlResolution(DeviceType deviceType, double width, double height)
    {
        if ((deviceType, width, height) == (ViewModelBase.CurrentDeviceType, ViewModelBase.BaseWidth, ViewModelBase.BaseHeight))
            return;
        ViewModelBase.SetScreenDimensions(deviceType, width, height);
        ViewModelBase.ApplyXamlSafeArea();
    }
}
