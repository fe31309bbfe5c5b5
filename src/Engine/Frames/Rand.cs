namespace KEL.Engine;

/// <summary>The only source of chance: one seed and the same choices give the same career.</summary>
public static class Rand
{
    private static Source source = new(Random.Shared.Next());

    /// <summary>A whole number from the first on, without the second; downward when the second is the lower one.</summary>
    public static int Int(int from, int below)
    {
        var span = (long)below - from;
        return span == 0 ? from : (int)(from + Math.Sign(span) * source.NextInt64(Math.Abs(span)));
    }

    /// <summary>A number between two, both of which can come, too.</summary>
    public static float Real(float from, float to)
    {
        // 2^24 steps: as fine as a float between 0.5 and 1.
        const int steps = 1 << 24;
        var part = source.Next(steps + 1) / (float)steps;
        return from + (to - from) * part;
    }

    /// <summary>Where chance stands: whoever begins there draws what would have come.</summary>
    public static (int Seed, int Draws) Place => (source.Seed, source.Draws);

    public static void Seed(int seed, int draws = 0) => source = new Source(seed, draws);

    /// <summary>Work with chance of its own: however much it draws, the career takes one number for it.</summary>
    public static void Aside(Action work)
    {
        var own = new Source(source.Next());
        var outer = source;
        source = own;
        try
        {
            work();
        }
        finally
        {
            // A new seed that came meanwhile holds.
            if (source == own)
                source = outer;
        }
    }

    internal static void Reset() => source = new Source(Random.Shared.Next());

    private sealed class Source : Random
    {
        public Source(int seed, int draws = 0) : base(seed)
        {
            Seed = seed;
            while (Draws < draws)
                Next();
        }

        public int Seed { get; }
        public int Draws { get; private set; }

        public override int Next()
        {
            Draws++;
            return base.Next();
        }

        protected override double Sample()
        {
            Draws++;
            return base.Sample();
        }
    }
}
