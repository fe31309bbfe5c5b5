namespace KEL;

/// <summary>Nothing of a career outlives it: leaving for the main menu, and what each static manager forgets.</summary>
public partial class GameManager
{
    static GameManager() => Loop.OnReset(() =>
    {
        LeaveCareer();
        foreach (var database in (DataService?[])[GameDataService, PlayerDataService, AchievementDataService]) database?.Dispose();
        failedAppearanceSlots.Clear();
        ApplySettings(new GlobalSettings());
        savefileNum = GameSessions = 0;
        currentState = previousState = State.Loading;
        settingsFileUnreadable = false;
        ApplySettings(new GlobalSettings());
    });

    /// <summary>Saves the running career and goes back to the slots. A career that can't be saved stays open.</summary>
    public static void ReturnToMainMenu()
    {
        if (isGameActive && !TrySave()) return;
        try
        {
            savefileNum = 0;
            isGameActive = false;
            Attributes.resetGame();
            LeaveCareer();
            OpenTemplate();
            Views.Hide("Main", "Points");
            new ScreenTransition("Home", "MainMenu").TransitionScreens();
            UIMaster.showGameViewActive();
            CheckSavedGames();
        }
        finally
        {
            currentState = State.Running;
        }
    }

    /// <summary>Every manager that keeps something of a career has its line here. Settings and earned platforms stay.</summary>
    public static void LeaveCareer()
    {
        isGameActive = isGameLoading = wantsSave = false;
        HoldSaves = false;
        FrameClock.Scale = 1;
        XamlManager.MainViewModel?.LeaveCareer();
        XamlManager.SwitchToUGUI(skipAnimations: true);
        ActivitiesViewModel.ConsumePendingReturnState();
        UIMaster.ForgetDeferredRefreshes();
        Releases.ForgetRivalArtists();
        ResourceImageConverter.ForgetFiles();

        TurnNews.LeaveCareer();
        _Item = null;
        tempBooking = null;
        releaseTempData = null;
        pendingRemixData = null;
        pendingRemasterData = null;
        recentTags.Clear();
        loopCount = daysToIncrease = finalEventDay = tourLoss = adRewardReset = 0;
        oData = 0;
        writingTrigger = 0;
        isStreaming = tourActive = promoActive = genreLearnedThisWeek = subeventCheck = hasDay = hasRequestedInput = newGameStarted = false;
        bandName = playerName = firstName = lastName = promoid = finalEventTag = tempRecordLabel = lastKnownUserSave = headerImageSpotify = aboutImageSpotify = "";
        preMenuVariable1 = preMenuVariable2 = preMenuVariable3 = UIMaster.menuLink = "";
        UIMaster.currentMenuLevel = 1;
        subid = parentTag = parentId = "";
        UIMaster.subEventDetails = null;
        GameEventsManager.LeaveCareer();
        OutcomesManager.LeaveCareer();
        WorkRequestManager.currentRequest = null;
        ResetBreal();

        Attributes.royalties = Attributes.advance = Attributes.albumsLeft = Attributes.labelReputation = 0;
        Attributes.kType = Attributes.vedizaLocation = Attributes.vedizaWebsite = "";
        Attributes.money = 0;
        Attributes.pFlagCount = 0;
        Attributes.ageism = 0;
        PointsPanel.pointsLeft = 0;
        PlayerActions.usedGenres = [];
        UIMaster.SelectedRecord = "";
        UIMaster.songsOnDeluxe = 0;
        UIMaster.songsRecordedAlready = false;
        UIMaster.FeatureSongSelected = 0;
        UIMaster.currentAI = "";
        PublicOpinionsManager.opinionData = new OpinionData();
        PublicOpinionsManager.opinions = [];
        UIMaster.webColor = new Rgba(1, 1, 1);
        UIMaster.webHasColor = UIMaster.VedizaVerified = false;
        GameManagerAdvancedSettings.SongTraitsChangedWeek = 0;
    }

    /// <summary>Puts a fresh handle on a fresh template: others notice by the new object that the career is another.</summary>
    private static void OpenTemplate()
    {
        Db.Dispose();
        PlayerDataService = NewCareerHandle();
        Db.Initialize(TemplateName).GetAwaiter().GetResult();
    }
}
