/*
 * Keeps a list of words of which the player may select up to a limit, and lets them add their own.
 * A press on a word and a newly added word both end in Toggle, which applies the limit, refreshes
 * the counter and the add command, and calls the owner's changed delegate. With a limit of 1 one
 * word is selected from the start, and selecting another replaces it.
 */
using System.Collections.ObjectModel;

namespace KEL;

/// <summary>Words to choose from, so many at most, and a field for one's own.</summary>
public sealed class RecordingTagList : ViewModelBase
{
    private const int MostTags = 24, LongestTag = 40;

    private readonly int limit;
    private readonly bool isChoice;
    private readonly Func<bool> canEdit;
    private readonly Action changed;

    /// <param name="limit">1 makes it a choice: the new word takes the old one's place.</param>
    /// <param name="canEdit">Nothing can be changed while a request is under way.</param>
    public RecordingTagList(string name, int limit, Func<bool> canEdit, Action changed, params string[] labels)
    {
        (Name, this.limit, this.canEdit, this.changed) = (name, limit, canEdit, changed);
        isChoice = limit == 1;
        Tags = [.. labels.Select(label => new RecordingTag(label, Toggle))];
        // A choice therefore needs at least one label, or this index fails.
        if (isChoice)
            Tags[0].Select(true);
        AddCommand = new DelegateCommand(Add, () => CanAdd);
    }

    public string Name { get; }
    public ObservableCollection<RecordingTag> Tags { get; }
    public IReadOnlyList<string> Selected => [.. Tags.Where(tag => tag.IsSelected).Select(tag => tag.Label)];

    /// <summary>How many of how many are chosen.</summary>
    public string SelectionText => isChoice ? "" : $"{Selected.Count}/{limit}";

    /// <summary>The player's own word.</summary>
    public string Custom
    {
        get;
        set
        {
            if (SetProperty(ref field, value ?? ""))
                AddCommand.RaiseCanExecuteChanged();
        }
    } = "";

    public DelegateCommand AddCommand { get; }

    private bool HasRoom => isChoice || Selected.Count < limit;

    private bool CanAdd
    {
        get
        {
            var text = Custom.Trim();
            if (!canEdit() || text.Length is 0 or > LongestTag)
                return false;
            // With a limit of 3 and three words selected, typing one of the three is accepted and
            // merely empties the field, while any other word is refused. A word not yet in the
            // list also needs fewer than 24 tags there.
            return Find(text) is { } known ? known.IsSelected || HasRoom : Tags.Count < MostTags && HasRoom;
        }
    }

    public string Summary(string fallback) => Selected is { Count: > 0 } chosen ? string.Join(", ", chosen) : fallback;

    /// <summary>
    /// Case is ignored, so "Rock" and "rock" are the same word and no second tag appears.
    /// </summary>
    private RecordingTag? Find(string label) => Tags.FirstOrDefault(tag => tag.Label.Equals(label, StringComparison.OrdinalIgnoreCase));

    private void Toggle(RecordingTag tag)
    {
        if (!canEdit())
            return;
        if (isChoice)
        {
            // Pressing the selected word selects it again, so a choice can't become empty.
            foreach (var other in Tags)
                other.Select(other == tag);
        }
        else if (tag.IsSelected || HasRoom)
        {
            // A selected word can be taken off even at the limit; an unselected one stays off
            // until there is room.
            tag.Select(!tag.IsSelected);
        }

        OnPropertyChanged(nameof(SelectionText));
        AddCommand.RaiseCanExecuteChanged();
        changed();
    }

    private void Add()
    {
        if (!CanAdd)
            return;
        var label = Custom.Trim();
        if (Find(label) is not { } tag)
            Tags.Add(tag = new RecordingTag(label, Toggle));
        // Toggling a word that is already selected would take it off.
        if (!tag.IsSelected)
            Toggle(tag);
        Custom = "";
    }
}
