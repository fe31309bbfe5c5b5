using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;
using Avalonia.Threading;

namespace KEL.Desktop;

/// <summary>What a button, field or chip may carry beside its content.</summary>
public static class Extra
{
    public static readonly AttachedProperty<string?> GlyphProperty =
        AvaloniaProperty.RegisterAttached<Control, string?>("Glyph", typeof(Extra));

    public static readonly AttachedProperty<object?> CountProperty =
        AvaloniaProperty.RegisterAttached<Control, object?>("Count", typeof(Extra));

    /// <summary>The control's own colour: a choice tile's line, a tile's ground, a glyph.</summary>
    public static readonly AttachedProperty<IBrush?> HueProperty =
        AvaloniaProperty.RegisterAttached<Control, IBrush?>("Hue", typeof(Extra));

    /// <summary>The one of several style classes that a binding chooses.</summary>
    public static readonly AttachedProperty<string?> LookProperty =
        AvaloniaProperty.RegisterAttached<Control, string?>("Look", typeof(Extra));

    /// <summary>For a button that may be pressed many times in a row: it counts, turns or draws anew. Of any other a second press at once is passed over.</summary>
    public static readonly AttachedProperty<bool> CanRepeatProperty =
        AvaloniaProperty.RegisterAttached<Button, bool>("CanRepeat", typeof(Extra));

    /// <summary>For what can't be taken back: see <see cref="Binds"/>.</summary>
    public static readonly AttachedProperty<bool> IsPromiseProperty =
        AvaloniaProperty.RegisterAttached<Button, bool>("IsPromise", typeof(Extra));

    /// <summary>For a field that a button opens: whoever opened it types at once.</summary>
    public static readonly AttachedProperty<bool> TakesWordsProperty =
        AvaloniaProperty.RegisterAttached<TextBox, bool>("TakesWords", typeof(Extra));

    static Extra()
    {
        Visual.IsVisibleProperty.Changed.AddClassHandler<TextBox>((field, _) => TakeWords(field));
        TakesWordsProperty.Changed.AddClassHandler<TextBox>((field, _) => field.AttachedToVisualTree += (_, _) => TakeWords(field));
        HueProperty.Changed.AddClassHandler<Control>((on, change) => on.Classes.Set("hued", change.NewValue is not null));
        LookProperty.Changed.AddClassHandler<Control>((on, change) =>
        {
            if (change.NewValue is string look)
                on.Classes.Add(look);
            if (change.OldValue is string before)
                on.Classes.Remove(before);
        });
    }

    private static void TakeWords(TextBox field)
    {
        if (field.IsVisible && GetTakesWords(field))
            Dispatcher.UIThread.Post(() => field.Focus(), DispatcherPriority.Loaded);
    }

    public static string? GetGlyph(Control on) => on.GetValue(GlyphProperty);
    public static void SetGlyph(Control on, string? value) => on.SetValue(GlyphProperty, value);
    public static object? GetCount(Control on) => on.GetValue(CountProperty);
    public static void SetCount(Control on, object? value) => on.SetValue(CountProperty, value);
    public static IBrush? GetHue(Control on) => on.GetValue(HueProperty);
    public static void SetHue(Control on, IBrush? value) => on.SetValue(HueProperty, value);
    public static string? GetLook(Control on) => on.GetValue(LookProperty);
    public static void SetLook(Control on, string? value) => on.SetValue(LookProperty, value);
    public static bool GetCanRepeat(Button on) => on.GetValue(CanRepeatProperty);
    public static void SetCanRepeat(Button on, bool value) => on.SetValue(CanRepeatProperty, value);
    public static bool GetIsPromise(Button on) => on.GetValue(IsPromiseProperty);
    public static void SetIsPromise(Button on, bool value) => on.SetValue(IsPromiseProperty, value);
    /// <summary>It can't be taken back, or has a price on it: Enter, which closes messages in a row, doesn't press it unless it was chosen, and a hand that rests there has to wait.</summary>
    internal static bool Binds(Button button) => GetIsPromise(button) || button.Content is string text && text.NamesMoney();

    public static bool GetTakesWords(TextBox on) => on.GetValue(TakesWordsProperty);
    public static void SetTakesWords(TextBox on, bool value) => on.SetValue(TakesWordsProperty, value);
}
