namespace KEL;

/// <summary>Puts one due release of the player's band on the market.</summary>
public static partial class Releases
{
    internal const int SpamReleases = 4;

    /// <summary>The songs of a disc, as a condition on <c>Songs</c> with the disc's id as its value.</summary>
    internal const string OnDisc = "SongID IN (SELECT SongID FROM songsdiscs WHERE DiscID = ?)";

    /// <summary>All editions of an album, the given disc among them.</summary>
    internal const string Editions = """
        SELECT DiscID FROM Discs WHERE COALESCE(NULLIF(GroupDiscID, 0), DiscID) = (SELECT COALESCE(NULLIF(GroupDiscID, 0), DiscID) FROM Discs WHERE DiscID = ?1)
        """;

    /// <summary>Answers with the event's text; empty when the release was postponed or nothing could be done.</summary>
    /// <param name="ReleaseCount">The band's releases of this week: too many of them tire the public.</param>
    public static string checkReleases(Discs discData, bool isSpammingReleases, int ReleaseCount)
    {
        var news = Catalogue.QueryFirstRecord<RandEvent>("SELECT * FROM randevents WHERE tag = 'Single Release' AND tag2 = ? ORDER BY RANDOM() LIMIT 1",
            discData.Player ? "Player" : "AI");
        if (news is null)
            return "";

        var ownLabel = RecordDeal.Current() is { IsOwnLabel: true } deal ? deal.Label : null;
        var isOnCurrentLabel = Attributes.recordLabel != "" && discData.RecordCompanyId == Attributes.recordLabelID;
        var label = ownLabel is not null && isOnCurrentLabel
            ? ownLabel
            : LabelRows.InCatalogue(discData.RecordCompanyId);
        var text = ReleaseText(news.eventText ?? "", discData, label, isOnCurrentLabel);

        if (ownLabel is null && isOnCurrentLabel && PettyLabel.Dislikes(PettyLabel.GoodTerms) && DelayRelease(discData, label))
            return "";
        if (discData.DiscFormat != "Single")
        {
            TurnNews.TellMessage("Release", text, "compact-disc", NewsWeight.Great);
        }
        else
        {
            // A story follows.
            TurnNews.TellLine("compact-disc", text, NewsWeight.Great);
            var context = new PlaceholderContext();
            context.SetValue("Single", $"\"{discData.Title}\"");
            GameEventsManager.TempEventCheck("newSingle", context);
        }

        var usualScore = GetReleaseScore();
        Reception.Receive(discData, ReleaseCount);
        var radio = Reception.RadioSupport(discData, label, isPetty: ownLabel is null && PettyLabel.Dislikes(35));
        CountRelease(discData);

        Db.Execute($"""
            UPDATE Songs SET Released = true, Weeks = 0, WeeksModifier = 1, ContractID = ?, isPendingRelease = false, yearRelease = ?,
                RecordCompanyId = COALESCE(NULLIF(RecordCompanyId, 0), ?)
            WHERE COALESCE(Released, false) = false AND {OnDisc}
            """, discData.ContractID, GameManager.year, discData.RecordCompanyId, discData.DiscID);

        var isSmashHit = discData.DiscFormat == "Single" && Reception.PushSingle(discData);
        MarkCareerTrend(discData);
        if (discData.SinglefromAlbum || discData.SinglefromEP)
            Reception.CreditParent(discData);
        Reception.OpenOnMarket(discData, label, radio, isSmashHit);
        RemasterManager.DropEmptyAlbums();
        Sleeves.Keep(discData);
        if (discData.DiscFormat == "Album")
            TestForFlop(discData, usualScore);
        NoteRelease(discData);
        return text;
    }

    private static void NoteRelease(Discs disc)
    {
        var first = Db.QueryFirstRecord<Songs>(
            "SELECT Songs.* FROM songsdiscs JOIN Songs ON Songs.SongID = songsdiscs.SongID WHERE DiscID = ? ORDER BY COALESCE(TrackNumber, 999) LIMIT 1",
            disc.DiscID);
        var theme = first is { ThemeID: > 0 } ? Theme.NameOf(first.ThemeID) : null;
        StatsHooks.OnSongReleased(new SongReleased(disc.DiscFormat, disc.Genre, disc.DiscID,
            first is { ThemeID: > 0 } ? first.ThemeID : null, theme, first?.Subject)
        {
            Title = disc.Title, Quality = disc.Quality, ThemeRating = first?.ThemeRating ?? 0, IsDeluxe = disc.isDeluxe
        });
    }

    private static string ReleaseText(string template, Discs disc, RecordLabels? label, bool isOnCurrentLabel)
    {
        var by = disc.RecordCompanyId == 0 ? "!!"
            : isOnCurrentLabel ? $" by {Attributes.recordLabel}!!"
            : label is not null && label.Label != "" ? $" by your former label {label.Label}!!"
            : "!!";
        return Named(template, disc).Replace("[!!]", by);
    }

    private static string Named(string template, Discs disc) =>
        template.Replace("[single]", disc.Title).Replace("[Band]", disc.Artist).Replace("[discFormat]", ReleasePlan.InWords(disc.DiscFormat));

    private static bool DelayRelease(Discs disc, RecordLabels? label)
    {
        if (disc.LabelDelays > 2 || Rand.Int(1, 4) != 1 || !PettyLabel.Refuses(label))
            return false;

        // A deluxe edition comes out after its album.
        foreach (var record in Db.Query<Discs>("""
            SELECT DiscID, ReleaseDateUNIX FROM Discs
            WHERE DiscID = ?1 OR ParentDiscID = ?1 AND COALESCE(Released, false) = false AND ReleaseDateUNIX BETWEEN 1 AND ?2
            """, disc.DiscID, GameCalendar.ToSeconds(AfterDelay(disc))))
        {
            PutOff(record);
        }
        ContractManager.WaitForRecord(disc, weeks: 3);
        var format = ReleasePlan.InWords(disc.DiscFormat);
        TurnNews.TellMessage("Petty Label", disc.LabelDelays switch
        {
            0 => $"Your record label has delayed the release of your latest {format}, '{disc.Title}', saying, \"The best release date is actually 3 weeks from now.\"",
            1 => $"Your record label has once again delayed the release of your latest {format}, '{disc.Title}', saying, \"we need to wait a few more weeks.\"",
            _ => $"Your record label says they need to delay the release of your {format}, '{disc.Title}', one last time.",
        });
        return true;
    }

    private static DateTime AfterDelay(Discs disc) => GameCalendar.FromSeconds(disc.ReleaseDateUnix).AddDays(21);

    private static void PutOff(Discs disc)
    {
        var date = AfterDelay(disc);
        var (week, year, _) = GameCalendar.DayOf(date);
        Db.Execute("""
            UPDATE Discs SET ReleaseDateString = ?, ReleaseDateUNIX = ?, WkRelease = WkRelease + 3, weekRelease = ?, yearRelease = ?, LabelDelays = COALESCE(LabelDelays, 0) + 1
            WHERE DiscID = ?
            """, date.ToString("yyyy. MM. dd"), GameCalendar.ToSeconds(date), week, year, disc.DiscID);
        AlbumCampaignManager.Postpone(disc.DiscID, date);
    }

    private static void CountRelease(Discs disc)
    {
        var stats = AchievementManager.playerStats;
        switch (disc.DiscFormat)
        {
            case "Album": stats.LPsReleased++; break;
            case "EP": stats.EPsReleased++; break;
            case "Single": stats.SinglesReleased++; break;
        }

        if (disc.DiscFormat == "Single")
            CountGenre(disc.Genre);
        var isSigned = Attributes.recordLabel != "";
        // The deal may end with this record; it was still the label's.
        if (disc.DiscFormat == "Album" && disc.ContractID == 0)
            CountIndependentAlbum(disc.Quality);
        else if (disc.DiscFormat != "Single" && isSigned && disc.ContractID == RecordDeal.Current().ContractID)
            ContractManager.OnReleaseAlbum(disc);
    }

    /// <summary>Singles in three genres within half a year make a jack of all genres.</summary>
    private static void CountGenre(string genre)
    {
        if (genre == Attributes.genre)
            return;
        AchievementManager.playerStats.hasReleasedSingleUnderNewGenre = true;
        var singles = PublicOpinionsManager.opinionData.releaseSingleUnderNewGenreEvents;
        singles.Add(new ReleaseSingleUnderNewGenreEvent(genre, GameManager.weekTotal));
        if (singles.Where(single => single.week >= GameManager.weekTotal - 24).Select(single => single.genre).Distinct().Count() <= 2)
            return;
        if (!GameManagerAdvancedSettings.ArePublicOpinionsEnabled)
            return;
        PublicOpinionsManager.AddOpinion(new JackOfAllGenresOpinion());
        singles.Clear();
    }

    /// <summary>Three good albums without a label make an auteur; a bad one ends it.</summary>
    private static void CountIndependentAlbum(int quality)
    {
        var opinions = PublicOpinionsManager.opinionData;
        if (quality > 79 && ++opinions.postivelyRatedIndepedentReleaases > 2 && GameManagerAdvancedSettings.ArePublicOpinionsEnabled)
        {
            PublicOpinionsManager.AddOpinion(new AuteurOpinion());
            opinions.postivelyRatedIndepedentReleaases = 0;
        }
        if (quality <= 49)
            PublicOpinionsManager.GetActiveOpinion<AuteurOpinion>()?.Deactivate();
    }

    /// <summary>How the records of an artist past the best years are marked.</summary>
    private static string? LateMark => CareerTrendManager.currentTrendName switch
    {
        "Legacy Artist" => "isNonLegacy",
        "Passed Prime" => "isNonPrime",
        _ => null
    };

    /// <summary>An artist past the best years is heard with other ears.</summary>
    private static void MarkCareerTrend(Discs disc)
    {
        if (LateMark is not { } flag)
            return;
        Mark(disc, flag);
        Db.Execute("UPDATE MusicVideos SET isFlop = true WHERE DiscId = ?", disc.DiscID);
    }

    /// <summary>An album flops when critics rate it well below the artist's usual; the career may take a turn with it. Songs that were out before it stay what they are.</summary>
    private static void TestForFlop(Discs album, int usualScore)
    {
        var score = GetDiscScore(album.DiscID);
        var isFlop = score < usualScore - CareerTrendManager.GetRequiredQualityDifference(usualScore) * usualScore;
        if (isFlop)
        {
            Mark(album, "isFlop", """
                NOT EXISTS (SELECT 1 FROM songsdiscs l JOIN Discs d ON d.DiscID = l.DiscID WHERE l.SongID = Songs.SongID AND d.Released = true AND d.DiscID <> ?1)
                """);
        }
        TurnTrend(score >= usualScore);
        if (isFlop)
            TellOfFlop(album);
    }

    private static void TurnTrend(bool isAsGoodAsUsual)
    {
        if (!GameManagerAdvancedSettings.AreCareerTrendsEnabled || CareerTrendManager.IsCareerTrendLockedToStable())
            return;
        if (CareerTrendManager.currentTrendName == "Comeback" && isAsGoodAsUsual)
            AchievementManager.playerStats.hasReleasedComparableAlbum = true;
        if (CareerTrendManager.TurnOnReleaseDay() is "Career Slump")
            LevelsManager.LevelDowngrade();
    }

    private static void TellOfFlop(Discs album) => TurnNews.TellLine("compact-disc",
        $"Critics like \"{album.Title}\" far less than your other records. {NoteOnFlop(LateMark is not null)}", NewsWeight.Lasting);

    /// <param name="isLate">Past the best years all new records sell less, and a flop no worse than the others.</param>
    internal static string NoteOnFlop(bool isLate)
    {
        var sales = CareerTrendManager.currentTrend.Sales;
        return FormattableString.Invariant(
            $"It's a flop: the album and its new songs now get only {100 * (isLate ? sales.IsNonLegacyNonPrimeModifier : sales.IsFlopModifier):0}% of the usual sales and streams.");
    }

    /// <param name="which">The songs that it holds for.</param>
    private static void Mark(Discs disc, string flag, string which = "true")
    {
        Db.Execute($"UPDATE Discs SET {flag} = true WHERE DiscID = ?", disc.DiscID);
        Db.Execute($"UPDATE Songs SET {flag} = true WHERE {OnDisc} AND {which}", disc.DiscID);
        Db.Execute($"UPDATE MusicVideos SET {flag} = true WHERE DiscId = ?", disc.DiscID);
    }
}
