namespace KEL;

/// <summary>How the award shows join the game.</summary>
internal sealed class AwardsFeature : Feature
{
    public override void Join()
    {
        ChangeAIName.AddPlaces("Nominees", "Nominee");
    }
}
