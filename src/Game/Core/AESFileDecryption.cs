using System.Security.Cryptography;
using System.Text;

namespace KEL;

/// <summary>Reads files that <see cref="FileEncryption"/> wrote: the bare cipher text, with neither header nor checksum.</summary>
public static class AESFileDecryption
{
    /// <summary>The text of an encrypted file, or null when it can't be read or decrypted.</summary>
    public static string? DecryptFileToString(string? inputFile, byte[]? key, byte[]? iv)
    {
        if (string.IsNullOrEmpty(inputFile))
            throw new ArgumentNullException(nameof(inputFile));
        FileEncryption.Require(key, nameof(key));
        FileEncryption.Require(iv, nameof(iv));
        return Decrypt(() => File.ReadAllBytes(inputFile), key!, iv!, "Error decrypting file: ");
    }

    private static string? Decrypt(Func<byte[]> read, byte[] key, byte[] iv, string complaint)
    {
        try
        {
            using var aes = Aes.Create();
            aes.Key = key;
            return Encoding.UTF8.GetString(aes.DecryptCbc(read(), iv));
        }
        catch (Exception failure) when (failure is CryptographicException or IOException or UnauthorizedAccessException or ArgumentException)
        {
            Log.Error(complaint + failure.Message);
            return null;
        }
    }
}
