/*
 * Holds the rows for the three lists of SongwritingCampsViewModel: camps to come, bookings and
 * past camps. The first and last wrap a record given to them, while a booking is filled property
 * by property from a query. Rows don't announce changes; a reload replaces them. On a camp card
 * the fee and MeetsRequirements are settled when the card is made, but Refusal is worked out on
 * each read.
 */
namespace KEL;

/// <summary>A camp that is still to come.</summary>
public sealed class CampCardViewModel(SongwritingCamp camp) : ViewModelBase
{
    /// <summary>
    /// Priced at the higher of the player's stage and the camp's least stage. A player at stage 2
    /// sees a stage 4 camp at its stage 4 fee, one at stage 5 sees the fee for 5.
    /// </summary>
    private readonly float fee = CampRules.Fee(camp, Math.Max(CampRules.Stage, camp.MinCareerStage));

    public int CampID => camp.CampID;
    public string CampName => camp.CampName;
    public string? LocationName => camp.LocationName;
    public string Picture => CampRules.Backdrop(LocationName);
    public int TalentStars => CampRules.Stars(camp.TalentStrength);
    public string FormattedDate => CampRules.Date(camp.WeekNumber, camp.YearNumber);
    public string CostText => "$" + ShortNumber.Money(fee);
    public string Detail => $"{camp.LocationName} • {FormattedDate}";

    /// <summary>Why the player can't go, if it isn't the price.</summary>
    public string Refusal => CampRules.Stage < camp.MinCareerStage ? $"From stage {camp.MinCareerStage}" : CampRules.IsBusyDuring(camp) ? "You're busy" : CostText;

    /// <summary>The player has come far enough, can pay for it, and is free that week.</summary>
    public bool MeetsRequirements { get; } = CampRules.Stage >= camp.MinCareerStage
        && Attributes.CanPay(CampRules.Fee(camp, CampRules.Stage)) && !CampRules.IsBusyDuring(camp);
}

/// <summary>A camp that the player has booked.</summary>
public sealed class ScheduledCampViewModel : ViewModelBase
{
    /// <summary>
    /// These names must match the columns and aliases of the "scheduled camps" query, which fills
    /// them.
    /// </summary>
    public int AttendanceID { get; set; }
    public int CampID { get; set; }
    public string CampName { get; set; } = "";
    public string? LocationName { get; set; }
    public int ScheduledWeek { get; set; }
    public int ScheduledYear { get; set; }
    public string Status { get; set; } = "Scheduled";

    public string Picture => CampRules.Backdrop(LocationName);
    public string StatusText => Status == "InProgress" ? "This week" : Status;
    /// <summary>
    /// Any other status, such as "Cancelled", gets the quiet colour.
    /// </summary>
    public string StatusColor => Status switch { "Scheduled" => Tone.Plain, "InProgress" => Tone.Waiting, "Completed" => Tone.Good, _ => Tone.Quiet };
    /// <summary>
    /// A camp in progress can't be cancelled; AskToCancel relies on this.
    /// </summary>
    public bool CanCancel => Status == "Scheduled";
    public string FormattedDate => $"{CampRules.Date(ScheduledWeek, ScheduledYear)} (Week {ScheduledWeek})";
}

/// <summary>A camp that the player has been to.</summary>
public sealed class CampHistoryViewModel(CampHistoryView camp) : ViewModelBase
{
    public int AttendanceID => camp.AttendanceID;
    public string CampName => camp.CampName ?? "";
    public string? LocationName => camp.LocationName;
    public string Picture => CampRules.Backdrop(LocationName);
    /// <summary>
    /// The title is null if the song is found neither among the current songs nor in the archive.
    /// </summary>
    public string SongTitle => camp.SongTitle ?? "Untitled";
    public int SongQuality => camp.SongQuality;
    public string MatchedArtistName => camp.MatchedArtistName ?? "Unknown";
    public string RelationshipChangeFormatted => CampRules.Change(camp.RelationshipChange);
    public string Detail => $"{CampName} • with {MatchedArtistName} ({RelationshipChangeFormatted})";
}
