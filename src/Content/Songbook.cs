using KEL.Engine;

namespace KEL.Content;

/// <summary>
/// Gives the records of the world's past titles that suit their acts. A title's kind is a genre, a style or a language;
/// `Languages.csv` tells who sings in another language than most of the world, and how often.
/// </summary>
internal sealed class Songbook
{
    private readonly Dictionary<string, Queue<string>> titles;
    private readonly Dictionary<string, (string Language, float Share)> languages;
    private readonly ILookup<string, string> styles;
    private readonly HashSet<string> given = [];

    public Songbook(string content, string file)
    {
        var folder = Path.Combine(content, "titles");
        titles = TableFile.Read(Path.Combine(folder, file))
            .SelectMany(row => row.Text("Kind").Split(';').Select(kind => (Kind: kind, Title: row.Text("Title"))))
            .GroupBy(entry => entry.Kind)
            .ToDictionary(kind => kind.Key, kind => new Queue<string>(kind.Select(entry => entry.Title).OrderBy(_ => Rand.Int(0, int.MaxValue))));
        languages = TableFile.Read(Path.Combine(folder, "Languages.csv"))
            .ToDictionary(row => row.Text("Act"), row => (row.Text("Language"), float.Parse(row.Text("Share"))));
        styles = TableFile.Read(Path.Combine(content, "game", "genrestostyles.csv")).ToLookup(row => row.Text("Genre"), row => row.Text("Style"));
    }

    /// <summary>Each title once; where the fitting ones have run out, one that suits everybody. Null when all are given.</summary>
    public string? Next(string act, string genre)
    {
        var (language, share) = languages.GetValueOrDefault(act);
        var title = language != null && Rand.Real(0, 1) < share ? Take(language) : null;
        if (Rand.Int(0, 4) > 0)
            title ??= Take([genre, .. styles[genre]]);
        return title ?? Take("");
    }

    private string? Take(params string[] kinds)
    {
        foreach (var queue in kinds.Select(kind => titles.GetValueOrDefault(kind)).OfType<Queue<string>>())
        {
            while (queue.TryDequeue(out var title))
            {
                if (given.Add(title))
                    return title;
            }
        }
        return null;
    }
}
