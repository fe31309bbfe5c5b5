namespace KEL;

/// <summary>Themes by how they go down at the moment.</summary>
public sealed class TrendsAdapter(SceneObject screen) : UiElement(nameof(TrendsAdapter), screen)
{
    public IReadOnlyList<TrendsItemModel> Data { get; private set => Change(ref field, value); } = [];

    /// <summary>The first three, which the whole street speaks of; nothing for what is missing.</summary>
    public IReadOnlyList<string> Talk => [.. Enumerable.Range(0, 3).Select(at => Data.ElementAtOrDefault(at)?.theme ?? "")];

    public void RetrieveSeasonalTrends()
    {
        Data =
        [
            .. from active in Db.Query<ActiveSeasonalTrend>("SELECT * FROM ActiveSeasonalTrends")
               let trend = Catalogue.QueryFirstRecord<SeasonalTrend>("SELECT * FROM SeasonalTrends WHERE TrendID = ?", active.TrendID)
               where trend is not null
               select new TrendsItemModel(active.Trend ?? "", active.TrendRating, $"Until {ThemesManager.LastDay(trend):MMMM d}")
        ];
        if (Data.Count == 0)
            Data = [new("No Active Seasonal Trends", 0)];
    }

    /// <param name="trendy">Lists themes in favour; else those out of it.</param>
    public void RetrieveDataAndUpdate(bool trendy)
    {
        var seasons = ThemesManager.InSeason();
        var names = Catalogue.Query<Theme>("SELECT ThemeID, ThemeName FROM Themes").ToDictionary(theme => theme.ThemeID, theme => theme.ThemeName ?? "");
        Data =
        [
            .. from trend in Db.Query<ThemeTrend>($"SELECT * FROM themetrends WHERE ThemeRating {(trendy ? ">= 80" : "<= 60")} ORDER BY ThemeRating DESC")
               where names.ContainsKey(trend.ThemeID)
               select new TrendsItemModel(names[trend.ThemeID], trend.ThemeRating, trend.IsSeasonal && seasons.TryGetValue(trend.ThemeID, out var season)
                   ? $"Until {season.LastDay:MMMM d}, then {season.After}%" : "")
        ];
        Notify(nameof(Talk));
    }
}

/// <param name="rating">0 for a row that only tells something.</param>
public sealed record TrendsItemModel(string theme, int rating, string Detail = "")
{
    public string Value => rating == 0 ? "" : $"{rating}%";
    public string Color => rating switch { >= 80 => Tone.Good, > 60 => Tone.Fair, _ => Tone.Bad };
}
