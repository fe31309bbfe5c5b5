namespace KEL;

/// <summary>How the band plays in one session. Its luck is drawn once, so that a mix compares with going without one.</summary>
/// <param name="studio">What the studio is worth, 0 to 100.</param>
/// <param name="bandShare">How much of it is the band's; the rest is the studio's. Without it, fame decides.</param>
public sealed class Performance(float studio, float? bandShare = null)
{
    private const float Spread = 25, MixSpread = 5, Talent = 0.55f, Ideas = 0.3f, Health = 0.15f;

    /// <summary>Fewer points of a song's quality aren't worth a word.</summary>
    internal const float WorthTelling = 2.5f;

    /// <summary>With less creativity a recording is better put off.</summary>
    internal const int FewIdeas = 15;

    private readonly float bandShare = bandShare ?? UsualBandShare;
    private readonly float band = Band;

    /// <summary>What isn't quite right at the desk sounds another way at home.</summary>
    private readonly float drift = Rand.Real(-MixSpread, MixSpread);

    /// <summary>How the day went, from 0 to 1.</summary>
    private readonly float luck = Rand.Real(0, 1);

    /// <summary>How much of a recording is the band's. It is less once people at home know the player.</summary>
    private static float UsualBandShare => Attributes.LocalPop <= 20 ? 0.75f : 0.5f;

    private static float Band => Attributes.BandChemistry() * (Attributes.talent * Talent + Attributes.UsableCreativity * Ideas + Attributes.health * Health);

    /// <summary>What the session's mix came to, 0 to 100. It counts in place of the studio.</summary>
    public float? Mix { get; set; }

    /// <summary>For a song of this genre; in a strange one the band is as good as it fits.</summary>
    public float In(string genre) => In(genre, luck);

    /// <summary>The same on a day that is neither good nor bad.</summary>
    internal float WithoutLuckIn(string genre) => In(genre, luck: 0.5f);

    private float In(string genre, float luck)
    {
        var room = Mix is { } mix ? Math.Clamp(mix + drift * (1 - mix / 100), 0, 100) : studio;
        return Record(genre == Attributes.genre ? band : Attributes.getGenreUse(genre), room, bandShare, luck);
    }

    /// <summary>What a recording comes to. A bad day takes from everybody, but never more than half.</summary>
    private static float Record(float band, float room, float bandShare, float luck)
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

    /// <summary>What most songs of these genres are recorded at, without a mix and with a perfect one.</summary>
    /// <param name="luck">How the day goes, from 0 to 1.</param>
    public static (float Plain, float Mixed) Usual(IReadOnlyCollection<string> genres, int studio, int producerSkill, float? bandShare = null, float luck = 0.5f)
    {
        var room = RoomOf(studio, producerSkill);
        return (In(room), In(ValueOf(100, room, producerSkill)));

        float In(float room) => genres.Average(genre => Record(BandIn(genre), room, bandShare ?? UsualBandShare, luck));
    }

    /// <summary>How well the band plays a genre as it is today.</summary>
    private static float BandIn(string genre) => genre == Attributes.genre ? Band : Attributes.getGenreUse(genre);

    /// <summary>How badly the player plays a strange genre; empty for whoever plays it as well as their own.</summary>
    public static string Compare(string genre) => !IsWorseIn(genre) ? ""
        : $"You play {genre} at {SkillIn(genre)} out of 100, {Attributes.genre} at {SkillIn(Attributes.genre)}.";

    internal static bool IsWorseIn(string genre) => SkillIn(genre) < SkillIn(Attributes.genre);

    /// <summary>How well the player plays a genre today, out of 100.</summary>
    internal static int SkillIn(string genre) => (int)MathF.Round(Math.Min(BandIn(genre), 100));

    /// <summary>Why the same studio brings another quality each time, and the same writer another song.</summary>
    internal static string TellLuck(float points) => points switch
    {
        >= WorthTelling => $"Good luck added {points:0} points.",
        <= -WorthTelling => $"Bad luck took {-points:0} points.",
        _ => ""
    };

    /// <summary>What low creativity or health has taken from each song of a session, whichever took more; empty where it was little.</summary>
    /// <param name="genres">Of the songs without guests, who make up for some of it.</param>
    /// <param name="room">What the studio and the producer are worth together.</param>
    public static string Toll(IEnumerable<string?> genres, float room) => Loss(genres, room) is var (cause, points, _) ? $"{cause} cost {points:0} points." : "";

    /// <summary>What it would take from a session that can still wait, and whether waiting helps.</summary>
    /// <param name="how">How it would be lost, such as "if you record now".</param>
    public static string TollAhead(IEnumerable<string?> genres, float room, string how) =>
        Loss(genres, room) is var (cause, points, back)
            ? $"{cause} costs {points:0} points {how}. Resting a week first {(back < 1 ? "hardly helps" : $"saves {back:0}")}." : "";

    /// <summary>None where it is little, or all is in a strange genre, in which only skill counts.</summary>
    private static (string Cause, float Points, float Back)? Loss(IEnumerable<string?> genres, float room)
    {
        if (!genres.Contains(Attributes.genre))
            return null;
        var (health, ideas) = (100 - Attributes.health, 100 - Math.Min(Attributes.creativity, 100));
        var (tired, dry) = (Lost(Health * health), Lost(Ideas * ideas));
        if (Math.Max(tired, dry) < WorthTelling)
            return null;
        var rest = Catalogue.QueryFirstRecord<menulevels>("SELECT * FROM menulevels WHERE Desc = 'Relax for Awhile'")!;
        var back = Lost(Health * Math.Min(rest.Health, health) + Ideas * Math.Min(rest.Creativity, ideas));
        return dry < tired ? ($"Health at {Attributes.health:0}", tired, back) : ($"Creativity at {Attributes.creativity:0}", dry, back);

        // Half of a song's quality is its recording.
        float Lost(float missing) => (Usual(Band + Attributes.BandChemistry() * missing) - Usual(Band)) / 2;
        float Usual(float band) => Record(band, room, UsualBandShare, luck: 0.5f);
    }
}
