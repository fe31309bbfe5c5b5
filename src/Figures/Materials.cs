using KEL.Engine;

namespace KEL.Figures;

/// <summary>Every surface the figures show, by the name that saved looks and the wardrobe use.</summary>
internal static class Materials
{
    public static IEnumerable<RigPlan.Surfacing> All()
    {
        yield return Of("DefaultSkin", "Skin", "F0B391");
        string[] skins = ["F7C9B0", "D99973", "B97A52", "8C573D", "6B4230"];
        for (int i = 0; i < skins.Length; i++) yield return Of("Skin" + (i + 1), "Skin", skins[i]);
        yield return Of("EyeWhite", "White", "FFFFFF", outline: false);
        string[] irises = ["7A4A2A", "3F7FB8", "5A3A22", "3E8A5A", "6A4A8A", "2F6FC0", "4A3020", "8A6A3A", "3A6A7A"];
        float[] size = [15.8f, 14.6f, 13.2f, 14.6f, 13.8f, 16.4f, 12.6f, 13.6f, 14.6f];
        for (int i = 0; i < irises.Length; i++)
        {
            yield return Of("Iris" + (i + 1), "Iris", irises[i], x: size[i], y: 1, outline: false);
            yield return Of("Pupil" + (i + 1), "Pupil", "17121C", x: size[i], y: 1, outline: false);
        }
        yield return Cloth("DefaultShirt", "Plain", "E9E4F2");
        yield return Cloth("BlueJeans", "Denim", "35528F", "D9A45A");
        yield return Cloth("SneakerRed", "Plain", "E5335A");
        yield return Cloth("SneakerSole", "Plain", "F4EEF6");
        yield return Of("Hair", "Hair", "5A2C20", x: 1, thin: true);
        yield return Of("Lash", "Flat", "2A1C24", outline: false);
        yield return Of("Brow", "Flat Dim", "6B3A22", outline: false);
        yield return Of("Lips", "Flat Soft", "C4524E", outline: false);
        yield return Of("MouthDark", "Flat", "55202A", outline: false);
        yield return Of("Teeth", "Flat", "FFF6F0", outline: false);
    }

    private static RigPlan.Surfacing Cloth(string name, string pattern, string colour, string? second = null, string? third = null,
        float x = 0, float y = 0, float z = 0, float w = 0) => Of(name, "Cloth " + pattern, colour, second, third, x, y, z, w, thin: true);

    private static RigPlan.Surfacing Of(string name, string shader, string colour, string? second = null, string? third = null,
        float x = 0, float y = 0, float z = 0, float w = 0, bool outline = true, bool thin = false)
    {
        var colours = new Dictionary<string, string> { ["_BaseColor"] = colour };
        if (second is not null) colours["_SecondColor"] = second;
        if (third is not null) colours["_ThirdColor"] = third;
        var numbers = new Dictionary<string, float> { ["_RenderOutline"] = outline ? 1 : 0, ["_Cull"] = thin ? 0 : 2 };
        foreach (var (key, value) in new[] { ("_X", x), ("_Y", y), ("_Z", z), ("_W", w) })
            if (value != 0) numbers[key] = value;
        return new(name, shader, colours, numbers);
    }
}
