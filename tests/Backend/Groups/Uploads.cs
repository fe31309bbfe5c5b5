using System.Text.Json.Nodes;

namespace KEL.Backend;

/// <summary>What careers tell of their results. The online charts are made from it.</summary>
public sealed class Uploads : RouteGroup
{
    /// <summary>The latest figures by career, release and region.</summary>
    public Dictionary<(string Game, string Disc, string Region), JsonObject> Sales { get; } = [];

    /// <summary>Every place on a chart that arrived, as often as it came.</summary>
    public List<JsonObject> Charts { get; } = [];

    /// <summary>The latest looks by career and artist.</summary>
    public Dictionary<(string Game, string Artist), JsonObject> Appearances { get; } = [];

    /// <summary>The latest facts, picture addresses and covers of bands, by route and career.</summary>
    public Dictionary<(string Route, string Game), JsonObject> Bands { get; } = [];

    /// <summary>What players did, in order and each deed once.</summary>
    public List<JsonObject> Events { get; } = [];

    /// <summary>Who sent a career's figures.</summary>
    public Dictionary<string, string> Owners { get; } = [];

    protected override void Join()
    {
        On("POST /uploadSales", request =>
        {
            foreach (var sale in Records(request, "sales"))
            {
                Sales[(Text(sale, "game_id"), Text(sale, "disc_id"), Text(sale, "region"))] = sale;
                Owners[Text(sale, "game_id")] = request.User!.Uid;
            }
            return new { success = true };
        });
        On("POST /uploadCharts", request =>
        {
            Charts.AddRange(Records(request, "charts"));
            return new { success = true };
        });
        On("POST /bands/artist-appearance", request =>
        {
            Appearances[(Text(request.Body, "game_id"), Text(request.Body, "artist_key"))] = request.Body;
            return new { success = true };
        });
        foreach (var route in (string[])["/bands/meta", "/bands/avatar-urls", "/bands/cover-art"])
        {
            On("POST " + route, request =>
            {
                Bands[(route, Text(request.Body, "game_id"))] = request.Body;
                return new { success = true };
            });
        }

        On("POST /events", request =>
        {
            Events.AddRange(Records(request, "events").Where(told => !Events.Exists(known => Text(known, "idempotency_key") == Text(told, "idempotency_key"))));
            return new { success = true };
        });
    }

    internal static string Text(JsonObject record, string name) => record[name]?.ToString() ?? "";

    private static IEnumerable<JsonObject> Records(Request request, string name) => request.Body[name]!.AsArray().OfType<JsonObject>();
}
