namespace KEL;

/// <summary>Shows the drawn animations one after the other.</summary>
public sealed class VectorAnimationTestViewModel : ViewModelBase
{
    public VectorAnimationTestViewModel()
    {
        NextCommand = new RelayCommand(() => Step(1));
        PrevCommand = new RelayCommand(() => Step(-1));
        GoBackCommand = new DelegateCommand(() => Shell.Leave(this));
    }

    public IReadOnlyList<string> VectorAnimationTemplateKeys { get; } = ["Halftime Multi Sparkles", "Halftime Sparks", "Halftime Caro Test"];
    public int CurrentIndex { get; private set; }
    public string SelectedTemplateKey => VectorAnimationTemplateKeys[CurrentIndex];
    public string DisplayIndexText => $"{CurrentIndex + 1} / {VectorAnimationTemplateKeys.Count}";

    public RelayCommand NextCommand { get; }
    public RelayCommand PrevCommand { get; }
    public DelegateCommand GoBackCommand { get; }

    private void Step(int by)
    {
        CurrentIndex = (CurrentIndex + by + VectorAnimationTemplateKeys.Count) % VectorAnimationTemplateKeys.Count;
        foreach (var name in new[] { nameof(CurrentIndex), nameof(SelectedTemplateKey), nameof(DisplayIndexText) }) OnPropertyChanged(name);
    }
}
