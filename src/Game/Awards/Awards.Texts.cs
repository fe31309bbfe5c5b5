using System.Text;
using System.Text.RegularExpressions;

namespace KEL;

/// <summary>What is said of a show's nominees and winners.</summary>
public static partial class Awards
{
    /// <summary>The night's line; empty when nobody has won anything, and then there is no night.</summary>
    public static string getAwards(Awardshows aData) => Announce("Awards", aData, "AND Winner = true");

    /// <summary>The show's latest nominees, award by award.</summary>
    public static string GetFormattedNomineesList(string awardshow) => ListOf(awardshow, "");

    public static string GetFormattedWinnersList(string awardshow) => ListOf(awardshow, "AND Winner = true");

    /// <summary>What decides an award, and whether it passes the player's genre over.</summary>
    internal static string CriterionInWords(Awardcategories award)
    {
        var place = Regions.Code(award.WhereLocation) is { } region ? " in " + Regions.NameInText(region) : "";
        var measure = award.Criteria switch
        {
            "Rating" => "quality",
            "Video Quality" => "the video's quality",
            "Views" => "the video's views",
            "Sales" => "sales and streams" + place,
            "Popularity" => "fame" + place,
            _ => "sales, streams and fame" + place
        };
        return $"Decided by {measure}.{(string.IsNullOrEmpty(award.Genre) || award.Genre.Contains($"'{Attributes.genre}'") ? "" : $" {Attributes.genre} can't win it.")}";
    }

    /// <summary>In the show's own words, short enough for a post: its greatest award, or who has won the greatest ones.</summary>
    internal static string Announcement(Awardshows show, bool isOver)
    {
        var greatest = Catalogue.Query<string>("SELECT Award FROM awards WHERE Awardshow = ? ORDER BY Prestige DESC, ShowOrder DESC LIMIT ?",
            show.Awardshow, isOver ? 4 : 1);
        var nominees =
            Db.Query<Nominees>($"SELECT * FROM Nominees WHERE Awardshow = ? AND Year = ? {(isOver ? "AND Winner = true" : "")} ORDER BY Nominee, DiscTitle",
                show.Awardshow, GameManager.year).ToLookup(nominee => nominee.Award);
        return isOver ? "Tonight's winners\n" + string.Join('\n', greatest.Select(award => $"🏆 {award}: {string.Join(", ", nominees[award].Select(Named))}"))
            : $"The nominees for {greatest[0]}\n" + string.Join('\n', nominees[greatest[0]].Select(nominee => "• " + Named(nominee)));

        static string Named(Nominees nominee) =>
            string.IsNullOrEmpty(nominee.DiscTitle) ? nominee.Nominee ?? "" : $"{nominee.Nominee}, \"{nominee.DiscTitle}\"";
    }

    /// <summary>Whoever has the most of them, in a shipped text that fits the number.</summary>
    private static string Announce(string category, Awardshows show, string which)
    {
        if (Db.QueryFirstRecord<Nominees>($"""
            SELECT Nominee, COUNT(*) AS NomsCount FROM Nominees WHERE Awardshow = ? AND Year = ? {which} GROUP BY Nominee ORDER BY NomsCount DESC, MIN(rowid) LIMIT 1
            """, show.Awardshow, GameManager.year) is not { Nominee: { } first, NomsCount: var count })
        {
            return "";
        }

        var text = "The [awardshow] named [awardnum], [char] among them.";
        Rand.Aside(() => text = VedizaMessages.Draw(category, "? BETWEEN minRating AND maxRating", count)?.eventText ?? text);
        return text.Replace("[char]'s", Lit(first.Possessive())).Replace("[char]", Lit(first))
            .Replace("[awardshow]", Lit(show.Awardshow)).Replace("[awardnum]", Lit($"{count}"));

        static string Lit(string? name) => $"<color={Tone.Name}>{name}</color>";
    }

    /// <summary>Everybody who is credited, the nominee first, whose own commas are known. Others' have a blank behind them, one between two names has none.</summary>
    internal static string[] NamesIn(string nominee, string? collaborators) =>
        [nominee, .. BetweenNames().Split($",{collaborators},".Replace($",{nominee},", ",")).Where(name => name != "")];

    private static string Credited(Nominees nominee) => string.Join(", ", NamesIn(nominee.Nominee ?? "", nominee.Collaborators));

    [GeneratedRegex(",(?! )")]
    private static partial Regex BetweenNames();

    /// <summary>Sorted by name, so that no list tells the winner before the night.</summary>
    private static string ListOf(string awardshow, string which)
    {
        var year = Db.ExecuteScalar<int>("SELECT MAX(Year) FROM Nominees WHERE Awardshow = ?", awardshow);
        var text = new StringBuilder();
        foreach (var award in Db.Query<Nominees>($"SELECT * FROM Nominees WHERE Awardshow = ? AND Year = ? {which} ORDER BY Award, Nominee COLLATE Alphabet, DiscTitle",
            awardshow, year).GroupBy(nominee => nominee.Award))
        {
            text.Append(award.Key).Append(":\n");
            foreach (var nominee in award)
                text.Append("  - ").Append(Credited(nominee)).Append('\n');
            text.Append('\n');
        }
        return text.ToString();
    }
}
