/*
 * Takes event cards from the opening to the outcome in a career that has already begun. It plays
 * two stories from the database, then a career decision that is put off or repeated, then a very
 * long card in a small window, and at last a work request that needs a song title. All run in one
 * career, so the checks on career type and log also cover what earlier steps left behind. Each
 * part has to clear its dialog before the next begins.
 */
using Avalonia.Headless.XUnit;
using KEL.Engine;

namespace KEL.Desktop.Tests;

public class EventCardTests
{
    [AvaloniaFact]
    public void Is_read_answered_and_closed()
    {
        using var player = Player.AtHome();
        foreach (var (name, picture) in new[] { ("The Neighbour's Divorce", "event"), ("Choose Your Path", "event-path") })
        {
            // Seeded for each story, so that the outcome doesn't hang on the chance used up before
            // it.
            Rand.Seed(3);
            // Without an event of that name, the first with a special tag is taken whose
            // requirements don't mention a trait.
            var story = Db.QueryFirstRecord<GameEvent>("SELECT * FROM GameEvents WHERE EventName = ?", name)
                ?? Db.QueryFirstRecord<GameEvent>("SELECT * FROM GameEvents WHERE SpecialTag IS NOT NULL AND Requirements NOT LIKE '%trait%' LIMIT 1")!;
            var told = new PlaceholderContext();
            told.SetValue("activity", "Band Retreat");
            GameEventsManager.QueueEvent(story, "Game Event", told);
            player.Rest();
            player.Save(picture);
            var card = (EventCardDialogViewModel)XamlManager.MainViewModel!.ActiveDialog!;
            player.Press(card.Options[0].Text);
            player.WaitFor(() => !card.IsChoiceAnimating, "the outcome");
            // Only a card with a second choice comes here. Cancel has to leave the choice open, so
            // Producer can be pressed again, and this time "Change it" confirms it.
            if (card.IsCardChoicesPopupVisible)
            {
                player.Save(picture + "-choices");
                player.Press("Producer");
                player.Press("Cancel");
                player.Press("Producer");
                player.Press("Change it");
                player.WaitFor(() => !card.IsChoiceAnimating, "the outcome");
            }
            player.Rest();
            player.Save(picture + "-outcome");
            player.Press("Continue");
            // The next story is queued only when the card has given way to the home screen.
            player.WaitFor(() => XamlManager.CurrentMode == XamlManager.UIMode.UGUI, "home");
        }
        Assert.Equal("Producer", Attributes.CareerType);

        // Whoever only wanted to look goes on with what they do.
        foreach (var way in new string[][] { ["Not now"], ["Think it over", "Cancel", "Not now"], ["Think it over", "Producer"] })
        {
            // The decision is offered anew for each way: refused at once, refused after a look at
            // the choices, or answered with the career that the player already has.
            UIMaster.TriggerCareerDecisionEvent();
            player.Rest();
            foreach (var press in way)
                player.Press(press);
            player.WaitFor(() => XamlManager.CurrentMode == XamlManager.UIMode.UGUI, "home");
        }
        // Only the change in the first part is logged. Choosing Producer again adds no row, and
        // neither does putting it off.
        Assert.Equal(1, Db.ExecuteScalar<int>("SELECT COUNT(*) FROM CareerTransitionLogs"));

        (player.Window.Width, player.Window.Height) = (360, 640);
        // Four short choices and one that needs several lines, with an outcome of many results and
        // twelve sentences, crowd a window of 360 by 640.
        GameOption[] choices = [.. Enumerable.Range(1, 5).Select(i => new GameOption
        {
            optionText = i == 5 ? "Write to the bridge, to the town hall and to the man with the umbrella" : "Choice " + i, successPercentage = 100,
            positiveOutcome = new Outcome
            {
                cash = -1_250_000, happiness = 4, newSong = "A Bridge",
                FollowUpText = string.Join(' ', Enumerable.Repeat("The bridge remains calm throughout.", 12))
            }
        })];
        GameEventsManager.PlayEvent(GameEventsManager.CreateTemporaryWorkRequestEvent("A Very Long Story about a Bridge with a Lawyer",
            string.Join("\n\n", Enumerable.Repeat(
                "For eleven seconds the video shows a bridge. The bridge, writes the town hall, hadn't been asked, and it has never signed anything.", 4)),
            choices, "street", "curious"), null);
        player.Rest();
        player.Save("event-small");
        // Index 4 is the fifth choice, the long one at the end, so it must be within reach in the
        // small window.
        player.Press(choices[4].optionText!);
        player.Rest();
        player.Save("event-small-outcome");
        player.Press("Continue");
        player.Rest();
        // The outcome's new song may open its results. They are closed if they are there, as the
        // request below needs the place of the dialog.
        if (XamlManager.MainViewModel!.ActiveDialog is SongResultsViewModel song)
            song.Close();
        player.Rest();

        // Must be set before the card is played: its input mode makes the card ask for a title,
        // and the typed title is read back from it.
        WorkRequestManager.currentRequest = new WorkRequestData { InputMode = WorkRequestInputMode.SubjectAndTitleInput };
        GameEventsManager.PlayEvent(GameEventsManager.CreateTemporaryWorkRequestEvent("Songwriting Request", "Nadia Frost would like a song for her mother.",
            [new GameOption { optionText = "Write it", successPercentage = 100, positiveOutcome = new Outcome { cash = 500 } },
                new GameOption { optionText = "Decline" }], "office", "curious"), null);
        player.Rest();
        player.Press("Write it");
        // Pressed once without a title, to see the refusal, and again after one is typed.
        player.Press("Accept");
        Assert.True(player.Sees("Enter a song title to continue."));
        player.Type("Title", "Mother of Pearl");
        player.Save("event-song");
        player.Press("Accept");
        Assert.Equal("Mother of Pearl", WorkRequestManager.currentRequest.SongTitle);
        player.Press("Continue");
        Assert.Empty(player.Errors);
    }
}
