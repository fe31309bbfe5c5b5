namespace KEL;

/// <summary>The second and the third stage, up to a record deal and what it sells.</summary>
internal static partial class NextStage
{
    /// <summary>A manager is paid for so many months until the first interview is over.</summary>
    private const int MonthsToAnInterview = 2;

    /// <summary>From the demo to the deal it takes some weeks, in which the others are sold.</summary>
    private const int CopiesBeforeDeal = 70_000;

    /// <summary>Some stories begin here, before the first song.</summary>
    private static List<Step> ForLocals()
    {
        var (rent, tour) = (ShopItem.RentOf("Apartment"), PriceOf(LongTour, "Prepare Tour"));
        return
        [
            .. Firsts(),
            .. FirstVideo(),
            new("house", $"Rent an apartment, ${rent:N0} a week", "a home of your own",
                UIMaster.ShowHomeModal, LevelsManager.MoveIntoApartmentOrHigherResidence()) { Price = rent },
            Interview(),
            ToGigs(there => $"Tour bars{there} for eight weeks, {UIMaster.Dollars(tour)}")
                .Once("eight weeks of bars", Stats.hasCompletedBarsAndClubsEightWeeks) with { Price = tour, Weeks = WeeksOf(LongTour) },
            .. Known(),
        ];
    }

    /// <summary>Only a single that is out can be filmed.</summary>
    private static IEnumerable<Step> FirstVideo()
    {
        const string did = "your first video";
        if (Stats.MusicVideosReleased > 0)
        {
            yield return new("video", "", did, UIMaster.ShowDuvAvoziModal, isDone: true);
        }
        else if (VideoShoot.NextVideo() is { } day)
        {
            yield return new("video", "Your first video", did, UIMaster.ShowDuvAvoziModal, isDone: false)
            {
                Awaits = $"Your video comes out on {day:MMMM d}"
            };
        }
        else if (HasSingleToFilm())
        {
            yield return ToFilm with { Did = did };
        }
        else if (!ReleasesFeature.HasDisc("DiscFormat = 'Single' AND COALESCE(Released, 0) = 0"))
        {
            var single = ToSingle() is { } ready ? ready with { Text = "Release a single, then film it" } : ToNextSong();
            yield return single with { Did = did };
        }
    }

    private static Step Interview()
    {
        const string did = "an interview that went well";
        var retreat = Attributes.GetChemistryRawValue() < Attributes.PoorChemistry ? "Take a band retreat first, as your band doesn't get on." : "";
        var (booked, hasManager) = (NextInterview, Attributes.hasManager());
        if (booked is null && !hasManager)
        {
            return new("user-tie", "Hire a manager, then book an interview", did, XamlManager.NavigateToRelationships, Stats.hasSuccessfulMediaAppearance, retreat)
            {
                Price = MonthsToAnInterview * ManagerGenerator.LeastPay(1)
            };
        }
        return new("user-tie", "Book an interview with your manager", did,
            hasManager ? () => Show.ShowManagerHub(booked is null ? "Media" : "Dashboard") : UIMaster.ShowLevelsUI,
            Stats.hasSuccessfulMediaAppearance, retreat != "" ? retreat : "Rest before it: the interview has to go well.")
        {
            Awaits = booked is null ? "" : $"{booked.EventName} on {GameCalendar.FromSeconds(booked.EventDate):MMMM d}"
        };
    }

    /// <summary>It takes place also for whoever has let the manager go meanwhile.</summary>
    private static CalendarEvent? NextInterview =>
        GameCalendar.Booked(GameCalendar.Today, DateTime.MaxValue).Where(row => row.ThirdPartyType == "Media").MinBy(row => row.EventDate);

    /// <summary>A first deal takes most of what albums, shirts and gigs bring: whoever sells without a label signs when the album is nearly sold.</summary>
    private static List<Step> ForCelebrities()
    {
        var (deal, copies) = (ToRecordDeal(), LevelsManager.AlbumCopies());
        return
        [
            .. deal.IsDone || !GameManager.hasVorirOvavo() || copies >= CopiesBeforeDeal ? (Step[])[deal] : [],
            .. Promotion(),
            new("bag-shopping", "Buy new clothes", "new clothes", UIMaster.ShowCashShop, Stats.hasBoughtNewClothing),
            Counted(ToNextAlbum(), "compact-disc", "Album copies", copies, 100_000),
            Counted(ToSell("Shirt"), "shirt", "Shirts", LevelsManager.MerchSold("Shirt"), 25_000),
            .. ToSellAhead(),
            .. Known()
        ];
    }

    /// <summary>Followers are told of what they can buy.</summary>
    private static IEnumerable<Step> Promotion()
    {
        if (Stats.hasPromotedOnVediza || GameManager.hasVorirOvavo() && StoreShelf.HasSold("d.Released = 1 AND COALESCE(d.VedizaPromo, 0) = 0"))
        {
            yield return new("feather", "Promote a record on Vediza", "a promotion on Vediza", XamlManager.NavigateToVedizaHome, Stats.hasPromotedOnVediza)
            {
                Awaits = BanFromFeed
            };
        }
    }

    private static string BanFromFeed => PublicOpinionsManager.GetActiveOpinion<DesperateOpinion>() is { } ban
        ? $"You're banned from Vediza for {ban.CooldownLeft} more week(s)".WithPlurals() : "";

    private static Step ToRecordDeal()
    {
        const string did = "a record deal", OwnLabelCounts = "Signing to a label of your own counts, too.";
        var hasSigned = Stats.hasSignedRecordDealBefore || Attributes.recordLabel != "";
        if (ContractManager.HasOffers())
            return new("file-signature", "Look at your offers", did, UIMaster.ShowContractOffers, hasSigned, OwnLabelCounts);
        var step = SongsFeature.HasSong(DemoManager.Takes)
            ? new Step("envelope", "Send a demo to labels", "", Way("Record & Release", "Demo"), isDone: false) { Price = CheapestSession }
            : ToWrite with { Text = "Write a song for a demo" };
        return step.Once(did, hasSigned) with
        {
            Beside = OwnLabelCounts,
            Awaits = DemoManager.AwaitsAnswer ? "Labels are listening to your demo" : ""
        };
    }

    private static Step Counted(Step way, string icon, string what, long count, long of) =>
        way.For(icon, $"{what}: {LevelsManager.Abbrev(count)} of {LevelsManager.Abbrev(of)}", $"{of:N0} {what.ToLowerInvariant()}", count, of);
}
