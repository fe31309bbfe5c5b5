using System.Windows.Input;

namespace KEL;

/// <summary>A frame around charts that all players share. Each of them stays as it was left for as long as the frame is open.</summary>
public abstract class OnlineHubViewModel : ViewModelBase
{
    protected const string Live = "Live", Daily = "Daily", Weekly = "Weekly";

    private readonly Dictionary<string, OnlineChartViewModel> children = [];
    private readonly string[] modes;

    protected OnlineHubViewModel(string[] modes)
    {
        this.modes = modes;
        BackCommand = new DelegateCommand(() => Shell.Leave(this));
        ShowModeCommand = new DelegateCommand<string>(mode => Mode = mode);
        Mode = Live;
    }

    public abstract string Title { get; }

    /// <summary>None where there is no history to show.</summary>
    public virtual ICommand? HistoryCommand => null;

    public ICommand BackCommand { get; }
    public ICommand ShowModeCommand { get; }
    public IReadOnlyList<ChartChoice> Modes => ChartChoice.Of(modes, Mode);
    public OnlineChartViewModel ActiveChild => children[Mode];

    public string Mode
    {
        get;
        set
        {
            if (field == value || !modes.Contains(value))
                return;
            if (!children.ContainsKey(value))
                children[value] = Create(value);
            field = value;
            OnPropertiesChanged(nameof(Mode), nameof(Modes), nameof(ActiveChild));
        }
    } = "";

    protected abstract OnlineChartViewModel Create(string mode);

    protected override void Dispose(bool disposing)
    {
        foreach (var child in children.Values)
            child.Dispose();
        base.Dispose(disposing);
    }
}

/// <summary>The charts of all players' releases: as they stand now, and week by week.</summary>
public sealed class OnlineChartsHubViewModel() : OnlineHubViewModel([Live, Weekly])
{
    public override string Title => "Zerorizi 100 Online";

    protected override OnlineChartViewModel Create(string mode) => mode == Live ? new OnlineChartsV2ViewModel() : new OnlineWeeklyChartsViewModel();
}

/// <summary>Who is ahead among the players: now, each day and each week.</summary>
public sealed class OnlineChartsV2xHubViewModel(MainViewModel? main) : OnlineHubViewModel([Live, Daily, Weekly])
{
    public override string Title => "Player Rankings";

    public override ICommand? HistoryCommand { get; } = CloudAuthManager.Instance.IsLoggedIn
        ? new DelegateCommand(() => main?.NavigateToOnlineChartsV2xHistory()) : null;

    protected override OnlineChartViewModel Create(string mode) =>
        mode == Live ? new OnlineChartsV2xLiveViewModel() : new OnlineChartsV2xSnapshotViewModel(isDaily: mode == Daily);
}
