/*
 * Opens the festival pages: home, profile, and the page of a festival at its next or a given
 * edition. The festival routes meet in Open, which needs the festival to exist but accepts a
 * missing edition.
 */
namespace KEL;

public partial class XamlManager
{
    public static void NavigateToZovoRidiraHome() => Shell.Open(new ZovoRidiraHomeViewModel());
    public static void NavigateToZovoRidiraProfile() => Shell.Open(new ZovoRidiraProfileViewModel());

    /// <summary>
    /// Without a next edition the page still opens, with its dates to be announced.
    /// </summary>
    public static void NavigateToZovoRidiraFestival(int festivalId) => Open(FestivalDatabaseHelper.GetNextFestivalInstance(festivalId), festivalId);

    /// <summary>The page of one edition.</summary>
    public static void NavigateToZovoRidiraEdition(int instanceId)
    {
        if (FestivalDatabaseHelper.GetFestivalInstanceById(instanceId) is { } edition)
            Open(edition, edition.FestivalID);
    }

    private static void Open(FestivalInstance? edition, int festivalId)
    {
        if (FestivalDatabaseHelper.GetFestivalById(festivalId) is { } festival)
            Shell.Open(main => new ZovoRidiraFestivalViewModel(main, festival, edition));
        else
            Log.Error($"[MainViewModel] There is no festival {festivalId}");
    }
}
