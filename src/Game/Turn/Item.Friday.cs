/*
 * Brings out what is due on a Friday: the player's label's releases first, then, a frame later,
 * the player's discs, rival discs and the player's videos. FridayReleases works behind the guard
 * IntegrityCheck3, which RollOver sets back to 0 at the end of the week. Discs and videos are
 * settled one by one through TurnTable, and their news goes to TurnNews. ProcessFridayNpcReleases
 * stands apart from that path and draws how many new AI releases to add.
 */
using System.Collections;

namespace KEL;

/// <summary>Friday's releases.</summary>
public partial class Item
{
    internal IEnumerator FridayReleases()
    {
        tempRecordLabel = Attributes.recordLabel;
        if (!IsGuardFree("IntegrityCheck3"))
            yield break;
        // Set before the work starts, so a second run in the same week stops at the check above.
        SetGuard("IntegrityCheck3", 1);
        Loop.Call(Releases.CheckPlayerLabelReleases);
        yield return null;
        foreach (var release in (Action[])[ReleasePlayerDiscs, ReleaseRivals, ReleasePlayerVideos])
            Loop.Call(release);
    }

    private static void ReleaseRivals()
    {
        foreach (var disc in Releases.RivalReleasesDue())
            TurnTable.Settle("week.rivalRelease", () => ReleaseRival(disc));
    }

    private static void ReleaseRival(Discs disc)
    {
        // Rival discs without the player are simply released. One with the player goes through
        // checkCollabReleases, and an empty result means that no event is raised.
        if (!disc.PlayerAppearsOn)
        {
            Releases.ReleaseRival(disc);
            return;
        }
        if (Releases.checkCollabReleases(disc) == "")
            return;
        var context = new PlaceholderContext();
        context.SetValue("OtherArtist", disc.Artist);
        GameEventsManager.TempEventCheck("newCollabRelease", context);
    }

    /// <summary>Up to six singles and five albums.</summary>
    public static void ProcessFridayNpcReleases()
    {
        var singles = Rand.Int(0, 7);
        var reserved = GetReservedPostAlbumSingleSlots(singles);
        if (singles >= 3)
            Log.Info($"[AddAIRelease] Reserved post-album NPC single slots: {reserved}/{singles}");
        // The reserved slots come first: with 5 singles and 2 reserved, i = 0 and 1 prefer a
        // post-album single and 2 to 4 don't.
        for (var i = 0; i < singles; i++)
            Releases.AddAIRelease("Single", preferPostAlbumSingle: i < reserved);
        for (var albums = Rand.Int(0, 6); albums > 0; albums--)
            Releases.AddAIRelease("Album");
    }

    /// <summary>
    /// Up to 2 singles reserve nothing, 3 or 4 reserve one, and 5 or 6 reserve two in 35 of 100
    /// draws, else one. The result therefore never exceeds the number of singles.
    /// </summary>
    private static int GetReservedPostAlbumSingleSlots(int singles) => singles switch
    {
        < 3 => 0,
        < 5 => 1,
        _ => Rand.Int(0, 100) < 35 ? 2 : 1
    };

    private static void ReleasePlayerVideos()
    {
        // Missed weeks are caught up: a video planned for year 3, week 50 is still due in year 4,
        // week 2, because its year is smaller. A Released of NULL counts as not released.
        var due = Db.Query<MusicVideos>(
            "SELECT *, rowid AS rowid FROM musicvideos WHERE Player = true AND COALESCE(Released, false) = false AND (YearRelease < ? OR YearRelease = ? AND WeekRelease <= ?)",
            GameManager.year, GameManager.year, GameManager.week);
        foreach (var video in due)
        {
            TurnTable.Settle("week.videoRelease", () =>
            {
                if (PlayerActions.checkMusicVideoReleases(video) is { Length: > 0 } news)
                    TurnNews.TellLine("video", news, NewsWeight.Great);
            });
        }
    }

    /// <summary>Every approved disc whose date has come, also when its Friday was missed. A deluxe edition waits until its album is out.</summary>
    internal static List<Discs> ReleasesDue() => Db.Query<Discs>("""
        SELECT * FROM Discs WHERE Player = true AND Artist = ? AND (isApproved = 1 OR isDeluxe = 1 AND isDeluxeApproved = 1)
            AND (Released = false OR Released IS NULL) AND ReleaseDateUNIX > 0 AND ReleaseDateUNIX <= ?
            AND NOT EXISTS (SELECT 1 FROM Discs album WHERE album.DiscID = Discs.ParentDiscID AND COALESCE(album.Released, false) = false) ORDER BY DiscID
        """, GameManager.bandName, GameCalendar.ToSeconds(GameCalendar.Today));

    private static void ReleasePlayerDiscs()
    {
        // The list is read once, before anything comes out. A deluxe edition whose album is
        // released in this loop isn't in it and waits for a later run, and each disc gets the same
        // count.
        var due = ReleasesDue();
        var spam = due.Count >= Releases.SpamReleases;
        foreach (var disc in due)
            TurnTable.Settle("week.release", () => Release(disc, due.Count));
        if (spam)
            TellOfTooManyReleases();
    }

    /// <summary>A deluxe edition that an old career planned stands under its album's title and has its own as an alias.</summary>
    private static void Release(Discs disc, int count)
    {
        // Only a deluxe disc with an alias takes the second branch, where the returned news is
        // told here and the week's count plays no part.
        if (!disc.isDeluxe || string.IsNullOrEmpty(disc.DeluxeAlias))
            Releases.checkReleases(disc, count >= Releases.SpamReleases, count);
        else if (Releases.checkDeluxeReleases(disc) is { Length: > 0 } news)
            TurnNews.TellLine("compact-disc", news, NewsWeight.Great);
    }

    /// <param name="act">Whose public it is, of the player's label; none for the player's own.</param>
    internal static void TellOfTooManyReleases(string? act = null) => TurnNews.TellLine("compact-disc",
        act is null ? "You have released too many releases in the same week! Your fans become overwhelmed by so much new material all at once. This may harm your popularity and image"
            : $"Too many of {act.Possessive()} releases have come out in the same week! So much new material all at once overwhelms fans, and may harm the act's popularity.");
}
