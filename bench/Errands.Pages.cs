/*
 * Carries out the step that home proposes, on the page it has led to. Do looks at what is open,
 * picks the matching action and returns whether the step was dealt with; the helpers below spend
 * the money, hire, film or order. Several actions first leave the open page, because the helper
 * opens its own, sometimes the very same one. True means that the kind of step was handled, not
 * that something was bought or signed.
 */
namespace KEL.Bench;

/// <summary>What a player does on a page that home's next step has opened.</summary>
internal sealed partial class Errands
{
    private const string AskForGuest = "Request Features for Recorded Songs", BookTours = "Go on Tour";

    /// <summary>Whatever takes no week. All the rest is answered as it comes.</summary>
    /// <returns>Whether there was anything of that kind to do.</returns>
    public bool Do(NextStage.Step step)
    {
        // Decided by what the step is about, before any page is looked at.
        if (step.About is CareerKind.TripleThreat)
        {
            ChooseCareer(CareerKind.TripleThreat);
            return true;
        }
        // Matches a path of any length that ends with this entry, whereas the tour case below
        // wants a path of exactly one.
        if (step.Way is [.., AskForGuest])
        {
            Close();
            AskGuest();
            return true;
        }
        // Whatever lies on top counts: the latest popup, then the active dialog, then the screen
        // beneath.
        switch (Popups.Open.LastOrDefault()?.Screen ?? (object?)Main.ActiveDialog ?? Main.CurrentScreen)
        {
            case ActivitiesViewModel when step.Way is [BookTours]:
                var booked = nextTour;
                BookTour();
                // Done only if the booking moved the next tour, and to more than eight weeks
                // ahead. In week 50 with an old value of 40, it has to be later than 58.
                return nextTour > Math.Max(booked, GameManager.weekTotal + 8);
            case ActivitiesViewModel:
                return false;
            case ShopManager shop:
                // The first thing that can be bought and is not a home; homes have a page and a
                // case of their own.
                if (shop.ShopContainer.Children.OfType<ShopEntry>().FirstOrDefault(entry => !entry.IsHome && entry.Button.Enabled) is { } thing)
                    Buy(thing.Button);
                return true;
            case Home homes:
                MoveTo(homes, step.Price);
                return true;
            // The tasks tab has to be tested before the general case, which takes the hub on its
            // other tabs.
            case ManagerHub { TasksTab.IsOn: true } hub:
                Leave(hub);
                GiveTasks();
                return true;
            case ManagerHub hub:
                Leave(hub);
                BookInterview();
                return true;
            // A manager in the step means that this one is to go; otherwise somebody is hired, for
            // the level that the step names or for level 1.
            case RelationshipsViewModel when step.About is Manager manager:
                ManagerHiring.Fire(manager.ManagerID);
                return true;
            case RelationshipsViewModel:
                HireManager(step.About is int level ? level : 1);
                return true;
            case BandScreen band:
                SpendPoints(band);
                return true;
            case ContractOffersUI offers:
                Leave(offers);
                // Offers from labels that sell nothing where it counts are dropped first. Among
                // the rest the label's level decides and reach only breaks a tie: level 3 with a
                // reach of 0.4 beats level 2 with 0.9.
                if (ContractOffersItemModel.Open().Where(offer => SellsWhereItCounts(LabelRows.InCatalogue(offer.companyID)!))
                    .MaxBy(offer => LabelRows.InCatalogue(offer.companyID) is { } label ? (label.LabelLevel, ReachOf(label)) : default) is { } best)
                {
                    SignOffer(best);
                }
                return true;
            case VorirOvavoUI store:
                store.OnJoinNow();
                return true;
            case VedizaHomeViewModel:
                Post(step);
                return true;
            case UpgradeWebstore store:
                // Upgrade opens this same page again, so it has to be closed first.
                Leave(store);
                Upgrade(GameManager.currentWebstoreLevel + 1);
                return true;
            case WebStoreUI store when step.About is MerchInventory old:
                Retire(store, old);
                return true;
            case ShopUI shop:
                Trade(shop, step);
                return true;
            case KELDressingRoomViewModel room:
                ChangeLook(room);
                return true;
            case PersonalStudioViewModel studio:
                studio.UpgradeCommand.Execute();
                return true;
            case YoutubeUI videos:
                Leave(videos);
                // An eighth of the money is the limit for director and budget together: 80,000
                // allows 10,000.
                Film(Attributes.money / 8);
                return true;
            case CampDetailsViewModel camp:
                Book(camp);
                return true;
            case SongwritingCampsViewModel:
                BookCamp(isAsked: true);
                return true;
            case SampleCreationViewModel sampling:
                MakeSample(sampling);
                return true;
            case SampleLibraryViewModel library:
                SellSamples(library);
                return true;
            case ListingDialogViewModel listing:
                // Lists one after another until the dialog gives way or allows no more; the limit
                // of 20 ends the loop if neither happens.
                for (var count = 0; count < 20 && Main.ActiveDialog == listing && listing.CanList; count++)
                    listing.ConfirmListingCommand.Execute();
                return true;
            default:
                return false;
        }
    }

    /// <summary>The contract says where a label sells no records.</summary>
    private static bool SellsWhereItCounts(RecordLabels label) =>
        !RecordDeal.AreBesideCareer([.. MarketingRegion.All.Where(region => region.HasSales(label))]);

    /// <summary>How far a label carries records where the player is known best, which the contract says, too.</summary>
    private static float ReachOf(RecordLabels label) =>
        Releases.GetLabelInfluenceMultiplier(label, Regions.Name(LevelsManager.BestRegion), false);

    /// <summary>A page that is still closing can't be opened again.</summary>
    private static void Leave(SceneComponent page)
    {
        Shell.Leave(page);
        // Leaving only starts the closing, which goes on while the loop ticks; three ticks make
        // 0.15 in all.
        for (var frame = 0; frame < 3; frame++)
            Loop.Tick(0.05);
    }

    /// <param name="rent">Of the home that is asked for; without one a cheaper one will do.</param>
    private static void MoveTo(Home homes, float rent)
    {
        var current = ShopItem.RentOf(PlayerActions.GetHome());
        var rows = homes.HomeContainer.Children.OfType<HomeRow>();
        // With a rent, the home must match it exactly. Without one it is the dearest of those
        // cheaper than now: at a rent of 900, with 300 and 500 on offer, the one for 500. If none
        // fits, nobody moves.
        if ((rent > 0 ? rows.FirstOrDefault(home => ShopItem.RentOf(home.Text) == rent)
            : rows.Where(home => ShopItem.RentOf(home.Text) < current).MaxBy(home => ShopItem.RentOf(home.Text))) is { } home)
        {
            ShopItem.ConfirmPurchase(home);
        }
    }

    /// <summary>The best video that the money brings.</summary>
    private static void Film(float most)
    {
        if (VideoShoot.SingleToFilm() is not { } single)
            return;
        var theme = Catalogue.ExecuteScalar<string>("SELECT theme FROM mvthemes LIMIT 1")!;
        var directors = Db.Query<FeaturedArtistsModel>("SELECT * FROM bands WHERE director = 1");
        // Prices are set before the plans are compared, since both the limit and the cost of a
        // plan use them.
        directors.ForEach(director => director.SetPriceAsDirector());
        // Pairs each director with each budget and keeps the pairs within the limit. Nothing is
        // computed until MaxBy walks through them, and it returns null if no pair is affordable.
        var plans = from director in directors
                    from budget in VideoPlan.Budgets
                    where director.Price + budget.Dollars <= most
                    select new VideoPlan
                    {
                        VideoType = VideoPlan.MusicVideo, Song = single.Title, Theme = theme, Director = director.name, DirectorCost = director.Price,
                        Budget = budget.Dollars, ReleaseWeek = VideoMaking.WeeksForVideo()[0]
                    };
        if (plans.MaxBy(VideoMaking.UsualVideoQuality) is { } best)
            VideoMaking.FilmVideo(best);
    }

    /// <summary>The cheapest who is able enough.</summary>
    private static void HireManager(int level)
    {
        // Calls for candidates only when nobody of that level is listed. Cheapest asks the
        // database anew each time, so the second look sees whoever the call brought.
        if (Cheapest() is null)
            ManagerHiring.Call();
        if (Cheapest() is { } one)
            ManagerHiring.Hire(one.ManagerID);

        Manager? Cheapest() => Db.Query<Manager>("SELECT * FROM Managers WHERE COALESCE(isDeleted, 0) = 0 AND Level >= ?", level).MinBy(manager => manager.WeeklySalary);
    }

    private static void Post(NextStage.Step step)
    {
        var stats = AchievementManager.playerStats;
        // A step of the kind "posts" gets a plain post. Any other gets a promotion if there has
        // been none yet, and flattery after that.
        if (step.Kind == "posts")
            Post(new PlayerPost("Soup again. The van says hello."));
        else if (!stats.hasPromotedOnVediza)
            Promote();
        else
            Flatter();
    }

    private static void Retire(WebStoreUI store, MerchInventory old)
    {
        store.Products.Children.OfType<StoreProduct>().First(product => product.Text == old.ProductName).Press();
        ProductInfo.instance?.RetireProductConfirmed();
    }

    /// <summary>Launches the line or orders the product that the step names, as many as it says.</summary>
    private static void Trade(ShopUI shop, NextStage.Step step)
    {
        if (step.About is MerchData line)
        {
            // Launch may visit the shop itself to unlock the line, so the open one is left first.
            Leave(shop);
            Launch(line);
            return;
        }
        // A step that brings no product line must carry a product from the inventory, or the cast
        // fails.
        var product = (MerchInventory)step.About!;
        // Follows the pack size already chosen on the page, without changing it: the first choice
        // is one unit, the other ten.
        var pack = MerchAdapter.getUnits(shop.Merch.Amount.Selected == 0 ? 1 : 10);
        // Buys as long as the next pack still fits the step's sum. Packs of 50 at 4 each cost 200,
        // so a sum of 500 buys two.
        for (var units = 0; (units + pack) * product.Price <= step.Price; units += pack)
            Buy(shop.Merch.Cells.Children.OfType<MerchCell>().First(cell => cell.Title == product.ProductName).BuyButton);
    }
}
