/*
 * Answers what the player can film, when and at what cost, and makes the video. FilmVideo checks a
 * plan step by step, and only when nothing is refused does it work out quality and reach, store
 * the video, mark the single, take the money and tell statistics and events. The editor's estimate
 * in UsualVideoQuality and the real result share BestVideo, so a change to that formula moves
 * both. The SQL fragments at the top are shared by the queries, which must supply their
 * placeholders in order.
 */
namespace KEL;

/// <summary>Films music videos for the player's songs.</summary>
public static class VideoMaking
{
    /// <summary>
    /// The placeholders of these fragments are positional: label id, then band, then the video type
    /// for songs, and after that whatever the query itself adds.
    /// </summary>
    private const string IsOurs = "(ownsMasters = true OR RecordCompanyId = ?)";
    /// <summary>
    /// A musicvideo column that is still null counts as having no video.
    /// </summary>
    private const string SingleWithoutVideo = "Artist = ? AND DiscFormat = 'Single' AND COALESCE(musicvideo, false) = false AND isApproved = true";
    /// <summary>
    /// A stored video of the same type rules the song out whether or not it is released yet; one of
    /// another type doesn't.
    /// </summary>
    private const string SongWithoutVideo =
        "Band = ? AND Recorded = true AND NOT EXISTS (SELECT 1 FROM musicvideos v WHERE v.SongId = Songs.SongID AND v.VideoType = ?)";
    public const string SinglesToFilm = $"FROM Discs WHERE {IsOurs} AND {SingleWithoutVideo}";
    private const string SongsToFilm = $"FROM Songs WHERE {IsOurs} AND {SongWithoutVideo}";

    /// <summary>The titles that a video of this type can still be made for, the newest first.</summary>
    public static List<string> SongsForVideo(string videoType) => videoType == VideoPlan.MusicVideo
        ? Db.Query<string>($"SELECT Title {SinglesToFilm} ORDER BY DiscID DESC", Attributes.recordLabelID, GameManager.bandName)
        : Db.Query<string>($"SELECT Song {SongsToFilm} ORDER BY SongID DESC", Attributes.recordLabelID, GameManager.bandName, videoType);

    /// <summary>Whether a former label owns something that has no such video yet.</summary>
    internal static bool IsHeldByLabel(string videoType) => Db.Query<Songs>(
        "SELECT ownsMasters, RecordCompanyId FROM "
            + (videoType == VideoPlan.MusicVideo ? "Discs WHERE " + SingleWithoutVideo : "Songs WHERE " + SongWithoutVideo),
        GameManager.bandName, videoType).Exists(work => work.IsHeldByLabel);

    /// <summary>A music video wins people in the regions where its single is sold.</summary>
    internal static bool IsSingleSold(string title) =>
        StoreShelf.IsSold(Db.ExecuteScalar<int>($"SELECT DiscID {SinglesToFilm} AND Title = ? ORDER BY DiscID DESC LIMIT 1",
            Attributes.recordLabelID, GameManager.bandName, title));

    /// <summary>What a music video costs with the cheapest director who would come.</summary>
    internal static int LeastCost()
    {
        // The left join keeps directors with whom there is no relationship yet, at a value of 0.
        // The band itself can't be its own director here.
        var directors = Db.Query<FeaturedArtistsModel>("""
            SELECT b.*, COALESCE(r.relationValue, 0) AS relationVal FROM bands b LEFT JOIN relationships r ON r.bandRowid = b.rowid
            WHERE b.director = 1 AND b.name <> ?
            """, GameManager.bandName).FindAll(director => !director.Declines);
        // Prices are set first because the minimum below reads them. If no director would come,
        // DefaultIfEmpty supplies 0 and the cheapest budget alone remains; Min would throw on an
        // empty list.
        directors.ForEach(director => director.SetPriceAsDirector());
        return VideoPlan.Budgets[0].Dollars + directors.Select(director => director.Price).DefaultIfEmpty().Min();
    }

    /// <summary>A year of weeks, from the one after next on.</summary>
    public static List<int> WeeksForVideo()
    {
        var weeks = GameCalendar.WeeksIn(GameManager.year);
        // In week 10 of a 52-week year the range is 11 to 62, which the remainder turns into 12 to
        // 52 and then 1 to 11.
        return Enumerable.Range(GameManager.week + 1, weeks).Select(week => week % weeks + 1).ToList();
    }

    /// <summary>The Friday of that week, the next one that comes.</summary>
    public static DateTime ReleaseOfVideo(int week) => GameCalendar.DateOf(week, YearOfVideo(week), 5);

    /// <summary>Pays for the video and has it made. Answers with its row id, or 0 when a message says why there is none.</summary>
    public static int FilmVideo(VideoPlan plan)
    {
        // Stays 0 for the other kinds of video. A music video whose title matches no open single
        // finds no song in the next step and is refused there.
        var single = plan.VideoType == VideoPlan.MusicVideo
            ? Db.ExecuteScalar<int>($"SELECT DiscID {SinglesToFilm} AND Title = ? ORDER BY DiscID DESC LIMIT 1",
                Attributes.recordLabelID, GameManager.bandName, plan.Song)
            : 0;
        var song = SongOf(plan, single);
        if (song is null)
            return PlayerActions.Refuse("Select a Song", "You must select a song for the video");
        // A plan that isn't filmed needs neither theme nor director: theme stays 0 and director
        // null, which are later stored as 0.
        var theme = plan.IsFilmed ? Catalogue.ExecuteScalar<int>("SELECT recId FROM mvthemes WHERE theme = ? LIMIT 1", plan.Theme) : 0;
        if (plan.IsFilmed && theme == 0)
            return PlayerActions.Refuse("Select a Theme", "You must select a theme for the video");
        // The rowid is named beside the star because a star alone leaves out an implicit rowid,
        // and DirectorID needs it.
        var director = plan.IsFilmed ? Db.QueryFirstRecord<Bands>("SELECT *, rowid as rowid FROM bands Where name = ? Limit 1", plan.Director) : null;
        if (plan.IsFilmed && director is null)
            return PlayerActions.Refuse("Select a Director", "You must select a director for the video");
        if (plan.ReleaseWeek == 0)
            return PlayerActions.Refuse("Select a Release Date", "You must select a release date for the video.");
        if (plan.HasBudget && plan.Budget == 0)
            return PlayerActions.Refuse("Select a Budget", "You must select a budget for the video.");
        // The last check: up to here nothing has been written or paid, so each refusal leaves the
        // game as it was.
        if (!Attributes.CanPay(plan.Cost))
            return PlayerActions.Refuse("Not Enough Cash", "You don't have enough cash to pay for this video.");

        var quality = VideoQuality(plan, song, director?.directing ?? 0);
        var video = new RowValues();
        video.Add("DiscId", single);
        video.Add("Quality", quality);
        video.Add("MaxViews", VideoReach(plan.VideoType, song.Genre, theme));
        video.Add("Player", true);
        video.Add("VideoType", plan.VideoType);
        video.Add("SongId", song.SongID);
        video.Add("DirectorID", director?.rowid ?? 0);
        video.Add("ThemeID", theme);
        video.Add("Budget", plan.Budget);
        video.Add("WeekRelease", plan.ReleaseWeek);
        video.Add("YearRelease", YearOfVideo(plan.ReleaseWeek));
        video.Add("Released", false);
        video.Add("Tags", plan.Tags);
        video.InsertInto(Db, "musicvideos");
        // Read right after the insert, before the calls below can insert rows of their own and
        // change the last id.
        var id = (int)Db.getLastInsertRowId();
        if (single > 0)
            NoteVideo(single, quality);

        // Takes the whole cost, while the run of big budgets counts the budget alone.
        Attributes.AddToMoney(-plan.Cost, Finances.MusicVideo);
        CountBigBudget(plan.Budget);
        StatsHooks.OnMusicVideoCreated(single, song.Song, plan.Budget, song.Genre, plan.Cost);
        if (plan.VideoType == VideoPlan.MusicVideo)
        {
            var context = new PlaceholderContext();
            context.SetValue("Single", $"\"{plan.Song}\"");
            GameEventsManager.TempEventCheck("newVideo", context);
        }
        return id;
    }

    /// <summary>
    /// The current week already belongs to next year: in week 10, week 12 is this year's, but weeks
    /// 10 and 3 are next year's.
    /// </summary>
    private static int YearOfVideo(int week) => week > GameManager.week ? GameManager.year : GameManager.year + 1;

    /// <summary>The single has its video now; each region has its own opinion of it.</summary>
    public static void NoteVideo(int single, float quality)
    {
        var disc = new RowValues();
        disc.Add("musicvideo", true);
        disc.Add("mvquality", quality);
        disc.Add("VideoWkRelease", GameManager.weekTotal + 1);
        // The spread depends on the region. A quality of 70 gives 71 to 86 for Local, 71 to 81 for
        // UK and EU, and 71 to 76 elsewhere.
        foreach (var region in Regions.Codes)
            disc.Add("Video" + region, Rand.Real(quality, quality + region switch { "Local" => 15, "UK" or "EU" => 10, _ => 5 }) + 1);
        // The column values fill the assignments first, so the disc id has to come last.
        Db.Execute($"UPDATE Discs SET {disc.Assignments} WHERE DiscID = ?", [.. disc.Values, single]);
    }

    /// <summary>
    /// A music video takes its song from the disc and ignores the title in the plan. The other
    /// kinds go by title and find only songs that can still get such a video, so null also means
    /// that it has one already.
    /// </summary>
    private static Songs? SongOf(VideoPlan plan, int single) => plan.VideoType == VideoPlan.MusicVideo
        ? Db.QueryFirstRecord<Songs>("SELECT s.* FROM songsdiscs l JOIN Songs s ON s.SongID = l.SongID WHERE l.DiscID = ? LIMIT 1", single)
        : Db.QueryFirstRecord<Songs>($"SELECT * {SongsToFilm} AND Song = ? LIMIT 1", Attributes.recordLabelID, GameManager.bandName, plan.VideoType, plan.Song);

    private static float VideoQuality(VideoPlan plan, Songs song, float directing)
    {
        // The draw lies between the best result and EffortSpread below it, but not under 0. Band
        // chemistry scales it before the final roll.
        var best = BestVideo(plan, song.RecordedQuality, directing);
        return PlayerActions.ProbablisticQuality(Rand.Real(Math.Max(best - PlayerActions.EffortSpread, 0), best) * Attributes.BandChemistry());
    }

    /// <summary>An act that suits the theme gets up to a tenth more out of its own shape.</summary>
    private static float BestVideo(VideoPlan plan, float recording, float directing)
    {
        // Health scales creativity: 80 at a health of 50 leaves a shape of 40.
        var shape = Attributes.UsableCreativity * Attributes.health / 100;
        // The first matching case wins. With a budget score of 95, directing 80, shape 40 and
        // theme use 50, a filmed video gets 57 + 32 + 20 * 1.05 = 110, so the sum can pass 100.
        // Recording counts only for the kinds that aren't filmed.
        return plan switch
        {
            { IsFilmed: true } => 0.6f * plan.BudgetScore + 0.4f * directing + 0.5f * shape * (1 + 0.1f * Attributes.getMVThemeUse(plan.Theme) / 100),
            { VideoType: VideoPlan.LyricVideo } => 0.6f * plan.BudgetScore + 0.4f * recording + 0.5f * shape,
            _ => 0.5f * shape + recording,
        };
    }

    /// <summary>What such videos come out at on average, as far as they are planned.</summary>
    public static float UsualVideoQuality(VideoPlan plan)
    {
        var directing = plan.IsFilmed ? Db.ExecuteScalar<float>("SELECT directing FROM bands WHERE name = ?", plan.Director) : 0;
        // What is not chosen yet counts as 0, so an unfinished plan still gets an estimate.
        var recording = plan.IsFilmed ? 0 : SongOf(plan, 0)?.RecordedQuality ?? 0;
        return PlayerActions.TypicalQuality(BestVideo(plan, recording, directing) * Attributes.BandChemistry());
    }

    /// <summary>The views a perfect video of a perfectly known artist would have in its first week.</summary>
    private static float VideoReach(string videoType, string genre, int theme)
    {
        // A roll of 0 or 9 picks an exceptional column, the rest the normal one. The name can go
        // straight into the SQL because it comes from this fixed list.
        var column = Rand.Int(0, 10) switch { 0 => "bombViews", 9 => "rareViews", _ => "normalViews" };
        var views = Catalogue.ExecuteScalar<float>($"SELECT SUM({column}) * AVG(economy) FROM locations");
        var popularity = Catalogue.ExecuteScalar<int>("SELECT (LocalPop + USAPop + UKPop + EUPop) / 4 FROM genres WHERE genre = ? LIMIT 1", genre) / 100f;
        var streams =
            Catalogue.ExecuteScalar<int>("SELECT (LocalStream + USAStream + UKStream + EUStream) / 4 FROM genres WHERE genre = ? LIMIT 1", genre) / 100f;
        // Without a theme, fashion counts in full; otherwise it is the theme's mean popularity as
        // a fraction.
        var fashion = theme == 0 ? 1
            : Db.ExecuteScalar<int>("SELECT (LocalPop + USAPop + UKPop + EUPop) / 4 FROM mvtrends WHERE themeId = ? LIMIT 1", theme) / 100f;
        // The half makes a mean of fashion and popularity. With streams 0.8, fashion 0.6 and
        // popularity 0.4, a music video reaches 0.4 of the views and a lyric video 0.04. The f in
        // 1 / 12f matters, as whole-number division would give 0.
        return streams * views * (fashion + popularity) * 0.5f * videoType switch
        {
            VideoPlan.Visualizer => 0.25f,
            VideoPlan.LyricVideo => 1 / 10f,
            VideoPlan.TrackBreakdown => 1 / 12f,
            _ => 1,
        };
    }

    /// <summary>Five lavish videos in a row make a video star.</summary>
    private static void CountBigBudget(int budget)
    {
        var opinions = PublicOpinionsManager.opinionData;
        // A budget of exactly one million counts; anything lower, 0 included, breaks the run.
        opinions.consecutiveVideosAboveOneMillion = budget > 999_999 ? opinions.consecutiveVideosAboveOneMillion + 1 : 0;
        if (opinions.consecutiveVideosAboveOneMillion <= 4)
            return;
        PublicOpinionsManager.AddOpinion(new VideoStarOpinion());
        // Starting again from 0 means that the next opinion takes another five videos.
        opinions.consecutiveVideosAboveOneMillion = 0;
    }
}
