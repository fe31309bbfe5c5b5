namespace KEL.Sounds;

/// <summary>Five loops to be heard for an hour: calm chords, little melody, nothing that insists.</summary>
internal static class Music
{
    /// <param name="Root">The bass note.</param>
    /// <param name="Notes">The chord as it is laid, from below.</param>
    private sealed record Chord(int Root, params int[] Notes)
    {
        /// <summary>Counts through the chord and on into the next octaves.</summary>
        public int Note(int step) => Notes[step % Notes.Length] + 12 * (step / Notes.Length);
    }

    private static readonly Chord CMajor9 = new(36, 52, 55, 59, 62), AMinor9 = new(33, 52, 55, 59, 60), FMajor9 = new(29, 52, 55, 57, 60), GSus = new(31, 50, 55, 57, 60);
    private static readonly Chord DMinor9 = new(38, 53, 57, 60, 64), G13 = new(31, 53, 57, 59, 64), AMinor7 = new(33, 55, 57, 60, 64), E7 = new(28, 50, 56, 59, 64);

    public static IEnumerable<(string Name, Func<Tape> Play)> All =>
        [("MainMenu", MainMenu), ("MainBg", MainBg), ("TouringBg", TouringBg), ("Victory", Victory), ("Defeat", Defeat)];

    /// <summary>An empty hall before the doors open.</summary>
    private static Tape MainMenu()
    {
        var song = new Song(bpm: 72, bars: 16);
        int[][] phrases = [[5, 7, 6], [4], [7, 5], [], [8, 6, 7], [5], [6, 4, 5], []];
        for (var bar = 0; bar < song.Bars; bar += 2)
        {
            var chord = new[] { CMajor9, AMinor9, FMajor9, GSus }[bar / 2 % 4];
            song.Tape.Pad(song.At(bar), song.Beats(8), 0.5, chord.Notes);
            song.Tape.Bass(song.At(bar), song.Beats(7), 0.17, chord.Root + 12);
            foreach (var (step, i) in phrases[bar / 2].Select((step, i) => (step, i)))
                song.Tape.Mallet(song.At(bar, 1.5 + i * 1.5), 0.22, chord.Note(step) + 12, pan: i % 2 == 0 ? -0.4 : 0.4, ring: 0.5);
        }
        return song.Finish(wet: 0.6, corner: 5200, level: -21);
    }

    /// <summary>A week at home: an electric piano and an easy beat that rests now and then.</summary>
    private static Tape MainBg()
    {
        var song = new Song(bpm: 76, bars: 32);
        for (var bar = 0; bar < song.Bars; bar++)
        {
            // Eight bars elsewhere, so that coming home is heard anew.
            var chord = (bar is >= 16 and < 24 ? new[] { FMajor9, E7, AMinor9, G13 } : [DMinor9, G13, CMajor9, AMinor7])[bar % 4];
            song.Tape.Pad(song.At(bar), song.Beats(4), 0.16, chord.Notes);
            foreach (var (beat, length, volume) in new[] { (0.0, 1.4, 0.17), (1.65, 0.5, 0.1), (2.65, 1.0, 0.13) })
                foreach (var (note, i) in chord.Notes.Select((note, i) => (note, i)))
                    song.Tape.Keys(song.At(bar, beat) + i * 0.012, song.Beats(length), volume, note, pan: (i - 1.5) * 0.2);
            song.Tape.Bass(song.At(bar), song.Beats(1.4), 0.19, chord.Root + (chord.Root < 33 ? 12 : 0));
            song.Tape.Bass(song.At(bar, 2.65), song.Beats(1), 0.14, chord.Root + 7 + (chord.Root < 33 ? 12 : 0));
            if (bar % 16 >= 4) Beat(song, bar, 0.26, 0.2, 0.14);
            if (bar % 8 >= 4 && bar % 2 == 1)
                foreach (var (step, i) in new[] { 6, 5, 7 - bar / 8 }.Select((step, i) => (step, i)))
                    song.Tape.Mallet(song.At(bar, 0.65 + i), 0.1, chord.Note(step), pan: 0.35, ring: 0.35);
        }
        return song.Finish(wet: 0.28, corner: 6500, level: -21);
    }

    /// <summary>On the road: the bass drives, the lights pass.</summary>
    private static Tape TouringBg()
    {
        var song = new Song(bpm: 104, bars: 32);
        for (var bar = 0; bar < song.Bars; bar++)
        {
            var chord = (bar is >= 16 and < 24 ? new[] { DMinor9, FMajor9, AMinor9, E7 } : [AMinor9, FMajor9, CMajor9, GSus])[bar / 2 % 4];
            song.Tape.Pad(song.At(bar), song.Beats(4), 0.26, chord.Notes);
            for (var half = 0; half < 8; half++)
            {
                song.Tape.Bass(song.At(bar, half / 2.0), song.Beats(0.42), half % 2 == 0 ? 0.17 : 0.12, chord.Root + (chord.Root < 33 ? 12 : 0) + (half == 7 ? 12 : 0));
                if (bar % 16 >= 8) song.Tape.Keys(song.At(bar, half / 2.0), song.Beats(0.3), 0.085, chord.Note(new[] { 0, 2, 4, 3, 5, 3, 4, 2 }[half]) + 12, pan: half % 2 == 0 ? -0.5 : 0.5);
            }
            if (bar % 16 < 2) continue;
            for (var beat = 0; beat < 4; beat++)
            {
                song.Tape.Kick(song.At(bar, beat), 0.26);
                if (beat % 2 == 1) song.Tape.Snare(song.At(bar, beat), 0.22);
                song.Tape.Hat(song.At(bar, beat + 0.5), 0.2, ring: 0.05);
            }
        }
        return song.Finish(wet: 0.25, corner: 7000, level: -20);
    }

    private static Tape Victory()
    {
        var song = new Song(bpm: 96, bars: 16);
        for (var bar = 0; bar < song.Bars; bar++)
        {
            var chord = new[] { FMajor9, GSus, CMajor9, AMinor7 }[bar % 4];
            song.Tape.Pad(song.At(bar), song.Beats(4), 0.3, chord.Notes);
            song.Tape.Bass(song.At(bar), song.Beats(3.5), 0.18, chord.Root + 12);
            for (var half = 0; half < 8; half++) song.Tape.Mallet(song.At(bar, half / 2.0), half == 0 ? 0.2 : 0.14, chord.Note(half < 5 ? half + 2 : 9 - half) + 12, pan: Math.Sin(half), ring: 0.4);
            Beat(song, bar, 0.26, 0.22, 0.16);
        }
        return song.Finish(wet: 0.4, corner: 7000, level: -20);
    }

    private static Tape Defeat()
    {
        var song = new Song(bpm: 60, bars: 12);
        for (var bar = 0; bar < song.Bars; bar++)
        {
            var chord = new[] { AMinor9, FMajor9, DMinor9, E7 }[bar % 4];
            song.Tape.Pad(song.At(bar), song.Beats(4), 0.4, chord.Notes);
            song.Tape.Bass(song.At(bar), song.Beats(3.6), 0.15, chord.Root + 12);
            foreach (var (step, i) in new[] { 6, 5, 4 }.Take(1 + bar % 3).Select((step, i) => (step, i)))
                song.Tape.Keys(song.At(bar, 1 + i), song.Beats(1), 0.13, chord.Note(step), pan: 0.2 * i);
        }
        return song.Finish(wet: 0.55, corner: 4200, level: -22);
    }

    private static void Beat(Song song, int bar, double kick, double snare, double hat)
    {
        song.Tape.Kick(song.At(bar), kick);
        song.Tape.Kick(song.At(bar, 2.65), kick * 0.8);
        song.Tape.Snare(song.At(bar, 1), snare);
        song.Tape.Snare(song.At(bar, 3), snare);
        for (var beat = 0; beat < 4; beat++)
        {
            song.Tape.Hat(song.At(bar, beat), hat);
            song.Tape.Hat(song.At(bar, beat + 0.65), hat * 0.6);
        }
    }

    private sealed class Song(double bpm, int bars)
    {
        public readonly Tape Tape = new(bars * 4 * 60 / bpm, isLoop: true);

        public int Bars => bars;

        public double Beats(double beats) => beats * 60 / bpm;

        public double At(int bar, double beat = 0) => Beats(bar * 4 + beat);

        public Tape Finish(double wet, double corner, double level)
        {
            Tape.Soften(corner);
            Tape.Reverb(wet, decay: 0.83);
            Tape.Level(level);
            return Tape;
        }
    }
}
