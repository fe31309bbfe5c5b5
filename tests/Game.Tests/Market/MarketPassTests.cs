namespace KEL.Tests;

public sealed class MarketPassTests
{
    private static readonly string[] tables =
        ["Songs", "Discs", "songsdiscs", "songsdiscsNPCs", "SongsArchive", "DiscsArchive", "songsdiscsArchive", "songsdiscsNPCsArchive", "PlayerSongTraits"];

    /// <summary>The pass is cut into pieces and reads shared terms once; the plain form says what it has to come to.</summary>
    [Fact]
    public void The_pass_comes_to_what_the_plain_statements_do()
    {
        var expected = Play(
            PlainMarket.Archive, PlainMarket.PlayerStreams, PlainMarket.NonPlayerStreams, PlainMarket.AddWeek, PlainMarket.Sales, Releases.updateChartEligible,
            Releases.calculateCerts, Releases.calculateCertsforTracks);
        var actual = Play(() =>
        {
            foreach (var (_, work) in Releases.MarketPass()) work();
        });

        foreach (var table in tables)
        {
            Assert.Equal(expected[table].Count, actual[table].Count);
            foreach (var (row, other) in expected[table].Zip(actual[table])) Assert.Equal(row, other);
        }
        Assert.All(tables, table => Assert.NotEmpty(expected[table]));
    }

    private static Dictionary<string, List<string>> Play(params Action[] week)
    {
        using var career = new TestCareer();
        TestCareer.Save.Execute("INSERT OR REPLACE INTO DatabaseSettings (SettingName, SettingValue) VALUES ('hasDigitalSalesUnlocked', '1')");
        RivalWorld.Fill(900);
        for (var i = 0; i < 4; i++)
        {
            foreach (var step in week) step();
            GameManager.weekTotal++;
        }
        return tables.ToDictionary(table => table, Rows);
    }

    private static List<string> Rows(string table)
    {
        var columns = TestCareer.Save.Query<string>("SELECT name FROM pragma_table_info(?) WHERE name <> 'AcquiredDate'", table).Chunk(100)
            .Select(some => string.Join(" || '|' || ", some.Select(column => $"'{column}=' || quote(\"{column}\")")));
        return TestCareer.Save.Query<string>($"SELECT {string.Join(" || '|' || ", columns.Select(some => $"({some})"))} AS line FROM {table} ORDER BY 1");
    }
}
