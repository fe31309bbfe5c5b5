using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;

namespace KEL.Data;

/// <summary>Turns a pass phrase into the raw key of one file, so that the slow derivation runs once per salt and not at every opening.</summary>
public static class DatabaseKey
{
    private const int SaltLength = 16;
    private const int Rounds = 256_000;
    private const int KeyLength = 32;

    private static readonly ConcurrentDictionary<(string PassPhrase, string Salt), Lazy<string>> derived = new();

    /// <summary>The pass phrase of a database, by its name: whoever owns the databases declares it.</summary>
    public static Func<string, string> Of { get; set; } = name => throw new InvalidOperationException($"Nobody has declared the key of \"{name}\".");

    /// <summary>The key in the form that the cipher takes as it stands: key and salt in hexadecimal digits.</summary>
    public static string For(string path, string passPhrase)
    {
        var salt = Salt(path);
        return derived.GetOrAdd((passPhrase, Convert.ToHexString(salt)), key => new(() => Derive(key.PassPhrase, salt) + key.Salt)).Value;
    }

    /// <summary>Derives the keys of several files at the same time, ahead of their opening.</summary>
    public static void Prepare(IEnumerable<(string Path, string PassPhrase)> files)
    {
        foreach (var (path, passPhrase) in files)
        {
            if (File.Exists(path))
                Task.Run(() => For(path, passPhrase));
        }
    }

    private static string Derive(string passPhrase, byte[] salt) => Convert.ToHexString(
        Rfc2898DeriveBytes.Pbkdf2(Encoding.UTF8.GetBytes(passPhrase), salt, Rounds, HashAlgorithmName.SHA512, KeyLength));

    private static byte[] Salt(string path)
    {
        var salt = new byte[SaltLength];
        if (File.Exists(path))
        {
            using var file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete);
            if (file.ReadAtLeast(salt, SaltLength, throwOnEndOfStream: false) == SaltLength)
                return salt;
        }
        RandomNumberGenerator.Fill(salt);
        return salt;
    }
}
