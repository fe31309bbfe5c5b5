namespace KEL;

/// <summary>The discography, as the encyclopedia dates it.</summary>
/// <param name="recordType">"Single", or "Album" for EPs as well.</param>
public sealed class WikiDiscsAdapter(SceneObject page, string recordType) : UiElement(recordType, page)
{
    public IReadOnlyList<WikiDiscsItemModel> Data { get; } =
    [
        .. Db.Query<Discs>($"""
            SELECT DiscID, Title, Genre, DiscFormat, weekRelease, yearRelease FROM AllDiscs WHERE Artist = ? AND Player = 1 AND DiscFormat {(recordType == "Single" ? "= 'Single'" : "IN ('Album', 'EP')")}
            ORDER BY yearRelease, weekRelease, DiscID
            """, GameManager.bandName)
            .Select(disc => new WikiDiscsItemModel(disc, disc.weekRelease > 0 ? StoryText.Issue(disc.weekRelease, disc.yearRelease) : ReleaseModel.NoDate))
    ];

    public bool IsEmpty => Data.Count == 0;
    public string Missing => AchievementManager.playerStats.IsOnStage ? "The encyclopedia lists your records once they're out."
        : "Only your own records are listed here, not the songs you made for others.";
}

public sealed record WikiDiscsItemModel(Discs Disc, string ReleaseDate);

/// <summary>Every show, with what the act was named for there and what it has won.</summary>
public sealed class WikiAwardsAdapter(SceneObject page) : UiElement(nameof(WikiAwardsAdapter), page)
{
    public IReadOnlyList<WikiAwardsModel> Data { get; } = Read();
    public int winsTotal => Data.Sum(row => row.Wins);
    public int nominationsTotal => Data.Sum(row => row.Nominations);

    /// <summary>Nobody has won before the night.</summary>
    internal static List<WikiAwardsModel> Read()
    {
        var mine = Db.Query<Nominees>("SELECT * FROM Nominees WHERE Nominee = ?1 OR instr(Collaborators, ',' || ?1 || ',') > 0", GameManager.bandName)
            .ToLookup(row => row.Awardshow);
        return Catalogue.Query<Awardshows>("SELECT * FROM awardshows ORDER BY Awardshow").ConvertAll(show =>
            new WikiAwardsModel(show.Awardshow ?? "",
                [.. mine[show.Awardshow].Where(row => row.Winner && Awards.IsOver(show, row.Year)).Select(row => GameCalendar.RealYear(row.Year)).Order()], mine[show.Awardshow].Count()));
    }
}

/// <param name="WonIn">The year of each win.</param>
public sealed record WikiAwardsModel(string Awardshow, IReadOnlyList<int> WonIn, int Nominations)
{
    private const int NamedYears = 3;

    public int Wins => WonIn.Count;
    public string AwardName => Awardshow.Replace("Awards", "").Trim();
    public string NominationsText => $"{Nominations} nomination(s)".WithPlurals() + (Wins > 0 ? " • " + Years : "");

    /// <summary>Of many years only the first and the last.</summary>
    private string Years => WonIn.Distinct().ToList() is { Count: > NamedYears } many ? $"first won in {many[0]}, last in {many[^1]}"
        : "won in " + string.Join(", ", WonIn.Distinct());
}

/// <summary>How often records have reached which level.</summary>
public sealed class WikiCertsAdapter(SceneObject page) : UiElement(nameof(WikiCertsAdapter), page)
{
    public IReadOnlyList<WikiCertsModel> Data { get; } = Read();
    public bool HasAny => Data.Count > 0;

    /// <summary>Each region awards its own, to songs that never were singles as well.</summary>
    internal static List<WikiCertsModel> Read() => Db.Query<WikiCertsModel>($"""
        SELECT Cert AS CertType, COUNT(*) AS RecordCount FROM Certs GROUP BY Cert
        ORDER BY CASE WHEN {Certificates.AtLeast("Cert", Certificates.Diamond)} THEN 1 WHEN {Certificates.AtLeast("Cert", Certificates.Platinum)} THEN 4 WHEN Cert = '{Certificates.Gold}' THEN 2 ELSE 3 END, CAST(substr(Cert, 11) AS INTEGER)
        """);
}

public sealed class WikiCertsModel
{
    public string CertType { get; set; } = "";
    public int RecordCount { get; set; }
}
