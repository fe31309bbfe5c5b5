using System.Collections;
using System.Globalization;
using System.Windows.Input;

namespace KEL;

/// <summary>A chart that the server publishes once in a while. Players leaf back through those that are out.</summary>
public abstract class PeriodChartViewModel : OnlineChartViewModel
{
    private const string DateFormat = "MMM d, yyyy";

    /// <summary>The choice that the periods belong to; they are asked for anew with another one.</summary>
    private (string, string)? known;

    private int period;

    protected PeriodChartViewModel(string[] areas) : base(areas)
    {
        PreviousPeriodCommand = new DelegateCommand(() => ShowPeriod(period + 1));
        NextPeriodCommand = new DelegateCommand(() => ShowPeriod(period - 1));
    }

    /// <summary>To an older one.</summary>
    public ICommand PreviousPeriodCommand { get; }

    public ICommand NextPeriodCommand { get; }

    public bool HasOlder => period < PeriodCount - 1;
    public bool HasNewer => period > 0;
    public string PeriodPageIndicator => PeriodCount == 0 ? "-" : $"{period + 1}/{PeriodCount}";
    public abstract string HeaderSubtitle { get; }

    protected abstract int PeriodCount { get; }

    /// <summary>The latest is 0.</summary>
    protected int Period => period;

    protected abstract IEnumerator FetchPeriods();
    protected abstract IEnumerator FetchChart();

    protected override IEnumerator Fetch()
    {
        if (known != (Region, CurrentChartTypeName) || PeriodCount == 0)
        {
            period = 0;
            yield return FetchPeriods();
            known = (Region, CurrentChartTypeName);
            TellPeriod();
        }
        yield return FetchChart();
        TellPeriod();
    }

    /// <summary>A date as the server writes it, as players read it; none for a text that is no date.</summary>
    protected static string? DateOf(string? text) =>
        DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var date)
            ? date.ToString(DateFormat) : null;

    private void ShowPeriod(int index)
    {
        if (index < 0 || index >= PeriodCount)
            return;
        period = index;
        TellPeriod();
        Ask();
    }

    private void TellPeriod() => Notify(nameof(HeaderSubtitle), nameof(PeriodPageIndicator), nameof(HasOlder), nameof(HasNewer));
}
