/*
 * Checks that label data follows the career it belongs to, although the managers are shared
 * instances that outlive it. One test saves a label, visits a second career and loads the first
 * again; the other checks when inbox messages expire.
 */
namespace KEL.Tests;

/// <summary>A label belongs to its career.</summary>
public sealed class LabelKeepingTests
{
    [Fact]
    public void A_label_stays_with_its_career_and_is_the_same_when_that_is_loaded_again()
    {
        using var game = new TestGame();
        game.Create(1, "Ana", "O'Hara");
        PlayerLabelManager.Instance.Found("Night Heron Records", ["Pop"], "USA", "vinyl");
        PlayerLabelManager.Instance.AddToLabelMoney(-1_500, "Strings", TransactionCategory.Equipment);
        // The level is held by the manager and also in the label's row. Both are set, because the
        // end of the test reads one from each.
        LabelsLevelManager.instance.CurrentLevel = LabelsLevelManager.LabelLevel.LocalBuzz;
        TestGame.Save.Execute("UPDATE recordlabels SET LabelLevel = 2 WHERE isPlayerOwned = 1");
        InboxManager.Instance.AddLabelMilestoneMessage("Local Buzz", "Known around the corner.");
        GameManager.SaveGame();
        TestGame.Leave();

        game.Create(2, "Bo", "Lind");
        // The second career founded no label, so anything found here would have leaked from the
        // first.
        Assert.Null(LabelManagerHelper.CurrentLabelFromDatabase);
        Assert.Equal(LabelsLevelManager.LabelLevel.Unknown, LabelsLevelManager.instance.CurrentLevel);
        TestGame.Leave();

        game.Load(1);
        var label = LabelManagerHelper.CurrentLabelFromDatabase!;
        // The balance is the founding 100,000 less the 1,500 spent on strings.
        Assert.Equal(("Night Heron Records", 98_500m, 2, "Local Buzz", 1),
            (label.Name, label.Balance, label.Level, LabelsLevelManager.instance.GetLevelString(), InboxManager.Instance.GetUnreadCount()));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_message_counts_until_its_last_day_is_over()
    {
        using var game = new TestGame();
        game.Create(1, "Ada", "Voss");
        var today = GameCalendar.Today;
        var inbox = InboxManager.Instance;
        // Expiry dates are yesterday, today and none, counted by the game's calendar. Only
        // yesterday's message may go.
        foreach (var (title, expiry) in new (string, string?)[] { ("Over", $"{today.AddDays(-1):yyyy-MM-dd}"), ("Last day", $"{today:yyyy-MM-dd}"), ("Lasting", null) })
            inbox.AddMessage(new InboxMessage { MessageType = "INFO", Title = title, Message = title, ExpiryDate = expiry });

        inbox.CleanupExpiredMessages();

        Assert.Equal(["Last day", "Lasting"], inbox.GetAllMessages(includeArchived: true).Select(message => message.Title).Order());
    }
}
