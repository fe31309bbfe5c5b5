/*
 * Gathers the calls of the halftime feature behind one static class and passes them on to the
 * classes that do the work. It keeps no state: setlist and guest calls build a ShowSetlist or
 * ShowGuests from the preparation id each time, and the outcome figures build a ShowOutcome from
 * the reception score and the controversy flag. Figures for one show therefore agree only if every
 * call gets the same pair. Rules and numbers are changed in the classes behind, while a change of
 * signature here touches the callers.
 */
using System.Collections;

namespace KEL;

/// <summary>Doors to the show: <see cref="ShowPreparation"/>, <see cref="ShowScore"/>, <see cref="ShowOutcome"/>, <see cref="ShowAftermath"/>, and the days of those who watch or join.</summary>
public static partial class DavevErizezuvFootballGameManager
{
    /// <summary>
    /// The limits are set in ShowSetlist and ShowGuests and only repeated here. As constants they
    /// are copied into the code that uses them, so another assembly must be rebuilt to see a new
    /// value.
    /// </summary>
    public const int MaxHeadlinerSetlistSongs = ShowSetlist.MostSongs;
    public const int MaxHeadlinerGuests = ShowGuests.MostGuests;
    /// <summary>
    /// Songs' categories and setlist stances share these texts, and SetlistStance owns them.
    /// </summary>
    public const string SongCategoryBiggestHit = SetlistStance.Hits;
    public const string SongCategoryDeepCut = SetlistStance.DeepCuts;
    public const string SongCategoryNewMusic = SetlistStance.NewMusic;
    public const string SetlistStanceMixed = SetlistStance.Mixed;

    public static string BuildAttendeeEventCardTitle(DavevErizezuvFootballGameHistory? invite) => StadiumVisit.TitleOf(invite);
    /// <summary>
    /// Score and controversy are arguments and are not read here from the invite, so the caller
    /// must pass those of the same show.
    /// </summary>
    public static string BuildGuestPerformerDayOfSummary(DavevErizezuvFootballGameHistory? invite, int receptionScore, bool controversyTriggered) =>
        GuestSpot.SummaryOf(invite, receptionScore, controversyTriggered);
    /// <summary>
    /// Takes the invite and the result separately; nothing here checks that they belong together.
    /// </summary>
    public static string BuildGuestPerformerEventCardTitle(DavevErizezuvFootballGameHistory? invite, DavevErizezuvFootballGameResult? result) =>
        GuestSpot.TitleOf(invite, result);
    public static string BuildGuestPerformerEventCardIntro(DavevErizezuvFootballGameHistory? invite) => GuestSpot.IntroOf(invite);
    public static string BuildGuestPerformerEventCardFollowUp(DavevErizezuvFootballGameHistory? invite, DavevErizezuvFootballGameResult? result) =>
        GuestSpot.FollowUpOf(invite, result);
    /// <summary>
    /// The headliner's card is written from the result alone, while the guest performer's needs the
    /// invite as well.
    /// </summary>
    public static string BuildHeadlinerResultEventCardIntro(DavevErizezuvFootballGameResult? result) => DayCard.IntroOf(result);
    public static string BuildHeadlinerResultEventCardFollowUp(DavevErizezuvFootballGameResult? result) => DayCard.FollowUpOf(result);
    /// <summary>
    /// Only picks the cue; PlayDavevErizezuvCue is the call that plays one, by its key.
    /// </summary>
    public static string GetDavevErizezuvResultCue(DavevErizezuvFootballGameResult? result) => DayCard.CueOf(result);
    public static void PlayDavevErizezuvCue(string cueKey) => BigGame.Play(cueKey);
    /// <summary>
    /// ApplyGuestOptionScoring calls this as its last step, once the risks are filled in; an option
    /// that has not been scored would be labelled from unset values.
    /// </summary>
    public static string GetGuestRiskLabel(DavevErizezuvFootballGameGuestOption guest) => GuestScoring.RiskOf(guest);
    /// <summary>
    /// Week comes before year, and both are ints, so swapped arguments would still compile.
    /// </summary>
    public static string FormatDavevErizezuvDisplayDate(int gameWeek, int gameYear, string? eventDateIso) =>
        GuestSpot.DateText(gameWeek, gameYear, eventDateIso);
    /// <summary>
    /// This and the next two read three factors off the same kind of outcome: one for the setlist,
    /// one for recent releases and one for the rest of the catalogue.
    /// </summary>
    public static float CalculateHeadlinerSetlistStreamingModifier(int receptionScore, bool controversyTriggered) =>
        new ShowOutcome(receptionScore, controversyTriggered).SetlistFactor;
    public static float CalculateHeadlinerRecentReleaseStreamingModifier(int receptionScore, bool controversyTriggered) =>
        new ShowOutcome(receptionScore, controversyTriggered).RecentFactor;
    public static float CalculateHeadlinerCatalogStreamingModifier(int receptionScore, bool controversyTriggered) =>
        new ShowOutcome(receptionScore, controversyTriggered).CatalogFactor;
    /// <summary>
    /// The outcome has one length for streaming, not one for each of the three factors.
    /// </summary>
    public static int CalculateHeadlinerStreamingModifierWeeks(int receptionScore, bool controversyTriggered) =>
        new ShowOutcome(receptionScore, controversyTriggered).StreamingWeeks;
    /// <summary>
    /// The radio factor and its weeks are two separate calls; pass both the same score and flag, or
    /// the length will belong to another outcome.
    /// </summary>
    public static float CalculateRadioResistanceModifier(int receptionScore, bool controversyTriggered) =>
        new ShowOutcome(receptionScore, controversyTriggered).RadioFactor;
    public static int CalculateRadioResistanceWeeks(int receptionScore, bool controversyTriggered) =>
        new ShowOutcome(receptionScore, controversyTriggered).RadioWeeks;
    /// <summary>
    /// The answer can be null, so test it before using it as text.
    /// </summary>
    public static string? CalculateNegativeFalloutType(int receptionScore, bool controversyTriggered) =>
        new ShowOutcome(receptionScore, controversyTriggered).Fallout;
    public static bool ShouldTriggerMemeBacklash(int receptionScore, bool controversyTriggered) => new ShowOutcome(receptionScore, controversyTriggered).IsMeme;
    /// <summary>
    /// Works on a factor and a weight alone; the show's outcome plays no part.
    /// </summary>
    public static float ApplyStanceScopeBias(float modifier, float stanceWeight) => ShowAftermath.Weigh(modifier, stanceWeight);
    /// <summary>
    /// The score and flag become one ShowOutcome on the way. Whether public opinion already handles
    /// recent releases is the caller's word, passed on as it is and not checked here.
    /// </summary>
    public static void CreateHeadlinerAftermathEffects(int historyId, long streamsBoost, int durationWeeks,
        int receptionScore, bool controversyTriggered, string? stance, bool recentReleasesHandledByPublicOpinion) =>
        ShowAftermath.MoveStreams(historyId, streamsBoost, durationWeeks,
            new(receptionScore, controversyTriggered), stance, recentReleasesHandledByPublicOpinion);
    /// <summary>
    /// Factor and length come from the caller and are not worked out here;
    /// CalculateRadioResistanceModifier and CalculateRadioResistanceWeeks supply them.
    /// </summary>
    public static void CreateHeadlinerRadioFallout(int historyId, float radioModifier, int durationWeeks) =>
        ShowAftermath.KeepOffAir(historyId, radioModifier, durationWeeks);
    /// <summary>
    /// Takes a start and an end as week totals, where the two methods above take a duration. A
    /// plain number of weeks passed here would be read as a point in time.
    /// </summary>
    public static void InsertHeadlinerAftermathEffect(int historyId, string effectType,
        string targetScope, float modifier, long flatBoost, int startWeekTotal, int endWeekTotal) =>
        ShowAftermath.Insert(historyId, effectType, targetScope, modifier, flatBoost, startWeekTotal, endWeekTotal);
    /// <summary>
    /// The three factors are all floats in the order setlist, recent, catalogue, so a swap would
    /// not be caught by the compiler.
    /// </summary>
    public static void ApplySongStreamingBoostMarkers(int historyId, float setlistModifier, float recentModifier, float catalogModifier, int endWeekTotal) =>
        ShowAftermath.MarkSongs(historyId, setlistModifier, recentModifier, catalogModifier, endWeekTotal);
    public static void ApplyDiscRadioResistanceMarkers(int historyId, float radioModifier, int endWeekTotal) =>
        ShowAftermath.MarkDiscs(historyId, radioModifier, endWeekTotal);
    /// <summary>
    /// Gives the factor as a number for use in C#; the Sql methods below return text to build into
    /// a query.
    /// </summary>
    public static float GetActiveStreamingModifier(int weekTotal) => ShowAftermath.StreamingFactor(weekTotal);
    /// <summary>
    /// Expects the current week on the same running count as the end weeks passed to
    /// InsertHeadlinerAftermathEffect.
    /// </summary>
    public static void DeactivateExpiredAftermathEffects(int currentWeekTotal) => ShowAftermath.EndExpired(currentWeekTotal);
    public static string GetActiveStreamingModifierSql(int weekTotal) => ShowAftermath.StreamingSql(weekTotal);
    /// <summary>
    /// The type of the argument picks the overload: a number goes to the one above, text to this
    /// one. The radio version exists only with text.
    /// </summary>
    public static string GetActiveStreamingModifierSql(string weekTotal) => ShowAftermath.StreamingSql(weekTotal);
    public static string GetActiveRadioResistanceModifierSql(string weekTotal) => ShowAftermath.RadioSql(weekTotal);
    public static PreparationChoiceStats GetPreparationChoiceStats(string? choice) => ShowProduction.Find(choice);
    /// <summary>
    /// Null when no preparation is active, so callers must check before using it.
    /// </summary>
    public static DavevErizezuvFootballGamePreparation? GetActiveHeadlinerPreparation() => ShowPreparation.Active;
    public static DavevErizezuvFootballGamePreparation? GetPreparation(int preparationId) => ShowPreparation.Find(preparationId);
    /// <summary>
    /// Returns 0 when the preparation does not exist, so treat 0 as "no year" and not as a game
    /// year.
    /// </summary>
    public static int GetPreparationGameYear(int preparationId) => ShowPreparation.Find(preparationId)?.GameYear ?? 0;
    /// <summary>
    /// Expects the row id of the invite, not a preparation id; both are ints, so a mix-up compiles.
    /// </summary>
    public static int GetPreparationGameYearForInvite(int inviteRowId) => ShowPreparation.YearOfInvite(inviteRowId);
    /// <summary>
    /// Returns nothing, so the caller cannot learn from this call what the player chose.
    /// </summary>
    public static void LaunchPreparationDialog(int preparationId) => XamlManager.ShowDavevErizezuvPreparationDialog(preparationId);
    public static bool HandlePreparationChoice(int preparationId, string choice) => ShowPreparation.Produce(preparationId, choice);
    /// <summary>
    /// Each setlist call starts from a fresh ShowSetlist, so nothing held in that object carries
    /// over to the next call.
    /// </summary>
    public static int GetPreparationSetlistCount(int preparationId) => new ShowSetlist(preparationId).Count;
    public static List<DavevErizezuvFootballGameSongOption> GetPreparationSongOptions(int preparationId) => new ShowSetlist(preparationId).Options();
    public static bool TogglePreparationSetlistSong(int preparationId, int songId) => new ShowSetlist(preparationId).Toggle(songId);
    /// <summary>
    /// The song is named by its id and not by its place; the meaning of direction is settled in
    /// ShowSetlist.Move.
    /// </summary>
    public static bool MovePreparationSetlistSong(int preparationId, int songId, int direction) => new ShowSetlist(preparationId).Move(songId, direction);
    public static int GetPreparationGuestCount(int preparationId) => new ShowGuests(preparationId).Count;
    public static List<DavevErizezuvFootballGameGuestOption> GetPreparationGuestOptions(int preparationId) => new ShowGuests(preparationId).Options();
    /// <summary>
    /// The flag has no default, so every caller must decide whether a removal costs the player
    /// something.
    /// </summary>
    public static bool TogglePreparationGuest(int preparationId, int bandRowId, bool applyConfirmedRemovalPenalty) =>
        new ShowGuests(preparationId).Toggle(bandRowId, applyConfirmedRemovalPenalty);
    /// <summary>
    /// Names the guest by slot, where TogglePreparationGuest uses the band's row id; the two
    /// numbers are not interchangeable.
    /// </summary>
    public static bool RemovePreparationGuestAtSlot(int preparationId, int slotIndex, bool applyConfirmedRemovalPenalty) =>
        new ShowGuests(preparationId).RemoveAt(slotIndex, applyConfirmedRemovalPenalty);
    public static void ConfirmPreparationGuests(int preparationId) => new ShowGuests(preparationId).Promise();
    /// <summary>
    /// One delta goes to the whole guest list of the preparation.
    /// CalculateHeadlinerGuestPerformanceRelationshipDelta gives a delta drawn from the reception
    /// score.
    /// </summary>
    public static void ApplyHeadlinerGuestRelationshipDelta(int preparationId, int delta, string reason) =>
        new ShowGuests(preparationId).ChangeRelationships(delta, reason);
    /// <summary>
    /// The controversy flag is fixed at false, so the guests' gain depends on the reception score
    /// alone, even after a show that caused a controversy.
    /// </summary>
    public static int CalculateHeadlinerGuestPerformanceRelationshipDelta(int receptionScore) => new ShowOutcome(receptionScore, false).GuestRelationshipGain;
    /// <summary>
    /// The grade ignores controversy, unlike the headline below, which takes both.
    /// </summary>
    public static string GetResultGrade(int receptionScore) => ShowOutcome.GradeOf(receptionScore);
    public static string GetResultHeadline(int receptionScore, bool controversyTriggered) => new ShowOutcome(receptionScore, controversyTriggered).Headline;
    public static string BuildResultSummary(int receptionScore, DavevErizezuvFootballGameSetlistScore setlistScore,
        DavevErizezuvFootballGameGuestScore guestScore, bool controversyTriggered) =>
        HeadlineShow.SummaryOf(new(receptionScore, controversyTriggered), setlistScore, guestScore);
    /// <summary>
    /// Null stands for no radio fallout to report, so leave the line out in that case.
    /// </summary>
    public static string? BuildRadioFalloutResultSummary(float radioResistanceModifier, int radioResistanceWeeks) =>
        ShowAftermath.RadioText(radioResistanceModifier, radioResistanceWeeks);
    public static string GetCompletedPerformanceHistoryTitle(int historyId, string fallbackTitle) => GameHistory.TitleOnceOver(historyId, fallbackTitle);
    public static List<DavevErizezuvFootballGameHistory> GetPerformanceHistory(int limit) => GameHistory.All(limit);
    public static DavevErizezuvFootballGameLegacySummary GetLegacySummary() => GameHistory.Sum();
    public static string GetLegacyLabel(DavevErizezuvFootballGameLegacySummary? summary) => GameHistory.LabelOf(summary);
    public static string ClassifySongCategory(Songs? song) => ShowSetlist.CategoryOf(song);
    public static long GetSongLifetimeStreams(int songId) => ShowSetlist.StreamsOf(songId);
    public static DavevErizezuvFootballGameSetlistScore GetPreparationSetlistScore(int preparationId) => new ShowSetlist(preparationId).Score();
    public static string GetSetlistReadinessLabel(int qualityScore, int selectedSongCount) => ShowSetlist.ReadinessOf(qualityScore, selectedSongCount);
    /// <summary>
    /// Four ints in the order hits, deep cuts, new music, total; the compiler cannot tell a swap.
    /// </summary>
    public static string DeriveSetlistStance(int biggestHitCount, int deepCutCount, int newMusicCount, int totalSongs) =>
        SetlistStance.Of(biggestHitCount, deepCutCount, newMusicCount, totalSongs);
    public static string GetSetlistStanceLabel(string? stance) => SetlistStance.LabelOf(stance);
    /// <summary>
    /// Expects a stance as DeriveSetlistStance returns it, not the display text from
    /// GetSetlistStanceLabel.
    /// </summary>
    public static (int Reception, int Risk, int Hype) GetSetlistStanceModifier(string? stance) => SetlistStance.ModifierOf(stance);
    /// <summary>
    /// Returns nothing: the scores are written into the option that is passed in.
    /// </summary>
    public static void ApplyGuestOptionScoring(DavevErizezuvFootballGameGuestOption? guest) => GuestScoring.Apply(guest);
    public static DavevErizezuvFootballGameGuestScore GetPreparationGuestScore(int preparationId) => GuestScoring.Of(preparationId);
    public static void BackfillGuestSelectionScoring(DavevErizezuvFootballGameGuest guest) => GuestScoring.Backfill(guest);
    public static string GetGuestReadinessLabel(DavevErizezuvFootballGameGuestScore score) => GuestScoring.ReadinessOf(score);
    public static bool LaunchHeadlinerLiveEvent(DavevErizezuvFootballGamePreparation? preparation) => HeadlineShow.Launch(preparation);
    /// <summary>
    /// Starts from a preparation id, while ResolveHeadlinerShow takes the preparation itself. Both
    /// accept missing live event modifiers, and both can return null, so check before showing a
    /// result.
    /// </summary>
    public static DavevErizezuvFootballGameResult? CompleteHeadlinerLiveEvent(int preparationId,
        DavevErizezuvFootballGameLiveEventModifiers? liveEventModifiers) =>
        HeadlineShow.Complete(preparationId, liveEventModifiers);
    public static DavevErizezuvFootballGameResult? ResolveHeadlinerShow(DavevErizezuvFootballGamePreparation? preparation,
        DavevErizezuvFootballGameLiveEventModifiers? liveEventModifiers) =>
        HeadlineShow.Resolve(preparation, liveEventModifiers);
    public static void ApplyUsaPopularityGain(int gain, string reason) => HeadlineShow.GainPopularity(gain, reason);
    public static DavevErizezuvHalftimeOpinion? TriggerHeadlinerPublicOpinion(int receptionScore,
        bool controversyTriggered, int durationWeeks, float recentReleaseModifier, bool radioResistanceActive) =>
        ShowAftermath.Opine(receptionScore, controversyTriggered, durationWeeks, recentReleaseModifier, radioResistanceActive);
    public static void ShowHeadlinerResultEventCard(DavevErizezuvFootballGameResult? result) => DayCard.Tell(result);
    /// <summary>
    /// The work comes back as an enumerator that the caller must step through; calling this and
    /// dropping the result does not carry out the steps it yields.
    /// </summary>
    public static IEnumerator ProcessShowDayIfDue(int week, int year) => GameWeek.End(week, year);
    /// <summary>
    /// This and the next method take no week or year, unlike ProcessShowDayIfDue, so what is due is
    /// decided behind them.
    /// </summary>
    public static int ProcessDueAcceptedAttendeeInvites() => StadiumVisit.PlayDue();
    public static int ProcessDueSelectedGuestPerformerInvites() => GuestSpot.PlayDue();
    public static int CalculateAttendeeVisibilityScore(DavevErizezuvFootballGameHistory? invite) => StadiumVisit.VisibilityOf(invite);
    public static void ApplyAttendedEffects(DavevErizezuvFootballGameHistory? invite) => StadiumVisit.Reward(invite);
    public static string BuildAttendeeDayOfSummary(DavevErizezuvFootballGameHistory? invite) => StadiumVisit.SummaryOf(invite);
    public static void ShowAttendeeDayOfEventCard(DavevErizezuvFootballGameHistory? invite) => StadiumVisit.TellOf(invite);
    public static DavevErizezuvFootballGameResult? ResolveGuestPerformerShow(DavevErizezuvFootballGameHistory? invite) => GuestSpot.Play(invite);
    /// <summary>
    /// Rebuilds a result from the invite's own row, where ResolveGuestPerformerShow plays the spot;
    /// either can give null.
    /// </summary>
    public static DavevErizezuvFootballGameResult? BuildGuestPerformerResultFromHistory(DavevErizezuvFootballGameHistory? invite) => GuestSpot.Recall(invite);
    public static void ShowGuestPerformerDayOfEventCard(DavevErizezuvFootballGameHistory? invite, DavevErizezuvFootballGameResult? result) =>
        GuestSpot.TellOf(invite, result);
}
