namespace KEL;

/// <summary>Those who write and produce for other acts: their first stage, and what makes them known and pays them.</summary>
internal static partial class NextStage
{
    private static Step?[] ForNewWriters()
    {
        var toSell = ToSellDrafts() ?? ToWrite with
        {
            Text = MarketplaceManager.Standing() is { Length: > 0 } standing
                ? $"{standing}. Acts ask for songs, too." : "Acts ask for a song about once a month."
        };
        return
        [
            (ToWrite with { Text = "Write a song" }).Once("your first song", CountSongs() > 0),
            ToSellSong("List a song on the market", "Write a song to sell").Once("a song on the market", HasListed("Song")),
            Made("handshake", "Songs for others", "five songs for others", "songwriter.songsWrittenForOthers", 5, toSell),
            .. Known()
        ];
    }

    private static Step?[] ForNewProducers()
    {
        var produced = ProducerLevelsManager.SongsProduced();
        return
        [
            .. OneByOne(FirstSong(), FirstRecording()),
            .. SongsFeature.HasRecordedSong() ? FromRecordings() : [],
            ToNextSong().For("sliders", $"Songs produced: {produced} of 10", "ten songs produced", produced, 10) with
            {
                Beside = "Your own records count, too."
            },
            .. Known()
        ];
    }

    /// <summary>What is made of songs that are recorded.</summary>
    private static Step[] FromRecordings() =>
    [
        Made("sliders", "Remix a song", "your first remix", "producer.remixesCreated", 1, To("", Through("Record & Release", "Remix"))),
        Made("record-vinyl", "Samples", "five samples", "producer.samplesCreated", 5, To("They count without a license, too.", MakeSample)),
        ToSellSample("List a sample on the market", "Make a sample to sell").Once("a sample on the market", HasListed("Sample")) with
        {
            Beside = "Buyers get a copy, you keep yours."
        },
    ];

    private static Step Made(string icon, string what, string did, string counter, int of, Step way)
    {
        var count = PlayerStatsService.GetInt(counter, 0);
        return way.For(icon, of == 1 ? what : $"{what}: {count} of {of}", did, count, of) with { IsNeeded = true };
    }

    /// <summary>They learn one time and write three times: people talk about what is written.</summary>
    private static Step ToFameAsWriter() => ToLearn("songwriting", HelpsWithRequests("Songwriting"))?.AfterPause("learning", turns: 3)
        ?? ToPaidCamp()?.AfterPause("camp", Seldom)
        ?? ToSellDrafts() ?? ToWriteInFashion("What you sell can be a hit.");

    private static string HelpsWithRequests(string skill) =>
        Experience.Left > 0 ? $"Spend XP on {skill}: it helps with requests." : $"Practice: XP in {skill} helps with requests.";

    /// <summary>One at a time, and none that pays too little for its week: writing makes better known.</summary>
    private static Step? ToPaidCamp() => CampRules.Booked().Any() || CampRules.BestPaid() is not { } camp ? null
        : ToCamp(camp, $"A songwriting camp pays about {UIMaster.Dollars(CampManager.ExpectedPay(camp))}.");

    private static Step ToCamp(SongwritingCamp camp, string why) => To(why, () => Shell.Open(new CampDetailsViewModel(camp.CampID)));

    private static Step ToFameAsProducer()
    {
        if (WorkRequestManager.Waiting() is { } request)
            return new("envelope", "Answer the request: it can bring fame.", request.Open);
        return ToLearn("producing", HelpsWithRequests("Producing"))?.AfterPause("learning", turns: 1)
            ?? ToFindBuyer("Until an act asks, sell a sample.", "Until an act asks, make a sample.")
            ?? ToLearn("producing", "Until an act asks, get better at producing.")
            ?? ToAwaitRequest;
    }

    private static Step ToProduceForMoney() => ToFindBuyer("Earn money: sell a sample", "Earn money: make a sample to sell")
        ?? ToLearn("producing", "Until an act pays you, get better at producing")
        ?? ToAwaitRequest;

    /// <summary>Own records would cost a producer more than they bring, and make nobody known as one.</summary>
    private static Step ToAwaitRequest => To("Plan your week: acts ask about once a month", XamlManager.NavigateToActivities) with
    {
        Ideas = PlayerActions.WritingEffort
    };

    /// <summary>What the next two buyers take at most: more songs for sale are sold no sooner.</summary>
    private static bool IsEnoughForSale => MarketplaceManager.CountForSale("Song") >= 4;

    /// <summary>Whatever is written can be sold: what lies in the drawer comes first, until enough is for sale.</summary>
    private static Step? ToSellDrafts() => !IsEnoughForSale && SongSale.CountDrafts() is > 0 and var drafts
        ? new("shop", drafts == 1 ? "Sell your draft" : $"Sell one of your {drafts} drafts", ListSongDialogViewModel.OpenNewest) : null;

    private static Step ToSellSong(string sell, string write) =>
        ToSellDrafts() is { } drafts ? drafts with { Text = sell } : ToWrite with { Text = write, Ideas = Performance.FewIdeas, Open = ToWriteForWeeks };

    /// <summary>None while samples wait for buyers: one more finds no others.</summary>
    private static Step? ToFindBuyer(string sell, string make) =>
        HasSampleToSell() || MarketplaceManager.Standing("Sample") == "" ? ToSellSample(sell, make) : null;

    /// <summary>Whoever has put up all of theirs needs another one.</summary>
    private static Step ToSellSample(string sell, string make) =>
        HasSampleToSell() ? new("shop", sell, ListSampleDialogViewModel.OpenNewest) : new("record-vinyl", make, MakeSample);

    private static bool HasSampleToSell() => SampleSale.CountFree() > 0;

    private static bool HasListed(string kind) =>
        Db.ExecuteScalar<int>($"SELECT EXISTS (SELECT 1 FROM Marketplace{kind}Listings WHERE SellerType = 'Player')") == 1;

    /// <summary>It takes neither a week nor ideas.</summary>
    private static void MakeSample() => XamlManager.ShowSampleCreationDialog(-1, "", "", 0);
}
