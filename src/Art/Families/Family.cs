namespace KEL.Art;

/// <summary>A way to design a sleeve, with the grain of its print in per cent.</summary>
sealed record Family(string Name, Func<Sleeve, Words> Draw, float Grain)
{
    public const int Stage = 37, Ticket = 38;

    /// <summary>By their numbers in palettes.json.</summary>
    public static IReadOnlyDictionary<int, Family> All { get; } = new Dictionary<int, Family>
    {
        [1] = new("Hills", Hills.Draw, 3.5f),
        [2] = new("Halftone", Halftone.Draw, 5),
        [3] = new("Words", WordPictures.Draw, 4),
        [4] = new("Lines", Lines.Draw, 3),
        [5] = new("Cut paper", CutPaper.Draw, 3.5f),
    };
}
