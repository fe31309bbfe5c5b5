using System.Globalization;

namespace KEL;

/// <summary>The steps of each stage, in the order in which they are best done.</summary>
internal static partial class NextStage
{
    private const int SongsOfEP = 4, Practices = 10;

    /// <summary>Who practises every third week from the beginning has it behind them when the EP is out.</summary>
    private const int QuietWeeks = 4, WeeksForPractice = 3;

    /// <summary>Gigs alone take long to pay this back.</summary>
    private const int DeepDebt = 10_000;

    /// <summary>A small tour, as the list of activities calls it.</summary>
    private const string ShortTour = "2 Weeks", LongTour = "8 Weeks";

    /// <summary>The best written one that isn't recorded, nor in the studio already.</summary>
    private const string BestOfWritten = "FROM Songs WHERE Player = 1 AND Band = ?1 AND Recorded = 0 ORDER BY COALESCE(Recording, 0), WrittenQuality DESC, SongID DESC LIMIT 1";

    private static PlayerStats Stats => AchievementManager.playerStats;

    /// <summary>What takes turns at home does so by activities: who tours for two weeks at a time would only ever see the even ones.</summary>
    private static int Turn => Stats.TurnsTaken;

    private static List<Step> Steps() => (AchievementManager.playerStats.CareerType, LevelsManager.LevelValue) switch
    {
        ("Songwriter", _) => ForWriters(SongwriterLevelsManager.instance),
        ("Producer", _) => ForProducers(ProducerLevelsManager.instance),
        (_, 1) => ForNewcomers(),
        (_, 2) => ForLocals(),
        (_, 3) => ForCelebrities(),
        _ => [.. LevelsManager.Demands().Select(Demanded), .. Known(LevelsManager.RisesAbove, LevelsManager.ReturnPopularity(), LevelsManager.Weeks)],
    };

    private static List<Step> ForNewcomers()
    {
        var work = OwnWork.Read();
        var hasEP = Stats.EPsReleased > 0 || ReleasesFeature.HasDisc("DiscFormat = 'EP'");
        var practice = new Step("dumbbell", $"Practice: {Stats.TimesPracticed} of {Practices}", "ten practices", XamlManager.NavigateToActivities, Stats.TimesPracticed, Practices);
        var meanwhile = practice.IsDone ? "" : practice.Text;
        var forEP = $"Songs recorded for an EP: {work.ReadyForEP} of {SongsOfEP}";
        var isBehind = !practice.IsDone && Stats.TimesPracticed < (GameManager.weekTotal - QuietWeeks) / WeeksForPractice;
        return
        [
            .. Firsts(work),
            Fit(2, new("guitar", "Play two weeks of bars", "two weeks of bars", Way("Go on Tour", "Play Small Venues"), Stats.hasCompletedBarsAndClubsTwoWeeks) { Weeks = WeeksOf(ShortTour), Pays = true }),
            .. isBehind && !hasEP && Turn % 2 == 0 ? (Step[])[practice] : [],
            new("record-vinyl", work.LacksIdeas ? "Rest a week, then record for an EP" : forEP, "four songs for an EP", ToWork(work),
                hasEP ? SongsOfEP : work.ReadyForEP, SongsOfEP, work.LacksIdeas ? forEP : meanwhile) { Price = work.Written > work.Recorded ? work.PlainestSession : 0 },
            new("record-vinyl", "Release your EP", "a date for your EP", XamlManager.ShowReleaseWizardForEP, hasEP, meanwhile) { Price = work.ReadyForEP < SongsOfEP ? work.PlainestSession : 0 },
            .. practice.IsDone || Turn % (isBehind ? 3 : 2) != 1 ? (Step[])[] : [Between(meanwhile)],
            practice,
            .. Known(LevelsManager.RisesAbove, LevelsManager.ReturnPopularity(), LevelsManager.Weeks),
        ];
    }

    /// <summary>Nobody practises for ten weeks on end: every other time something else comes first, every third for who is behind.</summary>
    private static Step Between(string meanwhile) => (Turn / 2 % 3) switch
    {
        0 => new("pen", "Write another song", "", Way("Write Songs"), isDone: false, meanwhile),
        1 when HasSingleToFilm() => new("video", FilmFrom(), "", Way("Record & Release"), isDone: false, meanwhile),
        _ => Fit(2, new("guitar", "Play two more weeks of gigs", "", Way("Go on Tour", "Play Small Venues"), isDone: false, meanwhile)),
    };

    private static List<Step> Firsts(OwnWork work) =>
    [
        new("pen", "Write your first song", "your first song", Way("Write Songs"), work.Written > 0),
        new("microphone", $"Record \"{work.BestToRecord}\"", "your first recording", RecordBest, work.Recorded > 0, work.LacksIdeas ? "With few ideas it comes out weaker." : "") { Price = work.PlainestSession },
        new("compact-disc", $"Release \"{ReleaseWizardPopupViewModel.NextSingle?.Song}\"", "a date for your first record", XamlManager.ShowReleaseWizardPopup, ReleasesFeature.HasRecord()) { Price = work.Recorded > 0 ? 0 : work.PlainestSession }
    ];

    /// <summary>Nothing pays as quickly as somebody who is waiting with money.</summary>
    private static Step? Waiting() =>
        WorkRequestManager.Waiting() is { } request ? new("envelope", $"Requests pay: answer {request.ArtistName}", "", request.Open, isDone: false)
        : ContractManager.HasOffers() ? new("file-signature", "Advances pay: look at your offers", "", UIMaster.ShowContractOffers, isDone: false)
        : null;

    /// <summary>Who performs can play, who writes can sell, while nobody asks for them. Whom gigs don't help can work for others.</summary>
    private static Step Earning() => Waiting() ?? AchievementManager.playerStats.CareerType switch
    {
        "Producer" => new("shop", HasSampleToSell() ? "Samples pay: sell one" : "Samples pay: make one to sell", "", SellSample, isDone: false),
        "Songwriter" => SongToSell(),
        "Triple Threat" when Gigs.PayTheLabel || !ToPlay.IsPossible => SongToSell(),
        "Artist" when Gigs.PayTheLabel || Attributes.money < -DeepDebt && Turn % 2 == 1 => ToWriteForOthers,
        _ when Repertoire.IsWorn => Attributes.creativity < PlayerActions.WritingEffort ? ToRest("write a new song") : new("pen", "Write a new song, then gigs pay", "", UIMaster.AddNewSong, isDone: false),
        _ when !ToPlay.IsPossible => ToWriteForOthers,
        _ when IsTooTired() => ToRest("play: gigs pay"),
        _ => ToPlay
    };

    /// <summary>So many weeks of gigs would end in exhaustion, and the tour perhaps before them.</summary>
    private static bool IsTooTired(int weeks = 2) => Attributes.health + Gigs.HealthOfGigs(weeks * 7) < Item.ExhaustedBelow;

    /// <summary>Whoever breaks off a tour has paid for nothing.</summary>
    private static Step Fit(int weeks, Step tour) => IsTooTired(weeks) && !tour.IsDone
        ? tour with { Icon = "heart", Text = "Rest a week, then go on tour", Open = XamlManager.NavigateToActivities, Beside = tour.Text, Price = 0, Weeks = 0 } : tour;

    private static Step ToPlay => new("guitar", "Gigs pay: play for two weeks", "", Way("Go on Tour", "Play Small Venues"), isDone: false) { Weeks = WeeksOf(ShortTour) };

    private static Step ToWriteForOthers => new("handshake", "Write for others, too: acts pay", "", UIMaster.TriggerCareerDecisionEvent, isDone: false);

    private static Step ToRest(string then) => new("heart", "Rest a week, then " + then, "", XamlManager.NavigateToActivities, isDone: false);

    private static Step SongToSell() => Drafts() is { } drafts ? new("shop", "Songs pay: " + drafts.Text.TrimEnd('.'), "", drafts.Open, isDone: false)
        : Attributes.creativity < FewIdeas ? ToRest("write: songs pay")
        : new("pen", "Songs pay: write one to sell", "", Way("Write Songs"), isDone: false);

    private static float CheapestSession => SessionChoice.LoadStudios().Min(studio => studio.Cost);

    /// <summary>Whoever is told to rest first finds what brings ideas back.</summary>
    private static Action ToWork(OwnWork work) => work.LacksIdeas ? XamlManager.NavigateToActivities : work.Written > work.Recorded ? RecordBest : Way("Write Songs");

    /// <summary>What makes an act known is new music: what is furthest comes first.</summary>
    private static (string Text, Action Open) ToNextRecord()
    {
        if (ReleasesFeature.SongsReady() is { } ready)
            return ($"{ready} to release", XamlManager.ShowReleaseWizardPopup);
        var work = OwnWork.Read();
        return (work.LacksIdeas ? "Rest a week, then make new music" : work.Written > work.Recorded ? $"Record \"{work.BestToRecord}\"" : "Write a new song", ToWork(work));
    }

    private static void RecordBest() => XamlManager.ShowRecordingPopup(songId: Db.ExecuteScalar<int>($"SELECT SongID {BestOfWritten}", GameManager.bandName));

    /// <summary>Some stories begin here, before the first song.</summary>
    private static List<Step> ForLocals() =>
    [
        .. Firsts(OwnWork.Read()),
        .. FirstVideo(),
        new("house", $"Rent an apartment, ${ShopItem.RentOf("Apartment"):N0} a week", "a home of your own", UIMaster.ShowHomeModal, LevelsManager.MoveIntoApartmentOrHigherResidence()) { Price = ShopItem.RentOf("Apartment") },
        Fit(8, new("guitar", $"Tour bars for eight weeks, ${PriceOf(LongTour, "Prepare Tour"):N0}", "eight weeks of bars", Way("Go on Tour", "Play Small Venues"), Stats.hasCompletedBarsAndClubsEightWeeks)
        {
            Price = PriceOf(LongTour, "Prepare Tour"), Weeks = WeeksOf(LongTour)
        }),
        Interview(),
        .. Known(LevelsManager.RisesAbove, LevelsManager.ReturnPopularity(), LevelsManager.Weeks),
    ];

    /// <summary>Only a single that is out can be filmed.</summary>
    private static IEnumerable<Step> FirstVideo()
    {
        const string did = "your first video";
        if (Stats.MusicVideosReleased > 0)
            yield return new("video", "", did, UIMaster.ShowDuvAvoziModal, isDone: true);
        else if (VideoShoot.NextVideo() is { } day)
            yield return new("video", "Your first video", did, UIMaster.ShowDuvAvoziModal, isDone: false) { Awaits = FormattableString.Invariant($"Your video comes out on {day:MMMM d}") };
        else if (HasSingleToFilm())
            yield return new("video", FilmFrom(), did, Way("Record & Release"), isDone: false) { Price = PriceOf("DIY Video Shoot") };
        else if (!ReleasesFeature.HasDisc("DiscFormat = 'Single' AND COALESCE(Released, 0) = 0"))
            yield return new("compact-disc", "Release a single, then film it", did, XamlManager.ShowReleaseWizardPopup, isDone: false);
    }

    private static bool HasSingleToFilm() => VideoShoot.SingleToFilm() is { Released: true };

    private static string FilmFrom() => $"Film a video, from ${PriceOf("DIY Video Shoot"):N0}";

    private static Step Interview()
    {
        const string did = "an interview that went well";
        if (!Attributes.hasManager())
            return new("user-tie", "Hire a manager, then book an interview", did, XamlManager.NavigateToRelationships, Stats.hasSuccessfulMediaAppearance);
        var booked = GameCalendar.Booked(GameCalendar.Today, GameCalendar.Today.AddMonths(3)).Where(row => row.ThirdPartyType == "Media").MinBy(row => row.EventDate);
        return new("user-tie", "Book an interview with your manager", did, () => Show.ShowManagerHub(booked is null ? "Media" : "Dashboard"), Stats.hasSuccessfulMediaAppearance, "Turn up rested: it has to go well.")
        {
            Awaits = booked is null ? "" : FormattableString.Invariant($"{booked.EventName} on {GameCalendar.FromSeconds(booked.EventDate):MMMM d}")
        };
    }

    private static List<Step> ForCelebrities() =>
    [
        RecordDeal(),
        Counted("compact-disc", "Album copies", LevelsManager.AlbumCopies(), 100_000, UIMaster.ShowReleasesModal),
        Counted("shirt", "Shirts", LevelsManager.MerchSold("Shirt"), 25_000, UIMaster.ShowShop),
        new("feather", "Promote yourself on Vediza", "a promotion on Vediza", XamlManager.NavigateToVedizaHome, Stats.hasPromotedOnVediza),
        new("bag-shopping", "Buy new clothes", "new clothes", UIMaster.ShowCashShop, Stats.hasBoughtNewClothing),
        .. Known(LevelsManager.RisesAbove, LevelsManager.ReturnPopularity(), LevelsManager.Weeks),
    ];

    private static Step RecordDeal()
    {
        const string did = "a record deal";
        var hasSigned = Stats.hasSignedRecordDealBefore || Attributes.recordLabel != "";
        if (ContractManager.HasOffers())
            return new("file-signature", "Look at your offers", did, UIMaster.ShowContractOffers, hasSigned);
        var step = SongsFeature.HasSong(DemoManager.Takes) ? new Step("envelope", "Send a demo to labels", did, Way("Record & Release", "Demo"), hasSigned) { Price = CheapestSession }
            : new Step("pen", "Write a song for a demo", did, Way("Write Songs"), hasSigned);
        return step with { Awaits = DemoManager.AwaitsAnswer ? "Labels are listening to your demo" : "" };
    }

    private static List<Step> ForWriters(SongwriterLevelsManager career)
    {
        if (career.levelValue > 1)
            return [.. career.Demands().Select(Demanded), .. Known(career.RiseAbove, career.ReturnPopularity(), career.weeks)];
        var (beside, toSell) = Drafts() ?? (MarketplaceManager.Standing() is { Length: > 0 } standing ? $"{standing}. Acts ask, too." : "Acts ask about every fourth week.", Way("Write Songs"));
        return
        [
            new("pen", "Write a song", "your first song", Way("Write Songs"), OwnWork.Read().Written > 0),
            new("shop", "List a song on the market", "a song on the market", SellNewest, HasListed("Song")),
            Made("handshake", "Songs for others", "five songs for others", "songwriter.songsWrittenForOthers", 5, toSell, beside),
            .. Known(career.RiseAbove, career.ReturnPopularity(), career.weeks),
        ];
    }

    /// <summary>Whatever is written can be sold: what lies in the drawer comes first.</summary>
    private static (string Text, Action Open)? Drafts() => ListSongDialogViewModel.CountDrafts() is > 0 and var drafts ? ($"{drafts} draft(s) to sell.".WithPlurals(), ListSongDialogViewModel.OpenNewest) : null;

    private static bool HasSampleToSell() => ListSampleDialogViewModel.CountFree() > 0;

    private static bool HasListed(string kind) => Db.ExecuteScalar<int>($"SELECT EXISTS (SELECT 1 FROM Marketplace{kind}Listings WHERE SellerType = 'Player')") == 1;

    private static List<Step> ForProducers(ProducerLevelsManager career)
    {
        if (career.levelValue > 1)
            return [.. career.Demands().Select(Demanded), .. Known(career.RiseAbove, career.ReturnPopularity(), career.weeks)];
        var (work, produced) = (OwnWork.Read(), ProducerLevelsManager.SongsProduced());
        return
        [
            .. Firsts(work).Take(2),
            .. SongsFeature.HasRecordedSong() ? FromRecordings() : [],
            new("sliders", $"Songs produced: {produced} of 10", "ten songs produced", work.Written > work.Recorded ? RecordBest : Way("Write Songs"), produced, 10, "Your own records count, too."),
            .. Known(career.RiseAbove, career.ReturnPopularity(), career.weeks),
        ];
    }

    /// <summary>What is made of songs that are recorded.</summary>
    private static Step[] FromRecordings() =>
    [
        Made("sliders", "Remix a song", "your first remix", "producer.remixesCreated", 1, Way("Record & Release", "Remix")),
        Made("record-vinyl", "Samples", "five samples", "producer.samplesCreated", 5, Way("Record & Release", "Create Sample via ZorezOruzi")),
        new("shop", "List a sample on the market", "a sample on the market", SellSample, HasListed("Sample"), "Buyers get a copy, you keep yours."),
    ];

    /// <summary>The player has to be known to more people than this share, and for some weeks; at the top to no more.</summary>
    private static IEnumerable<Step> Known(int? above, float popularity, int weeks)
    {
        if (above is not { } share)
            yield break;
        const int needed = LevelsManager.WeeksNeeded;
        var trade = AchievementManager.playerStats.IsOnStage ? "" : $" as a {AchievementManager.playerStats.CareerType.ToLowerInvariant()}";
        var (how, open) = HowToSpread(popularity);
        yield return Rested(new("earth-americas", $"Known{trade} to {LevelsManager.Percent(popularity, share + 1)}, {share + 1}% needed", $"known to more than {share}%", open, (int)popularity, share + 1, how));
        yield return Rested(new("earth-americas", $"Known above {share}%: {weeks} of {needed} weeks", $"{needed} weeks known to more than {share}%", open, weeks, needed, how));
    }

    /// <summary>Fame takes strength and ideas: whoever has none left would go round in a circle.</summary>
    private static Step Rested(Step step) => Attributes.creativity < PlayerActions.WritingEffort || AchievementManager.playerStats.IsOnStage && IsTooTired()
        ? step with { Icon = "heart", Text = "Rest a week, then go on", Open = XamlManager.NavigateToActivities, Beside = step.Text } : step;

    /// <summary>Points are spent first, then earned.</summary>
    private static void ToLearn()
    {
        if (PointsPanel.pointsLeft > 0)
            UIMaster.ShowOwnSkills();
        else
            XamlManager.NavigateToActivities();
    }

    /// <summary>Who is better known elsewhere has to hear where it counts. Who works for others learns one time and sells the next.</summary>
    private static (string Text, Action Open) HowToSpread(float popularity) => (AchievementManager.playerStats.CareerType, Turn % 2) switch
    {
        ("Songwriter", 1) when Learns("songwriting") => ("XP in Songwriting brings hits.", ToLearn),
        ("Songwriter", _) => Drafts() ?? ("What you sell can be a hit.", Way("Write Songs")),
        ("Producer", _) when WorkRequestManager.Waiting() is { } request => ("A request waits: it can bring fame.", request.Open),
        ("Producer", 1) when Learns("producing") => ("XP in Producing wins acts over.", ToLearn),
        ("Producer", _) when HasSampleToSell() || MarketplaceManager.Standing("Sample") == "" => ($"Until an act asks, {(HasSampleToSell() ? "sell" : "make")} a sample.", SellSample),
        ("Producer", _) => Learns("producing") ? ("Until an act asks, practice.", XamlManager.NavigateToActivities) : ("Requests and Global top ten hits help.", Way("Record & Release")),
        _ when Regions.Codes.Max(Attributes.PopularityIn) > popularity => ($"Counted in {LevelsManager.PlacesThatCount}.", Way("Go on Tour")),
        (_, 0) when !IsTooTired() && ToPlay.IsPossible => popularity < Gigs.KnownFrom ? ("Gigs help: play for two weeks.", ToPlay.Open) : ("Booked tours help.", Way("Go on Tour")),
        _ when Turn % 4 == 3 && PointsPanel.pointsLeft > 0 => ("XP makes your songs better.", ToLearn),
        _ when Turn % 4 == 1 && HasSingleToFilm() && Attributes.CanPay(PriceOf("DIY Video Shoot")) => ("A video helps.", Way("Record & Release")),
        _ => ToNextRecord() switch { var (text, open) => ($"Records help. {text}.", open) }
    };

    private static bool Learns(string skill) => Db.ExecuteScalar<int>($"SELECT {skill} FROM bandmembers WHERE player = true") < 100;

    /// <summary>As the stage's own page words it, with the way there.</summary>
    private static Step Demanded(DemandNow demand)
    {
        var (how, price, open) = demand.IsMet ? ("", 0, UIMaster.ShowLevelsUI) : Ways(demand.Text);
        return new("star", demand.Text, demand.Text, open, demand.Done, demand.Of, string.Join(". ", new[] { demand.Progress, how }.Where(part => part != "")))
        {
            Price = price, Awaits = demand.Text.Contains("songwriting camp") ? CampsAhead(demand.Of - demand.Done) : ""
        };
    }

    /// <summary>The next camp, once as many are booked as are asked for.</summary>
    private static string CampsAhead(long missing) => CampRules.Booked().OrderBy(camp => camp.From).ToList() is { Count: > 0 } camps && camps.Count >= missing
        ? FormattableString.Invariant($"{camps[0].Name} on {camps[0].From:MMMM d}") : "";

    /// <summary>How a demand is met, what that costs at least, and where.</summary>
    private static (string How, float Price, Action Open) Ways(string demand)
    {
        bool Asks(string words) => demand.Contains(words, StringComparison.OrdinalIgnoreCase);
        if (Asks("Move into"))
            return ("", Catalogue.Query<ShopItems>("SELECT * FROM ShopItems WHERE Category = 'Home'").Find(home => Asks(home.ItemTitle!))?.BaseCost ?? 0, UIMaster.ShowHomeModal);
        if (Asks("webstore"))
            return (Webstore.WayToNextPlan(), 0, () => Shell.Open<UpgradeWebstore>());
        if (Asks("hoodies"))
            return GameManager.currentWebstoreLevel < 2 ? ("Your web store sells them from level 2", 0, () => Shell.Open<UpgradeWebstore>()) : ("Your web store has them", 0, UIMaster.ShowShop);
        if (Asks("songwriting camp"))
            return ("An act pays you for the song", CampRules.Cheapest(), XamlManager.NavigateToSongwritingCamps);
        if (Asks("Create 10 samples") || Asks("sample library"))
            return ("", 0, Way("Record & Release", "Create Sample via ZorezOruzi"));
        if (Asks("Sell") && Asks("samples"))
            return (HasSampleToSell() ? "Buyers only get a copy" : "Make one to sell", 0, SellSample);
        if (Asks("collaborate on another artist's single"))
            return ("Somebody will ask you", 0, UIMaster.ShowLevelsUI);
        if (Asks("Produce songs for"))
            return ("Acts ask about every fourth week", 0, UIMaster.ShowLevelsUI);
        if (Asks("other artists") || Asks("different artists") || Asks("writing songs"))
            return Drafts() is { } drafts ? (drafts.Text.TrimEnd('.'), 0, drafts.Open) : ("Sales, requests and camps count", 0, Way("Write Songs"));
        if (Asks("songwriting team"))
            return ("", 0, UIMaster.ShowLevelsUI);
        if (Asks("appearance"))
            return ("", 0, Scenery.SendSignal);
        if (Asks("on Vediza"))
            return ("Posts and shows win them", 0, XamlManager.NavigateToVedizaHome);
        if (Asks("Good Terms"))
            return ("A compliment on Vediza brings you closer", 0, XamlManager.NavigateToVedizaHome);
        if (Asks("Collaborate"))
            return ("Ask somebody to sing on a song of yours", 0, Way("Record & Release", "Request Features for Recorded Songs"));
        if (Asks("Deluxe"))
            return ("Choose \"Deluxe\" for an album that is out", 0, () => XamlManager.ShowReleaseWizardFor("Album", []));
        if (Asks("studio"))
            return ("", 0, Way("Record & Release", "Personal Studio"));
        // All else comes with success.
        var (text, open) = AchievementManager.playerStats.IsOnStage ? ToNextRecord() : HowToSpread(0);
        return (text.TrimEnd('.'), 0, open);
    }

    private static Step Counted(string icon, string what, long count, long of, Action open) =>
        new(icon, $"{what}: {LevelsManager.Abbrev(count)} of {LevelsManager.Abbrev(of)}", $"{of:N0} {what.ToLowerInvariant()}", open, count, of);

    private static Step Made(string icon, string what, string did, string counter, int of, Action open, string beside = "")
    {
        var count = PlayerStatsService.GetInt(counter, 0);
        return new(icon, of == 1 ? what : $"{what}: {count} of {of}", did, open, count, of, beside);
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

    private static Action Way(params string[] entries) => () => XamlManager.NavigateToActivity(entries);

    /// <summary>How long a small tour takes, with its rehearsals.</summary>
    private static int WeeksOf(string tour) => ActivityRules.WeeksOf(Catalogue.QueryFirstRecord<menulevels>("SELECT * FROM menulevels WHERE Desc = ? AND Tag = 'Prepare Tour'", tour)!);

    private static int PriceOf(string activity, string tag = "Music Video") => Catalogue.ExecuteScalar<int>("SELECT minMoney FROM menulevels WHERE Desc = ? AND Tag = ?", activity, tag);

    /// <summary>How far the player's own songs have come.</summary>
    private sealed class OwnWork
    {
        public int Written { get; set; }
        public int Recorded { get; set; }
        public int ReadyForEP { get; set; }
        public string BestToRecord { get; set; } = "";

        /// <summary>What the plainest session costs, asked once.</summary>
        public float PlainestSession => field > 0 ? field : field = CheapestSession;

        /// <summary>For the studio, or for the next song where none waits for it.</summary>
        public bool LacksIdeas => Attributes.creativity < (Written > Recorded ? FewIdeas : PlayerActions.WritingEffort);

        public static OwnWork Read() => Db.QueryFirstRecord<OwnWork>($"""
            SELECT COUNT(*) AS Written, COALESCE(SUM(Recorded = 1), 0) AS Recorded, COALESCE(SUM(Recorded = 1 AND COALESCE(EP, 0) = 0 AND COALESCE(Album, 0) = 0 AND {Songs.AreFree}), 0) AS ReadyForEP,
                COALESCE((SELECT Song {BestOfWritten}), '') AS BestToRecord
            FROM AllSongs WHERE Player = 1 AND Band = ?1
            """, GameManager.bandName) ?? new();
    }
}
