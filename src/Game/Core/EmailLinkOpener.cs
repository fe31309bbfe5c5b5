namespace KEL;

/// <summary>The feedback button: opens a new mail to the developer.</summary>
public class EmailLinkOpener : SceneComponent
{
    public const string SupportAddress = "support@backline.example";

    public string email { get; set; } = SupportAddress;
    public string body { get; set; } = "Hello, I have some feedback:";

    public void OpenEmailClient()
    {
        var subject = $"Feedback for Backline {Machine.Device.Version} ({Machine.Device.Platform})";
        Machine.Device.OpenLink($"mailto:{email}?subject={Uri.EscapeDataString(subject)}&body={Uri.EscapeDataString(body)}");
    }
}
