/*
 * Paints the sleeve's sign large around 500,460 on one of four grounds: a slope (0), a disc (1), a
 * floor (2) or rays (3). The ground goes down first, then a shadow, then the sign, since later
 * paint covers earlier. The floor kind returns early with an oval shadow and an upright sign; the
 * others lay a flat copy under a slightly turned one.
 */
namespace KEL.Art;

/// <summary>The thing that the title speaks of, large, with a hard shadow.</summary>
internal static class OneSign
{
    public static Words Draw(Sleeve s)
    {
        var (canvas, colours, dice) = (s.Canvas, s.Colours, s.Dice);
        var (ground, height, turn) = (colours.Ground, dice.Between(540, 700), dice.Around(0, 9));
        var detail = SignColours.DetailOn(ground, colours);
        // A dark sleeve takes Two outright; otherwise Light serves only while it stands out from
        // the ground.
        var second = colours.IsDark ? colours.Two : colours.Light.Contrast(ground) > 1.25f ? colours.Light : colours.Two;
        var main = colours.One.Contrast(ground) > 1.5f ? colours.One : colours.Against(ground)[0];
        var sign = new SignColours(main, second, detail, colours.Two, colours.Three);

        var kind = dice.Index(4);
        canvas.Paint(kind == 0 ? Brush.Slope(0, 0, 0, 1000, ground, ground.Mix(colours.Two, .75)) : Brush.Fill(ground));
        if (kind == 1)
            canvas.Disc(500, 470, 340, Brush.Fill(colours.Two));
        if (kind == 3)
            Portrait.DrawRays(canvas, 500, 470, 12, dice.Between(0, 30), Brush.Fill(ground.Mix(colours.Two, .4)));

        if (kind == 2)
        {
            canvas.Box(0, 640, 1000, 360, Brush.Fill(ground.Mix(colours.Dark, .55)));
            using (var shadow = Brush.Fill(colours.Dark, .45))
                canvas.DrawOval(510, 460 + height * .47f, height * .4f, height * .055f, shadow);
            SignPainter.Draw(canvas, s.Sign, 500, 460, height, sign);
            return "botc bot small corner";
        }
        // The offset grows with the sign: at height 600 the copy lies 27 right and 33 down. It
        // needs the same turn as the sign, or the shadow's edges would not run parallel to it.
        SignPainter.DrawFlat(canvas, s.Sign, 500 + height * .045f, 460 + height * .055f, height,
            colours.Dark.Contrast(ground) > 1.3f ? colours.Dark : ground.Black(.5), turn);
        SignPainter.Draw(canvas, s.Sign, 500, 460, height, sign, turn);
        return "botc bot small corner";
    }
}
