/*
 * Reads and writes skin colour as a material's _BaseColor, and puts a chosen skin on a rig.
 * Nearest compares skins by the summed differences of red, green and blue, leaving alpha out.
 */
namespace KEL;

/// <summary>How skin is coloured.</summary>
public sealed partial class SkinColorSelect : SceneComponent
{
    /// <summary>
    /// The answer for a missing material, so callers always get a colour.
    /// </summary>
    private static readonly Rgba unknown = new(238 / 255f, 164 / 255f, 120 / 255f);

    public static void ApplySkinMaterialColor(Material? material, Rgba colour) => material?.Set("_BaseColor", colour);

    public static Rgba GetSkinMaterialColor(Material? material) => material?.Color("_BaseColor") ?? unknown;

    /// <summary>Gives the player one of the skins, without saving.</summary>
    public static void SetDefaultSkinColor(Material material)
    {
        if (SaveCharacter.OfPlayer is { } rig)
            Wear(rig, material);
    }

    /// <summary>The skin whose colour is most like this one.</summary>
    internal static Material Nearest(IEnumerable<Material> skins, Rgba colour) => skins.MinBy(skin => GetSkinMaterialColor(skin) is var known
        ? MathF.Abs(known.R - colour.R) + MathF.Abs(known.G - colour.G) + MathF.Abs(known.B - colour.B) : 0)!;

    internal static void Wear(SaveCharacter rig, Material skin)
    {
        // The rig keeps the material itself, while the body gets only the colour read from it.
        rig.currentSkin = skin;
        var colour = GetSkinMaterialColor(skin);
        // Which list BodyParts refers to decides the body, not the player's recorded gender.
        if (rig.BodyParts == rig.FemaleBodyList)
            rig.SetFemaleBody(colour, false);
        else
            rig.SetMaleBody(colour, false);
    }
}
