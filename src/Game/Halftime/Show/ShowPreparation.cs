/*
 * Stores and finds the preparation row that the rest of the show's planning hangs on. Open creates
 * the row for an accepted invite or refreshes the one it has, and Produce writes the chosen
 * production into it. Active and Find read it back, and Produce uses either one, depending on
 * whether it is given an id. No state is kept here between calls, so a row read earlier doesn't
 * show later updates.
 */
using static KEL.BigGame;

namespace KEL;

/// <summary>A headliner's plan, from the day the player accepts until the show is over: its production here, its songs in <see cref="ShowSetlist"/>, those who join in <see cref="ShowGuests"/>. Each choice is stored at once; money moves on the day of the game.</summary>
internal static class ShowPreparation
{
    /// <summary>
    /// Several rows may be pending; the one with the highest id wins.
    /// </summary>
    public static DavevErizezuvFootballGamePreparation? Active => Db.QueryFirstRecord<DavevErizezuvFootballGamePreparation>(
        "SELECT * FROM DavevErizezuvFootballGamePreparation WHERE Status = 'Pending' ORDER BY PreparationID DESC LIMIT 1");

    /// <summary>
    /// Ids below 1 stand for no preparation and give null without a query.
    /// </summary>
    public static DavevErizezuvFootballGamePreparation? Find(int preparationId) => preparationId < 1 ? null
        : Db.QueryFirstRecord<DavevErizezuvFootballGamePreparation>(
            "SELECT * FROM DavevErizezuvFootballGamePreparation WHERE PreparationID = ? LIMIT 1", preparationId);

    /// <summary>
    /// Goes by the invite rather than the preparation, whatever its status. A stored year of null
    /// comes back as 0, the same as for an invalid id.
    /// </summary>
    public static int YearOfInvite(int inviteRowId) => inviteRowId < 1 ? 0
        : Db.ExecuteScalar<int>(
            "SELECT COALESCE(GameYear, 0) FROM DavevErizezuvFootballGamePreparation WHERE InviteRowId = ? ORDER BY PreparationID DESC LIMIT 1", inviteRowId);

    public static void Open(int inviteRowId, Invites? invite, DavevErizezuvInvitePayload? payload, bool isNegotiated)
    {
        // An invite without a usable year falls back to the current game year, so the date can be
        // worked out either way.
        var date = DateIn(invite is { Year: >= 1 } ? invite.Year : GameManager.year);
        // There is one row per invite, which needs InviteRowId to be unique in the table. Opening
        // the same invite again updates the date, history and negotiated control, but leaves the
        // production choice, the guest penalty and the Created columns alone. A completed show
        // stays completed; a row in any other status becomes pending again.
        Db.Execute("""
            INSERT INTO DavevErizezuvFootballGamePreparation (HistoryID, InviteRowId, GameYear, GameWeek, GameDay, EventDateIso, Status, CreativeControlNegotiated,
                CreatedWeekTotal, CreatedWeek, CreatedYear, CreatedDay, UpdatedAt)
            VALUES (?, ?, ?, ?, ?, ?, 'Pending', ?, ?, ?, ?, ?, CURRENT_TIMESTAMP)
            ON CONFLICT (InviteRowId) DO UPDATE SET HistoryID = excluded.HistoryID, GameYear = excluded.GameYear, GameWeek = excluded.GameWeek, GameDay = excluded.GameDay,
                EventDateIso = excluded.EventDateIso, CreativeControlNegotiated = excluded.CreativeControlNegotiated, UpdatedAt = excluded.UpdatedAt,
                Status = CASE Status WHEN 'Completed' THEN Status ELSE 'Pending' END
            """, GameInvite.HistoryIdOf(inviteRowId), inviteRowId, date.GameYear, date.GameWeek, date.GameDay, date.EventDateIso, isNegotiated,
            payload?.CreatedWeekTotal ?? GameManager.weekTotal, invite?.Week ?? GameManager.week,
            invite?.Year ?? GameManager.year, invite?.Day ?? GameManager.day);
    }

    /// <summary>Refused while the player can't pay for it; the earlier choice stays then.</summary>
    public static bool Produce(int preparationId, string choice)
    {
        if ((preparationId < 1 ? Active : Find(preparationId)) is not { } preparation)
        {
            Warn("Could not resolve preparation row for choice.");
            return false;
        }
        // An unknown choice gives the last entry of ShowProduction, which costs nothing.
        var stats = ShowProduction.Find(choice);
        if (!Attributes.CanPay(stats.RehearsalSpend))
        {
            Warn($"Preparation choice blocked: {stats.ChoiceKey} costs ${stats.RehearsalSpend:N0}, player has ${Attributes.money:N0}. No money was charged.");
            return false;
        }
        // The figures are copied into the row and replace those of the earlier choice, so going
        // from 10,000,000 to 1,000,000 leaves 1,000,000 rather than the sum. The id comes from the
        // row found, as the argument may be below 1.
        Db.Execute("""
            UPDATE DavevErizezuvFootballGamePreparation SET PrepChoice = ?, RehearsalSpend = ?, CreativeDirectorHired = ?, RiskModifier = ?, ReceptionModifier = ?, UpdatedAt = CURRENT_TIMESTAMP
            WHERE PreparationID = ?
            """, stats.ChoiceKey, stats.RehearsalSpend, stats.CreativeDirectorHired, stats.RiskModifier, stats.ReceptionModifier, preparation.PreparationID);
        UIMaster.RefreshInviteNotifications();
        Tell($"Preparation choice saved: {stats.ChoiceKey}. Production spend will be charged on game day.");
        return true;
    }
}
