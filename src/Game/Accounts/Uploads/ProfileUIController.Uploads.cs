/*
 * Adds the part of the profile screen that sends results, band profile and look to the backend.
 * AddUploads builds the controls and subscribes to SalesUploader, whose shared status ShowUpload
 * then copies into them at each change. The controls are null until AddUploads has run.
 */
namespace KEL;

public sealed partial class ProfileUIController
{
    /// <summary>What other players learn of the open career; hidden while none is.</summary>
    public UiElement Sharing { get; private set; } = null!;

    public UiButton uploadButton { get; private set; } = null!;
    public UiButton bandMetaUploadButton { get; private set; } = null!;
    public UiButton appearanceUploadButton { get; private set; } = null!;

    /// <summary>How the last upload goes.</summary>
    public UiText uploadStatusText { get; private set; } = null!;

    private void AddUploads()
    {
        Sharing = new UiElement(nameof(Sharing), Object) { Active = GameManager.isGameActive };
        uploadButton = Sharing.AddButton(nameof(uploadButton), "Send Results", SalesUploader.ShowAdBeforeUpload);
        bandMetaUploadButton = Sharing.AddButton(nameof(bandMetaUploadButton), "Send Band Profile", SalesUploader.UploadCurrentBandMeta);
        appearanceUploadButton = Sharing.AddButton(nameof(appearanceUploadButton), "Send Your Look", SalesUploader.UploadCurrentAppearance);
        uploadStatusText = new UiText(nameof(uploadStatusText), Sharing);
        SalesUploader.StatusChanged += ShowUpload;
        // The event reports only later changes, so the present state is fetched once by hand. The
        // controls must exist by now, because ShowUpload writes to them.
        ShowUpload();
    }

    private void ShowUpload()
    {
        uploadStatusText.Text = SalesUploader.uploadStatus;
        // One flag governs all three buttons, so none can be pressed while any upload runs.
        uploadButton.Enabled = bandMetaUploadButton.Enabled = appearanceUploadButton.Enabled = !SalesUploader.isUploading;
    }
}
