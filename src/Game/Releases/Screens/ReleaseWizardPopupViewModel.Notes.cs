namespace KEL;

/// <summary>What stands above the way on: what is still missing, what the label says of the record, what it costs in listeners.</summary>
public sealed partial class ReleaseWizardPopupViewModel
{
    private const int DeluxeTracksMin = 10;

    /// <summary>What keeps the first step from being done; empty when nothing does.</summary>
    public string MissingDisplay => CurrentStep != 1 || HasNoTracks || ShowNoBaseAlbumsMessage ? ""
        : (IsDeluxe ? MissingForDeluxe() : null) ?? MissingSongs() ?? MissingTitle;

    private string? MissingForDeluxe()
    {
        if (newToAlbums.Count < BonusTracks.Least)
            return $"A deluxe edition needs {BonusTracks.Least} songs or remixes that haven't been on an album yet. You have {(newToAlbums.Count == 0 ? "none" : "only one")}.";
        if (string.IsNullOrEmpty(SelectedBaseAlbum))
            return "Choose the original album.";
        if (allTracks.Exists(track => track is { IsSelected: false, IsSelectable: false }))
            return "Your former label owns the masters of songs on this album. Buy them back under Record Labels.";
        return BonusTracks.Least - ChosenSongs.Count(newToAlbums.Contains) is > 0 and var unheard
            ? $"Choose {unheard} more song{(unheard == 1 ? " that hasn't" : "s that haven't")} been on an album yet." : null;
    }

    private string? MissingSongs()
    {
        var missing = (IsDeluxe ? DeluxeTracksMin : Format.MinTracks) - SelectedTracksForOrder.Count;
        if (missing > 0 && !IsDeluxe && allTracks.TrueForAll(track => !track.IsSelectable))
            return "Your former label owns the masters of these songs. Buy them back under Record Labels, or record new ones.";
        if (missing > 0)
            return IsSingleFormat ? "Choose a song." : $"Choose {missing} more song(s).".WithPlurals();
        return SelectedTracksForOrder.Count - Format.MaxTracks is > 0 and var surplus ? $"Take {surplus} song(s) off.".WithPlurals() : null;
    }

    private string MissingTitle => IsSingleFormat ? "" : string.IsNullOrWhiteSpace(ReleaseTitle) ? "Give it a title." : TitleProblem;

    /// <summary>What is wrong with the title; empty when the record can have it.</summary>
    public string TitleProblem => ShowTitleInput && records.Exists(record => record.Title == ReleaseTitle.Trim() && record.DiscID != prepared?.DiscID)
        ? "You already have a record with this name." : "";

    /// <summary>What a label that has its say asks for, before anything is paid: one that doesn't reach it is refused, and towards a deal's end some are anyway. Empty where nobody asks.</summary>
    public string StandardNote
    {
        get
        {
            if (SelectedTracksForOrder.Count == 0)
                return "";
            if (ReleasesFeature.LockOf(Type) is { } locked)
                return $"[color={Tone.Bad}]{locked}[/color]";
            if (IsEdition)
                return "";
            // That the label takes it is worth a word while songs are chosen, and nothing else is said of them.
            return IsRefused || CurrentStep == 1 && ReachNote == "" ? deal.NoteOnQuality(ChosenQuality) : "";
        }
    }

    private bool IsRefused => ReleasesFeature.LockOf(Type) is not null || !IsEdition && deal.Refuses(ChosenQuality);

    /// <summary>A label takes what its public knows already: deluxe editions and remasters.</summary>
    private bool IsEdition => IsDeluxe || prepared is not null;

    private int ChosenQuality => RecordDeal.QualityOf(ChosenSongs);

    /// <summary>What of the label's rules this record would break; empty when it keeps them, or can't come out at all.</summary>
    public string HouseRule => SelectedTracksForOrder.Count == 0 || IsRefused ? "" : GoalsManager.WarningOfRecord(ChosenSongs, Type);

    /// <summary>What this choice of songs costs in listeners, as long as another can be made; empty when it costs none.</summary>
    public string ReachNote => CurrentStep != 1 || SelectedTracksForOrder.Count == 0 || MissingDisplay != "" || IsRefused ? ""
        : ReleaseForecast.NoteOnReach(Type, ChosenSongs, IsDeluxe ? BaseAlbum : null);
}
