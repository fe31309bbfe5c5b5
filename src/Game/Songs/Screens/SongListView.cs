namespace KEL;

/// <summary>Songs that can be ticked. Those whose masters another label owns can't.</summary>
public sealed class SongListView : UiElement
{
    public SongListView(SceneObject parent) : base(nameof(SongListView), parent) => Toggle = new DelegateCommand<SongListViewItem>(OnToggle);

    public IReadOnlyList<SongListViewItem> Items { get; private set => Change(ref field, value); } = [];

    public DelegateCommand<SongListViewItem> Toggle { get; }

    /// <summary>A tick came or went, or the list has others.</summary>
    public UiEvent SelectionChanged { get; } = new();

    public List<SongListViewItem> Selected => [.. Items.Where(item => item.ItemSelected)];

    public void Fill(IEnumerable<SongListViewItem> items)
    {
        Items = [.. items];
        SelectionChanged.Raise();
    }

    private void OnToggle(SongListViewItem item)
    {
        if (item.isDisabled) return;
        if (!item.ItemSelected && item.IsHeldByLabel)
        {
            var owner = Db.ExecuteScalar<string>("SELECT Name FROM recordlabels WHERE RecordCompanyId = ?", item.RecordLabelID);
            UIMaster.ShowPopupNoPause("Masters Owned", $"{owner ?? "Another label"} owns the masters for this song.");
            return;
        }
        item.ItemSelected = !item.ItemSelected;
        SelectionChanged.Raise();
    }
}

public sealed class SongListViewItem(Songs song) : WizardRow
{
    public const string Columns = "SongID, Song, Genre, Recorded, RecordedQuality, RecordCompanyId, ownsMasters";

    private bool itemSelected;

    public int rowid => song.SongID;
    public string Song { get; } = song.Song.Replace("\\n", "\n");
    public string Genre => song.Genre;
    public string Act => GameManager.bandName;
    public bool isRecorded => song.Recorded;
    public string QualityText => song.Recorded ? MathF.Round(song.RecordedQuality).ToString() : "";

    /// <summary>Who owns the masters; 0 for nobody.</summary>
    public int RecordLabelID => song.RecordCompanyId;

    /// <summary>To be played live: whoever owns the masters has no say in it.</summary>
    public bool IsForStage { get; init; }

    public bool IsHeldByLabel => !IsForStage && !song.ownsMasters && RecordLabelID != 0 && RecordLabelID != Attributes.recordLabelID;
    public string Status => isDisabled ? "On the album" : IsHeldByLabel ? "Masters owned" : isRecorded ? "Recorded" : "Not recorded";
    public string StatusColor => isDisabled ? "#A098B5" : IsHeldByLabel ? "#FF000F" : isRecorded ? "#67FF00" : "#A098B5";

    /// <summary>The tick can't be changed.</summary>
    public bool isDisabled { get; private set; }

    public bool ItemSelected { get => itemSelected; set => Set(ref itemSelected, value); }

    public SongListViewItem Locked()
    {
        isDisabled = ItemSelected = true;
        return this;
    }
}
