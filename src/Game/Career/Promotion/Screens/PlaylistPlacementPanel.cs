/*
 * Sells a place on one playlist for a song the player chooses. MorUI calls Open with the playlist
 * before showing the page; Open fills the songs that Confirm later picks from by index.
 */
namespace KEL;

/// <summary>A place on a playlist for one of the player's songs.</summary>
public sealed class PlaylistPlacementPanel : MorPanel
{
    private const string None = "None";

    private List<Songs> songs = [];

    public PlaylistPlacementPanel(MorUI screen) : base(screen, "Playlist Placement", "Buy the spot") => SongChoice = new UiDropDown(nameof(SongChoice), this);

    /// <summary>None before one is opened.</summary>
    public PlaylistMorModel? Playlist { get; private set => Change(ref field, value); }

    public UiDropDown SongChoice { get; }

    public void Open(PlaylistMorModel playlist)
    {
        Playlist = playlist;
        // Songs already on this list, or with a paid place still running on another, are left out
        // by the query.
        songs = PaidPromotion.SongsToPlace(playlist.Cover.Playlist);
        SongChoice.Options = songs.Count == 0 ? [None] : songs.ConvertAll(song => song.Song ?? "");
        SongChoice.Set(0, quietly: true);
        CostText.Text = playlist.playlistCost;
        IsReady = songs.Count > 0;
        Risk.Text = PaidPromotion.Warning(new FraudOpinion());
    }

    protected override void Confirm()
    {
        if (Playlist is not { } playlist)
            return;
        // With no songs the drop-down shows "None" at index 0, the lookup in the empty list gives
        // null, and the press ends in the message.
        if (songs.ElementAtOrDefault(SongChoice.Selected) is not { } song)
        {
            Refuse("Song Required", "You must select a song");
            return;
        }
        if (!IsTooDear(playlist.Cost))
            Pay(playlist.Cost, () => PaidPromotion.Place(song, playlist.Cover.Playlist, (float)playlist.Cost));
    }

    protected override void GoBack() => Screen.GoRuveveriv1();
}
