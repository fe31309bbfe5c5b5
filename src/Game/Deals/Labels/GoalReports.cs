/*
 * Turns events from StatsHooks into the tags by which GoalsManager finds goals and rules.
 * Subscribe has to run first, as it registers the handlers. Goals go through Done, which passes a
 * tag on only when its condition holds and otherwise leaves the goal as it is. Rules go to
 * CheckMandate, which looks up whether the current label has such a rule and takes goodwill if it
 * is broken.
 */
namespace KEL;

/// <summary>What the player does, as labels speak of it: each happening fulfils the goals, and is held against the rules, that it touches.</summary>
internal static class GoalReports
{
    /// <summary>The weeks from which on a tour is long.</summary>
    public const int LongTour = 15;

    /// <summary>Nobody has heard of acts below the one, everybody of those above the other.</summary>
    public const int Obscure = 20, Popular = 80;

    /// <summary>
    /// Both bounds are inclusive: 90 counts as trendy, 60 as out of fashion, and 75 as neither.
    /// </summary>
    private const int Trendy = 90, OutOfFashion = 60;

    public static void Subscribe()
    {
        StatsHooks.On<ActivityBegun>(AtBeginning);
        StatsHooks.On<ActivityEnded>(AtEnd);
        StatsHooks.On<YearEnded>(year =>
        {
            // For this tag CheckMandate takes goodwill without looking at a figure, so the count
            // is tested here: 11 times breaks the rule, 12 keeps it.
            if (year.TimesRelaxed < 12)
                GoalsManager.CheckMandate("Relax12WeeksOrMore");
            // Broken by a year that brought no award, not by one that did.
            if (year.AwardsWon == 0)
                GoalsManager.CheckMandate("NoAwards");
        });
        StatsHooks.On<MoneyMoved>(money =>
        {
            if (money.Label == Finances.LabelDeposit)
                return;
            // Spending is negative: -20,000 leaves the frugal goal alone, -20,001 fails it, and
            // -100,001 fails it and fulfils the lavish one.
            if (money.Amount < -20_000)
                GoalsManager.MarkGoalAsFailed("FrugalSpend");
            Done("LavishSpend", money.Amount < -100_000);
        });
        StatsHooks.On<QuestionSettled>(question =>
        {
            // The 1 here and the 0 below are signals, not sums: CheckMandate acts on FrugalPopup
            // only when it gets 1 and on LavishPopup only when it gets 0. An answer that moves no
            // money touches neither rule.
            if (question.Money < 0)
                GoalsManager.CheckMandate("FrugalPopup", 1);
            if (question.Money > 0)
                GoalsManager.CheckMandate("LavishPopup", 0);
        });
        StatsHooks.On<HomeRented>(home =>
        {
            Done("CheaperHome", home.Rent < home.RentBefore);
            Done("MoreExpensiveHome", home.Rent > home.RentBefore);
        });
        StatsHooks.On<SkillPointSpent>(point =>
        {
            Done("SpendXP");
            Done("SpendXP50", point.SpentForGoal >= 50);
        });
        StatsHooks.On<RewardAdWatched>(_ => Done("WatchAd"));
        StatsHooks.On<GenreLearned>(_ => Done("LearnGenre"));
        StatsHooks.On<CoverLicensed>(cover =>
        {
            Done("ObscureCover", cover.IsObscure);
            Done("HitCover", cover.IsHit);
        });

        StatsHooks.On<SongWritten>(OfWriting);
        StatsHooks.On<SongRecorded>(_ => Done("RecordNewRelease"));
        StatsHooks.On<ReleasePlanned>(plan =>
        {
            if (plan.Type == "Deluxe Album")
                GoalsManager.CheckMandate("NoDeluxeAlbums");
        });
        StatsHooks.On<SongReleased>(OfRelease);
        StatsHooks.On<SingleInTopTen>(_ => Done("SingleChartTop10"));
        StatsHooks.On<ReleaseCertified>(record =>
        {
            Done("GoldRecordUSA", Certificates.IsAtLeast(record.Level, Certificates.Gold));
            Done("PlatinumRecordUSA", Certificates.IsAtLeast(record.Level, Certificates.Platinum));
        });
        StatsHooks.On<MusicVideoCreated>(video =>
        {
            // The cost goes over untested, because CheckMandate compares it with the rule's own
            // limit and renews the label's note even when the rule is kept.
            GoalsManager.CheckMandate("FrugalFilm", video.Cost);
            GoalsManager.CheckMandate("LavishFilm", video.Cost);
            Done("CheapMusicVideo", video.Budget < 10_000);
            Done("ExpensiveMusicVideo", video.Budget >= 10_000_000);
        });
        StatsHooks.On<MusicVideoReleased>(_ => Done("ReleaseMusicVideo"));
        StatsHooks.On<VideosBrowsed>(_ => Done("BrowseDuvAvozi"));

        StatsHooks.On<CollaborationCompleted>(song =>
        {
            Done("Collaborate");
            // One guest is enough for either goal, so a song with guests at 10 and 90 fulfils
            // both; exactly 20 or 80 counts for neither.
            Done("ObscureCollab", song.Popularities.Any(popularity => popularity < Obscure));
            Done("PopularCollab", song.Popularities.Any(popularity => popularity > Popular));
        });
        StatsHooks.On<FeatureGiven>(feature =>
        {
            Done("ObscureCollab", feature.Popularity < Obscure);
            Done("Collaborate");
            Done("FeatureOnArtistTrack");
        });
        StatsHooks.On<TourBooked>(tour =>
        {
            Done("LongTour12Weeks", tour.Weeks >= 12);
            Done("ScheduleTourWithZuvadavazi");
            Done("ExpensiveTour", tour.ProjectedCost >= 100_000_000);
            GoalsManager.CheckMandate("FrugalTour", tour.ProjectedCost);
            GoalsManager.CheckMandate("LavishTour", tour.ProjectedCost);
        });
        StatsHooks.On<TourEnded>(tour =>
        {
            // A tour of 12 weeks fulfils its goal at booking and still breaks this rule at its
            // end.
            if (tour.Weeks < LongTour)
                GoalsManager.CheckMandate("LongTour15");
        });
    }

    private static void Done(string tag, bool isSo = true)
    {
        if (isSo)
            GoalsManager.MarkGoalAsCompleted(tag);
    }

    private static void AtBeginning(ActivityBegun activity)
    {
        switch (activity.Tag)
        {
            case "Recording":
                Done("CheapStudio", activity.Cost <= 10_000);
                Done("ExpensiveStudio", activity.Cost >= 100_000);
                GoalsManager.CheckMandate("FrugalRecord", (int)activity.Cost);
                GoalsManager.CheckMandate("LavishRecord", (int)activity.Cost);
                break;
            case "Holiday":
                Done("FrugalHoliday", activity.Cost < 10_000);
                Done("LongHoliday", activity.Days >= 28);
                Done("EastAsiaHoliday", activity.Choice == "East Asia");
                break;
            case "Music Video":
                Done("CheapMusicVideo", activity.Cost < 10_000);
                GoalsManager.CheckMandate("FrugalFilm", (int)activity.Cost);
                GoalsManager.CheckMandate("LavishFilm", (int)activity.Cost);
                break;
        }
    }

    private static void AtEnd(ActivityEnded activity)
    {
        switch (activity.Tag)
        {
            case "Practice": Done("Practice"); break;
            case "Relax":
                Done("RelaxAwhile");
                GoalsManager.CheckMandate("NoRelaxing");
                break;
            case "Holiday": GoalsManager.CheckMandate("NoVacations"); break;
            case "Writing" when activity.Days < 28: GoalsManager.CheckMandate("NoShortWritingSessions"); break;
        }
        // Runs for every tag, also those without a case above, and only after the activity's goals
        // and rules have been reported.
        GoalsManager.EndActivity();
    }

    private static void OfWriting(SongWritten song)
    {
        // A bought song is held against the rule on outside writers and leaves here, so it doesn't
        // count towards the writing goals.
        if (song.IsBought)
        {
            GoalsManager.CheckMandate("NoOutsideSongwriters");
            return;
        }
        Done("WriteNewSongs");
        Done("WriteTrendySong", song.ThemeRating >= Trendy);
        Done("WriteNonTrendySong", song.ThemeRating <= OutOfFashion);
    }

    private static void OfRelease(SongReleased record)
    {
        Done("DeluxeAlbum", record.IsDeluxe);
        if (record.Format == "Single")
        {
            Done("ReleaseTrendySingle", record.ThemeRating >= Trendy);
            Done("ReleaseNonTrendySingle", record.ThemeRating <= OutOfFashion);
        }
        // Checked for every format, with the title meant for the label's note. The limit depends
        // on the label's size: a rule of 80 asks for 40 at a regional label and 56 at a national
        // one, so a quality of 45 passes at the first and breaks the rule at the second.
        GoalsManager.CheckMandate("CriticalAcclaim", textField: record.Title, floatField: record.Quality);
    }
}
