/*
 * Makes up acts for the scouts, complete with members but not yet stored. GenerateRandomScouts
 * collects the taken names and the usable genres once for the batch, then has GenerateSingleScout
 * draw each act's region, genre, type, tier and members. The region shifts talent and price, while
 * the label's size sets the tiers that can be drawn and the range of the members' skills. Chance
 * comes from Rand, whose whole-number draws leave out the upper bound.
 */
namespace KEL;

/// <summary>Makes up the acts that scouts find.</summary>
public static partial class ScoutingPoolManager
{
    /// <summary>
    /// The names are stored as text in the act's BandType, so renaming one changes what is saved
    /// for new acts.
    /// </summary>
    public enum BandType { Solo, Duo, Band, Group }

    /// <summary>A found act before it is stored.</summary>
    public sealed class ScoutedBand : ScoutedBands
    {
        public List<ScoutedArtists> Members { get; init; } = [];
    }

    /// <summary>
    /// Talent affects the draw of the tier, the act's potential and its members' talent range. The
    /// other multiplier affects the price alone.
    /// </summary>
    private sealed record RegionalTalentModifiers(float TalentMultiplier, float SigningCostMultiplier);

    /// <summary>
    /// The keys must be spelled as the allowed regions are, case included; ModifiersOf treats a
    /// region not listed here as "Local".
    /// </summary>
    private static readonly Dictionary<string, RegionalTalentModifiers> _regionModifiers = new()
    {
        ["Local"] = new(0.8f, 0.7f),
        ["USA"] = new(1.2f, 1.5f),
        ["UK"] = new(1.1f, 1.3f),
        ["Europe"] = new(1, 1.2f),
        ["Canada"] = new(0.9f, 1),
        ["Latin America"] = new(0.95f, 0.8f),
        ["Africa"] = new(0.85f, 0.6f),
        ["Japan"] = new(1, 1.4f),
        ["South Korea"] = new(1.1f, 1.3f),
        ["Oceania"] = new(0.9f, 0.9f)
    };

    // What a name is looked up by, as an act or as a person: nobody new may be taken for somebody known.
    private const string ActNames = """
        SELECT name FROM bands UNION SELECT BandName FROM ScoutedBands UNION SELECT BandName FROM PlannedNpcArtists UNION SELECT artist FROM points
        """;
    /// <summary>
    /// First and last name are joined with one space, just as GenerateSingleScout names a solo act,
    /// so that the two can be compared.
    /// </summary>
    private const string PeopleNames =
        "SELECT name FROM artists UNION SELECT name FROM bandmembers UNION SELECT FirstName || ' ' || LastName FROM ScoutedArtists";

    private static readonly string[] usualRoles = ["Singer", "Guitarist", "Bassist", "Drummer", "Keyboardist"];

    private static List<ScoutedBand> GenerateRandomScouts(List<string> allowedRegions, LabelSize labelSize, int count, IReadOnlyCollection<string>? labelGenres)
    {
        // Case is ignored, so a name that differs from a known one only in its capitals counts as
        // taken. The one set serves the whole batch.
        var names = new HashSet<string>(Db.Query<string>(ActNames).Concat(Db.Query<string>(PeopleNames)), StringComparer.OrdinalIgnoreCase)
        {
            // The words for rock bands can make a real one.
            GameManager.bandName, "Rolling Stones", "The Rolling Stones"
        };
        var genres = GetFilteredGenres(labelGenres);
        return [.. Enumerable.Range(0, count).Select(_ => GenerateSingleScout(allowedRegions, labelSize, names, genres))];
    }

    /// <summary>The label's genres, or all of them; without a row of its own a genre asks for nothing special.</summary>
    private static List<Genres> GetFilteredGenres(IReadOnlyCollection<string>? labelGenres)
    {
        var all = Catalogue.Query<Genres>("SELECT * FROM genres ORDER BY genre");
        if (labelGenres is not { Count: > 0 })
            return all;
        // As soon as one of the label's genres has a row, those without one are left out. Only
        // when none has a row are bare genres made from the names.
        List<Genres> known = [.. all.Where(row => labelGenres.Contains(row.genre, StringComparer.OrdinalIgnoreCase))];
        return known.Count > 0 ? known : [.. labelGenres.Select(name => new Genres { genre = name })];
    }

    private static ScoutedBand GenerateSingleScout(List<string> allowedRegions, LabelSize labelSize, HashSet<string> names, List<Genres> genres)
    {
        // The list must hold at least one region, since Any can't pick from an empty one.
        var region = Any(allowedRegions);
        var modifiers = ModifiersOf(region);
        var genre = Any(genres);
        var type = DetermineBandType();
        var count = DetermineMemberCount(type);
        var tier = ScoutingTier.Draw(labelSize, modifiers.TalentMultiplier);
        // The members come before the name, because a solo act is called after its only member.
        var members = GenerateScoutedMembers(count, labelSize, genre, modifiers, names);
        var name = type == BandType.Solo
            ? $"{members[0].FirstName} {members[0].LastName}"
            : BandNameGenerator.Generate(MapGenreToBandGenre(genre.genre), existing: names);
        // Both ranges include their upper end, hence the + 1. Potential is drawn in tenths: 70 in
        // the UK gives 7 * 1.1 = 7.7, and nothing goes above 10. The price is one draw times the
        // number of members: four at 1000 each in Japan cost 4 * 1000 * 1.4 = 5600.
        return new ScoutedBand
        {
            BandName = name,
            BandType = type.ToString(),
            Genre = genre.genre,
            Region = region,
            TierLetter = tier.Letter,
            TierColor = tier.Colour,
            TierTextColor = tier.TextColour,
            PotentialRating = Math.Min(10, Rand.Int(tier.Potential.From, tier.Potential.To + 1) / 10f * modifiers.TalentMultiplier),
            SigningCost = (decimal)(count * Rand.Int(tier.CostOfMember.From, tier.CostOfMember.To + 1) * modifiers.SigningCostMultiplier),
            AvatarUrl = $"avatar_{Rand.Int(1, 100)}",
            DateScouted = TurnManager.GetCurrentGameDate(),
            WeekScouted = GameManager.weekTotal,
            RequiredLabelSize = tier.Needs.ToString(),
            MemberCount = count,
            Members = members
        };
    }

    private static RegionalTalentModifiers ModifiersOf(string region) => _regionModifiers.GetValueOrDefault(region) ?? _regionModifiers["Local"];

    /// <summary>
    /// The limits add up, so the chances are 40% solo, 20% duo, 30% band and 10% group.
    /// </summary>
    private static BandType DetermineBandType() =>
        Rand.Real(0, 1) switch { < 0.4f => BandType.Solo, < 0.6f => BandType.Duo, < 0.9f => BandType.Band, _ => BandType.Group };

    /// <summary>
    /// A band has 3 to 5 members and a group 4 to 7.
    /// </summary>
    private static int DetermineMemberCount(BandType type) => type switch
    {
        BandType.Solo => 1,
        BandType.Duo => 2,
        BandType.Band => Rand.Int(3, 6),
        _ => Rand.Int(4, 8)
    };

    /// <summary>The genre whose words make up a name for a band that plays this one.</summary>
    private static BandGenre MapGenreToBandGenre(string genre) => genre.ToLowerInvariant() switch
    {
        "electronic" or "edm" or "house" or "techno" => BandGenre.Electronica,
        "hip hop" or "hip-hop" => BandGenre.Rap,
        "reggaeton" => BandGenre.LatinRap,
        "brazilian funk" => BandGenre.LatinPop,
        var other => Enum.TryParse<BandGenre>(string.Concat(other.Replace('&', 'n').Where(char.IsLetter)), ignoreCase: true, out var known)
            ? known : BandGenre.Generic
    };

    /// <summary>
    /// Draws the members one after another, with skill ranges that depend on the label's size and
    /// on what the genre asks for. The same set of names is passed on for each member, to keep new
    /// people apart from known ones.
    /// </summary>
    private static List<ScoutedArtists> GenerateScoutedMembers(int memberCount,
        LabelSize labelSize, Genres genre, RegionalTalentModifiers modifiers, HashSet<string> names)
    {
        // A regional label falls under the last case, 30 to 65.
        var (min, max) = labelSize switch
        {
            LabelSize.National => (40, 75),
            LabelSize.International => (50, 85),
            LabelSize.Global => (60, 95),
            _ => (30, 65)
        };
        var roles = GetRolesForGenre(genre);
        var members = new List<ScoutedArtists>();
        for (var i = 0; i < memberCount; i++)
        {
            var gender = Rand.Int(0, 2) == 0 ? "Male" : "Female";
            var (first, last) = MemberNames.Draw(gender, names);
            // Roles are dealt out in turn and start again when they run out: with five roles, the
            // sixth member gets the first one. Talent is scaled by region and cut to a whole
            // number, so 30 to 65 becomes 24 to 52 in "Local", while creativity stays at 30 to 65.
            var member = new ScoutedArtists
            {
                FirstName = first,
                LastName = last,
                Gender = gender,
                Age = Rand.Int(18, 45),
                Role = roles[i % roles.Count],
                TalentMin = (int)(min * modifiers.TalentMultiplier),
                TalentMax = (int)(max * modifiers.TalentMultiplier),
                CreativityMin = min,
                CreativityMax = max,
                HealthMin = 80,
                HealthMax = 100,
                HappinessMin = 70,
                HappinessMax = 100
            };
            // Gets the range as the label's size sets it, without the region's multiplier.
            SetSkillRanges(member, genre, min, max);
            members.Add(member);
        }
        return members;
    }

    /// <summary>
    /// Keeps the order of the genre's jobs, so the first member gets the first job named. Null and
    /// empty jobs are skipped, and a genre without any gets the usual five roles.
    /// </summary>
    private static List<string> GetRolesForGenre(Genres genre)
    {
        List<string> roles = [.. new[] { genre.Job_1, genre.Job_2, genre.Job_3, genre.Job_4, genre.Job_5 }.OfType<string>().Where(job => job != "")];
        return roles.Count > 0 ? roles : [.. usualRoles];
    }

    /// <summary>
    /// Turns the genre's needs into ranges. With a need of 80 and a range of 40 to 75, singing is
    /// 80 * 40 / 100 = 32 to 60 for most roles, and 42 to 75 for a singer, who gets 10 and 15 more.
    /// The extra is added even to a need of 0, so a rapper has 15 to 20 in a genre without rap. No
    /// role gets extra screaming.
    /// </summary>
    private static void SetSkillRanges(ScoutedArtists member, Genres genre, int min, int max)
    {
        // Lower case here lets job names from the genre table match however they are capitalised.
        var role = member.Role.ToLowerInvariant();
        (member.SingingMin, member.SingingMax) = Range(genre.singing, role is "vocalist" or "singer", (10, 15));
        (member.RappingMin, member.RappingMax) = Range(genre.rapping, role == "rapper", (15, 20));
        (member.ScreamingMin, member.ScreamingMax) = Range(genre.screaming, false, default);
        (member.DancingMin, member.DancingMax) = Range(genre.dancing, role is "dancer" or "choreographer", (15, 20));
        (member.SongwritingMin, member.SongwritingMax) = Range(genre.songwriting, role == "songwriter", (10, 15));
        (member.ProducingMin, member.ProducingMax) = Range(genre.producing, role == "producer", (10, 15));

        // What the genre asks for, and more of it from the one whose part it is.
        (int, int) Range(int needed, bool isOwnPart, (int Min, int Max) more) => isOwnPart
            ? (Math.Min(100, needed * min / 100 + more.Min), Math.Min(100, needed * max / 100 + more.Max))
            : (needed * min / 100, Math.Min(100, needed * max / 100));
    }

    /// <summary>
    /// The draw leaves out Count itself, so the index stays within the list. An empty list throws.
    /// </summary>
    private static T Any<T>(List<T> list) => list[Rand.Int(0, list.Count)];
}
