/*
 * Shows at most one mouth at a time: Show clears and hides both before it raises a single weight,
 * so no earlier expression mixes into the new one.
 */
namespace KEL;

/// <summary>Faces for a picture: one of two mouths, bent a little.</summary>
public sealed partial class SaveCharacter
{
    public void resetFace()
    {
        foreach (var (mouth, shapes) in new[] { (Mouth1, 4), (Mouth2, 2) })
        {
            if (mouth?.Get<SkinnedRenderer>() is { } renderer)
            {
                // The smaller count wins, since Array.Clear throws when told to go past the
                // array's end.
                Array.Clear(renderer.Weights, 0, Math.Min(shapes, renderer.Weights.Length));
                mouth.Active = false;
            }
        }
    }

    public void getNormalSmile() => Show(Mouth1, 0, 50);

    private void Show(SceneObject? mouth, int shape, float weight)
    {
        resetFace();
        if (mouth?.Get<SkinnedRenderer>() is { } renderer)
        {
            renderer.Weights[shape] = weight;
            mouth.Active = true;
        }
    }
}
