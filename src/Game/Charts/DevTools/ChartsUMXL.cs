namespace KEL;

/// <summary>What the chart lists ask of the popup that was opened last; nothing while there is none.</summary>
public static class ChartsUMXL
{
    public static Charts? ChartsInstance => Charts.instance;
    public static string name => ChartsInstance?.Object.Name ?? "";
    public static UiText? chartText => ChartsInstance?.chartText;
    public static UiText? chartBandName => ChartsInstance?.chartBandName;
    public static UiText? chartNo1 => ChartsInstance?.chartNo1;
    public static UiText? chartTop10 => ChartsInstance?.chartTop10;
    public static UiText? chartSongs => ChartsInstance?.chartSongs;
    public static UiText? chartFormatLabel => ChartsInstance?.chartFormatLabel;
}
