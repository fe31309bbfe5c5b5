/*
 * Reads files embedded in this assembly by their full resource name, which must match exactly,
 * case included.
 */
namespace KEL.Art;

internal static class Resources
{
    /// <summary>
    /// The caller disposes the stream; an unknown name throws here instead of giving null.
    /// </summary>
    public static Stream Open(string name) =>
        typeof(Resources).Assembly.GetManifestResourceStream(name) ?? throw new FileNotFoundException(name);

    /// <summary>What lies in a folder, without folder and ending.</summary>
    public static string[] Names(string folder, string ending) => [.. typeof(Resources).Assembly.GetManifestResourceNames()
        .Where(name => name.StartsWith(folder, StringComparison.Ordinal) && name.EndsWith(ending, StringComparison.Ordinal))
        .Select(name => name[folder.Length..^ending.Length])];

    public static byte[] Bytes(string name)
    {
        using var stream = Open(name);
        var bytes = new byte[stream.Length];
        // Fills the whole array or throws, where a plain Read may stop short.
        stream.ReadExactly(bytes);
        return bytes;
    }
}
