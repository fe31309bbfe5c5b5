/*
 * Adds crowd, blast, brass and whistle to a tape as extension methods. Each describes its sound as
 * a function of time and hands it to Tape.Add, which asks for the samples one after another from
 * zero. The functions for voices, roar and blast rely on that order, since they carry an angle or
 * a smoothed noise from sample to sample.
 */
namespace KEL.Sounds;

/// <summary>What is heard in a full stadium.</summary>
internal static class Stadium
{
    private const double Turn = 2 * Math.PI;

    /// <summary>Many people at once, each a little late and a little off.</summary>
    /// <param name="from">The note on which they begin, and the one they end on.</param>
    /// <param name="low">Where their mouths ring, in hertz: some 700 and 1150 for "ah", 320 and 800 for "boo".</param>
    public static void Voices(this Tape tape, double at, double length, double volume, int people, double from, double to, double low, double high)
    {
        // The same call gives the same crowd; another size or first note gives another.
        var dice = new Random(people + (int)(from * 10));
        for (var person = 0; person < people; person++)
        {
            var (late, off, pan) = (dice.NextDouble() * 0.25, (dice.NextDouble() - 0.5) * 9, dice.NextDouble() * 1.8 - 0.9);
            // Late start and own length together never exceed length. Below a third of a second
            // some voices may have no time left and stay silent.
            var (own, shake) = (length * (0.75 + dice.NextDouble() * 0.25) - late, 4 + dice.NextDouble() * 2);
            double angle = 0;
            // Dividing by the root keeps the loudness about the same for a crowd of any size.
            tape.Add(at + late, own, volume / Math.Sqrt(people), pan, t =>
            {
                var part = t / own;
                var pitch = Instruments.Pitch(from + off + (to - from) * part + 0.25 * Math.Sin(Turn * shake * t));
                // The pitch glides and shakes, so the angle is summed up step by step; pitch times
                // t would bend it wrongly.
                angle += Turn * pitch / Tape.Rate;
                var sum = 0.0;
                for (var tone = 1; tone <= 7; tone++)
                    sum += Math.Sin(tone * angle) * (Ring(tone * pitch, low) + 0.6 * Ring(tone * pitch, high)) / Math.Sqrt(tone);
                return sum * Arc(part);
            });
        }
    }

    /// <summary>The roar below all voices.</summary>
    public static void Roar(this Tape tape, double at, double length, double volume, bool isSteady = false)
    {
        foreach (var pan in new[] { -0.8, 0.8 })
        {
            // A different seed on each side, so the noise is wide and not one point in the middle.
            var random = new Random(pan > 0 ? 5 : 6);
            double soft = 0, low = 0;
            tape.Add(at, length, volume, pan, t =>
            {
                soft += 0.16 * (random.NextDouble() * 2 - 1 - soft);
                low += 0.02 * (soft - low);
                // The difference of the two smoothed noises leaves the band between them. Steady
                // noise swells three whole times, from 0.7 to 1, and ends where it began.
                return 3 * (soft - low) * (isSteady ? 0.85 + 0.15 * Math.Sin(Turn * t / length * 3) : Arc(t / length));
            });
        }
    }

    /// <summary>Something large goes off.</summary>
    public static void Blast(this Tape tape, double at, double volume)
    {
        var random = new Random(9);
        double soft = 0;
        tape.Add(at, 1.6, volume, 0, t =>
        {
            // The share of fresh noise falls from 0.53 towards 0.03, so the noise grows darker.
            soft += (0.5 * Math.Exp(-t * 5) + 0.03) * (random.NextDouble() * 2 - 1 - soft);
            // The sine under it slides from 94 Hz down to 38.
            return Math.Min(t / 0.003, 1) * (Math.Exp(-t * 3.2) * soft * 2.4 + Math.Exp(-t * 5) * Math.Sin(Turn * (38 * t + 3.5 * (1 - Math.Exp(-t * 16)))));
        });
    }

    public static void Brass(this Tape tape, double at, double length, double volume, params int[] notes)
    {
        foreach (var (note, i) in notes.Select((note, i) => (note, i)))
        {
            var pitch = Instruments.Pitch(note);
            tape.Add(at, length + 0.15, volume / Math.Sqrt(notes.Length), (i - notes.Length / 2.0) * 0.3, t =>
            {
                // High tones enter a moment after the low ones, as the base rises from 0.45 to
                // 0.87. The extra 0.15 seconds leave room for the fall after length.
                var (sum, bright) = (0.0, 1 - Math.Exp(-t * 26));
                for (var tone = 1; tone <= 9; tone++)
                    sum += Math.Sin(Turn * pitch * tone * t) * Math.Pow(0.45 + 0.42 * bright, tone);
                return sum * Math.Min(t / 0.02, 1) * (t < length ? 1 : Math.Exp(-(t - length) * 30));
            });
        }
    }

    /// <summary>
    /// The inner sine swings the pitch by 14 * 34 = 476 Hz either way, 34 times a second.
    /// </summary>
    public static void Whistle(this Tape tape, double at, double length, double volume) =>
        tape.Add(at, length, volume, 0.1, t => Math.Min(t / 0.01, 1) * Math.Min((length - t) / 0.03, 1)
            * Math.Sin(Turn * 2650 * t + 14 * Math.Sin(Turn * 34 * t)) * (0.75 + 0.25 * Math.Sin(Turn * 34 * t)));

    /// <summary>
    /// 1 at the centre and a half at 28 percent beside it: 1024 for 800.
    /// </summary>
    private static double Ring(double pitch, double at) => 1 / (1 + Math.Pow((pitch - at) / (at * 0.28), 2));

    /// <summary>
    /// Rises over the first 12 percent. Max keeps Pow from a negative base, which would give NaN.
    /// </summary>
    private static double Arc(double part) => Math.Min(part / 0.12, 1) * Math.Pow(Math.Max(1 - part, 0), 0.6);
}
