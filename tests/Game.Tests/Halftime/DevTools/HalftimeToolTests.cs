/*
 * Checks that the halftime debug reports can be run on a live career without side effects: an
 * imagined show is computed from a profile alone, and the database reports read a seeded,
 * completed show.
 */
using Big = KEL.DavevErizezuvFootballGameManager;

namespace KEL.Tests;

public sealed class HalftimeToolTests : IDisposable
{
    private readonly TestCareer career = new();

    public void Dispose() => career.Dispose();

    [Fact]
    public void Imagined_shows_and_reports_change_nothing()
    {
        var shaky = new HeadlinerQuickPlaytestProfile
        {
            PerformanceSkill = 42, VocalSkill = 40, StageSkill = 40, Chemistry = 38, LiveChoiceStyle = "Spectacle"
        };
        Assert.Equal(9, Big.CalculateHeadlinerQuickPlaytestLiveModifiers(shaky, Big.GetPreparationChoiceStats(shaky.PrepChoice)).ControversyRiskDelta);
        // The same argument must give the same text twice, so chance may not leak into the matrix.
        Assert.Equal(Big.BuildHeadlinerOddsMatrixReport(0), Big.BuildHeadlinerOddsMatrixReport(0));
        Assert.Contains("Legacy Superstar", Big.BuildHeadlinerQuickPlaytestReport());

        Big.SeedCompleteHeadlinerScenarioForTesting();
        // Read after the seeding, so that only the reports are held to leaving the money alone.
        var money = Attributes.money;
        var report = Big.BuildAllDbChecksReport() + Big.BuildHeadlinerInviteDebugReport()
            + Big.BuildGuestPerformerInviteDebugReport() + Big.BuildAttendeeInviteDebugReport();
        Assert.Contains("status=HeadlinerCompleted", report);
        Assert.DoesNotContain("failed:", report);
        Assert.Equal(money, Attributes.money);
    }
}
