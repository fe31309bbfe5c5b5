namespace KEL;

/// <summary>When cards come: one roll a week, and one whenever something happens that cards wait for.</summary>
public static partial class GameEventsManager
{
    private const int RestWeeks = 3 * 52;
    private const int ChainWeeks = 4;

    /// <summary>Invitations from the music platform may take the place of a week's card.</summary>
    public static bool enableTastemakerPersistentEvents { get; set; } = true;

    /// <summary>The week's roll: at most one card, shown after the day is saved.</summary>
    public static void PersistentEventCheck(PlaceholderContext? eventPriorContext)
    {
        var isInvited = ZorezOruziTastemakerRuntime.BeginOpportunity();
        var events = GetPersistentEvents(out var isChained);
        if (events.Count == 0)
        {
            Log.Info("No eligible events found");
            return;
        }
        if (isInvited && TastemakerEventScheduling.WinsOpportunity(events[0], isChained, LastInvitation(), GameManager.weekTotal)
            && ZorezOruziTastemakerRuntime.TryReservePersistentEvent(events[0], eventPriorContext, out var invitation))
        {
            QueueEvent(invitation!, "Game Event", eventPriorContext);
            return;
        }
        Log.Info("Eligible events found");
        var card = events[Rand.Int(0, events.Count)];
        if (Rand.Int(1, 101) > card.TriggerPercentage)
        {
            Log.Info($"Event {card.EventName} did not trigger. Chance was {card.TriggerPercentage}%.");
            return;
        }
        QueueEvent(card, "Game Event", eventPriorContext);
        NoteShown(card.Id);
        Log.Info($"Event {card.EventName} triggered successfully with a {card.TriggerPercentage}% chance.");
    }

    /// <summary>What earlier choices lead to comes first; else the card that fits the week best.</summary>
    public static List<GameEvent> GetPersistentEvents() => GetPersistentEvents(out _);

    /// <param name="chainedOpportunity">Whether the cards come from earlier choices.</param>
    public static List<GameEvent> GetPersistentEvents(out bool chainedOpportunity)
    {
        GetStateChecks();
        var chained = GetChainedEvents();
        chainedOpportunity = chained.Count > 0;
        return chainedOpportunity ? chained : GetWeeklyEvent();
    }

    /// <summary>Plays a card that an invitation had replaced.</summary>
    public static bool PlayReservedFallback(GameEvent gameEvent, PlaceholderContext? priorContext)
    {
        NoteShown(gameEvent.Id);
        return PlayEvent(gameEvent, priorContext);
    }

    /// <summary>A card that was shown rests for three years.</summary>
    internal static void NoteShown(int id) => Db.Execute("""
        INSERT INTO EventHistory (EventID, GameWeekTriggered) VALUES (?, ?)
        ON CONFLICT (EventID) DO UPDATE SET GameWeekTriggered = excluded.GameWeekTriggered, TriggerCount = TriggerCount + 1
        """, id, GameManager.weekTotal);

    private static int LastShown(int id) => Db.ExecuteScalar<int?>("SELECT GameWeekTriggered FROM EventHistory WHERE EventID = ?", id) ?? -1;

    private static int LastInvitation() =>
        Db.ExecuteScalar<int?>("SELECT MAX(GameWeekTriggered) FROM EventHistory WHERE EventID = ?", TastemakerEventScheduling.HistoryEventID)
        ?? TastemakerEventScheduling.NeverShown;

    /// <summary>The card of the oldest due chain. A chain whose card isn't there waits for the next week, as do the others, and all until the player is back.</summary>
    public static List<GameEvent> GetChainedEvents()
    {
        if (IsAway)
            return [];
        foreach (var chain in Db.Query<ChainedEvent>(
            "SELECT * FROM ChainedEvents WHERE InitialEventWeek + WeeksAfterInitialEvent <= ? AND NOT IsTriggered", GameManager.weekTotal))
        {
            if (FindChainedEvent(chain.ChainedEventFlag) is not { } card)
            {
                Log.Info("No Chained Event Found");
                continue;
            }
            if (StoryContact.CanGoOn(chain, card))
            {
                Db.Execute("UPDATE ChainedEvents SET IsTriggered = 1 WHERE Id = ?", chain.Id);
                return [card];
            }
            // It may begin anew, with somebody else.
            OutcomesManager.EndChain(chain.ChainedEventFlag);
        }
        return [];
    }

    /// <summary>
    /// Something has happened that cards may wait for: one that was never told may come, else the one that was told longest ago. A failure is logged and costs only the card.
    /// </summary>
    /// <param name="ImmediateTrigger">Shows the card now, in place of after the day.</param>
    /// <param name="queueEventCard">Lets what is open on screen end first.</param>
    public static bool TempEventCheck(string flagKey, PlaceholderContext? eventPriorContext, bool ImmediateTrigger = false, bool queueEventCard = false)
    {
        try
        {
            CreateTempFlag(flagKey);
            var events = GetTemporaryEvents(flagKey);
            Log.Info($"[GameEventsManager] TempEventCheck considering flag='{flagKey}', eligibleEvents={events.Count}, immediate={ImmediateTrigger}.");
            if (events.Count == 0)
            {
                Log.Info("No eligible temp events found");
                return false;
            }
            events = events.GroupBy(one => LastShown(one.Id)).MinBy(told => told.Key)!.ToList();
            var card = events[Rand.Int(0, events.Count)];
            var roll = Rand.Int(1, 101);
            Log.Info($"[GameEventsManager] TempEventCheck roll flag='{flagKey}', event='{card.EventName}', chance={card.TriggerPercentage}/100, roll={roll}.");
            if (roll > card.TriggerPercentage)
            {
                Log.Info($"Temp Event {card.EventName} did not trigger. Chance was {card.TriggerPercentage}%.");
                return false;
            }
            NoteShown(card.Id);
            if (ImmediateTrigger && !queueEventCard)
                PlayEvent(card, eventPriorContext);
            else
                QueueEvent(card, "Game Event", eventPriorContext);
            Log.Info($"Temp Event {card.EventName} triggered successfully with a {card.TriggerPercentage}% chance.");
            return true;
        }
        catch (Exception e)
        {
            Log.Fault($"[GameEventsManager] The check of '{flagKey}' failed", e);
            return false;
        }
        finally
        {
            DeleteTempFlag(flagKey);
        }
    }

    public static bool CreateTempFlag(string flagKey) => SetFlag(flagKey, true);
    public static bool DeleteTempFlag(string flagKey) => SetFlag(flagKey, false);

    /// <summary>A running turn shows the card after its day; without one it comes as soon as no dialog is open.</summary>
    public static void QueueEvent(GameEvent gameEvent, string eventType, PlaceholderContext? eventPriorContext)
    {
        Log.Info($"Queuing event: {gameEvent.EventName}, with a prior context: {eventPriorContext != null}");
        TurnNews.TellCard(gameEvent, eventPriorContext);
    }

    /// <summary>A card that exists only for one request of another artist; it isn't stored.</summary>
    public static GameEvent CreateTemporaryWorkRequestEvent(string eventName, string eventText, GameOption[] options, string background, string pose) => new()
    {
        EventName = eventName, EventText = eventText, Background = background, Pose = pose, TriggerPercentage = 100,
        Options = WriteOptions(options), EventPack = "WorkRequests", UniqueID = Guid.NewGuid().ToString(), EventVers = "1",
        SpecialTag = "WorkRequest", ChoiceDisplayMode = "buttons"
    };

    /// <summary>The current card has a sequel, in some weeks.</summary>
    internal static void StartChain(string flagKey) => Db.Execute(
        "INSERT INTO ChainedEvents (InitialEventName, ChainedEventFlag, WeeksAfterInitialEvent, InitialEventWeek, IsTriggered) VALUES (?, ?, ?, ?, 0)",
        currentEvent?.EventName ?? "", flagKey, ChainWeeks, GameManager.weekTotal);

    /// <summary>The row of a flag stays when the flag is cleared.</summary>
    internal static bool SetFlag(string flagKey, bool isActive)
    {
        if (GameManager.HasFlag(flagKey))
            Db.Execute("UPDATE PlayerFlags SET IsActive = ? WHERE FlagKey = ?", isActive, flagKey);
        else
            Db.Execute("INSERT INTO PlayerFlags (FlagKey, IsActive) VALUES (?, ?)", flagKey, isActive);
        if (Array.Find(Market.Platforms, platform => platform.Ban == flagKey) is { } platform)
        {
            // All songs go, and come back with those that came out meanwhile.
            Db.Execute($"UPDATE Songs SET {platform.Listed} = ? WHERE Band = ?", !isActive, GameManager.bandName);
            // Whether the player streams everywhere is a flag, too.
            GameManager.CheckPlatformLocks();
        }
        return true;
    }
}
