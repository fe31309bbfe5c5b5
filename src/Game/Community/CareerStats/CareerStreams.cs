namespace KEL;

/// <summary>Whether the platform knows what the player's own songs were streamed in the career, and newer figures of it on the page in front.</summary>
internal sealed class CareerStreams : IDisposable
{
    private readonly CommunityVisit visit;

    /// <summary>The figures that are shown are older than those of the platform.</summary>
    private bool isListOld, isTrackOld;
    private double refreshAt;

    /// <summary>For which page it was asked last whose career the recording belongs to, and for which career here.</summary>
    private (ZorezOruziTrackViewModel? Page, string? Studio) mapped;
    private ZorezOruziCareerMappingApi? mapping;

    public CareerStreams(CommunityVisit visit)
    {
        this.visit = visit;
        ZorezOruziCareerStatsRuntime.Changed += visit.Changed;
        ZorezOruziCareerStatsRuntime.Synced += NoteSync;
    }

    public string Status => IsOwn ? ZorezOruziCareerStatsRuntime.Status : "";
    public bool CanReconcile => visit.IsAlive && IsOwn && ZorezOruziCareerStatsRuntime.HasConflict && !ZorezOruziCareerStatsRuntime.IsBusy;

    private bool IsOwn =>
        visit.IsSignedIn && (ZorezOruziCareerStatsRuntime.CurrentAccount, ZorezOruziCareerStatsRuntime.CurrentCareer) == (visit.Uid, Attributes.gameID);

    public void Tick()
    {
        FindCareer();
        if (!isListOld || visit.Loading.IsBusy || FrameClock.Real < refreshAt)
            return;
        if (visit.Pages.IsTrack)
        {
            if (isTrackOld)
                visit.Track!.Detail?.RefreshCareerPlayCounts();
            isTrackOld = false;
        }
        else if ((visit.Pages.IsHome || visit.Pages.IsList) && !visit.Loading.MustWait)
        {
            isListOld = false;
            if (visit.Pages.IsHome)
                visit.Home.Load();
            else if (visit.List is CuratedCollection or ClassicCollection)
                visit.List.Refresh();
        }
    }

    public void Dispose()
    {
        ZorezOruziCareerStatsRuntime.Changed -= visit.Changed;
        ZorezOruziCareerStatsRuntime.Synced -= NoteSync;
        mapping?.Dispose();
    }

    private void NoteSync(string account, string career)
    {
        if (visit.IsAlive && (account, career) == (visit.Uid, Attributes.gameID))
            (isListOld, isTrackOld, refreshAt) = (true, true, FrameClock.Real + 1);
    }

    /// <summary>A recording of the player's own may come from another save than this one: only that can tell its streams.</summary>
    private void FindCareer()
    {
        var studio = ZorezOruziCareerStatsRuntime.CurrentStudioCareer;
        if (visit.Track?.Detail is not { } shown || mapped == (shown, studio))
            return;
        mapped = (shown, studio);
        mapping?.Dispose();
        mapping = new();
        var (career, isSameSave) = (Attributes.gameID, ZorezOruziViewModel.BuildContext());
        mapping.Read(shown.TrackId, visit.Uid, answer =>
        {
            if (!visit.IsAlive || visit.Track?.Detail != shown || !isSameSave() || !answer.Succeeded)
                return;
            var (known, track, version) = (answer.Value, shown.TrackId, shown.RecordingVersionId);
            if (!ZorezOruziCareerMappingPolicy.RecordingMatches(known, track, version))
                return;
            var isOwn = string.IsNullOrEmpty(studio) ? ZorezOruziCareerMappingPolicy.SameId(known!.career_id, career)
                : ZorezOruziCareerMappingPolicy.SaveMatches(known, track, version, career, studio);
            if (!isOwn)
                visit.Loading.Say("Open the matching career save to sync this song’s career streams.");
        });
    }
}
