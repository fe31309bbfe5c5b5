namespace KEL.Desktop.Tests;

using KEL.Art;
using SkiaSharp;

/// <summary>Leaves sheets of covers and portraits in artifacts, large and as lists show them, for somebody with an eye.</summary>
public class SheetTests
{
    [Fact]
    public void A_hundred_covers_from_the_catalogue() =>
        Save("covers", [.. SampleRecords.Covers.Where((_, i) => i % 3 == 0).Take(100)], c => ($"{c.Genre}, {c.Format}", Pictures.Cover(c)));

    [Fact]
    public void A_hundred_of_the_games_acts() =>
        Save("portraits", [.. SampleRecords.Acts.Where((_, i) => i % 3 == 0).Take(100)], a => ($"{a.Name}, {a.Genre}", Pictures.Portrait(a)));

    [Fact]
    public void Every_video_theme()
    {
        var themes = File.ReadLines(Path.Combine(SampleRecords.Root, "content/game/mvthemes.csv")).Skip(1).Select(line => line.StartsWith('"') || line.Contains(",\"") ? line.Split('"')[1] : line.Split(',')[1]);
        var act = SampleRecords.Acts[3];
        ContactSheet.Save("videos", 8, 200, [.. themes.Append("lyricvideo").Append("audio").Select((theme, i) => (theme, Pictures.Video(theme, i % 3 == 0 ? act : null, 200, 200 * 9 / 16)))], 200 * 9 / 16);
    }

    static void Save<T>(string name, T[] subjects, Func<T, (string, SKBitmap)> draw)
    {
        Assert.Equal(100, subjects.Length);
        var pictures = subjects.AsParallel().AsOrdered().Select(draw).ToArray();
        ContactSheet.Save(name, 10, 170, pictures);
        ContactSheet.Save(name + "-list", 20, 52, pictures);
    }
}
