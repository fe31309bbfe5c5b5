namespace KEL;

/// <summary>Settings of the installation, and what a career keeps with the legacy screens.</summary>
public partial class UIMaster
{
    public static string ReleaseAlertsSetting { get; set; } = "";
    public static string ChartAlertsSetting { get; set; } = "";
    public static bool VedizaDarkmode { get; set; }

    /// <summary>The merch webstore's colour.</summary>
    public static Rgba webColor { get => GameManager.Career.webstoreColor; set => GameManager.Career.webstoreColor = value; }

    public static bool webHasColor { get => GameManager.Career.webstoreHasColor; set => GameManager.Career.webstoreHasColor = value; }
    public static bool VedizaVerified { get => GameManager.Career.VedizaVerified; set => GameManager.Career.VedizaVerified = value; }
}
