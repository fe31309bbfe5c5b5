using System.Collections.ObjectModel;

namespace KEL;

/// <summary>Step 1: the songs of the release, their order and its title.</summary>
public sealed partial class ReleaseWizardPopupViewModel
{
    private const int LinkedSongsSince = 141;

    private const string DeluxeSuffix = " (Deluxe Edition)";
    private const int DeluxeTracksMin = 10;

    private List<ReleaseTrack> allTracks = [];
    private List<Discs> records = [];

    /// <summary>The songs of which a deluxe edition needs some.</summary>
    private HashSet<int> newToAlbums = [];

    private string trackSearchQuery = "";
    private string releaseTitle = "";
    private string suggestedTitle = "";
    private string? selectedBaseAlbum;
    private bool isLoadingTracks;
    private bool isSelectingMany;
    private bool areKnown;

    /// <summary>How often the player has chosen or moved a song of this list.</summary>
    private int choices;

    /// <summary>The remaster whose songs are chosen.</summary>
    private Discs? prepared;

    /// <summary>The songs that are shown: all that fit the format, or those that match the search.</summary>
    public ObservableCollection<ReleaseTrack> AvailableTracks { get; } = [];

    /// <summary>The chosen ones, in the order of the release.</summary>
    public ObservableCollection<ReleaseTrack> SelectedTracksForOrder { get; } = [];

    public ObservableCollection<string> AvailableBaseAlbums { get; } = [];
    public bool HasAvailableBaseAlbums => AvailableBaseAlbums.Count > 0;
    public bool ShowBaseAlbumSelection => IsDeluxe && HasAvailableBaseAlbums;
    public bool ShowNoBaseAlbumsMessage => IsDeluxe && !HasAvailableBaseAlbums;
    public bool HasNoTracks => allTracks.Count == 0 && !IsDeluxe;

    /// <summary>Where to go from there: what has been a single can still be on an EP.</summary>
    public string NoTracksNote => HasNoTracks && IsSingleFormat && Db.ExecuteScalar<int>(
        $"SELECT COUNT(*) FROM Songs WHERE Band = ? AND {Songs.FitFor("EP")} AND {Songs.AreFree}", GameManager.bandName) >= Songs.LeastForEP
        ? "All your songs are singles already. Put them on an EP, or record a new one." : "Record one first, then release it.";

    public bool HasTracks => allTracks.Count > 0;
    public bool HasManyTracks => allTracks.Count > 6;

    public bool CanSelectAll => CanSelectMultipleTracks && AvailableTracks.Any(track => track is { IsSelected: false, IsSelectable: true });
    public bool CanDeselectAll => CanSelectMultipleTracks && !CanSelectAll;

    public string ReleaseTitle
    {
        get => releaseTitle;
        set
        {
            releaseTitle = value ?? "";
            foreach (var name in (string[])[nameof(ReleaseTitle), nameof(TitleProblem), nameof(MissingDisplay), nameof(ReachNote), nameof(CanSkip)])
                OnPropertyChanged(name);
            NextCommand.RaiseCanExecuteChanged();
            SkipToFinalCommand.RaiseCanExecuteChanged();
        }
    }

    /// <summary>Whether leaving would cost more than a press or two.</summary>
    private bool IsWorkToRepeat => AreSongsChosen || IsTitleTyped;

    /// <summary>One by one: to choose all is a single press.</summary>
    private bool AreSongsChosen => choices > 1 && SelectedTracksForOrder.Count > 1;

    private bool IsTitleTyped => !string.IsNullOrWhiteSpace(ReleaseTitle) && ReleaseTitle != suggestedTitle;

    /// <summary>What is wrong with the title; empty when the record can have it.</summary>
    public string TitleProblem => ShowTitleInput && records.Exists(record => record.Title == ReleaseTitle.Trim() && record.DiscID != prepared?.DiscID)
        ? "You already have a record with this name." : "";

    /// <summary>What keeps the first step from being done; empty when nothing does.</summary>
    public string MissingDisplay
    {
        get
        {
            if (CurrentStep != 1 || HasNoTracks || ShowNoBaseAlbumsMessage)
                return "";
            if (IsDeluxe && newToAlbums.Count < BonusTracks.Least)
                return $"A deluxe edition needs {BonusTracks.Least} songs or remixes that haven't been on an album yet. You have {(newToAlbums.Count == 0 ? "none" : "only one")}.";
            if (IsDeluxe && string.IsNullOrEmpty(SelectedBaseAlbum))
                return "Choose the original album.";
            var tracks = SelectedTracksForOrder.Count;
            if (IsDeluxe && allTracks.Exists(track => track is { IsSelected: false, IsSelectable: false }))
                return "Your former label owns the masters of songs on this album. Buy them back under Record Labels.";
            if (IsDeluxe && BonusTracks.Least - SelectedTracksForOrder.Count(track => newToAlbums.Contains(track.SongID)) is > 0 and var unheard)
                return $"Choose {unheard} more song{(unheard == 1 ? " that hasn't" : "s that haven't")} been on an album yet.";
            var missing = (IsDeluxe ? DeluxeTracksMin : Format.MinTracks) - tracks;
            if (missing > 0 && !IsDeluxe && allTracks.TrueForAll(track => !track.IsSelectable))
                return "Your former label owns the masters of these songs. Buy them back under Record Labels, or record new ones.";
            if (missing > 0)
                return IsSingleFormat ? "Choose a song." : $"Choose {missing} more song(s).".WithPlurals();
            if (tracks - Format.MaxTracks is > 0 and var surplus)
                return $"Take {surplus} song(s) off.".WithPlurals();
            return IsSingleFormat ? "" : string.IsNullOrWhiteSpace(ReleaseTitle) ? "Give it a title." : TitleProblem;
        }
    }

    /// <summary>What a label that has its say asks for, before anything is paid: one that doesn't reach it is refused, and towards a deal's end some are anyway. Empty where nobody asks.</summary>
    public string StandardNote
    {
        get
        {
            if (SelectedTracksForOrder.Count == 0)
                return "";
            if (ReleasesFeature.LockOf(Type) is { } locked)
                return $"[color={Tone.Bad}]{locked}[/color]";
            // That the label takes it is worth a word while songs are chosen, and nothing else is said of them.
            return IsEdition || !IsRefused && (CurrentStep > 1 || ReachNote != "") ? "" : deal.NoteOnQuality(ChosenQuality);
        }
    }

    private bool IsRefused => ReleasesFeature.LockOf(Type) is not null || !IsEdition && deal.Refuses(ChosenQuality);

    /// <summary>A label takes what its public knows already: deluxe editions and remasters.</summary>
    private bool IsEdition => IsDeluxe || prepared is not null;

    /// <summary>What of the label's rules this record would break; empty when it keeps them, or can't come out at all.</summary>
    public string HouseRule => SelectedTracksForOrder.Count == 0 || IsRefused ? ""
        : GoalsManager.WarningOfRecord(SelectedTracksForOrder.Select(track => track.SongID), Type);

    /// <summary>What this choice of songs costs in listeners, as long as another can be made; empty when it costs none.</summary>
    public string ReachNote => CurrentStep != 1 || SelectedTracksForOrder.Count == 0 || MissingDisplay != "" || IsRefused ? ""
        : ReleaseForecast.NoteOnReach(Type, SelectedTracksForOrder.Select(track => track.SongID).ToList(), IsDeluxe ? BaseAlbum : null);

    private int ChosenQuality => RecordDeal.QualityOf(SelectedTracksForOrder.Select(track => track.SongID));

    public string TrackSearchQuery
    {
        get => trackSearchQuery;
        set
        {
            if (trackSearchQuery == (value ?? ""))
                return;
            trackSearchQuery = value ?? "";
            Filter();
        }
    }

    /// <summary>The album that a deluxe edition extends.</summary>
    public string? SelectedBaseAlbum
    {
        get => selectedBaseAlbum;
        set
        {
            if (selectedBaseAlbum == value || isLoadingTracks)
                return;
            selectedBaseAlbum = value;
            if (IsDeluxe && !string.IsNullOrEmpty(value))
            {
                LoadTracks();
                Suggest(value + DeluxeSuffix);
            }
            Refresh();
        }
    }

    private Discs? BaseAlbum => Db.QueryFirstRecord<Discs>(
        "SELECT DiscID, Vers, Released, ReleaseDateUNIX FROM Discs WHERE Artist = ? AND Title = ? AND DiscFormat = 'Album' AND COALESCE(isDeluxe, 0) = 0",
        GameManager.bandName, SelectedBaseAlbum);

    public string TrackPickerSummary
    {
        get
        {
            if (!IsDeluxe)
                return $"{AvailableTracks.Count(track => track.IsSelectable)} available • {SelectedTracksForOrder.Count} selected";
            if (!HasAvailableBaseAlbums)
                return "Release a standard album first to unlock deluxe editions.";
            if (string.IsNullOrEmpty(SelectedBaseAlbum))
                return "Choose a base album to load the original tracklist and bonus-track slots.";
            var bonus = allTracks.Where(track => track.IsSelectable).ToList();
            return $"{allTracks.Count - bonus.Count} original tracks locked in • {bonus.Count(track => track.IsSelected)}/{bonus.Count} bonus tracks selected";
        }
    }

    public string SelectedTracksDisplay => SelectedTracksForOrder.Select(track => track.TrackName).ToList() switch
    {
        [] => "No tracks selected",
        { Count: < 4 } names => string.Join(", ", names),
        var names => $"{names[0]}, {names[1]}, and {names.Count - 2} more"
    };

    private void LoadTracks()
    {
        (isLoadingTracks, choices) = (true, 0);
        try
        {
            RemasterManager.RepairPreparedSongs();
            allTracks = IsDeluxe ? DeluxeTracks() : EligibleTracks();
            foreach (var track in allTracks)
                track.PropertyChanged += (_, change) => OnTrackChanged(change.PropertyName);
            records = Db.Query<Discs>("SELECT DiscID, Title FROM Discs WHERE Artist = ? AND DiscFormat = ?", GameManager.bandName, SelectedFormat);
        }
        catch (DatabaseException e)
        {
            Log.Error($"[ReleaseWizard] Error loading tracks: {e.Message}\n{e.StackTrace}");
            allTracks = [];
        }
        finally
        {
            isLoadingTracks = false;
        }
        Filter();
    }

    /// <summary>Recorded songs that have not been on such a release, the newest first.</summary>
    private List<ReleaseTrack> EligibleTracks() =>
        [.. Songs.Newest(Songs.FitFor(SelectedFormat)).Select(song => song.IsHeldByLabel ? Held(song) : Row(song, song.Genre))];

    private static ReleaseTrack Held(Songs song) => Row(song, $"{song.Genre} • Masters owned by {song.Holder}").Withheld();

    /// <summary>The original album as it is, then everything that could be a bonus.</summary>
    private List<ReleaseTrack> DeluxeTracks()
    {
        if (string.IsNullOrEmpty(SelectedBaseAlbum))
            return [];
        var title = SelectedBaseAlbum;
        var originals = BaseAlbum is { Vers: >= LinkedSongsSince } disc
            ? Db.Query<Songs>("SELECT Songs.* FROM songsdiscs l JOIN Songs ON Songs.SongID = l.SongID WHERE l.DiscID = ? AND Songs.Band = ? GROUP BY Songs.SongID ORDER BY l.TrackNumber",
                disc.DiscID, GameManager.bandName)
            : Db.Query<Songs>("SELECT * FROM Songs WHERE Album = 1 AND COALESCE(EP, 0) = 0 AND Band = ? AND AlbumTitle = ?", GameManager.bandName, title);
        var known = originals.Select(song => song.SongID).ToHashSet();
        return
        [
            .. originals.Select(song => song.IsHeldByLabel ? Held(song) : Row(song, song.Genre + " • (Original Album)").Locked()),
            .. Songs.Newest("Recorded = 1").Where(song => !known.Contains(song.SongID) && !song.IsHeldByLabel)
                .Select(song => Row(song, song.Genre + Origin(song, title)))
        ];
    }

    private string Origin(Songs song, string baseTitle) => song switch
    {
        { Album: true, EP: false, AlbumTitle: { Length: > 0 } album } when album != baseTitle => $" • From '{album}'",
        { EP: true, AlbumTitle: { Length: > 0 } ep } => $" • From '{ep}' (EP)",
        { Album: true, DeluxeTitle: { Length: > 0 } edition } => $" • From '{edition}'",
        _ when !newToAlbums.Contains(song.SongID) => " • (Another version of an album track)",
        _ => " • (Bonus Track)"
    };

    private static ReleaseTrack Row(Songs song, string info) => new()
    {
        TrackName = song.Song,
        TrackInfo = info,
        Genre = song.Genre,
        Quality = (int)MathF.Round(song.RecordedQuality),
        SongID = song.SongID,
        ChartTreatmentLabel = RemixChartingService.GetReleaseLabel(song.SongID),
        TraitNote = SongTraitViewModel.NoteOf(song.SongID)
    };

    private void OnTrackChanged(string? property)
    {
        if (property == nameof(ReleaseTrack.IsSelected) && !isSelectingMany)
            SelectionChanged();
    }

    private void SelectionChanged()
    {
        Renumber();
        if (prepared is not null)
            Suggest(prepared.Title);
        Refresh();
    }

    /// <summary>A single has one song: the next choice takes the place of the last.</summary>
    private void ToggleTrack(ReleaseTrack track)
    {
        if (IsSingleFormat)
        {
            foreach (var other in allTracks.Where(other => other != track))
                other.IsSelected = false;
        }

        choices++;
        track.IsSelected = !track.IsSelected;
    }

    private void Filter()
    {
        AvailableTracks.Clear();
        foreach (var track in allTracks.Where(Matches))
            AvailableTracks.Add(track);
        Renumber();
        Refresh();
    }

    private bool Matches(ReleaseTrack track) => string.IsNullOrWhiteSpace(trackSearchQuery)
        || track.TrackName.Holds(trackSearchQuery)
        || track.TrackInfo.Holds(trackSearchQuery);

    /// <summary>Songs stay chosen when a search hides them.</summary>
    private void Renumber()
    {
        SelectedTracksForOrder.Clear();
        foreach (var track in allTracks)
        {
            if (track.IsSelected)
                SelectedTracksForOrder.Add(track);
            track.TrackNumber = track.IsSelected ? SelectedTracksForOrder.Count : 0;
        }
        int[] songs = [.. SelectedTracksForOrder.Select(track => track.SongID)];
        (areKnown, prepared) = (RecordRows.AreKnown(songs), IsDeluxe ? null : RemasterManager.GetPreparedAlbum(songs, SelectedFormat));
    }

    /// <summary>Past the nearest selected song in that direction.</summary>
    private void Move(ReleaseTrack track, int direction)
    {
        var from = allTracks.IndexOf(track);
        if (from < 0 || !track.IsSelected)
            return;
        var to = from + direction;
        while (to >= 0 && to < allTracks.Count && !allTracks[to].IsSelected)
            to += direction;
        if (to < 0 || to >= allTracks.Count)
            return;
        allTracks.RemoveAt(from);
        allTracks.Insert(to, track);
        choices++;
        Filter();
    }

    private void SelectAll(bool isSelected)
    {
        isSelectingMany = true;
        foreach (var track in AvailableTracks)
            track.IsSelected = isSelected;
        isSelectingMany = false;
        SelectionChanged();
    }

    /// <summary>Standard albums that are out or on their way; a remaster that waits for its release is none yet.</summary>
    private void LoadBaseAlbums()
    {
        AvailableBaseAlbums.Clear();
        newToAlbums = [.. Songs.Newest("Recorded = 1 AND " + BonusTracks.AreNewToAlbums).Where(song => !song.IsHeldByLabel).Select(song => song.SongID)];
        foreach (var title in Db.Query<string>("""
            SELECT Title FROM Discs WHERE Artist = ? AND DiscFormat = 'Album' AND COALESCE(isDeluxe, 0) = 0 AND Title <> '' AND (Released = 1 OR COALESCE(ReleaseDateString, '') <> '')
            ORDER BY DiscID DESC
            """, GameManager.bandName))
        {
            AvailableBaseAlbums.Add(title);
        }

        selectedBaseAlbum = null;
        if (AvailableBaseAlbums.Count == 1)
            SelectedBaseAlbum = AvailableBaseAlbums[0];
    }

    /// <summary>A record always has a title; the player may give it another.</summary>
    private void SuggestTitle()
    {
        if (!IsSingleFormat && !IsDeluxe && (string.IsNullOrWhiteSpace(ReleaseTitle) || ReleaseTitle == SelectedBaseAlbum + DeluxeSuffix))
            GenerateRandomTitle();
    }

    private void Suggest(string title) => ReleaseTitle = suggestedTitle = title;

    /// <summary>The cover follows at once; for who types, not with each letter.</summary>
    private void GenerateRandomTitle()
    {
        Suggest(IsDeluxe && !string.IsNullOrEmpty(SelectedBaseAlbum) ? SelectedBaseAlbum + DeluxeSuffix : PlayerActions.GenerateRecordTitle());
        OnPropertyChanged(nameof(TitleDisplay));
    }
}
