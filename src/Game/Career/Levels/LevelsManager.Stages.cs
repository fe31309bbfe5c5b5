/*
 * Holds the artist's ladder as one table from Level to Stage, which StageOf reads for the rest of
 * the class. PopularityCheck counts weeks against RisesAbove and PopularityDownCheck against
 * CountsDownBelow; UpdateLevel then tests the Requirements and moves to RisesTo or FallsTo. The
 * checks in the table are delegates, so building it reads nothing of the career and each test sees
 * the state of that moment. A demand marked IsAnew relies on ForgetFirsts of the stage below to
 * clear its flag on the way up.
 */
namespace KEL;

/// <summary>The stages as data: when each is left upwards or downwards, and what the next one asks for.</summary>
public static partial class LevelsManager
{
    /// <summary>
    /// Being a record, a stage can be copied with another name by "with"; the copy shares the same
    /// Requirements array and ForgetFirsts, so a change to one twin's demands holds for both.
    /// </summary>
    private sealed record Stage(string Name, string? Flavor)
    {
        /// <summary>
        /// Popularity is cut to a whole number and has to be greater: with 20, a popularity of 20.9
        /// counts as 20 and fails, 21 passes. Null means there is no way up; the comparison in
        /// UpdateLevel is then false and the list of requirements shows End instead.
        /// </summary>
        public int? RisesAbove { get; init; }
        /// <summary>
        /// Read only where RisesAbove is set; elsewhere it keeps the enum's default, which means
        /// nothing.
        /// </summary>
        public Level RisesTo { get; init; }
        /// <summary>
        /// UpdateLevel wants all of them met in the same check, and asks only once popularity and
        /// weeks suffice. It stops at the first unmet one, so a demand can't count on those after
        /// it being evaluated.
        /// </summary>
        public Demand[] Requirements { get; init; } = [];

        /// <summary>What the next stage wants to see done anew.</summary>
        public Action<PlayerStats>? ForgetFirsts { get; init; }

        /// <summary>
        /// A week strictly below this adds one to weeksDown; null never adds any. Weeks between
        /// this and RisesAbove change neither counter, so the four weeks needn't be in a row, but
        /// one week above RisesAbove sets weeksDown back to 0.
        /// </summary>
        public int? CountsDownBelow { get; init; }
        /// <summary>
        /// Compared, inclusively, with the popularity that PopularityDownCheck noted last, which is
        /// why that check has to run before UpdateLevel. The default of -1 lies below any
        /// popularity from 0 up.
        /// </summary>
        public int FallsAt { get; init; } = -1;
        /// <summary>
        /// A fall doesn't run ForgetFirsts, so what was done before stays done at the lower stage.
        /// </summary>
        public Level FallsTo { get; init; }

        /// <summary>Said in place of requirements where nothing comes after.</summary>
        public string End { get; init; } = "";
    }

    /// <summary>
    /// The order in which static fields are set up across the parts of a partial class isn't
    /// defined, so MakeStages must not read another initialized field, such as levelValues, outside
    /// a lambda.
    /// </summary>
    private static readonly Dictionary<Level, Stage> Stages = MakeStages();

    /// <summary>
    /// A level without an entry is treated as Unknown. The fallback is looked up on every call,
    /// even for a level that is found, so the table must keep its entry for Level.Unknown.
    /// </summary>
    private static Stage StageOf(Level level) => Stages.GetValueOrDefault(level, Stages[Level.Unknown]);

    /// <summary>
    /// The three stages that have a renamed twin are built first, as locals, so that the table can
    /// hold both the stage and its copy.
    /// </summary>
    private static Dictionary<Level, Stage> MakeStages()
    {
        // For example, four weeks at 21 or more with all four demands met lead to Local Celebrity,
        // while four weeks at 9 or less lead back to Unknown. At 10 to 20 both counters stand
        // still.
        var local = new Stage("Local Artist", "You’re making waves in your local music scene and are starting to get people’s attention.")
        {
            RisesAbove = 20, RisesTo = Level.LocalCelebrity, CountsDownBelow = 10, FallsAt = 10, FallsTo = Level.Unknown,
            Requirements =
            [
                new("Move into Apartment or better", MoveIntoApartmentOrHigherResidence) { Home = "Apartment" },
                new("Complete an 8-week Bars & Clubs tour", () => CompleteBarsAndClubsTour(8)),
                new("Have a successful media event", () => Done.hasSuccessfulMediaAppearance),
                new("Film and release your first music video", () => Done.MusicVideosReleased > 0)
            ]
        };
        // ForgetFirsts clears what Mainstream Artist asks for, so it has to change along with the
        // demands there. The recent top 10 hit is cleared too, but a single that is still in the
        // top 10 sets it again at the next check.
        var upcoming = new Stage("Up And Comer",
            "You're starting to get attention from the larger labels and are on the cusp of breaking through to a mainstream audience.")
        {
            RisesAbove = 50, RisesTo = Level.MainstreamArtist, CountsDownBelow = 40, FallsAt = 40, FallsTo = Level.UndergroundArtist,
            Requirements =
            [
                new("Move into Townhouse or better", MoveIntoTownhouseOrHigherResidence) { Home = "Townhouse" },
                new("Release Gold album or higher", () => Done.hasGoldAlbum) { Deed = Deed.MakeAlbum, Standing = () => BestAlbum(Certificates.Gold) },
                new("Reach 2 million followers on Vediza", VedizaFollowers, 2_000_000) { Deed = Deed.WinFollowers },
                new("Achieve 5 million monthly listeners on Ruveveriv", PeakRuveverivMonthlyListeners, 5_000_000),
                new("Change appearance", () => Done.hasChangedAppearance) { Deed = Deed.ChangeLook, IsAnew = true },
                new("Score 3 top 10s on radio", () => RadioPeaks("<= 10"), 3)
            ],
            ForgetFirsts = stats => stats.hasCollaboratedWithArtist = stats.hasRequestedFeatureForSong = stats.hasRecentTop10Hit = false
        };
        // The demands of the next stage, Star, have no IsAnew among them, so there is no
        // ForgetFirsts here.
        var rising = new Stage("Rising Star",
            "You’ve made a name for yourself and have gotten people’s attention, and it’s starting to seem like this wasn’t a one-off event.")
        {
            RisesAbove = 80, RisesTo = Level.GenreStar, CountsDownBelow = 70, FallsAt = 70, FallsTo = Level.HouseholdName,
            Requirements =
            [
                new("Move into Mansion or Higher Residence", MoveIntoMansionOrHigherResidence) { Home = "Mansion" },
                new("Level 3 Webstore", () => GameManager.currentWebstoreLevel > 2) { Deed = Deed.GrowStore },
                new("Deluxe album with 10 bonus tracks", ReleaseDeluxeAlbumWithTenBonusTracks) { Deed = Deed.MakeDeluxe }
            ]
        };
        // Demands are met at their number or beyond, hence 1,000,000,001 for "over 1 billion".
        // Superstar has no way up but falls after four weeks below 90, and a week at 90 or more
        // sets that count to 0. The last two stages have neither threshold, so UpdateLevel never
        // leaves them. The name "Star" isn't what players read: NameOf puts the genre before
        // "star".
        return new Dictionary<Level, Stage>
        {
            [Level.Unknown] = new("Unknown", "Nobody knows who you are. Maybe try making some music and make a name for yourself.")
            {
                RisesAbove = 10, RisesTo = Level.LocalArtist,
                Requirements =
                [
                    new("Practice 10 times", () => Done.TimesPracticed, 10),
                    new("Record and release an EP", () => Done.EPsReleased > 0),
                    new("Complete a 2 week Bars & Clubs tour", () => CompleteBarsAndClubsTour(2))
                ]
            },
            [Level.LocalArtist] = local,
            [Level.LocalHasBeen] = local with { Name = "Local Has-Been" },
            [Level.LocalCelebrity] = new("Local Celebrity", "The world may not know you yet, but those in your small town know your name and love your music!")
            {
                RisesAbove = 30, RisesTo = Level.UndergroundArtist, CountsDownBelow = 20, FallsAt = 20, FallsTo = Level.LocalHasBeen,
                Requirements =
                [
                    new("Sign to a record label", () => Done.hasSignedRecordDealBefore || Attributes.recordLabel != ""),
                    new("Sell 100,000 copies of an album", AlbumCopies, 100_000),
                    new("Sell 25,000 Shirts", () => MerchSold("Shirt"), 25_000),
                    new("Promote yourself on Vediza", () => Done.hasPromotedOnVediza),
                    new("Buy new clothes", () => Done.hasBoughtNewClothing)
                ]
            },
            [Level.UndergroundArtist] = new("Underground Artist",
                "Gatekeepers and hipsters in the [genre] scene are starting to use your name to prove they’re [genre] experts.")
            {
                RisesAbove = 40, RisesTo = Level.UpAndComer, CountsDownBelow = 30, FallsAt = 30, FallsTo = Level.LocalCelebrity,
                Requirements =
                [
                    new("Have a level 2 or greater webstore", () => GameManager.currentWebstoreLevel > 1) { Deed = Deed.GrowStore },
                    new("Sell 50,000 hoodies", () => MerchSold("Hoodie"), 50_000) { Deed = Deed.SellHoodies },
                    new("Be on Good Terms with another artist", GoodTermsWithArtist) { Deed = Deed.WinFriend },
                    new("Be invited to collaborate on another artist's single", () => Done.hasBeenInvitedToCollaborate) { Deed = Deed.AwaitInvitation },
                    new("Get onto a Ruveveriv playlist legitimately", () => Done.hasBeenOnRuveverivPlaylistLegitimately) { Deed = Deed.GetPlaylisted }
                ],
                ForgetFirsts = stats => stats.hasChangedAppearance = false
            },
            [Level.UpAndComer] = upcoming,
            [Level.OnTheWayOut] = upcoming with { Name = "On The Way Out" },
            [Level.MainstreamArtist] = new("Mainstream Artist",
                "Your music is selling well and is played on the radio. Even if most people don’t know your name, they know your music!")
            {
                RisesAbove = 60, RisesTo = Level.HouseholdName, CountsDownBelow = 50, FallsAt = 50, FallsTo = Level.UpAndComer,
                Requirements =
                [
                    new("Included in Ruveveriv Playlist", () => Done.Ruveveriv.NumberOfSongsInPlaylist > 0) { Deed = Deed.GetPlaylisted },
                    new("Current top 10 hit single", () => HaveTop10HitSong() || Done.hasRecentTop10Hit),
                    new("Collaborate with another artist", () => Done.hasCollaboratedWithArtist) { Deed = Deed.AskGuest, IsAnew = true },
                    new("Collaborate on recorded feature", () => Done.hasRequestedFeatureForSong) { Deed = Deed.AskGuest, IsAnew = true }
                ],
                ForgetFirsts = stats => stats.hasReleasedSingleUnderNewGenre = stats.hasPerformedAtAwardsCeremony = stats.hasWonAwardAtAwardShow = false
            },
            [Level.HouseholdName] = new("Household Name", "Just about everybody knows who you are, even if they’ve never heard your music.")
            {
                RisesAbove = 70, RisesTo = Level.RisingStar, CountsDownBelow = 60, FallsAt = 60, FallsTo = Level.MainstreamArtist,
                Requirements =
                [
                    new("Release Platinum album", () => Done.hasPlatinumAlbum) { Deed = Deed.MakeAlbum, Standing = () => BestAlbum(Certificates.Platinum) },
                    new("Release Single Under New Genre", () => Done.hasReleasedSingleUnderNewGenre) { Deed = Deed.ChangeGenre, IsAnew = true },
                    new("Win Award at Awardshow", () => Done.hasWonAwardAtAwardShow) { Deed = Deed.WinAward, IsAnew = true },
                    new("Perform at Awardshow", () => Done.hasPerformedAtAwardsCeremony) { IsAnew = true },
                    new("Achieve 2 billion streams", Streams, 2_000_000_000),
                    new("Have 3 songs peak at #1 on the radio", () => RadioPeaks("= 1"), 3)
                ]
            },
            [Level.RisingStar] = rising,
            [Level.PopularGenre] = rising with { Name = "Popular Artist" },
            [Level.GenreStar] = new("Star", "The next generation of [genre] musicians cite you as their main inspiration. You’re at the top of the chain!")
            {
                RisesAbove = 90, RisesTo = Level.Superstar, CountsDownBelow = 80, FallsAt = 80, FallsTo = Level.PopularGenre,
                Requirements =
                [
                    new("Move into Estate", MoveIntoEstateOrHigherResidence) { Home = "Estate" },
                    new("Release Diamond single or album in US", () => Done.hasDiamondRelease),
                    new("Have 10 songs reach the Top 10", Top10Singles, 10) { What = "singles" },
                    new("Have a single with over 1 billion streams", StreamsOfBestSingle, 1_000_000_001),
                    new("Unlock at least 4 new genres", () => true)
                ]
            },
            [Level.Superstar] = new("Superstar", "You’re a household name and your music is played everywhere. You’re a superstar!")
            {
                CountsDownBelow = 90, FallsAt = 89, FallsTo = Level.GenreStar, End = "This is the highest level. You can't go any higher!"
            },
            [Level.LegacyArtist] = new("Legacy Artist", null) { End = "The Legacy Artist career stage is permanent." },
            [Level.PassedPrime] = new("Passed Prime", null) { End = "The Passed Prime career stage is permanent." }
        };
    }
}
