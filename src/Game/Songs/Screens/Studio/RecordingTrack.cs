namespace KEL;

/// <summary>A written song that can be recorded.</summary>
public sealed class RecordingTrack(Songs song, string themeName) : ViewModelBase
{
    public int SongID => song.SongID;
    public string TrackName => song.Song ?? "";
    public string Genre => song.Genre ?? "";

    /// <summary>Two lines; the qualities are coloured.</summary>
    public string TrackDescription { get; } =
        $"{(string.IsNullOrEmpty(song.Genre) ? "Unknown" : song.Genre)} • {themeName}\n{Quality("Lyrics", song.Lyrics)} • {Quality("Melody", song.Melody)}";

    public bool IsSelected { get; set => SetProperty(ref field, value); }

    public bool Matches(string search) => (TrackName + "\n" + TrackDescription).Contains(search.Trim(), StringComparison.InvariantCultureIgnoreCase);

    private static string Quality(string label, int value) => $"{label}: [color={ColorOf(value)}]{value}%[/color]";

    private static string ColorOf(int quality) => quality switch
    {
        > 89 => "#00FF7F",
        >= 80 => "#32CD32",
        >= 70 => "#90EE90",
        >= 60 => "#FFD700",
        >= 50 => "#FFA500",
        >= 40 => "#FF8C00",
        _ => "#FF4500",
    };
}
