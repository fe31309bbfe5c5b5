namespace KEL;

/// <summary>A row of any chart, as far as those stand for it who lead the chart.</summary>
public interface IPodiumEntry
{
    /// <summary>The artist's name on a chart of artists.</summary>
    string SongTitle { get; }

    string ArtistName { get; }
    string Genre { get; }
    string Format { get; }
    bool IsArtist { get; }
    bool IsPlayerEntry { get; }

    /// <summary>The player's act itself stands for it, and not another whose record they are on.</summary>
    bool IsOwnPlace => IsPlayerEntry;

    /// <summary>Where on the web its picture lies.</summary>
    string? CoverArtUrl { get; }

    /// <summary>Who stands for each of the first three; empty where their act has nobody left to send.</summary>
    static IReadOnlyList<string> Podium(IEnumerable<IPodiumEntry> chart)
    {
        string[] acts = [.. chart.Take(3).Select(entry => entry.IsOwnPlace ? GameManager.bandName : entry.IsArtist ? entry.SongTitle : entry.ArtistName)];
        return [.. acts.Select((act, place) => OneOf(act, acts.Take(place).Count(better => better == act)))];
    }

    /// <param name="before">How many places the act has above this one: a band sends another member to each, a soloist can't.</param>
    private static string OneOf(string act, int before) =>
        before == 0 ? act : Db.ExecuteScalar<string>("SELECT name FROM artists WHERE band = ? ORDER BY recId LIMIT 1 OFFSET ?", act, before) ?? "";
}
