/*
 * Paints light lines on black for each sex and writes two PNG files, one with trunk and arms, one
 * with the arms alone. Picture turns each pixel into a point on the left half of the body, at Z 0,
 * and asks a line function how strong the line is there. Trunk draws chest, belly and back and
 * hands over to Arm further out or lower down; both take the larger of overlapping lines, so
 * crossings do not add up.
 */
using System.Numerics;
using KEL.Engine;
using static KEL.Figures.Fields;

namespace KEL.Figures;

/// <summary>Draws the lines of chest, belly, back and upper arms as pictures: half a body from in front, beside it from behind.</summary>
internal static class Muscles
{
    private const int Half = 256, High = 256;
    private const float Wide = 450, Top = 1300, Deep = 440;

    public static void Draw(string folder)
    {
        foreach (var male in new[] { true, false })
        {
            var own = Path.Combine(folder, male ? "KELMaleMuscleDefinition" : "KELFemaleMuscleDefinition");
            Directory.CreateDirectory(own);
            File.WriteAllBytes(Path.Combine(own, "Texture.png"), Pictures.EncodePng(Picture(male, Trunk)));
            File.WriteAllBytes(Path.Combine(own, "ArmsTexture.png"), Pictures.EncodePng(Picture(male, Arm)));
        }
    }

    private static Picture Picture(bool male, Func<Body, Vector3, bool, float> line)
    {
        var body = Body.Of(male);
        var pixels = new byte[Half * 2 * High * 4];
        // Each row writes only its own bytes, so rows can run side by side without a lock.
        Parallel.For(0, High, row =>
        {
            for (var column = 0; column < Half * 2; column++)
            {
                // Both halves start at X 0: column 256 gives the same X as column 0, and only the
                // front flag differs. Rows go down from Y 1300 to 860.
                var at = new Vector3((column % Half + 0.5f) / Half * Wide, Top - (row + 0.5f) / High * Deep, 0);
                var much = (byte)(255 * Math.Clamp(line(body, at, column < Half) * (male ? 1 : 0.7f), 0, 1));
                pixels.AsSpan((row * Half * 2 + column) * 4, 3).Fill(much);
                pixels[(row * Half * 2 + column) * 4 + 3] = 255;
            }
        });
        return new(Half * 2, High, pixels);
    }

    private static float Trunk(Body body, Vector3 p, bool front)
    {
        if (p.X > 128 || p.Y < 880)
            return Arm(body, p, front);
        if (!front)
            return MathF.Max(Step(7, 1, p.X) * Step(890, 910, p.Y) * Step(1260, 1240, p.Y), Step(7, 1, MathF.Abs(new Vector2(p.X - 62, (p.Y - 1186) * 0.8f).Length() - 40)) * Step(1190, 1170, p.Y));
        var belly = Step(1135, 1110, p.Y) * Step(900, 960, p.Y);
        var line = 0.8f * Step(7, 0, p.X) * Step(940, 980, p.Y) * Step(1240, 1200, p.Y);
        // The chest's lower edge is sharp above and runs out below.
        var edge = 1143 + 0.0034f * p.X * p.X - p.Y;
        // edge grows downward from a curve that climbs outward, from Y 1143 at the middle to 1177
        // at X 100.
        line = MathF.Max(line, Step(-2, 1, edge) * Step(17, 0, edge) * Step(4, 20, p.X) * Step(112, 84, p.X));
        for (var i = 0; i < 3; i++)
        {
            var row = 1096 - 43 * i - 0.10f * p.X - p.Y;
            line = MathF.Max(line, 0.7f * Step(-2, 1, row) * Step(11, 0, row) * Step(44, 26, p.X));
        }
        return MathF.Max(line, 0.75f * belly * Step(-2, 2, p.X - 45) * Step(16, 0, p.X - 45));
    }

    /// <summary>Below the shoulder's muscle, and between the two of the upper arm.</summary>
    private static float Arm(Body body, Vector3 p, bool front)
    {
        var (along, distance) = body.OnArm(p);
        if (along is <= 0 or >= 1)
            return 0;
        var axis = Vector3.Normalize(body.Skeleton.At("LeftLowerArm") - body.Skeleton.At("LeftUpperArm"));
        var from = p - body.Skeleton.At("LeftUpperArm");
        // Away from the body is above zero.
        float across = from.X * -axis.Y + from.Y * axis.X, down = along * 232;
        // A V pointing down the arm: its tip is 96 from the shoulder joint, and 20 to either side
        // it has risen to 78.
        var shoulder = MathF.Abs(down - 96 + 0.9f * MathF.Abs(across));
        var between = MathF.Abs(across - (front ? 14 : -8));
        return distance > 60 ? 0 : MathF.Max(Step(6, 1, shoulder), 0.8f * Step(5, 1, between) * Step(96, 112, down) * Step(208, 188, down));
    }
}
