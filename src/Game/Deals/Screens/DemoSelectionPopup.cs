/*
 * Lets the player name a demo and choose its songs, then goes on to the choice of a studio.
 * Created suggests a free title and fills the list from the database; changes of selection update
 * the counter. Confirming checks title and songs, creates the demo and only then opens the studios
 * with the chosen song IDs.
 */
namespace KEL;

/// <summary>Puts some songs on a demo, on the way into a studio.</summary>
[PopupTemplate("DemoSelection", Layer = "Foremost")]
public sealed class DemoSelectionPopup : SceneComponent
{
    public UiInput tDemoTitleText { get; private set; } = null!;
    public SongListView tSongListView { get; private set; } = null!;
    public UiText NumSongsSelected { get; private set; } = null!;
    public UiButton Confirm { get; private set; } = null!;
    public UiButton Cancel { get; private set; } = null!;

    /// <summary>Stands in place of the list while it is empty.</summary>
    public UiElement Nothing { get; private set; } = null!;

    public string Hint { get; } =
        $"Up to {DemoManager.MostSongs} songs you haven't recorded yet. Labels go by the average quality. A song can only go on one demo, but you can still record it later.";

    protected override void Created()
    {
        // IsTaken is handed to the numbering so that the suggested title can avoid those already
        // in the demo table.
        tDemoTitleText = new UiInput(nameof(tDemoTitleText), Object) { MaxLength = 60, Text = Titles.Numbered(number => $"Demo {number}", IsTaken) };
        NumSongsSelected = new UiText(nameof(NumSongsSelected), Object);
        Nothing = new UiElement(nameof(Nothing), Object);
        Confirm = Object.AddButton(nameof(Confirm), "Confirm", OnClickConfirm);
        Cancel = Object.AddButton(nameof(Cancel), "", OnClickCancel);
        tSongListView = new SongListView(Object);
        tSongListView.SelectionChanged.Add(updateSongCounter);
        // Comes last, when the list exists and the counter listens to it.
        updateSongs();
    }

    /// <summary>
    /// Lists the band's songs that meet DemoManager's condition, highest SongID first.
    /// </summary>
    public void updateSongs() => tSongListView.Fill(Db.Query<Songs>(
        $"SELECT {SongListViewItem.Columns} FROM Songs WHERE Band = ? AND {DemoManager.Takes} ORDER BY SongID DESC", GameManager.bandName)
        .Select(song => new SongListViewItem(song)));

    public void updateSongCounter()
    {
        NumSongsSelected.Text = tSongListView.CountText;
        Nothing.Active = tSongListView.Items.Count == 0;
    }

    public void OnClickConfirm() => ContinueFromSongs();

    public void OnClickCancel()
    {
        Shell.Leave(this);
        UIMaster.ReturnToActivities();
    }

    private void ContinueFromSongs()
    {
        // Runs before the checks, so IsTaken sees the demo table after this step; it also runs
        // when the choice is then refused.
        DemoManager.ForgetAbandoned();
        var (title, songs) = (tDemoTitleText.Text.Trim(), tSongListView.Selected);
        // The pattern matches only a refusal that isn't null, so null means that the demo may be
        // created.
        if (Refusal(title, songs.Count) is var (problem, message))
        {
            UIMaster.ShowPopup(problem, message);
            return;
        }
        DemoManager.Create(title, songs);
        Shell.Leave(this);
        UIMaster.ShowStudios(new SessionOrder { Kind = "Demo", SongIDs = songs.ConvertAll(song => song.rowid) });
    }

    private static bool IsTaken(string title) => Db.ExecuteScalar<int>("SELECT EXISTS (SELECT 1 FROM demo WHERE DemoTitle = ?)", title) == 1;

    /// <summary>
    /// Gives the first problem found, or null if there is none. With a new title and no songs, the
    /// player hears only about the songs.
    /// </summary>
    private static (string Title, string Message)? Refusal(string title, int songs)
    {
        if (IsTaken(title))
            return ("Duplicate Demo Title", "You already have a demo with this title. Please choose a different title.");
        if (title == "")
            return ("Demo Title Empty", "You must enter a title for your demo.");
        if (songs == 0)
            return ("No Songs Selected", "You must choose songs to include on the demo.");
        // Exactly MostSongs songs are still accepted.
        return songs > DemoManager.MostSongs ? ("Too Many Songs", $"You can only select up to {DemoManager.MostSongs} songs for your demo.") : null;
    }
}
