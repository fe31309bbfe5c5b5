using System.Text;

namespace KEL.Backend;

/// <summary>A field or a file of a form.</summary>
/// <param name="File">Its name; empty for a field.</param>
public sealed record FormPart(string Name, string File, string Type, byte[] Bytes)
{
    public string Text => Encoding.UTF8.GetString(Bytes);
}

public static class FormParts
{
    /// <summary>What a request's form holds, in its order; of either kind.</summary>
    public static IReadOnlyList<FormPart> Form(this Request request)
    {
        var type = request.Header("Content-Type");
        if (type.StartsWith("application/x-www-form-urlencoded", StringComparison.Ordinal))
        {
            var fields = System.Web.HttpUtility.ParseQueryString(request.Text);
            return [.. fields.AllKeys.OfType<string>().Select(name => new FormPart(name, "", "", Encoding.UTF8.GetBytes(fields[name] ?? "")))];
        }
        var boundary = "--" + type[(type.IndexOf("boundary=", StringComparison.Ordinal) + 9)..].Trim('"');
        // Every byte is one character here, so that files pass whole.
        return [.. Encoding.Latin1.GetString(request.Bytes).Split(boundary)[1..^1].Select(Read)];
    }

    private static FormPart Read(string part)
    {
        var end = part.IndexOf("\r\n\r\n", StringComparison.Ordinal);
        var (head, body) = (part[..end], part[(end + 4)..^2]);
        return new(Value("; name="), Value("; filename="), Value("Content-Type: "), Encoding.Latin1.GetBytes(body));

        string Value(string before) =>
            head.IndexOf(before, StringComparison.Ordinal) is >= 0 and var at ? head[(at + before.Length)..].Split(';', '\r')[0].Trim('"') : "";
    }
}
