namespace KEL;

/// <summary>What the player decides about a song before taking the request for it.</summary>
public static partial class WorkRequestManager
{
    /// <summary>The request that the player has opened and not answered yet.</summary>
    public static WorkRequestData? currentRequest { get; set; }

    static WorkRequestManager() => GameManager.OnLeaveCareer(() => currentRequest = null);

    public static bool CurrentRequestRequiresInput() => GetCurrentRequestInputMode() != WorkRequestInputMode.None;
    public static WorkRequestInputMode GetCurrentRequestInputMode() => currentRequest?.InputMode ?? WorkRequestInputMode.None;
    public static string? GetCurrentRequestTheme() => currentRequest?.ThemeName;

    /// <param name="theme">Blank keeps the request's own.</param>
    public static void SetCurrentRequestInput(string songTitle, string subject, string theme)
    {
        if (currentRequest is not { } request)
        {
            Log.Warn("[WorkRequestManager] No active work request to update input.");
            return;
        }
        (request.SongTitle, request.SubjectName) = (songTitle, subject);
        if (!string.IsNullOrWhiteSpace(theme))
            request.ThemeName = theme;
        Log.Info($"[WorkRequestManager] Updated work request input. Title='{songTitle}', Subject='{subject}', Theme='{theme}'");
    }
}
