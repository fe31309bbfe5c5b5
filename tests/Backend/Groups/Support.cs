/*
 * Answers the support routes from lists in memory: saved careers, bug reports with their comments,
 * and pictures. The handlers that Join registers share Saves and Reports, so a report that is
 * posted shows up in later reads and can be commented on by its id. Report, Comment and Attachment
 * build the JSON for the threads at the start and for what players send, which keeps both in one
 * shape. Picture addresses in that JSON lead back to the files route here.
 */
using System.Text.Json.Nodes;

namespace KEL.Backend;

/// <summary>The support desk. It keeps what players report, and has three threads already.</summary>
public sealed class Support : RouteGroup
{
    /// <summary>The files of the careers that came along, by the id they got.</summary>
    public List<IReadOnlyList<FormPart>> Saves { get; } = [];

    /// <summary>The latest last.</summary>
    public List<JsonObject> Reports { get; } =
    [
        Report("Sound", "The crowd at my show in Lisbon is silent, whatever I play.", "resolved", 0,
            Comment("admin", "Thank you! The next version lets them sing again.", 3, "crowd.gif")),
        Report("Lost progress",
            "After the festival my career is back in week 12. I had just signed with Paper Lantern, and everything that came after is gone: two singles, a video and my best chart place so far.",
            "needs_info", 2, Comment("admin", "We are sorry to hear that. Can you attach your career to a new report, please?", 5),
            Comment("user", "I will do that tonight.", 6), Comment("admin", "We have it, and can see the missing weeks.", 8)),
        Report("Other", "A fan club for my drummer would be nice.", "closed", 0)
    ];

    protected override void Join()
    {
        On("POST /saves", request =>
        {
            // Added before it is counted, so ids start at 1 and id n belongs to Saves[n - 1].
            Saves.Add(request.Form());
            return new { id = Saves.Count };
        });
        On("POST /bug-reports", request =>
        {
            // A lookup, since several screenshots share one name and a missing name gives an empty
            // sequence instead of an exception.
            var form = request.Form().ToLookup(part => part.Name);
            var report = Report(Field("issue_type"), Field("description"), "open", 0);
            (report["id"], report["app_version"], report["save_id"], report["created_at"]) =
                ($"report {Reports.Count + 1}", Field("app_version"), Field("save_id"), "2026-05-20T10:00:00Z");
            report["screenshot_urls"] =
                new JsonArray([.. form["screenshots"].Select(picture => JsonValue.Create($"{TestServer.Address}/files/{picture.File}"))]);
            Reports.Add(report);
            return new { ok = true };

            // A part that is missing or has no text becomes "", so reports can be sent with gaps.
            string Field(string name) => form[name].FirstOrDefault()?.Text ?? "";
        });
        On("GET /bug-reports", _ => new { reports = Reports });
        On("GET /bug-reports/{id}",
            request => Find(request) is { } report ? new { report, comments = report["comments"] } : Answer.Refuse(404, "REPORT_NOT_FOUND"));
        On("POST /bug-reports/{id}/comments", request =>
        {
            if (Find(request) is not { } report)
                return Answer.Refuse(404, "REPORT_NOT_FOUND");
            // Only "closed" refuses; a "resolved" thread still takes comments.
            if (report["status"]!.ToString() == "closed")
                return Answer.Refuse(409, "REPORT_CLOSED");
            // A comment comes as JSON or as a form. With JSON the form stays empty, so there are
            // no attachments; with a form, First throws if no part is named "body".
            var form = request.Body.Count > 0 ? [] : request.Form();
            var comment = Comment("user", request.Body["body"]?.ToString() ?? form.First(part => part.Name == "body").Text, 20);
            comment["attachments"] = new JsonArray([.. form.Where(part => part.Name == "attachments").Select(file => Attachment(file.File!))]);
            ((JsonArray)report["comments"]!).Add(comment.DeepClone());
            return new { comment };
        });
        // The ending alone decides the picture, case included: "crowd.gif" gets the GIF, any other
        // name the drawn photo. Uploaded screenshots are therefore not what comes back.
        OnOpen("GET /files/{name}", request => request.Values["name"].EndsWith(".gif", StringComparison.Ordinal)
            ? new Answer(200, Assets.Bytes("Gifs/idk-rock1")!, "image/gif") : new Answer(200, Pictures.EncodePng(Photo()), "image/png"));
    }

    private static Picture Photo()
    {
        // The f suffixes keep the divisions from rounding to 0. Red runs from 0.2 to about 0.69
        // and blue from 0.4 to about 0.9, so no channel passes 1.
        var photo = new Picture(90, 160);
        for (var y = 0; y < photo.Height; y++)
        {
            for (var x = 0; x < photo.Width; x++)
                photo[x, y] = new Rgba(0.2f + x / 180f, 0.3f, 0.4f + y / 320f);
        }

        return photo;
    }

    private JsonObject? Find(Request request) => Reports.Find(report => report["id"]!.ToString() == request.Values["id"]);

    /// <summary>
    /// Comments must come oldest first, as the last one gives last_comment_at. That date is copied
    /// as a string because a JSON node can't have two parents. The creation day is the number of
    /// comments plus one: three comments give 2026-05-04. The "0" before it allows for eight
    /// comments at most.
    /// </summary>
    private static JsonObject Report(string type, string description, string status, int unread, params JsonObject[] comments) => new()
    {
        ["id"] = $"report about {type}", ["issue_type"] = type, ["description"] = description, ["status"] = status,
        ["app_version"] = "1.0", ["user_unread_count"] = unread, ["created_at"] = $"2026-05-0{comments.Length + 1}T09:30:00Z",
        ["last_comment_at"] = comments.LastOrDefault()?["created_at"]?.ToString(), ["comments"] = new JsonArray(comments)
    };

    private static JsonObject Comment(string author, string body, int day, params string[] files) => new()
    {
        ["id"] = $"comment {author} {day}", ["author_type"] = author, ["body"] = body, ["created_at"] = $"2026-05-{day:00}T14:05:00Z",
        ["attachments"] = new JsonArray([.. files.Select(Attachment)])
    };

    private static JsonObject Attachment(string file) => new() { ["type"] = "image", ["url"] = $"{TestServer.Address}/files/{file}", ["original_name"] = file };
}
