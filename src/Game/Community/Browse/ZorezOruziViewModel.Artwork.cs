/*
 * Loads the covers of collection cards and keeps the home busy until they are there.
 * BeginHomeArtwork opens a round; LoadArtworkOf adds a card's load to homeArtworkPending and an
 * address still to come to homeArtworkUrls; EndHomeArtwork, RefreshCovers and GiveUp take them off
 * again. When both are down to nothing, or TickHomeArtwork finds the deadline passed,
 * RevealHomeArtwork ends the round. A card tries its preferred cover first and then a figure, and
 * collectionCoverScopes holds what has to be disposed for it.
 */
namespace KEL;

/// <summary>The covers of collections. On the home all cards appear together, as soon as their covers are there.</summary>
public sealed partial class ZorezOruziViewModel
{
    private const double ArtworkPatience = 12;

    private readonly Dictionary<ZorezOruziCollectionCard, ZorezOruziProfileImageScope> collectionCoverScopes = [];
    private readonly HashSet<string> homeArtworkUrls = [];
    private bool preparingHomeArtwork;
    /// <summary>
    /// With two cards the pending count goes from 1 to 3, and three ends bring it to 0. The
    /// generation changes when a round starts and when it stops, so ends from an older round don't
    /// count.
    /// </summary>
    private int homeArtworkGeneration, homeArtworkPending;
    private double homeArtworkDeadline;

    /// <returns>By which <see cref="EndHomeArtwork"/> knows what has ended; the home's own answer counts as one.</returns>
    private int BeginHomeArtwork()
    {
        (preparingHomeArtwork, homeArtworkPending, homeArtworkDeadline) = (true, 1, FrameClock.Real + ArtworkPatience);
        homeArtworkUrls.Clear();
        return ++homeArtworkGeneration;
    }

    private void EndHomeArtwork(int generation)
    {
        if (!preparingHomeArtwork || generation != homeArtworkGeneration || !Alive() || !IsHome)
            return;
        homeArtworkPending--;
        RevealIfReady();
    }

    private void TickHomeArtwork()
    {
        if (!preparingHomeArtwork || !IsHome)
            return;
        // Copied first, because GiveUp takes addresses out of the set.
        foreach (var url in homeArtworkUrls.Where(ResourceImageConverter.HasImageFailed).ToArray())
            GiveUp(url);
        if (FrameClock.Real >= homeArtworkDeadline)
            RevealHomeArtwork();
        else
            RevealIfReady();
    }

    private void RevealIfReady()
    {
        if (homeArtworkPending == 0 && homeArtworkUrls.Count == 0)
            RevealHomeArtwork();
    }

    private void RevealHomeArtwork()
    {
        // At the deadline some addresses may be left; their cards fall back before the home is
        // shown.
        foreach (var url in homeArtworkUrls.ToArray())
            GiveUp(url);
        StopHomeArtwork();
        SetBusy(false);
        // A shuffle asked for while the covers were loading starts here, once the round is closed.
        if (sceneShuffleRequested)
            StartSceneShuffle();
    }

    private void StopHomeArtwork()
    {
        preparingHomeArtwork = false;
        homeArtworkGeneration++;
        homeArtworkUrls.Clear();
    }

    /// <summary>Its cards show the game's own picture.</summary>
    private void GiveUp(string url)
    {
        homeArtworkUrls.Remove(url);
        foreach (var card in BrowseCards.Where(card => card.Cover == url))
        {
            // The setter works out the sleeve's colours but doesn't announce Cover.
            // RefreshCover(null) does, since null now matches.
            card.Cover = null;
            card.RefreshCover(null);
        }
    }

    /// <summary>A picture from the web has come.</summary>
    private void RefreshCovers(string url)
    {
        if (CollectionCover == url)
            OnPropertyChanged(nameof(CollectionCover));
        foreach (var card in BrowseCards)
            card.RefreshCover(url);
        // Remove gives true just for an address that was awaited, so other pictures don't set off
        // the check.
        if (preparingHomeArtwork && homeArtworkUrls.Remove(url))
            RevealIfReady();
    }

    private void LoadArtworkOf(ZorezOruziCollectionCard card)
    {
        // Fixed now, because the request, the round and the page may have changed by the time a
        // picture comes.
        var (own, generation, isAwaited) = (request, homeArtworkGeneration, preparingHomeArtwork && IsHome);
        if (isAwaited)
        {
            homeArtworkPending++;
            // An address is waited for only if its picture is neither loaded nor failed.
            if (card.Cover is { } url && ResourceImageConverter.Convert(url, "nullonerror") is null && !ResourceImageConverter.HasImageFailed(url))
                homeArtworkUrls.Add(url);
        }
        LoadCollectionCardArtwork(card, IsWanted, () =>
        {
            if (isAwaited)
                EndHomeArtwork(generation);
        });

        // Once the home is revealed, an awaited picture that comes late is dropped and doesn't
        // change a card on show. A dropped load doesn't call done, so if the request changes
        // during a round, the deadline ends the wait.
        bool IsWanted() => Alive() && request == own && (!isAwaited || (preparingHomeArtwork && homeArtworkGeneration == generation));
    }

    /// <summary>Cards whose covers were dropped with their page get them back.</summary>
    private void RestoreCardArtwork()
    {
        foreach (var card in BrowseCards.Where(card => card is { HasCharacterCover: false, HasPreferredCover: false }))
            LoadArtworkOf(card);
    }

    private void LoadCollectionCardArtwork(ZorezOruziCollectionCard card, Func<bool> isWanted, Action done)
    {
        ReleaseCover(card);
        LoadPreferredCollectionCover(card.Collection, IsWithSongCover(card.Collection), isWanted, scope => collectionCoverScopes[card] = scope, (cover, texture) =>
        {
            card.SetPreferredCover(cover, texture);
            // The figure is asked for only without a preferred cover. Both ways lead to done,
            // which the pending count needs.
            if (cover is not null)
            {
                done();
                return;
            }
            LoadCollectionCharacter(card.Collection, isWanted, figure =>
            {
                card.SetCharacterCover(figure);
                done();
            });
        });
    }

    /// <param name="retain">Gets what holds the picture; it ends with that.</param>
    private void LoadPreferredCollectionCover(ZorezOruziCollection? collection, bool prefer, Func<bool> isWanted, Action<ZorezOruziProfileImageScope> retain, Action<ImageSource?, Picture?> done)
    {
        if (!prefer || ZorezOruziCollectionArtwork.PreferredSongCover(collection) is not { } path)
        {
            if (isWanted())
                done(null, null);
            return;
        }
        var scope = new ZorezOruziProfileImageScope(uid, isWanted, premultiply: true);
        // Handed over before the load starts, so ReleaseCover can dispose the scope while the load
        // is under way.
        retain(scope);
        scope.Load(path, image =>
        {
            if (isWanted())
                done(image?.Source, image?.Texture);
        });
    }

    private void LoadCollectionCharacter(ZorezOruziCollection? collection, Func<bool> isWanted, Action<ImageSource?> done)
    {
        // No snapshot means no figure, but done still has to run, or the home would wait until the
        // deadline.
        if (!ZorezOruziCollectionArtwork.TrySnapshot(collection, ImageScopeKey, isWanted, out var snapshot))
        {
            if (isWanted())
                done(null);
            return;
        }
        ArtistAvatarRenderService.RequestAvatar(snapshot, figure =>
        {
            if (isWanted())
                done(figure);
        });
    }

    /// <summary>Figures that were drawn for one account and career aren't shown to another.</summary>
    private string ImageScopeKey => $"{uid}|{Attributes.gameID}";

    private void ReleaseCover(ZorezOruziCollectionCard card)
    {
        // A card without a scope is left as it is. Otherwise the card lets go of the picture
        // before the scope that holds it is disposed.
        if (!collectionCoverScopes.Remove(card, out var scope))
            return;
        card.SetPreferredCover(null, null);
        scope.Dispose();
    }

    private void ReleaseCollectionCovers()
    {
        // Copied first, because ReleaseCover removes entries from the dictionary.
        foreach (var card in collectionCoverScopes.Keys.ToArray())
            ReleaseCover(card);
        DropHeroCover();
    }
}
