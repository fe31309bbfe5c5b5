namespace KEL;

/// <summary>How the list of activities and invitations joins the turn.</summary>
internal sealed class ActivitiesFeature : Feature
{
    public override void Join() => TurnNews.Opens(Invitations.NewsKind, Invitations.Open);
}
