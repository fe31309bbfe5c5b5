/*
 * Works out what happens on the day a record comes out. Receive changes the player's hype,
 * prestige and popularity, RadioSupport picks the regions where the label helps a single,
 * PushSingle shifts hype between singles, and CreditParent adds sales to the album or EP behind
 * one. OpenOnMarket then marks the disc as released and fills its opening numbers, using the radio
 * regions and the smash hit answer from before. The methods keep no state of their own and meet in
 * the Discs and Songs rows, so their order matters: several queries tell new from old by the
 * released flags.
 */
namespace KEL;

/// <summary>What a release does for the player's name, its label's radio stations and the band's other records.</summary>
internal static class Reception
{
    /// <summary>The copies a single adds to its album, by quality: at home, USA, UK, EU.</summary>
    private static readonly (int Quality, (int From, int Below) Elsewhere, (int, int) USA, (int, int) UK, (int, int) EU)[] parentSales =
    [
        (75, (2_500, 10_000), (25_000, 100_000), (12_000, 30_000), (25_000, 70_000)),
        (50, (1_250, 5_000), (12_500, 50_000), (4_000, 25_000), (12_500, 50_000)),
        (25, (250, 1_000), (2_500, 10_000), (1_000, 4_000), (2_500, 10_000)),
        (int.MinValue, (25, 100), (250, 1_000), (300, 1_000), (250, 1_000)),
    ];

    /// <summary>The most that each of too many records on one day costs, in percent of a region that know the player.</summary>
    internal const int LossBySpam = 10;

    /// <summary>
    /// With too many records on one day, hype drops by one and popularity can only fall; otherwise
    /// both follow the quality. Prestige is judged apart from that and can still rise.
    /// </summary>
    public static void Receive(Discs disc, int releaseCount)
    {
        var isSpam = releaseCount >= Releases.SpamReleases;
        // Integer division rounds a tenth of the quality up: 70 gives 7, 71 gives 8, and 100 gives
        // 109 / 10, so 10. The clamp keeps even the worst record at 1.
        var hype = isSpam ? -1 : Math.Clamp((disc.Quality + 9) / 10, 1, 10);
        Attributes.AddArtistHype(null, hype);

        var gain = disc.DiscFormat == "Album" ? 10 : 3;
        if (disc.Quality > 75)
            Attributes.AddPublicPrestige(gain);
        // Independent of the check above: public prestige looks at quality, industry prestige at
        // the disc's score, and a record can earn both.
        if (Releases.GetDiscScore(disc.DiscID) > 85)
            Attributes.AddIndustryPrestige(gain);

        var sold = FlaggedRegions("Discs", "hasSales", "DiscID", disc.DiscID);
        // Spam takes the full factor of 1, so that a small reach can't soften the loss.
        var reach = isSpam ? 1 : Attention.ReachOn(GameCalendar.Today, disc.DiscID);
        foreach (var region in sold)
            Attributes.AddToPopularity(Regions.Name(region), reach * (isSpam ? Rand.Int(-LossBySpam, -1) : Rand.Int(0, hype)));

        // Goes on only for a record that is sold nowhere, and then only when the draw is 0. Such a
        // record can still move popularity where its song streams.
        if (sold.Count > 0 || Rand.Int(0, 5) != 0)
            return;
        // Looks for a song that isn't released yet, so this has to run before the disc's songs are
        // marked as released.
        var song = Db.ExecuteScalar<int>($"SELECT SongID FROM Songs WHERE COALESCE(Released, false) = false AND {Releases.OnDisc} LIMIT 1", disc.DiscID);
        foreach (var region in FlaggedRegions("Songs", "hasStreaming", "SongID", song))
            Attributes.AddToPopularity(Regions.Name(region), reach * (isSpam ? Rand.Int(-3, -1) : Rand.Int(0, 3)));
    }

    /// <summary>The regions whose stations the label brings a single to.</summary>
    public static HashSet<string> RadioSupport(Discs disc, RecordLabels? label, bool isPetty)
    {
        if (disc.DiscFormat != "Single" || label is null)
            return [];
        // An unknown location is only logged: a label with worldwide radio doesn't need it, one
        // with local radio then supports no region.
        var home = Regions.Code(label.Location);
        if (home is null)
            Log.Warn("Unexpected location: " + label.Location);
        // Worldwide radio goes before local radio; a label with neither gives an empty set.
        var supported = label.hasRadioW ? [.. Regions.Codes] : label.hasRadioL && home is not null ? new HashSet<string> { home } : [];
        if (!isPetty || !PettyLabel.Refuses(label))
            return supported;

        TurnNews.TellLine("tower-broadcast", "Your record label has decided to not promote your latest single to radio stations.", NewsWeight.Lasting);
        return [];
    }

    /// <summary>The new single gains hype, and the band's older ones lose some. Answers whether it is a smash hit.</summary>
    public static bool PushSingle(Discs disc)
    {
        // Counts released singles only. The new one must still be pending here, or it would count
        // among its own predecessors.
        var earlier = Db.ExecuteScalar<int>("SELECT COUNT(*) FROM Discs WHERE Player = true AND DiscFormat = 'Single' AND Released = true");
        var smashes = Db.ExecuteScalar<int>(
            "SELECT COUNT(*) FROM Discs WHERE Player = true AND DiscFormat = 'Single' AND Released = true AND isSmashHit = true");
        // Possible only with at most three earlier singles and no smash hit among them; otherwise
        // nothing is drawn.
        var isSmashHit = earlier <= 3 && smashes == 0 && Rand.Int(0, 100) <= 4;
        if (isSmashHit)
            TurnNews.TellMessage("Smash Hit", $"Industry insiders are calling \"{disc.Title}\" a smash hit!{CareerTrendManager.WarnOfOnlyHit(earlier)}", weight: NewsWeight.Great);

        // Touches only songs that weren't out as a single yet. Hype of 1.8 with a draw of 0.1
        // would be 2.15 and stops at 2; a WeeksModifier of 3 becomes 1.98, while 1.2 would be
        // 0.792 and stays at 1. The draws are made in the order of the region codes, one for each.
        Db.Execute($"""
            UPDATE Songs SET {Market.Each(r => $"Hype{r} = MIN(2, Hype{r} + 0.25 + ?)")}, WeeksModifier = MAX(1, WeeksModifier * 0.66), isSmashHit = ?
            WHERE COALESCE(SingleReleased, false) = false AND {Releases.OnDisc}
            """, [.. Regions.Codes.Select(_ => (object)Math.Round(Rand.Real(0, 0.25f), 4)), isSmashHit, disc.DiscID]);
        // From 1 upwards hype loses 15 percent, so 1.2 becomes 1.02; anything below 1 goes
        // straight to 0.5. The new single's own song is left out.
        Db.Execute($"""
            UPDATE Songs SET {Market.Each(r => $"Hype{r} = CASE WHEN Hype{r} / 2 >= 0.5 THEN Hype{r} * 0.85 ELSE 0.5 END")}
            WHERE Band = ? AND SingleReleased = true AND Single = true AND NOT {Releases.OnDisc}
            """, GameManager.bandName, disc.DiscID);
        return isSmashHit;
    }

    /// <summary>A single sells the album or EP it was taken from.</summary>
    public static void CreditParent(Discs single)
    {
        // When several records hold the song, the one with the highest id is taken.
        var parent = Db.ExecuteScalar<int>($"""
            SELECT d.DiscID FROM Discs d JOIN songsdiscs l ON l.DiscID = d.DiscID
            WHERE d.Artist = ? AND d.DiscFormat = ? AND l.{Releases.OnDisc} ORDER BY d.DiscID DESC LIMIT 1
            """, GameManager.bandName, single.SinglefromAlbum ? "Album" : "EP", single.DiscID);
        if (parent == 0)
        {
            Log.Info("No Album found");
            return;
        }

        Log.Info("Single from Album/EP Confirmed");
        var sold = FlaggedRegions("Discs", "hasSales", "DiscID", single.DiscID);
        // Rows run from the best quality down and the first that fits wins: 60 takes the row of
        // 50. The last row fits any quality, so a match is certain.
        var band = parentSales.First(row => single.Quality >= row.Quality);
        var extra = Regions.Codes.Select(region =>
        {
            // Regions without sales give 0 instead of being left out, because the updates below
            // need one value for each region.
            if (!sold.Contains(region))
                return 0f;
            var (from, below) = region switch { "USA" => band.USA, "UK" => band.UK, "EU" => band.EU, _ => band.Elsewhere };
            // Popularity scales the draw as a percentage: at 100, a draw of 20,000 adds 20,000
            // copies.
            return Attributes.GetPopularityForRegion(region) / 100 * Rand.Int(from, below);
        }).ToArray();
        Db.Execute($"UPDATE Discs SET {Market.Each(r => $"extra{r} = COALESCE(extra{r}, 0) + ?")} WHERE DiscID = ? AND Released = true",
            [.. extra.Cast<object>(), parent]);
        // Each song on the parent gets twice the copies that the record gets: 20,000 there are
        // 40,000 here.
        Db.Execute($"UPDATE Songs SET {Market.Each(r => $"extra{r} = COALESCE(extra{r}, 0) + 2 * ?")} WHERE {Releases.OnDisc}",
            [.. extra.Cast<object>(), parent]);
    }

    /// <summary>The release's opening numbers: first buyers, popularity, and what its songs achieved before it.</summary>
    public static void OpenOnMarket(Discs disc, RecordLabels? label, HashSet<string> radio, bool isSmashHit)
    {
        var sold = FlaggedRegions("Discs", "hasSales", "DiscID", disc.DiscID);
        var followers = Releases.FollowerSales();
        var opening = new RowValues();
        opening.Add("Released", true);
        // The pending row was written with 1; the count starts over from 0 on the market.
        opening.Add("Wks", 0);
        DateToday(opening);
        // Keeps the popularity of this day on the disc, whatever happens to it afterwards.
        foreach (var region in Regions.Codes)
            opening.Add("Pop" + region, Attributes.GetPopularityForRegion(region));
        if (disc.DiscFormat == "Single")
        {
            opening.Add("isSmashHit", isSmashHit);
            // Stands for worldwide support only. A label with just local radio leaves it false,
            // though its home region is set below.
            opening.Add("top40Radio", label?.hasRadioW == true && radio.Count > 0);
            foreach (var region in Regions.Codes)
                opening.Add("Top40Radio" + region, radio.Contains(region));
        }
        // Values must follow the placeholders: the opening columns, then one extra for each
        // region, then the id. Followers buy only where the record is sold.
        Db.Execute($"UPDATE Discs SET {opening.Assignments}, {Market.Each(r => $"extra{r} = COALESCE(extra{r}, 0) + ?")} WHERE DiscID = ?",
            [.. opening.Values, .. Regions.Codes.Select(r => (object)(sold.Contains(r) ? followers[r] : 0)), disc.DiscID]);

        // A single takes over the past of its track; an album or EP notes what its singles had
        // earned before it.
        if (disc.DiscFormat == "Single")
            InheritTrack(disc.DiscID);
        else
            InheritSingles(disc);
    }

    /// <summary>What comes out later than planned bears the day on which it did.</summary>
    public static void DateToday(RowValues disc)
    {
        // Replaces the date columns that RecordRows.WriteDisc filled from the plan.
        var today = GameCalendar.Today;
        disc.Add("WkRelease", GameManager.weekTotal);
        disc.Add("weekRelease", GameManager.week);
        disc.Add("yearRelease", GameManager.year);
        disc.Add("ReleaseDateString", today.ToString("yyyy. MM. dd"));
        disc.Add("ReleaseDateUNIX", GameCalendar.ToSeconds(today));
    }

    /// <summary>A single that already charted as an album track goes on from there; its last week counts until it has one of its own.</summary>
    public static void InheritTrack(int single) => Db.Execute($"""
        UPDATE Discs SET {ChartPosition.Each(ChartPosition.Inherit)},
            {Market.Each(r => $"Cert{r} = s.TrackCert{r}, TotalStreams{r} = s.TotalStreams{r}, StreamsLW{r} = s.StreamsLW{r}")}
        FROM Songs s WHERE Discs.DiscID = ?1 AND s.SongID = (SELECT MIN(SongID) FROM songsdiscsNPCs WHERE DiscID = ?1)
        """, single);

    /// <summary>
    /// Sums the streams of the record's songs that were singles and the sales of the single discs
    /// that share a song with it. Sums without grouping give exactly one row, and COALESCE turns an
    /// empty one into 0, so a record without singles is updated too. The id is passed three times,
    /// once for each placeholder.
    /// </summary>
    private static void InheritSingles(Discs album) => Db.Execute($"""
        UPDATE Discs SET {Market.Each(r => $"PreSingleStreams{r} = songs.Streams{r}, PreSingleSales{r} = singles.Sales{r}")}
        FROM (SELECT {Market.Each(r => $"COALESCE(SUM(TotalStreams{r}), 0) AS Streams{r}")} FROM Songs WHERE Single = true AND {Releases.OnDisc}) songs,
            (SELECT {Market.Each(r => $"COALESCE(SUM(TotalSales{r}), 0) AS Sales{r}")} FROM Discs WHERE DiscFormat = 'Single' AND DiscID IN
                (SELECT l.DiscID FROM songsdiscs l WHERE l.{Releases.OnDisc})) singles
        WHERE Discs.DiscID = ?
        """, album.DiscID, album.DiscID, album.DiscID);

    /// <summary>The regions in which a row's flag of this family is set.</summary>
    internal static List<string> FlaggedRegions(string table, string family, string idColumn, int id) => Db.Query<string>(
        string.Join(" UNION ALL ", Regions.Codes.Select(r => $"SELECT '{r}' FROM {table} WHERE {idColumn} = ?1 AND {family}{r} = 1")), id);
}
