/*
 * Lets the player build a setlist from their songs and save it under a name. The children of
 * setlist are the working state: their order is the playing order, and Chosen reads them afresh
 * each time. Ticking, taking out and moving songs change those children, after which ShowCount
 * renumbers them; the first two also refill the songs on offer. Nothing reaches the database until
 * ConfirmSetlist has passed its checks and calls Store.
 */
namespace KEL;

/// <summary>Puts songs in the order in which they are played.</summary>
[PopupTemplate("CreateSetlist", Layer = "ZuvadaVaziWindow")]
public sealed class CreateSetlist : SceneComponent
{
    private const string AllSongs = "All Songs";
    /// <summary>
    /// Also decides whether leaving asks first: a shorter list is dropped without a question. The
    /// popup in ConfirmSetlist spells out "four", so the two have to change together.
    /// </summary>
    internal const int FewestSongs = 4;

    /// <summary>
    /// In the same order as the options of tFilter, whose selected index is used to look a record
    /// up here.
    /// </summary>
    private List<Discs> records = [];

    /// <summary>The player's albums and EPs, and every song.</summary>
    public UiDropDown tFilter { get; private set; } = null!;

    /// <summary>What can still be added. A tick adds a song.</summary>
    public SongListView songs { get; private set; } = null!;

    /// <summary>Holds a <see cref="SetlistSong"/> for each song, the first one first. A press takes it out.</summary>
    public UiElement setlist { get; private set; } = null!;

    /// <summary>Takes a song's place and its new one.</summary>
    public DelegateCommand<(int From, int To)> Move { get; private set; } = null!;

    public UiInput setName { get; private set; } = null!;
    public UiText Count { get; private set; } = null!;
    public UiButton Confirm { get; private set; } = null!;
    public UiButton Cancel { get; private set; } = null!;

    private IEnumerable<SetlistSong> Chosen => setlist.Children.OfType<SetlistSong>();

    public void getDiscs()
    {
        records = Db.Query<Discs>("SELECT * FROM Discs WHERE Artist = ? AND DiscFormat IN ('Album', 'EP') ORDER BY rowid DESC", GameManager.bandName);
        tFilter.Options = [.. records.Select(disc => $"{disc.Title}\n{disc.DiscFormat}"), AllSongs];
    }

    public void getSongs()
    {
        const string columns = "s.SongID, s.Song, s.Genre, s.Recorded, s.RecordedQuality, s.RecordCompanyId, s.ownsMasters";
        // "All Songs" is the option after the last record, so its index finds nothing here and the
        // second query runs. With three records it is index 3, while the records are 0 to 2.
        var rows = records.ElementAtOrDefault(tFilter.Selected) is { } disc
            ? Db.Query<Songs>($"SELECT {columns} FROM Songs s JOIN songsdiscs l ON l.SongID = s.SongID WHERE l.DiscID = ?", disc.DiscID)
            : Db.Query<Songs>($"SELECT {columns} FROM Songs s WHERE s.Band = ? ORDER BY s.rowid DESC", GameManager.bandName);
        // Songs already in the setlist are held back, so none can be ticked a second time.
        songs.Fill(rows.Where(song => Chosen.All(chosen => chosen.SongId != song.SongID)).Select(song => new SongListViewItem(song) { IsForRecord = false }));
    }

    /// <summary>
    /// The first check that fails shows its popup and leaves the screen open with the list intact.
    /// </summary>
    public void ConfirmSetlist()
    {
        var chosen = Chosen.ToList();
        if (chosen.Count < FewestSongs)
        {
            UIMaster.ShowPopupNoPause("More Songs", "You need at least four songs to create a setlist.");
        }
        else if (string.IsNullOrWhiteSpace(setName.Text))
        {
            UIMaster.ShowPopupNoPause("Setlist Name", "The field is blank. You must give the setlist a name.");
        }
        else if (IsTaken(setName.Text))
        {
            UIMaster.ShowPopupNoPause("Duplicate Name", "You already have a setlist with this name.");
        }
        else
        {
            Store(setName.Text, chosen.ConvertAll(song => song.SongId));
            ZuvadaVazi.instance?.GetSetlists(setName.Text);
            Shell.Leave(this);
        }
    }

    /// <summary>
    /// PlayableSetlists is pasted in front of AND, so it has to end inside a WHERE condition.
    /// </summary>
    private static bool IsTaken(string name) => Db.ExecuteScalar<int>($"SELECT EXISTS ({LiveBand.PlayableSetlists} AND Setlist = ?)", name) == 1;

    /// <summary>The stored figures count one song more than there is; a show works out its own.</summary>
    private static void Store(string name, List<int> songs)
    {
        var db = Db;
        db.InTransaction(() =>
        {
            db.Execute("INSERT INTO Setlists (Setlist, Tracks) VALUES (?, ?)", name, songs.Count + 1);
            // Read before the songs go in, because each further insert changes the last row id.
            var id = db.getLastInsertRowId();
            // No position is stored with a song; the rows are only inserted in playing order.
            foreach (var song in songs)
                db.Execute("INSERT INTO Setlists_Songs (SetlistId, SongId) VALUES (?, ?)", id, song);
            // Runs once the song rows exist, as it sums over them. Each song counts with the
            // better of its recorded and written quality, a missing one as 0. Four songs of 80,
            // 70, 60 and 90 make 300, divided by Tracks = 5 gives 60.
            db.Execute("""
                UPDATE Setlists SET Quality = ROUND((SELECT COALESCE(SUM(MAX(COALESCE(s.RecordedQuality, 0), COALESCE(s.WrittenQuality, 0))), 0)
                    FROM Setlists_Songs l JOIN Songs s ON s.SongID = l.SongId WHERE l.SetlistId = Setlists.RecId) / Tracks, 2) WHERE RecId = ?
                """, id);
        });
        GameManager.SaveGame();
    }

    protected override void Created()
    {
        setName = new UiInput(nameof(setName), Object)
        {
            MaxLength = 60, Placeholder = "A name for the setlist", Text = Titles.Numbered(number => $"Setlist {number}", IsTaken)
        };
        Count = new UiText(nameof(Count), Object);
        setlist = new UiElement(nameof(setlist), Object);
        Move = new DelegateCommand<(int From, int To)>(way => Put(way.From, way.To));
        tFilter = new UiDropDown(nameof(tFilter), Object);
        songs = new SongListView(Object);
        Confirm = Object.AddButton(nameof(Confirm), "Save Setlist", ConfirmSetlist);
        Cancel = Object.AddButton(nameof(Cancel), "Cancel", AskToLeave);
        // The records come first, since getSongs looks the selected one up. The handlers are added
        // only after this first fill, so it doesn't set them off.
        getDiscs();
        getSongs();
        tFilter.Changed.Add(_ => getSongs());
        songs.SelectionChanged.Add(TakeTicked);
        ShowCount();
    }

    /// <summary>A list that could be saved isn't dropped unasked.</summary>
    private void AskToLeave()
    {
        if (Chosen.Count() < FewestSongs)
            Shell.Leave(this);
        else
            Shell.Question("Drop this setlist?", "It isn't saved yet.", "Drop it", "Keep editing", () => Shell.Leave(this), isLoss: true);
    }

    private void TakeTicked()
    {
        var ticked = songs.Selected;
        if (ticked.Count == 0)
            return;
        foreach (var song in ticked)
            new SetlistSong(song.rowid, song.Song, song.Genre, setlist).Clicked.Add(() => TakeOut(song.rowid));
        ShowCount();
        // Comes after the ticked songs have joined the setlist, so that the refill leaves them
        // out.
        getSongs();
    }

    private void TakeOut(int song)
    {
        // Has to be gone before the next two calls, which read Chosen: the rest is renumbered and
        // the song is on offer again.
        Chosen.First(chosen => chosen.SongId == song).DestroyNow();
        ShowCount();
        getSongs();
    }

    private void Put(int from, int to)
    {
        // The place counts from 0, the Number on a row from 1: the third song is moved with from =
        // 2. The songs on offer stay the same, so only the numbers are redone.
        setlist.Children[from].Index = to;
        ShowCount();
    }

    private void ShowCount()
    {
        foreach (var (song, number) in Chosen.Select((song, number) => (song, number + 1)))
            song.Number = number;
        Count.Text = setlist.Children.Count switch { 0 => "Nothing to play yet", 1 => "1 song", var count => $"{count} songs" };
    }
}

public sealed class SetlistSong(int id, string title, string genre, SceneObject list) : UiButton(title, list)
{
    public int SongId => id;
    public string Title => Name;
    public string Genre => genre;
    public string Act => GameManager.bandName;

    /// <summary>Its place, from 1.</summary>
    public int Number { get; set => Change(ref field, value); }
}
