namespace KEL;

/// <summary>The five ways of a label, or five question marks.</summary>
public sealed class LabelTraits(SceneObject screen) : UiElement(nameof(LabelTraits), screen)
{
    public IReadOnlyList<LabelTrait> Data { get; private set => Change(ref field, value); } = [];

    /// <summary>What the worst of them leads to; empty for most labels.</summary>
    public string Warning { get; private set => Change(ref field, value); } = "";

    /// <param name="label">The career's row.</param>
    public void Show(RecordLabels label, bool areHidden = false) =>
        (Data, Warning) = (LabelTrait.Of(label, areHidden), areHidden ? "" : PettyLabel.WarningOf(label));
}
