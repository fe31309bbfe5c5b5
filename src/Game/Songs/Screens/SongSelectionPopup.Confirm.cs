/*
 * Decides what happens when the player confirms or cancels the ticked songs. Confirming takes the
 * first way that holds: the Vediza promo, guests for one song, or a record. For a record, the
 * selection must pass the rules of its Format. Then the popup closes and an order goes to the
 * studios if a song is still unrecorded, otherwise to the release popup.
 */
namespace KEL;

/// <summary>What the ticked songs must be for their record, and the way on: into the studio, or to the release.</summary>
public sealed partial class SongSelectionPopup
{
    public void OnClickConfirm()
    {
        if (UIMaster.isVedizaPromoActive)
            VedizaRecordSelection();
        else if (UIMaster.AddFeatures)
            OnClickFeaturesSong();
        else
            ContinueFromSongs();
    }

    public void OnClickCancel()
    {
        if (UIMaster.isVedizaPromoActive)
        {
            VedizaCancelSelection();
            return;
        }
        Close();
        UIMaster.ReturnToActivities();
    }

    private void ContinueFromSongs()
    {
        var songs = tSongListView.Selected;
        // Locked rows are tracks the album already has, so 12 ticked songs with 9 of them locked
        // make a bonus of 3.
        var bonus = songs.Count(song => !song.isDisabled);
        // Null doesn't match this pattern, so a selection without a refusal goes on below.
        if (Refusal(Format, songs.Count, bonus) is var (title, message))
        {
            UIMaster.ShowPopup(title, message);
            return;
        }

        Close();
        var ids = songs.ConvertAll(song => song.rowid);
        // Only a deluxe edition names the album it extends; 0 stands for none.
        var album = Format == DeluxeAlbum ? record?.DiscID ?? 0 : 0;
        // One unrecorded song sends the whole selection to the studios.
        if (!songs.TrueForAll(song => song.isRecorded))
        {
            UIMaster.ShowStudios(new SessionOrder { Kind = Format, SongIDs = ids, BaseAlbumID = album });
            return;
        }
        UIMaster.showActivitiesMenu(Format is "Single from Album" or "Single from EP" ? 1 : 2);
        UIMaster.ShowPopupRelease(new ReleaseOrder { Type = Format, SongIDs = ids, BaseAlbumID = album });
    }

    /// <summary>
    /// Arms are tried from the top: a deluxe album with 9 songs fails on the total before its bonus
    /// is looked at. A format without an arm needs just one song.
    /// </summary>
    private static (string Title, string Message)? Refusal(string format, int songs, int bonus) => format switch
    {
        _ when songs == 0 => ("Songs Required", "You must choose songs to include on the record."),
        "Single" or "Single from Album" or "Single from EP" when songs > 1 => ("Choose Single", "You can only choose one song for a single."),
        "Album" when songs < 8 => ("More Songs", "You need at least eight songs to complete an album."),
        "EP" when songs < 4 => ("More Songs", "You need at least four songs to complete an EP."),
        DeluxeAlbum when songs < 10 => ("More Songs", "You need at least ten songs to complete a deluxe album."),
        DeluxeAlbum when bonus < BonusTracks.Least => ("More Songs", "You need at least two additional songs to complete a deluxe album."),
        _ => null
    };

    private void OnClickFeaturesSong()
    {
        var songs = tSongListView.Selected;
        if (songs.Count == 0)
        {
            UIMaster.ShowPopup("Songs Required", "You must choose a song to add features.");
        }
        else if (songs.Count > 1)
        {
            UIMaster.ShowPopup("Select One Song", "You can only choose one song to add features to at a time.");
        }
        else
        {
            UIMaster.FeatureSongSelected = songs[0].rowid;
            UIMaster.ShowCollabPopup();
        }
    }

    private void Close()
    {
        Shell.Leave(this);
    }
}
