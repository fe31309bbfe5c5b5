namespace KEL;

/// <summary>A story that introduces a manager.</summary>
public static partial class OutcomesManager
{
    internal static bool AddManager(EffectData data)
    {
        var (name, gender, affiliation) = Acquaintance(data.outcomeContext!, Context.GetValue<string>("ManagerName"), Context.GetValue<string>("ManagerGender"));
        return ManagerGenerator.GenerateManager(data.value, name, affiliation, gender, regenerateName: name is null);
    }
}
