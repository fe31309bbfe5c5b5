/*
 * Builds each instrument as a function of time and hands it to Tape.Add with start, duration,
 * volume and pan. Inside the function, t is the time in seconds since the sound's own start. Tones
 * are sums of sines under an envelope, whose end comes from Swell, Release or a plain decay; the
 * duration given to Add leaves room for that end. Noise comes from a Hiss, which carries state
 * from one sample to the next, so every sound makes its own.
 */
namespace KEL.Sounds;

/// <summary>What plays. Notes are MIDI numbers: 69 is the A of 440 hertz.</summary>
internal static class Instruments
{
    private const double Turn = 2 * Math.PI;

    /// <summary>
    /// Twelve notes double the frequency: 81 gives 880 hertz. Fractions are allowed, which Pad
    /// needs for its detuning.
    /// </summary>
    public static double Pitch(double note) => 440 * Math.Pow(2, (note - 69) / 12);

    /// <summary>A warm, wide chord that comes and goes slowly.</summary>
    public static void Pad(this Tape tape, double at, double length, double volume, params int[] notes)
    {
        foreach (var (note, i) in notes.Select((note, i) => (note, i)))
        {
            // Three voices for each note, slightly out of tune and set apart, make the chord wide.
            foreach (var (cents, pan) in new[] { (-6.0, -0.7), (5.0, 0.7), (0.5, 0.0) })
            {
                // A hundred cents are one note: 69 less 6 cents is 68.94, about 438.5 hertz.
                var pitch = Pitch(note + cents / 100);
                var phase = i * 0.37 + pan;
                // Swell is silent 1.5 s after the length, so 1.6 s more are enough. Sharing the
                // volume among the notes keeps large chords from growing louder.
                tape.Add(at, length + 1.6, volume / notes.Length, pan, t =>
                {
                    var angle = Turn * (pitch * t + phase);
                    // Moves between 0.5 and 1 in about 7.7 s. It counts from the start of the
                    // tape, so chords that follow one another continue the same movement.
                    var breath = 0.75 + 0.25 * Math.Sin(Turn * 0.13 * (at + t) + i);
                    return Swell(t, 0.9, length, 1.5) * (0.6 * Math.Sin(angle) + breath * (0.75 * Math.Sin(2 * angle)
                        + 0.3 * Math.Sin(3 * angle) + 0.34 * Math.Sin(4 * angle) + 0.1 * Math.Sin(6 * angle) + 0.08 * Math.Sin(8 * angle)));
                });
            }
        }
    }

    /// <summary>An electric piano: a bell that fades within a soft tone.</summary>
    public static void Keys(this Tape tape, double at, double length, double volume, int note, double pan = 0)
    {
        var pitch = Pitch(note);
        tape.Add(at, length + 1.8, volume, pan, t =>
        {
            // The octave bends the phase of the tone, by 1.7 at first and by 0.14 after a second,
            // so a bright start turns plain.
            var body = Math.Sin(Turn * pitch * t + 1.7 * Math.Exp(-t * 2.5) * Math.Sin(Turn * pitch * 2 * t));
            var bell = Math.Exp(-t * 9) * Math.Sin(Turn * pitch * 4 * t + 0.8 * Math.Sin(Turn * pitch * 7 * t));
            return Math.Min(t / 0.004, 1) * (Math.Exp(-t * 1.1) * body * 0.85 + bell * 0.25) * Release(t, length, 0.5) * (1 + 0.1 * Math.Sin(Turn * 4.5 * t));
        });
    }

    /// <summary>A guitar's string: the higher an overtone, the sooner it has gone.</summary>
    public static void Pluck(this Tape tape, double at, double length, double volume, int note, double pan = 0)
    {
        const int tones = 12;
        var pitch = Pitch(note);
        // As for a string plucked at 17 percent of its length: the sixth overtone nearly has its
        // node there and almost vanishes.
        var strengths = Enumerable.Range(1, tones).Select(tone => Math.Sin(Math.PI * tone * 0.17) / tone).ToArray();
        tape.Add(at, length + 0.4, volume, pan, t =>
        {
            // Rest is multiplied by fade once for each tone, so the first sinks with exp(-1.6 t)
            // and the twelfth with exp(-9.3 t), without an Exp call for each.
            var (sum, fade, rest) = (0.0, Math.Exp(-t * 0.7), Math.Exp(-t * 0.9));
            // Tones lie slightly above whole multiples, as on a stiff string: the twelfth by
            // almost 0.9 percent.
            for (var tone = 1; tone <= tones; tone++)
                sum += strengths[tone - 1] * (rest *= fade) * Math.Sin(Turn * pitch * tone * (1 + 0.00006 * tone * tone) * t);
            return sum * Math.Min(t / 0.002, 1) * Release(t, length, 0.3);
        });
    }

    /// <summary>Its overtones last: small speakers have nothing else of it.</summary>
    public static void Bass(this Tape tape, double at, double length, double volume, int note)
    {
        var pitch = Pitch(note);
        tape.Add(at, length + 0.1, volume, 0, t =>
        {
            var angle = Turn * pitch * t;
            return Math.Min(t / 0.006, 1) * Release(t, length, 0.08) * (0.5 + 0.5 * Math.Exp(-t * 4))
                * (Math.Sin(angle) + (0.7 + 0.3 * Math.Exp(-t * 5)) * (0.6 * Math.Sin(2 * angle) + 0.5 * Math.Sin(3 * angle) + 0.35 * Math.Sin(4 * angle)));
        });
    }

    /// <summary>A wooden bar with a soft mallet; the family of the interface's sounds.</summary>
    public static void Mallet(this Tape tape, double at, double volume, int note, double pan = 0, double ring = 0.25)
    {
        var pitch = Pitch(note);
        // After five rings less than one percent is left, so the sound can stop there. The upper
        // tones are no whole multiples of the pitch and fade 3.2 and 7 times as fast, which gives
        // the knock of wood.
        tape.Add(at, ring * 5, volume, pan, t => Math.Min(t / 0.002, 1)
            * (Math.Exp(-t / ring) * Math.Sin(Turn * pitch * t) + 0.28 * Math.Exp(-t / ring * 3.2) * Math.Sin(Turn * pitch * 3.93 * t)
                + 0.06 * Math.Exp(-t / ring * 7) * Math.Sin(Turn * pitch * 9.2 * t)));
    }

    /// <summary>
    /// The sine takes a phase, not a frequency: its slope falls from about 192 hertz to 46, which
    /// is the thump.
    /// </summary>
    public static void Kick(this Tape tape, double at, double volume) =>
        tape.Add(at, 0.35, volume, 0, t => Math.Min(t / 0.002, 1) * Math.Exp(-t * 13) * Math.Sin(Turn * (46 * t + 5.2 * (1 - Math.Exp(-t * 28)))));

    public static void Snare(this Tape tape, double at, double volume)
    {
        // Seeded by the time in milliseconds: hits at different times differ, yet each rendering
        // comes out the same.
        var hiss = new Hiss((int)(at * 1000));
        tape.Add(at, 0.25, volume, 0.1, t => Math.Exp(-t * 22) * hiss.Next(0.35) * 0.9 + Math.Exp(-t * 30) * Math.Sin(Turn * 185 * t) * 0.45);
    }

    public static void Hat(this Tape tape, double at, double volume, double ring = 0.03)
    {
        // The 7 keeps a hat from having the same noise as a snare at the same time.
        var hiss = new Hiss((int)(at * 1000) + 7);
        tape.Add(at, ring * 5, volume, -0.25, t => Math.Exp(-t / ring) * hiss.Next(0.8));
    }

    /// <summary>Air that moves: the rustle of an opening dialog.</summary>
    public static void Air(this Tape tape, double at, double length, double volume, bool rises)
    {
        var hiss = new Hiss(3);
        // The squared sine is zero at both ends, so nothing clicks; the brightness goes from 0.1
        // to 0.4, or back.
        tape.Add(at, length, volume, 0, t => Math.Pow(Math.Sin(Math.PI * t / length), 2) * hiss.Next(0.1 + 0.3 * (rises ? t / length : 1 - t / length)));
    }

    /// <summary>
    /// Rises and falls along half a cosine. Min holds it at zero once the release is over.
    /// </summary>
    private static double Swell(double t, double attack, double length, double release) =>
        t < attack ? 0.5 - 0.5 * Math.Cos(Math.PI * t / attack) : t < length ? 1 : 0.5 + 0.5 * Math.Cos(Math.PI * Math.Min((t - length) / release, 1));

    /// <summary>
    /// Full until the length, then down to 5 percent after one fade. It never quite reaches zero.
    /// </summary>
    private static double Release(double t, double length, double fade) => t < length ? 1 : Math.Exp(-(t - length) / fade * 3);

    /// <summary>Noise without its deep part; the brighter, the more of it is left out.</summary>
    private sealed class Hiss(int seed)
    {
        private readonly Random random = new(seed);
        /// <summary>
        /// What the two filters remember: samples must be drawn one after another, in order of
        /// time.
        /// </summary>
        private double low, soft;

        public double Next(double brightness)
        {
            var noise = random.NextDouble() * 2 - 1;
            // Low follows the noise, faster the higher the brightness, and is taken away below;
            // soft then smooths what remains.
            low += (0.05 + 0.5 * brightness) * (noise - low);
            soft += 0.55 * (noise - low - soft);
            return soft;
        }
    }
}
