using System.Collections.ObjectModel;

namespace KEL;

/// <summary>Step 1: the songs of the release, their order and its title.</summary>
public sealed partial class ReleaseWizardPopupViewModel
{
    private const int LinkedSongsSince = 141;

    private const string DeluxeSuffix = " (Deluxe Edition)";

    private List<ReleaseTrack> allTracks = [];
    private List<Discs> records = [];

    /// <summary>The songs of which a deluxe edition needs some.</summary>
    private HashSet<int> newToAlbums = [];

    private string trackSearchQuery = "";
    private string releaseTitle = "";
    private string suggestedTitle = "";
    private string? selectedBaseAlbum;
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

    private List<int> ChosenSongs => [.. SelectedTracksForOrder.Select(track => track.SongID)];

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
            if (selectedBaseAlbum == value)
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
        choices = 0;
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
        (areKnown, prepared) = (RecordRows.AreKnown(ChosenSongs), IsDeluxe ? null : RemasterManager.GetPreparedAlbum(ChosenSongs, SelectedFormat));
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
        Suggest(ProposedTitle());
        OnPropertyChanged(nameof(TitleDisplay));
    }

    private string ProposedTitle() => IsDeluxe && !string.IsNullOrEmpty(SelectedBaseAlbum) ? SelectedBaseAlbum + DeluxeSuffix : PlayerActions.GenerateRecordTitle();
}
