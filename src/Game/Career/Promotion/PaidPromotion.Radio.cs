/*
 * Sells radio airplay for the player's singles: it lists a region's playlists, finds the singles
 * each would take, prices the deal and books it. PayRadio does the booking inside the callback
 * given to Buy, where it records the deal, puts the single on the radio and draws whether the
 * player is caught.
 */
namespace KEL;

/// <summary>Weeks of airplay in a region. What the public makes of it is known on a Thursday.</summary>
public static partial class PaidPromotion
{
    public static List<RadioPlaylists> RadioPlaylistsIn(string region) =>
        Catalogue.Query<RadioPlaylists>("SELECT * FROM radioplaylists WHERE location = ? ORDER BY sortId", region);

    /// <summary>Singles that a playlist would take for money. "Modern" ones want what is new there, and of their style.</summary>
    public static List<Discs> SinglesForRadio(RadioPlaylists playlist)
    {
        var isModern = playlist.playlist?.Contains("Modern") ?? false;
        // A single in the radio archive is out everywhere, while a running deal blocks only its
        // own region. For "Modern" playlists the location becomes part of a column name, and a
        // style without a genre condition falls back to "true", which filters nothing.
        return Db.Query<Discs>($"""
            SELECT DiscID, Title, RecordCompanyId FROM Discs d WHERE Artist = ? AND Player = true AND Released = true AND DiscFormat = 'Single'
                AND NOT EXISTS (SELECT 1 FROM DiscsRadioArchive a WHERE a.DiscID = d.DiscID)
                AND NOT EXISTS (SELECT 1 FROM RadioPayola p WHERE p.DiscID = d.DiscID AND p.isCompleted = 0 AND p.Region = ?)
                {(isModern ? $"AND guaranteedWks{playlist.location} IS NULL AND {Radio.GetGenreString(playlist.style) ?? "true"}" : "")}
            ORDER BY DiscID DESC
            """, GameManager.bandName, playlist.location);
    }

    /// <param name="rotationLevel">1 to 4.</param>
    /// <param name="weeksOnChart">1 to 52.</param>
    public static int CalculateCost(int rotationLevel, int weeksOnChart)
    {
        var (level, weeks, once) = rotationLevel == 1 ? (5_000_000f, 6_000_000f, 1_000_000f) : (50_000_000f, 60_000_000f, 10_000_000f);
        // A divisor: from level 2 up it shrinks, so a higher rotation costs more from the same
        // base amounts.
        var share = rotationLevel switch { 2 => 5, 3 => 3.5f, 4 => 1.5f, _ => 1 };
        // Level 2 for 26 weeks is 5 million for the level, 6 million for the weeks and 2 million
        // once, so 13 million.
        var cost = Math.Clamp(rotationLevel, 1, 4) * 0.25f * (level / share) + weeksOnChart / 52f * (weeks / share) + once / share;
        // Rounds to whole 100,000s, with halves going to the even one: level 1 for 52 weeks comes
        // to 8,250,000 and costs 8,200,000.
        return (int)MathF.Round(cost / 100_000) * 100_000;
    }

    /// <param name="rotationLevel">0 to 3.</param>
    public static void PayRadio(Discs single, string region, int rotationLevel, int weeks)
    {
        // Levels count from 0 here but from 1 in CalculateCost; the rows below store the one from
        // 0.
        var price = CalculateCost(rotationLevel + 1, weeks);
        Buy(price, Finances.Single, () =>
        {
            // The track with the lowest number stands for the whole single.
            var song = Db.ExecuteScalar<int>("SELECT SongID FROM songsdiscs WHERE DiscID = ? ORDER BY TrackNumber LIMIT 1", single.DiscID);
            Db.Execute(
                "INSERT INTO RadioPayola (WeeksLeft, WeeksTotal, Cost, RotationLevel, SongID, DiscID, Region, isCompleted) VALUES (?, ?, ?, ?, ?, ?, ?, 0)",
                weeks, weeks, price, rotationLevel, song, single.DiscID, region);
            // Looked up by disc alone, so a single already on air in another region has its row
            // updated instead of getting a second one.
            if (Db.ExecuteScalar<bool>("SELECT EXISTS (SELECT 1 FROM DiscsRadio WHERE DiscID = ?)", single.DiscID))
                Radio.UpdateRecordInDiscsRadio(single.DiscID, rotationLevel, region);
            else
                Radio.InsertRecordToDiscsRadio(single.DiscID, song, region);

            var isCaught = RandomHelper.CheckCaughtChance(UsualRisk);
            // The "No Label" message needs both a single without a record company and a player
            // without a label now.
            var category = isCaught ? "Payola Caught" : single.RecordCompanyId == 0 && Attributes.recordLabel == "" ? "No Label Not Caught" : "Generic Not Caught";
            if (VedizaMessages.getVedizaMessageReturn(category) is { eventText: { } text })
                VedizaMessages.addToVedizaQueue(text.Replace("[Song]", single.Title), category, VedizaMessages.Fan, isCaught, "Radio");
        });
    }
}
