/*
 * Plays the game with a random but seeded player. Each round waits until Choices finds something
 * to press, presses one of them, runs three frames and checks that TestGame has noted no error.
 * Choices finds the layer on top; then Buttons gathers from the objects of a scene, or Commands
 * gathers from a view model by reflection. The picks and the typed titles draw from the one field
 * choice, so a seed repeats a run as long as the game offers the same choices in the same order.
 */
using System.Collections;
using System.Reflection;
using System.Windows.Input;

namespace KEL.Tests;

/// <summary>Presses whatever can be pressed, sensible or not. No press may fail, and none may leave the player without a next one.</summary>
public sealed class AnythingTests : IDisposable
{
    private const int Presses = 1500;
    /// <summary>
    /// Counted in frames. Waiting is allowed, for example while days pass, but not longer than
    /// this.
    /// </summary>
    private const int LongestWait = 600;

    private readonly TestGame game = new();
    /// <summary>
    /// The last 15 names, for the message of a failure.
    /// </summary>
    private readonly Queue<string> lastPresses = [];
    private Random choice = new();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(1, "Artist")]
    [InlineData(2, "Songwriter")]
    [InlineData(3, "Triple Threat")]
    public void Whatever_is_pressed_the_game_goes_on(int seed, string career)
    {
        choice = new Random(seed);
        game.Create(1, "Ana", "Any", seed: seed);
        AchievementManager.playerStats.CareerType = career;
        Attributes.money = 500_000;
        for (var press = 0; press < Presses; press++)
        {
            List<(string Name, Action Press)> choices = [];
            // The condition fills choices as it runs, so the pick below comes from the very frame
            // that ended the wait.
            Assert.True(Loop.RunUntil(() => (choices = Choices()).Count > 0, frames: LongestWait),
                "Nothing can be pressed after " + string.Join(", ", lastPresses));
            var chosen = choices[choice.Next(choices.Count)];
            // Noted before the press, so that a press that fails is the last one named.
            lastPresses.Enqueue(chosen.Name);
            if (lastPresses.Count > 15)
                lastPresses.Dequeue();
            chosen.Press();
            for (var frame = 0; frame < 3; frame++)
                Loop.Tick(0.1);
            Assert.True(game.Errors.Count == 0, $"{string.Join('\n', game.Errors)}\nafter {string.Join(", ", lastPresses)}");
        }
    }

    /// <summary>Only what lies on top.</summary>
    private List<(string, Action)> Choices()
    {
        // The order is that of the layers: a popup covers the rest, then the legacy canvas if it
        // is the current mode, then dialogs, then the screen. A wrong order would press what the
        // player cannot reach.
        var main = XamlManager.MainViewModel!;
        if (Popups.Open.LastOrDefault(popup => popup.TakesPresses) is { } popup)
            return Buttons(popup);
        if (XamlManager.CurrentMode == XamlManager.UIMode.UGUI)
            return Buttons(Scene.Find("MainCanvas")!);
        if (main.IsAnswerDialogVisible)
            return [("answer", () => main.CloseAnswerDialogCommand.Execute())];
        if (main.ActiveDialog is EventCardDialogViewModel)
            return [("story", () => TurnNews.Answer())];
        // With neither a dialog nor a screen the list is empty, and the caller waits another
        // frame.
        return (main.ActiveDialog ?? main.CurrentScreen) is { } top ? Commands(top) : [];
    }

    /// <summary>
    /// Buttons that delete or send feedback are left out. Songs and artists are picked through the
    /// commands of their lists, so they are added by themselves, artists only up to nine.
    /// </summary>
    private static List<(string, Action)> Buttons(SceneObject root) =>
    [
        .. from button in root.Below<UiButton>()
            where button is { Enabled: true, TakesPresses: true, Text: not ("Delete Save" or "Send Feedback"), Name: not "Delete" }
            select ($"{root.Name}/{button.Name} {button.Text}", (Action)(() => button.Press())),
        .. from list in root.Below<SongListView>()
            from song in list.Items
            select ($"tick {song.Song}", (Action)(() => list.Toggle.Execute(song))),
        .. from modal in root.Below<FeaturedArtistsModal>()
            from artist in modal.Artists.Data.Take(9)
            select ($"ask {artist.name}", (Action)(() => modal.Pick.Execute(artist)))
    ];

    private List<(string, Action)> Commands(ViewModelBase top)
    {
        // An indexer cannot be read without an argument, so it is left out.
        var properties = top.GetType().GetProperties(BindingFlags.Public | BindingFlags.Instance)
            .Where(property => property.GetIndexParameters().Length == 0).ToList();
        // The lists supply parameters for the commands. A string is enumerable too, but its
        // letters are no entries.
        var lists =
            properties.Where(property => typeof(IEnumerable).IsAssignableFrom(property.PropertyType) && property.PropertyType != typeof(string)).ToList();
        var choices = new List<(string, Action)>();
        foreach (var property in properties)
        {
            var name = $"{top.GetType().Name}.{property.Name}";
            if (property.GetValue(top) is ICommand command)
            {
                // A generic command is tried with each entry of its type from the lists of the
                // same view model, any other command once with null.
                var parameters = property.PropertyType.GetGenericArguments() is [var wanted] ? Entries().Where(wanted.IsInstanceOfType) : [null];
                choices.AddRange(parameters.Where(command.CanExecute).Select(parameter => ($"{name} {parameter}", (Action)(() => command.Execute(parameter)))));
            }
            else if (property.SetMethod is not { IsPublic: true })
            {
                // What cannot be set from outside is no choice for the player.
                continue;
            }
            else if (property.GetValue(top) is bool isOn)
            {
                // Sets the opposite of the value read now, not of the one at the time of the
                // press.
                choices.Add((name, () => property.SetValue(top, !isOn)));
            }
            else if (property.Name.EndsWith("Title") && property.PropertyType == typeof(string))
            {
                // One title in three is empty. The others hold an apostrophe and a quotation mark,
                // which break SQL or markup that is put together carelessly. The draw happens at
                // the press, not while choices are gathered.
                choices.Add((name, () => property.SetValue(top, choice.Next(3) == 0 ? "" : "It's \"" + choice.Next(5))));
            }
        }
        return choices;

        IEnumerable<object?> Entries() => lists.SelectMany(list => ((IEnumerable?)list.GetValue(top))?.Cast<object?>() ?? []);
    }
}
