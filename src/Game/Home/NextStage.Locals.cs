namespace KEL;

/// <summary>The second and the third stage, up to a record deal and what it sells.</summary>
internal static partial class NextStage
{
    /// <summary>A manager is paid for so many months until the first interview is over.</summary>
    private const int MonthsToAnInterview = 2;

    /// <summary>From the demo to the deal it takes some weeks, in which the others are sold.</summary>
    private const int CopiesBeforeDeal = 70_000;

    /// <summary>Some stories begin here, before the first song.</summary>
    private static Step?[] ForLocals()
    {
        var (rent, tour) = (ShopItem.RentOf("Apartment"), LongTour);
        return
        [
            .. OneByOne(FirstSong(), FirstRecording(), FirstRecord()),
            .. Needed(
                FirstVideo(),
                new Step("house", $"Rent an apartment, ${rent:N0} a week", UIMaster.ShowHomeModal) { Price = rent }
                    .Once("a home of your own", LevelsManager.MoveIntoApartmentOrHigherResidence()),
                Interview().Once("an interview that went well", Stats.hasSuccessfulMediaAppearance),
                (ToGigs($"Tour bars{There} for eight weeks, {UIMaster.Dollars(tour.minMoney)}") with { Price = tour.minMoney, Weeks = ActivityRules.WeeksOf(tour) })
                    .Once("eight weeks of bars", Stats.hasCompletedBarsAndClubsEightWeeks)),
            .. Known(),
        ];
    }

    /// <summary>Only a single that is out can be filmed: none while one is on its way.</summary>
    private static Step? FirstVideo()
    {
        const string did = "your first video";
        if (Stats.MusicVideosReleased > 0)
            return nothing.Once(did, isDone: true);
        if (VideoShoot.NextVideo() is { } day)
            return nothing with { Did = did, Awaits = $"Your video comes out on {day:MMMM d}" };
        if (HasSingleToFilm())
            return ToFilm with { Did = did };
        if (ReleasesFeature.HasDisc("DiscFormat = 'Single' AND COALESCE(Released, 0) = 0"))
            return null;
        var single = ToSingle() is { } ready ? ready with { Text = "Release a single, then film it" } : ToNextSong();
        return single with { Did = did };
    }

    private static Step Interview()
    {
        if (NextInterview is { } booked)
            return nothing with { Awaits = $"{booked.EventName} on {GameCalendar.FromSeconds(booked.EventDate):MMMM d}" };
        var retreat = Attributes.GetChemistryRawValue() < Attributes.PoorChemistry ? "Take a band retreat first, as your band doesn't get on." : "";
        if (!Attributes.hasManager())
        {
            return new("user-tie", "Hire a manager, then book an interview", XamlManager.NavigateToRelationships)
            {
                Beside = retreat, Price = MonthsToAnInterview * ManagerGenerator.LeastPay(1)
            };
        }
        return new("user-tie", "Book an interview with your manager", () => Show.ShowManagerHub("Media"))
        {
            Beside = retreat != "" ? retreat : "Rest before it: the interview has to go well."
        };
    }

    /// <summary>It takes place also for whoever has let the manager go meanwhile.</summary>
    private static CalendarEvent? NextInterview =>
        GameCalendar.Booked(GameCalendar.Today, DateTime.MaxValue).Where(row => row.ThirdPartyType == "Media").MinBy(row => row.EventDate);

    /// <summary>A first deal takes most of what albums, shirts and gigs bring: whoever sells without a label signs when the album is nearly sold.</summary>
    private static Step?[] ForCelebrities()
    {
        var (hasSigned, copies) = (Stats.hasSignedRecordDealBefore || Attributes.recordLabel != "", LevelsManager.AlbumCopies());
        var isTimeToSign = !GameManager.hasVorirOvavo() || copies >= CopiesBeforeDeal;
        return
        [
            hasSigned || isTimeToSign ? ToRecordDeal().Once("a record deal", hasSigned) with { IsPressing = ContractManager.HasOffers() && TurnsSince(Labels) > 1 } : null,
            .. Needed(Promotion(), new Step("bag-shopping", "Buy new clothes", UIMaster.ShowCashShop).Once("new clothes", Stats.hasBoughtNewClothing)),
            Counted(ToNextAlbum(), "compact-disc", "Album copies", copies, 100_000),
            Counted(ToSell("Shirt"), "shirt", "Shirts", LevelsManager.MerchSold("Shirt"), 25_000),
            ToSellAhead(),
            .. Known()
        ];
    }

    private static Step ToRecordDeal()
    {
        const string OwnLabelCounts = "Signing to a label of your own counts, too.";
        if (ContractManager.HasOffers())
            return new("file-signature", "Look at your offers", UIMaster.ShowContractOffers) { Beside = OwnLabelCounts, Kind = Labels };
        var step = SongsFeature.HasSong(DemoManager.Takes)
            ? new("envelope", "Send a demo to labels", Through("Record & Release", "Demo")) { Price = CheapestSession }
            : ToWrite with { Text = "Write a song for a demo" };
        return step with
        {
            Beside = OwnLabelCounts,
            Awaits = DemoManager.AwaitsAnswer ? "Labels are listening to your demo" : ""
        };
    }

    /// <summary>Followers are told of what they can buy: none before something is on sale.</summary>
    private static Step? Promotion() =>
        Stats.hasPromotedOnVediza || GameManager.hasVorirOvavo() && StoreShelf.HasSold("d.Released = 1 AND COALESCE(d.VedizaPromo, 0) = 0")
            ? new Step("feather", "Promote a record on Vediza", XamlManager.NavigateToVedizaHome) { Awaits = BanFromFeed }
                .Once("a promotion on Vediza", Stats.hasPromotedOnVediza)
            : null;

    private static string BanFromFeed => PublicOpinionsManager.GetActiveOpinion<DesperateOpinion>() is { } ban
        ? $"You're banned from Vediza for {ban.CooldownLeft} more week(s)".WithPlurals() : "";

    private static Step Counted(Step way, string icon, string what, long count, long of) =>
        way.For(icon, $"{what}: {LevelsManager.Abbrev(count)} of {LevelsManager.Abbrev(of)}", $"{of:N0} {what.ToLowerInvariant()}", count, of);
}
