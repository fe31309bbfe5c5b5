namespace KEL;

/// <summary>One of the five ways of a label, and whether the player can be glad of it.</summary>
public sealed record LabelTrait(string Name, string Caption, string Icon, string Color)
{
    private const string Good = "#67FF00", Bad = "#FF000F", Neutral = "#A098B5";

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
            areHidden ? new(name, "?", "lock", Neutral)
            : trait is not null && trait == good ? new(name, trait, "thumbs-up", Good)
            : trait is not null && trait == bad ? new(name, trait, "thumbs-down", Bad)
            : new(name, trait ?? "", "circle-dot", Neutral);
    }
}
