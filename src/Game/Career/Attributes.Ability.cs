namespace KEL;

/// <summary>What the band can do: in its own genre, in any genre, and in front of a camera.</summary>
public static partial class Attributes
{
    public static void getAbility()
    {
        if (GenreRow(genre) is not { } row)
            return;
        var members = BandRows();
        for (var i = 0; i < members.Count; i++)
            Db.Execute("UPDATE bandmembers SET bandpos = ? WHERE name = ?", i + 1, members[i].name);
        memberCount = members.Count;
        talent = Score(members, row, member => 0);
    }

    /// <summary>What the band's talent would be if somebody left.</summary>
    internal static float TalentWithout(string name) =>
        GenreRow(genre) is { } row ? Score(BandRows().FindAll(member => member.name != name), row, _ => 0) : talent;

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
        if (GenreRow(genre) is not { } row)
        {
            Log.Warn($"[Attributes.getGenreUse] Genre '{genre}' not found in database. Using player's current genre '{Attributes.genre}' as fallback.");
            return Attributes.genre == "" || Attributes.genre == genre ? 0 : getGenreUse(Attributes.genre);
        }
        var members = BandRows();
        memberCount = members.Count;
        return Score(members, row, member => member.lyrics * row.lyrics + member.melody * row.melody + Energy(member) * row.energy);
    }

    /// <summary>The band's fit for a video theme, from 0 to 100.</summary>
    public static float getMVThemeUse(string theme) =>
        Catalogue.QueryFirstRecord<mvthemes>("SELECT * from mvthemes Where theme = ? Limit 1", theme) is { } row ? FitFor([row])[0] : 0;

    /// <summary>The band's fit for each of several video themes, from 0 to 100.</summary>
    internal static List<float> FitFor(List<mvthemes> themes)
    {
        var members = BandRows();
        memberCount = members.Count;
        return themes.ConvertAll(theme =>
        {
            var row = new Genres
            {
                singing = theme.singing, rapping = theme.rapping, screaming = theme.screaming,
                popular = theme.popular, classical = theme.classical, dancing = theme.dancing,
                songwriting = theme.songwriting, producing = theme.producing, commercial = theme.commercial, urban = theme.urban, indie = theme.indie
            };
            var weights = row.singing + row.rapping + row.screaming + row.popular + row.classical
                + row.dancing + row.songwriting + row.producing + row.commercial + row.urban + row.indie;
            return weights == 0 ? 0 : MathF.Round(Math.Clamp(Weigh(members, row, _ => 0) / weights, 0, 100));
        });
    }

    private static readonly HashSet<string> Skills =
    [
        "singing", "rapping", "screaming", "dancing", "songwriting", "producing", "live", "commercial", "urban", "indie",
        "classical", "popular", "lyrics", "melody", "skillChill", "skillLowkey", "skillBalanced", "skillHype", "skillRage"
    ];

    private static float Score(List<BandMembers> members, Genres row, Func<BandMembers, float> writing) => MathF.Round(Weigh(members, row, writing) / 1000);

    /// <summary>What the members can do, by the weight that each skill has.</summary>
    private static float Weigh(List<BandMembers> members, Genres row, Func<BandMembers, float> writing)
    {
        if (members.Count == 0)
            return 0;
        var groups = new RoleAverages();
        float general = 0;
        foreach (var member in members)
        {
            if (member.role == "Singer")
            {
                groups.Add(member.role, member.singing * row.singing);
            }
            else if (member.role == "Rapper")
            {
                groups.Add(member.role, member.rapping * row.rapping);
            }
            else if (member.role == "Screamer")
            {
                groups.Add(member.role, member.screaming * row.screaming);
            }
            else if (JobOf(member) is { } job)
            {
                if (job.Popular)
                    groups.Add("Popular", member.popular * row.popular);
                if (job.Classical)
                    groups.Add("Classical", member.classical * row.classical);
            }
            general += member.dancing * row.dancing + member.songwriting * row.songwriting + member.producing * row.producing
                + member.commercial * row.commercial + member.urban * row.urban + member.indie * row.indie + writing(member);
        }
        return general / members.Count + groups.Sum;
    }

    private static float Energy(BandMembers member) =>
        (member.skillChill + member.skillLowkey + member.skillBalanced + member.skillHype + member.skillRage) / 5f;

    private static List<BandMembers> BandRows() => Db.Query<BandMembers>("SELECT * FROM bandmembers");

    private static Genres? GenreRow(string name) =>
        Catalogue.QueryFirstRecord<Genres>("SELECT * from genres Where Genre = ? Limit 1", name);

    private static Jobs? JobOf(BandMembers member) =>
        Catalogue.QueryFirstRecord<Jobs>("SELECT * FROM jobs Where Job = ? Limit 1", member.role);

    /// <summary>Members who do the same count by their average, so that a second singer adds no second voice.</summary>
    private sealed class RoleAverages
    {
        private readonly Dictionary<string, (int Count, float Sum)> groups = [];

        public float Sum => groups.Values.Sum(group => group.Sum / group.Count);

        public void Add(string role, float value)
        {
            var (count, sum) = groups.GetValueOrDefault(role);
            groups[role] = (count + 1, sum + value);
        }
    }
}
