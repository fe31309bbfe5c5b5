/*
 * Shows one playlist in a view that starts inactive. getPlaylistSongs takes a cover, reads its
 * songs for page.Platform and fills the rows, the unit and the state of the Edit button. Refresh
 * reads the same playlist again by its recId after an edit and goes through getPlaylistSongs once
 * more.
 */
namespace KEL;

/// <summary>A playlist, opened from its cover.</summary>
public sealed class PlatformPlaylist : PlatformContent
{
    private readonly PlatformPage page;

    public PlatformPlaylist(PlatformPage page) : base("ExpandedViewPlaylists", page, page.Object)
    {
        this.page = page;
        Active = false;
        Edit = this.AddButton(nameof(Edit), "Edit playlist", OnEditPlaylistClick);
        Open = new DelegateCommand<GeneralDiscItemModel>(song =>
        {
            // A row whose song has no release id above 0 leads nowhere, so the click is ignored.
            if (song.DiscId > 0)
                page.OpenRelease(song.DiscId);
        });
    }

    public PlaylistCoverModel? Cover { get; private set => Change(ref field, value); }
    public IReadOnlyList<GeneralDiscItemModel> Data { get; private set => Change(ref field, value); } = [];

    /// <summary>Charts count a week, other lists all there is.</summary>
    public string Unit { get; private set => Change(ref field, value); } = "";

    /// <summary>Only the player's own can be changed.</summary>
    public UiButton Edit { get; }

    public DelegateCommand<GeneralDiscItemModel> Open { get; }

    public void getPlaylistSongs(PlaylistCoverModel cover)
    {
        var playlist = cover.Playlist;
        (Cover, Edit.Active) = (cover, playlist.isPlayerCreated);
        // Trend is set only on calculated lists and only where an earlier figure exists: 1,200
        // streams after 1,000 give a value above 0, 900 give one below, and a song with no earlier
        // streams stays at 0.
        Data = [.. PlaylistSongs.Of(playlist, page.Platform).Select((song, i) => song.ToItem(isAmongOthers: !playlist.isPlayerCreated) with
        {
            Place = i + 1, Subtitle = song.Band, Value = PlatformFigures.Streams(page.Platform, song.Streams),
            Trend = playlist.isCalculated && song.Before > 0 ? song.Streams.CompareTo(song.Before) : 0
        })];
        Unit = PlatformFigures.Unit(page.Platform) + (playlist.isCalculated ? " last week" : "");
    }

    /// <summary>The player has changed it.</summary>
    public void Refresh()
    {
        // The record is read anew because name and other fields may have changed. If no playlist
        // was opened, or its record is gone, the view keeps what it has.
        if (Cover is not null && Db.QueryFirstRecord<Playlists>("SELECT * FROM playlists WHERE recId = ?", Cover.recId) is { } playlist)
            getPlaylistSongs(PlaylistCoverModel.Of(playlist, page.Platform));
    }

    private void OnEditPlaylistClick() => Show.ShowEditPlaylist(page.Platform, Cover!.recId);
}
