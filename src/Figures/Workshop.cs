using System.Collections.Concurrent;
using System.Diagnostics;
using KEL.Engine;

namespace KEL.Figures;

/// <summary>Makes every object of the catalogue side by side and writes it into a folder, with a plan of the whole rig.</summary>
internal static class Workshop
{
    public static long Run(string folder, string only)
    {
        Directory.CreateDirectory(folder);
        var items = Catalogue.Items().ToArray();
        var made = new ConcurrentDictionary<string, (RigPlan.Piece Piece, int Size, double Seconds)>();
        Parallel.ForEach(Partitioner.Create(items, EnumerablePartitionerOptions.NoBuffering), item =>
        {
            if (!item.Name.Contains(only, StringComparison.OrdinalIgnoreCase)) return;
            var watch = Stopwatch.StartNew();
            var sculpt = item.Make();
            var file = Gltf.Write(sculpt.Piece(item.Name));
            File.WriteAllBytes(Path.Combine(folder, item.Name + ".glb"), file);
            int slots = sculpt.Shape.Triangles.Max(t => t.Slot) + 1;
            if (slots != item.Materials.Length) throw new InvalidOperationException($"{item.Name} has {slots} slots and {item.Materials.Length} materials");
            var piece = new RigPlan.Piece(item.Name, item.Group, item.Materials, [.. sculpt.Morphs.Select(m => m.Name)], sculpt.Bone, item.Layer, item.Shadow);
            made[item.Name] = (piece, file.Length, watch.Elapsed.TotalSeconds);
        });
        if (Environment.GetEnvironmentVariable("FIGURES_TIMES") is not null)
            foreach (var (name, m) in made.OrderByDescending(m => m.Value.Seconds).Take(40)) Console.WriteLine($"{name,-30} {m.Seconds:0.00} s {m.Size / 1000} KB");
        if (only == "") Plan(items.Select(i => made[i.Name].Piece)).Save(Path.Combine(folder, "rig.json"));
        return made.Sum(m => (long)m.Value.Size);
    }

    private static RigPlan Plan(IEnumerable<RigPlan.Piece> pieces)
    {
        var bones = Body.Woman.Skeleton.Bones;
        return new()
        {
            Pieces = [.. pieces],
            Materials = [.. Materials.All()],
            Poses = [.. PoseCatalogue.All().AsParallel().AsOrdered().Select(p => Solver.Solve(p, false))],
            PosesOfMen = [.. PoseCatalogue.All().AsParallel().AsOrdered().Select(p => Solver.Solve(p, true))],
            Bones = [.. bones.Select(b =>
            {
                var at = (b.Parent < 0 ? b.Place : b.Place - bones[b.Parent].Place) / 1000;
                // The game's x runs to the figure's right.
                return new RigPlan.Bone(b.Name, b.Parent < 0 ? null : bones[b.Parent].Name, -at.X, at.Y, at.Z, b.Name == "Head" ? 1.06f : 1);
            })],
        };
    }
}
