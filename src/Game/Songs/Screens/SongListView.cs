namespace KEL;

/// <summary>Songs that can be ticked, but for those whose masters another label owns; or record labels.</summary>
public sealed class SongListView : UiElement, ISelfAnswering
{
    public SongListView(SceneObject parent) : base(nameof(SongListView), parent) => Toggle = new DelegateCommand<SongListViewItem>(OnToggle);

    public IReadOnlyList<SongListViewItem> Items { get; private set => Change(ref field, value); } = [];

    public DelegateCommand<SongListViewItem> Toggle { get; }

    /// <summary>A tick came or went, or the list has others.</summary>
    public UiEvent SelectionChanged { get; } = new();

    public List<SongListViewItem> Selected => [.. Items.Where(item => item.ItemSelected)];
    public string CountText => Selected.Count == 1 ? "1 song selected" : $"{Selected.Count} songs selected";

    public void Fill(IEnumerable<SongListViewItem> items)
    {
        Items = [.. items];
        var isSame = Items.DistinctBy(item => item.Status).Count() == 1;
        foreach (var item in Items)
            item.IsUsual = isSame;
        SelectionChanged.Raise();
    }

    void ISelfAnswering.AnswerItself(Func<int, int> choose)
    {
        foreach (var item in Items.Where(_ => choose(2) == 0))
            Toggle.Execute(item);
    }

    private void OnToggle(SongListViewItem item)
    {
        if (item.isDisabled)
            return;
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

public sealed class SongListViewItem(Songs song) : Observable
{
    public const string Columns = "SongID, Song, Genre, Recorded, RecordedQuality, WrittenQuality, RecordCompanyId, ownsMasters";

    private bool itemSelected;

    /// <summary>A record label in place of a song.</summary>
    /// <param name="lacks">What the player hasn't got that it wants; empty when it may say yes.</param>
    public static SongListViewItem Of(RecordLabels label, string lacks) =>
        new(new Songs { Song = label.Label, Genre = $"{label.Size} • {label.Location}", RecordCompanyId = label.Recid })
        {
            isRecordLabel = true, Lacks = lacks
        };

    public bool isRecordLabel { get; private init; }
    private string Lacks { get; init; } = "";

    public int rowid => song.SongID;
    public string Song { get; } = song.Song.Replace("\\n", "\n");
    public string Genre => song.Genre;
    public string Act => GameManager.bandName;
    public bool isRecorded => song.Recorded;

    /// <summary>Of the recording, or of what is written until there is one. Labels have none.</summary>
    public string QualityText => (song.Recorded ? song.RecordedQuality : song.WrittenQuality) is > 0 and var quality ? MathF.Round(quality).ToString() : "";

    public string QualityUnit => song.Recorded ? "QUALITY" : "WRITING";

    /// <summary>Who owns the masters; 0 for nobody. On a label's row, the label.</summary>
    public int RecordLabelID => song.RecordCompanyId;

    /// <summary>A record needs the masters. To be played live or thrown away, a song doesn't.</summary>
    public bool IsForRecord { get; init; } = true;

    public bool IsHeldByLabel => !isRecordLabel && isRecorded && IsForRecord && song.IsHeldByLabel;
    public string Status => isRecordLabel ? Lacks == "" ? "May like it" : Lacks
        : isDisabled ? "On the album"
        : IsHeldByLabel ? "Masters owned"
        : isRecorded ? "Recorded"
        : "Not recorded";
    public string? StatusColor => isRecordLabel ? Lacks == "" ? Tone.Good : Tone.Quiet
        : IsUsual ? null : isDisabled ? Tone.Quiet : IsHeldByLabel ? Tone.Bad : isRecorded ? Tone.Good : Tone.Quiet;

    /// <summary>All songs of the list are in this state.</summary>
    public bool IsUsual { get; set; }

    /// <summary>The tick can't be changed.</summary>
    public bool isDisabled { get; private set; }

    public bool ItemSelected { get => itemSelected; set => Change(ref itemSelected, value); }

    public SongListViewItem Locked()
    {
        isDisabled = ItemSelected = true;
        return this;
    }
}
