using System.Security.Cryptography;
using System.Text;
using KEL.Engine;
using SkiaSharp;

namespace KEL.Desktop;

/// <summary>Covers and portraits that were drawn once, kept as files for the next start. Safe on any thread.</summary>
internal static class PictureFiles
{
    private const long Most = 200L << 20;

    /// <summary>Part of every file's name; a change in how pictures look raises it.</summary>
    private const int Edition = 7;

    private static readonly SKImageInfo full = new(KEL.Art.Pictures.Side, KEL.Art.Pictures.Side, SKColorType.Bgra8888, SKAlphaType.Premul);
    private static Task? tidied;

    private static string Folder => Folders.Data + "/cache/art";

    /// <summary>The picture from its file, or drawn now.</summary>
    public static SKBitmap Get(string key, Func<SKBitmap> draw)
    {
        var path = $"{Folder}/{Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(key)).AsSpan(0, 12))}-{Edition}.jpg";
        if (Read(path) is { } kept)
            return kept;
        var picture = draw();
        Write(path, picture);
        return picture;
    }

    public static SKBitmap Get(string key, int side, Func<SKBitmap> draw)
    {
        var picture = Get(key, draw);
        if (side >= picture.Width)
            return picture;
        var small = new SKBitmap(full.WithSize(side, side));
        picture.ScalePixels(small, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        picture.Dispose();
        return small;
    }

    private static SKBitmap? Read(string path)
    {
        if (!File.Exists(path))
            return null;
        using var data = SKData.Create(path);
        return data is null ? null : SKBitmap.Decode(data, full);
    }

    /// <summary>A full disk or a locked folder costs the file, never the picture.</summary>
    private static void Write(string path, SKBitmap picture)
    {
        try
        {
            Directory.CreateDirectory(Folder);
            var draft = $"{path}.{Environment.CurrentManagedThreadId}";
            using (var file = File.Create(draft))
                picture.Encode(file, SKEncodedImageFormat.Jpeg, 90);
            File.Move(draft, path, overwrite: true);
            tidied ??= Task.Run(Tidy);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"A picture can't be kept: {e.Message}");
        }
    }

    /// <summary>False when a file is in use.</summary>
    public static bool Clear()
    {
        try
        {
            if (Directory.Exists(Folder))
                Directory.Delete(Folder, recursive: true);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    /// <summary>Once a run the oldest files beyond the limit go.</summary>
    private static void Tidy()
    {
        long sum = 0;
        foreach (var file in new DirectoryInfo(Folder).GetFiles().OrderByDescending(f => f.LastWriteTimeUtc))
        {
            if ((sum += file.Length) > Most)
                file.Delete();
        }
    }
}
