/*
 * Builds the later hair styles from the rig plan's "newHair" list, one entry a line, and checks
 * them against a fixed table of names. Load reads the plan once and shares the result until
 * ResetCache drops it. Load doesn't check what it reads, so KELNewHairInstaller calls
 * ValidateContract before it trusts an index and marks a rig.
 */
namespace KEL;

/// <summary>The hair styles that came after the first 66. Saved looks count them from there, so their order never changes.</summary>
public sealed class KELNewHairCatalog
{
    /// <summary>
    /// Entry i sits at LegacyCount + i in the hair list, so a catalogue of six fills places 66 to
    /// 71. ValidateContract accepts the three append counts and no length between them.
    /// </summary>
    public const int LegacyCount = 66, OriginalAppendCount = 5, StageAppendCount = 6, NewStyleCount = 13;

    /// <summary>
    /// Order is part of the contract: "high-swing-ponytail" at 5 must stay at hair index 71. New
    /// names can only go at the end, with NewStyleCount raised to match.
    /// </summary>
    private static readonly string[] Styles =
    [
        "coil-taper", "crown-loc-bun", "asymmetric-bob", "layered-wolf-cut", "twin-curl-buns", "high-swing-ponytail", "straight-back-cornrows",
        "box-braids", "braided-ponytail", "loose-locs", "rounded-afro", "high-afro-puff", "buzz-cut",
    ];

    /// <summary>
    /// Stays null while there is no plan, so Load tries again on its next call.
    /// </summary>
    private static KELNewHairCatalog? cached;

    public sealed class Entry
    {
        public string stableId { get; set; } = "";
        public string displayName { get; set; } = "";
        public string objectName { get; set; } = "";
        /// <summary>The place in the player's hair list.</summary>
        public int legacyIndex { get; set; }
        public Mesh? maleMesh { get; set; }
        public Mesh? femaleMesh { get; set; }
        public Material?[]? materials { get; set; } = [];
    }

    public Entry?[]? entries { get; set; } = [];

    /// <summary>None where the program came without its figures.</summary>
    public static KELNewHairCatalog? Load() => cached ??= Figures.Plan is { } plan ? Read(plan) : null;

    public static void ResetCache() => cached = null;

    private static KELNewHairCatalog Read(RigPlan plan) => new()
    {
        entries = [.. plan.Lists["newHair"].Select((style, i) =>
        {
            // A line reads name, bar, shown name; without a bar the second index throws.
            var (name, shown) = (style.Split('|')[0], style.Split('|')[1]);
            // Single throws when the plan has no piece of that name, or two.
            var piece = plan.Pieces.Single(p => p.Name == ObjectName(name));
            // One mesh fits both heads.
            return new Entry
            {
                stableId = StableId(name),
                displayName = shown,
                objectName = piece.Name,
                legacyIndex = LegacyCount + i,
                maleMesh = plan.Mesh(piece),
                femaleMesh = plan.Mesh(piece),
                materials = [.. piece.Slots.Select(plan.Material)],
            };
        })],
    };

    private static string StableId(string style) => "kel.hair." + style + ".v1";
    /// <summary>
    /// "buzz-cut" becomes "KEL_Hair_Head_buzz_cut", while its stable id keeps the hyphen.
    /// </summary>
    private static string ObjectName(string style) => "KEL_Hair_Head_" + style.Replace('-', '_');

    public void ValidateContract()
    {
        if (entries is not { Length: OriginalAppendCount or StageAppendCount or NewStyleCount })
        {
            throw new InvalidOperationException("The hair catalog must retain the original five styles, fixed ponytail append and complete later packs.");
        }

        for (var i = 0; i < entries.Length; i++)
        {
            // Styles[i] stays in range because the length check above allows at most 13 entries,
            // as many as the table has names.
            if (entries[i] is not { } entry || entry.legacyIndex != LegacyCount + i || entry.stableId != StableId(Styles[i])
                || entry.objectName != ObjectName(Styles[i]) || string.IsNullOrWhiteSpace(entry.displayName))
            {
                throw new InvalidOperationException("Invalid permanent hair mapping at catalog entry " + i + ".");
            }

            if (entry.maleMesh.OrNone() is not { } male || entry.femaleMesh.OrNone() is not { } female || entry.materials is not { Length: > 0 } materials)
            {
                throw new InvalidOperationException("Missing fitted mesh or materials for " + entry.stableId + ".");
            }

            // Materials go to mesh slots by position, so both counts have to agree for either
            // head.
            if (male.Slots != materials.Length || female.Slots != materials.Length)
            {
                throw new InvalidOperationException("Hair material slots do not match the fitted mesh: " + entry.stableId + ".");
            }

            if (materials.Any(m => m.OrNone() is null))
            {
                throw new InvalidOperationException("Missing hair material: " + entry.stableId + ".");
            }
        }
    }
}
