/*
 * Keeps one scene component that ties the stream sync to the present account, career, environment
 * and database. Each frame it rebinds if any of these has changed, ticks the sync and, when
 * something is dirty and due, lets Look read the save. Look either registers the songs or hands
 * the reading to the sync. The static members are the way in for other code and do little or
 * nothing until Ensure has made the instance. Raising the generation on Unbind makes answers to
 * older requests worthless.
 */
using System.Security.Cryptography;
using System.Text;

namespace KEL;

/// <summary>Drives the sync of the career's figures while a career is played by somebody who is signed in.</summary>
public sealed partial class ZorezOruziCareerStatsRuntime : SceneComponent
{
    /// <summary>
    /// Seconds. The short pause lets a burst of changes end in one reading; the long one spaces
    /// regular readings and follows a failed one.
    /// </summary>
    private const double NoticePause = 3, ScanPause = 60;

    private static ZorezOruziCareerStatsRuntime? instance;

    /// <summary>
    /// Compared with Present as a whole, so a change in one part is enough to unbind.
    /// </summary>
    private (string? Uid, string Career, string Environment, DataService? Database) bound;
    private ZorezOruziCareerStatsSync? sync;
    /// <summary>
    /// Held from a sales upload until the next Look, unless the game goes on before that.
    /// </summary>
    private ZorezOruziCareerStatsCapture? salesCapture;
    private string? studio, localError;
    /// <summary>
    /// The ids the studio has confirmed, as IdsOf writes them. A new song makes the text differ and
    /// leads back to Register.
    /// </summary>
    private string registeredIds = "";
    private bool registering, registrationStopped, refresh, wasOnline;
    private bool dirty = true;
    /// <summary>
    /// Raised by Unbind. Callbacks remember its value and give up when it has moved on.
    /// </summary>
    private int generation;
    /// <summary>
    /// Times on FrameClock.Real: the next Look after a change or fault, the next regular scan, and
    /// the next try at registering.
    /// </summary>
    private double due, scanAt, registerAt;

    /// <summary>Status, conflict or work have changed.</summary>
    public static event Action? Changed;

    /// <summary>The server has taken new figures: of which account and career.</summary>
    public static event Action<string, string>? Synced;

    /// <summary>
    /// Static events would otherwise keep their handlers through a reset of the loop.
    /// </summary>
    static ZorezOruziCareerStatsRuntime() => Loop.OnReset(() => (Changed, Synced) = (null, null));

    /// <summary>What the player can be told; empty when there is nothing to tell.</summary>
    public static string Status => instance?.localError ?? instance?.sync?.Status ?? "";

    /// <summary>The save waits for the player's word.</summary>
    public static bool HasConflict => instance?.sync is { HasConflict: true };
    public static bool IsBusy => instance is { registering: true } or { sync.IsBusy: true };
    public static string? CurrentCareer => instance?.bound.Career;
    public static string? CurrentStudioCareer => instance?.studio;
    public static string? CurrentAccount => instance?.bound.Uid;

    public static void Ensure() => instance ??= Scene.Ensure<ZorezOruziCareerStatsRuntime>("ZorezOruziCareerStats");

    /// <summary>The career has gone on, was saved or has a new record.</summary>
    public static void NotifySimulationChanged()
    {
        if (instance is null)
            return;
        // The figures taken for the sales are out of date now, so Look must not hand them on.
        instance.salesCapture = null;
        instance.sync?.CaptureChanged(null);
        instance.LookSoon();
    }

    /// <summary>Takes the figures that go up with the sales, so that both tell the same.</summary>
    public static void CaptureForSalesUpload() => instance?.CaptureForSales();

    /// <summary>The player says that this save is the right one.</summary>
    public static void ReconcileCurrentSave()
    {
        // Without a readable save the player's word is dropped, not kept for later.
        if (instance is { CanCapture: true })
            instance.sync?.ReconcileCurrentSave();
    }

    public static void ClearAccountCache() => instance?.Unbind();

    private static bool IsReady => CloudBootstrap.IsCoreReady && !ZorezOruziGuestRecoveryRuntime.Busy;

    private static (string? Uid, string Career, string Environment, DataService? Database) Present =>
        (SignedCalls.CurrentUid, Attributes.gameID, SongRecordingService.SongCreditEnvironment, GameManager.PlayerDataService);

    private bool IsCurrent => IsAlive && CloudBootstrap.IsCoreReady && bound == Present;

    /// <summary>Nothing is read while days pass or a change is under way.</summary>
    private bool CanCapture => IsCurrent && GameManager.IsPlaying && bound.Database is { IsOpen: true, IsInTransaction: false };

    protected override void Created()
    {
        // Focused reports being there and Paused reports being away, so Wake turns the second
        // round before ComeBack sees it.
        Loop.Focused += ComeBack;
        Loop.Paused += Wake;
    }

    protected override void Destroyed()
    {
        Loop.Focused -= ComeBack;
        Loop.Paused -= Wake;
        sync?.Dispose();
        // A newer instance must not be cleared by the end of an older one.
        if (instance == this)
            instance = null;
    }

    protected override void Frame()
    {
        // Starts as offline, so the first frame with a connection counts as coming back and asks
        // for a refresh.
        if (Machine.Device.IsOnline != wasOnline)
        {
            wasOnline = !wasOnline;
            ComeBack(wasOnline);
        }
        if (!IsReady)
            return;
        // Comes before the checks below, so that signing out or changing career drops the old sync
        // even when nothing can be read.
        Bind();
        if (string.IsNullOrEmpty(bound.Uid) || !CanCapture || !PlatformId.IsGuid(bound.Career))
            return;
        if (!registering)
            sync?.Tick();
        var now = FrameClock.Real;
        // Looks about once a minute even if nobody has reported a change.
        if (now >= scanAt)
            (dirty, scanAt) = (true, now + ScanPause);
        if (!dirty || registering || registrationStopped || now < due || now < registerAt)
            return;
        try
        {
            Look();
        }
        catch (Exception fault) when (fault is DatabaseException or InvalidOperationException)
        {
            Log.Warn("[ZorezOruziCareerStats] The career's streams can't be read: " + fault.Message);
            // The dirty flag stays set, so the reading is tried again after 60 seconds.
            due = now + ScanPause;
            Tell("Career streams could not be read. Your save has not been changed.");
        }
    }

    private void Wake(bool isPaused) => ComeBack(!isPaused);

    private void ComeBack(bool isThere)
    {
        // Going away needs no work; coming back asks for the server's figures as well as the
        // save's.
        if (!isThere)
            return;
        refresh = true;
        LookSoon();
    }

    /// <summary>
    /// Each new notice moves the time on: changes at 10 and 12 seconds lead to one Look at 15.
    /// </summary>
    private void LookSoon() => (dirty, due) = (true, FrameClock.Real + NoticePause);

    private void Tell(string? error)
    {
        localError = error;
        Changed?.Invoke();
    }

    private void Bind()
    {
        if (bound == Present)
            return;
        Unbind();
        bound = Present;
    }

    private void Unbind()
    {
        // Raised before the sync is disposed and the state cleared, so that answers still on their
        // way find a different number. The waits go back to zero because they belonged to the old
        // binding.
        generation++;
        sync?.Dispose();
        (sync, salesCapture, studio, bound, registeredIds) = (null, null, null, default, "");
        (registering, registrationStopped, refresh, dirty, registerAt, due) = (false, false, false, true, 0, 0);
        Tell(null);
    }

    private void Look()
    {
        var save = Capture();
        if (save.Songs.Count == 0)
        {
            // With no songs there is nothing to register or send; the next scan or notice sets the
            // flag again.
            dirty = false;
            return;
        }
        // Leaves dirty set, so that Look comes back to hand over the figures once the songs are
        // registered.
        if (sync is null || registeredIds != IdsOf(save))
        {
            Register(save);
            return;
        }
        (localError, dirty) = (null, false);
        if (refresh)
        {
            refresh = false;
            sync.RequestRefresh();
        }
        // Equal tokens mean equal figures, and then the reading that went with the sales is used.
        // If they differ, the save has moved on and the fresh reading wins.
        sync.CaptureChanged(salesCapture?.SaveRevisionToken == save.SaveRevisionToken ? salesCapture : save);
        salesCapture = null;
    }

    private void CaptureForSales()
    {
        // Set before the early returns, so that a save that can't be read now is looked at later
        // by Frame.
        dirty = true;
        if (!IsReady)
            return;
        Bind();
        if (!CanCapture)
            return;
        try
        {
            salesCapture = Capture();
            sync?.CaptureChanged(salesCapture);
            due = FrameClock.Real + NoticePause;
        }
        catch (Exception fault) when (fault is DatabaseException or InvalidOperationException)
        {
            Log.Warn("[ZorezOruziCareerStats] The career's streams can't be read: " + fault.Message);
            Tell("Career streams could not be read. Sales can still sync.");
        }
    }

    /// <summary>
    /// Songs 3 and 7 give "3,7". The text is comparable because Capture reads the songs in order of
    /// id.
    /// </summary>
    private static string IdsOf(ZorezOruziCareerStatsCapture save) => string.Join(',', save.Songs.Select(song => song.song_id));

    /// <summary>Reads what every song of the player has reached on the platform, all regions together.</summary>
    private ZorezOruziCareerStatsCapture Capture()
    {
        if (!CanCapture)
            throw new InvalidOperationException("Career context is not ready.");
        var platform = Market.Platform("ZorezOruzi");
        // Regions of 5, 0 and 7 add up to 12, but one negative region leaves the CASE without a
        // result and the streams null, meaning unknown.
        var songs = bound.Database!.Query<SongRow>($"""
            SELECT SongID, Released, CASE WHEN MIN({Market.Each(platform.Total)}) >= 0 THEN {Market.Each(platform.Total, " + ")} END AS Streams FROM Songs WHERE Player = 1 AND Band = ? ORDER BY SongID
            """, GameManager.bandName)
            .Select(row => new ZorezOruziCareerStatsLocalSong
            {
                song_id = row.SongID, career_released = row.Released switch { 1 => true, 0 => false, _ => null }, career_zorezoruzi_streams = row.Streams
            }).ToList();
        // Unknown values are written as nothing, so they differ from false and 0: a released song
        // 3 with 120 streams and an unknown song 7 give "3:True:120;7::".
        var text = string.Join(';', songs.Select(song => $"{song.song_id}:{song.career_released}:{song.career_zorezoruzi_streams}"));
        return new(Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(text))), songs);
    }

    private sealed class SongRow
    {
        public int SongID { get; set; }
        /// <summary>
        /// Values other than 1 and 0 become null in the capture.
        /// </summary>
        public int? Released { get; set; }
        public long? Streams { get; set; }
    }
}
