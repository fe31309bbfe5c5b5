using System.Numerics;
using static KEL.Figures.Fields;

namespace KEL.Figures;

/// <summary>Both mouths: upper lip, lower lip, what lies between, and the teeth.</summary>
internal static class Mouths
{
    private const float Y = -86.5f;

    public static Shape Closed(string mood)
    {
        var smile = mood switch { "Smile" => 7.5f, "Sad" => -6.5f, _ => 2.2f };
        var half = mood switch { "Small" => 15, "Smile" => 27, "Talk" => 19, _ => 22.5f };
        return Draw(half, smile, mood == "Talk" ? 13 : 0, 0, 1);
    }

    public static Shape Open(string mood) => mood switch
    {
        "Talk" => Draw(17, 0, 21, 1, 0.6f),
        "Angry" => Draw(22, -5, 9, 0, 2),
        "Small" => Draw(15, 2, 7, 0, 1),
        "Sad" => Draw(21, -7, 6, 0, 1),
        _ => Draw(27, 8.5f, 10, 0, 1.5f),
    };

    /// <summary>Half width, upward bend of the corners, height of the opening, how round it is, and how much of the teeth shows.</summary>
    private static Shape Draw(float half, float bend, float open, float round, float teeth)
    {
        var shape = new Shape();
        float Arch(float s) => MathF.Pow(MathF.Max(0, 1 - s * s), Mix(0.8f, 0.5f, round));
        Vector2 Line(float s) => new(s * half, Y + bend * (s * s - 0.3f));
        Vector2 Top(float s) => Line(s) + new Vector2(0, open * 0.25f * Arch(s));
        Vector2 Bottom(float s) => Line(s) - new Vector2(0, open * 0.75f * Arch(s));
        float Bow(float s) => (3.0f - 1.2f * MathF.Exp(-s * s / 0.03f)) * MathF.Pow(MathF.Max(0, 1 - s * s), 0.7f);
        Features.Band(shape, 24, 2, Top, s => Top(s) + new Vector2(0, Bow(s)), 0.5f, 0, false, 0.5f);
        Features.Band(shape, 24, 2, s => Bottom(s) - new Vector2(0, 3.9f * MathF.Pow(MathF.Max(0, 1 - s * s), 0.9f)), Bottom, 0.5f, 0, false, 0.6f);
        // Closed, this is the dark line between the lips.
        Features.Band(shape, 24, 2, s => Bottom(s) - new Vector2(0, 0.45f), s => Top(s) + new Vector2(0, 0.45f), 0.9f, 1);
        var bite = MathF.Min(open * 0.45f, 3.6f) * teeth;
        Features.Band(shape, 16, 1, s => Top(s * 0.86f) - new Vector2(0, bite * Arch(s)), s => Top(s * 0.86f) - new Vector2(0, open * 0.02f), 1.1f, 2);
        return shape;
    }
}
