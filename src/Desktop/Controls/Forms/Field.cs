/*
 * Holds the texts around a form control as styled properties, while the control itself is the
 * inherited Content. Choice uses such a field as its template part and puts the switch, segments
 * or list it draws into Content.
 */
using Avalonia;
using Avalonia.Controls;

namespace KEL.Desktop;

/// <summary>A label above a field or a group, a note or value at its right, and what is wrong below.</summary>
public class Field : ContentControl
{
    /// <summary>
    /// Choice adds itself as an owner of Label, Note and Value, so a changed type or default here
    /// reaches it too.
    /// </summary>
    public static readonly StyledProperty<string?> LabelProperty = AvaloniaProperty.Register<Field, string?>(nameof(Label));
    public static readonly StyledProperty<string?> NoteProperty = AvaloniaProperty.Register<Field, string?>(nameof(Note));
    public static readonly StyledProperty<string?> ValueProperty = AvaloniaProperty.Register<Field, string?>(nameof(Value));
    public static readonly StyledProperty<string?> WrongProperty = AvaloniaProperty.Register<Field, string?>(nameof(Wrong));

    public string? Label { get => GetValue(LabelProperty); set => SetValue(LabelProperty, value); }
    public string? Note { get => GetValue(NoteProperty); set => SetValue(NoteProperty, value); }
    public string? Value { get => GetValue(ValueProperty); set => SetValue(ValueProperty, value); }
    public string? Wrong { get => GetValue(WrongProperty); set => SetValue(WrongProperty, value); }
}
