namespace KEL;

/// <summary>Settings of the installation, and what a career keeps with the legacy screens.</summary>
public partial class UIMaster
{
    public static string ReleaseAlertsSetting { get; set; } = "";
    public static string ChartAlertsSetting { get; set; } = "";
    public static bool VedizaDarkmode { get; set; }

    /// <summary>The merch webstore's colour.</summary>
    public static Rgba webColor { get; set; } = new(1, 1, 1);

    public static bool webHasColor { get; set; }
    public static bool VedizaVerified { get; set; }
}
