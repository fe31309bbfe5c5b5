/*
 * Ties sliders to the build of the player's rig. A moved slider goes through SliderChanged to the
 * picker, which sets the shape and saves; DisplayNewShape brings the rig's value back to the
 * slider. bodyShapePicker and shapeKey have to be set before a slider shows anything.
 */
namespace KEL;

/// <summary>Forms the player's build.</summary>
public sealed class BodyShapePicker : SceneComponent
{
    public void SetShapeValue(BodyShapeSlider.BodyShapeKey key, float value, bool save)
    {
        if (SaveCharacter.OfPlayer is not { } rig)
            return;
        // The enum member's name is itself the shape's name, so renaming a member changes which
        // shape is set.
        rig.SetShape(key.ToString(), value);
        if (save)
            rig.save();
    }

    /// <summary>
    /// Gives 0 while there is no player rig.
    /// </summary>
    public float GetShapeValue(BodyShapeSlider.BodyShapeKey key) => SaveCharacter.OfPlayer?.GetShape(key.ToString()) ?? 0;
}

/// <summary>A slider for one part of the build.</summary>
public sealed class BodyShapeSlider : SceneComponent
{
    /// <summary>By the names of the shapes.</summary>
    public enum BodyShapeKey { Obese1, Skinny, Muscle1, Fat1, SkinnyFace, FatFace, Angle, SmallFeet }

    private bool dontListenToSlider;

    public BodyShapePicker? bodyShapePicker { get; set; }
    public BodyShapeKey shapeKey { get; set; }
    public UiSlider slider { get; private set; } = null!;

    protected override void Created()
    {
        slider = Object.Get<UiSlider>() ?? new UiSlider("Slider", Object);
        slider.Changed.Add(SliderChanged);
    }

    protected override void Enabling() => DisplayNewShape();

    /// <summary>Moves the slider to what the rig has.</summary>
    public void DisplayNewShape()
    {
        if (bodyShapePicker is not { } picker)
            return;
        // Setting the value can raise Changed; the flag keeps a mere display from being written
        // back and saved.
        dontListenToSlider = true;
        slider.Value = picker.GetShapeValue(shapeKey);
        dontListenToSlider = false;
    }

    private void SliderChanged(float newValue)
    {
        if (!dontListenToSlider && Object.IsShown)
            bodyShapePicker?.SetShapeValue(shapeKey, newValue, save: true);
    }
}
