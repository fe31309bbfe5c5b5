/*
 * Finds the act behind a request. GetRandomRequester limits the acts to the tier that the player's
 * popularity allows, often narrows them to the player's genre, and lets Draw choose by weight. The
 * weights are the frequency modifiers, kept by act name in GameManager.Career: set after a job,
 * counted down by OnWeekUpdate and moved by Rename.
 */
namespace KEL;

/// <summary>Who asks: nobody far above the player, rather somebody of the same genre, and whoever liked the last work.</summary>
public static partial class WorkRequestManager
{
    private const int SameGenreChance = 70;

    private static Dictionary<string, RequestFrequencyModifier> requestFrequencyModifiers => GameManager.Career.requestFrequencyModifiers;

    public static void SetRequestFrequencyModifier(string artistName, float multiplier, int weeksRemaining)
    {
        // A new impression replaces the old one, both multiplier and weeks; they don't add up.
        requestFrequencyModifiers[artistName] = new(multiplier, weeksRemaining);
        Log.Info($"[WorkRequestManager] Request frequency for {artistName}: {multiplier}x for {weeksRemaining} weeks");
    }

    public static float GetRequestFrequencyMultiplier(string artistName) => requestFrequencyModifiers.GetValueOrDefault(artistName)?.FrequencyMultiplier ?? 1;

    internal static void Rename(string act, string to)
    {
        // The name is the key: left under the old one, the modifier would no longer be found and
        // the act would count as 1.
        if (requestFrequencyModifiers.Remove(act, out var modifier))
            requestFrequencyModifiers[to] = modifier;
    }

    /// <summary>Impressions fade.</summary>
    public static void OnWeekUpdate()
    {
        // Goes through a copy, because the loop writes to the dictionary. A modifier set for 10
        // weeks is removed by the tenth run.
        foreach (var (artist, modifier) in requestFrequencyModifiers.ToList())
        {
            if (modifier.WeeksRemaining > 1)
                requestFrequencyModifiers[artist] = modifier with { WeeksRemaining = modifier.WeeksRemaining - 1 };
            else
                requestFrequencyModifiers.Remove(artist);
        }
    }

    /// <summary>
    /// Either measure is enough: an average popularity of 30 with talent 86 is Elite.
    /// </summary>
    public static WorkRequestTier DetermineRequestTier(Bands act) => (Regions.Codes.Average(act.PopIn), act.talent) switch
    {
        ( >= 75, _) or (_, >= 85) => WorkRequestTier.Elite,
        ( >= 45, _) or (_, >= 70) => WorkRequestTier.Premium,
        _ => WorkRequestTier.Standard
    };

    private static Bands? GetRandomRequester(bool isProducer)
    {
        // What the player has written opens doors, also to a producer.
        var known = SongwriterLevelsManager.instance.ReturnPopularity();
        // Uses the same limits, 75 and 45, as the popularity of acts above.
        var highest = (isProducer ? Math.Max(known, ProducerLevelsManager.instance.ReturnPopularity()) : known) switch
        {
            >= 75 => WorkRequestTier.Elite,
            >= 45 => WorkRequestTier.Premium,
            _ => WorkRequestTier.Standard
        };
        // The comparison needs the enum to rank Standard below Premium below Elite.
        var acts = Db.Query<Bands>("SELECT * FROM bands WHERE " + RivalActs.NotOfOwnLabel, GameManager.bandName)
            .FindAll(act => DetermineRequestTier(act) <= highest);
        // When no act shares the genre, the whole list stays in play.
        if (Rand.Int(0, 100) < SameGenreChance && acts.FindAll(act => act.genre == Attributes.genre) is { Count: > 0 } close)
            acts = close;
        if (acts.Count == 0)
            Log.Warn($"[WorkRequestManager] No requester found within tier cap {highest}.");
        return Draw(acts);
    }

    private static Bands? Draw(List<Bands> acts)
    {
        // Each act takes its multiplier off the drawn number, and whoever brings it below 0 is
        // chosen. With weights 1, 2 and 0.5 and a draw of 2.4, the second act is. The last act
        // catches a remainder that never falls below 0; an empty list gives null.
        var rest = Rand.Real(0, acts.Sum(act => GetRequestFrequencyMultiplier(act.name)));
        return acts.Find(act => (rest -= GetRequestFrequencyMultiplier(act.name)) < 0) ?? acts.LastOrDefault();
    }
}
