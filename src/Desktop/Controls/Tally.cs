/*
 * Counts a shown number up from 0 to Value: a change of Value notes the time, and Count writes the
 * share reached so far and posts itself to the Loop until the share is 1.
 */
using Avalonia;
using Avalonia.Controls;
using KEL.Engine;

namespace KEL.Desktop;

/// <summary>What something has brought, with its sign. It counts up to it.</summary>
public sealed class Tally : TextBlock
{
    public static readonly StyledProperty<int> ValueProperty = AvaloniaProperty.Register<Tally, int>(nameof(Value));

    private const double Lasts = 0.8;

    private double begun;

    public int Value { get => GetValue(ValueProperty); set => SetValue(ValueProperty, value); }

    protected override Type StyleKeyOverride => typeof(TextBlock);

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property != ValueProperty)
            return;
        begun = FrameClock.Real;
        Count();
    }

    private void Count()
    {
        var window = GameManager.ShouldUseStaticCharacterPortraitInMenus ? null : TopLevel.GetTopLevel(this);
        // Without a window the share is 1 at once, so the end figure shows and nothing is posted;
        // 0.4 after begun gives 0.5.
        var part = window is null ? 1 : Math.Clamp((FrameClock.Real - begun) / Lasts, 0, 1);
        Text = Math.Round(Value * part).ToString("+0;-0;0");
        if (part < 1)
            Loop.Post(Count);
    }
}
