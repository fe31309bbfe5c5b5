/*
 * Releases the player's due discs and then the rivals', each in a Step of its own, once the guard
 * "IntegrityCheck3" has let the run through.
 */
using System.Collections;

namespace KEL;

/// <summary>Friday: the rivals' releases first, then the player's.</summary>
public partial class Item
{
    private const int MostReleases = 3;

    private IEnumerator FridayReleases()
    {
        tempRecordLabel = Attributes.recordLabel;
        if (!IsGuardFree("IntegrityCheck3")) yield break;
        // Set before the first yield, so a run that starts during the pause finds the guard taken.
        SetGuard("IntegrityCheck3", 1);
        yield return null;
        ReleasePlayerDiscs();
        foreach (var disc in Releases.RivalReleasesDue())
            Step("week.rivalRelease", () =>
            {
                if (disc.PlayerAppearsOn) Releases.checkCollabReleases(disc);
                else Releases.ReleaseRival(disc);
            });
    }

    /// <summary>Every approved disc whose date has come, also when its Friday was missed.</summary>
    private void ReleasePlayerDiscs()
    {
        var today = CalendarUtility.DateTimeToUnixEpoch(UIMaster.ConvertToDateTime(GameManager.week, GameManager.year, GameManager.day));
        // A ReleaseDateUNIX of 0 or NULL keeps a disc out, however long it has been approved.
        var due = GameManager.PlayerDataService.Query<Discs>(
            "SELECT * FROM Discs WHERE Player = true AND Artist = ? AND isApproved = 1 AND (Released = false OR Released IS NULL) AND ReleaseDateUNIX > 0 AND ReleaseDateUNIX <= ? ORDER BY DiscID",
            GameManager.bandName, today);
        // Decided before the first release, so all discs of the day get the same answer: 3 due are
        // fine, 4 are spam.
        var spam = due.Count > MostReleases;
        foreach (var disc in due) Step("week.release", () => Releases.checkReleases(disc, spam, due.Count));
        if (spam)
            Queue("You have released too many releases in the same week! Your fans become overwhelmed by so much new material all at once. This may harm your popularity and image", "Too Many Releases");
    }
}
