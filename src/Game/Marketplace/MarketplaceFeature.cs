/*
 * Registers the song and sample markets and the songwriting camps with the game's shared lists:
 * name columns, outcomes, activities, promises, home screen entries and turn news. Join does all
 * of it, and hands over delegates for handlers and conditions, so that a text such as the market
 * standing is worked out when it is asked for and not at the start. Keys, tables and columns are
 * plain strings: the compiler doesn't notice when one is renamed elsewhere.
 */
namespace KEL;

/// <summary>How the trade with songs and the songwriting camps join the game.</summary>
internal sealed class MarketplaceFeature : Feature
{
    public override void Join()
    {
        // First a table, then those of its columns that hold names; SampleLibrary, for one, has
        // two.
        ActNames.AddPlaces("SongsMarketplace", "OriginalCreatorName", "TransferredToName");
        ActNames.AddPlaces("MarketplaceSongListings", "SellerName", "BuyerName");
        ActNames.AddPlaces("SamplesMarketplace", "OriginalCreatorName", "SourceArtistName");
        ActNames.AddPlaces("MarketplaceSampleListings", "SellerName", "BuyerName");
        ActNames.AddPlaces("SampleLibrary", "SourceArtistName", "SourceArtist");
        ActNames.AddPlaces("CampParticipants", "ParticipantName");
        ActNames.AddPlaces("SongwritingCampAttendance", "MatchedArtistName");
        // Key, heading, handler and the wording of the effect. The handler is only handed over
        // here, not run.
        OutcomesManager.Add("meetSongwriterAtLocation", "New Songwriter Relationship",
            MeetSongwriterEvent.HandleMeetSongwriterAtLocation, EffectText.NameAlone);
        OutcomesManager.Add("introducedToSongwriter", "New Songwriter Relationship", MeetSongwriterEvent.HandleIntroducedToSongwriter, EffectText.NameAlone);
        OutcomesManager.Add("unlockGenreViaSongwriter", "New Songwriter Relationship",
            MeetSongwriterEvent.HandleUnlockGenreViaSongwriter, EffectText.NameAlone);
        OutcomesManager.Add("hireSongwriter", "Songwriter Hired", MeetSongwriterEvent.HandleHireSongwriter, EffectText.NameAlone);
        // The only outcome here that is added without EffectText.NameAlone.
        OutcomesManager.Add("coWriteSession", "New Song", SongwriterCollaborationEvent.HandleCoWriteSession);
        OutcomesManager.Add("learnFromSongwriter", "Learned from Songwriter", SongwriterCollaborationEvent.HandleTeachSkill, EffectText.NameAlone);
        OutcomesManager.Add("attendSongwriterNetwork", "New Songwriter Relationships", SongwriterCollaborationEvent.HandleNetworkEvent, EffectText.NameAlone);
        OutcomesManager.Add("partnerWithSongwriter", "Songwriting Partner Among Your Contacts",
            SongwriterCollaborationEvent.HandleFormPartnership, EffectText.NameAlone);
        OutcomesManager.Add("songwriterIntroducesProducer", "Introduction Promised",
            SongwriterCollaborationEvent.HandleIntroduceProducer, EffectText.NameAlone);
        OutcomesManager.Add("songwritingChallenge", "Songwriting Challenge Won", SongwriterCollaborationEvent.HandleSongwritingChallenge, EffectText.NameAlone);
        ActivityRules.Add("Song Marketplace", new() { Opens = XamlManager.NavigateToMarketplace, Detail = () => "What other writers have to sell" });
        // Offered while there is a draft to sell or something stands in the market already. With
        // two drafts and an empty standing, Detail counts the drafts and a press opens the newest
        // for listing. Once the standing has text, Detail shows that text and a press leads to the
        // player's own listings.
        ActivityRules.Add("Sell Songs", new()
        {
            Beside = "Buy Songs", Tag = "Buy Song", Place = "song-stall",
            IsThere = () => SongSale.CountDrafts() > 0 || MarketplaceManager.Standing("Song") != "",
            Opens = () => (MarketplaceManager.Standing("Song") == "" ? ListSongDialogViewModel.OpenNewest : (Action)XamlManager.NavigateToOwnListings)(),
            Detail = () => MarketplaceManager.Standing("Song") is { Length: > 0 } standing ? standing
                : $"{SongSale.CountDrafts()} draft(s) that somebody else could sing".WithPlurals(),
        });
        ActivityRules.Add("Songwriting Camp", new() { Opens = XamlManager.ShowCampOfWeek, Due = new(20, HasCamp, "Attend Songwriting Camp", "campground") });
        ActivityRules.Add("Start Camp", new() { FirstDay = _ => GameManager.CreateNewFlag("isVacationing") });
        Promises.Add((_, _) => CampRules.Booked());
        ActivityRules.EndBefore(CampRules.WeeksUntilNext, "Your songwriting camp begins before this ends.");
        // An artist sees the stall only while something stands there; other careers see it even
        // when it is empty.
        HomeScreen.Add(Tab.World, 34, "Your market stall", "What you sell, and what others have to offer",
            "shop", XamlManager.NavigateToOwnListings, group: HomeScreen.Business,
            isThere: () => AchievementManager.playerStats.CareerType != CareerKind.Artist || MarketplaceManager.Standing() != "", news: MarketplaceManager.Standing);
        HomeScreen.Add(Tab.World, 35, "Songwriting camps", "A week with other writers, and a song at the end",
            "guitar", XamlManager.NavigateToSongwritingCamps, group: HomeScreen.Business);
        TurnNews.Opens(CampManager.ResultsNews, entry => XamlManager.ShowCampResultsDialog(entry.Id));
    }

    /// <summary>
    /// EXISTS yields 1 or 0, never null, so comparing with 1 is enough. Week and year must both
    /// match the current ones: a camp booked for next week doesn't count yet.
    /// </summary>
    private static bool HasCamp() => Db.ExecuteScalar<int>("""
        SELECT EXISTS (SELECT 1 FROM SongwritingCampAttendance WHERE AttendeeType = 'Player' AND Status IN ('Scheduled', 'InProgress') AND ScheduledWeek = ? AND ScheduledYear = ?)
        """, GameManager.week, GameManager.year) == 1;
}
