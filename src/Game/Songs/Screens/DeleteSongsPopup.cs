/*
 * Lists the band's songs that may be deleted and removes the selected ones from the database.
 * Created binds the controls, attaches the handlers and fills the list through updateSongs.
 * Selection changes run updateSongCounter, and confirming deletes the rows and fills the list
 * again, so the popup stays open until Cancel leaves it.
 */
namespace KEL;

/// <summary>Clears songs out of the song book that are on no record and that nothing uses.</summary>
[PopupTemplate("DeleteSongs")]
public sealed class DeleteSongsPopup : SceneComponent
{
    public UiText Title { get; private set; } = null!;
    public UiText Message { get; private set; } = null!;
    public UiButton Confirm { get; private set; } = null!;
    public UiButton Cancel { get; private set; } = null!;
    public SongListView tSongListView { get; private set; } = null!;
    public UiText NumSongsSelected { get; private set; } = null!;

    /// <summary>Stands in place of the list while it is empty.</summary>
    public UiElement Nothing { get; private set; } = null!;

    protected override void Created()
    {
        // The opener's texts go to these four, in this order.
        Title = new UiText(nameof(Title), Object);
        Message = new UiText(nameof(Message), Object);
        Confirm = new UiButton(nameof(Confirm), Object);
        Confirm.Clicked.Add(ContinueFromSongs);
        Cancel = new UiButton(nameof(Cancel), Object);
        Cancel.Clicked.Add(PopupSongSelectionCancel);
        NumSongsSelected = new UiText(nameof(NumSongsSelected), Object);
        Nothing = new UiElement(nameof(Nothing), Object);
        tSongListView = new SongListView(Object);
        // Attached before the first fill, so that a change raised by the fill already reaches the
        // counter.
        tSongListView.SelectionChanged.Add(updateSongCounter);
        updateSongs();
    }

    /// <summary>
    /// Missing flags count as 0, so a song with null flags is still offered. The null check on
    /// SongId matters: a single null inside NOT IN would leave the list empty.
    /// </summary>
    private void updateSongs() => tSongListView.Fill(Db.Query<Songs>($"""
        SELECT {SongListViewItem.Columns} FROM Songs WHERE Band = ? AND COALESCE(Album, 0) = 0 AND COALESCE(EP, 0) = 0 AND COALESCE(Single, 0) = 0 AND COALESCE(Released, 0) = 0
            AND SongID NOT IN (SELECT SongId FROM musicvideos WHERE Player = 1 AND SongId IS NOT NULL UNION {LiveBand.SongsOnTour})
        ORDER BY SongID DESC
        """, GameManager.bandName).Select(song => new SongListViewItem(song) { IsForRecord = false }));

    private void updateSongCounter()
    {
        // With nothing selected the text falls back to the list's own count.
        NumSongsSelected.Text = tSongListView.Selected.Count is > 0 and var count
            ? $"{count} song(s) will be gone for good".WithPlurals() : tSongListView.CountText;
        Nothing.Active = tSongListView.Items.Count == 0;
    }

    private void ContinueFromSongs()
    {
        var songs = tSongListView.Selected;
        if (songs.Count == 0)
        {
            UIMaster.ShowPopup("No Songs Selected", "You need to select at least one song to delete.");
            return;
        }
        // This query is the only filter on what gets deleted: the statement checks ids alone, so
        // whatever the list offers can go.
        Db.Execute($"DELETE FROM Songs WHERE SongID IN ({string.Join(", ", songs.Select(song => song.rowid))})");
        UIMaster.ShowPopup("Songs Deleted", "The selected songs were deleted.");
        updateSongs();
    }

    private void PopupSongSelectionCancel()
    {
        Shell.Leave(this);
    }
}
