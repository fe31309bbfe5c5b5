/*
 * Turns a planned artist into rows of bands and artists. EnsureBandExists is the way in: it finds
 * the act by name or has AddBand write it, then EnsureArtistMembers adds people where the act has
 * none. The plan's two reputations drive nearly all the numbers, through Skill for abilities and
 * RegionPop for fame by region. Blank fields of the plan get defaults on the way, such as Pop for
 * the genre and Global for the market.
 */
namespace KEL;

/// <summary>A planned act becomes one of the world's: its row, its members and their looks.</summary>
public static partial class PlannedNpcLaunchProcessor
{
    /// <summary>
    /// Upper limit for the rows in artists, however many members the plan names.
    /// </summary>
    private const int MostMembers = 12;

    /// <summary>An act of that name that is there already is taken as it is. The player's own never is.</summary>
    /// <returns>The act's id, or 0.</returns>
    public static int EnsureBandExists(PlannedNpcArtist artist)
    {
        if (string.IsNullOrWhiteSpace(artist.BandName) || artist.BandName.Equals(GameManager.bandName, StringComparison.OrdinalIgnoreCase))
            return 0;
        var band = Db.ExecuteScalar<int>("SELECT BandId FROM bands WHERE name = ? COLLATE NOCASE LIMIT 1", artist.BandName);
        if (band == 0)
            band = AddBand(artist);
        // Runs for an act that was found as well as for a new one, so one without people gets them
        // too.
        EnsureArtistMembers(artist, band);
        return band;
    }

    /// <summary>Whether an act of this name is still to come.</summary>
    public static bool IsTaken(string name) =>
        Db.ExecuteScalar<bool>("SELECT EXISTS (SELECT 1 FROM PlannedNpcArtists WHERE BandName = ? COLLATE NOCASE)", name);

    private static int AddBand(PlannedNpcArtist artist)
    {
        var fame = Math.Clamp(artist.PublicReputation, 0, 100);
        var standing = Math.Clamp(artist.IndustryReputation, 0, 100);
        // Fans count up to 100 here, on purpose: nearly everybody who is planned has more.
        var popularity = (Math.Clamp(artist.StartingFanbase, 0, 100) + fame) / 2f;
        // The result stays within 35 to 92: fame 60 and standing 40 give 220 / 3, rounded to 73.
        var skill = Skill(fame, standing, 35, 92);
        var band = new RowValues();
        band.Add("originalname", artist.BandName);
        band.Add("name", artist.BandName);
        band.Add("genre", GenreOf(artist));
        band.Add("company", ResolvePlannedArtistLabelName(artist));
        band.Add("whereLocation", MarketOf(artist));
        band.Add("whenDate", artist.DebutYear);
        band.Add("members", Math.Max(artist.Members, 1));
        band.Add("gender", ResolvePlannedBandGender(artist) ?? "Unknown");
        foreach (var column in (string[])["talent", "creativity", "songwriting", "singing", "rapping", "live", "production"])
            band.Add(column, skill);
        band.Add("sexappeal", Math.Clamp(fame, 25, 95));
        // Skill is at least 35 here, so this can't fall below 27, nor dancing below 30.
        band.Add("screaming", skill - 8);
        band.Add("dancing", skill - 5);
        foreach (var column in (string[])["popular", "urban", "commercial"])
            band.Add(column, Math.Clamp(fame, 20, 95));
        band.Add("classical", 50);
        band.Add("indie", Math.Clamp(standing, 20, 95));
        // With 5000 fans and fame 60, popularity is (100 + 60) / 2 = 80; a home region then gets
        // 92 and the others 57.6.
        foreach (var region in Regions.Codes)
            band.Add(region + "Pop", RegionPop(artist.HomeMarket, Regions.Name(region), popularity));
        band.Add("performer", true);
        foreach (var column in (string[])["director", "songwriter", "producer"])
            band.Add(column, false);
        band.Add("vedizaUsername", "@" + artist.BandName.Replace(" ", "").Replace("&", "and").ToLowerInvariant());
        band.Add("vedizaDisplayName", artist.BandName);
        band.Add("prestige", standing);
        band.InsertInto(Db, "bands");
        return (int)Db.getLastInsertRowId();
    }

    /// <summary>
    /// The mean of both reputations and a fixed 120, which lifts weak acts: 0 and 0 still give 40,
    /// while 100 and 100 give 107 before the limits apply.
    /// </summary>
    private static int Skill(int fame, int standing, int least, int most) => Math.Clamp((int)MathF.Round((fame + standing + 120) / 3f), least, most);

    private static string GenreOf(PlannedNpcArtist artist) => string.IsNullOrWhiteSpace(artist.Genre) ? "Pop" : artist.Genre;
    private static string MarketOf(PlannedNpcArtist artist) => string.IsNullOrWhiteSpace(artist.HomeMarket) ? "Global" : artist.HomeMarket;

    /// <summary>An act is best known at home.</summary>
    private static float RegionPop(string? home, string region, float popularity) =>
        Math.Clamp(MatchesMarket(home ?? "", region) ? popularity + 12 : popularity * 0.72f, 0, 100);

    /// <summary>
    /// The plan's market is free text, so a region counts when its name occurs anywhere in it. "US"
    /// doesn't contain "USA", and "Local" names no region, so both have rules of their own.
    /// </summary>
    private static bool MatchesMarket(string home, string region) => home.Contains(region, StringComparison.OrdinalIgnoreCase)
        || region == "Latin America" && home.Contains("Local", StringComparison.OrdinalIgnoreCase)
        || region == "USA" && home.Contains("US", StringComparison.OrdinalIgnoreCase);

    private static string ResolvePlannedArtistLabelName(PlannedNpcArtist artist)
    {
        // The status stands in when no label is named. The comparison ignores case, so "Unsigned"
        // and an empty text both become Independent, while another label keeps its spelling.
        var label = (string.IsNullOrWhiteSpace(artist.LabelName) ? artist.LabelStatus : artist.LabelName)?.Trim() ?? "";
        return label.ToLowerInvariant() is "" or "independent" or "unsigned" or "self-released" or "self released" or "none" ? "Independent" : label;
    }

    /// <summary>None where the plan leaves it open.</summary>
    private static string? ResolvePlannedBandGender(PlannedNpcArtist artist)
    {
        // The hints are sought in three fields at once. The female words must be tried first,
        // because "female group" contains "male group" and would otherwise come out as Male.
        var words = $"{artist.PersonalityTags} {artist.GenreLane} {artist.CareerStage}".ToLowerInvariant();
        if (new[] { "girl group", "girl band", "all-female", "female group" }.Any(words.Contains))
            return "Female";
        return new[] { "boy band", "boy group", "all-male", "male group" }.Any(words.Contains) ? "Male" : null;
    }

    private static void EnsureArtistMembers(PlannedNpcArtist artist, int band)
    {
        // One person found by band name or id is enough to leave the line-up alone, so a repeated
        // call adds nobody.
        if (Db.ExecuteScalar<bool>("SELECT EXISTS (SELECT 1 FROM artists WHERE band = ? COLLATE NOCASE OR bandId = ?)", artist.BandName, band))
            return;
        // Zero or less gives one member, 30 gives twelve.
        var count = Math.Clamp(artist.Members, 1, MostMembers);
        for (var i = 0; i < count; i++)
            AddMember(artist, band, i, count);
    }

    private static void AddMember(PlannedNpcArtist artist, int band, int index, int count)
    {
        // Where the plan is open, each member gets a draw of their own, so an act can be mixed.
        var gender = ResolvePlannedBandGender(artist) ?? PersonNames.AnyGender();
        // A solo artist bears the act's name as first name and has no last name; Trim then removes
        // the space left over.
        var (first, last) = count == 1 ? (artist.BandName, "") : FreeName(artist, gender);
        var name = $"{first} {last}".Trim();
        var skill = Skill(artist.PublicReputation, artist.IndustryReputation, 25, 95);
        // Skill is at least 25, so a draw stays above zero, and the top is cut at 100. The upper
        // bound of Rand.Int is passed one higher, to let most itself come up.
        int Around(int least, int most) => Math.Min(skill + Rand.Int(least, most + 1), 100);
        var (calm, balanced, loud) = (Around(-12, 12), Around(-8, 13), Around(-12, 12));
        var member = new RowValues();
        member.Add("firstName", first);
        member.Add("lastName", last);
        member.Add("name", name);
        member.Add("location", MarketOf(artist));
        member.Add("band", artist.BandName);
        member.Add("role", ResolveMemberRole(GenreOf(artist).ToLowerInvariant(), index, count));
        member.Add("gender", gender);
        member.Add("genre", GenreOf(artist));
        member.Add("bandId", band);
        // The outer moods follow their neighbours: with calm at 70 and loud at 80, chill is 62 and
        // rage 75.
        member.Add("skillChill", Math.Max(calm - 8, 0));
        member.Add("skillLowkey", Math.Max(calm, 0));
        member.Add("skillBalanced", Math.Max(balanced, 0));
        member.Add("skillHype", Math.Max(loud, 0));
        member.Add("skillRage", Math.Max(loud - 5, 0));
        member.InsertInto(Db, "artists");
        Misc.genPlayerLabelArtistModels(name);
    }

    /// <summary>People are told apart by their names.</summary>
    private static (string First, string Last) FreeName(PlannedNpcArtist artist, string gender)
    {
        // A market that isn't a known region can't supply names, so a region is drawn, anew for
        // each member.
        var home = Regions.Code(artist.HomeMarket) is null ? PersonNames.AnyRegion() : artist.HomeMarket!;
        var name = PersonNames.From(home, gender);
        // At most eight new draws; the name held after the last one is used as it is, so the loop
        // can't run on forever.
        for (var draws = 0; draws < 8 && Db.ExecuteScalar<bool>("SELECT EXISTS (SELECT 1 FROM artists WHERE name = ? COLLATE NOCASE)", $"{name.First} {name.Last}"); draws++)
            name = PersonNames.From(home, gender);
        return name;
    }

    private static string ResolveMemberRole(string genre, int index, int count)
    {
        // Looks for parts of words, and expects the genre in lower case, as AddMember passes it.
        bool Plays(params string[] kinds) => kinds.Any(genre.Contains);
        // The order decides: the solo case must stand before index 0, or a lone artist would be
        // Lead Vocalist. Among genres the first match wins, so the second member of a "rap rock"
        // act is a Rapper, not a Guitarist.
        return index switch
        {
            _ when count == 1 => "Solo Artist",
            0 => "Lead Vocalist",
            _ when Plays("rap", "hip", "r&b") => index == 1 ? "Rapper" : "Vocalist",
            _ when Plays("electronic", "dance") => index == 1 ? "Producer" : "Performer",
            _ when Plays("rock", "punk", "metal") => index switch { 1 => "Guitarist", 2 => "Drummer", _ => "Band Member" },
            _ => index == 1 ? "Vocalist" : "Performer"
        };
    }
}
