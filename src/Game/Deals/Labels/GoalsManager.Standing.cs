namespace KEL;

/// <summary>How the house rules stand today: some speak of a whole year, and some things were planned before a rule held.</summary>
public static partial class GoalsManager
{
    /// <summary>Three months before the year is judged there is still time for all that it asks for.</summary>
    private const int WeeksForARest = 13;

    /// <summary>The weeks until labels judge the year, this one among them.</summary>
    private static int WeeksLeft => GameCalendar.WeeksIn(GameManager.year) - GameManager.week + 1;

    /// <summary>A rule in the label's words, and what there is to know of it now.</summary>
    internal static string Tell(Goal rule, int company) => GoalsUI.Describe(rule, AmountOf(rule, company)) + (PlannedAgainst(rule, company), YearOf(rule)) switch
    {
        ({ Count: > 0 } titles, _) => $" {string.Join(", ", titles)} will break it.",
        (_, { IsKept: true } year) => $" {year.Done} so far, which is enough for this year.",
        (_, { IsLost: true } year) => $" {year.Done} so far, and it's too late to make it this year.",
        (_, { } year) => $" {year.Done} so far, with {WeeksLeft} week(s) left this year.".WithPlurals(),
        _ => ""
    };

    /// <summary>What will break a label's rules, whatever the player does from now on; empty when nothing will.</summary>
    public static string WarningOfDeal(int company)
    {
        string[] broken = [.. RulesFor(company).SelectMany(rule => YearOf(rule) is { IsLost: true } year ? [year.Loss] : PlannedAgainst(rule, company))];
        return broken.Length == 0 ? "" : $"This will break their house rules: {string.Join(", ", broken)}";
    }

    private static void RemindOfYear()
    {
        if (WeeksLeft != WeeksForARest)
            return;
        foreach (var tag in (string[])["Relax12WeeksOrMore", "NoAwards"])
        {
            if (RuleOf(tag)?.Goal is { } rule && YearOf(rule) is { IsKept: false })
                TurnNews.TellLine("gavel", $"{Attributes.recordLabel} reminds you: {Tell(rule, Attributes.recordLabelID)}", NewsWeight.Lasting);
        }
    }

    /// <summary>What is on its way, and breaks a rule as soon as it is out or over.</summary>
    private static List<string> PlannedAgainst(Goal rule, int company) => rule.Tag switch
    {
        "CriticalAcclaim" => Db.Query<string>("""
            SELECT '"' || Title || '" (quality ' || CAST(Quality AS INTEGER) || ')' FROM Discs
            WHERE Artist = ? AND Released = 0 AND COALESCE(ReleaseDateString, '') <> '' AND Quality >= 1 AND Quality < ?
            """, GameManager.bandName, AmountOf(rule, company)),
        "LongTour15" => Db.Query<string>(
            """SELECT '"' || Tour || '"' FROM tours WHERE COALESCE(PastTour, false) = false AND TourLength < ?""", GoalReports.LongTour),
        _ => []
    };

    /// <summary>How the year stands that a rule speaks of; none for a rule that holds every day.</summary>
    private static YearSoFar? YearOf(Goal rule) => rule.Tag switch
    {
        "Relax12WeeksOrMore" when AchievementManager.playerStats.TimesRelaxedInAYear is var rests =>
            new(rests, rests >= rule.XAmount, rests + WeeksLeft < rule.XAmount, "too little rest this year"),
        "NoAwards" when Item.AwardsWonThisYear() is var awards => new(awards, awards > 0, awards == 0 && !IsAnyShowLeft(), "a year without awards"),
        _ => null
    };

    private static bool IsAnyShowLeft() => Catalogue.Query<Awardshows>("SELECT * FROM awardshows").Exists(show => !Awards.IsOver(show, GameManager.year));

    /// <param name="IsLost">Nothing can save it any more.</param>
    /// <param name="Loss">What is wrong with it then.</param>
    private sealed record YearSoFar(int Done, bool IsKept, bool IsLost, string Loss);
}
