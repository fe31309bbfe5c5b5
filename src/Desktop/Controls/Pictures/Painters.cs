using KEL.Art;
using KEL.Engine;
using SkiaSharp;

namespace KEL.Desktop;

/// <summary>Draws the pictures that the game asks for by name and that no file has.</summary>
internal static class Painters
{
    private const string Merch = "Merch/", Print = " print", Logos = "logos/",
        Loading = "ZovoRidira/loading_placeholder", Lost = "ZovoRidira/error_placeholder";
    private const string PurpleLights = "deep_blue_purple_abstract_gradient_background";

    /// <summary>"Merch/Shirt", "Merch/Shirt #1FA8A0" or, where a logo goes on it, "Merch/Shirt print"; a record label's "logos/Empire"; else a cover of the list.</summary>
    public static Picture? Paint(string name)
    {
        if (name is Loading or Lost)
        {
            using var standIn = StandIn.Draw(isLost: name == Lost);
            return Named(name, standIn);
        }
        if (name == PurpleLights)
        {
            using var lights = Art.PurpleLights.Draw();
            return Named(name, lights);
        }
        if (name.StartsWith(Logos, StringComparison.Ordinal))
        {
            using var logo = Art.Pictures.Logo(name[Logos.Length..], "");
            return Named(name, logo);
        }
        if (!name.StartsWith(Merch, StringComparison.Ordinal))
            return NamedCovers.Load(name);
        var parts = name[Merch.Length..].Split(' ', 2);
        if (!Product.Kinds.Contains(parts[0]))
            return null;
        using var drawn = name.EndsWith(Print, StringComparison.Ordinal) ? Product.DrawPrint(parts[0]) : Product.Draw(parts[0], parts.ElementAtOrDefault(1));
        return Named(name, drawn);
    }

    private static Picture Named(string name, SKBitmap drawn) => new(drawn.Width, drawn.Height, drawn.Bytes) { Name = name };
}
