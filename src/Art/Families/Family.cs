namespace KEL.Art;

/// <summary>A way to design a sleeve, with the grain of its print in per cent.</summary>
internal sealed record Family(string Name, Func<Sleeve, Words> Draw, float Grain)
{
    public const int Record = 31, Stage = 37, Ticket = 38;

    /// <summary>Families that are complete pictures before a word is set.</summary>
    public static IReadOnlySet<int> Wordless { get; } = new HashSet<int> { 1, 2, 4, 5, 6, 7, 8, 9, 11, 12, 14, 15, 16, 17, 18, 22, 23, 25, 27, 35, 36 };

    /// <summary>Families that may show the act.</summary>
    public static IReadOnlySet<int> WithPeople { get; } = new HashSet<int> { 2, 15, 16, 23, 26, 27, 28, 29, 30, 32, 35, 36 };

    /// <summary>Families that are nothing without their words.</summary>
    public static IReadOnlySet<int> MadeOfWords { get; } = new HashSet<int> { 3, 34 };

    /// <summary>Families that aren't mirrored: words can't be read there, and a round body or a head grows into something else.</summary>
    public static IReadOnlySet<int> OneSided { get; } = new HashSet<int> { 3, 6, 9, 17, 21, 26, 34, 36 };

    /// <summary>By their numbers in palettes.json.</summary>
    public static IReadOnlyDictionary<int, Family> All { get; } = new Dictionary<int, Family>
    {
        [1] = new("Hills", Hills.Draw, 3.5f),
        [2] = new("Halftone", Halftone.Draw, 5),
        [3] = new("Words", WordPictures.Draw, 4),
        [4] = new("Lines", Lines.Draw, 3),
        [5] = new("Cut paper", CutPaper.Draw, 3.5f),
        [6] = new("Glow", Glow.Draw, 10),
        [7] = new("Signs", SignGrid.Draw, 3),
        [8] = new("Dry brush", DryBrush.Draw, 4.5f),
        [9] = new("One sign", OneSign.Draw, 4),
        [10] = new("Flowers", Flowers.Draw, 4),
        [11] = new("Tiles", Tiles.Draw, 4),
        [12] = new("Checks", Checks.Draw, 3.5f),
        [13] = new("Photograph", Photograph.Draw, 7.5f),
        [14] = new("Window light", WindowLight.Draw, 8.5f),
        [15] = new("Night town", NightTown.Draw, 7.5f),
        [16] = new("Light trails", LightTrails.Draw, 6),
        [17] = new("Planet", Planet.Draw, 6),
        [18] = new("Chrome", Chrome.Draw, 2.5f),
        [19] = new("Dead trees", DeadTrees.Draw, 9),
        [20] = new("Seal", Seal.Draw, 7),
        [21] = new("Ribbons", Ribbons.Draw, 4.5f),
        [22] = new("Low sun", LowSun.Draw, 4),
        [23] = new("Oil", OilPainting.Draw, 4),
        [24] = new("Framed", Framed.Draw, 3),
        [25] = new("Still life", StillLife.Draw, 5),
        [26] = new("Paper strip", PaperStrip.Draw, 5),
        [27] = new("Crayon", Crayon.Draw, 3.5f),
        [28] = new("Collage", Collage.Draw, 5),
        [29] = new("Photocopy", Photocopy.Draw, 5),
        [30] = new("Line-up", LineUp.Draw, 7),
        [31] = new("Plain sleeve", PlainSleeve.Draw, 4),
        [32] = new("Old LP", OldRecord.Draw, 7),
        [33] = new("Cross stitch", CrossStitch.Draw, 5),
        [34] = new("Neon", Neon.Draw, 6),
        [35] = new("Pixels", PixelArt.Draw, 2),
        [36] = new("Profile", Profile.Draw, 6),
        [Stage] = new("Stage", StageLights.Draw, 8.5f),
        [Ticket] = new("Ticket", TicketStub.Draw, 5),
    };
}
