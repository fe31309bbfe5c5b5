using System.Text.Json;
using System.Text.RegularExpressions;

namespace KEL.Content;

/// <summary>
/// What a card takes for granted has to hold for everybody who gets it. `claims.csv` lists words that do so, and the conditions
/// of which one must stand beside them; a choice that costs money needs players who have it, or a free choice beside it, and a
/// dear one says what it takes.
/// </summary>
internal sealed partial class CardClaims(string content)
{
    /// <summary>A player who lacks this much is soon out of the red again.</summary>
    private const int SmallChange = 200;

    private const int Dear = 5_000;

    private readonly List<(Regex Words, string[] Conditions)> claims =
    [
        .. TableFile.Read(Path.Combine(content, "claims.csv")).Select(row => (WordsOf(row.Text("words")), row.Text("ensured by").Split(';')))
    ];

    // Something happens, and a card may tell of it.
    private readonly HashSet<string> moments = [.. TableFile.Read(Path.Combine(content, "placeholders.csv"))
        .Where(row => row.Text("table") == EventCards.Table).Select(row => row.Text("kind")).Where(kind => kind.Length > 0)];

    public void Check(TableRow card, GameOption[] options, Action<string> report)
    {
        var conditions = EventCards.Conditions(card).ToList();
        var flags = conditions.Where(condition => condition.Name == "activeFlags")
            .SelectMany(condition => condition.Value.EnumerateArray()).Select(flag => flag.GetString()!).ToList();
        var states = conditions.Where(condition => !GameEventsManager.FlagConditions.Contains(condition.Name)).Select(condition => condition.Name).ToList();
        if (flags.Exists(moments.Contains) && states.Count > 1)
            report($"comes as soon as one of {string.Join(" and ", states)} holds");

        var texts = string.Join('\n', options.SelectMany(Texts).Prepend(card.Text("EventText")));
        foreach (var (words, ensuring) in claims)
        {
            var claim = words.Match(texts);
            if (claim.Success && !ensuring.Intersect([.. flags, .. states]).Any())
                report($"speaks of \"{claim.Value}\" to players who may have none");
        }

        // Nobody is met for the first time twice.
        var meeting = Meeting().Match(texts);
        if (meeting.Success && !conditions.Exists(condition => condition.Name == "dontLaunchIfFlagActive") && !flags.Exists(flag => flag.StartsWith("chain", StringComparison.Ordinal)))
            report($"introduces somebody \"{meeting.Value}\" and needs a flag after which it doesn't come again");

        // The sequel of an earlier choice comes whatever else has changed.
        var isSequel = flags.Exists(flag => flag.StartsWith("chain", StringComparison.Ordinal));
        var cash = isSequel ? 0
            : conditions.Where(condition => condition.Name == "cashMin").Select(condition => condition.Value.GetInt32()).DefaultIfEmpty().Max();
        CheckPrices(options, cash, report);
        foreach (var option in options.Where(option => Price(option) >= Dear && !Sum().IsMatch(card.Text("EventText") + option.optionText)))
            report($"\"{option.optionText}\" may cost {Price(option)}, and nobody says so before");
    }

    [GeneratedRegex(@"\$\d|\b(hundred|thousand|million)\b", RegexOptions.IgnoreCase)]
    private static partial Regex Sum();

    [GeneratedRegex(@"(?<!\w)(called|named) (?!The\b)[A-Z][a-z]+")]
    private static partial Regex Meeting();

    private static void CheckPrices(GameOption[] options, int cash, Action<string> report)
    {
        foreach (var option in options.Where(option => Price(option) >= SmallChange && Price(option) > cash))
            report($"\"{option.optionText}\" may cost {Price(option)}, and nothing ensures it");
        // No card can be closed unanswered.
        if (options.Length > 0 && options.Min(Price) > cash / 2)
            report("has no choice that leaves players half of their money");
    }

    private static int Price(GameOption option) => -Math.Min(0, Math.Min(option.positiveOutcome?.cash ?? 0, option.negativeOutcome?.cash ?? 0));

    private static IEnumerable<string?> Texts(GameOption option) =>
    [
        option.optionText, option.positiveOutcome?.FollowUpText, option.positiveOutcome?.VedizaPost,
        option.negativeOutcome?.FollowUpText, option.negativeOutcome?.VedizaPost
    ];

    private static Regex WordsOf(string list) => new($@"(?<!\w)({string.Join('|', list.Split(';').Select(Regex.Escape))})(?!\w)", RegexOptions.IgnoreCase);
}
