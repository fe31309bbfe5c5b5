using System.Collections;
using SQLitePCL;

namespace KEL;

/// <summary>Careers that can't be opened: the player is told why, and offered the copy of the last time it could be.</summary>
public partial class GameManager
{
    private const string LoadError = "There was an error loading the game. Please contact the developer";

    /// <summary>
    /// A page that can't be read would stop a turn some weeks later, when half of it stands. Another thread reads the whole file;
    /// each frame spares it a moment, so that the loading screen moves on.
    /// </summary>
    internal static IEnumerator RequireWholeDatabase()
    {
        var slot = new SaveSlot(savefileNum);
        var check = Task.Run(() =>
        {
            if (!Db.IsWhole())
                throw Damaged();
            slot.Copy();
        });
        while (Task.WaitAny([check], millisecondsTimeout: 5) < 0)
            yield return null;
        check.GetAwaiter().GetResult();
        // On some systems a copied file is no longer locked for those who have it open.
        Reload();
    }

    internal static void GiveUpLoading(Exception failure)
    {
        var message = !DataFolder.IsWritable ? DataFolder.UnwritableMessage
            : failure is InvalidDataException or NotSupportedException or IOException or DatabaseException { Code: raw.SQLITE_READONLY or raw.SQLITE_BUSY } ? failure.Message
            : $"{LoadError}.\n{failure.Message}";
        Log.Error("[GameManager] " + message);
        var number = savefileNum;
        // Nothing of a career that can't be opened is saved.
        isGameActive = false;
        ReturnToMainMenu();
        var isDamaged = failure is InvalidDataException or DatabaseException { IsDamage: true };
        if (isDamaged && new SaveSlot(number).GoodCopy is { } copy)
            OfferCopy(number, copy.File, SaveSlot.DateOf(copy.State));
        else
            UIMaster.ShowPopup("Error", message);
    }

    private static void OfferCopy(int number, string copy, string date) => Shell.Question(
        "Damaged Save", $"The saved game in slot {number} is damaged. There is a copy that ends on {date}. Do you want to play on from there?",
        "Play On", "Not Now", () => PlayOnFrom(number, copy));

    /// <summary>Whoever wants the older days has them; the later ones are kept aside, where no newer copy takes their place.</summary>
    private static void OfferLaterCopy(int number, string copy, string laterDate, string date) => Shell.Question(
        "Older Save",
        $"An older file has taken the place of the saved game in slot {number}: it ends on {date}. There is a copy that ends on {laterDate}. Which one do you want to play?",
        laterDate, date, () => PlayOnFrom(number, copy), () =>
        {
            if (IsDone(new SaveSlot(number).ChooseOlder))
                startGame(number);
        });

    private static void PlayOnFrom(int number, string copy)
    {
        if (IsDone(() => new SaveSlot(number).RestoreCopy(copy)))
            startGame(number);
    }

    private static bool IsDone(Action move)
    {
        try
        {
            move();
            return true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error("[GameManager] The copy could not be moved: " + failure.Message);
            UIMaster.ShowPopup("Error", "The copy could not be put back.\n" + failure.Message);
            return false;
        }
    }

    private static InvalidDataException Damaged() => new($"The saved game in slot {savefileNum} is damaged. Its files have been kept unchanged.");

    private static partial void ReloadLastSave()
    {
        if (savefileNum == 0)
            return;
        _Item?.StopAll();
        OpenTemplate();
        if (!new SaveSlot(savefileNum).IsUsed)
        {
            GiveUpCreating(new IOException("Nothing of it could be saved."));
            return;
        }
        UIMaster.ShowPopupNoPause("Not Saved", "There is no free space left on your device. Your career goes on from its last save.");
        startGame(savefileNum);
    }
}
