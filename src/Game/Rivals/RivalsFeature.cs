/*
 * Hooks the rival acts and their work requests into the shared parts of the game: home screen,
 * invitations, outcomes, renaming and leaving a career. Join mostly hands over methods that run
 * later, when a card is opened, an outcome falls due or a name changes. What Releases remembers of
 * the rivals is forgotten on leaving a career and after an undo.
 */
namespace KEL;

/// <summary>How the other acts join the game.</summary>
internal sealed class RivalsFeature : Feature
{
    public override void Join()
    {
        HomeScreen.Add(Tab.World, 13, "Artists", "Who else makes music, and how they're doing",
            "microphone-lines", XamlManager.NavigateToOtherArtistsDirectory, group: HomeScreen.Music);
        // The request is looked up again on the click, so a card whose request has gone in the
        // meantime opens nothing.
        HomeScreen.Add(Tab.Home, 4, "Somebody needs a song", "", "envelope", () => WorkRequestManager.Waiting()?.Open(),
            isThere: () => WorkRequestManager.Waiting() is not null, news: WorkRequestManager.Call);
        Invitations.Add(WorkRequestManager.PendingCards, WorkRequestManager.CloseUnanswered);
        OutcomesManager.Add("workRequestOutcome", "Work Request",
            data => WorkRequestManager.ResolveCurrentWorkRequest(data.textValue!, data.outcomeContext), EffectText.None);
        // Penalty and bonus get the same handler, so what sets them apart has to come with the
        // outcome's data.
        OutcomesManager.Add("songwriterPopPenalty", "Songwriter Popularity",
            OutcomesManager.AddingFame("Songwriter", WorkRequestManager.ApplySongwriterPopularityDelta));
        OutcomesManager.Add("songwriterPopBonus", "Songwriter Popularity",
            OutcomesManager.AddingFame("Songwriter", WorkRequestManager.ApplySongwriterPopularityDelta));
        OutcomesManager.Add("producerPopPenalty", "Producer Popularity",
            OutcomesManager.AddingFame("Producer", WorkRequestManager.ApplyProducerPopularityDelta));
        OutcomesManager.Add("producerPopBonus", "Producer Popularity", OutcomesManager.AddingFame("Producer", WorkRequestManager.ApplyProducerPopularityDelta));

        // Each pair is a table and its column with an act's name. A new table that stores such
        // names needs its own line here, or a rename would pass it by.
        ActNames.AddPlaces("Bands", "name");
        ActNames.AddPlaces("artists", "band");
        ActNames.AddPlaces("NpcArtistBios", "BandName");
        ActNames.AddPlaces("PlannedNpcArtists", "BandName");
        ActNames.AddPlaces("PendingNPCSongsQueue", "Band");
        ActNames.AddPlaces("PendingNPCDiscsQueue", "Band");
        ActNames.OnChange(WorkRequestManager.Rename);
        GameManager.OnLeaveCareer(Releases.ForgetRivalArtists);
    }

    public override void ChangeUndone() => Releases.ForgetRivalArtists();
}
