/*
 * Turns the selected story into the rows of `bandmembers` and the state a career opens with.
 * `setupBand` drives it: it inserts the player, then one row for each mate, then overwrites the
 * home region's columns across the table, and last sets up the career. One skills dictionary runs
 * through the whole pass; it goes into the player's row as it is and is then redrawn in place for
 * each mate, so the order of inserts matters. Job, genre, age and location are read from
 * `Attributes` and must be set before.
 */
namespace KEL;

/// <summary>The band and the opening state that a story gives.</summary>
public partial class Stories
{
    /// <summary>
    /// Caps a mate's popularity in each region, and the home popularity that a story sets for the
    /// whole band. The player's own regional values are inserted without it.
    /// </summary>
    private const float MostMemberPopularity = 50;

    /// <summary>A random job of the player's genre.</summary>
    public static string ReturnJob()
    {
        // Needs a genre with at least one job: `jobs[0]` in the log line throws on an empty list.
        var jobs = JobsOf(Attributes.genre);
        Log.Info($"Jobs: {jobs.Length} First: {jobs[0]}");
        // The upper bound of `Rand.Int` is exclusive, or the draw could run past the last index.
        return jobs[Rand.Int(0, jobs.Length)];
    }

    /// <summary>What a music needs, the most important first; nothing for one that only old careers know.</summary>
    internal static string[] JobsOf(string name) =>
        Genres.Find(name) is { } genre
            ? [.. new[] { genre.Job_1, genre.Job_2, genre.Job_3, genre.Job_4, genre.Job_5 }.OfType<string>().Where(job => job != "")]
            : [];

    public void setupBand()
    {
        // `Selected` queries the catalogue on each access, so the story is read once and handed
        // on.
        var story = Selected;
        var mates = FirstScene.Band;
        var members = mates.Count + 1;
        Log.Info("Member Count: " + members);

        var skills = PointsPanel.NewGameSkills(Attributes.job);
        // The player goes in first: mates take the highest `bandpos` plus one and check their
        // names against the rows already there. The skills must also be stored before `AddMember`
        // overwrites them.
        AddPlayer(story, members, skills);
        PlayerActions.MoveTo(story.Home ?? "");
        if (story.LabelContract)
            SignContract(story);
        // `RolesFor` returns exactly as many roles as there are mates, so `Zip` drops nobody.
        foreach (var (mate, role) in mates.Zip(RolesFor(mates.Count)))
            AddMember(story, mate, role, skills);

        // These updates have no WHERE and so reach the player and all mates, which is why they
        // follow the inserts. The region is part of a column name and can't be passed as a
        // parameter; a location without a code counts as "OC".
        var region = Regions.Code(Attributes.location) ?? "OC";
        if (story.HomePopBool)
            Db.Execute($"UPDATE bandmembers SET {region}Pop = ?", Math.Min(story.HomePop, MostMemberPopularity));
        // Mates got follower numbers on insert and have them replaced here; the player's row gets
        // its first from this line.
        if (story.FollowersHomeBool)
            Db.Execute($"UPDATE bandmembers SET CoreFollowers{region} = ?", story.FollowersHome);

        Feed.AddFirst(Attributes.Followers);
        BeginCareer();
    }

    private static void AddPlayer(StartingStories story, int members, Dictionary<string, int> skills)
    {
        var row = Person(GameManager.playerName, GameManager.firstName, GameManager.lastName, Attributes.job, Attributes.age, position: 1);
        row.Add("player", 1);
        row.Add("health", Attributes.health);
        row.Add("happiness", Attributes.happiness);
        row.Add("creativity", Attributes.creativity);
        row.Add("talent", Attributes.talent);
        // A solo player has nobody to get along with and starts at 100; with mates it is drawn
        // around the story's value.
        row.Add("chemistry", members == 1 ? 100 : Chemistry(story));
        foreach (var (skill, value) in skills)
            row.Add(skill, value);
        foreach (var region in Regions.Codes)
            row.Add(region + "Pop", Popularity(story, region));
        row.InsertInto(Db, "bandmembers");
    }

    /// <summary>
    /// What the others play: what their music needs most and nobody does yet. From three on a band has its drummer. More than
    /// the genre knows jobs for do any of them.
    /// </summary>
    private static string[] RolesFor(int mates)
    {
        const string drummer = "Drummer";
        // The player's own job is taken out, so mates fill the other needs first, in the genre's
        // order.
        var open = JobsOf(Attributes.genre).Where(job => job != Attributes.job).ToList();
        // Moves the drummer up only when it would fall outside the first `mates` places. With open
        // jobs Guitarist, Bassist, Keyboardist, Drummer and 2 mates, its index 3 is at least 2, so
        // it goes to index 1 and the mates become Guitarist and Drummer. If the player drums, or
        // the genre has no drummer, `IndexOf` gives -1 and nothing moves.
        if (mates > 1 && open.IndexOf(drummer) >= mates)
        {
            open.Remove(drummer);
            open.Insert(mates - 1, drummer);
        }
        // Mates beyond the open jobs get a random one, which may repeat a role or be the player's
        // own.
        return [.. Enumerable.Range(0, mates).Select(mate => mate < open.Count ? open[mate] : ReturnJob())];
    }

    private static void AddMember(StartingStories story, FirstMate mate, string role, Dictionary<string, int> skills)
    {
        var (firstName, lastName) = (mate.First, story.SameLastName ? GameManager.lastName : mate.Last);
        // Names are kept apart within the band: if the full name is taken, by the player or an
        // earlier mate, another is drawn for the same gender and last name.
        if (Db.ExecuteScalar<bool>("SELECT EXISTS (SELECT 1 FROM bandmembers WHERE name = ?)", $"{firstName} {lastName}"))
            (firstName, lastName) = MemberNames.Draw(mate.Gender, lastName);
        Log.Info("lastname:" + lastName);

        // With the exclusive upper bound a mate is at most a year younger or older: a player of 20
        // gives 19 to 21. The cap keeps the draw at 99 or below.
        var age = Rand.Int(Attributes.age - 1, Math.Min(Attributes.age + 2, 100));
        // The player holds position 1, so mates get 2, 3 and so on in the order they are added.
        var row = Person($"{firstName} {lastName}", firstName, lastName, role, age, Db.ExecuteScalar<int>("SELECT MAX(bandpos) + 1 FROM bandmembers"));
        row.Add("originalname", mate.Name);
        row.Add("player", 0);
        row.Add("health", 100);
        row.Add("happiness", 100);
        row.Add("creativity", Rand.Real(0, 100));
        row.Add("talent", Rand.Real(0, 100));
        row.Add("chemistry", Chemistry(story));
        // Changes the shared dictionary, so it has to run before the loop that copies the skills
        // into this row.
        DrawSkills(story, role, skills);
        foreach (var (skill, value) in skills)
            row.Add(skill, value);
        foreach (var region in Regions.Codes)
        {
            row.Add(region + "Pop", Math.Min(Popularity(story, region), MostMemberPopularity));
            row.Add("CoreFollowers" + region, Followers(story, region));
        }
        row.InsertInto(Db, "bandmembers");
    }

    /// <summary>What the role doesn't ask for stays as it was for the member before.</summary>
    private static void DrawSkills(StartingStories story, string role, Dictionary<string, int> skills)
    {
        // Only the skill of the mate's own vocal role is drawn; the skills from "dancing" to
        // "live" are drawn anew for each mate.
        if (role == "Singer")
            Draw("singing", story.singing);
        if (role == "Rapper")
            Draw("rapping", story.rapping);
        if (role == "Screamer")
            Draw("screaming", story.screaming);
        Draw("dancing", story.dancing);
        Draw("songwriting", story.songwriting);
        Draw("producing", story.producing);
        Draw("commercial", story.commercial);
        Draw("urban", story.urban);
        Draw("indie", story.indie);
        Draw("live", story.live);
        // A role that `Jobs` doesn't know gives null, which matches neither pattern, so both
        // skills stay untouched.
        var job = Jobs.Find(role);
        if (job is { Popular: true })
            Draw("popular", story.popular);
        if (job is { Classical: true })
            Draw("classical", story.classical);
        // Mates have no lyrics or melody skill. The player's values are already in the table by
        // now and aren't affected.
        skills["lyrics"] = skills["melody"] = 0;

        // A middle of 50 gives 36 to 65. A middle of 0 draws -14 to 15, and the clamp turns the
        // negatives into 0.
        void Draw(string skill, int middle) => skills[skill] = Math.Clamp(Around(middle, 15), 0, 100);
    }

    /// <summary>
    /// Fills the columns that the player and the mates have in common; the callers add the rest and
    /// do the insert.
    /// </summary>
    private static RowValues Person(string name, string firstName, string lastName, string role, int age, int position)
    {
        var row = new RowValues();
        row.Add("name", name);
        row.Add("firstname", firstName);
        row.Add("lastname", lastName);
        row.Add("role", role);
        row.Add("gender", Attributes.gender);
        row.Add("age", age);
        row.Add("bandpos", position);
        return row;
    }

    private static void SignContract(StartingStories story)
    {
        // A label that isn't in the catalogue leaves the player unsigned, and returning here keeps
        // the contract values in `Attributes` as they were.
        if (LabelRows.InCatalogue(story.Label) is not { } label)
            return;
        (Attributes.advance, Attributes.royalties, Attributes.albumsLeft) = (story.Advance, story.Royalties, story.AlbumsLeft);
        // The story's one royalty rate serves for both records and streams, and its album count is
        // both the total and what is left.
        ContractManager.Begin(label, new PlayerContract
        {
            RecordLabel = label.Label, KType = DealType.Standard, ContractLength = DealLength.OptionPeriods, Albums = story.AlbumsLeft, AlbumsLeft = story.AlbumsLeft,
            RecordAdvance = story.Advance, RecoupedAdvances = story.Advance, RecordRoyalties = story.Royalties, StreamRoyalties = story.Royalties
        });
    }

    private static void BeginCareer()
    {
        // Must come first, as the hype rule below reads the level that this sets.
        LevelsManager.PlaceByPopularity();
        if (LevelsManager.LevelValue >= 5 && Attributes.GetArtistHype() <= 49)
            Attributes.AddArtistHype(null, 50);
        // New objects replace the shared opinion state, so nothing it held before reaches this
        // career.
        PublicOpinionsManager.opinionData = new OpinionData();
        PublicOpinionsManager.opinions = [];
        AchievementManager.playerStats.LevelsManagerData.currentTrendName = "Stable";
    }

    /// <summary>
    /// A story value of 60 gives 36 to 85.
    /// </summary>
    private static int Chemistry(StartingStories story) => Math.Clamp(Around(story.chemistry, 25), 0, 100);

    /// <summary>
    /// Draws from `middle - spread + 1` up to `middle + spread`, but not above 100: 90 with a
    /// spread of 15 gives 76 to 100. The low end can be negative, so callers clamp it.
    /// </summary>
    private static int Around(int middle, int spread) => Rand.Int(middle - spread, Math.Min(middle + spread, 100)) + 1;

    /// <summary>
    /// An unlisted code falls through to the OC value without an error, so a new region needs an
    /// arm here and in `Followers`.
    /// </summary>
    private static float Popularity(StartingStories story, string region) => region switch
    {
        "Local" => story.LocalPop,
        "USA" => story.USAPop,
        "UK" => story.UKPop,
        "EU" => story.EUPop,
        "CA" => story.CAPop,
        "AF" => story.AFPop,
        "SK" => story.SKPop,
        "JP" => story.JPPop,
        _ => story.OCPop,
    };

    /// <summary>
    /// Keeps the same codes and the same fallback as `Popularity`.
    /// </summary>
    private static int Followers(StartingStories story, string region) => region switch
    {
        "Local" => story.FollowersLocal,
        "USA" => story.FollowersUSA,
        "UK" => story.FollowersUK,
        "EU" => story.FollowersEU,
        "CA" => story.FollowersCA,
        "AF" => story.FollowersAF,
        "SK" => story.FollowersSK,
        "JP" => story.FollowersJP,
        _ => story.FollowersOC,
    };
}
