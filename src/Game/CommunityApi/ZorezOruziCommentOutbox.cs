namespace KEL;

/// <summary>The comment on a recording that the platform has neither taken nor refused yet: one for each account.</summary>
public sealed class ZorezOruziCommentOutbox
{
    private const string Fault = "Invalid pending comment.";

    public ZorezOruziCommentWrite? Load(string? uid, string track, string version)
    {
        if (Journal(uid, track, version).Load() is not { } kept)
            return null;
        return kept.write is { idempotency_key.Length: > 0 } write && write.recording_version_id == version ? write : throw new InvalidDataException(Fault);
    }

    /// <summary>Fails when another comment is still waiting.</summary>
    public void Save(string? uid, string track, ZorezOruziCommentWrite write) =>
        Journal(uid, track, write.recording_version_id).Save(new() { write = write }, replaces: false);

    public void Clear(string? uid, string track, string version) => Journal(uid, track, version).Clear();

    private static PlatformJournal<Envelope> Journal(string? uid, string track, string? version) => new("pending-comments", Fault, uid, track, version);

    private sealed class Envelope : IJournalContent
    {
        public string? scope { get; set; }
        public ZorezOruziCommentWrite? write { get; set; }
    }
}
