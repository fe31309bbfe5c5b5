/*
 * Schedules a disc for a given rival around a song that exists already, a random number of weeks
 * ahead. ResolveSong first makes sure that the act owns a row in Songs, which may give the song a
 * new id; RivalDraft then supplies the streaming columns for that row and the values of the disc.
 * The disc goes in last, with its links to the song. A refused band or song ends the call with 0
 * before anything is written.
 */
namespace KEL;

/// <summary>One given song as a coming release of one given rival.</summary>
public static partial class Releases
{
    /// <param name="SongID">Becomes another one when the song had to be copied for the act.</param>
    /// <returns>The disc's id, or 0 when nothing was scheduled.</returns>
    public static int AddAISpecificIRelease(string Band, string DiscFormat, string TitleName, float recordQuality, ref long SongID, bool playerAppearsOn)
    {
        if (Band == GameManager.bandName)
        {
            Log.Info("Cant be release from your band");
            return 0;
        }
        if (Career.QueryFirstRecord<Bands>("SELECT * FROM bands WHERE name = ?", Band) is not { } act)
        {
            Log.Warn("[AddAISpecificIRelease] Band not found: " + Band);
            return 0;
        }
        if (!ResolveSong(act, DiscFormat, ref SongID)) return 0;

        // The cast cuts the fraction off, so 87.9 makes a disc of 87, while the song's reviews in
        // AddMarket work with 87.9.
        var draft = new RivalDraft(act, DiscFormat, (int)recordQuality, ReachOf(act));
        var song = new RowValues();
        draft.AddMarket(song, recordQuality);
        Career.Execute($"UPDATE Songs SET {song.Assignments}, ThemeRating = COALESCE(ThemeRating, 77) WHERE SongID = ?", [.. song.Values, SongID]);

        var weeksToAdd = Rand.Int(1, 4);
        // The sum can exceed the year's last week, so the disc stores the week and year that come
        // back from the date; the running weekTotal is simply added to.
        var (week, year, _) = WeekCalculatorHelper.ToGameDay(UIMaster.ConvertToDateTime(GameManager.week + weeksToAdd, GameManager.year, 5));
        var disc = draft.Disc(TitleName, GameManager.weekTotal + weeksToAdd, week, year, released: false);
        disc.Add("PlayerAppearsOn", playerAppearsOn);
        disc.InsertInto(Career, "Discs");
        // Read at once, because the link rows inserted below would replace the last id.
        var id = (int)Career.getLastInsertRowId();
        Career.Execute("INSERT INTO songsdiscs (DiscID, SongID) VALUES (?, ?)", id, SongID);
        Career.Execute("INSERT INTO songsdiscsNPCs (DiscID, SongID, isPlayer) VALUES (?, ?, false)", id, SongID);
        Log.Info($"[AddAISpecificIRelease] Release complete - Band: {Band}, Disc: {id}, Song: {SongID}, Title: {TitleName}, Format: {DiscFormat}");
        return id;
    }

    /// <summary>The act's own row of the song: a listing moves out of the marketplace, another act's song is copied.</summary>
    private static bool ResolveSong(Bands act, string format, ref long songId)
    {
        var existing = Career.QueryFirstRecord<Songs>("SELECT * FROM Songs WHERE SongID = ?", songId);
        if (existing?.Band == act.name) return true;
        var listing = Career.QueryFirstRecord<SongsMarketplace>("SELECT * FROM SongsMarketplace WHERE SongID = ?", songId);
        if (listing is null && existing is null)
        {
            Log.Warn($"[AddAISpecificIRelease] SongID {songId} not found in Songs or SongsMarketplace tables");
            return false;
        }
        // Names of tables and columns cannot be bound as parameters, so they are chosen from fixed
        // texts here.
        var source = listing is null ? "Songs" : "SongsMarketplace";
        var title = listing is null ? "Song" : "Title";
        var theme = listing is null ? "ThemeID" : "1";
        // A recording below 1 falls back on the written quality: 0 recorded and 64 written gives
        // 64. The copy starts unreleased, with Weeks 0 and WeeksModifier 1, so nothing has decayed
        // yet.
        Career.Execute($"""
            INSERT INTO Songs (Band, Player, Song, Genre, Subject, WrittenQuality, RecordedQuality, Lyrics, Melody, Energy, SongLength, Single, Released, Weeks,
                WeeksModifier, SongwriterName, ProducerName, PlayerWritten, PlayerProduced, ThemeID, ThemeRating)
            SELECT ?, 0, {title}, COALESCE(Genre, ''), COALESCE(Subject, ''), WrittenQuality, CASE WHEN RecordedQuality < 1 THEN WrittenQuality ELSE RecordedQuality END,
                Lyrics, Melody, Energy, SongLength, ?, 0, 0, 1, COALESCE(SongwriterName, ''), COALESCE(ProducerName, ''), 0, 0, {theme}, 77
            FROM {source} WHERE SongID = ?
            """, act.name, format == "Single", songId);
        var copy = Career.getLastInsertRowId();
        // Only after the copy, which reads the listing; another act's row in Songs stays with that
        // act.
        if (listing != null) Career.Execute("DELETE FROM SongsMarketplace WHERE SongID = ?", songId);
        songId = copy;
        return true;
    }

    /// <summary>What an act's label can do for a release.</summary>
    private static float ReachOf(Bands act) =>
        (Catalogue.QueryFirstRecord<RecordLabels>("SELECT * FROM recordlabels WHERE Label = ?", act.company)?.Reputation ?? 70) / 100f;
}
