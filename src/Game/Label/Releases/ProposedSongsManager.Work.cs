/*
 * Keeps one row per act in ArtistWorkStatus: what it does, until when, and how many songs it has
 * written meanwhile. SetArtistWorkStatus replaces that row and has the advance charged for paid
 * writing. IncrementMaterialCount runs after each new song and pauses the act for a review at its
 * threshold; ProcessArtistWorkStatus then makes idle those whose date has come. A replaced row
 * starts again at 0 songs, so what is needed of the old one must be read first.
 */
namespace KEL;

/// <summary>What the label's acts are doing, and how much of their work waits for a decision.</summary>
public static partial class ProposedSongsManager
{
    /// <summary>
    /// With MostAboveBase this keeps the threshold between 3 and 12. Creativity 70 and songwriting
    /// 65 give 135 / 30 = 4 in whole numbers, so that act pauses at 7 songs.
    /// </summary>
    private const int BASE_MATERIAL_THRESHOLD = 3;
    private const int MostAboveBase = 9;
    /// <summary>
    /// Kept in ProjectType as the mark of unpaid work: it skips the check and the charge here, and
    /// IsUnpaid finds it again when the song's quality is set.
    /// </summary>
    private const string UnpaidSong = "Unpaid Song";

    /// <summary>
    /// The names are stored as text and compared with literals in the queries, so renaming
    /// WorkingOnMaterial or Resting here alone would break those.
    /// </summary>
    public enum ArtistWorkStatus { Idle, WorkingOnMaterial, Resting, Recording, Promoting }

    /// <summary>Gives an act something else to do. Work on new material costs its advance: nobody begins it before that is paid.</summary>
    public static bool SetArtistWorkStatus(int bandId, ArtistWorkStatus status, string projectType, DateTime? completionDate)
    {
        var isWorking = status == ArtistWorkStatus.WorkingOnMaterial;
        // Asked before anything is written, so an act that is refused keeps its row. One with
        // songs still to come is refused too, and so isn't charged again halfway.
        if (isWorking && projectType != UnpaidSong && CanWorkOnMaterial(bandId) is (false, var reason))
        {
            Log.Warn($"[ProposedSongsManager] Band {bandId} doesn't begin new material: {reason}");
            return false;
        }
        return PlayerLabelManager.Instance.DoWhole($"Setting band {bandId} to {status}", () =>
        {
            Db.Execute("DELETE FROM ArtistWorkStatus WHERE BandID = ?", bandId);
            // The numbered marks go on from the four plain ones: ?5 is the current game date, used
            // four times, and ?6 the threshold. An empty end date means that the work doesn't end
            // by itself.
            Db.Execute("""
                INSERT INTO ArtistWorkStatus (BandID, CurrentStatus, ProjectType, EstimatedCompletionDate, StatusStartDate, LastActivityDate, CreatedAt, UpdatedAt,
                    NewMaterialCount, MaterialThreshold)
                VALUES (?, ?, ?, ?, ?5, ?5, ?5, ?5, 0, ?6)
                """, bandId, status.ToString(), projectType, completionDate is { } end ? StoredDate.Text(end) : "", TurnManager.GetCurrentGameDate(),
                isWorking ? CalculateMaterialThreshold(bandId) : 0);
            if (status != ArtistWorkStatus.Idle)
                InboxManager.Instance.MarkAsAnswered(bandId);
            // In the same transaction as the row, so an exception while charging also takes back
            // the new status.
            if (isWorking && projectType != UnpaidSong)
                HandleWorkOnMaterialAdvance(bandId);
        });
    }

    /// <summary>For a label that can't pay the advance an act writes all the same: one song, and half as good.</summary>
    public static bool WriteForNothing(int bandId) =>
        SongsToCome(bandId) == 0 && SetArtistWorkStatus(bandId, ArtistWorkStatus.WorkingOnMaterial, UnpaidSong, GameCalendar.Today.AddDays(7));

    internal static bool IsUnpaid(int bandId) => Db.ExecuteScalar<string>("SELECT ProjectType FROM ArtistWorkStatus WHERE BandID = ?", bandId) == UnpaidSong;

    /// <summary>Creative songwriters bring more songs before they ask what the label thinks.</summary>
    public static int CalculateMaterialThreshold(int bandId) =>
        Bands.Find(bandId) is { } act ? BASE_MATERIAL_THRESHOLD + Math.Clamp((act.creativity + act.songwriting) / 30, 0, MostAboveBase)
        : BASE_MATERIAL_THRESHOLD;

    public static void IncrementMaterialCount(int bandId)
    {
        Db.Execute("UPDATE ArtistWorkStatus SET NewMaterialCount = COALESCE(NewMaterialCount, 0) + 1, LastActivityDate = ?, UpdatedAt = CURRENT_TIMESTAMP WHERE BandID = ?",
            TurnManager.GetCurrentGameDate(), bandId);
        var count = Db.ExecuteScalar<int>("SELECT NewMaterialCount FROM ArtistWorkStatus WHERE BandID = ?", bandId);
        // Worked out anew from the act's present skills, not read from the row's
        // MaterialThreshold.
        if (count >= CalculateMaterialThreshold(bandId))
            PauseForReview(bandId, count);
    }

    private static void PauseForReview(int bandId, int materialCount)
    {
        if (Bands.Find(bandId) is not { } act)
            return;
        // The count is passed in because the new row starts at 0. Being Idle, the act is also
        // passed over by ProcessArtistWorkStatus that week and doesn't report twice.
        SetArtistWorkStatus(bandId, ArtistWorkStatus.Idle, "Material Review Required", null);
        InboxManager.Instance.AddMessage(InboxManager.Today(new InboxMessage
        {
            MessageType = "ARTIST_ACTION",
            Title = act.name + " - Progress Review",
            Message = $"""
                {act.name} has created {materialCount} new songs and is ready for your review.

                The artist has temporarily paused their work pending your decision.

                Please visit Release Music to:
                • Review their new material
                • Decide whether to continue or stop current work
                • Resume work if you want them to continue creating via Manage Artists

                Artist Status: Paused for Review
                """.ReplaceLineEndings("\n"),
            Priority = 2,
            SenderName = "Artist Management",
            RelatedBandName = act.name,
            IconType = "warning"
        }));
    }

    /// <summary>How many songs of the work that is paid for are still to come; 0 for an act that isn't writing.</summary>
    public static int SongsToCome(int bandId) => Db.ExecuteScalar<string>(
        "SELECT EstimatedCompletionDate FROM ArtistWorkStatus WHERE BandID = ? AND CurrentStatus = 'WorkingOnMaterial'", bandId) is { } end
        && StoredDate.Read(end) is { } date ? Math.Max(((int)(date - GameCalendar.Today).TotalDays + 6) / 7, 0) : 0;

    /// <summary>Work and rest end by themselves, and the act writes to the label.</summary>
    private static void ProcessArtistWorkStatus()
    {
        // Takes the song count along, because SetArtistWorkStatus replaces the row. Acts past
        // their date are caught as well as those on it; the join leaves out an act whose band is
        // gone.
        var done = Db.Query<ArtistWorkStatusRow>("""
            SELECT w.BandID, b.name AS Act, w.CurrentStatus AS Work, COALESCE(w.NewMaterialCount, 0) AS Songs FROM ArtistWorkStatus w JOIN bands b ON b.BandId = w.BandID
            WHERE w.CurrentStatus IN ('WorkingOnMaterial', 'Resting') AND w.EstimatedCompletionDate <> '' AND date(w.EstimatedCompletionDate) <= date(?)
            """, TurnManager.GetCurrentGameDate());
        foreach (var act in done)
        {
            SetArtistWorkStatus(act.BandID, ArtistWorkStatus.Idle, "", null);
            if (act.Work == "Resting")
                InboxManager.Instance.AddArtistActionMessage(act.Act, "Rest", "We've slept, and then slept some more. What's next?");
            else
                InboxManager.Instance.AddArtistActionMessage(act.Act, "New Material", $"We've written {act.Songs} song(s). You'll find them under Release Music. What's next?".WithPlurals());
        }
    }

    private sealed class ArtistWorkStatusRow
    {
        public int BandID { get; set; }
        public string Act { get; set; } = "";
        public string Work { get; set; } = "";
        public int Songs { get; set; }
    }
}
