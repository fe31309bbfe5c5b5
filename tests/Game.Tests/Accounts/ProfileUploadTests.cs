/*
 * Checks what the uploads of a band, its look, its covers and its save files leave on a test
 * server, and what the uploader reports when a request fails. The constructor sets the
 * synchronization context before anything is awaited, then names the career and signs in; the
 * server's records are looked up under that career id. The tests start an upload, drive the frame
 * loop until it ends and then read the server's records. Failures last for one using block, so the
 * attempt after it meets a working server.
 */
using System.Text.Json.Nodes;

namespace KEL.Tests;

public sealed class ProfileUploadTests : IDisposable
{
    private readonly TestServer server = new();
    private readonly TestCareer career = new();

    public ProfileUploadTests()
    {
        // What is awaited comes back in a frame, as in the game.
        SynchronizationContext.SetSynchronizationContext(Loop.Context);
        (Attributes.gameID, GameManager.bandName) = ("career-1", "Night/Day");
        server.SignIn();
        // The stored save files are named after this address, so a test below depends on it.
        Wait(CloudAuthManager.Instance.RegisterUser("ana@home.test", "secret-1"));
    }

    public void Dispose()
    {
        // The context belongs to the thread and would otherwise stay for whatever runs on it next.
        SynchronizationContext.SetSynchronizationContext(null);
        career.Dispose();
        server.Dispose();
    }

    [Fact]
    public void A_band_shows_who_it_is()
    {
        (Attributes.memberCount, Attributes.location, Attributes.recordLabel) = (3, "Latin America", "");
        // Both values end in a half to pin the rounding: 72.5 becomes 72 and 73.5 becomes 74, to
        // the even number. Rounding halves up would give 73 for the first.
        TestCareer.Save.Execute("UPDATE bandmembers SET USAPop = 72.5, UKPop = 73.5");
        SalesUploader.UploadBandData();
        Settle();
        var band = server.Get<Uploads>().Bands[("/bands/meta", "career-1")]["band_meta"]!.AsObject();
        Assert.Equal(("Night/Day", "band", "latin_america"), (Text("name"), Text("artist_type"), $"{band["location"]!["region"]}"));
        Assert.Equal((72, 74), ((int)band["regional_popularity"]!["usa"]!, (int)band["regional_popularity"]!["uk"]!));
        // The indexer gives null for a missing member too, so the key is asked for separately: it
        // has to be sent, with null as its value.
        Assert.True(band.ContainsKey("player_flags") && band["player_flags"] is null);
        Assert.NotNull(band["player_stats"]!["TurnsTaken"]);

        // Settle waits for an empty status, which would lose the failure text, so the status is
        // read straight after the call.
        using (server.Fail("POST /bands/meta", 503))
            SalesUploader.UploadCurrentBandMeta();
        Assert.StartsWith("Upload failed: HTTP/1.1 503", SalesUploader.uploadStatus);

        string Text(string member) => $"{band[member]}";
    }

    [Fact]
    public void A_look_and_its_pictures_are_remembered_only_when_they_have_arrived()
    {
        GameManager.savefileNum = 1;
        var face = ImageController.PathOf("Vediza/profile.png");
        Directory.CreateDirectory(Path.GetDirectoryName(face)!);
        File.WriteAllBytes(face, [1, 2, 3]);
        using (server.Fail("POST /bands/artist-appearance", 500))
            SalesUploader.UploadCurrentAppearance();
        Settle();
        Assert.False(AchievementManager.playerStats.hasUploadedAvatar);
        // Here the look is accepted and only the picture addresses are refused, so the two flags
        // part: the first is set, the second is not, and the next call still has the pictures to
        // deliver.
        using (server.Fail("POST /bands/avatar-urls", 500))
        {
            SalesUploader.UploadCurrentAppearance();
            Settle();
        }
        Assert.Equal((true, false), (AchievementManager.playerStats.hasUploadedAvatar, AchievementManager.playerStats.hasUploadedAvatarMedia));
        SalesUploader.UploadCurrentAppearance();
        Settle();
        Assert.True(AchievementManager.playerStats.hasUploadedAvatarMedia);
        var address = $"{server.Get<Uploads>().Bands[("/bands/avatar-urls", "career-1")]["pfp_url"]}";
        // The slash of "Night/Day" becomes a dash in the address; left in, it would add a level to
        // the path.
        Assert.Contains("/players/career-1/Night-Day/media/", address);
        Assert.Equal(("pfp", address), (server.Store.Records[^1].Record["kind"], server.Store.Records[^1].Record["public_url"]));
    }

    [Fact]
    public void A_cover_is_public_once_it_is_stored_and_known()
    {
        GameManager.savefileNum = 1;
        var disc = new Discs { DiscID = 42, Title = "Paper Lanterns", DiscFormat = "Single" };
        var file = GridUtil.GetDiscCoverPath(42);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        // Deleting a file that is not there does nothing, but a missing folder would throw, hence
        // the folder is made first.
        File.Delete(file);
        Assert.False(Upload(disc));
        Assert.Equal("No cover art file found", SalesUploader.uploadStatus);
        File.WriteAllBytes(file, new byte[350]);
        using (server.Fail("POST /bands/cover-art", 500))
            Assert.False(Upload(disc));
        Assert.Equal("Failed to update cover art record", SalesUploader.uploadStatus);
        Assert.True(Upload(disc));
        var told = server.Get<Uploads>().Bands[("/bands/cover-art", "career-1")];
        Assert.Equal(("42", "350", "Night/Day"), ($"{told["disc_id"]}", $"{told["file_size_bytes"]}", $"{told["band"]}"));
        Assert.Contains($"{told["storage_path"]}", server.Store.Files);
    }

    [Fact]
    public void The_files_of_a_career_go_up_one_after_the_other_until_one_is_missing()
    {
        Directory.CreateDirectory(Folders.Data);
        foreach (var type in (string[])["db", "db-wal", "game"])
            File.WriteAllText(SaveFiles.File(3, type).FullName, type);
        File.Delete(SaveFiles.File(3, "kel").FullName);
        var steps = new List<string>();
        Wait(WebStorage.UploadFilesAsync(3, steps.Add));
        // Two files arrive but one step is told, so the db-wal file is not counted. The game file
        // exists and still stays behind, because the missing kel file ends the run.
        Assert.Equal(["Uploaded File 1 of 3"], steps);
        Assert.Equal(["ana@home.test - Night-Day/Save 3.db-wal", "ana@home.test - Night-Day/Save 3.db"], server.Store.Files.Keys);
        // ToList fixes the list before the first file is deleted, so the deletions cannot disturb
        // the enumeration.
        foreach (var file in SaveFiles.Of(3).ToList())
            file.Delete();
    }

    private static bool Upload(Discs disc)
    {
        // Reading Result blocks this thread, which has to run the frames the upload waits for. The
        // loop must therefore finish the task first.
        var uploading = SalesUploader.UploadCoverArtAsync(disc);
        Assert.True(Loop.RunUntil(() => uploading.IsCompleted));
        return uploading.Result;
    }

    private static void Settle() => Assert.True(Loop.RunUntil(() => !SalesUploader.isUploading && SalesUploader.uploadStatus == "", sleep: 1));

    /// <summary>
    /// A task that fails never meets this condition, so it shows up as a failed assertion once the
    /// 1000 frames are used up, not as its own exception.
    /// </summary>
    private static void Wait(Task task) => Assert.True(Loop.RunUntil(() => task.IsCompletedSuccessfully, frames: 1000));
}
