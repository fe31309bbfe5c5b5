/*
 * Reads and writes a material's _BaseColor; without a material, writing does nothing and reading
 * gives black.
 */
namespace KEL;

/// <summary>How hair and eyes are coloured.</summary>
public sealed partial class SelectHairColor : SceneComponent
{
    public static void ApplyHairMaterialColor(Material? material, Rgba colour) => material?.Set("_BaseColor", colour);

    public static Rgba GetHairMaterialColor(Material? material) => material?.Color("_BaseColor") ?? new Rgba(0, 0, 0);
}
