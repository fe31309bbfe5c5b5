/*
 * Plays the same four market weeks twice, once with the steps of MarketPass and once with those
 * steps replaced by PlainMarket, and compares the tables row by row. Both runs set up their own
 * career with the same rivals, opinions and trend, so a difference comes from the steps.
 */
namespace KEL.Tests;

public sealed class MarketPassTests
{
    private static readonly string[] tables =
        ["Songs", "Discs", "songsdiscs", "songsdiscsNPCs", "SongsArchive", "DiscsArchive", "songsdiscsArchive", "songsdiscsNPCsArchive", "PlayerSongTraits"];

    private static readonly Dictionary<string, Action> plainSteps = new()
    {
        ["week.getRetiredRecords"] = PlainMarket.Archive,
        ["week.calcStreams.player"] = PlainMarket.PlayerStreams,
        ["week.calcStreams.npc"] = PlainMarket.NonPlayerStreams,
        ["week.addWeekToDiscs"] = PlainMarket.AddWeek,
        ["week.calcSales"] = PlainMarket.Sales,
    };

    /// <summary>The pass is cut into pieces and reads shared terms once; the plain form says what it has to come to.</summary>
    [Fact]
    public void The_pass_comes_to_what_the_plain_statements_do()
    {
        var expected = Play(plainSteps);
        var actual = Play([]);

        foreach (var table in tables)
        {
            Assert.Equal(expected[table].Count, actual[table].Count);
            foreach (var (row, other) in expected[table].Zip(actual[table]))
                Assert.Equal(row, other);
        }
        // Empty tables would agree without proving anything.
        Assert.All(tables, table => Assert.NotEmpty(expected[table]));
    }

    private sealed class Talk(float effect, bool singlesOnly)
        : Opinion(new OpinionKind { IsAffectsSales = true, Effect = effect, isAffectNewSinglesOnly = singlesOnly });

    private static Dictionary<string, List<string>> Play(Dictionary<string, Action> replaced)
    {
        using var career = new TestCareer();
        TestCareer.Save.Execute("INSERT OR REPLACE INTO DatabaseSettings (SettingName, SettingValue) VALUES ('hasDigitalSalesUnlocked', '1')");
        RivalWorld.Fill(900);
        PublicOpinionsManager.opinions = [new Talk(0.25f, true) { IsActive = true }, new Talk(-0.5f, false) { IsActive = true }];
        AchievementManager.playerStats.LevelsManagerData.currentTrendName = "Comeback";
        for (var week = 0; week < 4; week++)
        {
            var done = new HashSet<string>();
            foreach (var (name, work) in MarketPass.Steps())
            {
                // A step may come in several pieces under one name. The plain form does the whole
                // step at the first piece, and the others are skipped.
                if (!replaced.TryGetValue(name, out var plain))
                    work();
                else if (done.Add(name))
                    plain();
            }
            // A renamed step would otherwise run unreplaced and be compared with itself.
            Assert.Equal(replaced.Keys.ToHashSet(), done);

            GameManager.weekTotal++;
        }
        PublicOpinionsManager.opinions = [];
        return tables.ToDictionary(table => table, Rows);
    }

    private static List<string> Rows(string table)
    {
        // Columns are joined in groups of 100 to keep the SQL expression from nesting too deeply.
        // quote turns NULL into text, which would otherwise blank the whole line, and sorting by
        // the line makes the order of insertion irrelevant.
        var columns = TestCareer.Save.Query<string>("SELECT name FROM pragma_table_info(?) WHERE name <> 'AcquiredDate'", table).Chunk(100)
            .Select(some => string.Join(" || '|' || ", some.Select(column => $"'{column}=' || quote(\"{column}\")")));
        return TestCareer.Save.Query<string>($"SELECT {string.Join(" || '|' || ", columns.Select(some => $"({some})"))} AS line FROM {table} ORDER BY 1");
    }
}
