namespace KEL;

/// <summary>The best place that a record has had on any chart in some weeks.</summary>
public sealed class ChartPlace
{
    public int DiscID { get; set; }

    /// <summary>What the chart's columns end in.</summary>
    public string Scope { get; set; } = "";

    public int Position { get; set; }
}
