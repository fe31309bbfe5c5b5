/*
 * Follows deals between the player and a streaming platform from the offer to their end. Offer
 * opens the contract form at a chosen popularity, Released puts out songs in a given week, and
 * Heard reads which songs a platform lists. A deal comes about when the signature block is begun
 * before SubmitContract; after that PlatformDeals holds it and Royalties pays its share. Much
 * hangs on GameManager.weekTotal, which tells existing songs from new ones and decides when a deal
 * is over.
 */
namespace KEL.Tests;

public sealed class PlatformDealTests : IDisposable
{
    private static readonly MarketPlatform rudido = Market.Platform("Rudido");
    private static readonly MarketPlatform didazoz = Market.Platform("DozuradIvudo");

    private readonly TestCareer career = new();

    public void Dispose() => career.Dispose();

    private static DataService Save => TestCareer.Save;

    /// <summary>
    /// Gives the band the same popularity in each region, as the form judges by it. Type 1 is the
    /// exclusive deal.
    /// </summary>
    private static StreamingPlatformContractManager Offer(int popularity, int type = 0)
    {
        Save.Execute($"UPDATE bandmembers SET {string.Join(", ", Regions.Codes.Select(region => $"{region}Pop = {popularity}"))}");
        var offer = new SceneObject().Add<StreamingPlatformContractManager>();
        offer.SetPlatform(rudido);
        offer.KType.Choice!.Selected = type;
        return offer;
    }

    /// <summary>
    /// Puts the song on a single of its own that uses the song's id as its DiscID too. The week is
    /// what a deal later compares with its start.
    /// </summary>
    private static int Released(string title, int week)
    {
        var song = TestCareer.RecordedSong(title);
        Save.Execute("UPDATE Songs SET Released = 1, ownsMasters = 1 WHERE SongID = ?", song);
        Save.Execute("INSERT INTO Discs (DiscID, Title, Artist, DiscFormat, Player, Released, WkRelease) VALUES (?1, ?2, ?3, 'Single', 1, 1, ?4); INSERT INTO songsdiscs (SongID, DiscID) VALUES (?1, ?1)",
            song, title, TestCareer.Band, week);
        return song;
    }

    /// <summary>
    /// Listed is the name of the platform's column in Songs. group_concat gives null when no row
    /// matches, which becomes an empty text here.
    /// </summary>
    private static string Heard(MarketPlatform platform) =>
        TestCareer.Read<string?>($"SELECT group_concat(Song, ' ') FROM Songs WHERE {platform.Listed} = 1") ?? "";

    [Theory]
    [InlineData(89, 0, "$0", "3", "25%", true)]
    [InlineData(89, 0, "$0", "3", "30.5%", false)]
    [InlineData(89, 0, "$0", "6", "25%", false)]
    [InlineData(89, 1, "$0", "3", "25%", false)]
    [InlineData(90, 1, "$450,000", "5", "30", true)]
    [InlineData(90, 1, "450001", "5", "30", false)]
    [InlineData(90, 1, "450000", "0", "30", false)]
    public void A_platform_knows_its_limits(int popularity, int type, string bonus, string years, string share, bool isAccepted)
    {
        var offer = Offer(popularity, type);
        (offer.signingBonusInput.Input!.Text, offer.termLengthInput.Input!.Text, offer.artistPercentageInput.Input!.Text) = (bonus, years, share);
        Assert.Equal(isAccepted, offer.SignButton.Enabled);
        // Nobody has signed, so even an acceptable offer must not become a deal.
        offer.SubmitContract();
        Assert.Null(PlatformDeals.Active(rudido));
    }

    [Fact]
    public void A_deal_pays_once_lists_what_is_owned_and_takes_it_all_back()
    {
        GameManager.weekTotal = 10;
        var old = Released("Old", 3);
        var offer = Offer(95, type: 1);
        Assert.EndsWith("1 song of yours will be added to the platform.", offer.Worth.Text);
        offer.signatureBlock.Begin(default);
        offer.SubmitContract();
        // The bonus of 100,000 comes on top of the 100,000 in hand.
        Assert.Equal((200_000f, "Old"), (Attributes.money, Heard(rudido)));

        Released("Fresh", 12);
        // "Old" is now on the disc from week 12 as well, but must still count once and as
        // existing, by its first release.
        Save.Execute("INSERT INTO songsdiscs (SongID, DiscID) SELECT ?, MAX(DiscID) FROM Discs", old);
        var deal = PlatformDeals.Active(rudido)!;
        // The deal runs three years of 52 weeks: 10 + 156 = 166.
        Assert.Equal((10, 166, 1, 1), (deal.StartWeek, deal.EndWeek, PlatformDeals.GetSongCount(rudido, deal, isNew: false, isListed: false),
            PlatformDeals.GetSongCount(rudido, deal, isNew: true, isListed: false)));
        var details = new SceneObject().Add<StreamingContractDetailsUI>();
        details.Open(rudido, deal);
        Assert.Equal(("Remove Pre-existing Material", "Restore New Material"), (details.RemovePreexistingSongs.Text, details.RemoveNewSongs.Text));
        // Each button turns its group around: "Fresh" wasn't listed and is added, "Old" was and is
        // removed.
        details.RemoveNewSongs.Press();
        details.RemovePreexistingSongs.Press();
        Assert.Equal("Fresh", Heard(rudido));

        // Ending the deal early costs 100,000. One dollar less leaves it in force; the exact sum
        // ends it, empties the purse and takes the songs off the platform.
        Attributes.money = 99_999;
        details.TerminateContractAskDialog();
        Assert.NotNull(PlatformDeals.Active(rudido));
        Attributes.money = 100_000;
        details.ConfirmTerminateContract();
        Assert.Equal((0f, "", null), (Attributes.money, Heard(rudido), PlatformDeals.Active(rudido)));
        // In week 10 a deal that ends in week 10 has no time left, so nothing of its bonus is
        // owed.
        Assert.Equal(0, PlatformDeals.Repayment(new StreamingPlatformContracts { SigningBonus = 5, EndWeek = 10 }));
    }

    /// <summary>On top of the usual royalties, for the songs that the deal is about and as long as it runs; one platform at most has somebody to itself.</summary>
    [Fact]
    public void The_agreed_share_is_paid()
    {
        GameManager.weekTotal = 10;
        Released("Old", 3);
        Released("Fresh", 12);
        Save.Execute("UPDATE Songs SET StreamsLWRudidoUSA = 1000000");
        float[] Weeks() => [.. Save.Query<int>("SELECT DiscID FROM Discs ORDER BY WkRelease").Select(disc => MathF.Round(Royalties.GetWeekIncome(disc)))];
        Assert.Equal([720, 720], Weeks());

        var offer = Offer(95, type: 1);
        Assert.Contains("$360", offer.Worth.Text);
        // Choice 1 limits the deal to songs released after it starts: "Fresh" from week 12, not
        // "Old" from week 3.
        offer.KMaterial.Choice!.Selected = 1;
        Assert.Contains("from now on", offer.Worth.Text);
        offer.signatureBlock.Begin(default);
        offer.SubmitContract();
        // Both songs are listed, so "Old" goes without the share because of its date and not
        // because it is missing from the platform.
        Save.Execute($"UPDATE Songs SET {rudido.Listed} = 1");
        // The share adds a quarter of the usual royalties: 720 + 180 = 900.
        Assert.Equal([720, 900], Weeks());

        var second = new SceneObject().Add<StreamingPlatformContractManager>();
        second.SetPlatform(didazoz);
        second.KType.Choice!.Selected = 1;
        Assert.Equal((false, "You already have an exclusive deal with Rudido."), (second.SignButton.Enabled, second.Refusal.Text));

        // The deal still pays in the week before EndWeek and is over in EndWeek itself. Unlike an
        // early end, this leaves the songs on the platform.
        GameManager.weekTotal = PlatformDeals.Active(rudido)!.EndWeek - 1;
        PlatformDeals.EndOverdue();
        Assert.Equal([720, 900], Weeks());
        GameManager.weekTotal++;
        PlatformDeals.EndOverdue();
        Assert.Equal([720, 720], Weeks());
        Assert.Equal((null, "Old Fresh"), (PlatformDeals.Exclusive(), Heard(rudido)));
    }

    [Fact]
    public void Who_is_signed_has_only_what_is_owned_and_the_labels_share()
    {
        (Attributes.recordLabel, ContractManager.playerContract.StreamRoyalties, ContractManager.playerContract.CatalogueRights) =
            ("Somebody's Records", 0.17f, false);
        // Under a label there must be an owned song to bring in; without one the offer can't be
        // signed.
        Assert.False(Offer(50).SignButton.Enabled);
        Released("Old", 3);
        var offer = Offer(50);
        Assert.Equal(("Joint Non-Exclusive", "Existing", "17%", true),
            (offer.KType.Text, offer.KMaterial.Text, offer.artistPercentageInput.Text, offer.SignButton.Enabled));
    }

    /// <summary>Nobody could choose it before. What is out and the player's own comes by deal only.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_platform_that_opens_lists_what_is_planned_and_what_a_label_holds(bool isEarnedHere)
    {
        Released("Own", 1);
        Save.Execute("UPDATE Songs SET ownsMasters = 0 WHERE SongID = ?", Released("Signed", 1));
        Save.Execute("UPDATE Songs SET isPendingRelease = 1, ownsMasters = 1 WHERE SongID = ?", TestCareer.RecordedSong("Planned"));
        // In one case the platform is closed and opens when the level is updated; in the other it
        // is open already and the career is loaded.
        GameManager.setDozuradIvudo(!isEarnedHere);
        if (isEarnedHere)
        {
            AchievementManager.playerStats.LevelsManagerData = new() { currentLevel = LevelsManager.Level.GenreStar, levelValue = 7, weeksDown = 4 };
            Assert.True(LevelsManager.UpdateLevel(out _, out _, out _));
        }
        else
        {
            new StreamingFeature().CareerOpened(isNew: false);
        }
        Assert.Equal("Signed Planned", Heard(didazoz));
        Assert.Contains(TurnNews.List, entry => entry.Text.Contains("To add the 1 song you released before"));

        // What a story has taken down stays down.
        Save.Execute($"UPDATE Songs SET {didazoz.Listed} = 0, {didazoz.Total("UK")} = 5");
        LevelsManager.LevelValue = 2;
        // The songs have plays there by now, so opening the career again must not list them a
        // second time.
        new StreamingFeature().CareerOpened(isNew: false);
        Assert.Equal("", Heard(didazoz));
    }

    [Fact]
    public void Closed_platforms_and_those_with_a_grudge_make_no_offer()
    {
        Assert.True(new PlatformTotal(rudido, 0, 0, true).CanDeal);
        Assert.False(new PlatformTotal(rudido, 0, 0, false).CanDeal);
        GameManager.setDozuradIvudo(false);
        Assert.False(new PlatformTotal(didazoz, 0, 0, true).CanDeal);
        // The grudge is a flag with the platform's name at its end; it blocks Rudido, which could
        // deal a moment ago.
        GameManager.CreateNewFlag("hasPlatformBan_Rudido");
        Assert.False(new PlatformTotal(rudido, 0, 0, true).CanDeal);
    }
}
