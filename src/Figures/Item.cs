using System.Numerics;

namespace KEL.Figures;

/// <summary>One object of the rig: its name, the group it stands in, how it is made and the materials it shows at first.</summary>
internal sealed record Item(string Name, string Group, Func<Sculpt> Make, params string[] Materials)
{
    /// <summary>Metres by which it is drawn nearer than it is.</summary>
    public float Layer { get; init; }
    public bool Shadow { get; init; } = true;
    public Covers Covers { get; init; }
    /// <summary>The shape that others take on below it.</summary>
    public string? Presses { get; init; }
}

/// <summary>What nothing else has to be worn on.</summary>
[Flags]
internal enum Covers { None = 0, Top = 1, Bottom = 2, Feet = 4 }

/// <summary>A finished mesh with the bones that move it and the bodies it can follow.</summary>
internal sealed record Sculpt(bool Male, Shape Shape, Hold[] Holds, IReadOnlyList<Morph> Morphs, string? Bone = null)
{
    /// <summary>Skin or cloth: follows every build of the body.</summary>
    public static Sculpt Worn(bool male, Shape shape, Hold[] holds)
    {
        var body = Body.Of(male);
        return new(male, shape, holds, [.. Build.All.Select(b => new Morph(b.Name, [.. shape.Points.Select(p => b.Move(body, p))]))]);
    }

    /// <summary>Several pieces as one object; each says where its slots begin.</summary>
    public static Sculpt Join(params (Sculpt Piece, int Slot)[] parts)
    {
        var shape = new Shape();
        foreach (var (piece, slot) in parts)
        {
            var own = new Shape();
            own.Append(piece.Shape);
            own.Triangles = [.. own.Triangles.Select(t => t with { Slot = t.Slot + slot })];
            shape.Append(own);
        }
        var pieces = parts.Select(p => p.Piece).ToArray();
        var names = Build.All.Select(b => b.Name);
        if (pieces.Any(p => p.Morphs.Any(m => m.Name == Dresses.Seated)))
            names = names.Append(Dresses.Seated);
        return new(pieces[0].Male, shape, [.. pieces.SelectMany(p => p.Holds)],
            [.. names.Select(name => new Morph(name,
                [.. pieces.SelectMany(p => p.Morphs.FirstOrDefault(m => m.Name == name)?.Moves ?? new Vector3[p.Shape.Points.Count])]))]);
    }

    /// <summary>Heads, hair and beards: follow the shape of the face.</summary>
    public static Sculpt OnHead(bool male, Shape shape) =>
        new(male, shape, [], [.. FaceBuild.All.Select(f => new Morph(f.Name, [.. shape.Points.Select(f.Move)]))], "Head");

    public static Sculpt On(string bone, Shape shape, bool male = false, params Morph[] morphs) => new(male, shape, [], morphs, bone);

    public Sculpt WithFeet() =>
        this with { Morphs = [.. Morphs, new Morph(nameof(SmallFeet), [.. Shape.Points.Select(p => SmallFeet.Move(Body.Of(Male), p))])] };

    /// <summary>A hat counts as clothing: it knows the body's builds, though none of them moves it.</summary>
    public Sculpt WithBuilds() => this with { Morphs = [.. Morphs, .. Build.All.Select(b => new Morph(b.Name, new Vector3[Shape.Points.Count]))] };

    public Piece Piece(string name) => new(name, Shape, Holds, Morphs, Body.Of(Male).Skeleton) { Bone = Bone };
}
