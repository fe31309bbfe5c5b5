/*
 * Brings planned acts, and then their planned records, into the running game.
 * ProcessDueLaunchesAndReleases is an iterator: nothing happens until a caller steps it, and it
 * pauses after each row. The beats are queried only once the loop over the acts is done. State is
 * kept in the status columns of the plan tables, where only 'Planned' rows are picked up.
 */
using System.Collections;

namespace KEL;

/// <summary>
/// The acts that appear over the decades, and the records they are known to make. What a Friday misses, the next one makes up
/// for. Each of them is a piece of work of its own: one that fails holds up nobody.
/// </summary>
public static partial class PlannedNpcLaunchProcessor
{
    public const string StatusPlanned = "Planned";
    public const string StatusLaunched = "Launched";
    public const string StatusReleased = "Released";

    public static IEnumerator ProcessDueLaunchesAndReleases()
    {
        // The pairs compare year first, then week: a debut in year 3, week 50 is due in year 4,
        // week 2, though 50 is more than 2.
        foreach (var artist in Due<PlannedNpcArtist>(
            "PlannedNpcArtists WHERE IsEnabled <> 0 AND LaunchStatus = ?3 AND (DebutYear, DebutWeek) <= (?1, ?2) ORDER BY DebutYear, DebutWeek, PlanID"))
        {
            TurnTable.Settle("week.plannedAct", () => Launch(artist));
            yield return null;
        }
        foreach (var beat in Due<PlannedNpcReleaseBeat>(
            "PlannedNpcReleaseBeats WHERE ReleaseStatus = ?3 AND (PlannedYear, PlannedWeek) <= (?1, ?2) ORDER BY PlannedYear, PlannedWeek, ChartPriority DESC, BeatID"))
        {
            // Stands as the reason if Release never gets to return one; Release answers "" when
            // the record is out.
            var problem = "Disc creation failed";
            TurnTable.Settle("week.plannedRelease", () => problem = Release(beat));
            if (problem != "")
                TurnTable.Settle("week.plannedRelease", () => MarkBeatSkipped(beat, problem));
            yield return null;
        }
    }

    private static List<T> Due<T>(string rows) => Db.Query<T>("SELECT * FROM " + rows, GameManager.year, GameManager.week, StatusPlanned);

    private static void Launch(PlannedNpcArtist artist)
    {
        var band = EnsureBandExists(artist);
        // The plan row isn't marked here, so while it stays 'Planned' the next run tries it again.
        if (band == 0)
        {
            Log.Warn($"[PlannedNpcLaunchProcessor] Could not launch planned artist '{artist.BandName}' ({artist.ArtistKey})");
            return;
        }
        MarkLaunched(artist, band);
        AddLaunchEvent(artist.ArtistKey, null, "ArtistLaunched", "Planned NPC artist launched: " + artist.BandName);
        Log.Info($"[PlannedNpcLaunchProcessor] Launched planned artist '{artist.BandName}' ({artist.ArtistKey}) as BandID {band}");
    }

    private static void MarkLaunched(PlannedNpcArtist artist, int band)
    {
        Db.Execute("UPDATE PlannedNpcArtists SET LaunchStatus = ?, SpawnedBandID = ?, LastProcessedYear = ?, LastProcessedWeek = ? WHERE PlanID = ?",
            StatusLaunched, band, GameManager.year, GameManager.week, artist.PlanID);
        // Adds a status only where the band has none, so an existing one is kept.
        Db.Execute("INSERT INTO ArtistWorkStatus (BandID, CurrentStatus) SELECT ?1, 'Active' WHERE NOT EXISTS (SELECT 1 FROM ArtistWorkStatus WHERE BandID = ?1)", band);
    }

    private static void AddLaunchEvent(string artistKey, string? beatKey, string type, string message) => Db.Execute(
        "INSERT INTO PlannedNpcLaunchEvents (ArtistKey, BeatKey, EventType, EventYear, EventWeek, Message) VALUES (?, ?, ?, ?, ?, ?)",
        artistKey, beatKey, type, GameManager.year, GameManager.week, message);
}
