/*
 * Hooks the award shows into the home screen, act names, promises, invitations and turn news with
 * one Join call. An invitation's message gains the player's nominations when NominationsInWords
 * returns some. The turn-news handler loads the evening and either opens it as a screen or ends it
 * on the spot.
 */
namespace KEL;

/// <summary>How the award shows join the game.</summary>
internal sealed class AwardsFeature : Feature
{
    public override void Join()
    {
        HomeScreen.Add(Tab.World, 16, "Award shows", "Nominees and winners of every year", "award",
            UIMaster.ShowAwardshowsModal, group: HomeScreen.Stages, isThere: ReleasesFeature.IsHeard);
        ActNames.AddPlaces("Nominees", "Nominee", "Collaborators");
        ActNames.AddList("Nominees", "Collaborators");
        Promises.Add((_, _) => Awards.Booked());
        Invitations.Add("Award Show", invite => XamlManager.ShowAwardsInvitationDialog(invite.RowId, invite.InviteCategory, invite.Title,
            invite.Message + (Awards.NominationsInWords(invite.Awardshow) is { } awards ? $" You're up for {awards}." : ""),
            invite.Option1, invite.Option2, invite.Option3, "Activities"),
            Awards.EveningOf);
        TurnNews.Opens(AwardDay.Night, evening =>
        {
            if (AwardNight.Load(evening) is not { } night)
                return;
            // With no song and no envelopes there is nothing to show, so End is called here;
            // otherwise AwardNightViewModel calls it after the last envelope.
            if (night.IsPerforming || night.Envelopes.Count > 0)
                Shell.Open(new AwardNightViewModel(night));
            else
                night.End();
        });
    }
}
