namespace KEL;

/// <summary>The texts of a festival's day. {0} is the festival, {1} where it is, {2} the slot.</summary>
internal static class FestivalNarration
{
    private static readonly Dictionary<string, string[]> backstage = new()
    {
        ["Rain"] =
        [
            "You're backstage at {0} as rain patters on {1}. The energy is electric despite the weather, and the crowd builds outside. Your {2} slot awaits!",
            "The backstage area at {0} is alive with excitement while rain drums overhead. {1} has never felt this electric! Your {2} performance approaches.",
            "Standing backstage at {0}, you watch rain create atmosphere over {1}. The crowd's roar echoes through the weather. Your {2} slot begins soon!",
            "Festival organizers at {0} pat your back with excitement. 'Rain won't stop {1} from remembering this!' they say. The {2} stage calls your name.",
            "You peek through curtains at {0}. Rain glistens on the sea of faces across {1}, but their energy burns bright. This {2} performance will be legendary!",
            "The sound check at {0} went perfectly despite light rain. Now backstage in {1}, you hear the crowd chanting. They're ready for {2} - ready for you!"
        ],
        ["Sun"] =
        [
            "You're backstage at {0} under perfect sunshine over {1}. The energy is electric, and the crowd builds outside. Your {2} slot awaits!",
            "The backstage area at {0} glows with golden light. {1} has never seen such beautiful weather for a show! Your {2} performance approaches.",
            "Standing backstage at {0}, you watch the sun set brilliantly over {1}. The crowd's roar echoes in the warm air. Your {2} slot begins soon!",
            "Festival organizers at {0} beam with excitement. 'Perfect weather means {1} will remember this performance!' The {2} stage calls in the sunshine.",
            "You peek through curtains at {0}. The sea of faces stretching across {1} sparkles in the sunlight. This {2} performance will be legendary!",
            "The sound check at {0} went perfectly under blue skies. Now backstage in {1}, you hear the crowd chanting in the sunshine. They're ready for {2}!"
        ],
        ["Clouds"] =
        [
            "You're backstage at {0} under dramatic clouds over {1}. The moody sky sets an electric atmosphere, and the crowd builds. Your {2} slot awaits!",
            "The backstage area at {0} feels cinematic under the cloudy sky. {1} has never felt this atmospheric for a show! Your {2} performance approaches.",
            "Standing backstage at {0}, you watch clouds drift over {1}. The crowd's roar echoes under the dramatic sky. Your {2} slot begins soon!",
            "Festival organizers at {0} are excited about the atmosphere. 'These clouds make {1} look epic!' they say. The {2} stage calls your name.",
            "You peek through curtains at {0}. The sea of faces across {1} looks dramatic under the cloudy sky. This {2} performance will be legendary!",
            "The sound check at {0} went perfectly under the moody clouds. Now backstage in {1}, you hear the crowd chanting. They're ready for {2}!"
        ],
    };

    private static readonly string[] readyOnStage =
    [
        "Sound check complete. Your equipment is set up perfectly on the {0} stage. The crowd is massive - easily the biggest audience you've ever performed for. The festival organizers give you a thumbs up. It's almost time...",
        "Final preparations on the {0} stage are done. Your instruments gleam under the powerful stage lights, and the sound engineer gives you a confident nod. The roar of the crowd sends shivers down your spine. This is it...",
        "Everything is ready on the {0} stage. Your crew has double-checked every cable, every connection. Through the stage monitors, you can hear the audience's excitement building to a crescendo. Your moment has arrived...",
        "The {0} stage setup is flawless. You take a moment to absorb the magnitude of what's about to happen - thousands of people waiting for your music. The production manager signals with a smile. It's showtime...",
        "Technical rehearsal on the {0} stage is complete. Your band members exchange confident glances as the crowd's energy becomes almost tangible. The stage manager counts down on their fingers. This is what you've worked for...",
        "The {0} stage is yours now. Every light, every speaker, every piece of equipment perfectly positioned. The festival director whispers 'Break a leg!' as the crowd's anticipation reaches fever pitch. The countdown begins..."
    ];

    private static readonly string[] goingOn =
    [
        "You walk out onto the stage. The lights are blinding, the crowd is roaring. This is it - your moment at {0}!",
        "You step into the spotlight. The deafening cheers wash over you like a wave. The energy is intoxicating. Welcome to {0}!",
        "As you emerge onto the stage, the sea of faces stretches beyond the lights. Every voice in the crowd seems to be calling your name. This is {0} - and you own this moment!",
        "The stage lights hit you and suddenly everything becomes real. Thousands of people, all here for the music, all here for this moment. You take a breath and step forward into {0}!",
        "You stride confidently onto the stage. The crowd erupts in a thunderous roar that you feel in your chest. The anticipation is electric. This is your time to shine at {0}!",
        "The moment you step onto the stage, time seems to slow. The massive crowd, the pounding music from the speakers, the incredible energy - this is what {0} is all about!"
    ];

    /// <summary>What a festival is called by someone as well known as the player, from the top down.</summary>
    private static readonly (int Above, string[] Phrases)[] kinds =
    [
        (80,
        [
            "one of the world's most prestigious festivals",
            "a legendary festival that defines music history",
            "the ultimate festival experience",
            "one of the most exclusive festivals on the planet",
            "a festival that only the biggest stars headline"
        ]),
        (60,
        [
            "one of the world's biggest festivals",
            "a major international festival",
            "one of the most anticipated festivals of the year",
            "a festival that draws global attention",
            "one of the premier music festivals"
        ]),
        (40,
        [
            "a renowned national festival",
            "one of the country's top festivals",
            "a major festival circuit event",
            "a festival that's making waves nationally",
            "an important festival for emerging artists"
        ]),
        (20,
        [
            "a popular regional festival",
            "an up-and-coming festival in the region",
            "a festival that's gaining recognition",
            "a well-known festival in the area",
            "a festival that's building its reputation"
        ]),
        (int.MinValue,
        [
            "a local festival with growing buzz",
            "an intimate festival experience",
            "a grassroots festival that's making a name",
            "a smaller festival with big heart",
            "a community festival that celebrates local talent"
        ])
    ];

    /// <param name="weather">"Rain", "Sun" or "Clouds".</param>
    public static string GetFestivalExcitementDescription(string weather, string festival, string location, string slot) => string.Format(Any(backstage[weather]), festival, location, slot);

    public static string GetPrePerformanceDescription(string slot) => string.Format(Any(readyOnStage), slot);

    public static string GetCountdownDescription(string? festivalType, int publicPrestige) => string.Format(Any(goingOn), GetFestivalType(festivalType, publicPrestige));

    public static string GetFestivalType(string? festivalType, int publicPrestige) =>
        string.IsNullOrEmpty(festivalType) ? Any(kinds.First(kind => publicPrestige > kind.Above).Phrases)
        : festivalType.Contains("festival", StringComparison.OrdinalIgnoreCase) ? festivalType.ToLowerInvariant().WithArticle() : "this " + festivalType.ToLowerInvariant();

    private static string Any(string[] texts) => texts[Rand.Int(0, texts.Length)];
}
