namespace KEL;

/// <summary>How far a record of the own label can go: in each chosen region, as its genre, its quality and the label's size allow.</summary>
internal static class LabelProjections
{
    /// <summary>The regions that a list of places covers.</summary>
    public static HashSet<string> RegionsIn(IEnumerable<string> regions) => [.. regions.SelectMany(place => place switch
    {
        "North America" => ["USA", "CA"],
        "Asia-Pacific" => ["JP", "SK", "OC"],
        "Africa & Middle East" => ["AF"],
        _ => Regions.Code(place) is { } code ? new[] { code } : []
    })];

    /// <param name="platforms">Where its songs can be heard; everywhere unless told.</param>
    /// <param name="reach">The part of its listeners that the record finds.</param>
    public static void Project(int discId, string genre, int quality, string discFormat, int labelId,
        List<int> selectedSongIds, int bandId, string[] regions, IReadOnlyCollection<string>? platforms = null, float reach = 1)
    {
        var style = Releases.GetNPCReleaseGenreData(genre);
        var label = Db.QueryFirstRecord<RecordLabels>("SELECT * FROM recordlabels WHERE Recid = ?", labelId);
        var act = Bands.Find(bandId) ?? throw new InvalidOperationException($"Band {bandId} is gone.");
        var promotion = RollPromotion(label?.Size) / 100f;
        var chosen = RegionsIn(regions);
        var (disc, song) = (new RowValues(), new RowValues());
        song.Add("isPlayerLabel", true);
        foreach (var region in Regions.Codes)
        {
            var projection = chosen.Contains(region)
                ? RegionProjection.Of(Regions.Name(region), discFormat, style.PopIn(region) / 100f,
                    style.StreamsIn(region) / 100f, promotion, quality / 100f, player: true)
                : new RegionProjection();
            projection.ApplyLabel(label, region, minimumOne: false, isPlayerOwnedLabel: false);
            projection.Scale(most => (int)(most * reach));
            var review = MathF.Round(Rand.Real(0.8f * quality, 1.2f * quality), MidpointRounding.AwayFromZero);
            var popularity = MathF.Round(act.PopIn(region) + Rand.Int(1, 4));
            foreach (var row in (RowValues[])[disc, song])
            {
                row.Add("Review" + region, review);
                row.Add("Pop" + region, popularity);
            }
            disc.Add("max" + region, projection.Sales);
            song.Add("extra" + region, 0);
            song.Add("maxStreams" + region, projection.Streams);
            song.Add("hasStreaming" + region, chosen.Contains(region));
            song.Add("maxRuveverivFree" + region, 0);
            for (var i = 0; i < Market.Platforms.Length; i++)
                song.Add(Market.Platforms[i].Ceiling(region), IsChosen(Market.Platforms[i]) ? projection.Platforms[i] : 0);
        }
        foreach (var platform in Market.Platforms)
        {
            song.Add(platform.Listed, IsChosen(platform));
            song.Add(platform.Modifier, Rand.Int(50, 126) / 100f);
        }

        // What was given once stays, to a record as to a song that has come out on another.
        Db.Execute($"UPDATE Discs SET {disc.Assignments} WHERE DiscID = ? AND {Market.Each(r => $"COALESCE(max{r}, 0) = 0", " AND ")}",
            [.. disc.Values, discId]);
        Db.Execute($"UPDATE Songs SET {song.Assignments} WHERE SongID IN ({string.Join(",", selectedSongIds)}) AND {Market.HasNoCeilings}", song.Values);

        bool IsChosen(MarketPlatform platform) => platforms?.Contains(platform.Name) != false;
    }

    private static int RollPromotion(string? labelSize) => labelSize switch
    {
        "Regional" => Rand.Int(60, 70),
        "National" => Rand.Int(65, 75),
        "International" => Rand.Int(70, 80),
        "Global" => Rand.Int(70, 85),
        _ => 70
    };
}
