using System.Globalization;

namespace KEL;

/// <summary>The activity itself: how it begins, what its days bring, and its result.</summary>
public partial class Item
{
    private const string LongestHoliday = "9 Weeks";

    private void StartActivity()
    {
        switch (ItemTag)
        {
            case "Launch Tour": LaunchTour(); break;
            case "Continue Tour": ContinueTour(); break;
            case "Prepare Tour": PrepareTour(); break;
            default: QueueEvent(ItemTag, first: true); break;
        }
    }

    /// <summary>A holiday says how long it lasts; elsewhere the activity's first line stays.</summary>
    internal void BeginDay()
    {
        if (UIMaster.ChartAlertsSetting == "") UIMaster.ChartAlertsSetting = "Latest Album/Single";
        if (ItemTag != "Holiday" || GameManager.tourActive) return;
        var weeks = (GameManager.finalEventDay - LoopCount) / 7;
        UIMaster.SetStatus($"{RandomMessage()} {weeks switch { > 1 => $"{weeks} weeks left", 1 => "1 more week left", _ => "last week" }}");
        if (Running.CheckedLongHoliday) return;

        Running.CheckedLongHoliday = true;
        var stats = AchievementManager.playerStats;
        stats.FirstVacation = true;
        if (GameManager.preMenuVariable1 == "East Asia" && ItemDescription == LongestHoliday) stats.NineWeekLongVacationInEastAsia = true;
        AchievementManager.CheckAchievements("Holiday");
    }

    /// <summary>A song idea asks for its song as soon as it is ripe.</summary>
    internal void WritingDay()
    {
        if (ItemTag != "Writing") return;
        GameManager.writingTrigger += Rand.Real(0, 60);
        if (GameManager.writingTrigger < 100) return;
        GameManager.writingTrigger = 0;
        GameManager.hasRequestedInput = true;
        QueueEvent(ItemTag, final: true);
    }

    internal void HolidayEffect()
    {
        if (GameManager.day != 7 || ItemTag != "Holiday") return;
        var place = Catalogue.QueryFirstRecord<menulevels>("SELECT * FROM menulevels WHERE Desc = ?", GameManager.preMenuVariable1);
        if (place is null) return;
        Attributes.AddToHealth(place.Health);
        Attributes.AddToCreativity(place.Creativity);
        Attributes.AddToHappiness(place.Happiness);
        if (place.Money != 0) Attributes.AddToMoney(place.Money);
    }

    internal void ResultDay()
    {
        if (GameManager.finalEventDay != LoopCount) return;
        switch (ItemTag)
        {
            case "Band Retreat":
                TellOfRetreat("bandRetreatEnded");
                foreach (var member in Db.Query<BandMembers>("SELECT * FROM bandmembers"))
                    Attributes.AddToChemistry((int)Rand.Real(0, tVar), member);
                break;
            case "Holiday":
                var holiday = new PlaceholderContext();
                TellOfHoliday(holiday);
                GameEventsManager.TempEventCheck("vacationEnded", holiday);
                break;
            case "Music Video":
                if (PlayerActions.AddMusicVideo() is not { Length: > 0 } single) break;
                var video = new PlaceholderContext();
                video.SetValue("Single", $"\"{single}\"");
                GameEventsManager.TempEventCheck("newVideo", video);
                break;
            case "Recording": RecordingResult(); break;
            case "Demo": TurnNews.Tell("New Demo"); break;
            case "Practice": PracticeResult(); break;
            default:
                GameManager.hasRequestedInput = false;
                QueueEvent(ItemTag, final: true);
                break;
        }
    }

    private void TellOfRetreat(string flag)
    {
        var context = new PlaceholderContext();
        context.SetValue("activity", ItemDescription);
        GameEventsManager.TempEventCheck(flag, context);
    }

    private void TellOfHoliday(PlaceholderContext context)
    {
        context.SetValue("length", tVar.ToString(CultureInfo.InvariantCulture));
        context.SetValue("HolidayLocation", GameManager.preMenuVariable1);
    }

    private void RecordingResult()
    {
        if (Session?.Kind is "Album" or "EP") GameEventsManager.TempEventCheck("newRelease", new PlaceholderContext());
        switch (Session?.Kind)
        {
            case "Single" or "General Recording": TurnNews.Tell("New Record"); break;
            case "Remix": TurnNews.Tell("New Remix"); break;
            case "Remaster": TurnNews.Tell("New Remaster"); break;
            case PlayerActions.CollaborateOnWrittenSongs:
                PlayerActions.AddSong();
                TurnNews.Tell("New Collaboration");
                break;
            case "Demo": TurnNews.Tell("New Demo"); break;
            default:
                GameManager.hasRequestedInput = true;
                QueueEvent(ItemTag, final: true);
                break;
        }
    }

    private void PracticeResult()
    {
        var points = Rand.Int(1, 6);
        PointsPanel.pointsLeft += points;
        TurnNews.TellMessage("Practice", points == 1
            ? "You earned<color=#F5BA00> 1 XP</color> from this practice session."
            : $"You earned <color=#F5BA00>{points} XP</color> from this practice session.");
        AchievementManager.playerStats.PracticedForFirstTime = true;
        AchievementManager.playerStats.TimesPracticed++;
        AchievementManager.CheckAchievements("Practice");
    }
}
