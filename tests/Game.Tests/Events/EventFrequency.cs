/*
 * Simulates careers week by week, without screens, and prints how often each event card came; it
 * asserts nothing. Each of the listed players lives through several careers with their own seed. A
 * week sets the date and level, moves the moods, raises flags and triggers for what the player
 * does, asks for the weekly cards and then meets whatever landed in the turn's news. The totals
 * run on across careers, while the repeats and the counts per year are cleared before each one.
 */
namespace KEL.Tests;

/// <summary>Lives through careers of ten years and tells how often each card came. Run it after changing cards: -explicit only.</summary>
public sealed class EventFrequency
{
    /// <summary>
    /// Also the size of the counts per year, so the weeks lived must not go beyond 52 times this.
    /// </summary>
    private const int Years = 10;

    /// <summary>How many careers each player has: one alone leaves much to luck.</summary>
    private const int Careers = 3;

    /// <summary>Players differ in what they do and in how they fare; a card that none of them meets can't be met.</summary>
    /// <param name="Mood">What happiness comes back to, as health and creativity do to theirs.</param>
    /// <param name="Level">How far the career gets, by its fifth year.</param>
    private sealed record Life(string Name, string Career, int Members = 1, int Mood = 80, int Health = 80,
        int Creativity = 25, int Money = 8_000, int Level = 6, bool Signs = false, bool Owns = false);

    private static readonly Life[] lives =
    [
        new("A content one", "Artist", Mood: 85, Creativity: 80, Signs: true),
        new("An unhappy one", "Artist", Mood: 25, Health: 60, Level: 5),
        new("A songwriter", "Songwriter", Level: 5),
        new("A producer", "Producer", Health: 60, Level: 5),
        new("A band", "Artist", Members: 4, Money: 2_000),
        new("A signed band", "Artist", Members: 4, Mood: 50, Signs: true),
        new("A poor one", "Artist", Mood: 45, Health: 45, Money: 250, Level: 2),
        new("A star", "Artist", Health: 65, Money: 5_000_000, Level: 10),
        new("An owner of a label", "Artist", Money: 90_000, Level: 7, Owns: true),
        new("A trio that does everything", "Triple Threat", Members: 3, Money: 60_000, Level: 8),
    ];

    /// <summary>
    /// Times each card was shown, by name, over all careers; it is never cleared, so a career's own
    /// share has to be worked out as a difference.
    /// </summary>
    private readonly Dictionary<string, int> shown = [];
    /// <summary>
    /// In how many careers a card came at least once, which tells a card that is common from one
    /// that a single player met often.
    /// </summary>
    private readonly Dictionary<string, int> careers = [];
    /// <summary>
    /// Weeks between two tellings of the same weekly card, for the current career only.
    /// </summary>
    private readonly List<int> repeats = [];
    private readonly int[] perYear = new int[Years];

    [Fact(Explicit = true)]
    public void How_often_cards_come()
    {
        var output = TestContext.Current.TestOutputHelper!;
        // The whole list of players is gone through three times, which gives 30 careers with
        // indexes 0 to 29. The seeds are then 100 to 129, so the first player lives with 100, 110
        // and 120.
        foreach (var (i, life) in Enumerable.Repeat(lives, Careers).SelectMany(players => players).Index())
        {
            using var career = new TestCareer();
            Rand.Seed(100 + i);
            // A copy, not a reference, as the totals go on growing. A card that stood at 5 and now
            // stands at 8 came 3 times in this career.
            var before = new Dictionary<string, int>(shown);
            repeats.Clear();
            Array.Clear(perYear);
            Live(life);
            var own = shown.Select(card => (Name: card.Key, Times: card.Value - before.GetValueOrDefault(card.Key))).Where(card => card.Times > 0).ToList();
            foreach (var card in own)
                careers[card.Name] = careers.GetValueOrDefault(card.Name) + 1;
            // 156 weeks are three years of 52.
            output.WriteLine($"{life.Name}: {own.Sum(card => card.Times)} cards, {perYear.Min()} in the quietest year, {own.Count} different ones, the most frequent {own.Max(card => card.Times)} times, {repeats.Count(weeks => weeks < 156)} again within three years");
        }

        // Opened only to read the table of cards, so that cards which never came are listed too,
        // with 0.
        using var cards = new TestCareer();
        foreach (var card in TestCareer.Save.Query<GameEvent>("SELECT * FROM GameEvents ORDER BY EventPack, EventName"))
            output.WriteLine($"{card.EventPack,-12} {shown.GetValueOrDefault(card.EventName),4} in {careers.GetValueOrDefault(card.EventName),2}  {card.TriggerPercentage,3}%  {card.EventName}  {card.Requirements}");
        output.WriteLine($"{shown.Values.Sum()} cards in {lives.Length * Careers * Years} years");
    }

    private void Live(Life life)
    {
        AchievementManager.playerStats.CareerType = life.Career;
        // Do writes the activity's tag into this item each week, so it has to exist before the
        // first one.
        GameManager._Item = new SceneObject("Activity").Add<Item>();
        GameManager.currentState = GameManager.State.Loading;
        // Starts at 1 because the player is a member already: a band of 4 gets Mate 1 to Mate 3.
        for (var i = 1; i < life.Members; i++)
            TestCareer.Save.Execute("INSERT INTO bandmembers (name, player, chemistry, gender) VALUES (?, 0, 60, 'Male')", "Mate " + i);
        (Attributes.memberCount, Attributes.location, Attributes.maxHealth, Attributes.maxHappiness) = (life.Members, "USA", 100, 100);
        // Belongs to one career; kept longer, it would count repeats between careers.
        var last = new Dictionary<int, int>();
        // The week runs through all years, and the date is worked out from it: week 52 is the last
        // of year 1, week 53 is week 1 of year 2.
        for (var week = 1; week <= 52 * Years; week++)
        {
            (GameManager.week, GameManager.year, GameManager.weekTotal, GameManager.day) = ((week - 1) % 52 + 1, (week - 1) / 52 + 1, week, 3);
            // Climbs evenly and gets to the player's level at week 260, the end of the fifth year.
            // Division drops the rest: for level 6, week 52 gives 1 + 5 * 52 / 260 = 2. The
            // minimum holds it there afterwards.
            LevelsManager.LevelValue = Math.Min(1 + (life.Level - 1) * week / 260, life.Level);
            SongwriterLevelsManager.instance.levelValue = ProducerLevelsManager.instance.levelValue = LevelsManager.levelValue;
            // Milestones come at fixed weeks, so that cards which need a label, a manager or
            // streaming can be met for the rest of the career.
            if (life.Signs && week == 80)
                Sign();
            if (life.Owns && week == 105)
                PlayerLabelManager.Instance.Found("Night Heron Records", ["Pop"], "USA", "vinyl");
            if (life.Owns && week is 110 or 120 or 150 or 180)
                TestCareer.Save.Execute("INSERT INTO bands (name, company) VALUES (?, 'Night Heron Records')", "Act " + week);
            if (life.Level > 5 && week == 150)
                GameManager.CreateNewFlag("hasManager");
            if (life.Level > 5 && week == 250)
                GameManager.CreateNewFlag("isStreaming");
            if (week % 26 == 1)
                GameManager.CheckPlatformLocks();
            // Moods and activity come before the weekly check, so that the cards are picked by
            // this week's state.
            Feel(life, IsTouring(week));
            Do(week, life);
            // Entries below this index came from triggers in Do, the ones after it from the weekly
            // check. Only the latter are looked at for repeats.
            var moments = TurnNews.List.Count;
            GameEventsManager.PersistentEventCheck(new PlaceholderContext());
            foreach (var (at, entry) in TurnNews.List.ToList().Index())
                Meet(entry, at < moments ? null : last, week);
            // Emptied so that next week's split starts at zero and no card is met twice.
            TurnNews.List.Clear();
        }
    }

    /// <summary>Moods come and go, and stay near the player's own; touring wears out.</summary>
    private static void Feel(Life life, bool isTouring)
    {
        // Moves an eighth of the way back and adds chance of up to 9 either way. With 80 as usual
        // and 40 now, the step is 5, give or take 9. On tour the usual health is 30 lower.
        Attributes.AddToHealth(Towards(life.Health - (isTouring ? 30 : 0), Attributes.health));
        Attributes.AddToHappiness(Towards(life.Mood, Attributes.happiness));
        Attributes.AddToCreativity(Towards(life.Creativity, Attributes.creativity));
        // Set anew each week, from a fifth to twice the player's usual sum, so what cards cost or
        // pay doesn't add up over the years.
        Attributes.money = life.Money * Rand.Real(0.2f, 2);

        static float Towards(int usual, float now) => (usual - now) / 8 + Rand.Real(-9, 9);
    }

    /// <summary>What the week's activity means for cards.</summary>
    private static void Do(int week, Life life)
    {
        // Last week's activity has to end first; the branches below then raise at most one of
        // these flags.
        foreach (var flag in (string[])["isTouring", "isSongwriting", "isVacationing"])
            GameManager.RemoveFlag(flag);
        GameManager._Item!.ItemTag = (week % 52) switch { 4 => "Start Camp", 31 => "Holiday", 40 when life.Members > 1 => "Band Retreat", _ => "" };
        // True only in the first week after a tour. The first tour takes weeks 21 to 29, so this
        // is week 30; the shift of 17 weeks a year puts the second one at weeks 56 to 64.
        if (IsTouring(week - 1) && !IsTouring(week))
            GameManager.CreateNewFlag("hasToured");
        // A tour goes before a holiday, and a holiday before songwriting, when they fall into the
        // same week.
        if (IsTouring(week))
        {
            GameManager.CreateNewFlag("isTouring");
            GameManager.Career.tourDiary = new TourDiary { LastWeek = week, Evenings = [new Evening { Day = $"{Item.DayInSight:dddd}" }] };
        }
        else if (GameManager._Item.ItemTag != "")
        {
            GameManager.CreateNewFlag("isVacationing");
        }
        else if (week % 5 == 0)
        {
            GameManager.CreateNewFlag("isSongwriting");
        }
        // The "or" belongs to the pattern, so both careers release only in every thirteenth week.
        // Songwriters and producers never do.
        if (week % 13 == 0 && life.Career is "Artist" or "Triple Threat")
            Release(week, life);
        if (week % 26 == 1)
            Happen("newVideo", ("Single", "\"A Song\""));
        if (week % 52 == 10)
            Happen("newRelease");
        if (week % 52 == 15)
            Happen("newCollabRelease", ("OtherArtist", "Somebody"));
        if (week % 52 == 32)
            Happen("vacationEnded", ("length", "2"), ("HolidayLocation", "Europe"));
        if (week % 52 == 40 && life.Members > 1)
            Happen("bandRetreatStarted", ("activity", "Band Retreat"));
        if (week % 52 == 41 && life.Members > 1)
            Happen("bandRetreatEnded", ("activity", "Band Retreat"));
        if (week % 208 == 100 && life.Members > 1)
            Happen("bandFired");
        // Comes two weeks before each multiple of 80, first in week 158, as week 78 lies before
        // the signing.
        if (week % 80 == 78 && week > 80 && life.Signs)
            Happen("contractEnded", ("Label", "A Label"));
        if (week % 130 == 60)
            Happen("illegalSamplingCaught");
        if (week % 130 == 61)
            Happen("studioLossRisk");
        if (week == 500)
            Happen("careerDecision");
        if (week % 17 == 0)
            Happen(Pick("traitRevealRecordingPositive", "traitRevealRecordingNegative", "traitRevealRecordingNeutral", "traitRevealSlowBurn", "traitRevealTimeless", "traitRevealRadioDarling"));
        // Twenty weeks before the end of the given year: year 4 gives week 188 and year 10 gives
        // week 500.
        foreach (var (year, key) in new[] { (4, "1mListeners"), (6, "10mListeners"), (8, "50mListeners"), (10, "100mListeners") })
        {
            if (week == year * 52 - 20)
                Happen(key, ("x", "1"));
        }
    }

    private static void Release(int week, Life life)
    {
        var title = "Single of Week " + week;
        // Six times as many for each level: level 2 gives 36,000. It takes the level that the
        // player will reach, not the current one, so early singles do as well as late ones.
        var streams = 1000 * Math.Pow(6, life.Level);
        TestCareer.Save.Execute("INSERT INTO Songs (Song, Band, Player, Released, Single, Weeks, TotalStreamsUSA) VALUES (?, ?, 1, 1, 1, 5, ?)",
            title, GameManager.bandName, streams);
        TestCareer.Save.Execute("INSERT INTO Discs (Title, Artist, DiscFormat, Player, Released, TotalStreamsUSA) VALUES (?, ?, 'Single', 1, 1, ?)",
            title, GameManager.bandName, streams);
        // The title goes out in quotes, though the tables above hold it without them.
        Happen("newSingle", ("Single", $"\"{title}\""));
    }

    /// <summary>Two months a year, at another time each year.</summary>
    private static bool IsTouring(int week) => (week + week / 52 * 17) % 52 is > 20 and < 30;

    private static string Pick(params string[] keys) => keys[Rand.Int(0, keys.Length)];

    private static void Happen(string key, params (string Key, string Value)[] told)
    {
        // A fresh context each time, so values of one trigger can't turn up in the story of
        // another.
        var context = new PlaceholderContext();
        foreach (var (name, value) in told)
            context.SetValue(name, value);
        GameEventsManager.TempEventCheck(key, context);
    }

    private static void Sign()
    {
        (Attributes.recordLabel, Attributes.recordLabelID) = ("A Label", 9999);
        TestCareer.Save.Execute("INSERT INTO recordlabels (Name, RecordCompanyId, Relationship) VALUES ('A Label', 9999, 30)");
    }

    /// <param name="last">When each of the weekly cards was told; none for the card of a moment.</param>
    private void Meet(NewsEntry entry, Dictionary<int, int>? last, int week)
    {
        var card = entry.Card!;
        if (last is not null)
        {
            // The gap is noted before the card is prepared, so a card that then can't be shown
            // still counts as told.
            if (last.TryGetValue(card.Id, out var before))
                repeats.Add(week - before);
            last[card.Id] = week;
        }
        // Only a card that could be prepared counts as shown and gets an answer.
        if (!GameEventsManager.PrepareEventForCardView(card, new PlaceholderContext(entry.Values)))
            return;
        shown[card.EventName] = shown.GetValueOrDefault(card.EventName) + 1;
        // Week 52 still falls into index 0, week 53 into index 1 and week 520 into index 9.
        perYear[(week - 1) / 52]++;
        var options = GameEventsManager.ReadOptions(card.Options).Length;
        // A random answer, so that the outcomes' flags and effects shape which cards can come
        // later. Cards without options are only read.
        if (options > 0)
            OutcomesManager.HandlePlayerChoice(Rand.Int(0, options));
    }
}
