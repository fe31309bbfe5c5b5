using System.Collections;

namespace KEL;

/// <summary>One song's page: how good it is, how it does, and what can be done with it.</summary>
public sealed class SongDetailsViewModel : ViewModelBase, IDialog
{
    private readonly MainViewModel main;
    private readonly Songs song;
    private readonly long totalStreams;

    public SongDetailsViewModel(MainViewModel main, int songId)
    {
        this.main = main;
        song = Db.QueryFirstRecord<Songs>("SELECT * FROM AllSongs WHERE SongID = ?", songId) ?? new Songs();
        if (song.SongID == 0)
            Log.Warn($"[SongDetailsViewModel] Song not found: {songId}");
        totalStreams = Db.ExecuteScalar<long>($"SELECT {Market.SumOf("TotalStreams")} FROM AllSongs WHERE SongID = ?", songId);
        var theme = Theme.NameOf(song.ThemeID) ?? "Unknown";
        Song = new CatalogSongItemViewModel(song, theme, SongsCatalogViewModel.NumberOf(songId),
            SongsCatalogViewModel.ReleaseDates().GetValueOrDefault(songId));
        var isUnheard = song.SongID > 0 && !Song.IsOthers && !song.Album && !song.EP && !song.Single && !song.Released && CanAct;
        var bond = isUnheard ? FindBond() : "";
        CanDelete = isUnheard && bond == "";
        BondNote = CanDelete ? FindLimit() : bond;

        GoBackCommand = new DelegateCommand(() => Shell.Leave(this));
        NextStepCommand = new DelegateCommand(GoOn, () => HasNext);
        RemixCommand = new DelegateCommand(() => XamlManager.ShowRemixingPopup(songId), () => CanRemix);
        RenameCommand = new DelegateCommand(Rename, () => CanDelete);
        DeleteCommand = new DelegateCommand(Delete, () => CanDelete);
        SellCommand = new DelegateCommand(() => Shell.Open(new ListSongDialogViewModel(songId)), () => CanSell);
        MarketCommand = new DelegateCommand(XamlManager.NavigateToOwnListings);
        ShareSongCommand = new DelegateCommand(() => XamlManager.NavigateToStreamRecap(SharedRecord), () => CanShare);
        LyricsCommand = new DelegateCommand(OpenLyrics, () => ShowLyricsButton && !IsGeneratingLyrics);
        LyricsText = SongText.Read(songId);
        if (IsGeneratingLyrics)
            XamlRoutineRunner.Start(WaitForLyrics());
    }

    public CatalogSongItemViewModel Song { get; }
    public Lineup Act => field ??= new Lineup(Song.Act);

    /// <summary>What the song is, and what it has become known for.</summary>
    public IReadOnlyList<SongTraitViewModel> Traits => field ??=
        [.. Song.Traits, .. SongTraitViewModel.FromFlags(song).Where(flag => !SongTraitViewModel.ContainsTraitNamed(Song.Traits, flag.Name)), .. RemixTrait()];
    public bool HasTraits => Traits.Count > 0;
    public string TraitNote => SongTraitViewModel.InWords(Traits);

    /// <summary>What other songs lent to this one, the latest first.</summary>
    public IReadOnlyList<SampleItem> Samples => field ??= Db.Query<SampleLibrary>("""
        SELECT l.* FROM SampleUsage u JOIN SampleLibrary l ON l.SampleID = u.SampleID WHERE u.SongID = ? ORDER BY u.YearUsed DESC, u.DateUsed DESC
        """, song.SongID).ConvertAll(SampleItem.Of);
    public bool HasSamples => Samples.Count > 0;

    public string LyricsText { get; }
    public bool HasLyrics => !string.IsNullOrWhiteSpace(LyricsText);

    /// <summary>Somebody is writing them.</summary>
    public bool IsGeneratingLyrics => LyricsService.IsSongGeneratingLyrics(song.SongID);

    /// <summary>What was written for others can only be read.</summary>
    public bool ShowLyricsButton => song.SongID > 0 && (song.Player || HasLyrics);
    public string LyricsButtonText => IsGeneratingLyrics ? "Generating..." : !song.Player ? "Read the lyrics" : HasLyrics ? "Edit lyrics" : "Write lyrics";

    public int Lyrics => song.Lyrics;
    public int Melody => song.Melody;
    public int ThemeRating => song.ThemeRating;
    public string WrittenQualityPercent => $"{song.WrittenQuality:F0}%";
    public string RecordedQualityPercent => song.Recorded ? $"{song.RecordedQuality:F0}%" : "—";
    public string TotalStreamsFormatted => NumberFormatter.FormatNumber(totalStreams, 1);

    public string ChartPeakText => field ??= RemixChartingService.BestEver(song.SongID) is > 0 and var best ? $"#{best}" : "—";

    /// <summary>Whose a remix is, or a song with new guests, is settled when it comes out.</summary>
    public bool HasMasterOwnershipInfo => song.Recorded && !Song.IsOthers && (song.ownsMasters || song.RecordCompanyId != 0);
    public string MasterOwnershipText => song.ownsMasters ? "OWNED" : "LABEL";
    public string MasterOwnershipColor => song.ownsMasters ? Tone.Good : Tone.Bad;

    /// <summary>Only an own song that nobody has heard yet can be renamed or thrown away.</summary>
    public bool CanDelete { get; }

    /// <summary>Why such a song has to stay with the player, or can't come out; empty for all others.</summary>
    public string BondNote { get; }

    /// <summary>Who only writes for others makes no records.</summary>
    public bool CanRemix => CanAct && song.Recorded && AchievementManager.playerStats.CareerType != CareerKind.Songwriter;
    public bool CanSell => CanAct && !Song.IsOthers && SongSale.CanSell(song.SongID);

    /// <summary>There is a picture to share once the song is out.</summary>
    public bool CanShare => SharedRecord > 0;

    /// <summary>The record whose picture the song is shared by: its single, else the first one that it came out on; 0 before that.</summary>
    private int SharedRecord => field > 0 ? field : field = Db.ExecuteScalar<int>("""
        SELECT DiscID FROM AllDiscs WHERE Player = 1 AND Released = 1 AND DiscID IN (SELECT DiscID FROM AllSongsDiscs WHERE SongID = ?) ORDER BY DiscFormat <> 'Single', DiscID LIMIT 1
        """, song.SongID);

    /// <summary>The player's EPs and albums that it has come out on.</summary>
    public string Records => field ??= string.Join(", ", Db.Query<string>("""
        SELECT Title FROM AllDiscs WHERE Player = 1 AND Released = 1 AND DiscFormat <> 'Single' AND DiscID IN (SELECT DiscID FROM AllSongsDiscs WHERE SongID = ?) GROUP BY Title ORDER BY MIN(DiscID)
        """, song.SongID));

    /// <summary>Empty while it isn't on the market.</summary>
    public string ForSaleText => SongSale.StandingOf(song.SongID);
    public bool HasNext => CanAct && Song.HasNext;
    public string NextText => song.Recorded ? "Release it" : "Record it";

    public DelegateCommand GoBackCommand { get; }
    public DelegateCommand NextStepCommand { get; }
    public DelegateCommand RemixCommand { get; }
    public DelegateCommand RenameCommand { get; }
    public DelegateCommand DeleteCommand { get; }
    public DelegateCommand SellCommand { get; }
    public DelegateCommand MarketCommand { get; }
    public DelegateCommand ShareSongCommand { get; }
    public DelegateCommand LyricsCommand { get; }

    /// <summary>The song may have other lyrics by now or another title, be on its way out or for sale.</summary>
    public override void ComeBack()
    {
        var now = Db.QueryFirstRecord<Songs>("SELECT Song, Recorded, Single, EP, Album FROM AllSongs WHERE SongID = ?", song.SongID) ?? song;
        if (SongText.Read(song.SongID) != LyricsText
            || (now.Song, now.Recorded, now.Single, now.EP, now.Album) != (song.Song, song.Recorded, song.Single, song.EP, song.Album))
        {
            ShowAgain();
        }
        else
        {
            OnPropertiesChanged(nameof(CanSell), nameof(ForSaleText));
        }
    }

    private static bool CanAct => GameManager.currentState == GameManager.State.Running;

    private IEnumerable<SongTraitViewModel> RemixTrait()
    {
        if (Db.ExecuteScalar<int>("SELECT COUNT(*) FROM SongRemixes WHERE remixSongId = ?", song.SongID) > 0)
            yield return SongTraitViewModel.Remix;
    }

    /// <summary>What keeps a song that is on no record from being thrown away.</summary>
    private string FindBond()
    {
        var part = AchievementManager.playerStats.WritesForOthers ? "sell or delete" : "delete";
        return Is("EXISTS (SELECT 1 FROM musicvideos WHERE SongId = ? AND Player = 1)") ? $"It has a video, so you can't {part} it."
            : Is($"? IN ({LiveBand.SongsOnTour})") ? $"It's on the setlist of a booked tour. You can't {part} it before the tour is over."
            : "";

        bool Is(string condition) => Db.ExecuteScalar<bool>("SELECT " + condition, song.SongID);
    }

    /// <summary>What can't be done with a song that could be thrown away.</summary>
    private string FindLimit()
    {
        if (song is { Recorded: true, IsHeldByLabel: true })
            return $"The recording belongs to {song.Holder}. Buy it back under Record Labels to release it.";
        return AchievementManager.playerStats.WritesForOthers && SongSale.IsInRemix(song.SongID) ? "You can't sell a remix, or a song that has one." : "";
    }

    private IEnumerator WaitForLyrics()
    {
        yield return Wait.Until(() => !IsGeneratingLyrics);
        if (main.ActiveDialog == this)
            ShowAgain();
    }

    private void OpenLyrics()
    {
        if (song.Player)
            main.ShowSongStudio(song.SongID);
        else
            main.ShowLyricsViewer(song.SongID);
    }

    private void GoOn()
    {
        if (song.Recorded)
            XamlManager.ShowReleaseWizardFor("Single", [song.SongID]);
        else
            XamlManager.ShowRecordingPopup(Song.Title, song.SongID);
    }

    private void Rename() => AskForName(Song.Title);

    /// <param name="typed">What stands in the field: a title that can't be had is asked for again.</param>
    private void AskForName(string typed) => main.ShowRenameInputDialog("Rename", "Enter a new name.", typed, name =>
    {
        if (SongIdeas.Refusal(song.SongID, name) is { } refusal)
        {
            main.ShowErrorToast(refusal);
            AskForName(name);
            return;
        }
        if (name != song.Song && StudioSongMetadata.Rename(Db, song.SongID, GameManager.bandName, name) == 1)
            main.ShowSuccessToast($"Renamed to '{name}'");
        ShowAgain();
    }, ShowAgain);

    private void Delete() => Shell.Question("Delete Song",
        $"Are you sure you want to delete '{Song.Title}'? This action cannot be undone.", "Delete", "Cancel", () =>
        {
            Db.Execute("DELETE FROM Songs WHERE SongID = ?", song.SongID);
            main.ShowSuccessToast($"'{Song.Title}' has been deleted.");
            Shell.Leave(this);
        }, isLoss: true);

    /// <summary>A dialog took the page's place.</summary>
    private void ShowAgain() => main.ActiveDialog = new SongDetailsViewModel(main, song.SongID);
}
