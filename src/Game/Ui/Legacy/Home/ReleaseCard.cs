/*
 * Finds the player's nearest approved release that is not out yet and shows its title, format,
 * genre and countdown; Refresh has to be called to bring the card up to date.
 */
namespace KEL;

/// <summary>The record that comes out next.</summary>
public sealed class ReleaseCard(SceneObject home) : UiElement("NextRelease", home)
{
    public string Title { get; private set => Change(ref field, value); } = "";

    /// <summary>"Single", "EP" or "Album".</summary>
    public string Format { get; private set => Change(ref field, value); } = "";

    public string Genre { get; private set => Change(ref field, value); } = "";
    public string Detail { get; private set => Change(ref field, value); } = "";

    public void Refresh()
    {
        var today = CalendarUtility.DateTimeToUnixEpoch(UIMaster.ConvertToDateTime(GameManager.week, GameManager.year, GameManager.day));
        var disc = GameManager.PlayerDataService.QueryFirstRecord<Discs>("""
            SELECT Title, DiscFormat, Genre, ReleaseDateUNIX FROM Discs
            WHERE Player = true AND Artist = ? AND isApproved = 1 AND (Released = false OR Released IS NULL) AND ReleaseDateUNIX >= ? ORDER BY ReleaseDateUNIX LIMIT 1
            """, GameManager.bandName, today);
        // With nothing ahead the card hides and keeps its former texts.
        Active = disc is not null;
        if (disc is null) return;
        (Title, Format, Genre) = (disc.Title ?? "", disc.DiscFormat ?? "", disc.Genre ?? "");
        // The query admits no date before today, so the difference is never negative: 172,800
        // seconds make 2, and an album reads "Album out in 2 days".
        Detail = Format + (((disc.ReleaseDateUnix - today) / 86_400) switch { 0 => " out today", 1 => " out tomorrow", var days => $" out in {days} days" });
    }
}
