/*
 * Lets the player pick songs of one act and a format to release them in. The constructor reads the
 * songs once and keeps them in songs; SelectFormat then narrows them to AvailableSongs, and what
 * is chosen is a mark on each song. Format, Size, Selected and the texts are worked out from these
 * marks whenever they are read, so each change ends with OnPropertyChanged(""), which tells the
 * view to read all properties again. Continue hands the chosen songs and the format's name to
 * onChosen, but only when their number fits the format.
 */
using System.Windows.Input;

namespace KEL;

/// <summary>Which of an act's songs come out, and as what. Whatever the act has proposed becomes a song here.</summary>
public sealed class LabelSelectSongsViewModel : ViewModelBase
{
    /// <summary>
    /// Both ends of the EP range count, so 2 and 5 songs are each enough; the hints, the errors and
    /// Size all read these numbers.
    /// </summary>
    private const int FewestOnEP = 2, MostOnEP = 5, FewestOnAlbum = 6;

    private readonly MainViewModel? main;
    private readonly Action<IReadOnlyList<SelectableSongViewModel>, string> onChosen;
    private readonly List<SelectableSongViewModel> songs;

    public LabelSelectSongsViewModel(MainViewModel? main, ReadyArtistViewModel artist, Action<IReadOnlyList<SelectableSongViewModel>, string> onChosen)
    {
        (this.main, this.onChosen, Artist, Act) = (main, onChosen, artist, new Lineup(artist.ArtistName));
        GoBackCommand = new DelegateCommand(() => Shell.Leave(this));
        ContinueCommand = new DelegateCommand(Continue);
        SelectAllCommand = new DelegateCommand(SelectAll);
        ArtistOptionsCommand = new DelegateCommand(ChooseAction);
        ReleaseFormats =
        [
            new("Single", SelectFormat, "music", "Release 1 song individually"),
            new("EP", SelectFormat, "record-vinyl", $"Release {FewestOnEP}-{MostOnEP} songs as an EP"),
            new("Album", SelectFormat, "compact-disc", $"Release {FewestOnAlbum}+ songs as a full album")
        ];
        // The formats and the songs must both be there before SelectFormat runs, as it marks the
        // one and filters the other.
        songs = LoadArtistSongs(artist);
        foreach (var song in songs)
            song.SelectCommand = new DelegateCommand(() => Toggle(song));
        SelectFormat(ReleaseFormats[0]);
    }

    public ReadyArtistViewModel Artist { get; }
    public Lineup Act { get; }

    /// <summary>What the act plays to its label: the first song that is chosen, or could be.</summary>
    public SelectableSongViewModel? Heard => Selected.FirstOrDefault() ?? AvailableSongs.FirstOrDefault();
    public IReadOnlyList<LabelChoice> ReleaseFormats { get; }
    public IReadOnlyList<SelectableSongViewModel> AvailableSongs { get; private set; } = [];
    public bool HasSongs => AvailableSongs.Count > 0;
    public bool IsEmpty => songs.Count == 0;
    /// <summary>
    /// Tells an act without any songs from one whose songs are merely all ruled out by the chosen
    /// format.
    /// </summary>
    public bool IsNothingLeft => !IsEmpty && !HasSongs;
    /// <summary>
    /// Songs still to come are named first, whatever the format; only then does it matter whether
    /// the act has no songs or the format leaves none.
    /// </summary>
    public string EmptyText =>
        ProposedSongsManager.SongsToCome(Artist.BandId) is > 0 and var coming ? $"{coming} song(s) still to come, one a week.".WithPlurals()
        : IsEmpty ? "Let the act work on new material, and it will propose a song each week."
        : Format.Name switch
        {
            "Single" => "Every song is a single already.",
            "EP" => "Every song is on an EP or album already.",
            _ => "Every song is on an album already."
        };
    /// <summary>
    /// Past earnings take the place of the general advice once their average is above zero.
    /// </summary>
    public string FormatHint => Format.Description + ". " + (EarnedEach() is > 0 and var earned
        ? $"This act's {ReleasePlan.InWords(Format.Name)}s have earned you {UIMaster.Dollars(earned)} each so far{EarnedElsewhere()}."
        : $"Songs earn most as singles first, then on an album {PlayerLabelManager.WeeksBetweenRecords(Artist.BandId)} weeks later.");

    /// <summary>What the chosen format still asks for; empty when the songs can come out as it.</summary>
    public string MissingText
    {
        get
        {
            // For an EP, 1 chosen song gives 2 - 1 = 1 more to choose, and 7 give 7 - 5 = 2 to
            // remove. Only a single has most == 1, and it can only fall short with no song at all.
            var (fewest, most) = Size;
            return Selected.Count switch
            {
                var count when count < fewest => most == 1 ? "Choose a song." : $"Choose {fewest - count} more song(s).".WithPlurals(),
                var count when count > most => $"Remove {count - most} song(s).".WithPlurals(),
                _ => ""
            };
        }
    }

    public bool IsComplete => MissingText == "";

    /// <summary>Whether all songs of the list together can come out as the chosen format.</summary>
    public bool CanSelectAll => AvailableSongs.Count > 1 && AvailableSongs.Count >= Size.Fewest && AvailableSongs.Count <= Size.Most;
    public string ContinueText => Selected.Count switch { 0 => "Continue", 1 => "Continue with 1 song", var count => $"Continue with {count} songs" };
    public ICommand GoBackCommand { get; }
    public ICommand ContinueCommand { get; }
    public ICommand SelectAllCommand { get; }
    public ICommand ArtistOptionsCommand { get; }

    /// <summary>
    /// Refreshes what is shown, but songs isn't read again: it stays as it was when the screen was
    /// made.
    /// </summary>
    public override void ComeBack() => OnPropertyChanged("");

    /// <summary>Marks what was chosen before; songs of another act change nothing.</summary>
    public void Resume(IReadOnlyList<SelectableSongViewModel> chosen, string format)
    {
        // Songs are matched by SongId, as the earlier list may hold other objects for the same
        // songs. Every mark is overwritten, so a song missing from the earlier choice ends up
        // unmarked.
        foreach (var song in songs)
            song.IsSelected = chosen.Any(earlier => earlier.SongId == song.SongId);
        // The format is only taken over if a song was found again. Its name must be one of
        // ReleaseFormats, or First throws.
        if (songs.Exists(song => song.IsSelected))
            SelectFormat(ReleaseFormats.First(choice => choice.Name == format));
    }

    /// <summary>
    /// Relies on SelectFormat having marked one format; before that, First would throw.
    /// </summary>
    private LabelChoice Format => ReleaseFormats.First(format => format.IsSelected);
    /// <summary>
    /// Both ends are allowed counts; int.MaxValue leaves an album without an upper limit.
    /// </summary>
    private (int Fewest, int Most) Size =>
        Format.Name switch { "Single" => (1, 1), "EP" => (FewestOnEP, MostOnEP), _ => (FewestOnAlbum, int.MaxValue) };
    /// <summary>
    /// Only songs that the format offers count. One hidden by a change of format keeps its mark and
    /// counts again when the format changes back.
    /// </summary>
    private List<SelectableSongViewModel> Selected => [.. AvailableSongs.Where(song => song.IsSelected)];

    /// <summary>A single that is out can still lead the way to its album.</summary>
    private static List<SelectableSongViewModel> LoadArtistSongs(ReadyArtistViewModel artist)
    {
        // Must come before the query below, so that songs made from open proposals can be among
        // its results.
        foreach (var proposal in Db.Query<int>("SELECT ProposedSongID FROM ProposedSongs WHERE BandID = ? AND ProposalStatus IN ('Pending', 'Approved')", artist.BandId))
            ProposedSongsManager.ConvertProposalToSong(proposal);
        // AND binds tighter than OR here: a song qualifies if it's unreleased, or if it's out as a
        // single and on neither EP nor album. For an act that has left, only songs that belong to
        // the current label remain. The aliases must match the property names of
        // SelectableSongViewModel, and the arguments follow the order of the question marks.
        return Db.Query<SelectableSongViewModel>("""
            SELECT SongID AS SongId, Song AS Title, Genre, ThemeID, RecordedQuality AS Quality, COALESCE(Single, 0) AS IsAlreadySingle, COALESCE(EP, 0) AS IsAlreadyEP,
                COALESCE(Album, 0) AS IsAlreadyAlbum
            FROM Songs WHERE Band = ? AND RecordedQuality > 0 AND (Released = 0 OR Single = 1 AND COALESCE(EP, 0) = 0 AND COALESCE(Album, 0) = 0)
                AND (? = 0 OR RecordCompanyId = ?) ORDER BY RecordedQuality DESC, SongID DESC
            """, artist.ArtistName, artist.HasLeft, LabelManagerHelper.CurrentLabelId);
    }

    /// <summary>What the act's records of the chosen format have brought: nothing tells more of what the next one will.</summary>
    private long EarnedEach() => Db.ExecuteScalar<long>(
        "SELECT CAST(AVG(Earned) AS INTEGER) FROM PlayerLabelReleases WHERE BandId = ? AND DiscFormat = ? AND Status = 'Released'", Artist.BandId, Format.Name);

    /// <summary>A song that was a single first goes on earning for it, also on an album.</summary>
    private string EarnedElsewhere() =>
        !Db.ExecuteScalar<bool>(
            "SELECT EXISTS (SELECT 1 FROM PlayerLabelReleases WHERE BandId = ?1 AND (DiscFormat = 'Single') <> (?2 = 'Single') AND Status = 'Released')",
            Artist.BandId, Format.Name) ? ""
        : Format.Name == "Single" ? ", including what they earn on EPs and albums"
        : ", not counting their singles";

    /// <summary>
    /// Marks on songs survive the change. Three songs picked for an EP and still on offer as
    /// singles therefore make MissingText ask to remove 2.
    /// </summary>
    private void SelectFormat(LabelChoice chosen)
    {
        foreach (var format in ReleaseFormats)
            format.IsSelected = format == chosen;
        // The formats aren't symmetrical: being on an album rules out an EP, while being on an EP
        // doesn't rule out an album.
        AvailableSongs = songs.FindAll(song => chosen.Name switch
        {
            "Single" => !song.IsAlreadySingle,
            "EP" => !song.IsAlreadyEP && !song.IsAlreadyAlbum,
            _ => !song.IsAlreadyAlbum
        });
        OnPropertyChanged("");
    }

    private void ChooseAction()
    {
        // The act is looked up afresh by its BandId; if it isn't in the list, nothing opens.
        if (ArtistItemViewModel.All().Find(act => act.BandId == Artist.BandId) is { } act)
            Shell.Open(new CoreActionsDialogViewModel(main, act));
    }

    private void Toggle(SelectableSongViewModel song)
    {
        // Read before the loop below clears all marks, this song's too. Otherwise pressing the
        // chosen single again would select it anew instead of taking it back.
        var isChosen = !song.IsSelected;
        if (Format.Name == "Single")
        {
            foreach (var other in AvailableSongs)
                other.IsSelected = false;
        }

        song.IsSelected = isChosen;
        OnPropertyChanged("");
    }

    private void SelectAll()
    {
        // One unmarked song is enough to mark all: with 3 of 4 chosen, the first press chooses 4
        // and the next none. The format's limits aren't checked here; CanSelectAll tells whether
        // the whole list fits.
        var on = AvailableSongs.Any(song => !song.IsSelected);
        foreach (var song in AvailableSongs)
            song.IsSelected = on;
        OnPropertyChanged("");
    }

    private void Continue()
    {
        var chosen = Selected;
        if (IsComplete)
        {
            // This screen is left before the callback runs, so whatever that opens comes after it.
            Shell.Leave(this);
            onChosen(chosen, Format.Name);
            return;
        }
        // The empty choice is matched first, so the case for a single is only reached with too
        // many songs. Without a main view model no message appears.
        main?.ShowErrorToast((chosen.Count, Format.Name) switch
        {
            (0, _) => "Please select at least one song to release!",
            (_, "Single") => "Please select exactly 1 song for a single release!",
            (_, "EP") => $"Please select {FewestOnEP}-{MostOnEP} songs for an EP release!",
            _ => $"Please select at least {FewestOnAlbum} songs for an album release!"
        }, 3000);
    }
}

/// <summary>A song that can come out.</summary>
public sealed class SelectableSongViewModel : ViewModelBase
{
    private bool isSelected;

    /// <summary>
    /// The properties can be set because the query fills them by name.
    /// </summary>
    public int SongId { get; set; }
    public string Title { get; set; } = "";
    public string Genre { get; set; } = "";
    public int ThemeID { get; set; }

    /// <summary>Songs from older careers may have no theme.</summary>
    public string Detail => string.Join(" • ", new[] { KEL.Theme.NameOf(ThemeID), IsAlreadySingle ? "Single" : null }.OfType<string>());

    public float Quality { get; set; }
    public bool IsAlreadySingle { get; set; }
    public bool IsAlreadyEP { get; set; }
    public bool IsAlreadyAlbum { get; set; }
    /// <summary>
    /// Rounded to a whole number for display only: 71.6 is shown as 72.
    /// </summary>
    public string QualityText => $"{Quality:F0}";
    /// <summary>
    /// Tells the view about this song alone; totals and hints of the list change only when the
    /// list's view model raises its own notification.
    /// </summary>
    public bool IsSelected { get => isSelected; set => SetProperty(ref isSelected, value); }
    /// <summary>
    /// Empty when a song comes from the database; the list's constructor sets it.
    /// </summary>
    public ICommand? SelectCommand { get; set; }
}
