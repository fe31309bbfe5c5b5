namespace KEL;

/// <summary>How the music platform names things. What comes from outside becomes part of a path only after one of these tests.</summary>
public static class PlatformId
{
    private const int Longest = 128;

    public static bool IsValid(string? id) => id is { Length: > 0 and <= Longest } && id.All(letter => char.IsLetterOrDigit(letter) || letter is '-' or '_');

    public static bool IsGuid(string? id) => Guid.TryParse(id, out _);

    /// <summary>A GUID as it stands in paths: hyphens, nothing around it.</summary>
    public static bool IsPathGuid(string? id) => id is { Length: 36 } && Guid.TryParseExact(id, "D", out _);

    /// <summary>Whether both are one GUID, however it is written.</summary>
    public static bool IsSame(string? one, string? other) => Guid.TryParse(one, out var first) && Guid.TryParse(other, out var second) && first == second;

    /// <summary>As a part of a path or query.</summary>
    public static string Escape(string? text) => Uri.EscapeDataString(text ?? "");
}
