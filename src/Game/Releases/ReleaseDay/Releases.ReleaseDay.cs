/*
 * Takes one due record of the player's band from announcement to sale. checkReleases picks a news
 * text and the label, lets DelayRelease step in, and only then tells the news, has Reception work
 * out the response, marks the songs as released and opens the disc on the market. CountRelease
 * keeps the career's tallies on the way, and NoteRelease reports the finished release to the
 * statistics. The order matters: the usual score and the radio support are taken before later
 * steps change what they rest on.
 */
namespace KEL;

/// <summary>Puts one due release of the player's band on the market.</summary>
public static partial class Releases
{
    /// <summary>So many in one week tire the public.</summary>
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
        // Nothing has been written yet, so without a news text the record simply stays unreleased.
        if (news is null)
            return "";

        var ownLabel = RecordDeal.Current() is { IsOwnLabel: true } deal ? deal.Label : null;
        var isOnCurrentLabel = Attributes.recordLabel != "" && discData.RecordCompanyId == Attributes.recordLabelID;
        // A record made for an earlier label keeps that label's catalogue row, even when the
        // player now runs a label of their own.
        var label = ownLabel is not null && isOnCurrentLabel
            ? ownLabel
            : LabelRows.InCatalogue(discData.RecordCompanyId);
        var text = ReleaseText(news.eventText ?? "", discData, label, isOnCurrentLabel);

        // DelayRelease stands last because it writes to the database: it may run only once the
        // other conditions hold. A player's own label never delays.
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

        // Read before Reception takes in the record, so TestForFlop measures an album against the
        // score as it stood without it.
        var usualScore = GetReleaseScore();
        Reception.Receive(discData, ReleaseCount);
        var radio = Reception.RadioSupport(discData, label, isPetty: ownLabel is null && PettyLabel.Dislikes(35));
        CountRelease(discData);

        // Songs that are out already keep their weeks and contract: of ten tracks with two earlier
        // singles, only eight start at week 0. A song's own record company stays unless it is null
        // or 0.
        Db.Execute($"""
            UPDATE Songs SET Released = true, Weeks = 0, WeeksModifier = 1, ContractID = ?, isPendingRelease = false, yearRelease = ?,
                RecordCompanyId = COALESCE(NULLIF(RecordCompanyId, 0), ?)
            WHERE COALESCE(Released, false) = false AND {OnDisc}
            """, discData.ContractID, GameManager.year, discData.RecordCompanyId, discData.DiscID);

        // PushSingle does work of its own and runs for singles only; its answer is needed by
        // OpenOnMarket below.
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
        // The first track speaks for the whole disc; tracks without a number sort as 999, behind
        // the numbered ones. A disc without songs gives null, and then no theme and a theme rating
        // of 0.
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
        // The leading space belongs to the label's part, so a template has "[!!]" directly after
        // the preceding word. Without a label, or with one that has no name, only "!!" remains.
        var by = disc.RecordCompanyId == 0 ? "!!"
            : isOnCurrentLabel ? $" by {Attributes.recordLabel}!!"
            : label is not null && label.Label != "" ? $" by your former label {label.Label}!!"
            : "!!";
        return Named(template, disc).Replace("[!!]", by);
    }

    private static string Named(string template, Discs disc) =>
        template.Replace("[single]", disc.Title).Replace("[Band]", disc.Artist).Replace("[discFormat]", ReleasePlan.InWords(disc.DiscFormat));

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
        // Tested before RecordDeal.Current() below, whose ContractID is read without a null check.
        // An album from an older contract counts neither as independent nor towards the current
        // deal.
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
        // In week 100 the singles of weeks 76 to 100 count. Two in one genre and one in another
        // make two genres, which isn't enough; a third genre is.
        if (singles.Where(single => single.week >= GameManager.weekTotal - 24).Select(single => single.genre).Distinct().Count() <= 2)
            return;
        if (!GameManagerAdvancedSettings.ArePublicOpinionsEnabled)
            return;
        PublicOpinionsManager.AddOpinion(new JackOfAllGenresOpinion());
        // Starting from an empty list, the opinion takes three new genres to come up again.
        singles.Clear();
    }

    /// <summary>Three good albums without a label make an auteur; a bad one ends it.</summary>
    private static void CountIndependentAlbum(int quality)
    {
        var opinions = PublicOpinionsManager.opinionData;
        // The count rises only for a quality of 80 or more, as the first test guards the
        // increment. Albums of 80, 85 and 90 reach 3 and bring the opinion; one of 60 in between
        // neither adds nor resets.
        if (quality > 79 && ++opinions.postivelyRatedIndepedentReleaases > 2 && GameManagerAdvancedSettings.ArePublicOpinionsEnabled)
        {
            PublicOpinionsManager.AddOpinion(new AuteurOpinion());
            opinions.postivelyRatedIndepedentReleaases = 0;
        }
        // Ends an active opinion, if there is one, but leaves the count of good albums as it is.
        if (quality <= 49)
            PublicOpinionsManager.GetActiveOpinion<AuteurOpinion>()?.Deactivate();
    }
}
