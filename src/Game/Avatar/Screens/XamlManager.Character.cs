namespace KEL;

/// <summary>Where the player's figure is dressed, and where it is looked at.</summary>
public partial class XamlManager
{
    /// <returns>False where there is nobody to dress.</returns>
    public static bool TryShowMainWardrobeEditor(Action? onClosed) => KELMainWardrobeEditor.TryOpen(onClosed);

    public static void ShowCharacterEditor()
    {
        Log.Info("[XamlManager] ShowCharacterEditor called");
        TryShowMainWardrobeEditor(null);
    }

    /// <summary>Shows the player's figure alone: to be turned, posed and photographed.</summary>
    public static void ShowCharacterPreview()
    {
        if (MainViewModel is not { ActiveDialog: null } || GameManager.ActiveChar is not { } figure)
            return;
        var rotation = figure.Rotation;
        CharacterPreviewViewModel preview = null!;
        preview = new(figure, () => Shell.Leave(preview), () =>
        {
            if (figure.IsAlive)
                figure.Rotation = rotation;
        }, Scenery.CyclePreviewCharacterBreathingPose, degrees => figure.Rotation *= Node.Euler(0, degrees, 0));
        Shell.Open(preview);
    }
}
