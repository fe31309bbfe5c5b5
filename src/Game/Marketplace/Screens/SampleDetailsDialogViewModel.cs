namespace KEL;

/// <summary>One sample of the player: where it comes from, what it does, and whether it can be sold.</summary>
public sealed class SampleDetailsDialogViewModel : ViewModelBase, IDialog
{
    private readonly SampleItem sample;

    public SampleDetailsDialogViewModel(MainViewModel main, SampleItem sample)
    {
        ArgumentNullException.ThrowIfNull(sample);
        this.sample = sample;
        CloseCommand = new DelegateCommand(Close);
        DeleteCommand = new DelegateCommand(() => SampleLibraryViewModel.AskToDelete(main, sample, Close));
        SellCommand = new DelegateCommand(() => Shell.Open(new ListSampleDialogViewModel(sample.SampleID)), () => CanSell);
    }

    public string Title => sample.SourceSongTitle ?? "";
    public string Artist => sample.SourceArtistName ?? "";
    public string PartType => sample.PartTypeDisplay;
    public string Boost => $"+{sample.BoostAmount}";
    public string StatBoosted => sample.StatBoostedDisplay ?? "";
    public bool WasLicensed => sample.WasLicensed;
    public string LegalStatusText => WasLicensed ? "Legally Licensed" : "Illegally Sampled";
    public string LegalStatusIcon => WasLicensed ? "\uf00c" : "\uf071";
    public string LegalStatusColor => WasLicensed ? Tone.Good : Tone.Waiting;
    public string DateAcquired => $"Week {sample.DateAcquired}, {GameCalendar.RealYear(sample.YearAcquired)}";
    public int SourcePopularity => sample.SourcePopularity;
    public string PopularityStars => new string('★', Stars) + new string('☆', 5 - Stars);

    /// <summary>Who produces for others may, while it isn't listed yet.</summary>
    public bool CanSell => SampleSale.CanSell(sample);
    public bool IsListed => Db.ExecuteScalar<bool>("SELECT COALESCE(IsListedForSale, 0) FROM SampleLibrary WHERE SampleID = ?", sample.SampleID);

    public DelegateCommand CloseCommand { get; }
    public DelegateCommand DeleteCommand { get; }
    public DelegateCommand SellCommand { get; }

    private int Stars => Math.Clamp((SourcePopularity + 19) / 20, 1, 5);

    public override void ComeBack()
    {
        OnPropertyChanged(nameof(CanSell));
        OnPropertyChanged(nameof(IsListed));
    }

    private void Close() => Shell.Leave(this);
}
