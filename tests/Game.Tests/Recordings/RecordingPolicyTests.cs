/*
 * Tests the rules by which the game accepts or refuses what the studio's backend sends: addresses,
 * lyrics, takes and their states. The policies are called directly with made-up values, and the
 * tables mostly change one detail of a good value to show which detail decides. The last test
 * turns to what the game itself sends, and pins down which empty members stay in the JSON.
 */
using System.Text.Json;

namespace KEL.Tests;

/// <summary>What comes from the backend is believed only where it fits.</summary>
public sealed class RecordingPolicyTests : IDisposable
{
    private const string Career = "0b0d1c5e-6f0a-4a53-9a53-3f1f0f6f2a11";
    private const string Take = "7f1c2c1e-1b7a-4c0e-8f64-0a5d3c2b1a90";
    private const string Root = "https://backline.test/music/recordings";

    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    /// <summary>
    /// Case in the path is ignored, but another song number, a query, a port, a user name, plain
    /// http or a host that merely begins alike is refused. The public form names the take and
    /// neither career nor song.
    /// </summary>
    [Theory]
    [InlineData($"{Root}/songs/{Career}/12/audio", true, false)]
    [InlineData($"{Root}/SONGS/{Career}/12/AUDIO", true, false)]
    [InlineData($"{Root}/songs/{Career}/13/audio", false, false)]
    [InlineData($"{Root}/songs/{Career}/12/audio?token=1", false, false)]
    [InlineData($"https://backline.test:8443/music/recordings/songs/{Career}/12/audio", false, false)]
    [InlineData($"https://me@backline.test/music/recordings/songs/{Career}/12/audio", false, false)]
    [InlineData($"http://backline.test/music/recordings/songs/{Career}/12/audio", false, false)]
    [InlineData($"https://backline.test.example/music/recordings/public/{Take}/audio", false, false)]
    [InlineData($"{Root}/public/{Take}/audio", false, true)]
    [InlineData($"{Root}/public/{Take}/video", false, false)]
    [InlineData(null, false, false)]
    public void An_address_is_opened_only_where_a_song_can_lie(string? address, bool isOwners, bool isPublic)
    {
        Assert.Equal((isOwners, isPublic),
            (RecordingSelectionPolicy.OwnerSongUrl(address, Career, 12), RecordingSelectionPolicy.PublicSongUrl(address, Career, 12)));
        // The take is ready and public in all rows, so the address alone decides; an owner's
        // address isn't one to share.
        Assert.Equal(isPublic, RecordingLyricsPolicy.IsShareable(new() { recording_id = Take, status = "ready", visibility = "public", share_url = address }));
    }

    [Fact]
    public void The_studios_lyrics_only_fill_a_song_that_nobody_has_written_for()
    {
        var then = new DateTime(2026, 1, 1, 12, 0, 0, DateTimeKind.Utc);
        // Two kinds of empty: a song without any lyrics entry, and one whose entry holds just a
        // space.
        RecordingLyricsBaseline none = new() { text = "" }, emptied = new() { exists = true, text = " ", modified = then };
        Assert.True(RecordingLyricsPolicy.CanApply(none, false, null, default, "", false, "One by one"));
        Assert.True(RecordingLyricsPolicy.CanApply(emptied, true, " ", then, "", false, "One by one"));
        // The text is as blank as before, but it was touched a second later than the baseline
        // says, so somebody has been at it and the studio's words stay out.
        Assert.False(RecordingLyricsPolicy.CanApply(emptied, true, " ", then.AddSeconds(1), "", false, "One by one"));
        Assert.False(RecordingLyricsPolicy.CanApply(none, true, "Mine", then, "", false, "One by one"));
        Assert.False(RecordingLyricsPolicy.CanApply(none, false, null, default, "", true, "One by one"));
        // 5001 characters are refused even where an empty song would take shorter lyrics.
        Assert.False(RecordingLyricsPolicy.CanApply(none, false, null, default, "", false, new string('a', 5001)));

        SongRecordingTake[] takes =
        [
            new() { take_number = 2, recording_id = "b" }, new() { take_number = 3, recording_id = "c" }, new() { take_number = 3, recording_id = "d" }
        ];
        // The lookup returns the id as text, which tells the chosen take: number 3 beats number 2,
        // and of the two with number 3 the first, "c", wins. With false as last argument there is
        // no baseline at all.
        Assert.Equal("c", RecordingLyricsPolicy.RecoveryBaseline(none, null, takes, id => new() { text = id }, true)!.text);
        Assert.Null(RecordingLyricsPolicy.RecoveryBaseline(none, null, takes, id => new() { text = id }, false));
    }

    /// <summary>
    /// A status the game doesn't know, such as "archived", reads as still being checked. A missing
    /// visibility is said to be unconfirmed instead of being taken for private.
    /// </summary>
    [Theory]
    [InlineData("queued", "private", null, "Waiting for a studio slot", true)]
    [InlineData("ready", "public", null, "Ready to listen • Anyone with the link", true)]
    [InlineData("ready", null, null, "Ready to listen • Access unconfirmed", true)]
    [InlineData("failed", "private", "INVALID_DURATION", "Check your lyrics, sound direction and song length. Your saved song is unchanged.", true)]
    [InlineData("failed", "private", null, "Recording failed", true)]
    [InlineData("archived", "private", null, "Checking your recording", false)]
    public void A_take_says_where_it_is(string status, string? visibility, string? code, string text, bool isKnown)
    {
        var take = new SongRecordingTake { recording_id = Take, status = status, visibility = visibility, error = code is null ? null : new() { code = code } };
        Assert.Equal(text, take.DisplayStatus);
        // With status 202 and no expected visibility, a take counts as acknowledged if its status
        // is known and it is private. A failed one counts too, since it also proves that the
        // request arrived.
        Assert.Equal(isKnown && visibility == "private", RecordingResponsePolicy.IsAcknowledged(new() { Succeeded = true, Status = 202, Value = take }, null));
        // With status 200 none of the rows is acknowledged, not even where the visibility is the
        // expected one.
        Assert.False(RecordingResponsePolicy.IsAcknowledged(new() { Succeeded = true, Status = 200, Value = take }, visibility));
    }

    /// <summary>
    /// A clock that runs behind the server gives a negative wait, which is shown as 0:00. Hours
    /// appear from 3600 seconds on. The creation time names no zone and has to be read as UTC, or
    /// the result would shift with the machine's zone.
    /// </summary>
    [Theory]
    [InlineData(-5, "0:00")]
    [InlineData(3599, "59:59")]
    [InlineData(3600, "1:00:00")]
    public void The_wait_for_a_take_is_counted(int seconds, string text) =>
        Assert.Equal(text, new SongRecordingTake { created_at = "2026-01-01T12:00:00" }
            .ElapsedAt(new DateTimeOffset(2026, 1, 1, 12, 0, 0, TimeSpan.Zero).AddSeconds(seconds)));

    [Fact]
    public void A_request_leaves_out_only_what_is_optional()
    {
        var text = JsonSerializer.Serialize(new SongRecordingRequest { career_id = Career, song_id = 1 }, Json.Plain);
        Assert.StartsWith("{\"career_id\":\"", text);
        // The lyrics weren't set and are still written as null, at the very end; a null member
        // that is optional is dropped.
        Assert.EndsWith("\"lyrics\":null}", text);
    }
}
