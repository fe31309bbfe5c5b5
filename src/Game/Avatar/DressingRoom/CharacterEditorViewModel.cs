/*
 * Holds the lists, selected indices and commands of a character editor, and tells listeners about
 * choices through events. A Select command stores the index, marks the option and raises the
 * matching event; the Sync and Initialise methods set indices and marks without raising those
 * events, so a controller can mirror a figure without changing it. Each list keeps its collection
 * for life and is only refilled, so commands and bound views stay attached. The character cameras
 * are claimed on request in the constructor and given back by GoBack and Dispose.
 */
using System.Collections.ObjectModel;

namespace KEL;

/// <summary>One of several things to choose from.</summary>
public class SelectionItem(int index, string name) : NotifyPropertyChanged
{
    public int Index { get; set => SetProperty(ref field, value); } = index;
    public string Name { get; set => SetProperty(ref field, value); } = name;
    public bool IsSelected { get; set => SetProperty(ref field, value); }
}

public sealed class ColorSelectionItem(int index, string name, string? color) : SelectionItem(index, name)
{
    public string? Color { get; set => SetProperty(ref field, value); } = color;
}

/// <summary>What can be chosen for somebody's looks. It changes nobody: whoever listens to its events does.</summary>
public class CharacterEditorViewModel : ViewModelBase
{
    private const string CameraOwner = "CharacterEditor";

    private readonly Action? close;

    public CharacterEditorViewModel(Action? onClose, bool requestCameraOwnership)
    {
        close = onClose;
        // These first entries give each list something to show until a controller fills in its
        // own.
        Fill(HairOptions, ["Style 1"]);
        Fill(OutfitOptions, ["Default"]);
        Fill(ShirtOptions, ["Default Shirt"]);
        Fill(PantsOptions, ["Default Pants"]);
        Fill(HairColorOptions, ["Brown"], null);
        Fill(EyeColorOptions, ["Blue"], null);
        Fill(SkinToneOptions, ["Fair", "Light"], null);
        NextFaceCommand = new(() => ShiftFace(1));
        PrevFaceCommand = new(() => ShiftFace(-1));
        // The event is read inside the lambda, at the moment of the choice. Passing its value here
        // would keep the null it has before anyone subscribes.
        SelectHairCommand = Choosing(index => SelectedHairIndex = index, HairOptions, index => HairChanged?.Invoke(index));
        SelectOutfitCommand = Choosing(index => SelectedOutfitIndex = index, OutfitOptions, index => OutfitChanged?.Invoke(index));
        SelectShirtCommand = Choosing(index => SelectedShirtIndex = index, ShirtOptions, index => ShirtChanged?.Invoke(index));
        SelectPantsCommand = Choosing(index => SelectedPantsIndex = index, PantsOptions, index => PantsChanged?.Invoke(index));
        SelectHairColorCommand = Choosing(index => SelectedHairColorIndex = index, HairColorOptions, index => HairColorChanged?.Invoke(index));
        SelectEyeColorCommand = Choosing(index => SelectedEyeColorIndex = index, EyeColorOptions, index => EyeColorChanged?.Invoke(index));
        SelectSkinToneCommand = Choosing(index => SelectedSkinToneIndex = index, SkinToneOptions, index => SkinToneChanged?.Invoke(index));
        GoBackCommand = new(GoBack);
        ResetCharacterCommand = new(ResetCharacter);
        SaveCharacterCommand = new(Save);
        // Marks can only be set once the lists are filled, as they sit on the options themselves.
        SelectFirst();
        if (requestCameraOwnership)
            XamlManager.SetCharacterRenderTextureCameraOwner(CameraOwner, true, true);
    }

    public event Action<int>? FaceChanged, HairChanged, OutfitChanged, HairColorChanged, EyeColorChanged, SkinToneChanged, ShirtChanged, PantsChanged;
    public event Action? ResetRequested, SaveRequested;

    public ObservableCollection<SelectionItem> HairOptions { get; } = [];
    public ObservableCollection<SelectionItem> OutfitOptions { get; } = [];
    public ObservableCollection<SelectionItem> ShirtOptions { get; } = [];
    public ObservableCollection<SelectionItem> PantsOptions { get; } = [];
    public ObservableCollection<ColorSelectionItem> HairColorOptions { get; } = [];
    public ObservableCollection<ColorSelectionItem> EyeColorOptions { get; } = [];
    public ObservableCollection<ColorSelectionItem> SkinToneOptions { get; } = [];

    public int TotalFaces { get; private set => SetProperty(ref field, value); } = 16;

    /// <summary>
    /// The counter label is worked out from this index, so its change is announced along with it.
    /// </summary>
    public int SelectedFaceIndex { get; private set => Change(ref field, value, nameof(SelectedFaceIndex), nameof(FaceCounterLabel)); }
    public int SelectedHairIndex { get; private set => Change(ref field, value, nameof(SelectedHairIndex)); }
    public int SelectedOutfitIndex { get; private set => Change(ref field, value, nameof(SelectedOutfitIndex)); }
    /// <summary>
    /// Setting this alone does not move the mark in the list; SyncShirtSelection does both. The
    /// same holds for the pants.
    /// </summary>
    public int SelectedShirtIndex { get; set => Change(ref field, value, nameof(SelectedShirtIndex)); }
    public int SelectedPantsIndex { get; set => Change(ref field, value, nameof(SelectedPantsIndex)); }
    public int SelectedHairColorIndex { get; private set => SetProperty(ref field, value); }
    public int SelectedEyeColorIndex { get; private set => SetProperty(ref field, value); }
    public int SelectedSkinToneIndex { get; private set => SetProperty(ref field, value); }

    public string FaceCounterLabel => $"{SelectedFaceIndex + 1} / {TotalFaces}";

    public DelegateCommand NextFaceCommand { get; }
    public DelegateCommand PrevFaceCommand { get; }
    public DelegateCommand SelectHairCommand { get; }
    public DelegateCommand SelectOutfitCommand { get; }
    public DelegateCommand SelectHairColorCommand { get; }
    public DelegateCommand SelectEyeColorCommand { get; }
    public DelegateCommand SelectSkinToneCommand { get; }
    public DelegateCommand SelectShirtCommand { get; }
    public DelegateCommand SelectPantsCommand { get; }
    public DelegateCommand GoBackCommand { get; }
    public DelegateCommand ResetCharacterCommand { get; }
    public DelegateCommand SaveCharacterCommand { get; }

    public void InitialiseFromController(int totalFaces, IReadOnlyList<string> hairLabels, IReadOnlyList<string> clothingNames)
    {
        // The total is set before the selection, because the face counter label is built from
        // both.
        TotalFaces = totalFaces;
        Fill(HairOptions, hairLabels);
        Fill(OutfitOptions, clothingNames);
        SelectFirst();
        Log.Info($"[CharacterEditorVM] Initialised from controller: {totalFaces} faces, {hairLabels.Count} hairs, {clothingNames.Count} outfits");
    }

    public void InitialiseColorOptions(IReadOnlyList<string> hairColorNames, IReadOnlyList<string> eyeColorNames, IReadOnlyList<string> skinToneNames)
    {
        // Each option starts with the same colour. A caller with real ones writes them into the
        // options afterwards, by index, since filling replaces the options.
        Fill(HairColorOptions, hairColorNames, "#888");
        Fill(EyeColorOptions, eyeColorNames, "#888");
        Fill(SkinToneOptions, skinToneNames, "#888");
        SelectedHairColorIndex = SelectedEyeColorIndex = SelectedSkinToneIndex = 0;
        Mark(HairColorOptions, 0);
        Mark(EyeColorOptions, 0);
        Mark(SkinToneOptions, 0);
    }

    public void UpdateOutfitOptions(IReadOnlyList<string> clothingNames)
    {
        Fill(OutfitOptions, clothingNames);
        // New options come unmarked, so the mark is set again. An index past the end of a shorter
        // list moves to its last entry.
        Mark(OutfitOptions, SelectedOutfitIndex = Within(OutfitOptions, SelectedOutfitIndex));
    }

    public void UpdateShirtOptions(IReadOnlyList<string> shirtNames)
    {
        Fill(ShirtOptions, shirtNames);
        SyncShirtSelection(SelectedShirtIndex);
    }

    public void UpdatePantsOptions(IReadOnlyList<string> pantsNames)
    {
        Fill(PantsOptions, pantsNames);
        SyncPantsSelection(SelectedPantsIndex);
    }

    public void SyncShirtSelection(int shirtIndex) => Mark(ShirtOptions, SelectedShirtIndex = Within(ShirtOptions, shirtIndex));
    public void SyncPantsSelection(int pantsIndex) => Mark(PantsOptions, SelectedPantsIndex = Within(PantsOptions, pantsIndex));
    /// <summary>
    /// A search result of -1 becomes 0. The inner Math.Max keeps the upper bound from falling below
    /// the lower one when there are no faces, which would make Math.Clamp throw.
    /// </summary>
    public void SyncFaceSelection(int faceIndex) => SelectedFaceIndex = Math.Clamp(faceIndex, 0, Math.Max(TotalFaces - 1, 0));

    /// <summary>
    /// The indices are taken as they come, without clamping, so the caller turns a failed search
    /// into a valid index first. One that no option has leaves its list without a mark.
    /// </summary>
    public void SyncSelectionsFromSwitcher(int outfitIndex, int hairIndex, int hairColorIndex, int eyeColorIndex, int skinToneIndex)
    {
        Mark(OutfitOptions, SelectedOutfitIndex = outfitIndex);
        Mark(HairOptions, SelectedHairIndex = hairIndex);
        Mark(HairColorOptions, SelectedHairColorIndex = hairColorIndex);
        Mark(EyeColorOptions, SelectedEyeColorIndex = eyeColorIndex);
        Mark(SkinToneOptions, SelectedSkinToneIndex = skinToneIndex);
    }

    protected override void Dispose(bool disposing)
    {
        // A room that is closed by somebody else gives the cameras back too.
        XamlManager.SetCharacterRenderTextureCameraOwner(CameraOwner, false);
        base.Dispose(disposing);
    }

    /// <summary>
    /// Takes the parameter as a number or as text: 3 and "3" both give 3, while null and text that
    /// is no number give null.
    /// </summary>
    internal static int? IndexOf(object? parameter) => parameter is int index || int.TryParse(parameter as string, out index) ? index : null;

    private void GoBack()
    {
        Log.Info("[CharacterEditorVM] GoBack");
        // The cameras are released before the close action runs, so whatever that action opens
        // finds them free.
        XamlManager.SetCharacterRenderTextureCameraOwner(CameraOwner, false);
        close?.Invoke();
    }

    private void ResetCharacter()
    {
        Log.Info("[CharacterEditorVM] ResetCharacter");
        // The marks go back to the start before the event, so that a listener which restores an
        // older look can set its own marks afterwards without losing them.
        SelectFirst();
        ResetRequested?.Invoke();
    }

    private void Save()
    {
        Log.Info("[CharacterEditorVM] SaveCharacter");
        // Listeners run to the end before the editor closes. An exception from one of them would
        // keep the close action from running.
        SaveRequested?.Invoke();
        close?.Invoke();
    }

    private void ShiftFace(int step)
    {
        // Without faces the remainder below would divide by zero.
        if (TotalFaces < 1)
            return;
        // Adding the total keeps the sum from going negative. With 16 faces, a step back from 0
        // gives 15 % 16 = 15, and a step on from 15 gives 32 % 16 = 0.
        SelectedFaceIndex = (SelectedFaceIndex + step + TotalFaces) % TotalFaces;
        FaceChanged?.Invoke(SelectedFaceIndex);
    }

    /// <summary>
    /// Only indices and marks change here; no change event is raised, so the figure stays as it is.
    /// </summary>
    private void SelectFirst()
    {
        SelectedFaceIndex = SelectedShirtIndex = SelectedPantsIndex = 0;
        SyncSelectionsFromSwitcher(0, 0, 0, 0, 0);
        Mark(ShirtOptions, 0);
        Mark(PantsOptions, 0);
    }

    private static DelegateCommand Choosing(Action<int> keep, IEnumerable<SelectionItem> options, Action<int> tell) => new(parameter =>
    {
        // A parameter that is no index makes the command do nothing.
        if (IndexOf(parameter) is not { } index)
            return;
        // Index and mark are set before the event, so a listener already sees the new selection.
        // The index is not checked against the list, so whoever runs the command must pass one
        // that exists.
        keep(index);
        Mark(options, index);
        tell(index);
    });

    /// <summary>
    /// The first name must be the property's own, since the call comes from here and not from its
    /// setter; the rest are properties that depend on it. An equal value announces nothing.
    /// </summary>
    private void Change(ref int field, int value, params ReadOnlySpan<string> names)
    {
        if (!SetProperty(ref field, value, names[0]))
            return;
        OnPropertiesChanged(names[1..]);
    }

    /// <summary>
    /// With two options, 5 becomes 1 and -1 becomes 0. An empty list gives 0.
    /// </summary>
    private static int Within(IReadOnlyCollection<SelectionItem> options, int index) => Math.Clamp(index, 0, Math.Max(options.Count - 1, 0));

    private static void Mark(IEnumerable<SelectionItem> options, int index)
    {
        foreach (var option in options)
            option.IsSelected = option.Index == index;
    }

    private static void Fill(ObservableCollection<SelectionItem> options, IReadOnlyList<string> names)
    {
        // The collection is emptied and not replaced, because the commands hold on to this
        // instance. Indices start at 0 again and follow the order of the names.
        options.Clear();
        for (var index = 0; index < names.Count; index++)
            options.Add(new(index, names[index]));
    }

    private static void Fill(ObservableCollection<ColorSelectionItem> options, IReadOnlyList<string> names, string? color)
    {
        options.Clear();
        for (var index = 0; index < names.Count; index++)
            options.Add(new(index, names[index], color));
    }
}
