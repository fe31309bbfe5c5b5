using System.Globalization;

namespace KEL;

/// <summary>The steps of each stage, in the order in which they are best done.</summary>
internal static partial class NextStage
{
    private const int SongsOfEP = 4, Practices = 10;

    /// <summary>Who practises every third week from the beginning has it behind them when the EP is out.</summary>
    private const int QuietWeeks = 4, WeeksForPractice = 3;

    /// <summary>So long a manager is paid before the first one is over.</summary>
    private const int MonthsToAnInterview = 2;

    /// <summary>Gigs alone take long to pay this back.</summary>
    private const int DeepDebt = 10_000;

    private const int ManyPoints = 10;

    /// <summary>A small tour, as the list of activities calls it.</summary>
    private const string ShortTour = "2 Weeks", LongTour = "8 Weeks";

    /// <summary>The best written one that isn't recorded, nor in the studio already.</summary>
    private const string BestOfWritten =
        "FROM Songs WHERE Player = 1 AND Band = ?1 AND Recorded = 0 ORDER BY COALESCE(Recording, 0), WrittenQuality DESC, SongID DESC LIMIT 1";

    private static PlayerStats Stats => AchievementManager.playerStats;

    /// <summary>What takes turns at home does so by activities: who tours for two weeks at a time would only ever see the even ones.</summary>
    private static int Turn => Stats.TurnsTaken;

    private static List<Step> Steps() => (AchievementManager.playerStats.CareerType, LevelsManager.LevelValue) switch
    {
        ("Songwriter", _) => ForWriters(SongwriterLevelsManager.instance),
        ("Producer", _) => ForProducers(ProducerLevelsManager.instance),
        (_, 1) => ForNewcomers(),
        (_, 2) => [.. ToStay(), .. ForLocals()],
        (_, 3) => [.. ToStay(), .. ForCelebrities()],
        _ => [.. ToStay(), .. LevelsManager.Demands().Select(Demanded),
            .. Known(LevelsManager.RisesAbove, LevelsManager.ReturnPopularity(), LevelsManager.Weeks)],
    };

    private static List<Step> ForNewcomers()
    {
        var work = OwnWork.Read();
        var hasEP = Stats.EPsReleased > 0 || ReleasesFeature.HasDisc("DiscFormat = 'EP'");
        var practice = new Step("dumbbell", $"Practice: {Stats.TimesPracticed} of {Practices}",
            "ten practices", XamlManager.NavigateToActivities, Stats.TimesPracticed, Practices);
        var meanwhile = practice.IsDone ? "" : practice.Text;
        var isBehind = !practice.IsDone && Stats.TimesPracticed < (GameManager.weekTotal - QuietWeeks) / WeeksForPractice;
        return
        [
            .. Firsts(work),
            new("guitar", "Play two weeks of bars", "two weeks of bars", Way("Go on Tour", "Play Small Venues"), Stats.hasCompletedBarsAndClubsTwoWeeks)
            { Weeks = WeeksOf(ShortTour), Pays = true },
            .. isBehind && !hasEP && Turn % 2 == 0 ? (Step[])[practice] : [],
            ToNextSong(work).For("record-vinyl", $"Songs recorded for an EP: {work.ReadyForEP} of {SongsOfEP}",
                "four songs for an EP", hasEP ? SongsOfEP : work.ReadyForEP, SongsOfEP) with
            {
                Beside = meanwhile
            },
            new("record-vinyl", "Release your EP", "a date for your EP", XamlManager.ShowReleaseWizardForEP, hasEP, meanwhile)
            { Price = work.ReadyForEP < SongsOfEP ? work.PlainestSession : 0 },
            .. practice.IsDone || Turn % (isBehind ? 3 : 2) != 1 ? (Step[])[] : [Between(meanwhile)],
            practice,
            .. Known(LevelsManager.RisesAbove, LevelsManager.ReturnPopularity(), LevelsManager.Weeks),
        ];
    }

    /// <summary>Nobody practises for ten weeks on end: every other time something else comes first, every third for who is behind.</summary>
    private static Step Between(string meanwhile) => (Turn / 2 % 3) switch
    {
        0 => ToWrite with { Text = "Write another song", Beside = meanwhile },
        1 when HasSingleToFilm() => ToFilm with { Beside = meanwhile },
        _ => ToPlay with { Text = "Play two more weeks of gigs", Beside = meanwhile },
    };

    private static List<Step> Firsts(OwnWork work) =>
    [
        new("pen", "Write your first song", "your first song", Way("Write Songs"), work.Written > 0),
        new("microphone", $"Record \"{work.BestToRecord}\"", "your first recording", RecordBest, work.Recorded > 0,
            Attributes.creativity < FewIdeas ? "With few ideas, the recording comes out weaker." : "")
        { Price = work.PlainestSession },
        ToFirstRecord(work) with { Did = "a date for your first record", Done = ReleasesFeature.HasRecord() ? 1 : 0 }
    ];

    /// <summary>A former label may hold all that was recorded: then it takes another song.</summary>
    private static Step ToFirstRecord(OwnWork work) => ReleaseWizardPopupViewModel.NextSingle is { } single
        ? new("compact-disc", $"Release \"{single.Song}\"", "", XamlManager.ShowReleaseWizardPopup, isDone: false)
        : ToNextSong(work);

    /// <summary>Nothing pays as quickly as somebody who is waiting with money.</summary>
    private static Step? Waiting() =>
        WorkRequestManager.Waiting() is { } request ? new("envelope", $"Earn money: answer {request.ArtistName}", "", request.Open, isDone: false)
        : ContractManager.HasOffers() ? new("file-signature", "Earn money: look at your record offers", "", UIMaster.ShowContractOffers, isDone: false)
        : null;

    /// <summary>Who performs can play, who writes can sell, while nobody asks for them. Whom gigs don't help can work for others.</summary>
    private static Step Earning() => Waiting() ?? AchievementManager.playerStats.CareerType switch
    {
        "Producer" => new("shop", HasSampleToSell() ? "Earn money: sell a sample" : "Earn money: make a sample to sell", "", SellSample, isDone: false),
        "Songwriter" => SongToSell(),
        "Triple Threat" when Gigs.PayTheLabel || !ToPlay.IsPossible => SongToSell(),
        "Artist" when Gigs.PayTheLabel || Attributes.money < -DeepDebt && Turn % 2 == 1 => ToWriteForOthers,
        _ when Repertoire.IsWorn => Attributes.creativity < PlayerActions.WritingEffort ? ToRest("write a new song")
            : new("pen", "Write a new song, then gigs pay more", "", UIMaster.AddNewSong, isDone: false),
        _ when !ToPlay.IsPossible => ToWriteForOthers,
        _ when ToPlay.NeedsRest => ToRest("play gigs for money"),
        _ => ToPlay
    };

    private static Step ToPlay =>
        new("guitar", "Earn money: play gigs for two weeks", "", Way("Go on Tour", "Play Small Venues"), isDone: false) { Weeks = WeeksOf(ShortTour) };

    private static Step ToWriteForOthers => new("handshake", "Earn money: write for others, too", "", UIMaster.TriggerCareerDecisionEvent, isDone: false);

    private static Step ToRest(string then) => new("heart", "Rest a week, then " + then, "", XamlManager.NavigateToActivities, isDone: false);

    private static Step SongToSell() => Drafts() is { } drafts ? drafts with { Text = "Earn money: sell a song" }
        : Attributes.creativity < FewIdeas ? ToRest("write songs to sell")
        : ToWrite with { Text = "Earn money: write a song to sell" };

    private static float CheapestSession => SessionChoice.LoadStudios().Min(studio => studio.Cost);

    private static Step ToWrite => new("pen", "Write a new song", "", Way("Write Songs"), isDone: false) { Ideas = PlayerActions.WritingEffort };

    /// <summary>What was left in the drawer for good reason isn't worth a studio.</summary>
    private static Step ToNextSong(OwnWork work) => work.Written > work.Recorded && work.QualityToRecord * 2 >= work.BestQuality
        ? new("microphone", $"Record \"{work.BestToRecord}\"", "", RecordBest, isDone: false) { Ideas = FewIdeas, Price = work.PlainestSession }
        : ToWrite;

    /// <summary>What makes an act known is new music: what is furthest comes first.</summary>
    private static Step ToNextRecord() => ToRelease() ?? ToNextSong(OwnWork.Read());

    /// <summary>One after the other, and no more than people keep up with.</summary>
    private static Step? ToRelease() =>
        ReleasesFeature.SongsReady() is { } ready && !ReleasesFeature.HasDisc("COALESCE(Released, 0) = 0") && Attention.ReachOn(GameCalendar.Today) >= 1
            ? new("compact-disc", $"{ready} to release", "", XamlManager.ShowReleaseWizardPopup, isDone: false) : null;

    private static void RecordBest() => XamlManager.ShowRecordingPopup(songId: Db.ExecuteScalar<int>($"SELECT SongID {BestOfWritten}", GameManager.bandName));

    /// <summary>Some stories begin here, before the first song.</summary>
    private static List<Step> ForLocals() =>
    [
        .. Firsts(OwnWork.Read()),
        .. FirstVideo(),
        new("house", $"Rent an apartment, ${ShopItem.RentOf("Apartment"):N0} a week", "a home of your own",
            UIMaster.ShowHomeModal, LevelsManager.MoveIntoApartmentOrHigherResidence())
        { Price = ShopItem.RentOf("Apartment") },
        new("guitar", $"Tour bars for eight weeks, ${PriceOf(LongTour, "Prepare Tour"):N0}", "eight weeks of bars",
            Way("Go on Tour", "Play Small Venues"), Stats.hasCompletedBarsAndClubsEightWeeks)
        {
            Price = PriceOf(LongTour, "Prepare Tour"), Weeks = WeeksOf(LongTour)
        },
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
            yield return ToFilm with { Did = did };
        else if (!ReleasesFeature.HasDisc("DiscFormat = 'Single' AND COALESCE(Released, 0) = 0"))
            yield return new("compact-disc", "Release a single, then film it", did, XamlManager.ShowReleaseWizardPopup, isDone: false);
    }

    private static bool HasSingleToFilm() => VideoShoot.SingleToFilm() is { Released: true };

    private static Step ToFilm => new("video", $"Film a video, from ${PriceOf("DIY Video Shoot"):N0}", "", Way("Record & Release"), isDone: false)
    {
        Price = PriceOf("DIY Video Shoot"), Ideas = FewIdeas
    };

    private static Step Interview()
    {
        const string did = "an interview that went well";
        if (!Attributes.hasManager())
        {
            return new("user-tie", "Hire a manager, then book an interview", did, XamlManager.NavigateToRelationships, Stats.hasSuccessfulMediaAppearance)
            {
                Price = MonthsToAnInterview * ManagerGenerator.LeastPay(1)
            };
        }
        var booked = GameCalendar.Booked(GameCalendar.Today, DateTime.MaxValue)
            .Where(row => row.ThirdPartyType == "Media").MinBy(row => row.EventDate);
        return new("user-tie", "Book an interview with your manager", did, () => Show.ShowManagerHub(booked is null ? "Media" : "Dashboard"),
            Stats.hasSuccessfulMediaAppearance, Attributes.GetChemistryRawValue() < Attributes.PoorChemistry
                ? "Take a band retreat first, as your band doesn't get on." : "Rest before it: the interview has to go well.")
        {
            Awaits = booked is null ? "" : FormattableString.Invariant($"{booked.EventName} on {GameCalendar.FromSeconds(booked.EventDate):MMMM d}")
        };
    }

    private static List<Step> ForCelebrities() =>
    [
        RecordDeal(),
        .. Promotion(),
        new("bag-shopping", "Buy new clothes", "new clothes", UIMaster.ShowCashShop, Stats.hasBoughtNewClothing),
        .. TakingTurns(
            Counted(ToNextAlbum(), "compact-disc", "Album copies", LevelsManager.AlbumCopies(), 100_000),
            Counted(ToSell("Shirt"), "shirt", "Shirts", LevelsManager.MerchSold("Shirt"), 25_000)),
        .. Known(LevelsManager.RisesAbove, LevelsManager.ReturnPopularity(), LevelsManager.Weeks),
    ];

    /// <summary>Followers are told of what they can buy.</summary>
    private static IEnumerable<Step> Promotion()
    {
        var isMember = GameManager.hasVorirOvavo();
        yield return new("cart-shopping", "Join the digital store, it's free", "the digital store",
            () => Show.ShowVorirOvavo(), isMember, "Without it your records only stream.");
        if (Stats.hasPromotedOnVediza || isMember && StoreShelf.HasSold("d.Released = 1 AND COALESCE(d.VedizaPromo, 0) = 0"))
            yield return new("feather", "Promote a record on Vediza", "a promotion on Vediza", XamlManager.NavigateToVedizaHome, Stats.hasPromotedOnVediza);
    }

    /// <summary>What takes months isn't done in one go.</summary>
    private static Step[] TakingTurns(Step one, Step other) => Turn / 2 % 2 == 0 ? [one, other] : [other, one];

    /// <summary>An album sells for a while, then the next one has to.</summary>
    private static Step ToNextAlbum()
    {
        var work = OwnWork.Read();
        if (ContractManager.isReleaseBlocked("Album"))
            return ToNextRecord();
        const int needed = ReleaseWizardPopupViewModel.LeastTracksOfAlbum;
        return work.ReadyForAlbum >= needed ? new("compact-disc", "Release an album", "", XamlManager.ShowReleaseWizardForAlbum, isDone: false)
            : ToNextSong(work) with { Text = $"Songs recorded for an album: {work.ReadyForAlbum} of {needed}" };
    }

    /// <summary>Merchandise that is there is sold on tour.</summary>
    private static Step ToSell(string product)
    {
        if (MerchRules.IsOnSale(product))
            return ToPlay with { Text = $"Fans buy {product.ToLowerInvariant()}s on tour", Open = Way("Go on Tour") };
        var line = MerchRules.LineOf(product);
        return line.StoreLevel > GameManager.currentWebstoreLevel
            ? To($"Your web store sells {product.ToLowerInvariant()}s from level {line.StoreLevel}", () => Shell.Open<UpgradeWebstore>())
            : To($"Sell {product.ToLowerInvariant()}s as merch", UIMaster.ShowShop) with { Price = MerchRules.CostToBegin(line) };
    }

    private static Step RecordDeal()
    {
        const string did = "a record deal";
        var hasSigned = Stats.hasSignedRecordDealBefore || Attributes.recordLabel != "";
        if (ContractManager.HasOffers())
            return new("file-signature", "Look at your offers", did, UIMaster.ShowContractOffers, hasSigned);
        var step = SongsFeature.HasSong(DemoManager.Takes)
            ? new Step("envelope", "Send a demo to labels", did, Way("Record & Release", "Demo"), hasSigned) { Price = CheapestSession }
            : new Step("pen", "Write a song for a demo", did, Way("Write Songs"), hasSigned);
        return step with { Awaits = DemoManager.AwaitsAnswer ? "Labels are listening to your demo" : "" };
    }

    private static List<Step> ForWriters(SongwriterLevelsManager career)
    {
        if (career.levelValue > 1)
            return [.. career.Demands().Select(Demanded), .. Known(career.RiseAbove, career.ReturnPopularity(), career.weeks)];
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

    /// <summary>Whatever is written can be sold: what lies in the drawer comes first.</summary>
    private static Step? Drafts() => ListSongDialogViewModel.CountDrafts() is > 0 and var drafts
        ? new("shop", drafts == 1 ? "Sell your draft" : $"Sell your {drafts} drafts", "", ListSongDialogViewModel.OpenNewest, isDone: false) : null;

    private static bool HasSampleToSell() => ListSampleDialogViewModel.CountFree() > 0;

    private static bool HasListed(string kind) =>
        Db.ExecuteScalar<int>($"SELECT EXISTS (SELECT 1 FROM Marketplace{kind}Listings WHERE SellerType = 'Player')") == 1;

    private static List<Step> ForProducers(ProducerLevelsManager career)
    {
        if (career.levelValue > 1)
            return [.. career.Demands().Select(Demanded), .. Known(career.RiseAbove, career.ReturnPopularity(), career.weeks)];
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

    /// <summary>Whoever is forgotten for some weeks loses their stage.</summary>
    private static IEnumerable<Step> ToStay()
    {
        var (popularity, floor) = (LevelsManager.ReturnPopularity(), LevelsManager.FallsBelow);
        if (popularity < floor)
            yield return HowToSpread(popularity).For("earth-americas", $"{LevelsManager.Percent(popularity, floor)} know you. Below {floor}% you fall back a stage", "", (int)popularity, floor);
    }

    /// <summary>The player has to be known to more people than this share, and for some weeks; at the top to no more.</summary>
    private static IEnumerable<Step> Known(int? above, float popularity, int weeks)
    {
        if (above is not { } share)
            yield break;
        const int needed = LevelsManager.WeeksNeeded;
        var trade = AchievementManager.playerStats.IsOnStage ? "" : $" as a {AchievementManager.playerStats.CareerType.ToLowerInvariant()}";
        var how = HowToSpread(popularity);
        yield return how.For("earth-americas", $"{LevelsManager.Percent(popularity, share + 1)} know you{trade}, {share + 1}% needed",
            $"more than {share}% know you", (int)popularity, share + 1);
        yield return how.For("earth-americas", $"Over {share}% know you: {weeks} of {needed} weeks",
            $"over {share}% have known you for {needed} weeks", weeks, needed);
    }

    /// <summary>Points are spent first, then earned.</summary>
    private static Step ToLearn(string why) =>
        new("dumbbell", why, "", PointsPanel.pointsLeft > 0 ? UIMaster.ShowOwnSkills : XamlManager.NavigateToActivities, isDone: false)
        {
            Ideas = PointsPanel.pointsLeft > 0 ? 0 : PlayerActions.WritingEffort
        };

    /// <summary>Who is better known elsewhere has to hear where it counts. Who works for others learns one time and sells the next.</summary>
    private static Step HowToSpread(float popularity) => (AchievementManager.playerStats.CareerType, Turn % 2) switch
    {
        ("Songwriter", 1) when Learns("songwriting") => ToLearn("XP in Songwriting brings hits."),
        ("Songwriter", _) => Drafts() ?? ToWrite with { Text = "What you sell can be a hit." },
        ("Producer", _) when WorkRequestManager.Waiting() is { } request =>
            new("envelope", "Answer the request: it can bring fame.", "", request.Open, isDone: false),
        ("Producer", 1) when Learns("producing") => ToLearn("XP in Producing helps with requests."),
        ("Producer", _) when HasSampleToSell() => new("shop", "Until an act asks, sell a sample.", "", SellSample, isDone: false),
        ("Producer", _) when MarketplaceManager.Standing("Sample") == "" => ToSample with { Text = "Until an act asks, make a sample." },
        ("Producer", _) => Learns("producing") ? ToLearn("Until an act asks, practice.")
            : To("Requests and Global top ten hits help.", Way("Record & Release")),
        _ when PointsPanel.pointsLeft >= ManyPoints && (Learns("lyrics") || Learns("melody")) => ToLearn("XP makes your songs better."),
        _ when ToRelease() is { } record => record with { Text = $"{RecordsHelp}{record.Text}." },
        _ when IsTimeForGigs && Regions.Codes.Max(Attributes.PopularityIn) > popularity =>
            ToPlay with { Text = $"Only fame in {LevelsManager.PlacesThatCount} counts.", Open = Way("Go on Tour") },
        _ when IsTimeForGigs && popularity < Gigs.KnownFrom => ToPlay with { Text = "Gigs help: play for two weeks." },
        _ when IsTimeForGigs => ToPlay with { Text = "Booked tours help.", Open = Way("Go on Tour") },
        _ when Turn % 8 == 2 && RecordsHelp != "" && HasSingleToFilm() && !ToFilm.IsDear => ToFilm with { Text = "A video helps." },
        _ => ToNextSong(OwnWork.Read()) switch { var song => song with { Text = $"{RecordsHelp}{song.Text}." } }
    };

    /// <summary>Not with a label that sells them only where fame doesn't count.</summary>
    private static string RecordsHelp => KEL.RecordDeal.Current().IsBesideCareer ? "" : "Records help. ";

    /// <summary>Every other time the studio comes first: with a week of rest after each tour that is two turns of four.</summary>
    private static bool IsTimeForGigs => Turn / 2 % 2 == 0 && !Repertoire.IsWorn && ToPlay.IsPossible;

    private static bool Learns(string skill) => Db.ExecuteScalar<int>($"SELECT {skill} FROM bandmembers WHERE player = true") < 100;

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

    private static Step ToSample => To("", Way("Record & Release", "Create Sample via ZorezOruzi")) with { Ideas = PlayerActions.WritingEffort };

    private static Step Counted(Step way, string icon, string what, long count, long of) =>
        way.For(icon, $"{what}: {LevelsManager.Abbrev(count)} of {LevelsManager.Abbrev(of)}", $"{of:N0} {what.ToLowerInvariant()}", count, of);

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

    private static Action Way(params string[] entries) => () => XamlManager.NavigateToActivity(entries);

    /// <summary>How long a small tour takes, with its rehearsals.</summary>
    private static int WeeksOf(string tour) =>
        ActivityRules.WeeksOf(Catalogue.QueryFirstRecord<menulevels>("SELECT * FROM menulevels WHERE Desc = ? AND Tag = 'Prepare Tour'", tour)!);

    private static int PriceOf(string activity, string tag = "Music Video") =>
        Catalogue.ExecuteScalar<int>("SELECT minMoney FROM menulevels WHERE Desc = ? AND Tag = ?", activity, tag);

    /// <summary>How far the player's own songs have come.</summary>
    private sealed class OwnWork
    {
        public int Written { get; set; }
        public int Recorded { get; set; }
        public int ReadyForEP { get; set; }
        public int ReadyForAlbum { get; set; }
        public string BestToRecord { get; set; } = "";
        public float QualityToRecord { get; set; }
        public float BestQuality { get; set; }

        /// <summary>What the plainest session costs, asked once.</summary>
        public float PlainestSession => field > 0 ? field : field = CheapestSession;

        public static OwnWork Read() => Db.QueryFirstRecord<OwnWork>($"""
            SELECT COUNT(*) AS Written, COALESCE(SUM(Recorded = 1), 0) AS Recorded, COALESCE(SUM(Recorded = 1 AND COALESCE(EP, 0) = 0 AND COALESCE(Album, 0) = 0 AND {Songs.AreFree}), 0) AS ReadyForEP,
                COALESCE(SUM(Recorded = 1 AND COALESCE(Album, 0) = 0 AND {Songs.AreFree}), 0) AS ReadyForAlbum,
                COALESCE((SELECT Song {BestOfWritten}), '') AS BestToRecord, COALESCE((SELECT WrittenQuality {BestOfWritten}), 0) AS QualityToRecord,
                COALESCE(MAX(WrittenQuality), 0) AS BestQuality
            FROM AllSongs WHERE Player = 1 AND Band = ?1
            """, GameManager.bandName) ?? new();
    }
}
