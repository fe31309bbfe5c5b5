using System.Collections.ObjectModel;

namespace KEL;

/// <summary>Where the player writes a post: freely, about other acts, or for a record of their own.</summary>
public sealed partial class VedizaNewPostViewModel : ViewModelBase
{
    public enum VedizaPostType { Freestyle, Flatter, Insult, Promote }

    /// <summary>A record that may be promoted.</summary>
    public sealed class Record
    {
        public string Title { get; set; } = "";
        public string DiscFormat { get; set; } = "";
        public int DiscID { get; set; }
        public bool Released { get; set; }
        public string? Genre { get; set; }
        public int yearRelease { get; set; }
        public bool VedizaPromo { get; set; }
        public int RealYear => UIMaster.ConvertGameYearToRealYear(yearRelease);
        public string Detail => $"{Genre} • {RealYear}{(Released ? "" : " • Not out yet")}{(VedizaPromo ? " • Promoted" : "")}";
    }

    private const int Longest = 280;

    private readonly MainViewModel main;
    private Routine? activeRoutine;
    private bool isDisposed;

    public VedizaNewPostViewModel(MainViewModel main)
    {
        ArgumentNullException.ThrowIfNull(main);
        this.main = main;
        PostCommand = new(Post, () => CanPostContent && !IsLoading);
        CancelCommand = new(GoBack);
        ChangePostTypeCommand = new(name =>
        {
            if (Enum.TryParse<VedizaPostType>(name as string, out var type))
                SelectedPostType = type;
        });
        OpenRecordPickerCommand = new(() => IsRecordPickerOpen = true);
        ConfirmRecordCommand = new(() =>
        {
            if (SelectedRecord is null)
                main.ShowErrorToast(NoRecord);
            else
                IsRecordPickerOpen = false;
        });
        CancelRecordPickerCommand = new(() => (SelectedRecord, IsRecordPickerOpen) = (null, false));
        SelectTagFromPopupCommand = new(tag =>
        {
            InsertTag($"{tag}");
            ClosePopup();
        });
        KeyCommand = new(key => HandleKeyPress($"{key}"), _ => IsSuggestionPopupOpen);
        AddImageCommand = new(AddImage);
        RemoveImageCommand = new(RemoveImage);
        LoadArtists();
    }

    public DelegateCommand PostCommand { get; }
    public DelegateCommand CancelCommand { get; }
    public DelegateCommand ChangePostTypeCommand { get; }
    public DelegateCommand OpenRecordPickerCommand { get; }
    public DelegateCommand ConfirmRecordCommand { get; }
    public DelegateCommand CancelRecordPickerCommand { get; }
    public DelegateCommand SelectTagFromPopupCommand { get; }
    public DelegateCommand AddImageCommand { get; }
    public DelegateCommand RemoveImageCommand { get; }

    /// <summary>For keys that mean something else while names are offered.</summary>
    public DelegateCommand KeyCommand { get; }

    public string PostContent
    {
        get;
        set
        {
            if (!SetProperty(ref field, value ?? ""))
                return;
            OnPropertyChanged(nameof(CharacterCount));
            OnPropertyChanged(nameof(CountText));
            ReadTags();
            UpdateSuggestions();
            if (field is [.., ' ' or '\n' or '\r'] && ActTags.WordAt(field, CaretIndex) is var word && (!word.StartsWith('@') || word == "@"))
                ClosePopup();
        }
    } = "";

    public int CaretIndex
    {
        get;
        set
        {
            if (SetProperty(ref field, value))
                UpdateSuggestions();
        }
    }

    public VedizaPostType SelectedPostType
    {
        get;
        set
        {
            if (!SetProperty(ref field, value))
                return;
            OnPropertyChanged(nameof(Prompt));
            OnPropertyChanged(nameof(ActsField));
            OnPropertyChanged(nameof(RecordField));
            if (value != VedizaPostType.Promote)
                (SelectedRecord, IsRecordPickerOpen) = (null, false);
            if (value is VedizaPostType.Freestyle or VedizaPostType.Promote)
                ClosePopup();
            if (value == VedizaPostType.Promote && LatestFormat() is { } format && format != SelectedFormat)
                SelectedFormat = format;
            else
                LoadRecords();
            JudgePost();
        }
    }

    public Record? SelectedRecord
    {
        get;
        set
        {
            if (SetProperty(ref field, value))
                JudgePost();
        }
    }

    public string SelectedFormat
    {
        get;
        set
        {
            if (value is null || !SetProperty(ref field, value))
                return;
            LoadRecords();
            SelectedRecord = null;
        }
    } = "Album";

    public bool IsLoading
    {
        get;
        private set
        {
            if (SetProperty(ref field, value))
                PostCommand.RaiseCanExecuteChanged();
        }
    }

    public bool IsRecordPickerOpen { get; private set => SetProperty(ref field, value); }

    public static IReadOnlyList<string> AvailableFormats { get; } = ["Album", "EP", "Single"];
    public ObservableCollection<Record> AvailableRecords { get; } = [];
    public bool HasAvailableRecords => AvailableRecords.Count > 0;

    public int CharacterCount => PostContent.Length;
    public string CountText => $"{CharacterCount}/{Longest}";

    public Visibility ActsField => PostTypeToVisibilityConverter.Convert(SelectedPostType, "ComplimentOrInsult");
    public Visibility RecordField => PostTypeToVisibilityConverter.Convert(SelectedPostType, "Promote");

    /// <summary>What a promotion brings, and takes.</summary>
    public string EffortNote { get; } = GameManager.hasVorirOvavo()
        ? $"Some of your followers buy a record the first time you promote it. {PlayerActions.EffortNote("Promoting a record", PostEffects.PromotionEffort)}"
        : "Your followers can only buy your records once you've joined the digital store.";

    public string Prompt => SelectedPostType switch
    {
        VedizaPostType.Flatter => "Say something nice. Name an act with @.",
        VedizaPostType.Insult => "Say it to their face. Name an act with @.",
        VedizaPostType.Promote => "Tell people why they need this record.",
        _ => "What's happening?"
    };

    public bool CanPostContent => (!string.IsNullOrWhiteSpace(PostContent) || HasAttachedImage) && CharacterCount <= Longest
        && (SelectedPostType != VedizaPostType.Promote || SelectedRecord is not null);

    protected override void Dispose(bool disposing)
    {
        isDisposed = true;
        activeRoutine?.Stop();
        base.Dispose(disposing);
    }

    /// <summary>The list of records closes before the post is given up.</summary>
    private void GoBack()
    {
        if (IsRecordPickerOpen)
        {
            CancelRecordPickerCommand.Execute(null);
            return;
        }
        Shell.LeaveWriting(!string.IsNullOrWhiteSpace(PostContent) || HasAttachedImage, () =>
        {
            ClearAllData();
            Shell.Leave(this);
        });
    }

    private void JudgePost()
    {
        OnPropertyChanged(nameof(CanPostContent));
        PostCommand.RaiseCanExecuteChanged();
    }

    /// <summary>The player's records of a format, the newest first.</summary>
    internal static List<Record> RecordsOf(string format) => Db.Query<Record>("""
        SELECT DiscID, Title, DiscFormat, Released, Genre, yearRelease, COALESCE(VedizaPromo, 0) AS VedizaPromo FROM Discs
        WHERE Artist = ? AND DiscFormat = ? ORDER BY yearRelease DESC, DiscID DESC
        """, GameManager.bandName, format);

    /// <summary>What is new is what most posts are about.</summary>
    private static string? LatestFormat() => Db.ExecuteScalar<string>(
        "SELECT DiscFormat FROM Discs WHERE Artist = ? AND DiscFormat IN ('Album', 'EP', 'Single') ORDER BY yearRelease DESC, DiscID DESC LIMIT 1",
        GameManager.bandName);

    private void LoadRecords()
    {
        AvailableRecords.Clear();
        if (SelectedPostType != VedizaPostType.Promote)
            return;
        foreach (var record in RecordsOf(SelectedFormat))
            AvailableRecords.Add(record);
        if (!HasAvailableRecords)
            main.ShowInfoToast($"No {SelectedFormat}s available for promotion");
        OnPropertyChanged(nameof(HasAvailableRecords));
    }

    private void ClearAllData()
    {
        (PostContent, CaretIndex, SelectedRecord, AttachedImagePath, IsRecordPickerOpen) = ("", 0, null, "", false);
        ClosePopup();
    }
}
