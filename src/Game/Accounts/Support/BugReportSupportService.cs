/*
 * Talks to the support desk over HTTP for the screens that list, read, answer and send reports.
 * Each public method builds a path and perhaps a body, and passes them to Send, which adds the
 * token, tries again after a refused one and turns failures into SupportError. The text that comes
 * back goes through Parse, Part and Read, which accept an answer either bare or wrapped under one
 * of several names. No state is kept here between calls; who is signed in comes from
 * CloudAuthManager and AccountSession.
 */
using System.Net.Http.Headers;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace KEL;

/// <summary>The support desk: takes reports, lists those of whoever is signed in, and carries their replies. What fails is a <see cref="SupportError"/>.</summary>
public static class BugReportSupportService
{
    private const string Reports = "/bug-reports";
    /// <summary>
    /// The longer wait is for calls that may carry files.
    /// </summary>
    private const float Patience = 20, PatienceWithFiles = 60;

    private static readonly JsonSerializerOptions reading = new(Json.Plain) { Converters = { new NumberOrText() } };

    /// <param name="status">Only those of this status.</param>
    /// <param name="limit">0 for as many as the desk gives.</param>
    public static async Task<List<BugReportData>> ListReports(string? status = null, int limit = 0)
    {
        List<string> query = [];
        if (!string.IsNullOrWhiteSpace(status))
            query.Add("status=" + Uri.EscapeDataString(status.Trim()));
        if (limit > 0)
            query.Add($"limit={limit}");
        // A status of " open " and a limit of 20 give "/bug-reports?status=open&limit=20"; with
        // neither there is no question mark.
        var answer = Parse(await Send("GET", Reports + (query.Count > 0 ? "?" + string.Join('&', query) : "")));
        // The list may be the whole answer or stand under one of these names. An empty answer
        // gives an empty list, not null.
        return Read<List<BugReportData>>(answer as JsonArray ?? Part(answer, "reports", "bug_reports", "data")) ?? [];
    }

    public static async Task<BugReportData> GetReport(string reportId)
    {
        var answer = Parse(await Send("GET", PathOf(reportId)));
        var report = Part(answer, "report", "bug_report", "data") ?? answer;
        var read = Read<BugReportData>(report) ?? new();
        // Comments may stand beside the report instead of in it; when they do, they replace those
        // read with the report.
        if (Part(answer, "comments") is { } comments)
            read.comments = Read<List<BugReportCommentData>>(comments);
        return read;
    }

    /// <returns>The comment that was made; without an id when the desk only says that there is one.</returns>
    public static async Task<BugReportCommentData> ReplyToReport(string reportId, string body,
        string? parentCommentId = null, IReadOnlyList<SupportFile>? attachments = null)
    {
        // Files without bytes are dropped first, because what is left decides both the form of the
        // body and the patience: JSON without files, multipart with them.
        var files = attachments?.Where(file => file.Bytes.Length > 0).ToList() ?? [];
        var parent = string.IsNullOrWhiteSpace(parentCommentId) ? null : parentCommentId;
        var answer = Parse(await Send("POST", PathOf(reportId) + "/comments", () => files.Count > 0
            ? Form([("body", body), ("parent_comment_id", parent)], "attachments", files)
            : new StringContent(JsonSerializer.Serialize(new { body, parent_comment_id = parent }), MediaTypeHeaderValue.Parse("application/json")),
            files.Count > 0 ? PatienceWithFiles : Patience));
        return Read<BugReportCommentData>(Part(answer, "comment", "data") ?? answer) ?? new();
    }

    /// <summary>Hands over the files of a career, and returns the id by which a report names them.</summary>
    public static async Task<string> UploadSave(IReadOnlyList<SupportFile> files,
        IEnumerable<(string Name, string? Value)> fields, Action<float> progress, CancellationToken stop)
    {
        var answer = Parse(await Send("POST", "/saves", () => Form(fields, "save", files), PatienceWithFiles, progress, stop));
        // Takes "id", or else the first of "ids": {"ids":[7,8]} gives "7". An empty list counts as
        // no id and throws, since a report couldn't name the files.
        return (Part(answer, "id") ?? (Part(answer, "ids") as JsonArray)?.FirstOrDefault())?.ToString()
            ?? throw new SupportError(0, null, "Save upload response missing id(s)");
    }

    /// <summary>
    /// The answer isn't read; a refusal still arrives as a SupportError from Send. Without
    /// screenshots the fields go as an ordinary URL-encoded form.
    /// </summary>
    public static Task SubmitBugReport(IEnumerable<(string Name, string? Value)> fields,
        IReadOnlyList<SupportFile> screenshots, Action<float> progress, CancellationToken stop) =>
        Send("POST", Reports, () => screenshots.Count > 0 ? Form(fields, "screenshots", screenshots)
            : new FormUrlEncodedContent(Given(fields).Select(field => KeyValuePair.Create(field.Name, field.Value))), PatienceWithFiles, progress, stop);

    /// <summary>A token that isn't taken any more is renewed once.</summary>
    private static async Task<string> Send(string method, string path, Func<HttpContent>? body = null,
        float patience = Patience, Action<float>? progress = null, CancellationToken stop = default)
    {
        // Runs twice at most: first with the token at hand, then, only after a 401, with a renewed
        // one. The body is a function so that each round sends fresh content.
        for (var isSecond = false; ; isSecond = true)
        {
            var token = await GetIdToken(isSecond) ?? throw new SupportError(401, "NOT_AUTHENTICATED", "Not authenticated");
            // Remembered before sending, to notice below whether the account changed while the
            // call was under way.
            var session = AccountSession.Instance.CaptureSession();
            using var call = new WebCall(method, CloudAuthManager.Address + path, body?.Invoke()) { Timeout = patience };
            call.Header("Authorization", "Bearer " + token);
            call.Header("X-Device-ID", Machine.Device.Id);
            call.Header("X-App-Version", Machine.Device.Version);
            // Declared after the call and therefore disposed before it, so a late cancellation
            // can't abort a call that is already disposed.
            using var ending = stop.Register(call.Abort);
            var sending = call.Send();
            // Progress is polled and not pushed: each turn reports what is sent so far and yields.
            // The last value reported can be less than the whole.
            while (progress is not null && !sending.IsCompleted)
            {
                progress(call.Sent);
                await Task.Yield();
            }
            await sending;
            // Checked before success, so that even a good answer isn't handed to another player
            // than the one who asked.
            if (!AccountSession.Instance.IsCurrentSession(session))
                throw new SupportError(401, "NOT_AUTHENTICATED", "Somebody else has signed in");
            if (call.Succeeded)
                return call.Text;
            if (call.Status == 401 && !isSecond)
                continue;
            var error = ParseSupportError(call);
            // The query is cut off for the log: "/bug-reports?status=open" is written as
            // "/bug-reports".
            Log.Warn($"[BugReportSupportService] {method} {path.Split('?')[0]} failed: {call.Status} {error.Code} {call.Error}");
            throw error;
        }
    }

    /// <summary>
    /// Null covers a failed sign-in, an empty token and an exception alike; Send makes a 401 of it.
    /// </summary>
    private static async Task<string?> GetIdToken(bool forceRefresh)
    {
        if (!await CloudAuthManager.Instance.EnsureSignedIn())
            return null;
        try
        {
            return await Cloud.Accounts.Token(forceRefresh) is { Length: > 0 } token ? token : null;
        }
        catch (Exception failure)
        {
            Log.Warn("[BugReportSupportService] There is no token: " + failure.Message);
            return null;
        }
    }

    /// <summary>
    /// Escaping keeps an id within one segment: "a/b" becomes "a%2Fb". A blank id throws before
    /// anything is sent, as it would otherwise address the whole list.
    /// </summary>
    private static string PathOf(string reportId) =>
        string.IsNullOrWhiteSpace(reportId) ? throw new SupportError(0, "MISSING_REPORT_ID", "Missing report id")
        : $"{Reports}/{Uri.EscapeDataString(reportId)}";

    private static MultipartFormDataContent Form(IEnumerable<(string Name, string? Value)> fields, string fileField, IReadOnlyList<SupportFile> files)
    {
        var form = new MultipartFormDataContent();
        foreach (var (name, value) in Given(fields))
            form.Add(new StringContent(value), name);
        // The files all go under the same field name, as repeated parts.
        foreach (var file in files)
        {
            var content = new ByteArrayContent(file.Bytes);
            content.Headers.ContentType = MediaTypeHeaderValue.Parse(file.ContentType);
            form.Add(content, fileField, file.FileName);
        }
        return form;
    }

    /// <summary>
    /// Leaves out fields that are null or blank, so callers can pass optional values without
    /// checking them.
    /// </summary>
    private static IEnumerable<(string Name, string Value)> Given(IEnumerable<(string Name, string? Value)> fields) =>
        fields.Where(field => !string.IsNullOrWhiteSpace(field.Value)).Select(field => (field.Name, field.Value!));

    /// <summary>
    /// Understands three shapes: {"error":{"code":…,"message":…}}, the same two keys without the
    /// wrapper, and {"error":"text"}. Anything else falls back to the call's own error. A 409
    /// without a code is taken as REPORT_CLOSED.
    /// </summary>
    private static SupportError ParseSupportError(WebCall call)
    {
        JsonObject? answer = null;
        try
        {
            answer = Parse(call.Text) as JsonObject;
        }
        catch (SupportError)
        {
            // What stands before the backend may refuse in words of its own.
        }
        var error = answer?["error"];
        var told = error as JsonObject ?? (error is null ? answer : null);
        return new SupportError(call.Status, told?["code"]?.ToString() ?? (call.Status == 409 ? "REPORT_CLOSED" : null),
            told?["message"]?.ToString() ?? (error is JsonValue ? error.ToString() : call.Error));
    }

    /// <summary>
    /// Gives the first of the names that has a value, so their order is their rank. A JSON null
    /// counts as missing, and an answer that isn't an object has no parts.
    /// </summary>
    private static JsonNode? Part(JsonNode? answer, params ReadOnlySpan<string> names)
    {
        foreach (var name in names)
        {
            if ((answer as JsonObject)?[name] is { } part)
                return part;
        }

        return null;
    }

    private static T? Read<T>(JsonNode? node) where T : class => Try(() => node.Deserialize<T>(reading));
    private static JsonNode? Parse(string text) => string.IsNullOrWhiteSpace(text) ? null : Try(() => Json.Parse(text));

    /// <summary>
    /// Turns unreadable JSON into a SupportError, so that callers have one kind of failure to
    /// handle. Its status is 0 because the fault was found here and not told by HTTP.
    /// </summary>
    private static T Try<T>(Func<T> read)
    {
        try
        {
            return read();
        }
        catch (JsonException)
        {
            throw new SupportError(0, null, "The answer can't be read.");
        }
    }
}
