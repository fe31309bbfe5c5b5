namespace KEL;

/// <summary>How the list of activities and invitations joins the turn.</summary>
internal sealed class ActivitiesFeature : Feature
{
    public override void Join()
    {
        TurnNews.Opens(Invitations.NewsKind, Invitations.Open);
        // They stand above the activities, which a tour or a camp that is due takes from home.
        HomeScreen.Add(Tab.Home, 3, "Invitations", "Answer before you leave", "envelope", XamlManager.NavigateToActivities,
            isThere: () => ActivityRules.WeekIsTaken is not null && Waiting() > 0, count: Waiting);
    }

    private static int Waiting() => Invitations.Pending().Count(card => !card.IsOnHome);
}
