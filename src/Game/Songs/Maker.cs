namespace KEL;

public enum MakerKind { Member, Team, Songwriter, Producer, Seller }

/// <summary>Whoever writes or produces a song: somebody of the band, a team, a contact, or who has sold it.</summary>
/// <param name="Id">Of a team or contact. 0 for all others, and where only the name is known.</param>
public sealed record Maker(MakerKind Kind, string Name, int Id = 0)
{
    private const string Songwriter = " (Songwriter)", Team = " (Team)", Seller = "Purchased from ";

    /// <summary>As preferences and running weeks keep them: "Ana Bell (Songwriter)", "Desk (Team)", a producer or a member of the band by the name alone.</summary>
    public string Text =>
        Kind switch { MakerKind.Songwriter => Name + Songwriter, MakerKind.Team => Name + Team, MakerKind.Seller => Seller + Name, _ => Name };

    /// <param name="text">A favourite may have the star that older versions kept.</param>
    public static Maker Read(string text) => PlayerActions.NormalizeSongwriterDisplayName(text) switch
    {
        var name when name.StartsWith(Seller, StringComparison.Ordinal) => new(MakerKind.Seller, name[Seller.Length..]),
        var name when name.EndsWith(Songwriter, StringComparison.Ordinal) => new(MakerKind.Songwriter, name[..^Songwriter.Length]),
        var name when name.EndsWith(Team, StringComparison.Ordinal) => new(MakerKind.Team, name[..^Team.Length]),
        var name => new(MakerKind.Member, name)
    };

    /// <summary>Two people may have one name: it decides only where nothing else is known.</summary>
    public bool Is(Maker? other) =>
        Kind == other?.Kind && (Id > 0 && other.Id > 0 ? Id == other.Id : Name.Equals(other.Name, StringComparison.OrdinalIgnoreCase));
}
