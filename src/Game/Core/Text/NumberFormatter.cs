namespace KEL;

/// <summary>Short numbers for counters of the social feed.</summary>
public static class NumberFormatter
{
    public static string FormatNumber(int number, int decimals) => ShortNumber.Counter(number, decimals);

    public static string FormatNumber(float number, int decimals) => ShortNumber.Counter(number, decimals);

    public static string FormatNumberWithPlus(float number, int decimals) => (number > 0 ? "+" : "") + FormatNumber(number, decimals);
}

/// <summary>Sales on the online charts.</summary>
public static class SalesFormat
{
    public static string FormatSales(decimal value) => ShortNumber.Sales(value);
}
