namespace KEL;

/// <summary>Where the makers can be met outside the game. What has no address isn't offered.</summary>
public sealed class CommunityAddresses
{
    /// <summary>The running game's own.</summary>
    public static CommunityAddresses Current { get; set; } = new();

    /// <summary>Where players can write to.</summary>
    public string support { get; set; } = "";

    public List<CommunityAddress> networks { get; set; } = [];

    /// <summary>The game's page in the store that sells it.</summary>
    public string storePage { get; set; } = "";

    public List<CommunityAddress> otherGames { get; set; } = [];
}

/// <param name="icon">A name of the icon font.</param>
/// <param name="color">As "#E4405F".</param>
/// <param name="url">May lack its "https://".</param>
public sealed record CommunityAddress(string title, string description, string icon, string color, string url);
