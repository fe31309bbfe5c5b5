namespace KEL;

/// <summary>The take that other players can hear since a moment ago, and the way to its page on the platform.</summary>
/// <param name="leaveFor">Leaves the editor for another screen.</param>
internal sealed class PublishedTake(StudioSession studio, Action<Action> leaveFor)
{
    private string? published, awaited;

    /// <summary>The search for its page.</summary>
    private object? search;

    /// <summary>The published take is the one in front.</summary>
    public bool IsShown => !string.IsNullOrEmpty(published) && studio.Takes.Selected is { visibility: "public" } take && take.recording_id == published;
    public bool CanOpen => CanOpenProfile && search is null;
    public bool CanOpenProfile => IsShown && studio.IsCurrent;

    public void Show(string? id)
    {
        if (id is null || id != published)
            StopOpening();
        published = id;
        studio.Changed();
    }

    /// <summary>Waits for a take that is to be public: as soon as it is ready its page opens.</summary>
    public void Await(SongRecordingTake take) => awaited = take.recording_id;

    public void OpenIfReady(SongRecordingTake? take)
    {
        if (take is not { IsReady: true, visibility: "public" } || take.recording_id != awaited)
            return;
        awaited = null;
        Show(take.recording_id);
        Open();
    }

    public void Open()
    {
        if (!CanOpen)
            return;
        var (id, mine) = (published!, search = new());
        studio.Publication.Message = "Published to ZorezOruzi. Opening your song…";
        ZorezOruziHttp.Ensure().Json<ZorezOruziPublishedRecording>(mine, IsWanted, "GET", "/recordings/" + Uri.EscapeDataString(id), null, studio.Uid, answer =>
        {
            if (!IsWanted())
                return;
            search = null;
            if (answer is { Succeeded: true, Value: { } found } && found.Matches(id))
                leaveFor(() => XamlManager.NavigateToPublishedZorezOruziTrack(found, id, studio.Uid));
            else
                studio.Publication.Message = "Your song is published. Try Open song again, or find it on your profile.";
        });

        bool IsWanted() => studio.IsCurrent && search == mine && published == id && studio.Takes.Selected?.recording_id == id;
    }

    public void OpenProfile() => leaveFor(XamlManager.NavigateToZorezOruziProfile);

    public void StopOpening()
    {
        if (search is not null)
            ZorezOruziHttp.Ensure().Cancel(search);
        search = null;
    }
}
