using System.Numerics;

namespace KEL.Engine;

/// <summary>
/// Where the light comes from, seen from the camera, how far the figure's feet stand in the dark, and what colours edge it
/// at its left and right: the more opaque, the stronger.
/// </summary>
public sealed record StageLight(Vector3 From, float Fade = 0, Rgba Floor = default)
{
    public Rgba Left { get; init; } = new(0.5f, 0.45f, 1, 0.58f);
    public Rgba Right { get; init; } = new(1, 0.36f, 0.62f, 0.72f);

    /// <summary>How wide the light lies round the whole figure, as a share of the picture's height; nothing leaves it to the folds.</summary>
    public float Edge { get; init; }

    /// <summary>What the air around does to every colour.</summary>
    public Rgba Tone { get; init; } = Rgba.White;

    public static StageLight Studio { get; } = new(new Vector3(-0.34f, 0.62f, 0.86f));
    public static StageLight Home { get; } = new(new Vector3(-0.22f, 0.80f, 0.80f), 0.55f, new Rgba(0.45f, 0.08f, 0.28f));
}

/// <summary>Looks along its z axis at everything shown, into a surface.</summary>
public sealed class Camera : SceneComponent
{
    public Surface? Target { get; set; }
    public bool Orthographic { get; set; }
    /// <summary>Half the visible height.</summary>
    public float OrthographicSize { get; set; } = 1;
    /// <summary>Vertical angle in degrees.</summary>
    public float FieldOfView { get; set; } = 60;
    public Rgba Background { get; set; } = new(0, 0, 0, 0);
    /// <summary>Only what lies below this object is drawn; none draws the whole scene.</summary>
    public SceneObject? Subject { get; set; }
    public StageLight Light { get; set; } = StageLight.Studio;

    /// <summary>The game goes on while its picture is drawn, which comes a little later. What changes meanwhile is drawn after it.</summary>
    public bool IsPatient { get; set; }

    public void Render()
    {
        if (Target.OrNone() is { } target)
            Machine.Stage?.Render(this, target);
    }

    internal override void Draw()
    {
        if (IsActive)
            Render();
    }
}
