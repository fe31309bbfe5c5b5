/*
 * Handles reports of a recording, and keeps the cards right when a recording changes or
 * disappears. OpenReport picks the card, SubmitReport sends the reason, and SetReport changes
 * target and busy state together so that the bindings and the command agree. RemoveTrack and
 * UpdateTrack are called from playback and walk the lists gathered in TrackLists, which reach
 * beyond the page in view.
 */
using System.Collections.ObjectModel;

namespace KEL;

/// <summary>Recordings that the player reports, and those that have changed or gone meanwhile.</summary>
public sealed partial class ZorezOruziViewModel
{
    private ZorezOruziCard? reportTarget;
    private bool reportBusy;

    /// <summary>Grows whenever a report is sent or given up. Answers to an older one are dropped.</summary>
    private int reportGeneration;

    public bool IsReportVisible => reportTarget is not null;
    public bool CanReport => IsReportVisible && !reportBusy;
    public string? ReportTitle => reportTarget?.Title;

    /// <summary>Gets the reason.</summary>
    public DelegateCommand SubmitReportCommand => field ??= new(reason => SubmitReport(reason as string), _ => CanReport);
    public DelegateCommand CloseReportCommand => field ??= new(CloseReport);

    private void OpenReport(ZorezOruziCard card)
    {
        // While a report is on its way its target can't be swapped, for the answer is judged
        // against reportTarget.
        if (Alive() && !reportBusy)
            SetReport(card, isBusy: false);
    }

    private void CloseReport()
    {
        // An answer still under way now carries an older number and is dropped, so it can't touch
        // a report opened later.
        reportGeneration++;
        SetReport(null, isBusy: false);
    }

    private void SetReport(ZorezOruziCard? target, bool isBusy)
    {
        (reportTarget, reportBusy) = (target, isBusy);
        OnPropertiesChanged(nameof(IsReportVisible), nameof(CanReport), nameof(ReportTitle));
        SubmitReportCommand.RaiseCanExecuteChanged();
    }

    private void SubmitReport(string? reason)
    {
        // Other reasons, null among them, are ignored without a message, as are taps before
        // retryAfter has passed.
        if (!Alive() || !CanReport || FrameClock.Real < retryAfter || reason is not ("copyright" or "harmful" or "spam" or "other"))
            return;
        var own = ++reportGeneration;
        SetReport(reportTarget, isBusy: true);
        api.Report(reportTarget!.TrackId, reason, uid, answer =>
        {
            if (!Alive() || reportGeneration != own)
                return;
            var isAccepted = answer is { Succeeded: true, Value.accepted: true };
            // After a failure the target stays, so the player can send the report again without
            // opening it anew. An answer that succeeded but wasn't accepted counts as a failure.
            SetReport(isAccepted ? null : reportTarget, isBusy: false);
            if (isAccepted)
                SetMessage("Report submitted.");
            else
                ShowFailure(answer);
        });
    }

    /// <summary>The recording can no longer be heard.</summary>
    private void RemoveTrack(string track)
    {
        foreach (var list in TrackLists)
        {
            // The matches are copied first, since an ObservableCollection can't be changed while
            // it is walked.
            foreach (var card in list.Where(card => card.TrackId == track).ToArray())
                list.Remove(card);
        }
        // The report closes along with the recording, and an answer to it is dropped.
        if (reportTarget?.TrackId == track)
            CloseReport();
    }

    /// <summary>Newer figures and a newer cover for all cards of a recording.</summary>
    private void UpdateTrack(ZorezOruziTrack track)
    {
        foreach (var card in LiveTrackCards.Where(card => (card.TrackId, card.RecordingVersionId) == (track.track_id, track.recording_version_id)).ToArray())
        {
            card.UpdatePlays(track);
            // Figures are always updated, but a cover with the same address that the card already
            // has isn't loaded again.
            if (card.Track?.cover_url == track.cover_url && card.HasCoverSource)
                continue;
            card.UpdateArtwork(track.cover_url);
            LoadCardCover(card, track);
        }
    }

    /// <summary>All lists of tracks on the screen, whichever page is shown.</summary>
    private IEnumerable<ObservableCollection<ZorezOruziCard>> TrackLists =>
    [
        .. Sections.Select(shelf => shelf.Tracks), .. DiscoverySections.Select(row => row.Favorites), DiscoverySectionTracks, CollectionTracks, TopTracks, Albums,
        .. ListsOf(PublicArtistCatalog), .. OnlineProfile is { } editor ? [editor.ProfileTopTracks, editor.ProfileReleases] : Array.Empty<ObservableCollection<ZorezOruziCard>>(),
    ];

    private static ObservableCollection<ZorezOruziCard>[] ListsOf(ZorezOruziArtistCatalog? catalog) => catalog is null ? [] : [catalog.TopTracks, catalog.Releases];

    /// <summary>
    /// Gathered anew at each use, so it follows the lists as they are. A recording on several
    /// shelves comes up once for each card.
    /// </summary>
    private IEnumerable<ZorezOruziCard> LiveTrackCards => TrackLists.SelectMany(list => list);
}
