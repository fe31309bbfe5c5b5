namespace KEL;

/// <summary>The playlists of Ruveveriv on which a place can be bought.</summary>
public sealed class PlaylistMorAdapter(SceneObject panel) : UiElement("PlaylistMorAdapter", panel)
{
    private static readonly MarketPlatform platform = Market.Platform("Ruveveriv");

    public IReadOnlyList<PlaylistMorModel> Data { get; private set => Change(ref field, value); } = [];

    /// <summary>A list about one artist takes nobody else.</summary>
    public void RetrievePlaylists() => Data = [.. Db.Query<Playlists>("""
        SELECT * FROM playlists WHERE active = true AND platform = ? AND weeksLeft > 0 AND COALESCE(isCalculated, 0) = 0 AND COALESCE(isPlayerCreated, 0) = 0
            AND (COALESCE(category, '') <> 'Artist' OR instr(lower(name), lower(?)) > 0)
        """, platform.Title, GameManager.bandName).Select(playlist => new PlaylistMorModel(PlaylistCoverModel.Of(playlist, platform)))
        .Where(playlist => playlist.Songs.Count > 0)];

    /// <param name="playlistQuality">0 to 100.</param>
    /// <param name="timeLeft">In weeks.</param>
    public static double CalculatePlaylistCost(int playlistQuality, int timeLeft) =>
        Math.Max(3 * timeLeft + 0.0005 * playlistQuality * playlistQuality + 0.04, 1) * 1_000_000;
}

/// <summary>A playlist with what is on it, how good that is, and what a place beside it costs.</summary>
public sealed class PlaylistMorModel
{
    public PlaylistMorModel(PlaylistCoverModel cover)
    {
        Cover = cover;
        var songs = Db.Query<Songs>(
            "SELECT s.Band, s.Song, s.RecordedQuality FROM songstoplaylists l JOIN Songs s ON s.SongID = l.songId WHERE l.playlistId = ? ORDER BY l.recId",
            cover.recId);
        Songs = [.. songs.Select(song => $"{song.Band} - {song.Song}")];
        Quality = songs.Count == 0 ? 0 : Math.Min((int)MathF.Round(songs.Average(song => song.RecordedQuality), MidpointRounding.AwayFromZero), 100);
        Cost = PlaylistMorAdapter.CalculatePlaylistCost(Quality, cover.Playlist.weeksLeft);
    }

    public PlaylistCoverModel Cover { get; }
    public IReadOnlyList<string> Songs { get; }
    public int Quality { get; }
    public double Cost { get; }
    public string playlistQuality => $"Playlist Quality: {Quality}%";
    public string playlistCost => "Estimated Cost: $" + Cost.ToString("N0");
    public string timeLeft => $"Time Left: {Cover.Playlist.weeksLeft} Week(s)".WithPlurals();
}
