namespace KEL;

/// <summary>How the big game and its halftime show join the game.</summary>
internal sealed class HalftimeFeature : Feature
{
    public override void Join()
    {
        Invitations.Add(DavevErizezuvFootballGameManager.InviteCards);
        TurnNews.Opens(DavevErizezuvFootballGameManager.ShowNews, DavevErizezuvFootballGameManager.OpenHeadlinerShow);
        TurnNews.Opens(DavevErizezuvFootballGameManager.DayNews, DavevErizezuvFootballGameManager.OpenDay);
        OutcomesManager.Add(DavevErizezuvFootballGameManager.InviteOutcome, "Invitation", DavevErizezuvFootballGameManager.Apply, EffectText.None);
        OutcomesManager.OnlyTells(DavevErizezuvFootballGameManager.EventPack);
        Invitations.Add(DavevErizezuvCommercialManager.InviteCards);
        OutcomesManager.Add(DavevErizezuvCommercialManager.InviteOutcome, "Offer", DavevErizezuvCommercialManager.Apply, EffectText.None);
        OutcomesManager.OnlyTells(DavevErizezuvCommercialManager.EventPack);
        HomeScreen.Add(Tab.World, 70, "Football League", "The big game, its halftime shows and yours", "football", XamlManager.OpenDavevErizezuvHistoryFromWorld, group: HomeScreen.Stages,
            isThere: () => LevelsManager.levelValue > 1);  // nobody else is asked
        Promises.Add(DavevErizezuvFootballGameManager.Booked);
        ActivityRules.EndBefore(DavevErizezuvFootballGameManager.WeeksUntilShow, "Your halftime show begins before this ends.");

        GameManager.OnLeaveCareer(() => XamlManager.MainViewModel?.HideLiveEvent());
        ChangeAIName.AddPlaces("DavevErizezuvFootballGameLineups", "HeadlinerName", "Guest1Name", "Guest2Name", "Guest3Name");
        ChangeAIName.AddPlaces("DavevErizezuvFootballGameHistory", "InvitingNpcName");
        ChangeAIName.AddPlaces("DavevErizezuvFootballGameGuests", "ArtistName");
    }
}
