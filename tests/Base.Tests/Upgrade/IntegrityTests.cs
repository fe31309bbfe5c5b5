/*
 * Tests how UpgradeDatabase.checkIntegrity deals with a schema that no longer matches the stored
 * data. The constructor makes a small table with an index and a view, and the test then rewrites
 * one definition in sqlite_master without touching the content. It runs the check, reads the
 * verdict from the log and makes sure that rows and index are still there.
 */
namespace KEL.Tests;

/// <summary>Damage is made by telling SQLite that a table or index is another one than was written.</summary>
public sealed class IntegrityTests : IDisposable
{
    private readonly TestCareer career = new();

    /// <summary>
    /// Ben's NULL is what the NOT NULL definitions below contradict.
    /// </summary>
    public IntegrityTests() => TestCareer.Save.Execute("""
        CREATE TABLE Notes (Who TEXT, What TEXT);
        CREATE INDEX NotesByWho ON Notes (Who);
        CREATE VIEW Writers AS SELECT DISTINCT Who FROM Notes;
        INSERT INTO Notes VALUES ('Ana', 'late'), ('Ben', NULL)
        """);

    public void Dispose() => career.Dispose();

    /// <summary>
    /// The first case changes nothing. A wrong index can be rebuilt from its table. A plain NOT
    /// NULL leaves no place for Ben's NULL, so the check fails, whereas ON CONFLICT REPLACE lets
    /// SQLite put the default there.
    /// </summary>
    [Theory]
    [InlineData("NotesByWho", "CREATE INDEX NotesByWho ON Notes (Who)", true)]
    [InlineData("NotesByWho", "CREATE INDEX NotesByWho ON Notes (What)", true)]
    [InlineData("NotesByWho", "CREATE INDEX NotesByWho ON Notes (What); CREATE TABLE Strange_temp (Who)", true)]
    [InlineData("Notes", "CREATE TABLE Notes (Who TEXT, What TEXT NOT NULL)", false)]
    [InlineData("Notes", "CREATE TABLE Notes (Who TEXT, What TEXT NOT NULL ON CONFLICT REPLACE DEFAULT '')", true)]
    [InlineData("Notes", "CREATE TABLE \"Notes\" (Who TEXT, What TEXT NOT NULL ON CONFLICT REPLACE DEFAULT '')", true)]
    public void The_check_mends_what_it_can_and_loses_nothing(string what, string definition, bool isMended)
    {
        TestCareer.Save.Execute("PRAGMA writable_schema=ON");
        TestCareer.Save.Execute("UPDATE sqlite_master SET sql = ? WHERE name = ?", definition, what);
        // RESET ends the write access and makes SQLite read the schema again, so that this
        // connection works with the changed definition.
        TestCareer.Save.Execute("PRAGMA writable_schema=RESET");

        var log = new List<string>();
        void Note(LogLevel level, string line) => log.Add(line);
        Log.Written += Note;
        UpgradeDatabase.checkIntegrity();
        Log.Written -= Note;

        Assert.Contains("DB integrity check " + (isMended ? "passed" : "failed"), log);
        // Holds for the failed case too: a table that cannot be mended keeps both rows.
        Assert.Equal(2, TestCareer.Read<int>("SELECT COUNT(*) FROM Notes"));
        Assert.Equal(1, TestCareer.Read<int>("SELECT COUNT(*) FROM sqlite_master WHERE name = 'NotesByWho'"));
        Assert.Equal(0, TestCareer.Read<int>("SELECT COUNT(*) FROM sqlite_master WHERE name LIKE '%_temp'"));
    }
}
