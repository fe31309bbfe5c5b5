/*
 * Connects the big game, its halftime show and the commercial offers to the rest of the game. Join
 * hands callbacks and names to the shared registries for invitations, news, outcomes, the home
 * screen, promises, activities and bills, and the classes behind those callbacks do the actual
 * work.
 */
namespace KEL;

/// <summary>How the big game and its halftime show join the game.</summary>
internal sealed class HalftimeFeature : Feature
{
    public override void Join()
    {
        Invitations.Add(InviteCards.Waiting);
        TurnNews.Opens(HeadlineShow.News, HeadlineShow.Open);
        TurnNews.Opens(DayCard.News, DayCard.Open);
        OutcomesManager.Add(InviteCards.Effect, "Invitation", InviteAnswer.Apply, EffectText.None);
        OutcomesManager.OnlyTells(BigGame.EventPack);
        Invitations.Add(DavevErizezuvCommercialManager.InviteCards);
        OutcomesManager.Add(DavevErizezuvCommercialManager.InviteOutcome, "Offer", DavevErizezuvCommercialManager.Apply, EffectText.None);
        OutcomesManager.OnlyTells(DavevErizezuvCommercialManager.EventPack);
        HomeScreen.Add(Tab.World, 70, "Football League", "The big game, and who plays in its halftime show",
            "football", XamlManager.OpenDavevErizezuvHistoryFromWorld, group: HomeScreen.Stages,
            isThere: () => LevelsManager.levelValue > 1);  // nobody else is asked
        Promises.Add(GameBooking.Promised);
        ActivityRules.EndBefore(GameBooking.WeeksUntilShow, "Your halftime show begins before this ends.");
        // Rehearsals are billed only if the show falls within the weeks asked about: with the show
        // 3 weeks away, a span of 4 includes the spend and a span of 2 gives 0.
        Bills.Add(weeks => GameBooking.WeeksUntilShow() <= weeks ? ShowProduction.Find(ShowPreparation.Active?.PrepChoice).RehearsalSpend : 0);

        // The view model may be missing when a career is left, hence the null check.
        GameManager.OnLeaveCareer(() => XamlManager.MainViewModel?.HideLiveEvent());
        // The table comes first, followed by its columns that hold a name.
        ActNames.AddPlaces("DavevErizezuvFootballGameLineups", "HeadlinerName", "Guest1Name", "Guest2Name", "Guest3Name");
        ActNames.AddPlaces("DavevErizezuvFootballGameHistory", "InvitingNpcName");
        ActNames.AddPlaces("DavevErizezuvFootballGameGuests", "ArtistName");
    }
}
