/*
 * Joins what the part makers offer into one sequence of items and sorts their names into keyed
 * lists. Items fixes the order; Lists takes a snapshot of it, filters that by group, cover or
 * material, and adds names written out by hand. Those hand-written names are not checked here, so
 * renaming a part or a skin means changing them too. No state is kept: a second call builds
 * everything anew.
 */
namespace KEL.Figures;

/// <summary>Everything a figure can be made of, in the order the game counts it.</summary>
internal static class Catalogue
{
    public static IEnumerable<Item> Items() =>
        [.. Skins.Items(), .. Noses.Items(), .. Features.Items(), .. HairCatalogue.Items(), .. Beards.Items(), .. Wardrobe.Items()];

    /// <summary>Lists of names, called as the rig's and the wardrobe's fields are.</summary>
    public static Dictionary<string, string[]> Lists()
    {
        // One snapshot serves all the filters below; without it each of them would run the part
        // makers again.
        var items = Items().ToArray();
        string[] Group(string name) => [.. items.Where(i => i.Group == name).Select(i => i.Name)];
        // This tests all items, not just clothes. The test for LogoList reads Materials[0], so an
        // item without materials would make the whole call throw.
        string[] Worn(Func<Item, bool> covers) => [.. items.Where(covers).Select(i => i.Name)];
        string[] materials = [.. Materials.All().Select(m => m.Name)];
        var lists = new Dictionary<string, string[]>
        {
            ["MaleBodyList"] = ["body", "maleArms", "maleHands", "maleHead"],
            ["FemaleBodyList"] = ["body_female", "womanArms", "womanHands", "womanHead"],
            ["BodyListgo"] = ["body", "body_female"],
            ["HairListgo"] = Group("Hair"),
            ["EyeListgo"] = Group("Irises"),
            ["EyebaseListgo"] = Group("Lids"),
            ["BeardListgo"] = Group("Beards"),
            ["NoseListgo"] = Group("Noses"),
            ["EyebrowListgo"] = Group("Brows"),
            ["SkinMatList"] = [.. materials.Where(m => m == "DefaultSkin" || m.StartsWith("Skin"))],
            ["skinWarm"] = ["Skin6", "DefaultSkin", "Skin7", "Skin8"],
            ["skinCool"] = ["Skin9", "Skin1", "Skin10", "Skin11"],
            ["skinNeutral"] = ["Skin2", "Skin3", "Skin4", "Skin5"],
            ["skinMisc"] = ["Skin12", "Skin13", "Skin14", "Skin15"],
            ["allTattoos"] = [.. Materials.All().Where(m => m.Shader.StartsWith("Tattoo")).Select(m => m.Name)],
            ["LogoList"] = Worn(i => i.Materials[0].EndsWith("Print")),
            ["TopList"] = Worn(i => i.Covers.HasFlag(Covers.Top)),
            ["BottomList"] = Worn(i => i.Covers.HasFlag(Covers.Bottom)),
            ["FootwearList"] = Worn(i => i.Covers.HasFlag(Covers.Feet)),
            ["resetChar"] =
            [
                "Armature", "Skin", "Noses", "Irises", "Lids", "Brows", "Mouths", "Hair",
                "Beards", "nose1", "eyesbase1", "eyes1", "eyebrows1", "mouth1", "HeadHair15"
            ],
            ["maleHair"] = HairCatalogue.Fit(true),
            ["femaleHair"] = HairCatalogue.Fit(false),
            ["maleEyesList"] = ["eyes2", "eyes3", "eyes5", "eyes7", "eyes9"],
            ["femaleEyesList"] = ["eyes1", "eyes2", "eyes4", "eyes6", "eyes8", "eyes9"],
            ["maleEyesBaseList"] = ["eyesbase3", "eyesbase5", "eyesbase8"],
            ["femaleEyesBaseList"] = ["eyesbase1", "eyesbase2", "eyesbase4", "eyesbase6", "eyesbase7", "eyesbase9"],
            ["newHair"] = HairCatalogue.LaterNames,
        };
        // Which lids fit which eyes; two kinds of eyes bring their own.
        foreach (var (eyes, lids) in Features.Matches())
            lists["lids of " + eyes] = lids;
        // Assigning by key replaces an entry of the same name, where Add would throw, so a pose
        // list named like one of the lists above takes its place.
        foreach (var (name, poses) in PoseCatalogue.Lists())
            lists[name] = poses;
        return lists;
    }
}
