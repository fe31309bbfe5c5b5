/*
 * Groups the rig's hair objects into choices and switches between them. Build puts each style with
 * the first choice whose primary style is like it, or starts a new choice. A choice keeps list
 * positions rather than objects, and reads from the list which style is active whenever it is
 * asked.
 */
namespace KEL;

/// <summary>The hair styles to choose from: those that are exactly alike are one choice.</summary>
public static class KELHairChoices
{
    public sealed class Choice
    {
        /// <summary>
        /// The very list given to Build, so its order must not change while choices are in use.
        /// </summary>
        private readonly IReadOnlyList<SceneObject?> hair;
        private readonly List<int> members;

        internal Choice(IReadOnlyList<SceneObject?> hair, int first) => (this.hair, members) = (hair, [first]);

        public int PrimaryIndex => members[0];
        public IReadOnlyList<int> LegacyIndices => members;
        public bool IsSelected => Worn is not null;
        /// <summary>What a picture of the choice shows.</summary>
        public SceneObject? PreviewObject => Worn ?? hair[PrimaryIndex].OrNone();

        private SceneObject? Worn => members.Select(at => hair[at].OrNone()).FirstOrDefault(style => style is { Active: true });

        internal void Add(int at) => members.Add(at);

        /// <summary>
        /// With styles 0 and 2 alike and 1 worn, selecting their choice turns 0 on and 1 off. If 2
        /// is worn already, it stays on and its position doesn't change.
        /// </summary>
        public void Select()
        {
            if (IsSelected)
                return;
            for (var at = 0; at < hair.Count; at++)
            {
                if (hair[at].OrNone() is { } style)
                    style.Active = at == PrimaryIndex;
            }
        }
    }

    public static List<Choice> Build(IReadOnlyList<SceneObject?> hair)
    {
        var choices = new List<Choice>();
        for (var at = 0; at < hair.Count; at++)
        {
            if (hair[at].OrNone() is not { } style)
                continue;
            // Empty places never become a primary, so the lookup here finds an object.
            if (choices.Find(choice => AreAlike(hair[choice.PrimaryIndex]!, style)) is { } known)
                known.Add(at);
            else
                choices.Add(new Choice(hair, at));
        }
        return choices;
    }

    private static bool AreAlike(SceneObject a, SceneObject b)
    {
        if (a.Get<KELNewHairMetadata>() is not null || b.Get<KELNewHairMetadata>() is not null)
            return false;
        if (a.Get<SkinnedRenderer>() is not { Mesh: { } one } first || b.Get<SkinnedRenderer>() is not { Mesh: { } other } second)
            return false;
        // Bones and materials count as well as shape, since equal meshes can still look or move
        // differently.
        if (first.RootBone != second.RootBone || !first.Bones.SequenceEqual(second.Bones) || !first.Shared.SequenceEqual(second.Shared))
            return false;
        // Shipped meshes have shapes, and are read from disk: two of them are alike only as the same mesh.
        return one == other || one.ShapeCount == 0 && other.ShapeCount == 0 && HaveSamePoints(one.Data, other.Data);
    }

    /// <summary>
    /// Places and normals may differ by up to 0.0001, which is 1e-8 squared; texture coordinates,
    /// weights and triangles must match exactly and in order.
    /// </summary>
    private static bool HaveSamePoints(MeshData a, MeshData b) =>
        a.Positions.Length == b.Positions.Length && a.SubMeshes.Length == b.SubMeshes.Length
        && a.Positions.Zip(b.Positions).All(pair => System.Numerics.Vector3.DistanceSquared(pair.First, pair.Second) <= 1e-8f)
        && a.Normals.Zip(b.Normals).All(pair => System.Numerics.Vector3.DistanceSquared(pair.First, pair.Second) <= 1e-8f)
        && a.Uv.SequenceEqual(b.Uv) && a.Weights.SequenceEqual(b.Weights)
        && a.SubMeshes.Zip(b.SubMeshes).All(pair => pair.First.SequenceEqual(pair.Second));
}
