/*
 * Watches its own scrolling and runs More near the end and Earlier near the beginning. Each scroll
 * change leads to Look, which updates IsHeadGone and Position, notes the topmost row in read, and
 * asks for rows where needed. A command that was run rests for a while before it can run again.
 * When rows change at the very start, HoldRead uses the noted row to keep the view where it was,
 * so read must be taken before the change arrives.
 */
using System.Collections;
using System.Collections.Specialized;
using System.Windows.Input;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.Primitives;
using Avalonia.Data;
using KEL.Engine;

namespace KEL.Desktop;

/// <summary>A list that asks for more rows near its ends, and keeps what is being read at its place when they come.</summary>
public class EndlessList : OpeningList
{
    private const double NearEnd = 0.85, NearStart = 0.15;
    private const float RestInSeconds = 2;

    /// <summary>The last row of a head, which goes on standing at the top of the list.</summary>
    private const double Kept = 56;

    public static readonly StyledProperty<ICommand?> MoreProperty = AvaloniaProperty.Register<EndlessList, ICommand?>(nameof(More));
    public static readonly StyledProperty<ICommand?> EarlierProperty = AvaloniaProperty.Register<EndlessList, ICommand?>(nameof(Earlier));
    public static readonly StyledProperty<double> PositionProperty =
        AvaloniaProperty.Register<EndlessList, double>(nameof(Position), defaultBindingMode: BindingMode.OneWayToSource);

    public static readonly DirectProperty<EndlessList, bool> IsHeadGoneProperty =
        AvaloniaProperty.RegisterDirect<EndlessList, bool>(nameof(IsHeadGone), list => list.IsHeadGone);

    /// <summary>
    /// Commands run lately. More and Earlier rest separately, unless both are the same command.
    /// </summary>
    private readonly HashSet<ICommand> resting = [];
    private Control? head;
    private (object? Item, double Place) read;

    public EndlessList()
    {
        AddHandler(ScrollViewer.ScrollChangedEvent, (_, _) => Look());
        ItemsView.CollectionChanged += HoldRead;
    }

    public ICommand? More { get => GetValue(MoreProperty); set => SetValue(MoreProperty, value); }
    public ICommand? Earlier { get => GetValue(EarlierProperty); set => SetValue(EarlierProperty, value); }

    /// <summary>How far down the list is, 0 to 1.</summary>
    public double Position { get => GetValue(PositionProperty); set => SetValue(PositionProperty, value); }

    /// <summary>What scrolls along above the rows, as "PART_Head" of the template, has left but for its last row.</summary>
    public bool IsHeadGone { get; private set => SetAndRaise(IsHeadGoneProperty, ref field, value); }

    protected override void OnApplyTemplate(TemplateAppliedEventArgs e)
    {
        base.OnApplyTemplate(e);
        head = e.NameScope.Find<Control>("PART_Head");
    }

    private void Look()
    {
        if (Scroll is not { } scroll)
            return;
        // A head 200 high that stands at -150 ends at 50, which is less than 56, so it counts as
        // gone.
        IsHeadGone = head is not null && PlaceOf(head) + head.Bounds.Height < Kept;
        // The topmost row whose top is not cut off, give or take a pixel. It stays as it is during
        // a hold, since places measured meanwhile are not those the reader saw.
        if (!IsHolding)
            read = GetRealizedContainers().Select(row => (ItemFromContainer(row), PlaceOf(row))).Where(row => row.Item2 > -1).DefaultIfEmpty().MinBy(row => row.Item2);
        var length = scroll.Extent.Height - scroll.Viewport.Height;
        // Content that does not overflow has position 0, which counts as near the start. With 1000
        // left to scroll, More is asked from an offset of 850.
        Position = length > 0 ? scroll.Offset.Y / length : 0;
        if (Position >= NearEnd)
            Ask(More);
        if (Position <= NearStart)
            Ask(Earlier);
    }

    private void Ask(ICommand? command)
    {
        // CanExecute comes first, so a command that refuses is not put to rest.
        if (command?.CanExecute(null) != true || !resting.Add(command))
            return;
        command.Execute(null);
        XamlRoutineRunner.Start(Rest(command));
    }

    private IEnumerator Rest(ICommand command)
    {
        yield return Wait.Seconds(RestInSeconds);
        resting.Remove(command);
        // Looks again without waiting for a scroll, as the list may still stand near an end.
        Look();
    }

    private void HoldRead(object? sender, NotifyCollectionChangedEventArgs change)
    {
        // A reset has no starting index and is not held. At the very top nothing is held either,
        // unless a hold is under way, so new first rows come into sight.
        if ((change.NewStartingIndex == 0 || change.OldStartingIndex == 0) && (IsHolding || Scroll?.Offset.Y > 0) && ItemsView.Contains(read.Item))
            Hold(read.Item, read.Place);
    }
}
