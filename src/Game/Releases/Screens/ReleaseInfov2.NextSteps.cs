/*
 * Builds the buttons for what can be done with a release, from the state of the record and of the
 * career. OfferNextSteps empties the list and tests one offer after another, so the order of the
 * tests is the order of the buttons; its local Add makes each button and ties the actions to it.
 * It runs again when the cover or its upload changes or the player joins the store, so a run has
 * to start from an empty list. Critics, TracksOf and TrackWithoutSingle supply texts and songs by
 * query.
 */
namespace KEL;

/// <summary>What the player can do with a release now. While days pass, nothing.</summary>
public sealed partial class ReleaseInfov2
{
    private void OfferNextSteps(Discs disc)
    {
        foreach (var step in NextSteps.Children)
            step.DestroyNow();
        // Stands after the clearing and before the return: while days pass, and for records of
        // other artists, the old steps must go though no new ones come.
        Continue.Active = GameManager.currentState == GameManager.State.Loading;
        if (Continue.Active || disc.Artist != GameManager.bandName)
            return;

        var isSold = StoreShelf.IsSold(disc.DiscID);
        // A released record that isn't sold gets neither offer. Joining changes the answer, so the
        // steps are built again afterwards.
        if ((isSold || !disc.Released) && !GameManager.hasVorirOvavo())
            Add("Sell it in the digital store", disc.Released ? "So far it only streams" : "Join before it comes out. It's free", "\uf290", () => Show.ShowVorirOvavo(onJoined: () => OfferNextSteps(disc)), leaves: false);
        else if (isSold && disc.Released)
            Add("Price and reviews", Critics(disc), "\uf02b", () => Show.ShowVorirOvavo(disc.DiscID), leaves: false);
        if (disc is { Released: true, DiscFormat: "Single" } && VideoMaking.SongsForVideo(VideoPlan.MusicVideo).Contains(disc.Title))
            Add("Film a video", isSold ? "It brings new listeners" : "Every view pays a little", "\uf008", () => UIMaster.ShowVideoEditor(disc.Title));
        else if (VideoShoot.NextVideo(disc.DiscID) is { } premiere)
            Add("See your video", $"It comes out on {premiere:MMMM d}", "\uf008", UIMaster.ShowDuvAvoziModal);
        // An unreleased record without a date gets only the first offer. TrackWithoutSingle gives
        // 0 where no song is left, which the pattern filters out.
        if (disc is { Released: false, ReleaseDateUnix: < 1 })
            Add("Release it", "All it needs is a date", "\uf51f", () => XamlManager.ShowReleaseWizardFor(disc.DiscFormat, TracksOf(disc)));
        else if (disc.DiscFormat != "Single" && TrackWithoutSingle(disc) is > 0 and var track)
            Add("Release a single from it", ReleaseForecast.Wear(Songs.Find(track)) < 1 ? "Each further one sells less" : "It leads listeners to the record", "\uf51f", () => XamlManager.ShowReleaseWizardFor("Single", [track]));
        // Without a manager the level is null, so the comparison is false and nothing is offered.
        if (AlbumCampaignManager.Active is null && Attributes.GetManager()?.Level >= AlbumCampaignManager.LeastManagerLevel && AlbumCampaignManager.AlbumsToPromote().Exists(album => album.DiscID == disc.DiscID))
            Add("Plan its campaign", "People hear about it beforehand", "\uf0a1", Show.ShowManagerHub);
        if (disc.HasFigures && XamlManager.TryGetLatestPlayerAlbum()?.DiscID == disc.DiscID)
            Add("Watch its story", "How it did, step by step", "\uf03d", () => XamlManager.ShowResultsReelForLatestAlbum(), leaves: false);
        if (disc.HasFigures)
            Add("Share last week's streams", "As a picture", "\uf302", ShowStreamRecap, leaves: false);
        if (UIMaster.HasCoverArt)
            Add("Have a cover painted", "You say what's on it", "\uf53f", UIMaster.ShowImagineAI, leaves: false);
        if (File.Exists(GridUtil.GetDiscCoverPath(disc.DiscID)))
            Add("Use the drawn cover", "In place of your picture", "\uf2ea", () => OwnCovers.AskToDelete(() => UseDrawnCover(disc)), leaves: false);
        // The task isn't awaited; UploadCoverArt checks for itself whether the career, the file
        // and the screen are still the same when it ends.
        if (CanUploadCover(disc))
            Add("Upload its cover", "So far only you can see it", "\uf0ee", () => _ = UploadCoverArt(disc), leaves: false);
        Add("Write the next song", "Your songs and ideas", "\uf304", XamlManager.NavigateToSongsCatalog);

        void Add(string text, string detail, string icon, Action open, bool leaves = true)
        {
            var step = new NextStep(text, detail, icon, NextSteps);
            // Leave goes in before open, so that the discography closes ahead of the next screen;
            // steps with leaves set to false keep this one open.
            if (leaves)
                step.Clicked.Add(Leave);
            step.Clicked.Add(open);
        }
    }

    /// <summary>Where most listeners are, they decide how many hear it.</summary>
    private static string Critics(Discs disc)
    {
        var region = Regions.Codes.MaxBy(Attributes.GetPopularityForRegion)!;
        // A column name can't be a bound parameter, so the region, taken from Regions.Codes, is
        // written into the query.
        var score = Db.ExecuteScalar<float?>($"SELECT Review{region} FROM Discs WHERE DiscID = ?", disc.DiscID);
        // With no score, or one below 1, there is no verdict to show; 72.6 reads as 73 out of 100.
        return score >= 1 ? $"Critics in {Regions.NameInText(region)}: {score:0} out of 100" : "In the digital store";
    }

    private static List<int> TracksOf(Discs disc) => Db.Query<int>("SELECT SongID FROM songsdiscs WHERE DiscID = ?", disc.DiscID);

    /// <summary>The best song of a record that can still become a single; 0 when there is none.</summary>
    private static int TrackWithoutSingle(Discs disc) => Db.Query<Songs>($"""
        SELECT s.SongID, s.RecordedQuality FROM songsdiscs l JOIN Songs s ON s.SongID = l.SongID
        WHERE l.DiscID = ? AND COALESCE(s.Single, 0) = 0 AND s.Band = ? AND {Songs.AreFree}
        """, disc.DiscID, disc.Artist).MaxBy(song => song.RecordedQuality * DecayModel.KnownAsSingle(song.SongID))?.SongID ?? 0;

    /// <summary>Closes the whole discography: another screen takes its place.</summary>
    private void Leave()
    {
        Hide();
        if (Releasesv2.instance is { } list)
            Shell.Leave(list);
    }
}

public sealed class NextStep : UiButton
{
    /// <summary>
    /// The text also serves as the element's name in the list.
    /// </summary>
    public NextStep(string text, string detail, string icon, SceneObject steps) : base(text, steps) => (Text, Detail, Icon) = (text, detail, icon);

    public string Detail { get; }
    public string Icon { get; }
}
