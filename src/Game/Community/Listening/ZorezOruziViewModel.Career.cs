/*
 * Lists the songs of one of the player's own releases with the streams held in the save's
 * database, and keeps the screen in step with the career sync. OpenCareerRelease shows the
 * collection page and LoadCareerRelease fills it. InitializeCareerStats subscribes to the sync
 * runtime; when a sync ends, CareerSynced marks the figures as stale, and TickCareerStats later
 * refreshes the home page, a collection or the open track. The same tick lets ResolveCareerMapping
 * ask whether the recording on a track page belongs to the open save. ResetCareerStats clears this
 * state when the account changes or the screen closes.
 */
using System.Globalization;

namespace KEL;

/// <summary>What the player's own songs were streamed in the career, and whether the platform knows.</summary>
public sealed partial class ZorezOruziViewModel
{
    /// <summary>
    /// Longer releases are cut off after this many rows, counted in the order of the rows in
    /// SongsDiscs.
    /// </summary>
    private const int MostSongs = 100;

    /// <summary>The player's release whose songs the collection page shows; 0 for none.</summary>
    private int careerDisc;

    /// <summary>The figures that are shown are older than those of the platform.</summary>
    private bool careerCountsDirty, detailCountsDirty;
    /// <summary>
    /// Moment on FrameClock.Real before which no refresh starts. A sync sets it one second ahead,
    /// so syncs at 10.0 and 10.6 lead to one refresh, at 11.6 or later.
    /// </summary>
    private double careerRefreshAt;

    /// <summary>For which page it was asked last whose career the recording belongs to, and as whom.</summary>
    private (ZorezOruziTrackViewModel? Page, string? Uid, string? Studio) mapped;
    private ZorezOruziCareerMappingApi? careerMapping;

    public string CareerSyncStatus => IsOwnSync ? ZorezOruziCareerStatsRuntime.Status : "";
    public bool HasCareerSyncStatus => CareerSyncStatus != "";
    public bool CanReconcileCareerSync => Alive() && IsOwnSync && ZorezOruziCareerStatsRuntime.HasConflict && !ZorezOruziCareerStatsRuntime.IsBusy;

    /// <summary>The player says that this save is the right one.</summary>
    public DelegateCommand ReconcileCareerSyncCommand => field ??= new(ZorezOruziCareerStatsRuntime.ReconcileCurrentSave, () => CanReconcileCareerSync);

    /// <summary>
    /// Both the account and the save must match those of the runtime. While it works for another
    /// save, the status stays empty and the reconcile command stays off.
    /// </summary>
    private bool IsOwnSync => !string.IsNullOrEmpty(uid) && (ZorezOruziCareerStatsRuntime.CurrentAccount, ZorezOruziCareerStatsRuntime.CurrentCareer) == (uid, Attributes.gameID);

    /// <summary>Shows the songs of one of the player's releases.</summary>
    public void OpenCareerRelease(int disc, string title)
    {
        if (!Alive())
            return;
        InvalidateBrowse();
        // The old collection is forgotten before careerDisc is set, and careerDisc is set before
        // LoadCareerRelease, whose query reads it.
        ForgetCollection();
        (careerDisc, CollectionTitle) = (disc, title);
        SetPage(Page.Collection);
        SetBusy(false);
        LoadCareerRelease();
    }

    private void LoadCareerRelease()
    {
        if (!Alive())
            return;
        CollectionTracks.Clear();
        SetMessage("");
        try
        {
            var platform = Market.Platforms.First(platform => platform.Name == "ZorezOruzi");
            // The regions are summed per song, with NULL taken as 0 and a negative sum raised to
            // 0: 120, NULL and 30 give 150. Column names and the limit are written into the text,
            // while the release and the band are bound to the two question marks in this order.
            foreach (var song in Db.Query<CareerSong>($"""
                SELECT s.SongID, s.Song, MAX(0, {Market.Sum(region => $"COALESCE(s.{platform.Total(region)}, 0)")}) AS Streams FROM Songs s JOIN SongsDiscs sd ON s.SongID = sd.SongID
                WHERE sd.DiscID = ? AND s.Player = 1 AND s.Band = ? ORDER BY sd.rowid LIMIT {MostSongs}
                """, careerDisc, GameManager.bandName))
            {
                CollectionTracks.Add(CardOf(song));
            }

            if (CollectionTracks.Count == 0)
                SetMessage("No tracks are available for this release.");
        }
        catch (DatabaseException failure)
        {
            Log.Fault("[ZorezOruzi] A release couldn't be read", failure);
            SetMessage("Couldn’t load this release. Tap refresh to try again.");
        }
    }

    /// <summary>
    /// The card leads to the song studio by SongID. The invariant culture keeps the count alike on
    /// all systems: 1234567 reads "1,234,567 career streams".
    /// </summary>
    private ZorezOruziCard CardOf(CareerSong song) => new()
    {
        Title = song.Song, Subtitle = GameManager.bandName, LocalPlayCount = song.Streams, Plays = song.Streams.ToString("N0", CultureInfo.InvariantCulture) + " career streams",
        Icon = ZorezOruziCard.OwnSongGlyph, OpenCommand = new DelegateCommand(() =>
        {
            if (Alive())
                main?.ShowSongStudio(song.SongID);
        }),
    };

    private void InitializeCareerStats()
    {
        // The events belong to the runtime and not to an instance, so they keep this view model
        // reachable until ResetCareerStats(isOver: true) removes the handlers.
        ZorezOruziCareerStatsRuntime.Changed += CareerSyncChanged;
        ZorezOruziCareerStatsRuntime.Synced += CareerSynced;
    }

    /// <param name="isOver">The screen closes. Else somebody else is signed in.</param>
    private void ResetCareerStats(bool isOver)
    {
        // With mapped cleared, the next tick asks again on behalf of the new account. The event
        // handlers stay in place unless the screen closes.
        careerMapping?.Dispose();
        (careerMapping, mapped, careerCountsDirty, detailCountsDirty) = (null, default, false, false);
        if (!isOver)
            return;
        ZorezOruziCareerStatsRuntime.Changed -= CareerSyncChanged;
        ZorezOruziCareerStatsRuntime.Synced -= CareerSynced;
    }

    private void CareerSyncChanged()
    {
        OnPropertiesChanged(nameof(CareerSyncStatus), nameof(HasCareerSyncStatus), nameof(ShowsCareerSync), nameof(CanReconcileCareerSync));
        ReconcileCareerSyncCommand.RaiseCanExecuteChanged();
    }

    private void CareerSynced(string account, string career)
    {
        if (Alive() && (account, career) == (uid, Attributes.gameID))
            (careerCountsDirty, detailCountsDirty, careerRefreshAt) = (true, true, FrameClock.Real + 1);
    }

    private void TickCareerStats()
    {
        ResolveCareerMapping();
        // The flag stays up while the page is busy or the pause runs, so a refresh is put off and
        // not lost.
        if (!careerCountsDirty || busy || FrameClock.Real < careerRefreshAt)
            return;
        if (IsTrack)
        {
            if (!detailCountsDirty)
                return;
            // careerCountsDirty stays up here: the track refreshes its figures once, and the home
            // page still reloads when the player goes back to it.
            detailCountsDirty = false;
            TrackDetail?.RefreshCareerPlayCounts();
        }
        else if ((IsHome || IsCollection) && FrameClock.Real >= retryAfter)
        {
            careerCountsDirty = false;
            if (IsHome)
                LoadHome();
            else if (careerDisc == 0 && !IsPublicArtist)
                LoadCollection(isNew: true);
        }
    }

    /// <summary>A recording of the player's own may come from another save than this one: only that can tell its streams.</summary>
    private void ResolveCareerMapping()
    {
        var studio = ZorezOruziCareerStatsRuntime.CurrentStudioCareer;
        if (TrackDetail is not { } shown || mapped == (shown, uid, studio))
            return;
        // Noted before the answer comes, so a failed request isn't repeated in the next frame.
        // Another page, account or studio career leads to a new one.
        mapped = (shown, uid, studio);
        careerMapping?.Dispose();
        careerMapping = new();
        var (career, isSameSave) = (Attributes.gameID, BuildContext());
        careerMapping.Read(shown.TrackId, uid, answer =>
        {
            // By the time of the answer the player may have opened another track or another save;
            // a failed answer leaves the page without a hint.
            if (!Alive() || TrackDetail != shown || !isSameSave() || !answer.Succeeded)
                return;
            var (mapping, track, version) = (answer.Value, shown.TrackId, shown.RecordingVersionId);
            if (!ZorezOruziCareerMappingPolicy.RecordingMatches(mapping, track, version))
                return;
            // Without a studio career the career ids alone decide; with one, SaveMatches is given
            // the recording, the career and the studio. A mismatch has no effect here but the
            // message.
            var isOwn = string.IsNullOrEmpty(studio) ? ZorezOruziCareerMappingPolicy.SameId(mapping!.career_id, career) : ZorezOruziCareerMappingPolicy.SaveMatches(mapping, track, version, career, studio);
            if (!isOwn)
                SetMessage("Open the matching career save to sync this song’s career streams.");
        });
    }

    private sealed class CareerSong
    {
        public int SongID { get; set; }
        public string? Song { get; set; }
        public long Streams { get; set; }
    }
}
