/*
 * Opens the songs catalogue by making it the current screen.
 */
namespace KEL;

public partial class MainViewModel
{
    public void NavigateToSongsCatalog()
    {
        Log.Info("[MainViewModel] Navigating to Songs Catalog");
        CurrentScreen = new SongsCatalogViewModel(this);
    }
}
