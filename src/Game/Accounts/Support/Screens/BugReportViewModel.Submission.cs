/*
 * Sends the report in two steps. Submit checks that nothing is missing, uploads the attached files
 * if they have no id yet, and then sends the fields and screenshots. IsSubmitting is set
 * throughout, which disables the command and keeps a second run out; the finally block clears it
 * however the attempt ends.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace KEL;

/// <summary>The career's files go first; the report names them by the id that they got.</summary>
public sealed partial class BugReportViewModel
{
    private async Task Submit()
    {
        if (IsSubmitting)
            return;
        ErrorMessage = MissingParts();
        if (ErrorMessage != "")
            return;
        IsSubmitting = true;
        try
        {
            // The id outlives a failed attempt: if the upload worked but the report didn't, trying
            // again sends only the report.
            if (HasSaveFile && saveId is null)
                saveId = await BugReportSupportService.UploadSave(saveFiles, SaveFields(), Progress("Uploading save"), closing.Token);
            await BugReportSupportService.SubmitBugReport(ReportFields(), Screenshots, Progress("Submitting report"), closing.Token);
            // Once the screen is disposed, it must neither be left again nor show a toast.
            if (closing.IsCancellationRequested)
                return;
            Shell.Leave(this);
            Tell("Bug report submitted successfully!", "\uf058", Tone.Good, 3000);
        }
        catch (SupportError error) when (error.Status == 401)
        {
            // Besides a refused token, this covers a player who couldn't be signed in and an
            // account that changed during the call.
            ErrorMessage = "Please log in to submit a bug report.";
            Tell("Login required", "\uf023", Tone.Bad, 3000);
        }
        catch (Exception failure)
        {
            Log.Warn("[BugReportViewModel] The report was not sent: " + failure.Message);
            ErrorMessage = "Failed to submit. Please try again.";
        }
        finally
        {
            (IsSubmitting, UploadStatus) = (false, "");
        }
    }

    /// <summary>
    /// A share of 0.426 after "Uploading save" reads "Uploading save 43%".
    /// </summary>
    private Action<float> Progress(string what) => sent => UploadStatus = $"{what} {MathF.Round(sent * 100)}%";

    private (string, string?)[] SaveFields() =>
    [
        ("game_id", GameId), ("save_slot", $"{Slot}"), ("platform", Machine.Device.Platform),
        ("app_version", Machine.Device.Version), ("metadata", BuildMetadataJson())
    ];

    /// <summary>
    /// Without attached files saveId is null, and the service leaves blank fields out.
    /// </summary>
    private (string, string?)[] ReportFields() =>
        [("description", BugDescription), ("issue_type", IssueType), ("game_id", GameId), ("save_id", saveId), ("app_version", Machine.Device.Version)];

    private string BuildMetadataJson()
    {
        var metadata = new JsonObject();
        Add("game_id", GameId);
        if (GameManager.isGameActive)
            Add("band_name", GameManager.bandName);
        // The slot is a number while a career is open and text otherwise: 3 or "3".
        metadata["save_slot"] = GameManager.isGameActive ? Slot : $"{Slot}";
        metadata["save_file"] = SaveFileName;
        metadata["save_files"] = new JsonArray([.. saveFiles.Select(file => JsonValue.Create(file.FileName))]);
        Add("platform", Machine.Device.Platform);
        Add("app_version", Machine.Device.Version);
        return metadata.ToJsonString(JsonSerializerOptions.Default);

        // Blank values get no key at all, instead of an empty string.
        void Add(string name, string? value)
        {
            if (!string.IsNullOrWhiteSpace(value))
                metadata[name] = value;
        }
    }
}
