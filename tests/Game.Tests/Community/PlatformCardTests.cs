using System.Text.Json;

namespace KEL.Tests;

public sealed class PlatformCardTests
{
    [Theory]
    [InlineData("genre", "hip-hop", null, "rap")]
    [InlineData("genre", "polka", null, "top50")]
    [InlineData("vibe", null, null, "essentials")]
    [InlineData(null, null, null, "new")]
    [InlineData("genre", "pop", """{"fallback_artwork_key":"mood-chill"}""", "mood-chill")]
    [InlineData("genre", "pop", """{"fallback_artwork_key":"../../secret"}""", "pop")]
    [InlineData("genre", "pop", """{"fallback_artwork_key":7}""", "pop")]
    [InlineData("trending", null, "\"https://elsewhere.test/a.png\"", "weekly")]
    public void A_collection_finds_its_picture(string? kind, string? tag, string? cover, string key) =>
        Assert.Equal(key, ZorezOruziCollectionArtwork.KeyOf(With(cover, kind, tag)));

    [Theory]
    [InlineData("\"https://elsewhere.test/a.png\"", "https://elsewhere.test/a.png")]
    [InlineData("""{"url":"https://elsewhere.test/a.png"}""", "https://elsewhere.test/a.png")]
    [InlineData("""{"fallback_image_url":5,"url":"https://elsewhere.test/a.png"}""", null)]
    [InlineData("\"http://elsewhere.test/a.png\"", null)]
    [InlineData("\"https://me:you@elsewhere.test/a.png\"", null)]
    [InlineData("\"file:///etc/passwd\"", null)]
    [InlineData("[1]", null)]
    public void Only_safe_addresses_are_fetched(string cover, string? address) => Assert.Equal(address, ZorezOruziCollectionArtwork.AddressOf(With(cover)));

    [Theory]
    [InlineData("""{"scale":10,"x":0,"y":-1}""", 4, 304, 304)]
    [InlineData("""{"scale":0.1}""", 0.5, 0, 0)]
    [InlineData("""{"scale":"2","x":"0"}""", 1, 0, 0)]
    public void A_figure_stands_where_the_server_says(string crop, double scale, double x, double y)
    {
        var card = new ZorezOruziCollectionCard { Collection = With($$"""{"crop":{{crop}}}""") };
        Assert.Equal((scale, x, y), (card.CharacterScale, card.CharacterX, card.CharacterY));
    }

    [Theory]
    [InlineData("A0E1", 1, "A0E1", "new", true)]
    [InlineData("a0e1", 1, "a0e1", "new", true)]
    [InlineData("a0e1", 0, "a0e1", "new", false)]
    [InlineData("a0e1", 1, "b0e1", "new", false)]
    public void A_song_cover_counts_only_under_its_own_path(string id, int revision, string inPath, string kind, bool counts)
    {
        string Guid(string start) => $"{start}0000-0000-4000-8000-000000000000";
        var path = $"/zorezoruzi/tracks/{Guid(inPath.ToLowerInvariant())}/cover?revision={revision}";
        var cover = JsonSerializer.Serialize(new
        {
            preferred_artwork = new
            {
                schema_version = 1,
                selection = "ranked-public-song-cover",
                source_track_id = Guid(id),
                source_artist_id = Guid("c0de"),
                source_recording_version_id = Guid("d0de"),
                cover_revision = revision,
                image_url = path,
            },
        });
        Assert.Equal(counts ? path : null, ZorezOruziCollectionArtwork.PreferredSongCover(With(cover, kind)));
    }

    [Fact]
    public void A_sleeve_takes_the_colour_of_its_cover()
    {
        var blue = new Picture(24, 24);
        for (var i = 0; i < blue.Pixels.Length; i += 4)
            (blue.Pixels[i + 2], blue.Pixels[i + 3]) = (200, 255);
        Assert.Equal(ZorezOruziCoverPalette.Pair(2 / 3.0, 0.46), ZorezOruziCoverPalette.FromTexture(blue, "a"));
        var grey = new Picture(24, 24);
        Array.Fill(grey.Pixels, (byte)128);
        Assert.Equal(ZorezOruziCoverPalette.FromTexture(grey, "a"), ZorezOruziCoverPalette.FromTexture(grey, "a"));
        Assert.NotEqual(ZorezOruziCoverPalette.Gold, ZorezOruziCoverPalette.FromTexture(grey, "a"));
        Assert.Equal(ZorezOruziCoverPalette.Gold, ZorezOruziCoverPalette.FromTexture(new Picture(24, 24), "a"));
        Assert.Equal(ZorezOruziCoverPalette.Gold, ZorezOruziCoverPalette.ForArtwork("new"));
    }

    [Theory]
    [InlineData(3725.0, "2:05")]
    [InlineData(187.9, "3:07")]
    [InlineData(0.0, "—")]
    [InlineData(90_000.0, "—")]
    [InlineData(double.NaN, "—")]
    [InlineData(null, "—")]
    public void A_card_tells_how_long_its_recording_is(double? seconds, string text) =>
        Assert.Equal(text, new ZorezOruziCard { Track = new() { duration_seconds = seconds } }.DurationText);

    [Fact]
    public void A_card_shows_what_is_known_of_its_recording()
    {
        Assert.Equal(("— plays", "—", "♪", "#345F6A", "career streams unavailable; likes unavailable"), Shown(new()));
        var own = new ZorezOruziCard { Title = "  élan", LocalPlayCount = 1234 };
        Assert.Equal(("1.2K career streams", "É", "1,234 career streams"), (own.CompactPlays, own.ArtworkInitial, own.PlaysAccessibilityLabel));

        var card = new ZorezOruziCard
        {
            TrackId = "abc", RecordingVersionId = "1", Title = "A", Track = new() { track_id = "abc", human_like_count = 3, virtual_like_count = 2 }
        };
        Assert.Equal(("5", "#41604C"), (card.LikeCountText, card.ArtworkColor));
        card.UpdatePlays(new() { track_id = "abc", recording_version_id = "2", human_like_count = 90, virtual_like_count = 0 });
        Assert.Equal("5", card.LikeCountText);
        card.UpdatePlays(new() { track_id = "abc", recording_version_id = "1", human_like_count = 90, virtual_like_count = 0 });
        Assert.Equal("90", card.LikeCountText);

        card.UpdatePlayback(false, true);
        Assert.Equal((ZorezOruziCard.NoteGlyph, "Play recording"), (card.PlaybackIcon, card.PlaybackLabel));
        card.UpdatePlayback(true, true);
        Assert.Equal((ZorezOruziCard.PauseGlyph, "Pause recording"), (card.PlaybackIcon, card.PlaybackLabel));

        static (string, string, string, string, string) Shown(ZorezOruziCard card) =>
            (card.CompactPlays, card.LikeCountText, card.ArtworkInitial, card.ArtworkColor, card.StatisticsAccessibilityLabel);
    }

    private static ZorezOruziCollection With(string? cover, string? kind = null, string? tag = null) =>
        new() { collection_id = "c", kind = kind, tag = tag, cover = cover is null ? null : JsonSerializer.Deserialize<JsonElement>(cover) };
}
