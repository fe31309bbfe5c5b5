namespace KEL;

/// <summary>The way to an application that shows the game inside itself. What it says goes to <see cref="HostBridge.HandleMessage"/>.</summary>
public interface IHostTransport
{
    /// <summary>What keys are enciphered with on their way: 32 characters, as the host has them.</summary>
    string aesKey { get; }

    /// <summary>16 characters.</summary>
    string aesIV { get; }

    void sendMessageToMobileApp(string message);
}
