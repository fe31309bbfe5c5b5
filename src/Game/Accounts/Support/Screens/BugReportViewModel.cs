namespace KEL;

/// <summary>A problem in the player's own words, with pictures of it and the career in which it came up.</summary>
public sealed partial class BugReportViewModel : ViewModelBase
{
    private const string Warning = "\uf071", Image = "\uf03e";

    private readonly MainViewModel main;
    private readonly CancellationTokenSource closing = new();

    public BugReportViewModel(MainViewModel main)
    {
        this.main = main;
        AvailableSaveSlots = GameManager.isGameActive ? [] : [.. Enumerable.Range(1, GameManager.SlotCount).Where(slot => SaveFiles.Of(slot).Any())];
        SlotNames = [.. AvailableSaveSlots.Select(NameOf)];
        AttachScreenshotsCommand = new DelegateCommand(AttachScreenshots);
        RemoveScreenshotCommand = new DelegateCommand<SupportFile>(RemoveScreenshot);
        UploadSaveFileCommand = new DelegateCommand(TryLoadSaveFromDisk);
        RemoveSaveFileCommand = new DelegateCommand(RemoveSaveFile);
        SubmitCommand = new DelegateCommand(() => _ = Submit(), () => !IsSubmitting);
        CancelCommand = new DelegateCommand(() => Shell.LeaveWriting(!string.IsNullOrWhiteSpace(BugDescription), () => Shell.Leave(this)));
    }

    public IReadOnlyList<string> IssueTypes { get; } = ["Crash or freeze", "Lost progress", "Wrong numbers", "Display", "Sound", "Online", "Other"];

    /// <summary>None until the player has chosen.</summary>
    public string? IssueType
    {
        get;
        set
        {
            if (SetProperty(ref field, value))
                ErrorMessage = "";
        }
    }

    public string BugDescription
    {
        get;
        set
        {
            if (SetProperty(ref field, value))
                ErrorMessage = "";
        }
    } = "";

    /// <summary>The slots that hold something; only asked for while no career is open.</summary>
    public IReadOnlyList<int> AvailableSaveSlots { get; }

    public IReadOnlyList<string> SlotNames { get; }
    public bool IsSaveSlotSelectionVisible => AvailableSaveSlots.Count > 0;

    /// <summary>Its place among <see cref="AvailableSaveSlots"/>. What was attached belongs to the slot before.</summary>
    public int SelectedSlot
    {
        get;
        set
        {
            if (SetProperty(ref field, value))
                RemoveSaveFile();
        }
    }

    /// <summary>Why it wasn't sent; empty when nothing is wrong.</summary>
    public string ErrorMessage { get; private set => SetProperty(ref field, value); } = "";

    public bool IsSubmitting
    {
        get;
        private set
        {
            if (SetProperty(ref field, value))
                SubmitCommand.RaiseCanExecuteChanged();
        }
    }

    /// <summary>How far it has come while it is sent.</summary>
    public string UploadStatus { get; private set => SetProperty(ref field, value); } = "";

    public DelegateCommand AttachScreenshotsCommand { get; }
    public DelegateCommand<SupportFile> RemoveScreenshotCommand { get; }
    public DelegateCommand UploadSaveFileCommand { get; }
    public DelegateCommand RemoveSaveFileCommand { get; }
    public DelegateCommand SubmitCommand { get; }
    public DelegateCommand CancelCommand { get; }

    /// <summary>There is a career whose files could go along.</summary>
    public bool HasCareer => Slot > 0;

    private int Slot => GameManager.isGameActive ? GameManager.savefileNum : AvailableSaveSlots.ElementAtOrDefault(SelectedSlot);

    /// <summary>Of the career that the problem is about.</summary>
    private string GameId => GameManager.isGameActive ? Attributes.gameID : HasCareer ? new SaveSlot(Slot).GameId : "";

    /// <summary>Ends what is still being sent.</summary>
    protected override void Dispose(bool disposing)
    {
        closing.Cancel();
        base.Dispose(disposing);
    }

    private string MissingParts() => (string.IsNullOrWhiteSpace(BugDescription), IssueType is null) switch
    {
        (true, true) => "Please add a bug description and select an issue type.",
        (true, false) => "Please add a bug description.",
        (false, true) => "Please select an issue type.",
        _ => ""
    };

    private static string NameOf(int slot) => new SaveSlot(slot).Summary.Title is var title && title == $"Save {slot}" ? title : $"Save {slot} • {title}";
}
