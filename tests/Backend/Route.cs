using System.Text.RegularExpressions;

namespace KEL.Backend;

/// <summary>"GET /challenges/{id}": a placeholder stands for one part of the path. A route to another address names it whole.</summary>
internal sealed record Route(string Method, Regex Path)
{
    public static Route Parse(string text)
    {
        var (method, path) = text.Split(' ', 2) is [var verb, var rest] ? (verb, rest) : throw new ArgumentException($"\"{text}\" must be a method and a path");
        var whole = path.StartsWith('/') ? TestServer.Address + path : path;
        return new(method, new Regex("^" + Regex.Replace(Regex.Escape(whole), @"\\\{(\w+)}", "(?<$1>[^/]+)") + "$"));
    }

    public bool Matches(Request request) => request.Method == Method && Path.IsMatch(request.Address);

    public void Fill(Request request)
    {
        foreach (var group in Path.Match(request.Address).Groups.Values.Where(group => !char.IsDigit(group.Name[0])))
            request.Values[group.Name] = Uri.UnescapeDataString(group.Value);
    }
}
