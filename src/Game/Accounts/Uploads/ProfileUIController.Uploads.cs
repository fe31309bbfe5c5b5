namespace KEL;

public sealed partial class ProfileUIController
{
    private const string WhatFor = "What your records have sold, for the online charts";

    /// <summary>Hidden while no career is open.</summary>
    public UiButton uploadButton { get; private set; } = null!;

    /// <summary>How the last upload went.</summary>
    public UiText uploadStatusText { get; private set; } = null!;

    private void AddUploads()
    {
        uploadStatusText = new UiText(nameof(uploadStatusText), Object);
        uploadButton = Object.AddButton(nameof(uploadButton), "Send Results", SalesUploader.ShowAdBeforeUpload);
        uploadButton.Active = GameManager.isGameActive;
        SalesUploader.StatusChanged += ShowUpload;
        ShowUpload();
    }

    private void ShowUpload() => (uploadStatusText.Text, uploadButton.Enabled) = (SalesUploader.uploadStatus == "" ? WhatFor : SalesUploader.uploadStatus, !SalesUploader.isUploading);
}
