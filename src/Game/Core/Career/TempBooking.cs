namespace KEL;

/// <summary>A media appearance offered to the player and not yet confirmed.</summary>
public class TempBooking
{
    public MediaOutlets? media { get; set; }
    public DateTime availableDate { get; set; }
    public string? actionCategory { get; set; }
    public string? mediaLocation { get; set; }
}
