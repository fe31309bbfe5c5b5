/*
 * Builds the studio's web requests and turns their answers into RecordingApiResult. Get, Create,
 * GetCreditBalance and PutLyrics go through Request, where Make builds the call and Shape judges
 * the answer. On the way out, a local career id in the query or body is swapped for the backend's
 * through StudioCareer, so callers keep to local ids. An answer counts as a success only while the
 * account and the credit environment it was asked for still hold.
 */
using System.Collections;
using System.Net.Http.Headers;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace KEL;

public sealed partial class SongRecordingService
{
    private const float PatienceInSeconds = 30;
    private const string CareerInQuery = "career_id=";

    private readonly SignedCalls calls = new();

    private static string ApiRoot => CloudAuthManager.Address + "/music/recordings";
    private static string CreditRoot => CloudAuthManager.Address + "/iap/song-credits";
    private static string AppearanceRoot => CloudAuthManager.Address + "/bands/artist-appearance";

    public void Get<T>(string path, string uid, Action<RecordingApiResult<T>> done) where T : class => Run(Request("GET", path, null, null, uid, done));

    /// <summary>Asks for a recording. The same submission may be sent as often as it takes.</summary>
    public void Create(RecordingSubmission submission, string uid, Action<RecordingApiResult<SongRecordingTake>> done) =>
        Run(Request("POST", "", submission.request_json ?? JsonSerializer.Serialize(submission.request, Json.Plain), submission.key, uid, done));

    public void Create(SongRecordingRequest request, string key, string uid, Action<RecordingApiResult<SongRecordingTake>> done) =>
        Create(new RecordingSubmission { request = request, key = key }, uid, done);

    public void GetCreditBalance(string uid, Action<RecordingApiResult<SongCreditBalance>> done) =>
        Run(Request("GET", "", null, null, uid, done, CreditRoot));

    /// <summary>
    /// Shape marks only POSTs as uncertain, so a lost PUT comes back as a plain failure.
    /// SongStudioLyricsWrite therefore reads the lyrics again to learn whether they landed.
    /// </summary>
    public void PutLyrics(StudioLyricsWrite body, string uid, Action<RecordingApiResult<StudioLyricsDocument>> done) =>
        Run(Request("PUT", "/lyrics", JsonSerializer.Serialize(body, Json.Plain), null, uid, done));

    /// <summary>Sends one request and tells how it ended, always and once.</summary>
    /// <param name="key">By which the backend knows a request that it gets again.</param>
    /// <param name="root">The recordings', unless another is named.</param>
    private IEnumerator Request<T>(string method, string path, string? body, string? key,
        string uid, Action<RecordingApiResult<T>> done, string? root = null) where T : class
    {
        // Noted once per request; Make and the answer's check both compare with it.
        var environment = SongCreditEnvironment;
        var isRecordings = root is null;
        return calls.Send(this, uid, Make,
            call => done(Shape<T>(call, method == "POST", environment, CurrentUid == uid && SongCreditEnvironment == environment)), () => true);

        WebCall? Make()
        {
            // After a switch of environment no call is built, since its header and career id would
            // belong to the old one.
            if (SongCreditEnvironment != environment)
                return null;
            // "/connect" must send the local id, because it is the request that asks for the
            // backend's. Addresses under another root aren't translated either.
            var translates = isRecordings && path != "/connect";
            var address = (root ?? ApiRoot) + (translates ? WithStudioCareer(path, uid, environment) : path);
            var content = body is null ? null
                : new StringContent(translates ? BodyWithStudioCareer(body, uid, environment) : body, new MediaTypeHeaderValue("application/json"));
            var call = new WebCall(method, address, content) { Redirects = false, Timeout = PatienceInSeconds };
            if (isRecordings || root == CreditRoot)
                call.Header("X-Song-Credit-Environment", environment);
            if (body is not null && !string.IsNullOrEmpty(key))
                call.Header("Idempotency-Key", key);
            return call;
        }
    }

    private static RecordingApiResult<T> Shape<T>(WebCall? call, bool isPost, string environment, bool isCurrent) where T : class
    {
        if (call is null)
            return RecordingApiResult<T>.SignedOut();
        // Only a POST can leave it open whether something was made, so other methods never count
        // as uncertain.
        var result = new RecordingApiResult<T> { Status = call.Status, Uncertain = isPost && ApiAnswer.IsUncertain(call.Status) };
        if (call.Succeeded && isCurrent)
        {
            result.Value = !IsAboutCredits<T>() || HasBalance(call.Text) ? ApiAnswer.Read<T>(call.Text) : null;
            // A value for the wrong environment, or with a negative balance, stays in Value but
            // isn't a success.
            result.Succeeded = result.Value is not null && CountsHere(result.Value, environment);
            // A POST that went through with an unreadable answer may still have taken effect, so
            // it is uncertain and not failed.
            result.Uncertain = isPost && result.Value is null;
        }
        if (result.Succeeded)
            return result;
        result.Rejected = isPost && RecordingResponsePolicy.IsConfirmedRejection(call.Status, call.Text);
        result.ErrorCode = ApiAnswer.ErrorCode(call);
        return result;
    }

    private static bool IsAboutCredits<T>() => typeof(T) == typeof(RecordingCapabilities) || typeof(T) == typeof(SongCreditBalance);

    /// <summary>A balance that was left out isn't one of 0.</summary>
    private static bool HasBalance(string text)
    {
        try
        {
            // The balance must be a whole number that fits an int, and "enabled" must be missing,
            // null, true or false. So 5 passes, while "5", 2.5 or a missing balance fail.
            return Json.Parse(text) is JsonObject answer && answer["credit_balance"] is JsonValue balance && balance.GetValueKind() is JsonValueKind.Number &&
                balance.TryGetValue<int>(out _) && answer["enabled"]?.GetValueKind() is null or JsonValueKind.True or JsonValueKind.False or JsonValueKind.Null;
        }
        catch (JsonException)
        {
            return false;
        }
    }

    private static bool CountsHere(object answer, string environment) => answer switch
    {
        SongCreditBalance balance => balance.environment == environment && balance.credit_balance >= 0,
        RecordingCapabilities studio => studio.credit_environment == environment && studio.credit_balance >= 0,
        _ => true,
    };

    private string WithStudioCareer(string path, string uid, string environment)
    {
        var at = path.IndexOf(CareerInQuery, StringComparison.Ordinal);
        if (at < 0)
            return path;
        // In "/lyrics?career_id=abc&song_id=7" the name is found at 8, so the value starts at 18
        // and ends before the "&" at 21. Without an "&" it runs to the end.
        at += CareerInQuery.Length;
        var end = path.IndexOf('&', at) is var next and >= 0 ? next : path.Length;
        // The id is unescaped for the lookup, as the keys hold plain ids, and escaped again for
        // the address.
        return path[..at] + Uri.EscapeDataString(StudioCareer(uid, environment, Uri.UnescapeDataString(path[at..end]))!) + path[end..];
    }

    private string BodyWithStudioCareer(string body, string uid, string environment)
    {
        // The body must be a JSON object; anything else throws here. One without a career_id in
        // text form is sent as it is.
        var content = JsonNode.Parse(body)!.AsObject();
        if (content["career_id"] is not JsonValue value || !value.TryGetValue<string>(out var local))
            return body;
        var studio = StudioCareer(uid, environment, local);
        // An id without an entry comes back unchanged, also one that is the backend's already, as
        // in the body of "/sync". The text then isn't written anew.
        if (studio == local)
            return body;
        content["career_id"] = studio;
        return content.ToJsonString(Json.Plain);
    }
}
