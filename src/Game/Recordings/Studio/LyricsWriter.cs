/*
 * Asks the lyrics service for a song's words and puts them into the career and, if a studio is
 * open, into the editor. Write checks the cooldown and asks before replacing text, Begin may put
 * an ad in front, Ask sends the request and Take stores the answer. The studio is looked up anew
 * at each step, because it can be closed or replaced while the service works.
 */
using System.Globalization;

namespace KEL;

/// <summary>Has the song's lyrics written by a service.</summary>
/// <param name="studio">The one that is open, or was last: it may change while they are written.</param>
internal sealed class LyricsWriter(MainViewModel main, EditedSong song, Func<StudioSession> studio, Action changed)
{
    private const int COOLDOWN_DURATION_SECONDS = 300;
    /// <summary>
    /// With 6, 12 or 18 lyrics taken so far the next request needs a watched ad; with 0 it doesn't.
    /// </summary>
    private const int UsesBetweenAds = 6;
    private const string Failed = "Failed to generate lyrics. Please check your internet connection and try again.";

    /// <summary>How long the player has to wait before the next; empty when it can be asked for.</summary>
    public string Remaining => Left switch { < 1 => "", < 60 and var left => $"{left}s", var left => $"{left / 60}m {left % 60}s" };
    public bool IsOnCooldown => Left > 0;

    private string CooldownKey => $"LyricsAI_Cooldown_{song.Id}";
    /// <summary>
    /// Asked at 1000 and read at 1240, this gives 60, shown as "1m 0s". It falls below zero once
    /// the time is over. A missing or unreadable entry, or a song without a positive id, means no
    /// wait.
    /// </summary>
    private long Left => song.Id > 0 && long.TryParse(Prefs.Text(CooldownKey), NumberStyles.Integer, CultureInfo.InvariantCulture, out var asked)
        ? asked + COOLDOWN_DURATION_SECONDS - Now : 0;
    private static long Now => DateTimeOffset.UtcNow.ToUnixTimeSeconds();

    public void Write()
    {
        if (!studio().IsCareerCurrent || song.IsBeingWritten)
            return;
        if (IsOnCooldown)
        {
            main.ShowErrorToast($"Please wait {Remaining} before generating again");
            return;
        }
        if (song.HasText)
            Shell.Question("Replace the lyrics?", "What you have now will be lost.", "Replace them", "Keep them", Begin, isLoss: true);
        else
            Begin();
    }

    private void Begin()
    {
        var uses = AchievementManager.playerStats.ImagineCount;
        if (uses > 0 && uses % UsesBetweenAds == 0)
        {
            AdsManager.ShowRewardedInterstitial(isWatched =>
            {
                if (isWatched && studio() is { IsOpen: true, IsCareerCurrent: true })
                    Ask();
            });
        }
        else
        {
            Ask();
        }
    }

    private void Ask()
    {
        // Kept from the moment of asking, to be compared with what holds when the answer comes.
        var (uid, career, database, id, before) = (SongRecordingService.CurrentUid, Attributes.gameID, Db, song.Id, SongText.Read(song.Id));
        var length = song.Seconds switch { < 180 => "Short", <= 300 => "Medium", _ => "Long" };
        SetBusy(true);
        LyricsService.Instance.GenerateLyrics(career, song.Title, song.Theme, song.Subject, song.Genre, song.Vibe, length, lyrics =>
        {
            // A failed request starts no cooldown and doesn't count as a use.
            if (string.IsNullOrWhiteSpace(lyrics))
            {
                SetBusy(false);
                if (studio().IsOpen)
                    main.ShowErrorToast(Failed);
                return;
            }
            SongText.BetweenTransactions(database, () =>
            {
                try
                {
                    if (SongStudioContext.SameOrigin(uid, SongRecordingService.CurrentUid, career, Attributes.gameID, database, GameManager.PlayerDataService, id, song.Id))
                        Take(lyrics, before);
                }
                finally
                {
                    // In finally, so the song doesn't stay marked as being written when the lyrics
                    // are dropped or storing them throws.
                    SetBusy(false);
                }
            });
        });
    }

    /// <param name="before">The song's text when these were asked for. Another editor may have written since.</param>
    private void Take(string lyrics, string before)
    {
        // With the studio closed, a text changed since then wins over the new lyrics. In an open
        // studio the new lyrics replace it.
        if (!studio().IsOpen && SongText.Read(song.Id) != before)
            return;
        SongText.Write(Db, song.Id, lyrics);
        // The wait runs from the arrival of the lyrics, not from the request.
        Prefs.Set(CooldownKey, $"{Now}");
        Prefs.Save();
        AchievementManager.playerStats.ImagineCount++;
        GameManager.SaveGame();
        if (!studio().IsOpen)
            return;
        // Show also clears HasChanges, as the career has these words already.
        song.Show(lyrics);
        studio().Lyrics.Send(lyrics);
        main.ShowSuccessToast("AI lyrics generated and saved!");
    }

    private void SetBusy(bool isBusy)
    {
        song.IsBeingWritten = isBusy;
        changed();
    }
}
