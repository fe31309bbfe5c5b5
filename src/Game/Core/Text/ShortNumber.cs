using System.Globalization;
using System.Numerics;

namespace KEL;

/// <summary>Every short form of a number that the screens use, one method each.</summary>
public static class ShortNumber
{
    private const long Thousand = 1000, Million = 1_000_000, Billion = 1_000_000_000;

    private static readonly (long Size, string Suffix)[] units =
        [(1_000_000_000_000_000_000, "Qi"), (1_000_000_000_000_000, "Q"), (1_000_000_000_000, "T"), (Billion, "B"), (Million, "M"), (Thousand, "K")];

    private static readonly string[] steps = ["", "K", "M", "B", "T"];

    /// <summary>999, 1K, 1.3M, and on to quintillions.</summary>
    public static string Count(long value) => Write((double)value, "0.#", "0");

    /// <summary>999, 1K, 2M: what is left over is dropped.</summary>
    public static string Whole(long value) =>
        value switch { >= Million => value / Million + "M", >= Thousand => value / Thousand + "K", _ => value.ToString() };

    /// <summary>999, 1K, 2M, 3B, to the nearest.</summary>
    public static string Rounded(long value) => Write((double)value, "F0", "0", largest: Billion);

    /// <summary>999.0, 1000.0, 1.3M, 1000.0M: only what is more than a unit is written in it.</summary>
    public static string Headline(long value) => Over(value, "F1", Billion);

    /// <summary>999, 1000, 1.3M, 4000.0M: only what is more than a unit is written in it.</summary>
    public static string Plays(long value) => Over(value, "0", Million);

    /// <summary>999, 1K, 1.3M, 4000B.</summary>
    public static string Streams(long value) => Write((double)value, "0.#", "N0", largest: Billion);

    /// <summary>999, 1.0K, 1.3M, 4.3B, and on to quintillions.</summary>
    public static string OnAxis(long value) => Write((double)value, "F1", "0");

    /// <summary>999, 1.0K, 1.25M, 4000.00B.</summary>
    public static string Units(long value) => Write((double)value, "F2", "N0", thousands: "F1", largest: Billion);

    /// <summary>999,999, 1.25M, 4000.00B.</summary>
    public static string Audience(long value) => Write((double)value, "F2", "N0", smallest: Million, largest: Billion);

    /// <summary>999, 1K, 1.25M, 4000B.</summary>
    public static string Goal(long value) => Write((double)value, "0.##", "N0", thousands: "0.#", largest: Billion);

    /// <summary>999, 1.00K, 1.25M, and on to quintillions.</summary>
    public static string Exact(long value) => Write((decimal)value, "0.00", "N0");

    /// <summary>999, 1.0K, 1.3M, 4000.0B.</summary>
    public static string Points(double value) => Write(value, "0.0", "N0", largest: Billion);

    /// <summary>999,999, 1.3M, 4,000.0B; losses have their sign.</summary>
    public static string Sales(decimal value) => value < 0 ? "-" + Sales(-value) : Write(value, "N1", "N0", smallest: Million, largest: Billion);

    /// <summary>999,999, 1.3M, 12.34M, 1.25B, and on to quintillions.</summary>
    public static string Money(float value) => Write(value, value is >= Million and < 10 * Million ? "0.0" : "0.00", "N0", smallest: Million);

    /// <summary>999, 1.0K, 1.3M, 4,000.0T, with as many decimals as wanted.</summary>
    public static string Counter(float value, int decimals)
    {
        var step = 0;
        for (; value >= Thousand && step < steps.Length - 1; step++)
            value /= Thousand;
        return value.ToString(step == 0 ? "N0" : "N" + decimals) + steps[step];
    }

    /// <summary>$999, $1K, $1.3M, -$4.0T.</summary>
    public static string Balance(long value) =>
        (value < 0 ? "-$" : "$") + Write(Math.Abs((decimal)value), "F1", "0", thousands: "F0", largest: 1_000_000_000_000);

    /// <summary>999, 1K, 1.3M, and on to trillions. What would read 1000K is 1M.</summary>
    public static string Listeners(decimal value)
    {
        if (value < Thousand)
            return value.ToString("0");
        var (step, rounded) = (0, value);
        while (rounded >= Thousand && step < steps.Length - 1)
        {
            value /= Thousand;
            rounded = Math.Round(value, 1, MidpointRounding.AwayFromZero);
            step++;
        }
        return rounded.ToString("0.#") + steps[step];
    }

    private static string Over(long value, string whole, long largest)
    {
        foreach (var (size, suffix) in units)
        {
            if (size <= largest && value > size)
                return ((double)value / size).ToString("F1") + suffix;
        }

        return value.ToString(whole);
    }

    /// <param name="pattern">What stands before a unit.</param>
    /// <param name="whole">What is written without one.</param>
    private static string Write<T>(T value, string pattern, string whole, string? thousands = null,
        long smallest = Thousand, long largest = long.MaxValue) where T : INumber<T>
    {
        foreach (var (size, suffix) in units)
        {
            if (size < smallest || size > largest || value < T.CreateChecked(size))
                continue;
            return (value / T.CreateChecked(size)).ToString(size == Thousand ? thousands ?? pattern : pattern, CultureInfo.InvariantCulture) + suffix;
        }
        return value.ToString(whole, CultureInfo.InvariantCulture);
    }
}
