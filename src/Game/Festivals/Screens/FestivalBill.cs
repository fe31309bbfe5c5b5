namespace KEL;

/// <param name="Title">The weekday; none for a festival of one day.</param>
/// <param name="Acts">The best known first, without the player.</param>
public sealed record FestivalBillDay(string Title, IReadOnlyList<string> Acts);

/// <summary>What an edition's poster says. The player's day comes first, else that of the best known act.</summary>
/// <param name="Star">The player's act, when it is on the bill.</param>
public sealed record FestivalBill(string Festival, string Where, string Dates, string Motif, string? Star, IReadOnlyList<FestivalBillDay> Days)
{
    public static FestivalBill Of(Festival festival, FestivalInstance? edition, IReadOnlyList<FestivalLineupInstance> lineup)
    {
        var player = lineup.FirstOrDefault(set => set.IsPlayer);
        var days = lineup.GroupBy(set => set.PerformanceDate).OrderByDescending(day => day.Key == player?.PerformanceDate)
            .ThenByDescending(day => day.Max(set => set.PopularityScore)).ToList();
        if (days.Count > 1)
            days = [days[0], .. days.Skip(1).OrderBy(day => day.Key)];
        return new(festival.FestivalName, festival.Location, DatesOf(edition, "MMMM d", " to "),
        festival.Motif ?? "star", player is null ? null : GameManager.bandName,
        [
            .. days.Select(day => new FestivalBillDay(festival.DurationDays > 1 ? StoredDate.Show(day.Key, "dddd") : "",
                [.. day.Where(set => !set.IsPlayer).OrderByDescending(set => set.IsHeadliner)
                    .ThenByDescending(set => set.PopularityScore).Select(set => set.PerformerName ?? "").Distinct()]))
        ]);
    }

    /// <summary>"June 12 to 14", or "July 31 to August 2".</summary>
    public static string DatesOf(FestivalInstance? edition, string format, string between)
    {
        if (edition is null)
            return "";
        var start = edition.Start.ToString(format);
        return edition.End == edition.Start ? start
            : start + between
                + edition.End.ToString(edition.End.Month == edition.Start.Month && between != " - " ? "%d" : format);
    }

    /// <summary>A hall of the festival's own town; a field has no name of its own.</summary>
    public static string VenueOf(Festival festival, FestivalInstance? edition) =>
        Catalogue.ExecuteScalar<string>("SELECT Venue FROM venues WHERE RecId = ? AND sublocation <> '' AND instr(?, sublocation) > 0",
            edition?.VenueID, festival.Location) is { Length: > 0 } venue ? venue
        : festival.VenueName is { Length: > 0 } own ? own : festival.Location;
}
