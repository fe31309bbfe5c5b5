/*
 * Models one tab of a strip, which reports its selection to a callback.
 */
namespace KEL;

public sealed class ChallengeTabViewModel : NotifyPropertyChanged
{
    private Action<ChallengeTabViewModel>? selected;

    /// <summary>
    /// Only reports the press. IsSelected doesn't change here, so the callback has to move the mark
    /// from the old tab to the new.
    /// </summary>
    public ChallengeTabViewModel() => SelectCommand = new(() => selected?.Invoke(this));

    public string Title { get; set => SetProperty(ref field, value); } = "";
    public bool IsSelected { get; set => SetProperty(ref field, value); }
    public DelegateCommand SelectCommand { get; }

    public void SetSelectionCallback(Action<ChallengeTabViewModel> callback) => selected = callback;

    /// <summary>The first is selected.</summary>
    internal static IEnumerable<ChallengeTabViewModel> Strip(Action<ChallengeTabViewModel> onSelected, params string[] titles) => titles.Select((title, i) =>
    {
        // Runs as the sequence is enumerated; enumerating it twice makes two sets of tabs.
        var tab = new ChallengeTabViewModel { Title = title, IsSelected = i == 0 };
        tab.SetSelectionCallback(onSelected);
        return tab;
    });
}
