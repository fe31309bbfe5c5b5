/*
 * Reads and stores the lyrics text of a song, and serves the screens that handle it.
 * BetweenTransactions puts work off until the career has no transaction open, and Copy puts a text
 * on the clipboard and tells the player how it went.
 */
namespace KEL;

/// <summary>The lyrics that a career keeps: one text a song.</summary>
internal static class SongText
{
    /// <summary>
    /// A song without a row gives an empty string, not null.
    /// </summary>
    public static string Read(int songId) => Db.ExecuteScalar<string>("SELECT LyricsText FROM SongLyrics WHERE SongID = ?", songId) ?? "";

    /// <summary>
    /// Writes to the career passed in, whereas Read uses the current Db.
    /// </summary>
    public static void Write(DataService career, int songId, string text) =>
        career.Execute("INSERT OR REPLACE INTO SongLyrics (SongID, LyricsText, LastModified) VALUES (?, ?, CURRENT_TIMESTAMP)", songId, text);

    /// <summary>For answers that come at any time: a rollback around them would take the text back.</summary>
    public static void BetweenTransactions(DataService career, Action work)
    {
        if (!career.IsInTransaction)
        {
            work();
            return;
        }
        career.TransactionEnded += GoOn;

        void GoOn()
        {
            // Unsubscribes first so that the work runs once, then checks again, because another
            // transaction may have begun by now; in that case it waits for that one's end.
            career.TransactionEnded -= GoOn;
            BetweenTransactions(career, work);
        }
    }

    public static void Copy(MainViewModel main, string text, string screen)
    {
        if (string.IsNullOrWhiteSpace(text))
        {
            Log.Warn($"[{screen}] Attempted to copy empty lyrics");
            return;
        }
        try
        {
            Machine.Device.Clipboard = text;
            main.ShowSuccessToast("Lyrics copied to clipboard!");
        }
        catch (Exception failure)
        {
            Log.Error($"[{screen}] Error copying lyrics: {failure.Message}");
            main.ShowErrorToast("Failed to copy lyrics");
        }
    }
}
