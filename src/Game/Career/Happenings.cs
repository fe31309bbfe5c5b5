namespace KEL;

// What the player did, each with its own figures: by the time somebody hears of it the rows may have changed.

public sealed record FollowerMilestone(long Followers, long Milestone, long Added, string Source);

/// <summary>A song written, or produced, for another act.</summary>
public sealed record SongCreated(int SongId, int BandId, bool IsProducerSong);

/// <summary>A record has come out. Theme and subject are those of its first song.</summary>
public sealed record SongReleased(string Format, string Genre, int DiscId, int? ThemeId, string? ThemeName, string? Subject);

/// <summary>How many streams the week has brought.</summary>
public sealed record StreamsUpdated(long Gain);

public sealed record ChartFinalized(int Rank, string ChartType, int DiscId, string Region, long Streams, long Sales);

/// <summary>The player's singles on the week's chart of 120.</summary>
public sealed record ChartFinalizedBatch(IReadOnlyList<(int Rank, string ChartType, int DiscId, long Sales)> Entries);

public sealed record TourShowCompleted(string Venue, int Attendance, string City, string Region, int TourId, int ShowNumber);

public sealed record TourCompleted(int TourId, int Shows, int Attendance, int Revenue, IReadOnlyList<string> Regions, IReadOnlyList<string> Cities);

public sealed record VedizaPostCreated;

public sealed record AwardWon(string Award, string Show, int Year, int DiscId, string DiscTitle, string Role, string Genre);

public sealed record CollaborationCompleted(string Name, int Level, string Genre, bool HasLearnedGenre, int SongQuality);

public sealed record MusicVideoCreated(int DiscId, string DiscTitle, int Budget, string Genre);

public sealed record MerchandiseSold(int Units, int Revenue, int Products);

public sealed record CareerLevelIncreased(int Level, string Name, int PreviousLevel, string? CareerType);

public sealed record RecordLabelContractSigned(string Label, string Type, int SigningBonus);

public sealed record MarketplaceSongSold(int SongId, int Price, string Buyer, string Genre, int SongQuality);

public sealed record SongwriterCampAttended(string Genre, int SongsWritten, int Earnings);

public sealed record FestivalPerformanceCompleted(string Festival, int Audience, string Region, int Year);
