/*
 * Shows one timed drawing, chosen by Key, for as long as IsOn holds. The key finds a Drawing in a
 * static table; this control takes its length from it, fades it out at the end and passes on the
 * size and the time. A change of Key or IsOn calls Begin. The drawings are shared by all controls
 * of this type, so a Drawing must work out its picture from the arguments of Draw and keep no
 * state of a single showing.
 */
using Avalonia;
using Avalonia.Media;

namespace KEL.Desktop;

/// <summary>What the stadium answers to a moment of the show: a word, paper, sparks, fire, or a picture that breaks down.</summary>
public sealed class Reaction : Moving
{
    public static readonly StyledProperty<string?> KeyProperty = AvaloniaProperty.Register<Reaction, string?>(nameof(Key));

    /// <summary>Begins anew each time it is switched on.</summary>
    public static readonly StyledProperty<bool> IsOnProperty = AvaloniaProperty.Register<Reaction, bool>(nameof(IsOn), true);

    /// <summary>
    /// The keys are matched exactly, case and brackets included. The instances are made once, when
    /// the table is built, so whatever a constructor does is paid for then, even for drawings that
    /// are not shown.
    /// </summary>
    private static readonly Dictionary<string, Drawing> drawings = new()
    {
        ["Halftime Reaction Awesome"] = new Word("AWESOME", "#FFE15A", "#FF5A1F", Word.Way.Wave, Word.Behind.Star),
        ["Halftime Reaction Bravo"] = new Word("BRAVO", "#FFF0A8", "#F2A51A", Word.Way.Drop, Word.Behind.Rays),
        ["Halftime Reaction Goal"] = new Word("GOAL!", "#E9FFD0", "#38C172", Word.Way.Slam, Word.Behind.Rings),
        ["Halftime Reaction Great"] = new Word("GREAT", "#D6FBFF", "#2AA7E8", Word.Way.Pop, Word.Behind.Rays),
        ["Halftime Reaction Nice"] = new Word("NICE", "#E6FFF2", "#35C79A", Word.Way.Rise, Word.Behind.Rings),
        ["Halftime Reaction Savage"] = new Word("SAVAGE", "#FFC9A8", "#E0252B", Word.Way.Slam, Word.Behind.Star),
        ["Halftime Reaction Superb"] = new Word("SUPERB", "#F6D9FF", "#A83DF0", Word.Way.Pop, Word.Behind.Star),
        ["Halftime Reaction Wow"] = new Word("WOW!", "#FFF7B0", "#FF8A1F", Word.Way.Rise, Word.Behind.Star),
        ["Halftime Reaction Yes"] = new Word("YES!", "#E2EBFF", "#4676FF", Word.Way.Drop, Word.Behind.Rings),
        ["Halftime Reaction Confetti (1)"] = new Confetti(Confetti.From.Above, Confetti.Cut.Mixed, 190),
        ["Halftime Reaction Confetti (4)"] = new Confetti(Confetti.From.Cannons, Confetti.Cut.Mixed, 210),
        ["Halftime Reaction Confetti (5)"] = new Confetti(Confetti.From.Stage, Confetti.Cut.Mixed, 200),
        ["Halftime Reaction Confetti (7)"] = new Confetti(Confetti.From.Cannons, Confetti.Cut.Streamers, 70),
        ["Halftime Reaction Paper Confetti"] = new Confetti(Confetti.From.Above, Confetti.Cut.Strips, 170),
        ["Award Night Confetti"] = new Confetti(Confetti.From.Beside, Confetti.Cut.Strips, 130),
        ["Halftime Reaction Square Confetti Exploded"] = new Confetti(Confetti.From.Stage, Confetti.Cut.Squares, 220),
        ["Halftime Reaction Sparkle (2)"] = new Sparkles(isPassing: false),
        ["Halftime Reaction Sparkle (3)"] = new Sparkles(isPassing: true),
        ["Halftime Reaction Flame"] = new Flames(),
        ["Halftime Broadcast Glitch"] = new Glitch(),
        ["Halftime Light Beams"] = new Beams(),
        ["Halftime Sparks"] = new Fountains(),
        ["Halftime Quality Meter"] = new QualityMeter(),
        ["Halftime Multi Sparkles"] = new Rolling(VectorAnimation.DrawSparkles, 3),
        ["Halftime Pelrin Test"] = new Rolling(VectorAnimation.DrawDiamonds, 10.8),
    };

    public string? Key { get => GetValue(KeyProperty); set => SetValue(KeyProperty, value); }

    public bool IsOn { get => GetValue(IsOnProperty); set => SetValue(IsOnProperty, value); }

    internal static IReadOnlyCollection<string> Keys => drawings.Keys;

    /// <summary>
    /// With IsOn false, or a key that is missing or unknown, the length is 0 and Draw paints
    /// nothing.
    /// </summary>
    protected override double Lasts => IsOn && Drawn is { } drawing ? drawing.Lasts : 0;
    protected override double Best => 1.2;

    /// <summary>
    /// The dictionary throws on a null key, so null is caught first; an unknown key gives null as
    /// well.
    /// </summary>
    private Drawing? Drawn => Key is { } key ? drawings.GetValueOrDefault(key) : null;

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        // Begin also runs when IsOn goes to false, and when the key changes during a showing, so
        // the new drawing does not start in the middle.
        if (change.Property == KeyProperty || change.Property == IsOnProperty)
            Begin();
    }

    protected override void Draw(DrawingContext context, double seconds)
    {
        if (!IsOn || Drawn is not { } drawing)
            return;
        // All of it goes as it came, in the last moment.
        using (context.PushOpacity(1 - Ease(seconds, drawing.Lasts - 0.3, drawing.Lasts)))
            drawing.Draw(context, Bounds.Size, seconds);
    }

    /// <summary>One of them, in a room of any shape.</summary>
    internal abstract class Drawing
    {
        /// <summary>In seconds.</summary>
        public virtual double Lasts => 3;

        /// <summary>
        /// The room starts at 0,0, and seconds counts from the start of the showing. Anything that
        /// depends on chance needs a fixed seed or numbers drawn beforehand, or it would jump from
        /// frame to frame.
        /// </summary>
        public abstract void Draw(DrawingContext context, Size room, double seconds);

        /// <summary>Runs past 1 and back, like something thrown into its place.</summary>
        protected static double Spring(double seconds, double lasts)
        {
            // Time before the start counts as 0, so callers can subtract a delay and the piece
            // stays at 0 until its turn. The result peaks near 1.12 at about 30% of lasts and ends
            // within a thousandth of 1. Lasts has to be above 0.
            var part = Math.Clamp(seconds / lasts, 0, 1);
            return part <= 0 ? 0 : 1 - Math.Pow(2, -9 * part) * Math.Cos(part * Math.PI * 2.6);
        }

        /// <summary>
        /// A Drawing is not itself a Moving, so this hands Ease on to its subclasses under its
        /// plain name.
        /// </summary>
        protected static double Ease(double seconds, double from, double to) => Moving.Ease(seconds, from, to);
    }

    /// <summary>An animation that goes round, seen for a while.</summary>
    private sealed class Rolling(Action<DrawingContext, Size, double> draw, double lasts) : Drawing
    {
        /// <summary>
        /// The action gets the time as it is and does its own repeating; this only sets when the
        /// showing ends.
        /// </summary>
        public override double Lasts => lasts;

        public override void Draw(DrawingContext context, Size room, double seconds) => draw(context, room, seconds);
    }
}
