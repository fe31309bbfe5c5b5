/*
 * Turns one attendance record into the texts and numbers of a camp's result screen. The
 * constructor looks up the camp, the song and the names of new contacts once and keeps them, and
 * most properties are derived from these on each read. The relationship level and the skill
 * breakdown are looked up when read, so they show where the player stands at that moment. Nothing
 * here announces a change.
 */
namespace KEL;

/// <summary>The last night of a camp: two people, and a finished song.</summary>
public sealed class CampResultsViewModel : NotifyPropertyChanged, IFullScreenDialog
{
    private const int WeakSong = 40;

    private readonly SongwritingCampAttendance attendance;
    private readonly SongwritingCamp camp;
    private readonly Songs? song;

    public CampResultsViewModel(SongwritingCampAttendance attendance)
    {
        this.attendance = attendance;
        // A missing camp stops the screen from being built, so the properties below can read camp
        // without a null check.
        camp = SongwritingCamp.Find(attendance.CampID) ?? throw new ArgumentException($"Camp {attendance.CampID} not found", nameof(attendance));
        // Without a created song this asks for ID 0. If no row comes back, song stays null and the
        // properties fall back to "Untitled", 0 or "0%". Only the columns named here are filled,
        // so a new song property needs its column added.
        song = Db.QueryFirstRecord<Songs>("SELECT SongID, Band, Song, Genre, WrittenQuality, Lyrics, Melody, Energy, SongLength FROM AllSongs WHERE SongID = ?",
            attendance.SongCreatedID ?? 0);
        NewContacts = Db.Query<CampContactUnlocked>("SELECT * FROM CampContactsUnlocked WHERE AttendanceID = ?", attendance.AttendanceID)
            .ConvertAll(contact => contact.ContactName);
        CloseCommand = new DelegateCommand(Close);
        // The song! leans on the HasSong condition beside it. Since song is readonly, the answer
        // stays the same for the life of the screen.
        ViewSongCommand = new DelegateCommand(() => Shell.Open(main => new SongDetailsViewModel(main, song!.SongID)), () => HasSong);
    }

    public string CampName => camp.CampName;
    public string GenreFocus => camp.GenreFocus;
    public string Scene => CampRules.Scene(camp.LocationName);
    public DateTime Sunday => GameCalendar.DateOf(attendance.ScheduledWeek, attendance.ScheduledYear, 7);
    public bool HasSong => song is not null;
    public string SongTitle => song?.Song ?? "Untitled";
    public string SongAct => song?.Band ?? "";
    /// <summary>
    /// MathF.Round takes halves to the even number: 72.5 shows as 72, 73.5 as 74.
    /// </summary>
    public int SongQuality => (int)MathF.Round(song?.WrittenQuality ?? 0);
    public string LyricsDisplay => $"{song?.Lyrics ?? 0}%";
    public string MelodyDisplay => $"{song?.Melody ?? 0}%";
    public int Energy => song?.Energy ?? 0;
    public string EnergyLabel => $"{SongEnergy.LevelOf(Energy)}";
    public string SongLengthDisplay => PlayTime.Text(song?.SongLength ?? 0);

    public string CollaboratorLabel => CampDetailsViewModel.IsSongwriter ? "Wrote For:" : "Collaborated With:";
    public string MatchedArtistName => attendance.MatchedArtistName ?? (CampDetailsViewModel.IsSongwriter ? "Unknown Artist" : "Unknown Songwriter");
    public IReadOnlyList<string> People => [MatchedArtistName];
    public int RelationshipChange => attendance.RelationshipChange;
    public string RelationshipChangeDisplay => CampRules.Change(RelationshipChange);
    public string RelationshipChangeColor => RelationshipChange switch { > 0 => Tone.Good, 0 => Tone.Quiet, _ => Tone.Bad };

    /// <summary>How the player stands with them now.</summary>
    public int NewRelationshipLevel => (int)(attendance.MatchedArtistID is not > 0 ? 0
        : attendance.PaymentReceived > 0 ? PlayerActions.getRelationship(MatchedArtistName)
        : PlayerActions.GetSongwriterRelationshipValue(attendance.MatchedArtistID.Value));
    /// <summary>
    /// The arms are tried in order: 80 and up, 60 to 79, 40 to 59, then below 20, which leaves 20
    /// to 39 for "Aware". The level has lost its fraction by then, so 59.9 counts as 59. Without a
    /// matched artist it is 0, hence "Stranger".
    /// </summary>
    public string RelationshipLabel =>
        NewRelationshipLevel switch { > 79 => "Close Friend", > 59 => "Friend", > 39 => "Acquaintance", < 20 => "Stranger", _ => "Aware" };

    /// <summary>A quarrel leaves no glow.</summary>
    public string Step => RelationshipChange < 0 ? "sunday-quiet" : "sunday";

    public IReadOnlyList<SkillGainViewModel> SkillBreakdown
    {
        get
        {
            // The attendance holds one figure for the points gained; SkillsFor splits it over the
            // three skills.
            var (lyrics, melody, songwriting) = CampManager.SkillsFor(attendance.SkillPointsGained);
            var player = Db.QueryFirstRecord<BandMembers>("SELECT lyrics, melody, songwriting FROM bandmembers WHERE player = 1") ?? new();
            SkillGainViewModel[] all =
            [
                new("Lyrics", lyrics, player.lyrics), new("Melody", melody, player.melody), new("Songwriting", songwriting, player.songwriting)
            ];
            // Skills that gained nothing are left out, so the list can be empty.
            return [.. all.Where(gain => gain.Points > 0)];
        }
    }

    /// <summary>
    /// Payment is tested first, so a paid song of quality 30 still reports its earnings. Unpaid, 39
    /// is weak, 40 to 69 is "Good work!" and 70 is great; for a songwriter everything from 40 is
    /// great.
    /// </summary>
    public string BonusMessage => attendance.PaymentReceived > 0 ? $"You earned ${attendance.PaymentReceived:N2} for writing this song!"
        : attendance.ResultQuality < WeakSong ? "Not every week makes a good song."
        : CampDetailsViewModel.IsSongwriter || attendance.ResultQuality > 69 ? "Great collaboration!" : "Good work!";

    public bool HasGenreUnlock => !string.IsNullOrEmpty(attendance.GenreUnlocked);
    public string GenreUnlocked => $"Progress in {attendance.GenreUnlocked}";
    public IReadOnlyList<string> NewContacts { get; }
    public bool HasNewContacts => NewContacts.Count > 0;
    public string NewContactsText => "You met " + string.Join(", ", NewContacts);

    public DelegateCommand CloseCommand { get; }
    public DelegateCommand ViewSongCommand { get; }

    private void Close() => Shell.Leave(this);
}

/// <param name="Now">How far the skill has come. Nobody gets beyond 100, whatever a camp teaches.</param>
public sealed record SkillGainViewModel(string SkillName, int Points, float Now)
{
    /// <summary>
    /// At 100 the points are hidden: 99.5 with 3 points shows "+3", 100 shows "100".
    /// </summary>
    public string Gain => Now < 100 ? $"+{Points}" : "100";
}
