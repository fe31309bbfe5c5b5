/*
 * Runs a simulated player's week outside the main activity: skill points, invitations, home and
 * looks, and then the work of the career. Run is the weekly entry and fixes that order;
 * ChangeCareer and Answer are called when a career is to be switched or a single screen waits for
 * a reply. Nearly every errand has the same shape: Visit opens a screen and lets Loop tick until
 * it is usable, controls are set and pressed, and Shell.Leave or Close puts things away. Popups
 * and the dialogs of Main are shared by all errands, so one that leaves something open disturbs
 * the next.
 */
namespace KEL.Bench;

/// <summary>What a player gets done on a Monday beside the week's activity, on the game's own screens.</summary>
internal sealed partial class Errands(Plan plan, Robot robot)
{
    /// <summary>Somebody who costs money every week should be paid for so many at least.</summary>
    private const int SafeWeeks = 30;

    /// <summary>
    /// What an unfocused plan learns, each with the weight 1 in Weight.
    /// </summary>
    private static readonly string[] skills = ["Songwriting", "Lyrics", "Melody", "Singing", "Live"];

    /// <summary>
    /// HireMember goes through these in turn by the number of members.
    /// </summary>
    private static readonly string[] instruments = ["Guitarist", "Drummer", "Bassist", "Keyboardist"];

    /// <summary>
    /// Values of weekTotal from which an errand may be tried again; they start at 0, so nothing
    /// delays the first try.
    /// </summary>
    private int nextInterview, nextGuest, nextCamp;

    private static MainViewModel Main => XamlManager.MainViewModel!;

    public void Run()
    {
        // Stands before the check for climbing, so a plan can practise without following any
        // demands.
        if (plan.Practices)
            SpendPoints();
        if (!plan.IsClimbing)
            return;
        // Taken once for the whole week: an errand that fulfils a demand doesn't take it off this
        // list.
        var demands = Chronicle.Missing;
        AnswerInvitations();
        Live(demands);
        if (plan.Career == CareerKind.Artist)
        {
            WorkAsArtist(demands);
            BookTour();
        }
        else
        {
            WorkForOthers(demands);
        }

        Close();
    }

    /// <summary>Says yes to what a career needs; everything else is answered as it comes.</summary>
    public void Answer(object screen)
    {
        // A screen that matches no case is left as it is.
        switch (screen)
        {
            case ArtistFeatureRequestViewModel request:
                request.AcceptCommand.Execute();
                break;
            // The texts are read only after four ticks. A third option wins over the plain
            // acceptance when it has a text, and an answer dialog afterwards means that the
            // invitation has to be declined instead.
            case AwardsInvitationViewModel show:
                for (var frame = 0; frame < 4; frame++)
                    Loop.Tick(0.05);
                (show.Option3Text != "" ? show.Option3Command : show.AcceptCommand).Execute();
                // That evening is promised to somebody else.
                if (XamlManager.MainViewModel!.IsAnswerDialogVisible)
                    show.DeclineCommand.Execute();
                break;
            // Counts only when its options are shown and one of them offers work; any other card
            // is left untouched.
            case EventCardDialogViewModel { AreOptionsShown: true } card
                when card.Options.FirstOrDefault(option => option.Text.Contains("Accept the") || option.Text.StartsWith("Join the ")) is { } work:
                card.SelectOptionCommand.Execute(work);
                break;
            case CampDetailsViewModel { CanStart: true } camp:
                camp.StartCampCommand.Execute();
                break;
            // Turns the pages until the last one, or until one doesn't let go, and confirms from
            // there.
            case RemixingPopupViewModel remix:
                while (!remix.IsLastPage && remix.CanGoToNextPage)
                    remix.NextPageCommand.Execute();
                remix.ConfirmCommand.Execute();
                break;
            // Has to stand before the general case for this popup, which would go on to record a
            // demo without songs.
            case DemoSelectionPopup { tSongListView.Items.Count: 0 } demo:
                demo.OnClickCancel();
                break;
            case DemoSelectionPopup demo:
                Record(demo);
                break;
            case SubmitDemoUI demo:
                foreach (var label in demo.LabelListView.Items)
                    demo.LabelListView.Toggle.Execute(label);
                demo.SubmitSelection();
                break;
        }
    }

    public void ChangeCareer()
    {
        UIMaster.TriggerCareerDecisionEvent();
        ChooseCareer(plan.Career);
    }

    private void ChooseCareer(string career)
    {
        // The card comes some frames after the event was triggered; after 200 frames without it
        // the method throws.
        Loop.RunUntil(() => Main.ActiveDialog is EventCardDialogViewModel, frames: 200);
        if (Main.ActiveDialog is not EventCardDialogViewModel card)
            throw new InvalidOperationException("Nobody asks for another career.");
        // The first option opens the list of careers, from which the second call chooses by name,
        // so the order matters.
        card.SelectOptionCommand.Execute(card.Options[0]);
        card.SelectOptionCommand.Execute(card.CardChoicesOptions.First(option => option.Text.Contains(career)));
        // Not every change is asked about, so the popup may be missing.
        Scene.First<QuestionPopup>()?.Yes.Press();
        card.CloseDialogCommand.Execute();
        robot.GoHome();
    }

    private static void Record(DemoSelectionPopup demo)
    {
        demo.tDemoTitleText.Text = $"Demo {GameManager.weekTotal}";
        foreach (var song in demo.tSongListView.Items.Take(DemoManager.MostSongs))
            demo.tSongListView.Toggle.Execute(song);
        // The ticks after this give the menu time to show the studios before its buttons are read.
        demo.OnClickConfirm();
        for (var frame = 0; frame < 10; frame++)
            Loop.Tick(0.05);
        // The dearest studio that is open and doesn't ruin the player.
        var studios = ActivityMenu.instance!.itemsMenu.Children.OfType<ActivityButton>().Where(studio => studio.Enabled).ToList();
        // ItemCost is negative for an expense, hence the minus: a studio at -2,000 fits from 8,000
        // on. The last fitting button is the dearest only as long as the menu is sorted by price;
        // if none fits, the first enabled one is taken.
        if (studios.Count > 0)
            Buy(studios.LastOrDefault(studio => -studio.Get<Item>()!.ItemCost <= Attributes.money / 4, studios[0]));
    }

    public void AnswerInvitations()
    {
        foreach (var invitation in Invitations.Pending().Where(invitation => !invitation.IsLocked))
        {
            invitation.Open();
            // One invitation can lead to several dialogs in a row; ten answers are the limit, so
            // that one which keeps coming back can't hold up the week.
            for (var answer = 0; answer < 10 && (Main.IsDialogVisible || Popups.Open.Count > 0); answer++)
                robot.Answer();
            Close();
        }
    }

    /// <summary>The largest labels first that take songs like the newest; the famous wait for one that is known itself.</summary>
    private static IEnumerable<ContractOffersItemModel> GoodOffers()
    {
        // Compares the whole sentence, not a part of it as the other errands do.
        var isAsked = Chronicle.Missing.Contains("Sign to a record label");
        // When a deal is demanded, any label of level 1 or more will do, however popular the
        // player is. Otherwise a popularity of 79 asks for level 2, and 80 for level 3.
        var least = LevelsManager.ReturnPopularity() switch { _ when isAsked => 1, >= 80 => 3, >= 50 => 2, _ => 1 };
        // The average of the ten newest recorded songs stands for what a label can expect.
        var quality = Db.ExecuteScalar<float>(
            "SELECT AVG(RecordedQuality) FROM (SELECT RecordedQuality FROM Songs WHERE Band = ? AND Recorded = 1 ORDER BY SongID DESC LIMIT 10)",
            GameManager.bandName);
        return ContractOffersItemModel.Open().Select(offer => (Offer: offer, Label: LabelRows.InCatalogue(offer.companyID)!))
            .Where(offer => offer.Label.LabelLevel >= least && offer.Label.MinQuality <= quality)
            .OrderByDescending(offer => offer.Label.LabelLevel).Select(offer => offer.Offer);
    }

    private void Live(List<string> demands)
    {
        // The home comes first, so its cost is weighed against the money before clothes or members
        // take from it.
        Rent(demands);
        if (demands.Exists(demand => demand.Contains("clothes")))
            BuyClothes();
        if (demands.Exists(demand => demand.Contains("appearance")))
            ChangeLook();
        // One member a week at most, and a clever plan waits until there is far more money.
        if (plan.Members > Attributes.memberCount && Attributes.money > (plan.IsClever ? 250_000 : 40_000))
            HireMember();
    }

    /// <summary>The home that is asked for, or one that costs next to nothing; a smaller one when the money runs out.</summary>
    private void Rent(List<string> demands)
    {
        // Sorted by cost, so that an index is also a rank: a higher one is a dearer home. An
        // unknown present home counts as the cheapest.
        var homes = Catalogue.Query<ShopItems>("SELECT * FROM ShopItems WHERE Category = 'Home' ORDER BY BaseCost");
        var current = Math.Max(homes.FindIndex(home => home.ItemTitle == PlayerActions.GetHome()), 0);
        // -1 when no demand names a home, which can't be above the current one.
        var asked = homes.FindIndex(home => demands.Exists(demand => demand.StartsWith("Move") && demand.Contains(home.ItemTitle!)));
        // Popularity grows by itself over time, so it isn't counted among what is still missing.
        var isLast = demands.Count(demand => !demand.StartsWith("Popularity")) <= (plan.Career == CareerKind.Artist ? 2 : 1);
        // Whoever saves for a studio lives for less.
        var years = demands.Exists(demand => demand.Contains("studio")) ? 8 : 3;
        // The dearest home whose cost for 50 weeks over those years is below the money: at 100 a
        // week that takes more than 15,000, or 40,000 when saving for a studio.
        var cheap = Math.Max(homes.FindLastIndex(home => home.BaseCost * 50 * years < Attributes.money), 0);
        // Who works for others moves where a stage asks for it when nothing else is missing, and out again after it.
        var weeks = (plan.Career == CareerKind.Artist, isLast) switch { (true, true) => 8, (true, false) => SafeWeeks, (false, true) => 1.1f, _ => 150 };
        // Tried in this order: the demanded home, one step down when four weeks can't be paid,
        // then the cheap one. For a demanded home at 2,000 an artist needs 16,000 or 60,000,
        // others 2,200 or 300,000, the lower sum when it is the last demand. Going down to the
        // cheap one takes a gap of at least two ranks, so a small change in money doesn't cause a
        // move, and no demand line that holds a home at index=0.
        var wish = asked > current && Attributes.money > homes[asked].BaseCost * weeks ? asked
            : Attributes.money < homes[current].BaseCost * 4 ? Math.Max(current - 1, 0)
            : cheap > current || current > cheap + 1 && !Chronicle.Demands.Split('\n').Any(demand => demand.Contains("Move Into") && demand.Contains("index=0"))
                ? cheap : current;
        if (wish == current || Visit<Home>() is not { } screen)
            return;
        ShopItem.ConfirmPurchase(screen.HomeContainer.Children.OfType<HomeRow>().First(row => row.Text == homes[wish].ItemTitle));
        Shell.Leave(screen);
    }

    private static void BuyClothes()
    {
        if (Visit<ShopManager>() is not { } shop)
            return;
        // The first entry in the shop's order that can be bought and isn't a home, as Rent alone
        // decides on those.
        if (shop.ShopContainer.Children.OfType<ShopEntry>().FirstOrDefault(entry => !entry.IsHome && entry.Button.Enabled) is { } thing)
            Buy(thing.Button);
        Shell.Leave(shop);
    }

    /// <summary>What is dear is asked about first.</summary>
    private static void Buy(UiButton button)
    {
        // The question opens only after a tick; when none comes, the press alone was the purchase.
        button.Press();
        Loop.Tick(0.05);
        (Popups.Open.LastOrDefault()?.Screen as QuestionPopup)?.Yes.Press();
    }

    private static void ChangeLook()
    {
        // The dressing room is looked for one tick after the signal; if another screen is current,
        // nothing is changed.
        Scenery.SendSignal();
        Loop.Tick(0.05);
        if (Main.CurrentScreen is KELDressingRoomViewModel room)
            ChangeLook(room);
    }

    private static void ChangeLook(KELDressingRoomViewModel room)
    {
        // The first style that is neither worn nor blocked; without one the present look is saved
        // unchanged.
        room.Items.GetValueOrDefault("Hairstyle", []).Find(hair => hair.Id != "none" && !hair.IsSelected && !hair.IsBlocked)?.ChooseCommand?.Execute(null);
        room.SaveLookCommand.Execute();
        for (var frame = 0; frame < 10; frame++)
            Loop.Tick(0.05);
        room.CloseRequested?.Invoke();
    }

    private void HireMember()
    {
        if (Visit<Hire>() is not { } search)
            return;
        // With 1 member this looks for a Drummer, and with 5 again, as 5 % 4 is 1.
        search.jobDropdown.Set(search.jobDropdown.Options.ToList().IndexOf(instruments[Attributes.memberCount % instruments.Length]));
        if (plan.IsClever)
            search.searchDropdown.Set(Attributes.money > 800_000 ? 2 : 1);
        search.Search.Press();
        // Close says yes to messages, so it also agrees to what the search asks.
        Close();
    }

    /// <summary>The clever learn what their genre asks for, the others a little of all that makes songs.</summary>
    private void SpendPoints()
    {
        if (Experience.Left > 0 && Visit<BandScreen>() is { } band)
            SpendPoints(band);
    }

    private void SpendPoints(BandScreen band)
    {
        // Rows belong to the member on show, so the player's profile has to be opened before they
        // are read.
        band.showMemberProfile(Db.ExecuteScalar<string>("SELECT name FROM bandmembers WHERE player = true")!);
        var rows = band.Skills.Rows.Where(row => row.Active && Weight(row) > 0).ToList();
        // A focused plan presses where weight times the distance to 100 is largest: Lyrics with 90
        // at 60 gives 3,600, Live with 40 at 5 gives 3,800, so Live goes first. The others press
        // the rows in turn. The limit of 500 ends the loop if a press no longer costs points.
        for (var press = 0; Experience.Left > 0 && press < 500; press++)
            (plan.IsClever || plan.IsNew || plan.IsFollowing ? rows.MaxBy(row => Weight(row) * (100 - row.Value))! : rows[press % rows.Count]).Plus.Press();
        Shell.Leave(band);
    }

    /// <summary>
    /// A weight of 0 keeps a skill out altogether. The first arm takes all unfocused plans, so the
    /// later ones apply to focused plans only.
    /// </summary>
    private int Weight(SkillRow row) => (plan.Career, plan.IsClever || plan.IsNew || plan.IsFollowing) switch
    {
        (var career, false) => skills.Contains(row.Name) || career == "Producer" && row.Name == "Producing" ? 1 : 0,
        ("Songwriter", _) => row.Name switch { "Songwriting" => 40, "Lyrics" or "Melody" => 30, _ => 0 },
        ("Producer", _) => row.Name switch { "Producing" => 100, "Songwriting" or "Lyrics" or "Melody" => 1, _ => 0 },
        _ => WeightInGenre(row)
    };

    /// <summary>
    /// A voice counts only when it fits the job: "Rapper" becomes "Rapping". The fitting one falls
    /// through to the last arm, where the skill's name is used as a column of genres, so a new
    /// skill needs such a column.
    /// </summary>
    private static int WeightInGenre(SkillRow row) => row.Name switch
    {
        "Live" => 40,
        "Lyrics" or "Melody" => 90,
        "Singing" or "Rapping" or "Screaming" when row.Name != Attributes.job.Replace("er", "ing") => 0,
        "Instrument" => Catalogue.ExecuteScalar<int>("SELECT popular FROM genres WHERE genre = ?", Attributes.genre),
        var skill => Catalogue.ExecuteScalar<int>($"SELECT {skill} FROM genres WHERE genre = ?", Attributes.genre)
    };

    /// <summary>Opens a screen, and waits until it can be used; none when it is open already.</summary>
    private static TScreen? Visit<TScreen>(string? template = null) where TScreen : SceneComponent
    {
        var screen = Shell.Open<TScreen>(template);
        for (var frame = 0; frame < 3; frame++)
            Loop.Tick(0.05);
        return screen;
    }

    /// <summary>Agrees to what was asked and reads what is told; nothing stays open.</summary>
    public static void Close()
    {
        // Agreeing to one message can open the next, so it goes on from the top, for 20 popups at
        // most.
        for (var press = 0; press < 20 && Popups.Open.LastOrDefault() is { } popup; press++)
        {
            if (popup.Screen is MessagePopup message)
                message.Yes.Press();
            else
                popup.Hide();
            Loop.Tick(0.05);
        }
        // The answer dialog isn't among the popups and has to be closed on its own.
        if (Main.IsAnswerDialogVisible)
            Main.CloseAnswerDialogCommand.Execute();
    }
}
