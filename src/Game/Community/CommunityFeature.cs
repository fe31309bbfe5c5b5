namespace KEL;

/// <summary>How the music platform's community joins the game.</summary>
internal sealed class CommunityFeature : Feature
{
    public override void Join()
    {
        ActivityRules.Add("Create Sample via ZorezOruzi", new() { Opens = () => XamlManager.ShowSampleCreationDialog(-1, "", "", 0) });
    }
}
