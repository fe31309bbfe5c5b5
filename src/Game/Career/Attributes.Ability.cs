namespace KEL;

/// <summary>What the band can do: in its own genre, in any genre, and in front of a camera.</summary>
public static partial class Attributes
{
    public static void getAbility()
    {
        if (Genres.Find(genre) is not { } row)
            return;
        var members = CountMembers();
        for (var i = 0; i < members.Count; i++)
            Db.Execute("UPDATE bandmembers SET bandpos = ? WHERE name = ?", i + 1, members[i].name);
        talent = Score(members, row);
    }

    /// <summary>What the band's talent would be if somebody left.</summary>
    internal static float TalentWithout(string name) =>
        Genres.Find(genre) is { } row ? Score(CountMembers().FindAll(member => member.name != name), row) : talent;

    /// <summary>Raises a skill of the player.</summary>
    /// <param name="tField">A skill column of the band's members.</param>
    public static void UpdatePlayerSkills(string tField, int value)
    {
        if (!Skills.Contains(tField))
            throw new ArgumentException($"'{tField}' is no skill", nameof(tField));
        Db.Execute(value >= 1
            ? $"UPDATE bandmembers SET {tField} = Min({tField} + ?, 100) WHERE player = true"
            : $"UPDATE bandmembers SET {tField} = Max({tField} + ?, 0) WHERE player = true", value);
        getAbility();
        GameManager.SaveGame();
    }

    /// <summary>The band's fit for a genre.</summary>
    public static float getGenreUse(string genre)
    {
        if (Genres.Find(genre) is not { } row)
        {
            Log.Warn($"[Attributes.getGenreUse] Genre '{genre}' not found in database. Using player's current genre '{Attributes.genre}' as fallback.");
            return Attributes.genre == "" || Attributes.genre == genre ? 0 : getGenreUse(Attributes.genre);
        }
        return Score(CountMembers(), row, member => member.lyrics * row.lyrics + member.melody * row.melody + Energy(member) * row.energy);
    }

    /// <summary>The band's fit for a video theme, from 0 to 100.</summary>
    public static float getMVThemeUse(string theme) =>
        Catalogue.QueryFirstRecord<mvthemes>("SELECT * from mvthemes Where theme = ? Limit 1", theme) is { } row ? FitFor([row])[0] : 0;

    /// <summary>The band's fit for each of several video themes, from 0 to 100.</summary>
    internal static List<float> FitFor(List<mvthemes> themes)
    {
        var members = CountMembers();
        return themes.ConvertAll(theme =>
        {
            // A theme asks for skills like a genre.
            var row = new Genres
            {
                singing = theme.singing, rapping = theme.rapping, screaming = theme.screaming,
                popular = theme.popular, classical = theme.classical, dancing = theme.dancing,
                songwriting = theme.songwriting, producing = theme.producing, commercial = theme.commercial, urban = theme.urban, indie = theme.indie
            };
            var weights = SongSkill.All.Sum(skill => skill.Weight(row));
            return weights == 0 ? 0 : MathF.Round(Math.Clamp(Weigh(members, row) / weights, 0, 100));
        });
    }

    private static readonly HashSet<string> Skills =
    [
        "singing", "rapping", "screaming", "dancing", "songwriting", "producing", "live", "commercial", "urban", "indie",
        "classical", "popular", "lyrics", "melody", "skillChill", "skillLowkey", "skillBalanced", "skillHype", "skillRage"
    ];

    private static float Score(List<BandMembers> members, Genres row, Func<BandMembers, float>? writing = null) => MathF.Round(Weigh(members, row, writing) / 1000);

    /// <summary>What the members can do, by the weight that each skill has.</summary>
    /// <param name="writing">What a member adds as a writer, where that counts.</param>
    private static float Weigh(List<BandMembers> members, Genres row, Func<BandMembers, float>? writing = null)
    {
        if (members.Count == 0)
            return 0;
        var everybody = members.Average(member => member.dancing * row.dancing + member.songwriting * row.songwriting + member.producing * row.producing
            + member.commercial * row.commercial + member.urban * row.urban + member.indie * row.indie + (writing?.Invoke(member) ?? 0));
        // Members who do the same count by their average: a second singer adds no second voice.
        return everybody + members.SelectMany(member => ByRole(member, row)).GroupBy(part => part.Role, part => part.Points).Sum(parts => parts.Average());
    }

    private static IEnumerable<(string Role, float Points)> ByRole(BandMembers member, Genres row) => member.role switch
    {
        "Singer" => [(member.role, member.singing * row.singing)],
        "Rapper" => [(member.role, member.rapping * row.rapping)],
        "Screamer" => [(member.role, member.screaming * row.screaming)],
        _ => Jobs.Find(member.role) switch
        {
            { Popular: true, Classical: true } => [("Popular", member.popular * row.popular), ("Classical", member.classical * row.classical)],
            { Popular: true } => [("Popular", member.popular * row.popular)],
            { Classical: true } => [("Classical", member.classical * row.classical)],
            _ => []
        }
    };

    private static float Energy(BandMembers member) =>
        (member.skillChill + member.skillLowkey + member.skillBalanced + member.skillHype + member.skillRage) / 5f;

    /// <summary>The band as it is now, which may have lost or won somebody.</summary>
    private static List<BandMembers> CountMembers()
    {
        var members = Db.Query<BandMembers>("SELECT * FROM bandmembers");
        memberCount = members.Count;
        return members;
    }
}
