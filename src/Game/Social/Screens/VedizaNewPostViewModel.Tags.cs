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

    public IReadOnlyList<TaggedAct> TaggedActs => [.. ArtistTags.Select(TaggedAct.Of)];

    public IReadOnlyList<string> TagSuggestions { get; private set => SetProperty(ref field, value); } = [];

    public bool IsSuggestionPopupOpen
    {
        get;
        private set
        {
            if (SetProperty(ref field, value))
                KeyCommand.RaiseCanExecuteChanged();
        }
    }

    public void HandleKeyPress(string key)
    {
        if (key is "Escape" or "Tab")
            ClosePopup();
        else if (key == "Enter" && IsSuggestionPopupOpen && TagSuggestions is [var first, ..])
            InsertTag(first);
        else
            UpdateSuggestions();
    }

    public void ClosePopup() => (TagSuggestions, IsSuggestionPopupOpen) = ([], false);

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
        if (!tags.SequenceEqual(ArtistTags))
            ArtistTags = tags;
        JudgePost();
    }

    private void UpdateSuggestions()
    {
        TagSuggestions = ActTags.Offer(PostContent, CaretIndex, AvailableArtists);
        IsSuggestionPopupOpen = TagSuggestions.Count > 0;
    }

    private void InsertTag(string tag)
    {
        (PostContent, CaretIndex) = ActTags.Insert(tag, PostContent, CaretIndex);
        ClosePopup();
    }
}
