using System.Collections;

namespace KEL;

/// <summary>Things as they look when the artist wears them.</summary>
public sealed partial class ShopManager
{
    private const int RailPlaces = 6;

    private KELDressingThumbnails? pictures;
    private Routine? drawing;

    /// <summary>The dearest garment that is listed and not the artist's yet, with its price.</summary>
    public UiImage Dummy { get; private set; } = null!;
    public UiText DummyPrice { get; private set; } = null!;

    /// <summary>What else could be the artist's: one of each kind, then the next of each.</summary>
    public UiImage[] Rail { get; private set; } = [];

    protected override void Destroyed() => pictures?.Dispose();

    /// <summary>A picture a frame, so that nobody waits for them: first what hangs beside the artist, then the list.</summary>
    private IEnumerator DrawPictures()
    {
        if (SaveCharacter.OfPlayer is not { } artist)
            yield break;
        yield return null;
        pictures ??= new(artist);
        var wardrobe = artist.GetAllClothingItems().DistinctBy(item => item.Name).ToDictionary(item => item.Name);
        var worn = ShopContainer.Children.OfType<ShopEntry>().Where(entry => wardrobe.TryGetValue(entry.Title, out var item) && item.PartsFor(Attributes.gender).Count > 0).ToArray();
        var offered = worn.Where(entry => !entry.IsOwned).ToArray();
        var dearest = offered.Where(entry => !wardrobe[entry.Title].IsAccessory).MaxBy(entry => entry.Item.basecost);
        // Nobody hangs up an instrument.
        var others = offered.Where(entry => entry != dearest && entry.Item.category != "Instrument")
            .GroupBy(entry => entry.Item.category).SelectMany(kind => kind.Index()).OrderBy(entry => entry.Index).Select(entry => entry.Item).ToArray();

        (Dummy.Picture, DummyPrice.Text) = (Hang(dearest), dearest?.PurchasePrice ?? "");
        for (var place = 0; place < Rail.Length; place++)
        {
            yield return null;
            Rail[place].Picture = Hang(others.ElementAtOrDefault(place));
        }
        foreach (var entry in worn)
        {
            yield return null;
            entry.Picture = pictures.Get(entry.Title, Request(entry));
        }

        KELDressingThumbnails.Request Request(ShopEntry entry) => KELDressingThumbnails.Request.Of(wardrobe[entry.Title], Attributes.gender);

        Picture? Hang(ShopEntry? entry) => entry is null ? null
            : pictures.Get("rail:" + entry.Title, Request(entry) with { Hangs = KELDressingThumbnails.Hanger.FromItsFront })?.Picture;
    }
}
