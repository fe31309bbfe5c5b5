using System.Windows.Input;

namespace KEL;

/// <summary>A moment of a recording at which something was said: as it comes from the comments, or as the button that stands for several.</summary>
public sealed class ZorezOruziTimelineMarker : Observable
{
    /// <summary>Of a button, in units of the layout.</summary>
    public const double Size = 44;

    public double PositionSeconds { get; init; }
    public double WindowEndSeconds { get; init; }

    /// <summary>Shows what was said from one second to another, and how much that is.</summary>
    public Action<double, double, long>? Preview { get; init; }

    /// <summary>How many comments there are; on a button in words.</summary>
    public string Label { get; init; } = "";
    public string CountText { get; init; } = "•";
    public string Accent { get; init; } = "#EB387D";
    public ICommand? Command { get; set; }
    public double Left { get; private set; }
    public bool IsSelected { get; private set; }

    public string BubbleText => CountText;
    public string BubbleBackground => IsSelected ? "#FFF1FA" : Accent;
    public string BubbleForeground => IsSelected ? "#8A2055" : "#FFFFFF";
    public string BubbleOutline => IsSelected ? "#FF76BF" : "#FFC3E3";
    public double BubbleScale => IsSelected ? 1.1 : 1;

    public void SetSelected(bool value)
    {
        if (IsSelected == value)
            return;
        IsSelected = value;
        Notify(nameof(IsSelected), nameof(BubbleBackground), nameof(BubbleForeground), nameof(BubbleOutline), nameof(BubbleScale));
    }

    /// <summary>Centres it on its moment, within the strip.</summary>
    public void Layout(double duration, double width)
    {
        SetLeft(duration > 0 ? Math.Clamp(PositionSeconds / duration * width - Size / 2, 0, Math.Max(0, width - Size)) : 0);
        Notify(nameof(Left));
    }

    public void SetLeft(double value) => Left = value;
}
