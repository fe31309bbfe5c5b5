/*
 * Takes the player's own festival from the stage to the record. ProcessPlayerPerformance leaves an
 * entry with the edition's ID in the turn's news; once the result has been read,
 * OnPerformanceResultsContinue completes the edition, sums it up in a news line and reports the
 * attendance to the statistics. An edition that is missing or already completed is passed over.
 */
using static KEL.FestivalDatabaseHelper;

namespace KEL;

/// <summary>The day on which the player goes on stage: its screens wait in the turn's news.</summary>
public static partial class FestivalManager
{
    internal const string DayNews = "Festival Day";

    /// <summary>
    /// A second call for the same edition adds nothing while its entry is still in the list.
    /// </summary>
    private static void ProcessPlayerPerformance(int instanceId)
    {
        if (!TurnNews.List.Exists(entry => entry.Kind == DayNews && entry.Id == instanceId))
            TurnNews.Tell(DayNews, instanceId);
    }

    /// <summary>The player has read how it went: the festival is over for them.</summary>
    public static void OnPerformanceResultsContinue(FestivalPerformanceResult result)
    {
        if (GetFestivalInstanceById(result.InstanceID) is { IsCompleted: false } edition)
        {
            CompleteFestivalInstance(edition);
            var festival = GetFestivalById(edition.FestivalID);
            var before = GetPlayerLineupInstance(result.InstanceID)?.PaidAtSigning ?? 0;
            var text = $"You played to {result.AttendanceCount:N0} people at {festival?.FestivalName ?? "a festival"}.";
            if (result.PaymentDisbursed)
            {
                // Speaks of the manager's share only if less arrived than was still owed. With a
                // fee of 1000 and 500 paid at signing, 400 arriving is named as the rest; 500
                // arriving adds nothing.
                var now = result.PaymentArrived > 0 && result.PaymentArrived < result.PaymentAmount - before
                    ? $"{(before > 0 ? ". The rest came to " : ", ")}{UIMaster.Dollars(result.PaymentArrived)} after your manager's share" : "";
                text += $" Fee: {UIMaster.Dollars(result.PaymentAmount)}{(before > 0 ? ", half of it paid at signing" : "")}{now}.";
            }
            if (result.MerchEarned > 0)
                text += $" Merch: {UIMaster.Dollars(result.MerchEarned)}.";
            TurnNews.TellLine("guitar", text, NewsWeight.Great);
            StatsHooks.OnFestivalPerformanceCompleted(festival?.FestivalName ?? "", result.AttendanceCount, festival?.Region ?? "", GameManager.year);
        }
    }
}
