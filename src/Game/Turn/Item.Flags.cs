/*
 * Counts down the waiting time of release approvals, decides those that reach 0 by the disc's
 * quality and queues the news, and separately counts the year's awards for the player.
 */
namespace KEL;

/// <summary>Release approvals and awards of the year.</summary>
public partial class Item
{
    /// <summary>The player's label decides on releases whose waiting time is over.</summary>
    public static void CheckReleaseApprovals()
    {
        var db = Db;
        // Runs before the query, so a wait of 1 is decided in this same call. Rows skipped below
        // stay at 0 and are tried again next time.
        db.Execute("Update releaseapprovals Set WaitPeriod = WaitPeriod - 1 WHERE PlayerNotified = 0 AND WaitPeriod > 0");
        foreach (var approval in db.Query<ReleaseApproval>("SELECT * FROM releaseapprovals WHERE PlayerNotified = 0 AND WaitPeriod = 0"))
        {
            if (Discs.Find(approval.DiscID) is not { } disc)
            {
                Log.Warn("Disc Record Not Found");
                continue;
            }
            if (disc.RecordCompanyId != approval.RecordLabelID)
                Log.Info("Record Label has changed");
            var label = LabelRows.InCatalogue(approval.RecordLabelID);
            if (label is null)
            {
                Log.Warn("Record Label Not Found");
                continue;
            }
            Log.Info($"Label Min Quality Requires: {label.MinQuality} Disc Quality: {disc.Quality}");
            // A deluxe disc passes whatever its quality; any other needs at least the minimum, so
            // 60 passes at 60.
            var approved = disc.isDeluxe || disc.Quality >= label.MinQuality;
            if (approved)
                db.Execute("UPDATE Discs SET isApproved = 1, isDeluxeApproved = CASE WHEN isDeluxe THEN 1 ELSE isDeluxeApproved END WHERE DiscID = ?", disc.DiscID);
            db.Execute("UPDATE releaseapprovals SET PlayerNotified = true, ApprovalStatus = ? WHERE RecID = ?", approved, approval.RecID);
            TurnNews.Tell("Release Approval", approval.RecID);
        }
    }

    /// <summary>
    /// The commas around the name make it match whole entries only: "Ann" isn't found in
    /// ",Joanna,".
    /// </summary>
    public static int AwardsWonThisYear() => Awards.Winners().Count(winner =>
        winner.Year == GameManager.year && (winner.Nominee == GameManager.bandName || (winner.Collaborators ?? "").Contains($",{GameManager.bandName},")));
}
