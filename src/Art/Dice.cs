/*
 * Turns a seed or a text into a repeatable stream of numbers. Each draw goes through Next, which
 * moves the one state on, so the order and number of calls decide all that follows. One more draw
 * in the middle of a picture changes everything drawn after it.
 */
using System.Text;

namespace KEL.Art;

/// <summary>Chance that comes out the same on every machine and in every version: pictures hang on it.</summary>
internal sealed class Dice(ulong seed)
{
    private ulong state = seed;

    public Dice(string text) : this(Hash(text)) { }

    public static ulong Hash(string text)
    {
        var hash = 14695981039346656037UL;
        foreach (var b in Encoding.UTF8.GetBytes(text))
            hash = (hash ^ b) * 1099511628211UL;
        return hash;
    }

    public ulong Next()
    {
        state += 0x9E3779B97F4A7C15UL;
        var z = state;
        z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9UL;
        z = (z ^ (z >> 27)) * 0x94D049BB133111EBUL;
        return z ^ (z >> 31);
    }

    /// <summary>
    /// Keeps the top 24 bits, which a float holds exactly, so the result can be 0 but stays below
    /// 1.
    /// </summary>
    public float Unit() => (Next() >> 40) / 16777216f;
    public float Between(float low, float high) => low + Unit() * (high - low);
    public float Around(float middle, float spread) => Between(middle - spread, middle + spread);
    /// <summary>
    /// 31 bits are left, so the cast can't turn negative.
    /// </summary>
    public int Index(int count) => (int)(Next() >> 33) % count;
    public bool Chance(double chance) => Unit() < chance;
    public T Pick<T>(params ReadOnlySpan<T> choices) => choices[Index(choices.Length)];

    public T[] Shuffled<T>(IEnumerable<T> items)
    {
        var list = items.ToArray();
        for (var i = list.Length - 1; i > 0; i--)
        {
            var other = Index(i + 1);
            (list[i], list[other]) = (list[other], list[i]);
        }
        return list;
    }
}
