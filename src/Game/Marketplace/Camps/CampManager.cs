using System.Collections;

namespace KEL;

/// <summary>Keeps the calendar of songwriting camps filled. The first year's camps are the pattern of all later ones.</summary>
public sealed partial class CampManager
{
    /// <summary>The kind of news that a finished camp is.</summary>
    internal const string ResultsNews = "Camp Results";

    private const int Participants = 5, Featured = 2;

    public static CampManager Instance { get; } = new();

    /// <summary>How many years ahead camps are announced.</summary>
    public int campGenerationLookahead { get; set; } = 1;

    public static IEnumerator ProcessWeek()
    {
        Instance.OnWeekChanged(GameManager.week, GameManager.year);
        yield break;
    }

    /// <summary>May come as often as it likes: each camp is held once a year.</summary>
    public void OnYearChanged(int newYear)
    {
        var templates = LoadCampTemplates();
        for (var year = newYear; year <= newYear + campGenerationLookahead; year++)
        {
            if (year > 1)
                GenerateCampsForYear(templates, year);
            Invite(year);
        }
    }

    private static List<SongwritingCamp> LoadCampTemplates()
    {
        var templates = Db.Query<SongwritingCamp>("SELECT * FROM SongwritingCamps WHERE YearNumber = 1 AND IsActive = 1 ORDER BY WeekNumber");
        if (templates.Count == 0)
            Log.Warn("[CampManager] No Year 1 camps found to use as templates");
        return templates;
    }

    /// <summary>A career that began earlier learns of the camps that were thought of since, and of today's prices.</summary>
    internal static void LearnOfNewCamps(DataService template)
    {
        var camps = template.Query<SongwritingCamp>("SELECT * FROM SongwritingCamps WHERE YearNumber = 1");
        if (AddMissing(camps, year: 1, week => week) > 0)
            Instance.OnYearChanged(GameManager.year);
        foreach (var camp in camps)
            Db.Execute("UPDATE SongwritingCamps SET BaseFee = ?1, BasePayment = ?2 WHERE CampName = ?3 AND (BaseFee, BasePayment) <> (?1, ?2)", camp.BaseFee, camp.BasePayment, camp.CampName);
    }

    private static void GenerateCampsForYear(List<SongwritingCamp> templates, int year)
    {
        var added = AddMissing(templates, year, CalculateCampWeekForYear);
        Log.Info($"[CampManager] Camp generation complete for year {year}: {added} created, {templates.Count - added} skipped");
    }

    private static int AddMissing(List<SongwritingCamp> camps, int year, Func<int, int> weekOf)
    {
        var held = Db.Query<string>("SELECT CampName FROM SongwritingCamps WHERE YearNumber = ?", year).ToHashSet();
        var missing = camps.FindAll(camp => !held.Contains(camp.CampName));
        foreach (var camp in missing)
        {
            Db.Execute("""
                INSERT INTO SongwritingCamps (CampName, GenreFocus, WritingFocus, VibeType, LocationName, Description, TalentStrength, MinCareerStage, WeekNumber, YearNumber,
                    BaseFee, BasePayment, Duration, IsActive, IsRecurring, CreatedDate) VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, 1, 1, ?)
                """, camp.CampName, camp.GenreFocus, camp.WritingFocus ?? "Hooks & Melody", camp.VibeType ?? "Balanced",
                camp.LocationName, camp.Description, camp.TalentStrength, camp.MinCareerStage,
                weekOf(camp.WeekNumber), year, camp.BaseFee, camp.BasePayment, camp.Duration, StoredDate.Today);
        }

        return missing.Count;
    }

    /// <summary>A camp moves by a week at most.</summary>
    private static int CalculateCampWeekForYear(int baseWeek) => Math.Clamp(baseWeek + Rand.Int(-1, 2), 1, 52);

    /// <summary>Who comes: acts of the camp's genre, and others where it has too few. The most able are announced.</summary>
    private static void Invite(int year)
    {
        foreach (var camp in Db.Query<SongwritingCamp>(
            "SELECT * FROM SongwritingCamps WHERE YearNumber = ? AND CampID NOT IN (SELECT CampID FROM CampParticipants)", year))
        {
            Db.Execute($"""
                INSERT INTO CampParticipants (CampID, WeekNumber, YearNumber, ParticipantType, ParticipantName, ParticipantEntityID, GenreSpecialty, SkillLevel, IsFeatured)
                SELECT ?1, ?2, ?3, 'Artist', name, BandId, genre, skill, ROW_NUMBER() OVER (ORDER BY skill DESC) <= {Featured} FROM
                    (SELECT name, BandId, genre, (COALESCE(talent, 50) + COALESCE(songwriting, 50)) / 2 AS skill FROM bands
                     WHERE performer = 1 AND name <> ?5 ORDER BY genre = ?4 DESC, RANDOM() LIMIT {Participants})
                """, camp.CampID, camp.WeekNumber, camp.YearNumber, camp.GenreFocus, GameManager.bandName);
        }
    }
}
