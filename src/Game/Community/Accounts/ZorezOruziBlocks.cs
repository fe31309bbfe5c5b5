/*
 * Sends block requests to the platform and remembers those it confirmed, for as long as the screen
 * lives. SetBlocked checks the input and admits one request per participant at a time; Confirm
 * compares the answer with the request before it changes the list and raises Changed. Answers that
 * arrive after disposal, or when the list is no longer wanted, are dropped without calling done.
 */
namespace KEL;

/// <summary>Whom the player has blocked while a screen is open.</summary>
/// <param name="api">Ends with the list.</param>
/// <param name="current">Whether the list is still wanted.</param>
public sealed class ZorezOruziBlocks(ZorezOruziProfilesApi api, string? uid, Func<bool> current) : IDisposable
{
    private readonly HashSet<string> pending = new(StringComparer.OrdinalIgnoreCase), blocked = new(StringComparer.OrdinalIgnoreCase);
    private bool disposed;

    /// <summary>Somebody was blocked, or no longer is.</summary>
    public event Action<string, bool>? Changed;

    /// <summary>Nobody can block themselves.</summary>
    public string? OwnParticipantId { get; set; }

    /// <summary>
    /// False means only that no block was confirmed here, because the list starts empty.
    /// </summary>
    public bool IsKnownBlocked(string? participant) => participant is not null && blocked.Contains(participant);

    public void SetBlocked(string? participant, bool value, Action<RecordingApiResult<ZorezOruziBlockResult>> done)
    {
        if (disposed || !current())
            return;
        if (participant is null || !PlatformId.IsGuid(participant) || participant.Equals(OwnParticipantId, StringComparison.OrdinalIgnoreCase))
        {
            done(new() { Status = 400, ErrorCode = "INVALID_INPUT" });
            return;
        }
        // A second request for the same participant is ignored while the first runs, and its done
        // is not called.
        if (!pending.Add(participant))
            return;
        api.Block(participant, value, uid, result =>
        {
            if (disposed || !current())
                return;
            pending.Remove(participant);
            done(result.Succeeded ? Confirm(result, participant, value) : result);
        });
    }

    public void Dispose()
    {
        if (disposed)
            return;
        disposed = true;
        api.Dispose();
        pending.Clear();
        blocked.Clear();
        Changed = null;
    }

    private RecordingApiResult<ZorezOruziBlockResult> Confirm(RecordingApiResult<ZorezOruziBlockResult> result, string participant, bool value)
    {
        // Success alone isn't enough: the answer must name the same participant and state. If a
        // block was asked for and the answer says blocked is false, the list stays as it was and
        // the result is marked uncertain.
        if (result.Value?.blocked != value || !participant.Equals(result.Value.participant_id, StringComparison.OrdinalIgnoreCase))
            return new() { Value = result.Value, Status = result.Status, ErrorCode = "UNCONFIRMED_BLOCK", Uncertain = true };
        if (value)
            blocked.Add(participant);
        else
            blocked.Remove(participant);
        Changed?.Invoke(participant, value);
        return result;
    }
}
