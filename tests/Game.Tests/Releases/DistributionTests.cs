/*
 * Plans records on both release screens and reads back from the stored discs in which regions
 * copies are sold. Sign sets up the deal, JoinStore unlocks the sale of copies, LastPage takes a
 * wizard to its final page with one song, and Sold turns a disc's sales flags into a string of
 * region codes. The first test has the deal and the store in place before it opens a screen;
 * others change one of them afterwards to see what follows.
 */
namespace KEL.Tests;

/// <summary>Where a record is sold, whoever the label is.</summary>
public sealed class DistributionTests : IDisposable
{
    /// <summary>
    /// The codes must stand in the order of Regions.Codes, because Sold joins them in that order
    /// and the tests compare whole strings.
    /// </summary>
    private const string Everywhere = "Local USA UK EU CA OC SK JP AF";

    private readonly TestCareer career = new();

    public DistributionTests() => PopupTemplateAttribute.RegisterAll();

    public void Dispose()
    {
        // Sign founds labels through a shared instance that outlives the test, so it is reset here
        // along with the career.
        PlayerLabelManager.Instance.ResetLabelData();
        career.Dispose();
    }

    /// <summary>Who presses on to the date has it sold wherever it can be; in all other regions it streams.</summary>
    [Theory]
    [InlineData("", false, "", "No copies are sold: the record only streams.")]
    [InlineData("", true, Everywhere, "")]
    [InlineData("Northlight", true, "USA UK", "Copies are sold in the USA and the UK. Elsewhere the record only streams.")]
    [InlineData("Northlight", false, "USA UK", "No copies are sold: the record only streams.")]
    [InlineData("3", true, "JP", "Copies are sold in Japan. Elsewhere the record only streams.")]
    [InlineData("3", false, "", "No copies are sold: the record only streams.")]
    [InlineData("4", true, Everywhere, "")]
    public void Both_release_screens_sell_where_the_deal_reaches(string label, bool isInStore, string regions, string note)
    {
        // Empty leaves the player without a label, a name signs them to one that sells in the USA
        // and the UK, and a number founds their own in Japan. With the store joined, level 3 sells
        // only in JP and level 4 everywhere.
        Sign(label);
        if (isInStore)
            JoinStore();
        var wizard = LastPage(TestCareer.RecordedSong("Rain"));
        Assert.Equal(note, wizard.SalesNote);
        Assert.Equal(!isInStore, wizard.IsStoreMissing);
        wizard.ConfirmCommand.Execute();

        // The flags hold what the deal plans, not what can be sold today: Northlight gives "USA
        // UK" even without the store, when the note says that no copies are sold.
        Assert.Equal(regions, Sold("Rain"));
        Assert.Equal(9, TestCareer.Read<int>($"SELECT {Market.SumOf("hasStreaming")} FROM Songs"));
        Assert.Equal(1, TestCareer.Read<int>("SELECT isListedOnDudo FROM Songs"));

        UIMaster.ShowPopupRelease(new ReleaseOrder { SongIDs = [TestCareer.RecordedSong("Sun")] });
        Assert.True(UIMaster.OnClickNewRecord());
        Assert.Equal(regions, Sold("Sun"));
    }

    /// <summary>A campaign begins as loud as the label pays for.</summary>
    [Fact]
    public void A_label_advertises_without_being_asked()
    {
        Sign("Northlight");
        var wizard = LastPage(TestCareer.RecordedSong("Rain"));
        // Sign stores PromoUSA 2, PromoUK 3 and PromoJP 1. The first two come back as Regional and
        // National; Japan's 1 gives nothing that can shrink, so it drops out of the list.
        Assert.Equal(["USA Regional", "UK National"], wizard.MarketingCampaigns.Where(campaign => campaign.CanShrink)
            .Select(campaign => $"{campaign.RegionName} {campaign.CampaignLevel}"));
        Assert.Equal("$0", wizard.MarketingTotalDisplay);
    }

    /// <summary>How far a song can go was decided when it came out first.</summary>
    [Fact]
    public void A_known_song_is_advertised_only_where_it_is_sold()
    {
        var song = TestCareer.RecordedSong("Rain");
        Assert.Equal((4, 9), Steps());
        // A stream ceiling above 0 marks the song as known. Without the store it is sold nowhere,
        // so the campaigns and their page go: 4 pages and 9 regions become 3 and 0.
        TestCareer.Save.Execute("UPDATE Songs SET maxStreamsUSA = 100");
        Assert.Equal((3, 0), Steps());
        JoinStore();
        Assert.Equal((4, 9), Steps());

        (int, int) Steps()
        {
            var wizard = LastPage(song);
            return (wizard.StepCount, wizard.MarketingCampaigns.Count);
        }
    }

    [Fact]
    public void What_is_planned_is_sold_when_the_player_joins_the_store_in_time()
    {
        var (early, late) = (TestCareer.RecordedSong("Rain"), TestCareer.RecordedSong("Sun"));
        LastPage(early).ConfirmCommand.Execute();
        LastPage(late).ConfirmCommand.Execute();
        // Both were planned without the store. Only Rain is out when the player joins, so Sun
        // alone gains its regions.
        TestCareer.Save.Execute("UPDATE Discs SET Released = 1 WHERE Title = 'Rain'");
        new SceneObject().Add<VorirOvavoUI>().OnJoinNow();

        Assert.Equal(("", Everywhere), (Sold("Rain"), Sold("Sun")));
    }

    /// <summary>Who makes a name abroad isn't told to get known at home.</summary>
    [Theory]
    [InlineData(5, "at home")]
    [InlineData(12, "in the USA")]
    [InlineData(21, "")]
    public void More_fame_is_asked_for_where_the_player_has_some(float abroad, string where)
    {
        Attributes.location = "South Korea";
        // Home and all other regions get 1, only the USA gets the tested value.
        TestCareer.Save.Execute($"UPDATE bandmembers SET {Market.Each(region => $"{region}Pop = {(region == "USA" ? abroad : 1)}")}");
        var note = new ReleaseWizardPopupViewModel(null).FameNote;
        // An empty text is found in any other, so this line, not the next, decides the case of 21.
        Assert.Equal(where == "", note == "");
        Assert.Contains(where, note, StringComparison.OrdinalIgnoreCase);
    }

    private static void JoinStore() => DatabaseSetting.Write("hasDigitalSalesUnlocked", "1");

    /// <param name="label">None, another's, or the level of one's own.</param>
    private static void Sign(string label)
    {
        if (int.TryParse(label, out var level))
        {
            PlayerLabelManager.Instance.Found("Night Heron Records", ["Pop"], "Japan", "vinyl");
            PlayerLabelManager.Instance.CreatePlayerAutoContract();
            TestCareer.Save.Execute("UPDATE recordlabels SET LabelLevel = ? WHERE isPlayerOwned = 1", level);
        }
        else if (label != "")
        {
            // The Recid 900 must match the recordLabelID set below, which ties the player to this
            // row.
            Catalogue.Execute("""
                INSERT INTO RecordLabels (Recid, Label, LabelLevel, PromoUSA, PromoUK, PromoJP, hasSalesUSA, hasSalesUK) VALUES (900, ?, 5, 2, 3, 1, 1, 1)
                """, label);
            (Attributes.recordLabel, Attributes.recordLabelID) = (label, 900);
        }
    }

    private static ReleaseWizardPopupViewModel LastPage(int song)
    {
        var wizard = new ReleaseWizardPopupViewModel(null);
        // Single throws unless exactly one track has this id, so a song that the wizard doesn't
        // offer fails here.
        wizard.ToggleTrackCommand.Execute(wizard.AvailableTracks.Single(track => track.SongID == song));
        wizard.SkipToFinalCommand.Execute();
        return wizard;
    }

    private static string Sold(string title) =>
        string.Join(" ", Regions.Codes.Where(region => TestCareer.Read<int>($"SELECT hasSales{region} FROM Discs WHERE Title = ?", title) == 1));
}
