namespace KEL;

/// <summary>What a week does to a record deal.</summary>
public static partial class ContractManager
{
    private const int LateAlbum = -5, WeeksBetweenReminders = 4, WeeksForASingle = 8;

    public static void WeeklyChecks()
    {
        // Offers wait for whoever can't open them.
        if (!Item.IsAwayForAWeek)
        {
            Db.Execute("UPDATE contractoffers SET isActive = 0 WHERE weeks <= 0 AND isActive = 1");
            Db.Execute("UPDATE contractoffers SET weeks = weeks - 1 WHERE weeks > 0 AND isActive = 1");
            TellOfLastWeek();
        }
        if (playerContract.RecordLabel != "")
        {
            playerContract.TimeSinceSigning++;
            CheckFixedTerm();
            CheckAlbumCycle();
        }
        GameManager.SaveGame();
    }

    private static void TellOfLastWeek()
    {
        string[] labels = [.. ContractOffersItemModel.Open().Where(offer => offer.LastWeek != "").Select(offer => offer.recordCompanyName).Distinct()];
        if (labels.Length > 0)
            TurnNews.TellLine("file-signature", $"You have one more week to accept the offer of {labels.Listed()}.", NewsWeight.Lasting);
    }

    public static void CheckFixedTerm()
    {
        var deal = playerContract;
        if (deal.ContractLength != DealLength.FixedTerm)
            return;
        if (--deal.FixedTermLeft <= 0)
        {
            EndCurrentContract();
        }
        else if (deal.FixedTermLeft is WeeksForAnAlbum + WeeksBetweenReminders or WeeksForASingle && WarnOfTerm(deal.FixedTermLeft) is { Length: > 0 } warning)
        {
            TurnNews.TellLine("clock", warning, NewsWeight.Lasting);
        }
    }

    /// <summary>What the label itself puts off isn't late, even when the player was.</summary>
    internal static void WaitForRecord(Discs disc, int weeks)
    {
        if (playerContract.ContractLength == DealLength.AlbumCycles && disc.DiscFormat != "Single")
            playerContract.CycleTimeLeft = Math.Max(playerContract.CycleTimeLeft, 1) + weeks;
        GoalsManager.WaitForRecord(weeks);
    }

    /// <summary>For how long the label still waits for an album that is late.</summary>
    private static int WeeksOfGrace => playerContract.CycleLength * 52 / 2 + playerContract.CycleTimeLeft + 1;

    /// <summary>What an album that is late leads to; empty while there is time.</summary>
    internal static string WarnOfLateAlbum() => playerContract is { ContractLength: DealLength.AlbumCycles, CycleTimeLeft: < 1 } deal
        ? $"{deal.RecordLabel} is waiting for your album, and likes you less every week. In {WeeksOfGrace} week(s) it will drop you.".WithPlurals() : "";

    /// <summary>A late album costs goodwill every week, and the deal after half a cycle.</summary>
    public static void CheckAlbumCycle()
    {
        var deal = playerContract;
        if (deal.ContractLength != DealLength.AlbumCycles || --deal.CycleTimeLeft >= 1)
            return;
        UpdateLabelRelationship(new RecentAction
        {
            ActionType = "Missed Deadline (Album Cycle)", ActionDescription = "Missed album deadline", Effect = LateAlbum, isDynamicText = true
        }, LateAlbum);
        if (WeeksOfGrace < 1)
            EndCurrentContract(isTerminated: true);
        else if (deal.CycleTimeLeft % WeeksBetweenReminders == 0)
            TurnNews.TellLine("clock", SongsAtStake > 0 ? $"{WarnOfLateAlbum()} {Loss}" : WarnOfLateAlbum(), NewsWeight.Lasting);
    }
}
