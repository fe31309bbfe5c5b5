/*
 * Keeps the player's careers and the selected one, and updates the list only after the backend has
 * answered. Creating, loading and deleting run inside Try, which logs a failure and throws it on,
 * so callers have to handle it. Changes go through Post, which renews the token first; GetFromApi
 * does that itself for the list. SelectBand finds only what was loaded or created before.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace KEL;

/// <summary>The careers that the backend knows of whoever is signed in. A call that fails leaves the list as it was.</summary>
public sealed class BandManager : SceneComponent
{
    private readonly List<Band> userBands = [];

    public static BandManager Instance => Scene.Ensure<BandManager>("BandManager");

    public IReadOnlyList<Band> UserBands => userBands;
    public Band? CurrentBand { get; set; }

    public Task<Band> CreateNewBand(string name, string genre, int week, int year) => Try("creating band", async () =>
    {
        // Read throws when the answer has no "band", so nothing is added for an answer that can't
        // be used.
        var band = Read<Band>(await Post("/bands/create", new()
        {
            ["game_id"] = Guid.NewGuid().ToString(),
            ["name"] = name,
            ["genre"] = genre,
            ["formation_week"] = week.ToString(),
            ["formation_year"] = year.ToString(),
        }), "band");
        userBands.Add(band);
        CurrentBand = band;
        return band;
    });

    public Task<IReadOnlyList<Band>> LoadUserBands() => Try<IReadOnlyList<Band>>("loading bands", async () =>
    {
        // Read in full before the list is cleared; otherwise a failure would leave it empty.
        var bands = Read<List<Band>>(await CloudAuthManager.Instance.GetFromApi("/bands/list"), "bands");
        userBands.Clear();
        userBands.AddRange(bands);
        // This is the live list: a later load or delete changes what the caller holds.
        return userBands;
    });

    public void SelectBand(string gameId)
    {
        // Find gives null for an unknown ID, so a selection that fails also drops the earlier one.
        CurrentBand = userBands.Find(band => band.game_id == gameId);
        if (CurrentBand is null)
            Log.Error($"[BandManager] Band with ID {gameId} not found");
    }

    public Task DeleteBand(string gameId) => Try("deleting band", async () =>
    {
        await Post("/bands/delete", new() { ["game_id"] = gameId });
        if (userBands.Find(band => band.game_id == gameId) is not { } deleted)
            return false;
        userBands.Remove(deleted);
        if (CurrentBand?.game_id == gameId)
            CurrentBand = null;
        return true;
    });

    /// <summary>The token at hand may be hours old.</summary>
    private static async Task<JsonObject> Post(string endpoint, Dictionary<string, string> form)
    {
        await CloudAuthManager.Instance.RefreshIdToken();
        // PostToApi gives null when it has no token. A failed refresh alone doesn't lead here,
        // because the earlier token is kept and used.
        return await CloudAuthManager.Instance.PostToApi(endpoint, form) ?? throw new InvalidOperationException("Nobody is signed in.");
    }

    private static T Read<T>(JsonObject answer, string member) =>
        answer[member].Deserialize<T>(Json.Plain) ?? throw new JsonException($"The answer has no \"{member}\".");

    private static async Task<T> Try<T>(string what, Func<Task<T>> steps)
    {
        try
        {
            return await steps();
        }
        catch (Exception failure)
        {
            // Only the type is logged, as the message of an ApiException repeats the backend's
            // answer.
            Log.Warn($"[BandManager] Error {what}: {failure.GetType().Name}");
            throw;
        }
    }
}
