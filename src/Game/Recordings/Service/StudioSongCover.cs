/*
 * Holds a song's cover change from the moment it is chosen until the backend confirms it. Refresh
 * has to succeed first, since the revision in Saved goes with the change as expected_revision.
 * Select, Reset and KeepMine write the change to the journal and then call Retry, whose answer
 * leads to Accept, to Reconcile after a version conflict, or to Postpone. A conflict waits for
 * KeepMine, UseCloud or a newly selected picture. Busy lets one request run at a time, and answers
 * are dropped once current() is false.
 */
using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace KEL;

/// <summary>
/// The cover of one song in the studio. A change is kept on disk until the backend has it, so that none gets lost; where another
/// device was faster the player chooses between both.
/// </summary>
public sealed class StudioSongCover
{
    /// <summary>
    /// The largest picture, 73,728 bytes, becomes 98,304 Base64 characters, which leaves 11,696
    /// bytes for the other JSON fields and any escaping. If LargestPng grows this has to grow too,
    /// or Load refuses what Persist wrote.
    /// </summary>
    private const int LargestJournal = 110_000;
    /// <summary>
    /// 33 bytes are the PNG signature (8) and a whole IHDR chunk (25), so ValidPng can read the
    /// width at 16, the height at 20, the bit depth at 24 and the colour type at 25 without running
    /// past the end.
    /// </summary>
    private const int SmallestPng = 33, LargestPng = 73_728, LongestSide = 2048;
    private const string Unreadable = "Couldn’t read your pending cover. Choose the image again to recover it.";
    private const string ChooseOne = "This cover changed on another device. Keep yours or use the cloud cover.";
    private const string InCloud = "Cover saved to cloud.";

    private readonly string journal;
    private readonly StudioCoverCall call;
    private readonly Func<bool> current;
    private readonly Action changed;

    /// <param name="journal">Where the change is kept: <see cref="JournalPath"/>.</param>
    /// <param name="current">Whether the studio still shows this song.</param>
    /// <param name="changed">Something here is to be shown anew.</param>
    public StudioSongCover(string journal, StudioCoverCall call, Func<bool> current, Action changed)
    {
        (this.journal, this.call, this.current, this.changed) = (journal, call, current, changed);
        if (!File.Exists(journal))
            return;
        Pending = Load();
        if (Pending is null)
        {
            (Blocked, Message) = (true, Unreadable);
            // The file stays where it is. Retry and Reset refuse while Blocked, but Select
            // doesn't: its Persist overwrites the file and lifts the block.
            return;
        }
        (CanRetry, Conflict) = (Pending.retryable, Pending.conflict);
        // The conflict is tested first because Reconcile stores it together with retryable as
        // false.
        Message = Conflict ? "This cover changed on another device. Refresh Studio to reconcile it."
            : CanRetry ? "Cover pending. Save again to retry."
            : "Cover wasn’t accepted. Choose another image or refresh Studio.";
    }

    /// <summary>What the backend has, as far as it is known.</summary>
    public StudioCoverMetadata? Saved { get; private set; }
    public StudioCoverPending? Pending { get; private set; }
    public bool Busy { get; private set; }
    public bool Conflict { get; private set; }
    public bool CanRetry { get; private set; }

    /// <summary>What was kept can't be read any more.</summary>
    public bool Blocked { get; private set; }
    public string Message { get; private set; } = "Checking saved cover…";

    /// <summary>The picture that the backend doesn't have yet.</summary>
    public byte[]? Selected => Pending?.content_base64 is { } content ? Convert.FromBase64String(content) : null;

    /// <summary>
    /// Hashing the five parts gives a name of 64 hex digits, whatever characters the ids contain.
    /// Changing the parts or their order would leave covers that are already pending under names
    /// nobody looks up.
    /// </summary>
    public static string JournalPath(string root, string uid, string environment, string career, int slot, int song) => Path.Combine(root,
        "StudioCoverPending", Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes($"{uid}|{environment}|{career}|{slot}|{song}"))) + ".json");

    /// <summary>Whether the backend takes the picture: a small one in colour.</summary>
    public static bool ValidPng(byte[] bytes) =>
        bytes.Length is >= SmallestPng and <= LargestPng && bytes.AsSpan().StartsWith((ReadOnlySpan<byte>)[137, 80, 78, 71, 13, 10, 26, 10]) &&
        BinaryPrimitives.ReadUInt32BigEndian(bytes.AsSpan(16)) is >= 1 and <= LongestSide &&
        BinaryPrimitives.ReadUInt32BigEndian(bytes.AsSpan(20)) is >= 1 and <= LongestSide &&
        bytes[24] == 8 && bytes[25] is 2 or 6;

    public void Refresh()
    {
        if (!current() || Busy)
            return;
        Busy = true;
        changed();
        call("GET", null, answer =>
        {
            if (!current())
                return;
            Busy = false;
            // A failed answer also forgets the earlier Saved, which stops Select, Reset, KeepMine
            // and UseCloud until a later check succeeds.
            Saved = Known(answer);
            if (Saved is null)
                Message = "Couldn’t check your saved cover. Refresh Studio to try again.";
            else if (Pending is null)
                Message = Saved.cover_url is null ? "" : InCloud;
            else if (Conflict)
                Message = ChooseOne;
            changed();
        });
    }

    public void Select(byte[] png)
    {
        if (!current() || Busy || !ValidPng(png))
            return;
        // The change needs a known revision to build on. With one, the new picture replaces an
        // earlier pending change, even one in conflict.
        if (Saved is null)
        {
            Tell("Refresh Studio before saving a cover.");
        }
        else if (Persist(new() { content_base64 = Convert.ToBase64String(png), expected_revision = Saved.revision }))
        {
            (Conflict, CanRetry) = (false, true);
            Tell("Cover pending upload.");
            Retry();
        }
    }

    public void Retry()
    {
        if (!current() || Busy || Conflict || !CanRetry || Blocked || Pending is not { } pending)
            return;
        Busy = true;
        Tell("Saving cover…");
        var body = new JsonObject { ["expected_revision"] = pending.expected_revision };
        if (!pending.reset)
            body["content_base64"] = pending.content_base64;
        call(pending.reset ? "DELETE" : "PUT", body, answer =>
        {
            if (!current())
                return;
            Busy = false;
            // The answer has to show the change itself. With expected_revision 4, an upload
            // answered by revision 5 and an address is accepted; revision 5 without an address
            // goes to Postpone. For a reset the address has to be missing.
            if (Known(answer) is { } saved && saved.revision >= pending.expected_revision && pending.reset == saved.cover_url is null)
                Accept(saved, pending);
            else if (answer is { Status: 409, ErrorCode: "COVER_VERSION_CONFLICT" })
                Reconcile(pending);
            else
                Postpone(answer, pending);
        });
    }

    /// <summary>Takes the cover away.</summary>
    public void Reset()
    {
        // Unlike Select, this doesn't replace a change that is still pending.
        if (!current() || Busy || Saved is null || Pending is not null || Blocked)
            return;
        if (!Persist(new() { reset = true, expected_revision = Saved.revision }))
            return;
        CanRetry = true;
        Retry();
    }

    /// <summary>The player's cover takes the place of the one from another device.</summary>
    public void KeepMine()
    {
        if (!current() || Busy || !Conflict || Saved is null || Pending is null)
            return;
        // The same change is kept under the revision just read: if it expected 3 and the cloud is
        // at 5, it goes out again with 5.
        if (!Persist(new() { content_base64 = Pending.content_base64, reset = Pending.reset, expected_revision = Saved.revision }))
            return;
        (Conflict, CanRetry) = (false, true);
        Retry();
    }

    /// <summary>The player's own change is dropped.</summary>
    public void UseCloud()
    {
        // ClearPending stands last because it deletes the file: the player's change goes only when
        // the other conditions hold.
        if (!current() || Busy || !Conflict || Saved is null || !ClearPending())
            return;
        Conflict = CanRetry = false;
        Tell("Using the saved cloud cover.");
    }

    private void Accept(StudioCoverMetadata saved, StudioCoverPending pending)
    {
        // Set before the pending copy is cleared, so the new revision is known even when the
        // deletion fails.
        Saved = saved;
        if (!ClearPending())
            return;
        Conflict = CanRetry = false;
        Tell(pending.reset ? "Cover reset." : InCloud);
    }

    private void Reconcile(StudioCoverPending pending)
    {
        (pending.retryable, pending.conflict) = (false, true);
        // Keeps the conflict across a restart. If the write fails it still holds in memory, so the
        // result isn't looked at.
        Persist(pending);
        (Conflict, CanRetry, Busy) = (true, false, true);
        Tell("This cover changed on another device. Checking the saved version…");
        // Busy stays on during this second request, so KeepMine and UseCloud wait until the newer
        // revision is in Saved.
        call("GET", null, answer =>
        {
            if (!current())
                return;
            Busy = false;
            Saved = Known(answer);
            Tell(Saved is null ? "Couldn’t check the newer cover. Refresh Studio to reconcile it." : ChooseOne);
        });
    }

    private void Postpone(RecordingApiResult<StudioCoverMetadata> answer, StudioCoverPending pending)
    {
        // A 2xx status gets here when the answer was invalid or didn't show the change, so the
        // same change may be sent again. The flag is stored as well, so the constructor can offer
        // the retry after a restart.
        CanRetry = pending.retryable = ApiAnswer.IsUncertain(answer.Status) || answer.Status is (>= 200 and < 300) or 429;
        Persist(pending);
        Tell(answer.ErrorCode == "CONTENT_REJECTED" ? "This image wasn’t accepted. Choose another cover."
            : answer.Status == 429 ? "Cover pending. Too many changes; try again later."
            : CanRetry ? "Cover pending. Couldn’t upload it; save again to retry."
            : "Cover wasn’t saved to cloud. Refresh Studio or choose another image.");
    }

    private static StudioCoverMetadata? Known(RecordingApiResult<StudioCoverMetadata> answer) =>
        answer is { Succeeded: true, Value.Valid: true } ? answer.Value : null;

    private void Tell(string message)
    {
        Message = message;
        if (current())
            changed();
    }

    private StudioCoverPending? Load()
    {
        try
        {
            if (new FileInfo(journal).Length > LargestJournal)
                return null;
            var pending = JsonSerializer.Deserialize<StudioCoverPending>(File.ReadAllText(journal), Json.Plain);
            // A reset needs no picture. Otherwise the picture has to pass the same check as in
            // Select; broken Base64 throws FormatException, which also ends as null.
            return pending is { expected_revision: >= 0 }
                && (pending.reset || (pending.content_base64 is { } content && ValidPng(Convert.FromBase64String(content)))) ? pending : null;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or JsonException or FormatException)
        {
            Log.Warn("[StudioSongCover] The pending cover can't be read: " + failure.Message);
            return null;
        }
    }

    /// <summary>
    /// Disk first, then memory: when the write fails, a new change doesn't displace the earlier
    /// one, and false keeps Select, Reset and KeepMine from sending it.
    /// </summary>
    private bool Persist(StudioCoverPending pending)
    {
        try
        {
            SafeFile.Write(journal, JsonSerializer.SerializeToUtf8Bytes(pending, Json.Plain));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warn("[StudioSongCover] " + failure.Message);
            Tell("Couldn’t save the pending cover on this device. Please try again.");
            return false;
        }
        (Pending, Blocked) = (pending, false);
        return true;
    }

    private bool ClearPending()
    {
        try
        {
            File.Delete(journal);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warn("[StudioSongCover] " + failure.Message);
            // The file is still there, so Pending stays with it.
            CanRetry = true;
            Tell("Cover saved, but this device couldn’t clear its pending copy. Try again.");
            return false;
        }
        Pending = null;
        return true;
    }
}
