/*
 * Puts a Contacts entry on the home screen's profile tab, with a reminder for players on stage who
 * have no manager, and gives ActNames the RequesterName of PlayerTeams.
 */
namespace KEL;

/// <summary>How the player's contacts and teams join the game.</summary>
internal sealed class ContactsFeature : Feature
{
    public override void Join()
    {
        HomeScreen.Add(Tab.Profile, 60, "Contacts", "People you know in the business", "address-book", XamlManager.NavigateToRelationships,
            group: HomeScreen.Career, news: () => Attributes.hasManager() || !AchievementManager.playerStats.IsOnStage ? "" : "You don't have a manager yet");
        ActNames.AddPlaces("PlayerTeams", "RequesterName");
    }
}
