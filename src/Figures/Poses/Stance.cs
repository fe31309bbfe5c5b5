using System.Numerics;

namespace KEL.Figures;

/// <summary>Where a hand goes: from the chest, in millimetres, with x away from the middle; and which way its palm looks.</summary>
internal sealed record Reach(float X, float Y, float Z, Vector3 Palm, float Curl = 0.3f)
{
    /// <summary>Where the elbow would like to be.</summary>
    public Vector3 Elbow { get; init; } = new(0.55f, -0.75f, -0.65f);
    /// <summary>Which way the fingers look; none follows the forearm.</summary>
    public Vector3? Fingers { get; init; }
    /// <summary>Curl by finger, thumb first; none curls all alike.</summary>
    public float[]? Each { get; init; }
    /// <summary>Hands that hold or touch something stay where they are.</summary>
    public bool Fixed { get; init; }
    /// <summary>What they hold lies on the belly.</summary>
    public bool OnBelly { get; init; }
}

/// <summary>A pose as somebody would describe it. Angles in degrees: forward, to the left, tilted to the left.</summary>
internal sealed record Stance(string Name, Reach Left, Reach Right)
{
    public Vector3 Hips { get; init; }
    public Vector3 HipsTurn { get; init; }
    public Vector3 Spine { get; init; }
    public Vector3 Chest { get; init; }
    public Vector3 Neck { get; init; }
    public Vector3 Head { get; init; }
    /// <summary>Feet from where they rest, x outwards; and how far the toes turn out.</summary>
    public Vector3 LeftFoot { get; init; }
    public Vector3 RightFoot { get; init; }
    public float ToesOut { get; init; } = 9;
    /// <summary>The shape that skirts take on.</summary>
    public string? Form { get; init; }
    /// <summary>Seconds of one breath; 0 stands still.</summary>
    public float Breath { get; init; }
}
