/*
 * Builds what the daily and weekly rankings of all players share: the query for the server, the
 * rows for the screen and the requests for artist pictures. Row turns one item of an answer into a
 * view model, and RequestAvatars later fills in the pictures of those rows whose appearance
 * belongs to the artist named. The class keeps no state apart from its fixed list of areas.
 */
using System.Windows.Input;

namespace KEL;

/// <summary>A ranking that counts by days or by weeks.</summary>
public interface IScopedChart
{
    IReadOnlyList<ChartChoice> Scopes { get; }
    ICommand ShowScopeCommand { get; }
}

/// <summary>What the rankings of all players have in common, whichever period they are of.</summary>
internal static class PlayerRankings
{
    public static readonly string[] Areas =
    [
        "Global", "Global Excl. USA", "USA", "UK", "Europe", "Canada", "Oceania", "Japan", "South Korea", "Africa", "Latin America"
    ];

    /// <summary>What a request asks for.</summary>
    public static string Query(bool isDaily, string kind, string region) =>
        $"scope={(isDaily ? "daily" : "weekly")}&family={kind.ToLowerInvariant()}&region={region}";

    /// <summary>The figure that a ranking goes by.</summary>
    public static long PointsOf(long sold, long streamed, bool isStreaming) => isStreaming ? streamed : sold + streamed / Market.StreamsPerSingle;

    /// <summary>
    /// Makes one row from a live item or a snapshot item. The sales shown come from PointsOf, which
    /// divides in whole numbers: if 100 streams made a single, 3 sold and 250 streamed would give
    /// 5. Only the streaming ranking shows bare streams.
    /// </summary>
    public static OnlineChartEntryViewModel Row(V2xChartItem item, string kind, bool isDaily)
    {
        // In the artists' ranking the band name moves up into the title and the genre takes the
        // line below it.
        var isArtist = kind == OnlineChartViewModel.Artists;
        // Null for a live item, which then gets last rank 0, no time on the chart and no places.
        var past = item as V2xSnapshotItem;
        return new()
        {
            CurrentRank = item.position,
            LastWeekRank = past?.last_period_position ?? 0,
            Movement = past?.movement,
            SongTitle = isArtist ? item.band_name ?? ""
                : OnlineChartEntryViewModel.TitleOf(item.title, item.metadata?.is_deluxe == true, item.metadata?.deluxe_alias),
            ArtistName = (isArtist ? item.genre : item.band_name) ?? "",
            Username = item.metadata?.username ?? "",
            Genre = item.genre ?? "",
            IsArtist = isArtist,
            SalesDisplay = ShortNumber.Streams(PointsOf(item.period_units_sold, item.period_streams, kind == OnlineChartViewModel.Streaming)),
            TimeDisplay = past is null ? "" : $"{past.weeks_on_chart} {(isDaily ? "d" : "wk")}",
            Places = past is null ? [] : OnlineChartEntryViewModel.PlacesOf(past.last_period_position,
                past.peak_position, past.weeks_on_chart, isDaily ? "Days on chart" : "Weeks on chart"),
            Figures = OnlineChartEntryViewModel.FiguresOf(item.period_units_sold, item.period_streams, item.lifetime_units_sold, item.lifetime_streams),
            IsPlayerEntry = OnlineChartEntryViewModel.IsOwn(item.game_id),
        };
    }

    /// <summary>Has the artists drawn as they look in their players' games.</summary>
    /// <param name="isShown">Whether the rows are still on the screen.</param>
    public static void RequestAvatars(IEnumerable<(OnlineChartEntryViewModel Row, V2xChartItem Item)> rows, Func<bool> isShown)
    {
        // Rows whose appearance is missing or has another band's name keep the picture they have.
        foreach (var (row, item) in rows.Where(row => IsRealMatch(row.Item.artist_appearance, row.Item.band_name)))
        {
            // Can't be null here: IsRealMatch compares its band name with one that isn't blank,
            // and a missing appearance fails that.
            var appearance = item.artist_appearance!;
            // The answer comes through the callback, which holds on to its own row. A null picture
            // leaves the present one in place.
            ArtistAvatarRenderService.RequestAvatar(new()
            {
                ArtistKey = appearance.artist_key,
                CharName = appearance.appearance?.CharName,
                BandNameFallback = appearance.band_name,
                Version = appearance.version,
                Fields = FieldsOf(appearance.appearance),
                Current = isShown,
            }, picture => row.AvatarSource = picture ?? row.AvatarSource);
        }
    }

    /// <summary>A look that came with another artist's name is somebody else's.</summary>
    public static bool IsRealMatch(V2xArtistAppearance? appearance, string? band) =>
        !string.IsNullOrWhiteSpace(band) && string.Equals(appearance?.band_name?.Trim(), band.Trim(), StringComparison.OrdinalIgnoreCase);

    /// <summary>
    /// No look gives null rather than an empty set of fields.
    /// </summary>
    private static ArtistAvatarRenderService.AppearanceFields? FieldsOf(V2xAppearanceFields? look) => look is null ? null : new()
    {
        CharName = look.CharName, ModelType = look.modelType, Gender = look.gender, BodyType = look.bodyType,
        Hair = look.hair, HairColor = look.hairColor, HairColorSecondary = look.hairColorSecondary,
        Eyes = look.eyes, Eyebase = look.eyebase, EyeColor = look.eyeColor,
        Top = look.top, TopColor = look.topColor, Bottom = look.bottom, BottomColor = look.bottomColor, Shoes = look.shoes, ShoesColor = look.shoesColor,
        SkinMaterial = string.IsNullOrEmpty(look.skinMaterial) ? look.skin_material : look.skinMaterial,
    };
}
