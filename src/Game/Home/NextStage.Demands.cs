namespace KEL;

/// <summary>The ways to what a stage's own page asks for.</summary>
internal static partial class NextStage
{
    /// <summary>As the stage's own page words it, with the way there.</summary>
    private static Step Demanded(DemandNow demand)
    {
        var how = demand.IsMet ? To("", UIMaster.ShowLevelsUI) : WayTo(demand.Text);
        var isForSale = demand.Text.StartsWith("Sell", StringComparison.Ordinal) && demand.Text.Contains("samples");
        return how.For("star", demand.Text, demand.Text, demand.Done, demand.Of) with
        {
            Beside = string.Join(". ", new[] { demand.Progress, how.Text.TrimEnd('.') }.Where(part => part != "")),
            Awaits = demand.Text.Contains("songwriting camp") ? CampsAhead(demand.Of - demand.Done) : isForSale ? SamplesForSale(demand.Of - demand.Done) : "",
            TakesMonths = isForSale
        };
    }

    /// <summary>The next camp, once as many are booked as are asked for.</summary>
    private static string CampsAhead(long missing) => CampRules.Booked().OrderBy(camp => camp.From).ToList() is { Count: > 0 } camps && camps.Count >= missing
        ? FormattableString.Invariant($"{camps[0].Name} on {camps[0].From:MMMM d}") : "";

    /// <summary>How many samples wait for buyers, once they are as many as are asked for: more of them find no more buyers.</summary>
    private static string SamplesForSale(long missing) => !HasSampleToSell()
        && Db.ExecuteScalar<int>("SELECT COUNT(*) FROM MarketplaceSampleListings WHERE Status = 'Active' AND SellerType = 'Player'") >= missing
            ? MarketplaceManager.Standing("Sample") : "";

    /// <summary>How a demand is met, what that takes, and where.</summary>
    private static Step WayTo(string demand)
    {
        bool Asks(string words) => demand.Contains(words, StringComparison.OrdinalIgnoreCase);
        if (Asks("Move into"))
            return To("", UIMaster.ShowHomeModal) with { Price = Catalogue.Query<ShopItems>("SELECT * FROM ShopItems WHERE Category = 'Home'").Find(home => Asks(home.ItemTitle!))?.BaseCost ?? 0 };
        if (Asks("webstore"))
            return ToUnlock() ?? To(Webstore.WayToNextPlan(), () => Shell.Open<UpgradeWebstore>());
        if (Asks("hoodies"))
            return ToSell("Hoodie");
        if (Asks("songwriting camp"))
            return To("An act pays you for the song", XamlManager.NavigateToSongwritingCamps) with { Price = CampRules.Cheapest(), Ideas = PlayerActions.WritingEffort };
        if (Asks("Create 10 samples") || Asks("sample library"))
            return ToSample;
        if (Asks("Sell") && Asks("samples"))
            return HasSampleToSell() ? To("Buyers get a copy, you keep yours", SellSample) : ToSample with { Text = "Make a sample to sell" };
        if (Asks("writing songs") && CampRules.BestPaid() is { } camp)
            return To($"{camp.CampName} pays about {UIMaster.Dollars(CampManager.ExpectedPay(camp))}", () => Shell.Open(new CampDetailsViewModel(camp.CampID)));
        if (Asks("other artists") || Asks("different artists") && !Asks("Produce") || Asks("writing songs"))
            return Drafts() ?? ToWrite with { Text = "Sales, requests and camps count" };
        if (Asks("appearance"))
            return To("", Scenery.SendSignal);
        if (Asks("Gold album") || Asks("Platinum album"))
            return ToNextAlbum();
        if (Asks("New Genre"))
            return ToOtherGenre();
        if (Asks("on Vediza"))
            return HowToSpread(Regions.Codes.Max(Attributes.PopularityIn));
        if (Asks("Good Terms"))
            return To("A compliment on Vediza brings you closer", XamlManager.NavigateToVedizaHome);
        if (Asks("Collaborate with") || Asks("Collaborate on recorded"))
            return To("Ask somebody to sing on a song of yours", Way("Record & Release", "Request Features for Recorded Songs"));
        if (Asks("Deluxe"))
            return To("Choose \"Deluxe\" for an album that is out", () => XamlManager.ShowReleaseWizardFor("Album", []));
        if (Asks("studio"))
            return To("", Way("Record & Release", "Personal Studio"));
        // All else comes with success.
        var next = AchievementManager.playerStats.IsOnStage ? ToNextRecord() : HowToSpread(0);
        return Asks("Be invited") ? next with { Text = $"Somebody will ask you. {next.Text}" } : next;
    }

    /// <summary>The way to the web store's next plan, while that is locked. What isn't on sale yet comes first: then all of it sells at once.</summary>
    private static Step? ToUnlock()
    {
        if (Webstore.Missing() is not { Count: > 0 } missing)
            return null;
        var next = missing.MinBy(thing => MerchRules.IsOnSale(thing.Type));
        var way = ToSell(next.Type);
        return way with { Text = $"First {LevelsManager.Abbrev(next.Units)} {next.Things} ({LevelsManager.Abbrev(next.Sold)} now). {way.Text}" };
    }

    /// <summary>What there is in a genre that isn't the player's own comes before a new song.</summary>
    private static Step ToOtherGenre()
    {
        var song = Db.Query<Songs>($"""
            SELECT SongID, Song, Recorded, RecordedQuality FROM Songs WHERE Player = 1 AND Band = ?1 AND Genre <> ?2 AND COALESCE(Single, 0) = 0
                AND COALESCE(IsListedOnMarketplace, 0) = 0 AND {Songs.AreFree}
            ORDER BY Recorded DESC, WrittenQuality DESC
            """, GameManager.bandName, Attributes.genre).Find(own => !own.Recorded || !RecordDeal.Current().Refuses((int)own.RecordedQuality));
        return song is null ? ToWrite with { Text = "Write in any genre but your own" }
            : song.Recorded ? To($"Release \"{song.Song}\"", () => XamlManager.ShowReleaseWizardFor("Single", [song.SongID]))
            : To($"Record \"{song.Song}\"", () => XamlManager.ShowRecordingPopup(songId: song.SongID)) with { Ideas = FewIdeas, Price = CheapestSession };
    }

    private static Step To(string how, Action open) => new("star", how, "", open, isDone: false);
}
