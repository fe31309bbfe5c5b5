using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace KEL;

/// <summary>
/// Keeps a recording that was asked for on disk until the studio has taken or refused it. Whatever happens in between, it is
/// sent again with the same key and text, so that it is made and paid for once.
/// </summary>
public sealed class RecordingRequestJournal
{
    private readonly string _path;
    private readonly string _career;
    private readonly int _song;

    public RecordingRequestJournal(string directory, string uid, string career, int song)
    {
        if (string.IsNullOrEmpty(uid) || string.IsNullOrEmpty(career) || song < 1)
            throw new ArgumentException("Recording scope is required.");
        (_career, _song) = (career, song);
        _path = Path.Combine(directory, Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes($"{uid}|{career}|{song}"))) + ".json");
    }

    /// <summary>The one that waits for its answer. A file that can't be one is put aside, so that the song can be recorded again.</summary>
    public RecordingSubmission? Load()
    {
        if (!File.Exists(_path))
            return null;
        if (Read<RecordingSubmission>(_path) is not { } pending)
        {
            PutAside();
            return null;
        }
        var fault = Fault(pending);
        if (fault is null)
            return pending;
        PutAside();
        throw new InvalidDataException(fault);
    }

    /// <summary>A new one, or the one that waits already, as it was.</summary>
    public RecordingSubmission Prepare(SongRecordingRequest request, RecordingLyricsBaseline? baseline)
    {
        if (request.career_id != _career || request.song_id != _song)
            throw new ArgumentException("Wrong recording scope.");
        if (Load() is { } pending)
            return pending;
        var submission = new RecordingSubmission { key = $"{Guid.NewGuid()}", request = request, request_json = Text(request), lyrics_baseline = baseline };
        try
        {
            SafeFile.Write(_path, Encoding.UTF8.GetBytes(Text(submission)), replaces: false);
        }
        catch (IOException error)
        {
            return Load() ?? throw new IOException("Recording request could not be saved.", error);
        }
        return Load() ?? throw new IOException("Recording request could not be saved.");
    }

    /// <summary>The lyrics that the song had when a take was asked for.</summary>
    public RecordingLyricsBaseline? LoadLyricsBaseline(string? recordingId)
    {
        if (!Guid.TryParse(recordingId, out _))
            return null;
        var path = BaselinePath(recordingId);
        return File.Exists(path) ? Read<RecordingLyricsBaseline>(path) : null;
    }

    public void SaveLyricsBaseline(string recordingId, RecordingLyricsBaseline? baseline)
    {
        if (baseline is null)
            return;
        var path = BaselinePath(recordingId);
        if (!File.Exists(path))
            Keep(path, Text(baseline));
        else if (!IsSame(File.ReadAllText(path), Text(baseline)))
            throw new InvalidOperationException("Recording lyric baseline changed.");
    }

    /// <summary>The studio makes the take. Safe to repeat after the game was killed anywhere in it.</summary>
    public void Acknowledge(string key, string recordingId)
    {
        if (Load() is not { } pending || pending.key != key || !Guid.TryParse(recordingId, out _))
            throw new InvalidOperationException("Invalid recording acknowledgement.");
        SaveLyricsBaseline(recordingId, pending.lyrics_baseline);
        var mark = $"{_path}.accepted.{key}";
        if (!File.Exists(mark))
            Keep(mark, recordingId);
        else if (File.ReadAllText(mark) != recordingId)
            throw new InvalidOperationException("Recording acknowledgement changed.");
        Acknowledge(key);
    }

    /// <summary>The studio has refused it for good.</summary>
    public void Acknowledge(string key)
    {
        if (Load() is not { } pending)
            return;
        if (pending.key != key)
            throw new InvalidOperationException("Recording acknowledgement mismatch.");
        File.Delete(_path);
    }

    private string? Fault(RecordingSubmission pending)
    {
        if (pending.request is not { } request || !Guid.TryParse(pending.key, out _) || request.career_id != _career || request.song_id != _song)
            return "Pending recording scope or request is invalid.";
        return pending.request_json is { } sent && !IsSame(sent, Text(request)) ? "Pending recording body does not match its snapshot." : null;
    }

    private void PutAside()
    {
        Log.Warn("[RecordingRequestJournal] A pending recording can't be read; the list of takes tells whether it was made.");
        File.Move(_path, _path + ".damaged", overwrite: true);
    }

    private string BaselinePath(string recordingId) => $"{_path}.lyrics-baseline.{recordingId}";

    private static string Text(object content) => JsonSerializer.Serialize(content, Json.Plain);

    private static T? Read<T>(string path) where T : class
    {
        try
        {
            return JsonSerializer.Deserialize<T>(File.ReadAllText(path), Json.Plain);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private static bool IsSame(string one, string other)
    {
        try
        {
            return JsonNode.DeepEquals(JsonNode.Parse(one), JsonNode.Parse(other));
        }
        catch (JsonException)
        {
            return false;
        }
    }

    private static void Keep(string path, string text)
    {
        try
        {
            SafeFile.Write(path, Encoding.UTF8.GetBytes(text), replaces: false);
        }
        catch (IOException) when (File.Exists(path) && File.ReadAllText(path) == text)
        {
            // Somebody else has kept the same.
        }
    }
}
