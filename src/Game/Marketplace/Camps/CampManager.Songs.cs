/*
 * Finds the partner for a camp and makes the song, for ProcessCampResults to score. An act or a
 * songwriter is drawn from the database, with made-up names as the fallback, marked by Id 0.
 * PlanSong fixes title, theme, length and energy; then WriteTogether has the player write it as
 * their own, or CreateSongForArtist stores it for the act and PutOut later releases it.
 * AverageQuality and CalculateSongQualityForCamp also serve as forecasts before a camp is booked.
 */
namespace KEL;

/// <summary>With whom a camp's song is written, and what it becomes.</summary>
public sealed partial class CampManager
{
    /// <param name="Id">0 for somebody whom only the camp knows.</param>
    /// <param name="Closeness">Before the camp.</param>
    private sealed record Collaborator(int Id, string Name, float Closeness = 0);

    /// <summary>
    /// Used when the query for an act finds no row. The partner then has Id 0, and PutOut releases
    /// nothing unless a band of that name exists.
    /// </summary>
    private static readonly string[] artists =
    [
        "Nova Sky", "Echo Dreams", "Luna Rose", "Phoenix Fire", "Midnight Storm", "Silver Dudo", "Diamond Heart", "Crystal Blue",
        "Thunder Road", "Sunset Gold", "Velvet Soul", "Crimson Tide", "Jade Forest", "Ruby Flame", "Sapphire Coast"
    ];
    /// <summary>
    /// Paired at random with lastNames when the player knows no songwriter: 10 by 10 gives 100
    /// possible names.
    /// </summary>
    private static readonly string[] firstNames = ["Alex", "Jordan", "Taylor", "Casey", "Morgan", "Riley", "Avery", "Quinn", "Blake", "Drew"];
    private static readonly string[] lastNames = ["Smith", "Johnson", "Williams", "Jones", "Brown", "Davis", "Miller", "Wilson", "Moore", "Taylor"];

    /// <summary>Somebody to write for: one of those who came, else of the camp's genre if there is one.</summary>
    private static Collaborator MatchWithArtist(SongwritingCamp camp) =>
        Db.QueryFirstRecord<Bands>($"""
            SELECT BandId, name FROM bands WHERE {RivalActs.NotOfOwnLabel}
            ORDER BY BandId IN (SELECT ParticipantEntityID FROM CampParticipants WHERE CampID = ?3) DESC, COALESCE(genre, ?2) = ?2 DESC, RANDOM() LIMIT 1
            """, GameManager.bandName, camp.GenreFocus, camp.CampID) is { } act
            ? new(act.BandId, act.name) : new(0, PickFrom(artists));

    /// <summary>Somebody to write with, whom the player knows.</summary>
    private static Collaborator MatchWithSongwriter() =>
        Db.QueryFirstRecord<Songwriter>(
            $"SELECT SongwriterID, FirstName, LastName FROM Songwriters WHERE {ContactRow.IsKnown} ORDER BY RANDOM() LIMIT 1") is { } writer
            ? new(writer.SongwriterID, $"{writer.FirstName} {writer.LastName}", PlayerActions.GetSongwriterRelationshipValue(writer.SongwriterID))
            : new(0, $"{PickFrom(firstNames)} {PickFrom(lastNames)}");

    /// <summary>What a performer's songs average there, written with any of the songwriters they know, or alone.</summary>
    internal static float AverageQuality(SongwritingCamp camp)
    {
        var energy = MapVibeTypeToEnergy(camp.VibeType);
        // A genre that Genres doesn't know counts as neutral, with a factor of 1. Energy and
        // length come from the same helpers as in PlanSong, so the forecast is for the kind of
        // song the camp will plan.
        var factor = Genres.Find(camp.GenreFocus) is { } genre ? SongAdvice.UsualFactor(genre, energy, SongIdeas.LengthFor(camp.GenreFocus)) : 1;
        var writers = SongwriterOption.LoadAll();
        var known = writers.FindAll(writer => writer.Who.Kind == MakerKind.Songwriter);
        // With no songwriter known, the first option stands for writing alone. DefaultIfEmpty
        // makes an empty list average 0, where Average would otherwise throw.
        return (known.Count > 0 ? known : writers.Take(1)).Select(writer => SongAdvice.Typical(writer, energy, factor)).DefaultIfEmpty().Average();
    }

    private static SongwritingMetadata PlanSong(SongwritingCamp camp)
    {
        // The theme is drawn first because the topic has to be one of its own.
        var theme = SongIdeas.AnyTheme();
        var topic = SongIdeas.SelectRandomTopicForTheme(theme);
        return new()
        {
            Title = SongIdeas.AnyTitle(camp.GenreFocus), Theme = theme, Topic = topic, Genre = camp.GenreFocus,
            SongLength = SongIdeas.LengthFor(camp.GenreFocus), Energy = MapVibeTypeToEnergy(camp.VibeType), GenerateLyricsWithAI = false,
        };
    }

    /// <summary>
    /// Ignores case but not stray spaces. Null, "Balanced" and any unlisted word fall through to
    /// Balanced.
    /// </summary>
    internal static EnergyLevel MapVibeTypeToEnergy(string? vibeType) => vibeType?.ToLowerInvariant() switch
    {
        "chill" or "relaxed" or "mellow" => EnergyLevel.Chill,
        "lowkey" or "laid back" or "smooth" => EnergyLevel.Lowkey,
        "hype" or "energetic" or "upbeat" => EnergyLevel.Hype,
        "rage" or "intense" or "aggressive" => EnergyLevel.Rage,
        _ => EnergyLevel.Balanced
    };

    /// <summary>With a stranger the player does the writing, and the stranger gets the credit.</summary>
    private static int WriteTogether(SongwritingMetadata song, Collaborator partner)
    {
        // The Id decides who counts as the writer. A stranger has no row to refer to, so the
        // player is named as an ordinary band member instead.
        song.Writer = partner.Id > 0 ? new(MakerKind.Songwriter, partner.Name, partner.Id)
            : new(MakerKind.Member, Db.ExecuteScalar<string>("SELECT name FROM bandmembers WHERE player = 1") ?? "");
        var id = PlayerActions.WriteSong(song);
        // Has to follow WriteSong, as it changes the stored row. An id of 0 skips it and goes back
        // to ProcessCampResults, which throws.
        if (id > 0 && partner.Id == 0)
            Db.Execute("UPDATE Songs SET SongwriterName = ?, IsCollaboration = 1 WHERE SongID = ?", partner.Name, id);
        return id;
    }

    private static int CreateSongForArtist(SongwritingMetadata song, string artistName, SongwritingCamp camp)
    {
        // Depends on the camp's talent and the player's own skill; the act doesn't come into it.
        // The energy step below lands in the middle of a band 20 wide: a value of 2 becomes 50.
        var quality = CalculateSongQualityForCamp(camp.TalentStrength);
        return new NewSong
        {
            Band = artistName, Player = false, Song = song.Title, Genre = song.Genre, Subject = song.Topic, ThemeID = Theme.IdOf(song.Theme), ThemeRating = 77,
            SongLength = song.SongLength switch { SongLengthOption.Short => 150, SongLengthOption.Long => 270, _ => 210 }, Energy = (int)song.Energy * 20 + 10,
            WrittenQuality = quality, Lyrics = Near(quality), Melody = Near(quality),
            PlayerWritten = true, WrittenForOther = true, SongwriterName = GameManager.bandName,
        }.Add();

        // Takes off 0 to 9 and never goes below 1: quality 60 gives 51 to 60, and quality 5 gives
        // 1 to 5.
        static int Near(int quality) => Math.Clamp(quality - Rand.Int(0, 10), 1, 100);
    }

    /// <summary>What was written at a camp comes out like every other song for somebody else, the better ones as singles.</summary>
    private static void PutOut(int song, string? title, string artistName, int quality)
    {
        // A made-up act has no band behind it, so its song stays unrecorded and unreleased, though
        // the songwriter is still paid.
        if (Bands.Find(artistName) is not { } act)
            return;
        var recorded = WorkRequestManager.CalculateRecordedQuality(new(), act, succeeds: true);
        // The recording is stored before the release, which is given the same recorded quality.
        Db.Execute("UPDATE Songs SET Recorded = 1, RecordedQuality = ? WHERE SongID = ?", recorded, song);
        StatsHooks.OnSongCreated(song, act.BandId, isOtherArtist: true, isProducerSong: false);
        // The written quality is the chance in percent of a single: at 70, the rolls 0 to 69 of 0
        // to 99 make one.
        WorkRequestManager.PutOut(new() { RequesterName = act.name, SongTitle = title }, song, recorded, Rand.Int(0, 100) < quality ? "single" : "album_track");
    }

    /// <summary>
    /// Talent adds a fifth of its value, and the player's skills the rest. Talent 50, songwriting
    /// 60 and creativity 55 give 10 + 42 + 16.5 = 68.5, cut to 68 and not rounded. The clamp keeps
    /// it from 1 to 100.
    /// </summary>
    internal static int CalculateSongQualityForCamp(int campTalentStrength) =>
        Math.Clamp((int)(campTalentStrength / 100f * 20 + (Attributes.PlayerSongwriting() * 0.7f + Attributes.creativity * 0.3f)), 1, 100);

    /// <summary>
    /// The upper end is exclusive, so Length is never drawn as an index. The array must not be
    /// empty.
    /// </summary>
    private static string PickFrom(string[] words) => words[Rand.Int(0, words.Length)];
}
