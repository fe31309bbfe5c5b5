namespace KEL;

/// <summary>The first stage: songs, gigs, practice, and an EP.</summary>
internal static partial class NextStage
{
    private const int SongsOfEP = 4, Practices = 10;

    /// <summary>Who practises every third week from the beginning has it behind them when the EP is out.</summary>
    private const int QuietWeeks = 4, WeeksForPractice = 3;

    private static List<Step> ForNewcomers()
    {
        var work = OwnWork.Read();
        var hasEP = Stats.EPsReleased > 0 || ReleasesFeature.HasDisc("DiscFormat = 'EP'");
        var practice = new Step("dumbbell", $"Practice: {Stats.TimesPracticed} of {Practices}",
            "ten practices", XamlManager.NavigateToActivities, Stats.TimesPracticed, Practices);
        var meanwhile = practice.IsDone ? "" : practice.Text;
        var isBehind = !practice.IsDone && Stats.TimesPracticed < (GameManager.weekTotal - QuietWeeks) / WeeksForPractice;
        return
        [
            .. Firsts(work),
            new("guitar", $"Play two weeks of bars{In(Abroad)}", "two weeks of bars", WayToGigs(Abroad), Stats.hasCompletedBarsAndClubsTwoWeeks, WhyIn(Abroad))
            { Weeks = WeeksOf(ShortTour), Pays = true },
            (isBehind && Turn % 2 == 0 ? practice with { Text = $"Practice this week, {Stats.TimesPracticed} of {Practices} done" } : ToNextSong(work)).For("record-vinyl", $"Songs recorded for an EP: {work.ReadyForEP} of {SongsOfEP}",
                "four songs for an EP", hasEP ? SongsOfEP : work.ReadyForEP, SongsOfEP),
            new("record-vinyl", "Release your EP", "a date for your EP", XamlManager.ShowReleaseWizardForEP, hasEP, meanwhile)
            { Price = work.ReadyForEP < SongsOfEP ? work.PlainestSession : 0 },
            .. practice.IsDone || Turn % (isBehind ? 3 : 2) != 1 ? (Step[])[] : [Between(meanwhile)],
            practice,
            .. Known(LevelsManager.RisesAbove, LevelsManager.ReturnPopularity(), LevelsManager.Weeks),
        ];
    }

    /// <summary>Nobody practises for ten weeks on end: every other time something else comes first, every third for who is behind. Too little known, they play more gigs.</summary>
    private static Step Between(string meanwhile) => (Turn / 2 % 3) switch
    {
        0 when Repertoire.IsWorn || LevelsManager.ReturnPopularity() > LevelsManager.RisesAbove => ToWrite with { Text = "Write another song", Beside = meanwhile },
        1 when HasSingleToFilm() => ToFilm with { Beside = meanwhile },
        _ => ToPlay with { Text = $"Play two more weeks of gigs{In(Abroad)}", Open = WayToGigs(Abroad), Beside = meanwhile },
    };

    private static List<Step> Firsts(OwnWork work) =>
    [
        new("pen", "Write your first song", "your first song", Way("Write Songs"), work.Written > 0),
        work.BestToRecord == "" ? ToWrite with { Did = "your first recording", Done = work.Recorded > 0 ? 1 : 0 }
            : new("microphone", $"Record \"{work.BestToRecord}\"", "your first recording", RecordBest, work.Recorded > 0,
                Attributes.creativity < FewIdeas ? "With few ideas, the recording comes out weaker." : "") { Price = work.PlainestSession },
        (ToSingle() ?? ToNextSong(work)) with { Did = "a date for your first record", Done = ReleasesFeature.HasRecord() ? 1 : 0 }
    ];
}
