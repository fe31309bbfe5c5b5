/*
 * Builds the catalogue into one zip archive. Run calls Make for the items in parallel and collects
 * the results by name, then writes them one after another in catalogue order, followed by the plan
 * from Plan as rig.json. The archive grows under a temporary name and takes its final place once
 * it is closed.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using System.IO.Compression;
using KEL.Engine;

namespace KEL.Figures;

/// <summary>Makes every object of the catalogue side by side and packs them, with a plan of the whole rig.</summary>
internal static class Workshop
{
    private sealed record Made(RigPlan.Piece Piece, byte[] File, double Seconds);

    public static void Run(string path)
    {
        var items = Catalogue.Items().ToArray();
        var made = new ConcurrentDictionary<string, Made>();
        // Hands out one item at a time, so that a slow one doesn't hold back others queued behind
        // it. Names must be unique, as they key the results and the entries. An exception in Make
        // ends Run here, before the disk is touched.
        Parallel.ForEach(Partitioner.Create(items, EnumerablePartitionerOptions.NoBuffering), item => made[item.Name] = Make(item));
        if (Environment.GetEnvironmentVariable("FIGURES_TIMES") is not null)
        {
            foreach (var (name, m) in made.OrderByDescending(m => m.Value.Seconds))
                Console.WriteLine($"{name,-30} {m.Seconds:0.00} s {m.File.Length / 1000} KB");
        }

        // The full path comes first, because a bare file name has an empty directory, which
        // CreateDirectory refuses.
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        // Complete or not there: a build that is stopped here starts over.
        var half = path + ".new";
        using (var zip = new ZipArchive(File.Create(half), ZipArchiveMode.Create))
        {
            foreach (var item in items)
            {
                // An archive being created allows one open entry at a time, so this one closes at
                // the end of each turn.
                using var entry = zip.CreateEntry(item.Name + ".glb", CompressionLevel.Fastest).Open();
                entry.Write(made[item.Name].File);
            }
            using var plan = zip.CreateEntry("rig.json").Open();
            Plan(items.Select(i => made[i.Name].Piece)).Save(plan);
        }
        // Must follow the block above, whose end writes the archive's directory and releases the
        // file.
        File.Move(half, path, true);
    }

    private static Made Make(Item item)
    {
        var watch = Stopwatch.StartNew();
        var sculpt = item.Make();
        if (item.Covers.HasFlag(Covers.Feet) || item.Name.StartsWith("body"))
            sculpt = sculpt.WithFeet();
        // Slots count from 0, so a highest slot of 2 needs three materials. A shape without
        // triangles makes Max throw.
        var slots = sculpt.Shape.Triangles.Max(t => t.Slot) + 1;
        if (slots != item.Materials.Length)
            throw new InvalidOperationException($"{item.Name} has {slots} slots and {item.Materials.Length} materials");
        var piece = new RigPlan.Piece(item.Name, item.Group, item.Materials, [.. sculpt.Morphs.Select(m => m.Name)], sculpt.Bone,
            item.Layer, item.Shadow, item.Presses, item.Covers == Covers.None ? [] : Coverage.Of(sculpt.Male, sculpt.Shape, item.Materials));
        // The time is read after Gltf.Write has run, since arguments are evaluated from left to
        // right, so it includes the writing.
        return new(piece, Gltf.Write(sculpt.Piece(item.Name)), watch.Elapsed.TotalSeconds);
    }

    private static RigPlan Plan(IEnumerable<RigPlan.Piece> pieces)
    {
        var bones = Body.Woman.Skeleton.Bones;
        // AsOrdered keeps the catalogue's order although the poses are solved in parallel.
        List<RigPlan.Stance> Poses(bool male) => [.. PoseCatalogue.All().AsParallel().AsOrdered().Select(p => Solver.Solve(p, male))];
        return new()
        {
            Pieces = [.. pieces],
            Materials = [.. Materials.All()],
            Poses = Poses(false),
            PosesOfMen = Poses(true),
            Lists = Catalogue.Lists(),
            Clothing = Clothing.All(),
            Bones = [.. bones.Select(b =>
            {
                // Places become offsets from the parent, divided by 1000: a bone at height 1400
                // under a parent at 1300 gets 0.1. A root, with a negative Parent, keeps its own
                // place.
                var at = (b.Parent < 0 ? b.Place : b.Place - bones[b.Parent].Place) / 1000;
                // The game's x runs to the figure's right.
                return new RigPlan.Bone(b.Name, b.Parent < 0 ? null : bones[b.Parent].Name, -at.X, at.Y, at.Z, b.Name == "Head" ? 1.06f : 1);
            })],
        };
    }
}
