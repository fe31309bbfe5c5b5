/*
 * Shows one opinion of the public in a popup with its title, texts and remaining time. Created
 * makes the empty texts and the close button; the opener then sets opinionData and calls
 * updateDurationText, which copies the opinion into them. Later changes to the opinion show only
 * after another such call.
 */
namespace KEL;

/// <summary>What an opinion of the public does, why it came, and how long it stays.</summary>
[PopupTemplate("PublicOpinion", Layer = "Foremost")]
public sealed class PublicOpinionUI : SceneComponent
{
    public Opinion? opinionData { get; set; }
    public UiText OpinionText { get; private set; } = null!;
    public UiText FlavorText { get; private set; } = null!;
    public UiText EffectText { get; private set; } = null!;
    public UiText RequirementText { get; private set; } = null!;
    public UiText DurationText { get; private set; } = null!;
    public UiButton Close { get; private set; } = null!;

    /// <summary>The title by which the opinion's picture is found.</summary>
    public string Icon => opinionData?.Title ?? "";

    public void updateDurationText()
    {
        // Without an opinion the texts stay as they are.
        if (opinionData is not { } opinion)
            return;
        // The count is added from two on: a stack of 3 reads as the title followed by x3.
        OpinionText.Text = opinion.StackCount > 1 ? $"{opinion.Title} x{opinion.StackCount}" : opinion.Title;
        (FlavorText.Text, EffectText.Text, RequirementText.Text) = (opinion.FlavorText, opinion.EffectText, opinion.RequirementText);
        // The placeholder is replaced together with its word, so 3 weeks left gives "3 week(s)"
        // before WithPlurals gets the whole text. A text without the exact placeholder keeps its
        // wording.
        DurationText.Text = opinion.DurationText.Replace("[CooldownLeft] weeks", $"{opinion.CooldownLeft} week(s)").WithPlurals();
    }

    protected override void Created()
    {
        OpinionText = new UiText(nameof(OpinionText), Object);
        FlavorText = new UiText(nameof(FlavorText), Object);
        EffectText = new UiText(nameof(EffectText), Object);
        RequirementText = new UiText(nameof(RequirementText), Object);
        DurationText = new UiText(nameof(DurationText), Object);
        Close = Object.AddButton(nameof(Close), "Close", () => Shell.Leave(this));
    }
}
