/*
 * Turns a reward item, or a whole bundle, into the icon, name and type that players see. Of
 * derives all three from the item's type, id and quantity, with fallbacks for types and ids it
 * doesn't know.
 */
using static KEL.ChallengeService;

namespace KEL;

/// <summary>One thing that a challenge brings.</summary>
public sealed class ChallengeRewardItemViewModel
{
    public const string Trophy = "\uf091", Badge = "\uf5a2", Attire = "\uf553", Title = "\uf521";

    public required string IconGlyph { get; init; }
    public required string Name { get; init; }
    public required string TypeLabel { get; init; }

    /// <summary>All of a bundle, before it is known what lies in it.</summary>
    internal static ChallengeRewardItemViewModel Bundle(string name) => new() { IconGlyph = Trophy, Name = name, TypeLabel = "Bundle" };

    internal static ChallengeRewardItemViewModel Of(RewardItemData item) => new()
    {
        IconGlyph = RewardTypeToGlyph(item.type),
        Name = ItemIdToDisplayTitle(item.item_id) + (item.quantity > 1 ? $" x{item.quantity}" : ""), TypeLabel = FormatRewardType(item.type)
    };

    private static string RewardTypeToGlyph(string type) => type switch
    {
        "CURRENCY" => "\uf155",
        "ITEM" => "\uf466",
        "COSMETIC" => Attire,
        "BADGE" => Badge,
        "TITLE" => Title,
        _ => Trophy,
    };

    /// <summary>What players read for an id such as "currency:Cash", "item:gold_record" or "stats.creativity_5".</summary>
    private static string ItemIdToDisplayTitle(string itemId)
    {
        var id = itemId.Trim();
        // A capitalised name after the colon is taken as it stands: "currency:Cash" gives "Cash".
        if (id.Split(':') is [_, var told, ..] && told.Trim() is { Length: > 1 } named && char.IsUpper(named[0]))
            return named;
        // Without a dot LastIndexOf gives -1, so the slice starts at 0 and keeps the whole id.
        // "stats.creativity_5" becomes "creativity_5" and then "Creativity +5".
        id = id[(id.LastIndexOf('.') + 1)..];
        if (id == "")
            return "Reward";
        if (id.StartsWith("creativity", StringComparison.OrdinalIgnoreCase))
            return Raised("Creativity");
        if (id.StartsWith("maxcreativity", StringComparison.OrdinalIgnoreCase))
            return Raised("Max Creativity");
        return id.Replace('_', ' ');

        string Raised(string name)
        {
            // Takes the first run of digits only; without digits the bare name is used.
            var digits = string.Concat(id.SkipWhile(letter => !char.IsAsciiDigit(letter)).TakeWhile(char.IsAsciiDigit));
            return digits == "" ? name : $"{name} +{digits}";
        }
    }

    /// <summary>
    /// "COSMETIC" becomes "Cosmetic". Empty text is handled apart, as it has no first letter to
    /// read.
    /// </summary>
    private static string FormatRewardType(string type) =>
        type.Length switch { 0 => "Reward", 1 => type, _ => char.ToUpperInvariant(type[0]) + type[1..].ToLowerInvariant() };
}
