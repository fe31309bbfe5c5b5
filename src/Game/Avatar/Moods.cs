/*
 * Turns the name of a pose into a stance, the props in the hands and a facial expression. React
 * strips the singing suffix to find the stance, lets Figures.Pose set the body, switches the props
 * by the plan's lists, and then writes brows, mouth and eyes from the faces table. It needs
 * Figures.Plan to be loaded.
 */
namespace KEL;

/// <summary>The face that goes with a pose.</summary>
public static class Moods
{
    /// <summary>
    /// Brows and Form name shapes, with Raised and Much as their weights; Mouth names the one mouth
    /// part to show, and Closed is the weight that shuts irises and lids.
    /// </summary>
    private sealed record Face(string Brows, float Raised, string Mouth, string Form, float Much, float Closed = 0);

    /// <summary>
    /// Worn in every unsung pose that has no entry in faces.
    /// </summary>
    private static readonly Face calm = new("", 0, "mouth1", "Smile", 45);

    /// <summary>
    /// Keys ignore case, so two that differ only in case would be one entry and the later would
    /// win.
    /// </summary>
    private static readonly Dictionary<string, Face> faces = new(StringComparer.OrdinalIgnoreCase)
    {
        ["excited"] = new("Up", 35, "mouth2", "", 0),
        ["cheering"] = new("Up", 35, "mouth2", "", 0),
        ["cheering2"] = new("Up", 35, "mouth2", "", 0),
        ["cheering3"] = new("Up", 35, "mouth2", "", 0),
        ["happyfinger"] = new("Up", 35, "mouth2", "", 0),
        ["happyFinger1"] = new("Up", 35, "mouth2", "", 0),
        ["Happy1"] = new("Up", 20, "mouth2", "", 0),
        ["waving"] = new("Up", 20, "mouth2", "", 0),
        ["thumbsUp"] = new("Up", 15, "mouth1", "Smile", 100),
        ["sad"] = new("Sad", 55, "mouth1", "Sad", 65),
        ["sickly"] = new("Sad", 55, "mouth1", "Sad", 65),
        ["injured"] = new("Sad", 55, "mouth1", "Sad", 65),
        ["depressed"] = new("Sad", 75, "mouth1", "Sad", 65),
        ["angry"] = new("Angry", 75, "mouth1", "Sad", 55),
        ["angry1"] = new("Angry", 75, "mouth1", "Sad", 55),
        ["Anger1"] = new("Angry", 85, "mouth2", "Angry", 100),
        ["thumbsDown"] = new("Angry", 40, "mouth1", "Sad", 45),
        ["skeptical"] = new("Doubt", 100, "mouth1", "Small", 60),
        ["curious"] = new("Up", 25, "mouth1", "Small", 20),
        ["curious2"] = new("Up", 25, "mouth1", "Small", 20),
        ["Confused"] = new("Sad", 35, "mouth1", "Small", 30),
        ["shocked"] = new("Up", 80, "mouth2", "Talk", 65),
        ["surprised"] = new("Up", 80, "mouth2", "Talk", 65),
        ["Shocked2"] = new("Up", 80, "mouth2", "Talk", 65),
        ["singer_1"] = new("Up", 15, "mouth2", "Talk", 70),
        ["singer_2"] = new("Sad", 25, "mouth2", "Talk", 75, 100),
        ["singer_3"] = new("Up", 20, "mouth2", "Talk", 90),
        ["singer_4"] = new("Up", 10, "mouth2", "Talk", 60),
        ["singer_5"] = new("Up", 15, "mouth2", "Talk", 70),
        ["singer_6"] = new("Up", 25, "mouth2", "", 0),
        ["singer_7"] = new("Sad", 25, "mouth2", "Talk", 80, 100),
        ["headset_1"] = new("Up", 15, "mouth2", "Talk", 70),
        ["headset_2"] = new("Up", 20, "mouth2", "Talk", 85),
        ["studio_1"] = new("Sad", 25, "mouth2", "Talk", 80, 100),
        ["guitar_3"] = new("Sad", 20, "mouth1", "Smile", 60, 100),
    };

    /// <summary>Ends the name of a pose in which they also sing, into a microphone that stands before them.</summary>
    private const string Singing = ", singing";

    /// <summary>
    /// Each prop is paired with the plan's list of the poses that need it.
    /// </summary>
    private static readonly (string Prop, string Poses)[] props =
    [
        ("MicrophoneR", "micPoses"), ("MicStand", "micStandPoses"), ("bassGuitar", "guitarPoses"),
    ];

    /// <summary>What a pose is called for who sings in it.</summary>
    public static string Sung(string pose) => pose + Singing;

    /// <summary>How they stand in a pose, whether they sing or not.</summary>
    public static string StanceOf(string pose) => pose.Replace(Singing, "");

    /// <summary>Puts a figure into a pose, with its face and with what the hands hold.</summary>
    public static void React(Node rig, string pose)
    {
        var stance = StanceOf(pose);
        // "waving, singing" gives the stance "waving" and counts as sung; plain "waving" comes
        // back unchanged and does not.
        var isSung = stance != pose;
        Figures.Pose(rig, stance);
        foreach (var (prop, poses) in props)
        {
            // Set either way, so a prop left from the last pose is put away. The stand also
            // appears for a sung pose that its list lacks.
            Figures.Part(rig, prop).Object.Active = Figures.Plan!.Lists[poses].Contains(stance) || isSung && prop == "MicStand";
        }
        // A headset takes no hands: whoever wears one keeps it on.
        var headset = Figures.Part(rig, "popHeadset").Object;
        // Outside the headset poses a saved character wears it only if it is among their
        // accessories; a figure without SaveCharacter keeps what it has.
        headset.Active = Figures.Plan!.Lists["headsetPoses"].Contains(stance)
            || (rig.Get<SaveCharacter>() is { } person ? person.AcccessoriesListgo.Contains("Pop Headset") : headset.Active);
        // Compares the full name, so a stance from this list with the singing suffix does not
        // match.
        if (Figures.Plan!.Lists["homeStandingBreathingPoses"].Contains(pose))
            rig.Get<SaveCharacter>()?.TakeUpGear();
        // Singing overrides the stance's own face: even a sung "sad" gets raised brows and an open
        // "Talk" mouth at 90.
        var face = isSung ? faces["singer_3"] : faces.GetValueOrDefault(pose, calm);
        foreach (var part in rig.Below<SkinnedRenderer>(true))
        {
            // The parent's name tells what a part is; parts under other parents are left alone.
            var group = part.Object.Parent!.Name;
            if (group == "Mouths")
            {
                part.Object.Active = part.Name == face.Mouth;
                Form(part, face.Form, face.Much);
            }
            else if (group == "Brows")
            {
                Form(part, face.Brows, face.Raised);
            }
            else if (group is "Irises" or "Lids")
            {
                // Written for every pose, so eyes shut by "singer_2" open again with the next one.
                Form(part, "Closed", face.Closed);
            }
        }
    }

    private static void Form(SkinnedRenderer part, string shape, float weight)
    {
        // Without this, shapes of the last expression would mix with the new one. A part that
        // lacks the shape stays neutral.
        Array.Clear(part.Weights);
        if (part.Shape(shape) is >= 0 and var at)
        {
            part.Weights[at] = weight;
        }
    }
}
