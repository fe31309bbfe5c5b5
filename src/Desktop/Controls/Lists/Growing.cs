/*
 * Shows rows through a second collection, shown, which is always filled from the front of rows.
 * Begin puts in the first rows at once; after that each measure posts a Grow, which adds rows for
 * a few milliseconds and asks for the next measure, until both are equally long. Changes in the
 * source are repeated in shown only as far as it has come. ItemsSource belongs to this class and
 * must not be set from outside.
 */
using System.Collections;
using System.Collections.Specialized;
using System.Diagnostics;
using Avalonia;
using Avalonia.Collections;
using Avalonia.Controls;
using Avalonia.Threading;
using Avalonia.Utilities;

namespace KEL.Desktop;

/// <summary>
/// A long list between other things on a page that scrolls. The first rows come with the page, the others in the moments
/// after: nobody waits for what lies far below.
/// </summary>
public sealed class Growing : ItemsControl, IWeakEventSubscriber<NotifyCollectionChangedEventArgs>
{
    public static readonly StyledProperty<IEnumerable?> RowsProperty = AvaloniaProperty.Register<Growing, IEnumerable?>(nameof(Rows));

    /// <summary>As many as a tall window shows.</summary>
    private const int AtOnce = 12;

    /// <summary>Input is answered between two steps.</summary>
    private static readonly TimeSpan step = TimeSpan.FromMilliseconds(8);

    private readonly AvaloniaList<object?> shown = [];
    private IList rows = Array.Empty<object>();
    /// <summary>
    /// True from the posting of a Grow until its end, so that only one is under way.
    /// </summary>
    private bool willGrow;

    public Growing() => ItemsSource = shown;

    protected override Type StyleKeyOverride => typeof(ItemsControl);

    /// <summary>In place of ItemsSource.</summary>
    public IEnumerable? Rows { get => GetValue(RowsProperty); set => SetValue(RowsProperty, value); }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property != RowsProperty)
            return;
        if (change.OldValue is INotifyCollectionChanged before)
            WeakEvents.CollectionChanged.Unsubscribe(before, this);
        // The subscription is weak, so a source that lives longer does not keep this control
        // alive.
        if (change.NewValue is INotifyCollectionChanged now)
            WeakEvents.CollectionChanged.Subscribe(now, this);
        // A source that is no list is copied once, since rows are taken by index and count.
        rows = Rows as IList ?? Rows?.Cast<object>().ToList() ?? [];
        shown.Clear();
        Begin();
    }

    void IWeakEventSubscriber<NotifyCollectionChangedEventArgs>.OnEvent(object? sender, WeakEvent ev, NotifyCollectionChangedEventArgs change)
    {
        // The side that does not apply is -1, so the larger index is the place of the change.
        var (from, gone, come) = (Math.Max(change.OldStartingIndex, change.NewStartingIndex), change.OldItems?.Count ?? 0, change.NewItems);
        if (change.Action is NotifyCollectionChangedAction.Reset or NotifyCollectionChangedAction.Move)
        {
            shown.Clear();
        }
        else if (from < shown.Count)
        {
            // A removal can reach past what is shown: with 12 shown, taking 5 from index 10
            // removes only 2 here. Changes wholly beyond are left to Grow.
            shown.RemoveRange(from, Math.Min(gone, shown.Count - from));
            if (come is not null)
                shown.InsertRange(from, come.Cast<object?>());
        }
        Begin();
    }

    /// <summary>Only what is seen is measured, and goes on.</summary>
    protected override Size MeasureOverride(Size room)
    {
        if (shown.Count < rows.Count && !willGrow)
        {
            willGrow = true;
            Dispatcher.UIThread.Post(Grow, DispatcherPriority.Background);
        }
        return base.MeasureOverride(room);
    }

    private void Begin()
    {
        while (shown.Count < Math.Min(AtOnce, rows.Count))
            shown.Add(rows[shown.Count]);
        InvalidateMeasure();
    }

    private void Grow()
    {
        // The layout is updated after each row, so its cost counts towards the time of the step.
        for (var start = Stopwatch.GetTimestamp(); shown.Count < rows.Count && Stopwatch.GetElapsedTime(start) < step; UpdateLayout())
            shown.Add(rows[shown.Count]);
        // Cleared only after the loop, as the layouts within it measure too and would post another
        // Grow. The measure asked for next posts the following step.
        willGrow = false;
        InvalidateMeasure();
    }
}
