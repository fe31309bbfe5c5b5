/*
 * Uploads the files of one save slot, one after another, to a folder named after the player's
 * e-mail and the band. UploadFilesAsync holds the loading state, asks for a signed-in user and
 * walks through the types; UploadFileAsync sends one file and shows its own error popup. The first
 * file that fails ends the run, and nothing takes back those already sent.
 */
namespace KEL;

/// <summary>Puts the files of a career into the player's folder at the platform. No screen offers it: nothing can fetch them again.</summary>
public sealed class WebStorage : SceneComponent
{
    private static readonly string[] types = ["db", "kel", "game"];

    /// <param name="callback">Hears how far it has come.</param>
    public static async Task UploadFilesAsync(int slot, Action<string> callback)
    {
        XamlManager.MainViewModel?.SetLoading(true);
        try
        {
            if (Cloud.Accounts.User is not { } user)
            {
                UIMaster.ShowPopup("Error", "Please log in first.");
                return;
            }
            // The running career is written out first, so that the files read below hold its
            // current state.
            if (slot == GameManager.savefileNum)
                GameManager.SaveNow();
            // A slash would split the folder in two: a band "Up/Down" becomes "Up-Down".
            var folder = $"{user.Email} - {GameManager.bandName}".Replace('/', '-');
            for (var index = 1; index <= types.Length; index++)
            {
                if (!await UploadFileAsync($"{folder}/Save {slot}.{types[index - 1]}", SaveFiles.File(slot, types[index - 1]), index))
                    return;
                callback($"Uploaded File {index} of {types.Length}{(index == types.Length ? ": Upload Complete" : "")}");
            }
            UIMaster.ShowPopup("Upload Complete", "All files uploaded successfully.");
        }
        finally
        {
            // Reached on the early returns as well, so the loading state doesn't stay on.
            XamlManager.MainViewModel?.SetLoading(false);
        }
    }

    private static async Task<bool> UploadFileAsync(string path, FileInfo file, int fileIndex)
    {
        if (!file.Exists)
        {
            UIMaster.ShowPopup("Error", $"File {fileIndex} not found.");
            return false;
        }
        try
        {
            // What was saved last may stand only beside the database.
            var latest = new FileInfo(file.FullName + "-wal");
            // For "Save 2.db" this is "Save 2.db-wal". It goes first: if it fails, the database
            // isn't sent without it.
            if (latest is { Exists: true, Length: > 0 })
                await Cloud.Files.Put(path + "-wal", SaveFiles.Read(latest), "");
            await Cloud.Files.Put(path, SaveFiles.Read(file), "");
            return true;
        }
        catch (Exception failure)
        {
            Log.Warn($"[WebStorage] Upload failed for File {fileIndex}: {failure.Message}");
            UIMaster.ShowPopup("Upload Failed", $"Error uploading File {fileIndex}.");
            return false;
        }
    }
}
