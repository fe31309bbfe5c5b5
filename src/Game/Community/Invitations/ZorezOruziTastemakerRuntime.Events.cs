namespace KEL;

/// <summary>An invitation in place of the week's card. Whatever goes wrong, the player gets that card.</summary>
public sealed partial class ZorezOruziTastemakerRuntime
{
    /// <summary>Nobody would know when the last invitation was shown.</summary>
    private bool historyFault;

    private static bool SchedulingEnabled => GameEventsManager.enableTastemakerPersistentEvents;

    /// <summary>An invitation is ready to stand in for a card.</summary>
    public static bool HasPreparedPersistentEvent => instance is { historyFault: false, reservation: null, model: { } card } runtime
        && SchedulingEnabled && runtime.Context()() && runtime.ConnectedForeground && runtime.IsReady(card);

    /// <summary>A week may have an invitation: the log tells why it is ready, or isn't.</summary>
    public static bool BeginOpportunity()
    {
        var isReady = HasPreparedPersistentEvent;
        if (instance is null)
            return false;
        ZorezOruziDiscoveryDiagnostics.BeginOpportunity();
        ZorezOruziDiscoveryDiagnostics.Log($"ready={isReady} reason={(isReady ? "ready" : instance.WhyNot())}");
        return isReady;
    }

    /// <param name="offline">The card that comes when the invitation can't be shown after all.</param>
    /// <param name="marker">What waits in the turn's news in its place.</param>
    public static bool TryReservePersistentEvent(GameEvent offline, PlaceholderContext? priorContext, out GameEvent? marker)
    {
        marker = null;
        if (!HasPreparedPersistentEvent || !instance!.model!.ReservePrepared())
            return false;
        instance.offered.Add(instance.model.Assignment!.assignment_id!);
        instance.reservation = new(offline, priorContext);
        marker = instance.reservation.Marker;
        return true;
    }

    /// <summary>Shows the invitation that a marker stands for, or the card that it has replaced.</summary>
    public static bool DispatchReservedEvent(GameEvent marker, PlaceholderContext? priorContext)
    {
        if (instance is not { reservation: { } reserved, model: { } card } runtime || reserved.Token != marker.UniqueID || XamlManager.MainViewModel is not { } main)
            return GameEventsManager.PlayReservedFallback(TastemakerEventReservation.Replaced(marker), priorContext);
        if (!reserved.TryDispatch())
            return true;
        var isCurrent = runtime.Context();
        main.ShowTastemakerEventQueued(card, Claim, Fallback, runtime.RecordShown);
        return true;

        bool Claim() => reserved.TryClaim() && SchedulingEnabled && isCurrent() && runtime.reservation == reserved
            && runtime.model == card && runtime.ConnectedForeground && card is { IsComment: false, PreparedForPresentation: true };

        void Fallback()
        {
            if (isCurrent() && runtime.reservation == reserved)
            {
                runtime.reservation = null;
                runtime.DropListener();
                runtime.nextInvitation = FrameClock.Real + PreparationCooldown;
            }
            GameEventsManager.PlayReservedFallback(reserved.OfflineEvent, reserved.PriorContext);
        }
    }

    private string WhyNot() =>
        !SchedulingEnabled ? "disabled"
        : historyFault ? "history-fault"
        : reservation is not null ? "reserved"
        : !Context()() ? "identity-career-environment-invalid"
        : !ConnectedForeground ? "not-connected-or-foreground"
        : model is null ? FrameClock.Real < nextInvitation ? $"preparation-cooldown waitSeconds={Math.Ceiling(nextInvitation - FrameClock.Real)}"
            : "assignment-not-ready"
        : model.IsComment ? "comment-card-retiring"
        : model.Assignment?.assignment_id is { } id && offered.Contains(id) ? "already-offered"
        : model.PreparationDiagnosticReason;

    private void RecordShown()
    {
        try
        {
            GameEventsManager.NoteShown(TastemakerEventScheduling.HistoryEventID);
        }
        catch (DatabaseException failure)
        {
            historyFault = true;
            Log.Warn("[Tastemaker] Could not record event history; pausing invitations for this career session: " + failure.Message);
        }
    }
}
