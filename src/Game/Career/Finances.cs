/*
 * Gives static access to the money figures that the open career holds, so the class keeps no state
 * of its own and a change of GameManager.Career changes what every property reads and writes.
 * Figures come in pairs, one for the whole career and one ending in LY for the current year, and
 * whoever books an amount has to add it to both. Categories without a property can go through
 * CountBeside into two dictionaries, which are split the same way. yearReset empties the year's
 * half, and reset empties both.
 */
namespace KEL;

/// <summary>What the player earned and spent, by category: since the career began, and this year ("LY"). Expenses are negative.</summary>
public static partial class Finances
{
    /// <summary>
    /// A plain pass-through that touches neither the year's figure nor the totals. A sale of 500
    /// needs 500 added to albumIncome, albumIncomeLY, totalIncome and totalIncomeLY.
    /// </summary>
    public static float albumIncome { get => GameManager.Career.albumIncome; set => GameManager.Career.albumIncome = value; }
    public static float albumIncomeLY { get => GameManager.Career.albumIncomeLY; set => GameManager.Career.albumIncomeLY = value; }
    public static float singleIncome { get => GameManager.Career.singleIncome; set => GameManager.Career.singleIncome = value; }
    public static float singleIncomeLY { get => GameManager.Career.singleIncomeLY; set => GameManager.Career.singleIncomeLY = value; }
    public static float streamingIncome { get => GameManager.Career.streamingIncome; set => GameManager.Career.streamingIncome = value; }
    public static float streamingIncomeLY { get => GameManager.Career.streamingIncomeLY; set => GameManager.Career.streamingIncomeLY = value; }
    public static float musicvideoIncome { get => GameManager.Career.musicvideoIncome; set => GameManager.Career.musicvideoIncome = value; }
    public static float musicvideoIncomeLY { get => GameManager.Career.musicvideoIncomeLY; set => GameManager.Career.musicvideoIncomeLY = value; }
    public static float tourIncome { get => GameManager.Career.tourIncome; set => GameManager.Career.tourIncome = value; }
    public static float tourIncomeLY { get => GameManager.Career.tourIncomeLY; set => GameManager.Career.tourIncomeLY = value; }
    public static float miscIncome { get => GameManager.Career.miscIncome; set => GameManager.Career.miscIncome = value; }
    public static float miscIncomeLY { get => GameManager.Career.miscIncomeLY; set => GameManager.Career.miscIncomeLY = value; }
    /// <summary>
    /// Stored, not computed from the categories. Money in a category without figures or a row of
    /// its own counts here alone, so the other incomes may add up to less.
    /// </summary>
    public static float totalIncome { get => GameManager.Career.totalIncome; set => GameManager.Career.totalIncome = value; }
    public static float totalIncomeLY { get => GameManager.Career.totalIncomeLY; set => GameManager.Career.totalIncomeLY = value; }
    public static float advanceIncome { get => GameManager.Career.advanceIncome; set => GameManager.Career.advanceIncome = value; }
    public static float advanceIncomeLY { get => GameManager.Career.advanceIncomeLY; set => GameManager.Career.advanceIncomeLY = value; }
    public static float merchIncome { get => GameManager.Career.merchIncome; set => GameManager.Career.merchIncome = value; }
    public static float merchIncomeLY { get => GameManager.Career.merchIncomeLY; set => GameManager.Career.merchIncomeLY = value; }
    /// <summary>
    /// Zero or below: a cost of 300 is booked as -300. The balance is therefore a sum, as 1,000
    /// earned and -300 spent leave 700; subtracting would turn the cost into a gain.
    /// </summary>
    public static float albumExpenses { get => GameManager.Career.albumExpenses; set => GameManager.Career.albumExpenses = value; }
    public static float albumExpensesLY { get => GameManager.Career.albumExpensesLY; set => GameManager.Career.albumExpensesLY = value; }
    public static float singleExpenses { get => GameManager.Career.singleExpenses; set => GameManager.Career.singleExpenses = value; }
    public static float singleExpensesLY { get => GameManager.Career.singleExpensesLY; set => GameManager.Career.singleExpensesLY = value; }
    public static float musicvideoExpenses { get => GameManager.Career.musicvideoExpenses; set => GameManager.Career.musicvideoExpenses = value; }
    public static float musicvideoExpensesLY { get => GameManager.Career.musicvideoExpensesLY; set => GameManager.Career.musicvideoExpensesLY = value; }
    public static float homeExpenses { get => GameManager.Career.homeExpenses; set => GameManager.Career.homeExpenses = value; }
    public static float homeExpensesLY { get => GameManager.Career.homeExpensesLY; set => GameManager.Career.homeExpensesLY = value; }
    public static float clothingExpenses { get => GameManager.Career.clothingExpenses; set => GameManager.Career.clothingExpenses = value; }
    public static float clothingExpensesLY { get => GameManager.Career.clothingExpensesLY; set => GameManager.Career.clothingExpensesLY = value; }
    public static float miscExpenses { get => GameManager.Career.miscExpenses; set => GameManager.Career.miscExpenses = value; }
    public static float miscExpensesLY { get => GameManager.Career.miscExpensesLY; set => GameManager.Career.miscExpensesLY = value; }
    public static float totalExpenses { get => GameManager.Career.totalExpenses; set => GameManager.Career.totalExpenses = value; }
    public static float totalExpensesLY { get => GameManager.Career.totalExpensesLY; set => GameManager.Career.totalExpensesLY = value; }
    /// <summary>
    /// Kept like the amounts around it, with a year's counterpart and a return to 0 at each reset,
    /// and apart from managerSalary.
    /// </summary>
    public static float managerCutPercentage { get => GameManager.Career.managerCutPercentage; set => GameManager.Career.managerCutPercentage = value; }
    public static float managerCutPercentageLY { get => GameManager.Career.managerCutPercentageLY; set => GameManager.Career.managerCutPercentageLY = value; }
    public static float managerSalary { get => GameManager.Career.managerSalary; set => GameManager.Career.managerSalary = value; }
    public static float managerSalaryLY { get => GameManager.Career.managerSalaryLY; set => GameManager.Career.managerSalaryLY = value; }
    public static float merchExpenses { get => GameManager.Career.merchExpenses; set => GameManager.Career.merchExpenses = value; }
    public static float merchExpensesLY { get => GameManager.Career.merchExpensesLY; set => GameManager.Career.merchExpensesLY = value; }
    public static float tourExpenses { get => GameManager.Career.tourExpenses; set => GameManager.Career.tourExpenses = value; }
    public static float tourExpensesLY { get => GameManager.Career.tourExpensesLY; set => GameManager.Career.tourExpensesLY = value; }

    /// <summary>A new game year begins.</summary>
    public static void yearReset()
    {
        // Replaced by a new dictionary, so the career-long books keep their entries. CountBeside
        // creates rows such as "Holidays expenses" on first use, so an empty one needs no
        // preparation.
        GameManager.Career.booksBesideLY = [];
        // Each LY figure needs a line in this list. One left out would carry over: 2,000 from last
        // year and 300 from this one would read as 2,300.
        albumIncomeLY = 0;
        singleIncomeLY = 0;
        streamingIncomeLY = 0;
        musicvideoIncomeLY = 0;
        tourIncomeLY = 0;
        miscIncomeLY = 0;
        // Cleared together with its parts, because nothing here derives it from them.
        totalIncomeLY = 0;
        advanceIncomeLY = 0;
        merchIncomeLY = 0;
        albumExpensesLY = 0;
        singleExpensesLY = 0;
        musicvideoExpensesLY = 0;
        homeExpensesLY = 0;
        clothingExpensesLY = 0;
        miscExpensesLY = 0;
        totalExpensesLY = 0;
        managerCutPercentageLY = 0;
        managerSalaryLY = 0;
        merchExpensesLY = 0;
        tourExpensesLY = 0;
    }

    /// <summary>A new career begins.</summary>
    public static void reset()
    {
        // Deals with the year's half, so the lines below only handle the career-long one. Both
        // work on whatever GameManager.Career is at this moment, so the new career has to be in
        // place before the call.
        yearReset();
        // Must be a different object from booksBesideLY. CountBeside adds to both in turn, so with
        // a shared one a holiday of -500 would be counted as -1,000.
        GameManager.Career.booksBeside = [];
        // The same list as in yearReset, without LY. A new figure needs its pair of properties, a
        // line there and a line here.
        albumIncome = 0;
        singleIncome = 0;
        streamingIncome = 0;
        musicvideoIncome = 0;
        tourIncome = 0;
        miscIncome = 0;
        totalIncome = 0;
        advanceIncome = 0;
        merchIncome = 0;
        albumExpenses = 0;
        singleExpenses = 0;
        musicvideoExpenses = 0;
        homeExpenses = 0;
        clothingExpenses = 0;
        miscExpenses = 0;
        totalExpenses = 0;
        managerCutPercentage = 0;
        managerSalary = 0;
        merchExpenses = 0;
        tourExpenses = 0;
    }
}
