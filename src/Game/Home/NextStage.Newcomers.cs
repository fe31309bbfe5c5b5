namespace KEL;

/// <summary>The first stage: songs, gigs, practice, and an EP.</summary>
internal static partial class NextStage
{
    private const int SongsOfEP = ReleaseWizardPopupViewModel.LeastTracksOfEP, Practices = 10;

    /// <summary>Whoever practices every third week from the beginning is done when the EP is out.</summary>
    private const int QuietWeeks = 4, WeeksForPractice = 3;

    private static List<Step> ForNewcomers()
    {
        var (work, practiced) = (OwnWork.Read(), Stats.TimesPracticed);
        var hasEP = Stats.EPsReleased > 0 || ReleasesFeature.HasDisc("DiscFormat = 'EP'");
        var practice = new Step("dumbbell", $"Practice: {practiced} of {Practices}", "ten practices", ToPractice, practiced, Practices);
        var meanwhile = practice.IsDone ? "" : practice.Text;
        var isBehind = !practice.IsDone && practiced < (GameManager.weekTotal - QuietWeeks) / WeeksForPractice;
        // Nobody practices for ten weeks on end, or stops just before the last time. Who is known well enough, but worn out, can still practice.
        var isBreak = practiced < Practices - 1 && Turn % (isBehind ? 3 : 2) == 1;
        var between = isBreak ? Between() : null;
        var forEP = isBehind && Turn % 2 == 0 ? practice with { Text = $"Practice this week, {practiced} of {Practices} done" } : ToNextSong(work);
        return
        [
            .. Firsts(work),
            ToGigs(there => $"Play two weeks of bars{there}").Once("two weeks of bars", Stats.hasCompletedBarsAndClubsTwoWeeks) with { Pays = true },
            forEP.For("record-vinyl", $"Songs recorded for an EP: {work.ReadyForEP} of {SongsOfEP}", "four songs for an EP",
                hasEP ? SongsOfEP : work.ReadyForEP, SongsOfEP),
            ToNextEP(work).Once("a date for your EP", hasEP) with { Beside = meanwhile },
            .. between is not null && !(between.NeedsRest && IsKnownEnough) ? (Step[])[between with { Beside = meanwhile }] : [],
            practice,
            .. Known(),
        ];
    }

    /// <summary>What comes between two practices. Those who aren't known well enough play more gigs.</summary>
    private static Step Between() => (Turn / 2 % 3) switch
    {
        0 when Repertoire.IsWorn || IsKnownEnough => ToWrite with { Text = "Write another song" },
        1 when HasSingleToFilm() => ToFilm,
        _ => ToGigs(there => $"Play two more weeks of gigs{there}"),
    };

    /// <summary>What others sing is no longer among the player's songs.</summary>
    private static bool HasWrittenForOthers => Db.ExecuteScalar<int>($"SELECT EXISTS (SELECT 1 FROM AllSongs s WHERE {WorkForOthers.IsWork})", GameManager.bandName) == 1;

    private static bool IsKnownEnough => (int)LevelsManager.ReturnPopularity() > LevelsManager.RisesAbove;

    private static List<Step> Firsts(OwnWork work)
    {
        var (hasRecord, isFirst) = (ReleasesFeature.HasRecord(), !HasWrittenForOthers);
        // However few ideas there are, nobody rests before this one.
        var toRecord = work.BestToRecord == "" ? ToWrite : ToRecord(work) with
        {
            Ideas = 0,
            Beside = Attributes.creativity < FewIdeas ? "With few ideas, the recording comes out weaker." : ""
        };
        return
        [
            (ToWrite with { Text = isFirst ? "Write your first song" : "Write a song of your own" }).Once(isFirst ? "your first song" : "", work.Written > 0),
            toRecord.Once("your first recording", work.Recorded > 0),
            .. hasRecord ? (Step[])[] : [ToStore],
            (ToSingle() ?? ToNextSong(work)).Once("a date for your first record", hasRecord)
        ];
    }
}
