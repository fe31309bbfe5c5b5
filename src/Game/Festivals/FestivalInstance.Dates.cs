namespace KEL;

public partial class FestivalInstance
{
    public DateTime Start => StoredDate.Read(StartDate) ?? default;
    public DateTime End => StoredDate.Read(EndDate) ?? Start;

    /// <summary>The day on which a slot is played.</summary>
    public DateTime DayOf(FestivalLineupSlot slot) => Start.AddDays(slot.Day - 1);
}
