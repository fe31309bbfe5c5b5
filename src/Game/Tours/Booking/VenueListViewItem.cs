namespace KEL;

/// <summary>One date of a tour that is being planned.</summary>
public sealed class VenueListViewItem
{
    public string Venue { get; private set; } = "";
    public int VenueId { get; private set; }

    public string Region { get; private set; } = "";

    public string City { get; private set; } = "";

    /// <summary>The region whose popularity counts.</summary>
    public string Location { get; private set; } = "";

    public int Capacity { get; private set; }
    public int Rent { get; private set; }
    public required DateTime Date { get; init; }
    public int Day => GameCalendar.DayOf(Date).Day;
    public int Week => GameCalendar.DayOf(Date).Week;
    public int Year => GameCalendar.DayOf(Date).Year;

    /// <summary>The evening moves to another hall; its day stays.</summary>
    public VenueListViewItem MoveTo(Venues venue)
    {
        (Venue, VenueId, Region, City) = (venue.Venue ?? "", venue.RecId, venue.Region, venue.sublocation ?? "");
        (Location, Capacity, Rent) = (venue.Location, venue.Capacity, ShowMoney.Rent(venue));
        return this;
    }

    public VenueListViewItem Copy() => (VenueListViewItem)MemberwiseClone();
}
