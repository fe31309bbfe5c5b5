/*
 * Holds rows for song themes, the subjects tied to them, and two kinds of trend, plus a lookup
 * between a theme's id and its name. Themes are joined to the rest by id: SubjectTheme pairs a
 * ThemeID with a SubjectID, and SeasonalTrendTheme pairs a TrendID with a ThemeID, so one theme
 * can belong to several subjects or trends. Both lookups on Theme ask Catalogue with a bound value
 * and hand back a single column.
 */
namespace KEL;

public partial class Theme
{
    public int ThemeID { get; set; }
    public string? ThemeName { get; set; }
    public double Vocals { get; set; }
    public double Popular { get; set; }
    public double Classical { get; set; }
    public double Dancing { get; set; }
    public double Rapping { get; set; }
    public double Mainstream { get; set; }
    public double Urban { get; set; }
    public double Creativity { get; set; }
    public double Controversy { get; set; }
    public double Production { get; set; }
    public double SexAppeal { get; set; }
    public string? Genres { get; set; }
    public double Frequency { get; set; }
    public string? Gender { get; set; }
    /// <summary>
    /// Twelve separate properties and no array: code that wants one by its number has to name each
    /// of them.
    /// </summary>
    public int ThemeVal1 { get; set; }
    public int ThemeVal2 { get; set; }
    public int ThemeVal3 { get; set; }
    public int ThemeVal4 { get; set; }
    public int ThemeVal5 { get; set; }
    public int ThemeVal6 { get; set; }
    public int ThemeVal7 { get; set; }
    public int ThemeVal8 { get; set; }
    public int ThemeVal9 { get; set; }
    public int ThemeVal10 { get; set; }
    public int ThemeVal11 { get; set; }
    public int ThemeVal12 { get; set; }
    public double Screaming { get; set; }
    public double Writing { get; set; }
    public bool IsSeasonal { get; set; }
    /// <summary>
    /// Spelled with a small s here, but RequiresOffSeason in SeasonalTrend: a case-sensitive search
    /// for one misses the other.
    /// </summary>
    public bool RequiresOffseason { get; set; }

    /// <summary>
    /// The result may be null, so a caller that prints the name needs an answer for an id without a
    /// theme.
    /// </summary>
    public static string? NameOf(int id) => Catalogue.ExecuteScalar<string>("SELECT ThemeName FROM Themes WHERE ThemeID = ?", id);

    /// <summary>0 when no theme has this name.</summary>
    public static int IdOf(string? name) => Catalogue.ExecuteScalar<int>("SELECT ThemeID FROM Themes WHERE ThemeName = ?", name);
}

public partial class Subjects
{
    public string? Subject { get; set; }
    public int SubjectID { get; set; }
}

public partial class SubjectTheme
{
    public int RecID { get; set; }
    public int ThemeID { get; set; }
    public int SubjectID { get; set; }
}

public partial class ThemeTrend
{
    public int ThemeID { get; set; }
    public string? Theme { get; set; }
    public int ThemeRating { get; set; }
    /// <summary>
    /// Stands next to the present rating, so one row tells the movement: 60 after 45 is a rise of
    /// 15.
    /// </summary>
    public int LastThemeRating { get; set; }
    public bool IsSeasonal { get; set; }
}

public partial class SeasonalTrend
{
    public int TrendID { get; set; }
    public string? Trend { get; set; }
    public int Popularity { get; set; }
    public int OffSeasonPopularity { get; set; }
    public int StartWeek { get; set; }
    public int EndWeek { get; set; }
    public int TrendLevel { get; set; }
    public bool RequiresOffSeason { get; set; }
    public bool isIgnored { get; set; }
}

public partial class ActiveSeasonalTrend
{
    public int TrendID { get; set; }
    public string? Trend { get; set; }
    public int TrendRating { get; set; }
}

public partial class SeasonalTrendTheme
{
    public int ID { get; set; }
    public int TrendID { get; set; }
    public int ThemeID { get; set; }
}
