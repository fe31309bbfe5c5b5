/*
 * Lets developer tools read the uploader's progress fields and count its unsent chart rows, and
 * queue and upload this week's places at once.
 */
namespace KEL;

public static partial class SalesUploader
{
    public static (bool IsUploading, string Status, int Completed, int Total) GetUploadStatus() => (isUploading, uploadStatus, completedChunks, totalChunks);

    public static int GetQueuedChartPositionsCount() => Db.ExecuteScalar<int>("SELECT COUNT(*) FROM chart_upload_queue WHERE synced = 0");

    /// <summary>Notes the week's chart places once more, and sends them.</summary>
    public static void QueueAndUploadChartPositions()
    {
        // Queued first, so that this week's rows are in the table when the upload starts.
        QueueChartPositionsForUpload();
        UploadCharts();
    }
}
