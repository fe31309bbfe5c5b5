namespace KEL;

/// <summary>The day of a year's title game.</summary>
public class DavevErizezuvGameDate
{
    public int GameYear { get; set; }
    public int GameWeek { get; set; }

    /// <summary>7 for Sunday.</summary>
    public int GameDay { get; set; }

    public string EventDateIso { get; set; } = "";
}

/// <summary>What a way of producing the show costs, and what it does to it.</summary>
public class PreparationChoiceStats
{
    public string ChoiceKey { get; set; } = "";
    public int RehearsalSpend { get; set; }
    public bool CreativeDirectorHired { get; set; }
    public int RiskModifier { get; set; }
    public int ReceptionModifier { get; set; }
}

/// <summary>A song that can stand on the setlist.</summary>
public class DavevErizezuvFootballGameSongOption
{
    public int SongID { get; set; }
    public string? SongTitle { get; set; }
    public string? SongGenre { get; set; }
    public int QualityScore { get; set; }

    /// <summary>Streams since its release.</summary>
    public long StreamScore { get; set; }

    /// <summary>Its place in the set, 0 when it isn't in it.</summary>
    public int SortOrder { get; set; }

    public bool IsSelected { get; set; }
}

public class DavevErizezuvFootballGameSetlistScore
{
    public int SelectedSongCount { get; set; }
    public int QualityScore { get; set; }
    public int AverageSongQuality { get; set; }
    public int OpenerQuality { get; set; }
    public int CloserQuality { get; set; }
    public int GenreVarietyCount { get; set; }
    public string? ReadinessLabel { get; set; }
    public int BiggestHitCount { get; set; }
    public int DeepCutCount { get; set; }
    public int NewMusicCount { get; set; }

    /// <summary>What the set is mostly made of; none without songs.</summary>
    public string? Stance { get; set; }

    public string? StanceLabel { get; set; }

    /// <summary>Whether there is enough of it, and what it's made of.</summary>
    internal string Labels => string.Join(", ", new[] { ReadinessLabel, StanceLabel }.OfType<string>());
}

/// <summary>An act that can join the show.</summary>
public class DavevErizezuvFootballGameGuestOption
{
    public int BandRowId { get; set; }
    public string? ArtistName { get; set; }
    public string? Genre { get; set; }
    public int RelationshipScore { get; set; }
    public int PopularityScore { get; set; }
    public bool SameGenre { get; set; }
    public int GenreSynergy { get; set; }
    public int ReliabilityScore { get; set; }
    public int UpstageRisk { get; set; }
    public int ControversyRisk { get; set; }
    public int GuestScore { get; set; }
    public string? RiskLabel { get; set; }
    public bool IsSelected { get; set; }
}

public class DavevErizezuvFootballGameGuestScore
{
    public int SelectedGuestCount { get; set; }
    public int AverageGuestScore { get; set; }
    public int AverageReliability { get; set; }
    public int AverageUpstageRisk { get; set; }
    public int AverageControversyRisk { get; set; }
    public int SameGenreCount { get; set; }
    public int CrossGenreCount { get; set; }
    public string? ReadinessLabel { get; set; }
}

/// <summary>What playing the show made of it.</summary>
public class DavevErizezuvFootballGameLiveEventModifiers
{
    public int PreparationID { get; set; }

    /// <summary>How far the crowd ended from the middle.</summary>
    public int CrowdDelta { get; set; }

    public int MomentumDelta { get; set; }
    public int ChoiceReceptionDelta { get; set; }
    public int ControversyRiskDelta { get; set; }
    public string? BroadcastSummary { get; set; }
}

/// <summary>What came of an appearance, in any role. Only its history row is stored.</summary>
public class DavevErizezuvFootballGameResult
{
    public int PreparationID { get; set; }
    public int HistoryID { get; set; }
    public int GameYear { get; set; }
    public string? EventDateText { get; set; }
    public int ReceptionScore { get; set; }
    public int SetlistScore { get; set; }
    public int GuestScore { get; set; }
    public int ProductionModifier { get; set; }

    /// <summary>The standing with the league before this appearance changed it.</summary>
    public int NplRelationship { get; set; }

    public int ControversyRisk { get; set; }
    public bool ControversyTriggered { get; set; }
    public string? Grade { get; set; }
    public string? Headline { get; set; }
    public string? Summary { get; set; }

    /// <summary>Shown in place of the grade.</summary>
    public string? GradeTextOverride { get; set; }

    /// <summary>The score's name, when it isn't a reception.</summary>
    public string? MetricLabel { get; set; }

    public string? ScoreBreakdownText { get; set; }
    public string? EffectsText { get; set; }
    public string? ControversyText { get; set; }
    public int HypeGain { get; set; }
    public int PopularityGain { get; set; }
    public int NplRelationshipGain { get; set; }
    public long StreamsBoost { get; set; }

    /// <summary>What the songs in the set gain, as players read it; none for who has played none.</summary>
    public string? StreamsText { get; set; }

    public string? PublicOpinionTitle { get; set; }
    public string? PublicOpinionEffectSummary { get; set; }
    public string? RadioFalloutSummary { get; set; }
}

/// <summary>What the player has been to the big game so far.</summary>
public class DavevErizezuvFootballGameLegacySummary
{
    public int TotalAppearances { get; set; }
    public int HeadlinerShows { get; set; }
    public int GuestPerformerShows { get; set; }
    public int AttendeeAppearances { get; set; }
    public int BestReceptionScore { get; set; }
    public int AverageReceptionScore { get; set; }
    public int ControversyCount { get; set; }
    public string BestGrade { get; set; } = "-";
    public string LegacyLabel { get; set; } = "No Derid Odudazer history yet";

    /// <summary>What it adds to the chance of headlining again.</summary>
    public int HeadlinerInviteModifier { get; set; }
}
