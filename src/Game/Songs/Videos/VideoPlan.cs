namespace KEL;

/// <summary>A music video as the player wants it filmed.</summary>
public sealed record VideoPlan
{
    public const string MusicVideo = "Music Video";
    public const string Visualizer = "Visualizer";
    public const string LyricVideo = "Lyric Video";
    public const string TrackBreakdown = "Track Breakdown";

    /// <summary>With their icons.</summary>
    public static readonly (string Name, string Icon)[] Types =
    [
        (MusicVideo, "video"), (LyricVideo, "align-left"), (Visualizer, "wave-square"), (TrackBreakdown, "sliders")
    ];

    /// <summary>The budgets on offer, with what each brings to the quality.</summary>
    public static readonly (int Dollars, int Score)[] Budgets =
    [
        (250, 5), (1_000, 10), (5_000, 25), (10_000, 45), (20_000, 55), (50_000, 65), (100_000, 75), (200_000, 85),
        (300_000, 90), (500_000, 95), (1_000_000, 100), (2_500_000, 110), (5_000_000, 115), (10_000_000, 120),
    ];

    public required string VideoType { get; init; }
    public string Song { get; init; } = "";
    public string Theme { get; init; } = "";
    public string Director { get; init; } = "";
    public int DirectorCost { get; init; }
    public int Budget { get => HasBudget ? field : 0; init; }

    /// <summary>A week of the year; one that has passed means next year's.</summary>
    public int ReleaseWeek { get; init; }
    public string Tags { get; init; } = "";

    /// <summary>Lyric videos and breakdowns are made at home.</summary>
    public bool IsFilmed => VideoType is MusicVideo or Visualizer;

    /// <summary>A breakdown is somebody talking in front of a mixing desk.</summary>
    public bool HasBudget => VideoType != TrackBreakdown;

    /// <summary>All is chosen that decides how good the video will be.</summary>
    public bool IsQualityKnown => (Budget > 0 || !HasBudget) && (IsFilmed ? Director : Song) != "";

    /// <summary>Nothing is left to choose.</summary>
    public bool IsComplete => IsQualityKnown && Song != "" && ReleaseWeek > 0 && (Theme != "" || !IsFilmed);

    /// <summary>The name of its picture; empty while its theme isn't chosen.</summary>
    public string Picture => PictureOf(VideoType, Theme);

    public int Cost => Budget + (IsFilmed ? DirectorCost : 0);
    public int BudgetScore => Budgets.FirstOrDefault(budget => budget.Dollars == Budget).Score;

    private static string PictureOf(string? videoType, string? theme) =>
        videoType switch { LyricVideo => "lyricvideo", TrackBreakdown => "audio", _ => theme ?? "" };

    /// <summary>The picture of a video that was made; without a plan it has no theme and was filmed at home.</summary>
    public static string PictureOf(string? videoType, int themeId, Dictionary<int, string> themes) =>
        PictureOf(videoType, themes.GetValueOrDefault(themeId, "Home Videos"));

    /// <summary>The names of all video themes, by number.</summary>
    public static Dictionary<int, string> Themes() =>
        Catalogue.Query<mvthemes>("SELECT recId, theme FROM mvthemes").ToDictionary(theme => theme.recId, theme => theme.theme ?? "");

    /// <summary>The tags of a text that has them between commas, each once.</summary>
    public static IEnumerable<string> TagsIn(string? tags) =>
        (tags ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries).Distinct();
}
