using System.Collections;

namespace KEL;

/// <summary>Seeds the world of a new career, a few rows a frame and in one transaction: a half-seeded world is never saved.</summary>
public static partial class NewGameSetup
{
    private static DataService Shipped => Catalogue;

    /// <summary>Starts the seeding. Whoever needs the finished world waits for the routine and looks at its error.</summary>
    public static Routine SetupGame() => GameManager.instance!.Run(Seed());

    public static void AddSubjects()
    {
        foreach (var subject in Shipped.Query<Subjects>("SELECT * FROM subjects"))
        {
            if (Db.ExecuteScalar<int>("SELECT EXISTS (SELECT 1 FROM subjects WHERE Subject = ?)", subject.Subject) == 0)
                Db.Execute("INSERT INTO subjects (Subject) VALUES (?)", subject.Subject);
        }
    }

    public static void AddSubjectThemeLinks()
    {
        foreach (var link in Shipped.Query<SubjectTheme>("SELECT * FROM SubjectsThemes"))
        {
            if (Db.ExecuteScalar<int>("SELECT EXISTS (SELECT 1 FROM SubjectsThemes WHERE SubjectID = ? AND ThemeID = ?)", link.SubjectID, link.ThemeID) == 0)
                Db.Execute("INSERT INTO SubjectsThemes (SubjectID, ThemeID) VALUES (?, ?)", link.SubjectID, link.ThemeID);
        }
    }

    /// <summary>Gives rival discs without a label the one of their band.</summary>
    public static void UpdateRecordCompanyIdsForExistingDiscs()
    {
        Db.Execute("UPDATE bands SET company = ? WHERE company = ?", "Empire Records", "Empire");
        Db.Execute("""
            UPDATE Discs SET RecordCompanyId = (SELECT RecordCompanyId FROM recordlabels WHERE Name = (SELECT company FROM bands WHERE bands.name = Discs.Artist))
            WHERE RecordCompanyId IS NULL AND Player = 0
            """);
    }

    /// <summary>Draws a theme for every song of the rivals, and one of its subjects.</summary>
    public static void UpdateThemesForExistingSongs() => Db.Execute("""
        UPDATE songs SET ThemeID = (SELECT ThemeID FROM themetrends WHERE songs.SongID > 0 ORDER BY RANDOM() LIMIT 1) WHERE Player = 0;
        UPDATE songs SET ThemeRating = (SELECT ThemeRating FROM themetrends t WHERE t.ThemeID = songs.ThemeID LIMIT 1),
            SubjectID = (SELECT SubjectID FROM SubjectsThemes t WHERE t.ThemeID = songs.ThemeID ORDER BY RANDOM() LIMIT 1) WHERE Player = 0
        """);

    private static IEnumerator Seed()
    {
        Log.Info("Starting new game setup...");
        var began = Db.BeginTransaction();
        var finished = false;
        try
        {
            yield return null;
            yield return AddLabels();

            Log.Info("Setting up themes...");
            ThemesManager.OnStartGame();
            yield return null;

            Log.Info("Updating artist models...");
            Misc.UpdateMissingArtistModelsFromGameDatatoPlayerData();
            yield return null;

            Log.Info("Generating festivals for the starting year...");
            FestivalManager.GenerateFestivalInstancesIgnoringPastDates();
            yield return null;

            Log.Info("Updating record company IDs...");
            UpdateRecordCompanyIdsForExistingDiscs();
            yield return null;
            finished = true;
        }
        finally
        {
            if (began && finished)
                Db.Commit();
            else if (began)
                Db.Rollback();
        }
        Log.Info("New game setup completed!");
    }
}
