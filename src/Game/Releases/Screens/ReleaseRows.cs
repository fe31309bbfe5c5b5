namespace KEL;

public sealed class ReleaseFormatType : Observable
{
    private bool isSelected;

    public required string Name { get; init; }
    public required string Icon { get; init; }
    public required int MinTracks { get; init; }
    public int? MaxTracks { get; init; }

    /// <summary>What it takes, with its amount coloured.</summary>
    public required string Description { get; init; }

    public bool IsSelected { get => isSelected; set => Change(ref isSelected, value); }
}

/// <summary>A song that can go on the release.</summary>
public sealed class ReleaseTrack : Observable
{
    private bool isSelected;
    private int trackNumber;

    public bool IsSelected
    {
        get => isSelected;
        set
        {
            if (IsSelectable)
                Change(ref isSelected, value);
        }
    }

    /// <summary>Position on the release; 0 while not selected.</summary>
    public int TrackNumber
    {
        get => trackNumber;
        set => Change(ref trackNumber, value);
    }

    public required string TrackName { get; init; }
    public required string TrackInfo { get; init; }
    public required int Quality { get; init; }
    public required int SongID { get; init; }
    public required string Genre { get; init; }
    public string QualityScore => Quality.ToString();
    public string ChartTreatmentLabel { get; init; } = "";

    /// <summary>What has come to light about the song, and what it means for a record.</summary>
    public string TraitNote { get; init; } = "";

    public bool HasNote => ChartTreatmentLabel != "" || TraitNote != "";

    /// <summary>False for the original tracks of a deluxe edition, which are on it, and for songs whose masters another label owns.</summary>
    public bool IsSelectable { get; private set; } = true;

    public ReleaseTrack Withheld()
    {
        IsSelectable = false;
        return this;
    }

    public ReleaseTrack Locked()
    {
        IsSelected = true;
        IsSelectable = false;
        return this;
    }
}

public sealed class ReleaseRegion : Observable
{
    private bool isSelected;

    public required MarketingRegion Region { get; init; }
    public string RegionName => Region.Name;

    /// <summary>As <see cref="RegionOrder.ReleaseType"/>.</summary>
    public required string ReleaseType { get; init; }

    public bool IsAvailable => ReleaseType != RegionOrder.NoRelease;
    public bool IsSelected { get => isSelected; set => Change(ref isSelected, value && IsAvailable); }
}

public sealed class StreamingPlatform : Observable
{
    private bool isEnabled;

    public required MarketPlatform Platform { get; init; }
    public string PlatformName => Platform.Title;
    public required bool CanToggle { get; init; }

    public bool IsEnabled
    {
        get => isEnabled;
        set
        {
            if (Change(ref isEnabled, value))
                Notify(nameof(Detail));
        }
    }

    /// <summary>Empty, "Not Unlocked" or "Banned".</summary>
    public required string StatusText { get; init; }

    public string Detail => StatusText switch { "Not Unlocked" => Platform.HowToOpen, "" when !IsEnabled => PlatformDeals.WayBack, _ => StatusText };
}
