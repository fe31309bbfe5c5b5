/*
 * Composes an ordinary picture first and then has OilPaint repaint s.Picture as if in oil. Solo
 * acts outside classical music mostly get a portrait, and the rest get sea or clouds.
 */
namespace KEL.Art;

/// <summary>A portrait, the sea or clouds in oil.</summary>
internal static class OilPainting
{
    public static Words Draw(Sleeve s)
    {
        if (s.IsSolo && s.Genre.Name != "Classical" && s.Dice.Chance(.75))
        {
            Glow.DrawBlots(s, s.Colours.Ground);
            using (var figure = s.Figure(500, 490, 2.75f))
                s.Lay(figure);
            // Recolouring comes before the repainting, so the strokes pick up the sleeve's own
            // colours.
            Pixels.Map(s.Picture, .28f, s.Colours.Dark, s.Colours.One, s.Colours.Two, s.Colours.Light);
            OilPaint.Repaint(s.Picture, s.Dice, .62f, 2.6f);
        }
        else
        {
            using (var picture = Scenery.Draw(s, s.Dice.Pick("sea", "clouds")))
                s.Lay(picture);
            OilPaint.Repaint(s.Picture, s.Dice, .85f);
        }
        return "none small corner bot";
    }
}
