/*
 * Feeds the view of one card with a title, its pictures and two sleeve colours. Pictures come
 * later than the card itself: SetPreferredCover, SetCharacterCover and RefreshCover store what has
 * come and then notify the bindings. The colours are worked out on reading, from two palettes kept
 * here, so a change to a palette or to Artwork has to end in RefreshSleeves.
 */
using System.Windows.Input;

namespace KEL;

/// <summary>A collection, or a single release, in its sleeve.</summary>
public sealed class ZorezOruziCollectionCard : Observable
{
    private const double PictureWidth = 152;

    private ZorezOruziCoverPalette? preferredPalette, coverPalette;

    public ZorezOruziCollection? Collection { get; init; }

    /// <summary>Which of the game's own pictures lies beneath all others.</summary>
    public string Artwork
    {
        get;
        set
        {
            field = value;
            RefreshSleeves();
        }
    } = "new";

    /// <summary>An address. Who changes it says so by <see cref="RefreshCover"/>.</summary>
    public string? Cover
    {
        get;
        set
        {
            field = value;
            RefreshCoverPalette();
        }
    }

    public ICommand? OpenCommand { get; init; }
    public ImageSource? CharacterCover { get; private set; }
    public ImageSource? PreferredCover { get; private set; }

    public string Title => Collection?.title ?? "Community music";
    public string? Subtitle => Collection?.track?.artist?.display_name;
    public bool HasSubtitle => !string.IsNullOrEmpty(Subtitle);
    public bool HasCharacterCover => CharacterCover is not null;
    public bool HasPreferredCover => PreferredCover is not null;
    /// <summary>
    /// The preferred cover's colours win over those of the address, and those over the artwork's.
    /// With neither palette, the default "new" isn't in the artwork table and gives Gold.
    /// </summary>
    public ZorezOruziCoverPalette SleevePalette => preferredPalette ?? coverPalette ?? ZorezOruziCoverPalette.ForArtwork(Artwork);
    public string SleeveLight => SleevePalette.Light;
    public string SleeveDark => SleevePalette.Dark;
    public double CharacterScale => ZorezOruziCollectionArtwork.Placement(Collection, PictureWidth).Scale;
    public double CharacterX => ZorezOruziCollectionArtwork.Placement(Collection, PictureWidth).X;
    public double CharacterY => ZorezOruziCollectionArtwork.Placement(Collection, PictureWidth).Y;

    private string Identity => Collection?.collection_id ?? Artwork;

    /// <param name="texture">The picture behind the image; the sleeve takes its colours.</param>
    public void SetPreferredCover(ImageSource? image, Picture? texture)
    {
        PreferredCover = image;
        // Without an image its palette goes too, even if a texture was passed, so the colours fall
        // back to the address or the artwork.
        preferredPalette = image is null ? null : ZorezOruziCoverPalette.FromTexture(texture, Identity);
        RefreshSleeves();
        Notify(nameof(PreferredCover), nameof(HasPreferredCover));
    }

    public void SetCharacterCover(ImageSource? image)
    {
        CharacterCover = image;
        Notify(nameof(CharacterCover), nameof(HasCharacterCover));
    }

    /// <summary>The picture of an address has come, or the card has lost its own.</summary>
    public void RefreshCover(string? url)
    {
        // An arrived address is offered to card after card, so one that isn't this card's is
        // ignored. Null matches a card whose Cover was set to null.
        if (url != Cover)
            return;
        RefreshCoverPalette();
        Notify(nameof(Cover));
    }

    private void RefreshCoverPalette()
    {
        // Until the picture of the address is loaded this gives null; RefreshCover runs it again
        // once the picture has come.
        coverPalette = ResourceImageConverter.TryGetLoadedTexture(Cover, out var texture) ? ZorezOruziCoverPalette.FromTexture(texture, Identity) : null;
        RefreshSleeves();
    }

    private void RefreshSleeves() => Notify(nameof(SleeveLight), nameof(SleeveDark));
}
