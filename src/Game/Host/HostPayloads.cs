/*
 * Shapes the JSON between game and host: HostBridge reads a message first as HostMessage, to find
 * the handler by its type, and then as the handler's own class, while HostEventSender writes the
 * records.
 */
namespace KEL;

/// <summary>What every message of the host holds; the rest stands beside it.</summary>
public class HostMessage
{
    public string type = "";
    public string callbackId = "";
}

public sealed class AnimationPayload : HostMessage
{
    public string animationName = "";
}

public sealed class AddToMoneyPayload : HostMessage
{
    public float value;
}

public sealed class SaveDirectoryPayload : HostMessage
{
    public string basePath = "";
}

public sealed record AnimationAnswer(string name);
public sealed record MoneyUpdatePayload(float value);
public sealed record MoneyChangedPayload(float amount);
/// <summary>
/// HostEventSender logs just the type of a message with this payload.
/// </summary>
public sealed record EncryptedKeyPayload(string key);
public sealed record SaveGameNumberPayload(int savefileNum, string saveName);
public sealed record ScreenPayload(string screen, ScreenProps props);
public sealed record ScreenProps(int threadId = 42, bool isOfficial = true);
