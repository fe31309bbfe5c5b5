/*
 * Checks how a song's cover is sent, kept and inherited when uploads fail, devices disagree or the
 * program restarts. StudioSongCover keeps a pending cover in a journal below a temporary folder,
 * so calling Open again reads back what the previous instance left there. Act runs one operation
 * and steps frames until the cover is no longer busy. Studio[Song] is the server's side, which
 * tests read and also change directly to play the second device.
 */
namespace KEL.Tests;

/// <summary>A song's cover in the studio, over lost answers, restarts and a second device.</summary>
public sealed class StudioCoverTests : StudioTest
{
    private readonly string folder = Directory.CreateTempSubdirectory("covers").FullName;

    /// <summary>
    /// The base constructor has signed in by now, which Refresh needs for its Uid.
    /// </summary>
    public StudioCoverTests() => Refresh();

    public override void Dispose()
    {
        // The loop and the server are shut down before the folder they may still be using is
        // deleted.
        base.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// The number is the cover revision expected at the end. Unreachable means that nothing
    /// arrived, so the retry makes revision 1. Broken means that the cover was stored and only the
    /// answer was lost, so sending it again makes revision 2.
    /// </summary>
    [Theory]
    [InlineData(TroubleKind.Unreachable, 1)]
    [InlineData(TroubleKind.Broken, 2)]
    public void A_cover_that_did_not_get_through_waits_for_the_next_time(TroubleKind trouble, int uploads)
    {
        var png = Png(8, 1);
        using (Server.Trouble("PUT /music/recordings/cover", trouble, times: 1))
            Act(Open(), cover => cover.Select(png));
        var cover = Open();
        Assert.Equal(("Cover pending. Save again to retry.", true), (cover.Message, cover.CanRetry));
        Assert.Equal(png, cover.Selected);
        Act(cover, cover => cover.Retry());
        // A conflict can arise here because the server may already hold the first upload, which
        // this device never heard about.
        if (cover.Conflict)
            Act(cover, cover => cover.KeepMine());
        Assert.Equal(("Cover saved to cloud.", null), (cover.Message, cover.Selected));
        Assert.Equal(png, Studio[Song].Cover);
        // No file is left, because the journal goes once the cover is saved.
        Assert.Equal((uploads, 0), (Studio[Song].CoverRevision, Directory.GetFiles(folder, "*", SearchOption.AllDirectories).Length));
    }

    [Theory]
    [InlineData(true, "Cover saved to cloud.")]
    [InlineData(false, "Using the saved cloud cover.")]
    public void Where_another_device_was_faster_the_player_chooses(bool isMine, string message)
    {
        var (mine, theirs) = (Png(8, 1), Png(8, 2));
        // The cover is opened before the server's copy changes, so it still goes by the old state
        // when it uploads.
        var cover = Open();
        (Studio[Song].Cover, Studio[Song].CoverRevision) = (theirs, 5);
        Act(cover, cover => cover.Select(mine));
        Assert.Equal((true, false, "This cover changed on another device. Keep yours or use the cloud cover."),
            (cover.Conflict, cover.CanRetry, cover.Message));
        // The conflict survives a restart, and the choice can still be made on the new instance.
        cover = Open();
        Act(cover, cover => (isMine ? cover.KeepMine : (Action)cover.UseCloud)());
        Assert.Equal((message, false, null), (cover.Message, cover.Conflict, cover.Pending));
        Assert.Equal(isMine ? mine : theirs, Studio[Song].Cover);
        Act(cover, cover => cover.Reset());
        Assert.Equal(("Cover reset.", null), (cover.Message, Studio[Song].Cover));
    }

    [Fact]
    public void A_refused_cover_and_one_that_cannot_be_read_make_room_for_another()
    {
        using (Server.Fail("PUT /music/recordings/cover", 422, "CONTENT_REJECTED"))
            Act(Open(), cover => cover.Select(Png(8, 1)));
        var cover = Open();
        Assert.Equal(("Cover wasn’t accepted. Choose another image or refresh Studio.", false), (cover.Message, cover.CanRetry));
        // The refused cover is still in the journal, the one file in the folder. This text has a
        // negative revision and no picture, so it can't be read back.
        File.WriteAllText(Directory.GetFiles(folder, "*", SearchOption.AllDirectories).Single(), "{\"expected_revision\":-1}");
        cover = Open();
        Assert.Equal(("Couldn’t read your pending cover. Choose the image again to recover it.", true), (cover.Message, cover.Blocked));
        // Refresh comes before the new choice; together they lead out of the blocked state.
        Act(cover, cover => cover.Refresh());
        Act(cover, cover => cover.Select(Png(8, 2)));
        Assert.Equal(("Cover saved to cloud.", false), (cover.Message, cover.Blocked));
    }

    /// <summary>
    /// The numbers are shades of red, and the local cover has shade 1. Without a cloud cover at
    /// revision 0 the local one is used, a cloud cover of shade 3 wins over it, and an empty cloud
    /// at revision 2 means that no cover is inherited.
    /// </summary>
    [Theory]
    [InlineData(null, 0, 1)]
    [InlineData(3, 1, 3)]
    [InlineData(null, 2, null)]
    public void A_single_takes_the_cover_that_its_song_has_on_all_devices(int? cloud, int revision, int? inherited)
    {
        // Folders.Data is shared by the whole process, so its old value is put back after the disc
        // cover has been made.
        var before = Folders.Data;
        (Folders.Data, GameManager.savefileNum) = (folder, 3);
        StudioSongMetadata.SaveCover(StudioSongMetadata.CoverPath(Song), Png(8, 1));
        (Studio[Song].Cover, Studio[Song].CoverRevision) = (cloud is null ? null : Png(8, (byte)cloud), revision);
        TestCareer.Save.Execute("INSERT INTO Discs (Title, Artist, DiscFormat, Player) VALUES ('Rooftops', ?, 'Single', 1)", TestCareer.Band);
        var disc = (int)TestCareer.Save.getLastInsertRowId();
        TestCareer.Save.Execute("INSERT INTO songsdiscs (DiscID, SongID) VALUES (?, ?)", disc, Song);
        var path = GridUtil.GetDiscCoverPath(disc);

        // While the cloud can't be asked, no cover is written, not even the local one; the second
        // call then succeeds.
        using (Server.Trouble("GET /music/recordings/cover", TroubleKind.Unreachable))
            Inherit();
        Assert.False(File.Exists(path));
        Inherit();
        Folders.Data = before;
        Assert.Equal(inherited, File.Exists(path) ? (int)Math.Round(Pictures.Decode(File.ReadAllBytes(path))![0, 0].R * 255) : null);

        void Inherit()
        {
            StudioSingleCover.Inherit(disc, null);
            // The wait is limited and its result ignored, since in one case no file ever appears.
            Loop.RunUntil(() => File.Exists(path), step: 0.05, frames: 100, sleep: 1);
        }
    }

    [Fact]
    public void Only_small_pictures_in_colour_are_sent()
    {
        var png = Png(2048, 1);
        Assert.True(StudioSongCover.ValidPng(png));
        Assert.False(StudioSongCover.ValidPng(Png(2049, 1)));
        Assert.False(StudioSongCover.ValidPng([.. png, .. new byte[73_729 - png.Length]]));
        // Byte 25 of a PNG is the colour type in its header, and 0 stands for greyscale.
        png[25] = 0;
        Assert.False(StudioSongCover.ValidPng(png));
    }

    /// <summary>
    /// Gives a picture one pixel high whose first pixel carries the shade as red, so covers can be
    /// told apart by their bytes or by that pixel.
    /// </summary>
    private static byte[] Png(int width, byte shade)
    {
        var picture = new Picture(width, 1);
        picture[0, 0] = new Rgba(shade / 255f, 0, 0, 1);
        return Pictures.EncodePng(picture);
    }

    /// <summary>As after a restart.</summary>
    private StudioSongCover Open()
    {
        var cover = new StudioSongCover(StudioSongCover.JournalPath(folder, Uid, "Production", Career, 1, Song),
            (method, body, done) => Service.Cover(method, Career, Song, body, Uid, done), () => true, () => { });
        // Refreshes when nothing is pending or when the pending cover is in conflict. An upload
        // that was merely interrupted is left alone, so tests can see its message first.
        if (!cover.Blocked && cover.Pending is null or { conflict: true })
            Act(cover, cover => cover.Refresh());
        return cover;
    }

    private static void Act(StudioSongCover cover, Action<StudioSongCover> what)
    {
        what(cover);
        Assert.True(Loop.RunUntil(() => !cover.Busy, sleep: 1));
    }
}
