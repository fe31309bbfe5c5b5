using System.Security.Cryptography;
using System.Text;

namespace KEL;

/// <summary>Copies of files from the web, so that the next run has them without the network.</summary>
/// <param name="owner">Whose name stands before what goes wrong: that costs only another download.</param>
internal sealed class WebCopies(string owner, string folder, string type)
{
    private static bool HasCareer => Db is { IsOpen: true };

    public byte[]? Read(string url)
    {
        byte[]? copy = null;
        Try("read", () => copy = File.Exists(PathOf(url)) ? File.ReadAllBytes(PathOf(url)) : null);
        return copy;
    }

    public void Keep(string url, byte[] file) => Try("write", () =>
    {
        Directory.CreateDirectory($"{Folders.Data}/{folder}");
        File.WriteAllBytes(PathOf(url), file);
        if (HasCareer)
        {
            Db.Execute("""
            INSERT INTO PlayerImages (Platform, FilePath, overlayCharacter) SELECT ?1, ?2, false
            WHERE NOT EXISTS (SELECT 1 FROM PlayerImages WHERE Platform = ?1 AND FilePath = ?2)
            """, folder, NameOf(url));
        }
    });

    public void Forget(string url) => Try("delete", () =>
    {
        File.Delete(PathOf(url));
        if (HasCareer)
            Db.Execute("DELETE FROM PlayerImages WHERE Platform = ? AND FilePath = ?", folder, NameOf(url));
    });

    /// <summary>Any address leads to a name that every file system takes.</summary>
    private string NameOf(string url) => $"{folder}/{Convert.ToHexStringLower(SHA1.HashData(Encoding.UTF8.GetBytes(url)))}.{type}";

    private string PathOf(string url) => $"{Folders.Data}/{NameOf(url)}";

    private void Try(string deed, Action work)
    {
        try
        {
            work();
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or DatabaseException)
        {
            Log.Warn($"[{owner}] Disk cache {deed} failed: {failure.Message}");
        }
    }
}
