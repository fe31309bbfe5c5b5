/*
 * Runs the counters, flags and sets of PlayerStatsService against the shipped PlayerData.db. The
 * service's calls take no database, so the constructor first puts the opened save into
 * GameManager's static member; xUnit makes a new instance, and so a new save, for each test case.
 * Results are read through the service or by SQL on the same save.
 */
namespace KEL.Tests;

public sealed class PlayerStatsServiceTests : IDisposable
{
    private readonly DataService save = ShippedWorld.Open(Folders.Shipped, "PlayerData.db");

    public PlayerStatsServiceTests() => GameManager.PlayerDataService = save;

    public void Dispose() => save.Dispose();

    [Fact]
    public void Counters_add_up_and_keep_fractions()
    {
        // Adding 0 makes no row: the next read still gives its default, 7.
        PlayerStatsService.IncrementStat("tours.completed", 0);
        Assert.Equal(7, PlayerStatsService.GetInt("tours.completed", 7));
        PlayerStatsService.IncrementStat("tours.completed", 2);
        PlayerStatsService.IncrementStat("tours.completed", 3);
        Assert.Equal(5, PlayerStatsService.GetInt("tours.completed", 7));

        // Cutting each amount to 12 would give 24.
        PlayerStatsService.AddToStat("merch.totalRevenue", 12.5f);
        PlayerStatsService.AddToStat("merch.totalRevenue", 12.5f);
        Assert.Equal(25, PlayerStatsService.GetInt("merch.totalRevenue", 0));

        // Text is cut, not rounded, so '3.9' reads as 3; a word or NULL gives the default.
        save.Execute("INSERT INTO PlayerStats VALUES ('text', '3.9'), ('word', 'x'), ('none', NULL)");
        Assert.Equal([3, -1, -1], new[] { "text", "word", "none" }.Select(name => PlayerStatsService.GetInt(name, -1)));

        // SetFlag leaves a value that is already there, even a 0.
        PlayerStatsService.SetStat("hasWrittenSong", 0);
        PlayerStatsService.SetFlag("hasWrittenSong");
        Assert.Equal(0, PlayerStatsService.GetInt("hasWrittenSong", 1));
    }

    [Fact]
    public void A_set_holds_an_id_once()
    {
        Assert.True(PlayerStatsService.AddToSet("set.bands", 4));
        Assert.False(PlayerStatsService.AddToSet("set.bands", 4));
        Assert.False(PlayerStatsService.AddToSet(" ", 4));
    }

    [Theory]
    [InlineData("LegacyAwards", " Positive ", "awards", "positive")]
    [InlineData("Fan Club #1", "neutral", "source.fanclub1", null)]
    [InlineData("DavevErizezuvCommercial", null, "source.daveverizezuvcommercial", null)]
    [InlineData("---", "rumor", "source.unknown", "rumor")]
    [InlineData(null, "", "source.unknown", null)]
    public void A_mention_counts_by_source_and_tone(string? source, string? tone, string sourceCounter, string? toneCounter)
    {
        PlayerStatsService.RecordZeroriziPlayerMention(source, tone, 12);
        // The whole dictionary is compared, so a counter too many fails as well.
        var counters = save.Query<PlayerStatsTable>("SELECT * FROM PlayerStats WHERE StatName LIKE 'zerorizi.playerMentions.%'")
            .ToDictionary(row => row.StatName["zerorizi.playerMentions.".Length..], row => row.Value);
        var expected = new Dictionary<string, long> { ["total"] = 1, ["lastWeekTotal"] = 12, [sourceCounter] = 1 };
        if (toneCounter is not null)
            expected[toneCounter] = 1;
        Assert.Equal(expected, counters);
    }
}
