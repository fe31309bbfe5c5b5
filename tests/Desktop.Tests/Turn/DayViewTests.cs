namespace KEL.Desktop.Tests;

using Avalonia.Headless.XUnit;

public class DayViewTests
{
    [AvaloniaFact]
    public void ADayTellsWhatItBroughtWithoutAsking()
    {
        using var player = Player.AtHome();
        // The day itself may have something to say; there is room for three lines.
        TurnNews.TellLine("tower-broadcast", "Interview on Coastline FM");
        TurnNews.TellLine("compact-disc", "\"Everything I Wanted to Tell You on the Last Train Home\" is out on all platforms");
        player.Press("Plan your week");
        player.Press("Practice");
        player.WaitFor(() => player.Sees("Coastline FM") && player.Sees("is out on all platforms"), "the lines");
        player.Rest();
        player.Save("day-view");
        player.PlayUntilHome();
        Assert.Empty(player.Errors);
    }
}
