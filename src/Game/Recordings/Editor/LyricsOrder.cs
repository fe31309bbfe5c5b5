/*
 * Orders lyrics for a newly written song and stores them if they still fit when they come.
 * AskForLyrics checks that the song wants them and somebody is signed in, then starts Write as a
 * routine. Write passes the request to LyricsService and waits for its callback or the deadline.
 */
using System.Collections;

namespace KEL;

/// <summary>The words of a new song, where somebody can write them.</summary>
public static class LyricsOrder
{
    private const float LyricsPatience = 60;

    /// <summary>Asks for lyrics, and keeps them unless the song has a text by then.</summary>
    public static IEnumerator Write(int songId, string title, string theme, string topic, string genre, EnergyLevel energy, SongLengthOption songLength)
    {
        // Taken before the wait, because user, game and career may all change during it; the
        // comparison below needs the old values.
        var (uid, gameId, career) = (SongRecordingService.CurrentUid, Attributes.gameID, Db);
        var (isComplete, lyrics) = (false, (string?)null);
        LyricsService.Instance.GenerateLyricsWithTracking(songId, gameId, title, theme, topic,
            genre, $"{energy}", $"{songLength}", text => (isComplete, lyrics) = (true, text));
        var deadline = FrameClock.Real + LyricsPatience;
        // The callback may already have run within the call above, and then this ends at once.
        // Lyrics that come after the deadline still set the locals, but nothing reads them any
        // more.
        yield return Wait.Until(() => isComplete || FrameClock.Real >= deadline);
        if (!isComplete)
        {
            Log.Info($"[PlayerActions] AI lyrics generation timed out after {LyricsPatience} seconds");
        }
        else if (string.IsNullOrWhiteSpace(lyrics))
        {
            Log.Info($"[PlayerActions] No lyrics for song {songId}");
        }
        else
        {
            // The checks stand inside the action so that they hold at the moment of writing, not
            // just when the lyrics came.
            SongText.BetweenTransactions(career, () =>
        {
            if (SongStudioContext.SameOrigin(uid, SongRecordingService.CurrentUid, gameId, Attributes.gameID, career, GameManager.PlayerDataService, songId, songId) && string.IsNullOrWhiteSpace(SongText.Read(songId)))
                SongText.Write(career, songId, lyrics);
        });
        }
    }

    /// <summary>Lyrics for a song that was just written, where somebody can write them.</summary>
    public static void AskForLyrics(int songId, SongwritingMetadata song)
    {
        if (!song.GenerateLyricsWithAI || !CloudAuthManager.CanSignIn || string.IsNullOrEmpty(SongRecordingService.CurrentUid))
            return;
        XamlRoutineRunner.Start(Write(songId, (song.Title ?? "").Trim(), song.Theme ?? "", song.Topic ?? "", song.Genre ?? "", song.Energy, song.SongLength));
    }
}
