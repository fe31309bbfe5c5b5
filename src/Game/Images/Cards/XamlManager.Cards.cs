/*
 * Opens the share card, and a recap that differs for a disc whose format is Single or that has
 * just one track.
 */
namespace KEL;

public partial class XamlManager
{
    public static void NavigateToShareCard() => Shell.Open(new ShareCardViewModel());

    /// <summary>How a release was heard last week.</summary>
    public static void NavigateToStreamRecap(int discId) => Shell.Open(
        Db.ExecuteScalar<int>("SELECT COUNT(*) FROM AllDiscs WHERE DiscID = ? AND (DiscFormat = 'Single' OR tracks = 1)", discId) > 0
            ? new StreamRecapSingleViewModel(discId) : new StreamRecapViewModel(discId));
}
