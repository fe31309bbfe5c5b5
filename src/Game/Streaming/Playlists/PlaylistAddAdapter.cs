namespace KEL;

/// <summary>The player's songs that can go onto a playlist, and those that were chosen, in the order of choosing.</summary>
public sealed class PlaylistAddAdapter : UiElement
{
    private IReadOnlyList<GeneralDiscItemModel> pool = [];

    public PlaylistAddAdapter(SceneObject screen) : base("SelectionScreen", screen)
    {
        Search = new UiInput(nameof(Search), this) { Placeholder = "Find a song" };
        Search.Changed.Add(_ => Filter());
        Add = new DelegateCommand<GeneralDiscItemModel>(OnButtonClicked);
    }

    public UiInput Search { get; }

    /// <summary>What the search leaves of the songs that are not chosen yet.</summary>
    public IReadOnlyList<GeneralDiscItemModel> Data { get; private set => Change(ref field, value); } = [];

    /// <summary>None of the player's songs can be heard there.</summary>
    public bool HasNone => pool.Count == 0;
    public bool HasNoMatch => !HasNone && Data.Count == 0 && Search.Text != "";

    public IReadOnlyList<GeneralDiscItemModel> ChosenSongs { get; private set => Change(ref field, value); } = [];
    public string CountText => ChosenSongs.Count == 1 ? "1 song chosen" : ChosenSongs.Count + " songs chosen";
    public DelegateCommand<GeneralDiscItemModel> Add { get; }

    /// <param name="playlist">Whose songs are chosen already; 0 for none.</param>
    public void GetSongs(MarketPlatform platform, int playlist)
    {
        ChosenSongs = Read("JOIN songstoplaylists l ON l.songId = s.SongID WHERE l.playlistId = ? ORDER BY l.recId", playlist);
        pool = Read($"WHERE s.Band = ? AND s.Released = true AND s.{platform.Listed} = 1 ORDER BY s.Weeks, s.SongID DESC", GameManager.bandName);
        Filter();
    }

    public void OnButtonClicked(GeneralDiscItemModel song)
    {
        if (ChosenSongs.All(chosen => chosen.SongId != song.SongId))
            Choose([.. ChosenSongs, song]);
    }

    /// <summary>Others can be chosen again.</summary>
    public void Choose(IReadOnlyList<GeneralDiscItemModel> songs)
    {
        ChosenSongs = songs;
        Filter();
    }

    private static IReadOnlyList<GeneralDiscItemModel> Read(string which, params object?[] values) =>
        [.. Db.Query<PlatformRow>(PlatformSql.WithReleases("SELECT s.SongID, s.Song, s.Band, s.SongLength FROM Songs s " + which + " LIMIT -1"), values)
            .Select(song => song.ToItem(isAmongOthers: false))];

    private void Filter()
    {
        Data = [.. pool.ExceptBy(ChosenSongs.Select(song => song.SongId), song => song.SongId)
            .Where(song => song.Title.Holds(Search.Text))];
        Notify(nameof(HasNone), nameof(HasNoMatch), nameof(CountText));
    }
}

/// <summary>The songs of a playlist in the order that they will have.</summary>
public sealed class PlaylistEditAdapter : UiElement
{
    public PlaylistEditAdapter(SceneObject screen) : base("EditScreen", screen)
    {
        Remove = new DelegateCommand<GeneralDiscItemModel>(OnRemoveButtonClicked);
        Drag = new DelegateCommand<(int From, int To)>(way => Move(way.From, way.To));
    }

    public IReadOnlyList<GeneralDiscItemModel> Data { get; private set => Change(ref field, value); } = [];
    public DelegateCommand<GeneralDiscItemModel> Remove { get; }

    /// <summary>Takes a song's place and its new one.</summary>
    public DelegateCommand<(int From, int To)> Drag { get; }

    public void SetItems(IReadOnlyList<GeneralDiscItemModel> songs) => Data = songs;

    public void OnRemoveButtonClicked(GeneralDiscItemModel song) => Data = [.. Data.Where(other => other != song)];

    public void Move(int from, int to)
    {
        var songs = Data.ToList();
        var song = songs[from];
        songs.RemoveAt(from);
        songs.Insert(to, song);
        Data = songs;
    }
}
