namespace KEL.Tests;

/// <summary>Lives through careers of ten years and tells how often each card came. Run it after changing cards: -explicit only.</summary>
public sealed class EventFrequency
{
    private const int Years = 10;

    private static readonly (string Career, int Members, bool Signs)[] lives =
        [("Artist", 1, true), ("Artist", 2, false), ("Songwriter", 1, true), ("Producer", 1, true), ("Artist", 4, false), ("Artist", 4, true), ("Songwriter", 1, false), ("Producer", 1, false), ("Triple Threat", 3, true)];

    private readonly Dictionary<string, int> shown = [];
    private readonly List<int> repeats = [];

    [Fact(Explicit = true)]
    public void HowOftenCardsCome()
    {
        var output = TestContext.Current.TestOutputHelper!;
        foreach (var (i, life) in lives.Index())
        {
            using var career = new TestCareer();
            Rand.Seed(100 + i);
            var before = new Dictionary<string, int>(shown);
            Live(life.Career, life.Members, life.Signs);
            var own = shown.Select(card => card.Value - before.GetValueOrDefault(card.Key)).Where(count => count > 0).ToList();
            output.WriteLine($"{life.Career} with {life.Members}: {own.Sum()} cards, {own.Count} different ones, the most frequent {own.Max()} times");
        }

        using var cards = new TestCareer();
        foreach (var card in TestCareer.Save.Query<GameEvent>("SELECT * FROM GameEvents ORDER BY EventPack, Id"))
            output.WriteLine($"{card.EventPack,-12} {shown.GetValueOrDefault(card.EventName),4}  {card.TriggerPercentage,3}%  {card.EventName}  {card.Requirements}");
        output.WriteLine($"{shown.Values.Sum()} cards in {lives.Length * Years} years; weeks between two showings of a weekly card: {(repeats.Count == 0 ? 0 : repeats.Min())} at least");
    }

    private void Live(string type, int members, bool signs)
    {
        AchievementManager.playerStats.CareerType = type;
        GameManager._Item = new SceneObject("Activity").Add<Item>();
        GameManager.currentState = GameManager.State.Loading;
        for (var i = 1; i < members; i++)
            TestCareer.Save.Execute("INSERT INTO bandmembers (name, player, chemistry, gender) VALUES (?, 0, 60, 'Male')", "Mate " + i);
        (Attributes.memberCount, Attributes.location, Attributes.maxHealth, Attributes.maxHappiness) = (members, "USA", 100, 100);
        var last = new Dictionary<int, int>();
        for (var week = 1; week <= 52 * Years; week++)
        {
            (GameManager.week, GameManager.year, GameManager.weekTotal, GameManager.day) = ((week - 1) % 52 + 1, (week - 1) / 52 + 1, week, 3);
            LevelsManager.LevelValue = Math.Min(1 + GameManager.year, 10);
            if (signs && week == 80) Sign();
            if (week == 300) GameManager.CreateNewFlag("hasManager");
            // Touring wears out, quiet weeks heal; moods come and go with the months.
            Attributes.AddToHealth(week % 52 is > 20 and < 30 ? -9 : 3);
            Attributes.AddToHappiness(week / 20 % 3 == 0 ? -6 : 4);
            Attributes.AddToCreativity(week / 15 % 3 == 0 ? -8 : 5);
            if (week % 26 == 1) GameManager.CheckPlatformLocks();
            Do(week, members, signs);
            GameEventsManager.PersistentEventCheck(new PlaceholderContext());
            foreach (var entry in GameManager._Item.eventList) Meet(entry, week, last);
            GameManager._Item.eventList.Clear();
        }
    }

    /// <summary>What the week's activity means for cards.</summary>
    private static void Do(int week, int members, bool signed)
    {
        foreach (var flag in (string[])["isTouring", "isSongwriting"]) GameManager.RemoveFlag(flag);
        if (week % 52 is > 20 and < 30) GameManager.CreateNewFlag("isTouring");
        else if (week % 5 == 0) GameManager.CreateNewFlag("isSongwriting");
        if (week % 13 == 0) Happen("newSingle", ("Single", "\"A Song\""));
        if (week % 26 == 1) Happen("newVideo", ("Single", "\"A Song\""));
        if (week % 52 == 10) Happen("newRelease");
        if (week % 52 == 15) Happen("newCollabRelease", ("OtherArtist", "Somebody"));
        if (week % 52 == 32) Happen("vacationEnded", ("length", "2"), ("HolidayLocation", "Europe"));
        if (week % 52 == 40 && members > 1) Happen("bandRetreatStarted", ("activity", "Band Retreat"));
        if (week % 52 == 41 && members > 1) Happen("bandRetreatEnded", ("activity", "Band Retreat"));
        if (week % 208 == 100 && members > 1) Happen("bandFired");
        if (week % 156 == 150 && signed) Happen("contractEnded", ("Label", "A Label"));
        if (week % 130 == 60) Happen("illegalSamplingCaught");
        if (week % 130 == 61) Happen("studioLossRisk");
        if (week % 130 == 62) Happen("careerDecision");
        if (week % 17 == 0) Happen(Pick("traitRevealRecordingPositive", "traitRevealRecordingNegative", "traitRevealRecordingNeutral", "traitRevealSlowBurn", "traitRevealTimeless", "traitRevealRadioDarling"));
        foreach (var (year, key) in new[] { (4, "1mListeners"), (6, "10mListeners"), (8, "50mListeners"), (10, "100mListeners") })
            if (week == year * 52 - 20) Happen(key, ("x", "1"));
    }

    private static string Pick(params string[] keys) => keys[Rand.Int(0, keys.Length)];

    private static void Happen(string key, params (string Key, string Value)[] told)
    {
        var context = new PlaceholderContext();
        foreach (var (name, value) in told) context.SetValue(name, value);
        GameEventsManager.TempEventCheck(key, context);
    }

    private static void Sign()
    {
        (Attributes.recordLabel, Attributes.recordLabelID) = ("A Label", 9999);
        TestCareer.Save.Execute("INSERT INTO recordlabels (Name, RecordCompanyId, Relationship) VALUES ('A Label', 9999, 30)");
    }

    private void Meet(EventDetails entry, int week, Dictionary<int, int> last)
    {
        var card = entry.gameEvent!;
        if (TestCareer.Read<int>("SELECT COUNT(*) FROM EventHistory WHERE EventID = ? AND GameWeekTriggered = ?", card.Id, week) > 0)
        {
            if (last.TryGetValue(card.Id, out var before)) repeats.Add(week - before);
            last[card.Id] = week;
        }
        if (!GameEventsManager.PrepareEventForCardView(card, entry.priorContext)) return;
        shown[card.EventName] = shown.GetValueOrDefault(card.EventName) + 1;
        var options = GameEventsManager.ReadOptions(card.Options).Length;
        if (options > 0) OutcomesManager.HandlePlayerChoice(Rand.Int(0, options));
    }
}
