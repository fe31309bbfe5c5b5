/*
 * Reads the embedded table of garments and refuses it when a row names a part or material that is
 * not made. All skips the header, lets Read split each row, then checks the names against
 * Catalogue and Materials.
 */
using KEL.Engine;

namespace KEL.Figures;

/// <summary>What can be worn, as the shop and the dressing room list it: clothing.csv, checked against what is made here.</summary>
internal static class Clothing
{
    public static List<RigPlan.Garment> All()
    {
        using var table = new StreamReader(typeof(Clothing).Assembly.GetManifestResourceStream("clothing.csv")!);
        var garments = table.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries).Skip(1).Select(Read).ToList();
        var parts = Catalogue.Items().Select(i => i.Name).ToHashSet();
        var materials = Materials.All().Select(m => m.Name).Append("BodyMaterial").ToHashSet();
        foreach (var g in garments)
        {
            // Unknown parts come before unknown materials, and only the first is reported.
            if (g.Objects.Concat(g.Male).Concat(g.Female).Except(parts).Concat(g.Materials.Except(materials)).FirstOrDefault() is { } unknown)
                throw new InvalidDataException($"\"{g.Name}\" needs {unknown}, which nobody makes");
        }

        return garments;
    }

    private static RigPlan.Garment Read(string line)
    {
        // There is no quoting, so a cell can't hold a comma, and a row needs ten cells or it
        // throws. Empty name cells give empty arrays.
        var cells = line.Split(',');
        string[] Names(int at) => cells[at].Split(' ', StringSplitOptions.RemoveEmptyEntries);
        return new(cells[0], cells[1], cells[2], Names(3), Names(4), Names(5), Names(6), cells[7] == "1", cells[8] == "1", cells[9] == "1");
    }
}
