/*
 * Creates its whole stock of notes and day marks once, in the constructor, and afterwards only
 * changes their visibility and colour. Entering takes the hub from DataContext, subscribes to its
 * columns and calendar, and fills everything once by hand; after that Count and Mark follow the
 * changes. Leaving takes the subscriptions off again and lets go of the hub.
 */
using System.ComponentModel;
using Avalonia.Controls;
using Avalonia.Media;

namespace KEL.Desktop;

/// <summary>Where the manager works: as many notes hang on the board as there are tasks, and the booked days are marked.</summary>
public sealed class ManagerRoom : Stage
{
    private const int MostNotes = 5, MostDays = 42;

    private static readonly (string Column, string Area, string Hue)[] columns =
        [(KanbanAdapter.ToDo, "toDo", "Creativity"), (KanbanAdapter.InProgress, "inProgress", "Accent"), (KanbanAdapter.Completed, "completed", "Happiness")];

    private readonly Dictionary<string, Border[]> notes = [];
    private readonly Border[] days;
    private ManagerHub? hub;

    public ManagerRoom()
    {
        Place = "meeting-room";
        foreach (var (column, area, hue) in columns)
            notes[column] = [.. Enumerable.Range(0, MostNotes).Select(_ => Fill(area, Look.Brush(hue)))];
        days = [.. Enumerable.Range(0, MostDays).Select(_ => Fill("days", null))];
        this.WhileOpen(Enter, Leave);
    }

    private IEnumerable<KanbanAdapter> Columns => hub?.Board.Children.OfType<KanbanAdapter>() ?? [];

    private void Enter()
    {
        // Kept in a field so that Leave unsubscribes from this very hub, whatever DataContext
        // holds by then.
        hub = DataContext as ManagerHub;
        foreach (var column in Columns)
        {
            column.PropertyChanged += Count;
            // A subscription reports only later changes, so the present state is counted here;
            // Count never reads its second argument, which may therefore be null.
            Count(column, null);
        }
        hub?.displayCalendar.Refreshed.Add(Mark);
        Mark();
    }

    private void Leave()
    {
        foreach (var column in Columns)
            column.PropertyChanged -= Count;
        hub?.displayCalendar.Refreshed.Remove(Mark);
        hub = null;
    }

    /// <summary>
    /// Cards with an empty TaskDesc are left out. With three described cards the first three notes
    /// show, with eight all five do. The column's taskCategory must be one of the keys in columns,
    /// or the lookup throws.
    /// </summary>
    private void Count(object? sender, PropertyChangedEventArgs? change)
    {
        var column = (KanbanAdapter)sender!;
        var count = column.Data.Count(card => card.TaskDesc != "");
        for (var i = 0; i < MostNotes; i++)
            notes[column.taskCategory][i].IsVisible = i < count;
    }

    /// <summary>
    /// Cells and marks are paired by position: marks without a cell are hidden, and cells past the
    /// forty-second are ignored. Without a hub there are no cells, so all marks vanish.
    /// </summary>
    private void Mark()
    {
        var cells = hub?.displayCalendar.calendarGrid.Children.OfType<CalendarCell>().ToArray() ?? [];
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
