using System.Collections;

namespace KEL;

/// <summary>
/// A career has the structure of the day it began. What the template has got since is added when it is loaded, so that
/// a feature only writes its tables and columns into the template.
/// </summary>
public partial class UpgradeDatabase
{
    private const string Before = "_before";

    /// <summary>What the template's own rivals have played: an older career has a world of its own.</summary>
    private static readonly string[] played =
    [
        "songs", "SongsArchive", "Discs", "DiscsArchive", "DiscsRadio", "songsdiscsNPCs", "songsdiscsNPCsArchive", "PlayerSongTraits", "musicvideos",
        "artists_chart", "songstoplaylists", "PendingNPCSongsQueue", "PendingNPCDiscsQueue"
    ];

    /// <summary>Lists that no career uses up. Earlier versions of the game made their tables and left them empty.</summary>
    private static readonly string[] lists = ["mvtrends", "thresholds", "VedizaContentPosts", "NpcArtistBios"];

    private static IEnumerator AddWhatIsNew(DataService template)
    {
        foreach (var table in Differing(template).Where(part => part.type == "table"))
        {
            if (!Exists(table.name))
            {
                Db.Execute(table.sql!);
                if (!IsOld || !played.Contains(table.name, StringComparer.OrdinalIgnoreCase))
                    CopyRows(template, table.name);
            }
            else if (!Renew(table, Columns(template, table.name)))
            {
                continue;
            }

            Log.Info("[UpgradeDatabase] New in this career: " + table.name);
            yield return null;
        }
        foreach (var part in Differing(template).Where(part => part.type != "table"))
        {
            Db.Execute($"DROP {part.type} IF EXISTS {Quoted(part.name)}");
            Db.Execute(part.sql!);
            if (!Exists(part.name))
                Log.Warn($"[UpgradeDatabase] This career's rows don't allow the {part.type} {part.name}.");
        }

        foreach (var list in lists.Where(list => !HasRows(list)))
            CopyRows(template, list);
        // Without a start year a career began in 2024, and its type may stand under an older name.
        CopyRows(template, "DatabaseSettings", "SettingName <> 'StartYear'");
        CopyRows(template, "PlayerStats", "StatName <> 'CareerType'");
    }

    /// <summary>Tables, indexes and views of the template that the career lacks or has in another form.</summary>
    private static List<SQLiteMasterEntry> Differing(DataService template)
    {
        const string parts = "SELECT type, name, sql FROM sqlite_master WHERE sql IS NOT NULL AND name NOT LIKE 'sqlite_%'";
        var own = Db.Query<SQLiteMasterEntry>(parts).Select(part => part.sql).ToHashSet();
        return template.Query<SQLiteMasterEntry>(parts).FindAll(part => !own.Contains(part.sql));
    }

    /// <summary>
    /// Builds a table that lacks columns anew, with its rows: an added column can't have every default, and stands last.
    /// In a career of an earlier version types, keys and the order of columns are others too, so each table is built anew.
    /// </summary>
    private static bool Renew(SQLiteMasterEntry table, List<TableColumnInfo> columns)
    {
        var old = ColumnNames(table.name);
        if (!IsOld && columns.TrueForAll(column => old.Contains(column.name)))
            return false;

        var (name, before) = (Quoted(table.name), Quoted(table.name + Before));
        Alter(name, "RENAME TO " + before);
        Db.Execute(table.sql!);
        var filled = columns.FindAll(column => old.Contains(column.name) || column is { notnull: 1, dflt_value: null });
        var values = filled.Select(column => (old.Contains(column.name), column.notnull) switch
        {
            (true, 0) => Quoted(column.name),
            (true, _) => $"COALESCE({Quoted(column.name)}, {Unsaid(column)})",
            _ => Unsaid(column)
        });
        Db.Execute($"INSERT INTO {name} (rowid, {List(filled)}) SELECT rowid, {string.Join(", ", values)} FROM {before}");
        if (Db.ExecuteScalar<int>($"SELECT (SELECT COUNT(*) FROM {name}) <> (SELECT COUNT(*) FROM {before})") != 0)
            throw new NotSupportedException($"This career can't be brought up to date: the rows of \"{table.name}\" don't fit. It has been left unchanged.");
        // Ids that were given once don't come again.
        Db.Execute("DELETE FROM sqlite_sequence WHERE name = ?", table.name);
        Db.Execute("UPDATE sqlite_sequence SET name = ? WHERE name = ?", table.name, table.name + Before);
        Db.Execute("DROP TABLE " + before);
        return true;
    }

    /// <summary>Adds the template's rows; those whose key the career knows stay its own.</summary>
    private static void CopyRows(DataService template, string table, string where = "1")
    {
        var columns = Columns(template, table);
        // In groups: SQLite takes no expression of a thousand parts.
        var values = columns.Chunk(100).Select(some => $"({string.Join(" || ',' || ", some.Select(column => $"quote({Quoted(column.name)})"))})");
        var rows = template.ExecuteScalar<string>(
            $"SELECT group_concat('(' || {string.Join(" || ',' || ", values)} || ')') FROM {Quoted(table)} WHERE {where}");
        if (rows is not null)
            Db.Execute($"INSERT OR IGNORE INTO {Quoted(table)} ({List(columns)}) VALUES {rows}");
    }

    /// <summary>Changes a table alone: in SQLite's newer way the views and foreign keys of others would follow it, or forbid it.</summary>
    private static void Alter(string table, string change)
    {
        Db.Execute("PRAGMA legacy_alter_table=ON");
        try
        {
            Db.Execute($"ALTER TABLE {table} {change}");
        }
        finally
        {
            Db.Execute("PRAGMA legacy_alter_table=OFF");
        }
    }

    private static HashSet<string> ColumnNames(string table) => Columns(Db, table).Select(column => column.name).ToHashSet(StringComparer.OrdinalIgnoreCase);
    private static string Unsaid(TableColumnInfo column) => column.dflt_value ?? (column.type is "TEXT" ? "''" : "0");
    private static List<TableColumnInfo> Columns(DataService data, string table) => data.Query<TableColumnInfo>("SELECT * FROM pragma_table_info(?)", table);
    private static string List(IEnumerable<TableColumnInfo> columns) => string.Join(", ", columns.Select(column => Quoted(column.name)));
}
