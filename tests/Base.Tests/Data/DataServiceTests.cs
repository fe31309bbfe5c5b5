/*
 * Checks DataService, the wrapper around an encrypted SQLite file, against a real file in a
 * temporary folder: values, scripts, mapping of rows to objects, transactions, saving and
 * refusals. The constructor creates the file, opens it with a key, adds the table Acts with a
 * trigger and saves. Changes reach the file only through a save, so tests of what lasts close the
 * handle and read again through Open. The key comes from the static GameManager.pData, which has
 * to be set before Open is called.
 */
using SQLitePCL;

namespace KEL.Tests;

public sealed class DataServiceTests : IDisposable
{
    /// <summary>
    /// Quotes, a semicolon and a comment mark: a key that would break a statement into which it was
    /// pasted as it is.
    /// </summary>
    private const string Key = "it's a \"key\"; --";

    private readonly string folder = Directory.CreateTempSubdirectory("backline").FullName;
    private readonly DataService data;

    /// <summary>
    /// Hides System.IO.Path within this class.
    /// </summary>
    private string Path => folder + "/Save 1.db";

    public DataServiceTests()
    {
        GameManager.pData = Key;
        // The file has to exist before it is opened; SQLite takes an empty one as a new database.
        File.Create(Path).Dispose();
        data = new DataService("PlayerData.db");
        data.OpenInEditor(Path, "/Save 1.db", Key);
        // The default 'a;b' and the trigger's body contain semicolons that don't end a statement,
        // so a script can't simply be cut at each of them.
        data.Execute("""
            CREATE TABLE Acts (Id INTEGER PRIMARY KEY, Name TEXT NOT NULL UNIQUE, Fame INTEGER, Share REAL, Signed INTEGER, Note TEXT DEFAULT 'a;b');
            CREATE TRIGGER Rise AFTER UPDATE OF Name ON Acts BEGIN UPDATE Acts SET Fame = Fame + 1 WHERE Id = NEW.Id; UPDATE Acts SET Share = 0.5 WHERE Id = NEW.Id; END;
            """);
        // Puts the table into the file; without it, the tests that open the file again would find
        // no Acts.
        data.Save();
    }

    public void Dispose()
    {
        data.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// The initial values differ from those of the type, such as 7 for Fame, to show whether a
    /// column has set a member or left it alone.
    /// </summary>
    private sealed class Act
    {
        public int id { get; set; }
        public string Name { get; set; } = "";
        public int Fame { get; set; } = 7;
        public float? Share { get; set; }
        public bool Signed { get; set; }
        public string Note { get; set; } = "none";
        public List<string> Members { get; set; } = [];
        public string Upper { get; private set; } = "untouched";
    }

    /// <summary>
    /// These would change the statement, or be taken for parameters, if they became part of its
    /// text instead of being bound as values.
    /// </summary>
    [Theory]
    [InlineData("O'Brien; DROP TABLE Acts; --")]
    [InlineData("100 % \"real\" /* not a comment")]
    [InlineData("'); DELETE FROM Acts; ('")]
    [InlineData("?1 :name @x $y \\ \n\t")]
    [InlineData("Zoë 🎸👩🏽‍🎤 夜")]
    public void Texts_come_back_as_they_were_written(string name)
    {
        data.Execute("INSERT INTO Acts (Name) VALUES (?)", name);
        Assert.Equal(name, data.ExecuteScalar<string>("SELECT Name FROM Acts WHERE Name = ?", name));
        Assert.Equal(name, data.QueryFirstRecord<Act>(out var found, "SELECT * FROM Acts WHERE Id = ?", data.getLastInsertRowId())!.Name);
        Assert.True(found);
    }

    [Fact]
    public void A_script_runs_every_statement_with_the_same_values()
    {
        data.Execute("""
            INSERT INTO Acts (Id, Name, Note) VALUES (?, 'One; two', ';');  -- a comment; with a semicolon
            ;
            UPDATE Acts SET Fame = ?; PRAGMA user_version;
            /* the end; */
            """, 4);
        // The trigger runs both of its updates: Fame rises from 4 to 5 and Share becomes 0.5.
        data.Execute("UPDATE Acts SET Name = 'Other'");

        var act = Assert.Single(data.Query<Act>("SELECT *, 'x' AS Unknown FROM Acts"));
        Assert.Equal((4, "Other", 5, 0.5f, ";"), (act.id, act.Name, act.Fame, act.Share, act.Note));
    }

    [Fact]
    public void Columns_fill_the_members_of_their_name()
    {
        data.Execute("INSERT INTO Acts (Name, Signed) VALUES ('A', 1), ('B', 2), ('C', 0)");
        var acts = data.Query<Act>("SELECT NAME, signed, Fame, 'x' AS Members, 'x' AS Upper FROM Acts ORDER BY Name");
        // Only 1 is read as true; the 2 of B counts as false.
        Assert.Equal([true, false, false], acts.Select(act => act.Signed));
        // Fame is NULL in these rows and keeps its 7. Share and Note were not asked for, and
        // neither a list nor a property with a private setter is filled from a column.
        Assert.All(acts, act => Assert.Equal((7, null, "none", 0, "untouched"), (act.Fame, act.Share, act.Note, act.Members.Count, act.Upper)));
        Assert.Equal(["A", "B", "C"], data.Query<string>("SELECT Name FROM Acts ORDER BY Name"));

        // Rows from before the new column show its default, 2.
        data.Execute("ALTER TABLE Acts DROP COLUMN Share; ALTER TABLE Acts ADD COLUMN Share REAL DEFAULT 2");
        Assert.All(data.Query<Act>("SELECT * FROM Acts"), act => Assert.Equal(("a;b", 2f), (act.Note, act.Share)));
    }

    [Fact]
    public void Scalars_are_converted_to_what_is_asked_for()
    {
        // No row and NULL give the same: zero for a plain number, null for a text or a nullable.
        Assert.Equal(0, data.ExecuteScalar<int>("SELECT 1 WHERE 0"));
        Assert.Equal(0, data.ExecuteScalar<int>("SELECT NULL"));
        Assert.Null(data.ExecuteScalar<string>("SELECT NULL"));
        Assert.Null(data.ExecuteScalar<int?>("SELECT NULL"));
        // Fractions are cut towards zero, a text counts by its leading digits, and a number too
        // large for an int stops at the largest one.
        Assert.Equal(-2, data.ExecuteScalar<int>("SELECT -2.9"));
        Assert.Equal(12, data.ExecuteScalar<int>("SELECT '12 bars'"));
        Assert.Equal(int.MaxValue, data.ExecuteScalar<int>("SELECT 5000000000"));
        Assert.Equal(DayOfWeek.Friday, data.ExecuteScalar<DayOfWeek>("SELECT ?", DayOfWeek.Friday));
        Assert.Equal(new DateTime(2026, 3, 1), data.ExecuteScalar<DateTime>("SELECT ?", new DateTime(2026, 3, 1)));
        Assert.Equal(2026, data.ExecuteScalar<DateTime>("SELECT '2026-03-01 10:00:00'").Year);
        // Asked for an object, a text that is wholly a number comes back as one: '12' is 12, but
        // '12 bars' stays text.
        Assert.Equal([5, 1.5, 12, "12 bars", null],
            new[] { "5", "1.5", "'12'", "'12 bars'", "NULL" }.Select(value => data.ExecuteScalar<object>("SELECT " + value)));
    }

    [Fact]
    public void A_row_that_breaks_a_constraint_is_left_out_but_a_missing_value_fails()
    {
        data.Execute("INSERT INTO Acts (Id, Name) VALUES (1, 'A')");
        // The second A breaks the UNIQUE rule and is skipped without an exception, and the script
        // goes on to C.
        data.Execute("INSERT INTO Acts (Id, Name) VALUES (2, 'A'); INSERT INTO Acts (Id, Name) VALUES (3, 'C')");
        Assert.Equal([1, 3], data.Query<int>("SELECT Id FROM Acts"));
        Assert.Throws<NotNullException>(() => data.Execute("INSERT INTO Acts (Id) VALUES (9)"));
        Assert.Contains("no such table", Assert.Throws<DatabaseException>(() => data.Query<Act>("SELECT * FROM Nowhere")).Message);
        Assert.Throws<ArgumentException>(() => data.Execute(" \n"));
    }

    [Fact]
    public void Only_what_was_saved_outlives_the_handle()
    {
        data.Execute("INSERT INTO Acts (Name) VALUES ('saved')");
        data.Save();
        data.Execute("INSERT INTO Acts (Name) VALUES ('later')");
        // A commit ends the transaction but doesn't write the file: all three rows can be read
        // here, yet only the one before Save is there after reopening.
        Assert.True(data.BeginTransaction());
        data.Execute("INSERT INTO Acts (Name) VALUES ('inside')");
        data.Commit();
        Assert.Equal(3, data.ExecuteScalar<int>("SELECT count(*) FROM Acts"));
        data.Close();

        using var again = Open();
        Assert.Equal(["saved"], again.Query<string>("SELECT Name FROM Acts"));
    }

    [Fact]
    public void Transactions_inside_one_another_undo_only_their_own()
    {
        var ended = 0;
        data.TransactionEnded += () => ended++;

        Assert.True(data.BeginTransaction());
        // False means that a transaction is open already. This call adds no level, since the
        // single Commit below ends everything.
        Assert.False(data.BeginTransaction());
        data.Execute("INSERT INTO Acts (Name) VALUES ('outer')");
        // BEGIN and ROLLBACK within a script act as an inner level: only 'undone' goes, while
        // 'outer' stays.
        data.Execute("BEGIN TRANSACTION; INSERT INTO Acts (Name) VALUES ('undone'); ROLLBACK;");
        data.Execute("BEGIN; INSERT INTO Acts (Name) VALUES ('kept'); COMMIT;");
        // Saving would write a half-finished transaction, so it is refused until the outermost one
        // has ended.
        Assert.Throws<InvalidOperationException>(data.Save);
        Assert.Equal(0, ended);
        data.Commit();
        Assert.Equal(1, ended);

        data.BeginTransaction();
        data.Execute("DELETE FROM Acts");
        data.Rollback();
        Assert.Equal(["outer", "kept"], data.Query<string>("SELECT Name FROM Acts ORDER BY Id"));
    }

    [Fact]
    public void What_cannot_run_in_a_transaction_saves_first()
    {
        data.Saving += () => data.Execute("INSERT INTO Acts (Name) VALUES ('state')");
        // SQLite can't run VACUUM inside a transaction, so Execute saves first. That raises
        // Saving, and the row added by the handler reaches the file although the test never calls
        // Save.
        data.Execute("VACUUM");
        data.Close();
        using var again = Open();
        Assert.Equal(["state"], again.Query<string>("SELECT Name FROM Acts"));
    }

    [Fact]
    public void A_full_disk_loses_nothing_that_was_saved()
    {
        data.Execute("INSERT INTO Acts (Name) VALUES ('saved')");
        data.Save();
        // A limit on pages stands in for the full disk; 90,000 bytes written as hex are 180,000
        // characters, more than it leaves room for.
        data.Execute("PRAGMA max_page_count=8");
        var full = Assert.Throws<DatabaseException>(() => data.Execute("INSERT INTO Acts (Name, Note) VALUES ('big', hex(zeroblob(90000)))"));
        Assert.Equal(raw.SQLITE_FULL, full.Code);
        data.Close();
        using var again = Open();
        Assert.Equal(["saved"], again.Query<string>("SELECT Name FROM Acts"));
    }

    [Fact]
    public void A_file_that_cannot_be_opened_is_named_and_stays_as_it_was()
    {
        data.Close();
        var whole = File.ReadAllBytes(Path);

        GameManager.pData = "another key";
        AssertRefused("Save 1.db");

        // The right key again, so that the missing half of the file is the only reason for the
        // refusal.
        GameManager.pData = Key;
        File.WriteAllBytes(Path, whole[..(whole.Length / 2)]);
        AssertRefused("Save 1.db");

        File.Delete(Path);
        AssertRefused("Save 1.db");
        // SQLite can create a missing file on opening, which would leave an empty save in place of
        // the lost one.
        Assert.False(File.Exists(Path));

        // Compares the bytes before and after the attempt, with null for a file that doesn't
        // exist. The handle closed above must refuse queries as well.
        void AssertRefused(string named)
        {
            var before = File.Exists(Path) ? File.ReadAllBytes(Path) : null;
            Assert.Contains(named, Assert.Throws<DatabaseException>(Open).Message);
            Assert.Throws<DatabaseException>(() => data.Query<int>("SELECT 1"));
            Assert.Equal(before, File.Exists(Path) ? File.ReadAllBytes(Path) : null);
        }
    }

    [Theory]
    [InlineData("Nothing.db", null)]
    [InlineData("GameData.db", "/sys/kernel")]
    public void A_start_that_cannot_copy_its_file_says_so(string name, string? readOnlyFolder)
    {
        var before = Folders.Data;
        // Nothing.db has no shipped file to copy. GameData.db has one, but on Linux /sys/kernel
        // takes no new files, so there the writing fails.
        Folders.Data = readOnlyFolder is not null && OperatingSystem.IsLinux() ? readOnlyFolder : folder;
        try
        {
            using var handle = new DataService(name);
            // The failure is read without waiting, so it has to be known when Initialize returns,
            // and its message has to name the file.
            Assert.Contains(name, handle.Initialize(name).Exception?.InnerException?.Message ?? "no failure");
            Assert.Throws<DatabaseException>(() => handle.Query<int>("SELECT 1"));
        }
        finally
        {
            Folders.Data = before;
        }
        Assert.False(File.Exists($"{folder}/{name}"));
    }

    [Fact]
    public void A_view_in_a_file_cannot_change_how_files_are_written()
    {
        // The view can be created, but SQLite refuses the call of this function when the view is
        // read.
        data.Execute("CREATE VIEW Strange AS SELECT sqlite3mc_config('default:cipher', 'rc4')");
        Assert.Contains("unsafe", Assert.Throws<DatabaseException>(() => data.ExecuteScalar<string>("SELECT * FROM Strange")).Message);
    }

    [Fact]
    public void A_list_by_name_passes_over_accents_and_capitals()
    {
        foreach (var name in (string[])["Zoe", "Ámbar", "amy", "Ambrose", "Øyen", "Owls", "夜"])
            data.Execute("INSERT INTO Acts (Name) VALUES (?)", name);
        // Compared as plain letters: ambar, ambrose, amy, then owls before oyen. A comparison by
        // bytes would put Zoe before amy and Ámbar after both.
        Assert.Equal(["Ámbar", "Ambrose", "amy", "Owls", "Øyen", "Zoe", "夜"], data.Query<string>("SELECT Name FROM Acts ORDER BY Name COLLATE Alphabet"));
    }

    [Fact]
    public void The_same_seed_gives_the_same_order()
    {
        data.Execute("WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 50) INSERT INTO Acts (Name) SELECT 'Act ' || i FROM n");
        // RANDOM() has to draw from Rand, which is seeded anew before each query. ToArray runs the
        // three queries once, in this order.
        var orders = new[] { 5, 5, 6 }.Select(seed =>
        {
            Rand.Seed(seed);
            return string.Join(',', data.Query<int>("SELECT Id FROM Acts ORDER BY RANDOM()"));
        }).ToArray();
        Assert.Equal(orders[0], orders[1]);
        Assert.NotEqual(orders[0], orders[2]);
    }

    /// <summary>
    /// Opens the file as a new handle with whatever key GameManager.pData holds at the moment. The
    /// caller disposes of it.
    /// </summary>
    private DataService Open()
    {
        var handle = new DataService("PlayerData.db");
        handle.SetDatabase(Path, "/Save 1.db");
        return handle;
    }
}
