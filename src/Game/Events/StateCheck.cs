namespace KEL;

/// <summary>Of a list the value has to be one.</summary>
public enum ComparisonType { Equal, LessThanOrEqual, GreaterThanOrEqual, Listed }

/// <summary>One value of the player's state that events may ask about.</summary>
/// <param name="JsonPath">The condition's name in a card's requirements; without one the value only feeds the snapshot.</param>
public sealed record StateCheck(string? JsonPath, string StateKey, ComparisonType Comparison, Func<object?> GetValue, bool IsNumeric = true)
{
    /// <summary>As cards write it.</summary>
    public string? Name => JsonPath?[2..];
}
