/*
 * Holds the state of one report: Open picks the card, Send hands the reason to the server, and
 * Close or an accepted answer clears both. The object in sent blocks a second report while one is
 * under way and ties an answer to its own request.
 */
namespace KEL;

/// <summary>Reports a recording to the platform.</summary>
internal sealed class TrackReport(CommunityVisit visit)
{
    private ZorezOruziCard? target;

    /// <summary>The report under way. Who closes it doesn't wait for its answer.</summary>
    private object? sent;

    public bool IsOpen => target is not null;
    public bool CanSend => IsOpen && sent is null;
    public string? Title => target?.Title;

    public void Open(ZorezOruziCard card)
    {
        if (!visit.IsAlive || sent is not null)
            return;
        target = card;
        visit.Changed();
    }

    public void Close()
    {
        (target, sent) = (null, null);
        visit.Changed();
    }

    /// <summary>The recording is gone anyway.</summary>
    public void Forget(string track)
    {
        if (target?.TrackId == track)
            Close();
    }

    public void Send(string? reason)
    {
        if (!visit.IsAlive || !CanSend || visit.Loading.MustWait || reason is not ("copyright" or "harmful" or "spam" or "other"))
            return;
        var own = sent = new();
        visit.Changed();
        visit.Api.Report(target!.TrackId, reason, visit.Uid, answer =>
        {
            // Each sending has its own object, so the late answer to a closed report can't close
            // or comment on a newer one.
            if (!visit.IsAlive || sent != own)
                return;
            sent = null;
            if (answer is { Succeeded: true, Value.accepted: true })
            {
                Close();
                visit.Loading.Say("Report submitted.");
            }
            else
            {
                // The target stays, so the same card can be sent again.
                visit.Loading.Say(visit.Loading.Failure(answer));
            }
        });
    }
}
