/*
 * Carries out one planned release beat. Release finds the planned artist, makes sure that the act
 * exists, has CreatePlannedReleaseDisc write songs and disc, and then marks the beat as released
 * with an event and a log line. A non-empty text from it gives the reason why nothing came out, in
 * the form that MarkBeatSkipped records. Title, format, quality and promotion are worked out from
 * the beat, mostly with fallbacks by its kind.
 */
namespace KEL;

/// <summary>A planned release: out at once, with the reach that its plan gives it.</summary>
public static partial class PlannedNpcLaunchProcessor
{
    /// <summary>
    /// From this playlist push on a release counts as viral, whatever its kind: 1.35 does, 1.3
    /// doesn't.
    /// </summary>
    private const float ViralPush = 1.35f;

    /// <returns>Why nothing came out; empty when it did.</returns>
    private static string Release(PlannedNpcReleaseBeat beat)
    {
        if (Db.QueryFirstRecord<PlannedNpcArtist>("SELECT * FROM PlannedNpcArtists WHERE ArtistKey = ? COLLATE NOCASE LIMIT 1", beat.ArtistKey) is not { } artist)
            return "Missing planned artist";
        // An artist that was launched before keeps its act by id; only one without an id goes
        // through the search by name.
        var id = artist.SpawnedBandID > 0 ? artist.SpawnedBandID : EnsureBandExists(artist);
        if (id == 0)
            return "Could not create artist";
        // Also catches an artist whose act is there but whose status was never set to launched.
        if (id != artist.SpawnedBandID || artist.LaunchStatus != StatusLaunched)
            MarkLaunched(artist, id);
        // The act may bear another name by now.
        if (Bands.Find(id) is not { } band)
            return "Spawned band not found";

        var title = ResolveReleaseTitle(beat);
        var disc = CreatePlannedReleaseDisc(beat, artist, band, title);
        // Written after the disc, since the beat stores the disc's id.
        Db.Execute("UPDATE PlannedNpcReleaseBeats SET ReleaseStatus = ?, SpawnedDiscID = ? WHERE BeatID = ?", StatusReleased, disc, beat.BeatID);
        AddLaunchEvent(beat.ArtistKey, beat.BeatKey, "ReleaseBeatReleased", $"Planned NPC release created: {band.name} - {title}");
        Log.Info($"[PlannedNpcLaunchProcessor] Created planned release '{title}' for '{band.name}' ({beat.ArtistKey}/{beat.BeatKey}) as DiscID {disc}");
        return "";
    }

    private static void MarkBeatSkipped(PlannedNpcReleaseBeat beat, string reason)
    {
        Db.Execute("UPDATE PlannedNpcReleaseBeats SET ReleaseStatus = 'Skipped' WHERE BeatID = ?", beat.BeatID);
        AddLaunchEvent(beat.ArtistKey, beat.BeatKey, "ReleaseBeatSkipped", reason);
        Log.Warn($"[PlannedNpcLaunchProcessor] Skipped planned release beat {beat.ArtistKey}/{beat.BeatKey}: {reason}");
    }

    private static long CreatePlannedReleaseDisc(PlannedNpcReleaseBeat beat, PlannedNpcArtist artist, Bands band, string title)
    {
        // Set on the object in hand, before the draft is built from it; this doesn't write to the
        // bands table.
        if (string.IsNullOrWhiteSpace(band.genre))
            band.genre = GenreOf(artist);
        var quality = CalculateReleaseQuality(beat, artist, band);
        var draft = new RivalDraft(band, ResolveDiscFormat(beat), quality, promotion: CalculateLabelPromo(beat));
        var songs = CreatePlannedSongs(draft, title, quality);

        draft.AgreeOnReviews(quality);
        var disc = draft.Disc(title, GameManager.weekTotal, GameManager.week, GameManager.year, released: true);
        disc.Add("ReleaseType", "PlannedNPC");
        disc.Add("isViral", IsViralBeat(beat));
        disc.InsertInto(Db, "Discs");
        // Taken straight after the disc's insert, before the link rows change the last row id.
        var id = Db.getLastInsertRowId();
        foreach (var song in songs)
            Db.Execute("INSERT INTO songsdiscsNPCs (DiscID, SongID, isPlayer) VALUES (?, ?, false)", id, song);
        return id;
    }

    private static List<int> CreatePlannedSongs(RivalDraft draft, string title, int quality)
    {
        // A single has one track with the release's own title; other formats, an EP included, get
        // a drawn list. Their tracks vary around the release: quality 60 gives 50 to 72, held
        // within 25 and 100. When no theme can be drawn, each track falls back to theme 0 with a
        // rating of 77.
        var titles = draft.IsSingle ? [title] : Titles.ForSongs(draft.Act.name, Rand.Int(8, 13));
        return titles.ConvertAll(track => RivalReleases.AddSong(draft, track, RivalReleases.DrawTheme() ?? new RivalReleases.SongTheme(0, "", 77),
            draft.IsSingle ? quality : Rand.Int(Math.Max(quality - 10, 25), Math.Min(quality + 12, 100)), draft.IsSingle ? null : title));
    }

    /// <summary>Plans call their kinds "Viral Mixtape" or "ViralMixtape".</summary>
    private static string KindOf(PlannedNpcReleaseBeat beat) => beat.BeatType.Replace(" ", "").Replace("-", "").ToLowerInvariant();

    /// <summary>
    /// A title in the plan wins; otherwise the kind picks one, with spaces, hyphens and case
    /// ignored.
    /// </summary>
    private static string ResolveReleaseTitle(PlannedNpcReleaseBeat beat) => !string.IsNullOrWhiteSpace(beat.Title) ? beat.Title : KindOf(beat) switch
    {
        "debutsingle" => "First Signal",
        "breakoutalbum" => "Breakout Season",
        "viralmixtape" => "Viral Files",
        "collaboration" => "Crossing Lines",
        "comebackrecord" => "Back Outside",
        "scandaltimeddrop" => "No Comment",
        _ => "Planned Release"
    };

    /// <summary>
    /// The plan's own format is passed on unchanged; an unknown kind without one becomes a Single.
    /// </summary>
    private static string ResolveDiscFormat(PlannedNpcReleaseBeat beat) => !string.IsNullOrWhiteSpace(beat.DiscFormat) ? beat.DiscFormat : KindOf(beat) switch
    {
        "breakoutalbum" or "comebackrecord" => "Album",
        "viralmixtape" => "EP",
        _ => "Single"
    };

    /// <summary>
    /// An investment of 1 and a standing of 50 change nothing, so the act's talent is the base.
    /// Priority 5, investment 1.2, standing 70 and talent 60 give 10 + 3 + 4 + 60 = 77.
    /// </summary>
    public static int CalculateReleaseQuality(PlannedNpcReleaseBeat beat, PlannedNpcArtist artist, Bands band) => (int)Math.Clamp(
        MathF.Round(2 * beat.ChartPriority + 15 * (beat.LabelInvestmentModifier - 1) + 0.2f * (artist.IndustryReputation - 50) + band.talent), 25, 100);

    private static float CalculateLabelPromo(PlannedNpcReleaseBeat beat)
    {
        // Zero or less counts as neutral, so an empty plan doesn't wipe out the product; a tiny
        // factor such as 0.05 is raised to 0.1.
        static float Factor(float modifier) => modifier > 0 ? Math.Max(modifier, 0.1f) : 1;
        // The product is limited too: 1.3 times 1.2 is 1.56 and becomes 1.4.
        return Math.Clamp(Factor(beat.PromoModifier) * Factor(beat.LabelInvestmentModifier), 0.5f, 1.4f);
    }

    /// <summary>
    /// One of the three signs is enough: a scandal tie-in, the mixtape kind or a strong playlist
    /// push.
    /// </summary>
    private static bool IsViralBeat(PlannedNpcReleaseBeat beat) =>
        beat.ScandalTieIn != 0 || KindOf(beat) == "viralmixtape" || beat.PlaylistPushModifier >= ViralPush;
}
