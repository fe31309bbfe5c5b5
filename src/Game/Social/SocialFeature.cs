/*
 * Puts the feed on the home screen, clears the unread count when an activity begins, and passes on
 * renamed acts.
 */
namespace KEL;

/// <summary>How the feed joins the game.</summary>
internal sealed class SocialFeature : Feature
{
    public override void Join()
    {
        HomeScreen.Add(Tab.World, 5, "Vediza", "What people say", "feather", XamlManager.NavigateToVedizaHome,
            group: HomeScreen.Talk, count: () => VedizaMessages.newMessages);

        FeedReports.Subscribe();
        StatsHooks.On<ActivityBegun>(_ => VedizaMessages.newMessages = 0);
        ActNames.AddPlaces("VedizaEvents", "DisplayName");
        ActNames.OnChange((from, to) => Feed.Rename(VedizaMessages.HandleOf(from), VedizaMessages.HandleOf(to)));
    }

    /// <summary>
    /// The address is set on the one shared instance, from which every request builds its URL.
    /// </summary>
    public override void Configure(ConfigData config) => VedizaTurnService.Instance.baseUrl = config.feedUrl;
}
