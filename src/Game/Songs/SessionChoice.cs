namespace KEL;

/// <summary>A studio or producer that a session can be booked with.</summary>
/// <param name="Entry">How it is listed and remembered.</param>
/// <param name="Quality">0 to 100: what it adds to the recording.</param>
/// <param name="Cost">A studio's price is for each song, a producer's for the session.</param>
public sealed record SessionChoice(string Entry, string Name, string Detail, int Quality, int Cost)
{
    /// <summary>What a producer team takes for a recording.</summary>
    public const int TeamFee = 1000;

    private static readonly string[] lights = ["amber", "teal", "rose", "violet", "blue"];

    /// <summary>The producer; none for a studio.</summary>
    public Maker? Who { get; init; }

    /// <summary>Above 0 for producers the player has met.</summary>
    public int ProducerID => Who is { Kind: MakerKind.Producer } ? Who.Id : 0;

    public string? Gender { get; init; }
    public bool IsStudio { get; init; }

    /// <summary>The player's own studio.</summary>
    public bool IsOwn { get; init; }

    /// <summary>The player, who needs no other.</summary>
    public bool IsPlayer { get; private init; }

    /// <summary>The colour of a studio's lamps, which tells it from others of its size; none leaves the room as it is.</summary>
    public string Light { get; init; } = "";

    /// <summary>The backdrop that shows a studio.</summary>
    public string Place => Quality switch
    {
        <= 35 when !IsOwn => "studio-alley",
        <= 50 => "studio-2",
        <= 70 => "studio",
        <= 85 => "studio-premier",
        _ => "studio-world"
    } + (Light == "" ? "" : "+studio-" + Light);

    public string QualityText => (IsStudio ? "Quality " : "Skill ") + Quality;
    public string CostText => Cost == 0 ? "Free" : UIMaster.Dollars(Cost);

    /// <summary>The player's own studio first, then those for rent, the simplest first.</summary>
    public static List<SessionChoice> LoadStudios()
    {
        var studios = new List<SessionChoice>();
        Loop.Call(() =>
        {
            if (PersonalStudioManager.GetPlayerStudio() is { IsOwned: true } own)
                studios.Add(new(own.DisplayName + " • FREE", own.StudioName, "Your own", own.Quality, 0) { IsStudio = true, IsOwn = true });
        }, "[RecordingPopupViewModel] Could not load personal studio");
        try
        {
            var rented = Catalogue.Query<RecordingStudio>("SELECT studio, quality, cost, location FROM Recordingstudios ORDER BY quality ASC");
            if (rented.Count == 0)
                throw new InvalidOperationException("No recording studios found in database");
            studios.AddRange(rented.Select((studio, at) => Rented(studio) with { Light = lights[at % lights.Length] }));
        }
        catch (Exception e)
        {
            Log.Fault("[RecordingPopupViewModel] Failed to load recording studios", e);
            studios.AddRange([
                new("🏠 Basic Studios • $500", "Basic Studios", "", 10, 500) { IsStudio = true },
                new("🎙️ Local Studio • $1,000", "Local Studio", "", 40, 1000) { IsStudio = true },
                new("🎵 Professional Studio • $2,500", "Professional Studio", "", 60, 2500) { IsStudio = true },
            ]);
        }
        return studios;
    }

    /// <summary>The band, its producer teams, and the producers the player has met, the best first.</summary>
    /// <param name="teamFee">What a team takes for the session; null where teams aren't to be had.</param>
    public static List<SessionChoice> LoadProducers(int? teamFee = TeamFee)
    {
        var producers = new List<SessionChoice>();
        Loop.Call(() =>
        {
            producers.AddRange(Db.Query<BandMembers>("SELECT * FROM bandmembers WHERE TRIM(name) <> '' ORDER BY player DESC, name COLLATE Alphabet")
                .Select(member => Of(new(MakerKind.Member, member.name), member.player ? "You" : "Band member", member.producing, 0, member.gender) with
                {
                    IsPlayer = member.player
                }));
            if (teamFee is { } fee)
            {
                producers.AddRange(Db.Query<TeamQueryResult>(
                    "SELECT TeamID, TeamName FROM Teams WHERE TeamType = 'Producer' AND TRIM(TeamName) <> '' AND TeamID IN (SELECT TeamID FROM TeamMembers) ORDER BY TeamName COLLATE Alphabet")
                .Select(team => new Maker(MakerKind.Team, team.TeamName, team.TeamID))
                .Select(team => Of(team, "Team", XamlManager.GetProducerSkill(team.Text), fee)));
            }

            producers.AddRange(Db.Query<Producer>($"""
                SELECT * FROM Producers WHERE {ContactRow.IsKnown}
                ORDER BY Level DESC, ProducingSkill DESC, LastName COLLATE Alphabet, FirstName COLLATE Alphabet
                """).Select(Met));
        }, "[RecordingPopupViewModel] Failed to load producers");
        if (producers.Count == 0)
            producers.Add(Of(new(MakerKind.Member, "Self-Produced"), "", 50, 0) with { IsPlayer = true });
        return producers;
    }

    private static SessionChoice Rented(RecordingStudio studio)
    {
        var icon = studio.quality switch { <= 10 => "🏠", <= 30 => "🎙️", <= 50 => "🎵", <= 70 => "⭐", <= 85 => "💎", _ => "👑" };
        var flag = studio.location switch
        {
            "USA" => "🇺🇸",
            "UK" => "🇬🇧",
            "Europe" => "🇪🇺",
            "Japan" => "🇯🇵",
            "Canada" => "🇨🇦",
            "Oceania" => "🇦🇺",
            "South Korea" => "🇰🇷",
            "Latin America" => "🌎",
            "Africa" => "🌍",
            _ => "•",
        };
        return new($"{icon} {studio.studio} {flag} {UIMaster.Dollars(studio.cost)}", studio.studio ?? "", studio.location ?? "", studio.quality, studio.cost)
        {
            IsStudio = true
        };
    }

    private static SessionChoice Met(Producer producer) => Of(new(MakerKind.Producer, producer.FullName, producer.ProducerID),
        "Level " + producer.Level, producer.ProducingSkill, producer.isPartner ? 0 : producer.SessionFee, producer.Gender);

    private static SessionChoice Of(Maker who, string detail, int skill, int cost, string? gender = null) =>
        new(who.Text, who.Text, detail, skill, cost) { Who = who, Gender = gender };
}
