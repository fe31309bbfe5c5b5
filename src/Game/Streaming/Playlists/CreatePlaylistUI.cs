/*
 * Leads through making or changing a playlist in four screens of one popup, of which ShowOnly
 * activates one. A new playlist goes from InputScreen over SelectionScreen and EditScreen to
 * FinalScreen, while an existing one starts at SelectionScreen. Created must have built the
 * controls before Open is called, and Open sets the platform and playlistID that the later steps
 * read. Nothing is written to the database until OnFinish, which stores the playlist and its songs
 * in one transaction.
 */
namespace KEL;

/// <summary>Makes a playlist of the player's songs, or changes one: a name, the songs, their order, and what has become of it.</summary>
[PopupTemplate("CreatePlaylist", Layer = "CreatePlaylist")]
public sealed class CreatePlaylistUI : SceneComponent
{
    private const string DefaultName = "My Playlist";

    /// <summary>
    /// Holds a value only until Open sets the real one. Market.Platforms must not be empty, or the
    /// indexing throws when the component is made.
    /// </summary>
    private MarketPlatform platform = Market.Platforms[0];

    /// <summary>0 while a new one is made.</summary>
    private int playlistID;

    // Of the steps one is active.
    public UiElement InputScreen { get; private set; } = null!;
    public PlaylistAddAdapter SelectionScreen { get; private set; } = null!;
    public PlaylistEditAdapter EditScreen { get; private set; } = null!;
    public UiElement FinalScreen { get; private set; } = null!;

    public UiInput PlaylistNameInput { get; private set; } = null!;
    public UiText PlaylistNameText { get; private set; } = null!;
    public UiText Runtime { get; private set; } = null!;
    public string Maker => GameManager.bandName;

    public UiButton Name { get; private set; } = null!;
    public UiButton Select { get; private set; } = null!;
    public UiButton Finish { get; private set; } = null!;
    public UiButton Share { get; private set; } = null!;
    public UiButton Back { get; private set; } = null!;

    /// <summary>
    /// Follows playlistID, so it also turns true once OnFinish has stored a new playlist.
    /// </summary>
    private bool isEditMode => playlistID > 0;

    /// <param name="playlist">0 to make a new one.</param>
    public void Open(MarketPlatform platform, int playlist)
    {
        (this.platform, playlistID) = (platform, playlist);
        PlaylistNameText.Text = isEditMode ? Db.ExecuteScalar<string>("SELECT name FROM playlists WHERE recId = ?", playlist) ?? "" : "";
        // With two playlists on the platform the proposal is "My Playlist 3". It comes from a
        // count and may be taken already; SetPlaylistName checks that when the player goes on.
        PlaylistNameInput.Text = isEditMode ? PlaylistNameText.Text : $"{DefaultName} {GetPlaylistCount() + 1}";
        Finish.Text = isEditMode ? "Save changes" : "Create playlist";
        SelectionScreen.GetSongs(platform, playlist);
        ShowOnly(isEditMode ? SelectionScreen : InputScreen);
    }

    /// <summary>
    /// Playlists are tied to a platform by its Title, the value that OnCreatePlaylist stores.
    /// </summary>
    public int GetPlaylistCount() => Db.ExecuteScalar<int>("SELECT COUNT(*) FROM playlists WHERE isPlayerCreated = 1 AND platform = ?", platform.Title);

    public bool CheckForDuplicatePlaylistNames(string name) =>
        Db.ExecuteScalar<int>("SELECT COUNT(*) FROM playlists WHERE name = ? AND isPlayerCreated = 1 AND platform = ?", name, platform.Title) > 0;

    /// <returns>False when a playlist of this platform has the name already.</returns>
    public bool SetPlaylistName(string name)
    {
        // Trimming and the default come before the check, so the name tested is the one stored: "
        // Mix " is tested as "Mix". A blank name becomes "My Playlist", which can itself be
        // refused as a duplicate.
        name = name.Trim();
        if (name == "")
            name = DefaultName;
        if (CheckForDuplicatePlaylistNames(name))
        {
            UIMaster.ShowPopupNoPause("Duplicate Playlist Name", "Please choose a different name for your playlist.");
            return false;
        }
        (PlaylistNameText.Text, PlaylistNameInput.Text) = (name, name);
        return true;
    }

    /// <summary>
    /// The screens are made first because the inputs, texts and buttons below take them as parents.
    /// Finish starts without a text, which Open sets by mode.
    /// </summary>
    protected override void Created()
    {
        InputScreen = new UiElement(nameof(InputScreen), Object);
        SelectionScreen = new PlaylistAddAdapter(Object);
        EditScreen = new PlaylistEditAdapter(Object);
        FinalScreen = new UiElement(nameof(FinalScreen), Object);
        PlaylistNameInput = new UiInput(nameof(PlaylistNameInput), InputScreen) { MaxLength = 40, IsFocused = true };
        PlaylistNameText = new UiText(nameof(PlaylistNameText), Object);
        Runtime = new UiText(nameof(Runtime), FinalScreen);
        Name = InputScreen.AddButton(nameof(Name), "Choose songs", OnCreateButtonClicked);
        Select = SelectionScreen.AddButton(nameof(Select), "Next", OnSelectionComplete);
        Finish = EditScreen.AddButton(nameof(Finish), "", OnFinish);
        Share = FinalScreen.AddButton(nameof(Share), "Done", OnShareButtonClicked);
        // Hangs on the popup itself and not on a screen, so it stays there through the steps.
        Back = Object.AddButton(nameof(Back), "", GoBack);
    }

    private void OnCreateButtonClicked()
    {
        if (SetPlaylistName(PlaylistNameInput.Text))
            ShowOnly(SelectionScreen);
    }

    private void OnSelectionComplete()
    {
        EditScreen.SetItems(SelectionScreen.ChosenSongs);
        ShowOnly(EditScreen);
    }

    private void OnFinish()
    {
        // Deleting and inserting belong together: without the transaction, a failure halfway could
        // leave an edited playlist without its songs.
        Db.InTransaction(() =>
        {
            if (isEditMode)
                Db.Execute("DELETE FROM songstoplaylists WHERE playlistId = ?", playlistID);
            else
                playlistID = OnCreatePlaylist();
            // No position is written, so the order the player chose is carried only by the order
            // of these inserts.
            foreach (var song in EditScreen.Data)
                Db.Execute("INSERT INTO songstoplaylists (songId, playlistId, isPlayerCreated) VALUES (?, ?, 1)", song.SongId, playlistID);
        });
        Runtime.Text = $"{EditScreen.Data.Count} song(s), {EditScreen.Data.Sum(song => song.Length) / 60} minute(s)".WithPlurals();
        ShowOnly(FinalScreen);
    }

    /// <returns>The new playlist's id.</returns>
    private int OnCreatePlaylist()
    {
        Db.Execute("""
            INSERT INTO playlists (platform, name, active, startWeek, startYear, layout, backgroundColor, shapeColor, isPlayerCreated, creator)
            VALUES (?, ?, 1, ?, ?, 0, 'FFFFFFFF', ?, 1, ?)
            """, platform.Title, PlaylistNameText.Text, GameManager.week, GameManager.year, RandomColor(), GameManager.bandName);
        // Must be read right after the INSERT, since the song rows that follow would change the
        // last id.
        return (int)Db.getLastInsertRowId();
    }

    /// <summary>Any hue, pure, and never too dark for a cover.</summary>
    private static string RandomColor()
    {
        // Hue runs once round the colour wheel in six steps. A value of at least 0.5 keeps the
        // strongest channel at 128 or more of 255.
        var (hue, value) = (Rand.Real(0, 6), Rand.Real(0.5f, 1));
        return $"{Part(5)}{Part(3)}{Part(1)}FF";

        // Gives one channel as two hex digits, by the usual conversion from hue at full
        // saturation. With hue 0 and value 1, turn 5 gives FF and turns 3 and 1 give 00, which
        // makes FF0000FF, a red with full alpha at the end.
        string Part(int turn)
        {
            var way = (turn + hue) % 6;
            return ((int)MathF.Round(255 * value * (1 - Math.Clamp(Math.Min(way, 4 - way), 0, 1)))).ToString("X2");
        }
    }

    /// <summary>
    /// Also runs when the player goes back from the last screen, so a saved change reaches the page
    /// either way. The covers are fetched again and an opened playlist is reloaded; without a page
    /// in the scene the popup just closes.
    /// </summary>
    private void OnShareButtonClicked()
    {
        if (Scene.First<PlatformPage>() is { } page)
        {
            page.RetrievePlaylistCovers();
            page.ExpandedViewPlaylists.Refresh();
        }
        Shell.Leave(this);
    }

    private void GoBack()
    {
        // Hands the edited list back to the selection, so that changes made on EditScreen are not
        // lost on the way.
        if (EditScreen.Active)
        {
            SelectionScreen.Choose(EditScreen.Data);
            ShowOnly(SelectionScreen);
        }
        else if (FinalScreen.Active)
        {
            OnShareButtonClicked();
        }
        else if (SelectionScreen.Active && !isEditMode)
        {
            ShowOnly(InputScreen);
        }
        else
        {
            // Reached from the first step of either mode, InputScreen for a new playlist and
            // SelectionScreen for an existing one, so nothing has been saved yet.
            Shell.Leave(this);
        }
    }

    private void ShowOnly(UiElement shown)
    {
        foreach (var step in (UiElement[])[InputScreen, SelectionScreen, EditScreen, FinalScreen])
            step.Active = step == shown;
    }
}
