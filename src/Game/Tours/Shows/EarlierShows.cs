namespace KEL;

/// <summary>Careers begun earlier kept what an evening left, not how much of it was the player's.</summary>
internal static class EarlierShows
{
    /// <summary>The last tour is remembered. The others are reckoned once, with the deal and the manager of that day: whoever comes later changes nothing.</summary>
    internal static void Complete()
    {
        var diary = GameManager.Career.tourDiary;
        var share = Gigs.TourShare();
        var withoutManager = 1 - Attributes.ManagersPart();
        foreach (var tour in Db.Query<Shows>("SELECT * FROM shows WHERE pastEvent = true AND earned IS NULL ORDER BY year, week, day, RecId")
            .GroupBy(show => show.tourid))
        {
            var evenings = tour.Key == diary.TourId ? diary.Evenings : [];
            foreach (var (number, show) in tour.Index())
                Db.Execute("UPDATE shows SET earned = ? WHERE RecId = ?", evenings.ElementAtOrDefault(number)?.EarnedInAll ?? Reckon(show.revenue), show.RecId);
        }

        float Reckon(int net) => ShowMoney.Payout(net, share) is var paid && paid > 0 ? paid * withoutManager : paid;
    }
}
