/*
 * Gives repeatable noise from a table of random values filled once in the constructor. At blends
 * the values at the four corners around a point, and its other form adds up finer layers of the
 * same table. Creating one takes 4096 draws from the dice, which moves on whatever the caller
 * draws next.
 */
namespace KEL.Art;

/// <summary>Smooth noise from 0 to 1, one hill about every unit of length.</summary>
internal sealed class Noise
{
    private readonly float[] lattice = new float[4096];

    public Noise(Dice dice)
    {
        for (var i = 0; i < lattice.Length; i++)
            lattice[i] = dice.Unit();
    }

    public float At(float x, float y)
    {
        int left = (int)MathF.Floor(x), top = (int)MathF.Floor(y);
        float u = x - left, v = y - top;
        // Flattens the blend at the corners so that no creases show along the lattice: .25 becomes
        // .156 and .5 stays.
        u = u * u * (3 - 2 * u);
        v = v * v * (3 - 2 * v);
        float a = Corner(left, top), b = Corner(left + 1, top), c = Corner(left, top + 1), d = Corner(left + 1, top + 1);
        return a + (b - a) * u + (c - a + (a - b - c + d) * u) * v;
    }

    /// <summary>Several layers, each twice as fine and half as strong.</summary>
    public float At(float x, float y, int octaves)
    {
        float sum = 0, weight = 0, part = 1;
        for (var i = 0; i < octaves; i++)
        {
            sum += At(x, y) * part;
            weight += part;
            // The shift keeps the layers from lining up at the origin.
            part /= 2;
            (x, y) = (x * 2 + 17.3f, y * 2 + 9.1f);
        }
        // Dividing by the weights, 1.75 for three layers, keeps the result from 0 to 1. It takes
        // at least one octave; 0 gives NaN.
        return sum / weight;
    }

    /// <summary>
    /// The mask brings negative positions into the table too.
    /// </summary>
    private float Corner(int x, int y) => lattice[(x * 57 + y * 1619 + (x ^ y) * 13) & 4095];
}
