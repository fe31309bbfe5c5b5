namespace KEL;

/// <summary>A row of a platform's list: a song, a release, a video or a milestone.</summary>
public sealed record GeneralDiscItemModel : IHasCover
{
    /// <summary>From 1; 0 where nothing is ranked.</summary>
    public int Place { get; init; }

    public string Title { get; init; } = "";
    public string Subtitle { get; init; } = "";
    public string Value { get; init; } = "";
    public int SongId { get; init; }

    /// <summary>The release that a press opens; 0 for none.</summary>
    public int DiscId { get; init; }

    public string Artist { get; init; } = "";

    /// <summary>Of a video; empty for all else.</summary>
    public string VideoTheme { get; init; } = "";

    // What the cover is drawn from.
    public string CoverTitle { get; init; } = "";
    public string Genre { get; init; } = "";
    public string Format { get; init; } = "";
    public int Year { get; init; }
    string IHasCover.Title => CoverTitle;

    /// <summary>Against the week before: above 0 up, below 0 down.</summary>
    public int Trend { get; init; }

    /// <summary>In seconds.</summary>
    public int Length { get; init; }

    public string LengthText => PlayTime.Text(Length);

    public bool IsUp => Trend > 0;
    public bool IsDown => Trend < 0;
    /// <summary>The player's among others.</summary>
    public bool IsPlayer { get; init; }
}

/// <summary>What the lists read: a song or a release as one platform counts it.</summary>
internal sealed class PlatformRow
{
    public int SongID { get; set; }
    public int DiscID { get; set; }
    public string? Song { get; set; }
    public string Band { get; set; } = "";
    public string? Title { get; set; }
    public string? Genre { get; set; }
    public string? DiscFormat { get; set; }
    public int yearRelease { get; set; }
    public int tracks { get; set; }
    public long Streams { get; set; }
    public long LastWeek { get; set; }
    public long Before { get; set; }

    public int SongLength { get; set; }
    public float DigitalPrice { get; set; }
    public int ThemeID { get; set; }
    public string? VideoType { get; set; }

    public int Year => GameCalendar.RealYear(yearRelease);

    /// <param name="isAmongOthers">The list holds several acts.</param>
    public GeneralDiscItemModel ToItem(bool isAmongOthers = true) => new()
    {
        IsPlayer = isAmongOthers && Band == GameManager.bandName,
        Title = Song ?? Title ?? "", SongId = SongID, DiscId = DiscID, Artist = Band,
        CoverTitle = Title ?? Song ?? "", Genre = Genre ?? "", Format = DiscFormat ?? "Single", Year = Year, Length = SongLength
    };
}
