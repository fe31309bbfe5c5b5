/*
 * Feeds the view of one artist card, whose picture can be a figure, an avatar or a placeholder.
 * SetCharacter and SetAvatar may come in either order: both end in PortraitChanged, and flags
 * derived from the two pictures decide which one shows, the figure first. The texts and the
 * figure's place are worked out on reading from what the card was made with.
 */
using System.Windows.Input;

namespace KEL;

/// <summary>An artist to be discovered: as their figure, their picture, or the first letter of their name.</summary>
public sealed class ZorezOruziDiscoveryArtistCard : Observable
{
    /// <summary>
    /// Raised is a tenth of PictureWidth and is taken off the figure's Y alone.
    /// </summary>
    private const double PictureWidth = 108, Raised = 10.8;

    public required ZorezOruziArtist Artist { get; init; }
    public long? PublicTrackCount { get; init; }

    /// <summary>Tells where the figure stands in its picture.</summary>
    public ZorezOruziCollection? PortraitRecipe { get; init; }
    public ICommand? OpenCommand { get; init; }
    public ImageSource? Avatar { get; private set; }
    public ImageSource? Character { get; private set; }

    public string Name => string.IsNullOrWhiteSpace(Artist.display_name) ? "Community artist" : Artist.display_name;
    public string Handle => ZorezOruziHandles.Label(Artist.handle);
    public bool HasHandle => Handle != "";
    /// <summary>
    /// Comparing null gives false, so an unknown count hides the text, while 0 still counts as
    /// known.
    /// </summary>
    public bool HasTrackCount => PublicTrackCount >= 0;
    public string TrackCountText => HasTrackCount ? ZorezOruziCountDisplay.Compact(PublicTrackCount) + (PublicTrackCount == 1 ? " song" : " songs") : "";

    /// <summary>Behind the figure.</summary>
    public string BackingColor => ZorezOruziCard.ColorOf(Artist.artist_id);
    public bool HasAvatar => Avatar is not null;
    public bool HasCharacter => Character is not null;
    public bool ShowAvatar => HasAvatar && !HasCharacter;
    public bool ShowPlaceholder => !HasAvatar && !HasCharacter;
    public double CharacterScale => ZorezOruziCollectionArtwork.Placement(PortraitRecipe, PictureWidth).Scale;
    public double CharacterX => ZorezOruziCollectionArtwork.Placement(PortraitRecipe, PictureWidth).X;
    public double CharacterY => ZorezOruziCollectionArtwork.Placement(PortraitRecipe, PictureWidth).Y - Raised;

    public void SetCharacter(ImageSource? image)
    {
        Character = image;
        PortraitChanged();
    }

    public void SetAvatar(ImageSource? image)
    {
        Avatar = image;
        PortraitChanged();
    }

    /// <summary>
    /// All six names go out for either picture, because a new figure also hides the avatar and the
    /// placeholder.
    /// </summary>
    private void PortraitChanged()
    {
        Notify(nameof(Avatar), nameof(HasAvatar), nameof(Character), nameof(HasCharacter), nameof(ShowAvatar), nameof(ShowPlaceholder));
    }
}
