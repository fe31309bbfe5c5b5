using System.Text;

namespace KEL;

/// <summary>Files that are whole or not there at all: each is written beside its place and moved.</summary>
internal static class StudioFile
{
    /// <exception cref="IOException">Also when there is one already and it isn't to be replaced.</exception>
    public static void Write(string path, byte[] content, bool replaces)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        var beside = $"{path}.{Guid.NewGuid():N}.tmp";
        try
        {
            using (var file = new FileStream(beside, FileMode.CreateNew, FileAccess.Write, FileShare.None))
            {
                file.Write(content);
                file.Flush(flushToDisk: true);
            }
            File.Move(beside, path, replaces);
        }
        finally
        {
            File.Delete(beside);
        }
    }

    public static void Write(string path, string text, bool replaces) => Write(path, Encoding.UTF8.GetBytes(text), replaces);
}
