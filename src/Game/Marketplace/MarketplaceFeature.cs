namespace KEL;

/// <summary>How the trade with songs and the songwriting camps join the game.</summary>
internal sealed class MarketplaceFeature : Feature
{
    public override void Join()
    {
        ChangeAIName.AddPlaces("SongsMarketplace", "OriginalCreatorName", "TransferredToName");
        ChangeAIName.AddPlaces("MarketplaceSongListings", "SellerName", "BuyerName");
        ChangeAIName.AddPlaces("SamplesMarketplace", "OriginalCreatorName", "SourceArtistName");
        ChangeAIName.AddPlaces("MarketplaceSampleListings", "SellerName", "BuyerName");
        ChangeAIName.AddPlaces("SampleLibrary", "SourceArtistName");
        ActivityRules.Add("Song Marketplace", new() { Opens = XamlManager.NavigateToMarketplace });
        ActivityRules.Add("Songwriting Camp", new() { Opens = XamlManager.ShowCampOfWeek, Due = new(20, HasCamp, "Attend Songwriting Camp", "campground") });
        HomeScreen.Add(Tab.World, 35, "Songwriting camps", "A week with others, and a song at its end", "fire", XamlManager.NavigateToSongwritingCamps);
        TurnNews.Opens(CampManager.ResultsNews, entry => XamlManager.ShowCampResultsDialog(entry.Id));
    }

    private static bool HasCamp() => Db.ExecuteScalar<int>("""
        SELECT EXISTS (SELECT 1 FROM SongwritingCampAttendance WHERE AttendeeType = 'Player' AND Status IN ('Scheduled', 'InProgress') AND ScheduledWeek = ? AND ScheduledYear = ?)
        """, GameManager.week, GameManager.year) == 1;
}
