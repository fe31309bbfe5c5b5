/*
 * Builds a mailto link whose subject carries the game's version and platform, and has the device
 * open it; a component can set its own address and text, while the static Write uses the defaults.
 */
namespace KEL;

/// <summary>The feedback button: opens a new mail to the developer.</summary>
public class EmailLinkOpener : SceneComponent
{
    private const string Greeting = "Hello, I have some feedback:";

    public static string SupportAddress => CommunityAddresses.Current.support;

    /// <summary>
    /// Until one is set, the support address is looked up at each read.
    /// </summary>
    public string email { get => field ?? SupportAddress; set; }
    public string body { get; set; } = Greeting;

    public void OpenEmailClient() => Write(email, body);

    public static void Write() => Write(SupportAddress, Greeting);

    private static void Write(string email, string body)
    {
        var subject = $"Feedback for Backline {Machine.Device.Version} ({Machine.Device.Platform})";
        // Escaping keeps spaces and "&" from breaking the link apart.
        Machine.Device.OpenLink($"mailto:{email}?subject={Uri.EscapeDataString(subject)}&body={Uri.EscapeDataString(body)}");
    }
}
