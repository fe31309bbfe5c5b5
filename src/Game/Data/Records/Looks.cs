/*
 * Describes how characters and the player look, with the props a pose uses and a list of act
 * names. Most appearance parts are nullable strings naming a skin, material or colour, so code
 * that builds a figure must decide what to do with a missing part.
 */
namespace KEL;

public partial class CharModels
{
    public int CharID { get; set; }
    /// <summary>
    /// A second identifier beside CharID. Both are int, so take care which one a lookup expects.
    /// </summary>
    public int rowid { get; set; }
    public string? CharName { get; set; }
    public string? modelType { get; set; }
    public string? hair { get; set; }
    public string? hairColor { get; set; }
    public string? beard { get; set; }
    public string? eyebrow { get; set; }
    public string? nose { get; set; }
    public string? eyebase { get; set; }
    public string? eyes { get; set; }
    public string? eyeColor { get; set; }
    public string? bodyType { get; set; }
    public string? gender { get; set; }
    public string? skinMaterial { get; set; }
    public string? topColor { get; set; }
    public string? bottomMat { get; set; }
    public string? bottomColor { get; set; }
    public int tCount { get; set; }
}

public partial class PlayerDaririvAppearance
{
    public int rowid { get; set; }
    /// <summary>
    /// Skins and colours are separate values, so a part can be recoloured without choosing another
    /// skin.
    /// </summary>
    public string? BaseSkin { get; set; }
    public string? OutfitTopSkin { get; set; }
    public string? OutfitBottomSkin { get; set; }
    public string? OutfitExtraSkin { get; set; }
    public string? HairSkin { get; set; }
    public string? EyesSkin { get; set; }
    public string? SkinToneColor { get; set; }
    public string? HairColor { get; set; }
    public string? EyeColor { get; set; }
    public string? ShirtColor { get; set; }
    public string? PantsColor { get; set; }
}

public partial class Poses
{
    public string name { get; set; } = "";
    /// <summary>
    /// Four independent flags, all false on a new record; nothing here stops several being true at
    /// once.
    /// </summary>
    public bool micstandEmpty { get; set; }
    public bool micstand { get; set; }
    public bool microphoneL { get; set; }
    public bool microphoneR { get; set; }
}

public partial class NewActs
{
    public string? Act { get; set; }
}
