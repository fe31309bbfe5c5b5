namespace KEL.Desktop;

using Avalonia.Controls;
using Avalonia.Media;

/// <summary>Where the manager works: as many notes hang on the board as there are tasks, and the booked days are marked.</summary>
public sealed class ManagerRoom : Stage
{
    private const int MostNotes = 5, MostDays = 42;

    private static readonly (string Column, string Area, string Hue)[] columns =
        [(KanbanAdapter.ToDo, "toDo", "Creativity"), (KanbanAdapter.InProgress, "inProgress", "Accent"), (KanbanAdapter.Completed, "completed", "Happiness")];

    private readonly Dictionary<string, Border[]> notes = [];
    private readonly Border[] days;

    public ManagerRoom()
    {
        Place = "meeting-room";
        foreach (var (column, area, hue) in columns)
            notes[column] = [.. Enumerable.Range(0, MostNotes).Select(_ => Fill(area, Look.Brush(hue)))];
        days = [.. Enumerable.Range(0, MostDays).Select(_ => Fill("days", null))];
    }

    protected override void OnDataContextChanged(EventArgs e)
    {
        base.OnDataContextChanged(e);
        if (DataContext is not ManagerHub hub)
            return;
        foreach (var column in hub.Board.Children.OfType<KanbanAdapter>())
        {
            column.PropertyChanged += (_, _) => Count(column);
            Count(column);
        }
        hub.displayCalendar.Refreshed.Add(() => Mark(hub.displayCalendar));
        Mark(hub.displayCalendar);
    }

    private void Count(KanbanAdapter column)
    {
        var count = column.Data.Count(card => card.TaskDesc != "");
        for (var i = 0; i < MostNotes; i++)
            notes[column.taskCategory][i].IsVisible = i < count;
    }

    private void Mark(CustomCalendar calendar)
    {
        var cells = calendar.calendarGrid.Children.OfType<CalendarCell>().ToArray();
        for (var i = 0; i < MostDays; i++)
        {
            days[i].IsVisible = i < cells.Length && !cells[i].IsBlank;
            days[i].Background = Look.Brush(i < cells.Length && cells[i].IsBooked ? "Accent" : "Soft");
        }
    }

    /// <summary>The area itself is always there; what lies in it comes and goes.</summary>
    private Border Fill(string area, IBrush? brush)
    {
        var (place, shown) = (new Panel(), new Border { Background = brush });
        place.Children.Add(shown);
        SetArea(place, area);
        Parts.Add(place);
        return shown;
    }
}
