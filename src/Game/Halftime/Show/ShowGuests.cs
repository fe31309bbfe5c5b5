/*
 * Keeps the guest bookings of one preparation in the database and holds no list in memory, so each
 * call works on the rows as they stand. Toggle books or drops an act by its band, RemoveAt drops
 * one by its place, and both drop through Remove, which also closes the gap in the slot numbers.
 * The caller tells whether a place had been promised, and only then does BreakPromise charge the
 * show and the relationship. Promise marks the preparation as confirmed and spreads the goodwill
 * through ChangeRelationships.
 */
using static KEL.BigGame;

namespace KEL;

/// <summary>Who joins a headliner. What a guest is worth stands in <see cref="GuestScoring"/>.</summary>
internal sealed class ShowGuests(int preparationId)
{
    /// <summary>
    /// Toggle holds to this before it inserts, and the news in Promise shows it as the number of
    /// slots.
    /// </summary>
    public const int MostGuests = 3;

    /// <summary>The most that broken promises take from the show.</summary>
    public const int ChangeFloor = -12;

    /// <summary>
    /// Adds up with each broken promise until ChangeFloor stops it: -4, -8, -12, and a fourth still
    /// leaves -12.
    /// </summary>
    private const int ChangeCost = -4;
    private const int GladOfPromise = 2, HurtByRemoval = -5;
    public const int ShownOptions = 30;

    /// <summary>
    /// The left join keeps acts without a relationship row, who then count as 0. The parameters are
    /// numbered because ?1 sits inside the select list; whoever appends a WHERE must pass the
    /// preparation first and its own value as ?2.
    /// </summary>
    private const string Option = """
        SELECT bands.rowid AS BandRowId, bands.name AS ArtistName, bands.genre AS Genre, CAST(COALESCE(relationships.relationValue, 0) AS INTEGER) AS RelationshipScore,
            CAST(COALESCE(bands.USAPop, 0) AS INTEGER) AS PopularityScore,
            EXISTS (SELECT 1 FROM DavevErizezuvFootballGameGuests g WHERE g.PreparationID = ?1 AND g.BandRowId = bands.rowid) AS IsSelected
        FROM bands LEFT JOIN relationships ON relationships.bandRowid = bands.rowid
        """;

    public int Count => Db.ExecuteScalar<int>("SELECT COUNT(*) FROM DavevErizezuvFootballGameGuests WHERE PreparationID = ?", preparationId);

    /// <summary>
    /// This order defines the slots: RemoveAt counts along it and Remove renumbers by it. GuestID
    /// settles ties, so equal SortOrder values still give a stable list.
    /// </summary>
    public List<DavevErizezuvFootballGameGuest> All => Db.Query<DavevErizezuvFootballGameGuest>(
        "SELECT * FROM DavevErizezuvFootballGameGuests WHERE PreparationID = ? ORDER BY SortOrder, GuestID", preparationId);

    /// <summary>Acts who are booked, then the closest ones. Their order is not that of the slots.</summary>
    /// <param name="most">-1 for all.</param>
    public List<DavevErizezuvFootballGameGuestOption> Options(int most = ShownOptions)
    {
        // IsSelected comes first in the sort so that the limit cuts off booked acts last. A
        // negative LIMIT means no limit in SQLite.
        var guests = Db.Query<DavevErizezuvFootballGameGuestOption>($"""
            {Option} WHERE {RivalActs.Performing} ORDER BY IsSelected DESC, RelationshipScore DESC, PopularityScore DESC LIMIT {most}
            """, preparationId, GameManager.bandName);
        // Scoring runs after the query, so what it works out has no say in the order or in who
        // falls past the limit.
        guests.ForEach(GuestScoring.Apply);
        return guests;
    }

    /// <param name="wasPromised">The guest had been promised a place.</param>
    public bool Toggle(int bandRowId, bool wasPromised)
    {
        if (preparationId < 1 || bandRowId < 1)
            return false;
        var guests = All;
        // Looked up before the limit is checked, so that a booked act can still be dropped when
        // all slots are taken.
        if (guests.Find(guest => guest.BandRowId == bandRowId) is { } booked)
        {
            Remove(booked, wasPromised);
            return true;
        }
        if (guests.Count >= MostGuests)
        {
            Warn($"Guest limit reached for preparation {preparationId}.");
            return false;
        }
        if (Db.QueryFirstRecord<DavevErizezuvFootballGameGuestOption>($"{Option} WHERE bands.rowid = ?2 LIMIT 1", preparationId, bandRowId) is not { } added)
            return false;
        GuestScoring.Apply(added);
        // The scores are copied into the row as they are at booking, and this insert is not
        // repeated when the relationship or popularity moves later. Remove keeps SortOrder running
        // from 1 without gaps, so the count plus one is the next free slot: with two guests
        // booked, the new one gets 3.
        Db.Execute("""
            INSERT INTO DavevErizezuvFootballGameGuests (PreparationID, BandRowId, ArtistName, Genre, RelationshipAtSelection, PopularityAtSelection,
                SameGenre, GenreSynergy, ReliabilityScore, UpstageRisk, ControversyRisk, SortOrder)
            VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?)
            """, preparationId, bandRowId, added.ArtistName, added.Genre, added.RelationshipScore, added.PopularityScore,
            added.SameGenre, added.GenreSynergy, added.ReliabilityScore, added.UpstageRisk, added.ControversyRisk, guests.Count + 1);
        return true;
    }

    /// <param name="slot">From 0.</param>
    public bool RemoveAt(int slot, bool wasPromised)
    {
        // A slot past the end finds null and changes nothing, as slot 2 does with only two guests
        // booked.
        if (preparationId < 1 || slot < 0 || All.ElementAtOrDefault(slot) is not { } guest)
            return false;
        Remove(guest, wasPromised);
        return true;
    }

    /// <summary>The guests are promised their places; the first time they are glad of it.</summary>
    public void Promise()
    {
        if (ShowPreparation.Find(preparationId) is not { } preparation)
            return;
        // The preparation was read before this update, so its GuestsConfirmed still tells below
        // whether this is the first promise. Reading it afterwards would always show it as
        // confirmed, and no guest would ever be glad.
        Db.Execute("UPDATE DavevErizezuvFootballGamePreparation SET GuestsConfirmed = 1, UpdatedAt = CURRENT_TIMESTAMP WHERE PreparationID = ?", preparationId);
        var guests = Count;
        if (!preparation.GuestsConfirmed)
            ChangeRelationships(GladOfPromise, "confirmed headliner guest booking");
        var (headline, summary) = guests == 0
            ? ("Halftime team keeps the stage solo",
                "The halftime plan is moving forward without guest performers, keeping the spotlight and risk profile tighter.")
            : ("Halftime guest plan locked in", $"{guests}/{MostGuests} guest performer slots are confirmed for the {GameName} halftime show.");
        LeagueNews.Add($"guest-confirmed-{preparationId}", preparation.GameYear, "Guest Desk", null, null, headline, summary, 60);
    }

    public void ChangeRelationships(int delta, string reason)
    {
        if (preparationId < 1 || delta == 0)
            return;
        // Relationships are changed by name, so a guest whose stored name is blank is passed over.
        foreach (var guest in All.Where(guest => !string.IsNullOrWhiteSpace(guest.ArtistName)))
        {
            PlayerActions.updateRelationship(delta, guest.ArtistName!);
            Tell($"Headliner guest relationship changed by {delta} for {guest.ArtistName}; reason={reason}.");
        }
    }

    private void Remove(DavevErizezuvFootballGameGuest guest, bool wasPromised)
    {
        // Deleted before the list is read again below, so the renumbering sees only those who
        // stay: slots 1 and 3 become 1 and 2. The guest object was read earlier and still serves
        // BreakPromise.
        Db.Execute("DELETE FROM DavevErizezuvFootballGameGuests WHERE GuestID = ?", guest.GuestID);
        if (wasPromised)
            BreakPromise(guest);
        foreach (var (i, next) in All.Index())
            Db.Execute("UPDATE DavevErizezuvFootballGameGuests SET SortOrder = ? WHERE GuestID = ?", i + 1, next.GuestID);
    }

    private void BreakPromise(DavevErizezuvFootballGameGuest guest)
    {
        // COALESCE is needed because SQLite's MAX of two values gives null when either is null.
        // Values are below 0, so MAX keeps the penalty from sinking under the floor: -12 and -4
        // make -16, stored as -12.
        Db.Execute("""
            UPDATE DavevErizezuvFootballGamePreparation SET GuestChangePenalty = MAX(COALESCE(GuestChangePenalty, 0) + ?, ?), UpdatedAt = CURRENT_TIMESTAMP WHERE PreparationID = ?
            """, ChangeCost, ChangeFloor, preparationId);
        Tell($"Applied guest change penalty {ChangeCost} to prep={preparationId}.");
        if (!string.IsNullOrWhiteSpace(guest.ArtistName))
        {
            PlayerActions.updateRelationship(HurtByRemoval, guest.ArtistName);
            Tell($"Guest removal relationship penalty {HurtByRemoval} applied to {guest.ArtistName}.");
        }
        // The key carries the GuestID as well, so two guests dropped from the same preparation
        // have separate keys.
        LeagueNews.Add($"guest-change-{preparationId}-{guest.GuestID}", ShowPreparation.Find(preparationId)?.GameYear ?? 0,
            "Guest Desk", null, null, "Halftime guest booking changes after confirmation",
            $"{Or(guest.ArtistName, "a guest performer")} was removed from the confirmed guest plan, creating relationship fallout and adding performance-risk pressure to the {GameName} halftime build.", 65);
    }
}
