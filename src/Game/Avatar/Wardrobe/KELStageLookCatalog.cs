/*
 * Describes the stage garments, ties each to one piece of the rig plan and works out which
 * triangles of other renderers it hides. Load builds the catalogue once from the looks table and
 * keeps it until ResetCache. ValidateContract is a separate step, which KELStageLookInstaller runs
 * before it registers anything with a rig. The lookups by name and category read the fixed table
 * and work without a loaded catalogue; only IsAlwaysAvailable also asks KELStageLookPromotion
 * whether the offer runs.
 */
namespace KEL;

/// <summary>Garments for the stage that every player may wear while an offer runs.</summary>
public sealed class KELStageLookCatalog
{
    public sealed record Look(string StableId, string ItemName, string Category);

    public static readonly Look Dress = new("kel.dress.silver-halter-mini.v1", "Silver Halter Mini Dress", "Dress");
    public static readonly Look Gloves = new("kel.accessory.black-opera-gloves.v1", "Black Opera Gloves", "Accessories");
    public static readonly Look Heels = new("kel.shoes.black-ankle-strap-heels.v1", "Black Ankle-Strap Heels", "Shoes");
    public static readonly Look FullOutfit = new("kel.outfit.rodeo-stage.v1", "Rodeo Stage Outfit", "Full Body");
    public static readonly Look Hat = new("kel.accessory.rodeo-stage-hat.v1", "Rodeo Stage Hat", "Accessories");

    /// <summary>
    /// Pairs each look with the plan piece that draws it. The piece name has to begin with "f", or
    /// Check turns the entry down.
    /// </summary>
    private static readonly (Look Look, string Part)[] looks =
    [
        (Dress, "fSilverHalterMiniDress"), (Gloves, "fBlackOperaGloves"),
        (Heels, "fBlackAnkleStrapHeels"), (FullOutfit, "fRodeoStageOutfit"), (Hat, "fRodeoStageHat"),
    ];

    /// <summary>
    /// A missing plan leaves this null, so a later Load can still succeed.
    /// </summary>
    private static KELStageLookCatalog? cached;

    public sealed class Entry
    {
        public string stableId { get; set; } = "";
        public string itemName { get; set; } = "";
        public string category { get; set; } = "";
        public Part?[]? parts { get; set; } = [];
    }

    /// <summary>One mesh of a garment.</summary>
    public sealed class Part
    {
        public string objectName { get; set; } = "";
        /// <summary>Below the rig: whose bones the part hangs on.</summary>
        public string donorRendererPath { get; set; } = "";
        public Mesh? mesh { get; set; }
        /// <summary>
        /// One for each slot of the mesh, in slot order; Check compares the counts.
        /// </summary>
        public Material?[]? materials { get; set; } = [];
        /// <summary>Slots that show the wearer's skin.</summary>
        public int[]? skinMaterialSlots { get; set; } = [];
        public Coverage?[]? coverage { get; set; } = [];
    }

    /// <summary>Points of a renderer's mesh, three a triangle, that the part hides.</summary>
    public sealed class Coverage
    {
        public string targetRendererPath { get; set; } = "";
        public int[]? hiddenTriangles { get; set; } = [];
    }

    /// <summary>
    /// False ends the offer whatever freeUntilUtc says.
    /// </summary>
    public bool freeForAllPlayers { get; set; } = true;
    /// <summary>A moment in universal time; none never ends.</summary>
    public string freeUntilUtc { get; set; } = "";
    public Entry?[]? entries { get; set; } = [];

    /// <summary>None where the program came without its figures.</summary>
    public static KELStageLookCatalog? Load() => cached ??= Figures.Plan is { } plan ? Read(plan) : null;

    public static void ResetCache() => cached = null;

    /// <summary>
    /// Name and category have to match in the same row, so "Rodeo Stage Hat" under "Shoes" is no
    /// stage item. Null matches nothing.
    /// </summary>
    public static bool IsStageItem(string? itemName, string? category) => looks.Any(l => l.Look.ItemName == itemName && l.Look.Category == category);

    /// <summary>Everybody may wear it while the offer runs.</summary>
    public static bool IsAlwaysAvailable(string? itemName, string? category) =>
        KELStageLookPromotion.IsOfferActive(Load(), DateTime.UtcNow) && IsStageItem(itemName, category);

    public static bool MatchesContract(string? stableId, string? itemName, string? category) =>
        looks.Any(l => l.Look.StableId == stableId && l.Look.ItemName == itemName && l.Look.Category == category);

    /// <summary>
    /// Each look gets exactly one part here, though the checks and the installer also take several.
    /// </summary>
    private static KELStageLookCatalog Read(RigPlan plan) => new()
    {
        entries =
        [
            .. looks.Select(l => new Entry { stableId = l.Look.StableId, itemName = l.Look.ItemName, category = l.Look.Category, parts = [Read(plan, l.Part)] })
        ],
    };

    /// <summary>
    /// A piece without a bone of its own takes body_female as donor, one with a bone takes
    /// womanHead. Skin slots are found by the material name "DefaultSkin", and each hidden renderer
    /// is looked up by the key in Hides.
    /// </summary>
    private static Part Read(RigPlan plan, string name)
    {
        var piece = plan.Pieces.Single(p => p.Name == name);
        // Gives group, slash and piece name; throws unless exactly one piece has that name.
        string Path(string part) => plan.Pieces.Single(p => p.Name == part).Group + "/" + part;
        return new()
        {
            objectName = name,
            donorRendererPath = Path(piece.Bone is null ? "body_female" : "womanHead"),
            mesh = plan.Mesh(piece),
            materials = [.. piece.Slots.Select(plan.Material)],
            skinMaterialSlots = [.. Enumerable.Range(0, piece.Slots.Length).Where(i => piece.Slots[i] == "DefaultSkin")],
            coverage = [.. piece.Hides.Select(h => new Coverage
            {
                targetRendererPath = Path(h.Key),
                hiddenTriangles = Hidden(plan.Mesh(plan.Pieces.Single(p => p.Name == h.Key)), Convert.FromBase64String(h.Value)),
            })],
        };
    }

    /// <summary>Triangles whose three points all lie below the cloth.</summary>
    private static int[] Hidden(Mesh mesh, byte[] covered)
    {
        // One bit a point, lowest bit first: point 10 is bit 2 of byte 1. The shift binds tighter
        // than the mask, so the bit is moved down before it is tested.
        bool IsCovered(int point) => (covered[point / 8] >> point % 8 & 1) != 0;
        // A triangle with even one uncovered corner is left out and stays visible, so no gap opens
        // at the edge of the cloth. The result is flat again, three points a triangle.
        return [.. mesh.Data.SubMeshes.SelectMany(s => s.Chunk(3)).Where(t => t.All(IsCovered)).SelectMany(t => t)];
    }

    public void ValidateContract()
    {
        // A null entry counts as an empty id here. A single one can pass the length and duplicate
        // tests, and the loop below then rejects it.
        string[] ids = [.. (entries ?? []).Select(e => e?.stableId ?? "")];
        if (ids.Length is < 2 or > 5 || ids.Distinct().Count() < ids.Length || !ids.Contains(Dress.StableId) || !ids.Contains(Gloves.StableId))
        {
            throw new InvalidOperationException(
                "The stage look catalog must contain the dress and gloves once each, with optional heels and Rodeo Stage items.");
        }

        // Names must be unique across all garments, not just within one, because the installer
        // finds each rig part by its name alone.
        var names = new HashSet<string>();
        var unique = true;
        foreach (var entry in entries!)
        {
            if (entry is null || !MatchesContract(entry.stableId, entry.itemName, entry.category) || entry.parts is not { Length: > 0 })
            {
                throw new InvalidOperationException("Invalid permanent stage look item mapping.");
            }

            foreach (var part in entry.parts)
            {
                Check(entry, part);
                // Check has thrown on a null part by now. A repeated name is only noted, so a
                // broken part further on is reported ahead of it.
                unique &= names.Add(part!.objectName);
            }
        }

        if (!unique)
        {
            throw new InvalidOperationException("Stage look part names must be unique.");
        }
    }

    private static void Check(Entry entry, Part? part)
    {
        if (part is null || !part.objectName.StartsWith('f') || string.IsNullOrWhiteSpace(part.donorRendererPath) || part.mesh.OrNone() is not { } mesh
            || part.materials is not { } materials || materials.Length != mesh.Slots || materials.Any(m => m.OrNone() is null))
        {
            throw new InvalidOperationException("Missing fitted mesh, donor or materials for " + entry.itemName + ".");
        }

        var bare = part.skinMaterialSlots ?? [];
        // Heels must bare exactly slot 0, the full outfit may bare any slots or none, and every
        // other look must bare none.
        var fits = entry.stableId == Heels.StableId ? bare is [0] : entry.stableId == FullOutfit.StableId || bare.Length == 0;
        // With three materials, slots 0 to 2 pass and 3 throws.
        if (!fits || bare.Any(slot => slot < 0 || slot >= materials.Length))
        {
            throw new InvalidOperationException("Invalid exposed-foot skin material mapping for " + entry.itemName + ".");
        }

        // Shape gives a negative index for a name the mesh lacks. Only "Skinny" has a second
        // accepted spelling, "Skinny1"; the other three must match as written.
        foreach (var shape in new[] { "Skinny", "Fat1", "Muscle1", "Obese1" })
        {
            if (mesh.Shape(shape) < 0 && (shape != "Skinny" || mesh.Shape("Skinny1") < 0))
            {
                throw new InvalidOperationException("Missing stage look body shape " + shape + ": " + part.objectName + ".");
            }
        }

        // No coverage at all is fine, but a rule needs a target and whole triangles: six points
        // are two triangles, seven throw.
        if ((part.coverage ?? []).Any(c => c is null || string.IsNullOrWhiteSpace(c.targetRendererPath) || c.hiddenTriangles is not { } hidden
            || hidden.Length % 3 != 0 || hidden.Any(i => i < 0)))
        {
            throw new InvalidOperationException("Invalid stage look coverage: " + part.objectName + ".");
        }
    }
}
