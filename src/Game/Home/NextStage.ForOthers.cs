namespace KEL;

/// <summary>The stages of those who write and produce for other acts.</summary>
internal static partial class NextStage
{
    private static List<Step> ForWriters(SongwriterLevelsManager career)
    {
        if (career.levelValue > 1)
            return [.. AskedFor(career.Demands(), Known(career.RiseAbove, career.ReturnPopularity(), career.weeks))];
        var toSell = Drafts() ?? ToWrite with
        {
            Text = MarketplaceManager.Standing() is { Length: > 0 } standing
                ? $"{standing}. Acts ask for songs, too." : "Acts ask for a song about once a month."
        };
        return
        [
            new("pen", "Write a song", "your first song", Way("Write Songs"), OwnWork.Read().Written > 0),
            new("shop", "List a song on the market", "a song on the market", SellNewest, HasListed("Song")),
            Made("handshake", "Songs for others", "five songs for others", "songwriter.songsWrittenForOthers", 5, toSell),
            .. Known(career.RiseAbove, career.ReturnPopularity(), career.weeks),
        ];
    }

    private static List<Step> ForProducers(ProducerLevelsManager career)
    {
        if (career.levelValue > 1)
            return [.. AskedFor(career.Demands(), Known(career.RiseAbove, career.ReturnPopularity(), career.weeks))];
        var (work, produced) = (OwnWork.Read(), ProducerLevelsManager.SongsProduced());
        return
        [
            .. Firsts(work).Take(2),
            .. SongsFeature.HasRecordedSong() ? FromRecordings() : [],
            ToNextSong(work).For("sliders", $"Songs produced: {produced} of 10", "ten songs produced", produced, 10) with
            {
                Beside = "Your own records count, too."
            },
            .. Known(career.RiseAbove, career.ReturnPopularity(), career.weeks),
        ];
    }

    /// <summary>What is made of songs that are recorded.</summary>
    private static Step[] FromRecordings() =>
    [
        Made("sliders", "Remix a song", "your first remix", "producer.remixesCreated", 1, To("", Way("Record & Release", "Remix"))),
        Made("record-vinyl", "Samples", "five samples", "producer.samplesCreated", 5, ToSample),
        new("shop", "List a sample on the market", "a sample on the market", SellSample, HasListed("Sample"), "Buyers get a copy, you keep yours."),
    ];

    /// <summary>Whatever is written can be sold: what lies in the drawer comes first.</summary>
    private static Step? Drafts() => ListSongDialogViewModel.CountDrafts() is > 0 and var drafts
        ? new("shop", drafts == 1 ? "Sell your draft" : $"Sell your {drafts} drafts", "", ListSongDialogViewModel.OpenNewest, isDone: false) : null;

    private static bool HasSampleToSell() => ListSampleDialogViewModel.CountFree() > 0;

    private static bool HasListed(string kind) =>
        Db.ExecuteScalar<int>($"SELECT EXISTS (SELECT 1 FROM Marketplace{kind}Listings WHERE SellerType = 'Player')") == 1;

    private static Step ToSample => To("", Way("Record & Release", "Create Sample via ZorezOruzi")) with { Ideas = PlayerActions.WritingEffort };

    private static Step Made(string icon, string what, string did, string counter, int of, Step way)
    {
        var count = PlayerStatsService.GetInt(counter, 0);
        return way.For(icon, of == 1 ? what : $"{what}: {count} of {of}", did, count, of);
    }

    private static void SellNewest()
    {
        if (SongSale.Newest() is > 0 and var song)
            Shell.Open(new ListSongDialogViewModel(song));
        else
            XamlManager.NavigateToMarketplace();
    }

    /// <summary>Whoever has put up all of theirs needs another one.</summary>
    private static void SellSample()
    {
        if (HasSampleToSell())
            XamlManager.NavigateToSampleLibrary();
        else
            XamlManager.ShowSampleCreationDialog(-1, "", "", 0);
    }
}
