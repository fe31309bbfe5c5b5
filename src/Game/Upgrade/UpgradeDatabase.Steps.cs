using System.Collections;
using System.Globalization;

namespace KEL;

/// <summary>
/// How the rows of a career go from one version of the game to the next. The tables are today's already: what an old table
/// lacked is there with its default, and the key of a record is the row id that it had.
/// </summary>
public partial class UpgradeDatabase
{
    /// <param name="Version">The version that the rows have reached with it.</param>
    private sealed record Step(int Version, string What, Action Do)
    {
        public Step(int version, string what, string sql) : this(version, what, () => Db.Execute(sql)) { }
    }

    private static readonly string[] newerRegions = ["CA", "SK", "JP", "AF", "OC"];

    /// <summary>What the oldest careers tell of their followers stands in columns that are gone later.</summary>
    private long followers;

    /// <summary>Settles what today's tables would refuse, and what would go with a column of another name.</summary>
    private void SettleOldTables()
    {
        if (dbVersion < 15)
            followers = GetFollowersForLegacyMigration();
        if (dbVersion < 43)
            Db.Execute("UPDATE OR IGNORE DatabaseSettings SET SettingName = 'IntegrityCheck3' WHERE SettingName = 'integrityCheck3'");
        if (dbVersion < 86 && Exists("PlayerState"))
            Db.Execute("DELETE FROM PlayerState WHERE StateKey IS NULL");
        KeepLyrics();
        foreach (var table in (string[])["bandmembers", "bands", "artists"])
            Rename(table, "skillSteady", "skillBalanced");
        if (dbVersion < 150)
            Rename("SampleUsage", "SongRowID", "SongID");
        if (dbVersion < 162 && Exists("PlayerStats"))
            Db.Execute("DELETE FROM PlayerStats WHERE StatName IS NULL OR rowid NOT IN (SELECT MAX(rowid) FROM PlayerStats GROUP BY StatName)");
    }

    /// <summary>Songs once had their lyrics beside them, in a column that today's table lacks.</summary>
    private static void KeepLyrics()
    {
        if (!ColumnNames("songs").Contains("LyricsText"))
            return;
        Db.Execute("""
            CREATE TABLE IF NOT EXISTS SongLyrics (SongID INTEGER PRIMARY KEY, LyricsText TEXT);
            INSERT OR IGNORE INTO SongLyrics (SongID, LyricsText) SELECT SongID, LyricsText FROM songs WHERE COALESCE(LyricsText, '') <> ''
            """);
    }

    private static void Rename(string table, string from, string to)
    {
        var columns = ColumnNames(table);
        if (columns.Contains(from) && !columns.Contains(to))
            Alter(table, $"RENAME COLUMN {from} TO {to}");
    }

    private IEnumerator TakeSteps(DataService template)
    {
        if (dbVersion < 103)
            MendTitles();
        Step[] all = [.. FirstYears(), .. NineRegions(), .. LabelsAndThemes(), .. Platforms(), .. Businesses(template), .. TodaysWorld(template)];
        var due = Array.FindAll(all, step => step.Version > dbVersion);
        for (var i = 0; i < due.Length; i++)
        {
            _ProgressBarControllerUpgradeDb?.Report((float)i / due.Length, $"Upgrading to Version {due[i].Version}...");
            yield return null;
            due[i].Do();
            Log.Info($"Upgraded database to version {due[i].Version} - {due[i].What}");
        }
        _ProgressBarControllerUpgradeDb?.Report(1, $"Finalizing Upgrade to Version {CurrentVersion}...");
        yield return null;
    }

    /// <summary>Songs once kept titles such as "007" as numbers; their records still have them.</summary>
    private static void MendTitles()
    {
        foreach (var song in Db.Query<Songs>("SELECT SongID, Song, Band FROM songs WHERE Song GLOB '[0-9.+-]*'"))
        {
            if (Number(song.Song) is not { } number)
                continue;
            var titles = Db.Query<string>("SELECT Title FROM Discs WHERE Artist = ? AND Title IS NOT NULL", song.Band)
                .FindAll(title => Number(title) == number);
            if (titles.Count > 0 && !titles.Contains(song.Song ?? ""))
                Db.Execute("UPDATE songs SET Song = ? WHERE SongID = ?", titles[0], song.SongID);
        }

        static double? Number(string? text) => double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : null;
    }

    private static string Zero(string table, IEnumerable<string> columns) =>
        $"UPDATE {table} SET {string.Join(", ", columns.Select(column => $"{column} = COALESCE({column}, 0)"))}";

    /// <summary>What today's game does with a career that was brought up to date, once all of it stands.</summary>
    private IEnumerator StartTheWorldAgain()
    {
        if (dbVersion < 205)
        {
            PlanReleases();
            Releases.FixAllDiscsNullTotalStreams(false);
            yield return null;
        }
        if (dbVersion < 65)
            AchievementManager.CheckAchievements("CareerAge");
        if (dbVersion < 88)
        {
            IEnumerable<Action> week =
            [
                Radio.CalculateRadioAudience, Radio.RotationScheduleChangesv2, .. StreamingCharts.Steps().Select(chart => chart.Work),
                .. Releases.SalesSteps(), .. MarketPass.ChartsBySales().Select(chart => chart.Work)
            ];
            foreach (var work in week)
            {
                work();
                yield return null;
            }
        }
        if (dbVersion < 93)
            PlaylistManager.UpdatePlaylists(true, null);
        if (dbVersion < 98 && !HasRows("PlayerBios"))
            Run(WikiBiography.GenerateBioAsync(GameManager.bandName, _ => { }));
    }

    /// <summary>Records that were planned by week and year come out on the Friday of that week. A remaster that is only prepared, and what a label gave back, stays without a date.</summary>
    private static void PlanReleases()
    {
        foreach (var disc in Db.Query<Discs>("""
            SELECT DiscID, CASE WHEN isDeluxe = 1 AND wkReleaseDeluxe > 0 THEN wkReleaseDeluxe ELSE weekRelease END AS weekRelease,
                CASE WHEN isDeluxe = 1 AND yearReleaseDeluxe > 0 THEN yearReleaseDeluxe ELSE yearRelease END AS yearRelease
            FROM Discs WHERE Player = 1 AND COALESCE(Released, 0) = 0 AND COALESCE(usesNewDateAPI, 0) = 0 AND COALESCE(ReleaseDateUNIX, 0) = 0
                AND DiscID NOT IN (SELECT remasteredAlbumDiscId FROM SongRemasters WHERE remasteredAlbumDiscId IS NOT NULL)
            """))
        {
            var date = disc is { weekRelease: > 0, yearRelease: > 0 } ? GameCalendar.DateOf((int)disc.weekRelease, (int)disc.yearRelease, 5)
                : GameCalendar.FridayFrom(GameCalendar.Today);
            Db.Execute("UPDATE Discs SET ReleaseDateUNIX = ?, ReleaseDateString = ?, usesNewDateAPI = 1 WHERE DiscID = ?",
                GameCalendar.ToSeconds(date), date.ToString("yyyy. MM. dd"), disc.DiscID);
        }
    }
}
