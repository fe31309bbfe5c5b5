namespace KEL;

/// <summary>Records the songs of a session or release: their quality, first hype, and traits.</summary>
public static class RecordingSession
{
    internal const string GeneralRecording = SessionOrder.General;
    internal const string CollaborateOnWrittenSongs = "Collaborate on Written Songs";
    internal const string RequestFeatures = "Request Features for Recorded Songs";
    internal const string DeluxeAlbum = "Deluxe Album";

    /// <summary>The creativity that it takes to record a song with guests.</summary>
    private const int EffortWithGuests = 5;

    public static bool IsSingleType(string releaseType) => releaseType is "Single" or "Single from Album" or "Single from EP";

    /// <summary>The songs are in the studio from now on: no other session can have them.</summary>
    internal static void Begin(SessionOrder session)
    {
        Db.Execute("UPDATE Songs SET Recording = 0, tempOrder = 0 WHERE Recording <> 0 OR tempOrder <> 0");
        for (var i = 0; i < session.SongIDs.Count; i++)
            Db.Execute("UPDATE Songs SET Recording = 1, tempOrder = ? WHERE SongID = ?", i + 1, session.SongIDs[i]);
    }

    /// <summary>Stores what a week in the studio has brought. Joins the caller's transaction.</summary>
    /// <param name="performance">As it was mixed; without one the studio counts.</param>
    public static void Record(SessionOrder session, Performance? performance = null) => Db.InTransaction(() =>
    {
        performance ??= new Performance(session.Quality);
        var songs = SongsOf(session.SongIDs);
        Perform(performance, "", session.Kind, songs, session.Played);
        session.Luck = songs.Where(song => !song.Recorded)
            .Select(song => QualityOf(song, performance.In(song.Genre)) - QualityOf(song, performance.WithoutLuckIn(song.Genre))).DefaultIfEmpty().Average();
        if (session.Kind == CollaborateOnWrittenSongs)
            Attributes.AddToCreativity(-EffortWithGuests);
    });

    /// <summary>Records the songs and answers with their average quality.</summary>
    /// <param name="performance">How well the band plays. A song that is recorded already keeps its quality.</param>
    /// <param name="type">The record that they come out on, or the kind of their session.</param>
    /// <param name="played">Takes how well each new song was played, by id.</param>
    public static float Perform(Performance performance, string DiscTitle, string type, IReadOnlyList<Songs> songs, Dictionary<int, float>? played = null)
    {
        var format = IsSingleType(type) ? "Single" : type;
        if (songs.Count == 0)
        {
            Log.Error($"[GetRecordingQuality] ERROR: No songs found! discFormat={format}, DiscTitle={DiscTitle}");
            return 0;
        }

        var total = 0f;
        (int SongID, SongTrait Trait)? rarest = null;
        for (var i = 0; i < songs.Count; i++)
        {
            var song = songs[i];
            var quality = song.RecordedQuality;
            if (!song.Recorded)
            {
                var recording = performance.In(song.Genre);
                quality = QualityOf(song, recording);
                played?[song.SongID] = recording;
                StatsHooks.Tell(new SongRecorded(song.SongID, song.Song, quality));
            }
            total += quality;

            // What a song is like is heard when it's recorded, not when somebody plans its release.
            if (!song.Recorded && format != DeluxeAlbum && RevealTraitAtRecording(song.SongID, (int)quality) is { } trait
                && (rarest is null || DecayModel.RarityRank(trait.Rarity) > DecayModel.RarityRank(rarest.Value.Trait.Rarity)))
            {
                rarest = (song.SongID, trait);
            }

            if (format == CollaborateOnWrittenSongs)
            {
                StoreRecording(song.SongID, quality, "Recording = true");
                continue;
            }

            StoreSession(song, format, DiscTitle, quality, i + 1, songs.Count);
            if (song.ProducerID > 0 && format != DeluxeAlbum)
                PlayerActions.UpdateProducerRelationship(song.ProducerID, quality);
        }

        // One story for a session: the other traits stand with their songs.
        if (rarest is { } found)
            TellOfRecording(found.SongID, found.Trait);

        var average = total / songs.Count;
        if (float.IsFinite(average))
            return average;
        Log.Error($"[GetRecordingQuality] The average quality of '{DiscTitle}' is not a number");
        return 0;
    }

    /// <summary>The band's songs of these ids, in their order.</summary>
    internal static List<Songs> SongsOf(List<int> ids) => [.. Db.Query<Songs>($"""
        SELECT SongID, Song, Band, Genre, ThemeID, WrittenQuality, RecordedQuality, Recorded, Album, EP, FeaturedArtists, Feature1, Feature2, Feature3,
            ProducerID, AlbumTitle, {Market.Each(region => "Review" + region)}
        FROM Songs WHERE Band = ? AND Player = true AND SongID IN ({string.Join(", ", ids)})
        """, GameManager.bandName).OrderBy(song => ids.IndexOf(song.SongID))];

    /// <summary>What songs that aren't recorded yet come to on average, without a mix and with a perfect one.</summary>
    internal static (float Plain, float Mixed) Expect(List<Songs> songs, int studio, int producerSkill, float? bandShare = null, float luck = 0.5f)
    {
        var (plain, mixed) = Performance.Usual(songs.ConvertAll(song => song.Genre ?? ""), studio, producerSkill, bandShare, luck);
        return (With(plain), With(mixed));

        float With(float recording) => songs.Average(song => QualityOf(song, recording));
    }

    /// <summary>What the songs that wait for a studio come to in one of this quality; none while nothing waits.</summary>
    internal static string? Outlook(int studio)
    {
        if (UIMaster.nextSession is not { } next || SongsOf(next.SongIDs).FindAll(song => !song.Recorded) is not { Count: > 0 } songs)
            return null;
        var isDemo = next.Kind == "Demo";
        // No guest comes for a demo.
        songs.ForEach(song => song.FeaturedArtists &= !isDemo);
        return $"quality {Expect(songs, studio, studio, isDemo ? DemoManager.BandShare : null).Plain:0}";
    }

    /// <summary>Half of a song is its writing, half its recording; guests come last.</summary>
    internal static float QualityOf(Songs song, float recording)
    {
        var quality = WithGuests(song, 0.5f * song.WrittenQuality + 0.5f * recording);
        if (float.IsFinite(quality))
            return Math.Clamp(quality, 0, 100);
        Log.Error($"[GetRecordingQuality] The quality of song {song.SongID} is not a number");
        return 0;
    }

    /// <summary>Guests bring their talent once, when the song is first recorded.</summary>
    private static float WithGuests(Songs song, float quality)
    {
        if (!song.FeaturedArtists)
            return quality;
        string?[] guests = [song.Feature1, song.Feature2, song.Feature3];
        var talents = guests.Where(g => !string.IsNullOrEmpty(g))
            .Select(g => Db.ExecuteScalar<int>("SELECT talent FROM Bands WHERE Name = ? LIMIT 1", g)).ToList();
        return (quality + talents.Sum()) / (1 + talents.Count);
    }

    private static void StoreSession(Songs song, string format, string discTitle, float quality, int track, int songCount)
    {
        var hype = Market.Each(region => $"Hype{region} = ROUND(CASE WHEN Hype{region} > 0 THEN Hype{region} ELSE ? END, 4)");
        object?[] firstHype = [.. Regions.Codes.Select(_ => (object)FirstHype(format, songCount))];

        switch (format)
        {
            case DeluxeAlbum when string.IsNullOrEmpty(song.AlbumTitle):
                StoreRecording(song.SongID, quality, hype + ", AlbumOrder = ?", [.. firstHype, track]);
                break;
            case DeluxeAlbum:
                // A remastered song has its album's title before it has ever been out.
                Db.Execute($"UPDATE Songs SET {hype} WHERE SongID = ?", [.. firstHype, song.SongID]);
                break;
            case "Single":
                StoreRecording(song.SongID, quality, hype + ", Single = true, SingleOrder = ?, SingleTitle = ?", [.. firstHype, track, discTitle]);
                break;
            case "EP" or "Album":
                StoreRecording(song.SongID, quality, $"{hype}, {format} = true, AlbumOrder = ?, AlbumTitle = ?", [.. firstHype, track, discTitle]);
                break;
            default:
                var deal = RecordDeal.Current();
                StoreRecording(song.SongID, quality, hype + ", ownsMasters = ?, RecordCompanyId = ?",
                    [.. firstHype, deal.OwnsMasters, deal.LabelID]);
                break;
        }
    }

    private static void StoreRecording(int songID, float quality, string more, params object?[] values) => Db.Execute(
        $"UPDATE Songs SET RecordedQuality = ?, Recorded = true, RecordedDay = ?, RecordedWeek = ?, RecordedYear = ?, {more} WHERE SongID = ?",
        [quality, GameManager.day, GameManager.week, GameManager.year, .. values, songID]);

    /// <summary>The more songs a session puts out, the less attention each of them gets.</summary>
    private static float FirstHype(string format, int songCount)
    {
        var most = format switch
        {
            "Single" => 90,
            "EP" => songCount <= 8 ? 90 : Math.Max(50 - (2 * songCount - 16), 1),
            _ => songCount <= 22 ? 90 : Math.Max(50 - (2 * songCount - 44), 1),
        };
        return Rand.Real(0, most) / 100;
    }

    /// <summary>What a recording is like that comes from no session, before anybody plans how it comes out.</summary>
    internal static void HearTrait(int songID, float quality)
    {
        if (RevealTraitAtRecording(songID, (int)quality) is { } trait)
            TellOfRecording(songID, trait);
    }

    /// <summary>The trait that this recording brought to light.</summary>
    private static SongTrait? RevealTraitAtRecording(int songID, int quality)
    {
        if (DecayModel.RollTraitAtRecording(songID, quality) is not { RevealStage: "recording" } trait)
            return null;
        Loop.Call(() =>
        {
            Db.Execute("UPDATE PlayerSongTraits SET IsRevealed = 1, RevealedWeek = ? WHERE SongID = ? AND SongTraitID = ?",
                GameManager.weekTotal, songID, trait.SongTraitID);
        }, $"[PlayerActions] Could not mark recording trait revealed for song {songID}");
        return trait;
    }

    private static void TellOfRecording(int songID, SongTrait trait) =>
        DecayModel.TellOfTrait(DecayModel.RecordingFlag(trait), trait, Songs.TitleOf(songID) ?? "", atOnce: true);
}
