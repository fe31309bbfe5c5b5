namespace KEL;

/// <summary>How the next recording is to sound, and who may hear it. The editor keeps it while studios come and go.</summary>
internal sealed class StudioSound
{
    private readonly EditedSong song;

    /// <param name="canEdit">Nothing can be changed while a request is under way.</param>
    public StudioSound(EditedSong song, Func<bool> canEdit, Action changed)
    {
        this.song = song;
        Moods = new("Mood", 2, canEdit, changed, "Emotional", "Heartbreak", "Upbeat", "Romantic", "Confident", "Nostalgic", "Dreamy", "Dark", "Chill", "Party");
        Instruments = new("Instruments", 4, canEdit, changed, "Piano", "Acoustic guitar",
            "Electric guitar", "Synths", "Strings", "Bass", "808s", "Live drums", "Drum machine", "Brass");
        Directions = new("Direction", 2, canEdit, changed, "Radio-ready", "Anthem", "Minimal", "Cinematic", "Lo-fi", "Dancefloor", "Live feel", "Big chorus");
        Voices = new("Voice", 1, canEdit, changed, "Natural", "Soft & intimate", "Powerful", "Breathy", "Rhythmic");
        All = [Moods, Instruments, Directions, Voices];
    }

    public RecordingTagList Moods { get; }
    public RecordingTagList Instruments { get; }
    public RecordingTagList Directions { get; }
    public RecordingTagList Voices { get; }
    public IReadOnlyList<RecordingTagList> All { get; }

    /// <summary>What the words to choose from can't say.</summary>
    public string Words { get; set; } = "";

    public string Visibility { get; set; } = "private";
    public bool IsPublic => Visibility == "public";

    public string VocalDelivery => Voices.Summary("Natural");
    public string MoodSummary => Moods.Summary(song.Vibe);
    public string InstrumentSummary => Instruments.Summary("Original song sounds");
    public string DirectionSummary => Directions.Summary("Original production style");
    public string Length => TimeSpan.FromSeconds(Math.Max(0, song.Seconds)).ToString(@"m\:ss");
    public string Summary => $"{MoodSummary} • {InstrumentSummary} • {DirectionSummary} • {Length}";

    /// <summary>All that the service is told of it, in one text.</summary>
    public string Compiled => string.Join(". ", new[]
    {
        Instruments.Summary("") is { Length: > 0 } instruments ? "Instruments: " + instruments : "",
        Directions.Summary("") is { Length: > 0 } directions ? "Direction: " + directions : "",
        Words.Trim(),
    }.Where(part => part != ""));

    /// <param name="offersPublic">The service lets everybody hear recordings.</param>
    public string Audience(bool offersPublic) => !IsPublic ? "Only you can listen to this recording."
        : offersPublic ? "Anyone with the link can listen once this recording is ready. Its audience cannot be changed afterward."
        : "Public sharing is unavailable on this server. Choose Only me to create a private recording.";
}
