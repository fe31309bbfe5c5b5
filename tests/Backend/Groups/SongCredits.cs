/*
 * Answers for the advertising side of song credits. A client reserves a session, then asks for its
 * status; no route moves a session on, so a test has to change Sessions and Progress between the
 * calls.
 */
namespace KEL.Backend;

/// <summary>Counts videos toward song credits. What the advertising service has confirmed, a test says.</summary>
public sealed class SongCredits : RouteGroup
{
    public const string Unit = "unit-rewarded";

    /// <summary>Each reserved video and what became of it: "pending_verification", "progress_recorded", "credited" ...</summary>
    public Dictionary<string, string> Sessions { get; } = [];

    /// <summary>
    /// Reported unchanged, both as progress and as today's verified ads; reserving a video doesn't
    /// raise it.
    /// </summary>
    public int Progress { get; set; } = 2;

    protected override void Join()
    {
        On("GET /rewards/song-credits", request => Status(request, ""));
        On("GET /rewards/song-credits/sessions/{id}",
            request => Sessions.ContainsKey(request.Values["id"]) ? Status(request, request.Values["id"]) : Answer.Refuse(404, "SESSION_NOT_FOUND"));
        On("POST /rewards/song-credits/sessions", request =>
        {
            var id = Guid.NewGuid().ToString();
            // Stored before the answer goes out, so the client can ask for this session at once.
            Sessions[id] = "pending_verification";
            return new
            {
                session_id = id,
                environment = Environment(request),
                status = Sessions[id],
                ssv_custom_data = "data-" + id,
                placement = new { ad_unit_id = Unit }
            };
        });
    }

    private static string Environment(Request request) => request.Header("X-Song-Credit-Environment");

    /// <summary>
    /// The general route passes an empty session: no entry is found for it, so the status is empty
    /// too, while the limits and progress are still reported.
    /// </summary>
    private object Status(Request request, string session) => new
    {
        enabled = true,
        eligible = true,
        environment = Environment(request),
        status = Sessions.GetValueOrDefault(session, ""),
        session_id = session,
        ads_per_credit = 3,
        progress_ads = Progress,
        verified_ads_today = Progress,
        daily_ad_limit = 10,
        credits_earned_today = 0,
        daily_credit_limit = 0,
    };
}
