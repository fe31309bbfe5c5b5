/*
 * Plays a timed sequence: each entry of beats in turn, then the line-up of tonight's two teams.
 * Watch moves the subscription from one view model to the next, and Follow alone decides whether
 * the intro is on; attaching, detaching, a new view model and a change of its visibility flag all
 * lead there. Draw works from the seconds it is given and the stored show, and remembers nothing
 * from one frame to the next.
 */
using System.ComponentModel;
using System.Globalization;
using Avalonia;
using Avalonia.Media;
using Avalonia.Media.Immutable;
using Avalonia.VisualTree;

namespace KEL.Desktop;

/// <summary>How the broadcast of the big game opens: three ages of the game, what connects them, and who plays tonight.</summary>
public sealed class BroadcastIntro : Moving
{
    private const double BeatSeconds = 3, FinalSeconds = 3;

    private static readonly (string Text, Action<DrawingContext, Size, double> Draw)[] beats =
        [("PAST", IntroReel.Past), ("PRESENT", IntroReel.Present), ("FUTURE", IntroReel.Future), ("CONNECTED", IntroReel.Connected)];

    private LiveEventViewModel? show;
    private bool isOn;

    /// <summary>
    /// Four beats of 3 seconds and 3 for the finale make 15; another entry in beats lengthens the
    /// whole by itself.
    /// </summary>
    protected override double Lasts => BeatSeconds * beats.Length + FinalSeconds;

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property == DataContextProperty)
            Watch(change.GetNewValue<object?>() as LiveEventViewModel);
    }

    protected override void OnAttachedToVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnAttachedToVisualTree(e);
        Follow();
    }

    protected override void OnDetachedFromVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnDetachedFromVisualTree(e);
        // The flag overrules the question to the visual tree, so the music stops whatever the tree
        // still answers while the control is being detached.
        Follow(isGone: true);
    }

    protected override void Draw(DrawingContext context, double seconds)
    {
        if (show is null)
            return;
        var room = Bounds.Size;
        var beat = (int)(seconds / BeatSeconds);
        // Seconds since the current picture began: at 7.5 the beat is 2 and own is 1.5. The cap
        // keeps the finale counting on from 12, so that at 15, where beat is already 5, own is 3
        // and does not fall back to 0.
        var own = seconds - Math.Min(beat, beats.Length) * BeatSeconds;
        if (beat < beats.Length)
        {
            beats[beat].Draw(context, room, own);
            // The word swells from 0.92 to 1.04 of its box width over the three seconds; Write
            // takes the smaller of the two fits, so the height can hold it back.
            Write(context, beats[beat].Text, new Point(room.Width / 2, room.Height / 2),
                Math.Min(room.Width * 0.86, room.Height * 1.1) * (0.92 + own * 0.04), room.Height * 0.34, Brushes.White, Ease(own, 0.05, 0.35));
        }
        else
        {
            LockUp(context, room, own, show);
        }
        // A cut from one picture to the next.
        context.FillRectangle(new ImmutableSolidColorBrush(Colors.White, 0.8 * (1 - Ease(own, 0, 0.25))), new Rect(room));
    }

    private void Watch(LiveEventViewModel? next)
    {
        // The old model must be released before the field is overwritten, or it would go on
        // calling Notice.
        show?.PropertyChanged -= Notice;
        show = next;
        show?.PropertyChanged += Notice;
        Follow();
    }

    private void Notice(object? sender, PropertyChangedEventArgs e)
    {
        if (e.PropertyName == nameof(LiveEventViewModel.IsBroadcastIntroVisible))
            Follow();
    }

    /// <summary>The music goes with the picture.</summary>
    private void Follow(bool isGone = false)
    {
        var isWanted = !isGone && this.IsAttachedToVisualTree() && show is { IsBroadcastIntroVisible: true };
        // Several events can report the same state. Acting only on a difference keeps a repeated
        // call from starting the music and the clock again.
        if (isWanted == isOn)
            return;
        isOn = isWanted;
        if (isOn)
        {
            // The show cannot be null here, because isWanted is true only for a show whose flag is
            // set.
            show!.RestartBroadcastIntroTimerForViewPlayback();
            KELSoundManager.Instance?.PlayDavevErizezuvIntroMusic();
            Begin();
        }
        else
        {
            KELSoundManager.Instance?.StopDavevErizezuvIntroMusic();
        }
    }

    private static void LockUp(DrawingContext context, Size room, double seconds, LiveEventViewModel show)
    {
        IntroReel.Final(context, room, seconds, Color.Parse(show.OpeningBumperAccentColor), show.BroadcastIntroVideoSource.Contains("_b_"));
        // Everything below is measured in unit, which ties the block to the tighter side of the
        // room. At 1600 by 900 it is 702, the block is 1.03 times that, about 723 high, and top
        // comes to about 88.
        var (middle, unit) = (room.Width / 2, Math.Min(room.Width, room.Height * 0.78));
        var come = Ease(seconds, 0.1, 0.6);
        var crest = unit * 0.3;
        var top = (room.Height - unit * 1.03) / 2;
        // The away team slides in from a full room's width to the left and the home team from the
        // right; both stand still once come reaches 1. The other texts follow in steps: VS,
        // titles, then the last two lines.
        Team(context, show.BroadcastIntroAwayTeamLogoSource, show.BroadcastIntroAwayTeamName,
            new Point(middle - unit * 0.25 - (1 - come) * room.Width, top), crest);
        Team(context, show.BroadcastIntroHomeTeamLogoSource, show.BroadcastIntroHomeTeamName,
            new Point(middle + unit * 0.25 + (1 - come) * room.Width, top), crest);
        Write(context, "VS", new Point(middle, top + crest * 0.55), unit * 0.1, unit * 0.1, Brushes.White, Ease(seconds, 0.5, 0.7));
        var shown = Ease(seconds, 0.7, 1.1);
        var title = top + crest * 1.85;
        Write(context, show.BroadcastIntroKicker, new Point(middle, title), unit * 0.5, unit * 0.045, Brushes.White, shown * 0.75);
        Lines(context, show.BroadcastIntroGameTitle, new Point(middle, title + unit * 0.17 + (1 - shown) * 40), unit * 0.94, unit * 0.125, shown);
        var final = Ease(seconds, 1.2, 1.6);
        Write(context, show.BroadcastIntroSubtitle, new Point(middle, title + unit * 0.35), unit * 0.7, unit * 0.075, Brush.Parse("#FFD98A"), final);
        Write(context, show.BroadcastIntroBeatLine, new Point(middle, title + unit * 0.44), unit * 0.6, unit * 0.04, Brushes.White, final * 0.75);
    }

    private static void Team(DrawingContext context, string? logo, string name, Point at, double size)
    {
        // The point is the middle of the crest's upper edge, hence half a size to the left; the
        // name is centred below, at 1.32 sizes.
        using (context.PushTransform(Matrix.CreateTranslation(at.X - size / 2, at.Y)))
            TeamLogo.Draw(context, logo, new Size(size, size * 1.1));
        Lines(context, name, new Point(at.X, at.Y + size * 1.32), size * 1.5, size * 0.2, 1);
    }

    /// <summary>The largest that fits, with a soft shadow below.</summary>
    private static void Write(DrawingContext context, string text, Point middle, double wide, double high, IBrush brush, double shown)
    {
        // Measured once at size 100 and then scaled by the tighter side: a text of 400 by 120 in a
        // box of 200 by 90 gets 0.5, not 0.75.
        var drawn = Set(text, 100, brush);
        var size = Math.Min(wide / drawn.Width, high / drawn.Height);
        using (context.PushOpacity(shown))
        using (context.PushTransform(Matrix.CreateScale(size, size) * Matrix.CreateTranslation(middle)))
        {
            // The shift of 5 is made before scaling, so the shadow's distance grows and shrinks
            // with the letters.
            context.DrawText(Set(text, 100, new ImmutableSolidColorBrush(Colors.Black, 0.45)), new Point(-drawn.Width / 2, -drawn.Height / 2 + 5));
            context.DrawText(drawn, new Point(-drawn.Width / 2, -drawn.Height / 2));
        }
    }

    /// <summary>Two lines where one would be too small to read.</summary>
    private static void Lines(DrawingContext context, string text, Point middle, double wide, double high, double shown)
    {
        var words = text.Split(' ');
        // Finds the number of words whose joined length comes nearest to half the text. "Great Big
        // Bowl Game" has 19 characters; one, two or three words give 5, 9 or 14 against 9.5, so it
        // breaks after two. Counting stops one short of all words, which leaves something for the
        // second line.
        var half = Enumerable.Range(1, Math.Max(words.Length - 1, 1)).MinBy(count => Math.Abs(string.Join(' ', words.Take(count)).Length - text.Length / 2.0));
        string[] lines = words.Length == 1 ? [text] : [string.Join(' ', words.Take(half)), string.Join(' ', words.Skip(half))];
        for (var line = 0; line < lines.Length; line++)
            Write(context, lines[line], middle + new Point(0, (line - (lines.Length - 1) / 2.0) * high * 0.95), wide, high, Brushes.White, shown);
    }

    private static FormattedText Set(string text, double size, IBrush brush) =>
        new(text, CultureInfo.InvariantCulture, FlowDirection.LeftToRight, new Typeface(Look.Font("BroadcastFont")), size, brush);
}
