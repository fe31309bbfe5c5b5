/*
 * Translates between titles of shop items and the skins and colours of the flat figure's switcher.
 * The list methods gather what the player may choose, the Select and Apply methods put a choice
 * on, and WornOutfit and GetActivePantsTitleFromSwitcher read back what is worn. An outfit for the
 * whole body excludes a separate top and bottom, so each change of one has to clear or restore the
 * other. Shirt and trousers are also noted on the player's SaveCharacter, from which the lists
 * take what is worn.
 */
namespace KEL;

/// <summary>Which clothes of the shop the flat figure can wear, and how they look on it.</summary>
public sealed partial class CharacterEditorController
{
    private const string DefaultPantsTitle = "Default Pants", DefaultShirtTitle = "Default Shirt", DefaultOutfit = "Default";

    /// <summary>Outfits for the whole body come with what the player has earned.</summary>
    private static readonly (string Name, string Attire, bool IsHers, string Skin)[] outfits =
    [
        ("Dress", "daririv_dress", true, "full_body/female_dress1"), ("Cyber Diva", "cyber_diva", true, "full_body/female_iconic1"),
        ("Suit", "daririv_suit", false, "full_body/male_suit1"), ("Chrome Icon", "chrome_icon", false, "full_body/male_iconic1"),
    ];

    private List<string> _ownedShirtTitles = [], _ownedPantsTitles = [];

    private string DefaultTop => DaririvSkinSwitcher.GetOutfitTopOptions(_isFemale)[0];

    /// <summary>Puts a shirt of the shop on a flat figure: its colour, and the print of its record label.</summary>
    public static void ApplyShirtAndLogoToDaririv(string? shirtTitle, DaririvSkinSwitcher? switcher)
    {
        if (string.IsNullOrEmpty(shirtTitle) || switcher is null)
            return;
        var item = ItemOf(shirtTitle);
        // The item's own colour goes first; the switcher is asked by title only if the item is
        // unknown or its colour can't be read.
        if (DaririvAppearanceService.ReadColor(item?.ShirtColor) is not { } color)
            DaririvSkinSwitcher.TryGetShirtColor(shirtTitle, out color);
        switcher.SetShirtColor(color);
        var label = item?.pString ?? "";
        // An item without a label clears the logo, so the print of the previous shirt doesn't stay
        // on.
        switcher.SetChestLogo(label == "" ? null : UIMaster.GetRecordCompanyLogo(label),
            label.Equals("VudovEzezer", StringComparison.OrdinalIgnoreCase) ? 0.5f : 0.35f);
    }

    /// <summary>
    /// A closed catalogue and an unknown title both give null, and callers treat them alike.
    /// </summary>
    private static ShopItems? ItemOf(string title) =>
        Catalogue.IsOpen ? Catalogue.QueryFirstRecord<ShopItems>("SELECT * FROM ShopItems WHERE ItemTitle = ? LIMIT 1", title) : null;

    /// <summary>
    /// The two default titles pass without a look into the catalogue. Other items must be found
    /// there, and only an explicit false in hasDaririvModel rules them out: null passes. Trousers
    /// need a bottom skin besides.
    /// </summary>
    private static bool IsDaririvCompatibleItem(string? itemTitle, bool requireBottomSkin) =>
        !string.IsNullOrEmpty(itemTitle) && (Is(itemTitle, DefaultShirtTitle) || Is(itemTitle, DefaultPantsTitle)
            || ItemOf(itemTitle) is { hasDaririvModel: not false } item && (!requireBottomSkin || !string.IsNullOrEmpty(item.DaririvBottomSkin)));

    private static List<string> OwnedShirts()
    {
        if (!Db.IsOpen)
            return [];
        var titles = Owned("Shirt").FindAll(title => IsDaririvCompatibleItem(title, false));
        // The shirt being worn may be missing from the inventory; it is then put first, so that
        // the list can show it as chosen.
        if (SaveCharacter.OfPlayer?.activeShirt is { } worn && IsDaririvCompatibleItem(worn, false) && IndexOf(titles, worn) < 0)
            titles.Insert(0, worn);
        // The default shirt is offered only when there is no other, whereas OwnedPants always
        // begins with its default.
        return titles.Count > 0 ? titles : [DefaultShirtTitle];
    }

    private static List<string> OwnedPants()
    {
        List<string> titles = [DefaultPantsTitle];
        if (!Db.IsOpen)
            return titles;
        foreach (var title in Owned("Pants"))
        {
            if (IsDaririvCompatibleItem(title, true) && IndexOf(titles, title) < 0)
                titles.Add(title);
        }

        // Index 1 keeps Default Pants in front: with one owned pair the list reads default, worn,
        // owned.
        if (SaveCharacter.OfPlayer?.activePants is { } worn && IsDaririvCompatibleItem(worn, true) && IndexOf(titles, worn) < 0)
            titles.Insert(1, worn);
        return titles;
    }

    private static List<string> Owned(string category) =>
        Db.Query<string>("SELECT DISTINCT ItemTitle FROM Inventory WHERE Category = ? AND ItemTitle <> '' ORDER BY ItemTitle ASC", category);

    /// <summary>
    /// Earned outfits of the figure's own gender, after the default. A woman who has earned only
    /// cyber_diva gets Default and Cyber Diva.
    /// </summary>
    private string[] OutfitsFor(HashSet<string> earned) =>
    [
        DefaultOutfit,
        .. outfits.Where(outfit => outfit.IsHers == _isFemale && earned.Contains(outfit.Attire, StringComparer.OrdinalIgnoreCase)).Select(outfit => outfit.Name)
    ];

    private static int WornOutfit(CharacterEditorViewModel viewModel, DaririvSkinSwitcher switcher)
    {
        // If no outfit has this skin, Find gives an empty tuple with a null name, no option
        // matches it and the index falls back to 0.
        var worn = Array.Find(outfits, outfit => Is(outfit.Skin, switcher.outfitExtraSkin)).Name;
        return viewModel.OutfitOptions.FirstOrDefault(option => option.Name == worn)?.Index ?? 0;
    }

    private void SelectOutfit(int index)
    {
        if (daririvSwitcher is not { } switcher)
            return;
        // An index that isn't among the options gives an empty name and is treated like Default.
        var name = _viewModel?.OutfitOptions.FirstOrDefault(option => option.Index == index)?.Name ?? "";
        if (name == "" || Is(name, DefaultOutfit))
        {
            TakeOffOutfit(switcher);
            return;
        }
        // Top and bottom are emptied because the outfit covers both.
        switcher.SetOutfitTop("");
        switcher.SetOutfitBottom("");
        switcher.SetOutfitExtra(Array.Find(outfits, outfit => Is(outfit.Name, name)).Skin);
    }

    private void ApplyShirt(string title)
    {
        if (daririvSwitcher is not { } switcher || title == "")
            return;
        // Has to come before the shirt is put on. Taking off an outfit also brings back the
        // default trousers, as it had left the figure without any.
        if (switcher.outfitExtraSkin != "")
            TakeOffOutfit(switcher);
        ApplyShirtAndLogoToDaririv(title, switcher);
        if (SaveCharacter.OfPlayer is { } rig)
            rig.activeShirt = title;
    }

    private void ApplyPants(string title)
    {
        if (daririvSwitcher is not { } switcher || title == "")
            return;
        // Only the top needs restoring here, since the bottom skin and its colour are set below in
        // any case.
        if (switcher.outfitExtraSkin != "")
            (switcher.outfitExtraSkin, switcher.outfitTopSkin) = ("", DefaultTop);
        var item = Is(title, DefaultPantsTitle) ? null : ItemOf(title);
        // Without both a flat model and a bottom skin the title can't be shown, and the default
        // skin is used instead.
        var isKnown = item is { hasDaririvModel: not false, DaririvBottomSkin.Length: > 0 };
        if (item?.hasDaririvModel == false)
            Log.Info($"{TAG}'{title}' is old-model only; falling back to Default Pants.");

        // Clear means that the trousers have no colour of their own;
        // GetActivePantsTitleFromSwitcher tells this by the alpha of 0.
        var color = Rgba.Clear;
        if (isKnown && DaririvAppearanceService.ReadColor(item!.PantsColor) is { } own)
            color = own;
        else if (isKnown)
            DaririvSkinSwitcher.TryGetPantsColor(title, out color);
        switcher.outfitBottomSkin = isKnown ? item!.DaririvBottomSkin! : DaririvSkinSwitcher.DefaultBottomSkin;
        switcher.SetPantsColor(color);
        // Notes what is really shown: a title that fell back is remembered as Default Pants.
        if (SaveCharacter.OfPlayer is { } rig)
            rig.activePants = isKnown ? title : DefaultPantsTitle;
    }

    private void TakeOffOutfit(DaririvSkinSwitcher switcher)
    {
        (switcher.outfitExtraSkin, switcher.outfitTopSkin, switcher.outfitBottomSkin) = ("", DefaultTop, DaririvSkinSwitcher.DefaultBottomSkin);
        // Without this the colour of the trousers worn before would stay on the default skin.
        switcher.SetPantsColor(Rgba.Clear);
    }

    /// <summary>Skin and colour tell which trousers these are.</summary>
    private string? GetActivePantsTitleFromSwitcher()
    {
        // An empty bottom skin, as under an outfit for the whole body, means that no trousers are
        // worn.
        if (daririvSwitcher is not { outfitBottomSkin.Length: > 0 } switcher)
            return null;
        var alike = Catalogue.IsOpen ? Catalogue.Query<ShopItems>(
            "SELECT ItemTitle, PantsColor FROM ShopItems WHERE DaririvBottomSkin = ? AND Category = 'Pants'", switcher.outfitBottomSkin) : [];
        // Several items can share one skin, so the colour decides between them. Both colours are
        // compared as written hex, alpha included.
        if (switcher.pantsColor.A > 0 && alike.Find(item => DaririvAppearanceService.ReadColor(item.PantsColor) is { } color && HexColor.WriteWithAlpha(color) == HexColor.WriteWithAlpha(switcher.pantsColor)) is { } same)
            return same.ItemTitle;
        // Without a match by colour, the default skin means Default Pants; for another skin the
        // first item that uses it is taken, or null if there is none.
        return DaririvSkinSwitcher.IsDefaultBottomSkinName(switcher.outfitBottomSkin) ? DefaultPantsTitle : alike.FirstOrDefault()?.ItemTitle;
    }

    private static int IndexOf(List<string> titles, string? title) => titles.FindIndex(known => Is(known, title));

    private static bool Is(string text, string? other) => text.Equals(other, StringComparison.OrdinalIgnoreCase);
}
