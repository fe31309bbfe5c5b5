/*
 * Saves a card in the GameEvents table, updating the row with the same UniqueID or inserting a new
 * one, with one array of values serving both statements.
 */
namespace KEL;

public static partial class GameEventsManager
{
    /// <summary>Writes a card into the career, in place of the one with its id. That one keeps its chance.</summary>
    internal static void Store(GameEvent card)
    {
        // The order must match the question marks of both statements. UniqueID comes last because
        // the UPDATE needs it in its WHERE clause.
        object?[] cells =
        [
            card.EventName, card.Background, card.Pose, card.Requirements, card.EventText, card.Options,
            card.EventPack, card.EventVers, card.SpecialTag, card.ChoiceDisplayMode, card.UniqueID
        ];
        // UniqueID decides, not Id, which neither statement writes.
        if (Db.ExecuteScalar<int>("SELECT COUNT(*) FROM GameEvents WHERE UniqueID = ?", card.UniqueID) > 0)
        {
            Db.Execute("""
                UPDATE GameEvents SET EventName = ?, Background = ?, Pose = ?, Requirements = ?, EventText = ?, Options = ?, EventPack = ?, EventVers = ?, SpecialTag = ?, ChoiceDisplayMode = ?
                WHERE UniqueID = ?
                """, cells);
        }
        else
        {
            // The chance is appended as the twelfth value, after the eleven shared ones.
            Db.Execute("""
                INSERT INTO GameEvents (EventName, Background, Pose, Requirements, EventText, Options, EventPack, EventVers, SpecialTag, ChoiceDisplayMode, UniqueID, TriggerPercentage)
                VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?)
                """, [.. cells, card.TriggerPercentage]);
        }
    }
}
