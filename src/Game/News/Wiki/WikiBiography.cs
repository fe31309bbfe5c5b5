/*
 * Writes the introduction to the player's encyclopedia page. GenerateBioAsync shows a stored text
 * while it is current; otherwise it shows a sentence made from career level and records, then asks
 * a text generator for a longer one and stores what comes back. GetBreakthroughRecord and
 * GetFunFacts gather the facts for that request, while GenerateFallbackBio needs only the career's
 * own data. The coroutine spans several frames, so it checks that the same career is still open
 * before it writes.
 */
using System.Collections;

namespace KEL;

/// <summary>What the encyclopedia says of the player's act. A written biography holds for some years.</summary>
internal static partial class WikiBiography
{
    /// <summary>
    /// Platform is the key of the stored row, so changing it would leave saved biographies unfound.
    /// LegacyAwards has to equal the show's name in the awards table.
    /// </summary>
    private const string Platform = "Ruzorurez", EarlyRelease = "an early release", LegacyAwards = "LEGACY Awards";
    private const int YearsItHolds = 3;

    internal static string GetNationalityFromOrigin(string origin) => origin switch
    {
        "USA" => "American",
        "UK" => "British",
        "Europe" => "European",
        "Canada" => "Canadian",
        "Latin America" => "Latin American",
        "Japan" => "Japanese",
        "South Korea" => "South Korean",
        "Oceania" => "Oceanian",
        "Africa" => "African",
        _ => "Origins Unknown"
    };

    /// <summary>Hands on a text at once: the one that was written lately, else a sentence. A new one follows when somebody writes it.</summary>
    internal static IEnumerator GenerateBioAsync(string bandName, Action<string> show)
    {
        // At most one row is expected, since saving deletes the old one first.
        var row = Db.QueryFirstRecord<PlayerBio>("SELECT * FROM PlayerBios WHERE Platform = ?", Platform);
        if (row?.BioText is { Length: > 0 } written && IsCurrent(row.LastUpdateDate))
        {
            show(written);
            yield break;
        }
        var level = LevelsManager.levelValue;
        // Shown before the request starts, so the page has a text while it runs and keeps it if
        // nothing better comes.
        show(GenerateFallbackBio(bandName, level));
        // Remembers which career's database is open, to be compared after the waiting.
        var (career, origin) = (Db, Attributes.location);
        // All facts are read here, before the first wait, and so belong to the career that is open
        // now.
        var request = new OpenAIBioGenerator().GenerateBioAsync(bandName, level, $"{Attributes.age}", GetNationalityFromOrigin(origin), Attributes.genre,
            GetBreakthroughRecord(bandName) ?? EarlyRelease, origin, [.. GetFunFacts(bandName)]);
        yield return Wait.For(request);
        if (request.IsFaulted)
            Log.Warn("[Wiki] Nobody could write the biography: " + request.Exception?.InnerException?.Message);
        // Covers failed and cancelled requests as well as empty answers; the sentence shown
        // earlier then stays. Result is read only after success, as it would throw otherwise.
        if (!request.IsCompletedSuccessfully || request.Result is not { Length: > 0 } text)
            yield break;
        yield return career.UntilFree();
        // Another career may have been loaded meanwhile, and this text would be saved into it.
        if (Db != career)
            yield break;
        // Only the first mention becomes bold. In "The band Nova sings" the name is found at 9,
        // and the rest resumes at 13. The tags are stored with the text, so a later visit shows it
        // the same way.
        if (text.IndexOf(bandName, StringComparison.Ordinal) is >= 0 and var at)
            text = $"{text[..at]}<b>{bandName}</b>{text[(at + bandName.Length)..]}";
        Db.Execute("DELETE FROM PlayerBios WHERE Platform = ?", Platform);
        Db.Execute("INSERT INTO PlayerBios (Platform, BioText, LastUpdateDate) VALUES (?, ?, ?)", Platform, text, StoredDate.Today);
        show(text);
    }

    /// <summary>
    /// The earliest platinum single, else the first released one; null without either, for which
    /// the caller puts in its own phrase.
    /// </summary>
    internal static string? GetBreakthroughRecord(string bandName) =>
        Platinum("AND DiscFormat = 'Single'") ?? FirstRelease(bandName, "AND DiscFormat = 'Single'");

    /// <summary>For whoever writes the biography.</summary>
    internal static List<string> GetFunFacts(string bandName)
    {
        // The same rows as the awards page, so the figures agree with it and wins count only once
        // a show is over.
        var rows = WikiAwardsAdapter.Read();
        var facts = new List<string>();
        // Without a row for the show, Wins is null and fails the comparison, so the fact is left
        // out just as with 0 wins.
        if (rows.Find(row => row.Awardshow == LegacyAwards)?.Wins is > 0 and var legacy)
            facts.Add($"has won {legacy} LEGACY Award{(legacy == 1 ? "" : "s")}");
        facts.Add($"has won {rows.Sum(row => row.Wins)} awards");
        facts.Add($"has been nominated for {rows.Sum(row => row.Nominations)} awards");
        foreach (var format in (string[])["Single", "Album"])
        {
            // A format without any record adds no fact.
            if (Db.QueryFirstRecord<Discs>("SELECT Title, yearRelease FROM AllDiscs WHERE Artist = ? AND DiscFormat = ? ORDER BY yearRelease, weekRelease LIMIT 1", bandName, format) is { } first)
                facts.Add($"first {ReleasePlan.InWords(format)} was {first.Title} in {UIMaster.ConvertGameYearToRealYear(first.yearRelease)}");
        }

        facts.Add($"has released {Count("Album")} albums, {Count("Single")} singles, and {Count("EP")} EPs");
        return facts;

        int Count(string format) => Db.ExecuteScalar<int>("SELECT COUNT(*) FROM AllDiscs WHERE Artist = ? AND DiscFormat = ?", bandName, format);
    }

    internal static string GenerateFallbackBio(string bandName, int careerLevel)
    {
        // Those who work off stage are described by their songs for others first. Null comes back
        // when they have none but do have records of their own; they then get the same lines as
        // performers.
        if (!AchievementManager.playerStats.IsOnStage && OfWorkForOthers(hasRecords: FirstRelease(bandName, "") is not null) is { } work)
            return bandName + work;
        // Any format counts here, unlike in GetBreakthroughRecord, which asks for singles.
        var platinum = Platinum("");
        return bandName + (platinum is null ? Plain(careerLevel, FirstRelease(bandName, "") ?? EarlyRelease) : WithPlatinum(careerLevel, platinum));
    }

    /// <summary>None for who has made only records of their own.</summary>
    private static string? OfWorkForOthers(bool hasRecords)
    {
        var trade = AchievementManager.playerStats.CareerType == CareerKind.Songwriter ? "songwriter" : "producer";
        return WorkForOthers.Best() is { } best ? $" is a {trade}, known for \"{best.Song}\" by {best.Band}."
            : hasRecords ? null
            : $" is a {trade} whose first song for another act is still to come.";
    }

    /// <summary>
    /// Compares calendar years only: a text from any day of year 10 holds through year 12 and is
    /// replaced from the first day of year 13. Without a readable date it isn't current.
    /// </summary>
    private static bool IsCurrent(string? date) =>
        StoredDate.Read(date) is { } written && GameCalendar.Today.Year - written.Year < YearsItHolds;

    /// <summary>
    /// The condition is put into the SQL as text, so pass only fixed fragments, as the callers do;
    /// values belong in parameters.
    /// </summary>
    private static string? Platinum(string which) =>
        Db.ExecuteScalar<string>($"SELECT DiscTitle FROM Certs WHERE Cert LIKE 'Platinum%' {which} ORDER BY Year, Week LIMIT 1");

    private static string? FirstRelease(string bandName, string which) =>
        Db.ExecuteScalar<string>($"SELECT Title FROM AllDiscs WHERE Artist = ? AND Released = 1 {which} ORDER BY yearRelease, weekRelease LIMIT 1", bandName);

    /// <summary>
    /// Each line begins with a space because it is joined straight to the act's name. Levels 1 and
    /// 2 and those outside 1 to 10 don't mention the record. At level 6 the record ends the
    /// sentence, so WithStop supplies the full stop.
    /// </summary>
    private static string Plain(int level, string record) => level switch
    {
        1 => " is an emerging artist striving to find their voice in the music industry.",
        2 => " is gaining attention with their unique sound and style, preparing for their big break.",
        3 => $" started to rise to prominence with {record}, a notable early release.",
        4 => $" gained traction with {record}, one of their early releases that resonated with fans.",
        5 => $" broke into the mainstream with {record}, solidifying their place in the industry.",
        6 => $" established themselves as a household name with standout works like {record.WithStop()}",
        7 => $" became a global phenomenon, with hits like {record} defining their rise to stardom.",
        8 => $" is now considered an icon of their genre, with timeless works such as {record} cementing their legacy.",
        9 => $" has achieved legendary status, with groundbreaking works like {record} influencing generations.",
        10 => $" is a music legend, with works like {record} standing as monuments to their unparalleled career.",
        _ => " is an artist whose story continues to unfold."
    };

    /// <summary>
    /// Levels without a line of their own here go to Plain, where none of the lines they reach uses
    /// the record.
    /// </summary>
    private static string WithPlatinum(int level, string record) => level switch
    {
        3 => $" started to rise to prominence with their breakthrough single \"{record},\" gaining modest recognition.",
        4 => $" gained traction with their breakthrough single \"{record},\" showcasing their growing influence.",
        5 => $" broke into the mainstream with the release of their hit \"{record},\" captivating fans worldwide.",
        6 => $" established themselves as a household name with chart-topping releases like \"{record.WithStop()}\"",
        7 => $" became a global phenomenon, with their breakout hit \"{record}\" breaking records and earning critical acclaim.",
        8 => $" is now considered an icon of their genre, with breakthrough releases like \"{record}\" standing the test of time.",
        9 => $" has achieved legendary status, with their record-breaking release \"{record}\" standing as a cultural touchstone.",
        10 => $" is a music legend, with their hit \"{record}\" remaining a timeless masterpiece.",
        _ => Plain(level, record)
    };
}
