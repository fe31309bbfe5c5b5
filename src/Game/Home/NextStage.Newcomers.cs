namespace KEL;

/// <summary>The first stage: songs, gigs, practice, and an EP.</summary>
internal static partial class NextStage
{
    private const int SongsOfEP = Songs.LeastForEP, Practices = 10;

    private static List<Step> ForNewcomers()
    {
        var (work, practiced) = (OwnWork.Read(), Stats.TimesPracticed);
        var hasEP = Stats.EPsReleased > 0 || ReleasesFeature.HasDisc("DiscFormat = 'EP'");
        var isKnownEnough = (int)LevelsManager.ReturnPopularity() > LevelsManager.RisesAbove;
        var songs = hasEP ? SongsOfEP : work.ReadyForEP;
        return
        [
            .. Firsts(work),
            ToGigs(there => $"Play two weeks of bars{there}").Once("two weeks of bars", Stats.hasCompletedBarsAndClubsTwoWeeks) with { Pays = true },
            ToNextSong(work).For("record-vinyl", $"Songs recorded for an EP: {songs} of {SongsOfEP}", "four songs for an EP", songs, SongsOfEP),
            .. songs < SongsOfEP ? (Step[])[] : [ToNextEP(work).Once("a date for your EP", hasEP)],
            new("dumbbell", $"Practice: {practiced} of {Practices}", "ten practices", ToPractice, practiced, Practices),
            .. practiced >= Practices || !isKnownEnough ? Known() : hasEP ? BetweenPractices() : []
        ];
    }

    /// <summary>Nobody practices for ten weeks on end. Whoever is known well enough needn't rest for anything else.</summary>
    private static IEnumerable<Step> BetweenPractices()
    {
        var work = Repertoire.IsWorn ? ToWrite : ToGigs(there => $"Play two more weeks of gigs{there}");
        return !work.NeedsRest && work.Rested("gigs", turns: 3) is { } next ? [next] : [];
    }

    /// <summary>What others sing is no longer among the player's songs.</summary>
    private static bool HasWrittenForOthers => Db.ExecuteScalar<int>($"SELECT EXISTS (SELECT 1 FROM AllSongs s WHERE {WorkForOthers.IsWork})", GameManager.bandName) == 1;

    private static List<Step> Firsts(OwnWork work)
    {
        var (hasRecord, isFirst) = (ReleasesFeature.HasRecord(), !HasWrittenForOthers);
        // However few ideas there are, nobody rests before this one.
        var toRecord = work.BestToRecord == "" ? ToWrite : ToRecord(work) with
        {
            Ideas = 0,
            Beside = Attributes.creativity < FewIdeas ? "With few ideas, the recording comes out weaker." : ""
        };
        Step[] steps =
        [
            (ToWrite with { Text = isFirst ? "Write your first song" : "Write a song of your own" }).Once(isFirst ? "your first song" : "", work.Written > 0),
            toRecord.Once("your first recording", work.Recorded > 0),
            (ToSingle() ?? ToNextSong(work)).Once("a date for your first record", hasRecord)
        ];
        var open = Array.FindIndex(steps, step => !step.IsDone);
        return [.. open < 0 ? steps : steps[..(open + 1)]];
    }
}
