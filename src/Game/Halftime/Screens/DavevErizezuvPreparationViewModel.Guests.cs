/*
 * Lists the acts that can join the halftime show and lets the player search, sort, pick, drop and
 * confirm them for three places. RefreshGuests reloads allGuests through ShowGuests and works out
 * the texts; FilterGuests turns that list into AvailableGuests whenever the search text or the
 * sort order is set. Picks and drops are written at once by ToggleGuest or Remove, which then call
 * Refresh, so rows are replaced and not edited. Both depend on areGuestsConfirmed: once it is set,
 * dropping a guest is reported to ShowGuests as a broken promise.
 */
using System.Collections.ObjectModel;

namespace KEL;

/// <summary>An act that can join the show.</summary>
public sealed class PreparationGuestOptionViewModel(DavevErizezuvFootballGameGuestOption option)
{
    public int BandRowId => option.BandRowId;
    public string ArtistName => option.ArtistName ?? "";
    /// <summary>
    /// FilterGuests searches this text too, so an act with a blank genre is compared by the
    /// replacement words.
    /// </summary>
    public string GenreText => string.IsNullOrWhiteSpace(option.Genre) ? "Unknown Genre" : option.Genre;
    public string Detail => $"{GenreText} • Rel {option.RelationshipScore} • Pop {PopularityScore}";
    public int PopularityScore => option.PopularityScore;
    public int GuestScore => option.GuestScore;
    public int ReliabilityScore => option.ReliabilityScore;
    public int UpstageRisk => option.UpstageRisk;
    public int ControversyRisk => option.ControversyRisk;
    public bool IsSelected => option.IsSelected;
}

/// <summary>One of the places for guests; an empty one can be filled.</summary>
public sealed record HalftimeGuestSlot(int Index, string? Name, string? Detail)
{
    /// <summary>
    /// Only null marks an empty place. A guest whose name is missing still fills one, because
    /// ArtistName turns null into an empty text.
    /// </summary>
    public bool HasGuest => Name is not null;
}

public partial class DavevErizezuvPreparationViewModel
{
    private const string GuestSortName = "Name", GuestSortPopularity = "Popularity", GuestSortRating = "Rating";

    /// <summary>
    /// Kept in the order in which ShowGuests returns the acts. GuestAt and the cut in FilterGuests
    /// count along this order, so sorting this list in place would move guests between places.
    /// </summary>
    private readonly List<PreparationGuestOptionViewModel> allGuests = [];

    /// <summary>The guests know that they are coming: from then on each one who is dropped takes it badly.</summary>
    private bool areGuestsConfirmed;

    public ObservableCollection<PreparationGuestOptionViewModel> AvailableGuests { get; } = [];
    public string GuestSummary { get; private set => SetProperty(ref field, value); } = "";
    public string GuestQualityText { get; private set => SetProperty(ref field, value); } = "";
    public string GuestReadinessText { get; private set => SetProperty(ref field, value); } = "";

    /// <summary>What the guests do to the show, or playing alone.</summary>
    public string GuestNote { get; private set => SetProperty(ref field, value); } = "";

    public string GuestSearchText
    {
        get;
        set
        {
            if (SetProperty(ref field, value))
                FilterGuests();
        }
    } = "";

    /// <summary>
    /// IsGuestBookingPopupVisible depends on this and on CurrentScreen, so both setters have to
    /// announce it.
    /// </summary>
    public bool IsGuestArtistSelectionVisible
    {
        get;
        private set
        {
            if (SetProperty(ref field, value))
                OnPropertyChanged(nameof(IsGuestBookingPopupVisible));
        }
    }

    public bool IsGuestBookingPopupVisible => IsGuestsVisible && !IsGuestArtistSelectionVisible;
    public bool IsGuestSortName => GuestSortMode == GuestSortName;
    public bool IsGuestSortPopularity => GuestSortMode == GuestSortPopularity;
    public bool IsGuestSortRating => GuestSortMode == GuestSortRating;
    /// <summary>
    /// Gives MostGuests places however many are filled: with one guest, place 0 has a name and
    /// places 1 and 2 have null. It is worked out when read, so it must be announced after
    /// allGuests has been refilled.
    /// </summary>
    public IEnumerable<HalftimeGuestSlot> GuestSlots =>
        Enumerable.Range(0, MostGuests).Select(index => new HalftimeGuestSlot(index, GuestAt(index)?.ArtistName, GuestAt(index)?.GenreText));

    public string?[] StagePeople => StadiumStage.People(GuestAt(0)?.ArtistName);

    /// <summary>
    /// Choosing the current order again still rebuilds the list, as the setter doesn't compare. The
    /// initial value goes straight to the backing field, so nothing is filtered before the
    /// constructor runs.
    /// </summary>
    private string GuestSortMode
    {
        get;
        set
        {
            field = value;
            foreach (var name in (string[])[nameof(IsGuestSortName), nameof(IsGuestSortPopularity), nameof(IsGuestSortRating)])
                OnPropertyChanged(name);
            FilterGuests();
        }
    } = GuestSortPopularity;

    /// <summary>
    /// Counts the selected guests only, from 0. A place beyond the last of them gives null.
    /// </summary>
    private PreparationGuestOptionViewModel? GuestAt(int slot) => allGuests.Where(guest => guest.IsSelected).ElementAtOrDefault(slot);

    private void RefreshGuests()
    {
        allGuests.Clear();
        allGuests.AddRange(new ShowGuests(preparationId).Options(most: -1).Select(guest => new PreparationGuestOptionViewModel(guest)));
        FilterGuests();
        // These two have no setter of their own and read allGuests, so they are announced by hand
        // once it is filled.
        foreach (var name in (string[])[nameof(GuestSlots), nameof(StagePeople)])
            OnPropertyChanged(name);
        var (count, score) = (allGuests.Count(guest => guest.IsSelected), GuestScoring.Of(preparationId));
        ShowGuestNote(score);
        GuestSummary = $"Optional - {count}/{MostGuests} guests selected";
        (GuestQualityText, GuestReadinessText, HalftimePlanReadyText) = count > 0
            ? ($"Guest score {score.AverageGuestScore}/100 - can help or hurt",
                $"{score.ReadinessLabel} - Reliability {score.AverageReliability}, upstage {score.AverageUpstageRisk}, controversy {score.AverageControversyRisk}",
                "Production and setlist are locked in for Game Day. Guest performers add extra risk and upside.")
            : ("No guests - lower spectacle", "Skipping guests keeps the show focused, but can make the stage feel smaller.",
                "Production and setlist are locked in for Game Day. No guests may make the show feel smaller.");
        Log.Info($"[DavevErizezuvPreparationViewModel] Manager returned {allGuests.Count} guest option(s) for prep={preparationId}.");
    }

    private void ShowGuestNote(DavevErizezuvFootballGameGuestScore score)
    {
        // A score that carries nothing but the guests' figures yields their share alone, by the
        // same terms that ShowScore uses. The format writes 4 as "+4", -4 as "-4" and 0 as "0".
        var show = new ShowScore { Guests = score.AverageGuestScore, GuestControversy = score.AverageControversyRisk, GuestUpstaging = score.AverageUpstageRisk };
        GuestNote = score.SelectedGuestCount == 0 ? $"Guests take no fee. Without any: reception -{ShowScore.MostNoGuestPenalty} to -{ShowScore.LeastNoGuestPenalty}."
            : $"With {(score.SelectedGuestCount == 1 ? "this guest" : "these guests")}: reception {show.GuestTerm:+#;-#;0}, risk {show.GuestRisk:+#;-#;0}. Guests take no fee.";
    }

    private void FilterGuests()
    {
        var search = GuestSearchText.Trim();
        // The closest acts, until the player looks for another.
        var guests = allGuests.Take(search == "" ? KEL.ShowGuests.ShownOptions : int.MaxValue)
            .Where(guest => guest.ArtistName.Holds(search) || guest.GenreText.Holds(search))
            .OrderByDescending(guest => guest.IsSelected);
        // The query above runs only in the loop below. Its cut comes before the sorting, so with
        // an empty search the player sorts the first ShownOptions acts of allGuests, while any
        // other search goes through the whole list.
        AvailableGuests.Clear();
        // Selected guests come first in each order, since that is the leading key. Popularity and
        // guest score settle each other's ties.
        foreach (var guest in GuestSortMode switch
        {
            GuestSortName => guests.ThenBy(guest => guest.ArtistName, PlainText.Alphabet),
            GuestSortPopularity => guests.ThenByDescending(guest => guest.PopularityScore).ThenByDescending(guest => guest.GuestScore),
            _ => guests.ThenByDescending(guest => guest.GuestScore).ThenByDescending(guest => guest.PopularityScore),
        })
        {
            AvailableGuests.Add(guest);
        }
    }

    private void ShowGuests()
    {
        ShowScreen(ScreenGuests);
        // The setter of CurrentScreen closes the list of acts only for other screens, so it is
        // closed here for this one.
        IsGuestArtistSelectionVisible = false;
    }

    /// <summary>
    /// A null guest, which the command passes for a parameter of another type, is ignored. Only
    /// dropping may need a question; picking goes ahead at once.
    /// </summary>
    private void AskToToggle(PreparationGuestOptionViewModel? guest)
    {
        if (guest is { IsSelected: true })
            AskToDrop(guest, () => ToggleGuest(guest));
        else if (guest is not null)
            ToggleGuest(guest);
    }

    /// <summary>Who counts on their place isn't dropped by a press to look at them.</summary>
    private void AskToDrop(PreparationGuestOptionViewModel guest, Action drop)
    {
        // Without a confirmation or a main view model the drop happens straight away. Otherwise it
        // is handed to the question as a callback, so a caller can't count on it having happened
        // on return.
        if (!areGuestsConfirmed || main is null)
            drop();
        else
            Shell.Question($"Drop {guest.ArtistName}?", "Your guests are confirmed. This hurts your relationship and the show.", "Drop them", "Keep them", drop, isLoss: true);
    }

    private void ToggleGuest(PreparationGuestOptionViewModel guest)
    {
        // Worked out before Toggle, since it describes the state at the press and is needed again
        // afterwards. Picking another guest after the confirmation breaks no promise; only
        // dropping one does.
        var isBroken = guest.IsSelected && areGuestsConfirmed;
        // A refusal is taken to mean that the places are full. Nothing is reloaded then, and the
        // list of acts stays open for another try.
        if (!new ShowGuests(preparationId).Toggle(guest.BandRowId, isBroken))
        {
            Play(DavevErizezuvSoundCue.ReactionLightNegative);
            Warn("Guest limit reached.");
            return;
        }
        Play(DavevErizezuvSoundCue.ReactionSmallPositive);
        if (isBroken)
            Warn("Guest change penalty applied.");
        // Refills allGuests and AvailableGuests with new objects, so the guest passed in no longer
        // belongs to either.
        Refresh();
        IsGuestArtistSelectionVisible = false;
    }

    /// <summary>The guest whom the place shows; guests are kept in another order than they are shown in.</summary>
    private void RemoveGuestSlot(object? slot)
    {
        // The place may arrive as a number or as text, and null converts to 0, the first place. An
        // empty place is ignored.
        if (GuestAt(Convert.ToInt32(slot)) is { } guest)
            AskToDrop(guest, () => Remove(guest));
    }

    /// <summary>
    /// Called only for a selected guest, so the toggle is a drop and the confirmation alone decides
    /// whether a promise is broken. Unlike ToggleGuest it leaves the visibility of the list of acts
    /// as it is.
    /// </summary>
    private void Remove(PreparationGuestOptionViewModel guest)
    {
        if (!new ShowGuests(preparationId).Toggle(guest.BandRowId, areGuestsConfirmed))
            return;
        Play(DavevErizezuvSoundCue.ReactionLightNegative);
        if (areGuestsConfirmed)
            Warn("Guest change penalty applied.");
        Refresh();
    }

    private void ConfirmGuestSlots()
    {
        // Without a guest there is nothing to promise, so confirming merely leaves the screen. The
        // flag is set here as well as stored, because Load reads it only once and later drops in
        // this view model must already count.
        if (allGuests.Exists(guest => guest.IsSelected))
        {
            new ShowGuests(preparationId).Promise();
            areGuestsConfirmed = true;
        }
        LeaveGuestBooking();
    }

    /// <summary>
    /// Also serves the cancel command. Nothing is undone, because each pick and drop was stored
    /// when it was made.
    /// </summary>
    private void LeaveGuestBooking()
    {
        IsGuestArtistSelectionVisible = false;
        ShowScreen(ScreenOverview);
    }
}
