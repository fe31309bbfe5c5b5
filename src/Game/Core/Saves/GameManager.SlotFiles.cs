namespace KEL;

/// <summary>The six save slots.</summary>
public partial class GameManager
{
    public const int SlotCount = 6;

    internal const string TemplateName = "PlayerData.db";

    /// <summary>Slots whose saved look hasn't been loaded yet, and must not be overwritten.</summary>
    public static HashSet<int> failedAppearanceSlots { get; } = [];

    public static string GetSaveSlotDirectoryPath(int saveNum) => new SaveSlot(saveNum < 1 ? savefileNum : saveNum).Folder;
    public static void EnsureSaveSlotDirectoryExists(int saveNum) => new SaveSlot(saveNum).CreateFolder();

    /// <summary>Labels the slots of the main menu.</summary>
    public static partial void CheckSavedGames();

    /// <summary>The disk was full in the middle of a change: what is in memory no longer fits what is stored.</summary>
    private static partial void ReloadLastSave();
}
