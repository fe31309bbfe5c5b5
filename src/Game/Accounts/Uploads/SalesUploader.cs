using System.Collections;

namespace KEL;

/// <summary>Tells the backend what a career has achieved. One upload runs at a time; the turn waits for none.</summary>
public static partial class SalesUploader
{
    private const int MostRecords = 100;
    private const float Breath = 0.1f, StatusStays = 3;

    /// <summary>An upload that never ended would hold up all later ones.</summary>
    private const float PatienceInSeconds = 100;

    /// <summary>What the turn has asked for while another upload was running.</summary>
    private static readonly Queue<Action> due = [];

    static SalesUploader()
    {
        GameManager.OnLeaveCareer(due.Clear);
        Loop.OnReset(() =>
        {
            due.Clear();
            (isUploading, uploadStatus, totalChunks, completedChunks) = (false, "", 0, 0);
            StatusChanged = null;
        });
    }

    /// <summary>The status has another text, or an upload has begun or ended.</summary>
    public static event Action? StatusChanged;

    public static bool isUploading { get; private set; }

    /// <summary>What the profile shows of the last upload; it disappears after a while.</summary>
    public static string uploadStatus { get; private set; } = "";

    public static int totalChunks { get; private set; }
    public static int completedChunks { get; private set; }

    /// <summary>Results count only for players with an address.</summary>
    private static bool HasAccount => CloudAuthManager.Instance is { IsLoggedIn: true, IsAnonymous: false };

    /// <summary>The button of the profile.</summary>
    public static void ShowAdBeforeUpload()
    {
        if (HasAccount)
            UploadSales();
    }

    public static void SetProfileStatus(string message)
    {
        uploadStatus = message;
        StatusChanged?.Invoke();
    }

    /// <summary>Refused while another upload runs. Whoever has begun one ends it.</summary>
    internal static bool TryBeginUpload()
    {
        if (isUploading)
            return false;
        isUploading = true;
        StatusChanged?.Invoke();
        return true;
    }

    /// <summary>The upload is over; what had to wait for it goes next.</summary>
    internal static void EndUpload()
    {
        isUploading = false;
        StatusChanged?.Invoke();
        XamlRoutineRunner.Start(HideStatus(uploadStatus));
        while (!isUploading && due.TryDequeue(out var next))
            next();
    }

    private static void Run(UploadWords words, Func<UploadWords, IEnumerator> steps)
    {
        if (!TryBeginUpload())
        {
            Log.Warn($"[SalesUploader] {words.Name} upload already in progress");
            return;
        }
        completedChunks = 0;
        SetProfileStatus(words.Start);
        XamlRoutineRunner.Start(Steps());

        IEnumerator Steps()
        {
            yield return Wait.Try(steps(words), failure =>
            {
                Log.Warn($"[SalesUploader] {words.Failed}{failure.Message}");
                SetProfileStatus(words.Failed + failure.Message);
            });
            EndUpload();
        }
    }

    /// <summary>Sends a hundred records at a time, and stops at the first refusal.</summary>
    /// <param name="done">Everything has arrived.</param>
    private static IEnumerator Send<T>(UploadWords words, IReadOnlyList<T> records, Action? done = null)
    {
        var issuing = Cloud.Accounts.Token();
        yield return Wait.For(issuing);
        if ((issuing.IsCompletedSuccessfully ? issuing.Result : null) is not { Length: > 0 } token)
        {
            SetProfileStatus(words.Failed + "No authenticated user found");
            yield break;
        }
        var chunks = records.Chunk(MostRecords).ToList();
        totalChunks = chunks.Count;
        SetProfileStatus(string.Format(words.First, totalChunks));
        foreach (var chunk in chunks)
        {
            using var call = CallFor(words.Path, new Dictionary<string, T[]> { [words.Member] = chunk }, token);
            yield return Wait.For(call.Send());
            if (!call.Succeeded)
                throw new HttpRequestException(string.Format(words.ChunkFailed, completedChunks + 1, call.Error));
            completedChunks++;
            SetProfileStatus(string.Format(words.Progress, completedChunks, totalChunks));
            yield return Wait.RealSeconds(Breath);
        }
        done?.Invoke();
        SetProfileStatus(words.Done);
        Log.Info($"[SalesUploader] {words.Path}: {records.Count} records uploaded");
    }

    private static WebCall CallFor(string path, object body, string? token)
    {
        var call = new WebCall("POST", CloudAuthManager.Address + path, Json.Body(body)) { Timeout = PatienceInSeconds };
        call.Header("Authorization", "Bearer " + token);
        return call;
    }

    private static IEnumerator HideStatus(string shown)
    {
        yield return Wait.RealSeconds(StatusStays);
        if (!isUploading && uploadStatus == shown)
            SetProfileStatus("");
    }

    /// <summary>What players read of an upload, and how the backend calls it.</summary>
    private sealed record UploadWords(string Name, string Path, string Member, string Start,
        string Failed, string First, string Progress, string ChunkFailed, string Done)
    {
        public static readonly UploadWords Sales = new("Sales", "/uploadSales", "sales", "Starting upload...", "Upload failed: ",
            "Uploading 0 of {0} chunks...", "Uploaded {0} of {1} chunks...", "Failed to upload chunk {0}: {1}", "Upload completed successfully!");

        public static readonly UploadWords Charts = new("Chart", "/uploadCharts", "charts", "Starting chart upload...",
            "Chart upload failed: ", "Uploading charts: 0 of {0} chunks...", "Uploaded {0} of {1} chart chunks...",
            "Failed to upload chart chunk {0}: {1}", "Chart upload completed successfully!");
    }
}
