/*
 * Reads the CSV tables below the content folder and turns them into acts and covers for the tests.
 * Static initializers run from top to bottom, and each one here needs those above it: the root
 * gives the folder, the folder the acts, the acts the covers. Moving one up would let it read a
 * null.
 */
using System.Text;
using KEL.Art;

namespace KEL.Desktop.Tests;

using Act = KEL.Art.Act;

/// <summary>Records and acts of the game's own catalogue, in its order: nothing picked out.</summary>
internal static class SampleRecords
{
    public static string Root { get; } = FindRoot(AppContext.BaseDirectory);

    private static readonly string content = Path.Combine(Root, "content");

    /// <summary>
    /// Game rows come before save rows and the first of a name wins, so a band in both tables keeps
    /// its genre, members and gender from the game's.
    /// </summary>
    private static readonly Dictionary<string, Act> acts = Rows("game/bands.csv").Concat(Rows("save/bands.csv"))
        .GroupBy(r => r["name"]).ToDictionary(g => g.Key, g => new Act(g.Key, g.First()["genre"], int.Parse(g.First()["members"]), g.First()["gender"]));

    public static IReadOnlyList<Act> Acts { get; } = [.. acts.Values];

    public static IReadOnlyList<Cover> Covers { get; } = [.. Rows("save/Discs.csv").Select((r, i) =>
    {
        // An artist without a row of its own gets an act made from its name and the record's
        // genre.
        var act = acts.GetValueOrDefault(r["Artist"]) ?? new Act(r["Artist"], r["Genre"]);
        // Whole-number division makes three neighbours share a format: records 15 to 17 are Live,
        // 24 to 26 Remix, 33 to 35 Deluxe, and again every 36.
        var format = i / 3 % 12 == 5 ? CoverFormat.Live
            : i / 3 % 12 == 8 ? CoverFormat.Remix
            : i / 3 % 12 == 11 ? CoverFormat.Deluxe
            : Cover.FormatOf(r["DiscFormat"], r["Title"]);
        // Every sixth record gets another year, from 1975 to 2017: record 6 gives 1975 + 42 =
        // 2017, record 12 gives 1975 + 84 % 49 = 2010.
        return new Cover(r["Title"], act, r["Genre"], format, i % 6 == 0 ? 1975 + i * 7 % 49 : Cover.FirstYear);
    })];

    private static IEnumerable<Dictionary<string, string>> Rows(string table)
    {
        var path = Path.Combine(content, table);
        // A table that isn't there counts as one without rows.
        if (!File.Exists(path))
            yield break;
        using var lines = File.ReadLines(path).GetEnumerator();
        lines.MoveNext();
        var names = Cells(lines.Current);
        while (lines.MoveNext())
            yield return names.Zip(Cells(lines.Current)).ToDictionary(c => c.First, c => c.Second);
    }

    private static List<string> Cells(string line)
    {
        List<string> cells = [];
        var cell = new StringBuilder();
        var quoted = false;
        // The added comma closes the last cell. Commas between quotes stay in the cell and the
        // quotes are dropped: a,"b,c" gives a and b,c.
        foreach (var letter in line + ",")
        {
            if (letter == '"')
            {
                quoted = !quoted;
            }
            else if (letter == ',' && !quoted)
            {
                cells.Add(cell.ToString());
                cell.Clear();
            }
            else
            {
                cell.Append(letter);
            }
        }

        return cells;
    }

    /// <summary>
    /// Climbs from the given folder until one holds the solution file; past the drive's root the
    /// path is null and Path.Combine throws.
    /// </summary>
    private static string FindRoot(string folder) => File.Exists(Path.Combine(folder, "Backline.slnx")) ? folder : FindRoot(Path.GetDirectoryName(folder)!);
}
