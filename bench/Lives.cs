using System.Globalization;

namespace KEL.Bench;

/// <summary>Five kinds of player over two years: what the game gives to whom.</summary>
internal static class Lives
{
    /// <summary>How far off a fader may stay, in tolerances: until its light is yellow, or green.</summary>
    private const double Content = 1.5, Perfect = 1;

    private static DataService Save => Db;

    /// <param name="only">The careers to play, by name; all when empty.</param>
    public static void Simulate(int years, int seed, string[] only)
    {
        Console.WriteLine("career | quarter | cash | popularity (home, best) | weekly streams | singles out | best position (region) | stage");
        foreach (var (name, plan) in new (string, Plan)[]
        {
            ("idle", new Plan(SongsAYear: 0)),
            ("lazy", new Plan(SongsAYear: 2)),
            ("decent", new Plan(SongsAYear: 8, ToursAYear: 3, Practices: true, Marketing: 1, Session: 0.05f, Mix: Content)),
            ("clever", new Plan(SongsAYear: 12, ToursAYear: 6, Practices: true, Session: 0.1f, Mix: Perfect, IsClever: true)),
            ("spender", new Plan(SongsAYear: 6, ToursAYear: 1, Marketing: 5, Session: 0.9f, Mix: Content, Share: 0.8f))
        })
        {
            if (only.Length == 0 || only.Contains(name)) Live(name, plan, years, seed);
        }
    }

    private static void Live(string name, Plan plan, int years, int seed)
    {
        Loop.Reset();
        Folders.Data = Directory.CreateTempSubdirectory("backline-life").FullName;
        GameScene.Create();
        Loop.RunUntil(() => GameManager.IsReady);
        Careers.Create(seed);
        var life = new Life(plan, seed);
        var hasCharted = false;
        while (GameManager.year <= years)
        {
            var quarter = GameManager.week / 13;
            life.PlayWeek();
            if (GameManager.week / 13 != quarter) Console.WriteLine($"{name} | {Tell()}");
            if (hasCharted || BestPlace().Peak == 0) continue;
            hasCharted = true;
            Console.WriteLine($"{name} | first on a chart: week {GameManager.weekTotal - WeeksOnChart()}");
        }
        life.Cards.Tell(name);
        var folder = Folders.Data;
        Loop.Reset();
        Directory.Delete(folder, recursive: true);
    }

    private static (int Peak, string Region) BestPlace() => Regions.Codes.Select(code => (Peak: Save.ExecuteScalar<int>(
            $"SELECT MIN(NULLIF(p, 0)) FROM (SELECT ChartPeak{code} AS p FROM Discs WHERE Artist = ?1 AND Released = 1 UNION ALL SELECT ChartPeak{code} FROM Songs WHERE Band = ?1)", GameManager.bandName), code))
        .Where(place => place.Peak > 0).DefaultIfEmpty((0, "-")).Min();

    /// <summary>A tour may have gone on since the first of them.</summary>
    private static int WeeksOnChart() => Regions.Codes.Max(code => Save.ExecuteScalar<int>($"SELECT MAX(COALESCE(ChartWk{code}, 0)) FROM Discs WHERE Artist = ?", GameManager.bandName));

    private static string Tell()
    {
        var home = Regions.Code(Attributes.location) ?? "USA";
        var streams = Save.ExecuteScalar<long>($"SELECT SUM({string.Join(" + ", Regions.Codes.Select(code => $"COALESCE(StreamsLW{code}, 0)"))}) FROM Songs WHERE Band = ? AND Released = 1", GameManager.bandName);
        var singles = Save.ExecuteScalar<int>("SELECT COUNT(*) FROM Discs WHERE Artist = ? AND DiscFormat = 'Single' AND Released = 1", GameManager.bandName);
        var (peak, region) = BestPlace();
        return string.Create(CultureInfo.InvariantCulture,
            $"Y{GameManager.year} W{GameManager.week} | {Attributes.money:N0} | {Attributes.PopularityIn(home):0} {Regions.Codes.Max(Attributes.PopularityIn):0} | {streams:N0} | {singles} | {peak} ({region}) | {LevelsManager.GetLevelString()}");
    }
}

/// <param name="Marketing">The level up to which campaigns are paid.</param>
/// <param name="Session">How much of the cash goes into one recording at most.</param>
/// <param name="Share">How much of it goes into one release's marketing.</param>
/// <param name="Mix">How far off a fader may stay, in tolerances; the lazy leave the desk as it is.</param>
/// <param name="IsClever">Writes from the first week on, what suits genre and season, puts it out at once, and films every single.</param>
internal sealed record Plan(int SongsAYear, int ToursAYear = 0, bool Practices = false, int Marketing = 0, float Session = 0, float Share = 0.1f, double Mix = double.MaxValue, bool IsClever = false);

/// <summary>Follows a plan week by week.</summary>
internal sealed class Life
{
    private const int SongsOfAnEP = 4;

    /// <summary>With less than this nobody pays for a video.</summary>
    private const int DearFilm = 10_000;

    private readonly Plan plan;
    private readonly Robot robot;
    private int nextTour;
    private string[] way = [];

    public Life(Plan plan, int seed)
    {
        this.plan = plan;
        nextTour = plan.IsClever ? 7 : 3;
        robot = new Robot(seed) { Wish = Next, Choose = Prepare };
    }

    public CardLog Cards { get; } = new();

    private static DataService Save => Db;

    public void PlayWeek()
    {
        if (plan.Practices && !GameManager.hasVorirOvavo()) JoinStore();
        if (plan.Practices) SpendPoints();
        Release();
        robot.PlayWeek();
    }

    /// <summary>The next step on the week's way through the hub, which is chosen at its entrance.</summary>
    private ActivityItemViewModel? Next(List<ActivityItemViewModel> open)
    {
        var rest = open.Find(activity => activity.Title == "Relax for Awhile");
        if (rest is not null) way = WayTo(Wanted());
        return way.Select(title => open.Find(activity => activity.Title == title)).FirstOrDefault(activity => activity is not null) ?? rest;
    }

    private static string[] WayTo(string wish) => wish switch
    {
        "write" => ["Write Songs", "Write Songs (solo)", "1 Week"],
        "record" => ["Record & Release", "Record Songs"],
        "film" => ["Record & Release", "DIY Video Shoot"],
        "tour" => ["Go on Tour", "Play Small Venues", Attributes.location, "Medium Halls", "Bars & Clubs", "2 Weeks"],
        "practise" => ["Practice"],
        _ => ["Relax for Awhile"]
    };

    private string Wanted()
    {
        if (plan.SongsAYear == 0 || Attributes.health < 45 || Attributes.happiness < 40) return "relax";
        if (plan.ToursAYear > 0 && Attributes.money < 1000 && GameManager.weekTotal % 4 < 2) return "tour";
        if (plan.ToursAYear > 0 && GameManager.weekTotal >= nextTour)
        {
            nextTour = GameManager.weekTotal + 52 / plan.ToursAYear;
            return "tour";
        }
        if (Count("Recorded = 0") > 0 && SessionChoice.LoadStudios()[0].Cost <= Attributes.money) return "record";
        if (plan.IsClever && Attributes.money > DearFilm && PlayerActions.SingleToFilm() is not null) return "film";
        if (GameManager.weekTotal / (52 / plan.SongsAYear) + (plan.IsClever ? 1 : 0) > Count("1 = 1")) return "write";
        return plan.Practices && GameManager.weekTotal % 3 != 0 ? "practise" : "relax";
    }

    private static int Count(string condition) => Save.ExecuteScalar<int>($"SELECT COUNT(*) FROM Songs WHERE Band = ? AND {condition}", GameManager.bandName);

    private void Release()
    {
        if (Count("Recorded = 1 AND COALESCE(Single, 0) = 0") == 0 && Count("Recorded = 1 AND COALESCE(EP, 0) = 0 AND COALESCE(Album, 0) = 0") < SongsOfAnEP) return;
        XamlManager.ShowReleaseWizardPopup();
        for (var answer = 0; answer < 6 && XamlManager.MainViewModel!.IsDialogVisible; answer++) robot.Answer();
        robot.GoHome();
    }

    private void Prepare(ViewModelBase dialog)
    {
        Cards.Note(dialog);
        if (dialog is SongwritingPopupViewModel { IsPage1Visible: true } song && plan.IsClever) Suit(song);
        if (dialog is RecordingMixerViewModel mixer)
            foreach (var fader in mixer.Board.Tracks) fader.MixLevel = Math.Clamp(fader.MixLevel, fader.DesiredValue - plan.Mix * fader.Tolerance, fader.DesiredValue + plan.Mix * fader.Tolerance);
        if (dialog is RecordingPopupViewModel session)
        {
            var studios = SessionChoice.LoadStudios();
            session.Plan.PickCommand.Execute(studios.Where(studio => studio.Cost <= Attributes.money * plan.Session).DefaultIfEmpty(studios[0]).MaxBy(studio => studio.Quality)!);
        }
        if (dialog is ReleaseWizardPopupViewModel { CurrentStep: 1 } release) Plan(release);
    }

    /// <summary>What the genre likes, about what the season is about.</summary>
    private static void Suit(SongwritingPopupViewModel song)
    {
        song.SelectedEnergyLevel = song.RecommendedEnergy;
        song.SelectedSongLength = Enum.GetValues<SongLengthOption>().MaxBy(length => PlayerActions.GetGenreLengthMultiplier(song.SelectedGenre, length));
        if (Save.ExecuteScalar<string>("SELECT Theme FROM ThemeTrends WHERE IsSeasonal = true ORDER BY RANDOM() LIMIT 1") is not { } season) return;
        song.SelectedTheme = season;
        song.SuggestTopic();
    }

    /// <summary>The best song as a single; when all have been one, the last four as an EP.</summary>
    private void Plan(ReleaseWizardPopupViewModel release)
    {
        if (release.AvailableTracks.Count > 0) release.ToggleTrackCommand.Execute(release.AvailableTracks.MaxBy(track => track.Quality)!);
        else
        {
            release.SelectedFormat = "EP";
            foreach (var track in release.AvailableTracks.Take(SongsOfAnEP)) track.IsSelected = true;
            release.GenerateRandomTitleCommand.Execute();
        }
        while (release.CurrentStep < 4 && release.CanGoNext)
        {
            release.NextCommand.Execute();
            if (release.CurrentStep == 3) Advertise(release);
        }
        if (plan.IsClever) release.ReleaseDate = GameCalendar.DateOf(GameManager.week, GameManager.year, 5).ToString("MMM. d, yyyy", CultureInfo.InvariantCulture);
    }

    private void Advertise(ReleaseWizardPopupViewModel release)
    {
        foreach (var campaign in release.MarketingCampaigns.OrderBy(campaign => campaign.Region.Rate))
            for (var level = 1; level <= plan.Marketing; level++)
            {
                release.IncreaseCampaignCommand.Execute(campaign);
                if (release.MarketingCampaigns.Sum(entry => entry.PlayerCost) <= Attributes.money * plan.Share) continue;
                release.DecreaseCampaignCommand.Execute(campaign);
                break;
            }
    }

    /// <summary>Only there are records sold.</summary>
    private void JoinStore()
    {
        Show.ShowVorirOvavo();
        Loop.Tick(0.05);
        VorirOvavoUI.instance!.OnJoinNow();
        robot.GoHome();
    }

    /// <summary>Free points go where songs are made.</summary>
    private static void SpendPoints()
    {
        string[] skills = ["songwriting", "lyrics", "melody", "singing", "live"];
        for (var i = 0; PointsPanel.pointsLeft > 0; i++, PointsPanel.pointsLeft--)
            Save.Execute($"UPDATE bandmembers SET {skills[i % skills.Length]} = MIN({skills[i % skills.Length]} + 1, 100) WHERE player = true");
        Attributes.getAbility();
    }
}
