/*
 * Matches media outlets with the player's popularity by region, and enters appearances in the
 * calendar. BuildLocationConditions writes the SQL condition that both Offers and
 * FindEligibleMediaOutlet put into their queries. Offers lists what the player can choose from,
 * while FindEligibleMediaOutlet picks one outlet and date for a promotion. That only proposes a
 * booking; InsertMediaBooking is what writes one.
 */
namespace KEL;

/// <summary>Finds outlets that would have the player, and books appearances.</summary>
public static class Media
{
    public static float GetPopularityInRelevantRegion(string location) => Regions.Code(location) is { } code ? Attributes.PopularityIn(code) : 0;

    /// <summary>A condition over outlets: those at home and where the player is known, up to a little above the player's standing.</summary>
    public static string BuildLocationConditions() => string.Join(" OR ", Regions.Codes
        .Select(code => (Name: Regions.Name(code), Popularity: Attributes.PopularityIn(code)))
        .Where(region => region.Popularity >= 20 || region.Name == Attributes.location)
        .Select(region => $"(Location = '{region.Name}' AND {region.Popularity.ToString("F4")} + 15 >= popularity)"));

    /// <summary>Who would have the player and has no date with them yet. The best known, who help most, come first.</summary>
    public static IReadOnlyList<MediaItemModel> Offers()
    {
        // Appointments are compared as text, which is why the outlet's id is turned into a string
        // below.
        var booked = new CalendarService(GameCalendar.Today).GetFutureMediaAppointments().ToHashSet();
        // A region with popularity 32.5 gives "32.5000 + 15 >= popularity", which lets in its
        // outlets up to 47.5.
        var regions = BuildLocationConditions();
        // Without any region, the query would end in "AND ()", which isn't valid SQL, so the empty
        // case never reaches it.
        return regions == "" ? []
            : [.. Catalogue.Query<MediaOutlets>($"SELECT * FROM media WHERE medium <> 'Influencer' AND ({regions}) ORDER BY popularity DESC")
                .Where(outlet => !booked.Contains(outlet.id.ToString())).Select(outlet => new MediaItemModel(outlet))];
    }

    /// <summary>An outlet for a promotion, with a date that suits both; none when nobody would have the player.</summary>
    public static TempBooking? FindEligibleMediaOutlet(RandEvent randevent)
    {
        // Holds outlet names, whereas booked holds ids, so the loop checks each outlet against
        // both in different ways.
        var recent = Db.Query<string>("SELECT Media FROM mediaevents");
        Log.Info("Recent list: " + string.Join(", ", recent));
        var calendar = new CalendarService(GameCalendar.Today);
        var booked = calendar.GetFutureMediaAppointments();
        if (BuildLocationConditions() is not { Length: > 0 } regions)
            return null;

        // Becomes a column name in the query, which can't be a parameter. It can only be one of
        // these two words; whatever isn't a performance counts as an interview.
        var offer = randevent.actionCategory == "Performance" ? "Performance" : "Interview";
        foreach (var outlet in Catalogue.Query<MediaOutlets>($"SELECT * FROM media WHERE medium = ? AND {offer} = 1 AND ({regions})", randevent.mediumCategory))
        {
            if (booked.Contains(outlet.id.ToString()) || recent.Contains(outlet.media ?? ""))
                continue;
            var date = calendar.GetNextAvailableDate(outlet.schedule ?? "");
            // DateTime.MinValue stands for no suitable date, and the search goes on with the next
            // outlet.
            if (date != DateTime.MinValue)
                return Book(outlet, date, offer);
        }
        return null;
    }

    public static void InsertMediaBooking(MediaOutlets media, DateTime availableDate, string actionCategory)
    {
        // The log comes first because the calendar event stores its id. KanbanAdapter uses that
        // link to see whether the appearance is still in the calendar.
        var log = CalendarService.CreateManagerLog($"Scheduled {actionCategory} for '{media.media}'.", "Media");
        GameCalendar.Book(availableDate.Date, new CalendarEvent
        {
            EventType = actionCategory, ThirdPartyID = media.id, ThirdPartyType = "Media",
            EventName = media.media ?? "", Purpose = "General Promotion", ManagerLogID = log, isManagerBooked = true
        });
        Log.Info($"Inserted media event '{media.media}' on {availableDate:d}");
    }

    private static TempBooking? Book(MediaOutlets outlet, DateTime date, string offer)
    {
        Log.Info($"Selected Media: {outlet.media}, Location: {outlet.location} and Available Date: {date:d}");
        var popularity = GetPopularityInRelevantRegion(outlet.location);
        // Takes the most demanding action within reach: with popularity 40 and thresholds of 0, 30
        // and 60, the one at 30 is chosen.
        var action = Catalogue.QueryFirstRecord<MediaAction>(
            "SELECT * FROM mediaactions WHERE MediaType = ? AND CoreAction = ? AND MinPopularity <= ? ORDER BY MinPopularity DESC LIMIT 1",
            outlet.medium, offer, popularity);
        if (action is null)
        {
            Log.Error($"No media action found for popularity: {popularity}");
            return null;
        }
        return new TempBooking { media = outlet, availableDate = date, actionCategory = action.Action, mediaLocation = outlet.location };
    }
}
