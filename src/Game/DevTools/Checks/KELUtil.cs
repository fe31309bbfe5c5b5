/*
 * Counts the band's records and songs: each method gives Count a table with its condition, whose
 * one placeholder takes the band's name.
 */
namespace KEL;

/// <summary>What the player's band has so far.</summary>
public static class KELUtil
{
    public static int GetPlayerReleaseCount() => Count("Discs WHERE Artist = ? AND Released = true");
    public static int GetPlayerSongCount() => Count("Songs WHERE Band = ?");
    /// <summary>
    /// Albums not yet released count too, and those whose isDeluxe is null.
    /// </summary>
    public static int GetPlayerAlbumCount() => Count("Discs WHERE Artist = ? AND DiscFormat = 'Album' AND COALESCE(isDeluxe, 0) = 0");
    public static int GetPlayerSingleCount() => Count("Discs WHERE Artist = ? AND DiscFormat = 'Single'");

    private static int Count(string what) => Db.ExecuteScalar<int>("SELECT COUNT(*) FROM " + what, GameManager.bandName);
}
