/*
 * Dresses a figure from a stored CharModels record, which names its parts instead of counting
 * them. Wear resets the figure first and only then colours it and picks parts, so the reset can't
 * undo the record. Dye stands apart from that and tints what a list of worn objects shows.
 */
namespace KEL;

/// <summary>Somebody else than the player, dressed from what is stored of their looks.</summary>
public sealed partial class SaveCharacter
{
    public void Wear(CharModels look)
    {
        // Set before the reset, so that Gender already answers for this person and not from the
        // player's attributes. Null counts as "Male".
        OwnGender = look.gender == "Female" ? "Female" : "Male";
        resetCharacter(false);
        var hair = HexColor.Read(look.hairColor ?? "") ?? new Rgba(0, 0, 0);
        ColourHair(hair, hair);
        if (HexColor.Read(look.eyeColor ?? "") is { } eyes)
            ColourEyes(eyes);
        if ((FindSkinMaterialByName(look.skinMaterial) ?? DefaultSkin) is { } skin)
            SkinColorSelect.Wear(this, skin);
        Show(HairListgo, look.hair);
        Show(BeardListgo, look.beard);
        Show(EyeListgo, look.eyes);
        Show(EyebaseListgo, look.eyebase);
        // Looks of older careers name neither.
        Show(EyebrowListgo, look.eyebrow ?? EyebrowListgo[0].Name);
        Show(NoseListgo, look.nose ?? NoseListgo[0].Name);

        static void Show(List<SceneObject> parts, string? name)
        {
            // A name that no part bears, or null, hides the whole list.
            foreach (var part in parts)
                part.Active = part.Name == name;
        }
    }

    public Material? FindSkinMaterialByName(string? name) =>
        string.IsNullOrWhiteSpace(name) ? null : SkinMatList.Find(skin => skin.Name.Equals(name.Trim(), StringComparison.OrdinalIgnoreCase));

    /// <summary>Dyes what is worn in one place; other rigs keep their colours.</summary>
    internal static void Dye(List<SceneObject> worn, string? colour)
    {
        if (HexColor.Read(colour ?? "") is not { } tint)
            return;
        foreach (var part in worn.Where(part => part.IsShown).Select(part => part.Get<SkinnedRenderer>()!))
        {
            for (var slot = 0; slot < part.Shared.Length; slot++)
            {
                // Skin that shows within a garment keeps its colour.
                if (part.Shared[slot]?.Shader != "Skin")
                    part.Own(slot)?.Set("_BaseColor", tint);
            }
        }
    }
}
