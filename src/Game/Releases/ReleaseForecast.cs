namespace KEL;

/// <summary>Works out how a new release will be received, region by region.</summary>
internal static class ReleaseForecast
{
    private sealed class GenreAppeal
    {
        public float Sales { get; set; }
        public float Streams { get; set; }
    }

    /// <summary>Where fewer percent know the player, a record finds a tenth of its listeners.</summary>
    internal const int FameToStreamFully = 20;

    internal const int FameWithinReach = 10;

    /// <summary>What a first, second and third guest add, by quarters of their popularity.</summary>
    private static readonly float[][] guestGains = [[0.2f, 0.3f, 0.4f, 0.6f], [0.2f, 0.3f, 0.4f, 0.5f], [0.1f, 0.2f, 0.3f, 0.4f]];

    /// <summary>What a campaign of each level reaches, from and to.</summary>
    private static readonly (float From, float To)[] marketingReach = [(1, 25), (10, 30), (0, 50), (30, 120), (30, 130), (30, 155)];

    public static void ProjectRelease(ReleasePlan plan, Songs? single)
    {
        var reach = Regions.Codes.ToDictionary(region => region,
            region => MarketingReach(plan.Order.In(region).Marketing) * (plan.Deal.Distribution / 100) / 100);
        plan.Genre = MainGenre(plan);
        var reviews = PlayerActions.GetSongReviews(plan.Songs, plan.Quality);
        var heard = Attention.ReachOn(plan.Date);

        foreach (var region in Regions.Codes)
        {
            var appeal = Catalogue.QueryFirstRecord<GenreAppeal>(
                $"SELECT {region}Pop AS Sales, {region}Stream AS Streams FROM genres WHERE genre = ? LIMIT 1", plan.Genre)
                ?? throw new InvalidOperationException($"The genre '{plan.Genre}' is unknown");
            var projection = RegionProjection.Of(Regions.Name(region), plan.Type, appeal.Sales / 100,
                appeal.Streams / 100, reach[region], reviews[region] / 100, true);
            if (Attributes.GetPopularityForRegion(region) < FameToStreamFully)
                projection.ScalePlatforms(ceiling => ceiling / 10);
            if (single is { FeaturedArtists: true })
            {
                var pull = GuestPull(single, region);
                projection.Scale(ceiling => StreamModifier(ceiling, pull));
            }
            projection.ApplyLabel(plan.Deal.Label, region, false, plan.Deal.IsOwnLabel);
            if (heard < 1)
                projection.Scale(ceiling => StreamModifier(ceiling, heard));

            var mode = plan.Deal.IsLabelMissing ? RegionOrder.NoRelease : plan.Order.In(region).ReleaseType;
            plan.Regions.Add(new RegionPlan
            {
                Region = region,
                HasSales = mode == RegionOrder.FullRelease,
                HasStreaming = mode is RegionOrder.FullRelease or RegionOrder.StreamingRelease,
                Review = reviews[region],
                Projection = projection,
            });
        }

        if (plan.Type is "Single from Album" or "Single from EP")
            WearOut(plan, single);
        if (plan.Type == RecordingSession.DeluxeAlbum)
            plan.ReduceFactor = DeluxeReach(plan.BaseAlbum);

        var latestPeak = plan.IsSingle ? 12 : 5;
        plan.PeakWeek = PlayerActions.Between(1, latestPeak);
        foreach (var region in plan.Regions)
            region.PeakWeek = PlayerActions.Between(1, latestPeak);
    }

    /// <summary>
    /// Where fame would help most, and how much there is: at home, then in the region that lacks the least. None where it would take years, or for whoever
    /// is known enough somewhere: nobody waits for a second region.
    /// </summary>
    internal static (string Where, float Fame)? FameMissing
    {
        get
        {
            if (Regions.Codes.Any(region => Attributes.GetPopularityForRegion(region) >= FameToStreamFully))
                return null;
            var home = Regions.Code(Attributes.location) ?? "Local";
            // Who makes a name abroad isn't sent home for it.
            var isKnown = Regions.Codes.Any(region => Attributes.GetPopularityForRegion(region) >= FameWithinReach);
            var (region, fame) = Regions.Codes.Select(region => (region, Fame: Attributes.GetPopularityForRegion(region)))
                .Where(place => place.Fame >= FameWithinReach || place.region == home && !isKnown)
                .OrderByDescending(place => place.region == home).ThenByDescending(place => place.Fame).FirstOrDefault();
            return region is null ? null : (region == home ? "at home" : "in " + Regions.NameInText(region), fame);
        }
    }

    private static float MarketingReach(int tier)
    {
        var (from, to) = marketingReach.ElementAtOrDefault(tier);
        return Rand.Real(from, to);
    }

    /// <summary>How many more listeners a campaign usually wins than word of mouth, in percent.</summary>
    /// <param name="distribution">The label's, 0 to 100: without it nobody hears of a campaign.</param>
    internal static int ListenersWon(int tier, string region, string genre, float distribution)
    {
        var liked = Catalogue.ExecuteScalar<float>($"SELECT {region}Stream FROM genres WHERE genre = ? LIMIT 1", genre);
        float With(int level) => liked + (marketingReach[level].From + marketingReach[level].To) / 2 * distribution / 100;
        return With(0) > 0 ? (int)MathF.Round(100 * (With(tier) / With(0) - 1)) : 0;
    }

    private static string MainGenre(ReleasePlan plan)
    {
        var known = plan.Songs.Select(song => song.Genre).Where(genre => !string.IsNullOrEmpty(genre)).ToList();
        if (known.Count > 0)
            return known.GroupBy(genre => genre).MaxBy(group => group.Count())!.Key;
        Log.Warn("[AddSong] No songs found for genre detection. Using player's current genre: " + Attributes.genre);
        return Attributes.genre;
    }

    /// <summary>Well-known guests bring their own audience.</summary>
    public static float GuestPull(Songs song, string region)
    {
        var pull = 1f;
        foreach (var (guest, gains) in new[] { song.Feature1, song.Feature2, song.Feature3 }.Zip(guestGains))
        {
            if (string.IsNullOrEmpty(guest) || Db.ExecuteScalar<int>("SELECT COUNT(*) FROM Bands WHERE name = ?", guest) == 0)
                continue;
            var popularity = Db.ExecuteScalar<float>($"SELECT {region}Pop FROM Bands WHERE name = ? LIMIT 1", guest);
            if (popularity >= 0)
                pull += gains[Math.Min((int)(popularity / 25), 3)];
        }
        return pull;
    }

    private static void WearOut(ReleasePlan plan, Songs? single)
    {
        var factor = Wear(single);
        foreach (var region in plan.Regions)
            region.Projection.Scale(ceiling => StreamModifier(ceiling, factor));
    }

    /// <summary>What part of its listeners a song finds as one more single of its record: each finds fewer. An album and an EP may share their title.</summary>
    internal static float Wear(Songs? single)
    {
        // The song itself is marked as one only while it's being released.
        var singles = 1 + Db.ExecuteScalar<int>("SELECT COUNT(*) FROM Songs WHERE Band = ? AND AlbumTitle = ? AND COALESCE(Album, false) = ? AND Single = true AND SongID <> ?",
            GameManager.bandName, single?.AlbumTitle, single?.Album, single?.SongID);
        return singles switch { < 2 => 1.1f, 2 => 0.9f, 3 => 0.75f, 4 => 0.5f, 5 => 0.4f, _ => 0.3f };
    }

    /// <summary>The first stage asks for an EP: a newcomer's songs do more for them there than as singles.</summary>
    internal static bool IsFirstEPDue => AchievementManager.playerStats is { IsOnStage: true, EPsReleased: 0 } && LevelsManager.LevelValue < 2;

    /// <summary>What a choice of recorded songs costs in listeners, for whoever can still make another; empty when it costs none.</summary>
    /// <param name="album">The one that a deluxe edition extends.</param>
    internal static string NoteOnReach(string type, IReadOnlyCollection<int> songs, Discs? album)
    {
        var format = ReleasePlan.FormatOf(type);
        if (format == "Single")
        {
            return Songs.Find(songs.FirstOrDefault()) is { } song && (song.Album || song.EP) && Wear(song) is < 1 and var sold
                ? $"It will sell {100 * (1 - sold):0}% less: \"{song.AlbumTitle}\" has had singles already." : "";
        }
        if (format == "Album" && Releases.WarningOfFlop(songs) is { Length: > 0 } warning)
            return warning;
        if (DeluxeReach(album) is < 1 and var reach)
            return $"This album has another edition already, so this one only reaches {100 * reach:0}% as many people.";
        return format == "EP" && IsFirstEPDue || RecordRows.AreKnown(songs) || RemasterManager.GetPreparedAlbum(songs, format) is not null ? ""
            : "Release songs as singles first for 3 times the streams.";
    }

    public static int StreamModifier(int maxStreams, float modifier) => (int)(maxStreams * modifier);

    /// <summary>What part of its listeners one more edition of an album finds.</summary>
    internal static float DeluxeReach(Discs? album)
    {
        if (album is null)
            return 1;
        var earlier = Db.ExecuteScalar<int>("SELECT COUNT(*) FROM Discs WHERE ParentDiscID = ? AND DiscFormat = 'Album'", album.DiscID);
        var factor = earlier switch { 0 => 1, 1 => 0.5f, 2 => 0.3f, _ => 0.2f };
        Log.Info("reduceFactor: " + factor);
        return factor;
    }
}
