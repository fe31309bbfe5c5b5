/*
 * Serves players' names and careers from two dictionaries in memory. A sync stores the name that a
 * request brings, and a create turns the request's JSON into the record that the list route
 * returns. Bands isn't split by player, so the list and total_bands cover the careers of whoever
 * made them.
 */
using System.Text.Json.Nodes;

namespace KEL.Backend;

/// <summary>Players and their careers.</summary>
public sealed class Account : RouteGroup
{
    /// <summary>The registered careers by their game id.</summary>
    public Dictionary<string, JsonObject> Bands { get; } = [];

    /// <summary>The players' names by their uid.</summary>
    public Dictionary<string, string> Names { get; } = [];

    protected override void Join()
    {
        On("POST /users/sync", request =>
        {
            // A sync without a name leaves the stored one; display_name is null until one was
            // told.
            if (request.Body["display_name"] is { } name)
                Names[request.User!.Uid] = name.ToString();
            return new { user = new { display_name = Names.GetValueOrDefault(request.User!.Uid), total_bands = Bands.Count } };
        });
        On("POST /bands/create", request => new { band = Create(request.Body) });
        On("POST /bands/delete", request =>
        {
            Bands.Remove(request.Body["game_id"]!.ToString());
            return null;
        });
        On("PUT /users/game-settings", _ => null);
        On("POST /notifications/devices/register", _ => new { success = true });
        On("POST /notifications/devices/deactivate", _ => new { success = true });
        On("GET /bands/list", _ => new { bands = Bands.Values });
    }

    private JsonObject Create(JsonObject told)
    {
        var id = told["game_id"]!.ToString();
        // The record is built before it is stored, so Count is still the old one: the first career
        // gets id 1. A known game id has its record replaced.
        return Bands[id] = new JsonObject
        {
            ["id"] = Bands.Count + 1,
            ["game_id"] = id,
            ["name"] = told["name"]?.ToString(),
            ["genre"] = told["genre"]?.ToString(),
            ["formation_week"] = Number("week"),
            ["formation_year"] = Number("year"),
            ["is_active"] = true,
            ["created_at"] = "2026-01-01T12:00:00Z",
        };

        // The formation date wins over the current one; one of them must hold a whole number.
        int Number(string name) => int.Parse((told["formation_" + name] ?? told["current_" + name])!.ToString());
    }
}
