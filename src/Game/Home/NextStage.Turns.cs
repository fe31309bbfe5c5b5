namespace KEL;

/// <summary>
/// Whose turn it is at home: a warning each time, then what is done at once or soon too late, then all else. Of several it is what home hasn't shown
/// for longest, and the second kind never comes twice running. So nothing that the player leaves undone hides anything.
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

    private static Step? First(List<Step> ready)
    {
        var isTurnOfErrands = Silence(Errand) > 1;
        // Whoever is told to rest again and again doesn't want to.
        var isRestless = TurnsWith(Rest).Count(turn => turn >= Turn - 8) >= 4;
        return ready.Where(step => step.IsPossible)
            .OrderByDescending(step => step.IsWarning)
            .ThenByDescending(step => step.ComesFirst == isTurnOfErrands)
            .ThenBy(step => isRestless && step.NeedsRest)
            .ThenByDescending(step => Silence(step.Name))
            .FirstOrDefault() ?? ready.FirstOrDefault();
    }

    /// <summary>How many turns ago home has shown it.</summary>
    private static int Silence(string what) => Turn - TurnsWith(what).DefaultIfEmpty(Turn - Remembered).Max();

    /// <summary>The earlier turns that ended with it at home. This one doesn't count: however often home is refreshed, it says the same.</summary>
    private static IEnumerable<int> TurnsWith(string what) =>
        GameManager.Career.stepsShown.Where(turn => turn.Key < Turn && turn.Value.Contains(what)).Select(turn => turn.Key);

    private static void Remember(Step step)
    {
        GameManager.Career.stepsShown[Turn] = [step.Name, step.Kind, step.ComesFirst ? Errand : ""];
        GameManager.Career.stepsShown.Remove(Turn - Remembered);
    }
}
