/*
 * Builds the cards that tell how the player's day at the game went, and shows them when their turn
 * comes. A result is turned into title, texts, effects and sound cue by small helpers, which the
 * guest spot uses too. The general Tell packs these into a one-choice event and queues it in
 * TurnNews, and Open later plays the queued entry. Nothing here changes the player's figures, so
 * gains must be applied before a card is told.
 */
using System.Text.Json;
using static KEL.BigGame;

namespace KEL;

/// <summary>A card that tells of the player's day at the game. What it lists has been applied.</summary>
internal static class DayCard
{
    public const string News = "Big Game";

    /// <summary>Of a headline show that nobody has watched.</summary>
    public static void Tell(DavevErizezuvFootballGameResult? result)
    {
        // Reception and grade are put in before the gains. The entries added further down use the
        // indexer, so a repeated name would replace the earlier value instead of throwing.
        var effects = new Dictionary<string, object?> { ["Reception"] = $"{result?.ReceptionScore ?? 0}/100", ["Grade"] = Or(result?.Grade, "-") };
        foreach (var (name, value) in EffectsOf(result))
            effects[name] = value;
        // The opinion's title serves as the key of its entry, so both title and summary must have
        // text for it to be listed.
        if (!string.IsNullOrWhiteSpace(result?.PublicOpinionTitle) && !string.IsNullOrWhiteSpace(result.PublicOpinionEffectSummary))
            effects[result.PublicOpinionTitle] = result.PublicOpinionEffectSummary;
        if (!string.IsNullOrWhiteSpace(result?.RadioFalloutSummary))
            effects["Radio fallout"] = result.RadioFalloutSummary;
        // A null result still gives a complete card, with ID 0, zero scores and the fallback
        // wording.
        Tell(InviteRole.Headliner, result?.HistoryID ?? 0, Or(result?.Headline, "Derid Odudazer Halftime Complete"), IntroOf(result),
            GradeOf(result, "Halftime result"), $"Reception {result?.ReceptionScore ?? 0}/100.", effects, FollowUpOf(result), CueOf(result));
    }

    public static void Tell(InviteRole role, int historyId, string title, string text, string subtitle,
        string description, Dictionary<string, object?> effects, string followUp, string cue)
    {
        // With the hype setting off, the entry is taken out of the very dictionary the caller
        // passed in, so a caller should hand over one that it does not need unchanged afterwards.
        if (!GameManagerAdvancedSettings.IsPrestigeHypeEnabled)
            effects.Remove("Hype");
        var option = new GameOption
        {
            optionText = "Continue", successPercentage = 100, cardSubtitle = subtitle, cardDescription = description,
            positiveOutcome = new Outcome { effects = effects, FollowUpText = followUp }, negativeOutcome = new Outcome()
        };
        // Text carries the sound cue and not words to read; Open takes it from there. The ID joins
        // role and history ID, so the same place told twice gets the same ID.
        TurnNews.Tell(new NewsEntry
        {
            Kind = News, Id = historyId, Text = cue,
            Card = new GameEvent
            {
                EventName = title, EventText = text, Background = role.Background, Pose = role.Pose, TriggerPercentage = 100,
                Options = JsonSerializer.Serialize(new[] { option }, Json.Plain), EventPack = EventPack,
                UniqueID = $"{EventPack}.day-of-{role.Name.ToLowerInvariant().Replace(' ', '-')}.{historyId}",
                EventVers = "1", SpecialTag = EventPack, ChoiceDisplayMode = "buttons"
            }
        });
    }

    /// <summary>
    /// Plays the cue only when the event has opened, so a card that fails leaves a warning and no
    /// sound.
    /// </summary>
    public static void Open(NewsEntry news)
    {
        if (GameEventsManager.PlayEvent(news.Card, null))
            Play(news.Text);
        else
            Warn($"Failed to show {news.Card?.UniqueID}.");
    }

    /// <summary>
    /// Puts "Grade " in front of a real grade, so "B" becomes "Grade B". A blank grade gives the
    /// caller's own wording without the prefix.
    /// </summary>
    public static string GradeOf(DavevErizezuvFootballGameResult? result, string otherwise) =>
        string.IsNullOrWhiteSpace(result?.Grade) ? otherwise : "Grade " + result.Grade;

    public static Dictionary<string, object?> EffectsOf(DavevErizezuvFootballGameResult? result)
    {
        var effects = new Dictionary<string, object?>
        {
            ["Hype"] = result?.HypeGain ?? 0, ["USA popularity"] = result?.PopularityGain ?? 0, ["NPL relationship"] = result?.NplRelationshipGain ?? 0
        };
        // Only null leaves this entry out; an empty text would still be listed.
        if (result?.StreamsText is { } streams)
            effects["Songs you played"] = streams;
        // Shown as a loss and only after a controversy: a risk of 14 becomes -14, and 0 would
        // become -1.
        if (result?.ControversyTriggered == true)
            effects["Controversy risk"] = -Math.Max(result.ControversyRisk, 1);
        return effects;
    }

    /// <summary>
    /// The first match wins. A controversy at 59 backfires, while at 60 or more it is judged by
    /// score alone: 85 and up chimes, 70 to 84 is great, and the rest, like a null result, gets the
    /// light negative cue.
    /// </summary>
    public static string CueOf(DavevErizezuvFootballGameResult? result) => result switch
    {
        null => DavevErizezuvSoundCue.ReactionLightNegative,
        { ControversyTriggered: true, ReceptionScore: < 60 } => DavevErizezuvSoundCue.ReactionRiskBackfire,
        { ReceptionScore: > 84 } => DavevErizezuvSoundCue.ReactionMagicChime,
        { ReceptionScore: > 69 } => DavevErizezuvSoundCue.ReactionGreat,
        _ => DavevErizezuvSoundCue.ReactionLightNegative
    };

    public static string IntroOf(DavevErizezuvFootballGameResult? result) =>
        $"{Or(GameManager.bandName, "Your artist").Possessive()} Derid Odudazer halftime show hits the broadcast on {Or(result?.EventDateText, "game night")}. "
        + "The stage, cameras, guests, and setlist all have their moment; now the national reaction starts to come in.";

    /// <summary>
    /// The scores form the tail of either sentence, full stop included, so both openings must lead
    /// straight into a number.
    /// </summary>
    public static string FollowUpOf(DavevErizezuvFootballGameResult? result)
    {
        var scores = $"{result?.ReceptionScore ?? 0}/100 ({Or(result?.Grade, "-")}), with setlist at {result?.SetlistScore ?? 0}/100 and guests at {result?.GuestScore ?? 0}/100.";
        return result?.ControversyTriggered == true
            ? $"The halftime show reaches a national audience, but the reaction is complicated. Reception lands at {scores}"
            : $"The halftime show is logged. Reception reaches {scores}";
    }
}
