namespace KEL;

/// <summary>Characters made by the legacy screens.</summary>
public partial class UIMaster
{
    /// <summary>Clothes are tried on: nothing of it is kept.</summary>
    public static bool previewMode { get; set; }

    /// <summary>Makes up a look for a person whom the player meets. Answers with its id.</summary>
    [Later] public static int newModel(string CharName, string gender, string modelType) => 0;

    /// <summary>Makes up a look and stores it in the save.</summary>
    [Later] public static void newModelDefaultPlayerData(string CharName, string gender, string modelType, string genre) { }

    /// <summary>Makes up a look and stores it in the catalogue.</summary>
    [Later] public static void newModelDefault(string CharName, string gender, string modelType, string genre) { }
}
