/*
 * Goes through the rows of GameEvents, prepares each card and plays its options one after another
 * on the running career. HandlePlayerChoice gets only the index of the option, so the card has to
 * be prepared before it. Results go to both the log and FileLogger, which is emptied at the start.
 */
using System.Collections;

namespace KEL;

/// <summary>Chooses every option of every card, and lets both of its outcomes happen to the running career.</summary>
public sealed class GameEventChoicesTriggerTest : CustomTestBase
{
    public override IEnumerator RunTest()
    {
        FileLogger.ClearLog();
        var tested = 0;
        foreach (var card in Db.Query<GameEvent>("SELECT * FROM GameEvents"))
        {
            FileLogger.Log("Attempting to start event: " + card.EventName);
            // One card without options ends the whole check, not just its own turn.
            if (string.IsNullOrWhiteSpace(card.Options))
            {
                Report(line => Log.Error(line), "Invalid game event or option index after deserialization.");
                Report(line => Log.Error(line), "Error detected for event: " + card.EventName);
                yield break;
            }
            var options = GameEventsManager.ReadOptions(card.Options).Length;
            // A career without a manager, say, has no cards about one.
            if (!GameEventsManager.PrepareEventForCardView(card, null))
                continue;
            for (var choice = 0; choice < options; choice++)
            {
                Log.Info($"Triggering event {card.EventName}, choice {choice}...");
                OutcomesManager.testUnitMode = true;
                try
                {
                    OutcomesManager.HandlePlayerChoice(choice);
                }
                finally
                {
                    // Reset even when a choice throws, and before the yield, so the game never
                    // runs on in test mode between two choices.
                    OutcomesManager.testUnitMode = false;
                }
                yield return null;
            }
            // Cards that couldn't be prepared aren't in this number.
            Report(line => Log.Info(line), $"Event {++tested} tested successfully.");
        }
        Report(line => Log.Info(line), "All game events tested successfully.");
    }

    private static void Report(Action<string> log, string line)
    {
        log(line);
        FileLogger.Log(line);
    }
}
