using Avalonia;
using KEL.Art;
using SkiaSharp;

namespace KEL.Desktop;

using Act = KEL.Art.Act;

/// <summary>Covers and portraits: drawn once at full size, kept as a file, and made smaller for lists.</summary>
public abstract class SquarePictureView : PictureView
{
    public static readonly StyledProperty<string?> AddressProperty = AvaloniaProperty.Register<SquarePictureView, string?>(nameof(Address));

    protected SquarePictureView() => this.WhileOpen(() => ResourceImageConverter.OnImageLoaded += Take, () => ResourceImageConverter.OnImageLoaded -= Take);

    /// <summary>Where on the web somebody's own picture lies. Until it has come, and where none can be had, the drawn one stands in.</summary>
    public string? Address { get => GetValue(AddressProperty); set => SetValue(AddressProperty, value); }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property == AddressProperty)
            Renew();
    }

    /// <summary>As large as its room allows; with one side given the other follows.</summary>
    protected override Size MeasureOverride(Size availableSize)
    {
        var side = Math.Min(availableSize.Width, availableSize.Height);
        return double.IsFinite(side) ? new(side, side) : default;
    }

    protected override PixelSize Fit(PixelSize view)
    {
        var side = Math.Min(Math.Max(view.Width, view.Height), Pictures.Side);
        return new(side, side);
    }

    /// <summary>What a screen tells of an act goes before what the career knows.</summary>
    internal static Act ActOf(string name, string? genre, int members, string? genders)
    {
        var act = ActBook.Find(name) ?? ActBook.Stranger(name, genre, genders);
        return members == 0 && genders is null ? act : act with { Members = Math.Max(1, members), Genders = genders ?? act.Genders };
    }

    /// <summary>An act with its people: the player's own face where it is theirs.</summary>
    /// <param name="photo">The face of a career that isn't open.</param>
    protected static Subject Portrait(Act act, string? photo = null)
    {
        if (photo is null && GameManager.isGameActive && (act.Name == GameManager.bandName || act.Name == GameManager.playerName))
        {
            photo = ImageController.ProfilePath;
            if (act.Members > 1 && File.Exists(photo))
                return Together(act, photo);
        }
        if (photo is null || !File.Exists(photo) || OwnPicture.Of(photo) is null)
            return Drawn(act.ToString(), Pictures.GroundOf(act), () => Pictures.Portrait(act));
        return new($"{act} {photo} {File.GetLastWriteTimeUtc(photo).Ticks}", Pictures.GroundOf(act), size =>
        {
            using var person = SKBitmap.Decode(photo);
            if (person is null)
                return PictureFiles.Get(act.ToString(), size.Width, () => Pictures.Portrait(act));
            var whole = Pictures.Portrait(act, person);
            if (size.Width == whole.Width)
                return whole;
            using (whole)
                return whole.Resize(new SKImageInfo(size.Width, size.Height, SKColorType.Bgra8888, SKAlphaType.Premul), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        });
    }

    /// <summary>The player's band, with the player in front.</summary>
    /// <param name="face">The player's own picture, which is new with every change of their looks.</param>
    private static Subject Together(Act act, string face)
    {
        if (GameManager.ActiveChar is null)
            return Drawn(act.ToString(), Pictures.GroundOf(act), () => Pictures.Portrait(act));
        Person[] people = [.. Bandmate.All.Take(Pictures.MostOnPortrait - 1).Select(mate => Person.Of(mate.Name, mate.Gender)), Person.Of(act.Name, null)];
        var key = $"{act} {face} {File.GetLastWriteTimeUtc(face).Ticks} {string.Join("; ", people.SkipLast(1))}";
        return new(key, Pictures.GroundOf(act), size => PictureFiles.Get(key, size.Width, () =>
        {
            SKBitmap[] pictures = [.. people.Select((person, at) => Portrayal.Bust(person, turn: at == people.Length - 1 ? 0 : at % 2 == 0 ? -14 : 14))];
            var band = Pictures.Portrait(act, pictures);
            foreach (var picture in pictures)
                picture.Dispose();
            return band;
        }));
    }

    /// <summary>The picture of the address, if it is there.</summary>
    protected Subject? Fetched()
    {
        if (string.IsNullOrEmpty(Address) || ResourceImageConverter.Convert(Address, "nullonerror")?.Picture is not { } picture)
            return null;
        var fetched = FetchedPicture.Of(picture);
        return new($"web {fetched.Id}", fetched.Ground, size => fetched.Draw(size.Width));
    }

    private protected static Subject Own(OwnPicture own) => new(own.Key, own.Ground, size => own.Draw(size.Width)) { GroundMade = () => own.Ground };

    private void Take(string address)
    {
        if (address == Address)
            Renew();
    }

    protected static Subject Drawn(string key, SKColor ground, Func<SKBitmap> draw) =>
        new(key, ground, size => PictureFiles.Get(key, size.Width, draw));
}
