/*
 * Turns songs into rows of name, genre, act and recording quality. They come from a query by
 * record or straight from the caller, and both ways end in one assignment to Data.
 */
namespace KEL;

/// <summary>How well each song of a record was recorded.</summary>
public sealed class MarketAnalysisAdapter(SceneObject screen) : UiElement(nameof(MarketAnalysisAdapter), screen)
{
    internal const string Columns = "songs.SongID, songs.Song, songs.Genre, songs.RecordedQuality";

    public IReadOnlyList<MarketAnalysisModel> Data { get; private set => Change(ref field, value); } = [];

    /// <summary>The player's songs on a record that waits for its label.</summary>
    public void RetrieveDataAndUpdate(ReleaseApproval releaseApproval) => RetrieveMarketAnalysis(Db.Query<Songs>(
        $"SELECT {Columns} FROM songs JOIN songsdiscs ON songs.SongID = songsdiscs.SongID WHERE songsdiscs.DiscID = ? AND songs.player = true",
        releaseApproval.DiscID));

    public void RetrieveMarketAnalysis(IEnumerable<Songs> songs) => Data = [.. songs.Select(song => new MarketAnalysisModel(song))];
}

public sealed class MarketAnalysisModel(Songs row)
{
    public string song => row.Song;
    public string Genre => row.Genre;
    public string Act => GameManager.bandName;
    /// <summary>
    /// Worked out once, when the row is made, while song and Genre are read from the song each
    /// time. Halves round to the even number, so 72.5 gives "72%".
    /// </summary>
    public string quality { get; } = MathF.Round(row.RecordedQuality).ToString() + "%";
}
