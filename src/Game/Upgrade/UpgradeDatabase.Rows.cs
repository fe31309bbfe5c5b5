namespace KEL;

/// <summary>Rows that earlier versions of the game wrote in another way.</summary>
public partial class UpgradeDatabase
{
    /// <summary>The step to version 207. What is found later is a step of its own: rows of today's careers are left alone.</summary>
    private static void MendRows()
    {
        MendDates();
        MendWeeks();
        LabelMending.CompleteLabelRecords();
        Sleeves.KeepEarlier();
        EarlierShows.Complete();
        MediaPromotion.RenameBookings();

        // A campaign that had faded once held its album back.
        Db.Execute("UPDATE Discs SET AlbumHype = NULL WHERE AlbumHype < 1; UPDATE Songs SET AlbumHype = NULL WHERE AlbumHype < 1");

        // Remixes once had a chart entry of their own.
        Db.Execute("""
            UPDATE SongRemixes SET countsTowardOriginal = 1, isSeparateChartEntry = 0, chartTreatment = ?, chartTreatmentReason = 'Version of the same song'
            WHERE COALESCE(countsTowardOriginal, 0) <> 1
            """, RemixChartingService.CountsTowardOriginal);

        // A song with guests once told only by the title of which song it is a version.
        Db.Execute("""
            UPDATE Songs SET OriginalSongRowid = o.SongID FROM Songs o
            WHERE Songs.Player = 1 AND Songs.FeaturedArtists = 1 AND Songs.OriginalSongRowid IS NULL AND o.Band = Songs.Band AND o.Song = Songs.OriginalTitle AND o.SongID < Songs.SongID
            """);
        MendCredits();

        // Festivals came later than the first careers.
        if (Db.ExecuteScalar<int>("SELECT COUNT(*) FROM FestivalInstances") == 0)
            FestivalManager.GenerateFestivalInstances();
    }

    /// <summary>The player stands on a song under the act's name, whoever sings it.</summary>
    private static void MendCredits()
    {
        // Whoever bore their own name once lost what they had produced for others to those who sing it.
        foreach (var table in (string[])["Songs", "SongsArchive"])
        {
            Db.Execute($"""
                UPDATE {table} SET ProducerName = ? WHERE PlayerProduced = true AND ProducerName = Band OR Player = true AND ProducerName IN (SELECT name FROM bandmembers WHERE player = true)
                """, GameManager.bandName);
        }

        // A producer's client has written the song, and a cover whoever sang it first.
        Db.Execute("""
            UPDATE Songs SET SongwriterName = CASE WHEN PlayerProduced = true THEN Band ELSE ? END WHERE Player = true AND PlayerWritten = true AND COALESCE(SongwriterName, '') = '';
            UPDATE Songs SET SongwriterName = (SELECT Band FROM AllSongs o WHERE o.SongID = Songs.OriginalSongRowid) WHERE Player = true AND Cover = true AND COALESCE(SongwriterName, '') = ''
            """, GameManager.bandName);

        // What such a song has won since counts, too.
        var won = Awards.Winners().Count(winner => winner.DiscFormat == "Single" && Db.ExecuteScalar<bool>("""
            SELECT EXISTS (SELECT 1 FROM AllDiscs d JOIN AllSongs s ON s.SongID IN (SELECT SongID FROM AllSongsDiscs WHERE DiscID = d.DiscID UNION SELECT SongID FROM AllSongsDiscsNPCs WHERE DiscID = d.DiscID)
                WHERE d.Artist = ? AND d.Title = ? AND d.DiscFormat = 'Single' AND s.ProducerName = ?)
            """, winner.Nominee, winner.DiscTitle, GameManager.bandName));
        const string stat = "producer.producedAwardWinner";
        if (won > PlayerStatsService.GetInt(stat, 0))
            PlayerStatsService.SetStat(stat, won);
    }

    /// <summary>Awards that anybody can win once named a country or a genre. What is only a part of a name comes after the whole ones.</summary>
    private static readonly (string From, string To)[] awardNames =
    [
        ("British Dance Act", "Dance Act of the Year"), ("British Female Artist", "Female Artist of the Year"),
        ("British Male Artist", "Male Artist of the Year"), ("British ", ""), ("International Guest of Honour", "Guest of Honour"),
        ("Voice of Europe", "Voice"), ("European Artist of the Year", "Artist of the Year"), ("Best Visiting Act", "Best-Loved Act"),
        ("Visita del Año", "Sonido del Año"), ("Best Latin Rap Single", "Best Latin Single"), ("Best Words to a Beat", "Best-Written Dance Song")
    ];

    /// <summary>The catalogue is asked for awards and labels by the names that the career has of them.</summary>
    private static void FollowNames()
    {
        foreach (var (from, to) in awardNames)
        {
            foreach (var (table, column) in ((string, string)[])[("Nominees", "Award"), ("awardbribes", "Award"), ("VedizaQueue", "stringToMatch")])
                Db.Execute($"UPDATE {table} SET {column} = REPLACE({column}, ?1, ?2) WHERE instr({column}, ?1) > 0", from, to);
        }

        const string before = "Hanbit Media", today = "Kkachi Media";
        (string, string)[] places =
        [
            ("recordlabels", "Name"), ("bands", "company"), ("Contracts", "RecordLabel"), ("StreamingPlatformContracts", "RecordLabel")
        ];
        foreach (var (table, column) in places)
            Db.Execute($"UPDATE {table} SET {column} = ? WHERE {column} = ?", today, before);
        if (Attributes.recordLabel == before)
            Attributes.recordLabel = ContractManager.playerContract.RecordLabel = today;

        // The tables have had today's names since version 204, the player's own genre hadn't.
        if (Catalogue.ExecuteScalar<int>("SELECT COUNT(*) FROM genres WHERE genre = ?", Attributes.genre) == 0)
            Attributes.genre = TodaysGenre(Attributes.genre);
    }

    /// <summary>What the installed version offers in another way, or not any more: nothing changes while it is the same.</summary>
    private static void FollowCatalogue(DataService template)
    {
        FestivalManager.CancelLostSets();
        CampManager.LearnOfNewCamps(template);

        // A studio keeps the upkeep of the day on which it was built. Those that cost less by now do so for everybody.
        foreach (var level in Catalogue.Query<StudioUpgradeLevel>("SELECT * FROM StudioUpgradeLevels"))
            Db.Execute("UPDATE PlayerStudio SET MonthlyMaintenanceCost = ?1 WHERE CurrentLevel = ?2 AND MonthlyMaintenanceCost > ?1", level.MonthlyMaintenanceCost, level.Level);
    }
}
