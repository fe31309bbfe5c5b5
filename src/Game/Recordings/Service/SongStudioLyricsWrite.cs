namespace KEL;

/// <summary>The lyrics that the studio holds for a song. Revision 0: none yet.</summary>
public sealed class StudioLyricsDocument
{
    public string? lyrics { get; set; }
    public int revision { get; set; }
}

public sealed class StudioLyricsWrite
{
    public string? career_id { get; set; }
    public int song_id { get; set; }
    public string? lyrics { get; set; }

    /// <summary>The revision that is replaced.</summary>
    public int expected_revision { get; set; }
}

/// <summary>
/// Gives the studio a song's lyrics without losing newer ones unseen. It is done only when the studio shows this very text at a
/// newer revision, whatever its answer to the writing was.
/// </summary>
public sealed class SongStudioLyricsWrite
{
    private const string Conflict = "LYRICS_VERSION_CONFLICT";

    private readonly ISongStudioLyricsApi api;
    private readonly string uid;
    private readonly string career;
    private readonly int song;
    private readonly string text;
    private readonly Func<bool> current;
    private readonly Action<RecordingApiResult<StudioLyricsDocument>> done;
    private bool canOverrule;

    private SongStudioLyricsWrite(ISongStudioLyricsApi api, string uid, string career, int song, string text,
        Func<bool> current, Action<RecordingApiResult<StudioLyricsDocument>> done, bool useLatestLocal) =>
        (this.api, this.uid, this.career, this.song, this.text, this.current, this.done, canOverrule) =
            (api, uid, career, song, text, current, done, useLatestLocal);

    /// <param name="revision">The studio's, as it was seen last; none when it wasn't.</param>
    /// <param name="current">Whether anybody still waits. Afterwards nothing more is sent or told.</param>
    /// <param name="useLatestLocal">This text wins over another one that the studio holds.</param>
    public static void Run(ISongStudioLyricsApi api, string uid, string career, int song, string text, int? revision,
        Func<bool> current, Action<RecordingApiResult<StudioLyricsDocument>> done, bool useLatestLocal)
    {
        var write = new SongStudioLyricsWrite(api, uid, career, song, text, current, done, useLatestLocal);
        if (revision is { } known)
            write.Put(known);
        else
            write.Read(write.PutUnlessThere);
    }

    private void Read(Action<RecordingApiResult<StudioLyricsDocument>> then) =>
        api.Get<StudioLyricsDocument>("/lyrics" + SongStudioContext.Query(career, song), uid, answer =>
        {
            if (!current())
                return;
            if (answer.Succeeded && RecordingLyricsPolicy.ValidDocument(answer.Value))
                then(answer);
            else
                done(new() { Status = answer.Status, ErrorCode = answer.ErrorCode ?? "LYRICS_RESPONSE_INVALID" });
        });

    private void PutUnlessThere(RecordingApiResult<StudioLyricsDocument> found)
    {
        var document = found.Value!;
        if (document.lyrics == text)
            done(found);
        else if (document.revision == 0 || canOverrule)
            Put(document.revision);
        else
            Refuse(document);
    }

    private void Put(int expected)
    {
        if (!current())
            return;
        var body = new StudioLyricsWrite { career_id = career, song_id = song, lyrics = text, expected_revision = expected };
        api.PutLyrics(body, uid, written =>
        {
            if (!current())
                return;
            if (written.Succeeded && HasLanded(written.Value, expected))
                done(written);
            else
                Read(found => Settle(written, found, expected));
        });
    }

    private void Settle(RecordingApiResult<StudioLyricsDocument> written, RecordingApiResult<StudioLyricsDocument> found, int expected)
    {
        if (HasLanded(found.Value, expected))
        {
            done(found);
        }
        else if (canOverrule && written is { Status: 409, ErrorCode: Conflict })
        {
            canOverrule = false;
            Put(found.Value!.revision);
        }
        else
        {
            Refuse(found.Value!);
        }
    }

    private bool HasLanded(StudioLyricsDocument? document, int expected) =>
        RecordingLyricsPolicy.ValidDocument(document) && document!.lyrics == text && document.revision > expected;

    private void Refuse(StudioLyricsDocument document) => done(new() { Status = 409, ErrorCode = Conflict, Value = document });
}
