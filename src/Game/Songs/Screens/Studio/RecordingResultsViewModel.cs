/*
 * Gathers what a finished recording session has to show: its songs, their average quality and a
 * note on luck and toll. The constructor does the work: it takes the given quality first, then
 * LoadSongs reads the rows that the list, the average and the note are made from. An exception on
 * the way is logged, and what was set before it stays. Rating turns the rounded total into a word
 * and a colour.
 */
namespace KEL;

/// <summary>The songs of a recording session, which is over with this.</summary>
public sealed class RecordingResultsViewModel : StudioResultsViewModel
{
    /// <param name="finalQuality">What the mix came to; it stands for the session when no song can be read.</param>
    public RecordingResultsViewModel(SessionOrder session, float finalQuality)
    {
        (StudioName, ProducerName) = (session.Studio, session.Producer);
        TotalQuality = finalQuality;
        try
        {
            var songs = LoadSongs(session);
            RecordedSongs = songs.ConvertAll(song => new RecordedSongData(song.SongID,
                song.Song ?? "", song.Genre ?? "", (int)MathF.Round(song.RecordedQuality))
            {
                Detail = session.Played.TryGetValue(song.SongID, out var played)
                    ? $"Writing {song.WrittenQuality:0} • Recording {played:0}{(song.FeaturedArtists ? " • Guests" : "")}"
                    : song.Genre ?? "",
            });
            if (songs.Count > 0)
                TotalQuality = songs.Average(song => song.RecordedQuality);
            // A song counts here if it was played in this session and has no guests, so a fallback
            // song from LoadSongs that isn't in Played adds nothing.
            var toll = Performance.Toll(songs.Where(song => session.Played.ContainsKey(song.SongID) && !song.FeaturedArtists).Select(song => song.Genre), session.Quality);
            Notes = $"{Performance.TellLuck(session.Luck)} {toll}".Trim();
        }
        catch (Exception e)
        {
            Log.Fault("[RecordingResultsViewModel] Error loading recorded songs", e);
        }
    }

    /// <summary>
    /// Rating goes by this rounded number: 79.6 becomes 80 and is Excellent. Halves go to the even
    /// number, so 80.5 is 80 as well.
    /// </summary>
    public override int TotalQualityNumber => (int)MathF.Round(TotalQuality);

    protected override (string Word, string Color) Rating => TotalQualityNumber switch
    {
        >= 90 => ("Exceptional", Tone.Good),
        >= 80 => ("Excellent", Tone.Plain),
        >= 70 => ("Great", Tone.Special),
        >= 60 => ("Good", Tone.Plain),
        >= 50 => ("Average", Tone.Fair),
        >= 40 => ("Below Average", Tone.Waiting),
        _ => ("Poor", Tone.Bad),
    };

    /// <summary>Without any song in the session, those recorded last.</summary>
    private static List<Songs> LoadSongs(SessionOrder session)
    {
        var ids = session.SongIDs;
        const string columns = "SELECT SongID, Song, Genre, WrittenQuality, RecordedQuality, FeaturedArtists FROM Songs WHERE Band = ? AND Recorded = 1";
        // IN promises no order, so the rows are sorted back into the session's own order by their
        // place in ids.
        var songs = Db.Query<Songs>(columns + $" AND SongID IN ({string.Join(", ", ids)})", GameManager.bandName)
            .OrderBy(song => ids.IndexOf(song.SongID)).ToList();
        if (songs.Count == 0)
            songs = Db.Query<Songs>(columns + " ORDER BY SongID DESC LIMIT 10", GameManager.bandName);
        // This clears the mark for the whole band, not just for the songs that are returned.
        Db.Execute("UPDATE Songs SET Recording = 0 WHERE Band = ? AND Recording = 1", GameManager.bandName);
        return songs;
    }
}
