using System.Globalization;

namespace KEL;

/// <summary>What the player has earned and spent, this year and in all.</summary>
[PopupTemplate("Finances")]
public sealed class FinancesUI : SceneComponent
{
    public UiText CurrentFinances { get; private set; } = null!;

    /// <summary>The cash as it lies in the room, and how the artist stands beside it.</summary>
    public string Pile { get; private set; } = "";
    public string Mood { get; private set; } = "";

    public IReadOnlyList<FinanceRow> Income { get; private set; } = [];
    public IReadOnlyList<FinanceRow> Expenses { get; private set; } = [];
    public UiButton Close { get; private set; } = null!;

    protected override void Created()
    {
        CurrentFinances = new UiText("Current Finances", Object) { Text = UIMaster.Dollars(Attributes.money) };
        (Pile, Mood) = FirstScene.PileOf(Attributes.money);
        Income =
        [
            new("Albums", Finances.albumIncomeLY, Finances.albumIncome), new("Singles", Finances.singleIncomeLY, Finances.singleIncome),
            new("Streaming", Finances.streamingIncomeLY, Finances.streamingIncome), new("Tours", Finances.tourIncomeLY, Finances.tourIncome),
            new("Videos", Finances.musicvideoIncomeLY, Finances.musicvideoIncome), new("Merch", Finances.merchIncomeLY, Finances.merchIncome),
            new("Advances", Finances.advanceIncomeLY, Finances.advanceIncome), new("Other", Finances.miscIncomeLY, Finances.miscIncome),
            new("Total", Finances.totalIncomeLY, Finances.totalIncome)
        ];
        Expenses =
        [
            new("Albums", Finances.albumExpensesLY, Finances.albumExpenses), new("Singles", Finances.singleExpensesLY, Finances.singleExpenses),
            new("Videos", Finances.musicvideoExpensesLY, Finances.musicvideoExpenses), new("Tours", Finances.tourExpensesLY, Finances.tourExpenses),
            new("Merch", Finances.merchExpensesLY, Finances.merchExpenses), new("Homes", Finances.homeExpensesLY, Finances.homeExpenses),
            new("Clothing", Finances.clothingExpensesLY, Finances.clothingExpenses), new("Other", Finances.miscExpensesLY, Finances.miscExpenses),
            new("Total", Finances.totalExpensesLY, Finances.totalExpenses)
        ];
        Close = Object.AddButton(nameof(Close), "Close", () => Shell.Leave(this));
    }
}

public sealed record FinanceRow(string Name, float Year, float Career)
{
    public string YearText => Write(Year);
    public string CareerText => Write(Career);
    public bool IsTotal => Name == "Total";

    public static string Write(float amount) => amount.ToString("N0", CultureInfo.InvariantCulture);
}
