/*
 * Builds the acts of a live show from its event type and, for a halftime show, from the stored
 * preparation. CreateActs empties the list and picks the way: generic acts for other events, or
 * CreateDavevErizezuvActs. The latter loads the preparation, scores, songs and guests by eventId,
 * sets the names and the opening crowd, adds the acts and finally tunes their choices. Without a
 * preparation, as in the intro preview, fallback acts are used and that tuning is left out.
 */
namespace KEL;

/// <summary>The acts of the show, made of what the player has prepared for it.</summary>
public partial class LiveEventViewModel
{
    /// <summary>
    /// Used while no score is loaded. In OpeningCrowd a setlist of 50 changes nothing, and guests
    /// at 45 take off 0.15.
    /// </summary>
    private const int QualityWithoutSetlist = 50, ScoreWithoutGuests = 45;

    private DavevErizezuvFootballGamePreparation? preparation;
    private DavevErizezuvFootballGameSetlistScore? setlistScore;
    private DavevErizezuvFootballGameGuestScore? guestScore;

    private bool IsBroadcastIntroPreview => Is(IntroPreview);
    private bool IsDavevErizezuvLiveEvent => Is(Halftime) || Is(NplHalftime) || IsBroadcastIntroPreview;
    private int SetlistQuality => setlistScore?.QualityScore ?? QualityWithoutSetlist;
    private int GuestQuality => guestScore?.AverageGuestScore ?? ScoreWithoutGuests;

    /// <summary>The best song between the first and the last; of one or two songs simply the best.</summary>
    internal static DavevErizezuvFootballGameSongOption? PickBigMomentSong(List<DavevErizezuvFootballGameSongOption>? selectedSongs) =>
        (selectedSongs is { Count: > 2 } songs ? songs[1..^1] : selectedSongs ?? []).MaxBy(song => song.QualityScore);

    /// <summary>
    /// Event types are compared without regard to case.
    /// </summary>
    private bool Is(string eventType) => EventType.Equals(eventType, StringComparison.OrdinalIgnoreCase);

    private void CreateActs()
    {
        acts.Clear();
        if (IsDavevErizezuvLiveEvent)
        {
            CreateDavevErizezuvActs();
        }
        else
        {
            acts.AddRange(LiveActs.Generic(HasGuestPerformance ? GuestArtistName : null));
            Log.Info($"[LiveEventViewModel] Created {acts.Count} acts");
        }
        // Announced after either way has filled the list, so that bindings read the final count.
        OnPropertyChanged(nameof(TotalActs));
        OnPropertyChanged(nameof(ActCountText));
    }

    private void CreateDavevErizezuvActs()
    {
        (choiceReceptionDelta, riskDelta, lastChoiceRiskDelta, lastRiskBackfire) = (0, 0, 0, 0);
        // The preview doesn't look for a preparation at all, so it reaches the fallback without
        // the warning meant for a missing one.
        preparation = IsBroadcastIntroPreview ? null : ShowPreparation.Find(eventId);
        if (preparation is null)
        {
            if (!IsBroadcastIntroPreview)
                Log.Warn($"[LiveEventViewModel] Could not load NPL preparation for prep={eventId}; falling back to generic live event acts.");
            CreateGenericDavevErizezuvFallbackActs();
            return;
        }
        setlistScore = new ShowSetlist(eventId).Score();
        guestScore = GuestScoring.Of(eventId);
        // The order matters, as the first song opens the show and the last one closes it. Where
        // two share a sort order, the better one goes first.
        var songs = new ShowSetlist(eventId).Options().Where(song => song.IsSelected)
            .OrderBy(song => song.SortOrder).ThenByDescending(song => song.QualityScore).ToList();
        var guests = new ShowGuests(eventId).Options().Where(guest => guest.IsSelected).ToList();
        (HasGuestPerformance, GuestArtistName) = (guests.Count > 0, guests.FirstOrDefault()?.ArtistName);

        // Called before BroadcastIntroGameTitle and BroadcastIntroMatchup are used for the event
        // name and the acts.
        ConfigureBroadcastIntroPackage(preparation.GameYear);
        (EventName, VenueName, EstimatedViewership) = (ToTitleCase(BroadcastIntroGameTitle), "NPL title game broadcast", 100_000_000);
        // Needs both scores loaded above, or the default values would be used. The target is set
        // to the same figure, so the meter starts at rest.
        CrowdMeter.CurrentValue = OpeningCrowd(SetlistQuality, GuestQuality, preparation.ReceptionModifier);
        CrowdMeter.TargetValue = CrowdMeter.CurrentValue;

        // With a single song, the opening, the big moment and the finale all receive it; without
        // songs they receive null.
        acts.AddRange(LiveActs.Halftime(BroadcastIntroGameTitle, BroadcastIntroMatchup, songs.FirstOrDefault(),
            PickBigMomentSong(songs), songs.LastOrDefault(), HasGuestPerformance ? GuestArtistName : null));
        var context = LoadDavevErizezuvLiveChoiceContext();
        // Must follow the adding of the acts, since it walks through them.
        ApplyDavevErizezuvChoiceContext(context);
        Log.Info($"[LiveEventViewModel] Created {acts.Count} NPL acts for prep={eventId}, songs={songs.Count}, guests={guests.Count}, {context}");
    }

    /// <summary>
    /// Starts from 44 and shifts a little for each part: setlist 80, guests 70 and reception 10
    /// give 44 + 2.4 + 0.6 + 0.8 = 47.8. The share of the reception stays between -3 and 4, so a
    /// modifier of 100 adds 4 and not 8. The outer limits of 25 and 58 take effect only for scores
    /// outside 0 to 100.
    /// </summary>
    internal static float OpeningCrowd(int setlist, int guests, int reception) =>
        Math.Clamp(44 + (setlist - 50) * 0.08f + (guests - 50) * 0.03f + Math.Clamp(reception * 0.08f, -3, 4), 25, 58);

    private void CreateGenericDavevErizezuvFallbackActs()
    {
        // The current game year is used because there is no preparation to take one from.
        ConfigureBroadcastIntroPackage(GameManager.year);
        (EventName, HasGuestPerformance) = (ToTitleCase(BroadcastIntroGameTitle), false);
        acts.AddRange(LiveActs.Fallback(BroadcastIntroGameTitle, BroadcastIntroMatchup));
    }

    /// <summary>
    /// Starts from the values that LiveSkills reads and replaces four of them. A missing
    /// preparation counts as modifiers of 0.
    /// </summary>
    private DavevErizezuvLiveChoiceContext LoadDavevErizezuvLiveChoiceContext() =>
        LiveSkills.Read() with
        {
            ProductionReceptionModifier = preparation?.ReceptionModifier ?? 0,
            ProductionRiskModifier = preparation?.RiskModifier ?? 0,
            SetlistScore = SetlistQuality,
            GuestScore = GuestQuality,
        };

    private void ApplyDavevErizezuvChoiceContext(DavevErizezuvLiveChoiceContext context)
    {
        foreach (var act in acts)
        {
            // Goes through the choices of all moments of an act, even though only the first moment
            // is shown.
            foreach (var choice in act.PossibleMoments.SelectMany(moment => moment.Choices))
                LiveChoiceTuning.Apply(act, choice, context);
        }
    }
}
