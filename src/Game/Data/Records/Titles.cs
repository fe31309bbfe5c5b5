/*
 * Plain rows for lists of titles, for album covers, and for two queues of songs and discs by NPC
 * bands; there is no logic here. Both queues carry a Status and split each date into day, week and
 * year.
 */
namespace KEL;

public partial class NewSingles
{
    public string Title { get; set; } = "";
}

public partial class NewAlbums
{
    public string Title { get; set; } = "";
}

public partial class NewTitles
{
    public string Title { get; set; } = "";
}

public partial class AlbumCovers
{
    public int recId { get; set; }
    public string name { get; set; } = "";
}

public partial class PendingNPCSongsQueue
{
    public int Id { get; set; }
    public int SongId { get; set; }
    public string Band { get; set; } = "";
    public string AlbumTitle { get; set; } = "";
    public string? ReleaseType { get; set; }
    public string? Source { get; set; }
    public string? Status { get; set; }
    /// <summary>
    /// Three numbers make one date, so compare the year first, then the week, then the day: week 1
    /// of year 2 comes after week 52 of year 1.
    /// </summary>
    public int QueuedDay { get; set; }
    public int QueuedWeek { get; set; }
    public int QueuedYear { get; set; }
    /// <summary>
    /// Not nullable, so an entry whose processing date was never set reads 0 here.
    /// </summary>
    public int ProcessedDay { get; set; }
    public int ProcessedWeek { get; set; }
    public int ProcessedYear { get; set; }
}

public partial class PendingNPCDiscsQueue
{
    public int Id { get; set; }
    public string Band { get; set; } = "";
    public string AlbumTitle { get; set; } = "";
    public string DiscFormat { get; set; } = "";
    /// <summary>
    /// Read together with CurrentTrackCount: a target of 12 with 9 present leaves 3 to find.
    /// </summary>
    public int TargetTrackCount { get; set; }
    public int CurrentTrackCount { get; set; }
    public string? Status { get; set; }
    public int QueuedDay { get; set; }
    public int QueuedWeek { get; set; }
    public int QueuedYear { get; set; }
    public int ReleaseDay { get; set; }
    public int ReleaseWeek { get; set; }
    public int ReleaseYear { get; set; }
    public int ProcessedDay { get; set; }
    public int ProcessedWeek { get; set; }
    public int ProcessedYear { get; set; }
}
