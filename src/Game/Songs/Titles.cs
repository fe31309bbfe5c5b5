using System.Text.RegularExpressions;

namespace KEL;

/// <summary>
/// Titles that nobody has chosen. No act gets one of its own again, and none that is on the market. The catalogue's would soon run
/// out, so most are put together: the words lie in <c>TitleWords.txt</c>, a bank a line.
/// </summary>
internal static partial class Titles
{
    private const int MadeUpOfSix = 5;

    private static readonly Dictionary<string, string[]> banks = ReadBanks();

    /// <summary>Where titles are given, and whose they are.</summary>
    private sealed record Shelf(string Listed, string Table, string Title, string Act);

    private static readonly Shelf songs = new("NewSingles", "Songs", "Song", "Band"), records = new("NewAlbums", "Discs", "Title", "Artist");

    /// <param name="genre">The player is given what suits it, or everybody; others name a style or a language.</param>
    public static string ForSong(string act, string? genre = null) => Draw(songs, act, 1, genre)[0];

    public static List<string> ForSongs(string act, int count) => Draw(songs, act, count);

    /// <summary>For an album or EP.</summary>
    public static string ForRecord(string act) => Draw(records, act, 1)[0];

    /// <summary>For what is only numbered: the first that isn't taken, from 1 on.</summary>
    public static string Numbered(Func<int, string> title, Func<string, bool> isTaken) =>
        Enumerable.Range(1, int.MaxValue).Select(title).First(proposed => !isTaken(proposed));

    private static List<string> Draw(Shelf shelf, string act, int count, string? genre = null)
    {
        var taken = Db.Query<string>($"SELECT {shelf.Title} FROM All{shelf.Table} WHERE {shelf.Act} = ? AND {shelf.Title} IS NOT NULL", act)
            .ToHashSet(StringComparer.OrdinalIgnoreCase);
        var isPlayer = act == GameManager.bandName;
        var listed = new Lazy<Queue<string>>(() => new(List(shelf, isPlayer, genre)));
        var drawn = new List<string>();
        while (drawn.Count < count)
        {
            var title = (isPlayer || Rand.Int(0, 6) >= MadeUpOfSix) && listed.Value.TryDequeue(out var known) ? known : MakeUp();
            if (!taken.Contains(title) && !IsOnMarket(shelf, title) && taken.Add(title))
                drawn.Add(title);
        }
        return drawn;
    }

    private static List<string> List(Shelf shelf, bool isPlayer, string? genre) => Catalogue.Query<string>($"""
        SELECT Title FROM {shelf.Listed} WHERE TRIM(Title) <> '' AND (Kind IS NULL OR NOT ? OR ';' || Kind || ';' LIKE '%;' || ? || ';%') ORDER BY RANDOM()
        """, isPlayer, genre ?? "");

    private static bool IsOnMarket(Shelf shelf, string title) =>
        Db.ExecuteScalar<bool>($"SELECT EXISTS (SELECT 1 FROM {shelf.Table} WHERE {shelf.Title} = ?)", title);

    private static string MakeUp()
    {
        var words = new HashSet<string>();
        return Slot().Replace(PickFrom(banks["patterns"]), slot =>
        {
            string word;
            do
                word = PickFrom(banks[slot.Groups[1].Value]);
            while (!words.Add(word));
            return word;
        });
    }

    private static string PickFrom(string[] words) => words[Rand.Int(0, words.Length)];

    private static Dictionary<string, string[]> ReadBanks()
    {
        using var reader = new StreamReader(typeof(Titles).Assembly.GetManifestResourceStream("TitleWords")!);
        return reader.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
            .Select(line => line.Split(": ", 2)).ToDictionary(bank => bank[0], bank => bank[1].Split(", "));
    }

    [GeneratedRegex(@"\[(\w+)\]")]
    private static partial Regex Slot();
}
