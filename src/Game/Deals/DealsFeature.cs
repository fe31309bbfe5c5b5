namespace KEL;

/// <summary>How record deals and managers join the game.</summary>
internal sealed class DealsFeature : Feature
{
    public override void Join()
    {
        OutcomesManager.Add("addManager", "New Manager Relationship", OutcomesManager.AddManager, EffectText.NameAlone);
    }
}
