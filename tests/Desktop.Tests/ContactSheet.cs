/*
 * Lays labelled pictures out in a grid, row by row from the top left, and writes the sheet as a
 * PNG below the sample records' root. It returns before drawing anything when TestWindow.HasViewer
 * is false, so callers can call it unconditionally.
 */
using KEL.Art;
using SkiaSharp;

namespace KEL.Desktop.Tests;

/// <summary>Many pictures on one, to be looked at: with PICTURES.</summary>
internal static class ContactSheet
{
    /// <summary>Writes artifacts/NAME.png.</summary>
    public static void Save(string name, int columns, int side, IReadOnlyList<(string Label, SKBitmap Picture)> pictures, int height = 0)
    {
        if (!TestWindow.HasViewer)
            return;
        // A height of 0 means square pictures.
        if (height == 0)
            height = side;
        const int gap = 14;
        // Pictures narrower than 100 get no label and no room for one.
        var foot = side < 100 ? 0 : 26;
        // Rounds up so that a last row that isn't full still has room: 101 pictures in 10 columns
        // need 11 rows.
        var rows = (pictures.Count + columns - 1) / columns;
        // One more gap than there are columns or rows makes a margin on all sides: 10 columns of
        // 170 are 10 * 184 + 14 = 1854 wide.
        using var sheet = new SKBitmap(columns * (side + gap) + gap, rows * (height + gap + foot) + gap);
        using var canvas = new SKCanvas(sheet);
        canvas.Clear(new SKColor(12, 10, 19));
        using var font = new SKFont(SKTypeface.FromStream(typeof(Pictures).Assembly.GetManifestResourceStream("Inter Display Medium")), 13);
        using var ink = new SKPaint { Color = new SKColor(160, 152, 181), IsAntialias = true };
        for (var i = 0; i < pictures.Count; i++)
        {
            var x = gap + i % columns * (side + gap);
            var y = gap + i / columns * (height + gap + foot);
            using var image = SKImage.FromBitmap(pictures[i].Picture);
            canvas.DrawImage(image, new SKRect(x, y, x + side, y + height), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            if (foot > 0)
                canvas.DrawText(pictures[i].Label, x, y + height + 17, font, ink);
        }
        var folder = Directory.CreateDirectory(Path.Combine(SampleRecords.Root, "artifacts"));
        using var file = File.Create(Path.Combine(folder.FullName, name + ".png"));
        sheet.Encode(file, SKEncodedImageFormat.Png, 100);
    }
}
