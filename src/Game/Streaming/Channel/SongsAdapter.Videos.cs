/*
 * Fills and refreshes the video lists of the feed and the channel. `MusicVideos` and `VideoFeed`
 * each choose an SQL condition, and `Show` runs it and replaces `Videos`. The commands work on one
 * listed item: one opens its record, the other lets the player pick a new picture, which is put
 * into the list without another query.
 */
namespace KEL;

/// <summary>Lists of the player's videos, and of what influencers say about them.</summary>
public sealed partial class SongsAdapter
{
    /// <summary>
    /// The parentheses matter where this is joined with AND: without them "Recently Uploaded" would
    /// list reactions of any age.
    /// </summary>
    private const string OwnOrReaction = "(v.Player = true OR v.VideoType = 'Reaction Video')";

    /// <summary>
    /// Listeners are told only when a new list is assigned, so changes are made by replacing the
    /// whole list.
    /// </summary>
    public IReadOnlyList<VideoItemModel> Videos { get; private set => Change(ref field, value); } = [];

    /// <summary>A press on a video leads to its record.</summary>
    public DelegateCommand<VideoItemModel> OpenRecord => new(video =>
    {
        // A video whose record can't be found does nothing when pressed.
        if (Discs.FindInAll(video.Record) is { } disc)
            ReleaseInfov2.Open(disc.Title, disc.DiscFormat, disc.DiscID);
    });

    public DelegateCommand<VideoItemModel> ChangePicture => new(OnButtonThumbnailClicked);

    /// <summary>The player's channel.</summary>
    public void MusicVideos() => Show("v.Player = true");

    /// <param name="tFilter">A tile's text: one of the fixed ones, or a tag. Empty for all.</param>
    public void VideoFeed(string tFilter) => Show(tFilter switch
    {
        "" or "All" => OwnOrReaction,
        "Recently Uploaded" => "v.Wks <= 4 AND " + OwnOrReaction,
        "Lyric Videos" => "v.Player = true AND v.VideoType = 'Lyric Video'",
        "Music" => "v.Player = true AND COALESCE(v.VideoType, 'Music Video') IN ('Music Video', 'Lyric Video', 'Visualizer')",
        "Reaction Videos" => "v.VideoType = 'Reaction Video'",
        _ => "v.Player = true AND instr(lower(v.Tags), lower(?)) > 0"
    }, tFilter);

    public void callMusicVideos() => VideoFeed("");
    public void callMusicVideosFilter(string tFilter) => VideoFeed(tFilter);

    /// <summary>A press on a video's picture lets the player choose another.</summary>
    public void OnButtonThumbnailClicked(VideoItemModel video)
    {
        var picked = new UiImage("Thumbnail", this);
        // Compares `PictureId` rather than the video itself, because a reaction shows the picture
        // of the video it is about: both change together.
        picked.PropertyChanged += (_, _) => Videos =
        [
            .. Videos.Select(shown => shown.PictureId == video.PictureId ? shown with { Chosen = picked.Picture } : shown)
        ];
        (ImageController.CurrImage, ImageController.CurrThumbnail, ImageController.Save) = ("DuvAvozi_Thumbnail", video.File, true);
        // The target and file name are handed over through static fields, so they must be set
        // before the picker opens.
        ImageController.PickImage(512, picked);
    }

    private void Show(string which, string tag = "")
    {
        // Read once and shared by all items of the list.
        var themes = VideoPlan.Themes();
        // `tCount` becomes the item's record: the video's own disc, else the lowest disc id that
        // has the song, else 0. `Count` names the row whose picture is shown: for a reaction the
        // song's music video, if there is one, otherwise the video itself. `which` goes into the
        // SQL as text, so it must be one of the fixed conditions; a tag is passed as a parameter,
        // and only the tag condition has the "?" for it.
        var videos = Db.Query<MusicVideos>($"""
            SELECT v.rowid AS rowid, v.*, s.Band AS Band, s.Song AS Title,
                COALESCE(NULLIF(v.DiscId, 0), (SELECT MIN(l.DiscID) FROM AllSongsDiscs l WHERE l.SongID = v.SongId), 0) AS tCount,
                COALESCE((SELECT rowid FROM musicvideos f WHERE v.VideoType = 'Reaction Video' AND f.SongId = v.SongId AND f.VideoType = 'Music Video' LIMIT 1), v.rowid) AS Count
            FROM musicvideos v JOIN AllSongs s ON s.SongID = v.SongId WHERE {which} ORDER BY v.Wks, v.rowid DESC
            """, which.Contains('?') ? [tag] : []);
        Log.Info("Videos Count: " + videos.Count);
        Videos = [.. videos.Select(video => new VideoItemModel(video, themes))];
    }
}
