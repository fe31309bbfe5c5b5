namespace KEL.Bench;

/// <summary>Kinds of players over years: how far they come, what holds them up, and what each year brings.</summary>
internal static class Lives
{
    /// <param name="only">The careers to play, by name; all when empty.</param>
    public static void Simulate(int years, int seed, string[] only)
    {
        foreach (var (name, plan) in Plan.All)
            if (only.Length == 0 || only.Contains(name)) Live(name, plan, years, seed);
    }

    private static void Live(string name, Plan plan, int years, int seed)
    {
        Loop.Reset();
        Folders.Data = Directory.CreateTempSubdirectory("backline-life").FullName;
        GameScene.Create();
        Loop.RunUntil(() => GameManager.IsReady);
        Careers.Create(seed);
        var chronicle = new Chronicle(name);
        var life = new Life(plan, chronicle, seed);
        for (var year = GameManager.year; year <= years; year = GameManager.year)
        {
            life.PlayWeek();
            chronicle.EndWeek();
            if (GameManager.year != year) chronicle.EndYear(year);
        }
        life.Cards.Tell(name);
        var folder = Folders.Data;
        Loop.Reset();
        Directory.Delete(folder, recursive: true);
    }
}
