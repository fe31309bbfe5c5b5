/*
 * Keeps one scene component that ties the activity view model to whoever is signed in and to the
 * career being played. Each frame compares the current presence with the bound one, and a change
 * clears the model and forgets the storage key. Resolve then asks for the platform's career; its
 * answer sets the key, loads the remembered state and configures the model, which is ticked from
 * then on while the game is focused, online and playing. The generation counter makes answers to
 * an earlier binding fall away.
 */
using System.Security.Cryptography;
using System.Text.Json;

namespace KEL;

/// <summary>Watches what listeners do with the player's music while a career is played by somebody who is signed in.</summary>
public sealed class ZorezOruziActivityRuntime : SceneComponent
{
    private const double RetryPause = 300, LongestJitter = 20;
    private const string Cloud = "\uf0c2";

    private static ZorezOruziActivityRuntime? instance;

    private readonly ZorezOruziActivityViewModel model;
    private PlatformPresence? bound;

    /// <summary>Where the device remembers what it has seen; none until the platform's career is known.</summary>
    private string? storageKey;
    private int generation;
    private bool resolving, paused, online;
    private bool focused = true;
    private double resolveDue;

    static ZorezOruziActivityRuntime() => Loop.OnReset(() => instance = null);

    public ZorezOruziActivityRuntime() => model = new(() => Random.Shared.NextDouble() * LongestJitter, Save, Navigate, ShowToast);

    public static ZorezOruziActivityViewModel Model => Ensure().model;

    public static ZorezOruziActivityRuntime Ensure() => instance ??= Scene.Ensure<ZorezOruziActivityRuntime>("ZorezOruziActivity");

    /// <summary>Begins to watch. Nothing happens before somebody is signed in.</summary>
    public static void Boot() => Ensure();

    /// <summary>Shows the recording that something was done with.</summary>
    public static void OpenRecording(ZorezOruziActivityNavigation navigation) => Ensure().Navigate(navigation);

    /// <summary>
    /// A presence without a valid career id counts as nobody, so Frame binds to null and doesn't
    /// get as far as Resolve.
    /// </summary>
    private static PlatformPresence? Present() => PlatformPresence.Now is { } present && PlatformId.IsGuid(present.Career) ? present : null;

    protected override void Created()
    {
        Loop.Focused += SetFocus;
        Loop.Paused += SetPause;
    }

    protected override void Destroyed()
    {
        Loop.Focused -= SetFocus;
        Loop.Paused -= SetPause;
        // Gives up what is under way through Clear, which doesn't save: what must last was stored
        // by the last commit.
        model.Dispose();
        if (instance == this)
            instance = null;
    }

    protected override void Frame()
    {
        var present = Present();
        if (present != bound)
            Bind(present);
        if (bound is null)
            return;
        var wasOnline = online;
        online = Machine.Device.IsOnline;
        // Stands before the early return below, so that the model also hears when play stops.
        FollowForeground();
        if (online && !wasOnline)
            model.Refresh();
        if (paused || !focused || !online || !GameManager.IsPlaying)
            return;
        // The storage key doubles as the sign that the career is resolved. Without it there is
        // nothing to tick, and Resolve is tried once resolveDue has passed.
        if (storageKey is not null)
            model.Tick();
        else if (!resolving && FrameClock.Real >= resolveDue && !bound.Database.IsInTransaction)
            Resolve();
    }

    private void SetFocus(bool isFocused)
    {
        focused = isFocused;
        FollowForeground();
    }

    private void SetPause(bool isPaused)
    {
        paused = isPaused;
        FollowForeground();
    }

    private void FollowForeground() => model.SetForeground(!paused && focused && online && GameManager.IsPlaying);

    private void Bind(PlatformPresence? next)
    {
        // Ends each Context handed out before, even if the same presence is bound again later.
        generation++;
        model.Clear();
        (bound, storageKey, resolving, resolveDue) = (next, null, false, 0);
    }

    /// <summary>Whether what begins now still concerns who plays then.</summary>
    private Func<bool> Context()
    {
        var own = generation;
        return () => IsAlive && generation == own && bound is not null && Present() == bound;
    }

    private void Resolve()
    {
        resolving = true;
        var current = Context();
        ZorezOruziProfilesViewModel.ResolveCurrentCareer(bound!.Uid, current, career =>
        {
            // An outdated answer must not touch resolving, which may by now belong to a request
            // for the next binding.
            if (!current())
                return;
            resolving = false;
            if (!PlatformId.IsGuid(career))
            {
                // Without a usable career the question is put again after 300 seconds, not on the
                // next frame.
                resolveDue = FrameClock.Real + RetryPause;
                return;
            }
            // As a JSON array the four parts keep their borders, so "a", "bc" and "ab", "c" give
            // different keys. Changing their order or number would cut the device off from what it
            // has stored.
            var scope = JsonSerializer.SerializeToUtf8Bytes(new[] { bound.Uid, bound.Environment, bound.Career, career }, Json.Plain);
            storageKey = "kel.zorezoruzi.activity.v2." + Convert.ToHexString(SHA256.HashData(scope));
            model.Configure(career, new ZorezOruziActivityApi(bound.Uid, current), ApiAnswer.Read<ZorezOruziActivityDeviceState>(Prefs.Text(storageKey)));
        });
    }

    private void Save(ZorezOruziActivityDeviceState state)
    {
        if (storageKey is null)
            return;
        Prefs.Set(storageKey, JsonSerializer.Serialize(state, Json.Plain));
        Prefs.Save();
    }

    /// <summary>News of this kind never come over anything else.</summary>
    private static bool ShowToast(string text)
    {
        if (Shell.IsOpen || !GameManager.IsPlaying || XamlManager.MainViewModel is not { IsToastVisible: false } main)
            return false;
        main.ShowToast(text, Cloud, ZorezOruziLikesViewModel.PlatformHue, 4000);
        return true;
    }

    private void Navigate(ZorezOruziActivityNavigation navigation)
    {
        var current = Context();
        if (current())
            XamlManager.ReturnToZorezOruzi()?.OpenActivityRecording(navigation, current);
    }
}
