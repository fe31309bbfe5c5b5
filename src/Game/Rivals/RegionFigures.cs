/*
 * Lets callers read a regional column by its region code instead of naming the member. The four
 * lookups share the same nine regions and differ only in row type and figure. Codes match exactly,
 * upper case included, and an unknown code raises no error but gives the local figure. A new
 * region needs its own case in each of them.
 */
namespace KEL;

/// <summary>Regional members of rows by region code.</summary>
public static class RegionFigures
{
    /// <summary>
    /// "UK" gives UKPop; "Local" has no case of its own and is reached through the default.
    /// </summary>
    public static float PopIn(this Bands act, string code) => code switch
    {
        "USA" => act.USAPop,
        "UK" => act.UKPop,
        "EU" => act.EUPop,
        "CA" => act.CAPop,
        "OC" => act.OCPop,
        "SK" => act.SKPop,
        "JP" => act.JPPop,
        "AF" => act.AFPop,
        _ => act.LocalPop
    };

    /// <summary>
    /// Total streams of one song, as long.
    /// </summary>
    public static long StreamsIn(this Songs song, string code) => code switch
    {
        "USA" => song.TotalStreamsUSA,
        "UK" => song.TotalStreamsUK,
        "EU" => song.TotalStreamsEU,
        "CA" => song.TotalStreamsCA,
        "OC" => song.TotalStreamsOC,
        "SK" => song.TotalStreamsSK,
        "JP" => song.TotalStreamsJP,
        "AF" => song.TotalStreamsAF,
        _ => song.TotalStreamsLocal
    };

    public static int PopIn(this Genres genre, string code) => code switch
    {
        "USA" => genre.USAPop,
        "UK" => genre.UKPop,
        "EU" => genre.EUPop,
        "CA" => genre.CAPop,
        "OC" => genre.OCPop,
        "SK" => genre.SKPop,
        "JP" => genre.JPPop,
        "AF" => genre.AFPop,
        _ => genre.LocalPop
    };

    /// <summary>
    /// Separate from the genre's PopIn: same codes, but the Stream columns.
    /// </summary>
    public static int StreamsIn(this Genres genre, string code) => code switch
    {
        "USA" => genre.USAStream,
        "UK" => genre.UKStream,
        "EU" => genre.EUStream,
        "CA" => genre.CAStream,
        "OC" => genre.OCStream,
        "SK" => genre.SKStream,
        "JP" => genre.JPStream,
        "AF" => genre.AFStream,
        _ => genre.LocalStream
    };
}
