/*
 * Compares the record classes with the shipped databases, to find members whose type cannot carry
 * what is stored in their column. The table list pairs a class name with a table name; for each
 * pair the test asks every database for the table's columns, looks up the property of that name
 * and lets Loses turn its type into an SQL condition for values that would be spoiled. One such
 * value per column is collected, and the list must match the expected one exactly. The
 * ShippedWorld fixture is made once and shared by the tests of the class. A separate theory checks
 * how a festival's month is read from text.
 */
namespace KEL.Tests;

public sealed class RecordTests(ShippedWorld world) : IClassFixture<ShippedWorld>
{
    /// <summary>Which record reads which table.</summary>
    private const string Tables = """
        ActBackup=ActBackup ActiveAdvertising=ActiveAdvertising ActiveSeasonalTrend=ActiveSeasonalTrends AdvertisingChannel=AdvertisingChannels
        AlbumCampaign=AlbumCampaigns AlbumCovers=albumcovers ArtistCharts=artists_chart ArtistWorkStatusRecord=ArtistWorkStatus Artists=artists
        AssignedGoal=AssignedGoals AssignedLabelNote=AssignedLabelNotes AssignedReview=AssignedReviews AssignedTask=assignedtasks
        AvailableTasks=managertasks AwardBribes=awardbribes Awardcategories=awards Awardshows=awardshows BandMembers=bandmembers Bands=bands
        BlockedUsers=blockedusers CalendarEvent=CalendarEvents CampContactUnlocked=CampContactsUnlocked CampGenreRequirement=CampGenreRequirements
        CampParticipant=CampParticipants CampaignEvent=CampaignEvents CampaignStrategy=CampaignStrategies CareerLevels=CareerLevels Certs=Certs
        ChainedEvent=ChainedEvents CharModels=charmodels CharProfileCache=charprofilecache ChartUploadQueueEntry=chart_upload_queue
        ContractOffers=contractoffers Contracts=Contracts CoverArtPrompts=CoverArtPrompts DatabaseSetting=DatabaseSettings
        DavevErizezuvCommercialHistory=DavevErizezuvCommercialHistory
        DavevErizezuvFootballGameAftermathEffect=DavevErizezuvFootballGameAftermathEffects
        DavevErizezuvFootballGameGuest=DavevErizezuvFootballGameGuests DavevErizezuvFootballGameHistory=DavevErizezuvFootballGameHistory
        DavevErizezuvFootballGameLineup=DavevErizezuvFootballGameLineups DavevErizezuvFootballGamePreparation=DavevErizezuvFootballGamePreparation
        DavevErizezuvFootballGameSetlistSong=DavevErizezuvFootballGameSetlistSongs DavevErizezuvNplGame=DavevErizezuvNplGames
        DavevErizezuvNplNews=DavevErizezuvNplNews DavevErizezuvNplTeam=DavevErizezuvNplTeams Demo=demo DemoSubmissions=demosubmissions Discs=Discs
        Discs=DiscsArchive Discs=AllDiscs DiscsRadio=DiscsRadio DiscsRadio=DiscsRadioArchive DiscsSentToRadio=DiscsSentToRadio
        EventHistory=EventHistory Events=Events Festival=Festivals FestivalInstance=FestivalInstances FestivalInvite=FestivalInvites
        FestivalLineupInstance=FestivalLineupInstances FestivalLineupSlot=FestivalLineupSlots FestivalPerformanceResult=FestivalPerformanceResults FestivalPromoter=FestivalPromoters
        FirstNames=firstnames GameEvent=GameEvents Genres=genres GenresToStyles=genrestostyles GlobalDesk=GlobalDesk Goal=goals Insight=insights
        Inventory=Inventory Invites=Invites Jobs=jobs LabelFeedback=labelfeedback LabelWalletTransaction=LabelWalletTransactions
        LabelsToGenres=labelstogenres LastNames=lastnames LearnedGenres=learnedgenres LocalAchievement=LocalMaster
        LocalAchievement=LocalAchievements Locations=locations Manager=Managers ManagerLog=ManagerLogs ManagerTask=ManagerTasks
        ManagerTrait=ManagerTraits MarketplaceNotification=MarketplaceNotifications MarketplaceSampleListing=MarketplaceSampleListings
        MarketplaceSongListing=MarketplaceSongListings MarketplaceTransaction=MarketplaceTransactions MediaAction=mediaactions
        MediaEvents=mediaevents MediaOutlets=media MerchData=merchinventory MerchInventory=merchinventory MerchLock=merchLock
        MusicVideos=musicvideos MvThemes=mvthemes NewActs=NewActs NewAlbums=NewAlbums NewSingles=NewSingles Nominees=nominees
        NpcArtistBio=NpcArtistBios PendingBooking=PendingBookings PendingNPCDiscsQueue=PendingNPCDiscsQueue
        PendingNPCSongsQueue=PendingNPCSongsQueue PlannedNpcArtist=PlannedNpcArtists PlannedNpcLaunchEvent=PlannedNpcLaunchEvents
        PlannedNpcReleaseBeat=PlannedNpcReleaseBeats PlayerBio=PlayerBios PlayerDaririvAppearance=player_daririv_appearance PlayerFlag=PlayerFlags
        PlayerImage=PlayerImages PlayerLabelReleaseData=PlayerLabelReleases PlayerMarketingCampaignData=PlayerMarketingCampaigns
        PlayerNPCContracts=PlayerNPCContracts PlayerSchedule=PlayerSchedule PlayerSongTraits=PlayerSongTraits PlayerState=PlayerState
        PlayerStateSnapshots=PlayerStateSnapshots PlayerStatsTable=PlayerStats PlayerStudio=PlayerStudio Playlists=playlists Points=points
        Poses=poses Producer=Producers ProposedSong=ProposedSongs RadioPayola=RadioPayola RadioPlaylists=radioplaylists RandEvent=randevents
        Ratings=Ratings RecentAction=RecentActions RecentDeclines=RecentDeclines RecentEvents=recentevents RecordLabelInfo=recordlabels
        RecordLabel_Player=recordlabels RecordLabels=recordlabels RecordingStudio=Recordingstudios Relations=relationships
        ReleaseApproval=releaseapprovals Reviews=Reviews RuveverivPlaylistNames=ruveverivplaylistnames SampleLibrary=SampleLibrary
        SamplesMarketplace=SamplesMarketplace ScoutedArtists=ScoutedArtists ScoutedBands=ScoutedBands SeasonalTrend=SeasonalTrends
        SeasonalTrendTheme=SeasonalTrendThemes Setlists=setlists Setlists_Songs=setlists_songs ShopItems=ShopItems Shows=shows
        SignedArtistHistory=SignedArtistHistory SongLyrics=SongLyrics SongRemaster=SongRemasters SongTrait=SongTraits Songs=Songs Songs=SongsArchive
        Songs=AllSongs SongsDiscs=songsdiscs SongsMarketplace=SongsMarketplace SongsToPlaylists=songstoplaylists Songwriter=Songwriters
        SongwritingCamp=SongwritingCamps SongwritingCampAttendance=SongwritingCampAttendance StartingStories=stories
        StreamingPlatformContracts=StreamingPlatformContracts StudioUpgradeLevel=StudioUpgradeLevels Styles=styles SubjectTheme=SubjectsThemes
        Subjects=Subjects Theme=Themes ThemeTrend=ThemeTrends Threshold=thresholds Tours=tours Trait=Traits Vediza=vediza
        VedizaContentPosts=VedizaContentPosts VedizaEvents=VedizaEvents VedizaQueue=VedizaQueue Venues=venues
        WorkRequestPerformanceReview=WorkRequestPerformanceReviews WorldState=WorldState WorldStateSnapshots=WorldStateSnapshots
        ZeroRiziStory=ZeroRiziStories ZeroRiziStoryTemplate=ZeroRiziStoryTemplates curevents=curevents invitationevents=invitationevents
        menulevels=menulevels mvthemes=mvthemes mvtrends=mvtrends playlisthistory=playlisthistory songsdiscsNPCs=songsdiscsNPCs
        """;

    /// <summary>A whole number cut off, a text read as 0: what a record of the wrong type does in silence.</summary>
    [Fact]
    public void Members_hold_what_their_columns_hold()
    {
        // The lookup compares names by case, so MvThemes and mvthemes stay two different records.
        // Nested types are left out, because their short names may repeat. Single below then
        // throws when a listed name has no class, or more than one, so a renamed record cannot
        // drop out of the check unseen.
        var types = typeof(Songs).Assembly.GetTypes().Where(type => type is { Namespace: "KEL", IsNested: false }).ToLookup(type => type.Name);
        var wrong = new List<string>();
        // The list is split at line breaks as well as blanks, and the empty pieces are dropped. A
        // record may stand in it more than once with different tables, as Discs does with Discs,
        // DiscsArchive and AllDiscs, which is why these are pairs and not a dictionary.
        foreach (var pair in Tables.Split((char[])[' ', '\n'], StringSplitOptions.RemoveEmptyEntries))
        {
            var (record, table) = (types[pair.Split('=')[0]].Single(), pair.Split('=')[1]);
            foreach (var database in (string[])["main", "game", "achievements"])
            {
                foreach (var column in world.Find($"SELECT name FROM pragma_table_info('{table}', '{database}')"))
                {
                    // Column and property names may differ in case only. A property under any
                    // other name is not found, and its column is passed over.
                    var member = record.GetProperties().FirstOrDefault(property => property.Name.Equals(column, StringComparison.OrdinalIgnoreCase));
                    // The column goes to Loses already in double quotes, because some columns,
                    // such as Desc, are SQL keywords.
                    if (member is null || Loses(member.PropertyType, $"\"{column}\"") is not { } loses)
                        continue;
                    // One example is enough to name a column, hence LIMIT 1. The stored value is
                    // joined to the message, so a failure reads like "PlayerStatsTable.Value reads
                    // Artist".
                    wrong.AddRange(world.Find($"SELECT '{record.Name}.{column} reads ' || \"{column}\" FROM {database}.\"{table}\" WHERE {loses} LIMIT 1"));
                }
            }
        }
        // This one column is known to hold a word beside its numbers. The comparison is exact: a
        // further mismatch fails the test, and so does the disappearance of this one, which then
        // has to be taken out here.
        Assert.Equal(["PlayerStatsTable.Value reads Artist"], wrong);
    }

    /// <summary>
    /// A number or a month's name, short or long, counts, and of a range the first month: "6-8"
    /// gives 6. Null and text without a month both fall back to 4.
    /// </summary>
    [Theory]
    [InlineData(null, 4)]
    [InlineData("7", 7)]
    [InlineData("6-8", 6)]
    [InlineData("sept", 9)]
    [InlineData("June – August", 6)]
    [InlineData("Whenever it rains", 4)]
    public void A_festival_begins_in_the_first_month_of_its_text(string? text, int month) =>
        Assert.Equal(month, new Festival { TypicalMonth = text }.GetTypicalMonthAsInt());

    /// <summary>
    /// Gives an SQL condition that is true for stored values the member's type would change, or
    /// null for types that are not checked, such as strings. A nullable type is judged by the type
    /// inside it, so int? counts as Int32. For whole numbers 2.5 is caught because its cast gives
    /// 2, while 3.0 equals its cast and passes; typeof also catches digits stored as text. NULL
    /// makes none of the conditions true, so empty fields are never reported.
    /// </summary>
    private static string? Loses(Type member, string column) => (Nullable.GetUnderlyingType(member) ?? member).Name switch
    {
        "Int32" or "Int64" => $"typeof({column}) = 'text' OR {column} <> CAST({column} AS INTEGER)",
        "Single" or "Double" or "Decimal" => $"typeof({column}) = 'text'",
        "Boolean" => $"{column} NOT IN (0, 1)",
        _ => null,
    };
}
