/*
 * Registers the festivals with the home screen, invitations, news, promises, calendar and act
 * names. The rules stay in FestivalManager; this only hands its methods to the shared parts of the
 * game.
 */
namespace KEL;

/// <summary>How festivals join the game.</summary>
internal sealed class FestivalsFeature : Feature
{
    public override void Join()
    {
        HomeScreen.Add(Tab.World, 15, "Festivals", "The world's big stages, and how to play there", "campground",
            XamlManager.NavigateToZovoRidiraHome, group: HomeScreen.Stages, isThere: ReleasesFeature.IsHeard);
        Invitations.Add(FestivalManager.InviteCards);
        // A click on festival news opens the player's day, with the entry's Id telling which one.
        TurnNews.Opens(FestivalManager.DayNews, entry => MainViewModel.ShowFestivalEventSequence(entry.Id));
        Promises.Add((_, _) => FestivalManager.Booked());
        // These notes only inform, so they mustn't make a day count as occupied.
        CalendarKinds.LeaveDayFree(FestivalManager.AnnouncementNote, FestivalManager.DeadlineNote, FestivalManager.PromoterNote);
        CalendarKinds.OnDay(FestivalManager.PromoterNote, row => TurnNews.TellLine("envelope", row.Purpose ?? ""));
        ActNames.AddPlaces("FestivalLineupInstances", "PerformerName");
    }
}
