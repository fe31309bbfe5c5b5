/*
 * Builds the dressing room's tabs from the loaded character and has their pictures taken one by
 * one. FindGarments has to run before InitializeDressingRoom, because the tabs, the inherited
 * lists and the rail draw on wardrobe and the owned names. Options carry closures that look at the
 * character when called, for their mark, their block and their picture. A click runs through
 * Choose or Colouring, which change the figure and then call Changed. PictureNextOption starts at
 * most one picture a call, first for the visible options and then for the rail.
 */
using System.Text.RegularExpressions;

namespace KEL;

/// <summary>What the player can choose from, tab by tab.</summary>
public sealed partial class KELMainWardrobeEditor
{
    /// <summary>
    /// The first four are icons handed to Option. Free is a garment's name with rules of its own:
    /// it counts as owned, passes the body check, comes first in its tab and is labelled Shirtless.
    /// </summary>
    private const string None = "\uf05e", Face = "\uf007", Garment = "\uf553", Star = "\uf005", Free = "No Shirt";

    /// <summary>
    /// FillInheritedLists gives the inherited colour options their colours by position, so these
    /// must keep the order of the names made from them.
    /// </summary>
    private static readonly (string Name, Rgba Colour)[] presets =
    [
        ("Black", new(0.06f, 0.04f, 0.025f)), ("Brown", new(0.4f, 0.2f, 0.08f)),
        ("Gold", new(0.7f, 0.5f, 0.15f)), ("Red", new(1, 0, 0)), ("White", new(1, 1, 1)),
    ];

    /// <summary>
    /// The order matters: FillInheritedLists cuts this into dresses [..1], tuxedos [1..2] and full
    /// outfits [2..]. A garment of these kinds takes the place of separate top and bottoms.
    /// </summary>
    private static readonly string[] composites = ["Dress", "Tuxedo", "Full Body", "Catsuit"];
    /// <summary>
    /// Three categories in the catalogue, but Equip puts all of them on as "Pants".
    /// </summary>
    private static readonly string[] legwear = ["Pants", "Shorts", "Skirt"];
    /// <summary>
    /// The first entry is also the key in extraCategories under which both kinds are kept together.
    /// </summary>
    private static readonly string[] beside = ["Accessories", "Instrument"];
    private static readonly string[] regions = ["Chest", "Face", "Left Arm", "Right Arm", "Left Hand", "Right Hand"];

    /// <summary>
    /// Keyed by each of the composites, and by "Accessories". Equip refuses a garment that is not
    /// in its list here.
    /// </summary>
    private readonly Dictionary<string, string[]> extraCategories = [];
    /// <summary>
    /// The request is built when its picture is due, not when the tab is filled, so it takes in the
    /// face as it is by then.
    /// </summary>
    private readonly Dictionary<DressingOption, Func<KELDressingThumbnails.Request>> thumbnailRequests = [];
    /// <summary>
    /// Options whose picture was asked for once. An option that never gets one is passed over and
    /// does not hold up those behind it.
    /// </summary>
    private readonly HashSet<DressingOption> attemptedThumbnails = [];
    private Dictionary<string, ClothingItem> wardrobe = [];
    private string[] shirts = [], pants = [], shoes = [];
    private KELDressingThumbnails? thumbnails;
    /// <summary>
    /// Garments still waiting for their picture beside the mirror. One leaves the queue when its
    /// picture arrives, not when it is asked for.
    /// </summary>
    private Queue<ClothingItem> rail = [];
    private const int SeenAtOnce = 12;

    private bool IsNewArtist => ViewModel.IsNewArtist;

    private void FindGarments()
    {
        // Of several garments with one name the first counts, since names are the keys everywhere
        // here.
        wardrobe = character.GetAllClothingItems().DistinctBy(item => item.Name).ToDictionary(item => item.Name);
        shirts = Owned(["Shirt"], character.activeShirt, "Default Shirt");
        pants = Owned(legwear, character.activePants, "Default Pants");
        shoes = Owned(["Shoes"], character.activeShoes, "Default Shoes");
        extraCategories.Clear();
        foreach (var category in composites)
            extraCategories[category] = Owned([category], "", "");
        extraCategories["Accessories"] = Owned(beside, "", "");
    }

    /// <summary>What the player has of these kinds, and whatever they wear.</summary>
    private string[] Owned(string[] categories, string current, string fallback)
    {
        // What is worn counts as owned whatever the category asked for, so the composites and
        // accessories need no current garment passed in.
        HashSet<string> owned = [.. categories.SelectMany(category => Db.Query<Inventory>("SELECT DISTINCT ItemTitle FROM Inventory WHERE Category = ? ORDER BY ItemTitle", category)).Select(row => row.ItemTitle ?? ""),
            current, fallback, Free, character.activeShirt, character.activePants, character.activeShoes, .. character.AcccessoriesListgo];
        // The category still decides: a dress worn as activeShirt is in the owned set, yet lands
        // under "Dress" and not among the shirts. Names come out of wardrobe, so they can be
        // looked up there again.
        return [.. wardrobe.Values.Where(item => categories.Contains(item.Category) && IsAvailable(item) && SupportsBody(item))
            .Select(item => item.Name).Order(StringComparer.InvariantCulture)];

        bool IsAvailable(ClothingItem item) =>
            owned.Contains(item.Name) || SaveCharacter.IsOfPack(item) || KELStageLookCatalog.IsAlwaysAvailable(item.Name, item.Category);
    }

    /// <summary>
    /// Without parts for the body being edited a garment would show nothing, so it is not offered.
    /// Free is excused, as it may have none.
    /// </summary>
    private bool SupportsBody(ClothingItem item) => item.Name == Free || item.PartsFor(editingGender).Count > 0;

    private bool IsComposite(string name) => wardrobe.TryGetValue(name, out var item) && composites.Contains(item.Category);

    private void InitializeDressingRoom()
    {
        // Both are keyed by option objects, and the tabs below are filled with new ones.
        thumbnailRequests.Clear();
        attemptedThumbnails.Clear();
        ViewModel.CharacterName = string.IsNullOrWhiteSpace(GameManager.playerName) ? "Your character" : GameManager.playerName;
        FillInheritedLists();
        BeginTracking();

        AddHairChoices();
        if (editingGender == "Male")
            AddParts("Beard", character.BeardListgo, "Beard", canBeNone: true);
        AddParts("Eyebrows", character.EyebrowListgo, "Brows");
        AddParts("Nose", character.NoseListgo, "Nose");
        AddParts("Eyes", character.EyeListgo, "Eyes", EyeBlock);
        AddParts("Eye Shape", character.EyebaseListgo, "Shape");
        // A new artist gets no garment tabs and no rail, just looks, shape, colours and tattoos.
        if (!IsNewArtist)
        {
            AddWardrobe("Tops", shirts);
            AddWardrobe("Bottoms", pants);
            AddWardrobe("Shoes", shoes);
            AddWardrobe("Dresses", extraCategories["Dress"], isComposite: true);
            AddWardrobe("Tuxedos", extraCategories["Tuxedo"], isComposite: true);
            AddWardrobe("Full Outfits", [.. extraCategories["Full Body"], .. extraCategories["Catsuit"]], isComposite: true);
            AddWardrobe("Accessories", extraCategories["Accessories"]);
            FillRail();
        }
        AddColours();
        AddSliders();
        foreach (var region in regions)
            AddTattoos(region);

        // The marks are read after the last tab is in, because these calls work on the options
        // added above.
        ViewModel.RefreshSelections();
        ViewModel.MarkSavedItems();
        ViewModel.InitializeNavigation();
        // Whoever is new is met from head to toe first.
        if (IsNewArtist)
            ViewModel.SelectGroup("Body");
        // Comes last, so that filling the room does not count as an edit by the player.
        ViewModel.SetDirty(false);
    }

    private void FillInheritedLists()
    {
        // Tones are numbered from 01 in the order of SkinMatList; the last loop here relies on
        // that order.
        string[] tones = [.. character.SkinMatList.Select((_, at) => $"Tone {at + 1:00}")], colours = [.. presets.Select(preset => preset.Name)];
        ViewModel.InitialiseFromController(character.EyeListgo.Count,
            [.. character.HairListgo.Select((hair, at) => hair.Get<KELNewHairMetadata>()?.DisplayName ?? $"Style {at + 1:00}")], []);
        ViewModel.UpdateShirtOptions([.. shirts.Select(LabelOf)]);
        ViewModel.UpdatePantsOptions(pants);
        foreach (var (label, categories) in new[]
        {
            ("Dresses", composites[..1]), ("Tuxedos", composites[1..2]), ("Full outfits", composites[2..]), ("Accessories", beside[..1])
        })
        {
            // The names are sorted across the group's categories, and the array is kept by the
            // closure below, so the index that comes back fits it. The category is looked up again
            // because full outfits mix "Full Body" and "Catsuit".
            string[] names = [.. categories.SelectMany(category => extraCategories[category]).Order(StringComparer.InvariantCulture)];
            ViewModel.AddCategory(label, names, at => Equip(names[at], wardrobe[names[at]].Category));
        }
        ViewModel.InitialiseColorOptions(colours, colours, tones);
        for (var at = 0; at < presets.Length; at++)
            ViewModel.HairColorOptions[at].Color = ViewModel.EyeColorOptions[at].Color = TextOf(presets[at].Colour);
        for (var at = 0; at < tones.Length; at++)
            ViewModel.SkinToneOptions[at].Color = TextOf(SkinColorSelect.GetSkinMaterialColor(character.SkinMatList[at]));
    }

    private void AddHairChoices()
    {
        var hair = character.HairListgo;
        // Index -1 matches no style, so Select switches them all off, which is also what marks
        // this option.
        List<DressingOption> options = [Option("none", "No hair", () => !hair.Exists(style => style.Active), () => Select(hair, -1), None)];
        var nameless = 0;
        foreach (var choice in KELHairChoices.Build(hair))
        {
            var style = hair[choice.PrimaryIndex];
            // Skipped before the counter moves, so nameless styles are numbered without gaps:
            // unnamed, named, unnamed gives Hair 01, the name, Hair 02.
            if (!KELStageLookPromotion.IsHairAvailable(style))
                continue;
            var known = style.Get<KELNewHairMetadata>();
            // The id also serves as the thumbnail's cache key, and falls back to the style's place
            // in the list where it has no metadata.
            var option = Option(known?.stableId ?? "Hairstyle:" + choice.PrimaryIndex,
                known?.DisplayName ?? $"Hair {++nameless:00}", () => choice.IsSelected, choice.Select, Face);
            // HeadContext gathers no hair of its own, so the style being pictured is the only one
            // on the head.
            thumbnailRequests[option] = () => new() { Parts = [choice.PreviewObject!], Context = HeadContext(but: hair), Reach = 0.24f };
            options.Add(option);
        }
        ViewModel.Items["Hairstyle"] = options;
    }

    private void AddParts(string tab, List<SceneObject> parts, string label, Func<SceneObject, string?>? blocked = null, bool canBeNone = false)
    {
        List<DressingOption> options = [];
        // The item needs some part to stand on, so an empty list gets no such option. With setNull
        // the part itself is ignored and index -1 is chosen.
        if (canBeNone && parts.Count > 0)
            options.Add(Option("none", "None", () => !parts.Exists(part => part.Active), () => Equip(new BaseItem(parts[0], tab, setNull: true), parts), None));
        for (var at = 0; at < parts.Count; at++)
        {
            // Declared inside the loop, so the closures below hold an item each. The counter is
            // shared by the whole loop and is used here only at once, not inside a closure.
            var item = new BaseItem(parts[at], tab);
            var option = Option($"{tab}:{at}", $"{label} {at + 1:00}", () => item.objectReference.Active, () => Equip(item, parts), Face);
            if (blocked is not null)
                option.Blocked = () => blocked(item.objectReference);
            // The tab's own list is left out of the context, or the part now worn would show
            // together with the one pictured. Beards get a wider view than eyes, brows and nose.
            thumbnailRequests[option] = () => new()
            {
                Parts = [item.objectReference], Context = HeadContext(but: parts), Reach = tab == "Beard" ? 0.17f : 0.11f
            };
            options.Add(option);
        }
        ViewModel.Items[tab] = options;
    }

    /// <summary>The head as it is now, without what is chosen from.</summary>
    private SceneObject[] HeadContext(List<SceneObject> but) =>
    [
        .. character.BodyParts.Where(part => part.Name.Contains("head", StringComparison.OrdinalIgnoreCase)),
        .. new[] { character.NoseListgo, character.EyeListgo, character.EyebaseListgo, character.EyebrowListgo }
            .Where(list => list != but).SelectMany(list => list).Where(part => part.Active),
        .. new[] { character.Mouth1, character.Mouth2 }.OfType<SceneObject>().Where(part => part.Active)
    ];

    private void AddWardrobe(string tab, string[] names, bool isComposite = false)
    {
        List<DressingOption> options = [];
        // Marked as long as the active shirt is no dress or outfit; choosing it brings the
        // separates back.
        if (isComposite)
            options.Add(Option("separates", "None", () => !IsComposite(character.activeShirt), RestoreSeparates, None));
        // Free gets a sort key that puts it before all other names.
        foreach (var name in names.OrderBy(name => name == Free ? "" : name, StringComparer.InvariantCulture))
        {
            var item = wardrobe[name];
            // Several accessories can be worn at once, so they are looked up in a list; other
            // garments are compared with the three active names.
            var option = Option(name, LabelOf(name), item.IsAccessory ? () => character.AcccessoriesListgo.Contains(name)
                : () => character.activeShirt == name || character.activePants == name || character.activeShoes == name,
                () => EquipDressing(name, item.Category), name == Free ? None : Garment);
            // A dress sets top and bottoms, "Full Body" adds shoes, and a catsuit counts like a
            // dress. The sublabel is worked out from these flags, so they are set first.
            option.CoverageTop = option.CoverageBottoms = composites.Contains(item.Category);
            option.CoverageShoes = item.Category == "Full Body";
            option.SubLabel = option.CoverageShoes ? "Top · Bottoms · Shoes" : option.CoverageTop ? "Top · Bottoms" : name == Free ? "Always available" : "";
            if (item.IsAccessory)
                option.Blocked = () => AccessoryBlock(item);
            thumbnailRequests[option] = () => KELDressingThumbnails.Request.Of(item, editingGender);
            options.Add(option);
        }
        ViewModel.Items[tab] = options;
    }

    private void AddTattoos(string region)
    {
        // Without a plan there is no list of tattoos, and the region gets no tab entry at all.
        if (Figures.Plan is not { } plan)
            return;
        // The letter of the other body: names that begin with a small f are left out for "Male",
        // those with a small m otherwise.
        var (key, other) = (KeyOf(region), editingGender == "Male" ? 'f' : 'm');
        List<DressingOption> options =
        [
            Option("none:" + key, "None", () => !character.TattooListgo.Exists(worn => IsOn(worn, key)), () => SetTattoo(key, null), None)
        ];
        // Worn tattoos are added so that one the plan lacks can still be seen and marked. The
        // plan's come first, so where the cleaned names agree its material is kept and the worn
        // copy dropped.
        foreach (var tattoo in plan.Lists["allTattoos"].Select(plan.Material).Concat(character.TattooListgo)
            .Where(known => IsOn(known, key) && !known.Name.StartsWith(other)).DistinctBy(CleanMaterialName))
        {
            var name = CleanMaterialName(tattoo);
            // The label is what follows the last underscore, so LeftArm_Rose reads Rose. Without
            // one, LastIndexOf gives -1 and the whole name is used.
            var option = Option(name, name[(name.LastIndexOf('_') + 1)..],
                () => character.TattooListgo.Exists(worn => CleanMaterialName(worn) == name), () => SetTattoo(key, tattoo), Star);
            // The whole body is passed, and the thumbnail puts the tattoo on the part that fits
            // the region. A female body also wears the Free garment's parts, so that garment must
            // be in wardrobe. The new empty list equals none of the face lists, so the full face
            // is shown.
            thumbnailRequests[option] = () => new()
            {
                Parts = [.. character.BodyParts],
                Context = [.. editingGender == "Female" ? wardrobe[Free].FemaleVariant : [], .. HeadContext(but: [])], Tattoo = tattoo, Region = key
            };
            options.Add(option);
        }
        ViewModel.Items[region] = options;
    }

    private void AddColours()
    {
        // The primary tone also goes to beard and eyebrows; the secondary row is open only while
        // the active hairstyle has a second material slot.
        ViewModel.Colors["Hair Color"] =
        [
            PresetRow("Primary", "Primary hair color", () => CurrentHairColor(false), colour => SetHairTone(colour, false)),
            PresetRow("Secondary", "Secondary hair color", () => CurrentHairColor(true),
                colour => SetHairTone(colour, true), "Available on two-tone hairstyles", SupportsTwoTone)
        ];
        ViewModel.Colors["Eyes"] = [PresetRow("Eye color", "Eye color", CurrentEyeColor, ColorEyes)];
        var skins = new DressingSwatchRow { Name = "Skin tone" };
        foreach (var skin in character.SkinMatList)
        {
            skins.Options.Add(new()
            {
                Name = $"Tone {skins.Options.Count + 1}", Color = TextOf(SkinColorSelect.GetSkinMaterialColor(skin)),
                Selected = () => character.currentSkin == skin, ChooseCommand = Colouring(() => ApplySkinTone(skin))
            });
        }

        ViewModel.Colors["Skin Tone"] = [skins];
    }

    private DressingSwatchRow PresetRow(string name, string title, Func<Rgba> read, Action<Rgba> write, string note = "", Func<bool>? available = null)
    {
        // The row is made first because the commands below ask it whether it is available at the
        // time of the click.
        var row = new DressingSwatchRow { Name = name, Note = note, Available = available };
        foreach (var (preset, colour) in presets)
            row.Options.Add(new() { Name = preset, Color = TextOf(colour), Selected = () => ColorMatches(read(), colour), ChooseCommand = Colouring(() => write(colour), () => row.IsAvailable) });
        // The room is remembered because the colour picker may outlive it; CanChange refuses once
        // another view model has taken its place.
        var room = ViewModel;
        row.Options.Add(new()
        {
            Name = "Custom", Color = "#51415C", IsCustom = true, Selected = () => !presets.Any(preset => ColorMatches(read(), preset.Colour)),
            ChooseCommand = new DelegateCommand(() =>
            {
                if (!CanChange() || !room.CanEdit)
                    return;
                // The picker reports back later, when the character, the room or the hairstyle may
                // have changed, so the check is made again for each colour it sends.
                room.CustomColor.Open(title, read(), colour =>
                {
                    if (!CanChange())
                        return;
                    write(colour);
                    Changed(invalidateThumbnails: true);
                });
            })
        });
        return row;

        bool CanChange() => row.IsAvailable && IsOpen && IsCurrentCharacter && ViewModel == room;
    }

    private DelegateCommand Colouring(Action colour, Func<bool>? canColour = null) => new(() =>
    {
        // No test given means allowed: null == false does not hold, so just a test that answers
        // false stops the change.
        if (!ViewModel.CanEdit || canColour?.Invoke() == false)
            return;
        colour();
        // Colours show in the pictures too, so they are out of date after this, unlike after a
        // plain choice in Choose.
        Changed(invalidateThumbnails: true);
    });

    private void AddSliders()
    {
        ViewModel.ShapeControls["Body Shape"] =
        [
            Slider("Lean", "Softer", "Leaner", BodyShapeSlider.BodyShapeKey.Skinny, () => character.skinny),
            Slider("Soft", "Firmer", "Softer", BodyShapeSlider.BodyShapeKey.Fat1, () => character.fat),
            Slider("Muscle", "Less", "More defined", BodyShapeSlider.BodyShapeKey.Muscle1, () => character.muscle),
            Slider("Heavy", "Lighter", "Heavier", BodyShapeSlider.BodyShapeKey.Obese1, () => character.obese)
        ];
        ViewModel.ShapeControls["Face Shape"] =
        [
            Slider("Face width", "Less", "More", BodyShapeSlider.BodyShapeKey.FatFace, () => character.wideHead),
            Slider("Face narrowness", "Less", "More", BodyShapeSlider.BodyShapeKey.SkinnyFace, () => character.narrowHead),
            Slider("Face angle", "Less", "More", BodyShapeSlider.BodyShapeKey.Angle, () => character.angleHead)
        ];
    }

    private DressingSlider Slider(string label, string low, string high, BodyShapeSlider.BodyShapeKey key, Func<float> read) => new()
    {
        Name = label, Low = low, High = high, Read = read, Write = value =>
        {
            // The enum member's name is itself the shape's name for SetShape, so renaming a key
            // changes which shape is moved.
            character.SetShape(key.ToString(), value);
            Changed(invalidateThumbnails: true);
        }
    };

    private DressingOption Option(string id, string name, Func<bool> selected, Action action, string icon)
    {
        var option = new DressingOption { Id = id, Name = name, Selected = selected, Icon = icon };
        // The option exists before its command because Choose needs it at the click. Callers set
        // Blocked after this returns, and it is still respected.
        option.ChooseCommand = new DelegateCommand(() => Choose(option, action));
        return option;
    }

    /// <summary>One picture after the other, so that a tab with eighty of them opens at once.</summary>
    private void PictureNextOption()
    {
        // The pattern also fails on null, so nothing happens before there is a thumbnail maker.
        // While one picture is under way the call does nothing.
        if (thumbnails is not { IsBusy: false } || ViewModel.IsSaving)
            return;
        // What is seen at once, then the rail beside the mirror, then what is farther down.
        var waiting = ViewModel.VisibleItems.Take(rail.Count > 0 ? SeenAtOnce : int.MaxValue);
        if (waiting.FirstOrDefault(option => option.Thumbnail is null
            && thumbnailRequests.ContainsKey(option) && !attemptedThumbnails.Contains(option)) is { } next)
        {
            // Marked before asking, since Ask may never answer; otherwise the same option would be
            // chosen again at every call.
            attemptedThumbnails.Add(next);
            thumbnails.Ask(next.Id, thumbnailRequests[next](), picture => next.Thumbnail = picture);
        }
        else if (rail.TryPeek(out var garment))
        {
            // The prefix keeps the sideways picture apart from the one the tab caches under the
            // plain garment name.
            thumbnails.Ask("rail:" + garment.Name,
                KELDressingThumbnails.Request.Of(garment, editingGender) with { Hangs = KELDressingThumbnails.Hanger.FromItsSide }, picture =>
                {
                    // Taken out first, so the count left is the place to hang it: with four
                    // waiting, the first goes to place 3 and the last to 0. If the picture is
                    // dropped, the garment stays in front and is asked for again.
                    rail.Dequeue();
                    ViewModel.Hang(rail.Count, picture);
                });
        }
    }

    /// <summary>What else the player has hangs beside the mirror.</summary>
    private void FillRail() => rail = new(shirts.Concat(extraCategories["Dress"])
        .Where(name => name != Free && name != character.activeShirt).Take(ViewModel.Rail.Length).Select(name => wardrobe[name]));

    private static string LabelOf(string garment) => garment == Free ? "Shirtless" : garment;
    /// <summary>
    /// "Left Arm" becomes "LeftArm", the form that material names, SetTattoo and the thumbnail's
    /// framing are matched against.
    /// </summary>
    private static string KeyOf(string region) => region.Replace(" ", "");
    private static bool IsOn(Material tattoo, string key) => tattoo.Name.Contains(key, StringComparison.OrdinalIgnoreCase);
    private static string TextOf(Rgba colour) => "#" + HexColor.Write(colour);

    /// <summary>
    /// Takes off marks such as " (Instance)", so a worn copy and the plan's own material count as
    /// the same tattoo.
    /// </summary>
    private static string CleanMaterialName(Material material) => InstanceMark().Replace(material.Name, "");

    [GeneratedRegex(@" \(Instance[^)]*\)")]
    private static partial Regex InstanceMark();
}
