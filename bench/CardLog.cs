/*
 * Collects the event cards that a career shows and prints them in two summaries. Note is handed
 * dialogs while the career runs and keeps title, week and stage of each new card; Tell afterwards
 * groups that list by stage and by title.
 */
namespace KEL.Bench;

/// <summary>Which event cards a career has seen, and when: what comes too soon, too often or never.</summary>
internal sealed class CardLog
{
    private readonly List<(string Name, int Week, int Stage)> seen = [];
    private ViewModelBase? last;

    public void Note(ViewModelBase dialog)
    {
        // Only the last card is remembered, by its object, so a card that stays open is counted
        // once however often it is passed in.
        if (dialog is not EventCardDialogViewModel card || card == last)
            return;
        last = card;
        seen.Add((card.EventTitle, GameManager.weekTotal, LevelsManager.levelValue));
    }

    public void Tell(string career)
    {
        // The range runs from the first to the last card of a stage; weeks without cards in
        // between don't show.
        foreach (var stage in seen.GroupBy(card => card.Stage).OrderBy(group => group.Key))
            Console.WriteLine($"{career} | stage {stage.Key} | {stage.Count()} cards in weeks {stage.Min(card => card.Week)} to {stage.Max(card => card.Week)}");
        foreach (var card in seen.GroupBy(card => card.Name).OrderByDescending(group => group.Count()).ThenBy(group => group.First().Week))
            Console.WriteLine($"{career} | {card.Key} | {card.Count()} times | weeks {string.Join(" ", card.Select(time => time.Week))}");
    }
}
