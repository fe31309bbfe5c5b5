namespace KEL;

/// <summary>Somebody nobody has met yet: a complete look drawn from a seed, always the same for the same one.</summary>
public static class RandomFigure
{
    private sealed record Garment(string Part, params string[] Materials);

    private static readonly string[] Skins = ["F7C9B0", "F0B391", "F0B391", "D99973", "B97A52", "8C573D", "6B4230"];
    internal static readonly string[] HairColours = ["2A1A1C", "2A1A1C", "3A2420", "5A2C20", "5A2C20", "7A3A22", "A85A28", "D9A84E", "E8CF8A", "1C1A24", "E5408A", "4A6FE8", "8A5AE0", "D8D4E0"];
    private static readonly string[] Dyes = ["E5408A", "4A6FE8", "8A5AE0"];
    internal static readonly string[] EyeColours = ["7A4A2A", "5A3A22", "3F7FB8", "3E8A5A", "8A6A3A", "4A3020", "5A7A9A"];
    // Pale eyes and fair hair glare out of dark faces.
    private static readonly string[] DarkSkins = ["B97A52", "8C573D", "6B4230"];
    private static readonly string[] DarkHair = ["2A1A1C", "2A1A1C", "1C1A24", "1C1A24", "3A2420", "3A2420", "2A1A1C", "5A2C20", "1C1A24", "E5408A", "8A5AE0"];
    private static readonly string[] DarkEyes = ["7A4A2A", "5A3A22", "4A3020"];
    private static readonly string[] Prints = ["RockSkull", "VudovEzezer", "Global", "BustedMedia", "Empire", "PopSounds"];
    private static readonly string[] Plain = ["BasicBlack", "BasicWhite", "BasicPink", "BasicPurple", "BasicYellow", "BasicRed", "BasicBlue", "DefaultShirt"];

    private static readonly Garment[] HerTops =
    [
        new("Shirt1Female", Plain), new("ftop1", "BasslineCrop", "MelodyCrop", "BasicBlack"), new("ftop2", "SparkleCrop", "BasicBlack", "BasicPink"),
        new("fshirt4", "HeatherLongSleeve", "BasicBlack", "BasicRed"), new("fshirt7", "SavannahTee", "BasicWhite", "BasicPurple"),
    ];

    private static readonly Garment[] HerBottoms =
    [
        new("Pants1Female", "BlueJeans", "BasicBlack", "BluePlaidPants"), new("fpants1", "LeatherCapris", "CorduroyPants", "SlateCorduroyPants", "ZebraJoggers"),
        new("fshorts2", "SparkleShorts", "BlueJeans", "BasicBlack"), new("fskirt", "VarsitySkirt", "MetallicSkirt", "BasicBlack"),
    ];

    private static readonly Garment[] HerWholes =
    [
        new("Dress2Female", "BasicBlack", "BasicRed", "BasicGreen"), new("fSilverHalterMiniDress"), new("Dress1Female"),
        new("fPoisonPinkCostume"), new("fCyberDivaEnsemble"), new("fRedMetallicCatsuit"), new("fRodeoStageOutfit"),
    ];

    private static readonly Garment[] HerShoes = [new("ShoesFemale"), new("fboots2"), new("fheels1"), new("fshoes1_design")];

    private static readonly Garment[] HisTops =
    [
        new("Shirt1Male", Plain), new("mshirt2", "LavenderTank", "BlackTank"), new("mshirt3", "NoirLongSleeve", "TealLongSleeve", "RedLongSleeve"),
        new("mshirt5", "SlateButtonUp", "RedButtonUp", "BasicWhite"),
    ];

    private static readonly Garment[] HisBottoms =
    [
        new("Pants1Male", "BlueJeans", "BasicBlack", "DefaultPants"), new("mpants1", "WashedBlackJeans", "LeatherPants", "CasualBlueJeans"), new("mshort1", "GoldShorts", "BasicBlack"),
    ];

    private static readonly Garment[] HisWholes = [new("mNightshadeTribute"), new("mChromeEraAttire"), new("mMoonlightAttire")];
    private static readonly Garment[] HisShoes = [new("ShoesMale"), new("mBoots"), new("mshoes1_design")];

    /// <summary>Gender is "Male" or "Female"; none draws one.</summary>
    /// <param name="like">Whom it must resemble; only clothes, build and stance are drawn then.</param>
    /// <param name="shirt">The colour of a plain shirt that it tries on.</param>
    public static Node Create(int seed, string? gender = null, SceneObject? parent = null, Likeness? like = null, string? shirt = null, bool hasLongSleeves = false)
    {
        var plan = Figures.Plan ?? throw new FileNotFoundException("The figures are missing", Figures.File);
        var random = new Random(seed);
        bool male = like?.IsMale ?? (gender is null ? random.Next(2) == 0 : gender == "Male");
        var rig = plan.Build("Figure " + seed, parent);

        string skinColour = like?.Skin ?? One(Skins);
        bool isDark = DarkSkins.Contains(skinColour);
        var skin = Tinted("DefaultSkin", skinColour);
        string hairColour = like?.Hair ?? One(isDark ? DarkHair : HairColours);
        var hair = Tinted("Hair", hairColour);
        // Dyed hair leaves brows and beard as they grew.
        string grown = like?.Brow ?? (Dyes.Contains(hairColour) ? HairColours[0] : hairColour);
        foreach (string part in (string[])[.. plan.Lists[male ? "MaleBodyList" : "FemaleBodyList"], One(plan.Lists["NoseListgo"])])
        {
            Wear(part);
        }
        string eyes = One(plan.Lists[male ? "maleEyesList" : "femaleEyesList"]);
        Wear(eyes).Own(1)!.Set("_BaseColor", RigPlan.Parse(like?.Eyes ?? One(isDark ? DarkEyes : EyeColours)));
        if (plan.Lists["lids of " + eyes].Intersect(plan.Lists[male ? "maleEyesBaseList" : "femaleEyesBaseList"]).ToArray() is { Length: > 0 } lids)
        {
            Wear(One(lids));
        }
        Wear(One(plan.Lists["EyebrowListgo"])).Own(0)!.Set("_BaseColor", RigPlan.Parse(grown));
        var mouth = Wear("mouth1");
        mouth.Weights[mouth.Shape("Smile")] = random.Next(20, 70);
        Wear(like?.HairPart ?? One(plan.Lists[male ? "maleHair" : "femaleHair"]));
        if ((like is null ? male && random.Next(3) == 0 ? One(plan.Lists["BeardListgo"]) : null : like.BeardPart) is { } beard)
        {
            Wear(beard).Shared = [Tinted("Hair", grown)];
        }
        Dress();
        Shape();
        Figures.Pose(rig, One(plan.Lists["homeStandingBreathingPoses"]));
        return rig;

        T One<T>(IReadOnlyList<T> from) => from[random.Next(from.Count)];

        static bool IsDark(Material material) => material.Color("_BaseColor") is var c && c.R + c.G + c.B < 0.9f;

        Material Tinted(string name, string colour)
        {
            var material = plan.Material(name).Copy();
            material.Set("_BaseColor", RigPlan.Parse(colour));
            return material;
        }

        // Whatever shows skin or hair shows this person's.
        SkinnedRenderer Wear(string name)
        {
            var part = Figures.Part(rig, name);
            part.Shared = [.. part.Shared.Select(m => m?.Name switch { "DefaultSkin" => skin, "Hair" or "HairTips" => hair, _ => m })];
            part.Object.Active = true;
            return part;
        }

        SkinnedRenderer Put(Garment garment, bool bright = false)
        {
            var part = Wear(garment.Part);
            var choice = garment.Materials.Select(plan.Material).Where(m => !bright || !IsDark(m)).ToArray();
            if (choice.Length > 0)
            {
                part.Shared = [One(choice), .. part.Shared.Skip(1)];
            }
            return part;
        }

        void Dress()
        {
            if (shirt is not null)
            {
                Put(new(male ? "Pants1Male" : "Pants1Female", "BlueJeans"));
                Put(new((male, hasLongSleeves) switch { (true, true) => "mshirt3", (false, true) => "fshirt4", (true, _) => "Shirt1Male", _ => "Shirt1Female" })).Shared = [Tinted("BasicWhite", shirt)];
                Put(new(male ? "ShoesMale" : "ShoesFemale"));
                return;
            }
            int kind = random.Next(10);
            bool isShort = false;
            if (kind < 2)
            {
                var whole = One(male ? HisWholes : HerWholes);
                Put(whole);
                if (!whole.Part.Contains("Dress"))
                {
                    return;
                }
            }
            else if (kind == 2)
            {
                string colour = One((string[])["BasicRed", "BasicPurple", "BasicBlue", "BasicBlack", "BasicPink"]);
                Put(new(male ? "TuxMale" : "TuxFemale")).Shared = [plan.Material("BasicWhite"), plan.Material(colour)];
                Put(new(male ? "Pants1Male" : "Pants1Female", colour));
            }
            else
            {
                // Black over black would drown in a dark room.
                var bottom = One(male ? HisBottoms : HerBottoms);
                isShort = bottom.Part == "mshort1";
                bool bright = IsDark(Put(bottom).Shared[0]!);
                var top = One(male ? HisTops : HerTops);
                Put(top, bright);
                if (top.Part.StartsWith("Shirt1") && random.Next(2) == 0)
                {
                    Wear(One(Prints) + (male ? "Male" : "Female"));
                }
            }
            // Nobody wears boots with shorts.
            Put(One([.. (male ? HisShoes : HerShoes).Where(s => !isShort || s.Part != "mBoots")]));
            if (like?.HasDarkGlasses ?? random.Next(5) == 0)
            {
                Wear("Glasses4");
            }
            if (random.Next(4) == 0)
            {
                Wear(One((string[])["SingleChain", "DeepNecklace", "MultipleChain", "KELChain"]));
            }
        }

        void Shape()
        {
            string build = One((string[])["Skinny", "Fat1", "Muscle1", "Obese1"]), face = One((string[])["FatFace", "SkinnyFace", "Angle"]);
            float body = random.Next(70), head = random.Next(80);
            foreach (var part in rig.Below<SkinnedRenderer>())
            {
                if (part.Shape(build) is >= 0 and var at)
                {
                    part.Weights[at] = body;
                }
                if (part.Name.Contains("Head") && part.Shape(face) is >= 0 and var index)
                {
                    part.Weights[index] = head;
                }
            }
        }
    }
}
