/*
 * Calls named cloud functions and logs whether the expected member came back. Requests go through
 * Ask, which turns a failure into null; Call builds on it and picks one text member from the
 * answer. RequestEncryptionKeyAsync chains two calls: the text from getEncryptionKey is handed on
 * to decryptData. Nothing is stored in the class, so a key that arrives is gone once the method
 * ends.
 */
namespace KEL;

/// <summary>Asks the platform's functions for keys. What they answer is secret: the log names what has arrived, never its value.</summary>
public sealed class GameFunctions : SceneComponent
{
    private static readonly string[] keys = ["saveKey", "aiImagineKey", "gameDataKey", "playerDataKey", "achievementDataKey", "rKey"];

    public void TestButton() => _ = RequestEncryptionKeyAsync();

    public static async Task CallGetHelloWorldFunctionAsync()
    {
        if (await Call("getHelloWorld", "message") is { } message)
            Log.Info("[GameFunctions] Function result: " + message);
    }

    public static async Task RequestEncryptionKeyAsync()
    {
        if (await Call("getEncryptionKey", "encryptedKey", ("databaseName", "databaseName")) is { } key)
            await RequestDecryptionAsync(key);
    }

    public static Task RequestDecryptionAsync(string encryptedData) => Call("decryptData", "decryptedData", ("sessionInfo", encryptedData));

    public static Task RequestEncryptionKey(string databaseName) => Call("asyncFunction", "encryptionKey", ("databaseName", databaseName));

    public static async Task RequestKeysAsync()
    {
        var answer = await Ask("getKeys");
        // Without an answer the lookup gives null, which isn't true, so the line reads "0 of 6".
        Log.Info($"[GameFunctions] getKeys: {keys.Count(key => answer?.ContainsKey(key) == true)} of {keys.Length} keys have arrived");
    }

    private static async Task<string?> Call(string function, string member, params (string Name, object? Value)[] data)
    {
        if (await Ask(function, data) is not { } answer)
            return null;
        // A missing member and one that holds no string both become null here, so both lead to the
        // warning.
        var value = answer.GetValueOrDefault(member) as string;
        if (value is null)
            Log.Warn($"[GameFunctions] Key '{member}' not found in function result.");
        else
            Log.Info($"[GameFunctions] {function}: {member} has arrived");
        return value;
    }

    private static async Task<IReadOnlyDictionary<string, object?>?> Ask(string function, params (string Name, object? Value)[] data)
    {
        try
        {
            // ToDictionary throws when a name is given twice; inside the try, that ends as null
            // too.
            return await Cloud.Functions.Call(function, data.ToDictionary(entry => entry.Name, entry => entry.Value));
        }
        catch (Exception failure)
        {
            Log.Warn($"[GameFunctions] Error calling function {function}: {failure.Message}");
            return null;
        }
    }
}
