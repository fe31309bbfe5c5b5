namespace KEL;

/// <summary>The player's figure, and its look in the career's own file. A look that couldn't be read is never overwritten.</summary>
public partial class GameManager
{
    /// <summary>The player's figure. None where the program came without its figures.</summary>
    public static Node? ActiveChar { get => field.OrNone(); set; }

    public static bool LastAppearanceLoadSucceeded { get; private set; }
    public static string? LastAppearanceLoadError { get; private set; }
    public static bool IsLoadingCharacterAppearance { get; private set; }

    private static string LookFile => new SaveSlot(savefileNum).LookFile;

    public static SaveObjects CreateSaveGameObject(string charRef, SceneObject saveChar, int memberNo) =>
        saveChar.Get<SaveCharacter>()!.Capture(charRef, memberNo);

    public static void SaveGameObjects() => TrySaveGameObjects();

    /// <returns>Whether the look is in its file.</returns>
    public static bool TrySaveGameObjects()
    {
        if (ActiveChar is not { } player || savefileNum < 1)
            return false;
        if (IsLoadingCharacterAppearance || failedAppearanceSlots.Contains(savefileNum))
        {
            Log.Warn("Appearance save skipped: this slot has not finished loading successfully.");
            return false;
        }
        try
        {
            AppearanceSaveStore.WritePlayer(LookFile, CreateSaveGameObject(AppearanceSaveStore.Player, player, 1));
        }
        catch (Exception failure) when (IsOfFile(failure))
        {
            TellOfLook("Appearance save failed; existing file retained", failure);
            return false;
        }
        AppearanceVersion++;
        PlayerCharacterPortraitCache.MarkPortraitDirty("character appearance saved");
        snapper.RenewFace();
        return true;
    }

    /// <summary>Another number for another look of the player's.</summary>
    public static int AppearanceVersion { get; private set; } = 1;

    public static void LoadGameObjects()
    {
        if (IsLoadingCharacterAppearance || ActiveChar?.Get<SaveCharacter>() is not { } rig)
            return;
        (LastAppearanceLoadSucceeded, LastAppearanceLoadError) = (false, null);
        if (skipPlayerOnLoad && failedAppearanceSlots.Contains(savefileNum))
        {
            LastAppearanceLoadError = "The player appearance must be successfully reloaded before saving.";
            return;
        }
        failedAppearanceSlots.Add(savefileNum);
        var states = (currentState, previousState);
        IsLoadingCharacterAppearance = true;
        try
        {
            var looks = AppearanceSaveStore.Read(LookFile);
            AppearanceSaveStore.ValidatePlayer(looks, rig);
            LoadGameObjectsCore(looks);
            failedAppearanceSlots.Remove(savefileNum);
            LastAppearanceLoadSucceeded = true;
        }
        catch (Exception failure) when (IsOfFile(failure))
        {
            (currentState, previousState) = states;
            LastAppearanceLoadError = failure.Message;
            TellOfLook("Character appearance could not be loaded. Saved file retained", failure);
        }
        finally
        {
            IsLoadingCharacterAppearance = false;
        }
    }

    /// <summary>Gives the player of a loaded career their look. A damaged file is put aside, and the career goes on as if it were missing.</summary>
    /// <returns>False when that can't be done either: then the career stays closed and its file as it is.</returns>
    internal static bool OpenAppearance()
    {
        if (SaveCharacter.OfPlayer is not { } rig)
        {
            failedAppearanceSlots.Remove(savefileNum);
            return true;
        }
        if (!File.Exists(LookFile))
            ReplaceMissingLook(rig);
        rig.load();
        for (var others = 2; !LastAppearanceLoadSucceeded && others > 0 && PutLookAside(); others--)
        {
            ReplaceMissingLook(rig);
            rig.load();
        }
        if (!LastAppearanceLoadSucceeded)
        {
            ReturnToMainMenu();
            UIMaster.ShowPopupNoPause("Character could not be loaded",
                "Your saved appearance has been kept unchanged. Please restore a backup or contact support.");
            return false;
        }
        KELStageLookPromotion.GrantToCurrentCareer(preserveEquipped: true);
        rig.CheckForMissingClothingOnLoad();
        rig.NakedCheck();
        rig.save();
        UIMaster.ApplyLoadedCharacterDisplayMode("save character data applied");
        return true;
    }

    private static bool PutLookAside()
    {
        try
        {
            Folders.PutAside(LookFile);
            return true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warn("The damaged appearance can't be put aside: " + failure.Message);
            return false;
        }
    }

    /// <summary>Careers that are older than the file, or lost it, get the last one or begin with their artist's known face.</summary>
    private static void ReplaceMissingLook(SaveCharacter rig)
    {
        if (File.Exists(LookFile + ".bak"))
        {
            File.Move(LookFile + ".bak", LookFile);
            return;
        }
        failedAppearanceSlots.Remove(savefileNum);
        rig.resetCharacter(isStartingNewGame: true);
        if (Likeness.Of?.Invoke(playerName, Attributes.gender) is not { } likeness)
            return;
        rig.Resemble(likeness);
        rig.save();
    }

    /// <summary>Puts the player's look of the file on their figure.</summary>
    public static void LoadGameObjectsCore(List<SaveObjects> looks)
    {
        var rig = ActiveChar!.Get<SaveCharacter>()!;
        rig.GrantPack("ClothingBundle");
        (previousState, currentState) = (currentState, State.LoadingSave);
        if (!skipPlayerOnLoad)
            rig.Apply(looks.Single(look => look.charReference == AppearanceSaveStore.Player));
        currentState = previousState;
    }

    internal static bool IsOfFile(Exception failure) =>
        failure is IOException or UnauthorizedAccessException or InvalidDataException or InvalidOperationException
            or System.Runtime.Serialization.SerializationException or DatabaseException or NotSupportedException or ArgumentException;

    /// <summary>Three of them a damaged file brings as well as a fault of the game: they are told as one.</summary>
    private static void TellOfLook(string what, Exception failure)
    {
        if (failure is InvalidOperationException or ArgumentException or NotSupportedException)
            Log.Fault(what, failure);
        else
            Log.Error(what + ": " + failure.Message);
    }
}
