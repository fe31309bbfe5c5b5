/*
 * Checks that the label's journal of money can be divided among its acts and records without
 * losing or inventing any. The constructor founds a label and signs two acts on known terms; Live
 * then plays five weeks in which one of them leaves after the third. The tests compare three views
 * of the same money: results by act, earnings by record and the balance. Others feed single weeks
 * to the news, or strip the journal of its references and have it divided again.
 */
using KEL.LabelMode;

namespace KEL.Tests;

/// <summary>Whether an act or a record was worth its money.</summary>
public sealed class LabelBooksTests : IDisposable
{
    private readonly TestCareer career = new();
    private readonly int stays, leaves;

    private static PlayerLabelManager Manager => PlayerLabelManager.Instance;

    public LabelBooksTests()
    {
        // The label must exist before anyone can sign. The second call gets another act because
        // the first is no longer available.
        Manager.Found("Night Heron Records", ["Pop"], "USA", "vinyl");
        (stays, leaves) = (Sign(), Sign());
    }

    public void Dispose()
    {
        Manager.ResetLabelData();
        career.Dispose();
    }

    private static int Sign()
    {
        var act = Manager.GetAvailableScoutedArtists()[0].ScoutedBandID;
        // Scouted acts ask varying sums, so all are set to 9,000 before signing to make the
        // expected costs exact.
        TestCareer.Save.Execute("UPDATE ScoutedBands SET SigningCost = 9000");
        var (_, artist, band) = Manager.SignScoutedArtist(act);
        // Equal popularity in every region lets the records earn in each market rather than depend
        // on the act that was scouted.
        TestCareer.Save.Execute($"UPDATE bands SET {Market.Each(r => r + "Pop = 60")} WHERE BandId = ?", band);
        ProposedSongsManager.CreatePlayerNPCContract(artist, band, Manager.GetCurrentLabelId(), 5_000, 0.25f, 2, 24, "Standard Deal");
        return band;
    }

    private static void Release(int band, string title, int marketing)
    {
        // The song is recorded for the player and then handed to the act, which must happen before
        // the release looks for it.
        var song = TestCareer.RecordedSong(title);
        var act = Bands.Find(band)!;
        TestCareer.Save.Execute("UPDATE Songs SET Player = 0, Band = ? WHERE SongID = ?", act.name, song);
        Assert.True(Manager.ReleaseArtistMusic(act.name, "Pop", 70, band, "Single", ["Ruveveriv"], ["USA"],
            [new SimpleMarketingTier { Name = "Minor", RegionName = "USA", TierLevel = 1, Cost = marketing }], marketing, GameCalendar.Today, [song]));
    }

    /// <summary>Two acts sign, write and sing for some weeks; one of them goes.</summary>
    private void Live()
    {
        // Staying and leaving acts are given different costs: one writes songs for two weeks, the
        // other is sent off with 2,000.
        Assert.True(ProposedSongsManager.SetArtistWorkStatus(stays,
            ProposedSongsManager.ArtistWorkStatus.WorkingOnMaterial, "Song Creation", GameCalendar.Today.AddDays(14)));
        Assert.True(Manager.Send(leaves, 2_000).Success);
        Release(stays, "Rain", marketing: 0);
        Release(leaves, "Snow", marketing: 3_000);
        TurnTests.Play("Relax", 21);
        // Ended after 21 days, so this act has three weeks of upkeep and the other five, while
        // both records go on selling for the last 14 days.
        LabelMode.ContractManager.Terminate(LabelMode.ContractManager.GetActiveContract(leaves)!, Bands.Find(leaves)!.name);
        TurnTests.Play("Relax", 14);
    }

    private static Dictionary<int, long> Earned() => Manager.GetPlayerLabelReleases().ToDictionary(release => release.DiscId, release => release.Earned);

    [Fact]
    public void What_acts_brought_and_cost_and_the_labels_own_costs_are_its_balance()
    {
        Live();
        var (results, records) = (LabelBooks.Results(), Earned());
        // Amounts in the journal carry their sign, so spending sums to a negative number, whereas
        // Cost in the results is positive.
        long Sum(int band, params TransactionCategory[] kinds) => (long)LabelBooks.Of(band).Where(row => kinds.Contains(row.Category)).Sum(row => row.Amount);

        // The act that stays has cost 9,000 + 5,000 + 5 * 300 = 15,500. Its release had a
        // marketing budget of 0, so no spending may appear.
        Assert.Equal((9_000 + 5_000 + 5 * 300, 0), (results[stays].Cost, Sum(stays, TransactionCategory.MarketingSpend)));
        // The money that was sent came back, and whoever has left costs no upkeep but goes on earning.
        Assert.Equal((-9_000, -3_000, -3 * 300, 0), (Sum(leaves, TransactionCategory.ContractSigningBonuses), Sum(leaves, TransactionCategory.MarketingSpend),
            Sum(leaves, TransactionCategory.Fees), Sum(leaves, TransactionCategory.AlbumAdvances)));
        Assert.All(new[] { stays, leaves },
            act => Assert.Equal(results[act].Brought, Sum(act, TransactionCategory.StreamRoyalties, TransactionCategory.SalesRoyalties)));
        Assert.True(records.Count == 2 && records.Values.All(earned => earned > 0));
        // Upkeep is booked once a week, on the Sunday, which is why whole weeks can be counted.
        Assert.All(LabelBooks.Of(stays).Where(row => row.Category == TransactionCategory.Fees),
            row => Assert.Equal(DayOfWeek.Sunday, StoredDate.Read(row.GameDate)!.Value.DayOfWeek));
        // Royalties seen by act and by record are the same money, so both views must have the same
        // total.
        Assert.Equal(results.Values.Sum(act => act.Brought), records.Values.Sum());

        // Rent, maintenance and overhead for five weeks belong to no act. They are taken off
        // separately, or the balance wouldn't add up.
        var ownCosts = 5 * (PlayerLabelManager.CalculateStudioRent(0)
            + PlayerLabelManager.CalculateEquipmentMaintenance(0) + PlayerLabelManager.CalculateUtilitiesAndOverhead(0));
        Assert.Equal(Manager.GetCurrentBalance(), PlayerLabelManager.FoundingMoney + results.Values.Sum(act => act.Result) - ownCosts);
    }

    /// <summary>What a journal doesn't know, since it was begun later, isn't called the first time.</summary>
    [Theory]
    [InlineData(PlayerLabelManager.FoundingMoney, TurnNews.Message)]
    [InlineData(150_000, TurnNews.Line)]
    public void The_first_week_in_the_black_and_an_acts_first_profit_are_told_once(int broughtForward, string firstInTheBlack)
    {
        // The opening entry is overwritten, so that in the second case it differs from the
        // founding money. The first good week is then only a line instead of a message.
        TestCareer.Save.Execute("UPDATE LabelWalletTransactions SET Amount = ? WHERE Category = ?", broughtForward, PlayerLabelManager.StartingBalance);
        // Plays one week: old news is cleared, the week is counted on and a single sum is booked
        // for the act. The weekly report is reduced to its kind, and any other news keeps its full
        // text.
        string[] Week(decimal brought)
        {
            TurnNews.List.Clear();
            GameManager.weekTotal++;
            Manager.AddToLabelMoney(brought, "Royalties", TransactionCategory.StreamRoyalties, bandId: stays);
            LabelOutlook.TellOfWeek();
            return [.. TurnNews.List.Select(news => news.Text.StartsWith("Last week") ? news.Kind : news.Text)];
        }
        Assert.Equal([TurnNews.Line], Week(-1_000));
        Assert.Equal([firstInTheBlack], Week(2_000));
        // The act has brought -1,000 + 2,000 + 50,000 = 51,000 and cost 9,000 to sign, which
        // leaves the 42,000 in the text.
        Assert.Equal([TurnNews.Line, $"{Bands.Find(stays)!.name} has paid off: their records have now earned $42,000 more than the act has cost you."],
            Week(50_000));
        // This takes the act back into loss and the next week returns it to the same 42,000. The
        // news of its profit must not come again.
        Assert.Equal([TurnNews.Line], Week(-60_000));
        Assert.Equal([TurnNews.Line], Week(60_000));
    }

    [Fact]
    public void A_journal_of_an_earlier_version_is_divided_once_and_still_adds_up()
    {
        Live();
        var (acts, records) = (LabelBooks.Results(), Earned());
        // Takes away what ties entries to acts and records, while the amounts themselves remain.
        TestCareer.Save.Execute("UPDATE LabelWalletTransactions SET SourceEntityId = NULL, Metadata = NULL; UPDATE PlayerLabelReleases SET Earned = 0");
        LabelDatabaseFixer.CheckAndFixLabelSynchronization();

        var divided = LabelBooks.Results();
        Assert.Equal((acts[stays].Cost, acts[leaves].Cost), (divided[stays].Cost, divided[leaves].Cost));
        Assert.Equal(records.Values.Sum(), Earned().Values.Sum());
        // Costs and the total come back exactly, but a single record's share has to be estimated,
        // so anything from half to double is accepted.
        Assert.All(Earned(), record => Assert.InRange(record.Value, records[record.Key] / 2, records[record.Key] * 2));

        // Had the journal been divided anew, losing these streams would shift the shares. An
        // unchanged result shows that the second run leaves it alone.
        TestCareer.Save.Execute("UPDATE Songs SET TotalStreamsUSA = 0 WHERE Song = 'Rain'");
        LabelDatabaseFixer.CheckAndFixLabelSynchronization();
        Assert.Equal(divided[stays].Brought, LabelBooks.Results()[stays].Brought);
    }
}
