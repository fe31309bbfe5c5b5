/*
 * Wraps a song row and its theme for a list to pick from: the description is put together once at
 * construction, while name and genre are read from the row at each call.
 */
namespace KEL;

/// <summary>A written song that can be recorded.</summary>
public sealed class RecordingTrack(Songs song, string themeName) : ViewModelBase
{
    public int SongID => song.SongID;
    public string TrackName => song.Song ?? "";
    public string Genre => song.Genre ?? "";

    /// <summary>Two lines; the qualities are coloured.</summary>
    public string TrackDescription { get; } =
        $"{(string.IsNullOrEmpty(song.Genre) ? "Unknown" : song.Genre)} • {themeName}{(song.IsListedOnMarketplace ? " • For sale" : "")}\n"
        + $"{Quality("Lyrics", song.Lyrics)} • {Quality("Melody", song.Melody)}";

    public bool IsSelected { get; set => SetProperty(ref field, value); }

    /// <summary>
    /// The line breaks keep a match from running across two fields. A missing genre is searched as
    /// empty text, although the description shows Unknown.
    /// </summary>
    public bool Matches(string search) => $"{TrackName}\n{Genre}\n{themeName}".Holds(search.Trim());

    private static string Quality(string label, int value) => $"{label}: [color={ColorOf(value)}]{value}%[/color]";

    private static string ColorOf(int quality) => quality switch
    {
        >= 70 => Tone.Good,
        >= 60 => Tone.Fair,
        >= 50 => Tone.Waiting,
        >= 40 => Tone.Poor,
        _ => Tone.Bad,
    };
}
