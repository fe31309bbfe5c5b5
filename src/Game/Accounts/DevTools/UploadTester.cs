/*
 * Developer commands that start the sales and chart uploads by hand and log how far they are; the
 * work and its state lie in SalesUploader.
 */
namespace KEL;

/// <summary>Sends what the career has achieved without waiting for its week.</summary>
public sealed class UploadTester : DeveloperTool
{
    public void SendSales() => SalesUploader.UploadSales();
    public void SendCharts() => SalesUploader.QueueAndUploadChartPositions();

    public void ShowStatus()
    {
        var (isUploading, status, completed, total) = SalesUploader.GetUploadStatus();
        Log.Info($"[SalesUploader] {(isUploading ? "Running" : "Idle")}: {completed} of {total} chunks. {status}");
        // Counted from the queue table, apart from the chunk counters above.
        Log.Info($"[SalesUploader] Chart positions to send: {SalesUploader.GetQueuedChartPositionsCount()}");
    }
}
