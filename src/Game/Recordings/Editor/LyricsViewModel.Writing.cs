/*
 * Has a service write the lyrics of the open song, with a wait between runs and an ad before some
 * of them. GenerateAILyrics checks whether a run is allowed, AskForLyrics sends it and remembers
 * who asked and for which song, and TakeGeneratedLyrics saves the answer if that still holds. The
 * time of the last success lies in Prefs under a key for each song, so the wait outlasts this
 * object.
 */
using System.Globalization;

namespace KEL;

// Lyrics that a service writes.
public sealed partial class LyricsViewModel
{
    private const int COOLDOWN_DURATION_SECONDS = 300;
    private const int UsesBetweenAds = 6;
    private const string Failed = "Failed to generate lyrics. Please check your internet connection and try again.";

    public bool IsGenerating
    {
        get;
        private set
        {
            if (SetProperty(ref field, value))
                RefreshStudioCommands();
        }
    }

    public string CooldownRemainingText
    {
        get;
        private set
        {
            if (!SetProperty(ref field, value))
                return;
            OnPropertyChanged(nameof(ShowCooldownMessage));
            GenerateAILyricsCommand.RaiseCanExecuteChanged();
        }
    } = "";

    public bool ShowGenerateAIButton => HasStudio && IsPlayerWritten;
    public bool CanGenerateAI => ShowGenerateAIButton && !IsGenerating && !IsOnCooldown();
    public string GenerateText => IsGenerating ? "Generating..." : "Write them for me";
    public bool ShowCooldownMessage => CooldownRemainingText != "";
    public DelegateCommand GenerateAILyricsCommand => field ??= Command(GenerateAILyrics, () => CanGenerateAI);

    private string CooldownKey => $"LyricsAI_Cooldown_{SongId}";
    private static long Now => DateTimeOffset.UtcNow.ToUnixTimeSeconds();

    /// <summary>
    /// The upper bounds belong to the lower level: 20 is Chill, 21 is Lowkey, and 81 or more is
    /// Rage.
    /// </summary>
    public static string GetEnergyString(int energy) => energy switch { <= 20 => "Chill", <= 40 => "Lowkey", <= 60 => "Balanced", <= 80 => "Hype", _ => "Rage" };

    public bool IsOnCooldown() => CooldownLeft > 0;

    public void GenerateAILyrics()
    {
        if (!IsSongContextCurrent || IsGenerating)
            return;
        if (IsOnCooldown())
        {
            UpdateCooldownStatus();
            main.ShowErrorToast($"Please wait {CooldownRemainingText} before generating again");
            return;
        }
        var uses = AchievementManager.playerStats.ImagineCount;
        // The count goes up only after a success, so ads come at 6, 12, 18 and again on a retry
        // after a failure. Zero is left out because 0 % 6 is 0 as well.
        if (uses > 0 && uses % UsesBetweenAds == 0)
        {
            AdsManager.ShowRewardedInterstitial(isWatched =>
            {
                // The editor may have closed or moved to another song while the ad ran, so both
                // are checked again.
                if (isWatched && !studioClosed && IsSongContextCurrent)
                    AskForLyrics();
            });
        }
        else
        {
            AskForLyrics();
        }
    }

    /// <summary>
    /// Seconds left, where 0 or less means no wait. Stored 1000 and now 1100 gives 1000 + 300 -
    /// 1100 = 200. A missing or unreadable entry, or a song without a positive id, gives 0.
    /// </summary>
    private long CooldownLeft => SongId > 0 && long.TryParse(Prefs.Text(CooldownKey), NumberStyles.Integer, CultureInfo.InvariantCulture, out var asked) ? asked + COOLDOWN_DURATION_SECONDS - Now : 0;

    /// <summary>
    /// 200 becomes "3m 20s", 60 becomes "1m 0s" and 59 becomes "59s"; an empty text hides the
    /// message.
    /// </summary>
    private void UpdateCooldownStatus() => CooldownRemainingText = CooldownLeft switch { < 1 => "", < 60 and var left => $"{left}s", var left => $"{left / 60}m {left % 60}s" };

    private void AskForLyrics()
    {
        var (uid, career, database, song, before) = (SongRecordingService.CurrentUid, Attributes.gameID, Db, SongId, SongText.Read(SongId));
        // 179 seconds is Short, 180 and 300 are Medium, 301 is Long.
        var length = SongLengthSeconds switch { < 180 => "Short", <= 300 => "Medium", _ => "Long" };
        IsGenerating = true;
        LyricsService.Instance.GenerateLyrics(career, SongTitle, Theme, Subject, Genre, GetEnergyString(EnergyLevel), length, lyrics =>
        {
            if (string.IsNullOrWhiteSpace(lyrics))
            {
                IsGenerating = false;
                if (!studioClosed)
                    main.ShowErrorToast(Failed);
                return;
            }
            SongText.BetweenTransactions(database, () =>
            {
                try
                {
                    // The answer is dropped if account, career, database or song has changed since
                    // the request; the finally clears IsGenerating in that case too, and when
                    // saving throws.
                    if (SongStudioContext.SameOrigin(uid, SongRecordingService.CurrentUid, career, Attributes.gameID, database, GameManager.PlayerDataService, song, SongId))
                        TakeGeneratedLyrics(lyrics, before);
                }
                finally
                {
                    IsGenerating = false;
                }
            });
        });
    }

    /// <param name="before">The song's text when these were asked for. Another editor may have written since.</param>
    private void TakeGeneratedLyrics(string lyrics, string before)
    {
        // A closed editor saves only over the text it knew when asking. An open one replaces
        // whatever is there.
        if (studioClosed && SongText.Read(SongId) != before)
            return;
        SongText.Write(Db, SongId, lyrics);
        // The wait starts here and not with the request, so a failed run costs none.
        Prefs.Set(CooldownKey, $"{Now}");
        Prefs.Save();
        AchievementManager.playerStats.ImagineCount++;
        GameManager.SaveGame();
        if (studioClosed)
            return;
        LyricsText = lyrics;
        // Cleared after LyricsText is set, since this text has already been written to the song.
        hasChanges = false;
        PushLocalLyricsToStudio(lyrics);
        UpdateCooldownStatus();
        main.ShowSuccessToast("AI lyrics generated and saved!");
    }
}
