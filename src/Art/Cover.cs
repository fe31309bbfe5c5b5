using System.Text.RegularExpressions;

namespace KEL.Art;

public enum CoverFormat { Single, EP, Album, Live, Remix, Deluxe }

/// <summary>What a sleeve has to tell. The same values always give the same picture.</summary>
public sealed partial record Cover(string Title, Act Act, string Genre, CoverFormat Format = CoverFormat.Album, int Year = Cover.FirstYear)
{
    /// <summary>The year in which careers begin. Records from before have been on shelves for as long.</summary>
    public const int FirstYear = 2024;

    internal int Age => Math.Max(0, FirstYear - (Year <= 0 ? FirstYear : Year));

    /// <summary>The title without what only names its edition, so that a deluxe edition wears the original's picture.</summary>
    internal string PlainTitle => Edition().Replace(Title.Trim(), "") is { Length: > 0 } plain ? plain : Title.Trim();

    internal ulong Seed => Dice.Hash($"{PlainTitle}|{Act.KnownAs}");

    /// <summary>Reads a format as people write it: "Album", "Deluxe Edition", "Live Album", "Remix" ...</summary>
    public static CoverFormat FormatOf(string? text, string? title = null)
    {
        bool Says(string word) => text?.Contains(word, StringComparison.OrdinalIgnoreCase) == true;
        var edition = Edition().Match(title ?? "").Value;
        bool Named(string word) => Says(word) || edition.Contains(word, StringComparison.OrdinalIgnoreCase);
        return Named("deluxe") ? CoverFormat.Deluxe
            : Named("remix") ? CoverFormat.Remix
            : Named("live") ? CoverFormat.Live
            : Says("single") ? CoverFormat.Single
            : Says("EP") ? CoverFormat.EP
            : CoverFormat.Album;
    }

    [GeneratedRegex(@"\s*(?:[-–—]\s*|[(\[])(?:[^()\[\]]*\s)?(?:deluxe|remix|remixes|live|remaster(?:ed)?)(?:\s+(?:edition|version|album|mix|ep))?[)\]]?\s*$",
        RegexOptions.IgnoreCase)]
    private static partial Regex Edition();
}
