/*
 * Works out how good a commissioned song becomes and stores it. Both quality methods blend skill
 * with the act's talent where the player has a part, add luck and then scale by success.
 * CreateWorkRequestSong takes a written and a recorded quality, fills in a missing theme and
 * subject, splits the writing into lyrics and melody and adds the song under the act's name.
 */
namespace KEL;

/// <summary>The song itself: how good it turns out, and what it is about.</summary>
public static partial class WorkRequestManager
{
    internal const string UntitledSong = "Untitled Draft";

    /// <summary>
    /// The act's talent supplies the rest: skill 60 and talent 80 make 42 + 24 = 66 for the
    /// writing, before luck and the success factor.
    /// </summary>
    private const float OwnPartOfWriting = 0.7f, OwnPartOfSound = 0.6f;

    /// <summary>Words and music are the player's, with what the act brings along.</summary>
    public static float CalculateWrittenQuality(WorkRequestData request, Bands requester, bool succeeds) =>
        Math.Clamp(PlayerSkill(isProducer: false) * OwnPartOfWriting + requester.talent * (1 - OwnPartOfWriting) + Rand.Real(-6, 6), 10, 100) * (succeeds
            ? 1.08f : 0.92f);

    /// <summary>Who only writes a song has no part in its recording.</summary>
    public static float CalculateRecordedQuality(WorkRequestData request, Bands requester, bool succeeds)
    {
        var skill = request.IsProducerRequest ? PlayerSkill(isProducer: true) * OwnPartOfSound + requester.talent * (1 - OwnPartOfSound) : requester.talent;
        // The clamp comes before the factor, so the result runs from 7.6 to 105, not from 8 to
        // 100.
        return Math.Clamp(skill + Rand.Real(-8, 8), 8, 100) * (succeeds ? 1.05f : 0.95f);
    }

    private static long CreateWorkRequestSong(WorkRequestData request, Bands requester, float written, float recorded, string releaseType)
    {
        // Settled first, because a missing subject is drawn from this theme and ThemeID must agree
        // with it.
        var theme = string.IsNullOrEmpty(request.ThemeName) ? SongIdeas.AnyTheme() : request.ThemeName;
        var (lyrics, melody) = WordsAndMusic(written);
        // Album tracks and demos get no SingleTitle and share the lowest hype.
        var isSingle = releaseType is "single" or "lead_single";
        return new NewSong
        {
            Band = requester.name, Player = true, Song = request.SongTitle, OriginalTitle = request.SongTitle, Genre = request.RequesterGenre,
            Subject = string.IsNullOrEmpty(request.SubjectName) ? SongIdeas.SelectRandomTopicForTheme(theme) : request.SubjectName,
            ThemeID = Theme.IdOf(theme), ThemeRating = Rand.Int(55, 90), WrittenQuality = written, Lyrics = lyrics,
            Melody = melody, Recording = false, Recorded = true, RecordedQuality = recorded, SongLength = Rand.Int(120, 241),
            Single = isSingle, SingleTitle = isSingle ? request.SongTitle : null,
            Hype = releaseType switch { "lead_single" => Rand.Real(0.9f, 1.4f), "single" => Rand.Real(0.4f, 0.9f), _ => 0.15f },
            ContractID = 0, RecordCompanyId = 0, ownsMasters = false,
            // Also when the player produced it: it counts for the writer, too.
            PlayerWritten = true, SongwriterName = request.IsProducerRequest ? requester.name : GameManager.bandName,
            PlayerProduced = request.IsProducerRequest, ProducerName = request.IsProducerRequest ? GameManager.bandName : null,
        }.Add();
    }

    /// <summary>Never equally good.</summary>
    private static (int Lyrics, int Melody) WordsAndMusic(float written)
    {
        // The clamp also brings back a written quality above 100, which the success factor can
        // produce. The two ranges let the melody come out better more often than the lyrics.
        int Around(float least, float most) => (int)MathF.Round(Math.Clamp(written + Rand.Real(least, most), 10, 100));
        var (lyrics, melody) = (Around(-12, 8), Around(-8, 12));
        if (lyrics != melody)
            return (lyrics, melody);
        // Equal values are parted by moving the melody up: 64 and 64 with a gap of 2 become 64 and
        // 66. At 100 there is no room above, so the lyrics go down instead.
        var gap = Rand.Int(1, 4);
        return lyrics == 100 ? (lyrics - gap, melody) : (lyrics, Math.Min(melody + gap, 100));
    }
}
