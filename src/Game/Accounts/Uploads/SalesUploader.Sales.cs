/*
 * Reads the sales of the player's releases with one query, a row for each release and region, and
 * sends them to the backend in chunks. UploadSales checks the account, Run takes the upload slot
 * and drives UploadPlayerDiscSales as a routine, and Send posts the rows. What throws in the
 * routine is caught in Run, which shows the failure and frees the slot.
 */
using System.Collections;

namespace KEL;

public static partial class SalesUploader
{
    /// <summary>In the backend's order.</summary>
    private static readonly string[] regions = ["USA", "UK", "EU", "CA", "OC", "JP", "SK", "AF", "Local"];

    /// <summary>Every release in every region, also where nobody has bought it.</summary>
    private static readonly string sales = string.Join(" UNION ALL ", regions.Select(region => $"""
        SELECT Title AS title, Vers AS vers, Artist AS artist, Genre AS genre, ?1 AS gender, DiscFormat AS format, weekRelease AS release_week, yearRelease AS release_year,
            Wks AS weeks_since_release, CAST(DiscID AS TEXT) AS disc_id, ?2 AS game_id, '{OnlineChartViewModel.RegionOf(region)}' AS region, Quality AS quality,
            COALESCE(TotalStreams{region}, 0) AS total_streams, COALESCE(StreamsLW{region}, 0) AS last_week_streams,
            COALESCE(TotalSales{region}, 0) + COALESCE(PhysicalTotal{region}, 0) AS total_units_sold, COALESCE(SalesLW{region}, 0) + COALESCE(PhysicalLW{region}, 0) AS last_week_units_sold,
            MAX(COALESCE(TotalSales{region}, 0), 0) AS digital_units_sold, COALESCE(PhysicalTotal{region}, 0) AS physical_units_sold,
            COALESCE(SalesLW{region}, 0) AS last_week_digital_units_sold, COALESCE(PhysicalLW{region}, 0) AS last_week_physical_units_sold
        FROM Discs WHERE Player = 1
        """));

    /// <summary>Sends what the career's releases have sold so far.</summary>
    public static void UploadSales()
    {
        if (HasAccount)
            Run(UploadWords.Sales, UploadPlayerDiscSales);
    }

    /// <summary>
    /// The query goes region by region, and GroupBy puts each release's rows together: USA-A,
    /// USA-B, UK-A, UK-B become USA-A, UK-A, USA-B, UK-B. Nine regions give nine rows a release, so
    /// a chunk of 100 holds 11 whole releases and the first row of the twelfth.
    /// </summary>
    private static IEnumerator UploadPlayerDiscSales(UploadWords words)
    {
        // Release after release, each with its regions.
        var records = Db.Query<SaleData>(sales, Attributes.gender, Attributes.gameID).GroupBy(sale => sale.disc_id).SelectMany(release => release).ToList();
        // Called after the rows have been read, and also when there are none.
        ZorezOruziCareerStatsRuntime.CaptureForSalesUpload();
        if (records.Count == 0)
            Log.Info("[SalesUploader] No player discs found to upload");
        else
            yield return Send(words, records);
    }
}
