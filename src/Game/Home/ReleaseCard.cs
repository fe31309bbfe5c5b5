/*
 * Refresh picks at most one disc from the database and copies it into the card's properties, and a
 * press opens whichever disc the last Refresh found.
 */
namespace KEL;

/// <summary>The record that comes out next; without one, how the newest does in its first weeks. A press opens its page.</summary>
public sealed class ReleaseCard : UiButton
{
    /// <summary>
    /// Inclusive: a released disc with Wks at 4 still qualifies, one at 5 doesn't.
    /// </summary>
    private const int WeeksOfNews = 4;

    private int discID;

    public ReleaseCard(SceneObject home) : base("NextRelease", home) => Clicked.Add(() => ReleaseInfov2.Open(Title, Format, discID));

    public string Title { get; private set => Change(ref field, value); } = "";

    /// <summary>"Single", "EP" or "Album".</summary>
    public string Format { get; private set => Change(ref field, value); } = "";

    public string Genre { get; private set => Change(ref field, value); } = "";
    public string Detail { get; private set => Change(ref field, value); } = "";

    public void Refresh()
    {
        // Planned discs sort as 0, ahead of released ones as 1. Negating the date turns the order
        // round for released ones only: planned for 200 and 300 gives 200, released on 100 and 150
        // gives 150.
        var disc = Db.QueryFirstRecord<Discs>($"""
            SELECT DiscID, Title, DiscFormat, Genre, ReleaseDateUNIX, Released, {Market.SumOf("StreamsLW")} AS TotalStreams FROM Discs
            WHERE Player = true AND Artist = ?1 AND isApproved = 1 AND (COALESCE(Released, 0) = 0 AND ReleaseDateUNIX > 0 OR Released = 1 AND Wks <= {WeeksOfNews})
            ORDER BY COALESCE(Released, 0), CASE WHEN Released = 1 THEN -ReleaseDateUNIX ELSE ReleaseDateUNIX END LIMIT 1
            """, GameManager.bandName);
        Active = disc is not null;
        // Title, Format and discID keep their last values while the card is inactive.
        if (disc is null)
            return;
        (discID, Title, Format, Genre) = (disc.DiscID, disc.Title ?? "", disc.DiscFormat ?? "", disc.Genre ?? "");
        // Without streams last week it reads "Single out now", not a count of zero.
        Detail = disc.Released
            ? disc.TotalStreams > 0 ? UIMaster.ConvertNumberToShortFormat(disc.TotalStreams) + " streams last week" : Format + " out now"
            : $"{Format} out {GameCalendar.Left(ReleasesFeature.DayOf(disc.ReleaseDateUnix))}";
    }
}
