/*
 * Turns invitations, bookings, shows and rumours into event dictionaries and hands them to two
 * services, one for posts and one for news. Everything passes through Post or Write, and both let
 * Facts lay the common entries under the caller's own. Post reports nothing back, while Write
 * returns false when the category isn't supported or the news service isn't there. Methods that
 * tell of a stored show or booking check a flag in its history row first, send, and set the flag
 * last, so a story that nobody took stays open. PostUntold and WriteUntold come back for completed
 * headliner shows whose flag is still unset.
 */
using static KEL.BigGame;

namespace KEL;

/// <summary>What the world hears of it: events for those who write posts and news. There is always somebody who posts, but not always somebody who writes news: only what was told counts as told.</summary>
internal static class GameReports
{
    private const string EventType = "super_terrific_halftime";
    /// <summary>
    /// Subtracted from the real year to number the game: 2026 - 1966 = 60, which Roman turns into
    /// LX.
    /// </summary>
    private const int FirstGameBefore = 1966;

    /// <summary>
    /// Roman takes the first worth that fits, so the order must stay descending, with pairs such as
    /// CM and IV in their places between the single letters. Were IV to come after I, 4 would
    /// become IIII.
    /// </summary>
    private static readonly (int Value, string Letters)[] romanNumerals =
        [(1000, "M"), (900, "CM"), (500, "D"), (400, "CD"), (100, "C"), (90, "XC"), (50, "L"), (40, "XL"), (10, "X"), (9, "IX"), (5, "V"), (4, "IV"), (1, "I")];

    /// <summary>
    /// Category and role go out as they come, with "rumor" and "headliner" to fall back on; unlike
    /// Write, nothing is checked against a list of known words. The chance is held within 0 to 100.
    /// </summary>
    public static void Post(string? category, int chance, string? role, int gameYear, Dictionary<string, object?>? extraData)
    {
        var facts = Facts(Or(category, "rumor"), Or(role, "headliner"), gameYear, extraData);
        VedizaTurnService.FireGenerateVedizaEvent(new() { event_type = EventType, event_data = facts, time = VedizaTurnService.TimeData.Now },
            Math.Clamp(chance, 0, 100));
    }

    /// <returns>Whether somebody writes news.</returns>
    public static bool Write(string? category, int chance, string? role, int gameYear, Dictionary<string, object?>? extraData)
    {
        // CategoryWord gives the word in lower case, or null for a category outside its list. That
        // ends here with a warning, before the service is even asked for.
        if (CategoryWord(category) is not { } kind)
        {
            Warn($"Skipped backend ZeroRizi event; unsupported category='{category}'.");
            return false;
        }
        // False leaves the caller's flag unset, so the same show can be offered again later.
        if (!ZeroRiziNewsTurnService.IsThere)
            return false;
        var facts = Facts(kind, RoleWord(role), gameYear, extraData);
        // Gives each news event a messageHint entry, if only a null one. TryAdd leaves a hint from
        // the extra facts as it is.
        facts.TryAdd("messageHint", null);
        ZeroRiziNewsTurnService.FireGenerateZeroRiziEvent(new() { event_type = EventType, event_data = facts, time = VedizaTurnService.TimeData.Now },
            Math.Clamp(chance, 0, 100));
        // True means that the event was handed over with its chance, not that a story exists.
        return true;
    }

    /// <summary>
    /// Being accepted isn't enough: a player who said yes but wasn't selected gets "invite_missed"
    /// as well. Unlike WriteOfAnswer, this has no category of its own for guests.
    /// </summary>
    public static void PostAnswer(DavevErizezuvInvitePayload? payload, bool accepted, bool selected, string? messageHint) =>
        Post(accepted && selected ? "invite_confirmed" : "invite_missed", 100, payload?.Role, GameManager.year, InviteFacts(payload, messageHint));

    /// <summary>The feed and the magazine tell of the player's answer, in the year's own words.</summary>
    public static void TellOfAnswer(DavevErizezuvInvitePayload payload, bool accepted, bool selected, string messageHint, int inviteRowId)
    {
        // PostAnswer takes the current year itself. The call after it passes 0 as the year, which
        // Facts replaces with the current one, and 0 as the history id because this method is
        // given no history row. Whether news was written is not passed on.
        PostAnswer(payload, accepted, selected, messageHint);
        WriteOfAnswer(payload, accepted, selected, messageHint, 0, inviteRowId, 0);
    }

    /// <summary>
    /// Builds the invitation's facts, adds both row ids and returns what Write returns, which
    /// AnnounceBooking needs to know before it marks the row.
    /// </summary>
    public static bool WriteOfAnswer(DavevErizezuvInvitePayload? payload, bool accepted,
        bool selected, string? messageHint, int gameYear, int inviteRowId, int historyId)
    {
        var facts = InviteFacts(payload, messageHint);
        (facts["inviteRowId"], facts["historyId"]) = (inviteRowId, historyId);
        // Missed is tested first, so the role counts only for a confirmed invitation. Accepted and
        // selected with the role "Cameo" gives "guest_appearance", because RoleWord makes it
        // "guest"; with "Headliner" it gives "invite_confirmed".
        var category = !accepted || !selected ? "invite_missed" : RoleWord(payload?.Role) == "guest" ? "guest_appearance" : "invite_confirmed";
        return Write(category, 100, payload?.Role, gameYear, facts);
    }

    /// <summary>The booking becomes a story, once.</summary>
    public static void AnnounceBooking(int inviteRowId, DavevErizezuvInvitePayload? payload, bool isNegotiated)
    {
        // The pattern fails both when the invitation has no history row and when its story was
        // already requested.
        if (GameHistory.OfInvite(inviteRowId) is not { ZeroriziAnnouncementGenerated: false } history)
            return;
        var hint = isNegotiated ? "The halftime booking includes a creative-control push from the artist's team." : payload?.InviteReason;
        // Sending comes before the update. If the flag were set first, a booking that Write turned
        // down would count as announced and never be offered again.
        if (!WriteOfAnswer(payload, true, true, hint, history.GameYear, inviteRowId, history.HistoryID))
            return;
        // The values fill the question marks in order, so the week total has to stand before the
        // history id.
        Db.Execute("""
            UPDATE DavevErizezuvFootballGameHistory SET ZeroriziAnnouncementGenerated = 1, ZeroriziAnnouncementStoryID = NULL, ZeroriziAnnouncementWeekTotal = ?, UpdatedAt = CURRENT_TIMESTAMP
            WHERE HistoryID = ?
            """, GameManager.weekTotal, history.HistoryID);
        Tell($"Requested backend ZeroRizi pre-event story for history {history.HistoryID}");
    }

    public static void PostResult(DavevErizezuvFootballGameResult? result)
    {
        // EventsOf yields nothing for a null result, so the loop body never runs with one and may
        // read its year.
        foreach (var (category, facts) in EventsOf(result, isStory: false))
            Post(category, 100, "headliner", result!.GameYear, facts);
    }

    /// <summary>
    /// All stops at the first event that Write turns down, and EventsOf builds its events one at a
    /// time. The radio story is therefore only tried once the reception story has been handed over.
    /// </summary>
    public static bool WriteResult(DavevErizezuvFootballGameResult? result) =>
        result is not null && EventsOf(result, isStory: true).All(news => Write(news.Category, 100, "headliner", result.GameYear, news.Facts));

    public static void PostHistory(DavevErizezuvFootballGameHistory? history)
    {
        // Ids start at 1; a history with id 0 has no row and is passed over, like null.
        if (history is { HistoryID: >= 1 })
            Post("headliner_result", 100, "headliner", history.GameYear, ShowFacts(history));
    }

    public static bool WriteHistory(DavevErizezuvFootballGameHistory? history)
    {
        if (history is not { HistoryID: >= 1 })
            return false;
        // ShowFacts serves posts too, so the history id, which only news carries, is added here.
        var facts = ShowFacts(history);
        (facts["nplRelationship"], facts["historyId"]) = (FootballLeague.Standing, history.HistoryID);
        if (!Write("headliner_result", 100, "headliner", history.GameYear, facts))
            return false;
        // With a neutral modifier and no weeks of fallout there is nothing more to tell, and the
        // one story makes the job complete. Either of them alone is enough for a second story
        // about radio.
        if (ShowAftermath.IsNeutral(history.RadioResistanceModifier) && history.NegativeFalloutWeeks < 1)
            return true;
        var radio = ShowAftermath.RadioText(history.RadioResistanceModifier, history.NegativeFalloutWeeks);
        // The result is that of the second story, so the caller marks the show only when both were
        // handed over.
        return Write("radio_fallout", 100, "headliner", history.GameYear, new()
        {
            ["receptionScore"] = history.ReceptionScore, ["controversyTriggered"] = history.ControversyTriggered,
            ["publicOpinion"] = history.NegativeFalloutType,
            ["radioFallout"] = radio, ["messageHint"] = radio, ["durationWeeks"] = history.NegativeFalloutWeeks, ["historyId"] = history.HistoryID
        });
    }

    /// <summary>
    /// User and display name stand in for each other when one is missing. The message travels as
    /// the hint, not as finished text.
    /// </summary>
    public static void PostRumor(string user, string displayName, string message, int chance, string category, string? role, int gameYear) =>
        Post(category, chance, role, gameYear, new()
        {
            ["messageHint"] = message, ["suggestedVedizaUser"] = Or(user, displayName), ["suggestedDisplayName"] = Or(displayName, user)
        });

    /// <summary>Posts about shows that nobody could write about when they were played.</summary>
    public static void PostUntold() => Untold("MediaReactionGenerated").ForEach(PostShow);

    /// <summary>Writes news of shows that nobody could write about when they were played.</summary>
    public static void WriteUntold() => Untold("ZeroriziReactionGenerated").ForEach(WriteOfShow);

    public static void PostShow(DavevErizezuvFootballGameHistory? history)
    {
        // The flag is read from the object passed in, and marking changes only the database. The
        // same object handed in twice would be posted twice.
        if (history is not { HistoryID: > 0, MediaReactionGenerated: false })
            return;
        PostHistory(history);
        MarkPosted(history.HistoryID, 1);
        Tell($"Requested backend media reactions for history {history.HistoryID}");
    }

    public static void WriteOfShow(DavevErizezuvFootballGameHistory? history)
    {
        // WriteHistory is reached only for an unmarked row, since the test before it cuts the
        // condition short. Marking then depends on its answer, unlike in PostShow, where Post has
        // none to give.
        if (history is not { HistoryID: > 0, ZeroriziReactionGenerated: false } || !WriteHistory(history))
            return;
        MarkWritten(history.HistoryID);
        Tell($"Requested backend ZeroRizi story for history {history.HistoryID}");
    }

    public static void PostShow(DavevErizezuvFootballGameResult? result)
    {
        // A result carries no flags, so its row is looked up afresh. Without a row the pattern
        // fails and nothing is posted.
        if (result is null || GameHistory.Find(result.HistoryID) is not { MediaReactionGenerated: false })
            return;
        PostResult(result);
        MarkPosted(result.HistoryID, 1);
    }

    public static void WriteOfShow(DavevErizezuvFootballGameResult? result)
    {
        // The order matters: the flag is checked before WriteResult sends anything, and the row is
        // marked only after it returned true.
        if (result is null || GameHistory.Find(result.HistoryID) is not { ZeroriziReactionGenerated: false } || !WriteResult(result))
            return;
        MarkWritten(result.HistoryID);
        Tell($"Requested backend ZeroRizi result story for history {result.HistoryID}");
    }

    /// <summary>
    /// Keeps the row out of later PostUntold runs and records the week of the request. The count
    /// goes into the message only and isn't stored.
    /// </summary>
    public static void MarkPosted(int historyId, int requestedCount)
    {
        Db.Execute("UPDATE DavevErizezuvFootballGameHistory SET MediaReactionGenerated = 1, MediaReactionWeekTotal = ?, UpdatedAt = CURRENT_TIMESTAMP WHERE HistoryID = ?",
            GameManager.weekTotal, historyId);
        Tell($"Requested {requestedCount} backend media reaction batch(es) for history {historyId}");
    }

    /// <summary>
    /// Brings the spellings of a role down to four words regardless of case: "Guest Performer" and
    /// "feature" both become "guest", while null and anything unlisted become "unknown".
    /// </summary>
    public static string RoleWord(string? role) => (role ?? "").ToLowerInvariant() switch
    {
        "headliner" => "headliner",
        "guest performer" or "guest" or "cameo" or "feature" => "guest",
        "attendee" => "attendee",
        _ => "unknown"
    };

    /// <returns>None for one that the magazine doesn't write about.</returns>
    public static string? CategoryWord(string? category) =>
        (category ?? "").ToLowerInvariant() is "headliner_result" or "guest_appearance" or "radio_fallout" or "invite_confirmed" or "invite_missed"
            ? category!.ToLowerInvariant() : null;

    /// <summary>The game with its number: the sixtieth was played in 2026.</summary>
    public static string TitleOfGame(int gameYear) => $"{GameName} {Roman(Math.Max(1, UIMaster.ConvertGameYearToRealYear(gameYear) - FirstGameBefore))}";

    /// <summary>
    /// Takes away the largest worth that still fits until nothing is left: 59 gives L, leaving 9,
    /// then IX, so LIX. Below 1 there is no numeral and the plain digits come back.
    /// </summary>
    public static string Roman(int value)
    {
        if (value < 1)
            return value.ToString();
        var text = "";
        foreach (var (worth, letters) in romanNumerals)
        {
            // One worth can be used several times, as X is in XXX for 30.
            for (; value >= worth; value -= worth)
                text += letters;
        }

        return text;
    }

    /// <returns>0 when there is none.</returns>
    public static int FirstNumber(string? value) => int.TryParse(string.Concat((value ?? "").SkipWhile(letter => !char.IsAsciiDigit(letter))
        .TakeWhile(char.IsAsciiDigit)), out var number) ? number : 0;

    /// <summary>
    /// A column name can't be bound to a question mark, so the flag is put into the text and must
    /// be the name of a column, as it is from both callers. A null flag counts as untold. Each call
    /// takes the three newest shows; once those are marked, the next call reaches older ones.
    /// </summary>
    private static List<DavevErizezuvFootballGameHistory> Untold(string flag) => Db.Query<DavevErizezuvFootballGameHistory>($"""
        SELECT * FROM DavevErizezuvFootballGameHistory WHERE Role = 'Headliner' AND ResponseStatus = 'HeadlinerCompleted' AND COALESCE({flag}, 0) = 0
        ORDER BY GameYear DESC, HistoryID DESC LIMIT 3
        """);

    private static void MarkWritten(int historyId) => Db.Execute("""
        UPDATE DavevErizezuvFootballGameHistory SET ZeroriziReactionGenerated = 1, ZeroriziReactionStoryID = NULL, ZeroriziReactionWeekTotal = ?, UpdatedAt = CURRENT_TIMESTAMP WHERE HistoryID = ?
        """, GameManager.weekTotal, historyId);

    private static Dictionary<string, object?> Facts(string category, string role, int gameYear, Dictionary<string, object?>? extra)
    {
        // Callers without a year of their own pass 0, which means the current year.
        if (gameYear < 1)
            gameYear = GameManager.year;
        // There may be no game for the year; the team names are then asked for with null.
        var game = FootballLeague.Preview(gameYear);
        var facts = new Dictionary<string, object?>
        {
            ["category"] = category, ["artistName"] = Or(GameManager.bandName, "the artist"), ["role"] = role, ["gameYear"] = gameYear,
            ["gameTitle"] = TitleOfGame(gameYear), ["nplTeamHome"] = FootballLeague.NameOf(game?.HomeTeam, null),
            ["nplTeamAway"] = FootballLeague.NameOf(game?.AwayTeam, null), ["nplRelationship"] = FootballLeague.Standing
        };
        // The extra facts come last and win over the common ones. That is how the relationship at
        // the time of an invitation replaces today's standing.
        foreach (var (name, value) in extra ?? [])
            facts[name] = value;
        return facts;
    }

    /// <summary>
    /// Every entry copes with a missing payload. The hint falls back on the invitation's reason
    /// only when it is null, so an empty hint stays empty.
    /// </summary>
    private static Dictionary<string, object?> InviteFacts(DavevErizezuvInvitePayload? payload, string? messageHint) => new()
    {
        ["messageHint"] = messageHint ?? payload?.InviteReason, ["inviteTitle"] = payload?.InviteTitle,
        ["inviteReason"] = payload?.InviteReason, ["inviteScore"] = payload?.InviteScore ?? 0, ["guestName"] = payload?.InvitingNpcName,
        ["sameGenre"] = payload?.SameGenre ?? false, ["nplRelationship"] = payload?.NplRelationshipAtInvite ?? FootballLeague.Standing
    };

    /// <summary>
    /// The summary serves as the hint in any case, but as the controversy type only if there was a
    /// controversy.
    /// </summary>
    private static Dictionary<string, object?> ShowFacts(DavevErizezuvFootballGameHistory history) => new()
    {
        ["receptionScore"] = history.ReceptionScore, ["setlistScore"] = history.SetlistScore,
        ["guestScore"] = history.GuestScore, ["controversyTriggered"] = history.ControversyTriggered,
        ["controversyType"] = history.ControversyTriggered ? history.ResultSummary : null, ["messageHint"] = history.ResultSummary
    };

    /// <summary>How the show was received, and what radio makes of it if that goes on.</summary>
    private static IEnumerable<(string Category, Dictionary<string, object?> Facts)> EventsOf(DavevErizezuvFootballGameResult? result, bool isStory)
    {
        // An empty sequence for null spares PostResult a check of its own.
        if (result is null)
            yield break;
        var show = new Dictionary<string, object?>
        {
            ["receptionScore"] = result.ReceptionScore, ["setlistScore"] = result.SetlistScore, ["guestScore"] = result.GuestScore,
            ["controversyTriggered"] = result.ControversyTriggered, ["controversyType"] = result.ControversyTriggered ? result.Headline : null,
            ["publicOpinion"] = result.PublicOpinionTitle, ["nplRelationship"] = result.NplRelationship, ["messageHint"] = result.Summary
        };
        if (isStory)
            show["historyId"] = result.HistoryID;
        yield return ("headliner_result", show);
        // Without a text about radio the reception is the only event.
        if (string.IsNullOrWhiteSpace(result.RadioFalloutSummary))
            yield break;
        // The weeks are read out of the text by FirstNumber: "Stations hold back for 6 weeks"
        // gives 6, and a text without digits gives 0.
        var radio = new Dictionary<string, object?>
        {
            ["receptionScore"] = result.ReceptionScore, ["controversyTriggered"] = result.ControversyTriggered, ["publicOpinion"] = result.PublicOpinionTitle,
            ["radioFallout"] = result.RadioFalloutSummary,
            ["durationWeeks"] = FirstNumber(result.RadioFalloutSummary), ["messageHint"] = result.RadioFalloutSummary
        };
        if (isStory)
            radio["historyId"] = result.HistoryID;
        yield return ("radio_fallout", radio);
    }
}
