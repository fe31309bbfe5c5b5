namespace KEL;

/// <summary>The names behind the numbers that the tables keep of a tour. A number without a name of its own means the last one.</summary>
public static class TourNames
{
    public static readonly IReadOnlyList<string> Places =
        ["USA", "Latin America", "UK", "Europe", "Canada", "Africa", "South Korea", "Japan", "Oceania", "World"];

    public static readonly IReadOnlyList<string> Sizes = [.. HallSize.All.Select(size => size.Name)];

    public static readonly IReadOnlyList<string> Productions =
        ["None", "Dreadful", "Below Basic", "Basic", "Satisfactory", "Good", "Very Good", "Exceptional", "Superb", "Outstanding", "Groundbreaking"];

    public static string Of(IReadOnlyList<string> names, int number) => number >= 0 && number < names.Count ? names[number] : names[^1];
}
