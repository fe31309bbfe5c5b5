/*
 * Plays the award shows' share of a day: nominations, ceremonies, then reminders a week ahead. Run
 * picks the shows due today from the catalogue and settles each in its own TurnTable step. A
 * ceremony takes one of two ways. If the player agreed to perform or is nominated and comes, Hold
 * hands the evening to AwardNight as a news entry, and the winners are told when that evening
 * ends. Otherwise Hold counts the player's wins and tells the winners at once.
 */
using System.Collections;

namespace KEL;

/// <summary>The days on which the shows name their nominees, and the nights on which they open the envelopes.</summary>
public static class AwardDay
{
    internal const string Night = "Award Night";

    private const int PostChance = 33;

    internal static IEnumerator Run()
    {
        foreach (var show in Today("NomWeek"))
        {
            TurnTable.Settle("daily.awards.nominees", () => Nominate(show));
            yield return null;
        }
        foreach (var show in Today("Week"))
        {
            TurnTable.Settle("daily.awards.night", () => Hold(show));
            yield return null;
        }
        // The expression is evaluated for each show: one held in week 20 matches in week 19, on
        // the same day of the week.
        foreach (var show in Today("Week - 1"))
            TurnTable.Settle("daily.awards.week", () => Remind(show));
    }

    /// <summary>Everybody hears who has won.</summary>
    /// <param name="performance">How the player was on stage; empty for who wasn't.</param>
    internal static void TellWinners(Awardshows show, string line, string performance)
    {
        // Reached from Hold when there is no evening to play, and from AwardNight.End when there
        // was one.
        var name = show.Awardshow ?? "";
        Post(show, "award_show", line,
            new() { ["awardshow"] = name, ["winners"] = Awards.GetFormattedWinnersList(name), ["performanceContext"] = performance });
        Awards.FireLegacyAwardsZeroRiziRecap(show);
    }

    /// <summary>
    /// The week argument is pasted into the SQL because a column expression can't be a bound value.
    /// Callers pass only literals; the current week and day are bound.
    /// </summary>
    private static List<Awardshows> Today(string week) =>
        Catalogue.Query<Awardshows>($"SELECT * FROM awardshows WHERE {week} = ? AND Day = ?", GameManager.week, UIMaster.DayOfWeek(GameManager.day));

    private static void Nominate(Awardshows show)
    {
        // Without a nominees line there is neither a post nor news.
        if (Awards.getNominees(show) is not { Length: > 0 } line)
            return;
        var name = show.Awardshow ?? "";
        Post(show, "award_nominees", line, new() { ["awardshow"] = name, ["nominees"] = Awards.GetFormattedNomineesList(name) });
        if (Awards.isPlayerNominated)
            TurnNews.TellLine("award", $"You're nominated at the {name}: {Awards.NominationsInWords(name)}.", NewsWeight.Lasting);
        TellOfWorkForOthers(show, isOver: false);
    }

    /// <summary>With the player there it is an evening of its own, which the day's news opens.</summary>
    private static void Hold(Awardshows show)
    {
        // Done before the winners are looked up, so open invitations are closed even if the show
        // yields no awards.
        CloseUnanswered(show);
        if (Awards.getAwards(show) is not { Length: > 0 } line)
            return;
        Awards.CountWinners(show);
        TellOfWorkForOthers(show, isOver: true);
        if (Db.QueryFirstRecord<Invites>("SELECT * FROM Invites WHERE String1 = ? AND Year = ? AND PlayerAccepts = true",
            show.Awardshow, GameManager.year) is { } invite)
        {
            if (AwardNight.Plan(invite, line) is { } evening)
            {
                TurnNews.Tell(evening);
                // Leaving here keeps wins from counting twice: AwardNight.Open counts each one as
                // its envelope is opened, and AwardNight.End tells the winners.
                return;
            }
            // The player accepted but neither performs nor waits for an envelope, so the ceremony
            // is settled below without an evening.
            TurnNews.TellLine("award", $"You watched the {show.Awardshow} from a good table.");
        }
        foreach (var award in Db.Query<string>("SELECT Award FROM Nominees WHERE Awardshow = ? AND Year = ? AND Winner = true AND Nominee = ?",
            show.Awardshow, GameManager.year, GameManager.bandName))
        {
            TurnNews.TellLine("award", $"You won {award} at the {show.Awardshow}. Somebody else took the trophy home for you.", NewsWeight.Great);
            // Brings prestige and statistics only. Artist hype and happiness are added in
            // AwardNight.Open, for who is there.
            AwardNight.Count(show.Awardshow ?? "", award);
        }
        TellWinners(show, line, "");
    }

    /// <summary>The evening is a week away. Who hasn't said whether they come is asked once more.</summary>
    private static void Remind(Awardshows show)
    {
        // PlayerAccepts has three states: true and null go on, while false or a missing invitation
        // ends here. The rowid is named because SQLite leaves it out of *, and Invitations.Tell
        // needs it.
        if (Db.QueryFirstRecord<Invites>("SELECT rowid AS rowid, * FROM Invites WHERE String1 = ? AND Year = ? AND InviteType LIKE 'Award %'", show.Awardshow, GameManager.year) is not { PlayerAccepts: not false } invite)
            return;
        var isComing = invite.PlayerAccepts == true;
        TurnNews.TellLine("award",
            $"The {show.Awardshow} are a week from today. {(isComing ? "They've kept your seat." : "They still don't know whether you're coming.")}",
            NewsWeight.Lasting);
        if (!isComing)
            Invitations.Tell(invite.rowid, invite.InviteType ?? "", Awards.EveningOf(invite), isGreat: true);
    }

    private static void CloseUnanswered(Awardshows show)
    {
        foreach (var invite in Db.Query<int>(
            "SELECT rowid FROM Invites WHERE String1 = ? AND PlayerResponse IS NULL AND InviteType LIKE 'Award %'", show.Awardshow))
        {
            // Records a refusal with a response text, so the invitation no longer counts as
            // unanswered.
            Invites.Answer(invite, accepts: false, "No Response");
            TurnNews.TellLine("award", $"The {show.Awardshow} never heard from you. Somebody else sat in your seat.");
        }
    }

    /// <summary>Other acts' singles with a song that the player wrote or produced.</summary>
    private static void TellOfWorkForOthers(Awardshows show, bool isOver)
    {
        // A nomination can join several AllSongs rows; grouping by its rowid leaves one line of
        // news for each.
        foreach (var single in Db.Query<Nominees>($"""
            SELECT n.Award, n.Nominee, n.DiscTitle FROM Nominees n JOIN AllSongs s ON s.Band = n.Nominee AND s.Song = n.DiscTitle
            WHERE n.Awardshow = ?2 AND n.Year = ?3 AND n.DiscFormat = 'Single' AND {WorkForOthers.IsWork} {(isOver ? "AND n.Winner = true" : "")}
            GROUP BY n.rowid
            """, GameManager.bandName, show.Awardshow, GameManager.year))
        {
            TurnNews.TellLine("award", $"{single.Nominee.Possessive()} \"{single.DiscTitle}\", a song of yours, {(isOver ? "wins" : "is nominated for")} {single.Award} at the {show.Awardshow}.",
                isOver ? NewsWeight.Great : NewsWeight.Lasting);
            if (isOver)
                StatsHooks.Tell(new AwardReceived(single.Award ?? "", show.Awardshow ?? ""));
        }
    }

    private static void Post(Awardshows show, string type, string line, Dictionary<string, object?> data)
    {
        var news = VedizaTurnService.VedizaEventData.Now(type, data);
        // The flag is true for winners and false for nominees.
        news.Words = (Awards.Announcement(show, type == "award_show"), line);
        VedizaTurnService.FireGenerateVedizaEvent(news, PostChance);
    }
}
