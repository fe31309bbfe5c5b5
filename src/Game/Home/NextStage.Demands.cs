namespace KEL;

/// <summary>The ways to what a stage's own page asks for.</summary>
internal static partial class NextStage
{
    /// <summary>As the stage's own page words it, with the way there.</summary>
    private static Step Demanded(DemandNow demand)
    {
        var how = demand.IsMet ? To("", UIMaster.ShowLevelsUI) : WayTo(demand.Text);
        return how.For("star", demand.Text, demand.Text, demand.Done, demand.Of) with
        {
            Beside = string.Join(". ", new[] { demand.Progress, how.Text.TrimEnd('.') }.Where(part => part != "")),
            Awaits = demand.Text.Contains("songwriting camp") ? CampsAhead(demand.Of - demand.Done) : ""
        };
    }

    /// <summary>The next camp, once as many are booked as are asked for.</summary>
    private static string CampsAhead(long missing) => CampRules.Booked().OrderBy(camp => camp.From).ToList() is { Count: > 0 } camps && camps.Count >= missing
        ? FormattableString.Invariant($"{camps[0].Name} on {camps[0].From:MMMM d}") : "";

    /// <summary>How a demand is met, what that takes, and where.</summary>
    private static Step WayTo(string demand)
    {
        bool Asks(string words) => demand.Contains(words, StringComparison.OrdinalIgnoreCase);
        if (Asks("Move into"))
            return To("", UIMaster.ShowHomeModal) with { Price = Catalogue.Query<ShopItems>("SELECT * FROM ShopItems WHERE Category = 'Home'").Find(home => Asks(home.ItemTitle!))?.BaseCost ?? 0 };
        if (Asks("webstore"))
            return To(Webstore.WayToNextPlan(), () => Shell.Open<UpgradeWebstore>());
        if (Asks("hoodies"))
            return ToSell("Hoodie");
        if (Asks("songwriting camp"))
            return To("An act pays you for the song", XamlManager.NavigateToSongwritingCamps) with { Price = CampRules.Cheapest(), Ideas = PlayerActions.WritingEffort };
        if (Asks("Create 10 samples") || Asks("sample library"))
            return ToSample;
        if (Asks("Sell") && Asks("samples"))
            return HasSampleToSell() ? To("Buyers get a copy, you keep yours", SellSample) : ToSample with { Text = "Make a sample to sell" };
        if (Asks("other artists") || Asks("different artists") && !Asks("Produce") || Asks("writing songs"))
            return Drafts() ?? ToWrite with { Text = "Sales, requests and camps count" };
        if (Asks("appearance"))
            return To("", Scenery.SendSignal);
        if (Asks("on Vediza"))
            return To("Posts and shows win followers", XamlManager.NavigateToVedizaHome);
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

    private static Step To(string how, Action open) => new("star", how, "", open, isDone: false);
}
