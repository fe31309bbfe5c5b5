using System.Globalization;
using System.Text.Json;

namespace KEL;

/// <summary>How a call to the recordings or to the music platform ended.</summary>
public sealed class RecordingApiResult<T> where T : class
{
    public const string Unauthorized = "UNAUTHORIZED";

    /// <summary>None when the call failed or its answer couldn't be read.</summary>
    public T? Value { get; set; }

    /// <summary>0 without an answer.</summary>
    public long Status { get; set; }

    public bool Succeeded { get; set; }

    /// <summary>Nobody can tell whether the server did what it was asked for.</summary>
    public bool Uncertain { get; set; }

    /// <summary>The server has said that it didn't accept what was to be written.</summary>
    public bool Rejected { get; set; }

    public string? ErrorCode { get; set; }

    /// <summary>How long the server wants to be left alone; 0 when it doesn't say.</summary>
    public double RetryAfterSeconds { get; set; }

    /// <summary>Nobody is signed in for whom the call could be made.</summary>
    internal static RecordingApiResult<T> SignedOut() => new() { Status = 401, ErrorCode = Unauthorized };
}

/// <summary>Reads what the backend answers.</summary>
public static class ApiAnswer
{
    /// <summary>The answer came too late, or the server is in trouble: what was asked for may be done all the same.</summary>
    public static bool IsUncertain(long status) => status is 0 or 408 or >= 500;

    /// <summary>None when the text is no such record.</summary>
    public static T? Read<T>(string text) where T : class
    {
        try
        {
            return Json.Read<T>(text);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>The code under "error", by which the server tells why it refuses.</summary>
    public static string? ErrorCode(WebCall call)
    {
        if (call.Status == 401)
            return RecordingApiResult<object>.Unauthorized;
        return Read<Refusal>(call.Text)?.error?.code;
    }

    public static double RetryAfter(WebCall call)
    {
        var text = call.Answer("Retry-After");
        if (double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var seconds))
            return double.IsFinite(seconds) ? Math.Max(0, seconds) : 0;
        return DateTimeOffset.TryParse(text, out var moment) ? Math.Max(0, (moment - DateTimeOffset.UtcNow).TotalSeconds) : 0;
    }

    private sealed record Refusal(Reason? error);

    private sealed record Reason(string? code);
}
