/*
 * Asks the same question over the start page, home, a modal, a planning page, an input dialog and
 * a running week, and checks that the page behind is covered but still there. Ask does one full
 * round: wait for the page, ask, look behind the question, answer, wait for the page again. The
 * counter sold is shared by all rounds.
 */
using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using Avalonia.VisualTree;
using KEL.Engine;

namespace KEL.Desktop.Tests;

public class QuestionTests
{
    /// <summary>Wherever it is asked, the page that asks stays in sight behind it, and is there again when it is answered.</summary>
    [AvaloniaFact]
    public void A_question_lies_over_every_kind_of_page()
    {
        using var player = new Player();
        var sold = 0;
        Ask("Create New Save", "Keep");
        player.StartCareer();
        Ask("Plan your week", "Sell");
        UIMaster.ShowHomeModal();
        Ask("Apartment", "Keep");
        player.Strike(Key.Escape);
        player.Press("Plan your week");
        Ask("Practice", "Sell");
        UIMaster.ShowHomeModal();
        Ask("Apartment", "Sell");
        player.Strike(Key.Escape);
        XamlManager.MainViewModel!.ShowRenameInputDialog("New name", "", "Tide", null, null);
        Ask("Skip", "Keep");
        player.Strike(Key.Escape);

        // The days wait for the answer.
        player.Press("Practice");
        player.WaitFor(() => GameManager.currentState == GameManager.State.Loading, "the week");
        Question();
        player.Rest();
        var day = GameManager.day;
        // A hundred moments would be ample for the day to move on; day and state must be as they
        // were until "Keep" is pressed.
        for (var moment = 0; moment < 100; moment++)
            player.Look(isSeen: false);
        Assert.Equal((day, GameManager.State.Loading), (GameManager.day, GameManager.currentState));
        player.Press("Keep");
        player.PlayUntilHome();
        // "Sell" was answered three times: over "Plan your week", "Practice" and the second
        // "Apartment".
        Assert.Equal(3, sold);
        Assert.Empty(player.Errors);

        void Question() => Shell.Question("Sell it?", "You won't get it back.", "Sell", "Keep", () => sold++, isLoss: true);

        void Ask(string behind, string answer)
        {
            player.WaitFor(() => player.IsOffered(behind), behind);
            Question();
            player.WaitFor(() => player.IsOffered(answer), "the question over " + behind);
            var question = player.Window.GetVisualDescendants().OfType<Slot>().Single(slot => slot.Model is QuestionPopup);
            Assert.False(player.IsOffered(behind));
            // With hit testing off the question no longer covers anything, so whatever can be
            // pressed now is what lies behind it. It's switched on again before the answer is
            // pressed.
            question.IsHitTestVisible = false;
            Assert.True(player.IsOffered(behind), "Something else lies behind the question: not " + behind);
            question.IsHitTestVisible = true;
            player.Press(answer);
            player.WaitFor(() => player.IsOffered(behind), behind);
        }
    }
}
