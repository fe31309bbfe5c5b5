/*
 * Creates managers as rows in the Managers table and makes up names for them. GenerateManager
 * settles level, gender and name, inserts the row, adds traits and registers a model for the name;
 * callers learn of failure only from its result. GenerateManagerName makes a name alone and writes
 * nothing.
 */
namespace KEL;

/// <summary>Makes up managers whom the player can meet and hire.</summary>
public static class ManagerGenerator
{
    /// <summary>
    /// Level n stands at index n - 1. Salaries are by the week and cuts in percent, so LeastPay(2)
    /// is 2000 × 4 = 8000.
    /// </summary>
    private static readonly (int SalaryFrom, int SalaryBelow, float CutFrom, float CutTo)[] levels =
        [(1000, 2000, 3, 10), (2000, 8000, 6, 15), (10000, 20000, 11, 20)];

    /// <summary>What the cheapest ones of a level ask every four weeks.</summary>
    public static int LeastPay(int level) => levels[level - 1].SalaryFrom * ManagerPay.WeeksInMonth;

    /// <param name="LevelToGenerate">1 to 3; 0 leaves it to chance.</param>
    /// <param name="regenerateName">Ignores <paramref name="nameToUse"/>.</param>
    public static bool GenerateManager(int LevelToGenerate = 0, string? nameToUse = null,
        string? affiliation = null, string? gender = null, bool regenerateName = false)
    {
        try
        {
            var level = LevelToGenerate == 0 ? Rand.Int(1, levels.Length + 1) : LevelToGenerate;
            // Guards the index into levels. The exception doesn't reach the caller: the catch
            // below logs it, so a level of 4 simply returns false.
            if (level < 1 || level > levels.Length)
                throw new ArgumentOutOfRangeException(nameof(level), "Level must be between 1 and 3.");
            gender ??= PersonNames.AnyGender();
            var (region, first, last) = PersonNames.Of(regenerateName ? null : nameToUse, gender);
            var (salaryFrom, salaryBelow, cutFrom, cutTo) = levels[level - 1];
            Db.Execute("""
                INSERT INTO Managers (FirstName, LastName, Level, Gender, isHired, WeeklySalary, CutPercentage, Experience, Region, Affiliation, hasMet)
                VALUES (?, ?, ?, ?, 0, ?, ROUND(?, 2), ?, ?, ?, 1)
                """, first, last, level, gender, Rand.Int(salaryFrom, salaryBelow), Rand.Real(cutFrom, cutTo), Rand.Int(0, 100), region, affiliation);
            // Must directly follow the insert into Managers, since another insert in between would
            // change the last row id and the traits would go to the wrong row.
            GiveTraits(Db.getLastInsertRowId());
            UIMaster.newModel($"{first} {last}".Trim(), gender, "Manager");
            return true;
        }
        catch (Exception e)
        {
            Log.Fault("Error generating manager", e);
            return false;
        }
    }

    /// <summary>A name for a manager who may never exist.</summary>
    public static (string gender, string firstName, string lastName) GenerateManagerName(string? gender = null)
    {
        gender ??= PersonNames.AnyGender();
        var (first, last) = PersonNames.From(PersonNames.AnyRegion(), gender);
        return (gender, first, last);
    }

    private static void GiveTraits(long manager)
    {
        // Traits are read from the catalogue, but the links are written to Db. Each catalogue row
        // can be drawn only once, so a manager doesn't get the same row twice.
        foreach (var trait in Catalogue.Query<int>("SELECT TraitID FROM Traits ORDER BY RANDOM() LIMIT ?", Rand.Int(1, 4)))
            Db.Execute("INSERT INTO ManagerTraits (ManagerID, TraitID) VALUES (?, ?)", manager, trait);
    }
}
