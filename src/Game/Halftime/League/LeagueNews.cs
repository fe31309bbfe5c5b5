using static KEL.BigGame;

namespace KEL;

/// <summary>What the league writes about its game and the show in its middle.</summary>
internal static class LeagueNews
{
    /// <summary>What the league tells of a year, the weightiest first.</summary>
    public static List<DavevErizezuvNplNews> Of(int gameYear, int limit)
    {
        FootballLeague.Schedule(gameYear);
        return Db.Query<DavevErizezuvNplNews>("SELECT * FROM DavevErizezuvNplNews WHERE GameYear = ? ORDER BY SortOrder DESC, NewsID DESC LIMIT ?",
            gameYear, Math.Clamp(limit, 1, FootballLeague.MostItems));
    }

    /// <summary>The first item with a key stays.</summary>
    public static void Add(string uniqueKey, int gameYear, string newsType, string? teamKey,
        string? relatedTeamKey, string headline, string summary, int sortOrder)
    {
        if (gameYear < 1 || string.IsNullOrWhiteSpace(uniqueKey))
            return;
        var date = DateIn(gameYear);
        Db.Execute("""
            INSERT OR IGNORE INTO DavevErizezuvNplNews (UniqueKey, GameYear, RealYear, GameWeek, GameDay, EventDateIso, NewsType, TeamKey, RelatedTeamKey,
                Headline, Summary, SortOrder, CreatedWeekTotal)
            VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?)
            """, uniqueKey, gameYear, UIMaster.ConvertGameYearToRealYear(gameYear), date.GameWeek, date.GameDay, date.EventDateIso,
            Or(newsType, "NPL"), teamKey, relatedTeamKey, headline, summary, sortOrder, Math.Max(GameManager.weekTotal, 0));
    }
}
