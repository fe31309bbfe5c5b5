/*
 * Carries the player's booked camps from start to result as weeks pass. OnWeekChanged first moves
 * due bookings from Scheduled to InProgress, then hands those that have run their length to
 * ProcessCampResults, which has a song written with a matched partner, derives the rewards from
 * its quality and marks the row Completed. That Status column is what links one week's call to the
 * next. The career type picks the branch: a songwriter writes for an act and is paid, while others
 * write with a songwriter and get no pay.
 */
namespace KEL;

/// <summary>A booked camp begins on its Monday, and is settled on the one after it: a song, a friend, something learned.</summary>
public sealed partial class CampManager
{
    public void OnWeekChanged(int week, int year)
    {
        // Comes before the query below, so that overdue bookings are InProgress when it looks for
        // them. A camp that begins this very week has 0 weeks elapsed and waits for a later turn.
        TurnTable.Settle("week.campsStarting", () => CheckCampsStarting(week, year));
        foreach (var attendance in Db.Query<SongwritingCampAttendance>(
            "SELECT * FROM SongwritingCampAttendance WHERE AttendeeType = 'Player' AND Status = 'InProgress'"))
        {
            var camp = SongwritingCamp.Find(attendance.CampID);
            // A booking whose camp is missing is logged and stays InProgress, so it turns up again
            // next week. Math.Max makes a camp with a Duration of 0 still take one week.
            if (camp is null)
                Log.Warn($"[CampManager] Could not find camp details for CampID: {attendance.CampID}");
            else if (CalculateWeeksElapsed(attendance.ScheduledWeek, attendance.ScheduledYear, week, year) >= Math.Max(camp.Duration, 1))
                TurnTable.Settle("week.campResults", () => ProcessCampResults(attendance.AttendanceID, camp));
        }
    }

    /// <summary>No booked week passes without its camp.</summary>
    internal static void CheckCampsStarting(int week, int year) => Db.Execute("""
        UPDATE SongwritingCampAttendance SET Status = 'InProgress', DateStarted = ?3
        WHERE AttendeeType = 'Player' AND Status = 'Scheduled' AND (ScheduledYear < ?2 OR ScheduledYear = ?2 AND ScheduledWeek <= ?1)
        """, week, year, StoredDate.Today);

    /// <summary>
    /// Counts between the Mondays of both weeks, because subtracting week numbers would go wrong
    /// over a year's end. From week 10 to week 12 of one year is 14 days, so 2.
    /// </summary>
    internal static int CalculateWeeksElapsed(int startWeek, int startYear, int currentWeek, int currentYear) =>
        (GameCalendar.DateOf(currentWeek, currentYear, 1) - GameCalendar.DateOf(startWeek, startYear, 1)).Days / 7;

    private static void ProcessCampResults(int attendanceID, SongwritingCamp camp)
    {
        var isSongwriter = AchievementManager.playerStats.CareerType == CareerKind.Songwriter;
        // For a songwriter the partner is an act and its Id a BandId; otherwise the Id is a
        // SongwriterID. Both end up in MatchedArtistID, and 0 means a made-up name in either case.
        var partner = isSongwriter ? MatchWithArtist(camp) : MatchWithSongwriter();
        var song = PlanSong(camp);
        var id = isSongwriter ? CreateSongForArtist(song, partner.Name, camp) : WriteTogether(song, partner);
        // Thrown before skills, money or the Completed status are touched, so none of them is
        // given for a song that doesn't exist.
        if (id == 0)
            throw new InvalidOperationException("Failed to find created song: " + song.Title);
        Db.Execute("UPDATE Songs SET CreatedAtCamp = 1, CampAttendanceID = ? WHERE SongID = ?", attendanceID, id);

        // Read back from the stored song, since the two ways of writing set the quality
        // differently. Everything below is scored on this one rounded number.
        var quality = (int)MathF.Round(Db.ExecuteScalar<float>("SELECT WrittenQuality FROM Songs WHERE SongID = ?", id));
        var pay = isSongwriter ? CalculateSongwriterPayment(camp.BasePayment, quality) : 0;
        var points = CalculateSkillGains(quality, camp.TalentStrength);
        var genre = RollForGenreUnlock(camp.GenreFocus, quality);
        ApplySkillGains(points);
        var change = isSongwriter ? CalculateRelationshipChange(quality) : GrowCloser(partner, quality);
        if (isSongwriter)
        {
            // GrowCloser has already changed the relationship on the other branch, whereas
            // CalculateRelationshipChange only rolls a number, which must be applied here.
            PlayerActions.updateRelationship(change, partner.Name);
            foreach (var (counter, value) in new[] { ("campsAttended", 1), ("songsWrittenAtCamps", 1), ("earningsFromCamps", pay), ("moneyEarnedWritingSongs", pay) })
                PlayerStatsService.IncrementStat("songwriter." + counter, value);
            PutOut(id, song.Title, partner.Name, quality);
        }
        // PaymentReceived keeps the pay less the manager's part, while the counters, StatsHooks
        // and AddToMoney get the full sum. MeetSongwriter is an argument, so it runs before this
        // UPDATE. It gets a name only for a performer's made-up partner, who can thus become a
        // real contact.
        Db.Execute("""
            UPDATE SongwritingCampAttendance SET Status = 'Completed', DateCompleted = ?, SongCreatedID = ?, MatchedArtistID = ?, MatchedArtistName = ?, ResultQuality = ?,
                SkillPointsGained = ?, RelationshipChange = ?, GenreUnlocked = ?, PaymentReceived = ?, ContactsUnlocked = ? WHERE AttendanceID = ?
            """, StoredDate.Today, id, partner.Id, partner.Name, quality, points, change, genre, pay * (1 - Attributes.ManagersPart()),
            MeetSongwriter(attendanceID, camp, isSongwriter || partner.Id > 0 ? null : partner.Name), attendanceID);

        StatsHooks.OnSongwriterCampAttended(camp.GenreFocus, 1, pay);
        TurnNews.Tell(ResultsNews, attendanceID);
        if (pay > 0)
            Attributes.AddToMoney(pay, Finances.SongwriterFee + song.Title);
    }

    /// <summary>A camp leaves a songwriter in the player's address book, if there is room: whom they wrote with, or somebody else who came.</summary>
    /// <returns>How many were met.</returns>
    private static int MeetSongwriter(int attendanceID, SongwritingCamp camp, string? name)
    {
        // Room is checked first, so a full address book generates nobody.
        if (!ContactLimitHelper.CanAddSongwriter() || !SongwriterGenerator.GenerateSongwriter(Math.Max(camp.MinCareerStage, 1), name, genreSpecialty: camp.GenreFocus))
            return 0;
        // Takes the highest SongwriterID to be the person just generated, so nothing else may add
        // a songwriter between the two calls.
        Db.Execute("""
            INSERT INTO CampContactsUnlocked (AttendanceID, ContactType, ContactName, ContactEntityID, DateUnlocked, WeekUnlocked, YearUnlocked)
            SELECT ?, 'Songwriter', FirstName || ' ' || LastName, SongwriterID, ?, ?, ? FROM Songwriters ORDER BY SongwriterID DESC LIMIT 1
            """, attendanceID, StoredDate.Today, GameManager.week, GameManager.year);
        return 1;
    }

    /// <summary>What reaches a songwriter for the song, as they write today.</summary>
    internal static float ExpectedPay(SongwritingCamp camp) =>
        CalculateSongwriterPayment(camp.BasePayment, CalculateSongQualityForCamp(camp.TalentStrength)) * (1 - Attributes.ManagersPart());

    /// <summary>
    /// Quality 50 pays exactly the base. A base of 1000 pays 1300 at quality 80 and 510 at quality
    /// 1.
    /// </summary>
    internal static int CalculateSongwriterPayment(float basePayment, int songQuality) => (int)MathF.Round((songQuality / 100f + 0.5f) * basePayment);

    /// <summary>
    /// The talent bonus is added to whichever case applies, so the result runs from 2 to 6. Quality
    /// 65 at talent 70 gives 4 + 1 = 5.
    /// </summary>
    internal static int CalculateSkillGains(int songQuality, int talentStrength) =>
        songQuality switch { >= 80 => 5, >= 60 => 4, >= 40 => 3, _ => 2 } + (talentStrength >= 70 ? 1 : 0);

    /// <summary>
    /// The upper end of Rand.Int is exclusive, as PickFrom relies on: quality 85 gives 8 to 14, and
    /// anything under 20 costs 1 to 5.
    /// </summary>
    private static int CalculateRelationshipChange(int songQuality) => songQuality switch
    {
        >= 80 => Rand.Int(8, 15),
        >= 60 => Rand.Int(5, 10),
        >= 40 => Rand.Int(2, 6),
        >= 20 => Rand.Int(-2, 3),
        _ => Rand.Int(-5, 0)
    };

    /// <summary>A step towards a genre that the player doesn't know yet; none when it didn't come to that.</summary>
    private static string? RollForGenreUnlock(string genre, int songQuality)
    {
        // A genre already known skips the roll. The chance is 0.4 times the quality as a fraction:
        // 30% at quality 75, 40% at 100.
        if (PlayerActions.getGenreProgress(genre) || Rand.Real(0, 1) >= songQuality / 100f * 0.4f)
            return null;
        PlayerActions.updateGenreProgress(genre, 1);
        return genre;
    }

    /// <summary>What the points of a camp are spent on.</summary>
    internal static (int Lyrics, int Melody, int Songwriting) SkillsFor(int points) => (points / 2, points / 2, points / 3);

    /// <summary>What of them the player can still learn; empty for whoever writes as well as can be.</summary>
    internal static string Lessons(int points)
    {
        // Whole-number division drops remainders: 5 points become 2, 2 and 1, and 2 points become
        // 1, 1 and 0.
        var (lyrics, melody, songwriting) = SkillsFor(points);
        var player = Db.QueryFirstRecord<BandMembers>("SELECT lyrics, melody, songwriting FROM bandmembers WHERE player = 1") ?? new();
        (string Skill, int Gain, float Now)[] taught =
            [("Lyrics", lyrics, player.lyrics), ("Melody", melody, player.melody), ("Songwriting", songwriting, player.songwriting)];
        // Each gain is cut to the room left below 100, so a skill of 99.5 with a gain of 2 shows
        // +0.5. A skill with no room is left out.
        return string.Join(", ", from lesson in taught
                                 let left = MathF.Round(Math.Min(lesson.Gain, 100 - lesson.Now), 1)
                                 where left > 0
                                 select $"{lesson.Skill} +{left}");
    }

    private static void ApplySkillGains(int skillPoints)
    {
        var (lyrics, melody, songwriting) = SkillsFor(skillPoints);
        // Caps at 100 just as Lessons does; change both together, or the screen will promise
        // something else than the camp gives.
        Db.Execute(
            "UPDATE bandmembers SET lyrics = MIN(100, lyrics + ?), melody = MIN(100, melody + ?), songwriting = MIN(100, songwriting + ?) WHERE player = 1",
            lyrics, melody, songwriting);
    }

    /// <summary>By how much writing together brought the player closer to a songwriter whom they know.</summary>
    private static int GrowCloser(Collaborator partner, int quality)
    {
        if (partner.Id == 0)
            return 0;
        PlayerActions.UpdateSongwriterRelationship(partner.Id, quality);
        // Closeness was read when the partner was matched, so the difference must be taken after
        // the update. It covers whatever changed the value since then, not just this call.
        return (int)MathF.Round(PlayerActions.GetSongwriterRelationshipValue(partner.Id) - partner.Closeness);
    }
}
