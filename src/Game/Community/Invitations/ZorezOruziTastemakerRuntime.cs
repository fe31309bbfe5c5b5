/*
 * Frame drives the whole: it rebinds when the present account or career changes, tells card and
 * inbox whether they are in the foreground, ticks them and looks for the artist. PrepareInvitation
 * makes, retries or drops the one card in model, and KeepFresh renews it when it has expired.
 * While a reservation or a presentation holds the card, neither of them touches it. Bind raises
 * the generation, so callbacks that carry a condition from Context fall silent for the earlier
 * binding.
 */
namespace KEL;

/// <summary>
/// Keeps an invitation ready while a career is played, so that it can take the place of a week's card, and finds out who has stood
/// up for the player's own recordings. All of it belongs to one account, career and save, and begins anew with another.
/// </summary>
public sealed partial class ZorezOruziTastemakerRuntime : SceneComponent
{
    private const double PreparationTimeout = 70, PreparationCooldown = 300, Breath = 15, LongestBreath = 60;
    private const int MaximumPreparationAttempts = 3;

    private static ZorezOruziTastemakerRuntime? instance;

    private readonly ZorezOruziTastemakerInboxViewModel inbox = new();

    /// <summary>Invitations that have stood in for a card.</summary>
    private readonly HashSet<string> offered = [];

    private PlatformPresence? bound;
    private ZorezOruziTastemakerViewModel? model;
    private TastemakerEventReservation? reservation;
    private int generation, preparationAttempts;
    /// <summary>
    /// Both are times of FrameClock.Real. nextInvitation is the earliest time for a new card, and
    /// also for the next retry or refresh of the present one.
    /// </summary>
    private double preparationStarted, nextInvitation;
    private bool paused;
    private bool focused = true;

    static ZorezOruziTastemakerRuntime() => Loop.OnReset(() => instance = null);

    public static ZorezOruziTastemakerInboxViewModel Inbox => Ensure().inbox;
    public static string DiscoveryInvitationLabel => ZorezOruziDiscoveryLabels.Invitation(instance?.model?.Presentation);

    public static ZorezOruziTastemakerRuntime Ensure() => instance ??= Scene.Ensure<ZorezOruziTastemakerRuntime>("ZorezOruziTastemaker");

    public static void Boot() => Ensure();

    /// <summary>The player would like an invitation: the next one comes as soon as it is ready.</summary>
    public static void RequestPreparation(string? type) => Ensure();

    private bool ConnectedForeground =>
        !paused && focused && GameManager.isGameActive && GameManager.currentState is not GameManager.State.LoadingSave && Machine.Device.IsOnline;

    protected override void Created()
    {
        Loop.Focused += SetFocus;
        Loop.Paused += SetPause;
    }

    protected override void Destroyed()
    {
        // Loop outlives this component and would go on calling it if the handlers stayed.
        Loop.Focused -= SetFocus;
        Loop.Paused -= SetPause;
        Bind(null);
        if (instance == this)
            instance = null;
    }

    protected override void Frame()
    {
        var present = PlatformPresence.Now;
        // The change comes before all else in the frame, so that nothing below works for the
        // previous account or career.
        if (present != bound)
            Bind(present);
        if (bound is null)
            return;
        if (model is { IsGone: true })
            LoseCard();
        var isConnected = ConnectedForeground;
        model?.SetForeground(isConnected);
        // The card needs only a connected game in front; the inbox also needs a career in play,
        // and starts a new reading each time both are true again.
        inbox.SetForeground(isConnected && GameManager.IsPlaying);
        if (!isConnected)
            return;
        if (GameManager.IsPlaying && reservation is null && model is { IsPresented: false })
        {
            if (SchedulingEnabled && !historyFault)
                KeepFresh(model);
            // Only invitations to like or to pass are shown.
            if (model.IsComment)
                model.RetirePreparedComment();
        }
        // A reserved or shown card goes on ticking while play is halted; one that merely waits
        // does not.
        if (GameManager.IsPlaying || reservation is not null || model is { IsPresented: true })
            model?.Tick();
        if (!GameManager.IsPlaying)
            return;
        inbox.Tick();
        LookForArtist();
        if (reservation is null && model is not { IsPresented: true })
            PrepareInvitation();
    }

    /// <summary>Whether what begins now still concerns who plays then.</summary>
    private Func<bool> Context()
    {
        // Now is compared as well as the generation, because it can change before the next Frame
        // has called Bind.
        var own = generation;
        return () => IsAlive && generation == own && bound is not null && PlatformPresence.Now == bound;
    }

    private void SetFocus(bool isFocused)
    {
        focused = isFocused;
        // The whole condition is passed on, not isFocused alone: a focused game may still be
        // paused or offline.
        model?.SetForeground(ConnectedForeground);
    }

    private void SetPause(bool isPaused)
    {
        paused = isPaused;
        model?.SetForeground(ConnectedForeground);
    }

    private void Bind(PlatformPresence? next)
    {
        // The generation rises before the card is removed, so whatever the removal sets off
        // already finds its context outdated.
        generation++;
        if (model is { } card)
            Remove(card);
        (bound, model, reservation, historyFault, preparationAttempts, preparationStarted, nextInvitation) = (next, null, null, false, 0, 0, 0);
        offered.Clear();
        inbox.Clear();
        ForgetArtist();
    }

    /// <summary>A card that waits for its week must not grow old.</summary>
    private void KeepFresh(ZorezOruziTastemakerViewModel card)
    {
        var now = FrameClock.Real;
        // While the card is fresh, the clock and the count are set back in each frame, so a later
        // expiry has the full number of attempts.
        if (card is { PreparedForPresentation: true, IsComment: false })
        {
            (preparationStarted, preparationAttempts) = (now, 0);
        }
        else if (card.CanRefreshExpiredPreparation && now >= nextInvitation && preparationAttempts < MaximumPreparationAttempts)
        {
            // Only the first attempt starts the clock; the others share its 70 seconds in
            // PrepareInvitation.
            if (preparationAttempts++ == 0)
                preparationStarted = now;
            nextInvitation = now + Breath;
            card.RefreshExpiredPreparation();
        }
    }

    private void PrepareInvitation()
    {
        var now = FrameClock.Real;
        if (!SchedulingEnabled || historyFault)
        {
            DropListener();
            return;
        }
        if (model is null)
        {
            if (now >= nextInvitation)
                CreatePreparedModel();
            return;
        }
        if (IsReady(model))
            return;
        // Within these 70 seconds a card that can't be retried yet is left to work. When time or
        // attempts run out, the steps below drop it.
        if (now - preparationStarted < PreparationTimeout)
        {
            if (now < nextInvitation || !model.CanRetryPreparation)
                return;
            if (preparationAttempts < MaximumPreparationAttempts)
            {
                // The count starts at 1 for a new card, so its retries are followed by waits of 15
                // × 2 = 30 and 15 × 4 = 60 seconds. After KeepFresh has set it to 0, the first
                // wait is 15.
                nextInvitation = now + Math.Min(LongestBreath, Breath * Math.Pow(2, preparationAttempts++));
                model.Prepare(TastemakerAssignment.TootOrBoot);
                return;
            }
        }
        // Read before DropListener, which sets model to null.
        var retryAt = model.PreparationRetryAt;
        DropListener();
        nextInvitation = Math.Max(now + PreparationCooldown, retryAt);
    }

    /// <summary>
    /// An assignment that has stood in for a card once isn't ready again under the same binding,
    /// even if the server hands it out anew.
    /// </summary>
    private bool IsReady(ZorezOruziTastemakerViewModel card) =>
        card is { IsComment: false, PreparedForPresentation: true } && !offered.Contains(card.Assignment!.assignment_id!);

    private void CreatePreparedModel()
    {
        (preparationAttempts, preparationStarted, nextInvitation) = (1, FrameClock.Real, FrameClock.Real + Breath);
        var (uid, isCurrent) = (bound!.Uid, Context());
        // Player and waveform are made before the card they serve, so their lambdas capture this
        // variable and allow for null until it is filled.
        ZorezOruziTastemakerViewModel? card = null;
        // It is heard only while it is seen.
        var player = new TastemakerPlayer(uid, () => MayPrepare() && card is not null && XamlManager.MainViewModel?.ActiveDialog == card, MayPrepare);
        var waveform = new ZorezOruziWaveformViewModel(new ZorezOruziListeningApi(), uid,
            isCurrent, seconds => card?.Seek(seconds), () => card?.RecordingUnavailable());
        model = card = new(new ZorezOruziTastemakerApi(uid, isCurrent), player, isCurrent,
            environment => new TastemakerJournal(uid, environment), Close, Enroll, waveform, uid);
        // Before canonical is known the author is left open; LoadProfiles sets it on the card
        // later.
        if (canonical is not null)
            card.SetAuthor(artist);
        card.Prepare(TastemakerAssignment.TootOrBoot);

        bool MayPrepare() => isCurrent() && ConnectedForeground;
    }

    /// <summary>The card has done its work.</summary>
    private void Close(ZorezOruziTastemakerViewModel card)
    {
        // A card that has already been replaced may still call this and must not take its
        // successor away.
        if (card != model)
            return;
        // Letting go of model first means that a second Close for the same card, even one during
        // Remove, returns at once.
        LoseCard();
        Remove(card);
    }

    private void LoseCard()
    {
        // No cooldown is added here: the next card may come at once unless the old one names a
        // later time. model must still be set for that.
        nextInvitation = Math.Max(FrameClock.Real, model!.PreparationRetryAt);
        (model, reservation, preparationAttempts) = (null, null, 0);
    }

    /// <summary>
    /// Leaves nextInvitation as it is, so a caller that wants a pause sets it afterwards.
    /// </summary>
    private void DropListener()
    {
        model?.Dispose();
        (model, preparationAttempts) = (null, 0);
    }

    private static void Remove(ZorezOruziTastemakerViewModel card)
    {
        // A card on screen leaves the shell before it is disposed, so the shell doesn't show a
        // disposed one.
        if (card.IsPresented)
            Shell.Leave(card);
        card.Dispose();
    }
}
