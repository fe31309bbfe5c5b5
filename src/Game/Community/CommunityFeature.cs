/*
 * Ties the community to sign-in and to the simulation: each runtime is hooked to sign-in, while a
 * released song and a saved career both lead to the same notice to the career figures.
 */
namespace KEL;

/// <summary>How the music platform's community joins the game.</summary>
internal sealed class CommunityFeature : Feature
{
    public override void Join()
    {
        CloudAuthManager.AtSignIn(ZorezOruziCareerStatsRuntime.Ensure);
        CloudAuthManager.AtSignIn(ZorezOruziTastemakerRuntime.Boot);
        CloudAuthManager.AtSignIn(ZorezOruziActivityRuntime.Boot);
        CloudAuthManager.AtSignIn(ZorezOruziBackgroundMusic.Boot);
        StatsHooks.On<SongReleased>(_ => ZorezOruziCareerStatsRuntime.NotifySimulationChanged());
        ActivityRules.Add("Create Sample via ZorezOruzi",
            new() { Opens = MakeSample, IsThere = () => CloudAuthManager.CanSignIn || SongsFeature.HasRecordedSong() });
    }

    /// <summary>Samples are made on the platform, or without it.</summary>
    private static void MakeSample()
    {
        // The activity can also be there without sign-in, through a recorded song alone, so this
        // choice needs its second way.
        if (CloudAuthManager.CanSignIn)
            XamlManager.NavigateToZorezOruzi();
        else
            XamlManager.ShowSampleCreationDialog(-1, "", "", 0);
    }

    public override void CareerSaved() => ZorezOruziCareerStatsRuntime.NotifySimulationChanged();
}
