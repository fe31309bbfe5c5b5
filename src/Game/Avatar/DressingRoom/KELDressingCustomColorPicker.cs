/*
 * Keeps one draft colour in three forms, as a colour, as hex text and as hue, saturation and
 * brightness, and hands it to a callback when applied. Typing hex moves the sliders, and turning a
 * slider rewrites the hex; either way all properties are announced together. Open has to supply
 * the callback first, and both Apply and Close drop it. StateChanged tells the owner about opening
 * and closing only, not about changes to the draft.
 */
namespace KEL;

/// <summary>Any colour, by three sliders or six hex digits.</summary>
public sealed class KELDressingCustomColorPicker : ViewModelBase
{
    private Action<Rgba>? apply;
    private Rgba draft = Rgba.White;
    private string hex = "FFFFFF";
    /// <summary>
    /// Hue is in degrees up to 360, the other two in percent; Hsv takes those as fractions, hence
    /// the factors of 100.
    /// </summary>
    private float hue, saturation, brightness = 100;
    private bool valid = true;

    public KELDressingCustomColorPicker()
    {
        ApplyCommand = new(Apply);
        CancelCommand = new(Close);
    }

    public Action? StateChanged { get; set; }

    public DelegateCommand ApplyCommand { get; }
    public DelegateCommand CancelCommand { get; }

    public bool IsOpen { get; private set; }
    public string Title { get; private set; } = "Custom color";
    public string OriginalColor { get; private set; } = "#FFFFFF";
    public string PreviewColor => "#" + HexColor.Write(draft);
    public bool CanApply => IsOpen && valid;
    public Visibility ErrorVisibility => valid ? Visibility.Collapsed : Visibility.Visible;
    public string HueLabel => MathF.Round(hue) + "°";
    public string SaturationLabel => MathF.Round(saturation) + "%";
    public string BrightnessLabel => MathF.Round(brightness) + "%";

    public string? Hex
    {
        get => hex;
        set
        {
            var typed = value?.Trim() ?? "";
            if (typed == hex)
                return;
            // The text is kept as typed, even with # or unfinished, so the box isn't rewritten
            // under the user. "ff80" shows the error and bars applying, while the draft stays at
            // the last valid colour.
            hex = typed;
            var digits = typed.StartsWith('#') ? typed[1..] : typed;
            valid = digits.Length == 6 && digits.All(char.IsAsciiHexDigit);
            if (valid)
                Take(HexColor.Read(digits)!.Value);
            Announce();
        }
    }

    public float Hue { get => hue; set => Turn(ref hue, value, 360); }
    public float Saturation { get => saturation; set => Turn(ref saturation, value, 100); }
    public float Brightness { get => brightness; set => Turn(ref brightness, value, 100); }

    public void Open(string title, Rgba current, Action<Rgba> callback)
    {
        // The draft comes first, because the hex text and OriginalColor are both read from it.
        // Opacity is set to full, as six digits can't hold it.
        Take(current with { A = 1 });
        hex = HexColor.Write(draft);
        (Title, OriginalColor, apply, valid, IsOpen) = (title, PreviewColor, callback, true, true);
        Announce();
        StateChanged?.Invoke();
    }

    public void Close()
    {
        (IsOpen, apply) = (false, null);
        Announce();
        StateChanged?.Invoke();
    }

    private void Apply()
    {
        if (!CanApply)
            return;
        // Both are copied before Close, which clears the callback. The callback then runs with the
        // picker already closed.
        var (colour, callback) = (draft, apply);
        Close();
        callback?.Invoke(colour);
    }

    private void Turn(ref float part, float value, float most)
    {
        // The tolerance grows with the numbers, about 0.0002 at 200. Its tiny floor makes 0
        // against 0 count as unchanged, which a plain "less than 0" would not.
        if (!float.IsFinite(value) || MathF.Abs(value - part) < MathF.Max(1e-6f * MathF.Max(MathF.Abs(value), MathF.Abs(part)), 8 * float.Epsilon))
            return;
        part = Math.Clamp(value, 0, most);
        hex = HexColor.Write(new Hsv(hue, saturation / 100, brightness / 100).Colour);
        // Read back from the hex, so the draft is exactly what the digits say. The sliders aren't
        // recalculated from it, or a grey or black would lose the hue that was set.
        draft = HexColor.Read(hex)!.Value;
        valid = true;
        Announce();
    }

    /// <summary>The strongest contrast to a colour, calm enough for a wall; none to a grey.</summary>
    internal static Rgba? Opposite(Rgba colour) => Hsv.Of(colour) is { Saturation: > 0.15f } from ? new Hsv((from.Hue + 180) % 360, 0.6f, 0.72f).Colour : null;

    /// <summary>
    /// Leaves the hex text alone: Open writes it afterwards, and the Hex setter keeps what was
    /// typed.
    /// </summary>
    private void Take(Rgba colour)
    {
        draft = colour;
        var now = Hsv.Of(colour);
        (hue, saturation, brightness) = (now.Hue, now.Saturation * 100, now.Value * 100);
    }

    private void Announce() => OnPropertiesChanged(nameof(IsOpen), nameof(Title), nameof(OriginalColor), nameof(PreviewColor), nameof(CanApply),
        nameof(ErrorVisibility), nameof(Hex), nameof(Hue), nameof(Saturation),
        nameof(Brightness), nameof(HueLabel), nameof(SaturationLabel), nameof(BrightnessLabel));
}
