namespace KEL;

/// <summary>A figure alone on its stage. What it is, and what turns it, comes from whoever opens this.</summary>
public sealed class CharacterPreviewViewModel : ViewModelBase
{
    private readonly Action<float>? rotate;
    private Action? dismiss;

    public CharacterPreviewViewModel(Node figure, Action? onClose, Action? onDismiss, Action? onPose, Action<float>? onRotate)
    {
        (Figure, dismiss, rotate) = (figure, onDismiss, onRotate);
        CloseCommand = new(() => onClose?.Invoke());
        PoseCommand = new(() =>
        {
            onPose?.Invoke();
            OnPropertyChanged(nameof(Pose));
        });
        RotateLeftCommand = new(() => Rotate(-30));
        RotateRightCommand = new(() => Rotate(30));
        SaveCommand = new(SavePhoto);
    }

    public Node Figure { get; }
    public string Pose => Scenery.HomePose;

    /// <summary>The paper behind them: what their top stands out from. Grey ones do before any colour.</summary>
    public Rgba? Paper => Figure.Get<SaveCharacter>()?.TopList.Find(part => part.Active)?.Get<SkinnedRenderer>()?.Shared.FirstOrDefault() is { } cloth
        ? KELDressingCustomColorPicker.Opposite(cloth.Color("_BaseColor")) : null;

    public DelegateCommand CloseCommand { get; }
    public DelegateCommand PoseCommand { get; }
    public DelegateCommand RotateLeftCommand { get; }
    public DelegateCommand RotateRightCommand { get; }
    public DelegateCommand SaveCommand { get; }

    /// <summary>A photo is being taken: nothing but the figure and its stage is seen.</summary>
    public bool IsSaving { get; private set => SetProperty(ref field, value); }
    public string SaveStatus { get; private set => SetProperty(ref field, value); } = "";

    public void Rotate(float degrees)
    {
        if (!IsSaving)
            rotate?.Invoke(degrees);
    }

    /// <summary>Gives back what the opener changed, once.</summary>
    public void Dismiss()
    {
        var once = dismiss;
        dismiss = null;
        once?.Invoke();
    }

    protected override void Dispose(bool disposing)
    {
        Dismiss();
        base.Dispose(disposing);
    }

    private void SavePhoto()
    {
        if (IsSaving)
            return;
        (IsSaving, SaveStatus) = (true, "");
        CardCapture.Take($"Character_{DateTime.Now:yyyyMMdd_HHmmss_fff}.png", () => IsSaving = false,
            place => SaveStatus = place is null ? "Could not save photo" : $"Saved to {place}");
    }
}
