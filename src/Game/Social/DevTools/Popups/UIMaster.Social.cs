namespace KEL;

/// <summary>The feed as it was shown before: in popups.</summary>
public partial class UIMaster
{
    /// <summary>The tab in front: "Your Vediza" or "Vediza Feed".</summary>
    public static string VedizaView { get; set; } = VedizaMessages.VedizaFeedTab;

    public static void ShowVedizaModal()
    {
        if (PublicOpinionsManager.opinionData.VedizaBan)
            ShowVedizaBan();
        else
            Shell.Open<VedizaMessages>();
    }

    /// <summary>The second of the two.</summary>
    public static void ShowVedizav2() => Shell.Open<VedizaView>();

    public static void ShowVedizaPost() => Shell.Open<VedizaPost>();
    public static void ShowVedizaEditProfile() => Shell.Open<VedizaEditProfile>();
}
