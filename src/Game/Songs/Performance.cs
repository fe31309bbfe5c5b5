namespace KEL;

/// <summary>How the band plays in one session. Its luck is drawn once, so that a mix compares with going without one.</summary>
/// <param name="studio">What the studio is worth, 0 to 100.</param>
/// <param name="bandShare">How much of it is the band's; the rest is the studio's. Without it, fame decides.</param>
public sealed class Performance(float studio, float? bandShare = null)
{
    private const float Spread = 25, MixSpread = 5, Talent = 0.55f, Ideas = 0.3f, Health = 0.15f, WorthTelling = 2.5f;

    /// <summary>With less creativity a recording is better put off.</summary>
    internal const int FewIdeas = 15;

    private readonly float bandShare = bandShare ?? UsualBandShare;
    private readonly float band = Band;

    /// <summary>What isn't quite right at the desk sounds another way at home.</summary>
    private readonly float drift = Rand.Real(-MixSpread, MixSpread);

    /// <summary>How the day went, from 0 to 1.</summary>
    public float Luck { get; } = Rand.Real(0, 1);

    /// <summary>How much of a recording is the band's. It is less once people at home know the player.</summary>
    private static float UsualBandShare => Attributes.LocalPop <= 20 ? 0.75f : 0.5f;

    private static float Band => Attributes.BandChemistry() * (Attributes.talent * Talent + Attributes.UsableCreativity * Ideas + Attributes.health * Health);

    /// <summary>What the session's mix came to, 0 to 100. It counts in place of the studio.</summary>
    public float? Mix { get; set; }

    /// <summary>For a song of this genre; in a strange one the band is as good as it fits.</summary>
    public float In(string genre) => On(Luck, genre);

    /// <summary>What the best of days would have made of it.</summary>
    public float AtBestIn(string genre) => On(1, genre);

    private float On(float luck, string genre)
    {
        var room = Mix is { } mix ? Math.Clamp(mix + drift * (1 - mix / 100), 0, 100) : studio;
        return On(luck, genre == Attributes.genre ? band : Attributes.getGenreUse(genre), room, bandShare);
    }

    /// <summary>A bad day takes from everybody, but never more than half.</summary>
    private static float On(float luck, float band, float room, float bandShare)
    {
        var best = band * bandShare + room * (1 - bandShare);
        return Math.Min(best - Math.Min(best / 2, Spread) * (1 - luck) + 1, 100);
    }

    /// <summary>What a mix is worth. A good room and a good producer make more of the same levels; a perfect mix is never less than the room.</summary>
    /// <param name="levels">How well the faders stand, 0 to 100.</param>
    public static float ValueOf(float levels, float room, int producerSkill) =>
        Math.Clamp(Math.Max((room / 500 + 0.8f) * (producerSkill / 500f + 0.8f) * levels, room * levels / 100), 0, 100);

    /// <summary>What a studio and a producer are worth together, 0 to 100.</summary>
    public static float RoomOf(int studio, int producerSkill) => (studio + producerSkill) * 0.5f;

    /// <summary>What most songs of these genres are recorded at, without a mix and with a perfect one, and how far the best and the worst of days are from that.</summary>
    public static (float Plain, float Mixed, float Luck) Usual(IReadOnlyCollection<string> genres, int studio, int producerSkill, float? bandShare = null)
    {
        var room = RoomOf(studio, producerSkill);
        var mix = ValueOf(100, room, producerSkill);
        return (In(room), In(mix), In(mix, luck: 1) - In(mix));

        float In(float room, float luck = 0.5f) => genres.Average(genre => On(luck, Of(genre), room, bandShare ?? UsualBandShare));
    }

    /// <summary>How well the band plays a genre as it is today.</summary>
    private static float Of(string genre) => genre == Attributes.genre ? Band : Attributes.getGenreUse(genre);

    /// <summary>How badly the player plays a strange genre; empty for whoever plays it as well as their own.</summary>
    public static string Compare(string genre) => !IsWorseIn(genre) ? ""
        : $"You play {genre} at {SkillIn(genre)} out of 100, {Attributes.genre} at {SkillIn(Attributes.genre)}.";

    internal static bool IsWorseIn(string genre) => SkillIn(genre) < SkillIn(Attributes.genre);

    /// <summary>How well the player plays a genre today, out of 100.</summary>
    internal static int SkillIn(string genre) => (int)MathF.Round(Math.Min(Of(genre), 100));

    /// <summary>How much of a recording is the band's.</summary>
    public static string WhatCounts =>
        $"{(UsualBandShare > 0.5f ? "Three quarters" : "Half")} of a recording's quality is how well you play, the rest is the studio and the mix.";

    /// <summary>What the recordings of a session score, and what would make the next ones better.</summary>
    public static string Explain(SessionOrder session)
    {
        if (session.Played.Count == 0)
            return "";
        var songs = RecordingSession.SongsOf([.. session.Played.Keys]);
        var genres = songs.GroupBy(song => song.Genre).Select(group => (Genre: group.Key, Played: session.Played[group.First().SongID]))
            .OrderByDescending(genre => genre.Played).ToList();
        var day = session.Luck switch { > 0.7f => "A lucky day: the recording", < 0.3f => "An unlucky day: the recording", _ => "The recording" };
        var made = session.AtBest is not { } best || genres.Count == 0 ? ""
            : genres is [var only] ? $"{day} scores {only.Played:0}. With perfect luck it would have scored {Math.Max(best, only.Played):0}. "
            : $"{day}s score {string.Join(", ", genres.Select(genre => $"{genre.Played:0} in {genre.Genre}"))}. ";
        return $"{made}{Toll(songs.Select(song => song.Genre))}{WhatCounts} {(songs.Exists(song => song.Genre == Attributes.genre) ? Weakest() : "")}";
    }

    /// <summary>What being tired or short of ideas takes from a recording; empty where it is little. In a strange genre only skill counts.</summary>
    public static string Toll(IEnumerable<string?> genres)
    {
        if (!genres.Contains(Attributes.genre))
            return "";
        var whole = Attributes.BandChemistry() * UsualBandShare;
        var (tired, dry) = (whole * Health * (100 - Attributes.health), whole * Ideas * (100 - Math.Min(Attributes.creativity, 100)));
        (float Points, string Text)[] tolls =
        [
            (tired, $"health at {Attributes.health:0} out of 100"),
            (dry, $"creativity at {Attributes.creativity:0} out of 100")
        ];
        var told = string.Join(", ", tolls.Where(toll => toll.Points >= WorthTelling).OrderByDescending(toll => toll.Points)
            .Select((toll, at) => $"{toll.Text} costs {(at == 0 ? "the recording " : "")}{toll.Points:0} points"));
        return told == "" ? "" : $"{char.ToUpperInvariant(told[0])}{told[1..]}. ";
    }

    /// <summary>What would make the next recording better.</summary>
    private static string Weakest()
    {
        var (talent, ideas, health) = (Talent * (100 - Attributes.talent), Ideas * (100 - Attributes.creativity), Health * (100 - Attributes.health));
        if (ideas > Math.Max(talent, health))
            return $"More creativity would help most: yours is {Attributes.creativity:0}.";
        if (health > talent)
            return $"Better health would help most: yours is {Attributes.health:0}.";
        // XP hardly helps a recording, but it helps the next songs.
        if (SongAdvice.Goal() is { } goal)
            return $"For better songs, raise {goal}, under Profile, Band.";
        var skills = Attributes.PlayingSkills().Take(2).Select(skill => $"{skill.Name} ({skill.Value}{(skill.IsAverage ? " on average" : "")})").ToList();
        return skills.Count == 0 ? "" : $"To play better, put XP into {string.Join(" and ", skills)}, under Profile, Band.{Shared()}";
    }

    /// <summary>Names the members who do the player's job, as their skills count by the average.</summary>
    private static string Shared() => Attributes.DoingTheSame() is { Count: > 0 } others
        ? $" You do the same job as {string.Join(", ", others)}, so what counts is your average." : "";
}
