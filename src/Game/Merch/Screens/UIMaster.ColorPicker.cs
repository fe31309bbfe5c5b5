namespace KEL;

public partial class UIMaster
{
    /// <summary>What was picked last.</summary>
    public static Rgba selectedColor { get; set; } = Rgba.White;

    /// <param name="picked">Runs when the player takes the colour, which is then <see cref="selectedColor"/>.</param>
    public static void ShowColorPicker(Action picked) => Shell.Open<ColorPickerModal>(setUp: picker => picker.Picked.Add(picked));
}
