using System.Numerics;

namespace KEL;

public static class PrototypeEquipment
{
    /// <summary>Whether two bind poses are the same but for rounding.</summary>
    public static bool MatrixMatches(Matrix4x4 a, Matrix4x4 b)
    {
        const float Rounding = 0.001f;
        for (int i = 0; i < 16; i++)
        {
            if (MathF.Abs(a[i / 4, i % 4] - b[i / 4, i % 4]) > Rounding)
            {
                return false;
            }
        }

        return true;
    }
}
