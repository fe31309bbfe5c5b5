/*
 * Plays a musician's career week by week, choosing what to do by the given plan. PlayWeek either
 * hands the week to Follow, or runs errands, brings out a record if the songs suffice, and lets
 * the robot walk through the hub. The robot calls back: Next picks the activity that leads to
 * Wanted's wish, along the titles from WayTo, and Prepare fills in the screens met on the way.
 * Between weeks the object remembers from which week a tour, film, demo or album is due again.
 * Wanted and Pursued move those weeks as they answer, so asking them twice can give two answers.
 */
namespace KEL.Bench;

/// <summary>Follows a plan week by week: one activity each, chosen by what the music needs and what the next stage asks for.</summary>
internal sealed partial class Life
{
    /// <summary>
    /// Format compares its counts of songs with these, and Fill selects as many. A deluxe edition
    /// needs 14 - 10 = 4 songs beyond the album it extends.
    /// </summary>
    private const int SongsOfAnEP = 4, SongsOfAnAlbum = 10, SongsOfADeluxe = 14;

    /// <summary>With less than this nobody pays for a video.</summary>
    private const int DearFilm = 10_000;

    /// <summary>
    /// Largest first, because Next takes the first title of a way that is open: the tour goes to
    /// the biggest hall on offer.
    /// </summary>
    private static readonly string[] halls = ["Stadiums", "Large Halls", "Medium Halls", "Bars & Clubs"];

    private readonly Plan plan;
    private readonly Chronicle chronicle;
    private readonly Robot robot;
    private readonly Errands errands;
    /// <summary>
    /// The first four are weeks on the scale of GameManager.weekTotal; those left at 0 hold nothing
    /// back from the start. The last counts how often the hub's entrance was met this week.
    /// </summary>
    private int nextTour, nextAlbum, nextDemo, nextFilm, tries;
    /// <summary>
    /// Titles wanted on the screens to come, in order of preference. It outlives a single call of
    /// Next, since one way leads through several screens.
    /// </summary>
    private string[] way = [];

    /// <summary>
    /// The robot gets Next and Prepare before errands is set, and Prepare uses errands, so neither
    /// may be called until the constructor is done.
    /// </summary>
    public Life(Plan plan, Chronicle chronicle, int seed)
    {
        (this.plan, this.chronicle) = (plan, chronicle);
        nextTour = plan.IsClever ? 7 : 3;
        robot = new Robot(seed) { Wish = Next, Choose = Prepare };
        errands = new Errands(plan, robot);
        if (plan.Career != AchievementManager.playerStats.CareerType)
            errands.ChangeCareer();
    }

    public CardLog Cards { get; } = new();

    private bool IsArtist => plan.Career == CareerKind.Artist;
    /// <summary>
    /// A part of the demand's text is enough, whatever the case of its letters.
    /// </summary>
    private static bool Asks(string words) => Chronicle.Missing.Exists(demand => demand.Contains(words, StringComparison.OrdinalIgnoreCase));

    public void PlayWeek()
    {
        if (plan.IsFollowing)
        {
            Follow();
            return;
        }
        if (plan.Practices && !GameManager.hasVorirOvavo())
            JoinStore();
        // Errands and release come before the robot's week, so the wish is chosen from the money
        // and songs they leave.
        errands.Run();
        if (IsArtist)
            Release();
        tries = 0;
        robot.PlayWeek();
        chronicle.Spend(robot.Way);
    }

    /// <summary>The next step on the week's way through the hub, which is chosen at its entrance.</summary>
    private ActivityItemViewModel? Next(List<ActivityItemViewModel> open)
    {
        foreach (var activity in open)
            chronicle.Meet(activity.Title);
        // This title marks the hub's entrance. Wanted is asked there and not on later screens,
        // where a new wish would replace the way already begun.
        var rest = open.Find(activity => activity.Title == "Relax for Awhile");
        // Back at the entrance for the fourth time in a week, the way is empty and the player
        // rests, which keeps a blocked activity from being tried without end.
        if (rest is not null && !plan.IsFollowing)
            way = ++tries > 3 ? [] : WayTo(Wanted());  // an appointment can be in the way
        // The order of the way decides, not the order on the screen. Without a match the player
        // relaxes; where that isn't offered either, the result is null.
        return way.Select(title => open.Find(activity => activity.Title == title)).FirstOrDefault(activity => activity is not null) ?? rest;
    }

    /// <summary>
    /// One list serves all screens of a way, and also holds fallbacks. With 200,000 in cash, "film"
    /// skips the cinematic shoot, prefers the studio and falls back on DIY.
    /// </summary>
    private static string[] WayTo(string wish) => wish switch
    {
        "write" => ["Write Songs", "Write Songs (solo)", "1 Week"],
        "record" => ["Record & Release", "Record Songs"],
        "remix" => ["Record & Release", "Remix"],
        "demo" => ["Record & Release", "Demo"],
        "film" => ["Record & Release", Attributes.money > 1_500_000 ? "Cinematic Video Shoot" : "",
            Attributes.money > 150_000 ? "Studio Video Shoot" : "", "DIY Video Shoot"],
        "clubs" => ["Go on Tour", "Play Small Venues", BestRegion, "Bars & Clubs", "2 Weeks"],
        "long clubs" => ["Go on Tour", "Play Small Venues", BestRegion, "Bars & Clubs", "8 Weeks"],
        "tour" => ["Go on Tour", "Play Small Venues", BestRegion, .. halls, "2 Weeks"],
        "practise" => ["Practice"],
        "holiday" => ["Take a Holiday", "Family Cabin", "1 Week"],
        _ => ["Relax for Awhile"]
    };

    /// <summary>A label that takes no album any more would keep what is recorded for the next one.</summary>
    private static bool KeepsSongsBack => Asks("copies of an album") && ContractManager.isReleaseBlocked("Album");

    private static string BestRegion => Regions.Name(LevelsManager.BestRegion);

    /// <summary>
    /// The first rule that applies wins, so the order is the priority: recovery comes before a
    /// repeated activity, and the next stage's demands before the routine of tours, recording and
    /// writing.
    /// </summary>
    private string Wanted()
    {
        if (plan is { SongsAYear: 0, Repeats: "" })
            return "relax";
        if (Attributes.health < 45 || Attributes.happiness < 40)
            return plan.IsClimbing && Attributes.money > 20_000 ? "holiday" : "relax";
        if (plan.Repeats != "")
            return plan.Repeats;
        if (plan.IsNew)
            return NewcomersWish();
        // Nearly broke, the player tours in two weeks of four whatever nextTour says: in weeks 8
        // and 9, but not by this rule in 10 and 11.
        if (IsArtist && plan.ToursAYear > 0 && Attributes.money < 1000 && GameManager.weekTotal % 4 < 2)
            return "tour";
        if (plan.IsClimbing && Pursued() is { } step)
            return step;
        if (plan.IsClever && GameManager.weekTotal % (GameManager.year < 3 ? 5 : 3) == 0)
            return "practise";
        if (IsArtist && plan.ToursAYear > 0 && GameManager.weekTotal >= nextTour)
        {
            // Whole-number division: three tours a year give 52 / 3 = 17 weeks between them, and
            // 17 / 2 = 8 while popularity is below 20. It is set when the wish is made, not when
            // the tour has taken place.
            nextTour = GameManager.weekTotal + 52 / plan.ToursAYear / (LevelsManager.ReturnPopularity() < 20 ? 2 : 1);  // gigs make newcomers known
            return "tour";
        }
        // One unrecorded song that isn't on the marketplace is enough; a clever player waits for
        // two after week 20. Careers other than the artist's record here only while a remix is
        // asked for.
        if (!KeepsSongsBack && Count("Recorded = 0 AND COALESCE(IsListedOnMarketplace, 0) = 0") >= (plan.IsClever && GameManager.weekTotal > 20 ? 2 : 1) && (IsArtist || Asks("Remix a song")) && SessionChoice.LoadStudios()[0].Cost <= Attributes.money)
            return "record";
        if (IsArtist && plan.IsClever && GameManager.weekTotal >= nextFilm && Attributes.money > DearFilm && VideoShoot.SingleToFilm() is not null)
        {
            nextFilm = GameManager.weekTotal + 8;
            return "film";
        }
        // Keeps pace with the year: at 10 songs a year, week 26 gives 260 / 52 = 5, so the player
        // writes while fewer than 5 exist. A clever one at 14 a year aims for 7 + 1 = 8 by then.
        if (GameManager.weekTotal * plan.SongsAYear / 52 + (plan.IsClever ? 1 : 0) > Db.ExecuteScalar<int>("SELECT COUNT(*) FROM AllSongs WHERE Band = ? AND FeaturedArtists IS NULL", GameManager.bandName))
            return "write";
        return plan.Practices && GameManager.weekTotal % 3 != 0 ? "practise" : "relax";
    }

    private string NewcomersWish()
    {
        if (Attributes.creativity < 15)
            return "relax";
        if (plan.Career == CareerKind.Producer)
        {
            // A first recorded song comes before all else, since Pursued and the rule below turn
            // to remixes, and Pursued wants a recorded song for them.
            if (Count("Recorded = 1") == 0)
                return Count("Recorded = 0") > 0 ? "record" : "write";
            if (Asks("Remix a song"))
                return "remix";
            // In weeks 10 and 11 the producer works on songs, in 12 and 14 practises, and in 13
            // relaxes.
            if (GameManager.weekTotal % 5 < 2)
                return Count("Recorded = 0") > 0 ? "record" : "write";
            return GameManager.weekTotal % 2 == 0 ? "practise" : "relax";
        }
        return GameManager.weekTotal % 4 == 3 ? "practise" : "write";
    }

    /// <summary>What the next stage asks for and a week can bring; null when there is nothing of that kind.</summary>
    private string? Pursued()
    {
        // The order is the priority here too. A demand that can't be met this week mostly falls
        // through to the next, and null hands the choice back to Wanted.
        if (Asks("Practice 10") && GameManager.weekTotal % 3 == 0)
            return "practise";
        if (Asks("2 week Bars"))
            return "clubs";
        // Eight weeks on the road need health and happiness above 65. Below that the answer is
        // "relax" rather than null, so that no other wish takes the week needed to recover.
        if (Asks("8-week Bars") && Attributes.money > 6000)
            return Attributes.health > 65 && Attributes.happiness > 65 ? "long clubs" : "relax";
        if (Asks("music video") && Attributes.money > 3500 && VideoShoot.SingleToFilm() is not null)
            return "film";
        // Unrecorded songs count as well, so writing stops once ten are under way, and odd weeks
        // stay free for recording them.
        if (Asks("copies of an album") && GameManager.weekTotal % 2 == 0 && Count(Hopeful + " AND COALESCE(Album, 0) = 0") < SongsOfAnAlbum)
            return Attributes.creativity > 30 ? "write" : "relax";
        if (Asks("album tracks") && Attributes.creativity > 25)
            return "write";
        if (Asks("Shirts") && GameManager.weekTotal % 13 == 0)
            return "tour";  // sold at every gig
        if (Asks("Remix a song") && Count("Recorded = 1") > 0)
            return "remix";
        if (WantsLabel && GameManager.weekTotal >= nextDemo && Count(FitForDemo) > 0 && Attributes.money > 10_000)
        {
            // Set before the demo is made, so the next attempt waits eight weeks whatever comes of
            // this one.
            nextDemo = GameManager.weekTotal + 8;
            return "demo";
        }
        return null;
    }

    /// <summary>Written, and neither on a record nor on an earlier demo.</summary>
    private const string FitForDemo = "COALESCE(Recorded, 0) + COALESCE(isRecordedDemo, 0) + COALESCE(Single, 0) + COALESCE(EP, 0) + COALESCE(Album, 0) = 0";

    /// <summary>Who is known gets better terms, and records into shops everywhere.</summary>
    private bool WantsLabel =>
        Attributes.recordLabel == "" && (Asks("Sign to a record label") || plan.FoundsLabelIn == 0 && LevelsManager.ReturnPopularity() >= 50);

    /// <summary>
    /// The condition goes into the SQL as it stands, behind an AND. Pass fragments written in code,
    /// and put brackets around an OR, as Hopeful does.
    /// </summary>
    private static int Count(string condition) => Db.ExecuteScalar<int>($"SELECT COUNT(*) FROM Songs WHERE Band = ? AND {condition}", GameManager.bandName);

    private void Release()
    {
        // Asked here to see whether the wizard is worth opening, and again by Fill once it is
        // open. Nothing in between may change the songs, or the two answers could differ.
        var format = Format();
        if (format == "")
            return;
        var albums = Albums;
        XamlManager.ShowReleaseWizardPopup();
        // Six answers at most, so a dialog that stays open can't hold up the run; GoHome then
        // leaves whatever is left.
        for (var answer = 0; answer < 6 && XamlManager.MainViewModel!.IsDialogVisible; answer++)
            robot.Answer();
        robot.GoHome();
        // The count of albums shows whether one really came out. Begun in week 30, the next is due
        // in week 75 after a success and in week 55 otherwise; Format may allow it 20 weeks
        // sooner.
        if (format == "Album")
            nextAlbum = GameManager.weekTotal + (Albums > albums ? 45 : 25);
    }

    /// <summary>What the songs are enough for: an EP while one is asked for, an album a year, singles between.</summary>
    private string Format()
    {
        var deal = ContractManager.playerContract;
        var isSigned = Attributes.recordLabel != "" && !PlayerLabelManager.Instance.IsPlayerBandSelfSigned();
        // Songs already on an EP or album don't count. A plan that doesn't climb takes an EP
        // whenever four are ready; others need a demand, or a contract that has EPs left but no
        // albums.
        if (Count(Fit + " AND COALESCE(EP, 0) = 0 AND COALESCE(Album, 0) = 0") >= SongsOfAnEP && (!plan.IsClimbing || Asks("EP") || isSigned && deal.EPsLeft > 0 && deal.AlbumsLeft < 1))
            return "EP";
        if (plan.IsClimbing && Asks("Deluxe") && Count(Fit + " AND COALESCE(Album, 0) = 0") >= SongsOfADeluxe - SongsOfAnAlbum && ReleasesAlbum("Released = 1"))
            return "Deluxe";
        if (plan.IsClimbing && !ContractManager.isReleaseBlocked("Album") && GameManager.weekTotal >= nextAlbum - (isSigned && deal.AlbumsLeft > 0 || Asks("copies of an album") ? 20 : 0) && Count(Fit + " AND COALESCE(Album, 0) = 0") >= SongsOfAnAlbum)
            return "Album";
        return Count(Fit + " AND COALESCE(Single, 0) = 0 AND COALESCE(Released, 0) = 0") > 0 ? "Single" : "";
    }

    /// <summary>What can come out: a label sends back what is below its standard, and a former one keeps what it paid for.</summary>
    private static string Fit => "Recorded = 1 AND " + Hopeful;

    /// <summary>The same, with what is still to be recorded.</summary>
    private static string Hopeful =>
        $"{Songs.AreFree} AND (COALESCE(Recorded, 0) = 0 OR RecordedQuality >= {LabelRows.InCatalogue(Attributes.recordLabel)?.MinQuality ?? 0})";

    /// <summary>
    /// Counts deluxe editions and unreleased discs too, as nothing here filters them out, unlike
    /// ReleasesAlbum.
    /// </summary>
    private static int Albums => Db.ExecuteScalar<int>("SELECT COUNT(*) FROM Discs WHERE Artist = ? AND DiscFormat = 'Album'", GameManager.bandName);

    private static bool ReleasesAlbum(string condition) => Db.ExecuteScalar<int>(
        $"SELECT COUNT(*) FROM Discs WHERE Artist = ? AND DiscFormat = 'Album' AND COALESCE(isDeluxe, 0) = 0 AND {condition}", GameManager.bandName) > 0;

    private void Prepare(object screen)
    {
        // The patterns also test the page: later pages of the songwriting popup and later steps of
        // the release wizard go to errands by the default case.
        switch (screen)
        {
            case SongwritingPopupViewModel { IsPage1Visible: true } song:
                // Must come before Suit, which picks the song's length by the selected genre.
                if (plan.IsClimbing && Asks("New Genre"))
                    song.SelectedGenre = song.Genres.FirstOrDefault(genre => genre != Attributes.genre) ?? song.SelectedGenre;
                if (plan.IsClever)
                    Suit(song);
                break;
            case RecordingMixerViewModel mixer:
                // Moves a fader no further than the edge of what the plan tolerates. With a
                // desired 50, a tolerance of 4 and Mix 1.5 the band is 44 to 56: 70 becomes 56,
                // and 52 stays.
                foreach (var fader in mixer.Board.Tracks)
                    fader.MixLevel = Math.Clamp(fader.MixLevel, fader.DesiredValue - plan.Mix * fader.Tolerance, fader.DesiredValue + plan.Mix * fader.Tolerance);
                break;
            case RecordingPopupViewModel session:
                if (session.AvailableTracks.Any(track => !track.IsSelected))
                    session.SelectAllTracksCommand.Execute();
                // Needs the tracks selected first, because Book cuts costs by taking some out
                // again.
                Book(session);
                break;
            case ReleaseWizardPopupViewModel { CurrentStep: 1 } release:
                if (!plan.IsFollowing)
                    Fill(release);
                else if (release.IsDeluxeAlbum)
                    FillDeluxe(release);
                Finish(release);
                break;
            case EventCardDialogViewModel card:
                chronicle.MeetStory(card.EventTitle);
                Cards.Note(card);
                errands.Answer(card);
                break;
            default:
                errands.Answer(screen);
                break;
        }
    }

    /// <summary>The best studio that the plan pays for, then the best producer; fewer songs where even the cheapest is too dear.</summary>
    private void Book(RecordingPopupViewModel session)
    {
        var budget = Attributes.money * plan.Session;
        var studios = SessionChoice.LoadStudios();
        if (Told is SessionChoice told)
            (studios, budget) = ([told], Attributes.money / 4);
        // Studio before producer: both are held against the same budget, so the producer gets what
        // the studio leaves.
        Pick(studios);
        if (plan.IsClimbing)
            Pick(SessionChoice.LoadProducers());
        // The first song stays whatever it costs. The list is copied because toggling changes the
        // selection it is drawn from.
        foreach (var track in session.AvailableTracks.Where(track => track.IsSelected).Skip(1).ToList())
        {
            if (!session.Plan.IsAffordable)
                session.ToggleTrackCommand.Execute(track);
        }

        // Each choice is really picked, since the total can be read only afterwards. If none fits
        // the budget, the cheapest is taken all the same; the list must not be empty.
        void Pick(List<SessionChoice> choices)
        {
            foreach (var choice in choices.OrderByDescending(choice => choice.Quality).ThenBy(choice => choice.Cost))
            {
                session.Plan.PickCommand.Execute(choice);
                if (session.Plan.TotalCost <= budget)
                    return;
            }
            session.Plan.PickCommand.Execute(choices.MinBy(choice => choice.Cost)!);
        }
    }

    /// <summary>What the genre likes, about what the season is about.</summary>
    private static void Suit(SongwritingPopupViewModel song)
    {
        song.SelectedEnergyLevel = song.RecommendedEnergy;
        song.SelectedSongLength = Enum.GetValues<SongLengthOption>().MaxBy(length => PlayerActions.GetGenreLengthMultiplier(song.SelectedGenre, length));
        // Without a seasonal theme the song keeps the theme and topic it has.
        if (Db.ExecuteScalar<string>("SELECT Theme FROM ThemeTrends WHERE IsSeasonal = true ORDER BY RANDOM() LIMIT 1") is not { } season)
            return;
        song.SelectedTheme = season;
        song.SuggestTopic();
    }

    private void Fill(ReleaseWizardPopupViewModel release)
    {
        switch (Format())
        {
            case "EP":
                release.SelectedFormat = "EP";
                // Sorting reads all tracks before the first is selected, so the selection can't
                // disturb the choice of the best four.
                foreach (var track in release.AvailableTracks.Where(track => track.IsSelectable).OrderByDescending(track => track.Quality).Take(SongsOfAnEP))
                    track.IsSelected = true;
                release.GenerateRandomTitleCommand.Execute();
                break;
            case "Album":
                release.SelectedFormat = "Album";
                foreach (var track in release.AvailableTracks.Where(track => track.IsSelectable).OrderByDescending(track => track.Quality).Take(SongsOfAnAlbum))
                    track.IsSelected = true;
                release.GenerateRandomTitleCommand.Execute();
                break;
            case "Deluxe":
                (release.SelectedFormat, release.AlbumVariant) = ("Album", "Deluxe");
                FillDeluxe(release);
                break;
            default:
                // While a new genre is asked for, the extra 100 puts it ahead: a track of quality
                // 60 counts as 160 and beats a familiar one of 90. With nothing selectable,
                // nothing is toggled.
                if (release.AvailableTracks.Where(track => track.IsSelectable).MaxBy(track => track.Quality + (Asks("New Genre") && track.Genre != Attributes.genre ? 100 : 0)) is { } best)
                    release.ToggleTrackCommand.Execute(best);
                break;
        }
    }

    private static void FillDeluxe(ReleaseWizardPopupViewModel release)
    {
        release.SelectedBaseAlbum = release.AvailableBaseAlbums.FirstOrDefault();
        // The filter is applied as the loop reaches each track, so one that has been selected
        // meanwhile is passed over. Up to ten are added, though Format is content with four.
        foreach (var track in release.AvailableTracks.Where(track => track is { IsSelectable: true, IsSelected: false }).Take(SongsOfAnAlbum))
            track.IsSelected = true;
    }

    private void Finish(ReleaseWizardPopupViewModel release)
    {
        // Goes on to step 4 and stops early where the wizard won't go further; the counter ends
        // the loop even if the step doesn't change.
        for (var step = 0; release.CurrentStep < 4 && release.CanGoNext && step < 4; step++)
        {
            release.NextCommand.Execute();
            if (release.CurrentStep == 3)
                Advertise(release);
        }
        if (plan.IsClever && Attributes.recordLabel == "")
            release.ReleaseDate = GameCalendar.DateOf(GameManager.week, GameManager.year, 5).ToString("MMM. d, yyyy");
    }

    /// <summary>What the label pays, then a little everywhere before much anywhere.</summary>
    private void Advertise(ReleaseWizardPopupViewModel release)
    {
        // Who works for others doesn't live by their own records.
        var budget = plan.Career != CareerKind.Artist ? 0 : Attributes.money * (release.IsSingleFormat ? plan.Share : Math.Max(plan.Share, 0.3f));
        // A clever player starts where they are best known, others where advertising is cheapest.
        // The order matters once the budget runs short.
        var campaigns = release.MarketingCampaigns.OrderBy(campaign => plan.IsClever
            ? -Attributes.PopularityIn(campaign.Region.Code) : campaign.Region.Rate).ToList();
        for (var level = 1; level < MarketingCampaign.CampaignLevels.Length; level++)
        {
            // A campaign climbs only from the level just below, so one that was refused a level
            // gets no higher one.
            foreach (var campaign in campaigns.Where(campaign => campaign.CampaignLevelIndex == level - 1))
            {
                release.IncreaseCampaignCommand.Execute(campaign);
                // The cost is known only after the increase, which is therefore tried and taken
                // back. With a budget of 1000 and four regions at 300, three stay and the fourth,
                // at 1200, is undone. What costs the player nothing stays at any level.
                if (campaign.PlayerCost > 0 && (level > plan.Marketing || campaigns.Sum(entry => entry.PlayerCost) > budget))
                    release.DecreaseCampaignCommand.Execute(campaign);
            }
        }
    }

    /// <summary>Only there are records sold.</summary>
    private void JoinStore()
    {
        Show.ShowVorirOvavo();
        // Lets the page come up first, because its instance is used on the next line without a
        // check for null.
        Loop.Tick(0.05);
        VorirOvavoUI.instance!.OnJoinNow();
        robot.GoHome();
    }
}
