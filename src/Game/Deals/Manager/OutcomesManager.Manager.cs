namespace KEL;

/// <summary>A story that introduces a manager.</summary>
public static partial class OutcomesManager
{
    internal static bool AddManager(EffectData data)
    {
        var outcome = data.outcomeContext!;
        var (name, gender, affiliation) = Acquaintance(outcome, Context.GetValue<string>("ManagerName"), Context.GetValue<string>("ManagerGender"));
        if (!ManagerGenerator.GenerateManager(data.value, name, affiliation, gender, regenerateName: name is null))
            return false;
        // The relationship alone reads as if they worked for the player already.
        (outcome.effects[data.effectType!], outcome.effects["Not hired yet: see Contacts"]) = (data.value, true);
        return true;
    }
}
