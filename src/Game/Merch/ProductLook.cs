namespace KEL;

/// <summary>How a product looks: as all of its kind, or in the player's colour and with their logo.</summary>
public sealed class ProductLook
{
    private ProductLook()
    {
    }

    /// <summary>A product that is being designed.</summary>
    internal ProductLook(Picture? picture) => Picture = picture is null ? null : new ImageSource(picture);

    /// <summary>The kind of a product that looks like all of its kind.</summary>
    public string? Kind { get; private init; }

    /// <summary>The picture of a product that looks like no other.</summary>
    public ImageSource? Picture { get; private init; }

    /// <summary>The record whose cover is on its sleeve.</summary>
    public Discs? Album { get; internal init; }

    /// <summary>As the shops show it.</summary>
    public static ProductLook Of(MerchInventory product) => product.hasLogo && ImageController.PathOf(FileOf(product.rowid)) is var path && File.Exists(path)
        ? new() { Picture = ResourceImageConverter.Convert(path, "nullonerror") }
        : new()
        {
            Kind = product.ProductType,
            Album = HasSleeve(product.ProductType) ? Discs.FindInAll(product.DiscRowid) : null
        };

    /// <summary>There is room for a cover.</summary>
    internal static bool HasSleeve(string? type) => type is "CD" or "Vinyl";

    public static ProductLook OfKind(string? type) => new() { Kind = type };

    internal static string FileOf(int rowid) => $"Merch/Merch {rowid}.png";

    /// <param name="colour">None leaves the kind's own.</param>
    /// <returns>None for a kind that has no picture.</returns>
    internal static Picture? Design(string? type, Rgba? colour, Picture? logo)
    {
        if (Assets.Picture($"Merch/{type}{(colour is { } chosen ? " #" + HexColor.Write(chosen) : "")}") is not { } plain)
            return null;
        var picture = new Picture(plain.Width, plain.Height, [.. plain.Pixels]);
        if (logo is not null && Assets.Picture($"Merch/{type} print") is { } place)
            Print(logo, place, picture);
        return picture;
    }

    /// <summary>Lays a logo of any shape into the middle of its place, as large as that allows. Folds darken it with the cloth.</summary>
    private static void Print(Picture logo, Picture place, Picture on)
    {
        var (left, top, width, height) = Bounds(place);
        var scale = Math.Min((float)width / logo.Width, (float)height / logo.Height);
        var small = scale < 1 ? Pictures.Shrink(logo, (int)(Math.Max(logo.Width, logo.Height) * scale)) : logo;
        var (printed, tall) = ((int)(logo.Width * scale), (int)(logo.Height * scale));
        var (x, y) = (left + (width - printed) / 2, top + (height - tall) / 2);
        for (var row = 0; row < tall; row++)
        {
            for (var column = 0; column < printed; column++)
            {
                var to = ((y + row) * on.Width + x + column) * 4;
                var from = (row * small.Height / tall * small.Width + column * small.Width / printed) * 4;
                var ink = small.Pixels[from + 3] * place.Pixels[to + 3] / 255;
                for (var part = 0; part < 3; part++)
                    on.Pixels[to + part] = (byte)((on.Pixels[to + part] * (255 - ink) + small.Pixels[from + part] * place.Pixels[to + part] / 255 * ink) / 255);
            }
        }
    }

    private static (int Left, int Top, int Width, int Height) Bounds(Picture place)
    {
        var inked = Enumerable.Range(0, place.Width * place.Height).Where(pixel => place.Pixels[pixel * 4 + 3] > 127).ToList();
        var (left, right) = (inked.Min(pixel => pixel % place.Width), inked.Max(pixel => pixel % place.Width));
        var (top, bottom) = (inked[0] / place.Width, inked[^1] / place.Width);
        return (left, top, right - left + 1, bottom - top + 1);
    }
}
