namespace KEL;

/// <summary>The career as it was when it was opened last, and the time before, for the day on which its file is damaged.</summary>
internal sealed partial class SaveSlot
{
    private string LastCopy => DatabaseFile + ".bak";
    private string CopyBefore => DatabaseFile + ".bak2";

    /// <summary>The copy of a file that is being opened: it takes the last one's place when the career runs.</summary>
    private string NextCopy => DatabaseFile + ".bak.next";

    private string[] Copies => [LastCopy, CopyBefore];

    /// <summary>The newest copy that is whole.</summary>
    public (string File, Save State)? GoodCopy => Whole(Copies).Cast<(string, Save)?>().FirstOrDefault();

    /// <summary>A whole copy that ends after what the career's file holds: somebody has put an older one in its place.</summary>
    public (string File, Save State)? LaterCopy(Save opened)
    {
        // Each start asks this, so only what is later is read to its end.
        var later = Copies.Where(copy => TryReadDatabase(copy, out var kept) && kept is not null && IsLater(kept, opened));
        return Whole(later).Cast<(string, Save State)?>().MaxBy(copy => DayOf(copy!.Value.State));
    }

    private static IEnumerable<(string File, Save State)> Whole(IEnumerable<string> copies)
    {
        foreach (var copy in copies)
        {
            if (File.Exists(copy) && TryReadDatabase(copy, out var state, isWhole: true) && state is not null)
                yield return (copy, state);
        }
    }

    private static (int, int) DayOf(Save state) => (state.WeekTotal, state.Day);

    /// <summary>Whether one state tells of later days than the other, of the same career.</summary>
    private static bool IsLater(Save one, Save other) => AreSame(one, other) && DayOf(one).CompareTo(DayOf(other)) > 0;

    /// <summary>Old careers have no name of their own.</summary>
    private static bool AreSame(Save one, Save other) => one.gameID == "" || one.gameID == other.gameID;

    /// <summary>Copies a file that has just been checked. The career is played all the same without room for it, and has to have room for its own saves.</summary>
    public void Copy()
    {
        try
        {
            // A log that didn't fit into the file belongs to its career too.
            if (DataService.HasLog(DatabaseFile))
                return;
            if (FreeSpace - new FileInfo(DatabaseFile).Length < DataService.LongestLog)
                Log.Warn($"[Saves] Slot {number} is not copied: the disk is nearly full.");
            else
                Copy(DatabaseFile, NextCopy);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"[Saves] No copy of slot {number} could be made: {failure.Message}");
        }
    }

    /// <summary>Whether the running career's saves fit on the disk for certain.</summary>
    public static bool HasRoom => FreeSpace > DataService.LongestLog;

    /// <summary>How many bytes fit on the disk. A network's disks don't tell: there is room until a file doesn't fit.</summary>
    private static long FreeSpace
    {
        get
        {
            try
            {
                return new DriveInfo(Folders.Data).AvailableFreeSpace;
            }
            catch (Exception failure) when (failure is ArgumentException or IOException or UnauthorizedAccessException)
            {
                return long.MaxValue;
            }
        }
    }

    /// <summary>What the copy was made of has opened.</summary>
    public void KeepCopy()
    {
        if (!File.Exists(NextCopy))
            return;
        try
        {
            // Somebody has put other files in the career's place: what its copies hold exists nowhere else then.
            if (TryReadDatabase(NextCopy, out var opened) && opened is not null)
                PutAsideWhatFollows(opened);
            if (File.Exists(LastCopy))
                File.Move(LastCopy, CopyBefore, overwrite: true);
            File.Move(NextCopy, LastCopy);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"[Saves] The copy of slot {number} could not be kept: {failure.Message}");
        }
    }

    /// <summary>The player wants the career as its older file has it: nothing tells of later days any more.</summary>
    public void ChooseOlder()
    {
        if (!TryReadDatabase(DatabaseFile, out var state) || state is null)
            return;
        PutAsideWhatFollows(state);
        WriteStateFile(Seal(state));
    }

    /// <summary>Copies of later days, and of another career.</summary>
    private void PutAsideWhatFollows(Save opened)
    {
        foreach (var copy in Copies)
        {
            if (TryReadDatabase(copy, out var kept) && kept is not null && (IsLater(kept, opened) || !AreSame(kept, opened)))
                Folders.PutAside(copy);
        }
    }

    /// <summary>Puts a copy in the place of the damaged file, which is kept aside. If it can't be played either, it isn't there to be offered again.</summary>
    public void RestoreCopy(string copy)
    {
        PutDatabaseAside();
        File.Move(copy, DatabaseFile);
        // The file beside it tells of days that are gone.
        if (TryReadDatabase(DatabaseFile, out var state) && state is not null)
            WriteStateFile(Seal(state));
    }

    /// <summary>The running career's file was deleted or replaced by another one: that is kept aside, and the career written out whole.</summary>
    public void WriteAnew()
    {
        Log.Warn($"[Saves] The file of slot {number} is no longer the one that is played: it is written anew.");
        Db.CopyTo(UnfinishedFile);
        PutDatabaseAside();
        File.Move(UnfinishedFile, DatabaseFile);
        Open();
    }

    /// <summary>Puts aside what an earlier version of the game has saved, before it is brought up to date.</summary>
    public void KeepOldFiles()
    {
        Directory.CreateDirectory(Folders.Aside);
        // The log went into the file when the file was checked.
        foreach (var (file, kept) in OldFiles.Where(pair => File.Exists(pair.File)))
            File.Copy(file, kept, overwrite: true);
    }

    /// <summary>The career has opened again in its new form.</summary>
    public void ForgetOldFiles()
    {
        foreach (var (_, kept) in OldFiles.Where(pair => File.Exists(pair.Kept)))
            File.Delete(kept);
    }

    private IEnumerable<(string File, string Kept)> OldFiles =>
        new[] { DatabaseFile, StateFile }.Select(file => (file, $"{Folders.Aside}/Old {Path.GetFileName(file)}"));

    /// <summary>An earlier game was killed while it wrote. Opening the file deletes the journal, but takes nothing of it back: both are kept as they were.</summary>
    private static void KeepHalfWritten(string file)
    {
        var journal = file + "-journal";
        if (!File.Exists(journal) || IsEnded())
            return;
        var kept = $"{Directory.CreateDirectory(Folders.Aside).FullName}/Half-written {Path.GetFileName(file)}";
        File.Copy(file, kept, overwrite: true);
        File.Copy(journal, kept + "-journal", overwrite: true);

        // It is emptied then, or begins with a zero.
        bool IsEnded()
        {
            using var stream = File.OpenRead(journal);
            return stream.ReadByte() <= 0;
        }
    }

    private void PutDatabaseAside()
    {
        foreach (var file in (string[])[DatabaseFile + "-wal", DatabaseFile + "-journal", DatabaseFile])
        {
            if (File.Exists(file))
                Folders.PutAside(file);
        }
    }

    /// <summary>A program killed while it copies must not leave half a database: it would look like a damaged career.</summary>
    private void Copy(string from, string to)
    {
        try
        {
            File.Copy(from, UnfinishedFile, overwrite: true);
            File.Move(UnfinishedFile, to, overwrite: true);
        }
        finally
        {
            File.Delete(UnfinishedFile);
        }
    }
}
