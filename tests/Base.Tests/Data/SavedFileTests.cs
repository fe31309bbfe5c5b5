/*
 * Checks that a career opens whole, with the right day, whatever mix of database file and
 * write-ahead log lies in its folder. Play writes ten days and keeps the bytes of both files after
 * each; the tests put chosen pairs back on the disk and let OpenedDay open them and say which day
 * they hold. Other tests cover a file of an earlier library and the encryption of a plain one.
 * Each test case has a temporary folder of its own, which the constructor also sets as the static
 * data folder.
 */
namespace KEL.Tests;

/// <summary>A career's file and its log are copied, put back and mixed up by backups, synchronisers and other devices.</summary>
public sealed class SavedFileTests : IDisposable
{
    private const int Days = 10;

    private readonly string folder = Directory.CreateTempSubdirectory("backline").FullName;

    private string Career => folder + "/Save 1.db";
    /// <summary>
    /// SQLite finds a log by this name alone, the database's full name with "-wal" behind it.
    /// </summary>
    private string CareerLog => Career + "-wal";

    /// <summary>
    /// SetDatabase is given no key, so the one set here has to match the key that Play passes to
    /// OpenInEditor.
    /// </summary>
    public SavedFileTests() => (GameManager.pData, Folders.Data) = ("key", folder);

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void A_career_of_the_earlier_library_goes_on_from_what_a_killed_game_has_left()
    {
        // Both files are copied before opening, since opening a database can fold its log into it
        // and change the pair.
        var earlier = Path.Combine(ShippedWorld.Content, "../tests/Base.Tests/Data/Files/Earlier.db");
        File.Copy(earlier, Career);
        File.Copy(earlier + "-wal", CareerLog);
        using var data = new DataService("");
        data.SetDatabase(Career, "Save 1.db");
        Assert.Equal([1, 2], data.Query<int>("SELECT Day FROM Days"));
        Assert.True(data.IsWhole());
    }

    /// <summary>As the oldest careers are. The page sizes are others than an encrypted file's.</summary>
    [Theory]
    [InlineData(1024)]
    [InlineData(8192)]
    public void A_plain_file_gets_a_key_and_keeps_its_rows(int pageSize)
    {
        // A file of no bytes is a valid empty SQLite database.
        File.Create(folder + "/Save 1.bytes").Dispose();
        using var data = new DataService("");
        data.OpenInEditor(folder + "/Save 1.bytes", "", "");
        // The page size has to be settled before the table is made.
        data.Execute($"PRAGMA page_size={pageSize}; VACUUM; CREATE TABLE Days (Day INTEGER); INSERT INTO Days VALUES (1), (2)");
        data.Save();
        data.Close();
        // One page holds the schema and one the table, so 1024 gives 2048 bytes. It also shows
        // that the rows are in the file itself.
        Assert.Equal(pageSize * 2, new FileInfo(folder + "/Save 1.bytes").Length);

        // The key has quotes, a blank, & and ?, which would break it if it were put unescaped into
        // SQL or a URI.
        Assert.True(data.EncryptDatabase("Save 1.bytes", "Save 1.db", "it's a \"key\" & more?"));
        data.OpenInEditor(Career, "", "it's a \"key\" & more?");
        Assert.Equal([1, 2], data.Query<int>("SELECT Day FROM Days"));
        Assert.True(data.IsWhole());
    }

    [Fact]
    public void Every_file_is_whole_beside_every_log()
    {
        var moments = Play();
        for (var file = 0; file < Days; file++)
        {
            for (var log = 0; log < Days; log++)
            {
                File.WriteAllBytes(Career, moments[file].File);
                File.WriteAllBytes(CareerLog, moments[log].Log);
                var day = OpenedDay();
                // A log goes on where its own file ends; beside any other one that file is the career.
                var written = moments[file].WrittenDay;
                // File of day 4 with log of day 5: both follow the checkpoint of day 3, so day 5
                // opens. With the log of day 7, which follows day 6, the file's own day 3 opens.
                Assert.Equal(written == moments[log].WrittenDay ? log + 1 : written, day);
            }
        }
    }

    [Fact]
    public void A_log_with_another_key_is_put_aside_and_never_lost()
    {
        var strange = Play()[^1].Log;
        File.Delete(Career);
        var own = Play()[^1].File;
        // The second round shows that a log put aside does not overwrite the one before it. Day 9
        // is the last that reached the file.
        for (var time = 1; time <= 2; time++)
        {
            File.WriteAllBytes(Career, own);
            File.WriteAllBytes(CareerLog, strange);
            Assert.Equal(9, OpenedDay());
            Assert.Equal(time, Directory.GetFiles(Folders.Aside).Count(file => new FileInfo(file).Length == strange.Length));
        }
    }

    [Fact]
    public void A_file_that_was_copied_while_it_was_written_is_not_whole()
    {
        var moments = Play();
        var (before, after) = (moments[0].File, moments[^1].File);
        // The front half is from day 1, the rest from day 10. It must still open, and only IsWhole
        // tells.
        File.WriteAllBytes(Career, [.. before[..(before.Length / 2)], .. after[(before.Length / 2)..]]);
        using var data = new DataService("");
        data.SetDatabase(Career, "Save 1.db");
        Assert.False(data.IsWhole());
    }

    /// <summary>Saves day after day; every third goes into the file. What lies on the disk is taken down after each.</summary>
    private List<(byte[] File, byte[] Log, int WrittenDay)> Play()
    {
        var moments = new List<(byte[], byte[], int)>();
        using var data = new DataService("");
        File.Create(Career).Dispose();
        data.OpenInEditor(Career, "", "key");
        data.Execute("CREATE TABLE Days (Id INTEGER PRIMARY KEY, Day INTEGER, Text TEXT)");
        data.Save();
        data.SetDatabase(Career, "Save 1.db");
        var written = 0;
        for (var day = 1; day <= Days; day++)
        {
            // Every older row is set to the new day too, so a page from another day shows up as a
            // second value. The random text, 1800 characters a row, spreads the rows over many
            // pages.
            data.Execute("UPDATE Days SET Day = ?1; INSERT INTO Days (Day, Text) SELECT ?1, hex(randomblob(900)) FROM pragma_function_list LIMIT 20", day);
            // The checkpoint moves the log into the file on days 3, 6 and 9, so the written day
            // runs 0, 0, 3, 3, 3, 6, 6, 6, 9, 9.
            if (day % 3 == 0)
                data.Execute("PRAGMA wal_checkpoint");
            else
                data.Save();
            if (day % 3 == 0)
                written = day;
            // Read while the database is still open, because closing it may fold the log into the
            // file and remove it.
            moments.Add((SaveFiles.Read(new(Career)), File.Exists(CareerLog) ? SaveFiles.Read(new(CareerLog)) : [], written));
        }
        return moments;
    }

    /// <summary>The one day that all rows tell of.</summary>
    private int OpenedDay()
    {
        using var data = new DataService("");
        data.SetDatabase(Career, "Save 1.db");
        Assert.True(data.IsWhole());
        var days = data.Query<int>("SELECT DISTINCT Day FROM Days");
        Assert.True(days.Count < 2, "The days are mixed up.");
        // An empty table gives 0, the same as the written day before the first checkpoint.
        return days.FirstOrDefault();
    }
}
