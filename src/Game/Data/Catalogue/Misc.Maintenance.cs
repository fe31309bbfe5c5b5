namespace KEL;

/// <summary>Repairs and refreshes of a whole world, for developers and for careers from before there was what they fill.</summary>
public static partial class Misc
{
    /// <summary>How far the rivals' songs can come on each platform: its listeners beside those of the first one.</summary>
    public static void generateMaxSizeForStreamingPlatforms()
    {
        foreach (var region in Regions.Codes)
        {
            if (Shipped.QueryFirstRecord<Locations>("SELECT * FROM locations WHERE location = ?", Regions.Name(region)) is not { } place) continue;
            var first = (float)(place.RuveverivFreeSubscribers + place.RuveverivPremiumSubscribers);
            (string Platform, float Share)[] reach =
            [
                ("Ruveveriv", 1),
                ("ZizivEzive", place.RavarPremiumSubscribers / first),
                ("DozuradIvudo", (place.DozuradIvudoFreeSubscribers + place.DozuradIvudoPremiumSubscribers) / first),
                ("RevOdari", (place.RevOdariFreeSubscribers + place.RevOdariPremiumSubscribers) / first),
                ("ZorezOruzi", (place.ZorezOruziFreeSubscribers + place.ZorezOruziPremiumSubscribers) / (10 * first)),
                ("RuvozudaDid", (place.PandoraFreeSubscribers + place.PandoraPremiumSubscribers) / (10 * first)),
                ("Rudido", place.RudidoSubscribers / (40 * first))
            ];
            Career.Execute($"UPDATE songs SET {string.Join(", ", reach.Select(one => $"Max{one.Platform}{region} = ? * maxStreams{region}, isListedOn{one.Platform} = 1"))} WHERE Player = 0",
                [.. reach.Select(one => (object)one.Share)]);
        }
    }
}
