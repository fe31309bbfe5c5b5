namespace KEL;

/// <summary>The player's samples. One that is thrown away stays in the songs that it went into.</summary>
public sealed class SampleLibraryViewModel : NotifyPropertyChanged
{
    private readonly MainViewModel main;

    public SampleLibraryViewModel(MainViewModel main)
    {
        this.main = main;
        GoBackCommand = new DelegateCommand(() => Shell.Leave(this));
        ShowInfoCommand = new DelegateCommand(() => main.ShowAnswerDialog("Sample Library",
            "Manage your collection of samples!\n\n• View all owned samples\n• Filter by part type\n• Purchase new samples from the marketplace"));
        BrowseMarketplaceCommand = new DelegateCommand(main.NavigateToMarketplaceSamples);
        CreateSampleCommand = new DelegateCommand(() => main.ShowSampleCreationDialog(-1, "", "", 0));
        SelectSampleCommand = new DelegateCommand<SampleItem>(Select);
        DeleteSampleCommand = new DelegateCommand<SampleItem>(sample => AskToDelete(main, sample, Refresh));
        SetFilterCommand = new DelegateCommand<string>(part => FilterPartType = part);
        SetSortCommand = new DelegateCommand<string>(mode => SortMode = mode);
        Refresh();
    }

    public string SearchText
    {
        get;
        set
        {
            if (SetProperty(ref field, value ?? ""))
                LoadSamples();
        }
    } = "";

    /// <summary>"All", or a part.</summary>
    public string FilterPartType
    {
        get;
        private set
        {
            if (!SetProperty(ref field, value))
                return;
            LoadSamples();
            foreach (var name in (string[])[nameof(IsFilterAll), nameof(IsFilterLead), nameof(IsFilterVocals), nameof(IsFilterSynth), nameof(IsFilterGuitar), nameof(IsFilterBass), nameof(IsFilterDrums)])
                OnPropertyChanged(name);
        }
    } = "All";

    /// <summary>"Recent", "PartType", "Artist" or "Boost".</summary>
    public string SortMode
    {
        get;
        set
        {
            if (value is null || !SetProperty(ref field, value))
                return;
            LoadSamples();
            foreach (var name in (string[])[nameof(IsSortRecent), nameof(IsSortPartType), nameof(IsSortArtist), nameof(IsSortBoost)])
                OnPropertyChanged(name);
        }
    } = "Recent";

    public IReadOnlyList<SampleItem> Samples { get; private set => SetProperty(ref field, value); } = [];
    public SampleItem? SelectedSample { get; private set => SetProperty(ref field, value); }
    public int TotalSamplesCount { get; private set => SetProperty(ref field, value); }
    public int LegalSamplesCount { get; private set => SetProperty(ref field, value); }
    public int IllegalSamplesCount { get; private set => SetProperty(ref field, value); }

    public string Counts => IllegalSamplesCount == 0 ? "All are licensed" : $"{LegalSamplesCount} licensed, {IllegalSamplesCount} without a license";

    public bool HasSamples => Samples.Count > 0;
    public bool HasNoSamples => !HasSamples;
    public bool OwnsNone => TotalSamplesCount == 0;
    public bool HasNoMatch => HasNoSamples && !OwnsNone;

    public bool IsFilterAll => FilterPartType == "All";
    public bool IsFilterLead => FilterPartType == "LeadMelody";
    public bool IsFilterVocals => FilterPartType == "Singing";
    public bool IsFilterSynth => FilterPartType == "Synthline";
    public bool IsFilterGuitar => FilterPartType == "Guitar";
    public bool IsFilterBass => FilterPartType == "Bassline";
    public bool IsFilterDrums => FilterPartType == "Beat";
    public bool IsSortRecent => SortMode == "Recent";
    public bool IsSortPartType => SortMode == "PartType";
    public bool IsSortArtist => SortMode == "Artist";
    public bool IsSortBoost => SortMode == "Boost";

    public DelegateCommand GoBackCommand { get; }
    public DelegateCommand ShowInfoCommand { get; }
    public DelegateCommand BrowseMarketplaceCommand { get; }
    public DelegateCommand CreateSampleCommand { get; }
    public DelegateCommand<SampleItem> SelectSampleCommand { get; }
    public DelegateCommand<SampleItem> DeleteSampleCommand { get; }
    public DelegateCommand<string> SetFilterCommand { get; }
    public DelegateCommand<string> SetSortCommand { get; }

    public override void ComeBack() => Refresh();

    public void Refresh()
    {
        LoadStats();
        LoadSamples();
    }

    /// <summary>Asks first. The sample stays where it was used.</summary>
    internal static void AskToDelete(MainViewModel main, SampleItem sample, Action deleted)
    {
        if (sample is not null)
        {
            Shell.Question("Delete Sample",
                $"Are you sure you want to delete '{sample.SourceSongTitle}' from your library?\n\nThis action cannot be undone.",
                "Delete", "Cancel", () =>
                {
                    try
                    {
                        Db.InTransaction(() =>
                        {
                            Db.Execute("UPDATE SampleLibrary SET IsActiveLibrary = 0, IsListedForSale = 0 WHERE SampleID = ?", sample.SampleID);
                            Db.Execute("UPDATE MarketplaceSampleListings SET Status = 'Cancelled' WHERE SampleID = ? AND SellerType = 'Player' AND Status = 'Active'", sample.SampleID);
                        });
                    }
                    catch (Exception e)
                    {
                        Log.Fault("[SampleLibraryViewModel] Error deleting sample", e);
                        main.ShowToast("Failed to delete sample", "\uf06a", Tone.Bad, 3000);
                        return;
                    }
                    deleted();
                    main.ShowToast("Sample removed from your library", "\uf00c", Tone.Good, 3000);
                }, isLoss: true);
        }
    }

    private void Select(SampleItem sample)
    {
        if (sample is null)
            return;
        SelectedSample = sample;
        main.ShowSampleDetailsDialog(sample);
    }

    private void LoadSamples()
    {
        var order = SortMode switch
        {
            "PartType" => "PartType, SourceSongTitle COLLATE Alphabet",
            "Artist" => "SourceArtistName COLLATE Alphabet, SourceSongTitle COLLATE Alphabet",
            "Boost" => "BoostAmount DESC, SourceSongTitle",
            _ => "YearAcquired DESC, CAST(DateAcquired AS INTEGER) DESC, SampleID DESC"
        };
        try
        {
            Samples = Db.Query<SampleLibrary>($"""
                SELECT * FROM SampleLibrary WHERE IsActiveLibrary = 1 AND (?1 = 'All' OR PartType = ?1)
                    AND (TRIM(?2) = '' OR SourceSongTitle LIKE '%' || ?2 || '%' OR SourceArtistName LIKE '%' || ?2 || '%') ORDER BY {order}
                """, FilterPartType, SearchText).ConvertAll(SampleItem.Of);
        }
        catch (Exception e)
        {
            Log.Fault("[SampleLibraryViewModel] Error loading samples", e);
            Samples = [];
        }
        foreach (var name in (string[])[nameof(HasSamples), nameof(HasNoSamples), nameof(HasNoMatch)])
            OnPropertyChanged(name);
    }

    private void LoadStats()
    {
        Loop.Call(() =>
        {
            TotalSamplesCount = Db.ExecuteScalar<int>("SELECT COUNT(*) FROM SampleLibrary WHERE IsActiveLibrary = 1");
            LegalSamplesCount = Db.ExecuteScalar<int>("SELECT COUNT(*) FROM SampleLibrary WHERE IsActiveLibrary = 1 AND WasLicensed = 1");
            IllegalSamplesCount = TotalSamplesCount - LegalSamplesCount;
            OnPropertyChanged(nameof(OwnsNone));
            OnPropertyChanged(nameof(Counts));
        }, "[SampleLibraryViewModel] Error loading stats");
    }
}
