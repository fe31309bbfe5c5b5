/*
 * Creates songwriters and producers with random fees, skills and names that suit a level from 1 to
 * 10. The two static classes each hold a ContactGenerator with their table, crafts and price list,
 * and pass their calls on to its Generate method. Generate settles level, gender and name, lets
 * Skilled draw the figures, and inserts the finished row. For somebody the player has met it then
 * asks the interface for a model.
 */
namespace KEL;

/// <summary>Makes up a professional songwriter whom the player has just met.</summary>
public static class SongwriterGenerator
{
    /// <summary>
    /// One entry per level, in order. The first means a fee of 2000 to 4999 and a royalty that
    /// starts at 1 and has room for 2 more, so up to about 3.
    /// </summary>
    private static readonly ContactGenerator generator = new("Songwriter", ["LyricsSkill", "MelodySkill", "SongwritingSkill"],
        (2000, 5000, 1, 2), (4000, 8000, 3, 2), (7000, 12000, 5, 2), (10000, 18000, 7, 2), (15000, 25000, 9, 3),
        (22000, 35000, 12, 3), (30000, 50000, 15, 3), (45000, 75000, 18, 4), (65000, 100000, 22, 5), (90000, 150000, 27, 8));

    /// <param name="levelToGenerate">1 to 10; 0 leaves it to chance.</param>
    /// <param name="regenerateName">Ignores <paramref name="nameToUse"/>.</param>
    public static bool GenerateSongwriter(
        int levelToGenerate = 0, string? nameToUse = null, string? affiliation = null,
        string? gender = null, bool regenerateName = false, string? genreSpecialty = null) =>
        generator.Generate(levelToGenerate, regenerateName ? null : nameToUse, affiliation, gender, genreSpecialty);

    /// <summary>Somebody of the trade whom the player hasn't met: nobody needs to see them yet.</summary>
    public static bool GenerateStranger(int level, string gender, string affiliation) =>
        generator.Generate(level, null, affiliation, gender, null, isMet: false);
}

/// <summary>Makes up a record producer whom the player has just met.</summary>
public static class ProducerGenerator
{
    /// <summary>
    /// Producers have their own price list: at level 1 a fee of 2500 to 5999 and a royalty between
    /// 0.5 and about 2.
    /// </summary>
    private static readonly ContactGenerator generator = new("Producer", ["ProducingSkill", "MixingSkill", "MasteringSkill"],
        (2500, 6000, 0.5f, 1.5f), (5000, 10000, 2, 2), (9000, 15000, 4, 2), (13000, 22000, 6, 2), (19000, 32000, 8, 3),
        (28000, 45000, 11, 3), (38000, 65000, 14, 3), (58000, 95000, 17, 4), (85000, 130000, 21, 5), (120000, 200000, 26, 7));

    /// <param name="levelToGenerate">1 to 10; 0 leaves it to chance.</param>
    /// <param name="regenerateName">Ignores <paramref name="nameToUse"/>.</param>
    public static bool GenerateProducer(
        int levelToGenerate = 0, string? nameToUse = null, string? affiliation = null,
        string? gender = null, bool regenerateName = false, string? genreSpecialty = null) =>
        generator.Generate(levelToGenerate, regenerateName ? null : nameToUse, affiliation, gender, genreSpecialty);
}

/// <param name="Kind">The contact's table without its plural s.</param>
/// <param name="Levels">What a session costs, from and below, and the least share of the royalties with the room above it.</param>
internal sealed record ContactGenerator(string Kind, string[] Crafts, params (int FeeFrom, int FeeBelow, float Royalty, float Room)[] Levels)
{
    /// <summary>
    /// Indexed by level minus 1, so it needs an entry for every level in Levels. Neighbouring
    /// ranges overlap: level 1 reaches 24 and level 2 begins at 20, so a lucky beginner can beat
    /// somebody a level higher.
    /// </summary>
    private static readonly (int From, int Below)[] skills =
        [(10, 25), (20, 35), (30, 45), (40, 55), (50, 65), (60, 75), (70, 85), (80, 92), (88, 97), (95, 100)];

    /// <summary>
    /// Reports failure by returning false and logging; exceptions don't reach the caller.
    /// </summary>
    public bool Generate(int level, string? name, string? affiliation, string? gender, string? genre, bool isMet = true)
    {
        try
        {
            if (level == 0)
                level = Rand.Int(1, Levels.Length + 1);
            // Thrown inside the try block, so a caller with a wrong level gets false and a log
            // entry, not this exception.
            if (level < 1 || level > Levels.Length)
                throw new ArgumentOutOfRangeException(nameof(level), "Level must be between 1 and 10.");
            // Has to be settled before the name is drawn, because PersonNames.Of takes the gender.
            gender ??= PersonNames.AnyGender();
            var (region, first, last) = PersonNames.Of(name, gender);

            var contact = Skilled(level);
            foreach (var (column, value) in ((string, object?)[])[("FirstName", first), ("LastName", last), ("Level", level), ("Gender", gender),
                ("Region", region), ("Affiliation", affiliation), ("GenreSpecialty", string.IsNullOrEmpty(genre) ? AnyGenre() : genre), ("hasMet", isMet)])
            {
                contact.Add(column, value);
            }

            // The row is stored before the model is requested, so a failed insert leaves no model
            // without a contact.
            contact.InsertInto(Db, Kind + "s");
            if (isMet)
                UIMaster.newModel($"{first} {last}".Trim(), gender, Kind);
            Log.Info($"{Kind} {first} {last} (Level {level}) created successfully");
            return true;
        }
        catch (Exception failure)
        {
            Log.Fault($"Error generating {Kind.ToLowerInvariant()}", failure);
            return false;
        }
    }

    private RowValues Skilled(int level)
    {
        var contact = new RowValues();
        var (feeFrom, feeBelow, royalty, room) = Levels[level - 1];
        contact.Add("SessionFee", Rand.Int(feeFrom, feeBelow));
        // Drawn from the level's least share plus its room, then rounded to two decimals.
        contact.Add("RoyaltyPercentage", Math.Round(Rand.Real(royalty, royalty + room), 2));
        foreach (var craft in Crafts)
            contact.Add(craft, Skill(level));
        contact.Add("Experience", Rand.Int(0, 100));
        foreach (var mood in (string[])["Chill", "Lowkey", "Balanced", "Hype", "Rage"])
            contact.Add("skill" + mood, Rand.Int(0, 101));

        // A fresh list for each contact, because picked families are removed from it below.
        List<string> families = ["Commercial", "Indie", "Urban", "Classical", "Popular"];
        // One family at levels 1 to 3, one or two at 4 to 6, two or three from 7 up. With five to
        // choose from, the list can't run out.
        for (var left = level < 4 ? 1 : level < 7 ? Rand.Int(1, 3) : Rand.Int(2, 4); left > 0; left--)
        {
            var pick = Rand.Int(0, families.Count);
            // A family lies 5 to 14 below a newly drawn skill. At level 1 that can be 10 minus 14,
            // so the clamp is needed to keep it from going below 0.
            contact.Add(families[pick], Math.Clamp(Skill(level) - Rand.Int(5, 15), 0, 100));
            // Taken out so that the same column can't be added twice.
            families.RemoveAt(pick);
        }
        return contact;
    }

    /// <summary>
    /// The upper end is exclusive: level 10 gives 95 to 99, never 100.
    /// </summary>
    private static int Skill(int level) => Rand.Int(skills[level - 1].From, skills[level - 1].Below);

    private static string AnyGenre()
    {
        var genres = Catalogue.Query<string>("SELECT genre FROM genres");
        // An empty genre table would leave nothing to index, so Pop stands in.
        return genres.Count == 0 ? "Pop" : genres[Rand.Int(0, genres.Count)];
    }
}
