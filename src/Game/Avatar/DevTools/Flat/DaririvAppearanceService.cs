/*
 * Carries the flat figure's look between the switcher and a single row in the career's database.
 * FromSwitcher and Save lead to the row; Load and ApplyToSwitcher lead back. On the way back, bare
 * skin names are turned into today's paths and colour texts into colours, then the switcher
 * rebuilds its skin once. Null is accepted on both ways and means that there is nothing to do.
 */
namespace KEL;

/// <summary>The look of the flat figure as the career keeps it. Skins of older versions have got other names since.</summary>
public static class DaririvAppearanceService
{
    private const string DefaultHair = "hair/male_hair1";

    /// <summary>
    /// The keys are names without a folder, because MigrateSkinName lets whatever has a slash pass
    /// before it looks here. Several old shorts lead to the one default bottom.
    /// </summary>
    private static readonly Dictionary<string, string> renamed = new(StringComparer.OrdinalIgnoreCase)
    {
        ["male_base"] = DaririvSkinSwitcher.MaleBase, ["female_base"] = DaririvSkinSwitcher.FemaleBase,
        ["default_shirt"] = DaririvSkinSwitcher.MaleShirt, ["default_female_shirt"] = DaririvSkinSwitcher.FemaleShirt,
        ["default_shorts"] = DaririvSkinSwitcher.DefaultBottomSkin, ["default_shorts2"] = DaririvSkinSwitcher.DefaultBottomSkin,
        ["default_female_shorts"] = DaririvSkinSwitcher.DefaultBottomSkin, ["male_suit1"] = "full_body/male_suit1",
        ["female_dress1"] = "full_body/female_dress1", ["male_hair1"] = DefaultHair, ["male_hair2"] = "hair/male_hair2",
        ["male_hair3"] = "hair/male_hair3", ["female_hair1"] = "hair/female_hair1", ["female_hair2"] = "hair/female_hair2",
        ["female_hair3"] = "hair/female_hair3", ["female_hair4"] = "hair/female_hair4",
        ["default_eyes"] = DaririvSkinSwitcher.MaleEyes, ["default_female_eyes"] = DaririvSkinSwitcher.FemaleEyes,
    };

    /// <summary>
    /// A closed database gives null, and the editor then falls back to a preset.
    /// </summary>
    public static PlayerDaririvAppearance? Load() =>
        Db.IsOpen ? Db.QueryFirstRecord<PlayerDaririvAppearance>("SELECT *, rowid as rowid FROM player_daririv_appearance LIMIT 1") : null;

    public static void Save(PlayerDaririvAppearance? row)
    {
        if (row is null || !Db.IsOpen)
            return;
        // The old row is deleted before the new one goes in, so the table holds one look and Load
        // needs no order. Sharing a transaction keeps a failed insert from costing the old row.
        // The values must stay in the order of the eleven columns.
        Db.InTransaction(() =>
        {
            Db.Execute("DELETE FROM player_daririv_appearance");
            Db.Execute("""
                INSERT INTO player_daririv_appearance (BaseSkin, OutfitTopSkin, OutfitBottomSkin, OutfitExtraSkin, HairSkin, EyesSkin, SkinToneColor, HairColor, EyeColor, ShirtColor, PantsColor)
                VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?)
                """,
                row.BaseSkin ?? DaririvSkinSwitcher.MaleBase, row.OutfitTopSkin ?? DaririvSkinSwitcher.MaleShirt,
                row.OutfitBottomSkin ?? DaririvSkinSwitcher.DefaultBottomSkin, row.OutfitExtraSkin ?? "",
                row.HairSkin ?? DefaultHair, row.EyesSkin ?? DaririvSkinSwitcher.MaleEyes, row.SkinToneColor ?? "D9B399FF",
                row.HairColor ?? "7F6147FF", row.EyeColor ?? "8CC7FAFF", row.ShirtColor ?? "", row.PantsColor ?? "");
        });
    }

    /// <summary>
    /// Skin, hair and eye colours are always written in full, while shirt and trousers pass through
    /// Tint, where an empty text stands for no colour.
    /// </summary>
    public static PlayerDaririvAppearance? FromSwitcher(DaririvSkinSwitcher? switcher) => switcher is null ? null : new()
    {
        BaseSkin = switcher.baseSkin, OutfitTopSkin = switcher.outfitTopSkin, OutfitBottomSkin = switcher.outfitBottomSkin,
        OutfitExtraSkin = switcher.outfitExtraSkin, HairSkin = switcher.hairSkin, EyesSkin = switcher.eyesSkin,
        SkinToneColor = HexColor.WriteWithAlpha(switcher.skinToneColor), HairColor = HexColor.WriteWithAlpha(switcher.hairColor),
        EyeColor = HexColor.WriteWithAlpha(switcher.eyeColor), ShirtColor = Tint(switcher.shirtColor), PantsColor = Tint(switcher.pantsColor),
    };

    /// <summary>
    /// Nothing stored gives the default, a path stays as it is, and a bare name is looked up
    /// without its outer spaces and in any case: " Male_Suit1 " becomes "full_body/male_suit1". An
    /// unknown name comes back unchanged, and the switcher then warns or skips it.
    /// </summary>
    public static string MigrateSkinName(string? value, string defaultPath) =>
        string.IsNullOrEmpty(value) ? defaultPath : value.Contains('/') ? value : renamed.GetValueOrDefault(value.Trim(), value);

    public static void ApplyToSwitcher(PlayerDaririvAppearance? row, DaririvSkinSwitcher? switcher)
    {
        if (row is null || switcher is null)
            return;
        // The properties are set directly and not through the Set methods, each of which would
        // rebuild or tint at once. ApplyCombinedSkin below does it for all of them together.
        switcher.baseSkin = MigrateSkinName(row.BaseSkin, DaririvSkinSwitcher.MaleBase);
        switcher.outfitTopSkin = Worn(row.OutfitTopSkin, DaririvSkinSwitcher.MaleShirt);
        var bottom = Worn(row.OutfitBottomSkin, DaririvSkinSwitcher.DefaultBottomSkin);
        // The bare names of old shorts are already replaced by the table, but
        // "bottoms/default_male_shorts" has a slash and passes it, so it is caught here.
        switcher.outfitBottomSkin = DaririvSkinSwitcher.IsLegacyDefaultShortsSkin(bottom) ? DaririvSkinSwitcher.DefaultBottomSkin : bottom;
        switcher.outfitExtraSkin = MigrateSkinName(row.OutfitExtraSkin, "");
        switcher.hairSkin = MigrateSkinName(row.HairSkin, DefaultHair);
        switcher.eyesSkin = MigrateSkinName(row.EyesSkin, DaririvSkinSwitcher.MaleEyes);
        // A colour that cannot be read leaves the switcher's own in place. For shirt and trousers
        // it becomes clear instead, so no tint of an earlier look stays behind.
        switcher.skinToneColor = ReadColor(row.SkinToneColor) ?? switcher.skinToneColor;
        switcher.hairColor = ReadColor(row.HairColor) ?? switcher.hairColor;
        switcher.eyeColor = ReadColor(row.EyeColor) ?? switcher.eyeColor;
        switcher.shirtColor = ReadColor(row.ShirtColor) ?? Rgba.Clear;
        switcher.pantsColor = ReadColor(row.PantsColor) ?? Rgba.Clear;
        switcher.ApplyCombinedSkin();
        // This comes after the rebuild, which empties the chest and would take a logo off again.
        if (SaveCharacter.OfPlayer is { activeShirt.Length: > 0 } rig)
            CharacterEditorController.ApplyShirtAndLogoToDaririv(rig.activeShirt, switcher);
    }

    /// <summary>Three, four, six or eight digits, with number signs before them or without.</summary>
    internal static Rgba? ReadColor(string? text)
    {
        // Short forms have each digit doubled: "#fa0" becomes "ffaa00", and "fa08" becomes
        // "ffaa0088".
        var digits = (text ?? "").TrimStart('#');
        return HexColor.Read(digits.Length is 3 or 4 ? string.Concat(digits.Select(digit => $"{digit}{digit}")) : digits);
    }

    /// <summary>Nothing stored is the default, an empty text means that nothing is worn there.</summary>
    private static string Worn(string? skin, string byDefault) => skin == "" ? "" : MigrateSkinName(skin, byDefault);

    private static string Tint(Rgba color) => color.A > 0 ? HexColor.WriteWithAlpha(color) : "";
}
