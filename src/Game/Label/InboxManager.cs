namespace KEL;

/// <summary>The label's mail.</summary>
public sealed partial class InboxManager
{
    private InboxManager() { }

    public static InboxManager Instance { get; } = new();

    [Later] public void AddMessage(InboxMessage message) { }
    [Later] public void AddArtistSignedMessage(string bandName, decimal signingCost, int memberCount) { }
}
