using System.Globalization;
using System.Reflection;
using System.Text.Json;

namespace KEL;

/// <summary>The list of effects of an outcome, and their names for players.</summary>
public static partial class OutcomesManager
{
    private static readonly string[] carriedOnly =
    [
        "affiliation", "newSongQualityMultiplier", "newSongUseOutcomeMultiplier", "isPositiveOutcome", "VedizaUserName", "VedizaPost",
        "FollowUpText", "ConfirmationRequired", "ConfirmationTitle", "ConfirmationText", "ChosenOption", "effects"
    ];

    // In the order in which they are declared: effects are applied in it.
    private static readonly PropertyInfo[] members = [.. typeof(Outcome).GetProperties().OrderBy(member => member.MetadataToken)];

    /// <summary>A copy with what there is to apply: members in their order, then the further effects.</summary>
    public static Outcome ParseOutcome(Outcome inputOutcome, GameOption option)
    {
        var outcome = new Outcome
        {
            ChosenOption = option,
            VedizaUserName = inputOutcome.VedizaUserName,
            VedizaPost = inputOutcome.VedizaPost,
            FollowUpText = inputOutcome.FollowUpText,
            ConfirmationRequired = inputOutcome.ConfirmationRequired,
            ConfirmationTitle = inputOutcome.ConfirmationTitle,
            ConfirmationText = inputOutcome.ConfirmationText,
            AffectsOneRegion = inputOutcome.AffectsOneRegion,
            addManager = inputOutcome.addManager,
            meetSongwriter = inputOutcome.meetSongwriter,
            songwriterTeachSkill = inputOutcome.songwriterTeachSkill,
            affiliation = inputOutcome.affiliation,
            gender = inputOutcome.gender,
            newSongQualityMultiplier = inputOutcome.newSongQualityMultiplier,
            newSongUseOutcomeMultiplier = inputOutcome.newSongUseOutcomeMultiplier,
            isPositiveOutcome = inputOutcome.isPositiveOutcome
        };
        foreach (var member in members.Where(member => !carriedOnly.Contains(member.Name)))
            if (member.GetValue(inputOutcome) is { } value and not (0 or false)) outcome.effects.Add(member.Name, value);
        foreach (var (key, value) in inputOutcome.effects ?? [])
            if (!members.Any(member => member.Name == key)) outcome.effects[key] = Plain(value);
        return outcome;
    }

    public static List<string> EffectsToNotShow() =>
    [
        "AffectsOneRegion", "newFlag", "deleteFlag", "newSong", "RemoveStreaming", "BanPlayer", "songwriterTeachSkill",
        "producerOffersToRemix", "workRequestOutcome", "davevErizezuvInviteResponse", "davevErizezuvCommercialInviteResponse"
    ];

    public static string translateEffectType(string effectType) => effectType switch
    {
        "usPop" => "US Popularity",
        "caPop" => "Canada Popularity",
        "laPop" => "Latin America Popularity",
        "ukPop" => "UK Popularity",
        "euPop" => "Europe Popularity",
        "skPop" => "South Korea Popularity",
        "jpPop" => "Japan Popularity",
        "ocPop" => "Oceania Popularity",
        "afPop" => "Africa Popularity",
        "cash" => "Cash",
        "health" => "Health",
        "happiness" => "Happiness",
        "creativity" => "Creativity",
        "live" => "Live Performance",
        "singing" => "Singing",
        "AffectsOneRegion" => "Affects One Region",
        "newSong" => "New Song",
        "newFlag" => "New Flag",
        "deleteFlag" => "Delete Flag",
        "pubOpModifier" or "modifyPublicOpinion" => "Public Opinion",
        "bandMemberFired" => "Band Member Fired",
        "cancelTour" => "Tour Cancelled",
        "cancelVideo" => "Video Cancelled",
        "delayVideo" => "Video Delayed",
        "addManager" => "New Manager Relationship",
        "meetSongwriter" => "New Songwriter Relationship",
        "songwriterTeachSkill" => "Learned from Songwriter",
        "meetProducer" or "meetProducerAtLocation" or "introducedToProducer" => "New Producer Relationship",
        "meetLegendaryProducer" => "Met Legendary Producer",
        "hireProducer" => "Producer Hired",
        "partnerWithProducer" => "Producer Partnership Formed",
        "producerOffersToRemix" => "Remix Opportunity",
        "unlockProductionTechnique" => "New Production Technique",
        "songwriterPopPenalty" or "songwriterPopBonus" => "Songwriter Popularity",
        "producerPopPenalty" or "producerPopBonus" => "Producer Popularity",
        "careerTransitionSongwriter" => "Career Changed to Songwriter",
        "careerTransitionProducer" => "Career Changed to Producer",
        "RemoveStreamingAll" => "All Songs Taken Off a Platform",
        "studioLost" => "Personal Studio Lost",
        "studioPaymentPlan" => "Weeks at Half Studio Costs",
        "illegalSamplingSettlement" => "Settlement Paid",
        _ => effectType
    };

    public static (int Happiness, int Creativity) ExtractBonusesFromOutcome(Outcome outcome) =>
        (Whole(outcome.effects.GetValueOrDefault("happiness")), Whole(outcome.effects.GetValueOrDefault("creativity")));

    private static int Whole(object? value) => value switch
    {
        int number => number,
        long number => unchecked((int)number),
        _ => int.TryParse(value?.ToString(), NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0
    };

    private static object? Plain(object? value) => value is not JsonElement json ? value : json.ValueKind switch
    {
        JsonValueKind.String => json.GetString(),
        JsonValueKind.Number => json.TryGetInt64(out var whole) ? (object)whole : json.GetDouble(),
        JsonValueKind.True or JsonValueKind.False => json.GetBoolean(),
        _ => null
    };
}
