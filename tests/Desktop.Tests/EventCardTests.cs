/*
 * Starts a career from the first screen and takes event cards from the opening to the outcome. Two
 * stories come from the database and are queued, a third is a work request made on the spot that
 * needs a song title. Each ends with Continue, and the stories wait for the home screen, so that
 * the next card meets no open one.
 */
namespace KEL.Desktop.Tests;

using Avalonia.Headless.XUnit;
using KEL.Engine;

public class EventCardTests
{
    [AvaloniaFact]
    public void IsReadAnsweredAndClosed()
    {
        using var player = new Player();
        // Several buttons bear this text; the index counts from 0, so this is the second.
        player.Press("Create New Save", index: 1);
        player.Press("Continue");
        player.Type("First name", "Mara");
        player.Type("Last name", "Quill");
        player.Press("Continue");
        player.Press("Continue");
        // The career isn't ready at once. It must be both active and running before events can be
        // queued.
        player.WaitFor(() => GameManager.isGameActive && GameManager.currentState == GameManager.State.Running, "the career");
        foreach (var (name, picture) in new[] { ("The Neighbour's Divorce", "event"), ("Choose Your Path", "event-path") })
        {
            // Seeded anew for each story, so that chance falls the same way whatever came before.
            Rand.Seed(3);
            // If no event has the name, the first with a special tag stands in, unless its
            // requirements mention a trait. Finding neither would fail further down.
            var story = GameManager.PlayerDataService.QueryFirstRecord<GameEvent>("SELECT * FROM GameEvents WHERE EventName = ?", name)
                ?? GameManager.PlayerDataService.QueryFirstRecord<GameEvent>("SELECT * FROM GameEvents WHERE SpecialTag IS NOT NULL AND Requirements NOT LIKE '%trait%' LIMIT 1")!;
            var told = new PlaceholderContext();
            told.SetValue("activity", "Band Retreat");
            GameEventsManager.QueueEvent(story, "Game Event", told);
            player.Rest();
            player.Window.Save(picture);
            var card = (EventCardDialogViewModel)XamlManager.MainViewModel!.ActiveDialog!;
            player.Press(card.Options[0].Text);
            player.WaitFor(() => !card.IsChoiceAnimating, "the outcome");
            // Only some cards ask for a second choice. Picking there starts another animation,
            // which has to end before the outcome is shown.
            if (card.IsCardChoicesPopupVisible)
            {
                player.Window.Save(picture + "-choices");
                player.Press("Producer");
                player.WaitFor(() => !card.IsChoiceAnimating, "the outcome");
            }
            player.Rest();
            player.Window.Save(picture + "-outcome");
            player.Press("Continue");
            player.WaitFor(() => XamlManager.CurrentMode == XamlManager.UIMode.UGUI, "home");
        }
        Assert.Equal("Producer", Attributes.CareerType);

        // The request is set before its card is played, since its input mode is what asks for a
        // title.
        WorkRequestManager.currentRequest = new WorkRequestData { InputMode = WorkRequestInputMode.SubjectAndTitleInput };
        GameEventsManager.PlayEvent(GameEventsManager.CreateTemporaryWorkRequestEvent("Songwriting Request", "Nadia Frost would like a song for her mother.",
            [new GameOption { optionText = "Write it", successPercentage = 100, positiveOutcome = new Outcome { cash = 500 } }, new GameOption { optionText = "Decline" }], "office", "curious"), null);
        player.Rest();
        player.Press("Write it");
        // The first Accept comes without a title and must be refused with a message; the second,
        // after typing, stores the title.
        player.Press("Accept");
        Assert.True(player.Sees("Enter a song title to continue."));
        player.Type("Title", "Mother of Pearl");
        player.Window.Save("event-song");
        player.Press("Accept");
        Assert.Equal("Mother of Pearl", WorkRequestManager.currentRequest.SongTitle);
        player.Press("Continue");
        Assert.Empty(player.Errors);
    }
}
