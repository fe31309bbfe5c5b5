/*
 * Creates an RSA key pair or an AES key as files, and encrypts or decrypts files with the AES key.
 * Encrypt, Decrypt and DecryptResource all end in the longer Turn, which reads KeyFile, applies
 * the given function and writes the result. KeyFile must therefore exist before any of them runs.
 * The RSA pair is written out and takes no part in the encryption here.
 */
using System.Security.Cryptography;
using System.Text.Json;

namespace KEL;

/// <summary>Makes key pairs, and encrypts files with a key that lies in a file of its own. No key is ever shown or logged.</summary>
public sealed class SecureKeyManager : DeveloperTool
{
    private const string Tag = "[SecureKeyManager] ";
    private const int RsaBits = 2048;

    public string PrivateKeyFile { get; set; } = Folders.Data + "/privateKey.xml";
    public string PublicKeyFile { get; set; } = Folders.Data + "/publicKey.xml";

    /// <summary>Holds key and vector as the start-up settings do.</summary>
    public string KeyFile { get; set; } = Folders.Data + "/fileKey.json";

    public string PlainFile { get; set; } = "";
    public string EncryptedFile { get; set; } = "";

    public void GenerateAndSaveRSAKeyPair()
    {
        using var pair = RSA.Create(RsaBits);
        File.WriteAllText(PrivateKeyFile, pair.ToXmlString(includePrivateParameters: true));
        File.WriteAllText(PublicKeyFile, pair.ToXmlString(includePrivateParameters: false));
        Log.Info($"{Tag}The key pair lies in {PrivateKeyFile} and {PublicKeyFile}");
    }

    /// <summary>
    /// Replaces the file's content. What was encrypted with the former key can then be read only
    /// with a copy of that key.
    /// </summary>
    public void GenerateAESKeyAndIV()
    {
        using var aes = Aes.Create();
        // Turn reads these names back through StartUpKey, so both sides have to agree on them.
        File.WriteAllText(KeyFile, JsonSerializer.Serialize(new { hKey = Convert.ToHexString(aes.Key), iKey = Convert.ToHexString(aes.IV) }));
        Log.Info($"{Tag}The key lies in {KeyFile}");
    }

    /// <summary>A shipped file, by its name.</summary>
    public string EncryptedResource { get; set; } = "";

    public void Encrypt() => Turn(PlainFile, EncryptedFile, AESEncrypt);
    public void Decrypt() => Turn(EncryptedFile, PlainFile, AESDecrypt);

    public void DecryptResource()
    {
        // A missing resource is logged, while a missing file in Decrypt throws.
        if (Assets.Bytes(EncryptedResource) is { } data)
            Turn(EncryptedResource, data, PlainFile, AESDecrypt);
        else
            Log.Error("Resource not found: " + EncryptedResource);
    }

    /// <summary>
    /// CBC with the default padding adds 1 to 16 bytes: 16 bytes become 32, and empty input becomes
    /// 16.
    /// </summary>
    public static byte[] AESEncrypt(byte[] bytesToBeEncrypted, byte[] key, byte[] iv)
    {
        using var aes = Aes.Create();
        aes.Key = key;
        return aes.EncryptCbc(bytesToBeEncrypted, iv);
    }

    /// <summary>
    /// Needs the key and vector used for encrypting; bad padding throws a CryptographicException.
    /// </summary>
    public static byte[] AESDecrypt(byte[] bytesToBeDecrypted, byte[] key, byte[] iv)
    {
        using var aes = Aes.Create();
        aes.Key = key;
        return aes.DecryptCbc(bytesToBeDecrypted, iv);
    }

    /// <summary>
    /// The source is read whole before anything is written, so both paths may name the same file.
    /// </summary>
    private void Turn(string from, string to, Func<byte[], byte[], byte[], byte[]> turn) => Turn(from, File.ReadAllBytes(from), to, turn);

    private void Turn(string from, byte[] data, string to, Func<byte[], byte[], byte[], byte[]> turn)
    {
        // Read afresh on each call, so a new KeyFile counts at once. A file holding just the JSON
        // null ends in the exception.
        var key = JsonSerializer.Deserialize<StartUpKey>(File.ReadAllText(KeyFile)) ?? throw new InvalidDataException($"{KeyFile} holds no key.");
        // The function runs before the target is opened, so a failed decryption leaves an existing
        // target untouched.
        File.WriteAllBytes(to, turn(data, key.Key, key.Vector));
        Log.Info($"{Tag}{from} is now {to}");
    }
}
