/*
 * Encrypts one whole file with AES in CBC mode and writes the result to a second path, after
 * checking that no argument is null or empty.
 */
using System.Security.Cryptography;

namespace KEL;

/// <summary>The developer's side of the start-up file: encrypts it, and makes new keys for it.</summary>
public static class FileEncryption
{
    public static void EncryptFile_Aes(string? inputFile, string? outputFile, byte[]? Key, byte[]? IV)
    {
        if (string.IsNullOrEmpty(inputFile))
            throw new ArgumentNullException(nameof(inputFile));
        if (string.IsNullOrEmpty(outputFile))
            throw new ArgumentNullException(nameof(outputFile));
        Require(Key, nameof(Key));
        Require(IV, nameof(IV));
        using var aes = Aes.Create();
        aes.Key = Key!;
        // The vector isn't written into the output, so whoever decrypts the file needs the same
        // key and vector. An existing output file is replaced.
        File.WriteAllBytes(outputFile, aes.EncryptCbc(File.ReadAllBytes(inputFile), IV!));
    }

    internal static void Require(byte[]? bytes, string name)
    {
        if (bytes is null or [])
            throw new ArgumentNullException(name);
    }
}
