/*
 * Shows the player's festival career: coming performances and confirmed bookings in one list,
 * finished sets in the other. ComeBack builds both lists anew, for the constructor as well as on
 * each return to the page, so a newly signed contract shows up. Performances come from the lineups
 * and open their edition, while bookings come from the confirmed requests that aren't processed
 * yet and open the festival's page.
 */
using static KEL.FestivalDatabaseHelper;

namespace KEL;

/// <summary>A set that the player has played.</summary>
public sealed class FestivalHistoryViewModel(FestivalPerformanceResult result, FestivalSet? set)
{
    /// <summary>
    /// The set is null when its edition, slot, festival or lineup entry can't be found; the row
    /// then keeps its figures and shows general names.
    /// </summary>
    public string FestivalName => set?.Festival.FestivalName ?? "Unknown Festival";
    public string SlotName => set?.SlotText ?? "Main Stage";
    public string PerformanceDate => StoredDate.Show(result.PerformanceDate);
    public string RatingText => result.OverallRating.ToString("F1");
    /// <summary>
    /// These steps differ from the colours on the result card: 85 is plain here but good there, and
    /// everything below 70 counts as bad.
    /// </summary>
    public string RatingColor => result.OverallRating switch { >= 90 => Tone.Good, >= 80 => Tone.Plain, >= 70 => Tone.Waiting, _ => Tone.Bad };
    public string AttendanceText => $"{result.AttendanceCount:N0}";
    public string PublicPrestigeText => FestivalPerformanceResultCardViewModel.Gain(result.PublicPrestigeGained);
    public string IndustryPrestigeText => FestivalPerformanceResultCardViewModel.Gain(result.IndustryPrestigeGained);
    public string ArtistHypeText => FestivalPerformanceResultCardViewModel.Gain(result.ArtistHypeGained);
    public string PopularityText => FestivalPerformanceResultCardViewModel.Gain(result.PopularityGained);
    /// <summary>
    /// Without a set the row can't be tapped.
    /// </summary>
    public DelegateCommand FestivalTappedCommand => new(() => XamlManager.NavigateToZovoRidiraEdition(result.InstanceID), () => set is not null);
}

/// <param name="EventType">"Festival Performance", or "Confirmed Booking" while the edition has no bill yet.</param>
public sealed record UpcomingEventViewModel(Festival Festival, string SlotName, string EventDate, string EventType, DelegateCommand EventTappedCommand)
{
    public string EventTitle => Festival.FestivalName;
    /// <summary>
    /// Compares with the very text that the loaders below pass in, so both must change together.
    /// </summary>
    public string EventTypeColor => EventType == "Festival Performance" ? Tone.Good : Tone.Special;
}

/// <summary>The player at festivals: what comes, and what has been.</summary>
public sealed class ZovoRidiraProfileViewModel : ViewModelBase
{
    public ZovoRidiraProfileViewModel()
    {
        BackCommand = new DelegateCommand(() => Shell.Leave(this));
        ComeBack();
    }

    public string ProfileName => GameManager.bandName;
    public IReadOnlyList<UpcomingEventViewModel> UpcomingEvents { get; private set; } = [];
    public IReadOnlyList<FestivalHistoryViewModel> FestivalHistory { get; private set; } = [];
    public bool IsEmpty => UpcomingEvents.Count + FestivalHistory.Count == 0;
    public DelegateCommand BackCommand { get; }

    public override void ComeBack()
    {
        UpcomingEvents = [.. LoadUpcomingFestivalPerformances(), .. LoadPendingFestivalBookings()];
        // The result of a set that can't be resolved still gets its row, unlike in the upcoming
        // list.
        FestivalHistory = [.. GetPlayerPerformanceHistory().Select(result => new FestivalHistoryViewModel(result, FestivalSet.Of(result.InstanceID)))];
        OnPropertyChanged("");
    }

    /// <summary>
    /// Cancelled sets, completed editions and days before today are left out by the query. OfType
    /// then drops the nulls that FestivalSet.Of gives for sets it can't resolve.
    /// </summary>
    private static IEnumerable<UpcomingEventViewModel> LoadUpcomingFestivalPerformances() => Db.Query<int>("""
        SELECT f.InstanceID FROM FestivalInstances f JOIN FestivalLineupInstances l ON l.InstanceID = f.InstanceID
        WHERE l.IsPlayer = 1 AND l.IsCancelled = 0 AND f.IsCompleted = 0 AND l.PerformanceDate >= ? ORDER BY l.PerformanceDate
        """, StoredDate.Today).Select(FestivalSet.Of).OfType<FestivalSet>()
        .Select(set => new UpcomingEventViewModel(set.Festival, set.SlotText, StoredDate.Show(set.Booking.PerformanceDate), "Festival Performance",
            new DelegateCommand(() => XamlManager.NavigateToZovoRidiraEdition(set.Edition.InstanceID))));

    /// <summary>
    /// Runs lazily, but ComeBack spreads it into a list at once, so the requests are read there and
    /// then. Those whose festival isn't found are passed over, and the requested year stands in
    /// place of a date.
    /// </summary>
    private static IEnumerable<UpcomingEventViewModel> LoadPendingFestivalBookings()
    {
        foreach (var request in Db.Query<PendingBooking>(
            "SELECT * FROM PendingBookings WHERE Status = 'Confirmed' AND IsProcessed = 0 ORDER BY RequestedYear, RequestDate"))
        {
            if (GetFestivalById(request.FestivalID) is { } festival)
            {
                yield return new UpcomingEventViewModel(festival, request.SlotPreference ?? "", $"{request.RequestedYear}", "Confirmed Booking",
                    new DelegateCommand(() => XamlManager.NavigateToZovoRidiraFestival(festival.FestivalID)));
            }
        }
    }
}
