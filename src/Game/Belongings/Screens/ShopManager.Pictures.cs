using System.Collections;

namespace KEL;

/// <summary>Things as they look when the artist wears them.</summary>
public sealed partial class ShopManager
{
    private const int RailPlaces = 6;

    /// <summary>What is still to be hung up.</summary>
    private readonly Queue<Action> hanging = [];

    private KELDressingThumbnails? pictures;
    private Routine? drawing;

    /// <summary>The dearest garment that is listed and not the artist's yet, with its price.</summary>
    public UiImage Dummy { get; private set; } = null!;
    public UiText DummyPrice { get; private set; } = null!;

    /// <summary>What else could be the artist's: one of each kind, then the next of each.</summary>
    public UiImage[] Rail { get; private set; } = [];

    protected override void Destroyed() => pictures?.Dispose();

    /// <summary>One picture after the other, so that nobody waits for them: first what hangs beside the artist, then the list.</summary>
    private IEnumerator DrawPictures()
    {
        if (SaveCharacter.OfPlayer is not { } artist)
            yield break;
        yield return null;
        pictures ??= new(artist);
        var wardrobe = artist.GetAllClothingItems().DistinctBy(item => item.Name).ToDictionary(item => item.Name);
        var worn = ShopContainer.Children.OfType<ShopEntry>()
            .Where(entry => wardrobe.TryGetValue(entry.Title, out var item) && item.PartsFor(Attributes.gender).Count > 0).ToArray();
        var offered = worn.Where(entry => !entry.IsOwned).ToArray();
        var dearest = offered.Where(entry => !wardrobe[entry.Title].IsAccessory).MaxBy(entry => entry.Item.basecost);
        // Nobody hangs up an instrument.
        var others = offered.Where(entry => entry != dearest && entry.Item.category != "Instrument")
            .GroupBy(entry => entry.Item.category).SelectMany(kind => kind.Index()).OrderBy(entry => entry.Index).Select(entry => entry.Item).ToArray();

        // Beside a list of instruments or homes the clothes stay where they are.
        if (worn.Any(entry => entry.Item.category != "Instrument"))
        {
            hanging.Clear();
            if (dearest is null)
                (Dummy.Picture, DummyPrice.Text) = (null, "");
            else
                hanging.Enqueue(() => Hang(dearest, KELDressingThumbnails.Hanger.OnDummy, picture => (Dummy.Picture, DummyPrice.Text) = (picture, dearest.PurchasePrice)));
            foreach (var empty in Rail.Skip(others.Length))
                empty.Picture = null;
            foreach (var (place, entry) in Rail.Zip(others))
                hanging.Enqueue(() => Hang(entry, KELDressingThumbnails.Hanger.FromItsFront, picture => place.Picture = picture));
        }
        var listed = new Queue<ShopEntry>(worn);
        while (hanging.Count + listed.Count > 0)
        {
            do
                yield return null;
            while (pictures.IsBusy);
            if (hanging.TryDequeue(out var hang))
                hang();
            else if (listed.Dequeue() is var entry)
                pictures.Ask(entry.Title, Request(entry), picture => entry.Picture = picture);
        }

        KELDressingThumbnails.Request Request(ShopEntry entry) => KELDressingThumbnails.Request.Of(wardrobe[entry.Title], Attributes.gender);

        void Hang(ShopEntry entry, KELDressingThumbnails.Hanger hanger, Action<Picture?> show) =>
            pictures.Ask($"{hanger}:{entry.Title}", Request(entry) with { Hangs = hanger }, picture => show(picture.Picture));
    }
}
