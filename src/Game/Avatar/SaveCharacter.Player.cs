namespace KEL;

/// <summary>What the rest of the game asks of the player's own figure.</summary>
public sealed partial class SaveCharacter
{
    /// <summary>None while no figure of the player's stands in the scene.</summary>
    [Later] public static SaveCharacter? OfPlayer => null;

    /// <summary>What it is seen with: "mic", "headset", "guitar" or nothing.</summary>
    [Later] public string StageGear => "";

    /// <summary>Puts a garment on.</summary>
    /// <returns>Whether the wardrobe has it.</returns>
    [Later] public bool EquipClothing(string clothItemName, string clothType, bool calledFromShop, bool isReset) => false;
}
