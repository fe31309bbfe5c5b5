using Avalonia.Controls;

namespace KEL.Desktop;

/// <summary>The owner in the label's office, beside what the label has: its money, or its unpaid bills.</summary>
public sealed class LabelSafe : Stage
{
    // In a narrow window the page's title lies there.
    private readonly PlaceView pile = new() { Classes = { "beside" } };
    private readonly TextBlock sum = new() { Classes = { "beside" }, FontWeight = Avalonia.Media.FontWeight.Bold, Foreground = Look.Brush("Ink") };

    public LabelSafe()
    {
        (Place, People, IsAlone) = ("label-office", [], true);
        Classes.Add("beside");
        Parts.AddRange([In("money", new Panel { Children = { pile } }), In("sum", new Scaled { Child = sum })]);
        this.WhileOpen(() =>
        {
            PlayerLabelManager.OnFinancialTransaction += Show;
            Show(PlayerLabelManager.Instance.GetCurrentBalance());
        }, () => PlayerLabelManager.OnFinancialTransaction -= Show);
    }

    private void Show(decimal balance)
    {
        pile.Place = FirstScene.PileOf((float)balance).Picture;
        sum.Text = ShortNumber.Balance((long)balance);
    }
}
