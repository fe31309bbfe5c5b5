namespace KEL;

/// <summary>The first stage: songs, gigs, practice, and an EP.</summary>
internal static partial class NextStage
{
    private const int SongsOfEP = ReleaseWizardPopupViewModel.LeastTracksOfEP, Practices = 10;

    /// <summary>Who practises every third week from the beginning has it behind them when the EP is out.</summary>
    private const int QuietWeeks = 4, WeeksForPractice = 3;

    private static List<Step> ForNewcomers()
    {
        var (work, practiced) = (OwnWork.Read(), Stats.TimesPracticed);
        var hasEP = Stats.EPsReleased > 0 || ReleasesFeature.HasDisc("DiscFormat = 'EP'");
        var practice = new Step("dumbbell", $"Practice: {practiced} of {Practices}", "ten practices", XamlManager.NavigateToActivities, practiced, Practices);
        var meanwhile = practice.IsDone ? "" : practice.Text;
        var isBehind = !practice.IsDone && practiced < (GameManager.weekTotal - QuietWeeks) / WeeksForPractice;
        var forEP = isBehind && Turn % 2 == 0 ? practice with { Text = $"Practice this week, {practiced} of {Practices} done" } : ToNextSong(work);
        return
        [
            .. Firsts(work),
            ToGigs(there => $"Play two weeks of bars{there}").Once("two weeks of bars", Stats.hasCompletedBarsAndClubsTwoWeeks) with { Pays = true },
            forEP.For("record-vinyl", $"Songs recorded for an EP: {work.ReadyForEP} of {SongsOfEP}", "four songs for an EP", hasEP ? SongsOfEP : work.ReadyForEP, SongsOfEP),
            (work.ReadyForEP < SongsOfEP ? ToNextSong(work) : ToCollection("an EP", work.QualityOfEP, work, XamlManager.ShowReleaseWizardForEP))
                .Once("a date for your EP", hasEP) with { Beside = meanwhile },
            .. practice.IsDone || Turn % (isBehind ? 3 : 2) != 1 ? (Step[])[] : [Between() with { Beside = meanwhile }],
            practice,
            .. Known(),
        ];
    }

    /// <summary>Nobody practises for ten weeks on end: every other time something else comes first, every third for who is behind. Too little known, they play more gigs.</summary>
    private static Step Between() => (Turn / 2 % 3) switch
    {
        0 when Repertoire.IsWorn || LevelsManager.ReturnPopularity() > LevelsManager.RisesAbove => ToWrite with { Text = "Write another song" },
        1 when HasSingleToFilm() => ToFilm,
        _ => ToGigs(there => $"Play two more weeks of gigs{there}"),
    };

    private static List<Step> Firsts(OwnWork work) =>
    [
        (ToWrite with { Text = "Write your first song" }).Once("your first song", work.Written > 0),
        (work.BestToRecord == "" ? ToWrite : new("microphone", $"Record \"{work.BestToRecord}\"", "", RecordBest, isDone: false,
            Attributes.creativity < FewIdeas ? "With few ideas, the recording comes out weaker." : "") { Price = work.PlainestSession }).Once("your first recording", work.Recorded > 0),
        (ToSingle() ?? ToNextSong(work)).Once("a date for your first record", ReleasesFeature.HasRecord())
    ];
}
