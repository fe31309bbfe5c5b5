namespace KEL;

/// <summary>Recordings that are reported, changed or gone, and what the player's own were streamed in the career.</summary>
public sealed partial class ZorezOruziViewModel
{
    /// <summary>The player's release whose songs the collection page shows; 0 for none.</summary>
    private int careerDisc;

    [Later] public bool IsReportVisible => false;

    [Later] private void OpenReport(ZorezOruziCard card) { }
    [Later] private void CloseReport() { }

    /// <summary>Newer figures and a newer cover for all cards of a recording.</summary>
    [Later] private void UpdateTrack(ZorezOruziTrack track) { }
    [Later] private void LoadCareerRelease() { }
    [Later] private void InitializeCareerStats() { }

    /// <param name="isOver">The screen closes. Else somebody else is signed in.</param>
    [Later] private void ResetCareerStats(bool isOver) { }
    [Later] private void TickCareerStats() { }
}
