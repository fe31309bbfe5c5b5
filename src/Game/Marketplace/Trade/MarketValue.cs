namespace KEL;

/// <summary>What songs and samples are worth on the market, in dollars. The curves have steps, and they are meant.</summary>
public static class MarketValue
{
    private const float CheapestSong = 1000, DearestSong = 600_000;
    private const float CheapestOwnSong = 50, DearestOwnSong = 5000;
    private const float CheapestSample = 500, DearestSample = 20_000;

    /// <summary>The player can ask for so many times what is suggested.</summary>
    internal const float MostTimes = 3;

    private static readonly Dictionary<string, float> genres = Table(
        (1.5f, "pop, dance pop, k-pop"), (1.4f, "house, electronic, techno, edm"), (1.35f, "rap, hip hop"), (1.3f, "r&b, contemporary r&b"),
        (1.25f, "arena rock, brazilian funk, pop rock, latin pop, reggaeton"), (1.2f, "country, bro-country, country pop"),
        (1.15f, "rock, classic rock, alternative rock"), (1.1f, "indie folk, folk pop"), (1.05f, "jazz, smooth jazz"), (0.9f, "dream pop, indie rock, indie"),
        (0.85f, "folk, americana"), (0.8f, "post-punk, alternative"), (0.75f, "glam rock, hard rock"),
        (0.7f, "metal, heavy metal, death metal, black metal, alternative metal, punk, punk rock, pop punk"), (0.65f, "progressive rock, prog rock, art rock"),
        (0.6f, "experimental, avant-garde"), (0.55f, "ambient, new age, electronica"), (0.5f, "classical, orchestral, chamber music, soundtrack, film score"),
        (0.45f, "ethnic, world music"), (0.4f, "christian, gospel, worship, comedy, parody"), (0.35f, "children's music, nursery rhymes"));

    private static readonly Dictionary<string, float> parts = Table((1.3f, "vocals"), (1.2f, "beat, drums"), (1.15f, "lead"), (1.1f, "bass"), (0.9f, "guitar"));

    /// <summary>What a trader asks for a song.</summary>
    public static float OfSong(int written, int lyrics, int melody, int energy, string? genre)
    {
        var value = FairSong((written + lyrics + melody + energy) * 0.25f) * genres.GetValueOrDefault((genre ?? "").ToLowerInvariant(), 1);
        return Math.Clamp(Round(value, value switch { < 10_000 => 100, < 100_000 => 500, _ => 1000 }), CheapestSong, DearestSong);
    }

    /// <summary>What is suggested to the player for a song.</summary>
    public static float OfOwnSong(int quality, int lyrics, int melody, int energy)
    {
        var mood = energy switch { < 20 or > 90 => 0.8f, >= 40 and <= 70 => 1.2f, _ => 1 };
        var price = (quality / 100f * 2.5f + 0.5f) * (100 + lyrics / 100f * 50 + melody / 100f * 50) * mood;
        return Math.Clamp(MathF.Round(price / 5) * 5, CheapestOwnSong, DearestOwnSong);
    }

    /// <summary>What the player can ask for a song at most, whatever it has cost them.</summary>
    public static float MostForSong(int quality, int lyrics, int melody, int energy) => MostFor(OfOwnSong(quality, lyrics, melody, energy));

    public static float MostFor(float suggested) => MathF.Floor(suggested * MostTimes);

    /// <param name="part">The part, such as "Beat"; its kind decides what it is worth.</param>
    public static float OfSample(int quality, int duration, string? part) => Math.Clamp(
        Round(FairSample(quality) * (1 + (duration - 4) * 0.1f) * parts.GetValueOrDefault((part ?? "").ToLowerInvariant(), 1), 50),
        CheapestSample, DearestSample);

    /// <summary>What a buyer takes for fair.</summary>
    public static float FairSong(float quality) => quality switch
    {
        <= 10 => 1000,
        <= 20 => 5000 + (quality - 10) / 10 * 5000,
        <= 30 => 8000 + (quality - 20) / 10 * 7000,
        <= 40 => 10_000 + (quality - 30) / 10 * 10_000,
        <= 60 => 20_000 + (quality - 40) / 20 * 30_000,
        <= 75 => 50_000 + (quality - 60) / 15 * 50_000,
        _ => 150_000 + (quality - 75) / 25 * 350_000
    };

    public static float FairSample(float quality) => quality switch
    {
        <= 30 => 500,
        <= 50 => 500 + (quality - 30) / 20 * 1500,
        <= 70 => 2000 + (quality - 50) / 20 * 3000,
        _ => 5000 + (quality - 70) / 30 * 10_000
    };

    private static float Round(float value, int step) => MathF.Round(value / step) * step;

    private static Dictionary<string, float> Table(params (float Factor, string Names)[] rows) =>
        rows.SelectMany(row => row.Names.Split(", "), (row, name) => (name, row.Factor)).ToDictionary();
}
