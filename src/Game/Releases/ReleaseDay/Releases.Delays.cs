/*
 * Lets a petty label hold back a due record: moves its dates in the database and tells the player.
 * checkReleases calls DelayRelease before it announces or releases anything, and stops there when
 * the answer is true. PutOff counts from each record's own date, so editions that move together
 * keep their distance.
 */
namespace KEL;

/// <summary>A petty label puts off the records of an act that it doesn't get on with.</summary>
public static partial class Releases
{
    /// <summary>How much later a record comes out each time.</summary>
    internal const int WeeksOfDelay = 3;

    private static bool DelayRelease(Discs disc, RecordLabels? label)
    {
        // Counts of 0, 1 and 2 pass, so a record can be put off three times. The label is asked
        // last, only when the roll has come up.
        if (disc.LabelDelays > 2 || Rand.Int(1, 4) != 1 || !PettyLabel.Refuses(label))
            return false;

        // A deluxe edition comes out after its album.
        foreach (var record in Db.Query<Discs>("""
            SELECT DiscID, ReleaseDateUNIX FROM Discs
            WHERE DiscID = ?1 OR ParentDiscID = ?1 AND COALESCE(Released, false) = false AND ReleaseDateUNIX BETWEEN 1 AND ?2
            """, disc.DiscID, GameCalendar.ToSeconds(AfterDelay(disc))))
        {
            // With the album due on day 0, its new date is day 21: an unreleased deluxe edition
            // due on day 14 moves to day 35, one due on day 28 stays.
            PutOff(record);
        }
        ContractManager.WaitForRecord(disc, WeeksOfDelay);
        var format = ReleasePlan.InWords(disc.DiscFormat);
        // PutOff raises the count only in the database, so the disc still holds the number of
        // earlier delays, and 0 means this is the first.
        TurnNews.TellMessage("Petty Label", disc.LabelDelays switch
        {
            0 => $"Your record label has delayed the release of your latest {format}, '{disc.Title}', saying, \"The best release date is actually 3 weeks from now.\"",
            1 => $"Your record label has once again delayed the release of your latest {format}, '{disc.Title}', saying, \"we need to wait a few more weeks.\"",
            _ => $"Your record label says they need to delay the release of your {format}, '{disc.Title}', one last time.",
        });
        return true;
    }

    private static DateTime AfterDelay(Discs disc) => GameCalendar.FromSeconds(disc.ReleaseDateUnix).AddDays(7 * WeeksOfDelay);

    private static void PutOff(Discs disc)
    {
        var date = AfterDelay(disc);
        var (week, year, _) = GameCalendar.DayOf(date);
        Db.Execute($"""
            UPDATE Discs SET ReleaseDateString = ?, ReleaseDateUNIX = ?, WkRelease = WkRelease + {WeeksOfDelay}, weekRelease = ?, yearRelease = ?,
                LabelDelays = COALESCE(LabelDelays, 0) + 1
            WHERE DiscID = ?
            """, date.ToString("yyyy. MM. dd"), GameCalendar.ToSeconds(date), week, year, disc.DiscID);
        AlbumCampaignManager.Postpone(disc.DiscID, date);
    }
}
