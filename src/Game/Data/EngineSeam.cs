/*
 * Gives the data code a log that drops its lines, two settable folder paths and a random generator
 * that can be reseeded.
 */
namespace KEL;

// Stands in until the engine layer brings these.
internal static class Log
{
    public static void Info(string line) { }
    public static void Warn(string line) { }
    public static void Error(string line) { }
}

internal static class Folders
{
    public static string Data { get; set; } = Environment.GetEnvironmentVariable("BACKLINE_DATA") ?? "data";
    public static string Shipped { get; set; } = AppContext.BaseDirectory;
}

internal static class Rand
{
    private static Random random = new();
    public static void Seed(int seed) => random = new(seed);
    /// <summary>
    /// The upper bound is excluded: Int(1, 7) gives 1 to 6.
    /// </summary>
    public static int Int(int from, int below) => random.Next(from, below);
}
