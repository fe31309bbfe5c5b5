/*
 * Holds what a placeholder shows and the command it offers as bindable properties, and takes a
 * share of its page's free height. The constructor joins it to the PageFill found around it on
 * attaching; that sets a spare height while it measures, which the override here turns into a
 * larger desired size. Lead counts a visible one as something to read, so the scene above can keep
 * its room.
 */
using System.Windows.Input;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;

namespace KEL.Desktop;

/// <summary>What stands in place of a list that is empty or couldn't be loaded.</summary>
public class Notice : ContentControl
{
    public static readonly StyledProperty<string?> GlyphProperty = AvaloniaProperty.Register<Notice, string?>(nameof(Glyph));
    public static readonly StyledProperty<IBrush?> HueProperty = AvaloniaProperty.Register<Notice, IBrush?>(nameof(Hue));
    public static readonly StyledProperty<string?> TitleProperty = AvaloniaProperty.Register<Notice, string?>(nameof(Title));
    public static readonly StyledProperty<string?> DetailProperty = AvaloniaProperty.Register<Notice, string?>(nameof(Detail));
    public static readonly StyledProperty<string?> PressProperty = AvaloniaProperty.Register<Notice, string?>(nameof(Press));
    public static readonly StyledProperty<string?> PressGlyphProperty = AvaloniaProperty.Register<Notice, string?>(nameof(PressGlyph));
    public static readonly StyledProperty<ICommand?> CommandProperty = AvaloniaProperty.Register<Notice, ICommand?>(nameof(Command));

    /// <summary>
    /// Once per instance: each call adds another pair of handlers for attaching and detaching.
    /// </summary>
    public Notice() => PageFill.Join(this);

    public string? Glyph { get => GetValue(GlyphProperty); set => SetValue(GlyphProperty, value); }
    public IBrush? Hue { get => GetValue(HueProperty); set => SetValue(HueProperty, value); }
    public string? Title { get => GetValue(TitleProperty); set => SetValue(TitleProperty, value); }
    public string? Detail { get => GetValue(DetailProperty); set => SetValue(DetailProperty, value); }
    public string? Press { get => GetValue(PressProperty); set => SetValue(PressProperty, value); }
    public string? PressGlyph { get => GetValue(PressGlyphProperty); set => SetValue(PressGlyphProperty, value); }
    public ICommand? Command { get => GetValue(CommandProperty); set => SetValue(CommandProperty, value); }

    /// <summary>
    /// The height noted while nothing was spare is what grows: 200 alone with 300 spare asks for
    /// 500. The width stays as measured.
    /// </summary>
    protected override Size MeasureOverride(Size room) => PageFill.Fill(this, base.MeasureOverride(room));
}
