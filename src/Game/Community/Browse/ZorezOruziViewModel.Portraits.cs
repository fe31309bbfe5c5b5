/*
 * Gives the card of a discovered artist a drawn figure, or the artist's picture when there is no
 * snapshot, the drawing yields nothing or it takes over 12 seconds. LoadDiscoveryPortrait enters a
 * load for the card, the screen's tick runs TickPortraits to end the waiting, and ReleasePortrait
 * removes the entry. An answer counts while its load is still the one entered for the card.
 */
namespace KEL;

/// <summary>Artists who can be discovered are shown as their figure; where that can't be drawn soon, by their picture.</summary>
public sealed partial class ZorezOruziViewModel
{
    private const double PortraitPatience = 12;

    private readonly Dictionary<ZorezOruziDiscoveryArtistCard, DiscoveryPortraitLoad> discoveryPortraits = [];

    private sealed class DiscoveryPortraitLoad
    {
        public ZorezOruziProfileImageScope? AvatarScope { get; set; }
        public bool CharacterPending { get; set; }

        /// <summary>From this real time on nobody waits for the figure any more.</summary>
        public double Due { get; set; }
    }

    private void LoadDiscoveryPortrait(ZorezOruziDiscoveryArtistCard card, ZorezOruziDiscoveryItem item)
    {
        // A second load for the same card replaces the first, whose answers IsCurrent then
        // refuses. One asked for at 100 is due at 112.
        var load = discoveryPortraits[card] = new() { CharacterPending = true, Due = FrameClock.Real + PortraitPatience };
        if (ZorezOruziCollectionArtwork.TryArtistSnapshot(item, ImageScopeKey, IsWanted, out var snapshot))
            ArtistAvatarRenderService.RequestAvatar(snapshot, Take);
        else
            LoadAvatar(card, load);

        bool IsWanted() => load.CharacterPending && IsCurrent(card, load);

        void Take(ImageSource? figure)
        {
            if (!IsWanted())
                return;
            load.CharacterPending = false;
            if (figure is null)
                LoadAvatar(card, load);
            else
                card.SetCharacter(figure);
        }
    }

    private bool IsCurrent(ZorezOruziDiscoveryArtistCard card, DiscoveryPortraitLoad load) => Alive() && discoveryPortraits.GetValueOrDefault(card) == load;

    private void TickPortraits()
    {
        foreach (var (card, load) in discoveryPortraits)
        {
            // LoadAvatar changes the load but not the dictionary, so it may be called inside this
            // loop.
            if (load.CharacterPending && load.Due <= FrameClock.Real)
                LoadAvatar(card, load);
        }
    }

    private void LoadAvatar(ZorezOruziDiscoveryArtistCard card, DiscoveryPortraitLoad load)
    {
        // From here on a late figure is refused by Take and can't replace the picture.
        load.CharacterPending = false;
        if (load.AvatarScope is not null)
            return;
        load.AvatarScope = new(uid, () => IsCurrent(card, load), premultiply: true);
        load.AvatarScope.Load(card.Artist.avatar_url, image => card.SetAvatar(image?.Source));
    }

    private void ReleasePortrait(ZorezOruziDiscoveryArtistCard card)
    {
        card.SetAvatar(null);
        card.SetCharacter(null);
        // Removing the entry comes before disposing, so the load is no longer current by then.
        if (discoveryPortraits.Remove(card, out var load))
            load.AvatarScope?.Dispose();
    }
}
