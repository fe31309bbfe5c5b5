/*
 * Writes the music as code and renders each track to a looped tape. A track sets out its chords
 * and phrases, makes a Song, which owns the tape, the clock and the dice, and lays instruments on
 * it bar by bar. Where a track has parts, Song.Play hands out the bars and has Sing play a part's
 * tune when its first bar is asked for. Touch and Sing draw from one row of random numbers, so a
 * changed order of calls changes the strokes that follow. Finish treats the whole tape and so
 * comes last.
 */
namespace KEL.Sounds;

/// <summary>Five loops to be heard for an hour: songs with a form, a tune that comes back changed, and rests without a beat.</summary>
internal static class Music
{
    /// <param name="Root">The bass note.</param>
    /// <param name="Notes">The chord as it is laid, from below.</param>
    private sealed record Chord(int Root, params int[] Notes)
    {
        /// <summary>Counts through the chord and on into the next octaves.</summary>
        public int Note(int step) => Notes[step % Notes.Length] + 12 * (step / Notes.Length);
    }

    /// <summary>A stretch of a song. Its tune is played from its first bar on.</summary>
    /// <param name="Beat">How strongly the drums play; 0 for a rest.</param>
    private sealed record Part(int Bars, Chord[] Chords, double Beat = 0, string Tune = "", Lead? Lead = null);

    /// <summary>
    /// Plays one note of a tune. The moment and the length arrive in seconds, already turned from
    /// beats by Song.
    /// </summary>
    private delegate void Lead(Tape tape, double at, double length, int note);

    /// <summary>
    /// The first number is the root, the rest are the notes as laid. Roots lie very low, so the
    /// tracks raise them, by an octave or through Low, before the bass plays them.
    /// </summary>
    private static readonly Chord cMajor9 = new(36, 52, 55, 59, 62), aMinor9 = new(33, 48, 52, 55, 59),
        fMajor9 = new(29, 52, 55, 57, 60), gSus = new(31, 50, 55, 57, 60);
    private static readonly Chord dMinor9 = new(38, 53, 57, 60, 64), g13 = new(31, 53, 57, 59, 64),
        aMinor7 = new(33, 55, 57, 60, 64), e7 = new(28, 50, 56, 59, 64);
    private static readonly Chord fMinor6 = new(29, 53, 56, 60, 62), eMinor7 = new(28, 50, 55, 59, 64),
        a7 = new(33, 49, 55, 58, 64), cSix = new(36, 52, 57, 62, 67);

    public static IEnumerable<(string Name, Func<Tape> Play)> All =>
        [("MainMenu", MainMenu), ("MainBg", MainBg), ("TouringBg", TouringBg), ("Victory", Victory), ("Defeat", Defeat)];

    /// <summary>An empty hall before the doors open.</summary>
    private static Tape MainMenu()
    {
        var song = new Song(bpm: 72, bars: 32);
        Chord[] chords =
        [
            cMajor9, aMinor9, fMajor9, gSus, cMajor9, aMinor9, fMajor9, gSus, aMinor9, eMinor7, fMajor9, cMajor9, dMinor9, aMinor7, fMajor9, gSus
        ];
        // One phrase for each chord, and each pair lasts two bars: 32 bars need 16 of both. The
        // numbers are steps for Chord.Note, and an empty phrase is a rest.
        int[][] phrases = [[5, 7, 6], [4], [7, 5], [], [8, 6, 7], [5], [6, 4, 5], [], [7, 6], [5, 6, 4], [], [6, 5, 7], [4, 5, 6, 7], [6], [5, 4], []];
        for (var bar = 0; bar < song.Bars; bar += 2)
        {
            var chord = chords[bar / 2];
            song.Tape.Pad(song.At(bar), song.Beats(8), 0.36, chord.Notes);
            song.Tape.Bass(song.At(bar), song.Beats(7), 0.17, chord.Root + 12);
            // Strokes fall at beats 1.5, 3, 4.5 and 6, so a phrase runs on into the second bar.
            // Step 5 over cMajor9 is 55 + 12 = 67, and the octave added here makes it 79.
            foreach (var (step, i) in phrases[bar / 2].Select((step, i) => (step, i)))
                song.Tape.Mallet(song.At(bar, 1.5 + i * 1.5), song.Touch(0.28), chord.Note(step) + 12, pan: i % 2 == 0 ? -0.4 : 0.4, ring: 0.5);

            // Someone tries a guitar on the stage.
            if (bar is < 8 or >= 28)
                continue;
            // Beat 4 is the start of the pair's second bar. Six plucks and three take turns, as
            // bar moves by two.
            for (var step = 0; step < (bar % 4 == 0 ? 6 : 3); step++)
                song.Tape.Pluck(song.At(bar, 4 + step * 0.5), song.Beats(2), song.Touch(0.5), chord.Note(new[] { 0, 2, 3, 5, 4, 2 }[step]), pan: -0.2);
        }
        return song.Finish(wet: 0.5, corner: 10_000, level: -23.5);
    }

    /// <summary>A week at home: an electric piano and an easy beat, a tune that goes from hand to hand, a way out and back.</summary>
    private static Tape MainBg()
    {
        // Tunes that get another one joined on end in a stroke; without it the last length and the
        // next word would run together as "2-".
        const string question = "- 1 A4 .5 C5 .5 E5 1.5 D5 .5 | B4 1.5 A4 .5 G4 1 - 1 | - 1 G4 .5 B4 .5 D5 1.5 C5 .5 | C5 1 A4 1 - 2 |";
        const string answer = "- 1 F5 .5 E5 .5 D5 1 A4 1 | B4 .5 C5 .5 D5 1 E5 2 | D5 .5 B4 .5 G4 2 - 1 | - 2 E4 .5 G4 .5 A4 1";
        const string reply = "- 1 A4 .5 C5 .5 F5 .5 E5 1.5 | D5 1.5 E5 .5 B4 2 | - 1 E5 .5 D5 .5 B4 1 G4 1 | A4 3 - 1";
        const string away = "C5 1.5 A4 .5 E5 2 | D5 1.5 B4 .5 G#4 2 | B4 .5 C5 .5 E5 1.5 C5 .5 A4 1 | - 1 B4 1 D5 1 E5 1 | G5 1.5 E5 .5 C5 2 | B4 1 D5 1 E5 1 G#4 1 | A4 2 - .5 C5 .5 B4 1 | A4 1 B4 1 - 2";
        const string bridge = "A4 3 C5 1 | D5 1 C5 1 G#4 2 | G4 1 B4 1 D5 2 | C#5 1 A#4 1 G4 2 | A4 1 C5 1 D5 1 E5 1 | D5 .5 E5 .5 D5 1 B4 2 | G4 3 - 1";
        Chord[] home = [dMinor9, g13, cMajor9, aMinor7], outside = [fMajor9, e7, aMinor9, g13];
        // The bars add up to 64, which sets the length of the tape. Chords repeat when a part is
        // longer than its row, and a part with a tune must name a lead.
        Part[] parts =
        [
            new(4, home), new(8, home, 0.8), new(8, home, 1, question + answer, Vibes), new(8, outside, 1, away, Guitar),
            new(4, [fMajor9, eMinor7, dMinor9, g13]), new(8, home, 0.9, question + reply, Guitar),
            new(8, [fMajor9, fMinor6, eMinor7, a7, dMinor9, g13, cMajor9, cSix], 0.6, bridge, Vibes),
            new(8, home, 1, question + answer, Both), new(4, home, 0.8), new(4, [dMinor9, g13, cMajor9, cSix])
        ];
        (double Beat, double Length, double Volume)[][] hands =
        [
            [(0, 1.4, 0.17), (1.5, 0.5, 0.1), (2.5, 1, 0.13)], [(0, 1, 0.16), (1.5, 2, 0.14)],
            [(0, 1.4, 0.17), (2.5, 1, 0.13), (3.5, 0.3, 0.08)], [(0.5, 1.5, 0.14), (2.5, 1.2, 0.14)]
        ];
        var song = new Song(bpm: 76, bars: parts.Sum(part => part.Bars), swing: 0.65);
        // The tunes sound from within this loop, as Play moves from part to part.
        foreach (var (part, bar, inside, chord, next) in song.Play(parts, barsAChord: 1))
        {
            song.Tape.Pad(song.At(bar), song.Beats(4), part.Beat > 0 ? 0.12 : 0.15, chord.Notes);
            // Parts here have 4 or 8 bars, so bars 0 to 3 take hands 0, 1, 2, 3 and bars 4 to 7
            // take 1, 2, 3, 0: the second half does not repeat the first.
            foreach (var (beat, length, volume) in hands[(inside + inside / 4 + part.Bars) % hands.Length])
            {
                // Drawn once for the whole stroke, so the notes of a chord stay in balance; they
                // only start 12 ms apart, from below.
                var touch = song.Touch(volume);
                foreach (var (note, i) in chord.Notes.Select((note, i) => (note, i)))
                    song.Tape.Keys(song.At(bar, beat) + i * 0.012, song.Beats(length), touch, note, pan: (i - 1.5) * 0.25);
            }
            song.Tape.Bass(song.At(bar), song.Beats(1.4), song.Touch(0.19), Low(chord));
            // A fifth above the first bass note, or an octave in each fourth bar of the part.
            song.Tape.Bass(song.At(bar, 2.5), song.Beats(0.9), song.Touch(0.14), Low(chord) + (inside % 4 == 3 ? 12 : 7));
            // A rest keeps pad, keys and these two bass notes, but gets no leading note and no
            // drums.
            if (part.Beat == 0)
                continue;

            // The bass leans towards where it goes.
            if (inside % 2 == 1)
                song.Tape.Bass(song.At(bar, 3.5), song.Beats(0.4), song.Touch(0.12), Low(next) > Low(chord) ? Low(next) - 1 : Above(next));
            Beat(song, bar, part.Beat, isLast: inside == part.Bars - 1);
        }
        return song.Finish(wet: 0.25, corner: 12_000, level: -23.5);
    }

    /// <summary>On the road: the bass drives, the lights pass, and a guitar has an idea.</summary>
    private static Tape TouringBg()
    {
        // Each stroke closes two bars here, as the chords also last two: 4 times 8 beats fill a
        // part of 8 bars.
        const string wheels = "E5 3 D5 .5 C5 .5 B4 2 A4 1 - 1 | C5 3 B4 .5 A4 .5 G4 2 - 2 | G4 1 A4 1 B4 1 D5 2 E5 1 - 2 | D5 3 C5 .5 A4 .5 G4 2 - 2";
        const string lights = "E5 1.5 F5 .5 D5 2 A4 2 C5 2 | A4 1.5 C5 .5 E5 4 - 2 | E5 1.5 D5 .5 B4 2 G4 2 A4 2 | G#4 2 B4 2 D5 2 E5 2";
        Chord[] road = [aMinor9, fMajor9, cMajor9, gSus], city = [dMinor9, fMajor9, aMinor9, e7];
        Part[] parts =
        [
            new(8, road), new(8, road, 0.9), new(8, road, 1, wheels, Guitar), new(8, city, 1, lights, Guitar),
            new(8, [fMajor9, cMajor9, dMinor9, gSus]), new(8, road, 1, wheels, Both), new(8, city, 1, lights, Vibes), new(8, road, 0.8)
        ];
        // Steps for Chord.Note, one for each half beat. A row lasts two bars, so a part of 8 bars
        // takes rows 0, 1, 2 and 0 again.
        int[][] picks = [[0, 2, 4, 3, 5, 3, 4, 2], [0, 3, 2, 4, 3, 5, 4, 3], [5, 4, 3, 2, 4, 3, 2, 0]];
        var song = new Song(bpm: 104, bars: parts.Sum(part => part.Bars));
        foreach (var (part, bar, inside, chord, next) in song.Play(parts, barsAChord: 2))
        {
            song.Tape.Pad(song.At(bar), song.Beats(4), 0.2, chord.Notes);
            for (var half = 0; half < 8; half++)
            {
                // The chord changes after each odd bar, so its last half beat belongs to the note
                // that leads into the next chord.
                var isTurn = inside % 2 == 1 && half == 7;
                // With drums the bass plays all eight half beats, short; in a rest only beats 0,
                // 1.5 and 3, long. The octave leap comes at beat 2.5 of the third bar in four.
                if (part.Beat > 0 || half is 0 or 3 or 6)
                    song.Tape.Bass(song.At(bar, half / 2.0), song.Beats(part.Beat > 0 ? 0.42 : 1.2), song.Touch(half % 2 == 0 ? 0.17 : 0.12), isTurn ? Above(next) : Low(chord) + (half == 5 && inside % 4 == 2 ? 12 : 0));
                // The running keys fill rests, tunes led by Both, and the second half of parts
                // without a tune. Delegates are equal when they call the same method, so the test
                // for Both holds.
                if (part.Beat == 0 || part.Lead == Both || part.Tune == "" && inside >= 4)
                    song.Tape.Keys(song.At(bar, half / 2.0), song.Beats(0.4), song.Touch(0.1), chord.Note(picks[inside / 2 % 3][half]) + 12, pan: half % 2 == 0 ? -0.5 : 0.5);
            }
            if (part.Beat == 0)
                continue;
            var isLast = inside == part.Bars - 1;
            for (var beat = 0; beat < 4; beat++)
            {
                // The last kick of a part gives way to the snare roll below.
                if (!isLast || beat < 3)
                    song.Tape.Kick(song.At(bar, beat), song.Touch(0.28 * part.Beat));
                if (beat % 2 == 1)
                    song.Tape.Snare(song.At(bar, beat), song.Touch(0.3 * part.Beat));
                song.Tape.Hat(song.At(bar, beat), song.Touch(0.2));
                song.Tape.Hat(song.At(bar, beat + 0.5), song.Touch(0.36), ring: beat == 3 ? 0.09 : 0.05);
            }
            // Four strokes a quarter beat apart, growing from 0.14 to 0.29. They skip Touch so
            // that the rise stays even.
            for (var stroke = 0; isLast && stroke < 4; stroke++)
                song.Tape.Snare(song.At(bar, 3 + stroke * 0.25), 0.14 + stroke * 0.05);
        }
        return song.Finish(wet: 0.22, corner: 12_000, level: -23.5);
    }

    /// <summary>Heard once, for as long as an occasion lasts: it climbs, stands in full light and steps down.</summary>
    private static Tape Victory()
    {
        const string rise = "A4 1 C5 1 E5 2 | D5 1.5 C5 .5 D5 2 | E5 1 D5 1 G5 2 | E5 1.5 D5 .5 C5 1 A4 1 |";
        const string top = "C5 1 E5 1 G5 2 | A5 1.5 G5 .5 D5 2 | G5 1.5 E5 .5 D5 1 B4 1 | C5 1 D5 1 E5 2 |";
        Chord[] chords = [fMajor9, gSus, cMajor9, aMinor7];
        Part[] parts = [new(4, chords, 0.9, rise, Vibes), new(8, chords, 1.1, top + rise, Both), new(4, chords, 0.8)];
        // The bars must match the parts above, 4 + 8 + 4, or the music would not fit the loop. At
        // this speed they last 40 seconds.
        var song = new Song(bpm: 96, bars: 16);
        foreach (var (part, bar, inside, chord, _) in song.Play(parts, barsAChord: 1))
        {
            song.Tape.Pad(song.At(bar), song.Beats(4), 0.24, chord.Notes);
            song.Tape.Bass(song.At(bar), song.Beats(2.4), 0.18, chord.Root + 12);
            // Root + 19 is the fifth above the bass note before it.
            song.Tape.Bass(song.At(bar, 2.5), song.Beats(1.3), 0.15, chord.Root + 19);
            if (part.Lead == Both)
                song.Tape.Brass(song.At(bar), song.Beats(bar % 2 == 0 ? 2.5 : 1.5), 0.07, chord.Notes);
            // The steps climb 2, 3, 4, 5, 6 and come back over 4, 3, 2, so each bar is one wave.
            // The sine keeps the pan between -1 and 1.
            for (var half = 0; half < 8; half++)
                song.Tape.Mallet(song.At(bar, half / 2.0), song.Touch(half == 0 ? 0.16 : 0.1), chord.Note(half < 5 ? half + 2 : 9 - half) + 12, pan: Math.Sin(half), ring: 0.4);
            Beat(song, bar, part.Beat * 1.1, isLast: inside == part.Bars - 1);
        }
        return song.Finish(wet: 0.35, corner: 11_000, level: -23.5);
    }

    /// <summary>
    /// Twelve bars with a chord each and no drums. A beat lasts one second, so the loop takes 48.
    /// </summary>
    private static Tape Defeat()
    {
        var song = new Song(bpm: 60, bars: 12);
        for (var bar = 0; bar < song.Bars; bar++)
        {
            var chord = new[] { aMinor9, fMajor9, dMinor9, e7, aMinor9, eMinor7, fMajor9, gSus, dMinor9, aMinor7, fMinor6, e7 }[bar];
            song.Tape.Pad(song.At(bar), song.Beats(4), 0.4, chord.Notes);
            song.Tape.Bass(song.At(bar), song.Beats(3.6), 0.15, chord.Root + 12);
            // One, two, then three falling notes, over and over: bar 0 has step 6 alone, bar 2 has
            // 6, 5 and 4.
            foreach (var (step, i) in new[] { 6, 5, 4 }.Take(1 + bar % 3).Select((step, i) => (step, i)))
                song.Tape.Keys(song.At(bar, 1 + i), song.Beats(1), 0.13, chord.Note(step), pan: 0.2 * i);
        }
        return song.Finish(wet: 0.5, corner: 8000, level: -23);
    }

    /// <summary>An easy beat. Soft strokes between the loud ones, and a few more at the end of a part.</summary>
    private static void Beat(Song song, int bar, double volume, bool isLast)
    {
        song.Tape.Kick(song.At(bar), song.Touch(0.27 * volume));
        // The second kick comes early in one bar of four. This counts from the start of the song,
        // not of the part.
        song.Tape.Kick(song.At(bar, bar % 4 == 1 ? 1.5 : 2.5), song.Touch(0.21 * volume));
        song.Tape.Snare(song.At(bar, 1), song.Touch(0.26 * volume));
        song.Tape.Snare(song.At(bar, 3), song.Touch(0.26 * volume));
        if (bar % 2 == 1)
            song.Tape.Snare(song.At(bar, 1.75), song.Touch(0.05 * volume));
        // Runs only in a part's last bar, after the snare on beat 3. The strokes grow from 0.08 to
        // 0.16 of the volume.
        for (var stroke = 0; isLast && stroke < 3; stroke++)
            song.Tape.Snare(song.At(bar, 3.25 + stroke * 0.25), (0.08 + 0.04 * stroke) * volume);
        for (var beat = 0; beat < 4; beat++)
        {
            song.Tape.Hat(song.At(bar, beat), song.Touch(0.38 * volume));
            song.Tape.Hat(song.At(bar, beat + 0.5), song.Touch(0.24 * volume), ring: beat == 3 && bar % 4 == 3 ? 0.1 : 0.03);
        }
    }

    /// <summary>
    /// Keeps the bass between 33 and 43: e7 goes from 28 to 40, while aMinor9 stays at 33. MainBg
    /// compares these raised notes to choose its leading note: from dMinor9 at 38 to g13 at 43 it
    /// plays 42, but from g13 down to cMajor9 at 36 it plays 38, which is Above.
    /// </summary>
    private static int Low(Chord chord) => chord.Root + (chord.Root < 33 ? 12 : 0);

    /// <summary>The next note of the scale, from which the bass steps down. Over E it is near.</summary>
    private static int Above(Chord chord) => Low(chord) + (chord.Root == 28 ? 1 : 2);

    /// <summary>
    /// Takes no heed of the length: a struck bar rings for a fixed time.
    /// </summary>
    private static void Vibes(Tape tape, double at, double length, int note) => tape.Mallet(at, 0.17, note, pan: 0.3, ring: 0.5);

    private static void Guitar(Tape tape, double at, double length, int note) => tape.Pluck(at, length, 0.3, note, pan: -0.25);

    /// <summary>
    /// Guitar with a faint mallet an octave higher, 10 ms behind. TouringBg and Victory also
    /// compare a part's lead with this method to add further instruments.
    /// </summary>
    private static void Both(Tape tape, double at, double length, int note)
    {
        Guitar(tape, at, length, note);
        tape.Mallet(at + 0.01, 0.08, note + 12, pan: 0.4, ring: 0.35);
    }

    /// <param name="swing">Where between two beats the half beat falls.</param>
    private sealed class Song(double bpm, int bars, double swing = 0.5)
    {
        /// <summary>
        /// The fixed seed gives the same strokes each time a track is rendered. Tracks are rendered
        /// in parallel and Random must not be shared between threads, so each song has its own.
        /// </summary>
        private readonly Random hand = new(bars);

        /// <summary>
        /// Four beats to a bar. As a loop, the tape takes what rings past its end back to its
        /// start.
        /// </summary>
        public readonly Tape Tape = new(bars * 4 * 60 / bpm, isLoop: true);

        public int Bars => bars;

        public double Beats(double beats) => beats * 60 / bpm;

        /// <summary>
        /// Seconds from the start of the song. Whole beats stay put and the time between them is
        /// stretched: with a swing of 0.65, beat 2.5 falls at 2.65 and 1.75 at 1.825; with 0.5
        /// nothing moves. A beat may be 4 or more and then lies in a later bar.
        /// </summary>
        public double At(int bar, double beat = 0)
        {
            var part = beat % 1;
            return Beats(bar * 4 + beat - part + (part < 0.5 ? part * 2 * swing : swing + (part - 0.5) * 2 * (1 - swing)));
        }

        /// <summary>No two strokes are the same.</summary>
        public double Touch(double volume) => volume * (0.85 + 0.3 * hand.NextDouble());

        /// <summary>Bar after bar with its chord and the one after it; the tunes are played on the way.</summary>
        public IEnumerable<(Part Part, int Bar, int Inside, Chord Chord, Chord Next)> Play(Part[] parts, int barsAChord)
        {
            var bar = 0;
            for (var i = 0; i < parts.Length; i++)
            {
                // After the last part comes the first again, so the bass leads across the seam of
                // the loop.
                var (part, after) = (parts[i], parts[(i + 1) % parts.Length]);
                Sing(part, bar);
                for (var inside = 0; inside < part.Bars; inside++)
                {
                    // Two bars a chord and four chords: bar 5 of a part gives 5 / 2 = 2, the third
                    // chord.
                    Chord At(int place) => part.Chords[place / barsAChord % part.Chords.Length];
                    yield return (part, bar++, inside, At(inside), inside + 1 < part.Bars ? At(inside + 1) : after.Chords[0]);
                }
            }
        }

        /// <summary>
        /// No fade here, as it would tear a hole in the loop. The level is set last, on the sound
        /// with its room.
        /// </summary>
        public Tape Finish(double wet, double corner, double level)
        {
            Tape.Soften(corner);
            Tape.Reverb(wet, decay: 0.83);
            Tape.Level(level);
            return Tape;
        }

        /// <summary>A tune is written as notes, or dashes for rests, each with its beats; the strokes between bars are for the reader.</summary>
        private void Sing(Part part, int bar)
        {
            // Words come in pairs of name and length. An empty tune gives no words, so a part
            // without a lead is never asked for one.
            var words = part.Tune.Split([' ', '|'], StringSplitOptions.RemoveEmptyEntries);
            var beat = 0.0;
            for (var i = 0; i < words.Length; i += 2)
            {
                // The pitch is the letter's place in the scale string, a sharp, and twelve for
                // each octave: G#4 is 7 + 1 + 12 * 5 = 68. Each note comes up to 10 ms late.
                var (name, length) = (words[i], double.Parse(words[i + 1]));
                if (name != "-")
                    part.Lead!(Tape, At(bar, beat) + 0.01 * hand.NextDouble(), Beats(length), "C D EF G A B".IndexOf(name[0]) + (name[1] == '#' ? 1 : 0) + 12 * (name[^1] - '0' + 1));
                // Rests count too. The beat runs on across bars and is never set back, so one
                // wrong length shifts the rest of the tune.
                beat += length;
            }
        }
    }
}
