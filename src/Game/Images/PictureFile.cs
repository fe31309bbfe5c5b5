using System.Collections;

namespace KEL;

/// <summary>Pictures that the player brings along. The game goes on while one is read: that may take seconds.</summary>
public static class PictureFile
{
    private static int reading;

    static PictureFile() => Loop.OnReset(() => reading = 0);

    public static bool IsReading => reading > 0;

    /// <param name="done">Gets none when the file holds no picture.</param>
    public static void Read(string path, int maxSide, Action<Picture?> done) => Read(() => Open(path, maxSide), done);

    /// <summary>A picture that has its size at once, and its pixels a moment later: views follow it by themselves.</summary>
    /// <param name="done">Hears whether they have come.</param>
    /// <returns>None when the file isn't there, or is no picture.</returns>
    public static Picture? Begin(string path, Action<bool> done)
    {
        if (SizeOf(path) is not var (width, height))
            return null;
        var picture = new Picture(width, height) { Premultiplied = true };
        Read(() =>
        {
            var read = Open(path, maxSide: 0);
            read?.PreMultiplyAlpha();
            return read;
        }, read =>
        {
            if (!picture.IsAlive)
                return;
            var isWhole = read?.Pixels.Length == picture.Pixels.Length;
            if (isWhole)
            {
                read!.Pixels.CopyTo(picture.Pixels, 0);
                picture.Apply();
            }
            done(isWhole);
        });
        return picture;
    }

    private static void Read(Func<Picture?> open, Action<Picture?> done)
    {
        reading++;
        XamlRoutineRunner.Start(Wait());

        IEnumerator Wait()
        {
            var work = Task.Run(open);
            // Whoever asks has gone on before it is answered, however fast that was.
            yield return null;
            yield return Engine.Wait.For(work);
            reading--;
            done(work.Result);
        }
    }

    private static Picture? Open(string path, int maxSide) => Try(() => Pictures.Decode(File.ReadAllBytes(path), maxSide));

    private static (int Width, int Height)? SizeOf(string path) => Try(() => File.Exists(path) ? Pictures.SizeOf(path) : null);

    private static T? Try<T>(Func<T?> read)
    {
        try
        {
            return read();
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warn("[PictureFile] " + failure.Message);
            return default;
        }
    }
}
