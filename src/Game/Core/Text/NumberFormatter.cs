using System.Globalization;

namespace KEL;

/// <summary>Short numbers for counters of the social feed: 1.5K, 2.0M.</summary>
public static class NumberFormatter
{
    private static readonly string[] suffixes = ["", "K", "M", "B", "T"];

    public static string FormatNumber(int number, int decimals) => FormatNumber((float)number, decimals);

    public static string FormatNumber(float number, int decimals)
    {
        if (number < 1000) return number.ToString("N0", CultureInfo.InvariantCulture);
        var divisions = 0;
        while (number >= 1000 && divisions < suffixes.Length - 1)
        {
            number /= 1000;
            divisions++;
        }
        return number.ToString("N" + decimals, CultureInfo.InvariantCulture) + suffixes[divisions];
    }

    public static string FormatNumberWithPlus(int number, int decimals) => FormatNumberWithPlus((float)number, decimals);

    public static string FormatNumberWithPlus(float number, int decimals) => (number > 0 ? "+" : "") + FormatNumber(number, decimals);
}

/// <summary>Sales on the online charts: whole numbers up to a million, then 1.0M and 1.0B.</summary>
public static class SalesFormat
{
    public static string FormatSales(decimal value) => value switch
    {
        < 0 => "-" + FormatSales(-value),
        < 1_000_000 => value.ToString("N0", CultureInfo.InvariantCulture),
        < 1_000_000_000 => (value / 1_000_000).ToString("N1", CultureInfo.InvariantCulture) + "M",
        _ => (value / 1_000_000_000).ToString("N1", CultureInfo.InvariantCulture) + "B",
    };
}
