/*
 * Snapshots the band from the career's static state and two database queries, and posts it to
 * /bands/meta. UploadBandData and UploadCurrentBandMeta differ in who may send; both build the
 * snapshot at once and leave the upload running unawaited. UploadBandMetaAsync goes through
 * RunProfileUpload, which holds the one upload slot and turns failures into a status text and
 * false.
 */
namespace KEL;

/// <summary>Keeps the band's public profile up to date.</summary>
public static partial class SalesUploader
{
    /// <summary>
    /// A region code that is missing here makes the lookup for location throw, so a new region
    /// needs an entry.
    /// </summary>
    private static readonly Dictionary<string, string> regionKeys = new()
    {
        ["USA"] = "usa", ["CA"] = "canada", ["UK"] = "uk", ["EU"] = "europe", ["Local"] = "latin_america",
        ["AF"] = "africa", ["JP"] = "japan", ["SK"] = "south_korea", ["OC"] = "oceania"
    };

    /// <summary>The turn's: an anonymous account is enough.</summary>
    public static void UploadBandData()
    {
        // RunProfileUpload would refuse a second run too, but would change the status text; this
        // check skips silently.
        if (CloudAuthManager.Instance.IsLoggedIn && !isUploading)
            _ = UploadBandMetaAsync(Attributes.gameID, BuildCurrentBandMeta());
    }

    /// <summary>The button of the profile.</summary>
    public static void UploadCurrentBandMeta()
    {
        if (HasAccount)
            _ = UploadBandMetaAsync(Attributes.gameID, BuildCurrentBandMeta());
    }

    /// <returns>Whether the backend has taken it.</returns>
    public static Task<bool> UploadBandMetaAsync(string gameId, BandMetaUpload meta) => RunProfileUpload("Uploading band metadata...", async () =>
    {
        await Post("/bands/meta", new { game_id = gameId, band_meta = meta });
        SetProfileStatus("Band metadata uploaded successfully!");
        return true;
    });

    public static BandMetaUpload BuildCurrentBandMeta()
    {
        // A positive stored count wins, otherwise the rows are counted. If both give 0,
        // member_count is null and artist_type is band; 1 gives solo_artist.
        var members = Attributes.memberCount > 0 ? Attributes.memberCount : Db.ExecuteScalar<int>("SELECT COUNT(*) FROM bandmembers");
        var owned = Db.ExecuteScalar<string?>("SELECT Name FROM recordlabels WHERE isPlayerOwned = 1 LIMIT 1");
        var home = Attributes.location;
        // An empty recordLabel falls back to the player's own label, and the ownership flag is
        // true or null, never false. A home without a region code counts as Local, thus
        // latin_america.
        return new BandMetaUpload
        {
            name = GameManager.bandName,
            genre = Attributes.genre,
            member_count = members > 0 ? members : null,
            artist_type = members == 1 ? "solo_artist" : "band",
            gender = Attributes.gender,
            label = new(string.IsNullOrEmpty(Attributes.recordLabel) ? owned : Attributes.recordLabel, owned is null ? null : true, owned),
            social = new(Attributes.Followers, Attributes.FollowersWithBots),
            artist_age = Attributes.age,
            regional_popularity = regionKeys.ToDictionary(region => region.Value, region => (int?)Math.Round(Attributes.GetPopularityForRegion(region.Key))),
            artist_hype = Attributes.GetArtistHype(),
            public_prestige = Attributes.GetPublicPrestige(),
            industry_prestige = Attributes.GetIndustryPrestige(),
            location = new(home, string.IsNullOrEmpty(home) ? null : regionKeys[Regions.Code(home) ?? "Local"]),
            player_stats = AchievementManager.playerStats,
            career_level_value = LevelsManager.levelValue,
            career_level_name = LevelsManager.GetLevelString(),
            career_trend = CareerTrendManager.currentTrendName
        };
    }
}
