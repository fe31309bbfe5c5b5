/*
 * Fills the screen's texts for one release from its Discs record and from queries on the career
 * database. getDiscScreen takes the id, finds the record and hands it to Fill, which calls the
 * Show methods in turn. The order there counts: setCoverImage sets the year that the facts and the
 * date line read, and SalesList is updated before NoteOnCharts and Figures use it. A missing
 * record or a failed query turns on the Failure element.
 */
namespace KEL;

/// <summary>Fills the screen for one release.</summary>
public sealed partial class ReleaseInfov2
{
    private static readonly string streamsOfEditions = $"SELECT {Market.StreamsOf(ChartPosition.Global)} FROM AllDiscs d WHERE d.DiscID = ?";

    private const string FirstWeekOfSongs = "SELECT SUM(FirstWeekStreams) FROM Songs WHERE " + Releases.OnDisc;

    private static readonly string salesOfEditions = $"""
        SELECT SUM({Market.SumOf("TotalSales", "PhysicalTotal")}) FROM AllDiscs WHERE DiscID = ?1 OR ParentDiscID = ?1
        """;

    /// <summary>
    /// The aliases must match the property names of PreSingleTotals, which the row is read into.
    /// </summary>
    private static readonly string preSingles = $"""
        SELECT {Market.SumOf("PreSingleSales")} AS Sales, {Market.SumOf("PreSingleStreams")} AS Streams FROM AllDiscs WHERE DiscID = ?
        """;

    public static string FormatWithAbbreviation(long number) => ShortNumber.Exact(number);

    /// <summary>
    /// The format counts only where the record has none of its own; the title tells TitleOf which
    /// guests a single has.
    /// </summary>
    public void getDiscScreen(string title, string format, int DiscID)
    {
        // Set before anything is read: a cover or an upload that finishes later compares its own
        // DiscID with this one and leaves the screen alone if they differ.
        gDiscID = DiscID;
        try
        {
            var disc = Discs.FindInAll(DiscID);
            Failure.Active = disc is null;
            if (disc is null)
                Log.Warn($"[ReleaseInfov2] No release with DiscID={DiscID}");
            else
                Fill(disc, title, disc.DiscFormat == "" ? format : disc.DiscFormat);
        }
        catch (DatabaseException failure)
        {
            Log.Error($"[ReleaseInfov2] Could not read DiscID={DiscID}: {failure.Message}");
            Failure.Active = true;
        }
    }

    private void Fill(Discs disc, string title, string format)
    {
        setCoverImage(disc);
        Window.Active = disc is { Released: true, Wks: < 2 } && disc.Artist == GameManager.bandName;
        Mood.Text = Window.Active ? "" : "curious";
        ArtistName.Text = disc.Artist;
        DiscTitle_Main.Text = TitleOf(disc, title, format);
        DiscFacts.Text = FactsOf(disc, format, CoverImage_Main.Year);
        ShowDate(disc);
        ShowVideo(disc);
        ShowLabel(disc);
        ShowTotals(disc);
        ShowPreSingles(disc);
        SongsList.songsUpdate(disc);
        SalesList.SalesInfoUpdate(disc);
        ChartsEnd.Text = NoteOnCharts(disc);
        Figures.Show(disc, SalesList);
        (Figures.IsOut ? SalesTab : TracklistTab).IsOn = true;
        OfferNextSteps(disc);
    }

    private string NoteOnCharts(Discs disc)
    {
        // The list and the record are asked separately: a record that has figures but an empty
        // list found no buyers, while one without figures is still too new.
        if (!SalesList.HasFigures)
            return disc.HasFigures ? "Nobody has bought or streamed it yet." : "Figures come in after the first full week.";
        if (disc.GroupDiscID > 0)
            return "All editions are counted together.";
        return disc.DiscFormat == "Single" && SalesList.Data.Any(row => row.Standing.Peak > 0)
            ? $"A single leaves a chart after {ChartPosition.MostWeeksOfASong} weeks at the latest, however high it is." : "";
    }

    private void ShowDate(Discs disc)
    {
        var year = CoverImage_Main.Year;
        // Only an unreleased record without a timestamp has no date. Delays count in steps of
        // Releases.WeeksOfDelay: after 2 of them the text names twice that many weeks.
        Date.Text = disc is { Released: false, ReleaseDateUnix: < 1 } ? "Release Date: None yet"
            : disc.LabelDelays < 1 ? $"Release Date: Week {disc.weekRelease}, {year}"
            : $"Release Date: Wk {disc.weekRelease}, {year} (Delayed {disc.LabelDelays * Releases.WeeksOfDelay} Wks)";
        WksOut.Text = disc.Released ? $"Weeks Out: {disc.Wks}" : "Weeks Out: Unreleased";
    }

    private void ShowLabel(Discs disc)
    {
        // Off first, so that the early return below leaves no logo of the label shown before.
        LabelLogo.Active = false;
        if (disc.RecordCompanyId < 1)
        {
            LabelName.Text = disc is { RecordCompanyId: 0, ContractID: 0 } ? "Independent" : "";
            return;
        }
        var label = Db.QueryFirstRecord<RecordLabel_Player>("SELECT * FROM recordlabels WHERE RecordCompanyId = ? Limit 1", disc.RecordCompanyId);
        // A company without a row shows as a question mark, and the pattern below fails on null,
        // so it gets no logo. Neither does a label that the player owns.
        LabelName.Text = label?.Name ?? "?";
        LabelLogo.Text = label?.Name ?? "";
        LabelLogo.Active = label is { isPlayerOwned: false };
    }

    /// <summary>A deluxe edition shares the figures of its album. Its singles may have had their first week long before it.</summary>
    private void ShowTotals(Discs disc)
    {
        var edition = SalesAdapter.EditionOf(disc);
        var (streams, ofFirstWeek) = (Db.ExecuteScalar<long>(streamsOfEditions, edition), Db.ExecuteScalar<long>(FirstWeekOfSongs, edition));
        TotalSales.Text = "Pure Sales: " + Whole(Db.ExecuteScalar<long>(salesOfEditions, edition));
        var streamsPerSale = Market.StreamsPerCopy(disc.DiscFormat);
        // Whole-number division drops the rest: at 150 streams a sale, say, 1,499 streams would
        // make 9 SES, not 10.
        TotalStreams.Text = $"Total Streams: {Whole(streams)} (SES: {FormatWithAbbreviation(streams / streamsPerSale)})";
        UnitsNote.Text = $"SES: {Whole(streamsPerSale)} streams count as one sale."
            + (disc is { Released: true } and not { DiscFormat: "Single" }
                ? $" TEAS: {Market.SinglesPerAlbum} singles sold count as one." : "");
        FirstWeekStreams.Text = disc.Wks < 1 || ofFirstWeek < 1 ? "First Week Streams: Unavailable" : "First Week Streams: " + Whole(ofFirstWeek);

        // FirstWeekSales is text. An edition takes that of its parent, or its own if the parent
        // isn't found; what doesn't parse as a number shows as unavailable.
        var sales = edition != disc.DiscID && Discs.FindInAll(edition) is { } parent ? parent.FirstWeekSales : disc.FirstWeekSales;
        FirstWeekSales.Text = decimal.TryParse(sales, out var first)
            ? "First Week Pure Sales: " + Whole((long)Math.Round(first)) : "First Week Sales: Unavailable";
    }

    private void ShowPreSingles(Discs disc)
    {
        PreSingleSales.Active = PreSingleStreams.Active = disc.DiscFormat != "Single";
        if (!disc.Released)
        {
            (PreSingleSales.Text, PreSingleStreams.Text) = ("Pre-Single Pure Sales: Unreleased", "Pre-Single Streams: Unreleased");
            return;
        }
        // Asks for the release itself, not for its edition as ShowTotals does. The ! relies on
        // AllDiscs holding a row for it.
        var before = Db.QueryFirstRecord<PreSingleTotals>(preSingles, disc.DiscID)!;
        PreSingleSales.Text =
            $"Pre-Single Pure Sales: {FormatWithAbbreviation(before.Sales)} (TEAS: {FormatWithAbbreviation(before.Sales / Market.SinglesPerAlbum)})";
        PreSingleStreams.Text =
            $"Pre-Single Streams: {FormatWithAbbreviation(before.Streams)} (SES: {FormatWithAbbreviation(before.Streams / Market.StreamsPerAlbum)})";
    }

    /// <summary>
    /// The mean opinion over the regions. Without a released music video EXISTS leaves no row, so
    /// there is no value and the line stays empty.
    /// </summary>
    private void ShowVideo(Discs disc) => Video.Text = Db.ExecuteScalar<float?>($"""
        SELECT ({Market.SumOf("d.Video")}) / {Regions.Codes.Count} FROM AllDiscs d
        WHERE d.DiscID = ? AND EXISTS (SELECT 1 FROM musicvideos v WHERE v.DiscId = d.DiscID AND v.VideoType = ? AND v.Released = true)
        """, disc.DiscID, VideoPlan.MusicVideo) is { } opinion ? "Music Video: " + GameManager.getReviews(opinion) : "";

    private static string Whole(long number) => number.ToString("N0");

    private sealed class PreSingleTotals
    {
        public long Sales { get; set; }
        public long Streams { get; set; }
    }
}
