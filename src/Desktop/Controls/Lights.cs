using Avalonia;
using Avalonia.Media;

namespace KEL.Desktop;

/// <summary>A column of small lights, lit from below as far as the value reaches. The last one waits for all of it.</summary>
public class Lights : Bar
{
    private const double Step = 13;
    private const double Gap = 3.5;

    public override void Render(DrawingContext context)
    {
        var count = Math.Max((int)((Bounds.Height + Gap) / Step), 1);
        var lit = Value >= Maximum ? count : (int)Math.Ceiling((count - 1) * Math.Max(Value / Maximum, 0));
        for (var light = 0; light < count; light++)
        {
            var place = new Rect(0, Bounds.Height - (light + 1) * Step + Gap, Bounds.Width, Step - Gap);
            using (context.PushOpacity(light < lit ? 0.6 + 0.4 * light / count : 1))
                context.DrawRectangle(light < lit ? Hue : Track, null, new RoundedRect(place, 2));
        }
    }
}
