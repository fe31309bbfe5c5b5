namespace KEL;

/// <summary>The first stage: songs, gigs, practice, and an EP.</summary>
internal static partial class NextStage
{
    private const int Practices = 10;

    private static List<Step> ForNewcomers()
    {
        const int needed = Songs.LeastForEP;
        var hasEP = Stats.EPsReleased > 0 || ReleasesFeature.HasDisc("DiscFormat = 'EP'");
        var (songs, practiced) = (hasEP ? needed : ReadyFor(Songs.AreForEP), Stats.TimesPracticed);
        // Whoever is known well enough has the weeks of fame behind them before the last practice.
        var isOnlyToPractice = practiced < Practices && (int)LevelsManager.ReturnPopularity() > LevelsManager.RisesAbove;
        return
        [
            .. Firsts(),
            ToGigs(there => $"Play two weeks of bars{there}").Once("two weeks of bars", Stats.hasCompletedBarsAndClubsTwoWeeks) with { Pays = true },
            ToNextSong().For("record-vinyl", $"Songs recorded for an EP: {songs} of {needed}", "four songs for an EP", songs, needed),
            .. songs < needed ? (Step[])[] : [ToNextEP().Once("a date for your EP", hasEP)],
            new("dumbbell", $"Practice: {practiced} of {Practices}", "ten practices", ToPractice, practiced, Practices),
            .. Known().Where(step => step.IsDone || !isOnlyToPractice),
            .. isOnlyToPractice && hasEP ? BetweenPractices() : []
        ];
    }

    /// <summary>Nobody practices for ten weeks on end. Whoever is known well enough needn't rest for anything else.</summary>
    private static IEnumerable<Step> BetweenPractices()
    {
        var work = Repertoire.IsWorn ? ToWrite : ToGigs(there => $"Play two more weeks of gigs{there}");
        return !work.NeedsRest && work.AfterPause("gigs", turns: 3) is { } next ? [next] : [];
    }

    /// <summary>What others sing is no longer among the player's songs.</summary>
    private static bool HasWorkedForOthers =>
        Db.ExecuteScalar<bool>("SELECT EXISTS (SELECT 1 FROM PlayerStats WHERE StatName IN ('songwriter.songsWrittenForOthers', 'producer.songsProducedForOthers') AND Value > 0)");

    /// <summary>One after the other, the open one last.</summary>
    private static List<Step> Firsts()
    {
        var (hasRecord, isFirst) = (ReleasesFeature.HasRecord(), !HasWorkedForOthers);
        // However few ideas there are, nobody rests before this one.
        var toRecord = BestToRecord is not { } song ? ToWrite : ToRecord(song) with
        {
            Ideas = 0,
            Beside = Attributes.creativity < FewIdeas ? "With few ideas, the recording comes out weaker." : ""
        };
        Step[] steps =
        [
            (ToWrite with { Text = isFirst ? "Write your first song" : "Write a song of your own" }).Once(isFirst ? "your first song" : "", CountSongs() > 0),
            toRecord.Once("your first recording", CountSongs("Recorded = 1") > 0),
            (ToSingle() ?? ToNextSong()).Once("a date for your first record", hasRecord)
        ];
        var open = Array.FindIndex(steps, step => !step.IsDone);
        return [.. open < 0 ? steps : steps[..(open + 1)]];
    }
}
