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
        Charts = [.. WeekResult.Places().OrderBy(standing => standing.Position).Select(standing => new ChartedRecord(Discs.FindInAll(standing.DiscID)!, standing))];
        Close = Object.AddButton(nameof(Close), "Close", () => Shell.Leave(this));
    }
}

public sealed record ChartedRecord(Discs Disc, ChartStanding Standing)
{
    public string Place => "#" + Standing.Position;

    /// <summary>The player's own song, whoever sings it and whatever the record is called.</summary>
    public string Title { get; } = Disc.Artist == GameManager.bandName ? Disc.Title ?? "" : WorkForOthers.On(Disc.DiscID) ?? Disc.Title ?? "";

    public string Detail => string.Join(" • ", new[] { On, Standing.Chart }.Where(part => part != ""));
    public string Sentence => $"{Place} {Standing.Chart}: \"{Title}\" {On}".TrimEnd();

    /// <summary>Whose record it is, and which: an album's place isn't its song's. Nothing for the player's own.</summary>
    private string On => Disc.Artist == GameManager.bandName ? "" : Title == Disc.Title ? $"by {Disc.Artist}" : $"on \"{Disc.Title}\" by {Disc.Artist}";

    public DelegateCommand OpenCommand { get; } = new(() => ReleaseInfov2.Open(Disc.Title ?? "", Disc.DiscFormat ?? "", Disc.DiscID));
}
