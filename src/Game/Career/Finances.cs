namespace KEL;

/// <summary>What the player earned and spent, by category: since the career began, and this year ("LY"). Expenses are negative.</summary>
public static class Finances
{
    public static float albumIncome { get; set; }
    public static float albumIncomeLY { get; set; }
    public static float singleIncome { get; set; }
    public static float singleIncomeLY { get; set; }
    public static float streamingIncome { get; set; }
    public static float streamingIncomeLY { get; set; }
    public static float musicvideoIncome { get; set; }
    public static float musicvideoIncomeLY { get; set; }
    public static float tourIncome { get; set; }
    public static float tourIncomeLY { get; set; }
    public static float miscIncome { get; set; }
    public static float miscIncomeLY { get; set; }
    public static float totalIncome { get; set; }
    public static float totalIncomeLY { get; set; }
    public static float advanceIncome { get; set; }
    public static float advanceIncomeLY { get; set; }
    public static float merchIncome { get; set; }
    public static float merchIncomeLY { get; set; }
    public static float albumExpenses { get; set; }
    public static float albumExpensesLY { get; set; }
    public static float singleExpenses { get; set; }
    public static float singleExpensesLY { get; set; }
    public static float musicvideoExpenses { get; set; }
    public static float musicvideoExpensesLY { get; set; }
    public static float homeExpenses { get; set; }
    public static float homeExpensesLY { get; set; }
    public static float clothingExpenses { get; set; }
    public static float clothingExpensesLY { get; set; }
    public static float miscExpenses { get; set; }
    public static float miscExpensesLY { get; set; }
    public static float totalExpenses { get; set; }
    public static float totalExpensesLY { get; set; }
    public static float managerCutPercentage { get; set; }
    public static float managerCutPercentageLY { get; set; }
    public static float managerSalary { get; set; }
    public static float managerSalaryLY { get; set; }
    public static float merchExpenses { get; set; }
    public static float merchExpensesLY { get; set; }
    public static float tourExpenses { get; set; }
    public static float tourExpensesLY { get; set; }

    /// <summary>A new game year begins.</summary>
    public static void yearReset()
    {
        albumIncomeLY = 0;
        singleIncomeLY = 0;
        streamingIncomeLY = 0;
        musicvideoIncomeLY = 0;
        tourIncomeLY = 0;
        miscIncomeLY = 0;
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
        yearReset();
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
