namespace KEL;

// What the player did, each with its own figures: by the time somebody hears of it the rows may have changed.

// Days

/// <summary>An activity is paid and its days begin. <paramref name="Choice"/> was made on the way to it, such as the place of a holiday.</summary>
public sealed record ActivityBegun(string Tag, string Title, string Choice, int Days, float Cost);

/// <summary>The days of an activity are over; what it does to the player comes now.</summary>
public sealed record ActivityEnded(string Tag, string Title, string Choice, int Days);

public sealed record YearEnded(int Year, int TimesRelaxed, int AwardsWon);

// Money

/// <summary>What the player's cash went up or down by. <paramref name="Label"/> is the category it was booked under, if any.</summary>
public sealed record MoneyMoved(float Amount, string? Label);

/// <summary>The answer to a random event's question has cost or brought money.</summary>
public sealed record QuestionSettled(float Money);

/// <summary>The player has watched a whole video for a reward.</summary>
public sealed record RewardAdWatched;

// Songs and records

/// <param name="IsBought">Somebody else wrote it.</param>
public sealed record SongWritten(int SongId, string Title, string Genre, int ThemeRating, float Quality, bool IsBought);

/// <summary>The first take of a song.</summary>
public sealed record SongRecorded(int SongId, string Title, float Quality);

/// <summary>A song written, or produced, for another act.</summary>
public sealed record SongCreated(int SongId, int BandId, bool IsProducerSong);

/// <param name="Type">As on the release screens, such as "Deluxe Album".</param>
public sealed record ReleasePlanned(int DiscId, string Title, string Type);

/// <summary>A record has come out. Theme and subject are those of its first song.</summary>
public sealed record SongReleased(string Format, string Genre, int DiscId, int? ThemeId, string? ThemeName, string? Subject)
{
    public string Title { get; init; } = "";
    public int Quality { get; init; }
    public int ThemeRating { get; init; }
    public bool IsDeluxe { get; init; }
}

/// <summary>A video is paid: <paramref name="Budget"/> for the film, <paramref name="Cost"/> with its director.</summary>
public sealed record MusicVideoCreated(int DiscId, string DiscTitle, int Budget, string Genre, int Cost);

public sealed record VideosBrowsed;

public sealed record MusicVideoReleased(int SongId, string VideoType, float Quality);

/// <summary>A record's level in the USA, told every week.</summary>
public sealed record ReleaseCertified(int DiscId, string Title, string Format, string Level);

/// <summary>How many streams the week has brought.</summary>
public sealed record StreamsUpdated(long Gain);

/// <summary>The player's singles on the world's chart of this week.</summary>
public sealed record ChartFinalizedBatch(IReadOnlyList<(int Rank, string ChartType, int DiscId, long Sales)> Entries);

/// <summary>A single stands among the first ten of a region this week.</summary>
public sealed record SingleInTopTen(int DiscId, string Title, string Region, int Rank);

/// <summary>The radio network plays a single in more regions.</summary>
public sealed record SinglePlaylisted(int DiscId, string Title, IReadOnlyList<string> Regions);

/// <summary>A fan has something to say about fame that was paid for, and may have found out.</summary>
public sealed record PayolaNoticed(string Fan, string Message, bool IsCaught);

/// <summary>The player may sing somebody else's song.</summary>
public sealed record CoverLicensed(int SongId, bool IsObscure, bool IsHit);

public sealed record MarketplaceSongSold(int SongId, int Price, string Buyer, string Genre, int SongQuality);

public sealed record SongwriterCampAttended(string Genre, int SongsWritten, int Earnings);

// The career

public sealed record FollowerMilestone(long Followers, long Milestone, long Added, string Source);

public sealed record CareerLevelIncreased(int Level, string Name, int PreviousLevel, string? CareerType);

public sealed record GenreLearned(string Genre);

/// <summary>The player has moved. Both rents are those of a week.</summary>
public sealed record HomeRented(string Home, float Rent, float RentBefore);

/// <param name="SpentForGoal">All points since a goal began to count them.</param>
public sealed record SkillPointSpent(string Member, string Skill, int SpentForGoal);

/// <summary>What the public goes on thinking of the player this week.</summary>
public sealed record OpinionHeld(string Title);

/// <param name="Message">What the story lets somebody post about it; empty for most.</param>
/// <param name="PostedBy">"random" for anybody.</param>
public sealed record StoryDecided(string Story, string StoryText, string Choice, bool HasSucceeded, string Message, string PostedBy);

public sealed record RecordLabelContractSigned(string Label, string Type, int SigningBonus);

/// <summary>The jury has decided, weeks before the night.</summary>
public sealed record AwardWon(string Award, string Show, int Year, int DiscId, string DiscTitle, string Role, string Genre);

/// <summary>The envelope has been opened: the player's act has won, or a song that they made for another.</summary>
public sealed record AwardReceived(string Award, string Show);

public sealed record VedizaPostCreated;

// With others

/// <param name="Popularities">Of all guests.</param>
public sealed record CollaborationCompleted(string Name, int Level, string Genre, bool HasLearnedGenre, int SongQuality, IReadOnlyList<int> Popularities);

/// <summary>The player is on another act's single.</summary>
public sealed record FeatureGiven(string Act, int Popularity, string Song, int Fee);

// On stage and in the media

public sealed record MediaAppearance(string Message, string Action, string EventName, string EventType, string Outlet, float Rating, float Followers);

/// <param name="ProjectedCost">All that the tour will have cost in the end.</param>
public sealed record TourBooked(int TourId, string Tour, int Weeks, DateTime Start, int ProjectedCost)
{
    public IReadOnlyList<string> Openers { get; init; } = [];

    /// <summary>A line for each date.</summary>
    public string Schedule { get; init; } = "";
}

/// <summary>The tickets of a tour are on sale, before all others for its fans.</summary>
public sealed record PresaleOpened(int TourId, string Tour, float Ticket1, float Ticket2, float Ticket3);

public sealed record TourShowCompleted(string Venue, int Attendance, string City, string Region, int TourId, int ShowNumber);

/// <summary>A booked tour and its shows.</summary>
public sealed record TourCompleted(int TourId, int Shows, int Attendance, int Revenue, IReadOnlyList<string> Regions, IReadOnlyList<string> Cities);

/// <summary>Any tour is over, also one of small gigs.</summary>
/// <param name="IsCheered">People came, and not for the same songs once more.</param>
public sealed record TourEnded(int Weeks, bool IsBooked, bool IsCheered);

/// <summary>A set at a festival is over, its result not yet seen by the player.</summary>
public sealed record FestivalPlayed(FestivalPerformanceResult Result, Festival Festival);

public sealed record FestivalPerformanceCompleted(string Festival, int Audience, string Region, int Year);

public sealed record MerchandiseSold(int Units, int Revenue, int Products);
