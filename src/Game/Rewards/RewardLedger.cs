using System.Text.Json;
using System.Text.Json.Nodes;

namespace KEL;

/// <summary>
/// Which rewards a career has been paid, kept in its own database. Money and entry are saved together, so that each reward
/// comes once, however the game ended meanwhile.
/// </summary>
/// <param name="setting">The row that holds them.</param>
internal sealed class RewardLedger(string setting)
{
    /// <summary>Why nothing can be paid now; none when it can. In the middle of a day it could be taken back, or saved without the rest.</summary>
    public static string? Obstacle =>
        !GameManager.isGameActive ? "Open the career it belongs to."
        : GameManager.currentState == GameManager.State.Loading || GameManager.HoldSaves || Db.IsInTransaction ? "Please wait until the days have passed."
        : null;

    public JsonObject? Find(string id) => Load()[id] as JsonObject;

    /// <summary>Pays what hasn't been paid yet. It counts once it is saved; until then this fails, and may be tried again.</summary>
    /// <returns>Whether it was paid now.</returns>
    public bool Pay(string id, JsonObject entry, Action pay)
    {
        if (Obstacle is { } reason)
            throw new InvalidOperationException(reason);
        var ledger = Load();
        var isNew = !ledger.ContainsKey(id);
        var isSaved = GameManager.SaveWith(() =>
        {
            if (!isNew)
                return;
            entry["applied_at"] = DateTime.UtcNow.ToString("O");
            ledger[id] = entry;
            Db.InTransaction(() =>
            {
                DatabaseSetting.Write(setting, ledger.ToJsonString());
                pay();
            });
        });
        UIMaster.updateHeaderUI();
        return isSaved ? isNew : throw new IOException("The game could not be saved.");
    }

    private JsonObject Load()
    {
        try
        {
            return JsonNode.Parse(DatabaseSetting.Read(setting) is { Length: > 0 } text ? text : "{}") as JsonObject ?? [];
        }
        catch (JsonException failure)
        {
            Log.Warn($"[Rewards] {setting} can't be read: {failure.Message}");
            return [];
        }
    }
}
