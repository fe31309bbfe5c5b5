namespace KEL;

/// <summary>How the charts join the game.</summary>
internal sealed class ChartsFeature : Feature
{
    public override void Join()
    {
        ChangeAIName.AddPlaces("artists_chart", "Artist");
    }
}
