/*
 * Does the weekly work that brings a career forward, by driving the game's own view models and
 * buttons rather than writing results itself. Run calls WorkAsArtist or WorkForOthers by the
 * plan's career and hands over the list of unmet demands, which are plain sentences matched by
 * case-sensitive fragments. SQL is used here to choose songs, records, managers and camps; the
 * change itself goes through a screen or a manager class. Each screen needs some ticks of Loop
 * before its popups can be read, and Close clears up what is left. The next... fields hold the
 * week before which an errand isn't tried again.
 */
using System.Numerics;

namespace KEL.Bench;

/// <summary>The business of an artist, and that of somebody who works for others.</summary>
internal sealed partial class Errands
{
    /// <summary>What a week in the greatest house costs, which the last stage asks for, too.</summary>
    private const int Spared = 300_000;

    /// <summary>In the order in which they are worth their place in the store.</summary>
    private static readonly string[] products = ["Hoodie", "Vinyl", "Poster", "Shirt", "CD", "Beanie", "Pins", "Keychain", "Cassette", "Stickers"];

    /// <summary>What a stage asks for that comes through a manager.</summary>
    private static readonly string[] managed = ["media event", "invited to collaborate", "playlist"];

    /// <summary>
    /// Exact TaskType values: GiveTasks assigns these and removes every other offered task.
    /// </summary>
    private static readonly string[] wishes = ["collab_opportunities", "pitchplaylists", "arrange_interviews"];

    private void WorkAsArtist(List<string> demands)
    {
        // One fragment in one demand is enough. This comes first, because it may hire or fire the
        // manager whom the interview below depends on.
        FindManager(isNeeded: demands.Exists(demand => managed.Any(demand.Contains)));
        if (Attributes.hasManager() && GameManager.weekTotal >= nextInterview)
            BookInterview();
        // Without a demand this still runs in every fourth week, such as weeks 4, 8 and 12.
        if (demands.Exists(demand => demand.Contains("Vediza")) || GameManager.weekTotal % 4 == 0)
            Promote();
        if (demands.Exists(demand => demand.Contains("Good Terms")))
            Flatter();
        // AskGuest moves nextGuest only when it finds a guest, so a vain search is repeated next
        // week.
        if (demands.Exists(demand => demand.Contains("Collaborate")) && GameManager.weekTotal >= nextGuest)
            AskGuest();
        // The loop goes on after a signature; SignOffer decides for each offer whether its terms
        // can be met.
        foreach (var offer in GoodOffers())
            SignOffer(offer);
        Trade();
        // A FoundsLabelIn of 0 means that this plan never has a label.
        if (plan.FoundsLabelIn > 0 && GameManager.year >= plan.FoundsLabelIn)
            RunLabel();
    }

    /// <summary>The most able one who can be paid: from the third stage on for good, before it only as long as the next stage needs one.</summary>
    private static void FindManager(bool isNeeded)
    {
        // With a salary of 1,000, a manager who is to be kept goes below 8,000, any other already
        // below 60,000 (2 * 30 weeks).
        var isKept = isNeeded || LevelsManager.LevelValue >= 3;
        if (Attributes.GetManager() is { } dear && Attributes.money < dear.WeeklySalary * (isKept ? 8 : 2 * SafeWeeks))
            ManagerHiring.Fire(dear.ManagerID);
        // A manager who is in place but not needed stays, and gets no tasks.
        if (Attributes.money < 30_000 || !isKept)
            return;
        if (ManagerHiring.IsFirstOneMissing)
            ManagerGenerator.GenerateManager(1);
        // Asked again, since the manager may just have been fired; then any level above 0 is a
        // gain.
        var hired = Attributes.GetManager();
        // Level 1 needs money for 15 weeks, the others for 30: at a salary of 2,000 that is 30,000
        // or 60,000.
        var best = Db.Query<Manager>("SELECT * FROM Managers WHERE COALESCE(isDeleted, 0) = 0")
            .Where(manager => manager.WeeklySalary * (manager.Level == 1 ? SafeWeeks / 2 : SafeWeeks) <= Attributes.money).MaxBy(manager => manager.Level);
        // Only a higher level replaces the present one, so equals aren't swapped week after week.
        if (best is not null && best.Level > (hired?.Level ?? 0))
            ManagerHiring.Hire(best.ManagerID);
        if ((Attributes.GetManager()?.Level ?? 0) >= ManagerTasks.LeastLevel)
            GiveTasks();
    }

    private static void GiveTasks()
    {
        foreach (var task in ManagerTasks.Offered)
        {
            if (!wishes.Contains(task.TaskType))
                ManagerTasks.Remove(task.TaskType!);
        }

        // Offered is read again, so that this pass works on what the removal has left.
        foreach (var task in ManagerTasks.Offered)
        {
            if (wishes.Contains(task.TaskType))
                ManagerTasks.Assign(task.TaskID, task.TaskType!);
        }
    }

    private void BookInterview()
    {
        // Set before anything can fail: a missing screen or a full calendar also costs six weeks
        // of waiting.
        nextInterview = GameManager.weekTotal + 6;
        if (Visit<ManagerHub>() is not { } hub)
            return;
        hub.Media.FetchMethod();
        if (hub.Media.Data.MaxBy(outlet => outlet.popularity) is { } outlet)
        {
            hub.SetBookingScreenActive(outlet, false);
            // Turns at most three pages, so four months are looked at, counting the one that is
            // shown first.
            for (var month = 0; month < 3 && !hub.bookingCalendar.Days.Any(day => day.IsOffered); month++)
                hub.bookingCalendar.NextMonth();
            if (hub.bookingCalendar.Days.FirstOrDefault(day => day.IsOffered) is { } day)
            {
                hub.OnDateSelected(day.Date);
                hub.OnConfirmClick();
            }
        }
        Shell.Leave(hub);
    }

    private static void Promote()
    {
        // The newest released record whose VedizaPromo is 0 or empty; without one nothing is
        // posted.
        var record = Db.QueryFirstRecord<VedizaNewPostViewModel.Record>(
            "SELECT DiscID, Title, DiscFormat, Released, Genre, yearRelease FROM Discs WHERE Artist = ? AND Released = 1 AND COALESCE(VedizaPromo, 0) = 0 ORDER BY DiscID DESC LIMIT 1", GameManager.bandName);
        if (record is not null)
            Post(new PlayerPost($"{record.Title} is out. Please tell your aunt.") { Type = VedizaNewPostViewModel.VedizaPostType.Promote, Record = record });
    }

    private static void Flatter()
    {
        // The left join keeps acts without a relationship, but their empty value sorts last, so
        // they are named only when nobody has one.
        if (Db.ExecuteScalar<string>("SELECT name FROM bands LEFT JOIN relationships r ON r.bandRowid = bands.rowid WHERE performer = 1 ORDER BY r.relationValue DESC LIMIT 1") is { } act)
            Post(new PlayerPost($"Nobody does it like @{act}.") { Type = VedizaNewPostViewModel.VedizaPostType.Flatter, Tags = ["@" + act] });
    }

    private static void Post(PlayerPost post)
    {
        // Send only yields the steps; the dispatcher carries them out during the ticks below.
        MainThreadDispatcher.Instance.Run(post.Send());
        for (var frame = 0; frame < 5; frame++)
            Loop.Tick(0.05);
    }

    /// <summary>The best-known act that can be paid sings along on the newest song.</summary>
    private void AskGuest()
    {
        var song = Db.ExecuteScalar<int>(
            "SELECT SongID FROM Songs WHERE Band = ? AND Recorded = 1 AND FeaturedArtists IS NULL ORDER BY SongID DESC LIMIT 1", GameManager.bandName);
        // 0 stands for no recorded song without a guest.
        if (song == 0)
            return;
        // Hands the song over to the popups, which get no argument for it, so it has to be set
        // before they open.
        UIMaster.FeatureSongSelected = song;
        if (Visit<CollabPopup>("CollabPopup") is not { } together || Visit<FeaturedArtistsModal>("Features") is not { } artists)
            return;
        // Spare is the share of the money that may go: at 0.25 and 40,000 a guest may cost 10,000.
        if (artists.Artists.Data.Where(act => act.relationVal >= -10 && act.Price <= Attributes.money * plan.Spare).MaxBy(act => act.Popularity) is { } guest)
        {
            artists.Pick.Execute(guest);
            together.Confirm.Press();
            nextGuest = GameManager.weekTotal + 12;
        }
        Close();
    }

    /// <summary>Takes what is offered, and asks for less wherever the label finds it too much.</summary>
    private void SignOffer(ContractOffersItemModel offer)
    {
        UIMaster.ShowContract(offer);
        for (var frame = 0; frame < 3; frame++)
            Loop.Tick(0.05);
        if (Popups.Open.LastOrDefault()?.Screen is not ContractUI contract)
            return;
        // The first kind is tried first. If it is refused, only somebody who has never had a deal
        // goes on to the second.
        contract.KType.Choice!.Set(0);
        // A part of the tours is the price of the first deal; nobody pays it twice.
        if (contract.KType.IsRefused && AchievementManager.playerStats.hasSignedRecordDealBefore)
        {
            Close();
            return;
        }
        if (contract.KType.IsRefused)
            contract.KType.Choice!.Set(1);
        // A changed term can turn others acceptable or not, so the refused ones are collected anew
        // in each round, six times at most.
        for (var round = 0; round < 6 && !contract.SignButton.Enabled; round++)
        {
            foreach (var term in contract.Object.Below<TermField>().Where(term => term is { Active: true, IsRefused: true }).ToList())
            {
                // Choices move on by one and wrap round. Amounts above 100 shrink by Reach and 5
                // percent more: 10,000 at a Reach of 0.8 becomes 7,600. Smaller ones, such as
                // rates, never fall below about half in one step: 20 at a Reach of 0.4 becomes 20
                // * 0.5 * 0.99 = 9.9.
                if (term.Choice is { } choice)
                    choice.Set((choice.Selected + 1) % choice.Options.Count);
                else if (double.TryParse(term.Input!.Text.Trim('$', '%'), out var asked))
                    term.Input.Text = (asked > 100 ? Math.Floor(asked * term.Reach * 0.95) : Math.Round(asked * Math.Max(term.Reach, 0.5) * 0.99, 2)).ToString();
            }
        }

        contract.SignButton.Press();
        for (var frame = 0; frame < 3; frame++)
            Loop.Tick(0.05);
        // The letter appears only when the contract went through; it gets one stroke from left to
        // right before it is submitted.
        if (Popups.Open.LastOrDefault()?.Screen is ContractLetter letter)
        {
            letter.Signature.Begin(new Vector2(0.1f, 0.2f));
            letter.Signature.Draw(new Vector2(0.8f, 0.2f));
            letter.SubmitButton.Press();
        }
        Close();
    }

    private void RunLabel()
    {
        if (!Attributes.PlayerOwnsRecordLabel())
        {
            // Nobody founds a label while under contract with another, or with less than 150,000.
            if (Attributes.recordLabel != "" || Attributes.money < 150_000)
                return;
            XamlManager.NavigateToCreateLabel();
            if (Main.CurrentScreen is not CreateLabelViewModel founding)
                return;
            founding.LabelName = "Lantern House";
            founding.AvailableGenres.First(genre => genre.Name == Attributes.genre).SelectCommand.Execute(null);
            founding.Locations[0].SelectCommand.Execute(null);
            // Name, genre and place have to be chosen before the steps are walked through.
            for (var step = 0; step < 3; step++)
                founding.NextStepCommand.Execute(null);
            PlayerLabelManager.Instance.CreatePlayerAutoContract();
            robot.GoHome();
        }
        // "clever" is a key of the owners in Labels and must stay there.
        if (GameManager.weekTotal % 4 == 0)
            Labels.Manage("clever");
    }

    private void WorkForOthers(List<string> demands)
    {
        if (plan.Career == CareerKind.Songwriter)
        {
            foreach (var song in Db.Query<int>("SELECT SongID FROM Songs WHERE Band = ?", GameManager.bandName).Where(SongSale.CanSell))
                new ListSongDialogViewModel(song).ConfirmListingCommand.Execute();
        }
        else
        {
            TradeSamples(demands);
        }

        // Clears what the sales have opened before the camps are looked at.
        Close();
        if (GameManager.weekTotal >= nextCamp)
            BookCamp(demands.Exists(demand => demand.Contains("camp")));
        if (plan.Career == CareerKind.Producer)
            ImproveStudio(demands.Exists(demand => demand.Contains("studio")));
    }

    /// <summary>The best rooms cost a fortune every month: who wants all of them buys them at once.</summary>
    private static void ImproveStudio(bool isAsked)
    {
        var studio = PersonalStudioManager.GetPlayerStudio();
        var rest = Catalogue.ExecuteScalar<float>("SELECT SUM(UpgradeCost) FROM StudioUpgradeLevels WHERE Level > ?", studio.CurrentLevel);
        // The && binds first: a level above a tenth of the money is bought only when asked for and
        // when all remaining levels leave more than Spared. With 1,000,000, a level for 150,000
        // needs a rest below 700,000.
        if (!PersonalStudioManager.CanAffordNextLevel(out var cost) || cost > Attributes.money / 10 && !(isAsked && rest < Attributes.money - Spared))
            return;
        _ = studio.IsOwned ? PersonalStudioManager.UpgradeStudio() : PersonalStudioManager.PurchaseStudio();
    }

    /// <summary>A part of the cheapest new song, and all samples on the market.</summary>
    private void TradeSamples(List<string> demands)
    {
        // A demand to sell samples doesn't ask for a new one.
        if (demands.Exists(demand => demand.Contains("samples") && !demand.StartsWith("Sell")) && (plan.IsNew || Attributes.money > 4000))
            MakeSample(new SampleCreationViewModel(0, "", "", 0));
        // The library is built after MakeSample, so that it can include the new sample.
        SellSamples(new SampleLibraryViewModel(Main));
    }

    private void MakeSample(SampleCreationViewModel sampling)
    {
        // The count of samples made picks the song, so that it changes each time: after 23 samples
        // it is index 3. Past the end of the list nothing is made.
        if (sampling.AvailableSongs.Where(song => song.TotalStreams < 1_000_000).ElementAtOrDefault(PlayerStatsService.GetInt("producer.samplesCreated", 0) % 20) is not { } song)
            return;
        sampling.SelectSongCommand.Execute(song);
        if (plan.IsNew || plan.IsFollowing)
            sampling.SetIllegalCommand.Execute();
        sampling.ConfirmCommand.Execute();
    }

    private static void SellSamples(SampleLibraryViewModel library)
    {
        foreach (var sample in library.Samples.Where(SampleSale.CanSell))
            new ListSampleDialogViewModel(sample.SampleID).ConfirmListingCommand.Execute();
    }

    private static void Book(CampDetailsViewModel camp)
    {
        camp.ScheduleCampCommand.Execute();
        (Main.ActiveDialog as CampScheduleConfirmViewModel)?.ConfirmCommand.Execute();
    }

    /// <summary>The camp that pays best; one that costs more only for its experience.</summary>
    private void BookCamp(bool isAsked)
    {
        nextCamp = GameManager.weekTotal + 4;
        // ToList builds each camp's details once, before they are filtered by cost and
        // requirements.
        var open = new SongwritingCampsViewModel().UpcomingCamps.Select(card => (Camp: new CampDetailsViewModel(card.CampID), Gain: Gain(card.CampID))).ToList()
            .FindAll(entry => entry.Camp.PlayerCost <= Attributes.money * plan.Spare && entry.Camp.Requirements.All(asked => asked.IsMet));
        // The count is checked first because MaxBy throws on an empty list of tuples. Only the
        // best camp is considered; unasked, it must pay or cost less than a fiftieth of the money,
        // so under 2,000 of 100,000.
        if (open.Count > 0 && open.MaxBy(entry => entry.Gain) is var (best, gain) && (isAsked || gain > 0 || best.PlayerCost < Attributes.money / 50))
            Book(best);
        robot.GoHome();

        // A payment of 5,000 at a cost of 1,200 gives a songwriter 3,800; for a producer only the
        // cost counts, -1,200.
        float Gain(int id) => (plan.Career == CareerKind.Songwriter ? Db.ExecuteScalar<float>("SELECT BasePayment FROM SongwritingCamps WHERE CampID = ?", id) : 0)
            - new CampDetailsViewModel(id).PlayerCost;
    }
}
