namespace KEL;

/// <summary>
/// What follows from a choice: its roll decides on one of two outcomes, whose effects are applied one after the other.
/// One that fails is logged, and the rest goes on.
/// </summary>
public static partial class OutcomesManager
{
    private const int CareerChangeRest = 52;

    private static bool regionAlreadyAffected;

    /// <summary>Somebody goes through all choices: nothing is saved, the outcome that wasn't rolled happens too, and a file tells of both.</summary>
    public static bool testUnitMode { get; set; }

    /// <summary>The outcome of the last choice. Its effects are those that were applied.</summary>
    public static Outcome? mostRecentSelectedOutcome { get; private set; }

    private static PlaceholderContext Context => GameEventsManager.context;

    static OutcomesManager() => GameManager.OnLeaveCareer(() => mostRecentSelectedOutcome = null);

    /// <param name="chosenOptionIndex">The option's place in the card's data, which may differ from its place on the card.</param>
    public static void HandlePlayerChoice(int chosenOptionIndex)
    {
        if (GameEventsManager.currentEvent is not { Options: not null } card)
        {
            Log.Error("Invalid game event or option index.");
            return;
        }
        var options = GameEventsManager.ReadOptions(card.Options);
        if (chosenOptionIndex < 0 || chosenOptionIndex >= options.Length)
        {
            Log.Error("Invalid game event or option index after deserialization.");
            return;
        }
        var option = options[chosenOptionIndex];
        var succeeds = Rand.Int(0, 100) < option.successPercentage;
        var outcome = ParseOutcome((succeeds ? option.positiveOutcome : option.negativeOutcome) ?? new Outcome(), option);
        outcome.isPositiveOutcome = succeeds;
        mostRecentSelectedOutcome = outcome;
        regionAlreadyAffected = false;

        HoldBackCareerBonuses(outcome);
        var creativity = Attributes.creativity;
        // Money that is saved before the rest of the answer could be earned again after a crash.
        var isHeld = GameManager.HoldSaves;
        GameManager.HoldSaves = true;
        try
        {
            ApplyEffects(outcome);
            StoryContact.KeepForSequel();
        }
        finally
        {
            GameManager.HoldSaves = isHeld;
        }
        UIMaster.updateHeaderUI();
        TellCreativity(outcome, (int)MathF.Round(Attributes.creativity - creativity));
        StatsHooks.Tell(new StoryDecided(card.EventName ?? "", card.EventText ?? "", option.optionText ?? "", succeeds,
            string.IsNullOrEmpty(outcome.VedizaPost) ? "" : Fill(outcome.VedizaPost), Fill(outcome.VedizaUserName ?? "")));
        if (!testUnitMode)
            TurnNews.Decide(card);
        if (!string.IsNullOrEmpty(outcome.FollowUpText))
            outcome.FollowUpText = Fill(outcome.FollowUpText);
        if (testUnitMode)
            TestOutcomes(option, outcome);
    }

    public static bool CanApply(string effectType) => effectHandlers.ContainsKey(effectType);

    /// <summary>Whether the effect changed anything.</summary>
    public static bool ApplyEffect(EffectData effectData)
    {
        if (effectHandlers.TryGetValue(effectData.effectType!, out var kind))
            return kind.Apply(effectData);
        Log.Info("No handler for effect type " + effectData.effectType);
        return false;
    }

    private static void ApplyEffects(Outcome outcome)
    {
        var planned = outcome.effects;
        outcome.effects = [];
        var suppressed = UIMaster.SuppressNoPausePopups;
        // A message closed behind the card would let the turn go on.
        UIMaster.SuppressNoPausePopups = true;
        try
        {
            foreach (var (key, value) in planned)
            {
                var effect = Read(key, value, outcome);
                if (key == "Pose" || IsOnlyTold(key) || TryApply(effect) || IsHeldBackBonus(effect))
                    outcome.effects[effect.effectType!] = Told(effect, value);
            }
        }
        finally
        {
            UIMaster.SuppressNoPausePopups = suppressed;
        }
    }

    private static void TestOutcomes(GameOption option, Outcome rolled)
    {
        Tell(rolled, "");
        if (option.successPercentage > 99)
            return;
        var other = ParseOutcome((rolled.isPositiveOutcome == true ? option.negativeOutcome : option.positiveOutcome) ?? new Outcome(), option);
        other.isPositiveOutcome = rolled.isPositiveOutcome != true;
        ApplyEffects(other);
        Tell(other, "Not selected: ");

        static void Tell(Outcome outcome, string prefix) => FileLogger.Log(
            $"Test Unit Mode\nFollow Up Text: {outcome.FollowUpText}\nEffects Text: {string.Join("\n", outcome.effects.Select(effect => $"{prefix}{translateEffectType(effect.Key)} {effect.Value}"))}");
    }

    /// <summary>A song that the story brings takes creativity, too: the card tells what is left of both.</summary>
    private static void TellCreativity(Outcome outcome, int change)
    {
        if (!outcome.effects.ContainsKey("newSong"))
            return;
        if (change == 0)
            outcome.effects.Remove("creativity");
        else
            outcome.effects["creativity"] = change;
    }

    private static bool TryApply(EffectData effect)
    {
        try
        {
            return Db.InTransaction(() => ApplyEffect(effect));
        }
        catch (Exception e)
        {
            Log.Fault($"[OutcomesManager] {effect.effectType} failed", e);
            return false;
        }
    }

    private static EffectData Read(string key, object? value, Outcome outcome)
    {
        var effect = new EffectData { effectType = key, outcomeContext = outcome };
        switch (value)
        {
            case string text: effect.textValue = text; break;
            case int number: effect.value = number; break;
            case long number: effect.value = unchecked((int)number); break;
        }
        return effect;
    }

    /// <summary>A handler may know better than the card what has happened, such as the sum that was paid.</summary>
    private static object? Told(EffectData effect, object? value) => value switch { string => effect.textValue, int or long => effect.value, _ => value };

    /// <summary>Changing careers again within a year doesn't make happy a second time.</summary>
    private static void HoldBackCareerBonuses(Outcome outcome)
    {
        if (outcome.effects.GetValueOrDefault("newFlag") is not string flag || !careerChanges.ContainsKey(flag))
            return;
        var (happiness, creativity) = ExtractBonusesFromOutcome(outcome);
        if (happiness <= 0 && creativity <= 0 || !HasRecentCareerTransition(CareerChangeRest))
            return;
        outcome.effects["happiness"] = outcome.effects["creativity"] = 0;
        Log.Info($"[CareerTransition] Bonuses blocked - transition within 52 weeks. Would have been: H={happiness}, C={creativity}");
    }

    private static bool IsHeldBackBonus(EffectData effect) => effect is { effectType: "happiness" or "creativity", value: 0 };

    internal static string Fill(string text) => GameEventsManager.placeholderReplacementService.ReplacePlaceholders(text, Context);
}
