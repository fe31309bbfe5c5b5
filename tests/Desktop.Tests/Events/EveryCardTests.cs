/*
 * Plays the chosen event cards one after another in a career and draws each that opens. The names
 * and their order come from the content files, the cards themselves from the catalogue. One
 * context serves them all, so what depends on a card is set again before it is played. A card is
 * left before the next one, and errors are counted only at the end.
 */
using System.Text.Json.Nodes;
using Avalonia.Headless.XUnit;
using Avalonia.VisualTree;

namespace KEL.Desktop.Tests;

/// <summary>
/// Keeps a picture of every event card, numbered in the order of their files. CAREER names the data folder of the career that
/// meets them, CARDS ("1-201, 350") which of them, SIZE the window ("1280x800").
/// </summary>
public class EveryCardTests
{
    /// <summary>What triggers tell their cards.</summary>
    private static readonly (string Key, string Value)[] told =
    [
        ("activity", "Band Retreat"), ("length", "a week"), ("HolidayLocation", "Lisbon"), ("x", "3"), ("songTitle", "Tide"),
        ("traitName", "Intricate Lyrics"), ("traitDescription", "There is a forum thread about the second verse."),
        ("traitEffect", "People come back to read between the lines."), ("weeksCharting", "12"), ("originalArtist", "Nadia Frost"),
        ("originalSong", "Mother of Pearl"), ("settlementAmount", "20,000"), ("weeks", "4"), ("debt", "9,000")
    ];

    /// <summary>
    /// Explicit keeps this out of ordinary runs; it runs only when it is asked for.
    /// </summary>
    [AvaloniaFact(Explicit = true)]
    public void Is_looked_at()
    {
        using var player = Player.ToLook();
        var size = (Environment.GetEnvironmentVariable("SIZE") ?? "1280x800").Split('x').Select(double.Parse).ToArray();
        player.Resize(size[0], size[1]);
        // A career without its own label is given one, with two performing bands, so that cards
        // about labels have something to tell of.
        if (RecordLabel_Player.Own is null)
            Given.Label([.. Db.Query<string>("SELECT name FROM bands WHERE performer = 1 LIMIT 2")]);
        var context = new PlaceholderContext();
        foreach (var (key, value) in told)
            context.SetValue(key, value);

        // Ordinal order doesn't depend on the machine's language, so a number means the same card
        // everywhere as long as the files stay the same.
        string[] names = [.. Directory.GetFiles(Path.Combine(TestWindow.Root, "content/game/GameEvents")).Order(StringComparer.Ordinal)
            .SelectMany(file => JsonNode.Parse(File.ReadAllText(file))!.AsArray()).Select(card => (string)card!["EventName"]!)];
        foreach (var number in Chosen(names.Length))
        {
            var shipped = Catalogue.QueryFirstRecord<GameEvent>("SELECT * FROM GameEvents WHERE EventName = ?", names[number - 1])!;
            // Set to nothing for cards without a trait, or the badge of an earlier card would stay
            // in the shared context.
            context.SetValue("traitBadgeImage", shipped.EventText!.Contains("[traitName]") ? "badge" : "");
            // The first match decides: a card with its own background gets Home, then the
            // requirements are searched for a holiday and a retreat, and Tour is left for the
            // rest.
            PlayerActions.SetLocationPhoto(shipped.Background is not null ? "Home"
                : shipped.Requirements!.Contains("Holiday") ? "Holiday"
                : shipped.Requirements.Contains("isVacationing") ? "Band Retreat"
                : "Tour");
            GameEventsManager.PlayEvent(shipped, context);
            // A card that opens no event dialog is passed over, which leaves a gap in the numbers
            // of the pictures.
            if (XamlManager.MainViewModel!.ActiveDialog is not EventCardDialogViewModel card)
                continue;
            // The stage must belong to this very card, so one that still shows the card before
            // doesn't count.
            player.WaitFor(() => player.Window.GetVisualDescendants().OfType<Stage>().Any(stage => stage.DataContext == card && stage.IsReady),
                card.EventTitle);
            player.Rest();
            player.Window.Draw($"card-{number:000}");
            Shell.Leave(card);
            player.Rest();
        }
        Assert.Empty(player.Errors);
    }

    /// <summary>
    /// "1-201, 350" gives 1 to 201 and then 350: a single number is both ends of its range, and
    /// parsing allows the space. Numbers count from 1, and one above the count fails when its name
    /// is looked up.
    /// </summary>
    private static IEnumerable<int> Chosen(int count) => (Environment.GetEnvironmentVariable("CARDS") ?? $"1-{count}").Split(',')
        .Select(range => range.Split('-').Select(int.Parse).ToArray())
        .SelectMany(ends => Enumerable.Range(ends[0], ends[^1] - ends[0] + 1));
}
