using System.Numerics;

namespace KEL.Figures;

/// <summary>Every pose by the name that the game's tables use.</summary>
internal static class PoseCatalogue
{
    private static readonly Vector3 In = new(-1, 0, 0.1f), Back = new(0, 0, -1), Front = new(0, 0, 1), Up = new(0, 1, 0), Down = new(0, -1, 0);

    private static readonly Reach HangLeft = new(212, -285, 45, In), HangRight = new(222, -285, 20, In);

    private static readonly Stance Standing = new("standing", HangLeft, HangRight)
    {
        Hips = new(30, -6, 0), HipsTurn = new(0, 4, -5), Spine = new(0, -2, 5), Chest = new(0, -2, 4), Head = new(0, 2, -5),
        RightFoot = new(34, 0, 26), LeftFoot = new(-6, 0, -8),
    };

    public static IEnumerable<Stance> All()
    {
        yield return Standing;
        yield return Standing with { Name = "breathing", Breath = 4.2f };
        yield return Standing with
        {
            Name = "armsCrossed", Chest = new(-4, -2, 4),
            Left = new(-80, -10, 165, Back, 0.35f) { Elbow = new(0.7f, -0.9f, 0.2f), Fixed = true },
            Right = new(-70, 20, 205, Back, 0.35f) { Elbow = new(0.7f, -0.9f, 0.2f), Fixed = true },
        };
        yield return Standing with
        {
            Name = "handOnHip", Left = new(175, -165, 45, new(-1, 0, -0.6f), 0.5f) { Elbow = new(1, 0.1f, -0.5f), Fixed = true },
        };
        yield return Standing with
        {
            Name = "waving", Left = new(300, 330, 70, Front, 0) { Elbow = new(1, -0.6f, -0.1f), Fingers = new(0.12f, 1, 0.05f) }, Head = new(0, 2, 3),
        };
        yield return new("singer_1", new(430, 160, 170, Up, 0.15f) { Elbow = new(0.3f, -1, -0.2f) },
            new(58, 150, 190, new(-1, 0.1f, -0.4f), 0.86f) { Elbow = new(0.9f, -0.5f, 0.1f), Fixed = true, Fingers = new(-0.2f, 0.9f, -0.35f) })
        {
            Chest = new(-8, 4, 0), Head = new(-6, 4, 4), LeftFoot = new(55, 0, 30), RightFoot = new(45, 0, -20), Hips = new(0, -14, 0),
        };
        yield return new("sitting", new(145, -250, 250, Down, 0.2f) { Fixed = true }, new(130, -245, 270, Down, 0.2f) { Fixed = true })
        {
            Hips = new(0, -395, -140), Spine = new(4, 0, 0), Head = new(0, 3, 2), LeftFoot = new(34, 0, 120), RightFoot = new(28, 0, 160),
        };
    }
}
