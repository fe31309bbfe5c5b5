using System.Text.Json;

namespace KEL;

/// <summary>Keeps what is known of the world and the player at a week's end: the background of every post.</summary>
public static class WorldStateSaver
{
    /// <summary>A career opens and goes on without it: what fails is reported, and all stays as it was.</summary>
    public static void SaveCurrentWorldState(bool saveSnapshot, bool pushToVedizaTurnService) =>
        TurnTable.Settle("worldState", () => Save(saveSnapshot, pushToVedizaTurnService));

    private static void Save(bool saveSnapshot, bool pushToVedizaTurnService)
    {
        var world = WorldStateBuilder.BuildWorldState();
        var state = JsonSerializer.Serialize(world, Json.Plain);
        var player = PlayerStateJsonBuilder.BuildPlayerStateJson();
        Db.Execute("""
            INSERT INTO WorldState (id, game_id, state_json, player_state_json, updated_at) VALUES (1, ?, ?, ?, CURRENT_TIMESTAMP)
            ON CONFLICT DO UPDATE SET game_id = excluded.game_id, state_json = excluded.state_json, player_state_json = excluded.player_state_json, updated_at = excluded.updated_at
            """, Attributes.gameID, state, player);
        Log.Info("WorldState saved");
        if (saveSnapshot)
            SaveWorldStateSnapshot(world, player);
        if (pushToVedizaTurnService)
            VedizaTurnService.Instance.PostGenerateVedizaTurn(Attributes.gameID, state, player);
    }

    public static void SaveWorldStateSnapshot(CurrentWorldState worldState, string playerJson) =>
        Db.Execute("INSERT INTO WorldStateSnapshots (game_id, snapshot_json, player_state_json, turn_week, turn_year) VALUES (?, ?, ?, ?, ?)",
            Attributes.gameID, JsonSerializer.Serialize(worldState, Json.Plain), playerJson, worldState.TurnWeek, worldState.TurnYear);

    /// <summary>The last week's end; none before the career's first one.</summary>
    internal static WorldState? Current => Db.QueryFirstRecord<WorldState>("SELECT * FROM WorldState");
}
