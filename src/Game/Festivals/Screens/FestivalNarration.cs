namespace KEL;

/// <summary>The texts of a festival's day. {0} is the festival, {1} where it is.</summary>
internal static class FestivalNarration
{
    private static readonly Dictionary<string, string[]> backstage = new()
    {
        ["Rain"] =
        [
            "It has rained on {1} since breakfast. Nobody has gone home, and half of them wear bin bags.",
            "Somebody at {0} has put straw on the mud. Somebody else has put mud on the straw.",
            "The tent above you holds, mostly. Outside, {0} sings in the rain, in at least three keys.",
            "The stage manager of {0} hands you a towel before you've done anything. \"For later,\" she says. \"And for now.\"",
            "Everything in {1} is wet today. The sound engineer wears his hat indoors and calls it experience."
        ],
        ["Sun"] =
        [
            "Not a cloud over {1} all day. The first row is as red as the emergency exit.",
            "{0} has run out of shade and ice, in that order. The crowd has decided to dance instead.",
            "All of {1} smells of sun cream and chips. Somebody in the first row has brought both for you.",
            "The cables are warm, the water is warm, and so are the people. {0} is in a good mood.",
            "Somebody dressed as a flamingo waves at you from the field. {1} has had a lot of sun today."
        ],
        ["Clouds"] =
        [
            "The sky over {1} can't make up its mind. The crowd has: it came closer.",
            "Clouds above, dry grass below. {0} must have paid somebody for this, and won't say whom.",
            "Everybody at {0} carries an umbrella and hopes to look foolish.",
            "It might rain on {1}, it might not. The sound engineer has an opinion, and a tarpaulin.",
            "Clouds from one end of {1} to the other. The lights will look wonderful, says the man who does the lights."
        ],
    };

    private static readonly string[] readyOnStage =
    [
        "Somebody has taped your setlist to the floor, upside down. From where you'll stand it's right.",
        "The sound engineer says \"one, two\" more often than anybody needs to. Then she nods.",
        "Two helpers roll the last act's things off and yours on. One of them hums something. It might be yours.",
        "Your water stands where you want it. So does the fire extinguisher. They have thought of everything.",
        "You check your shoelaces. You check them again. They're the only thing here that does what you say."
    ];

    private static readonly string[] goingOn =
    [
        "You walk out. It's louder than you thought, and further to the microphone. This is {0}, and it's looking at you.",
        "The light comes on, and behind it there are people. So this is what {0} looks like from up here.",
        "Somebody shouts your name, somebody else asks who that is. At {0} you settle that with the first song.",
        "Nine steps from the curtain to the microphone. You've never walked so far. So this is {0}.",
        "The crowd makes the noise that you knew only from the other side. At {0} it comes towards you."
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
    public static string GetFestivalExcitementDescription(string weather, string festival, string location, string slot) =>
        $"{string.Format(Any(backstage[weather]), festival, location)} Your slot: {slot}.";

    public static string GetPrePerformanceDescription() => Any(readyOnStage);

    public static string GetCountdownDescription(string? festivalType, int publicPrestige) => string.Format(Any(goingOn), GetFestivalType(festivalType, publicPrestige));

    public static string GetFestivalType(string? festivalType, int publicPrestige) =>
        string.IsNullOrEmpty(festivalType) ? Any(kinds.First(kind => publicPrestige > kind.Above).Phrases)
        : festivalType.Contains("festival", StringComparison.OrdinalIgnoreCase) ? festivalType.ToLowerInvariant().WithArticle() : "this " + festivalType.ToLowerInvariant();

    private static string Any(string[] texts) => texts[Rand.Int(0, texts.Length)];
}
