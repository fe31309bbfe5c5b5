/*
 * Draws covers, portraits and video pictures from the sample records and hands them with their
 * labels to ContactSheet.Save, which puts them on one picture. The two tests of a hundred go
 * through the Save below, which draws once and lays out two sheets, while the others call
 * ContactSheet with their own columns and sizes. The pictures are drawn even when no sheet is
 * written. Apart from the count in Save, nothing about them is asserted.
 */
using KEL.Art;
using SkiaSharp;

namespace KEL.Desktop.Tests;

using Act = KEL.Art.Act;

/// <summary>Leaves sheets of covers and portraits in artifacts, large and as lists show them, for somebody with an eye.</summary>
public class SheetTests
{
    /// <summary>
    /// Every third record up to a hundred needs at least 298 of them, as the last index taken is
    /// 297; with fewer, the count in Save fails.
    /// </summary>
    [Fact]
    public void A_hundred_covers_from_the_catalogue() =>
        Save("covers", [.. SampleRecords.Covers.Where((_, i) => i % 3 == 0).Take(100)], c => ($"{c.Genre}, {c.Format}", Pictures.Cover(c)));

    [Fact]
    public void A_hundred_of_the_games_acts() =>
        Save("portraits", [.. SampleRecords.Acts.Where((_, i) => i % 3 == 0).Take(100)], a => ($"{a.Name}, {a.Genre}", Pictures.Portrait(a)));

    [Fact]
    public void Every_video_theme()
    {
        // A line with a quoted field gives what stands between its first two quotes, so a comma in
        // there doesn't cut it: 7,"Rain, again" gives Rain, again. Other lines give their second
        // field.
        var themes = File.ReadLines(Path.Combine(SampleRecords.Root, "content/game/mvthemes.csv")).Skip(1)
            .Select(line => line.StartsWith('"') || line.Contains(",\"") ? line.Split('"')[1] : line.Split(',')[1]);
        var act = SampleRecords.Acts[3];
        // The height is 112, as whole numbers divide, and goes to the drawing and the sheet alike
        // so that nothing is stretched.
        ContactSheet.Save("videos", 8, 200, [.. themes.Append("lyricvideo").Append("audio")
            .Select((theme, i) => (theme, Pictures.Video(theme, i % 3 == 0 ? act : null, 200, 200 * 9 / 16)))], 200 * 9 / 16);
    }

    [Fact]
    public void Two_singers_on_every_cover_with_people()
    {
        (string, Looks)[] singers =
        [
            ("Long dark hair", new(false, "F0C8A8", "1C1A24", "1C1A24", "4A3020", "long", null, null)),
            ("Beard and glasses", new(true, "E2A67E", "5A2C20", "5A2C20", "3F7FB8", "quiff", "full", "shades"))
        ];
        // The title changes fastest, so the three covers of a family stand side by side for each
        // singer.
        var sleeves = from singer in singers
                      from family in Family.WithPeople
                      from title in (string[])["Tide", "Northern Line", "Ash"]
                      select (singer, family, title);
        ContactSheet.Save("covers-singers", 14, 170, [.. sleeves.AsParallel().AsOrdered().Select(s =>
            ($"{Family.All[s.family].Name}, {s.singer.Item1}",
                Pictures.Cover(new(s.title, new("Mira Holt", "Pop", Line: new(s.singer.Item2)), "Pop"), s.family)))]);
    }

    private static void Save<T>(string name, T[] subjects, Func<T, (string, SKBitmap)> draw)
    {
        Assert.Equal(100, subjects.Length);
        // The order is kept although the drawing is parallel, and the array keeps the second sheet
        // from drawing everything again.
        var pictures = subjects.AsParallel().AsOrdered().Select(draw).ToArray();
        ContactSheet.Save(name, 10, 170, pictures);
        ContactSheet.Save(name + "-list", 20, 52, pictures);
    }
}
