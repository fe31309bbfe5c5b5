/*
 * Makes up a band name from word banks that are read once from an embedded resource. Generate
 * builds candidates with one Random until the caller's set accepts one or the attempts run out.
 * Each candidate draws an adjective and a noun from the genre's banks, may swap the adjective for
 * one that alliterates, and then takes on "The", a number or an ampersand by chance. With a given
 * seed the name hangs on the order and number of draws, so adding, dropping or moving one changes
 * what a seed gives.
 */
using System.Text.RegularExpressions;

namespace KEL;

/// <summary>Makes up names of bands, in the manner of their genre. The words lie in <c>BandNames.txt</c>, a bank a line.</summary>
public static partial class BandNameGenerator
{
    private const double AlliterationChance = 0.4, TheChance = 0.6;

    private static readonly List<(string Bank, string[] Words)> banks = ReadBanks();
    /// <summary>
    /// Static fields are set from top to bottom, so this must stay below the list it is built from.
    /// A bank that is named twice makes ToDictionary throw.
    /// </summary>
    private static readonly Dictionary<string, string[]> wordsOf = banks.ToDictionary(bank => bank.Bank, bank => bank.Words);

    /// <param name="existing">Names that are taken; the new one joins them.</param>
    /// <param name="seed">A seed always gives the same name.</param>
    public static string Generate(BandGenre genre, BandNameOptions? options = null, ISet<string>? existing = null, int? seed = null)
    {
        options ??= new BandNameOptions();
        var random = new Random(seed ?? Rand.Int(0, int.MaxValue));
        for (var attempt = 0; attempt < options.MaxAttempts; attempt++)
        {
            var name = BuildCandidate(genre, options, random);
            // Add refuses a name that is already there, so one call both tests and reserves it.
            // Whether case counts is up to the set's comparer.
            if (existing is null || existing.Add(name))
                return name;
        }
        return $"Untitled Project {random.Next(1000, 9999)}";
    }

    private static string BuildCandidate(BandGenre genre, BandNameOptions options, Random random)
    {
        var adjective = Pick(genre, "adjectives", random);
        var noun = Pick(genre, "nouns", random);
        if (options.EnableAlliteration && random.NextDouble() < AlliterationChance)
            adjective = ForceAlliteration(adjective, noun, random);
        // The upper bound is exclusive: with MaxWords 3 each form has one chance in three. With 4,
        // both 3 and 4 land in the last form, which then comes up half the time.
        var name = random.Next(1, options.MaxWords + 1) switch
        {
            1 => noun,
            2 => $"{adjective} {noun}",
            _ => $"{noun} and the {Pluralise(Pick(genre, "nouns", random))}"
        };
        if (options.PrefixThe && random.NextDouble() < TheChance)
            name = "The " + name;
        if (random.NextDouble() < options.SuffixNumberChance)
            name = $"{name} {random.Next(2, 500)}";
        // Only a name that contains " and " changes, so far fewer names get an ampersand than the
        // chance suggests.
        if (random.NextDouble() < options.AmpersandChance)
            name = name.Replace(" and ", " & ");
        return Blanks().Replace(name, " ").Trim();
    }

    /// <summary>
    /// The key is the genre's name as text, such as "Rock nouns". A genre without its own bank uses
    /// the Generic one, which therefore has to exist for both kinds.
    /// </summary>
    private static string Pick(BandGenre genre, string kind, Random random) =>
        PickFrom(wordsOf.GetValueOrDefault($"{genre} {kind}") ?? wordsOf[$"Generic {kind}"], random);

    private static string PickFrom(string[] words, Random random) => words[random.Next(words.Length)];

    /// <summary>An adjective of any genre that begins like the noun.</summary>
    private static string ForceAlliteration(string adjective, string noun, Random random)
    {
        var first = char.ToUpperInvariant(noun[0]);
        if (char.ToUpperInvariant(adjective[0]) == first)
            return adjective;
        // A word that stands in several banks is in here several times and is picked more often.
        // When nothing fits, no number is drawn.
        string[] fitting = [.. banks.Where(bank => bank.Bank.EndsWith(" adjectives"))
            .SelectMany(bank => bank.Words).Where(word => char.ToUpperInvariant(word[0]) == first)];
        return fitting.Length == 0 ? adjective : PickFrom(fitting, random);
    }

    private static string Pluralise(string word) => word.EndsWith('s') || word.EndsWith('S') ? word : word + "s";

    private static List<(string, string[])> ReadBanks()
    {
        using var reader = new StreamReader(typeof(BandNameGenerator).Assembly.GetManifestResourceStream("BandNames")!);
        // A line reads "Rock nouns: first, second". It is cut at the first ": " only, and a line
        // without one fails on parts[1].
        return [.. reader.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
            .Select(line => line.Split(": ", 2)).Select(parts => (parts[0], parts[1].Split(", ")))];
    }

    [GeneratedRegex(@"\s{2,}")]
    private static partial Regex Blanks();
}

/// <summary>
/// The names of these members are part of the keys of the word banks, so renaming one cuts it off
/// from its words.
/// </summary>
public enum BandGenre
{
    Generic, Pop, Rock, Metal, Country, Indie, TeenPop, Soul, DancePop, RnB, Electronica, Rap, GangstaRap, PunkRock, Christian, Classical,
    AlternativeRock, AlternativePop, AlternativeRap, AlternativeCountry, Folk, Reggae, AlternativeMetal, Ambient, ArtRock, Blues, Gospel, HardRock,
    SoftRock, PopCountry, PopPunk, PopRnB, ProgressiveRock, Jazz, Trap, KPop, LatinPop, PopRap, LatinRap, Afrobeat, IndieRock, IndiePop
}

public sealed class BandNameOptions
{
    public bool PrefixThe { get; init; } = true;
    public bool EnableAlliteration { get; init; } = true;

    /// <summary>1 a noun alone, 2 an adjective as well, 3 also two nouns.</summary>
    public int MaxWords { get; init; } = 3;

    /// <summary>
    /// At 0 no candidate is built and the name is an "Untitled Project" with a number.
    /// </summary>
    public int MaxAttempts { get; init; } = 50;
    /// <summary>
    /// Compared with a draw from 0 up to but not including 1: 0 means never, 1 means at every
    /// candidate.
    /// </summary>
    public double SuffixNumberChance { get; init; } = 0.05;
    public double AmpersandChance { get; init; } = 0.08;
}
