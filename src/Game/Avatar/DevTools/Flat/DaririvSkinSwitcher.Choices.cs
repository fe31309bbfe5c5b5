/*
 * Holds the tables and name tests that the rest of the switcher and the editor choose from. The
 * editor shows the names of a table and gets an index back, which it uses on the colours of the
 * same table, so both lists must keep one order. Titles of shirts and trousers are matched to
 * colours by the words in them. Slot tests decide by parts of a slot's name which tint reaches it,
 * and they ignore case.
 */
namespace KEL;

/// <summary>What there is to choose from, which slot is what, and the colours that clothes have by their titles.</summary>
public sealed partial class DaririvSkinSwitcher
{
    internal const string MaleBase = "base/male_base", FemaleBase = "base/female_base",
        MaleShirt = "tops/default_male_shirt", FemaleShirt = "tops/default_female_shirt",
        MaleEyes = "face/default_male_eyes", FemaleEyes = "face/default_female_eyes";

    /// <summary>
    /// These words overrule the skin words below. "torso_pelvis" contains "torso" but belongs to
    /// the trousers, and without its entry here it would take the skin tone.
    /// </summary>
    private static readonly string[] clothes = ["sleeve", "bottom", "top", "pants", "outerwear", "footwear", "torso_pelvis"];
    private static readonly string[] skin = ["head", "neck", "arm_back", "arm_front", "leg_back", "leg_front", "torso", "nose", "eye_detail"];

    /// <summary>
    /// The place in the list is the index that the editor uses. The first entry of this and the
    /// next two tables is what a reset chooses, so moving entries changes the reset look.
    /// </summary>
    private static readonly (string Name, Rgba Color)[] hairColors =
    [
        ("Brown", new(0.62f, 0.50f, 0.40f)), ("Black", new(0.28f, 0.25f, 0.22f)),
        ("Dark Brown", new(0.50f, 0.40f, 0.32f)), ("Light Brown", new(0.72f, 0.58f, 0.45f)),
        ("Blonde", new(0.95f, 0.85f, 0.60f)), ("Red", new(0.68f, 0.38f, 0.30f)), ("Auburn", new(0.58f, 0.35f, 0.28f)),
    ];

    private static readonly (string Name, Rgba Color)[] eyeColors =
    [
        ("Blue", new(0.65f, 0.85f, 1)), ("Green", new(0.50f, 0.70f, 0.50f)), ("Brown", new(0.65f, 0.50f, 0.40f)), ("Hazel", new(0.75f, 0.65f, 0.50f)),
        ("Gray", new(0.65f, 0.65f, 0.72f)), ("Amber", new(0.98f, 0.75f, 0.45f)),
    ];

    private static readonly (string Name, Rgba Color)[] skinTones =
    [
        ("Fair", new(1, 1, 1)), ("Light", new(0.95f, 0.82f, 0.72f)), ("Medium", new(0.85f, 0.70f, 0.60f)),
        ("Tan", new(0.65f, 0.50f, 0.42f)), ("Dark", new(0.50f, 0.38f, 0.32f)),
    ];

    // The first word that fits counts.
    private static readonly (string Word, Rgba Color)[] pants =
    [
        ("Black", new(0.13f, 0.13f, 0.13f)), ("Blue", new(0.23f, 0.49f, 0.75f)), ("Purple", new(0.50f, 0.25f, 0.70f)), ("Red", new(0.78f, 0.16f, 0.16f)),
        ("Gray", new(0.55f, 0.55f, 0.55f)), ("Grey", new(0.55f, 0.55f, 0.55f)), ("Green", new(0.20f, 0.55f, 0.28f)), ("White", new(0.90f, 0.90f, 0.90f)),
    ];

    /// <summary>
    /// No word here begins another, so the order does not decide a match. Both spellings of grey
    /// need their own entry, as titles are compared by letters.
    /// </summary>
    private static readonly (string Word, Rgba Color)[] shirts =
    [
        ("Black", new(0.13f, 0.13f, 0.13f)), ("White", new(0.95f, 0.95f, 0.95f)), ("Blue", new(0.23f, 0.49f, 0.75f)),
        ("Gray", new(0.55f, 0.55f, 0.55f)), ("Grey", new(0.55f, 0.55f, 0.55f)), ("Green", new(0.20f, 0.55f, 0.28f)),
        ("Pink", new(0.91f, 0.49f, 0.65f)), ("Purple", new(0.50f, 0.25f, 0.70f)), ("Red", new(0.78f, 0.16f, 0.16f)),
        ("Yellow", new(0.94f, 0.82f, 0.13f)), ("Orange", new(0.92f, 0.54f, 0.12f)),
    ];

    /// <summary>
    /// Each word must also stand in the shirts table, where its colour is looked up. Other colours
    /// in brackets at the end of a title, such as "(Red)", are not recognised.
    /// </summary>
    private static readonly string[] shirtEndings = ["Black", "White", "Yellow"];

    public static string[] GetOutfitTopOptions(bool isFemale) => [isFemale ? FemaleShirt : MaleShirt];
    /// <summary>
    /// Index 0 is style 1: for a woman the list runs from "hair/female_hair1" to
    /// "hair/female_hair4", for a man it ends at 3. GetHairDisplayNames must count the same, since
    /// the editor's index into those names is used here.
    /// </summary>
    public static string[] GetHairOptions(bool isFemale) =>
        [.. Enumerable.Range(1, isFemale ? 4 : 3).Select(style => $"hair/{(isFemale ? "female" : "male")}_hair{style}")];
    public static string[] GetHairDisplayNames(bool isFemale) => [.. Enumerable.Range(1, isFemale ? 4 : 3).Select(style => $"Style {style}")];

    /// <summary>
    /// Each call makes a new array, so a caller that changes it does not touch the table.
    /// </summary>
    public static Rgba[] GetHairColorPresets() => [.. hairColors.Select(preset => preset.Color)];
    public static Rgba[] GetEyeColorPresets() => [.. eyeColors.Select(preset => preset.Color)];
    public static Rgba[] GetSkinTonePresets() => [.. skinTones.Select(preset => preset.Color)];
    public static string[] GetHairColorPresetNames() => [.. hairColors.Select(preset => preset.Name)];
    public static string[] GetEyeColorPresetNames() => [.. eyeColors.Select(preset => preset.Name)];
    public static string[] GetSkinTonePresetNames() => [.. skinTones.Select(preset => preset.Name)];

    public static bool IsDefaultBottomSkinName(string? skinName) => DefaultBottomSkin.Equals(skinName, StringComparison.OrdinalIgnoreCase);

    /// <summary>Shorts that nobody wears any more: they keep their own colours.</summary>
    public static bool IsLegacyDefaultShortsSkin(string? skinName) =>
        skinName?.ToLowerInvariant() is "bottoms/default_male_shorts" or "bottoms/default_female_shorts";

    public static bool TryGetPantsColor(string? itemTitle, out Rgba color)
    {
        color = Rgba.Clear;
        // "Blue Jeans" is refused before the table is asked, where "Blue" would match and give it
        // a tint.
        if (string.IsNullOrEmpty(itemTitle) || Has(itemTitle, "Blue Jeans"))
            return false;
        if (TryStart(pants, itemTitle, out color))
            return true;
        // Reached only if no colour begins the title: "Striped Trousers" gets the beige below, but
        // "Black Striped Trousers" is already black.
        if (!Has(itemTitle, "Striped"))
            return false;
        color = new(0.75f, 0.72f, 0.69f);
        return true;
    }

    /// <summary>
    /// The beginning of the title goes before its end: "White Tee (Black)" is white, "Band Tee
    /// (Black)" is black, and "Band Tee" gives false.
    /// </summary>
    public static bool TryGetShirtColor(string? itemTitle, out Rgba color)
    {
        color = Rgba.Clear;
        if (string.IsNullOrEmpty(itemTitle))
            return false;
        if (TryStart(shirts, itemTitle, out color))
            return true;
        return shirtEndings.FirstOrDefault(word => itemTitle.EndsWith($"({word})", StringComparison.OrdinalIgnoreCase)) is { } ending
            && TryStart(shirts, ending, out color);
    }

    private static bool TryStart((string Word, Rgba Color)[] known, string title, out Rgba color)
    {
        // Where nothing fits, Find returns the default tuple, whose Word is null. The return value
        // rests on that.
        var found = Array.Find(known, one => title.StartsWith(one.Word, StringComparison.OrdinalIgnoreCase));
        color = found.Color;
        return found.Word is not null;
    }

    /// <summary>
    /// Clothes are tested first, so a name with a word from both lists does not count as skin.
    /// </summary>
    private static bool IsSkinToneSlot(string name) => !clothes.Any(part => Has(name, part)) && skin.Any(part => Has(name, part));
    private static bool IsHairSlot(string name) => Has(name, "hair");
    private static bool IsIrisSlot(string name) => Has(name, "eye_iris");
    private static bool IsShirtSlot(string name) => Has(name, "top_front") || Has(name, "top_back") || Has(name, "sleeve_upper");
    /// <summary>
    /// The print's slots are kept out of IsShirtSlot so that the shirt's tint does not reach them.
    /// They are added here so that the print stays visible when SetBodyVisible leaves just the
    /// shirt.
    /// </summary>
    private static bool IsDefaultShirtSlot(string name) => IsShirtSlot(name) || Has(name, ChestLogoSlotPrimary) || Has(name, ChestLogoSlotSecondary);
    private static bool IsPantsSlot(string name) => Has(name, "bottom_front") || Has(name, "bottom_back") || Has(name, "pants") || Has(name, "torso_pelvis");

    private static bool Has(string name, string part) => name.Contains(part, StringComparison.OrdinalIgnoreCase);
}
