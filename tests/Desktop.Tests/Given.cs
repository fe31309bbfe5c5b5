/*
 * Puts a running career into a wanted state, partly by writing rows into its database and partly
 * through the game's own calls for hiring, releases and labels. The rows carry the current band's
 * name, so a career must have begun. The small helpers can be used alone; Years puts most of them
 * together, in an order that matters, because later steps read what earlier ones wrote. The
 * helpers that return an id read it straight after the insert, before another insert can change
 * it.
 */
namespace KEL.Desktop.Tests;

/// <summary>What a career has behind it when a test begins, without the weeks that would lead there.</summary>
internal static class Given
{
    /// <summary>
    /// The second value in a region's order for USA, UK and EU; the other regions get 0.
    /// </summary>
    private const int Loud = 5;

    /// <summary>The player is so well known, from 0 to 100, everywhere.</summary>
    public static void Fame(int popularity) =>
        Db.Execute($"UPDATE bandmembers SET {string.Join(", ", Regions.Codes.Select(region => $"{region}Pop = {popularity}"))}");

    /// <summary>Others play with the player, as well as they do.</summary>
    /// <param name="members">With the player.</param>
    public static void Band(int members = 4)
    {
        // Read from the table itself, so the copy below takes in columns that are added later.
        var columns = Db.Query<string>("SELECT name FROM pragma_table_info('bandmembers')");
        (string Name, string Gender, string Role)[] mates =
        [
            ("Wren Calder", "Female", "Guitarist"), ("Otis Marlow", "Male", "Drummer"),
            ("Pia Sandoval", "Female", "Keyboardist"), ("Ike Farrow", "Male", "Bassist")
        ];
        // The player counts as a member: 4 adds the first three mates, 1 adds nobody, and above 5
        // there are no more to add.
        foreach (var (at, mate) in mates.Take(members - 1).Index())
        {
            // A column that stands for itself copies the player's value. Only who the mate is gets
            // replaced, and the mark of the player and the character's id become 0.
            var values = columns.Select(column => column switch
            {
                "name" => "?1",
                "gender" => "?2",
                "role" => "?3",
                "bandpos" => "?4",
                "player" or "CharID" => "0",
                _ => column
            });
            // The player's row is the source, so it must exist. The first mate gets position 2,
            // the next 3.
            Db.Execute($"INSERT INTO bandmembers ({string.Join(", ", columns)}) SELECT {string.Join(", ", values)} FROM bandmembers WHERE player = 1",
                mate.Name, mate.Gender, mate.Role, at + 2);
        }
        // Comes after the last insert, so that the new mates are there when the ability is asked
        // for.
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
        // A song that is only written gets a recorded quality of 0 and neither masters nor a
        // company. A recorded one is as good as it was written, belongs to the player and has
        // company 0.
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
        // Goes through the game's own order instead of writing rows. A song found by its title is
        // used as it is; otherwise the search gives 0 and a recorded one of quality 85 is made.
        // The date is day 5 of the week in year 1.
        var disc = PlayerActions.AddSong(new ReleaseOrder
        {
            Type = format, Title = title, SongIDs = [.. songs.Select(song => Find(song) is var id and > 0 ? id : Song(song, 85))],
            Date = GameCalendar.DateOf(week, 1, 5), Platforms = ["Ruveveriv", "RevOdari", "ZizivEzive"],
            Regions = Regions.Codes.ToDictionary(code => code, code => new RegionOrder("Full Release", code is "USA" or "UK" or "EU" ? Loud : 0)),
        });
        // An order that gives no id fails here, and not later in a test that waits for the
        // release.
        Assert.NotEqual(0, disc);
        return disc;

        // Only songs of the player's band count, so the same title by another act isn't taken.
        static int Find(string song) => Db.ExecuteScalar<int>("SELECT SongID FROM Songs WHERE Band = ? AND Song = ?", GameManager.bandName, song);
    }

    /// <summary>The player has had a single out for some weeks.</summary>
    /// <returns>Its id.</returns>
    public static int Single(string title)
    {
        var song = Song(title, 72);
        // The song itself must be marked as released too, as the disc below is a row of its own.
        Db.Execute("UPDATE Songs SET Released = 1, Single = 1, SingleTitle = Song WHERE SongID = ?", song);
        Db.Execute("""
            INSERT INTO Discs (Title, Artist, Genre, DiscFormat, Player, Released, isApproved, ownsMasters, musicvideo, tracks, Wks, weekRelease, yearRelease, Quality) VALUES (?, ?, 'Pop', 'Single', 1, 1, 1, 1, 0, 1, 3, 1, 1, 72)
            """, title, GameManager.bandName);
        // Has to be read before the next insert, which would put its own id in this place.
        var single = (int)Db.getLastInsertRowId();
        Db.Execute("INSERT INTO songsdiscs (DiscID, SongID, TrackNumber) VALUES (?, ?, 1)", single, song);
        return single;
    }

    /// <summary>Somebody experienced works for the player.</summary>
    public static void Manager()
    {
        Db.Execute("INSERT INTO Managers (FirstName, LastName, Level, Gender, CutPercentage, WeeklySalary, Affiliation) VALUES ('Magda', 'Sorrell', 3, 'Female', 15, 2500, 'independent')");
        // The new row only offers a manager; the game's hiring makes them the player's.
        ManagerHiring.Hire((int)Db.getLastInsertRowId());
        // The header is brought up to date by hand, since no screen has led here.
        UIMaster.updateHeaderUI();
    }

    /// <summary>All that this act has made is the player's.</summary>
    public static void CatalogueOf(string act) =>
        Db.Execute("UPDATE Songs SET Band = ?1, Player = 1, SongLength = 200 WHERE Band = ?2; UPDATE Discs SET Artist = ?1, Player = 1 WHERE Artist = ?2",
            GameManager.bandName, act);

    /// <summary>
    /// Four years lie behind the player: a band of four, the records of two stars with all that they reached, prizes, tours, a
    /// manager, and a label with acts.
    /// </summary>
    public static void Years()
    {
        const int years = 4;
        // The world keeps its dates; the career began earlier.
        foreach (var shift in Db.Query<string>("""
            SELECT 'UPDATE ' || m.name || ' SET ' || group_concat(p.name || ' = ' || p.name || ' + ?1', ', ') FROM sqlite_master m, pragma_table_info(m.name) p
            WHERE m.type = 'table' AND p.type LIKE 'INT%' AND p.name LIKE '%Year%' AND p.name NOT LIKE 'LastYear%' AND p.name <> 'RealYear' GROUP BY m.name
            """))
        {
            // Each statement moves the year columns of one table. With a whole-number column
            // YearBegin, tours would get "UPDATE tours SET YearBegin = YearBegin + ?1", with 4 for
            // ?1.
            Db.Execute(shift, years);
        }
        // The start moves back by the 4 years that the game's year moves on, so their sum stays
        // the same. The total of weeks grows by 52 × 4 = 208.
        Db.Execute("UPDATE DatabaseSettings SET SettingValue = SettingValue - ? WHERE SettingName = 'StartYear'", years);
        (GameManager.year, GameManager.weekTotal) = (GameManager.year + years, GameManager.weekTotal + 52 * years);

        // Fame comes before the band, because the mates are copied from the player's row together
        // with its popularity.
        Fame(85);
        Band();
        Manager();
        PlayerActions.MoveTo("Mansion");
        (Attributes.money, LevelsManager.CurrentLevel, LevelsManager.LevelValue) = (7_600_000, LevelsManager.Level.Superstar, 9);
        // The six acts with the most released records, equals in order of name. The first two lend
        // the player their catalogue, the others sign with the label at the end.
        var stars = Db.Query<string>(
            "SELECT Artist FROM Discs WHERE Released = 1 AND Artist IN (SELECT name FROM bands) GROUP BY Artist ORDER BY COUNT(*) DESC, Artist LIMIT 6");
        // Must come before the prizes, which are given to records that are already the player's.
        // Fewer than two acts would fail here.
        foreach (var star in stars[..2])
            CatalogueOf(star);
        // The id spreads the prizes over years 1 to 4, and two of three are won: record 7 gets
        // year 1 + 7 % 4 = 4 and wins, as 7 % 3 is 1; record 9 gets year 2 and only a nomination.
        Db.Execute($"""
            INSERT INTO nominees (Award, Awardshow, Year, Nominee, Winner, DiscTitle, DiscFormat)
            SELECT 'Buzz of the Year', 'Buzz Factor Awards', 1 + DiscID % {years}, Artist, DiscID % 3 > 0, Title, DiscFormat FROM Discs WHERE Player = 1 AND Released = 1
            """);
        for (var year = 1; year <= years; year++)
        {
            // One tour for each year, marked as past, with venue sizes rising from 0 to 3.
            Db.Execute("INSERT INTO tours (Tour, WeekBegin, YearBegin, TourLength, VenueSize, Ticket1, Ticket2, Ticket3, AmtPresale, PastTour) VALUES (?, 20, ?, 4, ?, 40, 60, 90, 0.5, 1)",
                $"The Long Way Round {year}", year, year - 1);
            // Must follow the tour's insert directly, as the last row's id ties the shows to it.
            // The sixteen values make four shows a week in weeks 20 to 23, on days 3 to 6: value 6
            // gives week 21, day 5 and venue 43.
            Db.Execute("""
                INSERT INTO shows (tourid, week, year, day, venueid, attendance, revenue, cost, pastEvent, GeneralTier1, GeneralTier2, GeneralTier3, rating)
                SELECT last_insert_rowid(), 20 + value / 4, ?, 3 + value % 4, 1 + 7 * value, 4200, 168000, 61000, 1, 3000, 900, 300, 71 FROM json_each('[0,1,2,3,4,5,6,7,8,9,10,11,12,13,14,15]')
                """, year);
        }
        Songs("The Kettle Knows", "Somebody Else's Umbrella", "A Chair for the Drummer");
        // One song stays unrecorded, so that the career has both kinds.
        Song("Not Yet", isRecorded: false);
        Db.Execute("""
            INSERT INTO merchinventory (ProductName, ProductType, isProduct, isActive, SetPrice, MarketValue, Demand, Popularity, UnitsSold, RemainingInventory, Weeks) VALUES
                ('The Long Way Shirt', 'Shirt', 1, 1, 25, 25, 0.5, 1, 239303, 90000, 22), ('Kettle Beanie', 'Beanie', 1, 1, 18, 18, 0.4, 1, 11682, 40000, 9)
            """);
        // The two stars whose records became the player's are left out, so only the remaining acts
        // sign.
        Label(stars[2..]);
    }

    /// <summary>The player owns a label, and these acts of the world have signed there.</summary>
    public static void Label(params IReadOnlyList<string> acts)
    {
        // The label has to be founded first: the update below finds it by its owner, and its id is
        // read from the current label.
        PlayerLabelManager.Instance.Found("Lantern House", ["Pop", "Indie", "Soul"], "USA", "record-vinyl");
        Db.Execute("UPDATE recordlabels SET Finances = 2400000, LabelLevel = 5, LabelReputation = 60 WHERE isPlayerOwned = 1");
        var label = int.Parse(LabelManagerHelper.CurrentLabelFromDatabase!.Id);
        foreach (var act in acts)
        {
            // The company is linked by name, so this must stay the same as the name given at the
            // founding.
            Db.Execute("UPDATE bands SET company = 'Lantern House' WHERE name = ?", act);
            // The name alone makes no contract. This one ties the act's id to the label's, so an
            // act must be one of the bands in the world.
            ProposedSongsManager.CreatePlayerNPCContract(0, Db.ExecuteScalar<int>("SELECT BandId FROM bands WHERE name = ?", act),
                label, 50_000, 0.2f, 2, 24, "Standard Deal");
        }
    }
}
