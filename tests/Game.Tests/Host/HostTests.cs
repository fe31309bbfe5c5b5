/*
 * Checks the exchange of JSON messages and of the save file between the game and the app that
 * hosts it. The test class is itself the transport: whatever the bridge sends lands in a list, and
 * log lines land in another. Incoming messages are passed to HandleMessage as raw text, and the
 * tests compare the answers, the database lock and the stored data.
 */
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;

namespace KEL.Tests;

public sealed class HostTests : IHostTransport, IDisposable
{
    private readonly TestGame game = new();
    private readonly List<string> sent = [], lines = [];

    public HostTests()
    {
        // The career is created before the transport is set, so the list of sent messages holds
        // nothing from its creation.
        game.Create(1, "Ana", "O'Hara");
        HostBridge.Transport = this;
        Log.Written += (_, line) => lines.Add(line);
    }

    /// <summary>
    /// As UTF-8 these are 32 bytes for an AES-256 key and 16 for the initialisation vector, the
    /// lengths AES requires.
    /// </summary>
    public string aesKey => "0123456789abcdef0123456789abcdef";
    public string aesIV => "fedcba9876543210";

    void IHostTransport.sendMessageToMobileApp(string message) => sent.Add(message);

    public void Dispose()
    {
        HostBridge.Transport = null;
        game.Dispose();
    }

    [Fact]
    public void The_host_gets_the_saved_career_and_gives_it_back()
    {
        // Written through the game's own connection. The host reading 77 from the file further
        // down proves that opening its screen saved the career first.
        Db.Execute("UPDATE bandmembers SET talent = 77 WHERE player = 1");
        Assert.True(DBLockManager.IsLocked());
        Show.OpenHostScreen("Forum");
        // The lock has to be gone while the host is in charge of the file.
        Assert.False(DBLockManager.IsLocked());
        Assert.Equal(
        [
            """{"type":"SaveGameNumber","callbackId":"SaveGameNumber","payload":{"savefileNum":1,"saveName":"Save 1"}}""",
            """{"type":"OpenScreen","callbackId":"openForum","payload":{"screen":"Forum","props":{"threadId":42,"isOfficial":true}}}"""
        ], sent);
        // Plays the host's part with a second connection, which is closed before the game reloads
        // the file.
        using (var host = new DataService("PlayerData"))
        {
            host.SetDatabase($"{Folders.Data}/Save 1.db", "Save 1.db");
            Assert.Equal(77, host.ExecuteScalar<int>("SELECT talent FROM bandmembers WHERE player = 1"));
            host.Execute("UPDATE bandmembers SET talent = 78 WHERE player = 1");
            host.Save();
        }
        // The way back: the game takes the lock again and then reads the file anew, which is how
        // it comes to see 78.
        HostBridge.HandleMessage("""{"type":"LockDb"}""");
        HostBridge.HandleMessage("""{"type":"ReloadDb","callbackId":""}""");
        Assert.True(DBLockManager.IsLocked());
        Assert.Equal(78, Db.ExecuteScalar<int>("SELECT talent FROM bandmembers WHERE player = 1"));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_key_is_enciphered_and_never_logged()
    {
        HostBridge.HandleMessage("""{"type":"RequestK","callbackId":"7"}""");
        var answer = JsonNode.Parse(Assert.Single(sent))!;
        var key = (string)answer["payload"]!["key"]!;
        using var aes = Aes.Create();
        aes.Key = Encoding.UTF8.GetBytes(aesKey);
        // Deciphering with the same key and vector must give back the game's value, so the host
        // can really use what it was sent.
        Assert.Equal(GameManager.pData, Encoding.UTF8.GetString(aes.DecryptCbc(Convert.FromBase64String(key), Encoding.UTF8.GetBytes(aesIV))));
        Assert.Equal("7", (string?)answer["callbackId"]);
        Assert.DoesNotContain(lines, line => line.Contains(key) || line.Contains(GameManager.pData));
    }

    /// <summary>
    /// A value counts only at the top level: inside a payload it is ignored and the answer says 0.
    /// A missing callbackId is answered with an empty one, and a quote within it stays escaped. Bad
    /// input leads to a log line, not an exception.
    /// </summary>
    [Theory]
    [InlineData("""{"type":"AddToMoney","callbackId":"a\"b","value":2.5}""", """{"type":"MoneyUpdated","callbackId":"a\"b","payload":{"value":2.5}}""")]
    [InlineData("""{"type":"AddToMoney","payload":{"value":2.5}}""", """{"type":"MoneyUpdated","callbackId":"","payload":{"value":0}}""")]
    [InlineData("""{"type":"PlayAnimation","callbackId":"1","animationName":"Wave"}""",
        """{"type":"AnimationComplete","callbackId":"1","payload":{"name":"Wave"}}""")]
    [InlineData("""{"type":""}""", "[HostBridge] Invalid message.")]
    [InlineData("""{"type":"Fly"}""", "[HostBridge] No handler found for message type: Fly")]
    [InlineData("{", "[HostBridge] Error handling message: ")]
    public void Each_message_is_answered_or_refused(string message, string answer)
    {
        HostBridge.HandleMessage(message);
        // Only the beginning is compared, since the line about malformed JSON goes on with the
        // error's own text.
        Assert.Contains(sent.Concat(lines), text => text.StartsWith(answer, StringComparison.Ordinal));
    }
}
