/*
 * Shows what a camp costs and brings, and books it on confirmation. The fee is fixed in the
 * constructor, so the price shown, recorded and taken is the same. Book first asks
 * CampDetailsViewModel whether anything speaks against it, then writes the attendance, the
 * schedule entry and the payment in one transaction. Only after that does the dialog close and the
 * caller's booked action run; a failure leaves the dialog open for another try.
 */
namespace KEL;

/// <summary>Books a camp, and pays for it.</summary>
public sealed class CampScheduleConfirmViewModel : NotifyPropertyChanged, IDialog
{
    private readonly SongwritingCamp camp;
    private readonly Action booked;

    public CampScheduleConfirmViewModel(SongwritingCamp camp, Action booked)
    {
        ArgumentNullException.ThrowIfNull(camp);
        (this.camp, this.booked) = (camp, booked);
        PlayerCost = CampRules.Fee(camp, CampRules.Stage);
        CloseCommand = new DelegateCommand(() => Shell.Leave(this));
        ConfirmCommand = new DelegateCommand(Book);
    }

    public string CampName => camp.CampName;
    public string Detail => $"{camp.LocationName} • {CampRules.Date(camp.WeekNumber, camp.YearNumber)}\nIf you cancel, the fee isn't refunded.";
    public float PlayerCost { get; }

    /// <summary>What the week brings back, before it is paid.</summary>
    public string SongLabel => CampDetailsViewModel.IsSongwriter ? "Your song brings" : "Your song, on average";
    public string SongValue => CampDetailsViewModel.IsSongwriter ? $"about ${CampManager.ExpectedPay(camp):N0}, once" : $"{CampManager.AverageQuality(camp):0} out of 100";

    public float CurrentBalance => Attributes.money;
    /// <summary>
    /// Not held at zero: a balance of 500 and a fee of 800 show -300.
    /// </summary>
    public float BalanceAfter => CurrentBalance - PlayerCost;
    public DelegateCommand CloseCommand { get; }
    public DelegateCommand ConfirmCommand { get; }

    private void Book()
    {
        // The pattern matches only if there is a refusal; null means that the camp can be booked.
        // It is asked on each press, as things may have changed since the dialog opened.
        if (CampDetailsViewModel.Refusal(camp) is var (title, message))
        {
            UIMaster.ShowPopupNoPause(title, message);
            return;
        }
        try
        {
            var today = StoredDate.Today;
            // One transaction, so that a booking isn't left without its schedule entry or its
            // payment.
            Db.InTransaction(() =>
            {
                Db.Execute("""
                    INSERT INTO SongwritingCampAttendance (CampID, AttendeeType, AttendeeName, ScheduledWeek, ScheduledYear, Status, EntryFee, IsNetworking, DateScheduled)
                    VALUES (?, 'Player', ?, ?, ?, 'Scheduled', ?, 1, ?)
                    """, camp.CampID, GameManager.bandName, camp.WeekNumber, camp.YearNumber, PlayerCost, today);
                // ActivityID holds the camp's ID, not the attendance's, and cancelling looks for
                // it by that. A duration of 0 is entered as one week.
                Db.Execute("INSERT INTO PlayerSchedule (ActivityType, ActivityID, StartWeek, StartYear, Duration, Status, DateCreated) VALUES ('Camp', ?, ?, ?, ?, 'Scheduled', ?)",
                    camp.CampID, camp.WeekNumber, camp.YearNumber, Math.Max(camp.Duration, 1), today);
                Attributes.AddToMoney(-PlayerCost, Finances.CampFee);
            });
        }
        catch (Exception e)
        {
            Log.Fault("Error scheduling camp", e);
            UIMaster.ShowPopupNoPause("Scheduling Failed", "An error occurred while scheduling the camp. Please try again.");
            return;
        }
        // Outside the try, because the booking is already stored: an error in booked mustn't be
        // reported as a failed booking.
        Shell.Leave(this);
        booked();
        UIMaster.ShowPopupNoPause("Camp Scheduled!",
            $"You're scheduled to attend {CampName} in week {camp.WeekNumber}, {GameCalendar.RealYear(camp.YearNumber)}!\n\n"
                + (CampDetailsViewModel.IsSongwriter ? "You'll be matched with an artist and paid for your songwriting services."
                    : "You'll receive results at the end of the week."));
    }
}
