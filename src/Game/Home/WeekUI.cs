namespace KEL;

/// <summary>All that the last week has brought: its money with its parts, the charts, and what was told day by day.</summary>
[PopupTemplate("Week")]
public sealed class WeekUI : SceneComponent
{
    public WeekResult Week { get; } = HomeScreen.instance!.LastWeek;

    /// <summary>The player's records that are on a chart.</summary>
    public IReadOnlyList<ChartedRecord> Charts { get; private set; } = [];

    /// <summary>From Monday on; of several weeks the weightiest first.</summary>
    public IReadOnlyList<NewsEntry> Days => GameManager.Career.weeksBehind > 0 ? Week.Lines : GameManager.Career.dayLines;

    public UiButton Close { get; private set; } = null!;

    protected override void Created()
    {
        Charts = [.. WeekResult.Places().OrderBy(standing => standing.Position)
            .Select(standing => new ChartedRecord(Discs.FindInAll(standing.DiscID)!, standing))];
        Close = Object.AddButton(nameof(Close), "Close", () => Shell.Leave(this));
    }
}

public sealed record ChartedRecord(Discs Disc, ChartStanding Standing)
{
    public string Place => "#" + Standing.Position;

    /// <summary>What charts is the record: an album's place isn't its song's.</summary>
    public string Title => Disc.Title ?? "";

    public string Detail => By + (Song is null ? "" : $", with your \"{Song}\"") + (By == "" ? "" : " • ") + Standing.Chart;

    private string By { get; } = Disc.Artist == GameManager.bandName ? "" : $"by {Disc.Artist}";

    /// <summary>The player's song on another act's record; none where the record is called like it.</summary>
    private string? Song { get; } = Disc.Artist != GameManager.bandName && WorkForOthers.On(Disc.DiscID) is { } song && song != Disc.Title ? song : null;

    public DelegateCommand OpenCommand { get; } = new(() => ReleaseInfov2.Open(Disc.Title ?? "", Disc.DiscFormat ?? "", Disc.DiscID));
}
