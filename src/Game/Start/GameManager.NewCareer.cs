using System.Collections;

namespace KEL;

/// <summary>
/// A new career: the form's choices, a database from the template, then the band and its world. Nothing of it is saved
/// before all of it stands, so a creation that ends half-way leaves the slot empty.
/// </summary>
public partial class GameManager
{
    /// <summary>The first half, when the skill points are spent.</summary>
    public static void startNewGame()
    {
        if (NewGameScreen.instance is not { } form || Stories.instance is not { } stories)
            return;
        Attributes.resetGame();
        ResetBreal();
        stories.resetGame();
        Attributes.gender = form.Male.IsOn ? "Male" : form.Female.IsOn ? "Female" : Attributes.gender;
        Attributes.genre = form.GenreDropdown.Caption;
        Attributes.backstory = stories.StoriesDropdown.Caption;
        Attributes.job = form.Job.Caption;
        Attributes.age = int.TryParse(form.Age.Caption, out var age) ? age : 0;
        try
        {
            copyGameFiles();
        }
        catch (Exception failure) when (failure is DatabaseException or IOException or UnauthorizedAccessException)
        {
            GiveUpCreating(failure);
            return;
        }
        KELStageLookPromotion.GrantToCurrentCareer(preserveEquipped: false);
        if (SaveCharacter.OfPlayer is not { } artist)
        {
            startGame();
            return;
        }
        artist.resetCharacter(isStartingNewGame: true);
        artist.BeginIn(stories.FirstScene.Artist.Clothes);
        new ScreenTransition("Points", "CharacterCreation").TransitionScreens();
        UIMaster.OnShowCharacterScreen();
    }

    /// <summary>Lets go of a career that hasn't begun: its slot is still empty.</summary>
    internal static void LeaveNewGame() => OpenTemplate();

    /// <summary>Creates the slot's database from the template.</summary>
    public static void copyGameFiles()
    {
        var slot = new SaveSlot(savefileNum);
        slot.CreateDatabase($"{Folders.Data}/{TemplateName}");
        failedAppearanceSlots.Remove(savefileNum);
        slot.Open();
        StoreGameId();
    }

    /// <summary>The second half, when the character is confirmed: builds the band and its world, then opens home.</summary>
    public static void startGame() => instance!.Run(StartCareer());

    public static void ResetBreal() => bReal1 = false;

    private static IEnumerator StartCareer()
    {
        XamlManager.ShowGameTransitionOverlay();
        Exception? failure = null;
        yield return Wait.Try(BuildWorld(), e => failure = e);
        if (failure is not null)
            GiveUpCreating(failure);
        XamlManager.HideGameTransitionOverlay();
        // Whoever came to produce may want to live from it.
        if (failure is null && Attributes.job == "Producer")
            UIMaster.TriggerCareerDecisionEvent();
    }

    private static IEnumerator BuildWorld()
    {
        Stories.instance!.setupBand();
        var seeding = NewGameSetup.SetupGame();
        yield return seeding;
        if (seeding.Error is not null)
            throw seeding.Error;
        ContractManager.BeginRelationship(Attributes.recordLabelID, ContractManager.GoodStart);
        Attributes.getAbility();
        EnsureSaveSlotDirectoryExists(savefileNum);
        OpenNewCareer();
    }

    private static void OpenNewCareer()
    {
        isGameActive = newGameStarted = true;
        loopCount = daysToIncrease = 0;
        Career.version = UpgradeDatabase.CurrentVersion;
        CheckPlatformLocks();
        Feature.OpenCareer(isNew: true);
        NoteAsLast();
        SaveGameObjects();
        ImageController.takeProfilePicture();
        WorldStateSaver.SaveCurrentWorldState(false, false);
        SaveGame();
        ShowHome(ActiveChar is null ? "Points" : "CharacterCreation");
        SyncBandWithBackend();
    }

    private static void GiveUpCreating(Exception failure)
    {
        isGameActive = false;
        Log.Error("[GameManager] The career could not be created: " + failure);
        UIMaster.ShowPopup("Error", "The new career could not be created. Please check that there is free space on your device.\n" + failure.Message);
        ReturnToMainMenu();
    }

    private static void ShowHome(string from)
    {
        isGameLoading = false;
        currentState = State.Running;
        Loop.Call(UIMaster.HomeUI);
        UIMaster.showGameViewActive();
        new ScreenTransition(from, "Home").TransitionScreens();
    }
}
