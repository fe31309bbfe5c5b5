/*
 * Holds the choice of act and song and the building of the mix. SelectedArtist loads the act's
 * songs into allSongs, FilterSongs narrows them to AvailableSongs and keeps SelectedSong among
 * those, and SetUpMix turns the selected song into a Board, a source and starting values.
 * PreSelect takes the same path at the start for a given song and goes straight on to the mix.
 * SongSelectionItem wraps a song row and looks up its chart peak when first asked.
 */
namespace KEL;

/// <summary>The song and its mix. A song keeps where its parts sound right for every later remix.</summary>
public sealed partial class RemixingPopupViewModel
{
    /// <summary>
    /// Marks the player's band in the list of acts. ActName cuts it off again, since the songs are
    /// stored under the bare name.
    /// </summary>
    private const string You = " (You)";

    /// <summary>The newest ones. A search finds all the others, too.</summary>
    private const int MostListed = 50;

    /// <summary>Other acts' songs are known by their release.</summary>
    private const string IsFinished = "(Recorded = 1 OR Released = 1)";

    private IReadOnlyList<SongSelectionItem> allSongs = [];

    /// <summary>The song in the mix; none while it is chosen.</summary>
    private RemixSource? source;
    private SongSelectionItem? mixed;

    /// <summary>The player's band, and the acts it has a relationship with.</summary>
    public IReadOnlyList<string> AvailableArtists { get; } = LoadArtists();
    public bool HasFriends => AvailableArtists.Count > 1;

    public string SelectedArtist
    {
        get;
        private set
        {
            if (!SetProperty(ref field, value))
                return;
            allSongs = LoadSongs(ActName);
            // Emptying the search filters the list by itself, but only if there was some text. The
            // call below covers the case where it was empty already.
            SongSearchQuery = "";
            FilterSongs();
        }
    } = "";

    public string ActName => SelectedArtist.EndsWith(You) ? SelectedArtist[..^You.Length] : SelectedArtist;
    public IReadOnlyList<SongSelectionItem> AvailableSongs { get; private set => SetProperty(ref field, value); } = [];
    public bool HasNoSongs => allSongs.Count == 0;
    /// <summary>
    /// Tells a search without a match from an act without songs, which HasNoSongs stands for.
    /// </summary>
    public bool FindsNothing => !HasNoSongs && AvailableSongs.Count == 0;
    public bool HasManySongs => allSongs.Count > 6;

    public SongSelectionItem? SelectedSong
    {
        get;
        private set
        {
            if (field == value)
                return;
            field?.IsSelected = false;
            field = value;
            field?.IsSelected = true;
            OnPropertyChanged();
            OnPropertyChanged(nameof(Sleeves));
            StepChanged();
        }
    }

    public string SongSearchQuery
    {
        get;
        set
        {
            // null is taken as empty text, and the list is filtered again only when the text
            // differs.
            if (SetProperty(ref field, value ?? ""))
                FilterSongs();
        }
    } = "";

    public MixBoard Board { get; private set => SetProperty(ref field, value); } = new("", "", []);
    public int OriginalEnergy { get; private set; }

    public int RemixEnergy
    {
        get;
        set
        {
            // The value is clamped before it is compared, so 120 counts as 100 and announces
            // nothing if 100 was set already.
            if (!SetProperty(ref field, Math.Clamp(value, 0, 100)))
                return;
            OnPropertyChanged(nameof(EnergyNote));
        }
    }

    /// <summary>The word "Remix" is put behind it.</summary>
    public string RemixTitle { get; set => SetProperty(ref field, value ?? ""); } = "";

    /// <summary>How the remix will stand on the charts.</summary>
    public string ChartTreatment => RemixChartingService.Note;

    public string EnergyLabel => $"{SongEnergy.LevelOf(RemixEnergy)}";
    /// <summary>
    /// The plain difference in points, not a ratio: from 50 to 65 is +15%, from 50 to 40 is -10%.
    /// OriginalEnergy is 0 until a mix is set up, hence the dash.
    /// </summary>
    public string EnergyChangePercent => OriginalEnergy == 0 ? "—" : $"{(RemixEnergy > OriginalEnergy ? "+" : "")}{RemixEnergy - OriginalEnergy}%";
    public string EnergyNote => RemixEnergy == OriginalEnergy ? EnergyLabel : $"{EnergyLabel} {EnergyChangePercent}";

    private static List<string> LoadArtists()
    {
        var friends = new List<string>();
        Loop.Call(() =>
        {
            friends = Db.Query<Bands>("""
                SELECT DISTINCT b.name FROM bands b JOIN relationships r ON r.bandRowid = b.rowid
                WHERE b.performer = 1 AND COALESCE(r.isDeleted, 0) = 0 AND b.name <> '' AND b.name <> ? ORDER BY b.name COLLATE Alphabet
                """, GameManager.bandName).ConvertAll(band => band.name);
        }, "[RemixingPopup] Error loading artists");
        // The player's band is always first, so the list is never empty and PreSelect can fall
        // back on entry 0.
        return [GameManager.bandName + You, .. friends];
    }

    /// <summary>The act's recorded songs, the newest first.</summary>
    private static List<SongSelectionItem> LoadSongs(string act)
    {
        try
        {
            return Db.Query<Songs>($"""
                SELECT SongID, Song, Genre, RecordedQuality, SongLength, Energy
                FROM AllSongs WHERE Band = ? AND {IsFinished} ORDER BY SongID DESC
                """, act).ConvertAll(song => new SongSelectionItem(song));
        }
        catch (Exception e)
        {
            Log.Fault("[RemixingPopup] Error loading songs", e);
            return [];
        }
    }

    private void PreSelect(int songId)
    {
        var song = songId > 0 ? Db.QueryFirstRecord<Songs>($"SELECT * FROM AllSongs WHERE SongID = ? AND {IsFinished}", songId) : null;
        // Setting the act loads its songs, so this has to come before the list is touched below. A
        // song whose act isn't listed falls back on the player's band.
        SelectedArtist = AvailableArtists.FirstOrDefault(artist => song is not null && (artist == song.Band + You || artist == song.Band))
            ?? AvailableArtists[0];
        if (song is null)
            return;
        // Only the newest 50 are shown without a search, and FilterSongs drops a selection that
        // isn't shown. Moving the song to the front keeps it: the 55th of 60 is then listed first,
        // with 49 others after it. This also adds a song that the loaded act doesn't have.
        if (AvailableSongs.All(listed => listed.SongId != songId))
            allSongs = [new SongSelectionItem(song), .. allSongs.Where(listed => listed.SongId != songId)];
        FilterSongs();
        SelectedSong = allSongs.First(listed => listed.SongId == songId);
        // Nothing is mixed yet, so this sets up the mix and opens page 2.
        NextPage();
    }

    /// <summary>What isn't in the list can't be the choice.</summary>
    private void FilterSongs()
    {
        var search = SongSearchQuery.Trim();
        AvailableSongs =
        [
            .. search == "" ? allSongs.Take(MostListed)
                : allSongs.Where(song => $"{song.SongTitle}\n{song.SongDetails}".Holds(search))
        ];
        // When the selected song is filtered out, the first one shown takes its place. Without a
        // match it becomes null, which blocks the way to page 2.
        if (SelectedSong is null || !AvailableSongs.Contains(SelectedSong))
            SelectedSong = AvailableSongs.FirstOrDefault();
        // allSongs is a plain field that announces nothing, so what is computed from it is
        // announced here.
        OnPropertyChanged(nameof(HasNoSongs));
        OnPropertyChanged(nameof(FindsNothing));
        OnPropertyChanged(nameof(HasManySongs));
        OnPropertyChanged(nameof(ActName));
    }

    private void SetUpMix(SongSelectionItem song)
    {
        mixed = song;
        // A song without an energy value starts from the middle.
        OriginalEnergy = song.Energy > 0 ? song.Energy : 50;
        RemixEnergy = OriginalEnergy;
        // The setter stays silent if the number is the same. With the remix at 70 from an original
        // of 50, a next song of 70 changes the note from +20% to none, though RemixEnergy never
        // moved.
        OnPropertyChanged(nameof(EnergyNote));
        RemixTitle = song.SongTitle;
        var targets = SongRemixTargets.For(song.SongId, song.Genre);
        // Targets and parts are matched by position. The crucial part has to be hit within 3, the
        // others within 7. ToList matters: a lazy query would make new tracks on each pass and
        // lose the commands set below.
        var tracks = MixBoard.Parts.Select((part, at) => new MixerTrackItem
        {
            TrackName = part, IsCrucialPart = part == targets.crucialPart, DesiredValue = targets.All[at], Tolerance = part == targets.crucialPart ? 3 : 7,
        }).ToList();
        foreach (var track in tracks)
            track.ChangeInstrumentCommand = new DelegateCommand(() => ChooseInstrument(track));
        source = new RemixSource(song.SongId);
        Board = new MixBoard("MIX QUALITY", $"{song.SongTitle} • {source.Freshness * 100:0}% fresh", tracks) { Bonus = Plan.MixBonus };
        // CanGoToNextPage on page 2 depends on the board's quality, so each new board needs its
        // own handler.
        Board.PropertyChanged += (_, _) => NextPageCommand.RaiseCanExecuteChanged();
    }

    private void ChooseInstrument(MixerTrackItem track)
    {
        const string original = "As it was";
        // Array.Find gives null for a name that no option bears, and a track with null shows the
        // first entry as its current choice.
        Choice = new ChoiceList("Who plays it?", [original, .. InstrumentOption.All.Select(option => option.Name)], track.NewInstrument?.Name ?? original,
            name => Choose(() => track.NewInstrument = Array.Find(InstrumentOption.All, option => option.Name == name)));
    }
}

/// <summary>A recorded song that can be remixed.</summary>
public sealed class SongSelectionItem(Songs song) : Observable
{
    /// <summary>
    /// Null until the peak is first asked for; after that the kept value is used and the chart
    /// isn't searched again.
    /// </summary>
    private int? place;

    public int SongId => song.SongID;
    public string SongTitle => song.Song ?? "";
    public string Genre => song.Genre ?? "";
    public int Energy => song.Energy;
    public string SongDetails => song.SongLength < 1 ? Genre : $"{Genre} • {PlayTime.Text(song.SongLength)}";
    public int Quality => (int)MathF.Round(song.RecordedQuality);

    public string PeakChartPosition => Peak is > 0 and <= 100 ? $"#{Peak}" : "";
    public string CertificationColor => Peak switch { 1 => "#B9F2FF", <= 5 => "#E5E4E2", <= 10 => Tone.Gold, _ => "#C0C0C0" };

    public bool IsSelected { get; set => Change(ref field, value); }

    private int Peak => place ??= RemixChartingService.BestEver(song.SongID);
}
