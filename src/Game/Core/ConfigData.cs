namespace KEL;

/// <summary>The keys that the encrypted start-up file hands to the game, and addresses of services; empty where there is none.</summary>
public sealed class ConfigData
{
    public CommunityAddresses community { get; set; } = new();
    public string saveKey { get; set; } = "";
    public string gameDataKey { get; set; } = "";
    public string playerDataKey { get; set; } = "";
    public string achievementDataKey { get; set; } = "";
    public string rewardedAdUnit { get; set; } = "";
    public string interstitialAdUnit { get; set; } = "";
    public string rewardedInterstitialAdUnit { get; set; } = "";
    public string rKeyiOS { get; set; } = "";
    public string rKeyAndroid { get; set; } = "";
    public string aiImageApiKey { get; set; } = "";
    public string aiImageUrl { get; set; } = "";
    public string predictionUrl { get; set; } = "";
    public string apiUrl { get; set; } = "";

    /// <summary>Of the services that write the feed's posts and the magazine's stories; a path that ends in "/".</summary>
    public string feedUrl { get; set; } = "";
    public string newsUrl { get; set; } = "";
    public string songCreditEnvironment { get; set; } = "Production";
    public string textApiKey { get; set; } = "";
    public string textUrl { get; set; } = "";
    public string pushAppId { get; set; } = "";
}
