/*
 * Checks how sales and chart places go up at the end of a week: in which portions, in which weeks,
 * and what stays queued when a request fails or overlaps. Places are first written to the
 * chart_upload_queue table and marked as synced once the server has taken them, so the tests
 * compare the server's charts with the unsynced rows. EndWeek makes the three calls of a week in
 * order, and Settle runs frames until the uploader is idle with an empty status.
 */
namespace KEL.Tests;

public sealed class UploadTests : IDisposable
{
    private readonly TestServer server = new();
    private readonly TestCareer career = new();
    private readonly List<string> told = [];

    public UploadTests()
    {
        Attributes.gameID = "career-1";
        server.SignIn();
        Wait(CloudAuthManager.Instance.RegisterUser("ana@home.test", "secret-1"));
        SalesUploader.StatusChanged += () => told.Add(SalesUploader.uploadStatus);
    }

    public void Dispose()
    {
        career.Dispose();
        server.Dispose();
    }

    [Fact]
    public void Band_and_charts_go_up_after_the_sales_and_each_place_once()
    {
        for (var disc = 1; disc <= 12; disc++)
            Release($"Song {disc}", "Single", place: disc);
        (GameManager.week, GameManager.weekTotal, GameManagerAdvancedSettings.ChartUpdateFrequencyWeeks) = (4, 4, 4);
        EndWeek();
        Settle();
        // Twelve discs in nine regions make 108 records, sent as 100 and 8. The tenth record is
        // "US" again because all regions of one disc come before the next disc.
        Assert.Equal([100, 8], server.Received("POST /uploadSales").Select(request => request.Body["sales"]!.AsArray().Count));
        Assert.Equal(["US", "UK", "EU", "CA", "OC", "JP", "SK", "AF", "Local", "US"],
            server.Received("POST /uploadSales")[0].Body["sales"]!.AsArray().Take(10).Select(record => $"{record!["region"]}"));
        var sale = server.Get<Uploads>().Sales.First(sale => sale.Key.Region == "US").Value;
        // Release stores -5 digital and 10 physical units. The digital figure goes out as 0, but
        // the total is 10 - 5 = 5, formed from the stored value; last week is 4 + 3 = 7.
        Assert.Equal(("0", "10", "5", "7"), (sale["digital_units_sold"]!.ToString(), sale["physical_units_sold"]!.ToString(),
            sale["total_units_sold"]!.ToString(), sale["last_week_units_sold"]!.ToString()));
        Assert.Single(server.Received("POST /bands/meta"));
        Assert.Equal(12, server.Get<Uploads>().Charts.Count);
        Assert.Equal("", SalesUploader.uploadStatus);
        Assert.Contains("Uploaded 1 of 2 chunks...", told);

        // With a frequency of 4, week 5 is not due: its twelve places are queued, and the server
        // keeps its twelve from week 4.
        GameManager.week = GameManager.weekTotal = 5;
        EndWeek();
        Settle();
        Assert.Equal(12, server.Get<Uploads>().Charts.Count);
        GameManager.week = GameManager.weekTotal = 8;
        using (server.Trouble("POST /uploadCharts", TroubleKind.Late))
        {
            EndWeek();
            Loop.RunUntil(() => server.Received("POST /uploadCharts").Count == 2, sleep: 1);
            // Queued again while the request is unanswered, these places must not be marked as
            // sent by the reply to the earlier ones.
            SalesUploader.QueueChartPositionsForUpload();
        }
        Settle();
        // Weeks 4, 5 and 8 bring 12 places each, 36 in all; the 12 queued during the upload
        // remain.
        Assert.Equal((36, 12), (server.Get<Uploads>().Charts.Count, TestCareer.Read<int>("SELECT COUNT(*) FROM chart_upload_queue WHERE synced = 0")));

        (GameManager.week, GameManager.weekTotal, GameManagerAdvancedSettings.ChartUpdateFrequencyWeeks) = (12, 12, 0);
        // A frequency of 0 switches the uploads off, so even week 12, a multiple of 4, adds
        // neither sales nor charts.
        var sent = server.Received("POST /uploadSales").Count;
        EndWeek();
        Settle();
        Assert.Equal((sent, 36), (server.Received("POST /uploadSales").Count, server.Get<Uploads>().Charts.Count));
    }

    [Fact]
    public void A_refused_part_ends_an_upload_and_its_places_stay_for_the_next()
    {
        for (var disc = 1; disc <= 110; disc++)
            Release($"Song {disc}", "Album", place: disc);
        SalesUploader.QueueChartPositionsForUpload();
        using (server.Fail("POST /uploadCharts", 503, times: 1))
            SalesUploader.UploadCharts();
        // Settle cannot be used here, as it waits for an empty status and the failure text is to
        // be read.
        Assert.True(Loop.RunUntil(() => !SalesUploader.isUploading));
        Assert.StartsWith("Chart upload failed: Failed to upload chart chunk 1: ", SalesUploader.uploadStatus);
        Assert.Equal(110, TestCareer.Read<int>("SELECT COUNT(*) FROM chart_upload_queue WHERE synced = 0"));
        SalesUploader.UploadCharts();
        SalesUploader.UploadSales();
        Settle();
        // 110 places need two requests. With the refused one, which ended the first upload, that
        // makes three; the sales asked for while the charts were under way were not sent.
        Assert.Equal((3, 0), (server.Received("POST /uploadCharts").Count, server.Received("POST /uploadSales").Count));
        Assert.Equal(0, TestCareer.Read<int>("SELECT COUNT(*) FROM chart_upload_queue WHERE synced = 0"));
    }

    /// <summary>
    /// The places have to be queued before the due charts are sent, or those of this week would
    /// wait for the next upload.
    /// </summary>
    private static void EndWeek()
    {
        SalesUploader.UploadResults();
        SalesUploader.QueueChartPositionsForUpload();
        SalesUploader.UploadDueCharts();
    }

    /// <summary>
    /// Only the American columns are filled, so a disc has one chart place but still a sales record
    /// for each region.
    /// </summary>
    private static void Release(string title, string format, int place) => TestCareer.Save.Execute("""
        INSERT INTO Discs (Title, Artist, DiscFormat, Player, Released, Wks, ChartTWUSA, ChartWkUSA, TotalSalesUSA, PhysicalTotalUSA, SalesLWUSA, PhysicalLWUSA) VALUES (?, ?, ?, 1, 1, 3, ?, 2, -5, 10, 4, 3)
        """, title, TestCareer.Band, format, place);

    private static void Settle() => Assert.True(Loop.RunUntil(() => !SalesUploader.isUploading && SalesUploader.uploadStatus == ""));

    private static void Wait(Task task) => Assert.True(Loop.RunUntil(() => task.IsCompletedSuccessfully, frames: 1000));
}
