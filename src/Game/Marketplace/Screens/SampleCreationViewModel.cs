namespace KEL;

/// <summary>Takes a part out of somebody else's song, with or without asking.</summary>
public sealed class SampleCreationViewModel : NotifyPropertyChanged, IFullScreenDialog
{
    private const int MostSongs = 100, MostArtists = 20;

    /// <summary>From so many streams on, they and not the popularity set the fee.</summary>
    private const long KnownSong = 1_000_000;
    private const double Hit = 100_000_000;

    /// <summary>What a part raises. The figure shown is the one that the sample gets.</summary>
    private const int LeastBoost = 15, MostBoost = 25;

    private static readonly string streams = Market.SumOf("TotalStreams");

    private int songId;
    private int popularity;
    private long totalStreams;
    private int boost;

    public SampleCreationViewModel(int sourceSongRowID, string? songTitle, string? artistName, int songPopularity)
    {
        (songId, SongTitle, ArtistName, popularity) = (sourceSongRowID, songTitle ?? "", artistName ?? "", songPopularity);
        CloseCommand = new DelegateCommand(Close);
        SetPartTypeCommand = new DelegateCommand<string>(part => SelectedPartType = part);
        SetLegalCommand = new DelegateCommand(() => IsLegalSelected = true);
        SetIllegalCommand = new DelegateCommand(() => IsLegalSelected = false);
        ConfirmCommand = new DelegateCommand(Confirm, () => HasSong);
        BrowseSongsCommand = new DelegateCommand(BrowseSongs);
        CloseSongBrowserCommand = new DelegateCommand(CloseSongBrowser);
        SelectSongCommand = new DelegateCommand<ZorezOruziSongItem>(Select);
        SelectArtistCommand = new DelegateCommand<ArtistCardItem>(artist => SelectedArtist = artist);
        ClearArtistFilterCommand = new DelegateCommand(() => SelectedArtist = null);
        if (HasSong)
        {
            totalStreams = Db.ExecuteScalar<long>($"SELECT {streams} FROM Songs WHERE SongID = ?", songId);
            UpdateSamplePreview();
        }
        else
        {
            BrowseSongs();
        }
    }

    public string SongTitle { get; private set; }
    public string ArtistName { get; private set; }
    public bool HasSong => songId > 0 && SongTitle != "";
    public string PopularityDisplay => popularity > 0 ? $"{ArtistName} • {popularity}% Popular" : ArtistName;

    /// <summary>"Beat", "Vocals", "Lead", "Bass", "Guitar" or "Synth".</summary>
    public string SelectedPartType
    {
        get;
        private set
        {
            if (!SetProperty(ref field, value))
                return;
            UpdateSamplePreview();
            foreach (var name in (string[])[nameof(IsPartBeat), nameof(IsPartVocals), nameof(IsPartLead), nameof(IsPartBass), nameof(IsPartGuitar), nameof(IsPartSynth), nameof(PartTypeDisplay), nameof(PartColor)])
                OnPropertyChanged(name);
        }
    } = "Beat";

    public bool IsPartBeat => SelectedPartType == "Beat";
    public bool IsPartVocals => SelectedPartType == "Vocals";
    public bool IsPartLead => SelectedPartType == "Lead";
    public bool IsPartBass => SelectedPartType == "Bass";
    public bool IsPartGuitar => SelectedPartType == "Guitar";
    public bool IsPartSynth => SelectedPartType == "Synth";
    public string PartTypeDisplay => SelectedPartType switch { "Beat" => "Drums", "Lead" => "Lead Melody", "Bass" => "Bassline", var part => part };
    public string PartColor => Part.ColorHex;

    public bool IsLegalSelected
    {
        get;
        private set
        {
            if (!SetProperty(ref field, value))
                return;
            OnPropertyChanged(nameof(IsIllegalSelected));
            OnPropertyChanged(nameof(ConfirmText));
        }
    } = true;

    public bool IsIllegalSelected => !IsLegalSelected;

    public int LicenseCost { get; private set => SetProperty(ref field, value); } = 5000;
    public string LicenseCostFormatted => UIMaster.Dollars(LicenseCost);

    /// <summary>Only those who produce for others can sell samples.</summary>
    public string LicenseNote { get; } =
        "The price depends on the song's fame, not on what the sample adds."
        + (AchievementManager.playerStats.ProducesForOthers ? " To sell the sample, you don't need a license." : "");

    /// <summary>In percent. It is a warning: the roll comes with each use.</summary>
    public float CatchChance { get; private set => SetProperty(ref field, value); }
    public string CatchChanceFormatted => $"{CatchChance:F0}% risk";

    /// <summary>What it costs to be noticed.</summary>
    public string Stake => $"If anybody notices the sample in your song, the owner wants {UIMaster.Dollars(Unlicensed.LeastSettlement)}."
        + (Attributes.money < Unlicensed.LeastSettlement ? " " + UIMaster.Cash : "");

    /// <summary>The sample as the library would have it without a license.</summary>
    private SampleItem Unlicensed => new() { SourcePopularity = popularity };

    public string StatBoostDisplay => HasSong ? SampleItem.Spell(Part.StatOfSample) : "";
    public string BoostAmountDisplay => HasSong ? $"+{boost}" : "";
    public string ConfirmText => IsLegalSelected ? $"License it for {LicenseCostFormatted}" : "Take it without a license";

    public bool IsSongBrowserVisible { get; private set => SetProperty(ref field, value); }
    public IReadOnlyList<ZorezOruziSongItem> AvailableSongs { get; private set => SetProperty(ref field, value); } = [];
    public IReadOnlyList<ArtistCardItem> AvailableArtists { get; private set => SetProperty(ref field, value); } = [];

    public ArtistCardItem? SelectedArtist
    {
        get;
        private set
        {
            if (SetProperty(ref field, value))
                LoadSongs();
        }
    }

    public string SearchQuery
    {
        get;
        set
        {
            if (SetProperty(ref field, value ?? ""))
                LoadSongs();
        }
    } = "";

    public DelegateCommand CloseCommand { get; }
    public DelegateCommand<string> SetPartTypeCommand { get; }
    public DelegateCommand SetLegalCommand { get; }
    public DelegateCommand SetIllegalCommand { get; }
    public DelegateCommand ConfirmCommand { get; }
    public DelegateCommand BrowseSongsCommand { get; }
    public DelegateCommand CloseSongBrowserCommand { get; }
    public DelegateCommand<ZorezOruziSongItem> SelectSongCommand { get; }
    public DelegateCommand<ArtistCardItem> SelectArtistCommand { get; }
    public DelegateCommand ClearArtistFilterCommand { get; }

    private SamplePart Part => SamplePart.Of(SelectedPartType switch
    {
        "Vocals" => "Singing",
        "Lead" => "LeadMelody",
        "Bass" => "Bassline",
        "Synth" => "Synthline",
        var part => part
    });

    internal static int CalculateLicenseCost(long streams, int popularity) => streams >= KnownSong ? (int)(1000 + Math.Pow(streams / Hit, 1.5) * 249_000)
        : popularity switch { >= 80 => 50_000, >= 60 => 25_000, >= 40 => 10_000, >= 20 => 5000, _ => 2000 };

    private void UpdateSamplePreview()
    {
        // Looking again draws no better figure.
        boost = new Random($"{GameManager.bandName} {songId} {SelectedPartType}".Seed()).Next(LeastBoost, MostBoost + 1);
        LicenseCost = CalculateLicenseCost(totalStreams, popularity);
        CatchChance = Unlicensed.CalculateCatchChance(LevelsManager.levelValue);
        foreach (var name in (string[])[nameof(StatBoostDisplay), nameof(BoostAmountDisplay), nameof(LicenseCostFormatted), nameof(CatchChanceFormatted), nameof(Stake), nameof(ConfirmText)])
            OnPropertyChanged(name);
    }

    private void BrowseSongs()
    {
        LoadSongs();
        AvailableArtists = Read<ArtistCardItem>("artists", $"""
            SELECT Band AS ArtistName, COUNT(*) AS SongCount, CAST(MAX(COALESCE(WrittenQuality, 0)) AS INTEGER) AS BestQuality FROM Songs
            WHERE Player = 0 AND Released = 1 AND COALESCE(Recording, 0) = 0 AND Band IS NOT NULL
            GROUP BY Band ORDER BY SongCount DESC, BestQuality DESC LIMIT {MostArtists}
            """);
        IsSongBrowserVisible = true;
    }

    /// <summary>Only what is out can be heard, and sampled.</summary>
    private void LoadSongs() => AvailableSongs = Read<ZorezOruziSongItem>("songs", $"""
        SELECT SongID AS RowID, Song AS Title, Band AS Artist, Genre, MAX(CAST(COALESCE(WrittenQuality, 0) AS INTEGER), 0) AS Quality, {streams} AS TotalStreams FROM Songs
        WHERE Player = 0 AND Released = 1 AND COALESCE(Recording, 0) = 0 AND Song IS NOT NULL AND Band IS NOT NULL AND (?1 = '' OR Band = ?1)
            AND (?2 = '' OR Song LIKE '%' || ?2 || '%' OR Band LIKE '%' || ?2 || '%' OR Genre LIKE '%' || ?2 || '%' OR Genre IN (SELECT value FROM json_each(?3)))
        ORDER BY SongID DESC LIMIT {MostSongs}
        """, SelectedArtist?.ArtistName ?? "", SearchQuery.Trim(), GenreSearch.GenresFor(SearchQuery));

    private static IReadOnlyList<T> Read<T>(string what, string sql, params object?[] values)
    {
        try
        {
            return Db.Query<T>(sql, values);
        }
        catch (Exception e)
        {
            Log.Fault($"[SampleCreationViewModel] Error loading {what}", e);
            return [];
        }
    }

    private void Select(ZorezOruziSongItem song)
    {
        if (song is null)
            return;
        (songId, SongTitle, ArtistName, popularity, totalStreams) = (song.RowID, song.Title, song.Artist, song.Popularity, song.TotalStreams);
        UpdateSamplePreview();
        foreach (var name in (string[])[nameof(SongTitle), nameof(ArtistName), nameof(PopularityDisplay), nameof(HasSong)])
            OnPropertyChanged(name);
        ConfirmCommand.RaiseCanExecuteChanged();
        IsSongBrowserVisible = false;
    }

    /// <summary>Without a song there is nothing to come back to.</summary>
    private void CloseSongBrowser()
    {
        if (!HasSong)
        {
            Close();
            return;
        }
        IsSongBrowserVisible = false;
        SelectedArtist = null;
    }

    private void Close() => Shell.Leave(this);

    private void Confirm()
    {
        if (!HasSong)
            return;
        if (IsLegalSelected && !Attributes.CanPay(LicenseCost))
        {
            XamlManager.MainViewModel?.ShowToast("Not enough cash to license!", "\uf06a", Tone.Bad, 3000);
            return;
        }
        try
        {
            if (Db.ExecuteScalar<int>(
                "SELECT COUNT(*) FROM SampleLibrary WHERE SourceSongRowID = ? AND PartType = ? AND IsActiveLibrary = 1", songId, Part.Code) > 0)
            {
                XamlManager.MainViewModel?.ShowToast($"You already have a {PartTypeDisplay} sample from this song!", "\uf06a", Tone.Bad, 3000);
                return;
            }
            Db.Execute("""
                INSERT INTO SampleLibrary (SampleName, SourceSongRowID, SourceSongTitle, SourceArtistName, SourceArtist, PartType, InstrumentType, StatBoosted, BoostAmount,
                    LicenseCost, WasLicensed, IsLegal, DateAcquired, WeekAcquired, YearAcquired, SourcePopularity, IsActiveLibrary, IconGlyph, ColorHex)
                VALUES (?1, ?2, ?3, ?4, ?4, ?5, ?6, ?7, ?8, ?9, ?10, ?10, ?11, ?11, ?12, ?13, 1, ?14, ?15)
                """, $"{PartTypeDisplay} from '{SongTitle}'", songId, SongTitle, ArtistName, Part.Code, SelectedPartType, Part.StatOfSample, boost,
                IsLegalSelected ? LicenseCost : 0, IsLegalSelected, GameManager.week, GameManager.year, popularity, Part.IconGlyph, Part.ColorHex);
            if (IsLegalSelected)
                Attributes.AddToMoney(-LicenseCost, Finances.SampleLicence);
            PlayerStatsService.IncrementStat("producer.samplesCreated", 1);
        }
        catch (Exception e)
        {
            Log.Fault("[SampleCreationViewModel] Error creating sample", e);
            XamlManager.MainViewModel?.ShowToast("Failed to create sample", "\uf06a", Tone.Bad, 3000);
            return;
        }
        if (IsLegalSelected)
            XamlManager.MainViewModel?.ShowSuccessToast($"Sample licensed for {LicenseCostFormatted}!");
        else
            XamlManager.MainViewModel?.ShowToast("Sample created (illegal - risk of getting caught!)", "\uf00c", Tone.Waiting, 3000);
        Close();
        if (Db.ExecuteScalar<int>("SELECT COUNT(*) FROM SampleLibrary") == 1)
        {
            UIMaster.ShowPopupNoPause("It's Yours",
                $"You can put the sample from \"{SongTitle}\" into a song when you write or remix it.");
        }
    }
}

/// <summary>A song that a part can be taken from.</summary>
public sealed class ZorezOruziSongItem
{
    public int RowID { get; set; }
    public string Title { get; set; } = "";
    public string Artist { get; set; } = "";
    public string Genre { get; set; } = "";
    public long TotalStreams { get; set; }

    /// <summary>In percent: a whole one for each million streams.</summary>
    public int Popularity => (int)Math.Clamp(TotalStreams / 1_000_000, 0, 100);

    public string PopularityText => Popularity > 0 ? $"{Popularity}%" : "";
}

public sealed class ArtistCardItem
{
    public string ArtistName { get; set; } = "";
    public int SongCount { get; set; }
    public int BestQuality { get; set; }
    public string QualityDisplay => $"★ {BestQuality}/100";
}
