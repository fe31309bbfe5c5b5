using System.Numerics;

namespace KEL;

/// <summary>What of a figure is seen: a point of its picture, as shares from the top left, and how much larger than the whole.</summary>
public readonly record struct Closeness(float Across, float Down, float Factor)
{
    public static Closeness Whole { get; } = new(0.5f, 0.5f, 1);
}

/// <summary>
/// The dressing room. It changes the player's own figure at once, and their saved look only when they say so. The artist of a
/// new career gets their looks in it too.
/// </summary>
public sealed partial class KELMainWardrobeEditor : SceneComponent
{
    private SaveCharacter character = null!;
    private Action? onUserClose;
    private string editingGender = "";
    private Quaternion initialRotation;
    private double noticeUntil, toastUntil;

    static KELMainWardrobeEditor() => GameManager.OnLeaveCareer(() => GameManager.ActiveChar?.Get<KELMainWardrobeEditor>()?.Close());

    public KELDressingRoomViewModel ViewModel { get; private set; } = null!;
    public bool IsOpen { get; private set; }

    /// <summary>The figure is still the one that the room was opened for.</summary>
    public bool IsCurrentCharacter => character.Object.IsAlive && GameManager.ActiveChar == character.Object && Attributes.gender == editingGender;

    /// <summary>Opens the room for the figure of the running career.</summary>
    /// <returns>False where there is none to dress.</returns>
    public static bool TryOpen(Action? onClosed)
    {
        if (!GameManager.isGameActive || Attributes.gender is not ("Male" or "Female"))
            return false;
        if (SaveCharacter.OfPlayer is not { } rig || !Db.IsOpen)
        {
            Log.Warn("Dressing Room requires a loaded career and the configured portrait camera.");
            return false;
        }
        return Of(rig).TryOpen(onClosed, begin: null);
    }

    /// <summary>Opens it for an artist whose career hasn't begun.</summary>
    internal static bool TryOpenForNewArtist(Action goBack, Action begin) => SaveCharacter.OfPlayer is { } rig && Of(rig).TryOpen(goBack, begin);

    private static KELMainWardrobeEditor Of(SaveCharacter rig) => rig.Object.Get<KELMainWardrobeEditor>() is { IsOpen: true } open ? open
        : rig.Object.Add<KELMainWardrobeEditor>(room => room.character = rig);

    private bool TryOpen(Action? onClosed, Action? begin)
    {
        try
        {
            Open(onClosed, begin);
            return true;
        }
        catch (Exception failure) when (failure is InvalidOperationException or DatabaseException)
        {
            Log.Fault("Dressing Room could not open", failure);
            Close();
            return false;
        }
    }

    private void Open(Action? onClosed, Action? begin)
    {
        if (IsOpen)
            return;
        KELNewHairInstaller.Ensure(character);
        (editingGender, onUserClose, initialRotation) = (Attributes.gender, onClosed, ((Node)character.Object).Rotation);
        KELStageLookPromotion.GrantToCurrentCareer(preserveEquipped: true);
        FindGarments();
        ViewModel = new(CloseFromUi, index => Equip(shoes[index], "Shoes"), shoes, requestCameraOwnership: false)
        {
            Figure = (Node)character.Object, BeginRequested = begin is null ? null : () => Begin(begin)
        };
        thumbnails = new(character);
        InitializeDressingRoom();
        IsOpen = true;
        Shell.Open(ViewModel);
    }

    private void Begin(Action begin)
    {
        if (!IsOpen)
            return;
        Close();
        begin();
    }

    /// <summary>Closes the room, whoever wants it to. The look stays as it is.</summary>
    public void Close()
    {
        onUserClose = null;
        thumbnails?.Dispose();
        thumbnails = null;
        // With it go the pictures of all that could be worn.
        Destroy();
        if (!IsOpen)
            return;
        IsOpen = false;
        if (character.Object is Node { IsAlive: true } figure)
            figure.Rotation = initialRotation;
        ViewModel.CustomColor.Close();
        Shell.Leave(ViewModel);
    }

    /// <summary>The player leaves the room.</summary>
    public void CloseFromUi()
    {
        var then = onUserClose;
        Close();
        then?.Invoke();
    }

    protected override void Frame()
    {
        if (!IsOpen)
            return;
        if (!IsCurrentCharacter)
        {
            Close();
            return;
        }
        if (FrameClock.Real > noticeUntil)
            ViewModel.ShowNotice("");
        if (FrameClock.Real > toastUntil)
            ViewModel.ShowToast("");
        PictureNextOption();
    }

    /// <summary>The figure alone, without the room.</summary>
    public void ShowFullScreen() => XamlManager.ShowCharacterPreview();

    /// <summary>Brings into sight what a tab is about.</summary>
    public void FrameTab(string tab)
    {
        (float Factor, string[] Bones) view = IsNewArtist && ViewModel.IsFace ? (1, []) : tab switch
        {
            "Hairstyle" or "Hair Color" => (2.1f, ["Head"]),
            "Beard" or "Eyebrows" or "Nose" or "Eyes" or "Eye Shape" or "Face" => (2.6f, ["Head"]),
            "Face Shape" => (2.3f, ["Head"]),
            "Shoes" => (1.7f, ["LeftFoot", "RightFoot"]),
            "Chest" => (1.6f, ["Chest", "Head"]),
            "Left Arm" => (2.1f, ["LeftLowerArm"]),
            "Right Arm" => (2.1f, ["RightLowerArm"]),
            "Left Hand" => (2.5f, ["LeftHand"]),
            "Right Hand" => (2.5f, ["RightHand"]),
            _ => (1, [])
        };
        var figure = (Node)character.Object;
        Vector3[] places = [.. view.Bones.Select(bone => figure.Get<Animator>()?.Bone(bone)?.WorldPosition).OfType<Vector3>()];
        ViewModel.Closeness = places.Length == 0 ? Closeness.Whole with { Factor = view.Factor }
            : Figures.SeenAt(places.Aggregate(Vector3.Add) / places.Length - figure.WorldPosition, view.Factor);
    }
}
