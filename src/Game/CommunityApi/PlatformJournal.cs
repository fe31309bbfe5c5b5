using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace KEL;

/// <summary>What a journal's file holds. It names the scope that it belongs to, so that no other account ever reads it.</summary>
public interface IJournalContent
{
    string? scope { get; set; }
}

/// <summary>
/// What must outlive the game's end until the platform has answered: a file of its own for each account and subject. What was
/// kept last holds; there is no older copy to fall back to, in which something done would still be waiting.
/// </summary>
/// <param name="folder">Below the platform's own folder.</param>
/// <param name="fault">What is said of a file that belongs to another scope or isn't whole.</param>
/// <param name="scope">All that tells it from others, the account first.</param>
public sealed class PlatformJournal<T>(string folder, string fault, params string?[] scope) where T : class, IJournalContent
{
    private readonly string path = Path.Combine(Folders.Data, "ZorezOruzi", folder, KeyOf(scope) + ".json");

    public string Scope { get; } = KeyOf(scope);

    /// <summary>None when nothing is kept. Fails when what is kept can't be read.</summary>
    public T? Load()
    {
        if (!File.Exists(path))
            return null;
        var content = JsonSerializer.Deserialize<T>(File.ReadAllText(path), Json.Plain);
        return content?.scope == Scope ? content : throw new InvalidDataException(fault);
    }

    /// <param name="replaces">Otherwise it fails when something is kept already.</param>
    public void Save(T content, bool replaces = true)
    {
        content.scope = Scope;
        SafeFile.Write(path, JsonSerializer.SerializeToUtf8Bytes(content, Json.Plain), replaces);
    }

    public void Clear()
    {
        if (File.Exists(path))
            File.Delete(path);
    }

    private static string KeyOf(string?[] scope) =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(JsonSerializer.Serialize(scope, Json.Plain))));
}
