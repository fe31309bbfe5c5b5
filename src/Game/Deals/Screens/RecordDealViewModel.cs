namespace KEL;

/// <summary>Seconds after the signature: both sides are glad, and the first advance is there, if there is one.</summary>
public sealed class RecordDealViewModel : ViewModelBase, IFullScreenDialog
{
    /// <param name="terms">The label and the kind of deal.</param>
    public RecordDealViewModel(string label, string advance, string terms)
    {
        (Label, Advance, Terms) = (label, advance, terms);
        CloseCommand = new DelegateCommand(Close);
    }

    public string Title => "Congratulations";
    public string Text => "Congratulations on your new record deal!" + (HasAdvance ? " You have received your first advance from the label." : "");
    public string Label { get; }
    public string Advance { get; }
    public bool HasAdvance => Advance != "$0";

    /// <summary>What the label has written on its paper.</summary>
    public string OnPaper => HasAdvance ? Advance : "Welcome";
    public string Terms { get; }
    public string Band { get; } = GameManager.bandName;
    public string Date { get; } = $"Week {GameManager.week}, {GameCalendar.RealYear(GameManager.year)}";
    public DelegateCommand CloseCommand { get; }

    public override void AnswerItself(Func<int, int> choose) => Close();

    private void Close() => Shell.Leave(this);
}
