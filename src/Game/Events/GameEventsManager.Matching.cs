namespace KEL;

/// <summary>
/// Which cards fit the player. A card's requirements are a list of objects, each about one state or about flags; they
/// are compared inside the database, so that only cards that fit are ever read.
/// </summary>
public static partial class GameEventsManager
{
    // A broken text counts as no element, and its card never fits: one bad row must not cost the others.
    private const string Elements = """
        Element AS MATERIALIZED (
            SELECT e.Id AS EventId, e.Requirements AS Card, CASE r.type WHEN 'object' THEN r.value ELSE '{}' END AS Json
            FROM GameEvents e, json_each(CASE WHEN json_valid(e.Requirements) THEN e.Requirements ELSE '[]' END) r)
        """;

    private const string IsReadable = "(e.Requirements IS NULL OR json_valid(e.Requirements))";
    private const string IsActive = "EXISTS (SELECT 1 FROM PlayerFlags p WHERE p.FlagKey = f.value AND p.IsActive = 1)";

    /// <summary>Places of cards that are the player's home as well.</summary>
    private static readonly string[] rooms = ["kitchen", "bathroom", "stairwell"];

    /// <summary>Who tours works elsewhere.</summary>
    private static readonly string[] workplacesInTown = ["studio", "rehearsal", "office"];

    /// <summary>What a holiday is a holiday from.</summary>
    private static readonly string[] leftBehind =
    [
        "studio", "stage", "club", "theatre", "arena", "backstage", "rehearsal", "office", "videoshoot", "radio", "television", "press",
        "doctor", "dentist", "hospital", "classroom", "prison", "supermarket", "shop", "launderette", "lift"
    ];

    /// <summary>Homes whose stairs belong to others as well.</summary>
    private static readonly string[] flats = ["Studio", "Apartment", "Loft"];

    /// <summary>Homes with a fence, and neighbours behind it.</summary>
    private static readonly string[] houses = ["Townhouse", "Modern House", "Mansion", "Estate"];

    internal static bool IsAway => GameManager.IsFlagUp("isTouring") || GameManager.IsFlagUp("isVacationing");

    internal static bool IsAtHome(string? place) => place == "home" || rooms.Contains(place);

    /// <summary>Cards of a trigger: one met condition is enough, unless the card has had its day. A card comes once for each element that lists the key.</summary>
    public static List<GameEvent> GetTemporaryEvents(string flagKey)
    {
        GetStateChecks();
        var met = Conditions.Select(check => $"({Holds(check)} AND s.StateKey = '{check.StateKey}' AND {Compare(check)})");
        var cards = Find($"AND NOT ({IsElsewhere()})");
        return cards.Count > 0 ? cards : Find("");

        List<GameEvent> Find(string where) => Db.Query<GameEvent>($"""
            WITH {Elements}
            SELECT e.* FROM GameEvents e
            JOIN Element k ON k.EventId = e.Id AND EXISTS (SELECT 1 FROM json_each(k.Json, '$.activeFlags') f WHERE f.value = ?)
            JOIN PlayerFlags raised ON raised.FlagKey = ? AND raised.IsActive = 1
            WHERE (EXISTS (SELECT 1 FROM Element el LEFT JOIN PlayerState s ON s.StateKey = {Tie} WHERE el.EventId = e.Id AND ({string.Join(" OR ", met)}))
                OR NOT EXISTS (SELECT 1 FROM Element el WHERE el.EventId = e.Id AND {Tie} IS NOT NULL))
                AND NOT EXISTS (SELECT 1 FROM Element el, json_each(el.Json, '$.dontLaunchIfFlagActive') f WHERE el.EventId = e.Id AND {IsActive})
                {where}
            """, flagKey, flagKey);
    }

    /// <summary>
    /// The card of the week: every condition holds, and of those that do the heaviest comes, of equals the one that was told least.
    /// What was told within three years comes only when nothing else fits, the oldest first. Nothing is to be done by Friday on a Friday.
    /// </summary>
    private static List<GameEvent> GetWeeklyEvent()
    {
        var unmet = Conditions.Select(check => $"({Holds(check)} AND NOT {Compare(check)})");
        return Db.Query<GameEvent>($"""
            WITH {Elements},
            Unfit AS (
                SELECT el.EventId FROM Element el LEFT JOIN PlayerState s ON s.StateKey = {Tie} WHERE {string.Join(" OR ", unmet)}
                UNION SELECT el.EventId FROM Element el, json_each(el.Json, '$.activeFlags') f
                    WHERE NOT {IsActive} OR EXISTS (SELECT 1 FROM PlayerFlags p WHERE p.FlagKey = f.value AND p.IsActive <> 1)
                UNION SELECT el.EventId FROM Element el, json_each(el.Json, '$.dontLaunchIfFlagActive') f WHERE {IsActive}
                UNION SELECT Id FROM GameEvents e WHERE {IsElsewhere()} OR e.EventText LIKE '%{Item.DayInSight:dddd}%')
            SELECT e.* FROM GameEvents e LEFT JOIN Element el ON el.EventId = e.Id LEFT JOIN EventHistory h ON h.EventID = e.Id
            WHERE {IsReadable} AND e.Id NOT IN (SELECT EventId FROM Unfit)
            ORDER BY CASE WHEN h.GameWeekTriggered > ? - {RestWeeks} THEN h.GameWeekTriggered ELSE 0 END,
                CASE WHEN EXISTS (SELECT 1 FROM json_each(el.Json, '$.activeFlags') f
                    WHERE f.value IN ('isRecording', 'isSongwriting', 'isTouring', 'isVacationing')) THEN 41 + abs(random() % 10)
                WHEN EXISTS (SELECT 1 FROM json_each(el.Json, '$.activeFlags') f WHERE {IsActive}) THEN 20 + abs(random() % 31)
                ELSE 10 + abs(random() % 11) END DESC,
                COALESCE(h.TriggerCount, 0), random()
            LIMIT 1
            """, GameManager.weekTotal);
    }

    /// <summary>Where the player can't be now: on tour neither at home nor at a desk, on holiday neither at work nor on errands, and only tenants meet on the stairs.</summary>
    private static string IsElsewhere()
    {
        var places = new List<string>();
        if (IsAway)
            places.AddRange(["home", .. rooms, .. workplacesInTown]);
        else if (!flats.Contains(PlayerActions.GetHome()))
            places.Add("stairwell");
        if (GameManager.IsFlagUp("isVacationing"))
            places.AddRange(leftBehind);
        return places.Count == 0 ? "false" : $"""
            ({string.Join(" OR ", places.Select(place => $"COALESCE(e.Background, '') LIKE '{place}%'"))}) AND COALESCE(e.Requirements, '') NOT LIKE '%"isTouring"%'
            """;
    }

    /// <summary>The card that an earlier choice leads to, while its flag is up.</summary>
    private static GameEvent? FindChainedEvent(string flagKey) => Db.QueryFirstRecord<GameEvent>($"""
        WITH {Elements}
        SELECT e.* FROM GameEvents e
        WHERE EXISTS (SELECT 1 FROM Element el, json_each(el.Json, '$.activeFlags') f WHERE el.EventId = e.Id AND f.value = ?)
            AND EXISTS (SELECT 1 FROM PlayerFlags WHERE FlagKey = ? AND IsActive = 1)
        ORDER BY e.Id LIMIT 1
        """, flagKey, flagKey);

    /// <summary>An element is about the state of the first condition it holds.</summary>
    private static string Tie => $"CASE {string.Join(' ', Conditions.Select(check => $"WHEN {Holds(check)} THEN '{check.StateKey}'"))} END";

    private static string Holds(StateCheck check) => $"json_type(el.Json, '{check.JsonPath}') IS NOT NULL";

    /// <summary>Who writes hits may never have filled a pub: a card for artists asks how far the artist has come, one for writers the writer.</summary>
    private static string StageInNamedCareers()
    {
        var (writer, producer) = (SongwriterLevelsManager.instance.levelValue, ProducerLevelsManager.instance.levelValue);
        return $"""
            CASE WHEN {Names("Artist")} THEN {LevelsManager.levelValue}
                WHEN {Names("Songwriter")} AND {Names("Producer")} THEN {Math.Max(writer, producer)}
                WHEN {Names("Songwriter")} THEN {writer} WHEN {Names("Producer")} THEN {producer} ELSE s.StateValue END
            """;

        static string Names(string career) => $"instr(el.Card, '\"{career}\"')";
    }

    private static string Compare(StateCheck check)
    {
        if (check.Comparison == ComparisonType.Listed)
            return $"(s.StateValue IN (SELECT value FROM json_each(el.Json, '{check.JsonPath}')))";
        var (state, bound) = (check.StateKey == "careerStage" ? StageInNamedCareers() : "s.StateValue", $"json_extract(el.Json, '{check.JsonPath}')");
        if (check.IsNumeric)
            (state, bound) = ($"CAST({state} AS INTEGER)", $"CAST({bound} AS INTEGER)");
        var sign = check.Comparison switch { ComparisonType.LessThanOrEqual => "<=", ComparisonType.GreaterThanOrEqual => ">=", _ => "=" };
        return $"({state} {sign} {bound})";
    }
}
