namespace KEL;

/// <summary>Release day for everything but the player's own new records: deluxe editions of old saves, and rivals' records that were announced earlier.</summary>
public static partial class Releases
{
    /// <summary>Puts out the deluxe edition that an album announced. Answers with the event's text, or empty.</summary>
    public static string checkDeluxeReleases(Discs discData)
    {
        var news = Catalogue.ExecuteScalar<string>("SELECT eventText FROM randevents WHERE tag = 'Single Release' AND tag2 = ? ORDER BY RANDOM() LIMIT 1",
            discData.Player ? "Player" : "AI");
        if (news is null)
            return "";

        Db.Execute("UPDATE Songs SET Released = true, Weeks = 0, WeeksModifier = 1 WHERE DeluxeTitle = ? AND Band = ? AND COALESCE(Released, false) = false",
            discData.DeluxeAlias, GameManager.bandName);
        var followers = FollowerSales();
        Db.Execute($"""
            UPDATE Discs SET Released = true, Wks = 0, {Market.Each(r => $"extra{r} = COALESCE(extra{r}, 0) + ?")}
            WHERE Title = ? AND DiscFormat = ? AND Artist = ? AND isDeluxe = true
            """, [.. Regions.Codes.Select(r => (object)followers[r]), discData.Title, discData.DiscFormat, discData.Artist]);

        if (discData.Player)
        {
            Sleeves.Keep(discData);
            VedizaMessages.newPlayerPost("New Album", discData.DeluxeAlias, false, null);
            StatsHooks.Tell(new SongReleased(discData.DiscFormat, discData.Genre, discData.DiscID, null, null, null)
            {
                Title = discData.DeluxeAlias ?? "", Quality = discData.Quality, IsDeluxe = true
            });
        }
        var by = discData.RecordCompanyId == 0 ? "!!" : discData.RecordCompanyId == Attributes.recordLabelID ? $" by {Attributes.recordLabel}!!" : "";
        return news.Replace("[single]", discData.DeluxeAlias).Replace("[Band]", discData.Artist)
            .Replace("[discFormat]", ReleasePlan.InWords(discData.DiscFormat)).Replace("[!!]", by);
    }

    /// <summary>Puts out a rival's single that the player is featured on. Answers with the event's text, or empty.</summary>
    public static string checkCollabReleases(Discs discData)
    {
        var news = Catalogue.ExecuteScalar<string>("SELECT eventText FROM randevents WHERE tag = 'Collab Release' ORDER BY RANDOM() LIMIT 1");
        if (news is null)
            return "";
        ReleaseRival(discData);
        return Named(news, discData).Replace("[song]", discData.Title.Replace(" feat. " + GameManager.bandName, ""));
    }

    /// <summary>Rivals' records whose week has come; those of the player's own label have a release day of their own.</summary>
    public static List<Discs> RivalReleasesDue() => Db.Query<Discs>("""
        SELECT * FROM Discs WHERE Player = false AND COALESCE(Released, false) = false AND WkRelease <= ?
            AND DiscID NOT IN (SELECT DiscID FROM PlayerLabelReleases WHERE DiscID IS NOT NULL)
        """, GameManager.weekTotal);

    /// <summary>A single of an act with a label goes on the radio at once.</summary>
    public static void ReleaseRival(Discs disc)
    {
        PutOut(disc);
        if (disc.DiscFormat == "Single" && disc.RecordCompanyId > 0)
            RivalReleases.AddToRadio(disc.DiscID, Db.ExecuteScalar<int>("SELECT MIN(SongID) FROM songsdiscsNPCs WHERE DiscID = ?", disc.DiscID));
    }

    /// <param name="liftsSingles">Songs that are out already are talked about again.</param>
    private static void PutOut(Discs disc, bool liftsSingles = false)
    {
        Db.Execute($"""
            UPDATE Songs SET {Market.Each(r => $"Hype{r} = MIN(2, COALESCE(Hype{r}, 0) + 0.25 + ?)")}
            WHERE (? OR COALESCE(Released, false) = false) AND SongID IN (SELECT SongID FROM songsdiscsNPCs WHERE DiscID = ?)
            """, [.. Regions.Codes.Select(_ => (object)Math.Round(Rand.Real(0, 0.25f), 4)), liftsSingles, disc.DiscID]);
        Db.Execute("""
            UPDATE Songs SET ThemeRating = COALESCE(ThemeRating, 77), Released = true, Weeks = 0, WeeksModifier = 1, isPendingRelease = false
            WHERE COALESCE(Released, false) = false AND SongID IN (SELECT SongID FROM songsdiscsNPCs WHERE DiscID = ?)
            """, disc.DiscID);
        var opening = new RowValues();
        opening.Add("Released", true);
        opening.Add("Wks", 0);
        Reception.DateToday(opening);
        Db.Execute($"UPDATE Discs SET {opening.Assignments} WHERE DiscID = ?", [.. opening.Values, disc.DiscID]);
        if (disc.DiscFormat == "Single")
            Reception.InheritTrack(disc.DiscID);
    }

    /// <summary>What the band's followers buy in the first week, by region.</summary>
    internal static Dictionary<string, int> FollowerSales()
    {
        Attributes.FollowerSales(out var local, out var usa, out var uk, out var eu, out var ca, out var af, out var jp, out var sk, out var oc);
        return new() { ["Local"] = local, ["USA"] = usa, ["UK"] = uk, ["EU"] = eu, ["CA"] = ca, ["AF"] = af, ["JP"] = jp, ["SK"] = sk, ["OC"] = oc };
    }
}
