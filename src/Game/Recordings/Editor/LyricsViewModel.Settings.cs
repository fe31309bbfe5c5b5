/*
 * Holds the choices for the next recording: tags for mood, instruments, direction and voice, free
 * words, and the audience. The tag lists are made on first use and share one condition for editing
 * and one callback, RefreshStudioCommands. Summaries for the screen and CompiledSoundDirection are
 * worked out from them on each read. A pending recording locks the settings, and its own request
 * then says which audience is shown.
 */
namespace KEL;

// How the next recording is to sound, and who may hear it.
public sealed partial class LyricsViewModel
{
    private string recordingVisibility = "private";

    public RecordingTagList MoodTags => field ??= Tags("Mood", 2, "Emotional", "Heartbreak", "Upbeat", "Romantic", "Confident", "Nostalgic", "Dreamy", "Dark", "Chill", "Party");
    public RecordingTagList InstrumentTags => field ??= Tags("Instruments", 4, "Piano", "Acoustic guitar", "Electric guitar", "Synths", "Strings", "Bass", "808s", "Live drums", "Drum machine", "Brass");
    public RecordingTagList DirectionTags => field ??= Tags("Direction", 2, "Radio-ready", "Anthem", "Minimal", "Cinematic", "Lo-fi", "Dancefloor", "Live feel", "Big chorus");
    public RecordingTagList VocalTags => field ??= Tags("Voice", 1, "Natural", "Soft & intimate", "Powerful", "Breathy", "Rhythmic");
    public IReadOnlyList<RecordingTagList> SoundSettings => field ??= [MoodTags, InstrumentTags, DirectionTags, VocalTags];

    /// <summary>What the words can't say.</summary>
    public string Instrumentation
    {
        get;
        set
        {
            // Null is stored as empty text, which lets CompiledSoundDirection trim it without a
            // check.
            if (SetProperty(ref field, value ?? ""))
                RefreshStudioCommands();
        }
    } = "";

    public string VocalDelivery => VocalTags.Summary("Natural");
    public string MoodSummary => MoodTags.Summary(StudioVibe);
    public string InstrumentSummary => InstrumentTags.Summary("Original song sounds");
    public string DirectionSummary => DirectionTags.Summary("Original production style");
    public string StudioVibe => GetEnergyString(EnergyLevel);
    /// <summary>
    /// 215 seconds read "3:35"; a negative length reads "0:00".
    /// </summary>
    public string StudioLength => TimeSpan.FromSeconds(Math.Max(0, SongLengthSeconds)).ToString(@"m\:ss");

    /// <summary>What the next recording will be like.</summary>
    public string RecordingSummary => $"{MoodSummary} • {InstrumentSummary} • {DirectionSummary} • {StudioLength}";

    /// <summary>
    /// Empty parts are dropped so that no stray ". " is left. With "Piano" as the instrument
    /// summary, no direction and the words " slow ", the result is "Instruments: Piano. slow".
    /// </summary>
    public string CompiledSoundDirection => string.Join(". ", new[]
    {
        InstrumentTags.Summary("") is { Length: > 0 } instruments ? "Instruments: " + instruments : "",
        DirectionTags.Summary("") is { Length: > 0 } directions ? "Direction: " + directions : "",
        Instrumentation.Trim(),
    }.Where(part => part != ""));

    public bool IsPublicRecording => recordingVisibility == "public";
    public bool IsPrivateRecording => recordingVisibility == "private";
    public bool CanEditRecordingSettings => !studioBusy && pending is null;
    /// <summary>
    /// Governs choosing the public audience, not keeping it. If public sharing goes away after the
    /// choice, the choice stays and the texts below call it unavailable.
    /// </summary>
    public bool CanSelectPublicRecording => CanEditRecordingSettings && publicRecordingsEnabled;

    /// <summary>
    /// A pending recording shows the audience it was requested with, not the current choice. If its
    /// request is missing, it reads as "Only me".
    /// </summary>
    public string SelectedAudienceText => pending is { request: var request }
        ? request?.visibility == "public" ? "Pending recording: Public" : "Pending recording: Only me"
        : IsPrivateRecording ? "Audience: Only me" : publicRecordingsEnabled ? "Audience: Public — anyone with the link" : "Audience: Public — unavailable";

    public string AudienceDescription => IsPrivateRecording ? "Only you can listen to this recording."
        : publicRecordingsEnabled ? "Anyone with the link can listen once this recording is ready. Its audience cannot be changed afterward."
        : "Public sharing is unavailable on this server. Choose Only me to create a private recording.";

    public DelegateCommand SelectPrivateRecordingCommand => field ??= Command(() => SetRecordingVisibility("private"), () => CanEditRecordingSettings);
    public DelegateCommand SelectPublicRecordingCommand => field ??= Command(() => SetRecordingVisibility("public"), () => CanSelectPublicRecording);

    /// <summary>
    /// The condition is passed as a function, so a list made early still follows later changes of
    /// CanEditRecordingSettings.
    /// </summary>
    private RecordingTagList Tags(string name, int limit, params string[] labels) => new(name, limit, () => CanEditRecordingSettings, RefreshStudioCommands, labels);

    private void SetRecordingVisibility(string visibility)
    {
        // Must be exactly "private" or "public", as the two commands pass it; with any other text
        // neither audience would show as chosen.
        recordingVisibility = visibility;
        RefreshStudioCommands();
    }
}
