/*
 * Joins a wardrobe view model to the figure of a bench, so that a choice on the screen changes the
 * figure and the figure's state comes back as marks on the screen. The constructor fills the
 * lists, connects the events and marks what is worn. After that a choice runs from a view model
 * command through its event to the demo or the rig, while SyncSelections carries state the other
 * way. Both ways share the arrays of names and colours, so a position in them is also the index of
 * the option.
 */
namespace KEL;

/// <summary>The plain wardrobe over the figure of a bench: every choice changes it, and what it wears is marked.</summary>
public sealed class KELLiveXamlAdapter
{
    private static readonly string[] pants = ["Default Pants", "Washed Black Jeans"], shoes = ["Default Shoes", "Steel Glide Boots"],
        shirts = ["Black Tank", "Lavender Tank", "Default Shirt", "No Shirt", "Long Sleeve Noir", "Blue Long Sleeve"];
    private static readonly (string Name, Rgba Color)[] colors =
    [
        ("Black", new(0.06f, 0.04f, 0.025f)), ("Brown", new(0.4f, 0.2f, 0.08f)),
        ("Gold", new(0.7f, 0.5f, 0.15f)), ("Red", new(1, 0, 0)), ("White", new(1, 1, 1))
    ];

    private readonly KELLiveBridgeDemo demo;
    private readonly SaveCharacter rig;
    /// <summary>What a reset leads back to.</summary>
    private readonly string initial;

    /// <summary>
    /// The demo must already have its Character. Its state is captured here, before any choice can
    /// change it, and a reset restores this JSON.
    /// </summary>
    public KELLiveXamlAdapter(KELLiveBridgeDemo demo)
    {
        (this.demo, rig, initial) = (demo, demo.Character!, demo.CaptureJson());
        ViewModel = new(Close, index => demo.Equip(shoes[index], "Shoes"), shoes, requestCameraOwnership: false) { Figure = (Node)rig.Object };
        var names = Array.ConvertAll(colors, color => color.Name);
        ViewModel.InitialiseFromController(rig.EyeListgo.Count, [.. rig.HairListgo.Select((_, at) => $"Style {at + 1:00}")], []);
        ViewModel.UpdateShirtOptions(shirts);
        ViewModel.UpdatePantsOptions(pants);
        ViewModel.InitialiseColorOptions(names, names, [.. rig.SkinMatList.Select((_, at) => $"Tone {at + 1:00}")]);
        // InitialiseColorOptions makes new options, so their colours can only be written after it.
        // Hair and eyes take their names from the same table, so one index serves both.
        for (var at = 0; at < colors.Length; at++)
            ViewModel.HairColorOptions[at].Color = ViewModel.EyeColorOptions[at].Color = "#" + HexColor.Write(colors[at].Color);
        for (var at = 0; at < rig.SkinMatList.Count; at++)
            ViewModel.SkinToneOptions[at].Color = "#" + HexColor.Write(SkinColorSelect.GetSkinMaterialColor(rig.SkinMatList[at]));
        Connect();
        SyncSelections();
    }

    public KELLiveWardrobeViewModel ViewModel { get; }
    public bool IsOpen { get; private set; }

    public void Open()
    {
        if (IsOpen)
            return;
        IsOpen = true;
        SyncSelections();
        Shell.Open(ViewModel);
    }

    public void Close()
    {
        if (!IsOpen)
            return;
        // The flag falls before Shell.Leave, so a call that leads back here returns at once.
        IsOpen = false;
        Shell.Leave(ViewModel);
    }

    public void WearSecondOutfit()
    {
        // Going through the commands keeps marks and figure in step. The indices choose Style 11,
        // Long Sleeve Noir, Washed Black Jeans and Steel Glide Boots, so the rig needs at least
        // eleven hair styles.
        ViewModel.SelectHairCommand.Execute(10);
        ViewModel.SelectShirtCommand.Execute(4);
        ViewModel.SelectPantsCommand.Execute(1);
        ViewModel.SelectShoesCommand.Execute(1);
    }

    /// <summary>Marks what the figure wears, and changes nothing.</summary>
    public void SyncSelections()
    {
        ViewModel.SyncShapes(rig.skinny, rig.fat, rig.muscle, rig.obese);
        var look = demo.Capture();
        ViewModel.SyncFaceSelection(rig.EyeListgo.FindIndex(eyes => eyes.Active));
        // A search that finds nothing gives -1, which Math.Max turns into the first option. The
        // face above needs no such step, because SyncFaceSelection clamps its index.
        ViewModel.SyncSelectionsFromSwitcher(0, Math.Max(rig.HairListgo.FindIndex(hair => hair.Active), 0),
            Nearest(look.hairColor), Nearest(look.eyeColor), Math.Max(rig.SkinMatList.IndexOf(rig.currentSkin!), 0));
        ViewModel.SyncShoes(Math.Max(Array.IndexOf(shoes, rig.activeShoes), 0));
        ViewModel.SyncPantsSelection(Math.Max(Array.IndexOf(pants, rig.activePants), 0));
        ViewModel.SyncShirtSelection(Math.Max(Array.IndexOf(shirts, rig.activeShirt), 0));
    }

    /// <summary>
    /// A colour that is missing or cannot be read is compared as black.
    /// </summary>
    private static int Nearest(string? color) =>
        CharacterEditorController.IndexOfClosestColor(Array.ConvertAll(colors, known => known.Color), HexColor.Read(color ?? "") ?? new Rgba(0, 0, 0));

    private void Connect()
    {
        ViewModel.HairChanged += demo.SelectHair;
        ViewModel.ShirtChanged += index => demo.Equip(shirts[index], "Shirt");
        ViewModel.PantsChanged += index => demo.Equip(pants[index], "Pants");
        ViewModel.HairColorChanged += index => demo.SetHairColor(colors[index].Color);
        ViewModel.EyeColorChanged += index => rig.ColourEyes(colors[index].Color);
        ViewModel.SkinToneChanged += index => SkinColorSelect.Wear(rig, rig.SkinMatList[index]);
        ViewModel.FaceChanged += index =>
        {
            for (var at = 0; at < rig.EyeListgo.Count; at++)
                rig.EyeListgo[at].Active = at == index;
        };
        // The shape numbers follow the order of SyncShapes: skinny, fat, muscle, obese. A number
        // other than 0, 1 or 2 falls through to Obese1.
        ViewModel.ShapeChanged += (shape, value) => demo.SetShape(
            shape switch
            {
                0 => BodyShapeSlider.BodyShapeKey.Skinny,
                1 => BodyShapeSlider.BodyShapeKey.Fat1,
                2 => BodyShapeSlider.BodyShapeKey.Muscle1,
                _ => BodyShapeSlider.BodyShapeKey.Obese1
            }, value);
        ViewModel.ResetRequested += () =>
        {
            // The view model has marked the first of each list before it raises this event, so the
            // marks are set again once the figure has its old state back.
            demo.RestoreJson(initial);
            SyncSelections();
        };
        ViewModel.SaveRequested += () => demo.Status = FigureBench.Try(() => File.WriteAllText(KELLiveBridgeDemo.AppearancePath, demo.CaptureJson()),
            "Saved test appearance from Xaml.");
    }
}
