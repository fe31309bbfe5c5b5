/*
 * Measures how long the game takes to get ready, to read 2000 rows into objects and to look up
 * single values; the rows inserted for the second figure also serve the third.
 */
namespace KEL.Bench;

/// <summary>Start-up and reading rows.</summary>
internal static class Databases
{
    public static void Measure()
    {
        GameScene.Create();
        Figure.Print("open.ms", Figure.Time(() => Loop.RunUntil(() => GameManager.IsReady)));

        var save = GameManager.PlayerDataService;
        save.Execute(
            "INSERT INTO songs (Band, Song) WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 2000) SELECT 'Band', 'Song ' || i FROM n");
        Figure.Print("rows2000.ms", Figure.Median(7, () => save.Query<Songs>("SELECT * FROM songs LIMIT 2000")));

        // In microseconds: a thousand look-ups of one value by its row's key.
        var id = 0;
        Figure.Print("lookup.us", Figure.Median(9, () =>
        {
            // The key runs from 1 to 2000 and wraps, since 2000 % 2000 + 1 is 1, and it carries on
            // from one sample to the next.
            for (var i = 0; i < 1000; i++)
                save.ExecuteScalar<string>("SELECT Song FROM songs WHERE rowid=?", id = id % 2000 + 1);
        }));
    }
}
