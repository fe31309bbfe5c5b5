namespace KEL;

/// <summary>The releases as they were shown before.</summary>
public partial class UIMaster
{
    public static void ShowReleaseUI() => Shell.Open<ReleasesUI>();

    /// <summary>The player's latest record.</summary>
    public static void ShowReleasesInfo()
    {
        if (Db.QueryFirstRecord<Discs>("SELECT DiscID, Title, DiscFormat FROM Discs WHERE Player = true ORDER BY DiscID DESC LIMIT 1") is { } disc)
            Shell.Open<ReleasesInfo>(setUp: info => info.getDiscScreen(disc.Title, disc.DiscFormat, disc.DiscID));
    }
}
