using System.Numerics;

namespace KEL.Figures;

/// <summary>Every pose by the name that the game's tables use.</summary>
internal static class PoseCatalogue
{
    private static readonly Vector3 In = new(-1, 0, 0.1f), Out = new(1, 0, 0),
        Back = new(0, 0, -1), Front = new(0, 0, 1), Up = new(0, 1, 0), Down = new(0, -1, 0);
    private static readonly Vector3 Low = new(0.8f, -0.9f, 0.1f), Wide = new(1, -0.15f, -0.25f);

    private static readonly Reach HangLeft = new(212, -285, 45, In), HangRight = new(222, -285, 20, In);
    private static readonly Reach OnHip = new(168, -165, 45, new(-1, 0, -0.6f), 0.5f)
    {
        Elbow = new(1, 0.1f, -0.5f), Fixed = true, Fingers = new(-0.5f, -0.6f, 0.5f)
    };
    private static readonly Reach Fist = new(150, 40, 250, In, 1) { Elbow = Low };
    private static readonly Reach Raised = new(215, 400, 60, Front, 0.1f) { Elbow = Wide, Fingers = Up };

    // A microphone lies across the palm; its head ends up just below and before the mouth.
    private static readonly Reach Sings = new(58, 186, 192, Back, 0.86f) { Elbow = Low, Fixed = true, Fingers = new(-0.95f, 0.2f, 0.2f) };
    private static readonly Reach HoldsMic = new(130, -40, 190, Back, 0.86f) { Elbow = Low, Fingers = new(-0.75f, 0.45f, 0.35f) };
    private static readonly Reach OnStand = new(62, 96, 262, Back, 0.86f) { Elbow = Low, Fixed = true, Fingers = new(-0.85f, 0.1f, 0.45f) };

    private static readonly Reach OnHeart = new(10, -10, 185, Back, 0.2f) { Elbow = new(0.7f, -0.9f, 0.2f), Fixed = true, Fingers = new(-0.9f, 0.35f, 0) };
    private static readonly Reach Types = new(58, 38, 240, new(-0.8f, 0, -0.6f), 0.55f) { Elbow = Low, Fixed = true, Fingers = new(-0.35f, 0.9f, 0.2f) };

    // One hand at the strings, one round the neck of the bass.
    private static readonly Reach Plucks = new(128, -82, 196, Back, 0.55f)
    {
        Elbow = new(1, -0.2f, -0.3f), Fixed = true, OnBelly = true, Fingers = new(-0.85f, -0.42f, 0.1f)
    };
    private static readonly Reach Frets = new(276, -70, 196, new(-0.3f, 0.75f, -0.5f), 0.75f)
    {
        Elbow = new(0.6f, -1, 0), Fixed = true, OnBelly = true, Fingers = new(-0.1f, 0.65f, 0.75f)
    };

    // Fingers on the keys of what is drawn before them; fists round the sticks that a drum kit's drawing has.
    private static readonly Reach OnKeys = new(96, -190, 232, Down, 0.4f) { Elbow = new(0.9f, -0.4f, -0.7f), Fixed = true, Fingers = new(-0.2f, -0.35f, 1) };
    private static readonly Reach Drums = new(150, -40, 235, Down, 0.95f) { Elbow = new(0.9f, -0.4f, -0.5f), Fixed = true, Fingers = new(-0.3f, 0.1f, 1) };

    private static Reach Thumb(float y, bool up) => new(150, y, 230, In, 1)
    {
        Elbow = Low, Each = [-0.5f, 1, 1, 1, 1], Fingers = new(-0.35f, up ? 0.1f : 0.15f, 0.95f),
    };

    private static readonly Stance Standing = new("standing", HangLeft, HangRight)
    {
        Hips = new(30, -6, 0), HipsTurn = new(0, 4, -5), Spine = new(0, -2, 5), Chest = new(0, -2, 4), Head = new(0, 2, -5),
        RightFoot = new(34, 0, 26), LeftFoot = new(-6, 0, -8),
    };

    private static readonly Stance Even = new("neutral", HangLeft, HangRight) { Hips = new(0, -4, 0), LeftFoot = new(10, 0, 6), RightFoot = new(12, 0, -6) };

    private static readonly Stance Crossed = Standing with
    {
        Name = "armsCrossed",
        Chest = new(-4, -2, 4),
        Left = new(-80, -10, 165, Back, 0.35f) { Elbow = new(0.7f, -0.9f, 0.2f), Fixed = true },
        Right = new(-70, 20, 205, Back, 0.35f) { Elbow = new(0.7f, -0.9f, 0.2f), Fixed = true },
    };

    // Turned a little aside: from straight in front one looks along the thighs.
    private static readonly Stance Seated = new("sitting", new(112, -150, 235, Down, 0.25f) { Elbow = new(0.7f, -0.2f, -1) },
        new(104, -150, 245, Down, 0.25f) { Elbow = new(0.7f, -0.2f, -1) })
    {
        Form = Dresses.Seated, Hips = new(0, -395, -140), HipsTurn = new(0, 28, 0), Spine = new(4, 0, 0),
        Head = new(0, -14, 2), LeftFoot = new(140, 0, 95), RightFoot = new(-72, 0, 135),
    };

    private static readonly Stance Stage = Even with { LeftFoot = new(55, 0, 30), RightFoot = new(48, 0, -20), Hips = new(0, -16, 0), Head = new(-4, 3, 3) };

    public static IEnumerable<Stance> All() =>
    [
        Standing,
        Standing with { Name = "breathing", Breath = 4.2f },
        Standing with { Name = "breathingHip", Left = OnHip, Breath = 4.4f },
        Crossed with { Name = "breathingCrossed", Breath = 4.6f },
        Standing with { Name = "handInHair", Right = new(118, 300, 42, In, 0.3f) { Elbow = Wide, Fingers = new(-0.6f, 0.7f, -0.3f), Fixed = true }, Head = new(-2, 5, -8), Breath = 4.3f },
        Crossed,
        Standing with { Name = "handOnHip", Left = OnHip },
        Even with { Name = "handsOnHips", Left = OnHip, Right = OnHip, LeftFoot = new(40, 0, 0), RightFoot = new(40, 0, 0), Hips = new(0, -10, 0) },
        Standing with { Name = "waving", Left = new(250, 330, 70, Front, 0) { Elbow = new(1, -0.6f, -0.1f), Fingers = new(0.12f, 1, 0.05f) }, Head = new(0, 2, 3) },
        Standing with { Name = "peace", Right = new(190, 190, 150, Front, 0.9f) { Elbow = Low, Fingers = Up, Each = [0.9f, 0, 0, 1, 1] }, Head = new(0, 4, 6) },
        Standing with { Name = "pointing", Right = new(210, 70, 330, Down, 0.9f) { Elbow = Low, Fingers = new(0.1f, 0.08f, 1), Each = [0.6f, 0, 1, 1, 1] } },
        Seated,
        Seated with { Name = "writing", Left = new(96, 10, 238, Down, 0.3f) { Elbow = Low }, Right = new(58, 18, 262, Down, 0.75f) { Elbow = Low }, Spine = new(9, 0, 0), Head = new(14, -10, 2) },

        // Moods
        Even,
        Standing with { Name = "casual", Right = new(178, -215, 95, In, 0.4f) { Elbow = new(1, 0, -0.6f) } },
        Even with { Name = "excited", Left = Fist with { X = 190, Y = 150, Z = 120 }, Right = Fist with { X = 190, Y = 150, Z = 120 }, Chest = new(-4, 0, 0), Head = new(-4, 0, 0), LeftFoot = new(35, 0, 10) },
        Even with { Name = "cheering", Left = Raised with { Curl = 1 }, Right = Raised with { Curl = 1 }, Chest = new(-7, 0, 0), Head = new(-6, 0, 0), LeftFoot = new(45, 0, 10), RightFoot = new(45, 0, -10), Hips = new(0, -10, 0) },
        Standing with { Name = "cheering2", Left = Raised with { Curl = 1 }, Right = Fist with { Y = -40, Z = 160, X = 180 }, Chest = new(-6, 0, 3), Head = new(-5, 4, 4) },
        Even with { Name = "cheering3", Left = Raised, Right = Raised, Chest = new(-8, 0, 0), Head = new(-8, 0, 0), LeftFoot = new(30, 0, 40), RightFoot = new(40, 0, -30) },
        Standing with { Name = "happyfinger", Right = new(175, 240, 130, Front, 1) { Elbow = Low, Fingers = Up, Each = [0.8f, 0, 1, 1, 1] }, Chest = new(-4, 0, 4), Head = new(-2, 2, 4) },
        Standing with { Name = "happyFinger1", Left = OnHip, Right = new(185, 330, 90, Front, 1) { Elbow = Wide, Fingers = Up, Each = [0.8f, 0, 1, 1, 1] }, Chest = new(-5, 0, 4), Head = new(-3, 2, 4) },
        Standing with { Name = "Happy1", Left = new(110, 40, 200, In, 0.2f) { Elbow = Low, Fingers = new(-0.5f, 0.8f, 0.2f) }, Right = new(110, 40, 200, In, 0.2f) { Elbow = Low, Fingers = new(-0.5f, 0.8f, 0.2f) }, Head = new(-3, 0, 6) },
        Even with { Name = "angry", Left = new(190, -230, 110, In, 1) { Elbow = new(1, -0.2f, -0.5f) }, Right = new(190, -230, 110, In, 1) { Elbow = new(1, -0.2f, -0.5f) }, Spine = new(5, 0, 0), Head = new(5, 0, 0), LeftFoot = new(34, 0, 20) },
        Crossed with { Name = "angry1", Head = new(5, 3, -3), Spine = new(3, -2, 5) },
        Even with { Name = "Anger1", Left = Fist with { X = 175, Y = 60, Z = 190 }, Right = new(190, -220, 100, In, 1), Spine = new(6, 0, 0), Head = new(4, 4, 0), LeftFoot = new(30, 0, 34) },
        Standing with { Name = "skeptical", Right = new(-30, -40, 180, Back, 0.3f) { Elbow = Low, Fixed = true }, Left = new(58, 150, 172, Back, 0.7f) { Elbow = new(0.4f, -1, 0.2f), Fixed = true, Fingers = new(-0.35f, 0.9f, -0.1f) }, Head = new(2, -6, 5) },
        Standing with { Name = "curious", Left = new(52, 165, 178, Back, 0.8f) { Elbow = new(0.4f, -1, 0.2f), Fixed = true, Fingers = new(-0.4f, 0.9f, -0.1f), Each = [0.3f, 0.2f, 1, 1, 1] }, Head = new(-3, 8, 8) },
        Standing with { Name = "curious2", Left = OnHip, Spine = new(7, 0, 3), Head = new(-6, 10, 7) },
        Even with { Name = "shocked", Left = new(120, 190, 160, In, 0.1f) { Elbow = new(0.75f, -1, 0), Fingers = new(-0.1f, 1, 0) }, Right = new(120, 190, 160, In, 0.1f) { Elbow = new(0.75f, -1, 0), Fingers = new(-0.1f, 1, 0) }, Spine = new(-5, 0, 0), Head = new(-4, 0, 0) },
        Even with { Name = "surprised", Left = new(250, 20, 150, Front, 0) { Elbow = Low, Fingers = new(0.35f, 0.9f, 0.2f) }, Right = new(250, 20, 150, Front, 0) { Elbow = Low, Fingers = new(0.35f, 0.9f, 0.2f) }, Spine = new(-6, 0, 0), Head = new(-3, 0, 0) },
        Even with { Name = "Shocked2", Right = new(30, 175, 176, Back, 0.15f) { Elbow = Low, Fixed = true, Fingers = new(-0.9f, 0.4f, 0.1f) }, Left = new(235, -40, 130, Front, 0) { Elbow = Low, Fingers = new(0.3f, 0.9f, 0.3f) }, Spine = new(-4, 0, 0), Head = new(-2, 4, 0) },
        Even with { Name = "sad", Left = new(178, -290, 90, In, 0.4f), Right = new(178, -290, 90, In, 0.4f), Spine = new(5, 0, 0), Chest = new(3, 0, 0), Head = new(7, 5, 4) },
        Even with { Name = "depressed", Left = new(160, -290, 120, In, 0.4f), Right = new(160, -290, 120, In, 0.4f), Spine = new(8, 0, 0), Chest = new(6, 0, 0), Neck = new(4, 0, 0), Head = new(8, 3, 3) },
        Standing with { Name = "sickly", Left = new(20, -110, 165, Back, 0.2f) { Elbow = Low, Fixed = true }, Right = new(62, 250, 150, Back, 0.3f) { Elbow = Low, Fixed = true, Fingers = new(-0.75f, 0.6f, -0.2f) }, Spine = new(8, 0, 4), Head = new(8, 0, 6) },
        Standing with { Name = "injured", Left = new(-10, -60, 185, Back, 0.3f) { Elbow = Low, Fixed = true }, Right = new(-60, -70, 215, Up, 0.4f) { Elbow = Low, Fixed = true }, Spine = new(9, 0, 6), Head = new(8, 6, 5) },
        Standing with { Name = "thumbsUp", Right = Thumb(30, true) },
        Standing with { Name = "thumbsDown", Right = Thumb(20, false) with { Palm = Out }, Head = new(3, -4, -4) },
        Standing with { Name = "HeadTilt1", Head = new(0, 3, 13), Left = OnHip },
        Standing with { Name = "HeadTilt2", Head = new(0, -3, -13), HipsTurn = new(0, -4, 5), Spine = new(0, 2, -5), Chest = new(0, 2, -4), Hips = new(-30, -6, 0), LeftFoot = new(34, 0, 26), RightFoot = new(-6, 0, -8) },
        Standing with { Name = "Confused", Right = new(112, 330, 30, In, 0.4f) { Elbow = Wide, Fingers = new(-0.75f, 0.55f, -0.2f), Fixed = true }, Head = new(3, -5, 9) },
        Even with { Name = "Shocked", Left = new(120, 190, 160, In, 0.1f) { Elbow = new(0.75f, -1, 0), Fingers = new(-0.1f, 1, 0) }, Right = new(120, 190, 160, In, 0.1f) { Elbow = new(0.75f, -1, 0), Fingers = new(-0.1f, 1, 0) }, Spine = new(-5, 0, 0), Head = new(-4, 0, 0) },

        // On stage
        Stage with { Name = "devilHorns", Right = new(210, 380, 90, Front, 1) { Elbow = Wide, Fingers = Up, Each = [0.9f, 0, 1, 1, 0] }, Left = Fist with { X = 190, Y = -60, Z = 150 } },
        Stage with { Name = "singer_1", Right = OnStand, Left = new(380, 60, 190, Up, 0.15f) { Elbow = Low }, Head = new(-5, 3, 3) },
        Stage with { Name = "singer_2", Right = OnStand, Left = OnStand with { X = 50, Y = 40 }, Spine = new(4, 0, 0) },
        Stage with { Name = "singer_3", Right = Sings, Left = Raised, Chest = new(-6, 0, 0), Head = new(-7, 3, 0) },
        Standing with { Name = "singer_4", Right = Sings, Left = new(330, 10, 180, Up, 0.15f) { Elbow = Low }, Head = new(-2, 0, -4) },
        Standing with { Name = "singer_5", Right = Sings, Left = OnHip, Head = new(-2, 4, 3) },
        Stage with { Name = "singer_6", Right = HoldsMic, Left = new(320, 250, 150, Front, 0.1f) { Elbow = Wide, Fingers = new(0.4f, 1, 0.2f) } },
        Stage with { Name = "singer_7", Right = Sings, Left = new(400, 190, 170, Up, 0.15f) { Elbow = Low }, Chest = new(-7, 3, 0), Head = new(-6, 4, 4) },
        Standing with { Name = "casualMic", Right = HoldsMic },
        Standing with { Name = "headset_1", Left = new(300, 170, 190, Up, 0.1f) { Elbow = Low }, Right = new(300, 60, 200, Up, 0.1f) { Elbow = Low }, Chest = new(-5, 0, 0) },
        Stage with { Name = "headset_2", Left = Raised, Right = OnHip, Chest = new(-4, 0, 4), HipsTurn = new(0, 8, -5) },
        // Both thumbs on a telephone that the set draws before the chest.
        Standing with { Name = "phone", Left = Types, Right = Types, Head = new(14, 2, -3) },
        Stage with { Name = "guitar_1", Left = Frets, Right = Plucks },
        Standing with { Name = "guitar_2", Left = Frets, Right = Plucks, Head = new(7, 10, 3) },
        Stage with { Name = "guitar_3", Left = Frets, Right = Plucks, Chest = new(-5, 0, 0), Head = new(-9, -4, -4), LeftFoot = new(90, 0, 40) },
        Standing with { Name = "keys_1", Left = OnKeys, Right = OnKeys with { X = 150 }, Head = new(9, 4, 3) },
        Stage with { Name = "keys_2", Left = OnKeys with { X = 165 }, Right = OnKeys, Head = new(-5, -8, 5), Chest = new(-3, 0, 3) },
        Stage with { Name = "drums_1", Left = Drums, Right = Drums with { X = 205, Y = 150, Z = 190 }, Head = new(-3, 5, 5), Chest = new(-2, 3, 0) },
        Stage with { Name = "studio_1", Left = OnHeart, Right = new(300, 40, 190, Up, 0.15f) { Elbow = Low }, Chest = new(-4, 0, 0), Head = new(-4, 0, 0) },
    ];

    /// <summary>The pose lists of the legacy screens.</summary>
    public static Dictionary<string, string[]> Lists() => new()
    {
        ["micPoses"] = ["singer_3", "singer_4", "singer_5", "singer_6", "singer_7", "casualMic"],
        ["micStandPoses"] = ["singer_1", "singer_2"],
        ["headsetPoses"] = ["headset_1", "headset_2"],
        ["guitarPoses"] = ["guitar_1", "guitar_2", "guitar_3"],
        ["malePoses"] = ["standing", "armsCrossed", "casual", "pointing", "peace", "handsOnHips", "devilHorns"],
        ["femalePoses"] = ["standing", "handOnHip", "waving", "peace", "HeadTilt1", "handsOnHips", "happyfinger"],
        ["standingPoses"] = ["standing", "handOnHip", "casual", "armsCrossed", "HeadTilt2"],
        ["homeStandingBreathingPoses"] = ["breathing", "breathingHip", "breathingCrossed"],
    };
}
