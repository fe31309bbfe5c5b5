namespace KEL;

/// <summary>A line chart by week, laid out in units of its own: a view only has to draw it.</summary>
public sealed class LineChart
{
    public const double Left = 48, Top = 55, Foot = 40;

    private const string GridColor = "#4B5563";

    private const int MostValueLabels = 6;

    private readonly IReadOnlyList<ChartSeries> series;
    private readonly List<ChartLineViewModel> lines = [];
    private readonly List<ChartPointViewModel> points = [];
    private readonly List<ChartLabelViewModel> labels = [];
    private readonly double width, height, least, most;
    private readonly bool isRanks;

    /// <param name="isRanks">Places of a chart: the first one stands on top.</param>
    public LineChart(IReadOnlyList<ChartSeries> series, double width, double height, bool isRanks)
    {
        (this.series, this.width, this.height, this.isRanks) = (series, width, height, isRanks);
        var weeks = series.SelectMany(line => line.Points).Select(point => point.Week).Distinct().Order().ToList();
        if (weeks.Count < 2)
            return;

        (least, most) = Range([.. series.SelectMany(line => line.Points).Select(point => point.Value)], isRanks);
        AddValueLabels();
        AddWeekLabels(weeks);
        foreach (var line in series.OrderBy(line => line.IsFocus))
            Add(line, weeks);
    }

    public double Height => Top + height + Foot;

    /// <summary>The chart laid out for as much room as a view has.</summary>
    public LineChart In(double across, double down) => new(series, across - Left * 1.5, down - Top - Foot, isRanks);

    /// <summary>With less than two weeks there is nothing to draw.</summary>
    public bool IsEmpty => lines.Count == 0;

    public IReadOnlyList<ChartLineViewModel> Lines => lines;
    public IReadOnlyList<ChartPointViewModel> Points => points;
    public IReadOnlyList<ChartLabelViewModel> Labels => labels;

    /// <summary>The values that the chart spans: a little more than those it shows.</summary>
    public static (double Least, double Most) Range(IReadOnlyList<double> values, bool isRanks)
    {
        var (low, high) = (values.Min(), values.Max());
        var range = high > low ? high - low : isRanks || high == 0 ? 1 : 0.1 * high;
        return (Math.Max(isRanks ? 1 : 0, low - 0.1 * range), high + 0.15 * range);
    }

    /// <summary>Which of so many weeks bear a label: the first, the last, and what has room between them.</summary>
    public static List<int> LabelledWeeks(int count, int slots)
    {
        var step = Math.Max(1, (int)Math.Ceiling((count - 2.0) / slots));
        var kept = new List<int> { 0 };
        for (var i = 1; i < count - 1; i += step)
        {
            if (i >= kept[^1] + 2)
                kept.Add(i);
        }

        if (count > 1)
            kept.Add(count - 1);
        return kept;
    }

    private double X(int place, int count) => Left + place * width / (count - 1);

    private double Y(double value)
    {
        var share = (value - least) / (most - least);
        return Top + (isRanks ? share : 1 - share) * height;
    }

    /// <summary>Round values, each with its line.</summary>
    private void AddValueLabels()
    {
        var step = RoundStep((most - least) / MostValueLabels);
        for (var value = Math.Ceiling(least / step) * step; value <= most; value += step)
            AddValueLabel(value);
        if (isRanks && least <= 1 && step > 1)
            AddValueLabel(1);
    }

    private void AddValueLabel(double value)
    {
        lines.Add(new ChartLineViewModel(Left, Y(value), Left + width, Y(value), GridColor, 0.5, 0.5));
        labels.Add(new ChartLabelViewModel(isRanks ? "#" + value.ToString("0")
            : PlayerChartHistoryViewModel.FormatNumber((long)value), 8, Y(value) - 6));
    }

    /// <summary>1, 2 or 5 with noughts, and at least 1.</summary>
    private static double RoundStep(double step)
    {
        var size = Math.Pow(10, Math.Floor(Math.Log10(Math.Max(step, 1))));
        return new[] { 1, 2, 5, 10 }.First(part => part * size >= step) * size;
    }

    private void AddWeekLabels(List<int> weeks)
    {
        var slots = width switch { > 400 => 7, > 256 => 5, _ => 3 };
        foreach (var i in LabelledWeeks(weeks.Count, slots))
        {
            lines.Add(new ChartLineViewModel(X(i, weeks.Count), Top, X(i, weeks.Count), Top + height, GridColor, 0.5, 0.25));
            labels.Add(new ChartLabelViewModel("W " + weeks[i], X(i, weeks.Count) - 15, Top + height + 8));
        }
    }

    /// <summary>One region; only the chosen one has its weeks marked. Weeks in which it wasn't on the chart are passed over.</summary>
    private void Add(ChartSeries line, List<int> weeks)
    {
        var places = line.Points.Select(point => (X: X(weeks.IndexOf(point.Week), weeks.Count), Y: Y(point.Value))).ToList();
        if (places.Count < 2)
            return;
        for (var i = 0; i < places.Count - 1; i++)
            lines.Add(new ChartLineViewModel(places[i].X, places[i].Y, places[i + 1].X, places[i + 1].Y, line.Color, line.IsFocus ? 2.6 : 1, line.IsFocus ? 1 : 0.45, line.Dashes));
        if (!line.IsFocus)
            return;
        for (var i = 0; i < places.Count; i++)
        {
            var isTurn = i > 0 && i < places.Count - 1 && (places[i].Y - places[i - 1].Y) * (places[i].Y - places[i + 1].Y) > 0;
            if (isTurn || i % 4 == 0 || i == places.Count - 1)
                points.Add(new ChartPointViewModel(places[i].X, places[i].Y, isTurn ? 9 : 7, line, isTurn));
        }
    }
}

/// <param name="Dashes">Lengths of dash and gap in widths of the line; none for a solid one.</param>
/// <param name="IsFocus">Drawn stronger than the others.</param>
/// <param name="Points">In the order of their weeks.</param>
public sealed record ChartSeries(string Name, string Color, MarkerType Marker, string? Dashes, bool IsFocus, IReadOnlyList<(int Week, double Value)> Points)
{
    /// <summary>The line's marker, as a letter of the legend.</summary>
    public string Sign => Marker switch { MarkerType.Circle => "●", MarkerType.Square => "■", MarkerType.Triangle => "▲", _ => "◆" };
}

public enum MarkerType { Circle, Square, Triangle, Diamond }

public sealed record ChartLineViewModel(double X1, double Y1, double X2, double Y2, string Color, double Thickness, double Opacity, string? DashArray = null);

/// <param name="X">Its middle.</param>
/// <param name="Glows">A turn of the line.</param>
public sealed record ChartPointViewModel(double X, double Y, double Size, ChartSeries Series, bool Glows);

public sealed record ChartLabelViewModel(string Text, double X, double Y);
