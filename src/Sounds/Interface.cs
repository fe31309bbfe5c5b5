/*
 * Offers the interface's short sounds as pairs of a name and a function, so nothing is rendered
 * until a function is called, and each call renders a new tape. The functions only lay strokes on
 * the tape; Play makes it, runs them and then finishes it, while Run lays the rows of evenly
 * spaced notes.
 */
namespace KEL.Sounds;

/// <summary>Ten short sounds of one family: a soft mallet on wooden bars, all in one scale.</summary>
internal static class Interface
{
    public static IEnumerable<(string Name, Func<Tape> Play)> All =>
    [
        ("ButtonClick", () => Play(0.18, -25, tape => tape.Mallet(0, 0.5, 81, ring: 0.018))),
        ("ButtonHover", () => Play(0.12, -31, tape => tape.Mallet(0, 0.3, 86, ring: 0.01))),
        ("TabSwitch", () => Play(0.3, -27, tape =>
        {
            tape.Mallet(0, 0.4, 76, pan: -0.3, ring: 0.03);
            tape.Mallet(0.06, 0.4, 81, pan: 0.3, ring: 0.04);
        })),
        ("DialogOpen", () => Play(0.6, -28, tape =>
        {
            tape.Air(0, 0.22, 0.12, rises: true);
            tape.Mallet(0.02, 0.35, 69, ring: 0.07);
            tape.Mallet(0.1, 0.35, 76, ring: 0.1);
        })),
        ("DialogClose", () => Play(0.5, -29, tape =>
        {
            tape.Air(0, 0.2, 0.1, rises: false);
            tape.Mallet(0.01, 0.3, 76, ring: 0.05);
            tape.Mallet(0.08, 0.3, 69, ring: 0.07);
        })),
        ("Success", () => Play(1.4, -23, tape => Run(tape, 0.085, 0.22, 72, 76, 79, 84))),
        ("Error", () => Play(0.8, -25, tape => Run(tape, 0.13, 0.08, 57, 53))),
        ("Purchase", () => Play(1.1, -27, tape =>
        {
            Run(tape, 0.07, 0.16, 83, 88);
            tape.Mallet(0.16, 0.12, 95, pan: 0.4, ring: 0.2);
        })),
        ("Typing", () => Play(0.1, -34, tape => tape.Mallet(0, 0.2, 91, ring: 0.006))),
        ("Notification", () => Play(1.1, -25, tape => Run(tape, 0.12, 0.2, 81, 88)))
    ];

    /// <summary>
    /// Notes start step seconds apart, each a little further right: four are panned -0.4, -0.2, 0
    /// and 0.2.
    /// </summary>
    private static void Run(Tape tape, double step, double ring, params int[] notes)
    {
        for (var i = 0; i < notes.Length; i++)
            tape.Mallet(i * step, 0.4, notes[i], pan: (i - notes.Length / 2.0) * 0.2, ring: ring);
    }

    private static Tape Play(double seconds, double level, Action<Tape> play)
    {
        var tape = new Tape(seconds, isLoop: false);
        play(tape);
        tape.Soften(6500);
        tape.Reverb(wet: 0.12, decay: 0.5);
        // The tape is no loop, so the echoes are cut off at its end and would click without a
        // fade.
        tape.Fade(0.05);
        // Last, so that the loudness is measured on the finished sound.
        tape.Level(level);
        return tape;
    }
}
