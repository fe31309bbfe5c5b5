namespace KEL;

/// <summary>
/// The playlists of a platform. On the player's profile those that the player is on or has made, and the way to make one.
/// </summary>
public sealed class PlaylistCoverAdapter : PlatformSection
{
    private readonly PlatformPage page;

    public PlaylistCoverAdapter(PlatformPage page, SceneObject panel, bool isProfile = false) : base(isProfile ? "Playlists" : "From the editors", panel)
    {
        (this.page, this.isProfile) = (page, isProfile);
        Open = new DelegateCommand<PlaylistCoverModel>(OnButtonClick);
    }

    public bool isProfile { get; }
    public IReadOnlyList<PlaylistCoverModel> Data { get; private set => Change(ref field, value); } = [];
    public DelegateCommand<PlaylistCoverModel> Open { get; }

    public override void Load() => RetrievePlaylistCovers();

    public void RetrievePlaylistCovers()
    {
        const string all = "SELECT * FROM playlists p WHERE active = true AND platform = ?";
        var playlists = isProfile
            ? Db.Query<Playlists>($"{all} AND (isPlayerCreated = 1 OR EXISTS (SELECT 1 FROM songstoplaylists l JOIN Songs s ON s.SongID = l.songId WHERE l.playlistId = p.recId AND s.Band = ?))",
                page.Platform.Title, GameManager.bandName)
            : Db.Query<Playlists>(all + " AND COALESCE(isPlayerCreated, 0) = 0", page.Platform.Title);
        var covers = playlists.Select(playlist => PlaylistCoverModel.Of(playlist, page.Platform)).Where(cover => cover.isPlayerCreated || cover.Count > 0);
        Data = isProfile ? [.. covers, PlaylistCoverModel.New] : [.. covers];
    }

    public void OnPlusClick() => Show.ShowCreatePlaylist(page.Platform);

    private void OnButtonClick(PlaylistCoverModel cover)
    {
        if (cover.isCreatePlaylistItem)
            OnPlusClick();
        else
            page.OpenPlaylist(cover);
    }
}

/// <param name="coverArtist">Whose face is on the cover.</param>
/// <param name="Sleeves">The records on a playlist that the player has made, four at most.</param>
public sealed record PlaylistCoverModel(Playlists Playlist, int Count, string coverArtist, IReadOnlyList<GeneralDiscItemModel> Sleeves)
{
    private const int Corners = 4;

    /// <summary>The tile that makes a playlist.</summary>
    public static PlaylistCoverModel New { get; } = new(new Playlists { name = "Create playlist" }, 0, "", []) { isCreatePlaylistItem = true };

    public bool isCreatePlaylistItem { get; private init; }
    public bool isPlayerCreated => Playlist.isPlayerCreated;
    public int recId => Playlist.recId;
    public string Name => Playlist.name;
    public string creator => Playlist.creator ?? "";

    /// <summary>Of the ground while or where no cover is drawn.</summary>
    public string Hue => (isPlayerCreated ? Playlist.shapeColor : Playlist.backgroundColor) is { Length: >= 6 } color ? "#" + color[..6] : "";

    public string tracks => Count == 1 ? "1 Track" : Count + " Tracks";

    internal static PlaylistCoverModel Of(Playlists playlist, MarketPlatform platform)
    {
        var acts = PlaylistSongs.ActsOn(playlist, platform);
        var sleeves = playlist.isPlayerCreated
            ? PlaylistSongs.Of(playlist, platform).DistinctBy(song => song.DiscID).Take(Corners).Select(song => song.ToItem()).ToList()
            : [];
        // One record fills all corners.
        return new PlaylistCoverModel(playlist, acts.Count, acts.FirstOrDefault() ?? "",
            sleeves.Count == 1 ? [.. Enumerable.Repeat(sleeves[0], Corners)] : sleeves);
    }
}
