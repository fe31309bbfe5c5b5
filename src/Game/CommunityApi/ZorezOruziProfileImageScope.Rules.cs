/*
 * Decides which picture addresses are fetched and which files are taken as pictures. An address is
 * reduced to a path on the platform's own host, and the loading half of the class puts the host in
 * front again. What comes back is checked by its kind: a PNG by its header before decoding, a
 * made-up listener's drawing by parsing it down to a colour and two letters. Whatever doesn't fit
 * gives false or null rather than an exception.
 */
using System.Buffers.Binary;
using System.Diagnostics.CodeAnalysis;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace KEL;

/// <summary>Which pictures are fetched from the platform and shown: nobody trusts what others have put there.</summary>
public sealed partial class ZorezOruziProfileImageScope
{
    private const int LargestFile = 5 * 1024 * 1024, LargestAvatar = 4096;
    private const int LongestSide = 2048;
    /// <summary>
    /// Up to the end of a PNG's first chunk: 8 bytes of signature and 25 of IHDR. The size check
    /// reads width at 16, height at 20 and bit depth at 24, so a shorter file must be refused
    /// first.
    /// </summary>
    private const int HeaderLength = 33;
    private const string Id = "[0-9a-fA-F]{8}(-[0-9a-fA-F]{4}){3}-[0-9a-fA-F]{12}";

    private static readonly byte[] signature = [0x89, 0x50, 0x4E, 0x47, 0x0D, 0x0A, 0x1A, 0x0A];

    /// <summary>Where the platform's pictures lie; none without a backend.</summary>
    public static Uri? Host => Uri.TryCreate(CloudAuthManager.Address, UriKind.Absolute, out var address) ? new Uri($"https://{address.Host}") : null;

    /// <param name="path">With its query, which may name a revision.</param>
    public static bool TrySongCoverPath(string? address, [NotNullWhen(true)] out string? path)
    {
        path = null;
        // Looks at the raw text, because Uri would resolve ".." and change backslashes before the
        // path could be judged. An address with "//" in front would name a host of its own, though
        // it begins like a path.
        if (string.IsNullOrEmpty(address) || Host is not { } host || address.Contains("..") || address.AsSpan().ContainsAny("\\%#") || address.StartsWith("//", StringComparison.Ordinal))
            return false;
        // A path is completed with the host, anything else must be absolute by itself. Either way
        // the result has to lie on the platform's host, so "cover" alone fails.
        if (!(address[0] == '/' ? Uri.TryCreate(host, address, out var found) : Uri.TryCreate(address, UriKind.Absolute, out found)) || !IsOfHost(found))
            return false;
        // Two forms pass: anything below /zorezoruzi/ that ends in /cover, or the stricter studio
        // form. The query plays no part here.
        if (!(found.AbsolutePath.StartsWith("/zorezoruzi/", StringComparison.Ordinal) && found.AbsolutePath.EndsWith("/cover", StringComparison.Ordinal)) && !StudioCover().IsMatch(found.AbsolutePath))
            return false;
        // The query is kept, since Cacheable looks for a revision in it.
        path = found.PathAndQuery;
        return true;
    }

    /// <summary>A cover, an artist's picture or a made-up listener's letters.</summary>
    public static bool TryPath(string? address, [NotNullWhen(true)] out string? path)
    {
        // Covers go first because they may carry a query. The kinds below may not.
        if (TrySongCoverPath(address, out path))
            return true;
        if (string.IsNullOrEmpty(address))
            return false;
        if (address.StartsWith("https://", StringComparison.OrdinalIgnoreCase))
        {
            if (!Uri.TryCreate(address, UriKind.Absolute, out var found) || !IsOfHost(found) || found.Query != "" || found.Fragment != "")
                return false;
            address = found.AbsolutePath;
        }
        if (!ArtistImage().IsMatch(address) && !IsAvatar(address))
            return false;
        path = address;
        return true;
    }

    private static bool IsAvatar(string path) => Avatar().IsMatch(path);

    /// <summary>Whether a picture never changes under its path.</summary>
    public static bool Cacheable(string path) => path.Contains("/images/") || (path.Contains("/cover?") && path.Contains("revision="));

    /// <summary>Tells by its header, before anything is decoded, whether a file is a picture of bearable size.</summary>
    public static bool ValidPngSize(byte[] bytes) =>
        bytes.Length is >= HeaderLength and <= LargestFile && bytes.AsSpan().StartsWith(signature) && bytes[24] == 8
        && BinaryPrimitives.ReadUInt32BigEndian(bytes.AsSpan(16)) is >= 1 and <= LongestSide
        && BinaryPrimitives.ReadUInt32BigEndian(bytes.AsSpan(20)) is >= 1 and <= LongestSide;

    /// <summary>Reads the one drawing that is accepted: a coloured ground with two capital letters on it.</summary>
    public static ZorezOruziProfileImage? ParseVirtualAvatar(byte[] bytes)
    {
        if (bytes.Length > LargestAvatar)
            return null;
        try
        {
            // A document type or too many characters makes the reader throw an XmlException, which
            // ends as null below.
            var rules = new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit, XmlResolver = null, MaxCharactersInDocument = LargestAvatar };
            using var reader = XmlReader.Create(new MemoryStream(bytes), rules);
            XNamespace drawing = "http://www.w3.org/2000/svg";
            // Two elements below the root, together with the rect and the text asked for next as
            // its direct children, leave no room for any other element.
            if (XDocument.Load(reader).Root is not { } root || root.Name != drawing + "svg" || root.Descendants().Count() != 2)
                return null;
            var (fill, text) = (root.Element(drawing + "rect")?.Attribute("fill")?.Value, root.Element(drawing + "text")?.Value);
            return fill is not null && text is not null && Colour().IsMatch(fill) && Letters().IsMatch(text)
                ? new() { Initials = text, Background = fill } : null;
        }
        catch (XmlException)
        {
            return null;
        }
    }

    /// <summary>
    /// Without a backend Host is null and nothing matches. Port 443 may be written out, another
    /// port may not.
    /// </summary>
    private static bool IsOfHost(Uri address) =>
        address is { Scheme: "https", IsDefaultPort: true, UserInfo: "" } && address.Host.Equals(Host?.Host, StringComparison.OrdinalIgnoreCase);

    /// <summary>
    /// The number may have leading zeros but can't be zero: "7" and "007" match, "0" doesn't. The
    /// \z, unlike $, also refuses a line break at the end.
    /// </summary>
    [GeneratedRegex($@"^/music/recordings/songs/{Id}/0*[1-9][0-9]{{0,8}}/cover\z")] private static partial Regex StudioCover();
    [GeneratedRegex($@"^/zorezoruzi/artists/{Id}/images/{Id}\z")] private static partial Regex ArtistImage();
    [GeneratedRegex($@"^/zorezoruzi/virtual-personas/{Id}/avatar\z")] private static partial Regex Avatar();
    [GeneratedRegex(@"^#[0-9a-fA-F]{6}\z")] private static partial Regex Colour();
    [GeneratedRegex(@"^[A-Z]{2}\z")] private static partial Regex Letters();
}
