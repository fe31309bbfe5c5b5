namespace KEL;

/// <summary>What the databases are told about the game.</summary>
internal sealed class DataFeature : Feature
{
    public override void Join() => DatabaseKey.Of = GameManager.GetData;
}
