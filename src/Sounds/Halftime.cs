/*
 * Composes short sounds from the instruments and lists each under its name. The list holds
 * functions, so a sound is rendered only when its function is called, on a new Tape each time. All
 * but the looping bed go through the method Play, which makes the tape, lets the callback lay its
 * sounds on it and then finishes it. Run, Pop and Drums are figures that several entries share;
 * their times are seconds from the start of the tape.
 */
namespace KEL.Sounds;

/// <summary>The halftime show: what the stadium answers, and what the broadcast lays over it.</summary>
internal static class Halftime
{
    public static IEnumerable<(string Name, Func<Tape> Play)> All =>
    [
        ("reaction_lines_sweep", () => Play(0.8, -25, tape =>
        {
            // The air is loudest at 0.25 s, half its length, and the mallet strikes at 0.34 s
            // while it sinks.
            tape.Air(0, 0.5, 0.5, rises: true);
            tape.Mallet(0.34, 0.2, 88, ring: 0.1);
        })),
        ("reaction_sparkle", () => Play(1.2, -26, tape => Run(tape, 0.055, 0.14, 88, 93, 91, 98, 95, 100))),
        ("reaction_sparkle_pass", () => Play(1.6, -26, tape => Run(tape, 0.08, 0.16, 84, 86, 91, 93, 96, 98, 103, 98, 96, 91))),
        ("reaction_text_alert", () => Play(0.9, -25, tape => Run(tape, 0.12, 0.12, 76, 76, 71))),
        ("reaction_great", () => Play(1.6, -22, tape =>
        {
            // The notes start at 0, 0.07, 0.14 and 0.21 s, so the voices enter before the last
            // one.
            Run(tape, 0.07, 0.25, 72, 76, 79, 84);
            tape.Voices(0.15, 1.2, 0.3, 14, 66, 70, 700, 1150);
        })),
        ("reaction_small_positive", () => Play(0.9, -25, tape => Run(tape, 0.09, 0.2, 79, 84))),
        ("reaction_light_negative", () => Play(1, -20, tape => Run(tape, 0.15, 0.14, 64, 60, 57))),
        ("reaction_magic_chime", () => Play(2.2, -24, tape =>
        {
            Run(tape, 0.06, 0.5, 76, 79, 83, 88, 91, 95, 100);
            tape.Pad(0.1, 0.8, 0.12, 64, 67, 71, 74);
        })),
        ("reaction_bright_swell", () => Play(1.7, -23, tape =>
        {
            tape.Air(0, 0.7, 0.4, rises: true);
            tape.Pad(0, 0.5, 0.25, 60, 64, 67, 71, 76);
            tape.Mallet(0.6, 0.3, 88, ring: 0.4);
        })),
        ("reaction_confetti_pop", () => Play(1.1, -23, tape => Pop(tape, 0, 0.16, 0.31))),
        ("reaction_square_confetti_pop", () => Play(1.2, -23, tape => Pop(tape, 0, 0.07, 0.14, 0.21, 0.35))),
        ("reaction_risk_backfire", () => Play(1.9, -22, tape =>
        {
            tape.Blast(0, 0.5);
            Run(tape, 0.16, 0.2, 62, 58, 53);
            tape.Voices(0.35, 1.3, 0.25, 12, 60, 53, 420, 900);
        })),
        ("post_show_controversy_crowd", () => Play(3.2, -22, tape =>
        {
            tape.Roar(0, 3, 0.25);
            tape.Voices(0, 2.6, 0.3, 18, 57, 52, 320, 800);
            tape.Voices(0.4, 2.2, 0.2, 10, 64, 69, 700, 1150);
        })),
        ("arena_roar_bed", RoarBed),
        ("boo_backlash", () => Play(2.6, -21, tape =>
        {
            tape.Roar(0, 2.4, 0.15);
            tape.Voices(0, 2.4, 0.45, 26, 54, 50, 320, 800);
        })),
        ("short_cheer", () => Play(1.8, -21, tape =>
        {
            tape.Roar(0, 1.7, 0.3);
            tape.Voices(0, 1.5, 0.4, 20, 65, 70, 700, 1150);
        })),
        ("big_cheer", () => Play(4, -19, tape =>
        {
            tape.Roar(0, 3.9, 0.5);
            tape.Voices(0, 3.6, 0.5, 30, 64, 70, 700, 1150);
            tape.Whistle(0.9, 0.5, 0.03);
        })),
        ("whoosh_impact", () => Play(1.8, -21, tape =>
        {
            // The air swells and brightens until 0.55 s; the blast at 0.5 s covers its end.
            tape.Air(0, 0.55, 0.6, rises: true);
            tape.Blast(0.5, 0.5);
        })),
        ("pyro_explosion", () => Play(2, -19, tape =>
        {
            tape.Blast(0, 0.7);
            tape.Blast(0.18, 0.45);
            tape.Air(0.1, 1.4, 0.4, rises: false);
        })),
        ("camera_shutter", () => Play(0.35, -27, tape =>
        {
            // A hat lasts five times its ring: the first click is over after 0.04 s, which leaves
            // a gap before the second at 0.09 s.
            tape.Hat(0, 0.5, ring: 0.008);
            tape.Hat(0.09, 0.4, ring: 0.012);
        })),
        ("ref_whistle", () => Play(1, -25, tape =>
        {
            tape.Whistle(0, 0.22, 0.4);
            tape.Whistle(0.32, 0.5, 0.4);
        })),
        ("marching_band", () => Play(6.5, -21, tape =>
        {
            // Thirteen notes, 0.46 s apart: the last starts at 5.52 s of 6.5. Each is doubled a
            // fourth and an octave below.
            foreach (var (note, beat) in new[] { 67, 67, 72, 76, 74, 72, 79, 76, 77, 74, 72, 71, 72 }.Select((note, beat) => (note, beat)))
                tape.Brass(beat * 0.46, 0.34, 0.3, note - 12, note - 5, note);
            // Count and step are those of the melody and must change with it.
            Drums(tape, 0, 13, 0.46);
        })),
        ("sports_drums", () => Play(4, -20, tape => Drums(tape, 0, 16, 0.23))),
        ("broadcast_intro_opener", Opener),
    ];

    /// <summary>One hit for every cut of the picture: three ages, what connects them, and tonight.</summary>
    private static Tape Opener() => Play(15.4, -19, tape =>
    {
        // One chord for each cut. The lowest note sinks from 48 to 43 and returns, and the last
        // chord has 64 where the first has 63: minor turns to major. Another number of chords also
        // needs new values for the tests on cut 4, the closing times and the tape's length.
        int[][] chords = [[48, 55, 60, 63], [46, 53, 58, 62], [44, 51, 56, 60], [43, 50, 55, 59], [48, 55, 60, 64, 67]];
        for (var cut = 0; cut < chords.Length; cut++)
        {
            // The cuts fall at 0, 3, 6, 9 and 12 s.
            var at = cut * 3.0;
            tape.Blast(at, 0.35 + cut * 0.05);
            tape.Pad(at, 2.6, 0.25, chords[cut]);
            tape.Brass(at, cut == 4 ? 1.7 : 0.6, 0.3 + cut * 0.04, chords[cut]);
            // A single note leads into the next cut, 0.75 s ahead and a fifth above the chord's
            // top: 70 after the first chord.
            if (cut < 4)
                tape.Brass(at + 2.25, 0.3, 0.2, chords[cut][^1] + 7);
            // Six beats of 0.375 s fill the time up to the next cut, which falls where a seventh
            // would be. After the last cut three beats come at 12.75, 13.125 and 13.5 s, the third
            // together with the closing brass.
            if (cut > 0)
                Drums(tape, at + 0.75, cut == 4 ? 3 : 6, 0.375);
            // Ends 0.02 s before the next cut, so the blast there starts clear of it.
            tape.Air(at + 2.4, 0.58, 0.25, rises: true);
        }
        tape.Brass(13.5, 1.2, 0.5, 48, 60, 67, 72, 76);
        tape.Roar(9, 6.2, 0.16);
        tape.Voices(12, 3.2, 0.25, 16, 65, 70, 700, 1150);
    });

    /// <summary>
    /// Finishes its tape itself: Play makes tapes that don't loop and calls Fade, which is left out
    /// here.
    /// </summary>
    private static Tape RoarBed()
    {
        var tape = new Tape(24, isLoop: true);
        tape.Roar(0, 24, 0.4, isSteady: true);
        // Twelve waves, 2 s apart, span the 24 s of the loop, so their number and the tape's
        // length belong together. The changing arguments keep neighbouring waves from being alike.
        for (var wave = 0; wave < 12; wave++)
            tape.Voices(wave * 2, 2.6, 0.18, 10 + wave, 62 + wave % 4, 65, 700, 1150);
        tape.Soften(5000);
        tape.Reverb(wet: 0.4, decay: 0.75);
        tape.Level(-17);
        return tape;
    }

    /// <summary>
    /// Kick on every second beat, snare on each, louder on every fourth and followed by one more
    /// half a step later. Four beats of 0.23 s give kicks at 0 and 0.46 s and snares at 0, 0.23,
    /// 0.46, 0.69 and 0.805 s.
    /// </summary>
    private static void Drums(Tape tape, double at, int beats, double step)
    {
        for (var beat = 0; beat < beats; beat++)
        {
            if (beat % 2 == 0)
                tape.Kick(at + beat * step, 0.5);
            tape.Snare(at + beat * step, beat % 4 == 3 ? 0.4 : 0.2);
            if (beat % 4 == 3)
                tape.Snare(at + (beat + 0.5) * step, 0.3);
        }
    }

    /// <summary>
    /// Needs at least one time, and the latest must stand last, as the falling air starts there.
    /// </summary>
    private static void Pop(Tape tape, params double[] times)
    {
        foreach (var (time, i) in times.Select((time, i) => (time, i)))
        {
            tape.Kick(time, 0.35);
            tape.Snare(time, 0.35);
            // The notes climb 88, 91, 94 and so on, from one side to the other in turn.
            tape.Mallet(time + 0.04, 0.12, 88 + 3 * i, pan: i % 2 == 0 ? -0.5 : 0.5, ring: 0.1);
        }
        tape.Air(times[^1], 0.5, 0.2, rises: false);
    }

    /// <summary>
    /// Spreads the notes across the stereo field in their order: four of them stand at -0.3, -0.15,
    /// 0 and 0.15, ten reach from -0.75 to 0.6.
    /// </summary>
    private static void Run(Tape tape, double step, double ring, params int[] notes)
    {
        for (var i = 0; i < notes.Length; i++)
            tape.Mallet(i * step, 0.4, notes[i], pan: (i - notes.Length / 2.0) * 0.15, ring: ring);
    }

    /// <summary>
    /// The order matters: the fade comes after the reverb so that it takes in the reverb's tail
    /// too, and the level is set last, on the finished sound.
    /// </summary>
    private static Tape Play(double seconds, double level, Action<Tape> play)
    {
        var tape = new Tape(seconds, isLoop: false);
        play(tape);
        tape.Soften(7500);
        tape.Reverb(wet: 0.3, decay: 0.72);
        tape.Fade(0.08);
        tape.Level(level);
        return tape;
    }
}
