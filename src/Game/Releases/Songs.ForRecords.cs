namespace KEL;

/// <summary>Which recorded songs a new record can have, as conditions on <c>Songs</c>. A former label may hold some: <see cref="AreFree"/>.</summary>
public partial class Songs
{
    internal const string AreForSingle = "Recorded = 1 AND COALESCE(Single, 0) = 0";

    /// <summary>What has been on an EP is still new to albums.</summary>
    internal const string AreForAlbum = "Recorded = 1 AND COALESCE(Album, 0) = 0";

    internal const string AreForEP = $"{AreForAlbum} AND COALESCE(EP, 0) = 0";

    /// <summary>All that can be chosen: also the songs of a remaster that waits for its release, though they make no new record.</summary>
    internal static string FitFor(string format) =>
        format == "Single" ? AreForSingle : $"({(format == "EP" ? AreForEP : AreForAlbum)} OR Recorded = 1 AND {RemasterManager.PendingTrackCondition})";
}
