/*
 * Checks the download of a recording from the request to the file handed to the device, along with
 * the rules for its name and its content. The tests put a Shelf in the place of the device, which
 * notes the exported path and length and answers as told. The policy tests at the end need no
 * request and call RecordingDownloadPolicy directly.
 */
namespace KEL.Tests;

public sealed class RecordingDownloadTests : StudioTest
{
    private readonly Shelf shelf = new();

    /// <summary>
    /// Runs after the base constructor, so the shelf replaces any device that was set there.
    /// </summary>
    public RecordingDownloadTests() => Machine.Device = shelf;

    public override void Dispose()
    {
        Machine.Device = new QuietDevice();
        base.Dispose();
    }

    [Fact]
    public void A_take_can_be_kept_as_a_file_and_leaves_nothing_behind()
    {
        var take = Take();
        Assert.Equal("Recording saved.", Download(take.recording_id!));
        Assert.Equal(("Rooftops - Recording 1.mp3", SilentSound.Make(30).Length), (Path.GetFileName(shelf.Path), shelf.Length));
        // The folder is gone once the answer has come, which is why Shelf measures the file during
        // the export.
        Assert.False(Directory.Exists(Path.GetDirectoryName(shelf.Path)));
        // The next download starts with an expired token. That its message is about saving, not
        // downloading, shows that the audio still arrived and it was the device that refused.
        Server.Accounts.ExpireTokens();
        shelf.Takes = false;
        Assert.Equal("Recording wasn’t saved.", Download(take.recording_id!));
        using (Server.Trouble("GET /music/recordings/{id}/audio", TroubleKind.Broken))
            Assert.Equal("Couldn’t download this recording. Please try again.", Download(take.recording_id!));
    }

    [Fact]
    public void One_runs_at_a_time_and_ends_silently_when_its_screen_has_gone()
    {
        var take = Take();
        var (isOpen, told) = (true, 0);
        using var late = Server.Trouble("GET /music/recordings/{id}/audio", TroubleKind.Late, times: 1);
        Assert.True(Begin());
        Assert.False(Begin());
        Assert.True(Loop.RunUntil(() => late.Seen == 1, sleep: 1));
        // The first answer is held back while its screen closes. The flag is opened again
        // afterwards, so that the second download may report.
        isOpen = false;
        Pass(0.5);
        isOpen = true;
        // Begin gives false while the first download still occupies the service; the loop ends
        // with the first true, so one new download is started.
        Assert.True(Loop.RunUntil(Begin, sleep: 1));
        Assert.True(Loop.RunUntil(() => told == 1, sleep: 1));

        bool Begin() => RecordingDownloadService.Ensure().Download(take.recording_id, "Rooftops", 1, Uid, () => isOpen, _ => told++);
    }

    /// <summary>
    /// Spaces and dots at the ends go, as do characters that paths can't hold. If nothing is left
    /// the title becomes "Recording", and number 0 counts as 1.
    /// </summary>
    [Theory]
    [InlineData("  My Song.  ", 2, "My Song - Recording 2.mp3")]
    [InlineData("<>:\"/\\|?*", 0, "Recording - Recording 1.mp3")]
    [InlineData("../../etc/passwd", 1, "etcpasswd - Recording 1.mp3")]
    public void A_downloads_name_is_one_that_every_system_takes(string title, int number, string name) =>
        Assert.Equal(name, RecordingDownloadPolicy.FileName(title, number));

    /// <summary>
    /// The first row shows that the type's case and its parameters don't matter. The refused rows
    /// differ in one point apiece: too short, one byte above 50 MiB, a wrong second byte, another
    /// type, a partial answer.
    /// </summary>
    [Theory]
    [InlineData(200, "Audio/MPEG; rate=1", 4096, new byte[] { 73, 68, 51 }, true)]
    [InlineData(200, "audio/mpeg", 127, new byte[] { 255, 251, 16 }, false)]
    [InlineData(200, "audio/mpeg", 52_428_801, new byte[] { 255, 251, 16 }, false)]
    [InlineData(200, "audio/mpeg", 4096, new byte[] { 255, 200, 16 }, false)]
    [InlineData(200, "audio/wav", 4096, new byte[] { 255, 251, 16 }, false)]
    [InlineData(206, "audio/mpeg", 4096, new byte[] { 255, 251, 16 }, false)]
    public void Only_MPEG_audio_of_a_sane_size_is_kept(int status, string type, long length, byte[] header, bool isFine) =>
        Assert.Equal(isFine, RecordingDownloadPolicy.Accept(status, type, length, header));

    /// <summary>
    /// The assert inside makes a download that can't start fail at once, instead of waiting for an
    /// answer that won't come.
    /// </summary>
    private static string Download(string id) =>
        Ask<string>(done => Assert.True(RecordingDownloadService.Ensure().Download(id, "Rooftops", 1, Uid, () => true, done)));

    private sealed class Shelf : QuietDevice
    {
        public bool Takes { get; set; } = true;
        public string Path { get; private set; } = "";
        public long Length { get; private set; }

        public override void Export(string path, Action<bool> done)
        {
            (Path, Length) = (path, new FileInfo(path).Length);
            done(Takes);
        }
    }
}
