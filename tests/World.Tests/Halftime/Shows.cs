/*
 * Sets up a headliner for the halftime tests by writing to the game's database. Agree comes first
 * and returns the preparation id that MakeStar and the tests pass on.
 */
namespace KEL.Desktop.Tests;

internal static class Shows
{
    /// <summary>The league wants the player, who has recorded these songs.</summary>
    /// <returns>The preparation's id.</returns>
    public static int Agree(params string[] songs)
    {
        Db.Execute("UPDATE bandmembers SET singing = 82, rapping = 60, dancing = 75, live = 80, chemistry = 70");
        Db.Execute("INSERT INTO DavevErizezuvFootballGameHistory (InviteRowId, GameYear, GameWeek, GameDay, EventDateIso, Role, ResponseStatus, Accepted) VALUES (1, 1, 6, 7, '', 'Headliner', 'Accept', 1)");
        // last_insert_rowid() is the history row inserted just above, so no other insert may come
        // between the two.
        Db.Execute("INSERT INTO DavevErizezuvFootballGamePreparation (HistoryID, InviteRowId, GameYear, GameWeek, GameDay, EventDateIso, Status) VALUES (last_insert_rowid(), 1, 1, 6, 7, '', 'Pending')");
        // Read before the songs are added, because their inserts would change the last id.
        var preparation = (int)Db.getLastInsertRowId();
        // The songs get rising values: 74, 79, 84 and so on, up to 94 for a fifth.
        foreach (var (index, song) in songs.Index())
            Given.Song(song, 74 + index * 5);
        return preparation;
    }

    /// <summary>Everybody knows and loves the player, and no expense is spared.</summary>
    public static void MakeStar(int preparation)
    {
        Given.Fame(95);
        Attributes.AddArtistHype(null, 90);
        DavevErizezuvFootballGameManager.ApplyNplRelationshipDelta(80);
        Attributes.money = 200_000_000;
        DavevErizezuvFootballGameManager.HandlePreparationChoice(preparation, "LegacyProduction");
    }
}
