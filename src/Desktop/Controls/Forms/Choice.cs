using System.Globalization;
using Avalonia;
using Avalonia.Automation;
using Avalonia.Controls;
using Avalonia.Controls.Documents;
using Avalonia.Controls.Metadata;
using Avalonia.Controls.Primitives;
using Avalonia.Data;
using Avalonia.Media;
using KEL.Engine;

namespace KEL.Desktop;

/// <summary>One of several options, drawn by what they are: yes or no as a switch, two or three short ones as segments, more as a list that opens.</summary>
[TemplatePart("PART_Field", typeof(Field))]
public class Choice : SelectingItemsControl
{
    private enum Shape { None, Switch, Segments, List }

    /// <summary>Padding of the segments' ground, and of a segment.</summary>
    private const double Inset = 8;
    private const double Beside = 16;

    private static readonly string[] positive = ["Yes", "On", "Enabled"];
    private static readonly string[] negative = ["No", "Off", "Disabled"];

    public static readonly StyledProperty<string?> LabelProperty = Field.LabelProperty.AddOwner<Choice>();
    public static readonly StyledProperty<string?> NoteProperty = Field.NoteProperty.AddOwner<Choice>();
    public static readonly StyledProperty<string?> ValueProperty = Field.ValueProperty.AddOwner<Choice>();
    public static readonly StyledProperty<string?> PlaceholderTextProperty = ComboBox.PlaceholderTextProperty.AddOwner<Choice>();
    public static readonly StyledProperty<UiSelector?> OfProperty = AvaloniaProperty.Register<Choice, UiSelector?>(nameof(Of));

    private Field? field;
    private Shape shape;
    private Control? drawn;

    public Choice() => ItemsView.CollectionChanged += (_, _) => Forget();

    public string? Label { get => GetValue(LabelProperty); set => SetValue(LabelProperty, value); }

    /// <summary>Small at the right of the label; below the label of a switch.</summary>
    public string? Note { get => GetValue(NoteProperty); set => SetValue(NoteProperty, value); }

    /// <summary>Large at the right of the label.</summary>
    public string? Value { get => GetValue(ValueProperty); set => SetValue(ValueProperty, value); }

    /// <summary>Stands in a list while nothing is chosen.</summary>
    public string? PlaceholderText { get => GetValue(PlaceholderTextProperty); set => SetValue(PlaceholderTextProperty, value); }

    /// <summary>A legacy choice or drop-down; it brings its options and what is selected.</summary>
    public UiSelector? Of { get => GetValue(OfProperty); set => SetValue(OfProperty, value); }

    /// <summary>The label stands beside the choice, as on a <see cref="Field"/>.</summary>
    private bool IsLine => Classes.Contains("line");

    private string[] Texts => [.. Items.Select(item => item?.ToString() ?? "")];

    protected override void OnApplyTemplate(TemplateAppliedEventArgs e)
    {
        base.OnApplyTemplate(e);
        field = e.NameScope.Find<Field>("PART_Field");
        Forget();
    }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property == OfProperty && Of is { } selector)
        {
            Bind(ItemsSourceProperty, new Binding(nameof(UiSelector.Options)) { Source = selector });
            Bind(SelectedIndexProperty, new Binding(nameof(UiSelector.Selected)) { Source = selector, Mode = BindingMode.TwoWay });
            Bind(IsEnabledProperty, new Binding(nameof(UiSelector.Enabled)) { Source = selector });
        }
        else if (change.Property == ItemsSourceProperty || change.Property == LabelProperty)
        {
            // With its options the control lost what was selected; the same number again is no change to a binding.
            if (change.Property == ItemsSourceProperty && Of is { } refilled)
                SetCurrentValue(SelectedIndexProperty, refilled.Selected);
            Forget();
        }
        else if (change.Property == SelectedIndexProperty && shape != Shape.None)
        {
            // What still shows the options of before would know nothing of a new one, and choose none.
            Mark();
        }
    }

    /// <summary>Only here is known whether the options fit side by side.</summary>
    protected override Size MeasureOverride(Size room)
    {
        var texts = Texts;
        var fitting = ShapeOf(texts, IsLine ? room.Width / 2 : room.Width);
        if (field is not null && fitting != shape)
            Draw(fitting, texts);
        return base.MeasureOverride(room);
    }

    private void Forget()
    {
        shape = Shape.None;
        InvalidateMeasure();
    }

    private Shape ShapeOf(string[] texts, double room)
    {
        if (texts.Length == 2 && texts.Any(text => Is(text, positive)) && texts.Any(text => Is(text, negative)))
            return Shape.Switch;
        var face = new Typeface(TextElement.GetFontFamily(this), weight: FontWeight.SemiBold);
        return texts.Length is 2 or 3 && !texts.Any(text => text.Contains('\n'))
            && texts.Max(text => WidthOf(text, face)) + Beside <= (room - Inset) / texts.Length ? Shape.Segments : Shape.List;
    }

    private double WidthOf(string text, Typeface face) =>
        new FormattedText(text, CultureInfo.CurrentCulture, FlowDirection.LeftToRight, face, FontSize, null).Width;

    private void Draw(Shape shape, string[] texts)
    {
        this.shape = shape;
        drawn = shape switch { Shape.Switch => Switch(texts), Shape.Segments => Segments(texts), _ => List() };
        field!.Label = shape == Shape.Switch ? null : Label;
        field.Classes.Set("line", IsLine && shape != Shape.Switch);
        AutomationProperties.SetName(drawn, Label ?? AutomationProperties.GetName(this));
        field.Content = drawn;
        Mark();
    }

    private SwitchRow Switch(string[] texts)
    {
        var yes = Array.FindIndex(texts, text => Is(text, positive));
        var row = new SwitchRow { Title = Label, [!SwitchRow.DetailProperty] = this[!NoteProperty] };
        row.PropertyChanged += (_, change) =>
        {
            if (change.Property == SwitchRow.IsOnProperty)
                SelectedIndex = row.IsOn ? yes : 1 - yes;
        };
        return row;
    }

    private Border Segments(string[] texts)
    {
        var segments = new UniformGrid();
        for (var i = 0; i < texts.Length; i++)
        {
            var (index, segment) = (i, new Button { Classes = { "segment" }, Content = texts[i] });
            segment.Click += (_, _) => SelectedIndex = index;
            segments.Children.Add(segment);
        }
        return new Border { Classes = { "segments", "tall" }, Child = segments };
    }

    private ComboBox List()
    {
        var list = new DropDown
        {
            ItemsSource = Items.ToArray(), ItemTemplate = ItemTemplate, SelectedIndex = SelectedIndex, PlaceholderText = PlaceholderText
        };
        list.SelectionChanged += (_, _) => SelectedIndex = list.SelectedIndex;
        return list;
    }

    /// <summary>Shows what is selected.</summary>
    private void Mark()
    {
        if (drawn is SwitchRow row && SelectedIndex >= 0)
        {
            row.IsOn = Is(Texts[SelectedIndex], positive);
        }
        else if (drawn is ComboBox list)
        {
            list.SelectedIndex = SelectedIndex;
        }
        else if (drawn is Border { Child: UniformGrid segments })
        {
            for (var i = 0; i < segments.Children.Count; i++)
                segments.Children[i].Classes.Set("on", i == SelectedIndex);
        }
    }

    private static bool Is(string text, string[] words) => words.Contains(text, StringComparer.OrdinalIgnoreCase);
}
