/*
 * Checks the song and sample market by passing weeks through MarketplaceManager and looking at the
 * tables, the player's money and the news. Listings come from the dialogs' view models or straight
 * from SQL; PassWeek then lets the market act and moves the calendar on. Only the market is
 * updated, not the rest of the game's turn, so hundreds of weeks can be played. Sales aren't fixed
 * in advance, which is why many checks accept a range. All tests share static state such as
 * GameManager's week and Attributes.money, so a test reads or sets its balance right before the
 * step it measures.
 */
namespace KEL.Tests;

/// <summary>The market for songs and samples, week by week.</summary>
public sealed class MarketTests : IDisposable
{
    private readonly TestCareer career = new();

    /// <summary>
    /// Field initialisers run before the constructor's body, so the career exists by the time its
    /// type is set.
    /// </summary>
    public MarketTests() => AchievementManager.playerStats.CareerType = "Triple Threat";

    public void Dispose() => career.Dispose();

    [Fact]
    public void The_market_lives_for_years()
    {
        for (var week = 0; week < 150; week++)
            PassWeek();
        Assert.InRange(TestCareer.Read<int>("SELECT COUNT(*) FROM MarketplaceSongListings WHERE Status = 'Active'"), 30, 50);
        // 84 days are twelve weeks: an active listing may be exactly that old, but not older.
        Assert.Equal(0,
            TestCareer.Read<int>("SELECT COUNT(*) FROM MarketplaceSongListings WHERE Status = 'Active' AND julianday(?) - julianday(DateListed) > 84",
                $"{GameCalendar.Today:yyyy-MM-dd}"));
        Assert.InRange(TestCareer.Read<int>("SELECT COUNT(*) FROM MarketplaceSongListings WHERE Status = 'Sold'"), 40, 200);

        // What an act bought is its own from then on, whatever songs have the market's numbers.
        Assert.Equal(0, TestCareer.Read<int>(
            "SELECT COUNT(*) FROM PendingNPCSongsQueue q LEFT JOIN Songs s ON s.SongID = q.SongId AND s.Band = q.Band WHERE s.SongID IS NULL"));
        // Follows each disc to its song by number. If that number had come to mean another song,
        // the band or title would differ from the disc's.
        Assert.Equal(0, TestCareer.Read<int>("SELECT COUNT(*) FROM Discs d JOIN songsdiscsNPCs l ON l.DiscID = d.DiscID JOIN Songs s ON s.SongID = l.SongID WHERE s.Band <> d.Artist OR s.Song <> d.Title"));
        // Without discs the check above would pass on nothing, so there must be some.
        Assert.True(TestCareer.Read<int>("SELECT COUNT(*) FROM Discs") > 5);
    }

    [Fact]
    public void A_fair_offer_finds_its_buyer_who_owns_the_song_then()
    {
        // ToList records all thirty songs now. Left lazy, each would be made only in the loop,
        // after the update below, and miss its values.
        var songs = Enumerable.Range(1, 30).Select(number => TestCareer.RecordedSong($"Song {number}", 60)).ToList();
        TestCareer.Save.Execute("UPDATE Songs SET PlayerWritten = 1, Lyrics = 50, Melody = 70, Energy = 55");
        var sold = 0;
        foreach (var song in songs)
        {
            var dialog = new ListSongDialogViewModel(song);
            // The dialog proposes three times the suggested price: 3 × 385 = 1155.
            Assert.Equal((385, 1155), (dialog.SuggestedPrice, dialog.ListPrice));
            dialog.ConfirmListingCommand.Execute();
            Assert.False(SongSale.CanSell(song));
            var before = Attributes.money;
            // Stops in the week of the sale, so the balance has changed by this one sale only.
            // Twelve weeks are as long as a listing stays active.
            for (var week = 0; week < 12 && !IsSold(); week++)
                PassWeek();
            // Takes an unsold song off the market. If it sold during a later song's weeks, that
            // song's balance check would be wrong and this sale would be missing from the count.
            TestCareer.Save.Execute("UPDATE MarketplaceSongListings SET Status = 'Expired' WHERE Status = 'Active'");
            if (!IsSold())
                continue;
            sold++;
            // The newest notification belongs to this song, as no other song of the player's is on
            // offer during its weeks.
            Assert.Equal(before + TestCareer.Read<float>("SELECT NetProceeds FROM MarketplaceNotifications ORDER BY NotificationID DESC LIMIT 1"),
                Attributes.money, 0.1);
            bool IsSold() => TestCareer.Read<bool>("SELECT Player = 0 FROM Songs WHERE SongID = ?", song);
        }
        Assert.InRange(sold, 16, 30);
        // Goes from the player's song to its copy on the market and on to the sale's notification.
        // The band must be the buyer, while the player stays the songwriter and the listed mark is
        // cleared. Of the asked 1155 the seller receives 840 to 1098, about 73 to 95 percent.
        Assert.Equal(sold, TestCareer.Read<int>("""
            SELECT COUNT(*) FROM Songs s JOIN SongsMarketplace m ON m.SourcePlayerSongID = s.SongID JOIN MarketplaceNotifications n ON n.ItemID = m.SongID AND n.ItemType = 'Song'
            WHERE s.Band = m.TransferredToName AND s.Band <> ?1 AND s.SongwriterName = ?1 AND s.IsListedOnMarketplace = 0 AND n.NetProceeds BETWEEN 840 AND 1098
            """, TestCareer.Band));
    }

    /// <summary>Few traders ask for some genres, and nobody for others.</summary>
    [Theory]
    [InlineData("Reggaeton")]
    [InlineData("Pop Country")]
    public void Songs_of_every_genre_are_sold(string genre)
    {
        foreach (var number in Enumerable.Range(1, 30))
        {
            var song = TestCareer.RecordedSong($"Song {number}", 60);
            TestCareer.Save.Execute("UPDATE Songs SET Genre = ? WHERE SongID = ?", genre, song);
            new ListSongDialogViewModel(song).ConfirmListingCommand.Execute();
        }
        for (var week = 0; week < 100; week++)
        {
            PassWeek();
            // Dates the unsold listings anew each week, so that none reaches the age limit and
            // they stay on offer for all 100 weeks. It follows PassWeek because that changes what
            // today is.
            TestCareer.Save.Execute("UPDATE MarketplaceSongListings SET DateListed = ? WHERE SellerType = 'Player' AND Status = 'Active'", $"{GameCalendar.Today:yyyy-MM-dd}");
        }
        Assert.InRange(TestCareer.Read<int>("SELECT COUNT(*) FROM MarketplaceTransactions WHERE SellerType = 'Player'"), 6, 40);
    }

    [Fact]
    public void The_newest_sales_come_first_until_they_have_been_looked_at()
    {
        const string warning = "its streams earn you nothing.";
        var songs = new[] { "Rain", "Hail", "Snow" }.Select(title => TestCareer.RecordedSong(title)).ToList();
        foreach (var song in songs)
        {
            var dialog = new ListSongDialogViewModel(song);
            Assert.EndsWith(warning, dialog.ListingTypeDescription);
            dialog.ConfirmListingCommand.Execute();
        }
        // Leaves just the player's first listing active, that of "Rain", so that the loop below
        // can sell neither of the others.
        TestCareer.Save.Execute("UPDATE MarketplaceSongListings SET Status = 'Expired' WHERE SellerType <> 'Player' OR ListingID <> (SELECT MIN(ListingID) FROM MarketplaceSongListings WHERE SellerType = 'Player')");
        while (TestCareer.Read<bool>("SELECT Player FROM Songs WHERE SongID = ?", songs[0]))
            PassWeek();
        // Puts "Hail" and "Snow" back on sale. No week passes afterwards, so they can't be sold or
        // run out before the looks below.
        TestCareer.Save.Execute("UPDATE MarketplaceSongListings SET Status = 'Active' WHERE SellerType = 'Player' AND Status = 'Expired'");

        // An unseen sale leads, followed by active listings with the newest first. Visiting the
        // songs tab doesn't count as having seen it. The first visit to the player's own listings
        // still shows "Rain" on top; from the next one it comes last.
        Assert.Equal(["Rain", "Snow", "Hail"], Look("Songs"));
        Assert.Equal(["Rain", "Snow", "Hail"], Look("MyListings"));
        Assert.Equal(["Snow", "Hail", "Rain"], Look("MyListings"));
        // Who has sold one knows what it means.
        Assert.DoesNotContain(warning, new ListSongDialogViewModel(songs[1]).ListingTypeDescription);

        // Opens a new market for each visit, so what has been looked at must outlive the view
        // model. The list is read after leaving, which shows that a visit doesn't reorder its own
        // list.
        static List<string> Look(string tab)
        {
            var market = new MarketplaceViewModel(new MainViewModel());
            market.SelectTabCommand.Execute(tab);
            market.GoBackCommand.Execute();
            return [.. market.MyListings.Select(listing => listing.ItemName)];
        }
    }

    [Fact]
    public void A_song_that_has_come_out_since_is_not_for_sale_any_more()
    {
        var song = TestCareer.RecordedSong("Rain");
        new ListSongDialogViewModel(song).ConfirmListingCommand.Execute();
        // Releases the song behind the market's back. The next weekly update has to notice, cancel
        // the listing, clear the song's mark and tell the player.
        TestCareer.Save.Execute("UPDATE Songs SET Single = 1, Released = 1");
        PassWeek();
        Assert.Equal("Cancelled 0", TestCareer.Read<string>(
            "SELECT (SELECT Status FROM MarketplaceSongListings WHERE SellerType = 'Player') || ' ' || (SELECT IsListedOnMarketplace FROM Songs WHERE SongID = ?)", song));
        Assert.Contains("\"Rain\" isn't for sale any more: you had other plans for it.", TurnNews.List.Select(news => news.Text));
    }

    /// <summary>
    /// 0.5 and 150,000 are also far from the song's worth, but the message about the fixed limits
    /// of $1 and $100,000 takes precedence. 1156 is one dollar above the 1155 that the dialog
    /// proposes for a song with these values. Any warning also blocks the listing.
    /// </summary>
    [Theory]
    [InlineData(49.99, "Price is significantly below suggested value")]
    [InlineData(0.5, "Price must be at least $1")]
    [InlineData(150_000, "Price cannot exceed $100,000")]
    [InlineData(1156, "Price is significantly above suggested value")]
    [InlineData(400, "")]
    public void A_price_stays_near_the_songs_worth(float price, string warning)
    {
        var song = TestCareer.RecordedSong("Rain", 60);
        TestCareer.Save.Execute("UPDATE Songs SET Lyrics = 50, Melody = 70, Energy = 55");
        var dialog = new ListSongDialogViewModel(song) { ListPrice = price };
        Assert.Equal((warning, warning == ""), (dialog.PriceValidationMessage, dialog.CanList));
    }

    [Fact]
    public void A_bought_song_is_the_players_and_a_bought_sample_licensed()
    {
        // The player already has a song of this name, and below all songs on the market get it
        // too, so the bought one must become "Hot Minute Part 2".
        TestCareer.RecordedSong("Hot Minute");
        for (var week = 0; week < 4; week++)
            PassWeek();
        TestCareer.Save.Execute("UPDATE SongsMarketplace SET Title = 'Hot Minute'");
        var market = new MarketplaceViewModel(new MainViewModel());
        var song = market.SongListings[0];
        // The money is exactly the price, the edge at which a purchase leaves 0.
        var before = Attributes.money = song.ListPrice;
        var (id, _) = PlayerPurchase.Buy(song);
        Assert.Equal(0, Attributes.money);
        // Buying changes the band but not the authorship: the former owner stays the songwriter,
        // and PlayerWritten stays 0. The cast makes the stored quality comparable with the
        // listing's whole number.
        Assert.Equal($"Hot Minute Part 2 {TestCareer.Band} {song.OriginalOwnerName} {song.WrittenQuality}", TestCareer.Read<string>(
            "SELECT Song || ' ' || Band || ' ' || SongwriterName || ' ' || CAST(WrittenQuality AS INTEGER) FROM Songs WHERE SongID = ? AND Player = 1 AND PlayerWritten = 0", id));

        // The same page may still show it.
        Assert.Throws<InvalidOperationException>(() => PlayerPurchase.Buy(song));
        // The player's own recording and the bought song: the refused second purchase added none.
        Assert.Equal(2, TestCareer.Read<int>("SELECT COUNT(*) FROM Songs WHERE Player = 1"));

        var sample = market.SampleListings[0];
        PlayerPurchase.Buy(sample);
        // The balance was 0 before, so the sample's price shows as the same amount below zero.
        Assert.Equal((sample.SampleName, -sample.ListPrice),
            (TestCareer.Read<string>("SELECT SampleName FROM SampleLibrary WHERE WasLicensed = 1 AND SourceSongRowID IS NULL"), Attributes.money));
    }

    [Fact]
    public void Whoever_is_caught_sampling_pays_for_that_sample()
    {
        var song = TestCareer.RecordedSong("Rain");
        SampleItem Stolen(int id) => new() { SampleID = id, SourceSongTitle = "Sun", SourceArtistName = "The Night Buses", LicenseCost = 40_000 };
        // The second value of an entry ties it to a song. Entries with 0 count for the song being
        // processed, as does the one that names it. Sample 4 names a different song from 99,999,
        // and no penalty for it turns up below.
        IllegalSamplingManager.ProcessIllegalSamples([new(Stolen(1), song, 50), new(Stolen(2), 0, 50), new(Stolen(3), 0, 50)], song);
        IllegalSamplingManager.ProcessIllegalSamples([new(Stolen(4), song, 50)], 99_999);
        // The three penalties are alike at 90,000. Adding the SampleID tells them apart: 90,001
        // for sample 1, and so on.
        TestCareer.Save.Execute("UPDATE IllegalSamplePenalties SET SettlementAmount = SettlementAmount + SampleID");

        Assert.Equal([90_001, 90_002, 90_003], TestCareer.Save.Query<int>("SELECT SettlementAmount FROM IllegalSamplePenalties ORDER BY SampleID"));
        Assert.Equal(3, TestCareer.Read<int>("SELECT COUNT(*) FROM VedizaQueue WHERE eventCategory = 'IllegalSampling' AND vedizaUser = 'The Night Buses'"));
        // Each piece of news must carry the number of its own penalty, or an answer would settle
        // the wrong one.
        Assert.Equal(["1", "2", "3"], TurnNews.List.Where(news => news.Card is not null).Select(news => news.Values[OutcomesManager.Penalty]));
        // The news was written before the amounts were changed above, so it still shows 90,000.
        Assert.Equal("90,000", TurnNews.List[0].Values["settlementAmount"]);
    }

    [Fact]
    public void Buyers_look_at_samples_and_one_that_nobody_wants_is_told_of()
    {
        TestCareer.Save.Execute("INSERT INTO SampleLibrary (SampleID, SampleName, SourceSongTitle, SourceArtistName, InstrumentType, DateAcquired) VALUES (1, 'Wet Drums', 'Sun', 'The Night Buses', 'Drums', '')");
        TestCareer.Save.Execute(
            "INSERT INTO MarketplaceSampleListings (SampleID, SellerType, SellerName, ListPrice, DateListed) VALUES (1, 'Player', ?, 90000, ?)",
            TestCareer.Band, StoredDate.Today);
        var listing = Assert.Single(new MarketplaceViewModel(new MainViewModel()).MyListings);
        Assert.Equal(("Wet Drums", "Sun", "The Night Buses"), (listing.ItemName, listing.GoodTitle, listing.GoodAct));
        // Fourteen weeks are enough for the listing to run out unsold. Buyers must have viewed it
        // meanwhile, and the news must come once, not every week after.
        for (var week = 0; week < 14; week++)
            PassWeek();
        Assert.InRange(TestCareer.Read<int>("SELECT ViewCount FROM MarketplaceSampleListings WHERE SellerType = 'Player'"), 5, 40);
        Assert.Single(TurnNews.List, news => news.Text == "Nobody has bought \"Wet Drums\". You can list it again, or use it yourself.");
    }

    [Fact]
    public void A_sample_is_offered_for_what_every_buyer_pays_and_is_marked_while_it_is_for_sale()
    {
        TestCareer.Save.Execute("""
            INSERT INTO SampleLibrary (SampleID, SampleName, InstrumentType, PartType, Quality, SampleDuration, DateAcquired, SourceArtistName, IsListedForSale)
            VALUES (1, 'Hum', 'Synth', 'Synthline', 50, 4, '2024', 'Vee', 0), (2, 'Thud', 'Drums', 'Beat', 50, 4, '2025', 'Vee', 1)
            """);
        // Nothing comes after "Hum", since the only other sample is already for sale.
        Assert.Equal((2900, false), (new ListSampleDialogViewModel(1).ListPrice, new ListSampleDialogViewModel(1).HasNext));
        // The later date acquired comes first, so "Thud" with its mark stands before "Hum".
        Assert.Equal(["Vee • for sale", "Vee"], new SampleLibraryViewModel(new MainViewModel()).Samples.Select(sample => sample.Detail));
    }

    /// <summary>
    /// One sample at four prices, one for each wording: a price that everybody pays, one that a
    /// fair share pays, one so high that hardly anybody does, and one beyond every buyer. The first
    /// is also what the dialog proposes for such a sample.
    /// </summary>
    [Theory]
    [InlineData(2900, "Every buyer would pay $2,900.")]
    [InlineData(3500, "Every buyer would pay $2,900, and 52% would pay your price.")]
    [InlineData(4090, "Every buyer would pay $2,900, but only 3% would pay your price, so it may never sell.")]
    [InlineData(4200, "Every buyer would pay $2,900, but nobody would pay your price.")]
    public void Whoever_sells_a_sample_hears_how_many_would_pay_the_price(float price, string hint)
    {
        TestCareer.Save.Execute("INSERT INTO SampleLibrary (SampleID, SampleName, InstrumentType, PartType, Quality, SampleDuration, DateAcquired) VALUES (1, 'Hum', 'Synth', 'Synthline', 50, 4, '')");
        Assert.Equal(hint, new ListSampleDialogViewModel(1) { ListPrice = price }.PriceHint);
    }

    /// <summary>
    /// Lets the market act in the current week first and only then moves on. weekTotal keeps
    /// counting, while week and year go through a date, so that the week after a year's last one
    /// lands in the next year.
    /// </summary>
    private static void PassWeek()
    {
        MarketplaceManager.Instance.ProcessWeeklyMarketplaceUpdate(GameManager.week, GameManager.year);
        GameManager.weekTotal++;
        (GameManager.week, GameManager.year, _) = GameCalendar.DayOf(GameCalendar.DateOf(GameManager.week + 1, GameManager.year, 1));
    }
}
