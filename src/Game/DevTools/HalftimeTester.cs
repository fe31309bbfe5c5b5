/*
 * Puts the steps of the big game, from invitation to result, on a developer page. The commands
 * pass on to DavevErizezuvFootballGameManager, which holds the state; the tool has only two
 * settings of its own. Invitations come first, then the preparation or the game, then the result,
 * and the reports can be run in between.
 */
using Big = KEL.DavevErizezuvFootballGameManager;

namespace KEL;

/// <summary>Any step of the big game's year at once, and what the career holds of it.</summary>
public sealed class HalftimeTester : DeveloperTool
{
    /// <summary>Shows that the odds are taken from.</summary>
    public int Iterations { get; set; } = 1000;

    /// <summary>How the next guest invitation is worded, as "guest-duet".</summary>
    public string GuestVariant { get; set; } = Big.GetGuestPerformerInviteVariantKeysForTesting()[0];

    public void InviteAttendee() => Big.ForceSeedTestInviteForTesting();
    public void InviteAttendeeInAllWays() => Big.EnsureAllTestInvitesSeeded();
    /// <summary>
    /// Uses the variant set at the moment of the command, the manager's first key unless changed.
    /// </summary>
    public void InviteGuestPerformer() => Big.ForceSeedGuestPerformerInviteVariantForTesting(GuestVariant);
    public void InviteHeadliner() => Big.ForceSeedHeadlinerInviteForTesting();
    public void RefreshCards() => Big.RefreshEventCardDefinitionsForTesting();

    /// <summary>
    /// Works on the latest invitation the manager has, so invite an attendee first; PlayGuestSpot
    /// goes by the guest's in the same way.
    /// </summary>
    public void AttendGame() => Big.ForceLatestAttendeeDayOfEventNowForTesting();
    public void PlayGuestSpot() => Big.ForceLatestGuestPerformerDayOfEventNowForTesting();
    /// <summary>
    /// For a show step by step, run this before OpenPreparedShow, and ResolveShow after it.
    /// </summary>
    public void PrepareShow() => Big.FillBasicHeadlinerPrepForTesting();
    public void MoveToGame() => Big.MoveToDavevErizezuvGameDateForTesting();
    public void OpenPreparedShow() => Big.ForceActiveHeadlinerLiveEventNowForTesting();
    public void OpenAnyShow() => Big.QuickStartHeadlinerLiveEventForTesting();
    public void OpenIntro() => Big.ShowBroadcastIntroOnlyForTesting();
    public void ResolveShow() => Big.ForceActiveHeadlinerResultNowForTesting();
    public void PlayWholeYear() => Big.SeedCompleteHeadlinerScenarioForTesting();

    public void ReportInvitations() =>
        Log.Info($"{Big.BuildAttendeeInviteDebugReport()}\n{Big.BuildGuestPerformerInviteDebugReport()}\n{Big.BuildHeadlinerInviteDebugReport()}");
    public void ReportDatabase() => Log.Info(Big.BuildAllDbChecksReport());
    public void ReportOutcomes() => Log.Info($"{Big.BuildHeadlinerQuickPlaytestReport()}\n{Big.BuildHeadlinerHighRiskQuickPlaytestReport()}");
    /// <summary>
    /// Iterations is read when the command runs; more of them give steadier odds but take longer.
    /// </summary>
    public void ReportOdds() => Log.Info(Big.BuildHeadlinerOddsMatrixReport(Iterations));
}
