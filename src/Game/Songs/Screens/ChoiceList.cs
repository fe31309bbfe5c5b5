namespace KEL;

/// <summary>A list of texts to choose one from.</summary>
/// <param name="chosen">What is chosen now.</param>
/// <param name="pick">Is told the new choice.</param>
/// <param name="act">Whose songs they are, where it is a list of songs: each has its cover then.</param>
/// <param name="value">What stands beside an option, such as its date.</param>
/// <param name="status">What is special about an option, and in which colour it is said.</param>
public sealed class ChoiceList(string title, IEnumerable<string> options, string chosen, Action<string> pick,
    string act = "", Func<string, string>? value = null, Func<string, (string Text, string Colour)>? status = null)
{
    public string Title => title;

    /// <summary>What the choice decides, above the options.</summary>
    public string Note { get; init; } = "";
    public IReadOnlyList<ChoiceEntry> Options { get; } = [.. options.Select(option => new ChoiceEntry(option, option == chosen,
        new DelegateCommand(() => pick(option)), act, value?.Invoke(option) ?? "", status?.Invoke(option) ?? default))];
    public ChoiceEntry? Chosen => Options.FirstOrDefault(option => option.IsChosen);
}

public sealed record ChoiceEntry(string Text, bool IsChosen, DelegateCommand Pick, string Act, string Value, (string Text, string Colour) Said)
{
    public string? Status => Said.Text;
    public string? StatusColor => Said.Colour;
}
