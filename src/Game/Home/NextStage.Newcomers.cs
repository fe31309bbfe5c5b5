namespace KEL;

/// <summary>The first stage: songs, gigs, practice, and an EP.</summary>
internal static partial class NextStage
{
    private const int Practices = 10;

    private static Action ToPractice => Through("Practice");

    private static Step?[] ForNewcomers()
    {
        const int needed = Songs.LeastForEP;
        var hasEP = Stats.EPsReleased > 0 || ReleasesFeature.HasDisc("DiscFormat = 'EP'");
        var (songs, practiced) = (hasEP ? needed : ReadyFor(Songs.AreForEP), Stats.TimesPracticed);
        // Whoever is known well enough has the weeks of fame behind them before the last practice.
        var isOnlyToPractice = practiced < Practices && (int)LevelsManager.ReturnPopularity() >= LevelsManager.NeededOfCareer;
        return
        [
            .. OneByOne(FirstSong(), FirstRecording(), FirstRecord()),
            .. Needed(
                ToGigs($"Play two weeks of bars{There}").Once("two weeks of bars", Stats.hasCompletedBarsAndClubsTwoWeeks) with { Pays = true },
                ToNextSong().For("record-vinyl", $"Songs recorded for an EP: {songs} of {needed}", "four songs for an EP", songs, needed),
                songs < needed ? null : ToNextEP().Once("a date for your EP", hasEP),
                new("dumbbell", $"Practice: {practiced} of {Practices}", ToPractice) { Did = "ten practices", Done = practiced, Of = Practices }),
            .. Known().Where(step => step.IsDone || !isOnlyToPractice),
            isOnlyToPractice && hasEP ? BetweenPractices() : null
        ];
    }

    /// <summary>Nobody practices for ten weeks on end. Whoever is known well enough needn't rest for anything else, and a booked tour is change enough.</summary>
    private static Step? BetweenPractices()
    {
        const int pause = 3;
        var work = Repertoire.IsWorn ? ToWrite : ToGigs($"Play two more weeks of gigs{There}");
        return work.NeedsRest || TurnsSince("Launch Tour") <= pause ? null
            : work.AfterPause("gigs", pause) is { } change ? change with { Beside = $"Then practice: {Stats.TimesPracticed} of {Practices}" } : null;
    }

    private static Step FirstSong()
    {
        var isFirst = !HasWorkedForOthers;
        return (ToWrite with { Text = isFirst ? "Write your first song" : "Write a song of your own" }).Once(isFirst ? "your first song" : "", CountSongs() > 0);
    }

    /// <summary>However few ideas there are, nobody rests before this one.</summary>
    private static Step FirstRecording() => (BestToRecord is not { } song ? ToWrite : ToRecord(song) with
    {
        Ideas = 0,
        Beside = Attributes.creativity < Performance.FewIdeas ? "With few ideas, the recording comes out weaker." : ""
    }).Once("your first recording", CountSongs("Recorded = 1") > 0);

    private static Step FirstRecord() => (ToSingle() ?? ToNextSong()).Once("a date for your first record", ReleasesFeature.HasRecord());

    /// <summary>What is done, and the first that isn't.</summary>
    private static Step[] OneByOne(params Step[] steps)
    {
        var open = Array.FindIndex(steps, step => !step.IsDone);
        return open < 0 ? steps : steps[..(open + 1)];
    }

    /// <summary>What others sing is no longer among the player's songs.</summary>
    private static bool HasWorkedForOthers =>
        Db.ExecuteScalar<bool>("SELECT EXISTS (SELECT 1 FROM PlayerStats WHERE StatName IN ('songwriter.songsWrittenForOthers', 'producer.songsProducedForOthers') AND Value > 0)");
}
