namespace KEL;

/// <summary>Which recorded songs a new record can have, as conditions on <c>Songs</c>, and the next single. A former label may hold some: <see cref="AreFree"/>.</summary>
public partial class Songs
{
    internal const string AreForSingle = "Recorded = 1 AND COALESCE(Single, 0) = 0";

    /// <summary>What has been on an EP is still new to albums.</summary>
    internal const string AreForAlbum = "Recorded = 1 AND COALESCE(Album, 0) = 0";

    internal const string AreForEP = $"{AreForAlbum} AND COALESCE(EP, 0) = 0";

    /// <summary>So many songs an EP and an album have at least.</summary>
    internal const int LeastForEP = 4, LeastForAlbum = 8;

    /// <summary>Of so many songs the best is offered as a single.</summary>
    private const int NewestSongs = 3;

    /// <summary>All that can be chosen: also the songs of a remaster that waits for its release, though they make no new record.</summary>
    internal static string FitFor(string format) =>
        format == "Single" ? AreForSingle : $"({(format == "EP" ? AreForEP : AreForAlbum)} OR Recorded = 1 AND {RemasterManager.PendingTrackCondition})";

    /// <summary>
    /// The best single among the newest songs and the newest on no record yet, as far as the player can know; null while none is ready.
    /// What the label would refuse comes last.
    /// </summary>
    internal static Songs? NextSingle
    {
        get
        {
            var terms = RecordDeal.Current();
            return NewestSingles("TRUE").Concat(NewestSingles("COALESCE(Album, 0) = 0 AND COALESCE(EP, 0) = 0"))
                .MaxBy(song => (!terms.Refuses((int)song.RecordedQuality), song.RecordedQuality * DecayModel.KnownAsSingle(song.SongID) * Wear(song)));
        }
    }

    /// <summary>Songs of the player's band, those first that were recorded last.</summary>
    internal static List<Songs> Newest(string condition, int most = int.MaxValue) => Db.Query<Songs>($"""
        SELECT * FROM Songs WHERE Band = ? AND {condition}
        ORDER BY COALESCE(RecordedYear, -1) DESC, COALESCE(RecordedWeek, -1) DESC, COALESCE(RecordedDay, -1) DESC, SongID DESC LIMIT ?
        """, GameManager.bandName, most);

    /// <summary>What part of its listeners the earlier singles of its record leave a song; all while it is on no record.</summary>
    private static float Wear(Songs song) => song.Album || song.EP ? ReleaseForecast.Wear(song) : 1;

    private static List<Songs> NewestSingles(string condition) =>
        Newest($"{AreForSingle} AND {AreFree} AND {condition}", NewestSongs);
}
