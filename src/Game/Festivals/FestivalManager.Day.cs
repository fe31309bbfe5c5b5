using static KEL.FestivalDatabaseHelper;

namespace KEL;

/// <summary>The day on which the player goes on stage: its screens wait in the turn's news.</summary>
public static partial class FestivalManager
{
    internal const string DayNews = "Festival Day";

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
            var pay = result.PaymentDisbursed ? $" for {UIMaster.Dollars(result.PaymentAmount)}" : "";
            if (before > 0)
                pay += ", half of it paid at signing";
            if (result.PaymentArrived > 0 && result.PaymentArrived < result.PaymentAmount - before)
                pay += $", {UIMaster.Dollars(result.PaymentArrived)} {(before > 0 ? "now" : "of it")} after your manager's share";
            var merch = result.MerchEarned > 0 ? $" Merch brought in {UIMaster.Dollars(result.MerchEarned)}." : "";
            TurnNews.TellLine("guitar", $"You played {festival?.FestivalName ?? "a festival"} in front of {result.AttendanceCount:N0} people{pay}.{merch}", NewsWeight.Great);
            StatsHooks.OnFestivalPerformanceCompleted(festival?.FestivalName ?? "", result.AttendanceCount, festival?.Region ?? "", GameManager.year);
        }
    }
}
