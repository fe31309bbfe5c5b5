/*
 * Connects the career to the game's screens, activities, events and outcomes. Join registers all
 * of it, mostly as delegates that read the state when they are called, not when they are
 * registered. CountRests then reacts to activities that begin, and HowKnown supplies the news line
 * of the popularity entry. CareerOpened and ChangeUndone both reload the songwriter and producer
 * ladders, so that the managers in memory match the database.
 */
namespace KEL;

/// <summary>How the player's own career joins the game.</summary>
internal sealed class CareerFeature : Feature
{
    internal const string NewStage = "New Stage";

    public override void Join()
    {
        TurnNews.Opens(NewStage, _ => UIMaster.ShowLevelsUI());
        // NextStage.Aim can be null, and each delegate copes with that: a press does nothing, the
        // news is empty and the progress shows a plain arrow.
        HomeScreen.Add(Tab.Home, 5, "Next step", "", "arrow-right", () => NextStage.Aim?.Open(), isThere: NextStage.Look, news: () => NextStage.Aim?.Text ?? "",
            progress: () => NextStage.Aim is { } aim ? new(aim.Icon, aim.PartsDone, aim.Parts, aim.Beside) : new("arrow-right"));
        HomeScreen.Add(Tab.Profile, 50, "Band", "Members, skills and names", "users",
            UIMaster.ShowBandScreenModal, group: HomeScreen.Career, count: () => Experience.Left);
        HomeScreen.Add(Tab.Profile, 70, "Popularity", "Where people know you, and what for",
            "earth-americas", XamlManager.NavigateToPopularity, group: HomeScreen.Career, news: HowKnown);
        HomeScreen.Add(Tab.Profile, 80, "Finances", "What you earned and spent", "coins", UIMaster.ShowFinancesModal, group: HomeScreen.Career);
        // The entry depends on unspent XP: the same figure decides whether it shows and supplies
        // its number.
        HeaderBar.Add(40, "XP to spend", "dumbbell", UIMaster.ShowOwnSkills, () => Experience.Left > 0, () => Experience.Left);

        ActivityRules.Add(ActivityRules.ChooseYourPath, new() { Opens = UIMaster.TriggerCareerDecisionEvent });
        ActivityRules.Add("Practice", new() { Detail = () => "1 week • 1 to 5 XP", Decides = TellOfWeek, Result = _ => Item.PracticeResult() });
        // An objection from the goals replaces the usual length of the activity as its detail.
        ActivityRules.Add("Relax for Awhile", new() { Detail = () => GoalsManager.Objection("NoRelaxing") ?? "1 week", Decides = TellOfWeek });
        ActivityRules.Add("Take a Holiday", new() { Detail = () => GoalsManager.Objection("NoVacations") });
        // The warning is meant for performers who have some fame to lose; with no popularity at
        // all, or away from the stage, there is no notice.
        ActivityRules.Add("Holiday", new()
        {
            Expense = _ => Finances.Holiday, FirstDay = _ => GameManager.CreateNewFlag("isVacationing"),
            EachDay = item => item.HolidayDay(), Result = item => item.HolidayResult(),
            Notice = _ => AchievementManager.playerStats.IsOnStage && Attributes.GetTotalPopularity() > 0 ? "Weeks without gigs cost you fame." : null
        });
        // The detail uses the threshold at which BandChemistry gives its bonus, 75. A solo act has
        // a raw value of 100 and so reads that its chemistry is good.
        ActivityRules.Add("Band Retreat", new()
        {
            Detail = () => Attributes.GetChemistryRawValue() >= Attributes.GoodChemistry ? "Your chemistry's good" : "Better chemistry",
            Decides = () => ActivityRules.IsNew("Band Retreat") && ActivityRules.IsNew("Group Retreat") ? ActivityRules.WholeWeek : "",
            Expense = _ => Finances.Misc, FirstDay = item => item.BeginRetreat(), Result = item => item.RetreatResult()
        });
        StatsHooks.On<ActivityBegun>(CountRests);

        // The opinion is about records without a label.
        StatsHooks.On<RecordLabelContractSigned>(_ => PublicOpinionsManager.GetActiveOpinion<AuteurOpinion>()?.Deactivate());

        OutcomesManager.Add("cash", "Cash", OutcomesManager.AddCash);
        // Maps the effect names to region codes, and the two don't follow one pattern: usPop goes
        // to USA and laPop to Local. Each pass has its own region variable, so every delegate
        // keeps the code it was made with.
        foreach (var (effect, name, region) in new[]
        {
            ("usPop", "US", "USA"), ("caPop", "Canada", "CA"), ("laPop", "Latin America", "Local"), ("ukPop", "UK", "UK"), ("euPop", "Europe", "EU"),
            ("skPop", "South Korea", "SK"), ("jpPop", "Japan", "JP"), ("ocPop", "Oceania", "OC"), ("afPop", "Africa", "AF")
        })
        {
            OutcomesManager.Add(effect, name + " Popularity", data => OutcomesManager.AdjustPopularity(data, region));
        }

        // The adding methods of Attributes are handed over, so outcomes keep to the same bounds as
        // other changes to these meters.
        OutcomesManager.Add("health", "Health", OutcomesManager.Adding(Attributes.AddToHealth));
        OutcomesManager.Add("happiness", "Happiness", OutcomesManager.Adding(Attributes.AddToHappiness));
        OutcomesManager.Add("creativity", "Creativity", OutcomesManager.Adding(Attributes.AddToCreativity));
        OutcomesManager.Add("pubOpModifier", "Public Opinion", OutcomesManager.ModifyPublicOpinion);
        OutcomesManager.Add("singing", "Singing", OutcomesManager.AdjustSkill);
        OutcomesManager.Add("live", "Live", OutcomesManager.AdjustSkill);
        OutcomesManager.Add("bandMemberFired", "Band Member Fired", OutcomesManager.FireBandMember);
        OutcomesManager.Add("meetSongwriter", "New Songwriter Relationship", OutcomesManager.MeetSongwriter, EffectText.NameAlone);
        OutcomesManager.Add("songwriterTeachSkill", "Learned from Songwriter", OutcomesManager.SongwriterTeachSkill, EffectText.None);
        OutcomesManager.Add("careerTransitionSongwriter", "Career Changed to Songwriter", OutcomesManager.TransitionToSongwriter, EffectText.NameAlone);
        OutcomesManager.Add("careerTransitionProducer", "Career Changed to Producer", OutcomesManager.TransitionToProducer, EffectText.NameAlone);

        ActNames.AddPlaces("Invites", "String1");
        Invitations.Add(FeatureRequest.InviteType, invite => XamlManager.ShowArtistFeatureRequestDialog(invite.RowId));

        // Attributes is static and outlives the career, so the value would otherwise still be
        // there after leaving it.
        GameManager.OnLeaveCareer(() => Attributes.ageism = 0);
    }

    /// <summary>
    /// Followers are named only for a performer who has some. If no region reaches the share that
    /// BestKnown asks for, its text is empty and TrimEnd removes the separator left hanging after
    /// the followers.
    /// </summary>
    private static string HowKnown() => AchievementManager.playerStats.IsOnStage && Attributes.Followers is > 0 and var followers
        ? $"{ShortNumber.Exact(followers)} followers • {BestKnown()}".TrimEnd(' ', '•') : BestKnown();

    /// <summary>The two regions where the player is best known.</summary>
    private static string BestKnown() => string.Join(", ", Regions.Codes.Select(code => (Name: Regions.Name(code), Share: OwnPopularity(code)))
        .Where(known => known.Share >= 0.5f).OrderByDescending(known => known.Share).Take(2)
        .Select(known => $"{known.Name} {LevelsManager.Percent(known.Share, LevelsManager.NeededOfCareer)}"));

    /// <summary>
    /// Performers are measured by the band's popularity, others by the column of their trade. The
    /// career type becomes part of that column's name, so off stage it must be one that
    /// CareerPopularity knows.
    /// </summary>
    private static float OwnPopularity(string region) => AchievementManager.playerStats.IsOnStage ? Attributes.PopularityIn(region)
        : Attributes.CareerPopularity(AchievementManager.playerStats.CareerType, region);

    private static void CountRests(ActivityBegun activity)
    {
        var stats = AchievementManager.playerStats;
        // Other activities pass through without effect. The cases match the activity's tag, which
        // is shorter than the title in Join: Relax, not Relax for Awhile.
        switch (activity.Tag)
        {
            case "Relax":
                stats.RelaxAtHome = true;
                // Counted as it begins: the year's last week belongs to the year.
                stats.TimesRelaxedInAYear++;
                // Runs after the flag and the yearly count are set, so that the check meets the
                // new figures.
                AchievementManager.CheckAchievements("Relax");
                break;
            case "Band Retreat":
                stats.BandRetreat = true;
                AchievementManager.CheckAchievements("Retreat");
                break;
        }
    }

    /// <summary>The first press may only want to see what lies behind the picture. Later ones are meant, week after week.</summary>
    private static string TellOfWeek() => ActivityRules.IsNew("Practice") && ActivityRules.IsNew("Relax for Awhile") ? $"{ActivityRules.WholeWeek} Next time, one press starts the week." : "";

    public override void CareerOpened(bool isNew)
    {
        // Only a new career starts with an empty list; one that is opened again keeps its firsts.
        // The ladders are read in both cases.
        if (isNew)
            GameManager.Career.firsts = [];
        ReadLadders();
    }

    /// <summary>
    /// An undone change can alter the database behind the ladders, so what the managers hold has to
    /// be read again.
    /// </summary>
    public override void ChangeUndone() => ReadLadders();

    /// <summary>The ladders of songwriter and producer live in the career's database.</summary>
    private static void ReadLadders()
    {
        SongwriterLevelsManager.instance.LoadFromDatabase();
        ProducerLevelsManager.instance.LoadFromDatabase();
    }
}
