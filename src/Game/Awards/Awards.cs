namespace KEL;

/// <summary>
/// The award shows. On a show's nomination day its nominees and winners are picked from what the world has released; the
/// night itself only opens the envelopes.
/// </summary>
public static partial class Awards
{
    private const int BanWeeks = 150;

    static Awards() => GameManager.OnLeaveCareer(() => (isPlayerNominated, isPlayerPerformanceInvited, isBannedfromAwardshow) = (false, false, false));

    /// <summary>The pass has named the player's act.</summary>
    public static bool isPlayerNominated { get; private set; }

    public static bool isPlayerPerformanceInvited { get; private set; }

    /// <summary>The player's own releases don't count for the show that is being settled.</summary>
    public static bool isBannedfromAwardshow { get; private set; }

    /// <summary>A show's nomination day. The text tells of it, and is empty when nobody is nominated.</summary>
    public static string getNominees(Awardshows aData) => GetNomineesOptimized(aData);

    public static string GetNomineesOptimized(Awardshows aData)
    {
        Log.Info($"Awards Processing Started: {DateTime.Now:HH:mm:ss.fff}");
        (isPlayerNominated, isPlayerPerformanceInvited) = (false, false);
        isBannedfromAwardshow = IsBanned(aData.Awardshow);
        var message = "";
        Db.InTransaction(() =>
        {
            PickNominees(aData);
            message = Announce("Nominees", aData, "");
            if (IsForPlayersGenre(aData))
                performanceCheck(aData);
            if (isPlayerNominated && !isPlayerPerformanceInvited)
                Invite(aData, "Award Nomination");
        });
        return message;
    }

    /// <summary>Replaces the nominees of their show and year.</summary>
    public static void BatchInsertNominees(List<NomineeData> nominees)
    {
        if (nominees is not [var first, ..])
            return;
        Db.InTransaction(() =>
        {
            Db.Execute("DELETE FROM Nominees WHERE Awardshow = ? AND Year = ?", first.Awardshow, first.Year);
            Db.Execute($"""
                INSERT INTO Nominees (Award, Awardshow, Year, Nominee, Winner, Rating, DiscTitle, DiscFormat, Collaborators, Payola)
                VALUES {string.Join(", ", nominees.Select(_ => "(?, ?, ?, ?, ?, ?, ?, ?, ?, ?)"))}
                """,
                [.. nominees.SelectMany(entry => new object?[]
                {
                    entry.Award, entry.Awardshow, entry.Year, entry.Nominee, entry.Winner,
                    entry.Rating, entry.DiscTitle, entry.DiscFormat, entry.Collaborators, entry.Payola
                })]);
        });
        Log.Info($"Successfully batch inserted {nominees.Count} nominees for {first.Awardshow}");
    }

    /// <summary>Asks the player onto the show's stage: for acts who are known where it is held.</summary>
    public static void performanceCheck(Awardshows aData)
    {
        if (IsBanned(aData.Awardshow))
            return;
        var singles = Db.ExecuteScalar<int>(
            "SELECT COUNT(*) FROM Discs WHERE DiscFormat = 'Single' AND Artist = ? AND Released = true AND Player = true", GameManager.bandName);
        if (singles == 0)
            return;
        var known = Regions.Code(aData.WhereLocation) is { } region ? Attributes.PopularityIn(region) : 0;
        if (known < FameToPerform(aData) || Rand.Real(0, 1) > aData.PerformanceChance)
            return;
        if (!AchievementManager.playerStats.IsOnStage)
        {
            Log.Info($"[Awards] Player CareerType '{AchievementManager.playerStats.CareerType}' cannot perform at award shows (must be Artist or Triple Threat). Nomination-only invite may still be created.");
            return;
        }
        isPlayerPerformanceInvited = true;
        Invite(aData, isPlayerNominated ? "Award Nomination and Performance" : "Award Performance");
    }

    /// <summary>Whether the envelopes of that year have been opened: until then nobody knows the winners.</summary>
    public static bool IsOver(Awardshows show, int year) =>
        (year, show.Week, UIMaster.DayOfWeekNum(show.Day ?? "")).CompareTo((GameManager.year, GameManager.week, GameManager.day)) <= 0;

    /// <summary>Whether the player has said yes to that evening.</summary>
    internal static bool IsAttended(string show, int year) =>
        Db.ExecuteScalar<bool>("SELECT EXISTS (SELECT 1 FROM Invites WHERE String1 = ? AND Year = ? AND PlayerAccepts = true)", show, year);

    /// <summary>All whose envelope has been opened, the latest first.</summary>
    public static IEnumerable<Nominees> Winners() =>
        from winner in Db.Query<Nominees>("SELECT * FROM Nominees WHERE Winner = true")
        join show in Catalogue.Query<Awardshows>("SELECT * FROM awardshows") on winner.Awardshow equals show.Awardshow
        where IsOver(show, winner.Year)
        orderby winner.Year descending, show.Week descending
        select winner;

    /// <summary>Who may be asked onto the stage, for a player who can be and isn't known well enough yet; else empty.</summary>
    internal static string NoteOnPerforming(Awardshows show) =>
        AchievementManager.playerStats.IsOnStage && IsForPlayersGenre(show) && !IsBanned(show.Awardshow) && Regions.Code(show.WhereLocation) is { } region
            && Attributes.PopularityIn(region) < FameToPerform(show)
            ? $"You may be asked to perform once {FameToPerform(show)}% know you in {Regions.NameInText(region)}."
            : "";

    private static bool IsForPlayersGenre(Awardshows show) =>
        string.IsNullOrEmpty(show.Genre) || show.Genre.Contains(Attributes.genre, StringComparison.OrdinalIgnoreCase);

    /// <summary>They are asked a little before they are as well known as the show wants them.</summary>
    private static int FameToPerform(Awardshows show) => PopularityAskedBy(show) - 15;

    /// <summary>How well known a performer has to be where the show is held.</summary>
    internal static int PopularityAskedBy(Awardshows show) => Regions.Code(show.WhereLocation) switch
    {
        "Local" => show.LocalPop,
        "USA" => show.USAPop,
        "UK" => show.UKPop,
        "EU" => show.EUPop,
        "CA" => show.CAPop,
        "AF" => show.AFPop,
        "JP" => show.JPPop,
        "SK" => show.SKPop,
        "OC" => show.OCPop,
        _ => 0
    };

    /// <summary>As the other acts have one: a band only where all its members have the same.</summary>
    internal static string GenderOfPlayersAct() => Db.Query<string>("SELECT DISTINCT gender FROM bandmembers") is [var only] ? only : "Mixed";

    /// <summary>Whoever was caught buying an award stays away for some years.</summary>
    internal static bool IsBanned(string? awardshow) => NoteOnBan(awardshow) != "";

    /// <summary>Why nobody there wants the player, and how long that lasts; empty where there is no ban.</summary>
    internal static string NoteOnBan(string? awardshow)
    {
        var bans = PublicOpinionsManager.opinionData.awardshowBanEvents;
        var weeks = bans.Where(ban => ban.awardshow == awardshow).Select(ban => ban.week + BanWeeks + 1 - GameManager.weekTotal).DefaultIfEmpty().Max();
        if (weeks <= 0)
        {
            bans.RemoveAll(ban => ban.awardshow == awardshow);
            return "";
        }
        var end = GameCalendar.DateOf(GameManager.week + weeks, GameManager.year, 1);
        return $"You were caught bribing this jury. You're banned until {end:MMMM d, yyyy}.";
    }

    /// <summary>The player's act stands among the rivals for as long as they are compared.</summary>
    private static void PickNominees(Awardshows show)
    {
        if (!isBannedfromAwardshow)
        {
            Db.Execute($"""
                INSERT INTO bands (name, gender, members, performer, genre, {string.Join(", ", Regions.Codes.Select(code => code + "Pop"))})
                VALUES (?, ?, ?, true, ?, {string.Join(", ", Regions.Codes.Select(_ => "?"))})
                """,
                [GameManager.bandName, GenderOfPlayersAct(), Attributes.BandMemberCount(),
                    Attributes.genre, .. Regions.Codes.Select(code => (object?)Attributes.PopularityIn(code))]);
        }

        var nominees = new List<NomineeData>();
        var awards = Catalogue.Query<Awardcategories>("SELECT *, rowid FROM awards WHERE Awardshow = ? ORDER BY rowid", show.Awardshow);
        foreach (var award in awards)
            CriterionOf(award)?.Invoke(award, nominees);
        Log.Info($"Awards Optimization: Processed {awards.Count} categories, collected {nominees.Count} nominees");
        BatchInsertNominees(nominees);
        Db.Execute("DELETE FROM bands WHERE name = ?", GameManager.bandName);
        // Whoever wins without the jury's help has bought nothing that could come out.
        Db.Execute(
            "DELETE FROM awardbribes WHERE Awardshow = ?1; DELETE FROM VedizaQueue WHERE substr(stringToMatch, 1, length(?1) + 1) = ?1 || ','", show.Awardshow);
    }

    /// <summary>This year's evenings on which the player is expected.</summary>
    internal static IEnumerable<Promise> Booked() =>
        Db.Query<Invites>("SELECT * FROM Invites WHERE PlayerAccepts = true AND Year = ? AND InviteType LIKE 'Award %'", GameManager.year).Select(invite =>
        {
            var evening = EveningOf(invite);
            return new Promise("Award show", invite.String1 ?? "", evening, evening) { IsBrief = true, IsEvening = true };
        });

    internal static DateTime EveningOf(Invites invite) => GameCalendar.DateOf(invite.Week, invite.Year, UIMaster.DayOfWeekNum(invite.DayString ?? ""));

    private static void Invite(Awardshows show, string type)
    {
        Db.Execute("INSERT INTO Invites (InviteType, String1, DayString, Week, Year) VALUES (?, ?, ?, ?, ?)",
            type, show.Awardshow, show.Day, show.Week, GameManager.year);
        Invitations.Tell((int)Db.getLastInsertRowId(), type,
            GameCalendar.DateOf(show.Week, GameManager.year, UIMaster.DayOfWeekNum(show.Day ?? "")), isGreat: isPlayerNominated);
    }

    /// <summary>This year's awards that name an act, also as a guest.</summary>
    internal static List<string> NominationsOf(string act, string show) => Db.Query<string>(
        "SELECT DISTINCT Award FROM Nominees WHERE Awardshow = ?1 AND Year = ?2 AND (Nominee = ?3 OR instr(Collaborators, ',' || ?3 || ',') > 0) ORDER BY rowid", show, GameManager.year, act);

    /// <summary>"Best Song and 2 more"; none for who isn't nominated.</summary>
    internal static string? NominationsInWords(string show) => NominationsOf(GameManager.bandName, show) switch
    {
        [] => null,
        [var only] => only,
        [var first, _] => first + " and another award",
        [var first, .. var others] => $"{first} and {others.Count} more"
    };

    /// <summary>What a tour of these days runs over; empty when no award show wants the player there.</summary>
    public static string NightsDuring(DateTime from, DateTime to) => string.Join(' ',
        Db.Query<Invites>("SELECT * FROM Invites WHERE COALESCE(PlayerAccepts, true) AND Year = ? AND InviteType LIKE 'Award %'", GameManager.year)
            .Select(invite => (Show: invite.String1, Evening: EveningOf(invite)))
            .Where(night => night.Evening >= from && night.Evening <= to).OrderBy(night => night.Evening)
            .Select(night => $"The {night.Show} are on {night.Evening:MMMM d}, during this tour. You can leave it for the evening."));
}
