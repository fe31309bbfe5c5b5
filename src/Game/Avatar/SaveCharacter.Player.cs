namespace KEL;

/// <summary>What the rest of the game asks of the player's own figure.</summary>
public sealed partial class SaveCharacter
{
    private static readonly (string Item, string Gear)[] gear = [("Microphone", "mic"), ("Pop Headset", "headset"), ("Bass Guitar", "guitar")];

    /// <summary>None where the program came without its figures.</summary>
    public static SaveCharacter? OfPlayer => GameManager.ActiveChar?.Get<SaveCharacter>();

    /// <summary>What it is seen with: "mic", "headset", "guitar" or nothing.</summary>
    public string StageGear => gear.FirstOrDefault(known => AcccessoriesListgo.Contains(known.Item)).Gear ?? "";

    /// <summary>What drawn pictures can show of the look.</summary>
    public Likeness Likeness
    {
        get
        {
            var hair = Colour(HairListgo.Find(part => part.Active) ?? HairListgo[0]);
            return new(Gender, HexColor.Write(SkinColorSelect.GetSkinMaterialColor(currentSkin)), hair, hair,
                EyeListgo.Find(part => part.Active) is { } eyes ? HexColor.Write(SelectHairColor.GetHairMaterialColor(Iris(eyes))) : hair,
                Likeness.HaircutAt(HairListgo.FindIndex(part => part.Active)), Likeness.BeardAt(BeardListgo.FindIndex(part => part.Active)),
                AcccessoriesListgo.Exists(item => item.StartsWith("Glasses", StringComparison.Ordinal)) ? "shades" : null);

            static string Colour(SceneObject part) => HexColor.Write(SelectHairColor.GetHairMaterialColor(part.Get<SkinnedRenderer>()!.Shared[0]));
        }
    }

    /// <summary>Poses need free hands; whoever just stands there has what they wear.</summary>
    internal void TakeUpGear()
    {
        foreach (var (item, _) in gear)
        {
            if (AcccessoriesListgo.Contains(item) && clothingItems.TryGetValue(item, out var worn))
            {
                foreach (var part in worn.SceneObjects.Where(part => !part.Name.StartsWith(IsFemale ? 'm' : 'f')))
                    part.Active = true;
            }
        }
    }

    /// <summary>Somebody else than the player has a sex of their own.</summary>
    public string? OwnGender { get; set; }

    private string Gender => OwnGender ?? Attributes.gender;
    private bool IsFemale => Gender == "Female";

    /// <summary>Keeps the player's look in the career's file.</summary>
    public void save() => GameManager.SaveGameObjects();

    public void load() => GameManager.LoadGameObjects();

    /// <summary>Keeps the look after a change. Others than the player have no file.</summary>
    public void saveSkipPlayerOnLoad()
    {
        if (this != OfPlayer || GameManager.IsLoadingCharacterAppearance)
            return;
        if (GameManager.isGameActive)
            AchievementManager.playerStats.hasChangedAppearance = true;
        save();
    }
}
