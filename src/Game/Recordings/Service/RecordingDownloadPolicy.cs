using System.Text;

namespace KEL;

/// <summary>What may be downloaded as a recording, and how its file is called.</summary>
public static class RecordingDownloadPolicy
{
    public const long MaxBytes = 50 * 1024 * 1024;

    private const long FewestBytes = 128;
    private const int LongestTitle = 60;
    private const string Forbidden = "<>:\"/\\|?*";

    public static bool ValidId(string? id) => Guid.TryParse(id, out var recording) && recording != Guid.Empty;

    public static string FileName(string? title, int number)
    {
        var kept = (title ?? "").Normalize(NormalizationForm.FormC).EnumerateRunes()
            .Where(letter => !Rune.IsControl(letter) && !Forbidden.Contains(letter.ToString()));
        var name = string.Concat(kept.Take(LongestTitle)).Trim().Trim('.');
        return $"{(string.IsNullOrWhiteSpace(name) ? "Recording" : name)} - Recording {Math.Max(1, number)}.mp3";
    }

    /// <summary>Whether an answer is MPEG audio of a sane size.</summary>
    /// <param name="header">Its first bytes.</param>
    public static bool Accept(long status, string? contentType, long length, ReadOnlySpan<byte> header) =>
        status == 200 && (contentType ?? "").Split(';')[0].Trim().ToLowerInvariant() is "audio/mpeg" or "audio/mp3" &&
        length is >= FewestBytes and <= MaxBytes && header.Length >= 3 && (header is [255, >= 224, ..] || header.StartsWith("ID3"u8));
}
