namespace KEL;

/// <summary>What makes the player better known.</summary>
internal static partial class NextStage
{
    private const int ManyPoints = 10;

    /// <param name="known">How well those whom it is to reach know the player, in percent.</param>
    private static Step ToFame(float known) => Stats.CareerType switch
    {
        CareerKind.Songwriter => ToFameAsWriter(),
        CareerKind.Producer => ToFameAsProducer(),
        // By worth: what takes no week comes first.
        _ => ToHelpfulRecord() ?? ToInterviews(known) ?? ToHelpfulGigs(known) ?? ToHelpfulVideo() ?? ToNextSong()
    };

    private static Step ToFame() => ToFame(LevelsManager.ReturnPopularity());

    /// <summary>Not with a label that sells them only where fame doesn't count.</summary>
    private static bool DoRecordsHelp => !RecordDeal.Current().IsBesideCareer;

    private static Step? ToHelpfulRecord() => DoRecordsHelp ? ToRelease() : null;

    /// <summary>A manager is paid for them anyway. Whoever is too worn out for a good one is better not seen.</summary>
    private static Step? ToInterviews(float known)
    {
        if (!Attributes.hasManager() || NextInterview is not null || !MediaPromotion.IsFit
            || !Media.Offers().Any(outlet => LevelsManager.RegionsThatCount.Contains(Regions.Code(outlet.location))))
        {
            return null;
        }
        return To($"Interviews and {(known < Gigs.KnownFrom ? "gigs" : "booked tours")}{There} help.", () => Show.ShowManagerHub("Media"))
            .AfterPause("interviews", turns: 1);
    }

    /// <summary>Newcomers win more by them than those who have left the bars. A label that wants long tours minds all that home proposes.</summary>
    private static Step? ToHelpfulGigs(float known)
    {
        if (Repertoire.IsWorn || !ToPlay.IsPossible || DoRecordsHelp && GoalsManager.Objection("LongTour15") is not null)
            return null;
        if (known < Gigs.KnownFrom)
            return BesideStudio(ToGigs($"Gigs{There} help: play for two weeks."), turns: 1);
        return NextTour is null ? BesideStudio(ToGigs($"Booked tours{There} help.") with { Open = Through("Go on Tour") }) : null;
    }

    /// <summary>A single has one video only: whoever can pay a director doesn't waste it on a week's own shoot.</summary>
    private static Step? ToHelpfulVideo() =>
        DoRecordsHelp && HasSingleToFilm() && !ToFilm.IsDear && !CanSpare(GoodFilm) ? (ToFilm with { Text = "A video helps." }).AfterPause("video", Seldom) : null;

    /// <summary>XP that lies idle helps nobody, but a career begins with a song.</summary>
    private static Step? ToSpendPoints()
    {
        if (Turn < 1 || Experience.Left < ManyPoints)
            return null;
        var why = Stats.CareerType switch
        {
            CareerKind.Songwriter => CanLearn("songwriting") ? "Songwriting helps with requests." : null,
            CareerKind.Producer => CanLearn("producing") ? "Producing helps with requests." : null,
            _ => SongAdvice.ForPoints()
        };
        return why is null ? null : new("dumbbell", $"Spend your {Experience.Left} XP", UIMaster.ShowOwnSkills) { Beside = why, Kind = "XP" };
    }

    /// <summary>Points are spent first, then earned. None for whoever can't get any better.</summary>
    private static Step? ToLearn(string skill, string why) => !CanLearn(skill) ? null
        : Experience.Left > 0 ? new("dumbbell", why, UIMaster.ShowOwnSkills)
        : new("dumbbell", why, ToPractice) { Ideas = PlayerActions.WritingEffort };

    private static bool CanLearn(string skill) => Db.ExecuteScalar<int>($"SELECT {skill} FROM bandmembers WHERE player = true") < 100;
}
