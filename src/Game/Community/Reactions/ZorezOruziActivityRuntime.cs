namespace KEL;

/// <summary>Watches what listeners do with the player's music.</summary>
[Later]
public static class ZorezOruziActivityRuntime
{
    public static ZorezOruziActivityViewModel Model { get; } = new();
}

/// <summary>What listeners did, newest first.</summary>
[Later]
public sealed class ZorezOruziActivityViewModel : ViewModelBase
{
    public bool IsOpen => false;
    public DelegateCommand OpenCommand { get; } = new(() => { });
    public DelegateCommand CloseCommand { get; } = new(() => { });
    public DelegateCommand RefreshCommand { get; } = new(() => { });

    public void Refresh() { }
}

/// <summary>Where something was done.</summary>
public sealed class ZorezOruziActivityNavigation
{
    public string? track_id { get; set; }
    public string? artist_id { get; set; }
    public string? career_id { get; set; }
    public string? recording_version_id { get; set; }
    public string? comment_id { get; set; }
    public double? position_seconds { get; set; }
}
