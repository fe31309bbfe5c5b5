using System.Windows.Input;

namespace KEL;

/// <summary>A record of one of the label's acts: what it cost, what it earned and how high it came.</summary>
public sealed class LabelRecordViewModel : ViewModelBase
{
    public LabelRecordViewModel(ReleaseItemViewModel release)
    {
        (Release, Act) = (release, new Lineup(release.ArtistName));
        GoBackCommand = new DelegateCommand(() => Shell.Leave(this));
        var (marketing, advance) = (Db.ExecuteScalar<long>("SELECT SUM(MarketingCost) FROM PlayerLabelReleases WHERE DiscId = ?", release.DiscId),
            RecordIncome.AdvanceOf(release.DiscId));
        (MarketingText, AdvanceText) = (Cost(marketing), Cost(advance));
        var onSunday = RecordIncome.OfWeek(LabelManagerHelper.CurrentLabelId).Find(record => record.DiscId == release.DiscId)?.Sum ?? 0;
        EarnedText = release.IsReleased ? $"It has earned you ${release.Earned:N0}. Another ${onSunday:N0} comes in on Sunday."
            : $"Comes out on {release.ReleaseDateShort}.";
        ResultText = !release.IsReleased || marketing + advance == 0 ? ""
            : release.Earned - marketing - advance is >= 0 and var gain ? $"So far it has earned {UIMaster.Dollars(gain)} more than it cost."
            : $"It still has to earn back {UIMaster.Dollars(marketing + advance - release.Earned)} of what it cost.";

        static string Cost(long sum) => sum > 0 ? ShortNumber.Balance(sum) : "";
        Charts = [.. ChartStanding.Of(release.DiscId).Where(standing => standing.Peak > 0)
            .OrderBy(standing => standing.Peak).Select(standing => new RecordChart(standing))];
    }

    public ReleaseItemViewModel Release { get; }
    public Lineup Act { get; }
    public string EarnedText { get; }

    /// <summary>Whether it has paid off; empty where it cost nothing.</summary>
    public string ResultText { get; }

    /// <summary>Empty for a record without marketing.</summary>
    public string MarketingText { get; }

    /// <summary>The songs' part of what the act was paid for writing; empty for songs that cost nothing.</summary>
    public string AdvanceText { get; }
    public string SalesText => ShortNumber.Count(Release.TotalSales);
    public string StreamsText => ShortNumber.Count(Release.TotalStreams);

    /// <summary>The best places first.</summary>
    public IReadOnlyList<RecordChart> Charts { get; }
    public bool HasCharts => Charts.Count > 0;
    public bool HasNoCharts => Release.IsReleased && !HasCharts;
    public ICommand GoBackCommand { get; }
}

/// <summary>How a record did on one chart.</summary>
public sealed class RecordChart(ChartStanding standing)
{
    public string Name => standing.Chart;
    public string Detail => standing.Position > 0 ? $"Number {standing.Position} this week" : "No longer on this chart";
    public string Peak => standing.Peak.ToString();
}
