namespace KEL;

/// <summary>The nine game regions: the code that ends column names, and the name in location columns.</summary>
public static class Regions
{
    public static readonly IReadOnlyList<string> Codes = ["Local", "USA", "UK", "EU", "CA", "OC", "SK", "JP", "AF"];

    /// <summary>In the order in which players read them.</summary>
    public static readonly IReadOnlyList<string> Listed = ["USA", "CA", "Local", "UK", "EU", "AF", "SK", "JP", "OC"];

    public static string Name(string code) => code switch
    {
        "Local" => "Latin America",
        "EU" => "Europe",
        "CA" => "Canada",
        "OC" => "Oceania",
        "SK" => "South Korea",
        "JP" => "Japan",
        "AF" => "Africa",
        _ => code
    };

    public static string NameInText(string code) => code is "USA" or "UK" ? "the " + code : Name(code);

    /// <summary>The code of a location; none when it names no region.</summary>
    public static string? Code(string? name) => name switch
    {
        "Latin America" or "Local" => "Local",
        "USA" or "United States" => "USA",
        "UK" => "UK",
        "Europe" => "EU",
        "Canada" => "CA",
        "Oceania" => "OC",
        "South Korea" => "SK",
        "Japan" => "JP",
        "Africa" => "AF",
        _ => null
    };
}
