namespace KEL;

/// <summary>A week's shoot: the quick way to a music video, without a director or a theme.</summary>
public static class VideoShoot
{
    private const float SadBelow = 20;

    /// <summary>From the Monday after the shoot to its first Friday.</summary>
    private const int DaysOfCutting = 4;

    /// <summary>The latest single that has no video yet.</summary>
    public static Discs? SingleToFilm() =>
        Db.QueryFirstRecord<Discs>($"SELECT * {VideoMaking.SinglesToFilm} ORDER BY DiscID DESC LIMIT 1", Attributes.recordLabelID, GameManager.bandName);

    /// <summary>The Friday on which the next music video comes out, of this single or of any; none while none waits.</summary>
    public static DateTime? NextVideo(int single = 0) => Db.QueryFirstRecord<MusicVideos>("""
        SELECT * FROM musicvideos WHERE Player = true AND COALESCE(Released, false) = false AND VideoType = ? AND ? IN (0, DiscId) ORDER BY YearRelease, WeekRelease LIMIT 1
        """, VideoPlan.MusicVideo, single) is { } video ? GameCalendar.DateOf(video.WeekRelease, video.YearRelease, 5) : null;

    /// <summary>The crew is paid for this single, whatever comes out or ends until the shoot is over.</summary>
    internal static void Begin(Item shoot)
    {
        shoot.Running.SingleToFilm = SingleToFilm()?.DiscID ?? 0;
        GameManager.CreateNewFlag("isFilmingVideo");
    }

    /// <summary>None once it has its video.</summary>
    private static Discs? SingleInWork => Discs.Find(GameManager._Item?.Running.SingleToFilm) is { musicvideo: false } single ? single : null;

    /// <summary>Films the single that the shoot began with; the video comes out on the next Friday.</summary>
    /// <returns>The single's title; empty when there is none without a video.</returns>
    public static string Film()
    {
        if ((SingleInWork ?? SingleToFilm()) is not { } single)
            return "";

        var (worst, best) = RangeOfShoot(GameManager._Item?.tVar ?? 0);
        var quality = Rand.Real(worst, best) * Attributes.BandChemistry();

        VideoMaking.NoteVideo(single.DiscID, quality);
        var (week, year, _) = GameCalendar.DayOf(GameCalendar.Today.AddDays(DaysOfCutting));
        var video = new RowValues();
        video.Add("DiscId", single.DiscID);
        video.Add("SongId", Db.ExecuteScalar<int>("SELECT SongID FROM songsdiscs WHERE DiscID = ? LIMIT 1", single.DiscID));
        video.Add("Quality", quality);
        video.Add("MaxViews", ShootReach(single.Genre));
        video.Add("Player", true);
        video.Add("VideoType", VideoPlan.MusicVideo);
        video.Add("WeekRelease", week);
        video.Add("YearRelease", year);
        video.Add("Released", false);
        video.InsertInto(Db, "musicvideos");
        return single.Title;
    }

    /// <summary>Between what a shoot with such a crew comes out, before the band's chemistry.</summary>
    private static (float Worst, float Best) RangeOfShoot(float crew)
    {
        var shape = Attributes.UsableCreativity * Attributes.health / 100;
        var best = Attributes.happiness < SadBelow ? 0.75f * shape + 0.25f * crew : 0.5f * shape + 0.5f * crew;
        return (Math.Max(best - 25, 0), best);
    }

    /// <summary>What a shoot is for, and what to expect of it.</summary>
    public static string? ShootNote(string shoot)
    {
        if (SingleToFilm() is not { } single)
            return null;
        var (worst, best) = RangeOfShoot(PlayerActions.CraftOf(shoot));
        return $"a video for \"{single.Title}\", quality {(worst + best) / 2 * Attributes.BandChemistry():0}"
            + (VideoMaking.IsSingleSold(single.Title) ? "" : ", but hardly any new fans, as this single isn't sold");
    }

    /// <summary>A single gets one video for good, and the shoot takes the newest.</summary>
    public static string WhatIsFilmed(string shoot) => $"It takes your whole week, and you get {ShootNote(shoot)}. Each single gets only one video."
        + (VideoMaking.SongsForVideo(VideoPlan.MusicVideo).Count > 1 ? " To choose another single, press \"Make a Music Video\" under \"Plan your week\"." : "");

    private static float ShootReach(string genre)
    {
        var column = Rand.Int(0, 10) switch { 0 => "bombViews", 9 => "rareViews", _ => "normalViews" };
        var views = Catalogue.ExecuteScalar<float>($"SELECT SUM({column}) * AVG(economy) FROM locations");
        return views * Share("Stream") * Share("Pop");

        float Share(string family) =>
            Catalogue.ExecuteScalar<int>($"SELECT {Market.Sum(region => region + family)} / 9 FROM genres WHERE genre = ? LIMIT 1", genre) / 100f;
    }
}
