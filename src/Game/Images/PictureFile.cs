using System.Collections;

namespace KEL;

/// <summary>Pictures that the player brings along. The game goes on while one is read: that may take seconds.</summary>
public static class PictureFile
{
    private static int reading;

    static PictureFile() => Loop.OnReset(() => reading = 0);

    public static bool IsReading => reading > 0;

    /// <param name="done">Gets none when the file holds no picture.</param>
    public static void Read(string path, int maxSide, Action<Picture?> done)
    {
        reading++;
        XamlRoutineRunner.Start(Wait());

        IEnumerator Wait()
        {
            var work = Task.Run(() => Open(path, maxSide));
            yield return Engine.Wait.For(work);
            reading--;
            done(work.Result);
        }
    }

    /// <summary>At once, for what the game has kept itself and made small.</summary>
    public static Picture? Open(string path, int maxSide)
    {
        try
        {
            return Pictures.Decode(File.ReadAllBytes(path), maxSide);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warn("[PictureFile] " + failure.Message);
            return null;
        }
    }
}
