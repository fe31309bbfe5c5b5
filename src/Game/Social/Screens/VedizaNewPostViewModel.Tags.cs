using System.Text.RegularExpressions;

namespace KEL;

/// <summary>Acts are named with an "@"; their names are offered while it is typed.</summary>
public sealed partial class VedizaNewPostViewModel
{
    public IReadOnlyList<string> AvailableArtists { get; private set => SetProperty(ref field, value); } = [];

    /// <summary>The acts that the post speaks of.</summary>
    public IReadOnlyList<string> ArtistTags
    {
        get;
        private set
        {
            field = value;
            OnPropertyChanged();
            OnPropertyChanged(nameof(TaggedActs));
        }
    } = [];

    public IReadOnlyList<TaggedAct> TaggedActs => [.. ArtistTags.Select(tag => new TaggedAct(tag[1..], GetRelationshipStatus(tag[1..])))];

    public IReadOnlyList<string> TagSuggestions { get; private set => SetProperty(ref field, value); } = [];

    public bool IsSuggestionPopupOpen
    {
        get;
        private set
        {
            if (SetProperty(ref field, value)) KeyCommand.RaiseCanExecuteChanged();
        }
    }

    public void HandleKeyPress(string key)
    {
        if (key is "Escape" or "Tab") ClosePopup();
        else if (key == "Enter" && IsSuggestionPopupOpen && TagSuggestions is [var first, ..]) InsertTag(first);
        else UpdateSuggestions();
    }

    public void ClosePopup() => (TagSuggestions, IsSuggestionPopupOpen) = ([], false);

    public static string GetRelationshipStatus(string bandName) => UIMaster.getRelationshipStatus(PlayerActions.getRelationship(bandName), false);

    private void LoadArtists()
    {
        try
        {
            AvailableArtists = ActTags.All();
        }
        catch (DatabaseException failure)
        {
            Log.Error("[VedizaNewPostViewModel] Error loading artists: " + failure.Message);
            main.ShowErrorToast("Error loading artists");
        }
    }

    private void ReadTags()
    {
        var tags = ActTags.In(PostContent, AvailableArtists);
        if (!tags.SequenceEqual(ArtistTags)) ArtistTags = tags;
        JudgePost();
    }

    /// <summary>What lies between the last blank and the caret.</summary>
    private string WordAtCaret()
    {
        var caret = Math.Clamp(CaretIndex, 0, PostContent.Length);
        var start = caret;
        while (start > 0 && !char.IsWhiteSpace(PostContent[start - 1])) start--;
        return PostContent[start..caret];
    }

    private void UpdateSuggestions()
    {
        var word = WordAtCaret();
        var typed = word is ['@', _, ..] ? word
            : PostContent.EndsWith('@') ? "@"
            : NameAtEnd().Match(PostContent) is { Success: true, Length: > 1 } name ? name.Value
            : null;
        TagSuggestions = typed is null ? [] : [.. AvailableArtists.Where(tag => tag.StartsWith(typed, StringComparison.InvariantCultureIgnoreCase))];
        IsSuggestionPopupOpen = TagSuggestions.Count > 0;
    }

    /// <summary>In place of what was typed of it, or at the caret.</summary>
    private void InsertTag(string tag)
    {
        var (text, caret, word) = (PostContent, Math.Clamp(CaretIndex, 0, PostContent.Length), WordAtCaret());
        var (from, to) = word.StartsWith('@') ? (caret - word.Length, caret)
            : NameAtEnd().Match(text) is { Success: true } name ? (name.Index, text.Length)
            : (caret, caret);
        PostContent = $"{text[..from]}{tag} {text[to..]}";
        CaretIndex = from + tag.Length + 1;
        ClosePopup();
    }

    [GeneratedRegex(@"@([^@\s]*)$")]
    private static partial Regex NameAtEnd();
}

/// <summary>An act that a post speaks of, and what it thinks of the player.</summary>
public sealed record TaggedAct(string Name, string Relationship);
