/*
 * Offers each theme as a choice; picking one stores it through LabelTheme.Current, which saves it
 * and raises Changed, and then closes the dialog.
 */
using System.Windows.Input;

namespace KEL;

/// <summary>The player picks the colours of the label's screens.</summary>
public sealed class LabelThemesViewModel : ViewModelBase, IDialog
{
    public LabelThemesViewModel()
    {
        Themes = [.. LabelTheme.All.Select(theme => new LabelThemeChoice(theme, Choose))];
        CloseCommand = new DelegateCommand(() => Shell.Leave(this));
    }

    public IReadOnlyList<LabelThemeChoice> Themes { get; }
    public ICommand CloseCommand { get; }

    private void Choose(LabelTheme theme)
    {
        LabelTheme.Current = theme;
        Shell.Leave(this);
    }
}

public sealed class LabelThemeChoice(LabelTheme theme, Action<LabelTheme> choose)
{
    public string Name => theme.Name;
    public string Accent => theme.Accent;
    /// <summary>
    /// Worked out on each read and never announced, which is enough as a choice closes the dialog.
    /// </summary>
    public bool IsSelected => theme == LabelTheme.Current;
    public ICommand Command { get; } = new DelegateCommand(() => choose(theme));
}
