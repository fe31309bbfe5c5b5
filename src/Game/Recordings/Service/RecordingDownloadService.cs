/*
 * Downloads one recording into a temporary folder of its own and hands it to the device's file
 * export. Download checks the request and starts Fetch, which makes the folder, lets Transfer
 * stream and check the sound, passes the file to RecordingFileSave and then removes the folder.
 * isWanted doubles as the lock against a second download and as the test by which Frame aborts the
 * calls once the screen or the signed-in user has changed.
 */
using System.Collections;

namespace KEL;

/// <summary>Fetches one take at a time as a file and lets the player keep it.</summary>
public sealed class RecordingDownloadService : SceneComponent
{
    private const string FolderName = "RecordingDownload-";
    /// <summary>
    /// Seconds: the first limits the wait until a call is made, the second is the timeout of the
    /// call itself.
    /// </summary>
    private const float TokenPatience = 20, Patience = 60;

    private readonly SignedCalls calls = new();

    /// <summary>Whether the running download is still wanted; none while nothing runs.</summary>
    private Func<bool>? isWanted;
    /// <summary>
    /// Kept in a field so that Destroyed can remove it when Fetch doesn't reach its own clean-up.
    /// </summary>
    private DirectoryInfo? folder;

    public static RecordingDownloadService Ensure() => Scene.Ensure<RecordingDownloadService>("RecordingDownloadService");

    /// <param name="id">The take.</param>
    /// <param name="title">With the take's number it names the file.</param>
    /// <param name="current">Whether the screen that asked still shows the take.</param>
    /// <param name="done">Gets what the player is told.</param>
    /// <returns>Whether it has begun.</returns>
    public bool Download(string? id, string? title, int number, string? uid, Func<bool>? current, Action<string> done)
    {
        // On a refusal done is never called; the caller has just the returned false to go by.
        if (isWanted is not null || !RecordingDownloadPolicy.ValidId(id) || string.IsNullOrEmpty(uid) || current?.Invoke() != true || SongRecordingService.CurrentUid != uid)
            return false;
        isWanted = () => current() && SongRecordingService.CurrentUid == uid;
        Run(Fetch(id!, RecordingDownloadPolicy.FileName(title, number), uid, isWanted, done));
        return true;
    }

    protected override void Created()
    {
        // What a killed game has left.
        foreach (var old in new DirectoryInfo(Path.GetTempPath()).EnumerateDirectories(FolderName + "*"))
        {
            if (old.LastWriteTimeUtc < DateTime.UtcNow.AddDays(-1))
                Delete(old);
        }
    }

    protected override void Frame()
    {
        // Without a download the result is null, not false, so nothing is aborted.
        if (isWanted?.Invoke() == false)
            calls.AbortAll();
    }

    protected override void Destroyed()
    {
        calls.AbortAll();
        Delete(folder);
    }

    private IEnumerator Fetch(string id, string name, string uid, Func<bool> isCurrent, Action<string> done)
    {
        // Stands unless the picker is busy or the export reports something else, so each earlier
        // failure ends with this text.
        var message = "Couldn’t download this recording. Please try again.";
        var file = "";
        var isThere = false;
        try
        {
            folder = Directory.CreateTempSubdirectory(FolderName);
            file = Path.Combine(folder.FullName, name);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warn("[RecordingDownloadService] " + failure.Message);
        }
        // An empty path means that the folder couldn't be made. If Transfer throws, the failure is
        // logged and isThere stays false.
        if (file != "")
            yield return Wait.Try(Transfer(id, file, uid, isCurrent, accepted => isThere = accepted), failure => Log.Warn("[RecordingDownloadService] " + failure.Message));
        if (isThere && isCurrent())
        {
            if (Machine.Device.PickerOpen)
                message = "File saving is unavailable right now. Please try again.";
            else
                yield return RecordingFileSave.Run(file, isCurrent, Machine.Device.Export, told => message = told);
        }
        // Run has waited for the exporter's answer by now, so the file is no longer needed. The
        // lock is released before done, which may therefore start another download.
        Delete(folder);
        (folder, isWanted) = (null, null);
        if (isCurrent())
            done(message);
    }

    /// <summary>Streams the sound into the file and looks at what came.</summary>
    private IEnumerator Transfer(string id, string file, string uid, Func<bool> isCurrent, Action<bool> done)
    {
        var deadline = FrameClock.Real + TokenPatience;
        FileStream? into = null;
        try
        {
            // Until Make has opened the file, the call is given up after 20 seconds; from then on
            // the deadline no longer counts, just isCurrent and the call's timeout.
            yield return calls.Send(this, uid, Make, Look, () => isCurrent() && (into is not null || FrameClock.Real < deadline));
        }
        finally
        {
            into?.Dispose();
        }

        WebCall Make()
        {
            // The file is opened unshared, so an earlier stream must be closed before a repeated
            // Make can open it again, emptied.
            into?.Dispose();
            into = new FileStream(file, FileMode.Create, FileAccess.ReadWrite, FileShare.None);
            var address = $"{CloudAuthManager.Address}/music/recordings/{Uri.EscapeDataString(id)}/audio";
            return new WebCall("GET", address) { Redirects = false, Timeout = Patience, Into = new BoundedStream(into, RecordingDownloadPolicy.MaxBytes) };
        }

        void Look(WebCall? call)
        {
            // Without a call to done the file counts as not there.
            if (call is not { Succeeded: true } || into is null)
                return;
            Span<byte> header = stackalloc byte[3];
            into.Position = 0;
            // A file of two bytes gives a header of two, which Accept refuses, instead of an
            // exception.
            var read = into.ReadAtLeast(header, header.Length, throwOnEndOfStream: false);
            var isAccepted = RecordingDownloadPolicy.Accept(call.Status, call.Answer("Content-Type"), into.Length, header[..read]);
            into.Dispose();
            done(isAccepted);
        }
    }

    private static void Delete(DirectoryInfo? folder)
    {
        // A folder that can't be removed is logged and left, so clean-up doesn't stop the caller;
        // Created tries again once it is over a day old.
        try
        {
            folder?.Delete(recursive: true);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Info("[RecordingDownloadService] A temporary folder stays: " + failure.Message);
        }
    }
}
