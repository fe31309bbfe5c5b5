using System.Numerics;

namespace KEL.Engine;

/// <summary>A moment of a pose: every bone's turn, and how far the hips are from their rest.</summary>
public sealed record PoseFrame(float Time, Quaternion[] Turns, Vector3 Hips);

/// <summary>A named pose, or a clip when it has more than one frame; a clip runs in a circle.</summary>
public sealed class Pose(string name, string[] bones, PoseFrame[] frames, float length = 0)
{
    public string Name { get; } = name;
    public string[] Bones { get; } = bones;
    public PoseFrame[] Frames { get; } = frames;
    public float Length { get; } = length;
    public bool Moves => Frames.Length > 1;

    /// <summary>What a fully shaped body changes, by the shape's name: arms keep clear of a belly.</summary>
    public Dictionary<string, Quaternion[]> Clearance { get; } = [];
    /// <summary>The shape that skirts take on: who sits has no folds hanging in the air.</summary>
    public string? Form { get; init; }
    /// <summary>How men stand in the pose, where their frame asks for another one.</summary>
    public Pose? OfMen { get; set; }

    public PoseFrame At(float time)
    {
        if (!Moves)
            return Frames[0];

        time = (time % Length + Length) % Length;
        var next = Array.FindIndex(Frames, f => f.Time > time);
        var (a, b) = next <= 0 ? (Frames[^1], Frames[0]) : (Frames[next - 1], Frames[next]);
        float span = (next <= 0 ? Length : b.Time) - a.Time, t = span <= 0 ? 0 : Math.Clamp((time - a.Time) / span, 0, 1);
        t = t * t * (3 - 2 * t);
        return new(time, [.. a.Turns.Select((q, i) => Quaternion.Slerp(q, b.Turns[i], t))], Vector3.Lerp(a.Hips, b.Hips, t));
    }
}
