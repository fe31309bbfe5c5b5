namespace KEL;

/// <summary>One operation for each legacy screen that the rest of the game opens: its template, layer and set-up.</summary>
public partial class UIMaster
{
    public static void ShowBandScreenModal() => Open<BandScreen>("BandScreen");
    public static void ShowPopupNameChange() => Open<ChangeName>("NameChange", "Foreground");
    public static void ShowPopupHire() => Open<Hire>("Hire", "Foreground");
    public static void ShowPopupAlerts() => Open<Alerts>("Alerts");
    public static void ShowStreamingPlatformReleases() => Open<StreamingPlatformUI>(StreamingPlatformUI.OfRelease, "Foremost3");
    public static void ShowReleasesModal() => Open<Releasesv2>("Releasesv2", tracked: true);

    /// <summary>The stage of the player's kind of career.</summary>
    public static void ShowLevelsUI()
    {
        switch (AchievementManager.playerStats.CareerType)
        {
            case "Songwriter": XamlManager.ShowSongwriterLevelRequirementsDialog(); break;
            case "Producer": XamlManager.ShowProducerLevelRequirementsDialog(); break;
            default: Open<LevelsUI>("Levels", "Foremost2"); break;
        }
    }

    /// <summary>Offers the event in which the player chooses another kind of career.</summary>
    public static void TriggerCareerDecisionEvent()
    {
        Log.Info("Triggering career decision event");
        GameEventsManager.TempEventCheck("careerDecision", null, ImmediateTrigger: true);
    }

    /// <summary>Opens a legacy screen by its registered name; none when it is open already.</summary>
    public static TScreen? Open<TScreen>(string template, string? layer = null, Action<TScreen>? setUp = null, bool tracked = false) where TScreen : SceneComponent
    {
        if (Popups.Get(template) is not { } popup) return null;
        var screen = (TScreen)popup.Screen;
        setUp?.Invoke(screen);
        popup.Show();
        if (layer != null) popup.Layer = layer;
        if (tracked) ActivePopup = popup;
        return screen;
    }
}
