/*
 * Keeps the headliner's plan in the database while the player edits it: one preparation row, with
 * songs and guests in tables of their own. Each toggle or move reads the current list, checks its
 * limits, writes the change and numbers the list again from 1. That numbering is the rule the rest
 * leans on, since a new entry takes the count plus 1 as its place. Confirming the guests raises
 * relationships once and sets a flag; dropping a promised guest costs relationship and adds to a
 * penalty on the preparation. The bool methods return false when nothing was changed.
 */
namespace KEL;

/// <summary>The headliner's plan: how the show is produced, what is sung, and who joins. Each choice is stored at once; money moves on the day of the game.</summary>
public static partial class DavevErizezuvFootballGameManager
{
    public const int MaxHeadlinerSetlistSongs = 8;
    public const int MaxHeadlinerGuests = 3;

    /// <summary>
    /// Cuts both option lists. Selected entries are sorted first and number at most 8 songs or 3
    /// guests, so the cut can't hide them.
    /// </summary>
    private const int ShownOptions = 30;
    private const int GuestConfirmedDelta = 2;
    private const int GuestRemovedDelta = -5;
    /// <summary>
    /// Added to the preparation for each promised guest who is dropped, down to the floor below:
    /// three removals bring it from 0 to -12, a fourth leaves it there.
    /// </summary>
    private const int GuestChangeCost = -4;
    private const int GuestChangeFloor = -12;

    /// <summary>
    /// The preparation ID must be the first parameter; what the callers append takes its values
    /// from the second on. Acts without a relationship row stay in through the left join and score
    /// 0.
    /// </summary>
    private const string GuestOption = """
        SELECT bands.rowid AS BandRowId, bands.name AS ArtistName, bands.genre AS Genre, CAST(COALESCE(relationships.relationValue, 0) AS INTEGER) AS RelationshipScore,
            CAST(COALESCE(bands.USAPop, 0) AS INTEGER) AS PopularityScore,
            EXISTS (SELECT 1 FROM DavevErizezuvFootballGameGuests g WHERE g.PreparationID = ?1 AND g.BandRowId = bands.rowid) AS IsSelected
        FROM bands LEFT JOIN relationships ON relationships.bandRowid = bands.rowid
        """;

    /// <summary>
    /// The last entry is the fallback of GetPreparationChoiceStats, so the free plan must stay at
    /// the end; it is also the one that raises risk and lowers reception.
    /// </summary>
    private static readonly PreparationChoiceStats[] productions =
    [
        new() { ChoiceKey = "LegacyProduction", RehearsalSpend = 100_000_000, CreativeDirectorHired = true, RiskModifier = -25, ReceptionModifier = 18 },
        new() { ChoiceKey = "BroadcastSpectacle", RehearsalSpend = 10_000_000, CreativeDirectorHired = true, RiskModifier = -18, ReceptionModifier = 12 },
        new() { ChoiceKey = "HeavyRehearsal", RehearsalSpend = 1_000_000, RiskModifier = -10, ReceptionModifier = 7 },
        new() { ChoiceKey = "CreativeDirector", RehearsalSpend = 500_000, CreativeDirectorHired = true, RiskModifier = -6, ReceptionModifier = 5 },
        new() { ChoiceKey = "LeanPrep", RiskModifier = 12, ReceptionModifier = -4 }
    ];

    /// <summary>
    /// A choice that matches no key is treated as "LeanPrep", so callers get stats in any case.
    /// </summary>
    public static PreparationChoiceStats GetPreparationChoiceStats(string? choice) => Array.Find(productions, stats => Same(stats.ChoiceKey, choice)) ?? productions[^1];

    /// <summary>
    /// Should several be pending, the one created last wins.
    /// </summary>
    public static DavevErizezuvFootballGamePreparation? GetActiveHeadlinerPreparation() =>
        Db.QueryFirstRecord<DavevErizezuvFootballGamePreparation>("SELECT * FROM DavevErizezuvFootballGamePreparation WHERE Status = 'Pending' ORDER BY PreparationID DESC LIMIT 1");

    /// <summary>
    /// IDs below 1 give null without a query.
    /// </summary>
    public static DavevErizezuvFootballGamePreparation? GetPreparation(int preparationId) => preparationId < 1 ? null
        : Db.QueryFirstRecord<DavevErizezuvFootballGamePreparation>("SELECT * FROM DavevErizezuvFootballGamePreparation WHERE PreparationID = ? LIMIT 1", preparationId);

    /// <summary>
    /// 0 means that there is no such preparation.
    /// </summary>
    public static int GetPreparationGameYear(int preparationId) => GetPreparation(preparationId)?.GameYear ?? 0;

    /// <summary>
    /// The newest preparation for the invite counts; without one, or for an ID below 1, the year is
    /// 0.
    /// </summary>
    public static int GetPreparationGameYearForInvite(int inviteRowId) => inviteRowId < 1 ? 0
        : Db.ExecuteScalar<int>("SELECT COALESCE(GameYear, 0) FROM DavevErizezuvFootballGamePreparation WHERE InviteRowId = ? ORDER BY PreparationID DESC LIMIT 1", inviteRowId);

    public static void LaunchPreparationDialog(int preparationId) => XamlManager.ShowDavevErizezuvPreparationDialog(preparationId);

    /// <summary>Refused while the player can't pay for it; the earlier choice stays then.</summary>
    public static bool HandlePreparationChoice(int preparationId, string choice)
    {
        // An ID below 1 means the active preparation, so a caller that doesn't know the ID can
        // still store a choice.
        if ((preparationId < 1 ? GetActiveHeadlinerPreparation() : GetPreparation(preparationId)) is not { } preparation)
        {
            Warn("Could not resolve preparation row for choice.");
            return false;
        }
        var stats = GetPreparationChoiceStats(choice);
        // Only checks the balance and takes nothing. A plan without cost passes even when the
        // player is in debt.
        if (stats.RehearsalSpend > 0 && Attributes.money < stats.RehearsalSpend)
        {
            Warn($"Preparation choice blocked: {stats.ChoiceKey} costs ${stats.RehearsalSpend:N0}, player has ${Attributes.money:N0}. No money was charged.");
            return false;
        }
        // All five values are replaced together, so nothing of an earlier choice mixes with the
        // new one. The key is stored as the table spells it, not as the caller wrote it.
        Db.Execute("""
            UPDATE DavevErizezuvFootballGamePreparation SET PrepChoice = ?, RehearsalSpend = ?, CreativeDirectorHired = ?, RiskModifier = ?, ReceptionModifier = ?, UpdatedAt = CURRENT_TIMESTAMP
            WHERE PreparationID = ?
            """, stats.ChoiceKey, stats.RehearsalSpend, stats.CreativeDirectorHired, stats.RiskModifier, stats.ReceptionModifier, preparation.PreparationID);
        UIMaster.RefreshInviteNotifications();
        Tell($"Preparation choice saved: {stats.ChoiceKey}. Production spend will be charged on game day.");
        return true;
    }

    public static int GetPreparationSetlistCount(int preparationId) =>
        Db.ExecuteScalar<int>("SELECT COUNT(*) FROM DavevErizezuvFootballGameSetlistSongs WHERE PreparationID = ?", preparationId);

    /// <summary>Those in the set in their order, then the best of the rest.</summary>
    public static List<DavevErizezuvFootballGameSongOption> GetPreparationSongOptions(int preparationId) => Db.Query<DavevErizezuvFootballGameSongOption>($"""
        SELECT Songs.SongID, Songs.Song AS SongTitle, Songs.Genre AS SongGenre, CAST((COALESCE(WrittenQuality, 0) + COALESCE(RecordedQuality, 0)) / 2 AS INTEGER) AS QualityScore,
            {SongLifetimeStreamsSql} AS StreamScore, COALESCE(ss.SortOrder, 0) AS SortOrder, ss.SongID IS NOT NULL AS IsSelected
        FROM Songs LEFT JOIN DavevErizezuvFootballGameSetlistSongs ss ON ss.PreparationID = ? AND ss.SongID = Songs.SongID
        WHERE {OwnSongs} AND (Recorded = 1 OR Released = 1)
        ORDER BY IsSelected DESC, ss.SortOrder ASC, Released DESC, StreamScore DESC, QualityScore DESC, Songs.SongID DESC LIMIT {ShownOptions}
        """, preparationId, GameManager.bandName);

    /// <summary>
    /// Takes a song out if it is in the set, otherwise adds it at the end. False means a bad ID, a
    /// full set or an unknown song.
    /// </summary>
    public static bool TogglePreparationSetlistSong(int preparationId, int songId)
    {
        if (preparationId < 1 || songId < 1)
            return false;
        var songs = GetSetlist(preparationId);
        if (songs.Exists(song => song.SongID == songId))
        {
            Db.Execute("DELETE FROM DavevErizezuvFootballGameSetlistSongs WHERE PreparationID = ? AND SongID = ?", preparationId, songId);
            // Closes the gap. With songs at 1, 2 and 3, removing the second leaves 1 and 3; the
            // next song would get 2 + 1 = 3 and share a place with the last.
            NormalizeSetlistSortOrder(preparationId);
            return true;
        }
        // Checked after the removal above, so a full set can still be made smaller.
        if (songs.Count >= MaxHeadlinerSetlistSongs)
        {
            Warn($"Setlist limit reached for preparation {preparationId}.");
            return false;
        }
        if (Songs.Find(songId) is not { } added)
            return false;
        // Title, genre, quality and category are stored as they are now; later changes to the song
        // don't reach this row. Quality is the mean of writing and recording: 80 and 70 give 75.
        Db.Execute("INSERT INTO DavevErizezuvFootballGameSetlistSongs (PreparationID, SongID, SongTitle, SongGenre, SortOrder, QualityScore, SongCategory) VALUES (?, ?, ?, ?, ?, ?, ?)",
            preparationId, songId, added.Song, added.Genre, songs.Count + 1, Round((added.WrittenQuality + added.RecordedQuality) * 0.5f), ClassifySongCategory(added));
        return true;
    }

    /// <param name="direction">Places towards the end; below 0 towards the opener.</param>
    public static bool MovePreparationSetlistSong(int preparationId, int songId, int direction)
    {
        if (preparationId < 1 || direction == 0)
            return false;
        var songs = GetSetlist(preparationId);
        // Gives -1 for a song that isn't in the set, which the check below turns away together
        // with targets beyond either end.
        var from = songs.FindIndex(song => song.SongID == songId);
        var to = from + direction;
        if (from < 0 || to < 0 || to >= songs.Count)
            return false;
        // Swaps two songs; those between them keep their places. With A, B, C, D, moving A by 2
        // gives C, B, A, D. Both places come from the list read before, so the second update still
        // sees the old place of the first song.
        PlaceSong(songs[from], songs[to].SortOrder);
        PlaceSong(songs[to], songs[from].SortOrder);
        NormalizeSetlistSortOrder(preparationId);
        return true;
    }

    public static int GetPreparationGuestCount(int preparationId) =>
        Db.ExecuteScalar<int>("SELECT COUNT(*) FROM DavevErizezuvFootballGameGuests WHERE PreparationID = ?", preparationId);

    /// <summary>Those who are booked, then the closest acts. Their order is not that of the slots.</summary>
    public static List<DavevErizezuvFootballGameGuestOption> GetPreparationGuestOptions(int preparationId)
    {
        // The name of the player's band goes to the condition for performing acts, behind the
        // preparation ID that the selection itself needs.
        var guests = Db.Query<DavevErizezuvFootballGameGuestOption>($"""
            {GuestOption} WHERE {RivalActs.Performing} ORDER BY IsSelected DESC, RelationshipScore DESC, PopularityScore DESC LIMIT {ShownOptions}
            """, preparationId, GameManager.bandName);
        // Fills in what the query doesn't select, such as synergy and risks, from the values it
        // does.
        guests.ForEach(ApplyGuestOptionScoring);
        return guests;
    }

    /// <param name="applyConfirmedRemovalPenalty">The guest had been promised a place.</param>
    public static bool TogglePreparationGuest(int preparationId, int bandRowId, bool applyConfirmedRemovalPenalty)
    {
        if (preparationId < 1 || bandRowId < 1)
            return false;
        // Serves three purposes: finding the booking, checking the limit and giving the new guest
        // a place.
        var guests = GetGuests(preparationId);
        if (guests.Find(guest => guest.BandRowId == bandRowId) is { } booked)
        {
            RemoveGuest(booked, applyConfirmedRemovalPenalty);
            return true;
        }
        if (guests.Count >= MaxHeadlinerGuests)
        {
            Warn($"Guest limit reached for preparation {preparationId}.");
            return false;
        }
        if (Db.QueryFirstRecord<DavevErizezuvFootballGameGuestOption>($"{GuestOption} WHERE bands.rowid = ?2 LIMIT 1", preparationId, bandRowId) is not { } added)
            return false;
        // Must come before the insert, which stores the genre match, reliability and risks that
        // the query left unset.
        ApplyGuestOptionScoring(added);
        // Relationship and popularity are kept as they stood at the booking; later changes to the
        // act leave this row alone.
        Db.Execute("""
            INSERT INTO DavevErizezuvFootballGameGuests (PreparationID, BandRowId, ArtistName, Genre, RelationshipAtSelection, PopularityAtSelection,
                SameGenre, GenreSynergy, ReliabilityScore, UpstageRisk, ControversyRisk, SortOrder)
            VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?)
            """, preparationId, bandRowId, added.ArtistName, added.Genre, added.RelationshipScore, added.PopularityScore,
            added.SameGenre, added.GenreSynergy, added.ReliabilityScore, added.UpstageRisk, added.ControversyRisk, guests.Count + 1);
        return true;
    }

    /// <param name="slotIndex">From 0.</param>
    public static bool RemovePreparationGuestAtSlot(int preparationId, int slotIndex, bool applyConfirmedRemovalPenalty)
    {
        // The slot is counted in the stored order of GetGuests, not in the order of the options on
        // screen. A slot beyond the last guest gives null and so false.
        if (preparationId < 1 || slotIndex < 0 || GetGuests(preparationId).ElementAtOrDefault(slotIndex) is not { } guest)
            return false;
        RemoveGuest(guest, applyConfirmedRemovalPenalty);
        return true;
    }

    /// <summary>The guests are promised their places; the first time they are glad of it.</summary>
    public static void ConfirmPreparationGuests(int preparationId)
    {
        if (GetPreparation(preparationId) is not { } preparation)
            return;
        // The preparation was read before this update, so its GuestsConfirmed still tells below
        // whether this is the first time. Reading it again in between would lose the bonus.
        Db.Execute("UPDATE DavevErizezuvFootballGamePreparation SET GuestsConfirmed = 1, UpdatedAt = CURRENT_TIMESTAMP WHERE PreparationID = ?", preparationId);
        var guests = GetPreparationGuestCount(preparationId);
        if (!preparation.GuestsConfirmed)
            ApplyHeadlinerGuestRelationshipDelta(preparationId, GuestConfirmedDelta, "confirmed headliner guest booking");
        // Confirming an empty list is allowed and gets a text of its own; with two guests the
        // summary starts with "2/3".
        var (headline, summary) = guests == 0
            ? ("Halftime team keeps the stage solo", "The halftime plan is moving forward without guest performers, keeping the spotlight and risk profile tighter.")
            : ("Halftime guest plan locked in", $"{guests}/{MaxHeadlinerGuests} guest performer slots are confirmed for the {GameName} halftime show.");
        InsertNplNews($"guest-confirmed-{preparationId}", preparation.GameYear, "Guest Desk", null, null, headline, summary, 60);
    }

    public static void ApplyHeadlinerGuestRelationshipDelta(int preparationId, int delta, string reason)
    {
        if (preparationId < 1 || delta == 0)
            return;
        // Relationships are changed by name, so a guest without one is passed over.
        foreach (var guest in GetGuests(preparationId).Where(guest => !string.IsNullOrWhiteSpace(guest.ArtistName)))
        {
            PlayerActions.updateRelationship(delta, guest.ArtistName!);
            Tell($"Headliner guest relationship changed by {delta} for {guest.ArtistName}; reason={reason}.");
        }
    }

    /// <summary>
    /// Looks at the reception alone: 80 gives 3, 79 gives 1, and below 60 the guests' relationship
    /// stays as it is.
    /// </summary>
    public static int CalculateHeadlinerGuestPerformanceRelationshipDelta(int receptionScore) => receptionScore switch { >= 80 => 3, >= 60 => 1, _ => 0 };

    /// <summary>
    /// The row ID settles equal places, so the order is the same on each read and
    /// NormalizeSetlistSortOrder can rely on it.
    /// </summary>
    internal static List<DavevErizezuvFootballGameSetlistSong> GetSetlist(int preparationId) =>
        Db.Query<DavevErizezuvFootballGameSetlistSong>("SELECT * FROM DavevErizezuvFootballGameSetlistSongs WHERE PreparationID = ? ORDER BY SortOrder, SetlistSongID", preparationId);

    internal static List<DavevErizezuvFootballGameGuest> GetGuests(int preparationId) =>
        Db.Query<DavevErizezuvFootballGameGuest>("SELECT * FROM DavevErizezuvFootballGameGuests WHERE PreparationID = ? ORDER BY SortOrder, GuestID", preparationId);

    /// <summary>
    /// Writes to the database only; the song object keeps its old SortOrder, which the swap in
    /// MovePreparationSetlistSong depends on.
    /// </summary>
    private static void PlaceSong(DavevErizezuvFootballGameSetlistSong song, int place) =>
        Db.Execute("UPDATE DavevErizezuvFootballGameSetlistSongs SET SortOrder = ? WHERE SetlistSongID = ?", place, song.SetlistSongID);

    /// <summary>
    /// Numbers from 1 without gaps and keeps the order; running it again changes nothing.
    /// </summary>
    private static void NormalizeSetlistSortOrder(int preparationId)
    {
        foreach (var (i, song) in GetSetlist(preparationId).Index())
            PlaceSong(song, i + 1);
    }

    private static void NormalizeGuestSortOrder(int preparationId)
    {
        foreach (var (i, guest) in GetGuests(preparationId).Index())
            Db.Execute("UPDATE DavevErizezuvFootballGameGuests SET SortOrder = ? WHERE GuestID = ?", i + 1, guest.GuestID);
    }

    /// <summary>
    /// Shared by both ways of removing a guest. The row goes first, but the object still holds the
    /// name and IDs that the penalties and the news need. Without a promise the guest leaves at no
    /// cost.
    /// </summary>
    private static void RemoveGuest(DavevErizezuvFootballGameGuest guest, bool wasPromised)
    {
        Db.Execute("DELETE FROM DavevErizezuvFootballGameGuests WHERE GuestID = ?", guest.GuestID);
        if (wasPromised)
        {
            ApplyGuestSelectionChangePenalty(guest.PreparationID, GuestChangeCost);
            ApplyGuestRemovalRelationshipPenalty(guest);
            InsertGuestChangeNplNews(guest.PreparationID, guest);
        }
        // Needed in both cases, promised or not, as the next guest gets the count plus 1.
        NormalizeGuestSortOrder(guest.PreparationID);
    }

    private static void ApplyGuestSelectionChangePenalty(int preparationId, int delta)
    {
        // MAX with two values picks the greater one, which for negative numbers is the milder: -10
        // with another -4 would be -14 and stops at -12. A missing penalty counts as 0.
        Db.Execute("""
            UPDATE DavevErizezuvFootballGamePreparation SET GuestChangePenalty = MAX(COALESCE(GuestChangePenalty, 0) + ?, ?), UpdatedAt = CURRENT_TIMESTAMP WHERE PreparationID = ?
            """, delta, GuestChangeFloor, preparationId);
        Tell($"Applied guest change penalty {delta} to prep={preparationId}.");
    }

    private static void ApplyGuestRemovalRelationshipPenalty(DavevErizezuvFootballGameGuest guest)
    {
        // Without a name there is nobody whose relationship could fall; the penalty on the
        // preparation stands even so.
        if (string.IsNullOrWhiteSpace(guest.ArtistName))
            return;
        PlayerActions.updateRelationship(GuestRemovedDelta, guest.ArtistName);
        Tell($"Guest removal relationship penalty {GuestRemovedDelta} applied to {guest.ArtistName}.");
    }

    /// <summary>
    /// The guest's row ID is part of the key, so several removals from one preparation have
    /// different keys.
    /// </summary>
    private static void InsertGuestChangeNplNews(int preparationId, DavevErizezuvFootballGameGuest guest) =>
        InsertNplNews($"guest-change-{preparationId}-{guest.GuestID}", GetPreparationGameYear(preparationId), "Guest Desk", null, null, "Halftime guest booking changes after confirmation",
            $"{Or(guest.ArtistName, "a guest performer")} was removed from the confirmed guest plan, creating relationship fallout and adding performance-risk pressure to the {GameName} halftime build.", 65);
}
