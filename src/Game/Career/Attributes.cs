/*
 * Changes the player's meters, answers questions about band, manager and career, and sets up a new
 * career. Health, happiness and creativity live in static properties and are bounded by the
 * methods that add to them. Band figures, career type and manager are queried from the database at
 * each call, so they follow its current rows. Random events come in through getAttributes or
 * getAttributesTour, which pass their effects on to these adding methods.
 */
namespace KEL;

/// <summary>The player's meters, band and career type.</summary>
public static partial class Attributes
{
    public static float Live
    {
        get
        {
            // The cast drops decimals, so an average of 62.7 counts as 62.
            live = (int)Db.ExecuteScalar<float>("SELECT AVG(live) As live FROM bandmembers");
            return live;
        }
    }

    /// <summary>Creativity as it counts for whatever is made: above this it helps no further.</summary>
    internal static float UsableCreativity => Math.Min(creativity, 110);

    public static string CareerType => GetCareerType();

    public static void AddToHealth(float value) => health = Math.Clamp(health + value, 0, maxHealth);
    public static void AddToHappiness(float value) => happiness = Math.Clamp(happiness + value, 0, maxHappiness);

    /// <summary>Creativity above its maximum stays, but doesn't grow.</summary>
    public static void AddToCreativity(float value)
    {
        Log.Info("Creativity value to add:" + value);
        // With a maximum of 100, 95 plus 10 gives 100, while 120 plus 10 stays at 120. Losses
        // start from the real value: 120 minus 30 gives 90.
        if (value > 0)
            creativity = Math.Max(creativity, Math.Min(creativity + value, maxCreativity));
        else
            creativity = Math.Max(creativity + value, 0);
    }

    public static void AddToChemistry(int value, BandMembers tData)
    {
        // Counts from the value in the object passed in, which this method doesn't update. A
        // second call with the same object starts from the old chemistry again and overwrites the
        // first result.
        var chemistry = tData.chemistry + value;
        // Reaching 100 also sets the achievement's flag, and this comes before the check so that
        // the check can see it.
        if (chemistry > 99)
        {
            chemistry = 100;
            AchievementManager.playerStats.MaxBandChemistry = true;
            AchievementManager.CheckAchievements("Chemistry");
        }
        Db.Execute("UPDATE bandmembers SET chemistry = ? WHERE name = ?", Math.Max(chemistry, 0), tData.name);
    }

    public static float PlayerSongwriting() => Db.ExecuteScalar<float>("SELECT songwriting FROM bandmembers WHERE player = true Limit 1");

    /// <summary>A member who is not the player; empty for a solo act.</summary>
    public static string getRandomBandMemberName() =>
        Db.ExecuteScalar<string>("SELECT name FROM bandmembers WHERE Player = 0 ORDER BY RANDOM() LIMIT 1") ?? "";

    /// <summary>A band that gets on so well is more than its members.</summary>
    internal const int GoodChemistry = 75;

    /// <summary>A band below it doesn't get on, and everybody notices.</summary>
    internal const int PoorChemistry = 50;

    /// <summary>Below it a band hardly works at all.</summary>
    internal const int WorstChemistry = 25;

    /// <summary>What the band's chemistry does to its work, as a factor.</summary>
    public static float BandChemistry() => BandMemberCount() < 2 ? 1 : EffectOf(AverageChemistry());

    /// <summary>
    /// A value on a threshold belongs to the better step: 75 gives 1.2, 74.9 gives 0.95. The arms
    /// are tried from the top, so they must stay in falling order.
    /// </summary>
    internal static float EffectOf(float chemistry) => chemistry switch
    {
        >= GoodChemistry => 1.2f,
        >= PoorChemistry => 0.95f,
        >= WorstChemistry => 0.75f,
        _ => 0.45f
    };

    /// <summary>What the band's chemistry would be if somebody left. Who is alone gets on with everybody.</summary>
    internal static float ChemistryWithout(string name) =>
        BandMemberCount() < 3 ? 100 : Db.ExecuteScalar<float>("SELECT AVG(chemistry) FROM bandmembers WHERE name <> ?", name);

    /// <summary>
    /// A solo act has full chemistry here, although BandChemistry gives it the neutral factor 1 and
    /// not the bonus of 1.2.
    /// </summary>
    public static float GetChemistryRawValue() => BandMemberCount() < 2 ? 100 : AverageChemistry();

    /// <summary>
    /// Everybody in the band grows older, the player included.
    /// </summary>
    public static void AddToAge() => Db.Execute("UPDATE bandmembers SET age = age + 1");

    public static string GetAge() => $"{Age}";

    /// <summary>
    /// A missing entry and a failed query both count as an artist's career, so callers needn't
    /// handle null or an exception.
    /// </summary>
    public static string GetCareerType()
    {
        try
        {
            return Db.ExecuteScalar<string>("SELECT Value FROM PlayerStats WHERE StatName = 'CareerType' LIMIT 1") ?? CareerKind.Artist;
        }
        catch (Exception e)
        {
            Log.Fault("Error getting career type", e);
            return CareerKind.Artist;
        }
    }

    public static Manager? GetManager() => Db.QueryFirstRecord<Manager>("SELECT * FROM Managers WHERE isHired = 1 Limit 1");

    public static bool hasManager()
    {
        // Only the ID is selected, so this object is good for the test and the log; GetManager
        // loads the full row.
        var manager = Db.QueryFirstRecord<Manager>("SELECT ManagerID FROM Managers WHERE isHired = 1 Limit 1");
        Log.Info($"[Attributes] hasManager() - recordExists: {manager != null}, ManagerID: {manager?.ManagerID.ToString() ?? "null"}");
        return manager != null;
    }

    public static List<string> GetManagerTraits()
    {
        if (GetManager() is not { } manager)
            return [];
        // The trait IDs come from Db and their names from Catalogue, so each name needs a lookup
        // of its own instead of a join. An ID whose name comes back null is dropped from the list.
        return Db.Query<ManagerTrait>("SELECT MT.TraitID FROM ManagerTraits MT WHERE MT.ManagerID = ?", manager.ManagerID)
            .Select(row => Catalogue.ExecuteScalar<string>("SELECT T.Name FROM Traits T WHERE T.TraitID = ?", row.TraitID))
            .OfType<string>().ToList();
    }

    public static List<string> GetManagerTasks(string? FilterParamter = null)
    {
        // Without a filter the tasks of every type are returned. A task without a type appears as
        // an empty string, so the count stays right for hasTask.
        var tasks = FilterParamter is null
            ? Db.Query<AssignedTask>("SELECT * FROM assignedtasks")
            : Db.Query<AssignedTask>("SELECT * FROM assignedtasks WHERE TaskType = ?", FilterParamter);
        return tasks.Select(task => task.TaskType ?? "").ToList();
    }

    public static bool hasTask(string FilterParamter) => GetManagerTasks(FilterParamter).Count > 0;

    public static bool PlayerOwnsRecordLabel() =>
        Db.ExecuteScalar<int>("SELECT COUNT(*) FROM recordlabels WHERE isPlayerOwned = 1") > 0;

    /// <summary>Applies what a random event does to the player.</summary>
    public static void getAttributes(RandEvent randevent, bool isPopupEvent)
    {
        // Negative values are losses; each adding method applies its own bounds. Of the regions,
        // only these four are changed by an event.
        AddToHealth(randevent.health);
        AddToCreativity(randevent.creativity);
        AddToHappiness(randevent.happiness);
        AddToMoney(randevent.money, Finances.Misc);
        AddToLocalPop(randevent.LocalPop);
        AddToUSAPop(randevent.USAPop);
        AddToUkPop(randevent.UKPop);
        AddToEuPop(randevent.EUPop);
        if (isPopupEvent)
            StatsHooks.Tell(new QuestionSettled(randevent.money));
    }

    /// <summary>
    /// Applies only the three meters; money and popularity in the event have no effect here. The
    /// header is redrawn afterwards so that it shows the new values.
    /// </summary>
    public static void getAttributesTour(RandEvent randevent)
    {
        AddToHealth(randevent.health);
        AddToCreativity(randevent.creativity);
        AddToHappiness(randevent.happiness);
        UIMaster.updateHeaderUI();
    }

    /// <summary>The state of a new career. Names and profile texts of the form are filled after it.</summary>
    public static void resetGame()
    {
        // Assigned directly, because AddToHealth and AddToHappiness would clamp against the maxima
        // of the previous state.
        health = happiness = 100;
        maxHealth = maxCreativity = maxHappiness = 100;
        creativity = Rand.Int(1, 101);
        talent = 0;
        // The ceiling for talent is drawn from 41 to 100, since the upper bound is exclusive.
        maxTalent = Rand.Int(41, 101);
        recordLabel = "";
        ageism = 0;

        GameManager.day = GameManager.week = GameManager.year = GameManager.weekTotal = 1;
        GameManager.tourTrigger = GameManager.promoTrigger = 0;
        GameManager.promoActive = false;

        vedizaBio = vedizaDisplayName = vedizaUsername = "";
        GameManager.currentWebstoreLevel = 0;
        GameManager.webstoreLevelsUnlocked = 1;
        subscribers = 0;
        AchievementManager.playerStats = new PlayerStats();
        ContractManager.playerContract = new PlayerContract();

        recordLabelID = recoupedAdvances = recoupedAdvancesLeft = 0;
        // An existing uniqueID survives the reset and is copied to uniqueBK, while gameID is new
        // each time. So uniqueID can be shared by several careers, but gameID marks a single one.
        if (uniqueID == "")
            uniqueID = Guid.NewGuid().ToString();
        uniqueBK = uniqueID;
        gameID = Guid.NewGuid().ToString();
        Finances.reset();
        UIMaster.showGameViewActive();
    }

    /// <summary>
    /// Counts the player's own row too, so 1 means a solo act and the checks for fewer than two
    /// rest on that.
    /// </summary>
    internal static int BandMemberCount() => Db.ExecuteScalar<int>("SELECT COUNT(*) FROM bandmembers");
    private static float AverageChemistry() => Db.ExecuteScalar<float>("SELECT AVG(chemistry) FROM bandmembers");
}
