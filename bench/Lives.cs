namespace KEL.Bench;

/// <summary>Kinds of players over years: how far they come, what holds them up, and what each year brings.</summary>
internal static class Lives
{
    /// <param name="options">The careers to play, by name, all when there is none; "keep=FOLDER" leaves each career there at every year's end, "from=FOLDER" goes on with one that was left, "seed=2" plays in another world, "home=Japan" from there, "story=NAME" from another beginning, "genre=Folk" in another genre; "weeks=told" tells what home said each week.</param>
    public static void Simulate(int years, string[] options)
    {
        string? Option(string name) => options.FirstOrDefault(option => option.StartsWith(name + '='))?[(name.Length + 1)..];
        var seed = int.Parse(Option("seed") ?? "1");
        foreach (var (name, plan) in Plan.All)
        {
            if (options.Contains(name) || options.All(option => option.Contains('=')))
                Live(name, plan, years, seed, Option);
        }
    }

    /// <summary>What a career that was left knows: the rows of each query.</summary>
    public static void Ask(string folder, string[] queries)
    {
        Begin(folder);
        foreach (var query in queries)
        {
            Db.Execute("DROP VIEW IF EXISTS temp.answer");
            Db.Execute("CREATE TEMP VIEW answer AS " + query);
            var columns = Db.Query<string>("SELECT name FROM pragma_table_info('answer')");
            Console.WriteLine(string.Join(" | ", columns));
            foreach (var row in Db.Query<string>($"SELECT {string.Join(" || ' | ' || ", columns.Select(column => $"COALESCE(\"{column}\", '')"))} FROM answer"))
                Console.WriteLine(row);
        }
        End();
    }

    private static void Live(string name, Plan plan, int years, int seed, Func<string, string?> option)
    {
        var (keep, from) = (option("keep"), option("from"));
        Begin(from);
        if (from is null)
            Careers.Create(seed, option("home") ?? "", option("story") ?? "", option("genre") ?? "");
        if (plan.IsNew)
        {
            PlayerActions.MoveTo("Studio");
            Attributes.money = 800;
        }
        var chronicle = new Chronicle(name) { TellsWeeks = option("weeks") is not null };
        var life = new Life(plan, chronicle, seed);
        for (var year = GameManager.year; year <= years; year = GameManager.year)
        {
            life.PlayWeek();
            chronicle.EndWeek();
            if (GameManager.year == year)
                continue;
            chronicle.EndYear(year);
            if (keep is not null)
                Copy(Folders.Data, Path.Combine(keep, $"{name}-{year}"));
        }
        life.Cards.Tell(name);
        chronicle.Sum();
        End();
    }

    /// <param name="from">A career that was left; none for a new one.</param>
    internal static void Begin(string? from)
    {
        Loop.Reset();
        Folders.Data = Directory.CreateTempSubdirectory("backline-life").FullName;
        if (from is not null)
            Copy(from, Folders.Data);
        GameScene.Create();
        Loop.RunUntil(() => GameManager.IsReady);
        if (from is not null)
            Careers.Open();
    }

    internal static void End()
    {
        var folder = Folders.Data;
        Loop.Reset();
        Directory.Delete(folder, recursive: true);
    }

    private static void Copy(string from, string to)
    {
        foreach (var file in Directory.EnumerateFiles(from, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy, overwrite: true);
        }
    }
}
