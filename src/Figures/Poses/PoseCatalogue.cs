/*
 * Describes poses as data for Solver to turn into bone angles. Direction vectors go into shared
 * reaches, reaches into base stances, and All derives the poses from those, changing only what
 * differs. Static fields initialise in the order they are written, so a field must stand below
 * those it uses or it would read their default values. Lists groups poses by name alone, so a pose
 * renamed in All has to be renamed there too.
 */
using System.Numerics;

namespace KEL.Figures;

/// <summary>Every pose by the name that the game's tables use.</summary>
internal static class PoseCatalogue
{
    /// <summary>
    /// Written for the left arm, where positive X points away from the body; Solver flips X for the
    /// right. One inward thus serves both hands, as -1 on the left and 1 on the right. Positive Y
    /// is up, positive Z forwards.
    /// </summary>
    private static readonly Vector3 inward = new(-1, 0, 0.1f), outward = new(1, 0, 0),
        back = new(0, 0, -1), front = new(0, 0, 1), up = new(0, 1, 0), down = new(0, -1, 0);
    /// <summary>
    /// Hints for the side an elbow bends to; only their direction counts. Solver swings the elbow
    /// from the hint towards straight sideways when the arm would cut into the body.
    /// </summary>
    private static readonly Vector3 low = new(0.8f, -0.9f, 0.1f), wide = new(1, -0.15f, -0.25f);

    /// <summary>
    /// The numbers set the wrist's goal from the chest bone, in thousandths of the game's unit: 212
    /// outwards, 285 down, 45 forwards. These hands are not Fixed, so Solver pushes them off until
    /// the palm is 46 clear of the body.
    /// </summary>
    private static readonly Reach hangLeft = new(212, -285, 45, inward), hangRight = new(222, -285, 20, inward);
    /// <summary>
    /// Fixed lets the hand touch the body: without it the palm would be pushed out to the clearance
    /// of a free hand and hover beside the hip. On a heavier build it still moves out, to the
    /// distance it had on the plain body.
    /// </summary>
    private static readonly Reach onHip = new(168, -165, 45, new(-1, 0, -0.6f), 0.5f)
    {
        Elbow = new(1, 0.1f, -0.5f), Fixed = true, Fingers = new(-0.5f, -0.6f, 0.5f)
    };
    private static readonly Reach fist = new(150, 40, 250, inward, 1) { Elbow = low };
    /// <summary>
    /// A goal this high makes Solver lift the collar bone too. The curl of 0.1 leaves the hand
    /// open, as in cheering3; cheering and cheering2 set it to 1 for a fist.
    /// </summary>
    private static readonly Reach raised = new(215, 400, 60, front, 0.1f) { Elbow = wide, Fingers = up };

    // A microphone lies across the palm; its head ends up just below and before the mouth.
    private static readonly Reach sings = new(58, 186, 192, back, 0.86f) { Elbow = low, Fixed = true, Fingers = new(-0.95f, 0.2f, 0.2f) };
    /// <summary>
    /// The grip of sings, lowered by 226 and 72 further out. It is not Fixed, so the palm keeps
    /// clear of the chest, while in sings a push would carry the microphone off the mouth.
    /// </summary>
    private static readonly Reach holdsMic = new(130, -40, 190, back, 0.86f) { Elbow = low, Fingers = new(-0.75f, 0.45f, 0.35f) };
    private static readonly Reach onStand = new(62, 96, 262, back, 0.86f) { Elbow = low, Fixed = true, Fingers = new(-0.85f, 0.1f, 0.45f) };

    private static readonly Reach onHeart = new(10, -10, 185, back, 0.2f) { Elbow = new(0.7f, -0.9f, 0.2f), Fixed = true, Fingers = new(-0.9f, 0.35f, 0) };
    /// <summary>
    /// One reach for both hands: mirrored, it sets the wrists 58 to either side of the chest bone,
    /// 116 apart.
    /// </summary>
    private static readonly Reach types = new(58, 38, 240, new(-0.8f, 0, -0.6f), 0.55f) { Elbow = low, Fixed = true, Fingers = new(-0.35f, 0.9f, 0.2f) };

    // One hand at the strings, one round the neck of the bass.
    private static readonly Reach plucks = new(128, -82, 196, back, 0.55f)
    {
        Elbow = new(1, -0.2f, -0.3f), Fixed = true, OnBelly = true, Fingers = new(-0.85f, -0.42f, 0.1f)
    };
    /// <summary>
    /// OnBelly makes Solver shift the goal forwards by what Instruments gives for the build, and
    /// skip the push for clearance. plucks needs the same flag: with only one of them flagged, a
    /// large build could draw the two hands apart in depth.
    /// </summary>
    private static readonly Reach frets = new(276, -70, 196, new(-0.3f, 0.75f, -0.5f), 0.75f)
    {
        Elbow = new(0.6f, -1, 0), Fixed = true, OnBelly = true, Fingers = new(-0.1f, 0.65f, 0.75f)
    };

    // Fingers on the keys of what is drawn before them; fists round the sticks that a drum kit's drawing has.
    private static readonly Reach onKeys = new(96, -190, 232, down, 0.4f) { Elbow = new(0.9f, -0.4f, -0.7f), Fixed = true, Fingers = new(-0.2f, -0.35f, 1) };
    private static readonly Reach drums = new(150, -40, 235, down, 0.95f) { Elbow = new(0.9f, -0.4f, -0.5f), Fixed = true, Fingers = new(-0.3f, 0.1f, 1) };

    /// <summary>
    /// A fist with the thumb held out. Each overrides the curl, and its negative first entry makes
    /// Solver swing the thumb away by 0.5 * 1.9 = 0.95 radians, about 54 degrees. The parameter
    /// hides the field up and only tilts the fingers slightly; it is the outward palm in thumbsDown
    /// that turns the thumb over.
    /// </summary>
    private static Reach Thumb(float y, bool up) => new(150, y, 230, inward, 1)
    {
        Elbow = low, Each = [-0.5f, 1, 1, 1, 1], Fingers = new(-0.35f, up ? 0.1f : 0.15f, 0.95f),
    };

    /// <summary>
    /// Turns are in degrees and build up along the spine: the sideways leans of -5, 5, 4 and -5
    /// leave about -1 at the head, so the body curves while the head stays nearly upright. Hips.X
    /// of 30 is a shift to the figure's left, but a foot's X counts outwards, so 34 sets the right
    /// foot further right.
    /// </summary>
    private static readonly Stance standing = new("standing", hangLeft, hangRight)
    {
        Hips = new(30, -6, 0), HipsTurn = new(0, 4, -5), Spine = new(0, -2, 5), Chest = new(0, -2, 4), Head = new(0, 2, -5),
        RightFoot = new(34, 0, 26), LeftFoot = new(-6, 0, -8),
    };

    /// <summary>
    /// Has no turn or lean, which suits poses with a symmetrical trunk: one built on standing keeps
    /// its leans in whatever part it does not override.
    /// </summary>
    private static readonly Stance even = new("neutral", hangLeft, hangRight) { Hips = new(0, -4, 0), LeftFoot = new(10, 0, 6), RightFoot = new(12, 0, -6) };

    /// <summary>
    /// Negative X carries a wrist past the middle. The right one goes 40 further forwards than the
    /// left, so its forearm lies in front; both are Fixed, so on the plain body nothing but these
    /// numbers keeps the arms apart.
    /// </summary>
    private static readonly Stance crossed = standing with
    {
        Name = "armsCrossed",
        Chest = new(-4, -2, 4),
        Left = new(-80, -10, 165, back, 0.35f) { Elbow = new(0.7f, -0.9f, 0.2f), Fixed = true },
        Right = new(-70, 20, 205, back, 0.35f) { Elbow = new(0.7f, -0.9f, 0.2f), Fixed = true },
    };

    // Turned a little aside: from straight in front one looks along the thighs.
    private static readonly Stance seated = new("sitting", new(112, -150, 235, down, 0.25f) { Elbow = new(0.7f, -0.2f, -1) },
        new(104, -150, 245, down, 0.25f) { Elbow = new(0.7f, -0.2f, -1) })
    {
        // The hips drop by 395 and go back by 140 while the feet are still placed from the resting
        // ankles, which folds the knees. The hips turn 28 degrees to the figure's left and the
        // head takes back 14. The feet go left too: 140 is outwards for the left one, -72 inwards
        // for the right.
        Form = Dresses.Seated, Hips = new(0, -395, -140), HipsTurn = new(0, 28, 0), Spine = new(4, 0, 0),
        Head = new(0, -14, 2), LeftFoot = new(140, 0, 95), RightFoot = new(-72, 0, 135),
    };

    /// <summary>
    /// Sinking the hips by 16 goes with the wider feet: from full height the ankles' goals might
    /// lie beyond the legs' reach, and Solver would leave the feet short of them.
    /// </summary>
    private static readonly Stance stage = even with { LeftFoot = new(55, 0, 30), RightFoot = new(48, 0, -20), Hips = new(0, -16, 0), Head = new(-4, 3, 3) };

    /// <summary>
    /// Builds the list anew at each call. A vector named in a pose replaces the base's as a whole:
    /// angry1 repeats -2 and 5 in Spine to keep the lean of standing while bowing by 3. Names
    /// differ by case, as shocked and Shocked do, so a lookup that ignores case would find two. A
    /// Breath above zero gives a pose a second key in Solver; the others stay still.
    /// </summary>
    public static IEnumerable<Stance> All() =>
    [
        standing,
        standing with { Name = "breathing", Breath = 4.2f },
        standing with { Name = "breathingHip", Left = onHip, Breath = 4.4f },
        crossed with { Name = "breathingCrossed", Breath = 4.6f },
        standing with { Name = "handInHair", Right = new(118, 300, 42, inward, 0.3f) { Elbow = wide, Fingers = new(-0.6f, 0.7f, -0.3f), Fixed = true }, Head = new(-2, 5, -8), Breath = 4.3f },
        crossed,
        standing with { Name = "handOnHip", Left = onHip },
        even with { Name = "handsOnHips", Left = onHip, Right = onHip, LeftFoot = new(40, 0, 0), RightFoot = new(40, 0, 0), Hips = new(0, -10, 0) },
        standing with { Name = "waving", Left = new(250, 330, 70, front, 0) { Elbow = new(1, -0.6f, -0.1f), Fingers = new(0.12f, 1, 0.05f) }, Head = new(0, 2, 3) },
        standing with { Name = "peace", Right = new(190, 190, 150, front, 0.9f) { Elbow = low, Fingers = up, Each = [0.9f, 0, 0, 1, 1] }, Head = new(0, 4, 6) },
        standing with { Name = "pointing", Right = new(210, 70, 330, down, 0.9f) { Elbow = low, Fingers = new(0.1f, 0.08f, 1), Each = [0.6f, 0, 1, 1, 1] } },
        seated,
        seated with { Name = "writing", Left = new(96, 10, 238, down, 0.3f) { Elbow = low }, Right = new(58, 18, 262, down, 0.75f) { Elbow = low }, Spine = new(9, 0, 0), Head = new(14, -10, 2) },

        // Moods
        even,
        standing with { Name = "casual", Right = new(178, -215, 95, inward, 0.4f) { Elbow = new(1, 0, -0.6f) } },
        even with { Name = "excited", Left = fist with { X = 190, Y = 150, Z = 120 }, Right = fist with { X = 190, Y = 150, Z = 120 }, Chest = new(-4, 0, 0), Head = new(-4, 0, 0), LeftFoot = new(35, 0, 10) },
        even with { Name = "cheering", Left = raised with { Curl = 1 }, Right = raised with { Curl = 1 }, Chest = new(-7, 0, 0), Head = new(-6, 0, 0), LeftFoot = new(45, 0, 10), RightFoot = new(45, 0, -10), Hips = new(0, -10, 0) },
        standing with { Name = "cheering2", Left = raised with { Curl = 1 }, Right = fist with { Y = -40, Z = 160, X = 180 }, Chest = new(-6, 0, 3), Head = new(-5, 4, 4) },
        even with { Name = "cheering3", Left = raised, Right = raised, Chest = new(-8, 0, 0), Head = new(-8, 0, 0), LeftFoot = new(30, 0, 40), RightFoot = new(40, 0, -30) },
        standing with { Name = "happyfinger", Right = new(175, 240, 130, front, 1) { Elbow = low, Fingers = up, Each = [0.8f, 0, 1, 1, 1] }, Chest = new(-4, 0, 4), Head = new(-2, 2, 4) },
        standing with { Name = "happyFinger1", Left = onHip, Right = new(185, 330, 90, front, 1) { Elbow = wide, Fingers = up, Each = [0.8f, 0, 1, 1, 1] }, Chest = new(-5, 0, 4), Head = new(-3, 2, 4) },
        standing with { Name = "Happy1", Left = new(110, 40, 200, inward, 0.2f) { Elbow = low, Fingers = new(-0.5f, 0.8f, 0.2f) }, Right = new(110, 40, 200, inward, 0.2f) { Elbow = low, Fingers = new(-0.5f, 0.8f, 0.2f) }, Head = new(-3, 0, 6) },
        even with { Name = "angry", Left = new(190, -230, 110, inward, 1) { Elbow = new(1, -0.2f, -0.5f) }, Right = new(190, -230, 110, inward, 1) { Elbow = new(1, -0.2f, -0.5f) }, Spine = new(5, 0, 0), Head = new(5, 0, 0), LeftFoot = new(34, 0, 20) },
        crossed with { Name = "angry1", Head = new(5, 3, -3), Spine = new(3, -2, 5) },
        even with { Name = "Anger1", Left = fist with { X = 175, Y = 60, Z = 190 }, Right = new(190, -220, 100, inward, 1), Spine = new(6, 0, 0), Head = new(4, 4, 0), LeftFoot = new(30, 0, 34) },
        standing with { Name = "skeptical", Right = new(-30, -40, 180, back, 0.3f) { Elbow = low, Fixed = true }, Left = new(58, 150, 172, back, 0.7f) { Elbow = new(0.4f, -1, 0.2f), Fixed = true, Fingers = new(-0.35f, 0.9f, -0.1f) }, Head = new(2, -6, 5) },
        standing with { Name = "curious", Left = new(52, 165, 178, back, 0.8f) { Elbow = new(0.4f, -1, 0.2f), Fixed = true, Fingers = new(-0.4f, 0.9f, -0.1f), Each = [0.3f, 0.2f, 1, 1, 1] }, Head = new(-3, 8, 8) },
        standing with { Name = "curious2", Left = onHip, Spine = new(7, 0, 3), Head = new(-6, 10, 7) },
        even with { Name = "shocked", Left = new(120, 190, 160, inward, 0.1f) { Elbow = new(0.75f, -1, 0), Fingers = new(-0.1f, 1, 0) }, Right = new(120, 190, 160, inward, 0.1f) { Elbow = new(0.75f, -1, 0), Fingers = new(-0.1f, 1, 0) }, Spine = new(-5, 0, 0), Head = new(-4, 0, 0) },
        even with { Name = "surprised", Left = new(250, 20, 150, front, 0) { Elbow = low, Fingers = new(0.35f, 0.9f, 0.2f) }, Right = new(250, 20, 150, front, 0) { Elbow = low, Fingers = new(0.35f, 0.9f, 0.2f) }, Spine = new(-6, 0, 0), Head = new(-3, 0, 0) },
        even with { Name = "Shocked2", Right = new(30, 175, 176, back, 0.15f) { Elbow = low, Fixed = true, Fingers = new(-0.9f, 0.4f, 0.1f) }, Left = new(235, -40, 130, front, 0) { Elbow = low, Fingers = new(0.3f, 0.9f, 0.3f) }, Spine = new(-4, 0, 0), Head = new(-2, 4, 0) },
        even with { Name = "sad", Left = new(178, -290, 90, inward, 0.4f), Right = new(178, -290, 90, inward, 0.4f), Spine = new(5, 0, 0), Chest = new(3, 0, 0), Head = new(7, 5, 4) },
        even with { Name = "depressed", Left = new(160, -290, 120, inward, 0.4f), Right = new(160, -290, 120, inward, 0.4f), Spine = new(8, 0, 0), Chest = new(6, 0, 0), Neck = new(4, 0, 0), Head = new(8, 3, 3) },
        standing with { Name = "sickly", Left = new(20, -110, 165, back, 0.2f) { Elbow = low, Fixed = true }, Right = new(62, 250, 150, back, 0.3f) { Elbow = low, Fixed = true, Fingers = new(-0.75f, 0.6f, -0.2f) }, Spine = new(8, 0, 4), Head = new(8, 0, 6) },
        standing with { Name = "injured", Left = new(-10, -60, 185, back, 0.3f) { Elbow = low, Fixed = true }, Right = new(-60, -70, 215, up, 0.4f) { Elbow = low, Fixed = true }, Spine = new(9, 0, 6), Head = new(8, 6, 5) },
        standing with { Name = "thumbsUp", Right = Thumb(30, true) },
        standing with { Name = "thumbsDown", Right = Thumb(20, false) with { Palm = outward }, Head = new(3, -4, -4) },
        standing with { Name = "HeadTilt1", Head = new(0, 3, 13), Left = onHip },
        standing with { Name = "HeadTilt2", Head = new(0, -3, -13), HipsTurn = new(0, -4, 5), Spine = new(0, 2, -5), Chest = new(0, 2, -4), Hips = new(-30, -6, 0), LeftFoot = new(34, 0, 26), RightFoot = new(-6, 0, -8) },
        standing with { Name = "Confused", Right = new(112, 330, 30, inward, 0.4f) { Elbow = wide, Fingers = new(-0.75f, 0.55f, -0.2f), Fixed = true }, Head = new(3, -5, 9) },
        even with { Name = "Shocked", Left = new(120, 190, 160, inward, 0.1f) { Elbow = new(0.75f, -1, 0), Fingers = new(-0.1f, 1, 0) }, Right = new(120, 190, 160, inward, 0.1f) { Elbow = new(0.75f, -1, 0), Fingers = new(-0.1f, 1, 0) }, Spine = new(-5, 0, 0), Head = new(-4, 0, 0) },

        // On stage
        stage with { Name = "devilHorns", Right = new(210, 380, 90, front, 1) { Elbow = wide, Fingers = up, Each = [0.9f, 0, 1, 1, 0] }, Left = fist with { X = 190, Y = -60, Z = 150 } },
        stage with { Name = "singer_1", Right = onStand, Left = new(380, 60, 190, up, 0.15f) { Elbow = low }, Head = new(-5, 3, 3) },
        stage with { Name = "singer_2", Right = onStand, Left = onStand with { X = 50, Y = 40 }, Spine = new(4, 0, 0) },
        stage with { Name = "singer_3", Right = sings, Left = raised, Chest = new(-6, 0, 0), Head = new(-7, 3, 0) },
        standing with { Name = "singer_4", Right = sings, Left = new(330, 10, 180, up, 0.15f) { Elbow = low }, Head = new(-2, 0, -4) },
        standing with { Name = "singer_5", Right = sings, Left = onHip, Head = new(-2, 4, 3) },
        stage with { Name = "singer_6", Right = holdsMic, Left = new(320, 250, 150, front, 0.1f) { Elbow = wide, Fingers = new(0.4f, 1, 0.2f) } },
        stage with { Name = "singer_7", Right = sings, Left = new(400, 190, 170, up, 0.15f) { Elbow = low }, Chest = new(-7, 3, 0), Head = new(-6, 4, 4) },
        standing with { Name = "casualMic", Right = holdsMic },
        standing with { Name = "headset_1", Left = new(300, 170, 190, up, 0.1f) { Elbow = low }, Right = new(300, 60, 200, up, 0.1f) { Elbow = low }, Chest = new(-5, 0, 0) },
        stage with { Name = "headset_2", Left = raised, Right = onHip, Chest = new(-4, 0, 4), HipsTurn = new(0, 8, -5) },
        // Both thumbs on a telephone that the set draws before the chest.
        standing with { Name = "phone", Left = types, Right = types, Head = new(14, 2, -3) },
        stage with { Name = "guitar_1", Left = frets, Right = plucks },
        standing with { Name = "guitar_2", Left = frets, Right = plucks, Head = new(7, 10, 3) },
        stage with { Name = "guitar_3", Left = frets, Right = plucks, Chest = new(-5, 0, 0), Head = new(-9, -4, -4), LeftFoot = new(90, 0, 40) },
        standing with { Name = "keys_1", Left = onKeys, Right = onKeys with { X = 150 }, Head = new(9, 4, 3) },
        stage with { Name = "keys_2", Left = onKeys with { X = 165 }, Right = onKeys, Head = new(-5, -8, 5), Chest = new(-3, 0, 3) },
        stage with { Name = "drums_1", Left = drums, Right = drums with { X = 205, Y = 150, Z = 190 }, Head = new(-3, 5, 5), Chest = new(-2, 3, 0) },
        stage with { Name = "studio_1", Left = onHeart, Right = new(300, 40, 190, up, 0.15f) { Elbow = low }, Chest = new(-4, 0, 0), Head = new(-4, 0, 0) },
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
