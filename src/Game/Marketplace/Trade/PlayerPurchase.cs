/*
 * Carries out a purchase on the market for the player, as one transaction for a song or a sample.
 * Both overloads of Buy go through Settle, which closes the listing and records the sale, then
 * mark the market's row as transferred and take the price from the player's money. A song is first
 * turned by Write into metadata that PlayerActions.WriteSong can store, while a sample is copied
 * by SQL into SampleLibrary. Any check that fails throws inside the transaction, so the steps
 * before it don't stand.
 */
namespace KEL;

/// <summary>What the player buys. A purchase is written and paid whole, or not at all.</summary>
internal static class PlayerPurchase
{
    /// <summary>A bought song is the player's like one of their own, written by whoever sold it.</summary>
    /// <returns>The new song's id, and what it was written from.</returns>
    public static (int SongID, SongwritingMetadata Song) Buy(MarketplaceSongListingView listing)
    {
        var song = Db.QueryFirstRecord<SongsMarketplace>("SELECT * FROM SongsMarketplace WHERE SongID = ?", listing.SongID)
            ?? throw new InvalidOperationException("Song not found");
        // Made once and kept, since theme and topic may be drawn at random: the caller gets back
        // the very metadata that the song was written from.
        var written = Write(song);
        var id = Db.InTransaction(() =>
        {
            // An id of 0 counts as failure and throws before the listing is touched.
            var bought = PlayerActions.WriteSong(written);
            if (bought == 0)
                throw new InvalidOperationException("Failed to find created song: " + song.Title);
            Settle("Song", listing.ListingID, listing.SongID, song.Title, listing.ListPrice);
            Db.Execute("""
                UPDATE SongsMarketplace SET IsTransferred = 1, TransferredToID = 0, TransferredToName = ?, DateTransferred = ?, WeekTransferred = ?, YearTransferred = ? WHERE SongID = ?
                """, GameManager.bandName, StoredDate.Today, GameManager.week, GameManager.year, listing.SongID);
            // Money is taken last, after the checks that can throw. The player pays the full list
            // price; the commission comes off the seller's proceeds.
            Attributes.AddToMoney(-listing.ListPrice, Finances.SongPurchase);
            return bought;
        });
        return (id, written);
    }

    /// <summary>The sample joins the library with its licence, whose price every use pays again.</summary>
    public static void Buy(MarketplaceSampleListingView listing)
    {
        Db.InTransaction(() =>
        {
            Settle("Sample", listing.ListingID, listing.SampleID, listing.SampleName ?? "", listing.ListPrice);
            // Its source is a song of the market, whose numbers mean others among the world's songs.
            Db.Execute("""
                INSERT INTO SampleLibrary (SampleName, SourceSongTitle, SourceArtistName, SourceArtist, PartType, StatBoosted, BoostAmount, InstrumentType, SampleDuration, Quality,
                    IsLegal, IconGlyph, ColorHex, LicenseCost, ClearanceCost, WasLicensed, DateAcquired, WeekAcquired, YearAcquired, SourcePopularity, IsActiveLibrary)
                SELECT SampleName, SourceSongTitle, SourceArtistName, SourceArtistName, PartType, StatBoosted, BoostAmount, InstrumentType, SampleDuration, Quality,
                    IsLegal, IconGlyph, ColorHex, ?2, ?2, 1, ?3, ?3, ?4, Quality, 1 FROM SamplesMarketplace WHERE SampleID = ?1
                """, listing.SampleID, listing.ListPrice, GameManager.week, GameManager.year);
            // The insert copies nothing if the market has no such sample. This has to follow it
            // directly, as changes() counts the rows of the latest write alone.
            if (Db.ExecuteScalar<int>("SELECT changes()") == 0)
                throw new InvalidOperationException("Sample not found in marketplace");
            Db.Execute("""
                UPDATE SamplesMarketplace SET IsTransferred = 1, TransferredToID = 0, TransferredToName = ?, DateTransferred = ?, WeekTransferred = ?, YearTransferred = ? WHERE SampleID = ?
                """, GameManager.bandName, StoredDate.Today, GameManager.week, GameManager.year, listing.SampleID);
            Attributes.AddToMoney(-listing.ListPrice, Finances.SamplePurchase);
        });
    }

    private static SongwritingMetadata Write(SongsMarketplace song)
    {
        // A theme that the catalogue doesn't have, or none at all, is replaced. Its topic then
        // goes too, even if there is one, because topics are picked to fit a theme.
        var isKnown = Catalogue.ExecuteScalar<int>("SELECT COUNT(*) FROM Themes WHERE ThemeName = ?", song.Theme) > 0;
        var theme = isKnown ? song.Theme! : SongIdeas.AnyTheme();
        // Length falls into three steps: 179 is Short, 180 to 299 Medium, 300 and more Long. The
        // seller's lyrics, melody, quality and energy go along as the Original values.
        return new()
        {
            Title = SongIdeas.FreeTitle(song.Title),
            Theme = theme,
            Topic = isKnown && !string.IsNullOrWhiteSpace(song.Topic) ? song.Topic : SongIdeas.SelectRandomTopicForTheme(theme),
            Genre = song.Genre,
            Writer = new(MakerKind.Seller, song.OriginalCreatorName ?? ""),
            SongLength = song.SongLength switch { < 180 => SongLengthOption.Short, < 300 => SongLengthOption.Medium, _ => SongLengthOption.Long },
            Energy = SongEnergy.LevelOf(song.Energy),
            GenerateLyricsWithAI = false,
            OriginalLyrics = song.Lyrics, OriginalMelody = song.Melody, OriginalWrittenQuality = song.WrittenQuality, OriginalEnergy = song.Energy,
        };
    }

    /// <summary>
    /// The kind becomes part of the table names, which can't be parameters, so it must be "Song" or
    /// "Sample". Call it within a transaction: it throws after its update if the listing was gone.
    /// </summary>
    private static void Settle(string kind, int listing, int item, string name, float price)
    {
        // Asking for 'Active' here makes check and claim one step: a listing that is already sold
        // matches no row, and the count below is 0.
        Db.Execute($"""
            UPDATE Marketplace{kind}Listings SET Status = 'Sold', BuyerType = 'Player', BuyerName = ?, SoldPrice = ?, DateSold = ?, WeekSold = ?, YearSold = ? WHERE ListingID = ? AND Status = 'Active'
            """, GameManager.bandName, price, StoredDate.Today, GameManager.week, GameManager.year, listing);
        if (Db.ExecuteScalar<int>("SELECT changes()") == 0)
            throw new InvalidOperationException("Somebody else was faster");
        var fee = price * MarketplaceManager.Commission;
        // Seller columns are copied from the listing. The type becomes "SongSale" or "SampleSale";
        // SongSale.HasSold looks for the former.
        Db.Execute($"""
            INSERT INTO MarketplaceTransactions (TransactionType, ItemID, ItemName, SellerType, SellerID, SellerName, BuyerType, BuyerName,
                SalePrice, ListPrice, DateCompleted, WeekCompleted, YearCompleted, CommissionAmount, NetProceeds)
            SELECT ?2, ?3, ?4, SellerType, SellerID, SellerName, 'Player', ?5, ?6, ?6, ?7, ?8, ?9, ?10, ?11 FROM Marketplace{kind}Listings WHERE ListingID = ?1
            """, listing, kind + "Sale", item, name, GameManager.bandName, price, StoredDate.Today, GameManager.week, GameManager.year, fee, price - fee);
    }
}
