/*
 * Opens the camp screens from elsewhere in the game. If no booking is found for this week,
 * ShowCampOfWeek does nothing, while an unknown attendance ID in ShowCampResultsDialog is logged
 * as an error.
 */
namespace KEL;

public partial class XamlManager
{
    public static void NavigateToSongwritingCamps()
    {
        // Must come first: the view model reads the camps in its constructor, so whatever this
        // changes has to be stored by then.
        CampManager.Instance.OnYearChanged(GameManager.year);
        Shell.Open(new SongwritingCampsViewModel());
    }

    /// <summary>The camp that the player is at this week.</summary>
    internal static void ShowCampOfWeek()
    {
        if (Db.QueryFirstRecord<SongwritingCampAttendance>("""
            SELECT * FROM SongwritingCampAttendance WHERE AttendeeType = 'Player' AND Status IN ('Scheduled', 'InProgress') AND ScheduledWeek = ? AND ScheduledYear = ? LIMIT 1
            """, GameManager.week, GameManager.year) is { } booking)
        {
            Shell.Open(new CampDetailsViewModel(booking.CampID, booking.AttendanceID));
        }
    }

    public static void ShowCampResultsDialog(int attendanceId)
    {
        if (Db.QueryFirstRecord<SongwritingCampAttendance>("SELECT * FROM SongwritingCampAttendance WHERE AttendanceID = ?", attendanceId) is { } attendance)
            Shell.Open(new CampResultsViewModel(attendance));
        else
            Log.Error($"Attendance record {attendanceId} not found");
    }
}
