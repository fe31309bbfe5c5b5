/*
 * Gives callers a set of public static entry points that pass their arguments unchanged to
 * GameReports and hold no state or logic of their own. The calls fall into pairs: one member of a
 * pair leads to a Post method, the other to a Write method. A change of behaviour therefore
 * belongs in GameReports, while a changed signature there has to be followed here.
 */
namespace KEL;

/// <summary>Doors to <see cref="GameReports"/>.</summary>
public static partial class DavevErizezuvFootballGameManager
{
    public static void SendDavevErizezuvHalftimeVedizaEvent(string? category, int chance, string? role, int gameYear, Dictionary<string, object?>? extraData) =>
        GameReports.Post(category, chance, role, gameYear, extraData);
    /// <summary>
    /// Hands back the bool of GameReports.Write, whereas the posting twin above returns nothing a
    /// caller could check.
    /// </summary>
    public static bool SendDavevErizezuvHalftimeZeroRiziEvent(string? category,
        int chance, string? role, int gameYear, Dictionary<string, object?>? extraData) =>
        GameReports.Write(category, chance, role, gameYear, extraData);
    public static void SendDavevErizezuvInviteVedizaEvent(DavevErizezuvInvitePayload? payload, bool accepted, bool selected, string? messageHint) =>
        GameReports.PostAnswer(payload, accepted, selected, messageHint);
    /// <summary>
    /// Takes the year and two row ids that the posting twin does without, so the two cannot be
    /// called with the same arguments.
    /// </summary>
    public static bool SendDavevErizezuvInviteZeroRiziEvent(DavevErizezuvInvitePayload? payload,
        bool accepted, bool selected, string? messageHint, int gameYear, int inviteRowId, int historyId) =>
        GameReports.WriteOfAnswer(payload, accepted, selected, messageHint, gameYear, inviteRowId, historyId);
    public static void GenerateZeroriziPreEventStoryForInvite(int inviteRowId, DavevErizezuvInvitePayload? payload, bool creativeControlNegotiated) =>
        GameReports.AnnounceBooking(inviteRowId, payload, creativeControlNegotiated);
    public static void SendHeadlinerResultVedizaEvent(DavevErizezuvFootballGameResult? result) => GameReports.PostResult(result);
    public static bool SendHeadlinerResultZeroRiziEvent(DavevErizezuvFootballGameResult? result) => GameReports.WriteResult(result);
    public static void SendHeadlinerHistoryVedizaEvent(DavevErizezuvFootballGameHistory? history) => GameReports.PostHistory(history);
    public static bool SendHeadlinerHistoryZeroRiziEvent(DavevErizezuvFootballGameHistory? history) => GameReports.WriteHistory(history);
    /// <summary>
    /// DavevErizezuvRumorService calls PostRumor directly and not through here, so a change to that
    /// method's parameters touches both places.
    /// </summary>
    public static void InsertRumorVedizaPost(string user, string displayName, string message, int chance, string category, string? role, int gameYear) =>
        GameReports.PostRumor(user, displayName, message, chance, category, role, gameYear);
    public static void ProcessPendingHeadlinerMediaReactions() => GameReports.PostUntold();
    public static void ProcessPendingHeadlinerZeroriziReactions() => GameReports.WriteUntold();
    /// <summary>
    /// Takes a history just as SendHeadlinerHistoryVedizaEvent does but leads to PostShow instead
    /// of PostHistory, so the two are not interchangeable.
    /// </summary>
    public static void GenerateMediaReactionsForHeadlinerHistory(DavevErizezuvFootballGameHistory? history) => GameReports.PostShow(history);
    public static void GenerateZeroriziReactionForHeadlinerHistory(DavevErizezuvFootballGameHistory? history) => GameReports.WriteOfShow(history);
    /// <summary>
    /// Calls the same method name as the history version, and the declared parameter type is what
    /// tells the two calls apart.
    /// </summary>
    public static void GenerateMediaReactionsForHeadlinerResult(DavevErizezuvFootballGameResult? result) => GameReports.PostShow(result);
    public static void GenerateZeroriziReactionForHeadlinerResult(DavevErizezuvFootballGameResult? result) => GameReports.WriteOfShow(result);
    public static void MarkHeadlinerMediaReactionGenerated(int historyId, int requestedCount) => GameReports.MarkPosted(historyId, requestedCount);
    public static string NormalizeDavevErizezuvZeroRiziRole(string? role) => GameReports.RoleWord(role);
    public static string? NormalizeDavevErizezuvZeroRiziCategory(string? category) => GameReports.CategoryWord(category);
    public static string BuildDavevErizezuvGameTitle(int gameYear) => GameReports.TitleOfGame(gameYear);
    public static string ToRomanNumeral(int value) => GameReports.Roman(value);
    public static int ExtractFirstInt(string? value) => GameReports.FirstNumber(value);
}
