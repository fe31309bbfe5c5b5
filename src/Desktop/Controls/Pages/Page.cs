using System.Windows.Input;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.Metadata;
using Avalonia.Controls.Primitives;
using Avalonia.Interactivity;
using Avalonia.VisualTree;

namespace KEL.Desktop;

/// <summary>A screen: header, content that scrolls, and the one main action at its foot.</summary>
/// <remarks>
/// Right is beside the title, Under stays between header and content, Backdrop lies behind everything in the column, and
/// the Stage behind the column or, in a narrow window, above what the page holds.
/// </remarks>
[PseudoClasses(":short")]
public class Page : ContentControl
{
    public static readonly StyledProperty<string?> TitleProperty = AvaloniaProperty.Register<Page, string?>(nameof(Title));
    public static readonly StyledProperty<ICommand?> BackProperty = AvaloniaProperty.Register<Page, ICommand?>(nameof(Back));
    public static readonly StyledProperty<object?> RightProperty = AvaloniaProperty.Register<Page, object?>(nameof(Right));
    public static readonly StyledProperty<object?> FootProperty = AvaloniaProperty.Register<Page, object?>(nameof(Foot));
    public static readonly StyledProperty<object?> UnderProperty = AvaloniaProperty.Register<Page, object?>(nameof(Under));
    public static readonly StyledProperty<object?> BackdropProperty = AvaloniaProperty.Register<Page, object?>(nameof(Backdrop));
    public static readonly StyledProperty<Stage?> StageProperty = AvaloniaProperty.Register<Page, Stage?>(nameof(Stage));
    public static readonly StyledProperty<bool> ScrollsProperty = AvaloniaProperty.Register<Page, bool>(nameof(Scrolls), true);
    public static readonly StyledProperty<bool> IsBroadProperty = Column.IsBroadProperty.AddOwner<Page>();

    /// <summary>What a page shows now that leads on within itself: each begins at its top, and is found again as it was left.</summary>
    public static readonly StyledProperty<object?> ShownProperty = AvaloniaProperty.Register<Page, object?>(nameof(Shown));

    /// <summary>The room that a narrow window leaves for the stage, below the title.</summary>
    public static readonly DirectProperty<Page, double> AboveProperty = AvaloniaProperty.RegisterDirect<Page, double>(nameof(Above), page => page.Above);

    private const double Top = 92;

    private Control? scene;
    private Header? header;

    static Page()
    {
        // Each step of a page that has several begins at its top.
        IsVisibleProperty.Changed.AddClassHandler<ScrollViewer>((part, _) =>
        {
            if (!part.IsVisible || !part.Classes.Contains("page"))
                return;
            part.ScrollToHome();
            part.FindAncestorOfType<Page>()?.Lead.Begin();
        });
        IsVisibleProperty.Changed.AddClassHandler<Control>((part, _) =>
        {
            // A list lays out each row anew that it uses again.
            if (part.IsVisible && part is not ListBoxItem && part.IsAttachedToVisualTree())
                PutInPlace(part);
        });
    }

    public Page() => Lead = new Lead(this);

    public string? Title { get => GetValue(TitleProperty); set => SetValue(TitleProperty, value); }
    public ICommand? Back { get => GetValue(BackProperty); set => SetValue(BackProperty, value); }
    public object? Right { get => GetValue(RightProperty); set => SetValue(RightProperty, value); }
    public object? Foot { get => GetValue(FootProperty); set => SetValue(FootProperty, value); }
    public object? Under { get => GetValue(UnderProperty); set => SetValue(UnderProperty, value); }
    public object? Backdrop { get => GetValue(BackdropProperty); set => SetValue(BackdropProperty, value); }
    public Stage? Stage { get => GetValue(StageProperty); set => SetValue(StageProperty, value); }
    public object? Shown { get => GetValue(ShownProperty); set => SetValue(ShownProperty, value); }
    public double Above { get; private set => SetAndRaise(AboveProperty, ref field, value); }
    public bool Scrolls { get => GetValue(ScrollsProperty); set => SetValue(ScrollsProperty, value); }

    /// <summary>More width beside the stage, for what is drawn wide: line charts, tables, boards. Not for rows, forms or questions.</summary>
    public bool IsBroad { get => GetValue(IsBroadProperty); set => SetValue(IsBroadProperty, value); }

    /// <summary>What it holds leaves much of the column free.</summary>
    internal bool IsShort { set => PseudoClasses.Set(":short", value); }

    internal Lead Lead { get; }

    protected override void OnApplyTemplate(TemplateAppliedEventArgs change)
    {
        base.OnApplyTemplate(change);
        (scene, header) = (change.NameScope.Find<Control>("PART_Scene"), change.NameScope.Find<Header>("Top"));
    }

    protected override Size MeasureOverride(Size room)
    {
        var whole = GiveRoom();
        var size = base.MeasureOverride(room);
        // The stage may have heard of its place only meanwhile.
        if (RoomFor(Stage, room) == whole)
            return size;
        GiveRoom();
        return base.MeasureOverride(room);

        double GiveRoom()
        {
            var (whole, leaves) = (RoomFor(Stage, room), Stage is { LeavesFirst: true });
            var left = Lead.Of(leaves ? whole : 0);
            Above = leaves ? left : whole;
            scene?.Margin = new Thickness(0, Above - whole, 0, whole - Above);
            // The scene's foot would stay behind the title.
            scene?.Opacity = leaves && whole > 0 ? Math.Min(Above / Top, 1) : 1;
            header?.Lowered = leaves ? Above : 0;
            return whole;
        }
    }

    /// <summary>What has grown while it was hidden would otherwise lie over what stands below it.</summary>
    private static void PutInPlace(Control shown)
    {
        foreach (var part in shown.GetVisualChildren().OfType<Control>().Where(part => part is not (Desktop.Stage or Scenery or StageView)))
        {
            part.InvalidateArrange();
            PutInPlace(part);
        }
    }

    private static double RoomFor(Stage? stage, Size room) =>
        stage is { Tall: < 1, Place: not (null or ""), IsVisible: true } && !Column.IsWide(room) && double.IsFinite(room.Height)
            ? Math.Max(room.Height * stage.Tall - Top, 0) : 0;

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property == IsVisibleProperty || change.Property == IsBroadProperty)
            RaiseEvent(new RoutedEventArgs(Layers.ChangedEvent));
        if (change.Property == IsVisibleProperty || change.Property == TitleProperty)
            Lead.Begin();
        if (change.Property == ShownProperty && change is { OldValue: { } left, NewValue: { } shown })
            Bookmarks.Turn(this, left, shown);
    }
}
