/*
 * Carries a refused call's status, error code and raw body to whoever catches it, and holds the
 * parser that gets the code out of such a body.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace KEL;

/// <summary>How the backend refuses a call.</summary>
public class ApiException(int status, string? code, string? body, string message) : Exception(message)
{
    public int Status { get; } = status;

    /// <summary>Empty when the answer names none.</summary>
    public string Code { get; } = code ?? "";

    public string Body { get; } = body ?? "";

    public static string ExtractCode(string? body)
    {
        if (string.IsNullOrEmpty(body))
            return "";
        try
        {
            // A body of {"code":"X"} gives X; an array, or an object without that member, gives an
            // empty text.
            return Json.Parse(body) is JsonObject answer ? answer["code"]?.ToString() ?? "" : "";
        }
        catch (JsonException)
        {
            return "";
        }
    }
}
