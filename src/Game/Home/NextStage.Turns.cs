namespace KEL;

/// <summary>
/// Whose turn it is at home. What is lost if it waits comes first. All else takes turns, so nothing that the player leaves undone hides
/// anything: every other time it is an errand, and of several steps always the one that home hasn't shown for longest.
/// </summary>
internal static partial class NextStage
{
    private const string Errand = "errand", Rest = "rest";

    /// <summary>What hasn't been shown for so many turns is as good as new.</summary>
    private const int Remembered = 24;

    /// <summary>The pause of a way that shouldn't be the only one to an aim, however many aims take turns.</summary>
    private const int Seldom = 7;

    /// <summary>What takes turns does so by activities, however many weeks each of them lasts.</summary>
    private static int Turn => Stats.TurnsTaken;

    /// <summary>What can be done now, after what has to come before it. What only needs its day stands below it where there is room.</summary>
    private static Step? InTurn(List<Step> open)
    {
        var awaited = open.Find(step => step.Awaits != "");
        if (First(open.FindAll(step => step.Awaits == "")) is { } first)
        {
            var next = Prepare(first).OrRest();
            return awaited is null || next.Beside != "" ? next : next with { Beside = awaited.Awaits };
        }
        // It can take months: nobody waits with idle hands.
        return awaited is null ? null : ToWorkOn().OrRest() with { Beside = awaited.Awaits };
    }

    /// <summary>What is never in vain. Own records help nobody who works for others.</summary>
    private static Step ToWorkOn() => Stats.CareerType switch
    {
        CareerKind.Songwriter => ToSellDrafts() ?? ToWrite,
        CareerKind.Producer => ToProduceForMoney(),
        _ => ToNextRecord()
    };

    /// <summary>What isn't possible comes only where nothing else is left: home says then what is in its way.</summary>
    private static Step? First(List<Step> ready)
    {
        var isTurnOfErrands = TurnsSince(Errand) > 1;
        // Whoever is told to rest again and again doesn't want to.
        var isRestless = TurnsWith(Rest).Count(turn => turn >= Turn - 8) >= 4;
        return ready.Where(step => step.IsPossible)
            .OrderByDescending(step => step.IsPressing)
            .ThenByDescending(step => step.IsErrand == isTurnOfErrands)
            .ThenBy(step => isRestless && step.NeedsRest)
            .ThenByDescending(step => TurnsSince(step.Name))
            .FirstOrDefault() ?? ready.FirstOrDefault();
    }

    /// <summary>A song, where a promise leaves no time for gigs.</summary>
    private static Step Prepare(Step next) => next.Obstacle is { } promise ? ToNextRecord() with { Beside = $"After {promise.Title}: {next.Text}" }
        : next.Weeks > 0 ? Equipped(next)
        : next;

    /// <summary>How many turns ago home has shown it last.</summary>
    private static int TurnsSince(string what) => Turn - TurnsWith(what).DefaultIfEmpty(Turn - Remembered).Max();

    /// <summary>The earlier turns that ended with it at home. This one doesn't count: however often home is refreshed, it says the same.</summary>
    private static IEnumerable<int> TurnsWith(string what) =>
        GameManager.Career.stepsShown.Where(turn => turn.Key < Turn && turn.Value.Contains(what)).Select(turn => turn.Key);

    private static void Remember(Step step)
    {
        GameManager.Career.stepsShown[Turn] = [step.Name, step.Kind, step.IsErrand ? Errand : ""];
        GameManager.Career.stepsShown.Remove(Turn - Remembered);
    }
}
