namespace KEL;

/// <summary>A list of texts to choose one from.</summary>
/// <param name="chosen">What is chosen now.</param>
/// <param name="pick">Is told the new choice.</param>
public sealed class ChoiceList(string title, IEnumerable<string> options, string chosen, Action<string> pick)
{
    public string Title => title;
    public IReadOnlyList<ChoiceEntry> Options { get; } = [.. options.Select(option => new ChoiceEntry(option, option == chosen, new DelegateCommand(() => pick(option))))];
    public ChoiceEntry? Chosen => Options.FirstOrDefault(option => option.IsChosen);
}

public sealed record ChoiceEntry(string Text, bool IsChosen, DelegateCommand Pick);
