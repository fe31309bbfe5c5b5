/*
 * Offers a fixed palette and hands the result over through UIMaster.selectedColor, as the Picked
 * event carries no colour. A click on a swatch stores its colour at once; Choose closes the dialog
 * and then raises Picked, while Cancel closes it without raising anything.
 */
namespace KEL;

/// <summary>A colour for what is the player's own.</summary>
[PopupTemplate("ColorPicker", Layer = "Foremost2")]
public sealed class ColorPickerModal : SceneComponent
{
    private static readonly string[] palette =
        ["FF3D6E", "FF4FA3", "C23DFF", "7C4DFF", "3D7BFF", "2196F3", "1FA8A0", "4DD6A6", "4CAF50", "FFC247", "FF8A00", "F5F2FA"];

    public UiEvent Picked { get; } = new();

    /// <summary>Holds a <see cref="Swatch"/> for each colour.</summary>
    public UiElement Colours { get; private set; } = null!;

    public UiButton Choose { get; private set; } = null!;
    public UiButton Cancel { get; private set; } = null!;

    public void OnColorSelect(Rgba color) => UIMaster.selectedColor = color;

    protected override void Created()
    {
        Colours = new UiElement(nameof(Colours), Object);
        foreach (var code in palette)
        {
            // A code that can't be read becomes white.
            var swatch = new Swatch(HexColor.Read(code) ?? Rgba.White, Colours) { Text = "Color " + code };
            swatch.Clicked.Add(() => OnColorSelect(swatch.Colour));
        }
        // The first colour is marked and stored too, so Choose without a click gives FF3D6E.
        var first = Colours.Children.OfType<Swatch>().First();
        first.Set(true);
        OnColorSelect(first.Colour);
        Cancel = Object.AddButton(nameof(Cancel), "Cancel", () => Shell.Leave(this));
        Choose = Object.AddButton(nameof(Choose), "Choose", () =>
        {
            Shell.Leave(this);
            Picked.Raise();
        });
    }
}

public sealed class Swatch : UiToggle
{
    public Swatch(Rgba colour, SceneObject list) : base("Swatch", list) => (Colour, Group) = (colour, list);

    public Rgba Colour { get; }
}
