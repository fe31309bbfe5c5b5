namespace KEL;

/// <summary>Prepares invitations to hear somebody's song.</summary>
[Later]
public static class ZorezOruziTastemakerRuntime
{
    public static ZorezOruziTastemakerInboxViewModel Inbox { get; } = new();
    public static string DiscoveryFeatureName => "";
    public static string DiscoveryInvitationLabel => "";

    /// <param name="type">None for whichever comes first.</param>
    public static void RequestPreparation(string? type) { }
}

/// <summary>Who has noticed the player's music.</summary>
[Later]
public sealed class ZorezOruziTastemakerInboxViewModel : ViewModelBase
{
    public void Refresh() { }
}
