/*
 * Turns story effects about producers into contacts, hires and partnerships. The handlers pick a
 * level, a flag and perhaps a genre and pass them to Meet, which checks for room in the contacts,
 * generates the producer, reports the meeting to StoryContact and raises the flag. These steps are
 * joined by &&, so the first that fails stops the rest and the handler answers false. Hiring and
 * partnering go through MeetSongwriterEvent.Engage instead, since they concern somebody already
 * met.
 */
namespace KEL;

/// <summary>Stories in which the player meets, hires or joins a producer. Each leaves a flag that later stories ask for.</summary>
public static class MeetProducerEvent
{
    /// <summary>
    /// The three lists are matched as parts of the place's text, with case, and from the top down.
    /// </summary>
    private static readonly string[] topPlaces =
        ["Recording Studio", "Mastering Studio", "Awards Show", "Music Conference", "Industry Summit", "Hit Factory", "Didav Road"];

    private static readonly string[] middlePlaces = ["Local Studio", "Rehearsal Space", "Music Venue", "Industry Party", "Studio Session"];
    private static readonly string[] lowPlaces = ["Home Studio", "Garage Studio", "DIY Space", "Friend's Studio"];

    public static bool HandleMeetProducer(EffectData data)
    {
        // A value of -1 in the card asks for a level that suits the player's stage; other values
        // are used as the level itself.
        var level = data.value == -1 ? LevelOfStage() : data.value;
        var (name, gender, affiliation) = OutcomesManager.Acquaintance(data.outcomeContext!);
        return Meet(level, "hasMetProducer", affiliation, gender, name: name);
    }

    /// <summary>
    /// Raises two flags, the second only after a successful meeting. "Music Venue" leaves
    /// metProducerAt_MusicVenue, so a story that asks for the flag must write the place without
    /// spaces.
    /// </summary>
    public static bool HandleMeetProducerAtLocation(EffectData data)
    {
        var place = data.textValue ?? "";
        return Meet(DetermineLevelByLocation(place), "hasMetProducer", gender: data.outcomeContext?.gender)
            && GameManager.CreateNewFlag("metProducerAt_" + place.Replace(" ", ""));
    }

    public static bool HandleIntroducedToProducer(EffectData data) =>
        Meet(Rand.Int(2, 4), "hasIntroducedProducer", data.textValue, data.outcomeContext?.gender);
    public static bool HandleMeetLegendaryProducer(EffectData data) =>
        Meet(Rand.Int(8, 11), "hasMetLegendaryProducer", gender: data.outcomeContext?.gender, isLegend: true);
    public static bool HandleProducerOffersToRemix(EffectData data) => Meet(Rand.Int(4, 8), "producerOfferedRemix", gender: data.outcomeContext?.gender);

    /// <summary>
    /// The level is fixed at 3. The flag keeps the technique's spelling from the card, while the
    /// genre is found regardless of case.
    /// </summary>
    public static bool HandleUnlockProductionTechnique(EffectData data) =>
        Meet(3, "unlockedTechnique_" + data.textValue, gender: data.outcomeContext?.gender, genre: GetGenreForTechnique(data.textValue));

    /// <summary>
    /// The flag follows only when Engage reports more than 0, so no story can count on a producer
    /// who wasn't hired.
    /// </summary>
    public static bool HandleHireProducer(EffectData data) =>
        MeetSongwriterEvent.Engage("Producer", data.value, "isHired = 1") > 0 && GameManager.CreateNewFlag("hasProducer");

    /// <summary>
    /// The two question marks are filled in order, week before year.
    /// </summary>
    public static bool HandlePartnerWithProducer(EffectData data) =>
        MeetSongwriterEvent.Engage("Producer", data.value,
            "isPartner = 1, PartnershipStartWeek = ?, PartnershipStartYear = ?", GameManager.week, GameManager.year) > 0
            && GameManager.CreateNewFlag("hasProducerPartner");

    /// <summary>Whom one meets depends on how far one has come.</summary>
    public static int LevelOfStage() => LevelsManager.levelValue switch { < 4 => Rand.Int(1, 3), 4 => Rand.Int(2, 4), _ => Rand.Int(2, 5) };

    /// <summary>
    /// Rand.Int leaves out its upper bound, so a top place gives 3 or 4, a middle one 2 or 3, a low
    /// one 1 or 2 and an unknown or empty one 1 to 3. A text that names places from two lists gets
    /// the higher one.
    /// </summary>
    private static int DetermineLevelByLocation(string place) =>
        topPlaces.Any(place.Contains) ? Rand.Int(3, 5)
        : middlePlaces.Any(place.Contains) ? Rand.Int(2, 4)
        : lowPlaces.Any(place.Contains) ? Rand.Int(1, 3)
        : Rand.Int(1, 4);

    /// <summary>
    /// A missing or unknown technique falls to "Pop"; "808 Bass" and "808 bass" both give "Hip
    /// Hop".
    /// </summary>
    private static string GetGenreForTechnique(string? technique) => (technique ?? "").ToLowerInvariant() switch
    {
        "orchestration" or "live instrumentation" => "Rock",
        "analog synths" or "drum machines" => "Electronic",
        "distortion" or "heavy mixing" => "Metal",
        "sampling" or "trap production" or "808 bass" => "Hip Hop",
        _ => "Pop"
    };

    /// <param name="isLegend">Nobody's address book is too full for a legend.</param>
    private static bool Meet(int level, string flag, string? affiliation = null,
        string? gender = null, string? genre = null, string? name = null, bool isLegend = false) =>
        OutcomesManager.HasRoom(ContactLimitHelper.CanAddProducer(isLegend))
            && ProducerGenerator.GenerateProducer(level, name ?? StoryContact.NewName, affiliation: affiliation, gender: gender, genreSpecialty: genre)
            && StoryContact.Meet("Producer") && GameManager.CreateNewFlag(flag);
}
