namespace KEL;

/// <summary>How help and the players' community join the game.</summary>
internal sealed class SupportFeature : Feature
{
    public override void Join() => HomeScreen.Add(Tab.Settings, 10, "Community", "Help, and where players meet",
        "users", XamlManager.NavigateToCommunity, isThere: () => CommunityViewModel.HasCards);

    public override void Configure(ConfigData config) => CommunityAddresses.Current = config.community;
}
