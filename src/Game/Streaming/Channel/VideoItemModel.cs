namespace KEL;

/// <summary>A video as the platform lists it.</summary>
public sealed record VideoItemModel
{
    private static readonly string[] poses = ["casualMic", "armsCrossed", "peace", "handInHair", "devilHorns", "pointing", "handOnHip"];

    private readonly MusicVideos video;

    internal VideoItemModel(MusicVideos video, Dictionary<int, string> themes) =>
        (this.video, VideoTheme) = (video, VideoPlan.PictureOf(video.VideoType, video.ThemeID, themes));

    public string Title => IsReaction ? $"{Influencer}: {Track} - Reaction Video" : $"{Artist} - {Track} ({Kind})";
    public string Subject => IsReaction ? Influencer : Artist;
    public string Artist => video.Band;
    public string Track => video.Title;

    /// <summary>The player stands in their own videos as they look now; others are drawn from their names.</summary>
    public bool IsOwn => Artist == GameManager.bandName;
    public string Drawn => IsOwn ? "" : Artist;
    public string OwnPose => poses[PictureId % poses.Length];

    public string Views => ShortNumber.Rounded(video.TotalViews) + " views";
    public string Age => video is { Released: true, Wks: < 2, WeekRelease: > 0 } && DaysOut is > 0 and < 7 and var days
        ? $"{days} day(s) ago".WithPlurals() : AgeOf(video.Wks, video.Released);

    private DateTime Premiere => GameCalendar.DateOf(video.WeekRelease, video.YearRelease, 5);
    private int DaysOut => (GameCalendar.Today - Premiere).Days;

    /// <summary>The record that it belongs to, or on which its song is; 0 for none.</summary>
    public int Record => video.tCount;

    public bool HasRecord => Record > 0;
    public string Figures => video is { Wks: 0, Released: false, WeekRelease: > 0 }
        ? $"{Age} • {Premiere:MMM d}" : $"{Views} • {Age}";

    /// <summary>Stands for the picture while the player has chosen none.</summary>
    public string VideoTheme { get; }

    /// <summary>Whose picture it shows: a reaction has that of the video it is about.</summary>
    public int PictureId => video.Count > 0 ? video.Count : video.rowid;

    /// <summary>What the player has chosen just now.</summary>
    public Picture? Chosen { get; init; }

    /// <summary>None while the player has chosen none.</summary>
    public object? Picture => Chosen ?? (object?)PlatformPictures.Load("/DuvAvozi/" + File);

    public string File => $"Music Video {PictureId}.png";

    public bool IsReaction => video.VideoType == "Reaction Video";
    public string Influencer => video.Influencer ?? "";
    public string Pose => video.Pose ?? "";
    public string BgColor => "#" + (video.BgColor is { Length: >= 6 } colour ? colour[..6] : "FFFFFF");
    public string ReactionText => !IsReaction ? "" : video.ReactionRating switch { >= 80 => "🔥🔥🔥", >= 60 => "👍👍👍", >= 30 => "😐😐😐", _ => "💩💩💩" };

    private string Kind =>
        video.VideoType is VideoPlan.LyricVideo or VideoPlan.Visualizer or VideoPlan.TrackBreakdown ? video.VideoType : "Official Music Video";

    /// <param name="weeks">Whole weeks since it came out.</param>
    public static string AgeOf(int weeks, bool isReleased) => weeks switch
    {
        0 => isReleased ? "Today" : "Awaiting Release",
        1 => "1 week ago",
        < 4 => weeks + " weeks ago",
        < 8 => "1 month ago",
        <= 52 => weeks / 4 + " months ago",
        < 104 => "1 year ago",
        _ => weeks / 52 + " years ago"
    };
}
