/*
 * Shows the records of one format at a time and hands the chosen one to the callback in
 * UIMaster.RecordToPromote. The rows and promotable are always filled together, so a selected row
 * can be traced back to its record by DiscID.
 */
namespace KEL;

/// <summary>The popup as a list of records, from which the player chooses what a post is to promote.</summary>
public sealed partial class SongSelectionPopup
{
    private List<VedizaNewPostViewModel.Record> promotable = [];

    private void openVedizaPromo()
    {
        tFilter.Options = VedizaNewPostViewModel.AvailableFormats;
        tFilter.Active = true;
        tFilter.Changed.Add(_ => ChangeFormatDropdownDiscs());
        // Fills the list for the format shown at the start; later choices come through Changed.
        ChangeFormatDropdownDiscs();
    }

    private void ChangeFormatDropdownDiscs()
    {
        promotable = VedizaNewPostViewModel.RecordsOf(tFilter.Caption);
        tSongListView.Fill(promotable.Select(record => new SongListViewItem(new Songs
        {
            SongID = record.DiscID, Song = record.Title, Genre = record.Genre ?? "", Recorded = record.Released, ownsMasters = true
        })));
    }

    private void VedizaRecordSelection()
    {
        var chosen = tSongListView.Selected;
        if (chosen.Count == 0)
        {
            UIMaster.ShowPopupNoPause("Select a record", "You need to select a record to promote.");
        }
        else if (chosen.Count > 1)
        {
            UIMaster.ShowPopupNoPause("Select a record", "You can only select to promote one record at a time.");
        }
        else
        {
            // Taken out first, because cancelling sets it to null. The popup is closed before the
            // callback runs, and the callback may be null.
            var choose = UIMaster.RecordToPromote;
            VedizaCancelSelection();
            choose?.Invoke(promotable.First(record => record.DiscID == chosen[0].rowid));
        }
    }

    private void VedizaCancelSelection()
    {
        UIMaster.RecordToPromote = null;
        Close();
    }
}
