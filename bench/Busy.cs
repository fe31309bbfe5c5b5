namespace KEL.Bench;

/// <summary>A career in which there is always something going on: a star with a label full of acts, tours, a store, videos, festivals and awards.</summary>
internal static class Busy
{
    /// <summary>Who has less is helped out, so that nothing stays undone for want of money.</summary>
    private const int Purse = 3_000_000;

    private const int StillKnown = 45;

    /// <summary>The week, the market pass and the save after these years, and the statements that cost most.</summary>
    public static void Measure(int years)
    {
        var kept = Weeks.Kept($"busy-{years}");
        if (!Directory.Exists(kept))
            Grow(years, kept);
        GameScene.Create();
        Loop.RunUntil(() => GameManager.IsReady);
        Weeks.Restore(kept, "save.busy.mb");
        Weeks.Trace();
        Weeks.MeasureWorld("busy");
        Screens.Measure("screen.busy.ms");
        Weeks.PrintDearestStatements();
        Loop.Reset();
        Window.MeasureCareer(kept, "idle.busy.cpu", "idle.busy.mb", "view.busy.ms", "opened.busy.mb");
    }

    private static void Grow(int years, string kept)
    {
        GameScene.Create();
        Loop.RunUntil(() => GameManager.IsReady);
        Careers.Create(seed: 1);
        var chronicle = new Chronicle("busy");
        var life = new Life(Plan.All["owner"] with { FoundsLabelIn = 1 }, chronicle, seed: 1);
        for (var year = GameManager.year; year <= years; year = GameManager.year)
        {
            Help();
            life.PlayWeek();
            chronicle.EndWeek();
            if (GameManager.year != year)
                chronicle.EndYear(year);
        }
        GameManager.ReturnToMainMenu();
        Weeks.Keep(kept);
        Loop.Reset();
    }

    private static void Help()
    {
        if (Attributes.money < Purse)
            Attributes.AddToMoney(Purse, "Gift");
        if (Attributes.PlayerOwnsRecordLabel() && PlayerLabelManager.Instance.GetCurrentBalance() < Purse)
            PlayerLabelManager.Instance.AddToLabelMoney(Purse, "Player deposit", TransactionCategory.PlayerToLabel);
        if (Attributes.GetTotalPopularity() < StillKnown)
            Attributes.AddToPopularityAllRegions(1);
    }
}
