/*
 * Joins the character editor's view model to the flat figure's DaririvSkinSwitcher. Initialise
 * finds the switcher, dresses it, fills the editor's lists, attaches the handlers and takes the
 * preview camera; Cleanup detaches them and gives the camera its enabled state back, so the two
 * belong in pairs. A choice arrives as an index into a list in the order the editor shows it, and
 * Choose turns it into a skin, a colour or a title for the figure. Reflect goes the other way and
 * marks in the editor what is worn. Save stores the switcher's look in the career.
 */
namespace KEL;

/// <summary>Lets an editor's choices dress the flat figure, and shows in the editor what that wears.</summary>
public sealed partial class CharacterEditorController : SceneComponent
{
    private const string TAG = "[CharacterEditorController] ";

    private CharacterEditorViewModel? _viewModel;
    /// <summary>
    /// The hair list depends on _isFemale, so it must be set before Populate runs. The other field
    /// is what TakeCamera found and Cleanup puts back.
    /// </summary>
    private bool _isFemale, _wasPreviewCameraEnabled;

    public DaririvSkinSwitcher? daririvSwitcher { get => field.OrNone(); set; }
    /// <summary>Leads to the figure where no switcher is set.</summary>
    public SceneObject? skeletonAnimation { get => field.OrNone(); set; }
    public Camera? previewCamera { get => field.OrNone(); set; }

    private static string GenderOfCareer => Attributes.gender;

    public static Surface? GetCharacterRenderTexture() => Assets.Surface("render_textures/character_portrait");

    /// <summary>Serves an editor that opens.</summary>
    public void Initialise(CharacterEditorViewModel viewModel)
    {
        _viewModel = viewModel;
        // A switcher that is already set wins, then one below this object, then the one on
        // skeletonAnimation, and last the first in the scene. Without any the method ends before a
        // handler is attached.
        daririvSwitcher ??= Object.Below<DaririvSkinSwitcher>(true).FirstOrDefault()
            ?? skeletonAnimation?.Get<DaririvSkinSwitcher>() ?? Scene.First<DaririvSkinSwitcher>(inactiveToo: true);
        if (daririvSwitcher is not { } switcher)
        {
            Log.Warn(TAG + "DaririvSkinSwitcher not found. Character editor will not function.");
            return;
        }
        if (GameManager.UseDaririvCharacterModel)
        {
            // A stored look goes before the preset for the career's gender. Where the model is
            // switched off neither is applied, and the figure keeps what it has.
            if (DaririvAppearanceService.Load() is { } look)
                DaririvAppearanceService.ApplyToSwitcher(look, switcher);
            else
                ApplyPreset(switcher);
        }
        // The body skin decides, and the career's gender only where there is none. The test must
        // look for "female", since "male" is part of both names: "base/female_base" gives true,
        // "base/male_base" false.
        _isFemale = switcher.baseSkin == "" ? IsWoman(GenderOfCareer) : switcher.baseSkin.Contains("female", StringComparison.OrdinalIgnoreCase);
        Populate();
        // The handlers go on after Populate, so on a first opening the selections it makes cannot
        // come back as choices. A second Initialise without a Cleanup between would attach each of
        // them twice.
        viewModel.HairChanged += SelectHair;
        viewModel.OutfitChanged += SelectOutfit;
        viewModel.HairColorChanged += SelectHairColor;
        viewModel.EyeColorChanged += SelectEyeColor;
        viewModel.SkinToneChanged += SelectSkinTone;
        viewModel.ShirtChanged += SelectShirt;
        viewModel.PantsChanged += SelectPants;
        viewModel.ResetRequested += Reset;
        viewModel.SaveRequested += Save;
        TakeCamera();
        Log.Info($"{TAG}Initialised with DaririvSkinSwitcher on '{switcher.Object.Name}'");
    }

    /// <summary>The editor closes.</summary>
    public void Cleanup()
    {
        if (_viewModel is { } viewModel)
        {
            viewModel.HairChanged -= SelectHair;
            viewModel.OutfitChanged -= SelectOutfit;
            viewModel.HairColorChanged -= SelectHairColor;
            viewModel.EyeColorChanged -= SelectEyeColor;
            viewModel.SkinToneChanged -= SelectSkinTone;
            viewModel.ShirtChanged -= SelectShirt;
            viewModel.PantsChanged -= SelectPants;
            viewModel.ResetRequested -= Reset;
            viewModel.SaveRequested -= Save;
            // An answer to GetAttire that comes after this no longer matches the field and is
            // dropped.
            _viewModel = null;
        }
        if (previewCamera is not { } camera)
            return;
        camera.Enabled = _wasPreviewCameraEnabled;
        Log.Info($"{TAG}Preview camera '{camera.Object.Name}' restored (enabled={_wasPreviewCameraEnabled})");
    }

    /// <summary>The preset that is most like a colour.</summary>
    public static int IndexOfClosestColor(IReadOnlyList<Rgba>? presets, Rgba color) =>
        presets is not { Count: > 0 } ? 0 : Enumerable.Range(0, presets.Count).MinBy(at => ColorDistance(presets[at], color));

    /// <summary>
    /// Squared distance over red, green and blue; alpha does not count. The squares are enough to
    /// find the nearest. The switcher's starting hair colour (0.50, 0.38, 0.28) is 0.002 from Dark
    /// Brown and 0.0073 from Auburn, so index 2 is marked.
    /// </summary>
    private static float ColorDistance(Rgba a, Rgba b) => (a.R - b.R) * (a.R - b.R) + (a.G - b.G) * (a.G - b.G) + (a.B - b.B) * (a.B - b.B);

    /// <summary>
    /// Any other text, an empty one included, leads to the male preset and the male styles.
    /// </summary>
    private static bool IsWoman(string gender) => gender.Equals("Female", StringComparison.OrdinalIgnoreCase);

    private static void ApplyPreset(DaririvSkinSwitcher switcher)
    {
        if (IsWoman(GenderOfCareer))
            switcher.ApplyFemalePreset();
        else
            switcher.ApplyMalePreset();
    }

    /// <summary>
    /// Reflect runs twice: at once, with the default outfit as the only one, and again when the
    /// earned attire has come, because the new list of outfits needs its selection marked anew.
    /// </summary>
    private void Populate()
    {
        if (_viewModel is not { } viewModel)
            return;
        viewModel.InitialiseFromController(1, DaririvSkinSwitcher.GetHairDisplayNames(_isFemale), [DefaultOutfit]);
        viewModel.InitialiseColorOptions(DaririvSkinSwitcher.GetHairColorPresetNames(),
            DaririvSkinSwitcher.GetEyeColorPresetNames(), DaririvSkinSwitcher.GetSkinTonePresetNames());
        viewModel.UpdateShirtOptions(_ownedShirtTitles = OwnedShirts());
        viewModel.UpdatePantsOptions(_ownedPantsTitles = OwnedPants());
        Reflect();
        ChallengeService.Instance.GetAttire(answer =>
        {
            // The editor may have closed meanwhile.
            if (_viewModel != viewModel)
                return;
            viewModel.UpdateOutfitOptions(OutfitsFor([.. answer.attire.Select(earned => earned.attire_id)]));
            Reflect();
        }, null);
    }

    /// <summary>Marks in the editor what the figure wears.</summary>
    private void Reflect()
    {
        if (_viewModel is not { } viewModel || daririvSwitcher is not { } switcher)
            return;
        // A style that is not in this gender's list gives -1, which becomes the first entry.
        var hair = Array.FindIndex(DaririvSkinSwitcher.GetHairOptions(_isFemale), style => style.Equals(switcher.hairSkin, StringComparison.OrdinalIgnoreCase));
        viewModel.SyncSelectionsFromSwitcher(WornOutfit(viewModel, switcher), Math.Max(hair, 0),
            IndexOfClosestColor(DaririvSkinSwitcher.GetHairColorPresets(), switcher.hairColor),
            IndexOfClosestColor(DaririvSkinSwitcher.GetEyeColorPresets(), switcher.eyeColor),
            IndexOfClosestColor(DaririvSkinSwitcher.GetSkinTonePresets(), switcher.skinToneColor));
        // The shirt comes from the player's character and not from the switcher. It is put on even
        // if its title is not among the owned ones, as only the mark in the editor needs an index.
        // With no owned shirts both steps are left out.
        if (SaveCharacter.OfPlayer?.activeShirt is { Length: > 0 } shirt && _ownedShirtTitles.Count > 0)
        {
            if (IndexOf(_ownedShirtTitles, shirt) is >= 0 and var at)
                viewModel.SyncShirtSelection(at);
            ApplyShirt(shirt);
        }
        // Trousers are only marked here, not put on again. A title that is not owned leaves the
        // mark where it was.
        if (IndexOf(_ownedPantsTitles, GetActivePantsTitleFromSwitcher()) is >= 0 and var worn)
            viewModel.SyncPantsSelection(worn);
    }

    private void SelectHair(int index) => Choose(DaririvSkinSwitcher.GetHairOptions(_isFemale), index, style => daririvSwitcher?.SetHairSkin(style));
    private void SelectHairColor(int index) => Choose(DaririvSkinSwitcher.GetHairColorPresets(), index, color => daririvSwitcher?.SetHairColor(color));
    private void SelectEyeColor(int index) => Choose(DaririvSkinSwitcher.GetEyeColorPresets(), index, color => daririvSwitcher?.SetEyeColor(color));
    private void SelectSkinTone(int index) => Choose(DaririvSkinSwitcher.GetSkinTonePresets(), index, color => daririvSwitcher?.SetSkinTone(color));
    private void SelectShirt(int index) => Choose(_ownedShirtTitles, index, ApplyShirt);
    private void SelectPants(int index) => Choose(_ownedPantsTitles, index, ApplyPants);

    /// <summary>
    /// An index outside the list does nothing. Index 3, the fourth female style, is ignored when
    /// the list holds the three male ones.
    /// </summary>
    private static void Choose<T>(IReadOnlyList<T> options, int index, Action<T> apply)
    {
        if (index >= 0 && index < options.Count)
            apply(options[index]);
    }

    private void Reset()
    {
        if (daririvSwitcher is not { } switcher)
            return;
        // The gender goes back to the career's before Populate, which builds the hair list from
        // it. The preset sets the skins and clears the trousers' colour but leaves hair, eyes and
        // skin tone, so these take the first of their lists: Brown, Blue and Fair.
        _isFemale = IsWoman(GenderOfCareer);
        ApplyPreset(switcher);
        SelectHairColor(0);
        SelectEyeColor(0);
        SelectSkinTone(0);
        Populate();
    }

    private void Save()
    {
        if (daririvSwitcher is not { } switcher || !GameManager.UseDaririvCharacterModel)
            return;
        // The row is made from what the switcher holds, not from the editor's selections. The
        // portrait is marked only after the row is written.
        DaririvAppearanceService.Save(DaririvAppearanceService.FromSwitcher(switcher));
        Log.Info(TAG + "Saved Daririv appearance to player_daririv_appearance");
        PlayerCharacterPortraitCache.MarkPortraitDirty("Daririv character editor save");
    }

    private void TakeCamera()
    {
        // A missing texture or camera ends only this method. The handlers are attached by then, so
        // choices still reach the figure.
        if (GetCharacterRenderTexture() is not { } texture)
        {
            Log.Error(TAG + "The character render texture was not found.");
            return;
        }
        if (previewCamera is not { } camera)
        {
            Log.Warn(TAG
                + "No preview camera found. Character viewport will be black. Assign 'previewCamera' in the Inspector or ensure snapper.thePreviewCam exists.");
            return;
        }
        if (camera.Target != texture)
        {
            camera.Target = texture;
            Log.Info(TAG + "Set previewCamera.targetTexture = character RT");
        }
        // This must be read before the next line switches the camera on, or Cleanup could restore
        // nothing but true.
        _wasPreviewCameraEnabled = camera.Enabled;
        camera.Object.Active = camera.Enabled = true;
    }
}
