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
        ActivityRules.Add("Start Camp", new() { Due = new(20, () => HasCamp("Scheduled"), "Attend Songwriting Camp", "campground", Days: 7) });
        ActivityRules.Add("Continue Camp", new() { Due = new(21, () => HasCamp("InProgress"), "Attend Songwriting Camp", "campground", Days: 7) });
    }

    private static bool HasCamp(string status) => Db.ExecuteScalar<int>("""
        SELECT EXISTS (SELECT 1 FROM SongwritingCampAttendance WHERE AttendeeType = 'Player' AND Status = ? AND ScheduledWeek = ? AND ScheduledYear = ?)
        """, status, GameManager.week, GameManager.year) == 1;
}
