namespace KEL.Bench;

/// <summary>Start-up and reading rows.</summary>
internal static class Databases
{
    public static void Measure()
    {
        GameScene.Create();
        Figure.Print("open.ms", Figure.Time(() => Loop.RunUntil(() => GameManager.IsReady)));

        var save = GameManager.PlayerDataService;
        save.Execute("INSERT INTO songs (Band, Song) WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 2000) SELECT 'Band', 'Song ' || i FROM n");
        Figure.Print("rows2000.ms", Figure.Median(7, () => save.Query<Songs>("SELECT * FROM songs LIMIT 2000")));
    }
}
