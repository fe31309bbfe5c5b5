namespace KEL.Desktop.Tests;

/// <summary>What a career has behind it when a test begins, without the weeks that would lead there.</summary>
internal static class Given
{
    private const int Loud = 5;

    /// <summary>The player is so well known, from 0 to 100, everywhere.</summary>
    public static void Fame(int popularity) => Db.Execute($"UPDATE bandmembers SET {string.Join(", ", Regions.Codes.Select(region => $"{region}Pop = {popularity}"))}");

    /// <summary>Three others play with the player, as well as they do.</summary>
    public static void Band()
    {
        var columns = Db.Query<string>("SELECT name FROM pragma_table_info('bandmembers')");
        (string Name, string Gender, string Role)[] mates = [("Wren Calder", "Female", "Guitarist"), ("Otis Marlow", "Male", "Drummer"), ("Pia Sandoval", "Female", "Keyboardist")];
        foreach (var (at, mate) in mates.Index())
        {
            var values = columns.Select(column => column switch { "name" => "?1", "gender" => "?2", "role" => "?3", "bandpos" => "?4", "player" or "CharID" => "0", _ => column });
            Db.Execute($"INSERT INTO bandmembers ({string.Join(", ", columns)}) SELECT {string.Join(", ", values)} FROM bandmembers WHERE player = 1", mate.Name, mate.Gender, mate.Role, at + 2);
        }
        Attributes.getAbility();
    }

    /// <summary>The player has written these songs and recorded them.</summary>
    public static void Songs(params string[] titles)
    {
        foreach (var title in titles)
            Song(title);
    }

    /// <returns>Its id.</returns>
    public static int Song(string title, float quality = 70, bool isRecorded = true, string genre = "Pop")
    {
        Db.Execute("""
            INSERT INTO Songs (Band, Player, Song, Genre, Subject, ThemeID, SongLength, Energy, WrittenQuality, ThemeRating, Single, EP, Album, Recorded, RecordedQuality, ownsMasters, RecordCompanyId)
            VALUES (?, 1, ?, ?, 'Trains', 4, 204, 60, ?, 80, 0, 0, 0, ?, ?, ?, ?)
            """, GameManager.bandName, title, genre, quality, isRecorded, isRecorded ? quality : 0, isRecorded ? true : null, isRecorded ? 0 : null);
        return (int)Db.getLastInsertRowId();
    }

    /// <summary>The player has planned a record for the Friday of this week, in the whole world. Songs that don't exist yet are recorded for it.</summary>
    /// <returns>Its id.</returns>
    public static int Plan(string format, string title, int week, params string[] songs)
    {
        var disc = PlayerActions.AddSong(new ReleaseOrder
        {
            Type = format, Title = title, SongIDs = [.. songs.Select(song => Find(song) is var id and > 0 ? id : Song(song, 85))],
            Date = GameCalendar.DateOf(week, 1, 5), Platforms = ["Ruveveriv", "RevOdari", "ZizivEzive"],
            Regions = Regions.Codes.ToDictionary(code => code, code => new RegionOrder("Full Release", code is "USA" or "UK" or "EU" ? Loud : 0)),
        });
        Assert.NotEqual(0, disc);
        return disc;

        static int Find(string song) => Db.ExecuteScalar<int>("SELECT SongID FROM Songs WHERE Band = ? AND Song = ?", GameManager.bandName, song);
    }

    /// <summary>The player has had a single out for some weeks.</summary>
    /// <returns>Its id.</returns>
    public static int Single(string title)
    {
        var song = Song(title, 72);
        Db.Execute("UPDATE Songs SET Released = 1, Single = 1, SingleTitle = Song WHERE SongID = ?", song);
        Db.Execute("""
            INSERT INTO Discs (Title, Artist, Genre, DiscFormat, Player, Released, isApproved, ownsMasters, musicvideo, tracks, Wks, weekRelease, yearRelease, Quality) VALUES (?, ?, 'Pop', 'Single', 1, 1, 1, 1, 0, 1, 3, 1, 1, 72)
            """, title, GameManager.bandName);
        var single = (int)Db.getLastInsertRowId();
        Db.Execute("INSERT INTO songsdiscs (DiscID, SongID, TrackNumber) VALUES (?, ?, 1)", single, song);
        return single;
    }

    /// <summary>Somebody experienced works for the player.</summary>
    public static void Manager()
    {
        Db.Execute("INSERT INTO Managers (FirstName, LastName, Level, Gender, CutPercentage, WeeklySalary, Affiliation) VALUES ('Magda', 'Sorrell', 3, 'Female', 15, 2500, 'independent')");
        ManagerHiring.Hire((int)Db.getLastInsertRowId());
    }

    /// <summary>All that this act has made is the player's.</summary>
    public static void CatalogueOf(string act) =>
        Db.Execute("UPDATE Songs SET Band = ?1, Player = 1, SongLength = 200 WHERE Band = ?2; UPDATE Discs SET Artist = ?1, Player = 1 WHERE Artist = ?2", GameManager.bandName, act);
}
