/*
 * Turns an object into encrypted text and back. Write serialises to JSON, encrypts its UTF-16
 * bytes with AES in CBC mode and returns Base64; Read undoes these steps in reverse. Both get key
 * and start block from Cipher, which derives them from the password alone, so the text carries
 * neither. Both readers go through Try, which turns unreadable input into null.
 */
using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace KEL;

/// <summary>An object as JSON behind a password: the form of state files and of the settings file.</summary>
internal static class SealedJson
{
    private const int Rounds = 1000;
    private const int KeyLength = 32;
    private const int BlockLength = 16;

    private static readonly byte[] salt = "backline-save"u8.ToArray();
    private static readonly ConcurrentDictionary<string, byte[]> derived = new();

    public static string Write<T>(T content, string password)
    {
        using var aes = Cipher(password, out var start);
        return Convert.ToBase64String(aes.EncryptCbc(Encoding.Unicode.GetBytes(JsonSerializer.Serialize(content, Json.Records)), start));
    }

    /// <summary>Null when the text is damaged or the password another one.</summary>
    public static T? Read<T>(string text, string password) where T : class => Try<T>(() =>
    {
        // Base64 has no spaces, so a space in the text is taken for a plus sign.
        using var aes = Cipher(password, out var start);
        return Encoding.Unicode.GetString(aes.DecryptCbc(Convert.FromBase64String(text.Replace(' ', '+')), start));
    });

    /// <summary>Reads an object that was never encrypted.</summary>
    public static T? ReadPlain<T>(string json) where T : class => Try<T>(() => json);

    /// <summary>
    /// The text is produced by a delegate so that decoding and decryption fail inside this try,
    /// too. Other exceptions reach the caller.
    /// </summary>
    private static T? Try<T>(Func<string> json) where T : class
    {
        try
        {
            return JsonSerializer.Deserialize<T>(json(), Json.Records);
        }
        catch (Exception failure) when (failure is FormatException or CryptographicException or JsonException)
        {
            Log.Warn($"[Saves] A {typeof(T).Name} can't be read: {failure.Message}");
            return null;
        }
    }

    private static Aes Cipher(string password, out byte[] start)
    {
        // Derives 48 bytes once per password: the first 32 are the key, the last 16 the start
        // block.
        var bytes = derived.GetOrAdd(password, text => Rfc2898DeriveBytes.Pbkdf2(text, salt, Rounds, HashAlgorithmName.SHA1, KeyLength + BlockLength));
        start = bytes[KeyLength..];
        var aes = Aes.Create();
        aes.Key = bytes[..KeyLength];
        return aes;
    }
}
