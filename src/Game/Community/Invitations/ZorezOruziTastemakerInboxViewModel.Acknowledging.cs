/*
 * Takes a notice out of the inbox once the server has acknowledged it. Acknowledge saves the wish
 * with a fresh key before SendAcknowledgement posts it, so that a retry, even after the state is
 * loaded again, carries the same key. The one place for a wish is device.pending; it is emptied on
 * success, on 404 and on a final refusal, and otherwise stays for RetryAcknowledgementCommand.
 */
namespace KEL;

/// <summary>Notices are acknowledged one at a time; each wish is kept until the server has answered.</summary>
public sealed partial class ZorezOruziTastemakerInboxViewModel
{
    private const string Ack = "ack";

    public void Acknowledge(TastemakerCreatorRow row)
    {
        if (!MayWrite || !Rows.Contains(row))
            return;
        var path = $"{ZorezOruziTastemakerApi.Root}/inbox/{PlatformId.Escape(row.Card.notification_id)}/ack";
        // Only a wish for another notice blocks. The same path falls through to the sending below
        // and uses the stored key again.
        if (device!.pending is { } earlier && earlier.path != path)
        {
            Message = "Retry the earlier acknowledgement before dismissing another co-sign.";
            Notify();
            return;
        }
        if (device.pending is null)
        {
            device.pending = new() { kind = Ack, path = path, key = $"{Guid.NewGuid()}", body = [] };
            // Nothing is sent that couldn't be saved; the retry would have lost its key after a
            // restart.
            if (!Keep())
                return;
        }
        SendAcknowledgement();
    }

    public void SendAcknowledgement()
    {
        if (!MayWrite || device?.pending is not { } pending)
            return;
        // The wish may come from the disk, so its kind, empty body, key and path are checked
        // before it is posted.
        if (pending is not { kind: Ack, body.Count: 0 } || !PlatformId.IsGuid(pending.key) || NoticeOf(pending.path) is not { } notice)
        {
            Message = "Saved acknowledgement could not be verified.";
            Notify();
            return;
        }
        writing = true;
        api!.Post<TastemakerAcknowledged>(pending.path!, pending.body!, pending.key!, WhileWanted<TastemakerAcknowledged>(answer =>
        {
            writing = false;
            // A 404 is handled like success: the wish is cleared and the row goes.
            if (answer.Status != 404
                && !(answer is { Succeeded: true, Value: { schema_version: 1, acknowledged: true } taken } && taken.notification_id == notice))
            {
                // What is refused for good must not stand in the way of the next one.
                if (ZorezOruziTastemakerViewModel.IsFinal(answer.Status))
                {
                    device.pending = null;
                    Keep();
                }
                Fail(answer.Status, answer.RetryAfterSeconds);
                return;
            }
            device.pending = null;
            // The row is looked up by its id, since the rows may have been rebuilt since the wish
            // was made.
            if (Rows.FirstOrDefault(row => row.Card.notification_id == notice) is { } seen)
                Rows.Remove(seen);
            if (Keep())
                Refresh();
        }));
        Notify();
    }

    /// <summary>
    /// Split at the slashes, "/tastemaker/inbox/{guid}/ack" gives five parts, the first one empty;
    /// a path of another shape gives null.
    /// </summary>
    private static string? NoticeOf(string? path) =>
        path?.Split('/') is ["", "tastemaker", "inbox", { } notice, Ack] && PlatformId.IsGuid(notice) ? notice : null;

    /// <summary>
    /// A failed save sets storageFault, which makes Alive false and so stops reading and writing
    /// until Clear.
    /// </summary>
    private bool Keep()
    {
        try
        {
            journal!.Save(device!);
            return true;
        }
        catch (Exception failure) when (TastemakerJournal.IsFault(failure))
        {
            Log.Warn("[Tastemaker] " + failure.Message);
            (storageFault, Message) = (true, "Couldn’t save the acknowledgement safely. Try again later.");
            Notify();
            return false;
        }
    }
}
