namespace KEL;

/// <summary>A used save slot as the main menu shows it.</summary>
/// <param name="Face">The file of its artist's face, whether it is there or not.</param>
/// <param name="Stage">How far the career has come: "Rising Star". Level counts an artist's, from 1 to 10.</param>
public sealed record SlotSummary(string Title, string Genre = "", string Date = "",
    string? Face = null, string Stage = "", int Level = 0, Appearance? Artist = null);

internal sealed partial class SaveSlot
{
    /// <summary>What the main menu tells of the career.</summary>
    public SlotSummary Summary
    {
        get
        {
            if (LastState is not { BandName.Length: > 0 } state)
                return new(Name);
            return new(state.BandName, state.genre, DateOf(state), Folder + "/Default/profile.png",
                StageOf(state), state.playerStats.LevelsManagerData.levelValue,
                new SavedAppearance(state.gender, LookFile, File.GetLastWriteTimeUtc(LookFile).Ticks));
        }
    }

    /// <summary>The ladders of those behind the songs stand in the career's database, which stays closed.</summary>
    private static string StageOf(Save state) => state.playerStats.IsOnStage
        ? LevelsManager.NameOf(state.playerStats.LevelsManagerData.currentLevel, state.genre) : state.playerStats.CareerType;
}
