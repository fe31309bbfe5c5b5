/*
 * Builds the list of traders that the listing and buying steps draw from. LoadTraders first lets
 * EnsureSongwriters bring the number of writers into bounds, then turns songwriters, acts and band
 * members into NPCBehaviorProfile objects through the Of overloads. Skill, activity and risk are
 * worked out there once and stay until the next load. KnowActs refreshes the acts' names before
 * each weekly update, because the profiles are copies and don't follow the tables.
 */
namespace KEL;

/// <summary>Who trades: the world's songwriters, fifty of its acts and some of their members. They are made anew every week.</summary>
public sealed partial class MarketplaceManager
{
    /// <summary>
    /// Counts every writer who isn't deleted, known or not. The limits for strangers below count
    /// only those the player hasn't met.
    /// </summary>
    private const int FewestSongwriters = 20;
    private const int FewestStrangers = 10;
    private const int MostStrangers = 25;
    /// <summary>
    /// Limits only the refill of strangers, not the first filling up to FewestSongwriters.
    /// </summary>
    private const int MostNewStrangers = 5;
    private const int MostActs = 50;
    private const int MostMembers = 25;

    /// <summary>Between these lies, in percent, how much risk a trader takes.</summary>
    private const int LeastRisk = 30, MostRisk = 70;

    /// <summary>
    /// Keys are lower case, since the lookup lowers the act's genre first. The values must be
    /// spelled as in the genres table, or Known drops them.
    /// </summary>
    private static readonly Dictionary<string, string[]> relatedGenres = new()
    {
        ["pop"] = ["Dance", "R&B"], ["rock"] = ["Alternative", "Punk"], ["rap"] = ["R&B", "Trap"], ["hip hop"] = ["R&B", "Trap"],
        ["country"] = ["Folk"], ["electronic"] = ["Dance", "House"],
    };

    private void LoadTraders()
    {
        // The old profiles go first, so each load draws activity and risk afresh instead of adding
        // traders twice.
        traders = [];
        Loop.Call(() =>
        {
            // Has to come before the query for writers, so that newly made strangers trade at once
            // and removed ones don't.
            EnsureSongwriters();
            var genres = Catalogue.Query<string>("SELECT genre FROM genres").ToHashSet();
            // Hired writers don't trade. A missing flag counts as not set.
            foreach (var writer in Db.Query<Songwriter>("SELECT * FROM Songwriters WHERE COALESCE(isDeleted, 0) = 0 AND COALESCE(isHired, 0) = 0"))
                traders.Add(Of(writer, genres));
            foreach (var act in Db.Query<Bands>($"SELECT * FROM bands WHERE {RivalActs.OnTheirOwn} ORDER BY RANDOM() LIMIT {MostActs}", GameManager.bandName))
                traders.Add(Of(act, genres));
            foreach (var member in Db.Query<Artists>($"SELECT * FROM artists WHERE role IN ('Singer', 'Rapper', 'Bassist') LIMIT {MostMembers}"))
            {
                // Each of at most 25 members has a chance of one in five, which makes about five
                // on average.
                if (Rand.Real(0, 1) <= 0.2f)
                    traders.Add(Of(member));
            }

            Note($"Loaded {CountOf("KnownSongwriter")} known, {CountOf("SecretSongwriter")} secret songwriters, {CountOf("ArtistSongwriter")} artist-songwriters, {CountOf("Band")} bands, {CountOf("Artist")} solo artists");
        }, "[MarketplaceManager] Error loading NPC profiles");
    }

    private int CountOf(string kind) => traders.Count(trader => trader.NPCType == kind);

    /// <summary>Acts get other names, and some leave the world or go to the player's label.</summary>
    private void KnowActs()
    {
        var names = Db.Query<Bands>("SELECT BandId, name FROM bands WHERE " + RivalActs.OnTheirOwn, GameManager.bandName)
            .ToDictionary(act => act.BandId, act => act.name);
        // Removal must come first: the loop below looks every remaining act up by id and would
        // throw on one that is gone. Other traders are left alone, as their ids belong to other
        // tables.
        traders.RemoveAll(trader => trader.IsAct && !names.ContainsKey(trader.NPCID));
        foreach (var trader in traders.Where(trader => trader.IsAct))
            trader.Name = names[trader.NPCID];
    }

    /// <summary>
    /// Strangers are half again as active as writers the player has met, and partners less so: at
    /// level 10 a stranger gets 0.75, a known writer 0.5 and a known partner 0.35. A known writer
    /// of level 1 gets 0.05 and is too idle to list anything.
    /// </summary>
    private static NPCBehaviorProfile Of(Songwriter writer, HashSet<string> genres) => new()
    {
        NPCType = writer.hasMet ? "KnownSongwriter" : "SecretSongwriter",
        NPCID = writer.SongwriterID,
        Name = $"{writer.FirstName} {writer.LastName}",
        Genre = writer.GenreSpecialty ?? "",
        SkillLevel = writer.Level,
        Creativity = writer.SongwritingSkill,
        MarketActivity = Math.Clamp(writer.Level / 20f * (writer.hasMet ? 1 : 1.5f) * (writer.isPartner ? 0.7f : 1), 0, 1),
        PreferredGenres = Known(genres, writer.GenreSpecialty, writer.Commercial > 60 ? "Pop" : null, writer.Urban > 60 ? "Rap" : null,
            writer.Indie > 60 ? "Indie" : null, writer.Classical > 60 ? "Classical" : null),
        RiskTolerance = Draw(LeastRisk, MostRisk) / 100f,
    };

    /// <summary>
    /// Skill is a tenth of the average popularity over the four regions: four times 80 is 320,
    /// divided by 40 makes 8. The activity lies between 0.3 and 0.8, so every act counts as active.
    /// </summary>
    private static NPCBehaviorProfile Of(Bands act, HashSet<string> genres) => new()
    {
        NPCType = act.performer ? "Artist" : "Band",
        NPCID = act.BandId,
        Name = act.name,
        Genre = act.genre,
        SkillLevel = (int)Math.Round((act.LocalPop + act.USAPop + act.UKPop + act.EUPop) / 40),
        Creativity = 50,
        MarketActivity = Draw(30, 80) / 100f,
        PreferredGenres = Known(genres, [act.genre, .. relatedGenres.GetValueOrDefault(act.genre.ToLowerInvariant(), [])]),
        RiskTolerance = Draw(LeastRisk, MostRisk) / 100f,
    };

    /// <summary>
    /// Five skills are added up: a sum of 73 gives level 7, and 100 or more gives 10. The fixed
    /// activity of 0.15 is just enough to count as active, and with a listing probability of 0.3
    /// means a song in 4.5 percent of weeks.
    /// </summary>
    private static NPCBehaviorProfile Of(Artists member)
    {
        var skill = member.skillChill + member.skillLowkey + member.skillBalanced + member.skillHype + member.skillRage;
        return new()
        {
            NPCType = "ArtistSongwriter", NPCID = member.recId, Name = member.name, Genre = member.genre, SkillLevel = Math.Clamp(skill / 10, 1, 10),
            Creativity = skill, MarketActivity = 0.15f, PreferredGenres = [member.genre], RiskTolerance = Draw(40, 60) / 100f,
        };
    }

    /// <summary>
    /// Drops nulls, genres the catalogue doesn't have, and repeats. The result may be empty, and
    /// the match is case-sensitive.
    /// </summary>
    private static List<string> Known(HashSet<string> genres, params string?[] wanted) => [.. wanted.OfType<string>().Where(genres.Contains).Distinct()];

    /// <summary>
    /// Both ends can come up, unlike with Rand.Int, hence the added one: Draw(1, 9) can give 9.
    /// </summary>
    private static int Draw(int from, int to) => Rand.Int(from, to + 1);

    /// <summary>The market needs writers whom the player doesn't know; those who are known stay so.</summary>
    private void EnsureSongwriters()
    {
        Loop.Call(() =>
        {
            // Known writers count here too, so a world with 20 known ones gets no strangers from
            // this step, only from the one at the end.
            var missing = FewestSongwriters - Db.ExecuteScalar<int>("SELECT COUNT(*) FROM Songwriters WHERE COALESCE(isDeleted, 0) = 0");
            if (missing > 0)
            {
                Note($"Creating {missing} initial songwriters for marketplace");
                AddStrangers(missing);
            }
            // Counted after the first filling, so the strangers just made are included.
            var strangers = Strangers();
            if (strangers > MostStrangers)
            {
                // Marks the oldest strangers as deleted but keeps their rows: of 31 the first 6
                // go. Writers the player has met are never chosen.
                Db.Execute("""
                    UPDATE Songwriters SET isDeleted = 1 WHERE SongwriterID IN
                        (SELECT SongwriterID FROM Songwriters WHERE COALESCE(hasMet, 0) = 0 AND COALESCE(isDeleted, 0) = 0 ORDER BY CreatedDate, SongwriterID LIMIT ?)
                    """, strangers - MostStrangers);
                Note($"Capped secret songwriters: deleted {strangers - MostStrangers} oldest (had {strangers}, now {Strangers()})");
            }
            // Refills in small steps: with 7 strangers 3 are added, with 2 only 5, and the rest
            // come with later loads.
            if (strangers < FewestStrangers)
                AddStrangers(Math.Min(FewestStrangers - strangers, MostNewStrangers));
        }, "[MarketplaceManager] Error ensuring minimum songwriters");

        static int Strangers() => Db.ExecuteScalar<int>("SELECT COUNT(*) FROM Songwriters WHERE COALESCE(hasMet, 0) = 0 AND COALESCE(isDeleted, 0) = 0");

        static void AddStrangers(int count)
        {
            for (; count > 0; count--)
                SongwriterGenerator.GenerateStranger(Draw(1, 10), Rand.Int(0, 2) == 0 ? "Female" : "Male", "Marketplace");
        }
    }
}

/// <summary>One trader as this run of the game knows them. Ids are unique within a kind only.</summary>
public sealed class NPCBehaviorProfile
{
    /// <summary>
    /// Decides which table NPCID points to: Songwriters for known and secret writers, artists for
    /// "ArtistSongwriter", bands for the two kinds of act. Other code also searches this text for
    /// "Songwriter" and "Artist", so a new kind needs care.
    /// </summary>
    public string NPCType { get; set; } = "";
    public int NPCID { get; set; }
    public string Name { get; set; } = "";
    public string Genre { get; set; } = "";
    public int SkillLevel { get; set; }
    public float Creativity { get; set; }

    /// <summary>From 0 to 1: how often they list and buy. Below a tenth they never do.</summary>
    public float MarketActivity { get; set; }
    public List<string> PreferredGenres { get; set; } = [];

    /// <summary>From 0 to 1: how far above a fair price they go, and how soon they put a bought song out.</summary>
    public float RiskTolerance { get; set; }

    /// <summary>
    /// "ArtistSongwriter" isn't an act, although the word is in its name: the comparison is with
    /// the whole text.
    /// </summary>
    public bool IsAct => NPCType is "Band" or "Artist";
    public bool IsActive => MarketActivity >= 0.1f;
    /// <summary>
    /// Never reaches zero, as both factors have a fixed part: an activity of 0.5 and a skill of 10
    /// give 0.75 × 0.85, about 0.64, and an idle beginner still gets 0.19.
    /// </summary>
    public float Weight => (Math.Clamp(MarketActivity, 0, 1) + 0.25f) * (Math.Clamp(SkillLevel, 1, 100) / 100f + 0.75f);
}
