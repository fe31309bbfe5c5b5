namespace KEL;

/// <summary>Which changes to a song's takes can be offered, and how they are sent.</summary>
public static class RecordingSelectionPolicy
{
    public static bool Supported(RecordingCapabilities? caps, SongRecordingList? list) => caps?.active_recording_supported == true && list?.revision >= 0;

    public static bool CanSelect(RecordingCapabilities? caps, SongRecordingList? list, SongRecordingTake? take) =>
        Supported(caps, list) && caps!.set_active_recording_supported == true
        && take is { IsReady: true, can_set_active: true } && take.recording_id != list!.active_recording_id;

    public static bool CanPublish(RecordingCapabilities? caps, SongRecordingTake? take) =>
        caps?.publication_changes_supported == true && take is { IsReady: true, can_publish: true };

    /// <summary>Whatever else is possible: a published take can be taken back.</summary>
    public static bool CanUnpublish(SongRecordingTake? take) => take is { IsReady: true, can_unpublish: true };

    /// <summary>Nobody knows whether the change was made.</summary>
    public static bool Retryable(long status) => ApiAnswer.IsUncertain(status);

    /// <summary>Whether it is where the owner hears the song.</summary>
    public static bool OwnerSongUrl(string? url, string? career, int song) =>
        song > 0 && Guid.TryParse(career, out _) && PathOnBackend(url) is { } path &&
        path.Equals($"/music/recordings/songs/{career}/{song}/audio", StringComparison.OrdinalIgnoreCase);

    /// <summary>Whether it is where everybody hears it.</summary>
    public static bool PublicSongUrl(string? url, string? career, int song) =>
        song > 0 && Guid.TryParse(career, out _) && PathOnBackend(url) is { } path &&
        path.StartsWith("/music/recordings/public/", StringComparison.Ordinal) && path.EndsWith("/audio", StringComparison.Ordinal);

    /// <summary>The path of an address that plainly lies on our backend; none for every other.</summary>
    internal static string? PathOnBackend(string? url) =>
        Uri.TryCreate(url, UriKind.Absolute, out var address) && address.Scheme == Uri.UriSchemeHttps && address.IsDefaultPort && address.UserInfo == "" &&
        address.Query == "" && address.Fragment == "" && Uri.TryCreate(CloudAuthManager.Address, UriKind.Absolute, out var backend) &&
        address.Host.Equals(backend.Host, StringComparison.OrdinalIgnoreCase) ? address.AbsolutePath : null;

    /// <summary>Sends a change, and once more when nobody knows what became of it.</summary>
    /// <param name="current">Whether the player still waits for this one.</param>
    public static void Run(IRecordingChangeApi api, RecordingChange change, string uid,
        Func<bool> current, Action<RecordingApiResult<RecordingSelectionResponse>> done)
    {
        Send(isLast: false);

        void Send(bool isLast)
        {
            if (!current())
                return;
            api.PutRecordingChange(change.Path, change.Json, uid, answer =>
            {
                if (!current())
                    return;
                if (!answer.Succeeded && !isLast && Retryable(answer.Status))
                    Send(isLast: true);
                else
                    done(answer);
            });
        }
    }
}
