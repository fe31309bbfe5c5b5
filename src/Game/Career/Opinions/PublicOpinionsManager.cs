namespace KEL;

/// <summary>What the public thinks of the player: at most six opinions at a time.</summary>
public static partial class PublicOpinionsManager
{
    private const int MostOpinions = 6;
    private const int HighestStack = 5;

    /// <summary>Posts within a year: so many keep the player from being forgotten, and so many end it.</summary>
    private const int PostsToBeHeard = 5, PostsToComeBack = 11;

    private const int FirstYear = 53, WeeksOfNotice = 8;

    public static List<Opinion> opinions { get => GameManager.Career.publicOpinions; set => GameManager.Career.publicOpinions = value; }
    public static OpinionData opinionData { get => GameManager.Career.opinionData; set => GameManager.Career.opinionData = value; }

    private static bool AreOff => !GameManagerAdvancedSettings.ArePublicOpinionsEnabled;

    public static T? GetActiveOpinion<T>() where T : Opinion => opinions.OfType<T>().FirstOrDefault(opinion => opinion.IsActive);
    public static bool IsOpinionActive<T>() where T : Opinion => GetActiveOpinion<T>() != null;

    /// <summary>The one way into the list: a repeated opinion restarts or stacks.</summary>
    public static void AddOpinion(Opinion opinion)
    {
        if (AreOff)
        {
            Log.Info("Public opinions are disabled");
            return;
        }
        if (opinions.Count >= MostOpinions)
            return;
        if (opinions.Find(other => other.GetType() == opinion.GetType()) is { } existing)
        {
            if (opinion.resetCooldown)
            {
                existing.CooldownLeft = existing.Cooldown;
                return;
            }
            if (existing.StackCount >= HighestStack)
                return;
            if (!existing.isStackable)
            {
                Log.Info("Opinion already exists, but this opinion is not stackable.");
                return;
            }
            existing.StackCount++;
        }
        else
        {
            opinion.Activate();
            opinions.Add(opinion);
            TurnNews.TellLine("comment", $"What people think of you now: {opinion.Title}. {opinion.FlavorText}", NewsWeight.Lasting);
        }
        GameManager.SaveGame();
        UIMaster.updateHeaderUI();
    }

    /// <summary>The weekly countdown.</summary>
    public static void CooldownCheck()
    {
        if (AreOff)
            return;
        foreach (var opinion in opinions.Where(opinion => opinion.isCooldownTimebased && opinion.CooldownLeft > 0).ToList())
        {
            if (--opinion.CooldownLeft > 0)
                continue;
            if (opinion.StackCount > 1)
            {
                opinion.StackCount--;
                opinion.CooldownLeft = opinion.Cooldown;
            }
            else
            {
                opinion.Deactivate();
            }
        }
    }

    public static void WeeklyOpinionCheck()
    {
        if (AreOff)
            return;
        opinionData.sicklyCount = CheckMeter<SicklyOpinion>(Attributes.health, opinionData.sicklyCount);
        opinionData.depressedCount = CheckMeter<DepressedOpinion>(Attributes.happiness, opinionData.depressedCount);
        CheckRecent<RecklessDriverOpinion>(opinionData.recklessDriverEvents.Select(crash => crash.week), opinionData.recklessDriverEvents.Clear);
        CheckRecent<GenerousSoulOpinion>(opinionData.generousSoulEvents.Select(gift => gift.week), opinionData.generousSoulEvents.Clear);
    }

    /// <summary>Every fourth week: who never posts is forgotten a little.</summary>
    public static void MonthlyRecluseOpinionCheck()
    {
        var posts = PostsOfTheYear();
        if (GetActiveOpinion<RecluseOpinion>() is not { } recluse)
        {
            if (posts < PostsToBeHeard && GameManager.weekTotal >= FirstYear && !IsHeard)
                AddOpinion(new RecluseOpinion());
        }
        else if (posts >= PostsToComeBack)
        {
            recluse.Deactivate();
        }
        else
        {
            Attributes.AddToPopularityAllRegions(recluse.Effect);
            TurnNews.TellLine("comment", $"You're hardly ever on Vediza, so people are forgetting you: {recluse.Effect:0}% {(AchievementManager.playerStats.IsOnStage ? "" : "artist ")}popularity everywhere. Post more than ten times within a year to end it.");
        }
    }

    public static void TriggerThiefOpinion()
    {
        if (!IsOpinionActive<ThiefOpinion>())
            AddOpinion(new ThiefOpinion());
    }

    public static void TriggerClownOpinion()
    {
        if (!IsOpinionActive<ClownOpinion>())
            AddOpinion(new ClownOpinion());
    }

    /// <summary>A new show takes the place of the last one.</summary>
    /// <returns>The opinion; none when opinions are off or there are too many already.</returns>
    public static DavevErizezuvHalftimeOpinion? TriggerDavevErizezuvHalftimeOpinion(int receptionScore,
        bool controversyTriggered, int durationWeeks, float recentReleaseModifier, bool radioResistanceActive)
    {
        if (AreOff)
        {
            Log.Info("[PublicOpinions] Skipping Derid Odudazer halftime opinion; public opinions are disabled.");
            return null;
        }
        opinions.RemoveAll(opinion => opinion is DavevErizezuvHalftimeOpinion);
        var result = DavevErizezuvHalftimeOpinion.CreateForHeadlinerResult(receptionScore,
            controversyTriggered, durationWeeks, recentReleaseModifier, radioResistanceActive);
        AddOpinion(result);
        if (opinions.Contains(result))
            return result;
        Log.Warn("[PublicOpinions] Derid Odudazer halftime opinion was not added. The active opinion limit may be full.");
        return null;
    }

    public static void DeactivateAllOpinions()
    {
        foreach (var opinion in opinions.ToList())
            opinion.Deactivate();
    }

    /// <summary>What an opinion that costs popularity does at once.</summary>
    public static void ChangeHomePopularity(float points)
    {
        Attributes.AddToLocalPop(points);
        Attributes.AddToUSAPop(points);
        Attributes.AddToUkPop(points);
        Attributes.AddToEuPop(points);
    }

    /// <summary>What the active opinions add to a figure of the player's, as a signed fraction.</summary>
    public static float SumEffects(Func<Opinion, bool> affects) =>
        opinions.Where(opinion => opinion.IsActive && affects(opinion)).Sum(opinion => opinion.Effect * opinion.StackCount);

    /// <summary>What the active opinions make of new followers, as a factor.</summary>
    public static float FollowerGain() => opinionData.PauseOnFollowerGain ? 0
        : Math.Max(0, 1 + opinions.Where(opinion => opinion.IsActive).Sum(opinion => opinion.FollowerEffect * opinion.StackCount));

    /// <summary>Four weeks of a low meter make the opinion; a meter above 60 ends it.</summary>
    private static int CheckMeter<T>(float meter, int lowWeeks) where T : Opinion, new()
    {
        if (GetActiveOpinion<T>() is { } active)
        {
            if (meter > 60)
                active.Deactivate();
            else
                StatsHooks.Tell(new OpinionHeld(active.Title));
            return lowWeeks;
        }
        if (meter > 40 || ++lowWeeks < 4)
            return lowWeeks;
        AddOpinion(new T());
        return 0;
    }

    /// <summary>Three events within 24 weeks make the opinion.</summary>
    private static void CheckRecent<T>(IEnumerable<int> weeks, Action forget) where T : Opinion, new()
    {
        if (GetActiveOpinion<T>() is { } active)
        {
            StatsHooks.Tell(new OpinionHeld(active.Title));
            return;
        }
        if (weeks.Count(week => week >= GameManager.weekTotal - 24) < 3)
            return;
        AddOpinion(new T());
        forget();
    }

    /// <summary>People talk about how the player posts.</summary>
    private static bool IsHeard => IsOpinionActive<FriendlyOpinion>() || IsOpinionActive<BullyOpinion>();

    /// <summary>The posts of a year and how many it takes, while the player is forgotten or soon will be; none at other times.</summary>
    internal static (int Posts, int Needed)? PostsMissing
    {
        get
        {
            var isForgotten = IsOpinionActive<RecluseOpinion>();
            if (AreOff || !isForgotten && (IsHeard || GameManager.weekTotal < FirstYear - WeeksOfNotice))
                return null;
            var (posts, needed) = isForgotten ? (PostsOfTheYear(), PostsToComeBack) : (PostsOfTheYear(WeeksOfNotice), PostsToBeHeard);
            return posts < needed ? (posts, needed) : null;
        }
    }

    /// <param name="ahead">Counts the year that ends in so many weeks, as if no post came until then.</param>
    private static int PostsOfTheYear(int ahead = 0) => Db.ExecuteScalar<int>("""
        SELECT Count(*) FROM VedizaEvents
        WHERE (isBlocked = false OR isBlocked IS NULL) AND (Player = true OR PlayerShares = true) AND (Year - ?) * 52 + Week - ? > ? - 52
        """, GameManager.year, GameManager.week, ahead);
}
