using System.Security.Cryptography;
using System.Text;

namespace KEL;

/// <summary>Hands the key of the career's database to the host, which reads and writes it while one of its screens is open.</summary>
public static class KSender
{
    public static void TrySendEncryptedKeyToHost(string key, string callbackId)
    {
        if (HostBridge.Transport is not { } host)
            throw new InvalidOperationException("There is no host to send a key to.");
        HostEventSender.Send("SetEncryptionKey", new EncryptedKeyPayload(EncryptWithAES(key, host)), callbackId);
        Log.Info("[KSender] The enciphered key was sent to the host");
    }

    public static string EncryptWithAES(string plainText, IHostTransport host)
    {
        using var aes = Aes.Create();
        aes.Key = Encoding.UTF8.GetBytes(host.aesKey);
        return Convert.ToBase64String(aes.EncryptCbc(Encoding.UTF8.GetBytes(plainText), Encoding.UTF8.GetBytes(host.aesIV)));
    }
}
