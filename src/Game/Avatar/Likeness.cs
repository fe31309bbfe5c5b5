namespace KEL;

/// <summary>What is known of somebody's looks. Colours are six hex digits; haircut, beard and glasses are the portraits' words.</summary>
/// <param name="Outfit">What they wear on their portrait; none for whom the wardrobe dresses.</param>
public sealed record Likeness(string Gender, string Skin, string Hair, string Brow, string Eyes, string Haircut, string? Beard, string? Glasses, Outfit? Outfit = null)
{
    /// <summary>All that was known of glasses when the sleeves of earlier records were kept.</summary>
    public bool HasDarkGlasses { get => Glasses is "shades" or "tint"; init => Glasses ??= value ? "shades" : null; }

    private static readonly Dictionary<string, (string Hers, string His)> haircuts = new()
    {
        ["long"] = ("HeadHair1", "HeadHair1"), ["bob"] = ("HeadHair10", "HeadHair52"), ["asym"] = ("KEL_Hair_Head_asymmetric_bob", "HeadHair52"),
        ["pony"] = ("HeadHair18", "HeadHair21"), ["buns"] = ("HeadHair26", "HeadHair55"), ["ringlets"] = ("HeadHair6", "HeadHair61"),
        ["puffs"] = ("HeadHair34", "KEL_Hair_Head_high_afro_puff"), ["wolf"] = ("KEL_Hair_Head_layered_wolf_cut", "KEL_Hair_Head_layered_wolf_cut"),
        ["afro"] = ("KEL_Hair_Head_rounded_afro", "KEL_Hair_Head_rounded_afro"), ["braids"] = ("KEL_Hair_Head_box_braids", "KEL_Hair_Head_box_braids"),
        ["topbun"] = ("HeadHair27", "HeadHair27"), ["curtain"] = ("HeadHair12", "HeadHair53"), ["wavy"] = ("HeadHair3", "HeadHair3"),
        ["pixie"] = ("HeadHair16", "HeadHair43"), ["fringe"] = ("HeadHair2", "HeadHair54"), ["side"] = ("HeadHair65", "HeadHair47"),
        ["crop"] = ("HeadHair17", "HeadHair43"), ["quiff"] = ("HeadHair64", "HeadHair45"), ["locs"] = ("KEL_Hair_Head_loose_locs", "KEL_Hair_Head_loose_locs"),
        ["buzz"] = ("KEL_Hair_Head_buzz_cut", "KEL_Hair_Head_buzz_cut"), ["taper"] = ("KEL_Hair_Head_coil_taper", "KEL_Hair_Head_coil_taper"),
        ["slick"] = ("HeadHair64", "HeadHair46"), ["bald"] = ("", ""), ["part"] = ("HeadHair64", "HeadHair47"),
        ["mohawk"] = ("HeadHair60", "HeadHair60"), ["bowl"] = ("HeadHair63", "HeadHair63")
    };

    private static readonly string[] shortCuts = ["crop", "quiff", "slick", "part", "buzz", "taper", "mohawk", "bowl", "pixie", "bald"];

    private static readonly Dictionary<string, string> beards = new()
    {
        ["full"] = "HeadBeard1", ["stubble"] = "HeadBeard2", ["moustache"] = "HeadBeard3", ["goatee"] = "HeadBeard4"
    };

    /// <summary>What comes nearest to each style of the figures, in the order that saved looks count them.</summary>
    private static readonly string[] nearest =
    [
        "long", "fringe", "wavy", "wolf", "long", "ringlets", "ringlets", "side",
        "bob", "bob", "bob", "curtain", "bob", "wolf", "wolf", "pixie", "pixie",
        "pony", "pony", "pony", "pony", "pony", "pony", "pony", "braids", "buns", "topbun", "topbun", "long", "long",
        "afro", "afro", "taper", "puffs", "topbun", "braids", "braids", "locs", "locs", "pony", "buzz", "topbun",
        "crop", "crop", "quiff", "slick", "part", "crop", "crop", "quiff", "crop", "curtain", "wavy", "part", "topbun", "buzz", "buzz",
        "taper", "taper", "mohawk", "taper", "crop", "bowl", "pixie", "side", "crop",
        "taper", "topbun", "asym", "wolf", "buns", "pony", "braids", "braids", "pony", "locs", "afro", "puffs", "buzz",
    ];

    private static readonly string[] nearestBeards = ["full", "stubble", "moustache", "goatee", "goatee", "full", "full", "goatee"];

    /// <summary>The portraits' word for a style of the figures; without hair somebody is bald.</summary>
    public static string HaircutAt(int style) => nearest.ElementAtOrDefault(style) ?? "bald";

    public static string? BeardAt(int style) => nearestBeards.ElementAtOrDefault(style);

    /// <summary>How portraits paint somebody of this name and sex. Whoever paints them says so.</summary>
    public static Func<string, string, Likeness>? Of { get; set; }

    public bool IsMale => Gender == "Male";

    /// <summary>Seen from afar: a man with short hair or a beard, a woman with longer hair.</summary>
    public bool IsPlain => Beard is not null || shortCuts.Contains(Haircut) == IsMale;

    /// <summary>Empty for the bald, none where nothing is known.</summary>
    public string? HairPart => haircuts.TryGetValue(Haircut, out var parts) ? IsMale ? parts.His : parts.Hers : null;
    public string? BeardPart => Beard is null ? null : beards.GetValueOrDefault(Beard);
}

/// <param name="Kind">The portraits' word: "tee", "suit", "hoodie" ...</param>
/// <param name="Second">The colour of what is below a jacket.</param>
public sealed record Outfit(string Kind, string Cloth, string Second);
