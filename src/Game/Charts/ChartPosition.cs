namespace KEL;

/// <summary>How a row takes a new chart position: a better one starts the count of weeks at the peak anew.</summary>
/// <param name="Scope">What the columns end in: a region code, "Global" or "GlobalExcUSA".</param>
/// <param name="IsSong">Whether the row is a song's or single's, which make room sooner than albums.</param>
public sealed record ChartPosition(string Scope, string ThisWeek, string LastWeek, string Peak, string PeakWeeks, string Weeks, string IsSong = "true")
{
    /// <summary>Whoever is below it isn't on the chart.</summary>
    public const int Last = 100;

    /// <summary>A single leaves a chart after so many weeks, whatever its place.</summary>
    public const int MostWeeksOfASong = 30;

    /// <summary>After them an album stays only while it does well.</summary>
    private const int WeeksOfAnAlbum = 52;

    private const int NoPlace = 1_000_000;

    public const string Global = "Global";
    public const string GlobalExcUSA = "GlobalExcUSA";

    /// <summary>The nine regions, then the world with and without the USA.</summary>
    public static readonly string[] Scopes = [.. Regions.Codes, Global, GlobalExcUSA];

    /// <summary>What players read.</summary>
    public static string NameOf(string scope) => scope == GlobalExcUSA ? "Global Excl. USA" : Regions.Name(scope);

    /// <summary>The scope of a name that players read.</summary>
    public static string ScopeOf(string name) => name switch { Global => Global, "Global Excl. USA" => GlobalExcUSA, _ => Regions.Code(name)! };

    public static bool IsWorld(string scope) => scope is Global or GlobalExcUSA;

    /// <summary>The regions that count on a chart.</summary>
    public static IReadOnlyList<string> RegionsOf(string scope) => scope switch
    {
        Global => Regions.Codes,
        GlobalExcUSA => [.. Regions.Codes.Where(region => region != "USA")],
        _ => [scope]
    };

    /// <summary>SQL that adds up a term of each region that counts.</summary>
    public static string Sum(string scope, Func<string, string> term) => "(" + string.Join(" + ", RegionsOf(scope).Select(term)) + ")";

    public static ChartPosition OfDisc(string scope) =>
        new(scope, "ChartTW" + scope, "ChartLW" + scope, "ChartPeak" + scope, "PeakWks" + scope, "ChartWk" + scope, "DiscFormat = 'Single'");
    public static ChartPosition OfTrack(string scope) =>
        new(scope, "TrackTW" + scope, "TrackLW" + scope, "TrackPeak" + scope, "PeakWks" + scope, "TrackWk" + scope);
    public static ChartPosition OfStreams(string region) =>
        new(region, "ChartTW" + region, "ChartLW" + region, "ChartPeak" + region, "ChartPeakWks" + region, "ChartWk" + region);

    public string Rank => "Rank" + Scope;

    /// <summary>SQL of the weeks at the best place, of which the column counts those after the first; 0 for a single one, which isn't worth telling.</summary>
    /// <param name="row">The table's name in the query, with its dot.</param>
    public string WeeksAtPeak(string row = "") => $"COALESCE(NULLIF({row}{PeakWeeks}, 0) + 1, 0)";

    /// <summary>The regions' last week is kept when their positions are cleared; the world's is kept here.</summary>
    private bool RollsHere => IsWorld(Scope);

    /// <summary>What has charted for long makes room: an album once it has fallen, a song sooner, and at last in any case.</summary>
    private string IsOver => Ends(Weeks, ThisWeek);

    /// <summary>Whether a row stays out of the next chart, and of all after it. The regions keep a mark, the world goes by the last position.</summary>
    public string IsRetired => RollsHere ? IsOver : $"RecurrentStatus{Scope} <> 0";

    /// <summary>For a chart that is written already: whether a row was left out of it because it had charted for long.</summary>
    public string WasRetired => RollsHere ? Ends($"({Weeks} - (COALESCE({ThisWeek}, 0) > 0))", LastWeek) : IsRetired;

    private string Ends(string weeks, string place)
    {
        return $"({weeks} > {WeeksOfAnAlbum} AND {IsBelow(25)} OR {IsSong} AND ({weeks} > 20 AND {IsBelow(50)} OR {weeks} >= {MostWeeksOfASong}))";

        string IsBelow(int last) => $"COALESCE({place}, 0) NOT BETWEEN 1 AND {last}";
    }

    /// <summary>
    /// SQL that adds up a figure of all editions of an album. Once the album has left the chart for good, newer ones count for as long
    /// as a new album would.
    /// </summary>
    /// <param name="isOver">SQL of whether a disc has left it.</param>
    public static string OfEditions(string isOver, string figure) =>
        $"CASE WHEN MAX({isOver}) THEN SUM(CASE WHEN {isOver} OR Wks > {WeeksOfAnAlbum} THEN NULL ELSE {figure} END) ELSE SUM({figure}) END";

    /// <summary>A region's assignment before its positions are cleared.</summary>
    public string Retire() => $"RecurrentStatus{Scope} = CASE WHEN {IsOver} THEN 1 ELSE RecurrentStatus{Scope} END";

    /// <summary>
    /// Assignments that give a single what its song, s, has achieved as a track. Where that has left the chart for good, the single
    /// begins with its first week.
    /// </summary>
    public static string Inherit(string scope)
    {
        var (single, track) = (OfDisc(scope), OfTrack(scope));
        var isOver = track.Ends("s." + track.Weeks, "s." + track.ThisWeek);
        return $"""
            {single.Weeks} = CASE WHEN {isOver} THEN 0 ELSE s.{track.Weeks} END, {single.ThisWeek} = s.{track.ThisWeek},
            {single.LastWeek} = s.{track.LastWeek}, {single.Peak} = s.{track.Peak}, {single.PeakWeeks} = s.{track.PeakWeeks}
            """;
    }

    /// <summary>The way back: assignments that give a song what its single, d, has achieved.</summary>
    public static string GiveBack(string scope)
    {
        var (single, track) = (OfDisc(scope), OfTrack(scope));
        return $"{track.Weeks} = d.{single.Weeks}, {track.Peak} = d.{single.Peak}, {track.PeakWeeks} = d.{single.PeakWeeks}";
    }

    /// <summary>Assignments for a row that was ranked somewhere; where it wasn't, it has no position.</summary>
    public string Set() => $"""
        {Weeks} = CASE WHEN {Rank} IS NOT NULL THEN COALESCE({Weeks}, 0) + 1 ELSE {Weeks} END, {(RollsHere ? $"{LastWeek} = {ThisWeek}, " : "")}{ThisWeek} = {Rank},
        {Peak} = CASE WHEN {Rank} < {Peak} OR {Peak} = 0 OR {Peak} IS NULL THEN {Rank} ELSE {Peak} END,
        {PeakWeeks} = CASE WHEN {Rank} < {Peak} OR {Peak} = 0 OR {PeakWeeks} IS NULL THEN 0 WHEN {Rank} = {Peak} THEN {PeakWeeks} + 1 ELSE {PeakWeeks} END
        """;

    /// <summary>Assignments that leave a row alone where it wasn't ranked.</summary>
    public string SetWhereRanked() => $"""
        {Weeks} = {Weeks} + ({Rank} IS NOT NULL), {ThisWeek} = COALESCE({Rank}, {ThisWeek}),
        {Peak} = CASE WHEN {Rank} IS NOT NULL AND ({Rank} < {Peak} OR {Peak} = 0 OR {Peak} IS NULL) THEN {Rank} ELSE {Peak} END,
        {PeakWeeks} = CASE WHEN {Rank} IS NULL THEN {PeakWeeks} WHEN {Rank} < {Peak} OR {Peak} = 0 OR {PeakWeeks} IS NULL THEN 0 WHEN {Rank} = {Peak} THEN {PeakWeeks} + 1 ELSE {PeakWeeks} END
        """;

    /// <summary>SQL of the best place that a row has ever had on a kind of chart, wherever that was; 0 where it never charted.</summary>
    public static string BestEver(Func<string, ChartPosition> kind, IEnumerable<string>? scopes = null) =>
        $"MIN({string.Join(", ", (scopes ?? Scopes).Select(scope => $"COALESCE(NULLIF({kind(scope).Peak}, 0), {NoPlace})"))}) % {NoPlace}";

    public static string Each(Func<string, string> term, string separator = ", ") => string.Join(separator, Scopes.Select(term));
}
