using System.Text.Json;

namespace KEL;

/// <summary>Tells the backend how the player's figure is shown in the menus: once for each account and value.</summary>
public static class GameSettingsCaptureService
{
    private static string? inFlightCharacterDisplayKey, lastCapturedCharacterDisplayKey;

    static GameSettingsCaptureService() => Loop.OnReset(() => inFlightCharacterDisplayKey = lastCapturedCharacterDisplayKey = null);

    /// <summary>What can't be sent now is sent when the settings are saved again.</summary>
    public static void CaptureCharacterDisplayMode(string displayMode)
    {
        if (!CloudAuthManager.CanSignIn || CloudAuthManager.Instance.UserId is not { } uid)
            return;
        var mode = ToApiCharacterDisplayMode(displayMode);
        var key = $"{uid}:{mode}";
        if (key != inFlightCharacterDisplayKey && key != lastCapturedCharacterDisplayKey)
            _ = Put(mode, key);
    }

    private static string ToApiCharacterDisplayMode(string displayMode) => GameManager.NormalizeCharacterDisplayMode(displayMode) switch
    {
        GameManager.CharacterDisplayModeAnimated => "animated",
        GameManager.CharacterDisplayModeStaticPortrait => "static_portrait",
        _ => "auto",
    };

    private static async Task Put(string mode, string key)
    {
        inFlightCharacterDisplayKey = key;
        try
        {
            await CloudAuthManager.Instance.SendToBaseWithAuthRetry("PUT", CloudAuthManager.Address, "/users/game-settings",
                new { characterDisplayMode = mode, devicePlatform = Machine.Device.Platform });
            lastCapturedCharacterDisplayKey = key;
        }
        catch (JsonException)
        {
            // The backend has taken the setting, even if its answer can't be read.
            lastCapturedCharacterDisplayKey = key;
        }
        catch (Exception failure)
        {
            Log.Warn("[GameSettingsCaptureService] The backend doesn't know the setting yet: " + failure.GetType().Name);
        }
        finally
        {
            if (inFlightCharacterDisplayKey == key)
                inFlightCharacterDisplayKey = null;
        }
    }
}
