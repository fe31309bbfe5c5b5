namespace KEL;

/// <summary>Somebody nobody has met yet: a complete look drawn from a seed, always the same for the same one.</summary>
public static partial class RandomFigure
{
    private sealed record Garment(string Part, params string[] Materials);

    private static readonly string[] skins = ["F7C9B0", "F0B391", "F0B391", "D99973", "B97A52", "8C573D", "6B4230"];
    internal static readonly string[] HairColours =
    [
        "2A1A1C", "2A1A1C", "3A2420", "5A2C20", "5A2C20", "7A3A22", "A85A28", "D9A84E", "E8CF8A", "1C1A24", "E5408A", "4A6FE8", "8A5AE0", "D8D4E0"
    ];
    private static readonly string[] dyes = ["E5408A", "4A6FE8", "8A5AE0"];
    internal static readonly string[] EyeColours = ["7A4A2A", "5A3A22", "3F7FB8", "3E8A5A", "8A6A3A", "4A3020", "5A7A9A"];
    // Pale eyes and fair hair glare out of dark faces.
    private static readonly string[] darkSkins = ["B97A52", "8C573D", "6B4230"];
    private static readonly string[] darkHair = ["2A1A1C", "2A1A1C", "1C1A24", "1C1A24", "3A2420", "3A2420", "2A1A1C", "5A2C20", "1C1A24", "E5408A", "8A5AE0"];
    private static readonly string[] darkEyes = ["7A4A2A", "5A3A22", "4A3020"];
    private static readonly string[] prints = ["RockSkull", "VudovEzezer", "Global", "BustedMedia", "Empire", "PopSounds"];
    private static readonly string[] plain = ["BasicBlack", "BasicWhite", "BasicPink", "BasicPurple", "BasicYellow", "BasicRed", "BasicBlue", "DefaultShirt"];

    /// <summary>In which colours those are dressed whom one meets at their work.</summary>
    private static readonly Dictionary<string, string[]> trades = new()
    {
        ["label"] = ["F4F1FA"], ["manager"] = ["F0308C", "7A55F0", "F4F1FA", "1FB3A4", "FF7A3C"], ["promoter"] = ["7A2440"],
        ["doctor"] = ["F4F1FA"], ["clerk"] = ["3E4F86", "5B5470", "6B5A4A"], ["retired"] = ["7D6F5C", "5F6F66", "74647C"],
        [Pupil] = ["E8823A", "3F9BC8", "4FA66A", "D9566B"], ["worker"] = ["5A7EA6", "C9CFDA", "7E9A6A", "B06A4E"],
    };

    /// <summary>Goes to school: smaller than others, in a shirt and jeans.</summary>
    public const string Pupil = "pupil";

    /// <summary>Somebody in the street: in what people wear there, not for a stage or a wedding.</summary>
    public const string Passerby = "passerby";

    private const string Grey = "D8D4E0";

    // Nobody else wears the patterned tops in which players begin: they would take others for themselves.
    private static readonly Garment[] herTops =
    [
        new("Shirt1Female", plain), new("ftop1", "BasslineCrop", "BasicPurple", "BasicBlack"), new("ftop2", "DivaSkirt", "BasicBlack", "BasicPink"),
        new("fshirt4", "HeatherLongSleeve", "BasicBlack", "BasicRed"), new("fshirt7", "SavannahTee", "BasicWhite", "BasicPurple"),
    ];

    private static readonly Garment[] herBottoms =
    [
        new("Pants1Female", "BlueJeans", "BasicBlack", "BluePlaidPants"),
        new("fpants1", "LeatherCapris", "CorduroyPants", "SlateCorduroyPants", "ZebraJoggers"),
        new("fshorts2", "SparkleShorts", "BlueJeans", "BasicBlack"), new("fskirt", "VarsitySkirt", "MetallicSkirt", "BasicBlack"),
    ];

    private static readonly Garment[] herWholes =
    [
        new("Dress2Female", "BasicBlack", "BasicRed", "BasicGreen"), new("fSilverHalterMiniDress", "SilverHalterDress", "SparkleCrop", "DivaSkirt"),
        new("Dress1Female"), new("fPoisonPinkCostume"), new("fCyberDivaEnsemble"), new("fRedMetallicCatsuit"), new("fRodeoStageOutfit"),
    ];

    private static readonly Garment[] herShoes = [new("ShoesFemale"), new("fboots2"), new("fheels1"), new("fshoes1_design")];

    private static readonly Garment[] hisTops =
    [
        new("Shirt1Male", plain), new("mshirt2", "LavenderTank", "BlackTank"), new("mshirt3", "NoirLongSleeve", "TealLongSleeve", "RedLongSleeve"),
        new("mshirt5", "SlateButtonUp", "BluePlaidPants", "BasicWhite"),
    ];

    private static readonly Garment[] hisBottoms =
    [
        new("Pants1Male", "BlueJeans", "BasicBlack", "DefaultPants"),
        new("mpants1", "WashedBlackJeans", "LeatherPants", "CasualBlueJeans"), new("mshort1", "GoldShorts", "BasicBlack"),
    ];

    private static readonly Garment[] hisWholes = [new("mNightshadeTribute"), new("mChromeEraAttire"), new("mMoonlightAttire")];
    private static readonly Garment[] hisShoes = [new("ShoesMale"), new("mBoots"), new("mshoes1_design")];

    public static bool IsTrade(string trade) => trades.ContainsKey(trade);

    /// <summary>Who stands beside a colleague needn't wear the very same, where a trade has a choice.</summary>
    internal static bool WearTheSame(string trade, string one, string other) =>
        trades[trade].Length > 1 && ClothOf(trade, SeedOf(one)) == ClothOf(trade, SeedOf(other));

    /// <summary>Whoever has a name always looks the same.</summary>
    public static int SeedOf(string name) => name.Seed() & int.MaxValue;

    private static string ClothOf(string trade, int seed) => trades[trade][seed % trades[trade].Length];

    /// <summary>Gender is "Male" or "Female"; none draws one.</summary>
    /// <param name="like">Whom it must resemble; only clothes, build and stance are drawn then.</param>
    /// <param name="shirt">The colour of a plain shirt that it tries on.</param>
    /// <param name="trade">What the figure works as: it is dressed for it.</param>
    public static Node Create(int seed, string? gender = null, SceneObject? parent = null,
        Likeness? like = null, string? shirt = null, bool hasLongSleeves = false, string? trade = null)
    {
        var plan = Figures.Plan ?? throw new FileNotFoundException("The figures are missing", Figures.File);
        var random = new Random(seed);
        // Dyed hair is for those who live by being seen.
        like = (trade, like) switch
        {
            ("retired", { } old) => old with { Hair = Grey, Brow = Grey },
            ("doctor" or "clerk" or "worker", { } sober) => sober with { Hair = sober.Brow },
            (Pupil, { } young) => young with { Hair = young.Brow, Beard = null, Glasses = null },
            _ => like,
        };
        var isMale = like?.IsMale ?? (gender is null ? random.Next(2) == 0 : gender == "Male");
        var draft = new Draft(plan, random, plan.Build("Figure " + seed, parent), isMale, like);
        draft.DrawFace();
        if (shirt is not null)
            draft.TryOn(shirt, hasLongSleeves);
        else if (trade is Pupil or "worker")
            draft.TryOn(ClothOf(trade, seed), hasLongSleeves: trade == "worker");
        else if (trade is not (null or Passerby))
            draft.DressForWork(ClothOf(trade, seed));
        else if (trade is null && like?.Outfit is { } seen)
            draft.Dress(seen);
        else
            draft.Dress(isEveryday: trade is not null);
        return draft.Finish();
    }
}
