namespace KEL;

/// <summary>The song itself: how good it turns out, and what it is about.</summary>
public static partial class WorkRequestManager
{
    internal const string UntitledSong = "Untitled Draft";

    /// <summary>Words and music are the player's, with what the act brings along.</summary>
    public static float CalculateWrittenQuality(WorkRequestData request, Bands requester, bool succeeds) =>
        Math.Clamp(PlayerSkill(isProducer: false) * 0.7f + requester.talent * 0.3f + Rand.Real(-6, 6), 10, 100) * (succeeds ? 1.08f : 0.92f);

    /// <summary>Who only writes a song has no part in its recording.</summary>
    public static float CalculateRecordedQuality(WorkRequestData request, Bands requester, bool succeeds)
    {
        var skill = request.IsProducerRequest ? PlayerSkill(isProducer: true) * 0.6f + requester.talent * 0.4f : requester.talent;
        return Math.Clamp(skill + Rand.Real(-8, 8), 8, 100) * (succeeds ? 1.05f : 0.95f);
    }

    private static long CreateWorkRequestSong(WorkRequestData request, Bands requester, float written, float recorded, string releaseType)
    {
        var theme = string.IsNullOrEmpty(request.ThemeName) ? SongIdeas.AnyTheme() : request.ThemeName;
        var (lyrics, melody) = WordsAndMusic(written);
        var isSingle = releaseType is "single" or "lead_single";
        var song = new RowValues();
        song.Add("Band", requester.name);
        song.Add("Player", true);
        song.Add("Song", request.SongTitle);
        song.Add("OriginalTitle", request.SongTitle);
        song.Add("Genre", request.RequesterGenre);
        song.Add("Subject", string.IsNullOrEmpty(request.SubjectName) ? SongIdeas.SelectRandomTopicForTheme(theme) : request.SubjectName);
        song.Add("ThemeID", Theme.IdOf(theme));
        song.Add("ThemeRating", Rand.Int(55, 90));
        song.Add("WrittenQuality", written);
        song.Add("Lyrics", lyrics);
        song.Add("Melody", melody);
        song.Add("RecordedQuality", recorded);
        song.Add("Recorded", true);
        song.Add("Recording", false);
        song.Add("SongLength", Rand.Int(120, 241));
        song.Add("Single", isSingle);
        song.Add("SingleTitle", isSingle ? request.SongTitle : null);
        song.Add("Hype", releaseType switch { "lead_single" => Rand.Real(0.9f, 1.4f), "single" => Rand.Real(0.4f, 0.9f), _ => 0.15f });
        song.Add("ContractID", 0);
        song.Add("RecordCompanyId", 0);
        song.Add("ownsMasters", false);
        // Also when the player produced it: it counts for the writer, too.
        song.Add("PlayerWritten", true);
        song.Add(request.IsProducerRequest ? "ProducerName" : "SongwriterName", GameManager.bandName);
        if (request.IsProducerRequest) song.Add("PlayerProduced", true);
        song.InsertInto(Db, "Songs");
        return Db.getLastInsertRowId();
    }

    /// <summary>Never equally good.</summary>
    private static (int Lyrics, int Melody) WordsAndMusic(float written)
    {
        int Around(float least, float most) => (int)MathF.Round(Math.Clamp(written + Rand.Real(least, most), 10, 100));
        var (lyrics, melody) = (Around(-12, 8), Around(-8, 12));
        if (lyrics != melody) return (lyrics, melody);
        var gap = Rand.Int(1, 4);
        return lyrics == 100 ? (lyrics - gap, melody) : (lyrics, Math.Min(melody + gap, 100));
    }
}
