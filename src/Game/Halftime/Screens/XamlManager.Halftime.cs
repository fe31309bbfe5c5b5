namespace KEL;

public partial class XamlManager
{
    [Later] public static void ShowDavevErizezuvPreparationDialog(int preparationId) { }

    /// <param name="eventType">"DavevErizezuvFootballGame" for the halftime show of a preparation, "DavevErizezuvBroadcastIntroPreview" for its intro alone.</param>
    [Later] public static void ShowLiveEvent(int preparationId, string eventType) { }
}
