namespace KEL;

/// <summary>Release day and the weekly market.</summary>
public static partial class Releases
{
    /// <summary>The steps of the weekly pass, each under its name in the profiler.</summary>
    [Later] public static IEnumerable<(string Name, Action Work)> MarketPass() => [];

    [Later] public static void AddWeek() { }
    [Later] public static void calculateRoyaltiesv3() { }
    [Later] public static void EndOfYearReleaseCheck() { }
}
