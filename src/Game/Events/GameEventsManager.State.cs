/*
 * Copies the player's current state into the PlayerState table, one row per state key, and lists
 * the conditions a card's requirements may name. Each StateCheck holds a getter that runs only
 * while GetStateChecks refreshes the table, so the rows are as old as the last refresh.
 * GetPersistentEvents refreshes before it looks for cards, whereas TempEventCheck has no refresh
 * of its own. Whoever adds a condition has to give it a getter that returns text or a number, and
 * conditions that share a state key need the same getter, since a key is written once.
 */
namespace KEL;

/// <summary>The snapshot of the player's state that requirements are compared with.</summary>
public static partial class GameEventsManager
{
    /// <summary>
    /// Units are downloads, physical copies and streams turned into singles, added up over the
    /// columns that Market.Sum names. The inner COALESCEs keep one empty column from turning a
    /// whole disc's sum into NULL; the outer one gives 0 instead of NULL when no disc is released
    /// yet. The text is built once, but the query runs at each refresh.
    /// </summary>
    private static readonly string unitsSold = $"""
        SELECT CAST(COALESCE(SUM({Market.Sum(r => $"COALESCE(TotalSales{r}, 0) + COALESCE(PhysicalTotal{r}, 0) + COALESCE(TotalStreams{r}, 0) / {Market.StreamsPerSingle}")}), 0) AS INTEGER)
        FROM Discs WHERE Player = true AND Released = true
        """;

    /// <summary>Lists of flags that have to be up, and of those that mustn't.</summary>
    public static readonly string[] FlagConditions = ["activeFlags", "dontLaunchIfFlagActive"];

    /// <summary>All else that cards may ask. The build refuses a card that asks for anything else: here it would come to everybody.</summary>
    public static readonly StateCheck[] Conditions =
    [
        new("$.bandName", "bandName", ComparisonType.Equal, () => GameManager.bandName, IsNumeric: false),
        new("$.gender", "gender", ComparisonType.Equal, () => Attributes.gender, IsNumeric: false),
        new("$.careerType", "CareerType", ComparisonType.Equal, () => AchievementManager.playerStats.CareerType, IsNumeric: false),
        new("$.careerTypeAny", "CareerType", ComparisonType.Listed, () => AchievementManager.playerStats.CareerType, IsNumeric: false),
        new("$.bandChemistryMax", "bandChemistry", ComparisonType.LessThanOrEqual, () => Attributes.GetChemistryRawValue()),
        new("$.week", "week", ComparisonType.Equal, () => GameManager.week),
        new("$.year", "year", ComparisonType.Equal, () => GameManager.year),
        new("$.yearMin", "year", ComparisonType.GreaterThanOrEqual, () => GameManager.year),
        new("$.day", "day", ComparisonType.Equal, () => GameManager.day),
        new("$.playedToday", "playedToday", ComparisonType.Equal, () => GameManager.Career.tourDiary.HasPlayedToday ? 1 : 0),
        new("$.hallMin", "hall", ComparisonType.GreaterThanOrEqual, () => LatestHall()),
        new("$.activity", "activity", ComparisonType.Equal, () => GameManager._Item?.ItemTag, IsNumeric: false),
        new("$.sings", "sings", ComparisonType.Equal, () => Bandmate.Singer is null ? 1 : 0),
        new("$.livesInHouse", "livesInHouse", ComparisonType.Equal, () => houses.Contains(PlayerActions.GetHome()) ? 1 : 0),
        new("$.healthMax", "health", ComparisonType.LessThanOrEqual, () => Attributes.health),
        new("$.cashMin", "cash", ComparisonType.GreaterThanOrEqual, () => Attributes.money),
        new("$.careerStageMin", "careerStage", ComparisonType.GreaterThanOrEqual, () => LevelsManager.LevelOfCareer),
        new("$.careerStageMax", "careerStage", ComparisonType.LessThanOrEqual, () => LevelsManager.LevelOfCareer),
        new("$.releasesMin", "releases", ComparisonType.GreaterThanOrEqual,
            () => Db.ExecuteScalar<int>("SELECT COUNT(*) FROM Discs WHERE Player = true AND Released = true")),
        new("$.salesMin", "sales", ComparisonType.GreaterThanOrEqual, () => Db.ExecuteScalar<long>(unitsSold)),
        new("$.ownsLabel", "ownsLabel", ComparisonType.Equal, () => PlayerLabelManager.Instance.GetCurrentLabel() is null ? 0 : 1),
        new("$.signedActsMin", "signedActs", ComparisonType.GreaterThanOrEqual,
            () => Db.ExecuteScalar<int>("SELECT COUNT(*) FROM bands WHERE company = ?", RecordLabel_Player.Own?.Name)),
        new("$.labelRelationshipMin", "labelRelationship", ComparisonType.GreaterThanOrEqual, () => ContractManager.GetCurrentLabelRelationship()),
        new("$.labelRelationshipMax", "labelRelationship", ComparisonType.LessThanOrEqual, () => ContractManager.GetCurrentLabelRelationship()),
        new("$.creativityMax", "creativity", ComparisonType.LessThanOrEqual, () => Attributes.creativity),
        new("$.creativityMin", "creativity", ComparisonType.GreaterThanOrEqual, () => Attributes.creativity),
        new("$.happinessMax", "happiness", ComparisonType.LessThanOrEqual, () => Attributes.happiness),
        new("$.happinessMin", "happiness", ComparisonType.GreaterThanOrEqual, () => Attributes.happiness),
    ];

    /// <summary>The size of the hall on the latest evening of a tour, from bars and clubs (0) to stadiums (3).</summary>
    private static int LatestHall() =>
        GameManager.Career.tourDiary.Evenings.LastOrDefault() is { } evening ? TourNames.Sizes.ToList().IndexOf(evening.Size == "" ? evening.Venue : evening.Size) : 0;

    /// <summary>Refreshes the snapshot that <see cref="Conditions"/> are compared with.</summary>
    public static void GetStateChecks()
    {
        // Fetched anew on every call, as the getters in Conditions do for themselves, because a
        // reference kept in a static field would go on pointing at the same object if playerStats
        // were replaced.
        var stats = AchievementManager.playerStats;
        // These values are stored beside the conditions but aren't in the Conditions list, and
        // they have null where a condition has its path. An empty record label is written as
        // "Independent", and the career level goes in twice, as levelValue and as the text of
        // CurrentLevel.
        StateCheck[] others =
        [
            Told("gameId", () => Attributes.gameID),
            Told("followerCount", () => Attributes.Followers),
            Told("followerCountWithBots", () => Attributes.FollowersWithBots),
            Told("vedizaUsername", () => Attributes.vedizaUsername),
            Told("vedizaDisplay", () => Attributes.vedizaDisplayName),
            Told("vedizaBio", () => Attributes.vedizaBio),
            Told("age", () => Attributes.GetAge()),
            Told("careerLevel", () => LevelsManager.levelValue),
            Told("careerTrend", () => CareerTrendManager.currentTrendName),
            Told("yearsAsMusician", () => stats.YearsAsMusician),
            Told("recordLabel", () => Attributes.recordLabel == "" ? "Independent" : Attributes.recordLabel),
            Told("FromLocation", () => Attributes.location),
            Told("CareerLevelString", () => LevelsManager.CurrentLevel.ToString()),
            Told("VedizaVerified", () => UIMaster.VedizaVerified ? "Verified" : "Not Verified"),
            Told("VedizaLocation", () => Attributes.vedizaLocation),
            Told("VedizaWebsite", () => Attributes.vedizaWebsite),
        ];
        // Conditions stand first, so if a key were ever in both lists, the getter from Conditions
        // would decide its value.
        UpdateOrInsertPlayerState([.. Conditions, .. others]);

        // With no path, the comparison type has nothing to compare; Equal only fills the
        // parameter.
        static StateCheck Told(string key, Func<object?> value) => new(null, key, ComparisonType.Equal, value);
    }

    /// <summary>Writes each state key once; the first check of a key decides its value.</summary>
    public static void UpdateOrInsertPlayerState(IEnumerable<StateCheck> stateChecks)
    {
        // Minimum and maximum conditions share a key: creativityMax and creativityMin both read
        // Attributes.creativity and end in the single row "creativity". Dropping the repeats
        // before the loop also means that the second getter, and any query in it, doesn't run.
        // Keys are compared with regard to case.
        foreach (var check in stateChecks.DistinctBy(check => check.StateKey))
        {
            // A null still overwrites the row, so an old value can't linger. Without a current
            // item, for example, "activity" becomes an empty string in place of the last activity.
            var value = check.GetValue() ?? "";
            // A bool isn't among these types, which is why yes-or-no conditions such as
            // playedToday and ownsLabel return 1 or 0. An enum isn't either, hence the ToString on
            // CurrentLevel.
            if (value is not (string or int or long or float or double or decimal))
            {
                // The type has to be read before the value is set to null in the next step. The
                // row is then written with NULL, and the loop goes on with the other keys.
                Log.Error("Unsupported type: " + value.GetType().Name);
                value = null;
            }
            // Looking first keeps one row per key without relying on a unique index. Mind the
            // order of the parameters: the UPDATE takes the value first, the INSERT the key.
            var exists = Db.ExecuteScalar<int>("SELECT COUNT(*) FROM PlayerState WHERE StateKey = ?", check.StateKey) > 0;
            if (exists)
                Db.Execute("UPDATE PlayerState SET StateValue = ? WHERE StateKey = ?", value, check.StateKey);
            else
                Db.Execute("INSERT INTO PlayerState (StateKey, StateValue) VALUES (?, ?)", check.StateKey, value);
            Log.Info($"State updated or inserted: {check.StateKey} with value {value}");
        }
    }
}
