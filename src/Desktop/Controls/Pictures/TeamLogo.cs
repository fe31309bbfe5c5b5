/*
 * Draws a team crest or a league mark from vector paths laid out on a board 100 wide and 110 high.
 * Render hands the control's size to the static Draw, which scales and centres the board and looks
 * the team up in the crests table: a hit goes to DrawCrest, anything else to DrawMark. Nothing is
 * kept between calls, so Draw can also serve a caller that has only a context, a source and a
 * room.
 */
using System.Globalization;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;
using Avalonia.Media.Immutable;

namespace KEL.Desktop;

/// <summary>The crest of a football team, or one of the league's own marks, by the name that the game asks for.</summary>
public sealed class TeamLogo : Control
{
    public static readonly StyledProperty<string?> SourceProperty = AvaloniaProperty.Register<TeamLogo, string?>(nameof(Source));

    private const double Wide = 100, High = 110;
    private const string Shield = "M50 3L93 15V57C93 82 74 98 50 107C26 98 7 82 7 57V15Z";
    private const string Ball = "M8 50C22 20 78 20 92 50C78 80 22 80 8 50Z", Laces = "M30 50H70M38 41V59M50 41V59M62 41V59";

    /// <summary>
    /// The key is the team's name without folder and suffix. Emblems are written in the shield's
    /// coordinates and shrunk only when drawn. The small circles of the stingrays end 0.1 beside
    /// their start, since an arc whose two ends are the same point draws nothing.
    /// </summary>
    private static readonly Dictionary<string, (string Hue, string Second, string Emblem)> crests = new()
    {
        ["metro-sharks"] = ("#1B6FA8", "#BFE8F7",
            "M16 64C34 60 46 42 64 18C60 40 66 54 84 64ZM12 74Q22 66 32 74T52 74T72 74T90 74V82Q80 74 70 82T50 82T30 82T12 82Z"),
        ["bayfront-comets"] = ("#5A35B8", "#FFD35A",
            "M66 14L72 30L89 31L76 42L80 59L66 50L51 59L56 42L42 31L60 30ZM45 46L10 76L49 57ZM38 33L8 50L42 42ZM58 60L34 92L66 60Z"),
        ["lakeview-wolves"] = ("#3C4A5E", "#DDE6F2",
            "M16 14L37 31L50 27L63 31L84 14L81 50L67 65L50 90L33 65L19 50ZM30 45L45 53L33 55ZM70 45L55 53L67 55ZM44 74H56L50 81Z"),
        ["canyon-kings"] = ("#9C2F24", "#FFCB52", "M16 70L11 28L32 47L50 16L68 47L89 28L84 70ZM16 76H84V87H16ZM50 53L57 61L50 69L43 61Z"),
        ["motor-city-iron"] = ("#2E3138", "#FF8A3D", "M12 32H66C68 25 84 23 94 24C90 42 78 49 64 51V61H76V78H24V61H38V51C24 50 12 44 12 32Z"),
        ["sun-coast-stingrays"] = ("#0E8C8C", "#FFE7A8",
            "M50 14C64 22 78 38 95 48C78 52 64 57 57 64C55 75 60 84 73 92C54 91 46 78 44 64C36 57 22 52 5 48C22 38 36 22 50 14ZM40 36A3 3 0 1 0 40.100 36ZM60 36A3 3 0 1 0 60.100 36Z"),
        ["liberty-hawks"] = ("#1F3F8F", "#F5F2FA",
            "M50 42C40 27 22 18 4 20C9 34 18 44 30 50C25 53 20 53 14 53C24 63 36 67 44 65L39 84L50 78L61 84L56 65C64 67 76 63 86 53C80 53 75 53 70 50C82 44 91 34 96 20C78 18 60 27 50 42ZM50 20A8 8 0 0 1 58 28L64 33L55 36H45A8 8 0 0 1 50 20Z"),
        ["desert-valley-rattlers"] = ("#A8611C", "#FBE3B4",
            "M24 90C10 78 20 64 40 64H58C70 64 70 54 58 54H44C20 54 18 28 42 24L60 22C70 14 86 18 90 28L97 25L93 31L97 36L88 35C80 42 68 40 62 34L46 36C36 38 36 43 46 43H60C84 43 84 75 60 75H42C32 75 28 80 34 86Z"),
    };

    /// <summary>
    /// Without this a new Source would not repaint the control.
    /// </summary>
    static TeamLogo() => AffectsRender<TeamLogo>(SourceProperty);

    internal static IReadOnlyCollection<string> Teams => crests.Keys;

    /// <summary>"NPLTeams/metro-sharks-logo".</summary>
    public string? Source { get => GetValue(SourceProperty); set => SetValue(SourceProperty, value); }

    public override void Render(DrawingContext context) => Draw(context, Source, Bounds.Size);

    internal static void Draw(DrawingContext context, string? source, Size room)
    {
        if (string.IsNullOrEmpty(source))
            return;
        // The smaller ratio keeps the whole board in view: a room of 200 by 110 gives scale 1 and
        // a shift of 50 to the right.
        var scale = Math.Min(room.Width / Wide, room.Height / High);
        using (context.PushTransform(Matrix.CreateScale(scale, scale)
            * Matrix.CreateTranslation((room.Width - Wide * scale) / 2, (room.Height - High * scale) / 2)))
        {
            // The prefix is cut by its length and not compared, so a source must have at least
            // nine characters. "NPLTeams/metro-sharks-logo" becomes "metro-sharks"; a name the
            // table lacks gets a mark, where "halftime" wins over "game".
            if (crests.TryGetValue(source["NPLTeams/".Length..].Replace("-logo", ""), out var crest))
                DrawCrest(context, crest.Hue, crest.Second, crest.Emblem);
            else
                DrawMark(context, source.Contains("halftime") ? "HALFTIME" : source.Contains("game") ? "TITLE GAME" : "NPL");
        }
    }

    private static void DrawCrest(DrawingContext context, string hue, string second, string emblem)
    {
        var (light, dark) = (Color.Parse(hue), new ImmutableSolidColorBrush(Colors.Black, 0.28));
        context.DrawGeometry(new ImmutableSolidColorBrush(light), new Pen(Brush.Parse(second), 5, lineJoin: PenLineJoin.Round), Geometry.Parse(Shield));
        // The clip keeps the shade on the right half and the line near the foot inside the
        // shield's curved edge.
        using (context.PushGeometryClip(Geometry.Parse(Shield)))
        {
            context.FillRectangle(dark, new Rect(50, 0, 50, High));
            context.DrawGeometry(null, new Pen(Brush.Parse(second), 2), Geometry.Parse("M7 92H93"));
        }
        // At 0.7 the emblem fits within the shield, and the shift of 15 keeps it centred: 50 * 0.7
        // + 15 = 50.
        using (context.PushTransform(Matrix.CreateScale(0.7, 0.7) * Matrix.CreateTranslation(15, 16)))
        {
            // The shadow goes first so that the emblem covers it; its 4 units shrink to 2.8 on the
            // board.
            using (context.PushTransform(Matrix.CreateTranslation(0, 4)))
                context.DrawGeometry(dark, null, Geometry.Parse(emblem));
            context.DrawGeometry(Brush.Parse(second), null, Geometry.Parse(emblem));
        }
    }

    private static void DrawMark(DrawingContext context, string text)
    {
        // The turn of about 20 degrees is around the board's corner, so the shift brings the
        // ball's centre back to roughly 50, 50.
        using (context.PushTransform(Matrix.CreateRotation(-0.35) * Matrix.CreateTranslation(-14, 20)))
        {
            context.DrawGeometry(Brush.Parse("#C4622D"), new Pen(Brushes.White, 3), Geometry.Parse(Ball));
            context.DrawGeometry(null, new Pen(Brushes.White, 4, lineCap: PenLineCap.Round), Geometry.Parse(Laces));
        }
        var drawn = new FormattedText(text, CultureInfo.InvariantCulture, FlowDirection.LeftToRight,
            new Typeface(Look.Font("BroadcastFont")), text.Length > 3 ? 24 : 40, Brushes.White);
        // The plate takes its width from the measured text, 7 to spare on either side, and is
        // drawn after the ball to cover its lower part.
        context.DrawRectangle(Brush.Parse("#16204A"), new Pen(Brushes.White, 2),
            new Rect(50 - drawn.Width / 2 - 7, 74, drawn.Width + 14, drawn.Height + 2), 5, 5);
        context.DrawText(drawn, new Point(50 - drawn.Width / 2, 76));
    }
}
