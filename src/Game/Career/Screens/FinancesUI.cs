/*
 * Builds the tables of income and expenses, with one column for the year and one for the whole
 * career. The rows come from the fields of Finances and, through Beside, from two dictionaries in
 * GameManager.Career. AddUp then adds what the rows leave unexplained as "Other", rounds, drops
 * empty rows and appends the total. All of it is worked out once in Created, so an open screen
 * doesn't follow later bookings.
 */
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
        // The manager's cut is added to the income here and taken from the expenses below, which
        // leaves the sum of both tables unchanged. With an income of 900, expenses of -300 and a
        // cut of 100, the tables total 1,000 and -400: still 600 together. The "Manager" row
        // carries the cut among the expenses.
        Income = AddUp(Finances.totalIncomeLY + Finances.managerCutPercentageLY, Finances.totalIncome + Finances.managerCutPercentage,
        [
            new("Albums", Finances.albumIncomeLY, Finances.albumIncome), new("Singles", Finances.singleIncomeLY, Finances.singleIncome),
            new("Streaming", Finances.streamingIncomeLY, Finances.streamingIncome), new("Tours", Finances.tourIncomeLY, Finances.tourIncome),
            new("Videos", Finances.musicvideoIncomeLY, Finances.musicvideoIncome), new("Merch", Finances.merchIncomeLY, Finances.merchIncome),
            new("Advances", Finances.advanceIncomeLY, Finances.advanceIncome), Beside("Festivals", "income"), Beside("Commercials", "income"),
            Beside(Finances.WorkForOthers, "income"), Beside(Finances.Samples, "income"), Beside("Label", "income")
        ]);
        // Fetched ahead because it has no row of its own: it is added to that of the albums.
        var studio = Beside(Finances.Studio, "expenses");
        Expenses = AddUp(Finances.totalExpensesLY - Finances.managerCutPercentageLY, Finances.totalExpenses - Finances.managerCutPercentage,
        [
            new("Albums, studio", Finances.albumExpensesLY + studio.Year, Finances.albumExpenses + studio.Career),
            new("Singles", Finances.singleExpensesLY, Finances.singleExpenses),
            new("Videos", Finances.musicvideoExpensesLY, Finances.musicvideoExpenses), new("Tours", Finances.tourExpensesLY, Finances.tourExpenses),
            new("Merch", Finances.merchExpensesLY, Finances.merchExpenses), new("Homes", Finances.homeExpensesLY, Finances.homeExpenses),
            new("Clothes, gear", Finances.clothingExpensesLY, Finances.clothingExpenses),
            new("Manager", -Finances.managerCutPercentageLY - Finances.managerSalaryLY, -Finances.managerCutPercentage - Finances.managerSalary),
            Beside("Label", "expenses"), Beside("Holidays", "expenses"), Beside("Promotion", "expenses"), Beside("Camps", "expenses")
        ]);
        Close = Object.AddButton(nameof(Close), "Close", () => Shell.Leave(this));
    }

    /// <summary>
    /// The key is name and side with a space between, such as "Label income". A key that was never
    /// booked counts as 0, and AddUp drops a row with 0 in both columns.
    /// </summary>
    private static FinanceRow Beside(string name, string side) =>
        new(name, GameManager.Career.booksBesideLY.GetValueOrDefault($"{name} {side}"), GameManager.Career.booksBeside.GetValueOrDefault($"{name} {side}"));

    /// <summary>What no row names is "Other", so that the rows make up their total, in whole dollars as they are read. None where nothing was ever booked.</summary>
    private static FinanceRow[] AddUp(float year, float career, FinanceRow[] rows)
    {
        // Uses the unrounded rows, so that rounding doesn't end up in "Other". Rest allows a gap
        // of 1 plus a millionth of the total: at 2,000,000 a gap of 2.5 counts as nothing, while
        // one of 5 is shown.
        var other = new FinanceRow("Other", Rest(year, rows.Sum(row => row.Year)), Rest(career, rows.Sum(row => row.Career)));
        // Rounds before it filters, so a row of 0.4 in both columns disappears.
        FinanceRow[] booked =
        [
            .. rows.Append(other).Select(row => row with { Year = MathF.Round(row.Year), Career = MathF.Round(row.Career) }).Where(row => row.Year != 0 || row.Career != 0)
        ];
        // Adds up the rounded rows and not the totals passed in: two rows of 10.4 read as 10 each
        // and total 20, not 21.
        return booked.Length == 0 ? [] : [.. booked, new("Total", booked.Sum(row => row.Year), booked.Sum(row => row.Career))];
    }

    /// <summary>Sums that have grown for years differ by a few dollars: that is no money from elsewhere.</summary>
    private static float Rest(float total, float parts) => Math.Abs(total - parts) > 1 + Math.Abs(total) / 1_000_000 ? total - parts : 0;
}

public sealed record FinanceRow(string Name, float Year, float Career)
{
    public string YearText => Write(Year);
    public string CareerText => Write(Career);
    /// <summary>
    /// Goes by the name, so no ordinary row may be called "Total".
    /// </summary>
    public bool IsTotal => Name == "Total";

    /// <summary>
    /// The three parts are for positive, negative and zero amounts, with digits grouped by
    /// thousands and no decimals.
    /// </summary>
    public static string Write(float amount) => amount.ToString("#,0;-#,0;0");
}
