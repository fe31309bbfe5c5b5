/*
 * Checks the player's own record label through the PlayerLabelManager singleton and through direct
 * SQL on the test career's save. The constructor founds one label with 100,000 in its account and
 * three artist places, and the expected sums below start from there. Where a test needs a special
 * state it writes the rows itself and then asks the manager what it makes of them. The manager
 * outlives a test, so Dispose resets it before it closes the career.
 */
namespace KEL.Tests;

/// <summary>The player's own label: its row, its money, its acts.</summary>
public sealed class LabelTests : IDisposable
{
    private readonly TestCareer career = new();
    private static PlayerLabelManager Manager => PlayerLabelManager.Instance;

    public LabelTests() => Manager.Found("Night Heron Records", ["Pop", "Indie"], "Latin America", "vinyl");

    public void Dispose()
    {
        Manager.ResetLabelData();
        career.Dispose();
    }

    private static long Finances => TestCareer.Read<long>("SELECT Finances FROM recordlabels WHERE isPlayerOwned = 1");

    [Fact]
    public void A_founded_label_is_known_and_its_name_belongs_to_it()
    {
        var label = LabelManagerHelper.CurrentLabelFromDatabase!;
        Assert.Equal(("Night Heron Records", "Pop|Indie", "Latin America", "vinyl", 100_000m, 3),
            (label.Name, string.Join('|', label.Genres), label.HeadquartersLocation, label.LogoId, label.Balance, label.MaxArtistSlots));
        var rival = Catalogue.ExecuteScalar<string>("SELECT Label FROM recordlabels LIMIT 1")!;
        // The check ignores case and surrounding spaces, and refuses a rival's name as well as the
        // word that marks acts without a label. It compares whole names, so the shorter name below
        // is free.
        Assert.All([" night heron records ", "UNSIGNED", rival.ToUpperInvariant()], name => Assert.True(PlayerLabelManager.IsNameTaken(name), name));
        Assert.False(PlayerLabelManager.IsNameTaken("Night Heron"));

        var radio = new DIvavEdazuCharts(new SceneObject());
        radio.RetrieveRadioCharts(new(new RadioPlaylists(), [new Discs { RecordCompanyId = int.Parse(label.Id) }, new Discs()]));
        Assert.Equal([label.Name, "Independent"], radio.Data.Select(single => single.label));
    }

    /// <summary>
    /// The level's cap cuts the sum: 950 + 100 becomes 1,000, and 3,000, already above the cap of
    /// 2,500, falls to it although 10 was added. At int.MaxValue the addition must not wrap round
    /// to a negative number.
    /// </summary>
    [Theory]
    [InlineData(LabelsLevelManager.LabelLevel.SmallStartup, 950, 100, 1_000)]
    [InlineData(LabelsLevelManager.LabelLevel.SmallStartup, 100, 50, 150)]
    [InlineData(LabelsLevelManager.LabelLevel.LocalBuzz, 3_000, 10, 2_500)]
    [InlineData(LabelsLevelManager.LabelLevel.LegendaryEmpire, int.MaxValue, 1, int.MaxValue)]
    public void A_level_allows_only_so_much_experience(LabelsLevelManager.LabelLevel level, int before, int added, int after)
    {
        LabelsLevelManager.instance.CurrentLevel = level;
        Manager.UpdateXPInDatabase(before);
        Manager.AddXP(added, "a test");
        Assert.Equal(after, Manager.GetCurrentXPFromDatabase());
    }

    /// <summary>
    /// Both values limit the size. At level 10 one point of reputation, 75 against 74, parts Global
    /// from International, while a full 100 takes level 7 no further than National and level 3 no
    /// further than Regional.
    /// </summary>
    [Theory]
    [InlineData(10, 75, LabelSize.Global)]
    [InlineData(10, 74, LabelSize.International)]
    [InlineData(10, 39, LabelSize.National)]
    [InlineData(7, 100, LabelSize.National)]
    [InlineData(3, 100, LabelSize.Regional)]
    public void Level_and_reputation_make_the_size(int level, int reputation, LabelSize size)
    {
        TestCareer.Save.Execute("UPDATE recordlabels SET LabelLevel = ?, LabelReputation = ? WHERE isPlayerOwned = 1", level, reputation);
        Assert.Equal(size, Manager.GetCurrentLabelSize());
    }

    [Fact]
    public void The_roster_is_who_names_the_label_as_company()
    {
        // Only the song that is neither released nor pending counts as approved, and its quality
        // of 61.6 is rounded to 62. The act without a label must stay off the roster although it
        // is far more popular.
        TestCareer.Save.Execute("""
            INSERT INTO bands (name, genre, company, talent, LocalPop, USAPop, UKPop, EUPop) VALUES
                ('Glass Orchard', 'Pop', 'Night Heron Records', 50, 10, 11, 9, 8), ('Elsewhere', 'Pop', 'Unsigned', 90, 90, 90, 90, 90);
            INSERT INTO Songs (Band, Song, Genre, Recorded, Released, isPendingRelease, RecordedQuality) VALUES
                ('Glass Orchard', 'Ready', 'Pop', 1, 0, 0, 61.6), ('Glass Orchard', 'Planned', 'Pop', 1, 0, 1, 50), ('Glass Orchard', 'Out', 'Pop', 1, 1, 0, 50)
            """);
        var act = Assert.Single(Manager.GetSignedArtists()).Value;
        Assert.Equal(("Glass Orchard", 10, "Local Artist", ArtistStatus.ReadyToRelease),
            (act.Name, act.Popularity, LabelManagerHelper.GetTierName(act.Tier), act.Status));
        Assert.Equal(("Ready", 62), (Assert.Single(act.ApprovedSongs).SongTitle, act.ApprovedSongs[0].Quality));
        GameEventsManager.GetStateChecks();
        Assert.Equal(1, TestCareer.Read<int>("SELECT StateValue FROM PlayerState WHERE StateKey = 'signedActs'"));
    }

    [Fact]
    public void Each_movement_of_money_is_in_the_journal_and_in_the_wallet_in_whole_dollars()
    {
        var balances = new List<decimal>();
        void Note(decimal balance) => balances.Add(balance);
        PlayerLabelManager.OnFinancialTransaction += Note;
        // Cents are cut off towards zero: -250.9 is booked as -250, which leaves 99,750.
        Manager.AddToLabelMoney(-250.9m, "Strings", TransactionCategory.Equipment);
        // When its action throws, DoWhole returns false and undoes the booking of 1,000. No event
        // is raised for it either, so balances holds one value.
        Assert.False(Manager.DoWhole("A test", () =>
        {
            Manager.AddToLabelMoney(-1_000, "Lost", TransactionCategory.Fees);
            throw new InvalidOperationException("Something else failed.");
        }));
        PlayerLabelManager.OnFinancialTransaction -= Note;

        Assert.Equal([99_750m], balances);
        Assert.Equal(99_750, Finances);
        var entry = Assert.Single(TestCareer.Save.Query<LabelWalletTransaction>("SELECT * FROM LabelWalletTransactions WHERE Description <> 'Founding money'"));
        Assert.Equal((1_000_000, -250m, TransactionCategory.Equipment, TransactionSource.System), (entry.LabelID, entry.Amount, entry.Category, entry.Source));
        career.Faults.Clear();
    }

    [Fact]
    public void The_founding_money_is_spent_first_and_free_once_it_is_earned()
    {
        // Costs use up the founding money before the deposit or the royalties: 100,000 - 60,000
        // leaves 40,000 that must stay. The balance is 90,000 by then, so 50,000 can go to the
        // player, down to exactly the minimum.
        Manager.AddToLabelMoney(30_000, "Player deposit", TransactionCategory.PlayerToLabel);
        Manager.AddToLabelMoney(-60_000, "Strings", TransactionCategory.Equipment);
        Manager.AddToLabelMoney(20_000, "Royalties", TransactionCategory.StreamRoyalties);
        Assert.Equal(40_000, Manager.GetMinimumBalance());
        Assert.True(Manager.TransferLabelToPlayerWithReason(50_000, "Transfer").Success);
        Assert.Equal(40_000, Manager.GetMinimumBalance());
        // Royalties now add up to 100,000, as much as the founding money was, and the minimum
        // drops to a tenth of the weekly costs.
        Manager.AddToLabelMoney(80_000, "Royalties", TransactionCategory.StreamRoyalties);
        Assert.Equal(Manager.CalculateWeeklyOperatingCosts() / 10, Manager.GetMinimumBalance());
        Assert.Equal(Finances, TestCareer.Read<long>("SELECT SUM(Amount) FROM LabelWalletTransactions"));
    }

    [Fact]
    public void An_own_act_puts_out_nothing_by_itself()
    {
        TestCareer.Save.Execute(
            "INSERT INTO bands (name, genre, company, talent, members, performer) VALUES ('Glass Orchard', 'Pop', 'Night Heron Records', 50, 1, 1)");
        TestCareer.Save.Execute("INSERT INTO Invites (InviteType, String1, Week, Year) VALUES ('Feature Request', 'Glass Orchard', 1, 1)");
        // The row id has to be read right after the insert. Accepting leaves a recorded but
        // unreleased song with the player's band as guest, and no disc.
        FeatureRequest.Load((int)TestCareer.Save.getLastInsertRowId())!.Accept();
        Assert.Equal(0, TestCareer.Read<int>("SELECT COUNT(*) FROM Discs"));
        Assert.Equal(TestCareer.Band, TestCareer.Read<string>(
            "SELECT Feature1 FROM Songs WHERE Band = 'Glass Orchard' AND Released = 0 AND COALESCE(Single, 0) = 0 AND RecordedQuality > 0"));
    }

    /// <summary>Also with a manager: it's the owner's own money.</summary>
    [Theory]
    [InlineData(100_000, 1, "Would leave balance below minimum of $100,000")]
    [InlineData(400_000, 300_000, "")]
    [InlineData(400_000, 400_001, "Insufficient funds in label account")]
    public void The_owner_gets_all_that_is_above_the_founding_money(int balance, int amount, string reason)
    {
        TestCareer.Save.Execute(
            "INSERT INTO Managers (FirstName, LastName, Level, Gender, CutPercentage, isHired) VALUES ('Lou', 'Marsh', 1, 'Female', 15, 1)");
        TestCareer.Save.Execute("UPDATE recordlabels SET Finances = ? WHERE isPlayerOwned = 1", balance);
        var before = Attributes.money;
        // Taking 300,000 of 400,000 stops exactly at the minimum and passes. 400,001 is more than
        // the whole balance, and that reason is given before the one about the minimum.
        Assert.Equal((reason == "", reason), Manager.TransferLabelToPlayerWithReason(amount, "Owner withdrawal"));
        var moved = reason == "" ? amount : 0;
        // The hired manager's cut of 15 percent must not touch the transfer: the wallet gains the
        // full amount that the label loses.
        Assert.Equal((moved, balance - moved), (Attributes.money - before, Finances));
    }
}
