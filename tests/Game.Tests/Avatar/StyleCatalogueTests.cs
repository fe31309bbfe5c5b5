/*
 * Tests the contracts of the hair and stage look catalogues by spoiling one thing at a time in a
 * loaded catalogue and comparing the message of ValidateContract. An empty fault stands for the
 * untouched catalogue, which must raise nothing. The faults change the cached object itself, so
 * the cache is reset before and after.
 */
namespace KEL.Tests;

/// <summary>What careers remember of hair and stage looks, and what the art has to bring for them.</summary>
public class StyleCatalogueTests
{
    [Theory]
    [InlineData("")]
    [InlineData("seven", "The hair catalog must retain the original five styles, fixed ponytail append and complete later packs.")]
    [InlineData("moved", "Invalid permanent hair mapping at catalog entry 5.")]
    [InlineData("bald", "Missing fitted mesh or materials for kel.hair.coil-taper.v1.")]
    [InlineData("striped", "Hair material slots do not match the fitted mesh: kel.hair.coil-taper.v1.")]
    public void Later_hair_keeps_its_place_for_good(string fault, string? message = null)
    {
        KELNewHairCatalog.ResetCache();
        var hair = KELNewHairCatalog.Load()!;
        // Keeps hold of the full array, so the comparison of names at the end still sees all
        // entries when the "seven" case gives the catalogue a shorter one.
        var entries = hair.entries!;
        switch (fault)
        {
            case "seven": hair.entries = entries[..7]; break;
            // Entry 5 is the first behind the original five; its index is stored in careers, so a
            // shift by one must be noticed.
            case "moved": entries[5]!.legacyIndex++; break;
            case "bald": entries[0]!.femaleMesh = null; break;
            case "striped": entries[0]!.materials = [entries[0]!.materials![0], entries[0]!.materials![0]]; break;
        }
        // Record.Exception returns null if nothing is thrown, which matches the null message of
        // the faultless case.
        Assert.Equal(message, Record.Exception(hair.ValidateContract)?.Message);
        // The later styles must follow the legacy ones in the plan's list in the catalogue's own
        // order, because careers find hair by its place.
        Assert.Equal(entries.Select(e => e!.objectName), Figures.Plan!.Lists["HairListgo"].Skip(KELNewHairCatalog.LegacyCount));
        KELNewHairCatalog.ResetCache();
    }

    [Theory]
    [InlineData("")]
    [InlineData("only dress", "The stage look catalog must contain the dress and gloves once each, with optional heels and Rodeo Stage items.")]
    [InlineData("renamed", "Invalid permanent stage look item mapping.")]
    [InlineData("other foot", "Invalid exposed-foot skin material mapping for Black Ankle-Strap Heels.")]
    [InlineData("half a triangle", "Invalid stage look coverage: fSilverHalterMiniDress.")]
    [InlineData("twice", "Stage look part names must be unique.")]
    public void Stage_looks_fit_every_body(string fault, string? message = null)
    {
        KELStageLookCatalog.ResetCache();
        var looks = KELStageLookCatalog.Load()!;
        // Relies on the catalogue's order: the dress comes first and the heels third.
        var (dress, heels) = (looks.entries![0]!, looks.entries[2]!);
        switch (fault)
        {
            case "only dress": looks.entries = [dress]; break;
            case "renamed": dress.itemName = "Golden Halter Mini Dress"; break;
            case "other foot": heels.parts![0]!.skinMaterialSlots = [1]; break;
            case "half a triangle": dress.parts![0]!.coverage![0]!.hiddenTriangles = [1, 2, 3, 4]; break;
            // The same part is listed twice, so its name is no longer unique.
            case "twice": dress.parts = [dress.parts![0], dress.parts[0]]; break;
        }
        Assert.Equal(message, Record.Exception(looks.ValidateContract)?.Message);
        KELStageLookCatalog.ResetCache();
    }
}
