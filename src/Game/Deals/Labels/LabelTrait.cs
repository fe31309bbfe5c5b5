namespace KEL;

/// <summary>One of the five ways of a label, and whether the player can be glad of it.</summary>
public sealed record LabelTrait(string Name, string Caption, string Icon, string Color)
{
    /// <param name="label">The career's row.</param>
    public static IReadOnlyList<LabelTrait> Of(RecordLabels label, bool areHidden = false)
    {
        return
        [
            Describe("Work ethic", label.WorkEthic), Describe("Taste", label.Artistic), Describe("Budget", label.Budget),
            Describe("Professionalism", label.Professionalism, good: "Professional", bad: "Petty"),
            Describe("Management", label.Management, good: "Hands Off", bad: "Controlling")
        ];

        LabelTrait Describe(string name, string? trait, string? good = null, string? bad = null) =>
            areHidden ? new(name, "?", "lock", Tone.Quiet)
            : trait is not null && trait == good ? new(name, trait, "thumbs-up", Tone.Good)
            : trait is not null && trait == bad ? new(name, trait, "thumbs-down", Tone.Bad)
            : new(name, trait ?? "", "circle-dot", Tone.Quiet);
    }
}
