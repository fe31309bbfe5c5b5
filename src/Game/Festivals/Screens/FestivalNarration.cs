/*
 * Turns a festival set into one short text for three moments: waiting backstage, standing on the
 * finished stage and walking out to play. The method for each moment hands its pool to Tell, which
 * drops the texts whose condition doesn't hold, lets Any draw one of the rest and fills in the
 * placeholders. Conditions look at the set and at the player's current standing, so the choice for
 * the same set can change as the game goes on. Nothing drawn is remembered: a second call may give
 * another text, and a caller that must show the same one again has to keep the string.
 */
namespace KEL;

/// <summary>The texts of a festival's day. {0} is the festival, {1} where it is, {2} the slot and {3} its stage.</summary>
internal static class FestivalNarration
{
    /// <summary>Where fewer know the player nobody chants or cheers before the first song.</summary>
    private const int CheeredFrom = 30;

    /// <param name="Fits">Where it is true; everywhere unless told.</param>
    private sealed record Told(string Text, Func<FestivalSet, bool>? Fits = null)
    {
        /// <summary>
        /// Lets a bare string stand in a pool beside the entries written with new(...). Its Fits
        /// stays null, which Tell takes as fitting, so a text belongs here bare only if its words
        /// hold for a small crowd, an unknown player and any hour.
        /// </summary>
        public static implicit operator Told(string text) => new(text);
    }

    /// <summary>
    /// The key must match set.Weather exactly, case included; a weather without a pool here throws
    /// KeyNotFoundException. Each condition covers what its text claims: chanting needs IsKnown, a
    /// sea of faces IsCrowded, sunlight IsLight. The sunset text asks for IsNight to be null
    /// instead, as it is wrong both by day and by night. Under Sun, a night in a cold month leaves
    /// just the last two of the twelve texts, which speak of the whole day and so still hold after
    /// dark.
    /// </summary>
    private static readonly Dictionary<string, Told[]> backstage = new()
    {
        ["Rain"] =
        [
            "You're backstage at {0} as rain patters on {1}. The energy is electric despite the weather, and the crowd builds outside. Your {2} slot awaits!",
            "The backstage area at {0} is alive with excitement while rain drums overhead. {1} has never felt this electric! Your {2} performance approaches.",
            "Standing backstage at {0}, you watch rain create atmosphere over {1}. The crowd's roar echoes through the weather. Your {2} slot begins soon!",
            new("Festival organizers at {0} pat your back with excitement. 'Rain won't stop {1} from remembering this!' they say. The {3} calls your name.", IsKnown),
            new("You peek through curtains at {0}. Rain glistens on the sea of faces across {1}, but their energy burns bright. This {2} performance will be legendary!",
                set => IsCrowded(set) && IsKnown(set)),
            new("The sound check at {0} went perfectly despite light rain. Now backstage in {1}, you hear the crowd chanting. They're ready for {2} - ready for you!", IsKnown),
            "It has rained on {1} since breakfast. Nobody has gone home, and half of them wear bin bags. Your slot: {2}.",
            "Somebody at {0} has put straw on the mud. Somebody else has put mud on the straw. Your slot: {2}.",
            "The tent above you holds, mostly. Outside, {0} sings in the rain, in at least three keys. Your slot: {2}.",
            "The stage manager of {0} hands you a towel before you've done anything. \"For later,\" she says. \"And for now.\" Your slot: {2}.",
            "Everything in {1} is wet today. The sound engineer wears his hat indoors and calls it experience. Your slot: {2}."
        ],
        ["Sun"] =
        [
            new("You're backstage at {0} under perfect sunshine over {1}. The energy is electric, and the crowd builds outside. Your {2} slot awaits!", IsLight),
            new("The backstage area at {0} glows with golden light. {1} has never seen such beautiful weather for a show! Your {2} performance approaches.", IsLight),
            new("Standing backstage at {0}, you watch the sun set brilliantly over {1}. The crowd's roar echoes in the warm air. Your {2} slot begins soon!",
                set => set.IsNight is null && IsWarm(set)),
            new("Festival organizers at {0} beam with excitement. 'Perfect weather means {1} will remember this performance!' The {3} calls in the sunshine.",
                set => IsLight(set) && IsKnown(set)),
            new("You peek through curtains at {0}. The sea of faces stretching across {1} sparkles in the sunlight. This {2} performance will be legendary!",
                set => IsLight(set) && IsCrowded(set) && IsKnown(set)),
            new("The sound check at {0} went perfectly under blue skies. Now backstage in {1}, you hear the crowd chanting in the sunshine. They're ready for {2}!",
                set => IsLight(set) && IsKnown(set)),
            new("Not a cloud over {1} all day. The first row is as red as the emergency exit. Your slot: {2}.", IsWarm),
            new("{0} has run out of shade and ice, in that order. The crowd has decided to dance instead. Your slot: {2}.", IsWarm),
            new("All of {1} smells of sun cream and chips. Somebody in the first row has brought both for you. Your slot: {2}.", IsWarm),
            new("The cables are warm, the water is warm, and so are the people. {0} is in a good mood. Your slot: {2}.", IsWarm),
            "No rain at {0} all day. Half the crowd still wears its sunglasses and claps by ear. Your slot: {2}.",
            "Somebody dressed as a flamingo waves at you from the field. {1} has had a lot of sun today. Your slot: {2}."
        ],
        ["Clouds"] =
        [
            "You're backstage at {0} under dramatic clouds over {1}. The moody sky sets an electric atmosphere, and the crowd builds. Your {2} slot awaits!",
            "The backstage area at {0} feels cinematic under the cloudy sky. {1} has never felt this atmospheric for a show! Your {2} performance approaches.",
            "Standing backstage at {0}, you watch clouds drift over {1}. The crowd's roar echoes under the dramatic sky. Your {2} slot begins soon!",
            new("Festival organizers at {0} are excited about the atmosphere. 'These clouds make {1} look epic!' they say. The {3} calls your name.", IsKnown),
            new("You peek through curtains at {0}. The sea of faces across {1} looks dramatic under the cloudy sky. This {2} performance will be legendary!",
                set => IsCrowded(set) && IsKnown(set)),
            new("The sound check at {0} went perfectly under the moody clouds. Now backstage in {1}, you hear the crowd chanting. They're ready for {2}!", IsKnown),
            "The sky over {1} can't make up its mind. The crowd has: it came closer. Your slot: {2}.",
            new("Clouds above, dry grass below. {0} must have paid somebody for this, and won't say whom. Your slot: {2}.", IsWarm),
            "Everybody at {0} carries an umbrella and hopes to look foolish. Your slot: {2}.",
            "It might rain on {1}, it might not. The sound engineer has an opinion, and a tarpaulin. Your slot: {2}.",
            "Clouds from one end of {1} to the other. The lights will look wonderful, says the man who does the lights. Your slot: {2}."
        ],
    };

    /// <summary>
    /// The first text speaks of the biggest audience ever, so it needs a large crowd and a player
    /// new to crowds; IsHuge stands first so that the database behind IsNewToCrowds isn't asked for
    /// smaller ones. The text about band members needs more than one member. An unknown solo player
    /// before a small crowd is left with the five bare texts at the end. The conditions run on each
    /// call, so changes in popularity or members count at once.
    /// </summary>
    private static readonly Told[] readyOnStage =
    [
        new("Sound check complete. Your equipment is set up perfectly on the {3}. The crowd is massive - easily the biggest audience you've ever performed for. The festival organizers give you a thumbs up. It's almost time...",
            set => IsHuge(set) && IsNewToCrowds),
        new("Final preparations on the {3} are done. Your instruments gleam under the powerful stage lights, and the sound engineer gives you a confident nod. The roar of the crowd sends shivers down your spine. This is it...", IsKnown),
        new("Everything is ready on the {3}. Your crew has double-checked every cable, every connection. Through the stage monitors, you can hear the audience's excitement building to a crescendo. Your moment has arrived...", IsKnown),
        new("The {3} setup is flawless. You take a moment to absorb the magnitude of what's about to happen - thousands of people waiting for your music. The production manager signals with a smile. It's showtime...",
            set => IsCrowded(set) && IsKnown(set)),
        new("Technical rehearsal on the {3} is complete. Your band members exchange confident glances as the crowd's energy becomes almost tangible. The stage manager counts down on their fingers. This is what you've worked for...",
            _ => Attributes.memberCount > 1),
        new("The {3} is yours now. Every light, every speaker, every piece of equipment perfectly positioned. The festival director whispers 'Break a leg!' as the crowd's anticipation reaches fever pitch. The countdown begins...", IsKnown),
        "Somebody has taped your setlist to the floor, upside down. From where you'll stand it's right.",
        "The sound engineer says \"one, two\" more often than anybody needs to. Then she nods.",
        "Two helpers roll the last act's things off and yours on. One of them hums something. It might be yours.",
        "Your water stands where you want it. So does the fire extinguisher. They have thought of everything.",
        "You check your shoelaces. You check them again. They're the only thing here that does what you say."
    ];

    /// <summary>Here {0} is what one calls such a festival.</summary>
    private static readonly Told[] goingOn =
    [
        new("You walk out onto the stage. The lights are blinding, the crowd is roaring. This is it - your moment at {0}!", IsKnown),
        new("You step into the spotlight. The deafening cheers wash over you like a wave. The energy is intoxicating. Welcome to {0}!", IsKnown),
        new("As you emerge onto the stage, the sea of faces stretches beyond the lights. Every voice in the crowd seems to be calling your name. This is {0} - and you own this moment!",
            set => IsCrowded(set) && IsKnown(set)),
        new("The stage lights hit you and suddenly everything becomes real. Thousands of people, all here for the music, all here for this moment. You take a breath and step forward into {0}!", IsCrowded),
        new("You stride confidently onto the stage. The crowd erupts in a thunderous roar that you feel in your chest. The anticipation is electric. This is your time to shine at {0}!", IsKnown),
        new("The moment you step onto the stage, time seems to slow. The massive crowd, the pounding music from the speakers, the incredible energy - this is what {0} is all about!", IsHuge),
        "You walk out. It's louder than you thought, and further to the microphone. This is {0}, and it's looking at you.",
        "The light comes on, and behind it there are people. So this is what {0} looks like from up here.",
        "Somebody shouts your name, somebody else asks who that is. At {0} you settle that with the first song.",
        "Nine steps from the curtain to the microphone. You've never walked so far. So this is {0}.",
        new("The crowd makes the noise you've only ever heard from the other side. At {0} it's meant for you.", _ => IsNewToCrowds)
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

    /// <summary>
    /// The weather picks the pool first, and only then do the conditions choose within it. Here {0}
    /// is the festival's own name.
    /// </summary>
    public static string GetFestivalExcitementDescription(FestivalSet set) => Tell(backstage[set.Weather], set, set.Festival.FestivalName);
    /// <summary>
    /// The texts in this pool use no placeholder but {3}. The name is passed because Tell takes it
    /// for every pool, and a new text here may use {0} as well.
    /// </summary>
    public static string GetPrePerformanceDescription(FestivalSet set) => Tell(readyOnStage, set, set.Festival.FestivalName);
    /// <summary>
    /// Here {0} becomes a description instead of the name. With no festival type and a prestige of
    /// 50, "Welcome to {0}!" can turn into "Welcome to a renowned national festival!". In that case
    /// two draws are made, one for the phrase and one for the text around it.
    /// </summary>
    public static string GetCountdownDescription(FestivalSet set, int publicPrestige) =>
        Tell(goingOn, set, GetFestivalType(set.Festival.FestivalType, publicPrestige));

    /// <summary>
    /// Without a type, the first entry of kinds whose bound lies below the prestige wins, so kinds
    /// must stay sorted from high to low. The bounds themselves are excluded: 81 gets the top
    /// phrases, 80 those of the next entry, and 20 or less the last. A type that contains
    /// "festival" in any case is lowered and given an article; another, such as "Open Air", becomes
    /// "this open air". Each result has to read as a noun after "This is" or "Welcome to".
    /// </summary>
    public static string GetFestivalType(string? festivalType, int publicPrestige) =>
        string.IsNullOrEmpty(festivalType) ? Any(kinds.First(kind => publicPrestige > kind.Above).Phrases)
        : festivalType.Contains("festival", StringComparison.OrdinalIgnoreCase) ? festivalType.ToLowerInvariant().WithArticle()
        : "this " + festivalType.ToLowerInvariant();

    /// <summary>
    /// IsNight has three states. Null, the time between day and night for which the sunset text is
    /// kept, counts as light here; only true rules sunlight out. Writing this as a test for false
    /// would lose those texts in the evening.
    /// </summary>
    private static bool IsLight(FestivalSet set) => set.IsNight != true;
    /// <summary>
    /// Anything but exactly "small" counts, so a large crowd passes both this and IsHuge, while a
    /// size between the two passes only this one.
    /// </summary>
    private static bool IsCrowded(FestivalSet set) => set.Crowd != "small";
    /// <summary>
    /// Popularity in the festival's own region decides, so a player famous elsewhere can still walk
    /// out to silence. The bound is included: 30 is known, 29 isn't.
    /// </summary>
    private static bool IsKnown(FestivalSet set) => Attributes.GetPopularityForRegion(set.Festival.Region) >= CheeredFrom;

    /// <summary>In the south festivals are held in the warm months.</summary>
    private static bool IsWarm(FestivalSet set) =>
        set.Festival.Region is "Latin America" or "Africa" or "Oceania" || set.Festival.GetTypicalMonthAsInt() is >= 5 and <= 9;

    /// <summary>
    /// Stricter than IsCrowded: only the exact value "large" will do, for texts that speak of a
    /// massive crowd.
    /// </summary>
    private static bool IsHuge(FestivalSet set) => set.Crowd == "large";

    /// <summary>Neither a festival nor a booked tour before this one.</summary>
    private static bool IsNewToCrowds =>
        PlayerStatsService.GetInt("festivals.performancesCompleted", 0) == 0 && !Db.ExecuteScalar<bool>("SELECT EXISTS (SELECT 1 FROM shows WHERE pastEvent = true)");

    /// <summary>
    /// A text without a condition gives null here, and null != false is true, so it stays;
    /// comparing with == true would drop every bare text. Only the drawn text is formatted, so a
    /// stray brace or a {4} in a pool throws just when that text comes up. Braces within a festival
    /// or stage name do no harm, as names go in as arguments.
    /// </summary>
    private static string Tell(Told[] texts, FestivalSet set, string festival) => string.Format(
        Any([.. texts.Where(told => told.Fits?.Invoke(set) != false).Select(told => told.Text)]),
        festival, set.Festival.Where, set.Slot.SlotName, set.StageText);

    /// <summary>
    /// Serves both the filtered texts and the phrases in kinds. The number is used directly as an
    /// index, which relies on Rand.Int leaving out its upper bound. An empty array would throw, so
    /// every pool has to keep at least one text without a condition, and every entry in kinds at
    /// least one phrase.
    /// </summary>
    private static string Any(string[] texts) => texts[Rand.Int(0, texts.Length)];
}
